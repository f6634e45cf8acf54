// The account's key and token, as this device keeps them: enciphered.
#pragma once
#include <string>
#include <string_view>

namespace morva {

class AuthAccountData {
 public:
  /// Takes up what is stored. A token without a key is not kept: the next sign-in gives a new one.
  AuthAccountData();

  std::string AuthToken() const;
  std::string AuthKey() const;
  void SaveAuthToken(std::string_view token);
  void SaveAuthKey(std::string_view key);
  void CleanLocalAccountData();

 private:
  void write() const;
  std::string _token, _key;  // enciphered
};

/// AES-128 in Base64, filled up with zeros. The key is the setting ACCOUNT_CIPHER_KEY.
namespace CryptUtility {
std::string Encyript(std::string_view text);
std::string Decrypt(std::string_view text);
}  // namespace CryptUtility

}  // namespace morva
