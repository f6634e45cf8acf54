// The character drinks by itself.
#include "features/item/automatic_use.h"

#include "battle/buff.h"
#include "bridge/options.h"
#include "foundation/localized_text.h"
#include "hud/shortcuts/shortcut_manager.h"
#include "skills/rules/buffs.h"
#include "state/bag.h"
#include "state/customer.h"
#include "state/master/db_access.h"
#include "state/script_state.h"
#include "tests/in_game.h"

namespace morva {
namespace {

// The row for kBoth and the one in the bag both come from SetUp. kGone gets neither here, so
// choosing it stands for a shortcut to something the character doesn't have.
constexpr int32 kRed = 9001, kBlue = 9002, kBoth = 90, kGone = 91;

struct AutomaticUse : InGame {
  void SetUp() override {
    enter("Tobin");
    auto& bag = customer().part<ItemBag>();
    // The red and blue potions that the cases drink are not added here. They come with the
    // character's own bag, so it has to be filled first.
    ASSERT_TRUE(until([&] { return plays() && !bag.itemBag().empty(); }));
    DBAccess::Instance().ExecSQL(asBytes(std::string_view(
        "INSERT INTO ItemMaster (ItemID,Name,Type,Mode) VALUES (90,'Tea',0,64);\n")));
    bag.add({.id = kBoth, .slotnum = 1, .flag = ItemPacket::STACKABLE, .uuid = 901});
  }
  static AvatarStatus& status() { return Player::Instance()->status; }
  // The bounds are HP from and to, then MP from and to. With unit 0 they are percentages of the
  // maximum, with unit 1 plain points.
  static void choose(int32 item, int32 unit, std::array<int32, 4> bounds) {
    ShortCutManager::Instance()->SaveShortCutAutoItem({TYPE_ITEM_HEAL, item, 1});
    auto& chosen = options();
    chosen.AutoItemUseActiveType = 0;
    chosen.AutoItemUseUnit = unit;
    chosen.AutoItemHPLeftValue = bounds[0], chosen.AutoItemHPRightValue = bounds[1];
    chosen.AutoItemMPLeftValue = bounds[2], chosen.AutoItemMPRightValue = bounds[3];
  }
  // A drink is recognised by the delay it starts. The old delay is cleared first, or an earlier
  // drink would both hold this one back and count as its success.
  static bool drinks() {
    auto& delay = Player::Instance()->itemDelay;
    delay = {};
    UseItemCheck();
    return delay.left > 0;
  }
};

TEST_F(AutomaticUse, happensBetweenTheBounds) {
  status().maxHP = 1234, status().maxMP = 200;
  // Percentages of 1234 fall between whole points: 30 and 60 are 370.2 and 740.4, so drinking
  // begins at 371 and still happens at 741. Full HP never drinks, even with a bound of 100. Blue
  // heeds MP alone (20 percent of 200 is 40), while for kBoth either value within its bounds is
  // enough.
  const struct {
    int32 item, unit;
    std::array<int32, 4> bounds;
    int32 hp, mp;
    bool drinks;
  } cases[] = {
      {kRed, 0, {30, 60, 0, 100}, 370, 50, false}, {kRed, 0, {30, 60, 0, 100}, 371, 50, true},
      {kRed, 0, {30, 60, 0, 100}, 741, 50, true},  {kRed, 0, {30, 60, 0, 100}, 742, 50, false},
      {kRed, 1, {30, 60, 0, 100}, 60, 50, true},   {kRed, 1, {30, 60, 0, 100}, 61, 50, false},
      {kRed, 0, {0, 100, 0, 0}, 1233, 50, true},   {kRed, 0, {0, 100, 0, 0}, 1234, 50, false},
      {kBlue, 0, {0, 100, 0, 20}, 9, 40, true},    {kBlue, 0, {0, 100, 0, 20}, 9, 41, false},
      {kBoth, 0, {0, 10, 0, 20}, 900, 40, true},   {kBoth, 0, {0, 10, 0, 20}, 100, 90, true},
      {kBoth, 0, {0, 10, 0, 20}, 900, 90, false}};
  for (const auto& [item, unit, bounds, hp, mp, expected] : cases) {
    choose(item, unit, bounds);
    status().bHP = hp, status().bMP = mp;
    EXPECT_EQ(drinks(), expected) << item << " at " << hp << ", " << mp;
  }
}

TEST_F(AutomaticUse, waitsWhileSomethingElseGoesOn) {
  choose(kRed, 0, {0, 100, 0, 0});
  status().bHP = 9;
  auto& bag = customer().part<ItemBag>();
  auto& isScripted = customer().part<ScriptState>().isRunning;
  // Each end has to undo its begin completely, as the cases share one game. The held item has its
  // own uuid, 902, so that removing it leaves the kBoth from SetUp alone.
  const struct {
    const char* what;
    std::function<void()> begin, end;
  } cases[] = {
      {"it is dead", [] { status().bHP = 0; }, [] { status().bHP = 9; }},
      {"something doesn't fit", [&] { bag.hold({.id = kBoth, .uuid = 902}); },
       [&] { bag.remove(902); }},
      {"a script runs", [&] { isScripted = true; }, [&] { isScripted = false; }},
      {"it is switched off", [] { options().AutoItemUseActiveType = 1; },
       [] { options().AutoItemUseActiveType = 0; }},
      {"there are none", [] { choose(kGone, 0, {0, 100, 0, 0}); },
       [] { choose(kRed, 0, {0, 100, 0, 0}); }},
  };
  for (const auto& [what, begin, end] : cases) {
    begin();
    EXPECT_FALSE(drinks()) << what;
    end();
    // Drinking again right afterwards shows that the obstacle alone was the reason, not a bad
    // setup.
    EXPECT_TRUE(drinks()) << "after " << what;
  }
}

TEST_F(AutomaticUse, tellsOnceOfAStun) {
  choose(kRed, 0, {0, 100, 0, 0});
  // Counts over the whole log, so the second stun has to bring the total to two.
  const auto lines = [] {
    return std::ranges::count_if(textLog().GetLogList(), [](const auto& line) {
      return line.m_str == getRString("stan_cannot_use");
    });
  };
  for (int stuns = 1; stuns <= 2; ++stuns) {
    SkillManager::addBuff(std::make_shared<Buff>(Buff::ABNORMAL_STAN, 0, 0, 60'000), false);
    status().bHP = 9;
    // Three refused attempts in each stun may add only one line between them.
    for (int i = 0; i < 3; ++i) EXPECT_FALSE(drinks());
    frames(90);  // lines wait their time
    EXPECT_EQ(lines(), stuns);
    SkillManager::deleteBuff(Buff::ABNORMAL_STAN);
    status().bHP = 9;
    EXPECT_TRUE(drinks());
  }
}

}  // namespace
}  // namespace morva
