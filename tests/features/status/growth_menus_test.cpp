// A veteran grows, serves a god, dresses up and shows a card; and the same when the server refuses,
// or says nothing.
#include "characters/profile.h"
#include "engine/object/world.h"
#include "features/equipment/wearables.h"
#include "features/status/point_spending.h"
#include "net/packets/faith.h"
#include "net/packets/growth.h"
#include "net/packets/preset.h"
#include "net/packets/profile.h"
#include "net/requests/profile.h"
#include "sampleworld/world/bag.h"
#include "sampleworld/world/status.h"
#include "skills/rules/bonus.h"
#include "state/bag.h"
#include "state/customer.h"
#include "state/equipment.h"
#include "state/faith.h"
#include "state/news.h"
#include "state/preset.h"
#include "state/settings/feature_config.h"
#include "state/skill.h"
#include "state/status.h"
#include "state/zuridodur.h"
#include "tests/in_game.h"
#include "ui/menu_creater.h"
#include "ui/operation_restrict.h"
#include "ui/ui_hierarchy_manager.h"

namespace morva {
namespace {

using sample::Mishap;

TEST(PointSpending, goesAsFarAsLimitsAndPoints) {
  PointSpending spending;
  // The limit is 256 in each row; just the level and what may go beyond the limit differ.
  const auto row = [](int32 level, int32 beyond) {
    return PointSpending::Row{"", "", level, 256, beyond};
  };
  // The first row can take 256 - 250 + 10 = 16 points. Of the 20 points that leaves 4 for the
  // second, although its own limit is far away.
  spending.update({row(250, 10), row(10, 0), row(300, 0)}, 20);
  spending.choose(0, 100);
  EXPECT_EQ(spending.rows()[0].chosen, 16) << "its limit, and what lies beyond";
  spending.choose(1, 100);
  EXPECT_EQ(spending.rows()[1].chosen, 4) << "all that is left";
  // A choice can't fall below 0, and what is taken back is free again. So the third row is refused
  // for its level of 300 and not for a lack of points.
  spending.choose(1, -100);
  spending.choose(2, 5);
  EXPECT_EQ(spending.rows()[1].chosen, 0);
  EXPECT_EQ(spending.rows()[2].chosen, 0) << "it is above its limit, and stays there";
  // An update keeps the choices but cuts them to the new limits: 256 - 250 + 2 = 8 instead of 16.
  spending.update({row(250, 2), row(10, 0), row(300, 0)}, 20);
  EXPECT_EQ(spending.rows()[0].chosen, 8);
  // A negative number of points is possible, too, and must clear every choice instead of leaving
  // some or going below 0.
  spending.update({row(250, 2), row(10, 0), row(300, 0)}, -3);
  EXPECT_EQ(spending.total(), 0);
}

TEST(Board, lightsLinesBetweenTwoColours) {
  ArucristaStatusPacket page;
  // A page without crystals lights nothing, whatever line is asked for.
  for (int32 line = 0; line < kBoardLines; ++line) EXPECT_EQ(lineValue(page, line), 0);
  page.arucrista = {
      {{1, CRYSTAL_RED}, {2, CRYSTAL_GREEN}, {3, CRYSTAL_RED}, {}, {4, CRYSTAL_BLUE}}};
  std::vector<int32> values;
  // Collected in the order of the lines, so that one comparison checks which line is lit as well
  // as its value.
  for (int32 line = 0; line < kBoardLines; ++line) values.push_back(lineValue(page, line));
  EXPECT_EQ(values, (std::vector{3, 1, 0, 3, 0, 6, 5, 0}));
}

TEST_F(InGame, setsOfClothesThatTheServerKeepsKeepNobodyOut) {
  // Tells how many menus are open after the attempt, so 0 means that the menu did not come up.
  const auto open = [] {
    result(MenuCreater::CreateMenuAsync("UI_Menu_Dressup"));
    return UIHierarchyManager::Instance()->GetMenuHierarchyCount();
  };
  // Set before the player enters, so that a request made on the way in is refused as well.
  world.willow.mishap(PI_DressupImportPreset, Mishap::Refused);
  enter("Mira");
  ASSERT_TRUE(until(plays));
  EXPECT_EQ(open(), 0) << "or empty ones would be saved over them";
  frames(2);
  EXPECT_TRUE(findObject("chat")) << "one can talk again";
  // The same call works as soon as the server answers, so a failure must not be remembered.
  world.willow.mishap(PI_DressupImportPreset, Mishap::None);
  EXPECT_EQ(open(), 1);
}

struct GrowthMenus : InGame {
  // The growth data arrives apart from the entry into the world, and the tests rely on it, so both
  // are awaited.
  void SetUp() override {
    enter("Mira");
    ASSERT_TRUE(until([] { return plays() && customer().part<Zuridodur>().ignite; }));
  }
  // A menu that is still loading counts as busy, even if touches are not restricted.
  static bool isFree() {
    return !OperationRestrict::Instance()->RestrictFlag() && !MenuCreater::IsLoaded();
  }
  // The result of the wait is ignored: a menu that stays busy shows up in the checks of the
  // calling test.
  void go(const std::string& menu) {
    result(MenuCreater::CreateMenuAsync(menu));
    until(isFree);
  }
  // The frames between the taps let a page or a question appear before the next name is looked up.
  void tapAll(const std::vector<const char*>& names) {
    for (const auto* name : names) tap(std::string(name)), frames(5);
  }
  /// What is still chosen goes, too.
  void leave() {
    // This is a condition with effects. Each call first says yes to the warning about lost
    // choices, then looks whether all menus are gone, and otherwise goes back one step. Calling it
    // until it is true therefore closes any depth of pages.
    const auto isOut = [this] {
      if (sees("失われます")) tap("はい");
      if (UIHierarchyManager::Instance()->GetMenuHierarchyCount() == 0) return true;
      driver.back(), frames(15);
      return false;
    };
    EXPECT_TRUE(until(isOut, 30));
  }
  static const AvatarStatus& status() { return customer().part<PlayerStatus>().status; }
};

TEST_F(GrowthMenus, spendPointsOnceTheyAreConfirmed) {
  go("UI_Menu_CharacterStatus");
  const int32 before = status().bStr, free = freeStatusPoints(status());
  // Two points are spent below, and some must be left to tell the rest from nothing.
  ASSERT_GT(free, 2);
  // The second row goes up and down again, so 2 points are chosen in all and the rest shown is
  // free - 2.
  tapIn(0, "more"), tapIn(0, "more"), tapIn(1, "more"), tapIn(1, "less");
  EXPECT_EQ(status().bStr, before);
  EXPECT_TRUE(sees(std::to_string(free - 2)));
  // The answer no must leave the choice as it is, because the second "spend" follows without
  // choosing again.
  tapAll({"spend", "いいえ", "spend", "はい"});
  EXPECT_TRUE(until([&] { return status().bStr == before + 2; }, 10));
  EXPECT_EQ(freeStatusPoints(status()), free - 2);
}

/// The server tells the bare values, and what they come to follows from them.
TEST_F(GrowthMenus, promiseNothingBesideWhatIsConfirmed) {
  go("UI_Menu_CharacterStatus");
  tapAll({"more", "spend"});  // critical hits, which are none of the values
  const int32 before = status().bLuk;
  // The delay keeps the answer away for several frames, in which a wrong preview could show.
  world.obey("lag 0.3");
  tap("はい");
  // Looks at each of 30 frames, since a bonus that flashes up for a single one would be missed by
  // a check at the end. By then the point has to be granted.
  for (int i = 0; i < 30; ++i, frames(1)) ASSERT_FALSE(sees("(+"));
  EXPECT_EQ(status().bLuk, before + 1);
}

TEST_F(GrowthMenus, followWhatTheServerAddsToAStatus) {
  go("UI_Menu_CharacterStatus");
  // Compared with "greater" below, as the final value is derived and need not be 4321 more.
  const int32 before = status().maxHP;
  world.willow.tell("Mira", [](auto& mira) {
    mira.send(PI_PowerUp, PowerUpPacketRes{{{int32(Bonus::bMaxHP), 4321}}});
  });
  ASSERT_TRUE(until([=] { return status().maxHP > before; }, 5));
  frames(1);
  EXPECT_TRUE(sees(std::to_string(status().maxHP)));
}

TEST_F(GrowthMenus, trainAStatusAndSpendExtraPoints) {
  // A reference, so the checks below see what later answers write into it.
  const auto& growth = customer().part<Zuridodur>();
  go("UI_Menu_CharacterStatus");
  tapAll({"toGrowth", "next"});
  // Picks the second row, which has to be INT for the mode that is checked after the training.
  tapIn(1, "text");
  tapAll({"train", "OK"});
  EXPECT_EQ(growth.release.mode, ReleaseStatus::M_INT);
  // Sent by hand, so the test need not earn the experience; it is enough to lift the level above
  // 9.
  world.willow.tell("Mira", [](auto& mira) {
    mira.send(ReleaseExpChangePacketRes{ReleaseStatus::M_INT, 100'000});
  });
  EXPECT_TRUE(until([&] { return growth.release.level[ReleaseStatus::M_INT] > 9; }, 5));
  EXPECT_TRUE(until([] { return isLogged("INTの解放レベルが"); }, 5));
  tap("next");
  tapIn(1, "more");
  tapAll({"spendExtra", "はい"});
  EXPECT_TRUE(until([&] { return growth.extra[ExtraStatus::IG_CHARGE] == 1; }, 10));
  driver.back(), frames(3);
  EXPECT_TRUE(sees("STR（力）")) << "back on the first page";
}

TEST_F(GrowthMenus, dyeAndDestroyCrystalsOnTheBoard) {
  // Looks at the page that is current at the time of the call. After the page has turned, the same
  // place belongs to another page.
  const auto at = [](size_t place) { return customer().part<Zuridodur>().page().arucrista[place]; };
  go("UI_Menu_CharacterStatus");
  // The first tap on a crystal or a drop selects it and the second one goes on, hence the pairs.
  tapAll({"toGrowth", "crystal0", "crystal0", "change", "緑のしずく", "緑のしずく", "はい"});
  EXPECT_TRUE(until([&] { return at(0).color == CRYSTAL_GREEN; }, 10));
  // Dyeing changes the color and leaves the item as it was.
  EXPECT_EQ(at(0).itemid, 8121);
  tapAll({"OK", "crystal1", "crystal1", "destroy", "はい"});
  EXPECT_TRUE(until([&] { return at(1).itemid == 0; }, 10));
  tapAll({"OK", "turn", "plus", "enter", "OK"});
  EXPECT_EQ(at(0).itemid, 0) << "the next page is empty";
  EXPECT_TRUE(sees("2ページ"));
}

TEST_F(GrowthMenus, showACrystalGoneThatIsDestroyedLate) {
  const std::string crystal = GetItemData(8121)->name;
  go("UI_Menu_CharacterStatus");
  tap("toGrowth"), frames(5);
  // The name has to be visible at first, or its absence at the end would prove nothing.
  ASSERT_TRUE(sees(crystal));
  world.willow.mishap(PI_ArucristaAttach, Mishap::Late);
  tapAll({"crystal0", "crystal0", "destroy", "はい"});
  // The wait ends without an answer, so it is the late answer alone that has to refresh the board.
  ASSERT_TRUE(until(isFree, 40));
  world.willow.mishap(PI_ArucristaAttach, Mishap::None);
  ASSERT_TRUE(until([] { return !customer().part<Zuridodur>().page().arucrista[0].itemid; }, 10));
  frames(5);
  EXPECT_FALSE(sees(crystal));
}

/// They lie on another page by the time that the player says yes.
TEST_F(GrowthMenus, askAboutNoCrystalsWhileThePageTurns) {
  go("UI_Menu_CharacterStatus");
  // Goes to the second page while the server still answers, so that the way back to the first is
  // the turn that hangs.
  tapAll({"toGrowth", "turn", "plus", "enter", "OK"});
  world.willow.mishap(PI_ArucristaPage, Mishap::Late);
  tapAll({"turn", "minus", "enter"});
  ASSERT_TRUE(until(isFree, 40));
  // The page may change at any moment now, so these taps must give a message instead of the
  // choices for a crystal.
  tapAll({"crystal0", "crystal0"});
  EXPECT_TRUE(until([] { return isLogged("前の結果を待っています"); }, 5) && !sees("取り出す"));
  world.willow.mishap(PI_ArucristaPage, Mishap::None);
  ASSERT_TRUE(until([] { return customer().part<Zuridodur>().pageNumber() == 0; }, 10));
  tapAll({"crystal0", "crystal0"});
  EXPECT_TRUE(sees("取り出す"));
}

TEST_F(GrowthMenus, serveAGodAndBorrowAPower) {
  const auto& faith = customer().part<Faith>();
  go("UI_Menu_CharacterStatus");
  tapAll({"toFaith", "change", "火の神"});
  EXPECT_EQ(faith.nowFaithId(), 0) << "the first tap only chooses";
  tap("火の神");
  EXPECT_TRUE(until([&] { return faith.nowFaithId() == 1; }, 10));
  tapAll({"OK", "スロット2"});
  EXPECT_TRUE(sees("探究")) << "the other god's powers";
  tapAll({"旅心：足が少し速くなる", "旅心：足が少し速くなる"});
  EXPECT_TRUE(until([&] { return faith.skills()[1] == 701; }, 10));
  // Tries the power of the second slot in the first one as well. It must be turned down, so the
  // first slot stays at 0.
  tapAll({"スロット1", "旅心：足が少し速くなる", "旅心：足が少し速くなる"});
  EXPECT_EQ(faith.skills()[0], 0) << "it is in another place already";

  const auto& status = customer().part<PlayerStatus>().status;
  // The server and the client each work these out from their own data, so any difference means
  // that one of them counts faith differently.
  world.willow.tell("Mira", [&](sample::Person& mira) {
    EXPECT_EQ(status.atk, sample::attackOf(mira)) << "both reckon with what faith gives";
    EXPECT_EQ(status.matk, sample::magicOf(mira));
    EXPECT_EQ(status.maxHP, sample::maxHp(mira));
  });
}

TEST_F(GrowthMenus, dressAndKeepSets) {
  // Goes from the slot's uuid to the bag and from there to the kind of item. An empty slot gives
  // 0, and so does a uuid that the bag doesn't know.
  const auto worn = [](Player::Slot slot) {
    const auto item = Player::Instance()->m_equipUUID[slot];
    const auto* packet = customer().part<ItemBag>().find(item);
    return packet ? packet->id : 0;
  };
  go("UI_Menu_CharacterEquip");
  tapAll({"next", "next", "麦わら帽子◇"});
  EXPECT_EQ(worn(Player::Slot::HAT), 3001) << "the first tap only shows it";
  tap("麦わら帽子◇");
  EXPECT_EQ(worn(Player::Slot::HAT), 3101);
  // One slot further, the same hat is offered again, but as it is already worn the slot must stay
  // empty.
  tapAll({"next", "麦わら帽子◇", "麦わら帽子◇"});
  EXPECT_EQ(worn(Player::Slot::DECORATION), 0) << "nobody wears it twice";
  go("UI_Menu_Dressup");
  tapAll({"set1", "part1", "海辺の衣", "海辺の衣", "wear", "はい"});
  EXPECT_EQ(worn(Player::Slot::ISLAND_BODY), 0) << "not before the menu closes";
  // "wear" followed by yes is just noted; going back is what puts the clothes on.
  driver.back(), frames(5);
  EXPECT_EQ(worn(Player::Slot::ISLAND_BODY), 1801);
}

TEST_F(GrowthMenus, keepOnWhatWasPutOnBeforeTheServerAnswered) {
  // This holds what the server has confirmed, while m_equipUUID holds what the player shows. The
  // test depends on the two differing for a while.
  const auto& worn = customer().part<Equipment>().worn.itemuuid;
  const int32 hat = worn[EquipChangePacket::EQ_APPEND];
  go("UI_Menu_CharacterEquip");
  world.willow.mishap(PI_EquipChange, Mishap::Late);
  tapAll({"next", "next", "麦わら帽子◇", "麦わら帽子◇"});
  // Four slots further, a single tap on the dress is enough, while the answer about the hat is
  // still awaited.
  tapAll({"next", "next", "next", "next", "海辺の衣"});
  const int32 dress = Player::Instance()->m_equipUUID[Player::Slot::ISLAND_BODY];
  ASSERT_NE(dress, 0);
  world.willow.mishap(PI_EquipChange, Mishap::None);
  // The change of the hat marks the arrival of the late answer. It knows nothing of the dress, and
  // must not take it off.
  ASSERT_TRUE(until([&] { return worn[EquipChangePacket::EQ_APPEND] != hat; }, 10));
  frames(5);
  EXPECT_EQ(Player::Instance()->m_equipUUID[Player::Slot::ISLAND_BODY], dress);
  driver.back();
  EXPECT_TRUE(until([&] { return worn[EquipChangePacket::EQ_ISLAND_BODY] == dress; }, 10));
}

// A request of the menus and the way to it. The last tap is the one that sends it, which some
// tests use to stop just before. `granted` is a plain function pointer, so its lambdas can't
// capture anything.
struct GrowthWish {
  const char* menu;
  PacketIdToClient id;
  std::vector<const char*> taps;
  int32 (*granted)();   // 0 before, and after a refusal
  bool refuses = true;  // its answer can say no
};
// The order counts where the wishes are granted one after the other: turning the page leads to an
// empty one, so the crystals are dealt with before it, one at place 0 and the other at place 1.
// For the first wish Luk must begin at half the level: with level 100 and Luk 50, one point gives
// 51 - 50 = 1.
const GrowthWish kWishes[] = {
    {"UI_Menu_CharacterStatus",
     PI_StatusAllocation,
     {"more", "spend", "はい"},
     [] { return GrowthMenus::status().bLuk - GrowthMenus::status().bLevel / 2; }},
    {"UI_Menu_CharacterStatus",
     PI_ArucristaAttach,
     {"toGrowth", "crystal0", "crystal0", "destroy", "はい"},
     [] { return int32(customer().part<Zuridodur>().page().arucrista[0].itemid == 0); }},
    {"UI_Menu_CharacterStatus",
     PI_ArucristaChange,
     {"toGrowth", "crystal1", "crystal1", "change", "赤のしずく", "赤のしずく", "はい"},
     [] { return int32(customer().part<Zuridodur>().page().arucrista[1].color != CRYSTAL_GREEN); },
     false},
    {"UI_Menu_CharacterStatus",
     PI_ArucristaPage,
     {"toGrowth", "turn", "plus", "enter"},
     [] { return customer().part<Zuridodur>().pageNumber(); }},
    {"UI_Menu_CharacterStatus",
     PI_QuotaExperience,
     {"toGrowth", "next", "STR（力）", "train"},
     [] { return int32(customer().part<Zuridodur>().release.mode); }},
    {"UI_Menu_CharacterStatus",
     PI_ExtraStatusAllocation,
     {"toGrowth", "next", "next", "more", "spendExtra", "はい"},
     [] { return customer().part<Zuridodur>().totalExtra(); }},
    {"UI_Menu_CharacterStatus",
     PI_ChangeFaithSkill,
     {"toFaith", "スロット1", "火種：攻撃が少し強くなる", "火種：攻撃が少し強くなる"},
     [] { return int32(customer().part<Faith>().skills()[0]); }},
    {"UI_Menu_CharacterStatus",
     PI_ChangeFaith,
     {"toFaith", "change", "火の神", "火の神"},
     [] { return int32(customer().part<Faith>().nowFaithId()); }},
    {"UI_Menu_CharacterJob",
     PI_SuspensionPassiveSkill,
     {"信心", "use"},
     [] { return int32(isInvalidPassiveSkill(7006)); },
     false},
    {"UI_Menu_Dressup",
     PI_DressupExportPreset,
     {"set1", "part1", "海辺の衣", "海辺の衣"},
     [] { return customer().part<ClothesPresets>().settings.at(0).parts.at(1).uuid; }},
};

/// Then touches work, and nothing shows that the server didn't grant.
TEST_F(GrowthMenus, stayUsableWhateverTheServerDoes) {
  for (const auto mishap : {Mishap::Refused, Mishap::Silence})
    for (const auto& wish : kWishes) {
      // Without a way to say no in its answer, such a request can't be refused.
      if (mishap == Mishap::Refused && !wish.refuses) continue;
      SCOPED_TRACE(fmt::format("{} {}", int(wish.id), int(mishap)));
      world.willow.mishap(wish.id, mishap);
      // Forgets what was heard so far, so that the count below covers this wish alone and catches
      // a request that is sent twice.
      world.willow.takeHeard();
      go(wish.menu);
      tapAll(wish.taps);
      // With silence, the menu has to give up by itself before touches work again, so the limit is
      // generous.
      EXPECT_TRUE(until(isFree, 40));
      EXPECT_EQ(std::ranges::count(world.willow.takeHeard(), wish.id), 1);
      EXPECT_EQ(wish.granted(), 0);
      world.willow.mishap(wish.id, Mishap::None);
      frames(5);
      leave();
      // Until nobody hopes for an answer any more.
      for (int i = 0; i < 80 && mishap == Mishap::Silence; ++i) stepFrame(1);
    }
}

/// The first points are under way while the player chooses another.
TEST_F(GrowthMenus, spendWhatIsChosenOnce) {
  for (const auto& wish : kWishes) {
    if (wish.id != PI_StatusAllocation && wish.id != PI_ExtraStatusAllocation) continue;
    // The refusal comes first, because a point that is granted stays and `granted` would no longer
    // begin at 0.
    for (const bool isGranted : {false, true}) {
      SCOPED_TRACE(fmt::format("{} {}", int(wish.id), isGranted));
      const size_t line = textLog().GetLogList().size();
      world.willow.mishap(wish.id, Mishap::Late);
      go(wish.menu);
      tapAll(wish.taps);
      ASSERT_TRUE(until(isFree, 50));
      // The second attempt starts at "more", as the page is open already, and leaves out the final
      // yes. For the extra points that makes "more" and "spendExtra". The string_view makes the
      // search compare the text and not the pointers.
      const auto again = std::ranges::find(wish.taps, std::string_view("more"));
      tapAll({again, wish.taps.end() - 1});
      EXPECT_TRUE(until([=] { return isLogged("前の結果を待っています", line); }, 5));
      world.willow.mishap(wish.id, isGranted ? Mishap::None : Mishap::Refused);
      ASSERT_TRUE(
          until([&] { return isLogged(isGranted ? "完了しました" : "失敗しました", line); }, 10));
      frames(5);
      // True compares as 1, so this also fails if the second choice was sent along and 2 points
      // were granted.
      EXPECT_EQ(wish.granted(), isGranted);
      world.willow.mishap(wish.id, Mishap::None);
      leave();
    }
  }
}

/// The points have gone elsewhere while the player was asked.
TEST_F(GrowthMenus, askForNoPointsThatAreGone) {
  // Raises a value on the client alone, which uses up its free points without a word to the
  // server. The flag tells the open menu about it; a negative number undoes it.
  const auto spend = [](int32 points) {
    auto& mind = customer().part<PlayerStatus>().status.bInt;
    mind = int16(mind + points);
    customer().raise(CHANGE_FLAG::STATUS);
  };
  for (const auto& wish : kWishes) {
    if (wish.id != PI_StatusAllocation && wish.id != PI_ExtraStatusAllocation) continue;
    SCOPED_TRACE(int(wish.id));
    const size_t line = textLog().GetLogList().size();
    go(wish.menu);
    // All taps but the yes, so the question is open when the points vanish.
    tapAll({wish.taps.begin(), wish.taps.end() - 1});
    ASSERT_TRUE(shows("はい", 5));
    spend(1000), frames(5);
    // Cleared after the question is open, so what is counted can come only from the yes.
    world.willow.takeHeard();
    tap("はい"), frames(20);
    EXPECT_EQ(std::ranges::count(world.willow.takeHeard(), wish.id), 0);
    EXPECT_TRUE(until([=] { return isLogged("状況が変わったため", line); }, 5));
    // Given back before the next wish, which needs free points to get as far as its question.
    spend(-1000), frames(5);
    leave();
  }
}

TEST_F(GrowthMenus, heedWhatIsGrantedAfterTheyHaveClosed) {
  for (const auto& wish : kWishes) {
    SCOPED_TRACE(int(wish.id));
    world.willow.mishap(wish.id, Mishap::Late);
    go(wish.menu);
    tapAll(wish.taps);
    EXPECT_FALSE(isFree());
    // Opening another menu ends the wait of the first one but not the request, whose answer must
    // still reach the player's data.
    go("UI_Menu_Gallery");
    EXPECT_TRUE(isFree()) << "nobody waits any more";
    EXPECT_EQ(wish.granted(), 0);
    world.willow.mishap(wish.id, Mishap::None);
    EXPECT_TRUE(until([&] { return wish.granted() != 0; }, 10));
  }
}

TEST_F(GrowthMenus, paintACardThatOthersSee) {
  go("UI_Menu_MyProfile");
  EXPECT_TRUE(sees("よろしくお願いします。"));
  tapAll({"toHidden"});
  // Switches the third entry, the message, to hidden; the text of the message itself is not
  // edited.
  tapIn(2, "text");
  tap("save");
  EXPECT_TRUE(until([&] { return isFree() && sees("ひとこと"); }, 10));
  EXPECT_FALSE(sees("よろしくお願いします。"));
  EXPECT_FALSE(sees("失敗しました")) << "whatever byte the answer has";
  tapAll({"toPicture", "toBase"});
  tapIn(0, "more");
  // The picture is saved by a request of its own, so its silence must not touch what was saved
  // before.
  world.willow.mishap(PI_UpdateCharaProfileLayersAppend, Mishap::Silence);
  tap("save");
  EXPECT_TRUE(until(isFree, 40));
  tapAll({"back", "back"});
  EXPECT_TRUE(sees("ひとこと")) << "the player has gone on";
  // Asks the server again, as the page could show a state that was never stored.
  const auto card = result(RequestCharaProfileAppend(customer().loginAvatarUuid, {}));
  ASSERT_TRUE(card);
  EXPECT_TRUE(card->config & CharaProfileAppendPacket::HIDE_MESSAGE);
}

TEST_F(GrowthMenus, blameNoChangeOfACardForTheLastOne) {
  go("UI_Menu_MyProfile");
  tapAll({"toPicture", "toBase"});
  tapIn(0, "more");
  // The answer stays held back to the end of the test, so the first change never succeeds.
  world.willow.mishap(PI_UpdateCharaProfileLayersAppend, Mishap::Late);
  tap("save");
  EXPECT_TRUE(until(isFree, 40));
  tapAll({"back", "back", "toHidden"});
  tapIn(2, "text");
  tap("save");
  EXPECT_TRUE(until(isFree, 10));
  // Time enough for a late complaint about the first change to appear beside the second one, which
  // went through.
  frames(120);
  EXPECT_FALSE(sees("失敗しました"));
}

TEST_F(GrowthMenus, offerNoShadowThatTheServerWouldNotKeep) {
  featureConfig().isUseCharaProfileAppend = 0;
  go("UI_Menu_MyProfile");
  tapAll({"toPicture", "toFont"});
  // Shows that the page with the font is open, so the missing shadow is not just a page that
  // failed to load.
  EXPECT_TRUE(sees("文字：青"));
  EXPECT_FALSE(sees("影"));
}

TEST_F(GrowthMenus, showTheNumberThatIsTyped) {
  go("UI_Menu_MyProfile");
  tapAll({"toPicture", "toBase"});
  // Keeps the things with the id "number" and takes the text of the one with the smallest y. The
  // minimum of an empty range is undefined, so at least one number must be on the screen.
  const auto red = [] {
    auto all = Driver::shown();
    std::erase_if(all, [](const ShownThing& thing) { return thing.id != "number"; });
    return std::ranges::min(all, {}, [](auto& thing) { return thing.area.center().y; }).text;
  };
  for (const auto& [end, number] : {std::pair{"max", "255"}, {"min", "0"}}) {
    tapIn(0, "type");
    tapAll({end, "enter"});
    EXPECT_EQ(red(), number);
  }
}

TEST_F(GrowthMenus, rememberAStampOnTheWayBackFromItsColors) {
  go("UI_Menu_MyProfile");
  tapAll({"toPicture", "toIconA"});
  tapIn(1, "picture");
  // Enters the colors twice and saves from there, so the stamp chosen before has to survive both
  // the way back and the second visit.
  tapAll({"color", "back", "color", "save"});
  EXPECT_TRUE(until(isFree, 10));
  const auto card = result(RequestCharaProfileAppend(customer().loginAvatarUuid, {}));
  ASSERT_TRUE(card);
  EXPECT_EQ(card->profile.layers.layer[ProfileCard::POINT_A].resourceId, 101);
}

TEST_F(GrowthMenus, waitForTheRightCard) {
  const int32 own = customer().loginAvatarUuid;
  // Begins as the player's own id, so the ASSERT after the search notices if nobody else is in the
  // world.
  int32 other = own;
  world.willow.tell("Mira", [&](auto& mira) {
    for (const auto& who : mira.world().people())
      if (who->uuid() != own) other = who->uuid();
  });
  ASSERT_NE(other, own);
  world.willow.mishap(PI_RequestCharaProfileAppend, Mishap::Late);
  CancelSource closed;
  // The result is dropped on purpose: the request is on its way, but nobody will want its answer.
  RequestCharaProfileAppend(other, closed.token());
  frames(2);
  closed.cancel();
  // Asked while the answer for the other card is still due. Both come once the mishap ends, and
  // the first must not be taken for this one, which the uuid proves.
  auto card = RequestCharaProfileAppend(own, {});
  world.willow.mishap(PI_RequestCharaProfileAppend, Mishap::None);
  const auto told = result(std::move(card));
  ASSERT_TRUE(told);
  EXPECT_EQ(told->profile.uuid, own);
}

}  // namespace
}  // namespace morva
