// The commands of the game's scripts, as they stand in its files: for the assembler, which writes
// them, and for the world's server, which reads them.
#pragma once
#include <span>
#include <string_view>

#include "engine/base/types.h"

namespace morva::sample {

/// What follows a command, letter by letter:
///   b s i   a number of 1, 2 or 4 bytes
///   t T     a text, with a length of 1 or 4 bytes
///   M N     the same, or no text and then a variable's number
///   a       a place in the code
///   m       a bit for each number of 4 bytes behind it, and for each B, which is a byte: it is a
///           variable's
///   0-3     a number of 4 bytes; this bit of the command's own number says that it is a variable's
///   (...)   a count, and so many of these
///   = ? w c k   as `set`, `check`, `switch`, `callfunc` and `camera` have it
struct Opcode {
  std::string_view name;
  int32 number;
  std::string_view operands;
  int32 variants = 1;  // numbers in a row that differ in their variables alone
};

std::span<const Opcode> opcodes();
const Opcode* findOpcode(std::string_view name);
const Opcode* findOpcode(int32 number);

}  // namespace morva::sample
