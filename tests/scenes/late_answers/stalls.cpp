// What players sell on their islands, and buy on others'.
#include "sampleworld/world/stalls.h"

#include "bridge/connection.h"
#include "island/market/window_island_vendor_search.h"
#include "island/things/use_thing.h"
#include "net/packets/stall.h"
#include "sampleworld/world/status.h"
#include "state/island.h"
#include "tests/scenes/late_answers.h"

namespace morva {
namespace {

// Serves as both the avatar and the customer when logging in to that island.
constexpr int32 kNils = 2105;

// Uses the seller on whatever island the player stands on, so the same call opens one's own stall
// here and that of Nils in openStallOfNils().
void openOwnStall(OnIsland&) { useThing(OnIsland::standing(IslandObject::SELLER)); }
void openPlaceOnShelf(OnIsland& game) {
  openOwnStall(game);
  game.tap("棚に並べる");
  // The shelf has to be ready for arranging before its first plate can be tapped. The same 完了 is
  // the last tap of fillsAShelf, which ends the arranging.
  ASSERT_TRUE(game.shows("完了"));
  game.tapIn(0, "plate");
}
/// Somebody has bought there.
void openOwnStallWithMoney(OnIsland& game) {
  // Set, not added: however often the stall is opened, 40 are waiting there.
  game.world.islands.tell("Mira", [](auto& mira) { sample::stallOf(mira).takings = 40; });
  openOwnStall(game);
}
void openStallOfNils(OnIsland& game) {
  using namespace NativeConnection;
  // Both are needed: the state must name Nils as the owner, and the player must have arrived.
  const auto isThere = [] {
    return customer().part<IslandState>().owner.avatar == kNils && OnIsland::isThere();
  };
  // begin() has travelled to an island before this. The log-in is skipped when the player is on
  // that of Nils already, as when the stall is opened for a second try.
  if (!isThere())
    game.result(islandLogin({.avatar = kNils, .mode = LOGIN_MODE_INVIT, .customer = kNils}, {}));
  ASSERT_TRUE(game.until(isThere));
  useThing(OnIsland::standing(IslandObject::SELLER));
}
/// Whose commission the purse can pay, too.
void openMarket(OnIsland& game) {
  // Also set rather than added, and before the window is created, so each opening starts from a
  // purse of 50,000 on the server.
  game.world.islands.tell("Mira",
                          [](auto& mira) { mira.template part<sample::Purse>().coins = 50'000; });
  CreateWindow<WindowIslandVendorSearch>({});
}

}  // namespace

// No deed here sets shows, because goods and purse are in known() already. Buying from the box
// differs from buying with the purse by the tap on "other" in place of "plus", and must lead to
// another packet. The word typed in the market, あかいぽー, is the beginning of 赤いポーション in hiragana, so
// the search has to find wares by how they are read.
PlayedDeeds deedsAtStalls() {
  return {.played = {
              {.name = "fillsAShelf",
               .id = PI_VendorShelfUpdate,
               .taps = {"商品を決める", "バッグから選ぶ", "やくそう", "選択", "決定", "相場",
                        "中央値", "決定", "完了"},
               .toldLate = "棚に並べる：完了しました",
               .isOnIsland = true,
               .prepare = openPlaceOnShelf},
              {.name = "takesWhatTheStallEarned",
               .id = PI_VendorMoney,
               .taps = {"受け取る"},
               .toldLate = "受け取る：完了しました",
               .isOnIsland = true,
               .prepare = openOwnStallWithMoney},
              {.name = "buysAtAStall",
               .id = PI_VendorItemBuy,
               .taps = {"next", "オレンジ", "buy", "plus", "buy"},
               .toldLate = "ありがとうございます！",
               .isOnIsland = true,
               .prepare = openStallOfNils},
              {.name = "buysAtAStallFromTheBox",
               .id = PI_VendorItemBuyDeposit,
               .taps = {"next", "オレンジ", "buy", "other", "buy"},
               .toldLate = "ありがとうございます！",
               .isOnIsland = true,
               .prepare = openStallOfNils},
              {.name = "buysFromAfar",
               .id = PI_VendorItemBuyRemote,
               .taps = {"word", "=あかいぽー", "search", "赤いポーション", "buy", "plus", "buy"},
               .toldLate = "買いました。",
               .isOnIsland = true,
               .prepare = openMarket},
              {.name = "buysFromAfarFromTheBox",
               .id = PI_VendorItemBuyRemoteDeposit,
               .taps = {"word", "=あかいぽー", "search", "赤いポーション", "buy", "other", "buy"},
               .toldLate = "買いました。",
               .isOnIsland = true,
               .prepare = openMarket}}};
}

}  // namespace morva
