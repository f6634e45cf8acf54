// Somebody who fishes: by the water, with tackle, and good at it.
#pragma once
#include "bridge/options.h"
#include "island/fishing/fight_page.h"
#include "island/fishing/tackle.h"
#include "tests/on_island.h"

namespace morva {

struct Angler {
  OnIsland& game;

  /// From the middle of the island outwards.
  static bool standAtWater() {
    auto& player = *Player::Instance();
    for (int32 away = 4; away < 32; ++away)
      for (int32 yaw = 0; yaw < 360; yaw += 30) {
        const float turn = radians(float(yaw));
        player.UpdatePositionWithHeight(32 + float(away) * std::sin(turn),
                                        32 + float(away) * std::cos(turn));
        player.setRotation(float(yaw));
        if (isAtWater()) return true;
      }
    return false;
  }
  /// On an island that is open to others.
  static void begin() {
    const auto& bag = customer().part<ItemBag>();
    options().FishingRod = bag.findItemsByID(4101)[0]->uuid;
    options().FishingFloat = bag.findItemsByID(5201)[0]->uuid;
    options().FishingBait = 9501;
    options().FishingHelpRead = 1;
    ASSERT_TRUE(standAtWater());
  }

  static float middleOf(const char* id) {
    for (const auto& thing : Driver::shown())
      if (thing.id == id) return thing.area.center().x;
    return -1;
  }
  static auto fightPage() { return findAny<FightPage>(); }
  /// Strikes as soon as the mark is in the middle.
  void hook() {
    game.tap("fish");
    ASSERT_TRUE(OnIsland::until([] {
      const float mark = middleOf("mark");
      return mark > 0 && std::abs(mark - middleOf("gauge")) < 20;
    }));
    EXPECT_EQ(Player::Instance()->getAvatar().isFishingEmotion(), 2);
    game.tap("strike");
    ASSERT_TRUE(OnIsland::until([] { return bool(fightPage()); }));
  }
  static void land() {
    ASSERT_TRUE(OnIsland::until([] {
      if (const auto page = fightPage()) page->hold(page->fight().colour());
      return !fightPage();
    }));
  }
};

}  // namespace morva
