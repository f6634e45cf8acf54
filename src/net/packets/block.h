// The two forms of long lists: packed with Snappy, or plain when that is shorter.
#pragma once
#include "engine/base/bytes.h"

namespace morva {

enum PackedList : uint8 { PACKED, PLAIN };

Bytes packBlock(ByteView plain);
Bytes unpackBlock(ByteView packed);  ///< throws if it is damaged, or empty

}  // namespace morva
