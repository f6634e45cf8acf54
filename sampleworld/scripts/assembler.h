// Writes the files of a group of fields from one text. A line is a command with its operands:
//
//   shop "Harbour" 9001 5                  items, each with its price
//
//   field 260
//   npc  talk   53 131 3 3  "#案内人" 78   who is spoken to there: x, y, width, depth, name,
//                                          and how high their ring hangs, in tenths
//   area shells 44 122 2 2                 where something begins by itself
//
//   entry talk                             0 begins with each field of the group
//       mes  "Welcome ashore!"
//       menu "A gift, please." gift  "Nothing." bye
//   gift:                                  a place to go on from; `-` is the next command
//       additem 1 3
//       check $VAL0 == 0  given full
//       set $2010 + 1
//
//   item 3102                              what it adds to who wears it
//       set $310 + 5                       a parameter of the character
//   star 1 "Strength"                      the same for a star
//
// `$` names a variable, `&` stands for an entry's number. What stands behind another `#` than a
// text's own is a note.
#pragma once
#include <stdexcept>
#include <string>

#include "sampleworld/models/archive.h"

namespace morva::sample {

/// Throws std::runtime_error, which names the line.
Entries assemble(int32 group, std::string_view text);

}  // namespace morva::sample
