/*
 * Shows what a piece of finery brings under each offer, and exchanges it for the one chosen.
 * setTargetItem() has to come before InitializeAsync(), and everything after works on the item it
 * stored. An exchange checks level or room, asks the player, leaves time to cancel, sends the
 * request, and returns to the bag.
 */
#include "features/recycle/recycle_menu.h"

#include <algorithm>

#include "engine/base/at_end.h"
#include "engine/task/waits.h"
#include "engine/ui/pointer.h"
#include "foundation/game_colors.h"
#include "foundation/localized_text.h"
#include "net/requests/bag.h"
#include "state/bag.h"
#include "state/customer.h"
#include "state/exp_table.h"
#include "state/status.h"
#include "ui/awaited.h"
#include "ui/in_app/dialogs.h"
#include "ui/log/text_log.h"
#include "ui/menu_creater.h"

namespace morva {
namespace {

using GainKind = RecycleAvatarPacket::RT;
// The item given under the ITEM offer: its name is shown, its id sent.
constexpr int32 kPowder = 8209;

// An offer's number is its place here, in `_offers` and in RecycleAvatarPacket::RT, so the three
// must keep the same order.
struct Offer {
  const char *label, *question, *result;
} constexpr kOffers[] = {
    {"recycle_change_gold"_text, "recycle_confirm_rezuv"_text, "recycle_result_rezuv"_text},
    {"recycle_change_exp"_text, "recycle_confirm_exp"_text, "recycle_result_exp"_text},
    {"recycle_change_item"_text, "recycle_confirm_item"_text, "recycle_result_item"_text},
};

/// Beyond the last level nobody learns.
int32 nextExperience() { return getNextExp(customer().part<PlayerStatus>().originalLevel); }

// With 1000000 points to the next level at level 50, the base is the larger of 10000 and 5000: a
// body gives 13000, anything else 9500. At the last level the next experience is negative, and the
// level's share wins.
int64 experienceFor(const Item& item) {
  const int64 share = item.isBody() ? 130 : 95;  // percent
  const int64 level = customer().part<PlayerStatus>().status.bLevel;
  return share * std::max<int64>(nextExperience() / 100, level * 100) / 100;
}

}  // namespace

Task<bool> RecycleMenu::InitializeAsync() {
  if (!_item) co_return false;
  co_return co_await UIHierarchyMenu::InitializeAsync();
}

void RecycleMenu::setTargetItem(const ItemRef& item) {
  _item = item;
  show(*item);
  for (int32 offer = 0; offer < int32(_offers.size()); ++offer)
    _offers[size_t(offer)]->SetText(getRString(kOffers[offer].label, worth(offer)));
  // Comes after the loop, as it replaces the label that the loop has just written.
  if (nextExperience() < 0)
    _offers[GainKind::EXPERIENCE]->SetText(
        AddTextColorTag(getRString("avatar_recycle_level_cap"), COLOR_GRAY));
}

/// On plain clothes, whatever the player wears.
void RecycleMenu::show(const Item& item) {
  constexpr int32 kWeapon = 4001, kBody = 1001, kHat = 3001;
  const bool isWeapon = item.isIslandWeapon(), isBody = item.isBody();
  auto& figure = *_avatar->PlayerAvatar;
  // Only the place that the item belongs to gets it. What is neither weapon nor body goes on the
  // head; gender, hair and face stay the figure's own.
  figure.load(figure.m_gender, figure.m_hairMbac, figure.m_hairBmp, isWeapon ? item.id : kWeapon,
              isBody ? item.id : kBody, isWeapon || isBody ? kHat : item.id, 0, figure.m_faceBmp);
  _avatar->setDispEquipWeapon(isWeapon);
}

std::string RecycleMenu::worth(int32 offer) const {
  if (offer == GainKind::ITEM) return GetItemData(kPowder)->name;
  return std::to_string(offer == GainKind::REZUV ? _item->price : experienceFor(*_item));
}

bool RecycleMenu::mayExchange(int32 offer) const {
  // Experience needs no room, only a level to come. Nothing is logged, as the button already tells
  // of the last level.
  if (offer == GainKind::EXPERIENCE) return nextExperience() >= 0;
  const bool isMoney = offer == GainKind::REZUV;
  // Money needs room for the whole price, the powder at least one free place in the bag.
  const bool hasRoom = isMoney ? customer().part<PlayerStatus>().getbMoneySpace() >= _item->price
                               : customer().part<ItemBag>().getBagSpace() > 0;
  if (!hasRoom)
    textLog().say(MSG_ERROR, isMoney ? "recycle_error_rezuv"_text : "recycle_error_item"_text);
  return hasRoom;
}

/// After a yes there are five seconds to think better of it.
Task<bool> RecycleMenu::isSure(int32 offer) {
  constexpr float kTimeToCancel = 5000;  // milliseconds
  const auto dialog = InAppCreate<ProgressDialog>();
  // Closes the dialog on each way out, also when a wait ends by cancellation. The back key may
  // have destroyed it already, hence the test.
  const AtEnd close([=] {
    if (dialog) destroy(Ref(dialog->object()));
  });
  // Shared, because the button's event keeps a copy while the coroutine waits on the same flag.
  const auto pressed = std::make_shared<bool>(false);
  dialog->SetMessage(getRString(kOffers[offer].question, _item->getName(), worth(offer)));
  dialog->SetButtonOneText("recycle_change_decision");
  dialog->SetButtonOneSelectedEvent([=] { *pressed = true; });
  co_await until([=] { return *pressed || !dialog; }, whileAlive());
  if (!dialog) co_return false;                // the back key
  co_await seconds(kSecondTap, whileAlive());  // who taps twice doesn't want to cancel
  // The back key may have closed it during the pause.
  if (!dialog) co_return false;
  const auto cancelled = std::make_shared<CancelSource>();
  dialog->SetButtonOneText("cancel");
  dialog->SetButtonOneSelectedEvent([=] { cancelled->cancel(); });
  // Either the cancel button or the end of the menu stops the five seconds.
  const bool isDone = co_await dialog->ShowProgressDialogAsync(
      kTimeToCancel, CancelToken(cancelled->token(), whileAlive()));
  // The end of the menu leaves as a cancellation, and isn't returned as if the player had
  // answered.
  whileAlive().throwIfCancelled();
  co_return isDone;
}

Task<> RecycleMenu::exchangeAsync(int32 offer) {
  // `_isAsking` comes first, so that a second tap during the question doesn't log a lack of room
  // again.
  if (_isAsking || !mayExchange(offer) || isStillAsked(PI_RecycleAvatar)) co_return;
  {
    // Holds for the question alone and is freed before the request goes out; from then on
    // isStillAsked() keeps a second one away. The guard tests `self`, as the menu may be gone when
    // it runs.
    _isAsking = true;
    const AtEnd free([self = Ref(this)] {
      if (self) self->_isAsking = false;
    });
    if (!co_await isSure(offer)) co_return;
  }
  // The powder's id goes along only under the ITEM offer, else 0.
  const RecycleAvatarPacket wish{_item->uuid, offer, offer == GainKind::ITEM ? kPowder : 0};
  const auto tell = [](const ResultPacket& answer, const std::string& success) {
    // Uses nothing of the menu; the text of success is made before sending. Any result but 0 is a
    // refusal.
    textLog().SetLog(MSG_ERROR, answer.result == 0 ? success : getRString("server_refused"_text));
  };
  const auto answer =
      co_await awaited(RequestRecycle(wish, whileAlive())
                           .tells(tell, getRString(kOffers[offer].result, worth(offer))));
  // After a refusal, too, the player returns to the bag; only a late answer leaves them where they
  // are.
  if (!answer.isLate) backToBag();
}

void RecycleMenu::backToBag() { MenuCreater::CreateMenuAsync("UI_Menu_PossessionItemList"); }

}  // namespace morva
