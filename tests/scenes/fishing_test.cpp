// Players fish on their islands, and sell what they have caught.
#include "state/fishing.h"

#include "bridge/options.h"
#include "island/fishing/fight_page.h"
#include "island/fishing/tackle.h"
#include "net/packets/packet_ids.h"
#include "sampleworld/world/pet_care.h"
#include "state/customer.h"
#include "tests/expect_error.h"
#include "tests/scenes/on_island.h"
#include "ui/menu_creater.h"

namespace morva {
namespace {

using sample::Mishap;

// Brings a character to its own island with tackle chosen, so that a test can begin with the first
// cast.
struct FishingTrip : OnIsland {
  void SetUp() override {
    enter("Mira");
    NativeConnection::goToIslands();
    tap("自分のアイランド", "アイランドを開放する");
    ASSERT_TRUE(until(isThere));
    // The options name the rod and the float by the uuid of the very item in the bag, but the bait
    // by a plain number.
    const auto& bag = *ItemManager::Instance();
    options().FishingRod = bag.findItemsByID(4101)[0]->uuid;
    options().FishingFloat = bag.findItemsByID(5201)[0]->uuid;
    options().FishingBait = 9501;
    options().FishingHelpRead = 1;
    ASSERT_TRUE(standAtWater());
  }

  /// From the middle of the island outwards.
  static bool standAtWater() {
    auto& player = *Player::Instance();
    // Tries rings around (32, 32) in twelve directions each, until there is water. At a distance
    // of 4 and a yaw of 90 the player stands at (36, 32). They are turned outwards before the
    // question, since they have to face the water.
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
  static Fishing& fishing() { return customer().part<Fishing>(); }
  // Asks the server's own record and not what the client shows.
  int32 points() {
    int32 points = 0;
    world.islands.tell(
        "Mira", [&](auto& mira) { points = mira.template part<sample::IslandPets>().points; });
    return points;
  }

  static float middleOf(const char* id) {
    for (const auto& thing : Driver::shown())
      if (thing.id == id) return thing.area.center().x;
    // Stands for "not shown"; strike() relies on its being negative.
    return -1;
  }
  /// Strikes as soon as the mark is in the middle.
  void strike() {
    ASSERT_TRUE(until([] {
      const float mark = middleOf("mark");
      // Both must be on the screen, or two missing ones would seem to meet at -1.
      return mark > 0 && std::abs(mark - middleOf("gauge")) < 20;
    }));
    tap("strike");
  }
  void land() {
    ASSERT_TRUE(until([] { return bool(findAny<FightPage>()); }));
    ASSERT_TRUE(until([] {
      // Looked up anew each time, because the page goes away when the fight ends. Until then the
      // colour held follows the one that the fight shows.
      const auto page = findAny<FightPage>();
      if (page) page->hold(page->fight().colour());
      return !page;
    }));
  }
};

TEST_F(FishingTrip, endsWithAFishInTheBoxOrSold) {
  // Remembered before the rod takes the weapon's place, to see that the weapon comes back and that
  // the sale pays.
  const int32 weapon = Player::Instance()->m_equipUUID[Player::Slot::WEAPON], before = points();
  tap("fish");
  strike();
  land();
  ASSERT_TRUE(shows("小川の鮎"));
  EXPECT_TRUE(shows("新記録！"));
  tap("keep");
  ASSERT_TRUE(until([] { return fishing().box.size() == 1; }));
  ASSERT_TRUE(until([&] {
    return Player::Instance()->m_equipUUID[Player::Slot::WEAPON] == weapon;
  })) << "the rod is put away";
  EXPECT_EQ(fishing().records.size(), 1u);

  result(MenuCreater::CreateMenuAsync("UI_Menu_IslandFishing"));
  tap("fish", "小川の鮎", "sell", "はい");
  // The box empties some frames after the sale is confirmed, so this waits before the points are
  // compared.
  EXPECT_TRUE(until([] { return fishing().box.empty(); }));
  EXPECT_GT(points(), before);
}

}  // namespace
}  // namespace morva
