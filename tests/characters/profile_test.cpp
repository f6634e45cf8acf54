// What players read on a card, and what travels back.
#include "characters/profile.h"

namespace morva {
namespace {

TEST(ProfileCard, tellsSinceWhenSomebodyIsAway) {
  constexpr int64 kMinute = 60'000, kHour = 60 * kMinute, kDay = 24 * kHour;
  // Milliseconds since the last login go in, and the largest unit that fits comes out, rounded
  // down: one millisecond short of two minutes still reads as one minute. A single millisecond
  // already counts as a minute, and at 365 days the number gives way to a fixed text.
  const std::pair<int64, const char*> cases[] = {{0, "いま"},
                                                 {1, "1分前"},
                                                 {2 * kMinute - 1, "1分前"},
                                                 {59 * kMinute, "59分前"},
                                                 {kHour, "1時間前"},
                                                 {24 * kHour - 1, "23時間前"},
                                                 {kDay, "1日前"},
                                                 {365 * kDay - 1, "364日前"},
                                                 {365 * kDay, "ずっと前"}};
  for (const auto& [away, text] : cases) {
    const auto card = NativeConnection::profileCard({.profile = {.lastLogin = away}});
    EXPECT_EQ(card.lastLogin, std::string("最後のログイン：") + text);
  }
}

TEST(ProfileCard, keepsItsPictureOnTheWay) {
  CharaProfileAppendPacket told{.profile = {.fontColor = 0x102030}};
  told.profile.layers.layer = {{{7, .5, 1, 1, 3, 4, 5, 6},
                                {2, .1, .2, .3, 0, 0, 1, 0},
                                {101, 0, 0, 0, -20, 300, .5, 90},
                                {102, 0, 0, 0, 768, 256, 1, 0}}};
  const auto card = NativeConnection::profileCard(told);
  // A hue of .5 with full saturation and value is cyan, and the card adds the opaque alpha FF.
  EXPECT_EQ(card.baseColor, 0xFF00FFFFu);
  EXPECT_EQ(card.fontColor, 0xFF102030u);
  const auto sent = NativeConnection::layersOf(card);
  EXPECT_DOUBLE_EQ(sent.layers.layer[0].hsv0, .5);
  EXPECT_EQ(sent.layers.layer[2].posX, -20);
  EXPECT_FLOAT_EQ(float(sent.layers.layer[2].scale), .5f);
  EXPECT_EQ(NativeConnection::profileCard({.profile = {.layers = sent.layers}}).layers,
            card.layers);
}

TEST(ProfileCard, keepsItsColorHoweverOftenItIsSaved) {
  constexpr uint32 kOpaque = 0xFF000000, kColors = 0x1000000, kSome = 997;
  // One card serves for all the colors, so each new base color has to win over what the former one
  // left in it.
  ProfileCard card;
  // Steps of 997 try 16828 of the 16777216 colors, and as the step is odd, the lowest channel
  // changes each time.
  for (uint32 color = 0; color < kColors; color += kSome) {
    card.baseColor = kOpaque | color;
    const auto sent = NativeConnection::layersOf(card);
    card = NativeConnection::profileCard({.profile = {.layers = sent.layers}});
    ASSERT_EQ(card.baseColor, kOpaque | color);
    // The hue is compared exactly, since even a tiny drift would add up from save to save.
    ASSERT_EQ(NativeConnection::layersOf(card).layers.layer[0].hsv0, sent.layers.layer[0].hsv0);
  }
}

}  // namespace
}  // namespace morva
