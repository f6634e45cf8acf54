/*
 * Keeps each value enciphered under "secret." and its key. The plain entry is removed only after
 * the enciphered one is set.
 */
#include "foundation/secrets.h"

#include "engine/host/host.h"
#include "engine/settings/preferences.h"
#include "foundation/aes_cipher.h"

namespace morva {
namespace {

std::string nameOf(const std::string& key) { return "secret." + key; }

}  // namespace

std::string secret(const std::string& key) {
  // A plain value is moved over before reading; if enciphering yields nothing, it stays and the
  // next read tries again.
  if (preferences().has(key)) setSecret(key, preferences().get(key, ""));  // was in the clear once
  auto line = preferences().get(nameOf(key), "");
  return line.empty() ? "" : AESCipher(host().storageKey()).decrypt(line);
}

void setSecret(const std::string& key, const std::string& value) {
  auto line = AESCipher(host().storageKey()).encrypt(value);
  if (line.empty()) return;  // what was stored before stays
  preferences().set(nameOf(key), line);
  preferences().remove(key);
}

}  // namespace morva
