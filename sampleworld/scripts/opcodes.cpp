/*
 * Holds the table of script commands and finds them by name or by number. A row gives the name,
 * the first number and the operands, one letter for each, which the assembler's readOperand turns
 * into bytes; a new kind of letter needs a case there, or it is taken for a digit. A digit stands
 * for an operand that raises the command's number if it is a variable, and the fourth value says
 * how many numbers in a row belong to the command. These ranges must not overlap, since the search
 * by number takes the first row that fits.
 */
#include "sampleworld/scripts/opcodes.h"

#include <algorithm>
#include <iterator>

namespace morva::sample {
namespace {

// clang-format off
constexpr Opcode kOpcodes[] = {
    // What people say
    {"mes", 10, "M"},
    {"next", 11, ""},
    {"close", 12, ""},
    {"menu", 13, "(ta)"},
    {"select", 104, "(t)"},
    {"autonext", 136, "mi"},
    {"closeslip", 142, ""},
    {"skip_mode", 148, "i"},
    {"mes_def", 159, "i"},
    {"menuex", 164, "mi(ta)"},
    {"selectct", 176, "mi"},
    {"mes_long", 315, "N"},
    {"mes_cat", 382, "T"},
    {"store", 15, ""},
    {"input", 45, ""},
    {"disp", 122, "i"},

    // Where the script goes on
    {"goto", 14, "a"},
    {"checkitem", 37, "10aa", 4},
    {"check", 41, "?", 2},
    {"break", 116, ""},
    {"end", 58, ""},
    {"client_end", 312, ""},
    {"return1", 69, "i"},
    {"return2", 70, "i"},
    {"return3", 71, "t"},
    {"getarg", 100, "0", 2},

    // Numbers
    {"set", 25, "="},
    {"random", 46, "i0", 2},
    {"rand", 81, "ii"},
    {"gettime", 107, "0", 2},
    {"checkdate", 145, "bi"},
    {"check_time", 146, "mii"},
    {"save_flags", 149, ""},
    {"save_item", 151, ""},
    {"save_sta", 152, ""},
    {"set_percent", 153, "iii"},
    {"readparam", 98, "0", 2},
    {"client_random", 310, "i0", 2},

    // Journeys
    {"warp", 16, "i01", 4},
    {"warpex", 209, "miii"},
    {"heal", 21, "ss", 4},
    {"setwarpdirect", 137, "mii"},
    {"backscript", 140, "mi"},
    {"playermove", 188, "mii"},
    {"cancel_battle", 300, "bi"},

    // Items
    {"additem", 29, "01", 4},
    {"delitem", 33, "01", 4},
    {"checkadditem", 43, "ii"},
    {"getitemname", 82, "0", 2},
    {"getequipname", 88, "0", 2},
    {"getequipid", 105, "0", 2},
    {"item_space", 144, ""},
    {"getexp", 79, "0", 2},

    // Missions and quests
    {"getmissionclearnum", 129, ""},
    {"checkquestnum", 131, "mii"},
    {"startquest", 132, "mii"},
    {"endquest", 133, "mii"},
    {"setquestflag", 134, "miiii"},
    {"getquestflag", 135, "miii"},
    {"questsetcheck", 167, "ia"},

    // Who plays
    {"strcharinfo", 86, "0", 2},
    {"getskilllv", 96, "0", 2},
    {"changehead", 163, "mii"},
    {"get_sex", 346, ""},

    // The stage
    {"monster", 59, "miiiiiii"},
    {"killmonster", 60, "mi"},
    {"emotion", 63, "i"},
    {"soundeffect", 66, "ii"},
    {"hmapbox", 125, "miiiii"},
    {"hmapline", 126, "miiiii"},
    {"hmapdot", 127, "miii"},
    {"setdirection", 143, "mii"},
    {"shake_monitor", 150, "ii"},
    {"setobject", 155, "iiiiii"},
    {"breakobject", 156, "i"},
    {"objectrot", 158, "ii"},
    {"objectmove", 168, "iiiib"},
    {"objectsety", 169, "iibi"},
    {"objectscale", 170, "iiii"},
    {"bgmcontrol", 175, "bbbb"},
    {"autocamerareset", 179, ""},
    {"roomcamera", 184, "mii"},
    {"applicationcamerareset", 186, ""},

    // The server
    {"server_send", 301, ""},
    {"server_wait", 322, ""},
    {"reset_server_event", 403, ""},
    {"update_server_val", 309, "i"},
};
// clang-format on

}  // namespace

// The name has to match exactly, capitals included. An unknown one gives nullptr, which the caller
// must check, as readCommand does. The result points into the table itself, so it stays valid and
// needs no freeing.
const Opcode* findOpcode(std::string_view name) {
  const auto found = std::ranges::find(kOpcodes, name, &Opcode::name);
  return found == std::end(kOpcodes) ? nullptr : found;
}

const Opcode* findOpcode(int32 number) {
  const auto found = std::ranges::find_if(kOpcodes, [&](const Opcode& one) {
    // Every variant leads to the same row: 29 to 32 all give additem. What `number` exceeds the
    // row's own number by tells which operands are variables, so 31 is 29 + 2, with the second one
    // variable.
    return number >= one.number && number < one.number + one.variants;
  });
  return found == std::end(kOpcodes) ? nullptr : found;
}

}  // namespace morva::sample
