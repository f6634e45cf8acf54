// Most data files travel scrambled, each byte with one of a short key that begins anew in each
// file.
#pragma once
#include "engine/base/bytes.h"

namespace morva {

/// Scrambles, and undoes it. The key is the setting DATA_KEY.
Bytes scrambled(ByteView bytes);

}  // namespace morva
