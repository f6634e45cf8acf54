// The lines between the arucristas of a page: each pair of colours gives something of its own.
#pragma once
#include "net/packets/zuridodur.h"

namespace morva {

enum CrystalColor : int8 { CRYSTAL_NONE, CRYSTAL_RED, CRYSTAL_GREEN, CRYSTAL_BLUE };

inline constexpr int32 kBoardLines = 8;
/// Red counts 1, green 2 and blue 4, both ends together; 0 when an end is empty.
int32 lineValue(const ArucristaStatusPacket& page, int32 line);
/// What a crystal, and what a line shows, as 0xAARRGGBB.
uint32 crystalColor(int8 color);
uint32 lineColor(int32 value);

}  // namespace morva
