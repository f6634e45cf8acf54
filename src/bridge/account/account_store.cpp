/*
 * Keeps the account's key and token in one JSON entry of the preferences. The constructor reads
 * both, the getters decipher them at each call, and each change writes the whole entry again. The
 * members hold enciphered text throughout.
 */
#include "bridge/account/account_store.h"

#include <nlohmann/json.hpp>

#include "engine/base/log.h"
#include "engine/settings/preferences.h"
#include "engine/settings/settings.h"
#include "foundation/aes_cipher.h"

namespace morva {
namespace {

constexpr const char* PREFS_KEY = "AuthAccountPrefs";

AESCipher cipher() {
  return AESCipher(settings().needed("ACCOUNT_CIPHER_KEY"), AESCipher::Padding::Zeros);
}

}  // namespace

std::string CryptUtility::Encyript(std::string_view text) {
  auto line = cipher().encrypt(text);
  // An empty line for a text that isn't empty means that the cipher failed. Throwing here leaves
  // the member and the stored entry as they were, since callers assign and write only afterwards.
  if (line.empty() && !text.empty())
    throw std::runtime_error("ACCOUNT_CIPHER_KEY enciphers nothing: it takes 16 characters");
  return line;
}

std::string CryptUtility::Decrypt(std::string_view text) { return cipher().decrypt(text); }

AuthAccountData::AuthAccountData() {
  if (!preferences().has(PREFS_KEY)) return;
  try {
    // Text that isn't JSON, or a value of the wrong type, ends the reading; whatever wasn't read
    // by then stays empty.
    auto stored = nlohmann::json::parse(preferences().get(PREFS_KEY, std::string()));
    _key = stored.value("m_sAuthKey", "");
    if (!_key.empty()) _token = stored.value("m_sAuthToken", "");
  } catch (const nlohmann::json::exception&) {
    logWarning("the stored account can't be read");  // its own words may hold a part of it
  }
}

std::string AuthAccountData::AuthToken() const { return CryptUtility::Decrypt(_token); }
std::string AuthAccountData::AuthKey() const { return CryptUtility::Decrypt(_key); }

void AuthAccountData::SaveAuthToken(std::string_view token) {
  _token = CryptUtility::Encyript(token);
  write();
}
void AuthAccountData::SaveAuthKey(std::string_view key) {
  _key = CryptUtility::Encyript(key);
  write();
}
void AuthAccountData::CleanLocalAccountData() {
  // Written as plain empty strings, which the constructor takes for no account.
  _token = _key = "";
  write();
}

void AuthAccountData::write() const {
  nlohmann::ordered_json stored{
      {"m_sAuthToken", _token},
      {"m_sAuthKey", _key},
  };
  preferences().set(PREFS_KEY, stored.dump());
  preferences().save();
}

}  // namespace morva
