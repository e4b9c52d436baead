#pragma once

#include <functional>

#include "foundation/geometry.h"

class wxRect;
class wxWindow;

// Where native windows stand: on the screen, in front of each other, and out of sight until their end.

// Of the top left corner. Holds for windows that are not shown yet. Where a window manager has moved the
// panel, it counts as if it hadn't.
Point ScreenPosition(const wxWindow* window);
// Where such a position really is.
Point PlaceOnScreen(Point position);

// Also true for a window without width or height, which can't be seen: it has a place, and gets a size again.
bool IsShownWithParents(const wxWindow* window);

// Tells a window and all below it, but no frames, that they were shown or hidden: the toolkit tells only the
// one that it happened to. Who hears of it may take down any of them.
void TellShown(wxWindow* window, bool shown);

// Within its parent. A press on a window that loses its width or height ends.
void PlaceWindow(wxWindow* window, const wxRect& place);

// Among the windows of the same parent. Frames take along what floats on them.
void BringToFront(wxWindow* window);
void SendToBack(wxWindow* window);
// Raises what floats on a frame, after the events that are there already. Frames that are shown in one go
// become active one after the other: what floats on several of them is raised once.
void RaiseFloatingSoon(wxWindow* frame);

// Calls for each shown frame, the lowest first, but neither for leaveOut nor for what floats on it.
void ForEachFrame(const std::function<void(wxWindow* frame)>& call, const wxWindow* leaveOut = nullptr);

// Destroys a hidden window when the event that it may be handling has ended.
void DestroyLater(wxWindow* window);
