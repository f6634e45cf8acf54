/*
 * Sells goods for guild points. The window fills its basket from the shop's data, the bag and the
 * player's points, and the basket decides how far each count may go. A deal is confirmed, sent and
 * then either thanked for or refused, and a refusal brings the choice back.
 */
#include "features/guild_shop/guild_shop.h"

#include "foundation/localized_text.h"
#include "net/requests/guild_shop.h"
#include "script/ui/script_window.h"
#include "state/guild_shop.h"
#include "state/master/guild.h"
#include "state/news.h"
#include "ui/awaited.h"
#include "ui/log/text_log.h"
#include "ui/windows/ask.h"
#include "ui/windows/window_confirm.h"

namespace morva {
namespace {

Task<int32> openGuildShop(ScriptWish, Ref<SceneObject> owner) {
  co_await showUntilClosed<GuildShop>({}, owner);
  co_return 0;
}
const auto guildShopKind = scriptQuestion<openGuildShop>(TYPE_GUILD_SHOP, {.isForScript = false});

/// For who has gone on.
void logDeal(const ResultPacket& answer) {
  const bool isDone = answer.result == 0;
  textLog().say(isDone ? MSG_INFO : MSG_ERROR, isDone ? "shop_thank"_text : "shop_cant_sell"_text);
}

}  // namespace

const char* PointBasket::press(Ware& ware, Press press) const {
  // How many more can be added to the present count, by room and by points.
  const int32 more = left(ware);
  // Both ends wrap: if 5 more are possible, Minus at 0 gives 5, and Plus with nothing left goes
  // back to 0. Max doesn't wrap but complains there.
  if (press == Press::Min)
    ware.count = 0;
  else if (press == Press::Minus)
    ware.count += ware.count > 0 ? -1 : more;
  else if (more > 0)
    ware.count += press == Press::Max ? more : 1;
  else if (press == Press::Plus && ware.count > 0)
    ware.count = 0;
  else
    return room(ware) == 0 ? "shop_cant_have"_text : "guildshop_not_enough_point"_text;
  return nullptr;
}

void PointBasket::type(Ware& ware, int32 count) const {
  // An unchanged count is kept without being measured again.
  if (count == ware.count) return;
  // Set to 0 first, so that left() measures the whole count and not what could be added to the old
  // one. If 7 are possible, 7 is taken and 8 leaves 0.
  ware.count = 0;
  if (count <= left(ware)) ware.count = count;
}

void GuildShop::SetTransmitData(const WindowTransmitData&) {
  for (const auto& [id, points] : GetAllGuildShopData())
    if (const auto kind = GetItemData(id); kind->isKnown)
      _wares.wares.push_back({std::make_shared<Item>(kind), points});
  onChange(CHANGE_FLAG::ITEM).add(_listening, bind(this, &GuildShop::refresh));
  customer().part<PrivateGuildPoint>().value.watchChanges(_listening, [this](int32 points) {
    _wares.purse = points;
    showSums();
  });
  // The watcher is for later changes; the purse needs its first value before refresh() shows the
  // wares.
  _wares.purse = customer().part<PrivateGuildPoint>().value;
  refresh();
}

void GuildShop::refresh() {
  lookIntoBag(_wares);
  showWares();
}

void GuildShop::press(Ware& ware, Press press) {
  if (const char* complaint = _wares.press(ware, press)) say(getRString(complaint));
}

std::string GuildShop::inMoney(int64 amount) const {
  return getRString("guildshop_p"_text, amount);
}

Task<> GuildShop::deal() {
  const int64 total = _wares.total();
  // An empty basket buys nothing, and a second deal has to wait for the answer to the first.
  if (total < 1 || isStillAsked(PI_BuyGuildShop)) co_return;
  const auto question =
      getRString("guildshop_confirm_explain"_text, inMoney(total), inMoney(_wares.purse));
  if (!co_await confirm("guildshop_confirm_title"_text, question)) co_return;
  // Kept beyond chooseNothing(), because a refusal needs it to restore the counts.
  const auto chosen = _wares.chosen();
  Compressed<BuyGuildShopPacket> bought;
  for (const auto& item : chosen) bought.push_back({item->id, item->userSelectNum});
  chooseNothing();
  const auto answer =
      co_await awaited(RequestGuildShopBuy(bought, whileAlive()).tellsIfLate(logDeal));
  // Comes before the check for lateness, so a late refusal restores the choice too. The words for
  // a late answer are logDeal's.
  if (answer->result != 0) chooseAgain(chosen);
  if (answer.isLate) co_return;
  if (answer->result == 0) co_return say(getRString("shop_thank"_text));
  // A refusal in time closes the shop once its notice has been read.
  co_await ask<WindowConfirm>({.MessageText = "shop_cant_sell"_text, .ButtonText = "close"_text},
                              object());
  Destory();
}

}  // namespace morva
