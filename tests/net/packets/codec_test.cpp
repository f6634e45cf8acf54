/*
 * Checks the wire format of lists, packed lists and texts at its edges: lengths that lie, values
 * too long to send, and fields that may be absent. Bytes are spelled with fromHex() and go through
 * Wire<Record>::read, while sent() goes the other way through append. Input that cannot be read
 * whole must end in a DataError.
 */
#include "net/packets/account.h"
#include "net/packets/friend.h"
#include "net/packets/monster.h"
#include "tests/net/packets/hex.h"

namespace morva {
namespace {

template <class Record>
Bytes sent(const Record& record) {
  Bytes bytes;
  Wire<Record>::append(record, bytes);
  return bytes;
}

TEST(Codec, refusesWhatAPeerOnlyClaims) {
  // A list begins with its count as an int32: here the largest there is, then -1, then 2 with only
  // four bytes behind it.
  for (auto list : {"7FFFFFFF 000000000000",  // so many items in six bytes
                    "FFFFFFFF 000000000000", "00000002 00000001"})
    EXPECT_THROW(Wire<NoticeFriendMobIndexVec>::read(fromHex(list)), DataError) << list;

  // A text begins with its length as an int16: -1, -32768, 2 with a single byte following, and no
  // length at all.
  for (auto text : {"FFFF", "8000", "0002 61", ""}) {
    EXPECT_THROW(Wire<PacketString>::read(fromHex(text)), DataError) << text;
    EXPECT_THROW(Wire<ClientDataPacket>::read(fromHex(text)), DataError) << text;
  }

  // The head is a byte for the kind (0 packed, 1 plain), the block's size and the number of items.
  // The last four claim a size and a count far beyond the bytes present, use a kind that does not
  // exist, and stop before the count.
  for (auto packed : {"00 00000006 00000001 FFFFFFFF0F 00",   // a block that claims 4 GB
                      "00 00000005 00000001 04 0C 000000",    // one that ends too early
                      "00 00000006 00000002 04 0C 00000001",  // too few items in it
                      "00 7FFFFFFF 00000001 04 0C 00000001", "01 00000004 7FFFFFFF 00000001",
                      "02 00000004 00000001 00000001", "01 00000004"})
    EXPECT_THROW(Wire<Compressed<PlayerUuidPacket>>::read(fromHex(packed)), DataError) << packed;
}

TEST(Codec, packsListsWhereThatIsShorter) {
  using Players = Compressed<PlayerUuidPacket>;
  // Even an empty list has its nine bytes of head; one uuid adds a size of 4 and a count of 1.
  EXPECT_EQ(sent(Players{}), fromHex("01 00000000 00000000"));
  EXPECT_EQ(sent(Players{{7}}), fromHex("01 00000004 00000001 00000007"));

  // A hundred equal uuids would take 400 bytes plainly, so this list goes out packed, with a 0 in
  // front.
  auto bytes = sent(Players(100, PlayerUuidPacket{7}));
  EXPECT_EQ(bytes[0], 0);
  EXPECT_LT(bytes.size(), 50u);
  auto back = Wire<Players>::read(bytes);
  ASSERT_EQ(back.size(), 100u);
  EXPECT_EQ(back[99].playeruuid, 7);

  // With a size of 0 the count is not believed: five claimed items read as none.
  EXPECT_TRUE(Wire<Players>::read(fromHex("01 00000000 00000005")).empty());
}

TEST(Codec, sendsNothingOfATextThatIsTooLong) {
  // The length must be checked before anything is appended, or half a text would stay in a frame
  // that already holds other data. 32767 is the most an int16 can count.
  Bytes frame = {1, 2};
  EXPECT_THROW(Wire<PacketString>::append({std::string(32768, 'x')}, frame), DataError);
  EXPECT_EQ(frame.size(), 2u);
  Wire<PacketString>::append({std::string(32767, 'x')}, frame);
  EXPECT_EQ(frame.size(), 2u + 2 + 32767);
}

TEST(Codec, endsTextsThatCountNoBytesWithAZero) {
  const auto bytes = fromHex("00000001 0002 0003 0004 0005 06 615F3100 00 00 00 00");
  auto rage = Wire<MonsterHyperModePacketRes>::read(bytes);
  EXPECT_EQ(rage.sEffect, "a_1");
  EXPECT_EQ(rage.sFog, "");
  EXPECT_EQ(sent(rage), bytes);
  rage.sEffect = std::string(40, 'x');
  // Thirteen bytes of numbers come first; the 40 letters are cut so that the text takes 32 bytes,
  // and the four empty texts take a zero each.
  EXPECT_EQ(sent(rage).size(), 13u + 32 + 4);
}

TEST(Codec, takesAnAttackWithoutAnAim) {
  using Attack = MonsterExtendRangeAttackStartNoticeExtendParamPacket;
  auto attack = Wire<Attack>::read(fromHex("00000001 00000002 00000003 04"));
  EXPECT_EQ(attack.atkNo, 4);
  EXPECT_EQ(attack.targetUuid, -1);
  // The bytes may end right after atkNo, but four more of them are refused.
  EXPECT_THROW(Wire<Attack>::read(fromHex("00000001 00000002 00000003 04 00000005")), DataError);
}

}  // namespace
}  // namespace morva
