// The cipher of local files and of tables in archives: each line of text is enciphered by itself.
#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace morva {

/// AES-128 without chaining, so that a line means the same wherever it stands; one line of Base64.
class AESCipher {
 public:
  /// How the last block is filled up: Counted tells by how much, Zeros drop out again.
  enum class Padding { Counted, Zeros };

  /// With the key that made the archives' tables, the setting CIPHER_KEY.
  AESCipher();
  /// The key is 16 bytes; with any other every call fails.
  explicit AESCipher(std::string key, Padding padding = Padding::Counted)
      : _key(std::move(key)), _padding(padding) {}

  /// Empty on failure. A writer then abandons its file and keeps the old one.
  std::string encrypt(std::string_view text) const;
  /// Empty for what this key did not encipher. Zero characters drop out.
  std::string decrypt(std::string_view line) const;

 private:
  std::string _key;
  Padding _padding = Padding::Counted;
};

/// Of an archive's table.
std::vector<std::string> decipheredLines(std::string_view text);

}  // namespace morva
