/*
 * Turns the stored bytes of an entry into its content. They must be deciphered first and unpacked
 * second, because ZIP packs before it enciphers. Under AES a wrong password or a changed byte
 * shows in the seal, before anything is deciphered. Under the traditional cipher it shows only
 * after unpacking, by a broken stream, a wrong length or a wrong CRC-32.
 */
#include "gfx/archives/packed_entry.h"

#include <bzlib.h>
#include <openssl/crypto.h>
#include <openssl/evp.h>
#include <openssl/hmac.h>
#include <zip.h>
#include <zlib.h>

#include <memory>

namespace morva {
namespace {

[[noreturn]] void fail() { throw DataError("it is damaged, or the password is wrong"); }

/// The cipher that every ZIP program knows. Only the sum of the content tells whether the password
/// was right: the header's last byte, which others compare, may come from a time of day.
Bytes decipherTraditional(Bytes bytes, const std::string& password) {
  constexpr size_t kHeader = 12;
  const auto* table = get_crc_table();
  uint32 keys[] = {0x12345678, 0x23456789, 0x34567890};
  // One step of CRC-32 by zlib's table, without the inversions that crc32 makes before and after.
  const auto mix = [&](uint32 sum, uint8 byte) {
    return uint32(table[(sum ^ byte) & 255]) ^ sum >> 8;
  };
  const auto update = [&](uint8 plain) {
    keys[0] = mix(keys[0], plain);
    keys[1] = (keys[1] + (keys[0] & 255)) * 134775813 + 1;
    keys[2] = mix(keys[2], uint8(keys[1] >> 24));
  };
  for (char letter : password) update(uint8(letter));
  for (uint8& byte : bytes) {
    // Sixteen bits are kept so that the product below fits into 32: 0xFFFF * 0xFFFE is just under
    // 2^32. Its second byte is the mask.
    const uint32 mask = (keys[2] | 2) & 0xFFFF;
    byte ^= uint8(mask * (mask ^ 1) >> 8);
    // The keys move on with the plain byte, so this has to follow the line above.
    update(byte);
  }
  if (bytes.size() < kHeader) fail();
  // The header goes only now, since its bytes had to move the keys on as well.
  bytes.erase(bytes.begin(), bytes.begin() + kHeader);
  return bytes;
}

/// Salt, two bytes that tell most wrong passwords, the content, and the first 10 bytes of its seal.
Bytes decipherAes(Bytes stored, const std::string& password, size_t keySize) {
  constexpr int kRounds = 1000;
  constexpr size_t kCheck = 2, kSeal = 10, kBlock = 16;
  // Keys of 16, 24 and 32 bytes go with salts of 8, 12 and 16.
  const size_t saltSize = keySize / 2;
  // Without this the length of the content below would wrap around. For a 32-byte key the least is
  // 16 + 2 + 10 = 28 bytes.
  if (stored.size() < saltSize + kCheck + kSeal) fail();
  const ByteView salt(stored.data(), saltSize), check(salt.data() + saltSize, kCheck),
      content(check.data() + kCheck, stored.size() - saltSize - kCheck - kSeal),
      seal(content.data() + content.size(), kSeal);

  // For a 32-byte key these are 66 bytes: 0 to 31 for the cipher, 32 to 63 for the seal, 64 and 65
  // for the check.
  Bytes keys(2 * keySize + kCheck);  // of the cipher, of the seal, and the check
  PKCS5_PBKDF2_HMAC_SHA1(password.data(), int(password.size()), salt.data(), int(saltSize), kRounds,
                         int(keys.size()), keys.data());
  uint8 sealed[EVP_MAX_MD_SIZE];
  HMAC(EVP_sha1(), keys.data() + keySize, int(keySize), content.data(), content.size(), sealed,
       nullptr);
  // Two bytes let about one wrong password in 65536 pass; the seal stops those, and damaged
  // content too.
  if (CRYPTO_memcmp(check.data(), keys.data() + 2 * keySize, kCheck) != 0 ||
      CRYPTO_memcmp(seal.data(), sealed, kSeal) != 0)
    fail();

  // The content is mixed with the enciphered numbers of its blocks: 1, 2, ..., lowest byte first.
  Bytes mask((content.size() + kBlock - 1) / kBlock * kBlock);
  for (uint64 block = 0; block < mask.size() / kBlock; ++block)
    for (size_t i = 0; i < 8; ++i) mask[block * kBlock + i] = uint8((block + 1) >> 8 * i);
  const std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> cipher(EVP_CIPHER_CTX_new(),
                                                                               EVP_CIPHER_CTX_free);
  // OpenSSL's own counter mode counts with the highest byte first, so the numbers are enciphered
  // here as single blocks.
  const auto* kind = keySize == 16   ? EVP_aes_128_ecb()
                     : keySize == 24 ? EVP_aes_192_ecb()
                                     : EVP_aes_256_ecb();
  int done = 0;
  if (!EVP_EncryptInit_ex(cipher.get(), kind, nullptr, keys.data(), nullptr) ||
      !EVP_CIPHER_CTX_set_padding(cipher.get(), 0) ||
      !EVP_EncryptUpdate(cipher.get(), mask.data(), &done, mask.data(), int(mask.size())))
    fail();
  // The mask was made in whole blocks: 20 bytes of content need 32 of it, and the last 12 go.
  mask.resize(content.size());
  for (size_t i = 0; i < mask.size(); ++i) mask[i] ^= content[i];
  return mask;
}

Bytes inflated(const Bytes& packed, size_t size) {
  Bytes result(size);
  uint8 beyond;  // the library wants a place even for nothing
  z_stream stream{};
  stream.next_in = const_cast<uint8*>(packed.data());
  stream.avail_in = uInt(packed.size());
  stream.next_out = size ? result.data() : &beyond;
  stream.avail_out = uInt(size);
  // Negative window bits mean bare deflate data, without zlib's header and sum, as ZIP stores it.
  if (inflateInit2(&stream, -MAX_WBITS) != Z_OK) throw std::bad_alloc();
  const int end = inflate(&stream, Z_FINISH);
  inflateEnd(&stream);
  // The stream has to end exactly at the stated size: a longer one doesn't reach its end, a
  // shorter one leaves room over.
  if (end != Z_STREAM_END || stream.avail_out) fail();
  return result;
}

Bytes unpackedBzip2(Bytes& packed, size_t size) {
  Bytes result(size);
  char beyond;  // as above
  // Goes in as the room there is and comes back as the bytes written.
  auto length = uint32(size);
  const int end = BZ2_bzBuffToBuffDecompress(
      size ? reinterpret_cast<char*>(result.data()) : &beyond, &length,
      reinterpret_cast<char*>(packed.data()), uint32(packed.size()), 0, 0);
  if (end != BZ_OK || length != size) fail();
  return result;
}

bool isAes(const struct zip_stat& about) {
  return about.encryption_method >= ZIP_EM_AES_128 && about.encryption_method <= ZIP_EM_AES_256;
}

}  // namespace

Bytes deciphered(Bytes stored, const struct zip_stat& about, const std::string& password) {
  if (about.encryption_method == ZIP_EM_NONE) return stored;
  if (about.encryption_method == ZIP_EM_TRAD_PKWARE)
    return decipherTraditional(std::move(stored), password);
  if (!isAes(about)) throw DataError("nothing here opens its cipher");
  // The three methods have consecutive numbers, which gives 16, 24 or 32 bytes.
  return decipherAes(std::move(stored), password,
                     16 + 8 * size_t(about.encryption_method - ZIP_EM_AES_128));
}

Bytes unpacked(Bytes packed, const struct zip_stat& about) {
  if (about.comp_method == ZIP_CM_DEFLATE)
    packed = inflated(packed, about.size);
  else if (about.comp_method == ZIP_CM_BZIP2)
    packed = unpackedBzip2(packed, about.size);
  else if (about.comp_method != ZIP_CM_STORE)
    throw DataError("nothing here unpacks it");
  // For entries that are stored unpacked this is the first check of their length.
  if (packed.size() != about.size) fail();
  // What is sealed needs no sum, and seldom has one.
  if (!isAes(about) && crc32_z(0, packed.data(), packed.size()) != about.crc) fail();
  return packed;
}

}  // namespace morva
