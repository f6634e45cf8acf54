#include "bridge/account/account_store.h"

#include <openssl/evp.h>

#include <nlohmann/json.hpp>

#include "engine/base/bytes.h"
#include "engine/base/log.h"
#include "engine/settings/preferences.h"
#include "engine/settings/settings.h"
#include "foundation/digest.h"

namespace morva {
namespace {

constexpr const char* PREFS_KEY = "AuthAccountPrefs";
constexpr size_t kBlock = 16;

/// Whole blocks only.
Bytes run(Bytes blocks, bool encipher) {
  const auto& key = settings().needed("ACCOUNT_CIPHER_KEY");
  if (key.size() != kBlock) throw std::runtime_error("ACCOUNT_CIPHER_KEY has not 16 characters");
  std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> cipher(EVP_CIPHER_CTX_new(),
                                                                         EVP_CIPHER_CTX_free);
  int size = 0;
  Bytes result(blocks.size());
  if (!EVP_CipherInit_ex(cipher.get(), EVP_aes_128_ecb(), nullptr,
                         reinterpret_cast<const uint8*>(key.data()), nullptr, encipher) ||
      !EVP_CIPHER_CTX_set_padding(cipher.get(), 0) ||
      !EVP_CipherUpdate(cipher.get(), result.data(), &size, blocks.data(), int(blocks.size())))
    throw std::runtime_error("the account's cipher fails");
  return result;
}

}  // namespace

std::string CryptUtility::Encyript(std::string_view text) {
  Bytes blocks(text.begin(), text.end());
  blocks.resize((blocks.size() + kBlock - 1) / kBlock * kBlock);
  return base64(run(std::move(blocks), true));
}

std::string CryptUtility::Decrypt(std::string_view text) {
  auto blocks = fromBase64(text);
  if (!blocks || blocks->size() % kBlock) return "";
  Bytes plain = run(std::move(*blocks), false);
  while (!plain.empty() && !plain.back()) plain.pop_back();
  return {plain.begin(), plain.end()};
}

AuthAccountData::AuthAccountData() {
  if (!preferences().has(PREFS_KEY)) return;
  try {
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
