#pragma once

// Lets the machine layer work while the interface lives: every 10 ms from the toolkit's main event loop. In a
// nested loop it rests, since what it runs deletes objects that could still be on the stack.
struct DispatchTimer
{
    static void ClassInit();
    static void ClassDeinit();

    static bool Dispatch(); // now. False when there was nothing to do
};
