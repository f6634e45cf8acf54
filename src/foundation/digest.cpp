/*
 * Wraps OpenSSL's digest and Base64 functions and cuts what they write to its true length.
 */
#include "foundation/digest.h"

#include <openssl/evp.h>

namespace morva {

std::string MakeMD5(std::string_view text) {
  uint8 digest[EVP_MAX_MD_SIZE];
  unsigned size = 0;
  if (!EVP_Digest(text.data(), text.size(), digest, &size, EVP_md5(), nullptr))
    throw std::runtime_error("no MD5 in this build");
  std::string digits;
  for (unsigned i = 0; i < size; ++i) digits += fmt::format("{:02x}", digest[i]);
  return digits;
}

std::string base64(ByteView bytes) {
  // One place more, for the zero that EVP_EncodeBlock() puts behind its digits: 4 bytes need 8
  // digits and 9 places.
  std::string text((bytes.size() + 2) / 3 * 4 + 1, '\0');
  text.resize(size_t(
      EVP_EncodeBlock(reinterpret_cast<uint8*>(text.data()), bytes.data(), int(bytes.size()))));
  return text;
}

std::optional<Bytes> fromBase64(std::string_view text) {
  std::string digits;
  // strchr() also finds the zero that ends its list, so a zero byte is kept here and fails the
  // test of digits below.
  for (char c : text)
    if (!std::strchr(" \t\r\n", c) || !c) digits += c;
  size_t padding = digits.ends_with("==") ? 2 : digits.ends_with("=") ? 1 : 0;
  size_t inside =
      digits.find_first_not_of("ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/");
  if (digits.size() % 4 || std::min(inside, digits.size()) != digits.size() - padding) return {};
  Bytes bytes(digits.size() / 4 * 3);
  if (EVP_DecodeBlock(bytes.data(), reinterpret_cast<const uint8*>(digits.data()),
                      int(digits.size())) < 0)
    return {};
  // Padding was decoded as zero bytes: "QQ==" gives three, of which one counts.
  bytes.resize(bytes.size() - padding);
  return bytes;
}

}  // namespace morva
