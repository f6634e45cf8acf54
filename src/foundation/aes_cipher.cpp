/*
 * Enciphers and deciphers single lines of text with OpenSSL. Both directions pass through run(),
 * which reports any failure as an empty optional; encrypt() and decrypt() turn that into a warning
 * and an empty string.
 */
#include "foundation/aes_cipher.h"

#include <openssl/evp.h>

#include "engine/base/log.h"
#include "engine/settings/settings.h"
#include "foundation/digest.h"
#include "foundation/lines.h"
#include "foundation/text.h"

namespace morva {
namespace {

constexpr int kBlock = 16;

std::optional<Bytes> run(const std::string& key, ByteView input, bool encipher, bool padding) {
  std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> cipher(EVP_CIPHER_CTX_new(),
                                                                         &EVP_CIPHER_CTX_free);
  // One block more than the input, because counted padding adds 1 to 16 bytes: a text of 16 bytes
  // becomes 32.
  Bytes output(input.size() + kBlock);
  int size = 0, last = 0;
  // The key's length is tested first, as OpenSSL reads 16 bytes from the pointer without knowing
  // its size. Without padding, the final call fails unless the input is a multiple of 16.
  if (key.size() != kBlock || !cipher ||
      !EVP_CipherInit_ex(cipher.get(), EVP_aes_128_ecb(), nullptr,
                         reinterpret_cast<const uint8*>(key.data()), nullptr, encipher) ||
      !EVP_CIPHER_CTX_set_padding(cipher.get(), padding) ||
      !EVP_CipherUpdate(cipher.get(), output.data(), &size, input.data(), int(input.size())) ||
      !EVP_CipherFinal_ex(cipher.get(), output.data() + size, &last))
    return {};
  output.resize(size_t(size + last));
  return output;
}

}  // namespace

AESCipher::AESCipher() : _key(settings().needed("CIPHER_KEY")) {}

std::string AESCipher::encrypt(std::string_view text) const {
  std::string filled(text);
  // Rounds up to whole blocks: 20 bytes become 32, while 16 stay 16 and 0 stay 0.
  if (_padding == Padding::Zeros) filled.resize((text.size() + kBlock - 1) / kBlock * kBlock);
  auto bytes = run(_key, asBytes(filled), true, _padding == Padding::Counted);
  if (!bytes) logWarning("a line could not be enciphered");
  return bytes ? base64(*bytes) : "";
}

std::string AESCipher::decrypt(std::string_view line) const {
  if (line.empty()) return "";
  auto input = fromBase64(line);
  auto bytes = input ? run(_key, *input, false, _padding == Padding::Counted) : std::nullopt;
  if (!bytes) {
    logWarning("a line could not be deciphered");
    return "";
  }
  auto text = repaired(asText(*bytes));
  // Removes zeros anywhere in the text, not just the filling at its end.
  std::erase(text, '\0');
  return text;
}

std::vector<std::string> decipheredLines(std::string_view text) {
  const AESCipher cipher;
  std::vector<std::string> lines;
  // A line that fails still adds an empty string, so positions match those of the table.
  for (auto line : linesOf(text)) lines.push_back(cipher.decrypt(line));
  return lines;
}

}  // namespace morva
