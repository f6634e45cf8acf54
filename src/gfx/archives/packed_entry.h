// What an archive holds of an entry: enciphered with a password, and packed.
#pragma once
#include <string>

#include "engine/base/bytes.h"

struct zip_stat;

namespace morva {

/// Both DataErrors mean damage, or another password.
Bytes deciphered(Bytes stored, const struct zip_stat& about, const std::string& password);
Bytes unpacked(Bytes packed, const struct zip_stat& about);

}  // namespace morva
