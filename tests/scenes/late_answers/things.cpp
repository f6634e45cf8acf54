// What players do with things: from the bag, the storages and the shops, with their pets, and when
// they have fallen.
#include "characters/player.h"
#include "features/guild_shop/guild_shop.h"
#include "features/pet/pet_manager.h"
#include "features/pet/pet_monster.h"
#include "features/recycle/recycle.h"
#include "features/shop/shop_menu.h"
#include "net/packets/avatar.h"
#include "net/packets/bag.h"
#include "net/packets/billing.h"
#include "net/packets/guild_shop.h"
#include "net/packets/pet.h"
#include "net/packets/pet_fight.h"
#include "net/packets/shop.h"
#include "net/packets/storage.h"
#include "state/guild_shop.h"
#include "state/settings/feature_config.h"
#include "state/storage.h"
#include "tests/scenes/late_answers.h"
#include "ui/menu_creater.h"

namespace morva {
namespace {

/// With one of the first ware chosen.
template <bool sells>
void openShop(OnIsland& game) {
  CreateWindow<ShopMenu2>({});
  // The flag is a template argument, so openShop<true> and openShop<false> are plain functions
  // that fit into prepare.
  game.tap(std::string(sells ? "sell" : "buy"));
  // Stops before "deal", which is the deed's own first tap.
  game.tapIn(0, "more");
}
void openLargeShop(OnIsland& game) {
  // Must be set before the shop opens: the same taps then have to send PI_ShopBuy2 instead of
  // PI_ShopBuy.
  featureConfig().isUseShopUpperLimitRelease = 1;
  openShop<false>(game);
}
void openGuildShop(OnIsland&) { CreateWindow<GuildShop>({}); }
// Guild points aren't in known(), so buysForGuildPoints shows them with this and asks for them
// anew with PI_PrivateGuildPoint.
std::string guildPoints() {
  return fmt::format("guild points {}", customer().part<PrivateGuildPoint>().value.value());
}

/// As far as the client knows, nothing more fits in, and the player has read so.
void fillStorage(OnIsland& game) {
  OnIsland::result(MenuCreater::CreateMenuAsync("UI_Menu_StorageMenu2"));
  game.tap("青いポーション");
  // Shrinks only the client's idea of the storage, after the potion is chosen and before it is
  // moved. The client then refuses by itself, and the deed's taps go on from there to the shop.
  customer().part<Storage>().resize(1);
  game.tap("move", "enter");
  ASSERT_TRUE(game.until([] { return OnIsland::isLogged("預けられません"); }, 5));
}
// Two words instead of the number: the 1 that fillStorage() sets and any other size under 350 both
// read "small", so only a real enlargement, to 350 or more, counts as a change.
std::string sizeOfStorage() {
  constexpr int32 kLarge = 350;
  return customer().part<Storage>().size() >= kLarge ? "large" : "small";
}

/// The storage's list lies at the left, the bag's at the right.
void chooseStored(OnIsland& game) {
  OnIsland::result(MenuCreater::CreateMenuAsync("UI_Menu_StorageMenu2"));
  game.tap("toStorage");
  auto rows = Driver::shown();
  // The same potion may lie in both lists under the same text, so tapping by text couldn't say
  // which one is meant.
  std::erase_if(rows, [](const ShownThing& thing) { return thing.text != "赤いポーション"; });
  // std::ranges::min must not be called with an empty range.
  ASSERT_FALSE(rows.empty());
  const auto x = [](const ShownThing& row) { return row.area.x; };
  // The leftmost row is the stored one: of rows at x 40 and x 600, the one at 40 is taken. It is
  // tapped by the coordinates of its centre.
  const auto place = std::ranges::min(rows, {}, x).area.center();
  game.driver.tap(fmt::format("{},{}", place.x, place.y));
}

void openRecycling(OnIsland& game) {
  constexpr int32 kHat = 3801;
  const auto hats = customer().part<ItemBag>().findItemsByID(kHat);
  if (hats.empty()) return;  // it is money by now
  // Qualified, to name the game's function and not this helper of the same name.
  morva::openRecycling(hats[0]);
  // Either the explanation or the offer may come first. The result isn't checked, as the deed's
  // first tap needs the offer anyway.
  game.until([] { return OnIsland::sees("OK") || OnIsland::sees("300sにする"); });
  if (OnIsland::sees("OK")) game.tap("OK");  // the first time one reads what it is about
}

// Null while no pet accompanies the player, which nameOfPet() turns into "no pet".
Ref<PetMonster> pet() { return PetManager::Instance()->accompanying(); }
std::string nameOfPet() { return pet() ? pet()->m_name : "no pet"; }
void callPet(OnIsland& game) {
  auto& pets = *PetManager::Instance();
  // The pets must have been told before one can be summoned, and the pet must have finished
  // appearing before it can be sent home. One that is out already isn't summoned again.
  ASSERT_TRUE(game.until([&] { return !pets.pets().empty(); }));
  if (!pet()) pets.requestSummon();
  ASSERT_TRUE(game.until([] { return pet() && !pet()->isAppearing(); }));
}

// The ticket's deed expects no line in the log, so this change from "fallen" to "alive" is what
// shows that it worked, beside what known() lists.
std::string life() { return Player::Instance()->isAlive() ? "alive" : "fallen"; }
void fall(OnIsland& game) {
  // Whoever lies there already isn't felled again. A menu that still offers 戻る is left first, then
  // the countdown to the return to town has up to 10 seconds to appear.
  if (Player::Instance()->isAlive()) game.world.obey("fall");
  if (OnIsland::sees("戻る")) game.tap("戻る");
  ASSERT_TRUE(OnIsland::shows("秒で町", 10));
}

}  // namespace

// Lines under told are expected on time and late, those under toldLate only after a late or held
// answer, and toldRefused exactly once after a refusal. Deeds with neither told nor toldLate are
// judged by the state alone. sendsAPetHome has both a menu and a preparation: comeBack() then
// opens the menu only, since callPet() would call back the pet just sent home. Ids under unplayed
// aren't run, but areAllPlayed accepts them as accounted for.
PlayedDeeds deedsWithThings() {
  return {
      .played =
          {
              {.name = "usesAPremiumItem",
               .id = PI_BillingWithdraw,
               .character = "Tobin",
               .menu = "UI_Menu_PossessionItemList",
               .taps = {"プレミアム", "バッグ拡張券", "使う", "使う", "はい"},
               .told = "バッグ拡張券を使"},
              {.name = "readsABookOfHairstyles",
               .id = PI_ItemUse,
               .character = "Mira",
               .menu = "UI_Menu_HairAndFacePreview",
               .taps = {"髪型の見本帳", "髪型の見本帳", "はい"},
               .toldLate = "髪型の見本帳を使いました",
               .toldRefused = "髪型の見本帳は使えませんでした",
               .delay = 16},
              {.name = "throwsAway",
               .id = PI_ItemDispose,
               .character = "Tobin",
               .menu = "UI_Menu_PossessionItemList",
               .taps = {"収集", "ひかり苔", "捨てる", "はい"},
               .told = "を捨てた"},
              {.name = "locks",
               .id = PI_ItemLock,
               .character = "Tobin",
               .menu = "UI_Menu_PossessionItemList",
               .taps = {"収集", "ひかり苔", "lock"},
               .told = "ロックしました"},
              {.name = "recycles",
               .id = PI_RecycleAvatar,
               .character = "Mira",
               .taps = {"300sにする", "交換する"},
               .told = "お金と交換しました",
               .delay = 5,
               .prepare = openRecycling},
              {.name = "stores",
               .id = PI_StrageDeposit,
               .character = "Tobin",
               .menu = "UI_Menu_StorageMenu",
               .taps = {"倉庫A", "倉庫A", "toDeposit", "赤いポーション", "deposit", "enter"}},
              {.name = "takesOutOfABox",
               .id = PI_StrageWithdraw,
               .character = "Tobin",
               .menu = "UI_Menu_StorageMenu",
               .taps = {"倉庫A", "倉庫A", "toPickUp", "赤いポーション", "pickUp", "enter"}},
              {.name = "storesInTheList",
               .id = PI_NewStrageDeposit,
               .character = "Tobin",
               .menu = "UI_Menu_StorageMenu2",
               .taps = {"赤いポーション", "move", "enter"},
               .told = "預けました"},
              {.name = "takesOutOfTheList",
               .id = PI_NewStrageWithdraw,
               .character = "Tobin",
               .taps = {"move", "enter"},
               .told = "引き出しました",
               .prepare = chooseStored},
              {.name = "enlargesTheStorage",
               .id = PI_UseBillingItemExpandStorage,
               .character = "Tobin",
               .taps = {"ショップへ", "戻る"},
               .toldLate = "倉庫の拡張：完了しました",
               .shows = sizeOfStorage,
               .prepare = fillStorage},
              {.name = "buys",
               .id = PI_ShopBuy,
               .character = "Tobin",
               .taps = {"deal", "はい"},
               .toldLate = "ありがとう",
               .prepare = openShop<false>},
              {.name = "buysByHundreds",
               .id = PI_ShopBuy2,
               .character = "Tobin",
               .taps = {"deal", "はい"},
               .toldLate = "ありがとう",
               .prepare = openLargeShop},
              {.name = "sells",
               .id = PI_ShopSell,
               .character = "Tobin",
               .taps = {"deal", "はい"},
               .toldLate = "ありがとう",
               .prepare = openShop<true>},
              {.name = "buysForGuildPoints",
               .id = PI_BuyGuildShop,
               .character = "Mira",
               .taps = {"more", "deal", "はい"},
               .toldLate = "ありがとう",
               .shows = guildPoints,
               .readAnew = [] { send(PI_PrivateGuildPoint); },
               .prepare = openGuildShop},
              {.name = "callsAPet",
               .id = PI_PetAccompany,
               .character = "Mira",
               .menu = "UI_Menu_PetInstructions",
               .taps = {"呼ぶ"},
               .toldLate = "呼ぶ：完了しました",
               .toldRefused = "呼ぶ：失敗しました",
               .shows = nameOfPet},
              {.name = "sendsAPetHome",
               .id = PI_PetReturn,
               .character = "Mira",
               .menu = "UI_Menu_PetInstructions",
               .taps = {"帰す"},
               .toldLate = "帰す：完了しました",
               .toldRefused = "帰す：失敗しました",
               .shows = nameOfPet,
               .prepare = callPet},
              {.name = "risesWithATicket",
               .id = PI_ResurrectionTicketUse,
               .character = "Tobin",
               .taps = {"復活する", "復活する"},
               .delay = 16,
               .shows = life,
               .prepare = fall},
          },
      .unplayed = {
          {PI_CharacterRenameTicketUse, "before anybody plays; select_test plays the same there"},
      }};
}

}  // namespace morva
