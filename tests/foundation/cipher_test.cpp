/*
 * Checks that encrypted lines can be read back, that they match what openssl writes, and that
 * damaged input gives an empty result instead of an exception. The digest and Base64 helpers are
 * covered here too, the latter because encrypted lines are Base64 text.
 */
#include "foundation/aes_cipher.h"
#include "foundation/digest.h"

namespace morva {
namespace {

TEST(AESCipher, readsBackWhatItWrote) {
  AESCipher cipher("abcdefghijklmnop");
  for (std::string text : {"", "sixteen bytes ok", "島の家 12,34"})
    EXPECT_EQ(cipher.decrypt(cipher.encrypt(text)), text);
  // 16 bytes grow to 32 with the padding, and Base64 turns those into 11 groups of 4 characters.
  EXPECT_EQ(cipher.encrypt("sixteen bytes ok").size(), 44u) << "a whole block of padding";
  // Zero bytes are dropped from the result, even from the middle.
  EXPECT_EQ(cipher.decrypt(cipher.encrypt(std::string("a\0b", 3))), "ab");
}

TEST(AESCipher, writesAsOtherProgramsDo) {
  // printf hello | openssl enc -aes-128-ecb -K 6162636465666768696a6b6c6d6e6f70 -a
  EXPECT_EQ(AESCipher("abcdefghijklmnop").encrypt("hello"), "CAX/zDb/Vdu/063a7fE+qQ==");
  // With the text filled up to 16 zeros, and -nopad
  AESCipher zeros("abcdefghijklmnop", AESCipher::Padding::Zeros);
  EXPECT_EQ(zeros.encrypt("hello"), "NR7lpeabyLWU8cunarC1ow==");
  EXPECT_EQ(zeros.decrypt("NR7lpeabyLWU8cunarC1ow=="), "hello");
}

TEST(AESCipher, givesNothingForADamagedLine) {
  AESCipher cipher("abcdefghijklmnop");
  std::string line = cipher.encrypt("a line");
  EXPECT_EQ(AESCipher("another key 1234").decrypt(line), "");
  // One character less breaks the groups of four; four less is sound Base64 but leaves 13 bytes,
  // which is no whole block.
  for (std::string damaged : {line.substr(1), line.substr(4), std::string("abc"), "*" + line})
    EXPECT_EQ(cipher.decrypt(damaged), "") << damaged;
  // AES-128 needs a key of 16 bytes.
  EXPECT_EQ(AESCipher("short").encrypt("a line"), "");
}

TEST(Digest, isLowerCase) { EXPECT_EQ(MakeMD5(""), "d41d8cd98f00b204e9800998ecf8427e"); }

TEST(Base64, refusesWhatItIsNot) {
  // Line breaks at the end are skipped.
  EXPECT_EQ(fromBase64("AQI=\r\n"), (Bytes{1, 2}));
  for (auto text : {"AQI", "A=I=", "A===", "AQ*=", "=AQI"})
    EXPECT_EQ(fromBase64(text), std::nullopt) << text;
}

}  // namespace
}  // namespace morva
