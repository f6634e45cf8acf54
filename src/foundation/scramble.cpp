/*
 * XORs each byte with the key, repeated as needed, so a second pass restores the original; with a
 * three-byte key, byte 4 meets key[1].
 */
#include "foundation/scramble.h"

#include "engine/settings/settings.h"

namespace morva {

Bytes scrambled(ByteView bytes) {
  const auto& key = settings().needed("DATA_KEY");
  if (key.empty()) throw std::runtime_error("the setting DATA_KEY is empty");
  Bytes result(bytes.begin(), bytes.end());
  for (size_t i = 0; i < result.size(); ++i) result[i] ^= uint8(key[i % key.size()]);
  return result;
}

}  // namespace morva
