// What players do with the relic glass and its crystals.
#include "net/packets/bag.h"
#include "net/packets/relic.h"
#include "net/requests/relic.h"
#include "state/relic.h"
#include "tests/scenes/late_answers.h"

namespace morva {
namespace {

// The labels differ only in the count at the end. Rows that tap a crystal lying on the glass use
// kPlaced, and rows that tap a loose one use kLoose.
constexpr const char *kLoose = "■火花の結晶×1", *kPlaced = "■火花の結晶";

const RelicGlass& glass() { return customer().part<RelicGlass>(); }
// Loose and placed crystals get lines of their own, so laying one down turns its "loose" line into
// a "placed" one, such as "placed 5 2 1 at 8 5 1". The type of the glass comes from the player and
// not from RelicGlass. The names in the brackets bind by position and must follow the order of the
// members.
std::string onGlass() {
  std::string all = fmt::format("cells {} points {} type {}", glass().size, glass().points,
                                Player::Instance()->getRelicGlassJobType());
  for (const auto& [id, type, color, count] : glass().bag)
    all += fmt::format("\nloose {} {} {} {}", id, type, color, count);
  for (const auto& [id, type, color, x, y, rotation] : glass().placed)
    all += fmt::format("\nplaced {} {} {} at {} {} {}", id, type, color, x, y, rotation);
  return all;
}
void readGlass() { send(PI_RelicInfo); }

/// One crystal is out of its seal. False when one was already.
bool hasOpenedOne() {
  constexpr int32 kSealed = 8061;
  // Reads the glass anew before looking at it. On old data a crystal could be missed and a second
  // seal broken.
  OnIsland::result(RequestRelicInfo({}));
  if (!glass().bag.empty() || !glass().placed.empty()) return false;
  // Takes the first sealed item found, so the bag must hold at least one.
  OnIsland::result(RequestRelicOpen(customer().part<ItemBag>().findItemsByID(kSealed).at(0)->uuid));
  return true;
}
// Drops the answer of hasOpenedOne(), to fit .prepare.
void openOne(OnIsland&) { hasOpenedOne(); }
/// And lies on the glass, until the player takes it off.
void placeOne(OnIsland&) {
  // Places only a crystal that was unsealed just now. If one was there already, loose or placed,
  // nothing happens, so a crystal the player took off stays off when this runs again.
  if (hasOpenedOne()) OnIsland::result(RequestRelicSet({glass().bag.at(0).crystId, 1, 0, 8, 5, 1}));
}

/// Adventurers have no other glass.
void becomeAWarrior(OnIsland& game) {
  game.world.obey("job 1");
  // The order to change jobs takes effect later, so this waits until the type of the glass is no
  // longer 0.
  ASSERT_TRUE(game.until([] { return Player::Instance()->getRelicGlassJobType() != 0; }, 5));
}

// Fills in what all rows of the glass share. As delay comes last, a row that sets it must name its
// preparation too, even if that is openOne.
PlayedDeed deed(const char* name, PacketIdToClient id, std::vector<const char*> taps,
                const char* toldLate, void (*prepare)(OnIsland&) = openOne, double delay = 0) {
  return {.name = name,
          .id = id,
          .character = "Mira",
          .menu = "UI_Menu_RelicGlass",
          .taps = std::move(taps),
          .toldLate = toldLate,
          .delay = delay,
          .shows = onGlass,
          .readAnew = readGlass,
          .prepare = prepare};
}

}  // namespace

// breaksASeal passes nullptr, since breaking the seal is the deed itself and must not be done
// beforehand. The "next" and "previous" taps lead to the right view of the menu, so their number
// has to keep in step with its order.
PlayedDeeds deedsWithTheGlass() {
  return {
      .played = {
          deed("breaksASeal", PI_ItemUse, {"封印された火花×9", "操作", "封印を解く"},
               "封印を解く：完了しました", nullptr, 3),
          deed("laysACrystalOnTheGlass", PI_RelicCrystalSet, {"next", kLoose, "自動配置"},
               "配置：完了しました"),
          deed("movesACrystal", PI_RelicCrystalMove,
               {"next", "next", kPlaced, "操作", "下へ", "置く"}, "配置：完了しました", placeOne),
          deed("takesACrystalOffTheGlass", PI_RelicCrystalUnset, {"next", "next", kPlaced, "外す"},
               "取り外し：完了しました", placeOne),
          deed("takesAllOffTheGlass", PI_RelicCrystaAllPickup,
               {"next", "next", "すべて外す", "yes"}, "すべて外す：完了しました", placeOne),
          deed("opensACell", PI_RelicGlassUnlock, {"next", "next", "next", "expand"},
               "拡張：完了しました", openOne, 3),
          deed("breaksACrystal", PI_RelicCrystalDestroy,
               {"next", "next", "next", "next", kLoose, "操作", "くだく"}, "変換：完了しました",
               openOne, 3),
          deed("dyesACrystal", PI_RelicCrystalNewColor,
               {"previous", "previous", "previous", kLoose, "操作", "first"},
               "色を変える：完了しました", openOne, 3),
          deed("reshapesACrystal", PI_RelicCrystalNewType,
               {"previous", "previous", kLoose, "操作", "first"}, "形を変える：完了しました",
               openOne, 3),
          deed("sealsACrystal", PI_RelicCrystalToItem, {"previous", kLoose, "操作", "first"},
               "再封印：完了しました", openOne, 3),
          deed("changesTheGlass", PI_RelicGlassSetType, {"job", "yes"},
               "グラスの取りかえ：完了しました", becomeAWarrior),
      }};
}

}  // namespace morva
