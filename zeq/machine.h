#pragma once

#include <string>
#include <string_view>
#include <vector>

// The simulated machine, for tests and demonstration hosts. Its commands, one a line, words separated by one
// blank:
//
//   new KIND NAME [closed]          creates an interactor: new istrfillin job
//   open NAME, close NAME, remove NAME
//   set NAME KEY VALUE              VALUE is the rest of the line. Keys: enable, fail (1: all getters fail),
//                                   value, info, image, items, cursor, dim, offs, cylwidth, state,
//                                   key (NUMBER,STATE), pos, area
//   copy PLACE TO                   the place TO gets what is at PLACE, as a machine takes an edit back
//   let PLACE VALUE [OP VALUE ...]  reckons from left to right and keeps the result there: a count that
//                                   grows, a value that follows another. A VALUE is a number or a PLACE, OP
//                                   is one of + - * / min max round, which takes the digits after the point.
//                                   Points and other lists of numbers are reckoned part by part: a rectangle
//                                   + a point moves it. POINT in RECTANGLE is 1 or 0
//   row NAME TABLE ITEM [FIELD=VALUE ... [/ FIELD=VALUE ...]]
//                                   an item's rows in a table, `-` is the one with the empty name, `state`
//                                   holds the states. `row NAME info - ...`: a sequence viewer's information
//   cells LIST FILLIN               the fields of a list browser can be selected and edited one by one
//   seq NAME FIRST [FIELD=V,V ...]  replaces all entries of a sequence viewer
//   add NAME FIELD=V,V ...          appends entries. Of more than 100 000 the oldest go.
//   hold NAME                       requests wait for their answer from now on
//   answer NAME [CODE]              answers the oldest of them
//   free NAME                       answers all and holds no more
//   on NAME REQUEST [ARGUMENT] do COMMAND
//                                   each time such a request is answered; `$` stands for the
//                                   argument. COMMAND can also be `refuse [CODE]`
//   after MS COMMAND
//   forget LINE                     takes back `on` and `after` lines with exactly these words
//   log FILE                        writes each request as it comes, `-` is the standard output
//   run FILE                        counts from the folder of the script that says it
//   reset                           removes interactors, reactions, delayed commands, recorded requests
//
// A PLACE is the value of an interactor, or a field of a listed item: LIST/ITEM/FIELD. @PLACE stands for what
// is there: as an item, as the MS of `after`, as a field value of `row` and `add`, and as a part of one.
//
// A field value with blanks stands in double quotes, "" inside for one. A picture is a BMP file, which
// counts from the script's folder, or a test picture, WIDTHxHEIGHT[:RED]. Empty lines and lines that begin
// with "#" are skipped.
namespace zeq {

/// Carries out machine commands; what they change reaches the clients before the next line.
/// Throws std::invalid_argument, which names the wrong line. Not to be called inside a callback.
void machine(std::string_view commands);

/// The requests received since the last call, oldest first: "job setValue 30".
std::vector<std::string> requests();

} // namespace zeq
