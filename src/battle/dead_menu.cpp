#include "battle/dead_menu.h"

#include "audio/se_manager.h"
#include "battle/dead_tips.h"
#include "characters/player.h"
#include "engine/base/clock.h"
#include "engine/object/scene.h"
#include "engine/task/waits.h"
#include "foundation/localized_text.h"
#include "net/requests/billing.h"
#include "net/requests/billing_resurrection.h"
#include "net/requests/party_invitation.h"
#include "presentation/effects/effect_manager.h"
#include "state/billing.h"
#include "state/billing_resurrection.h"
#include "state/customer.h"
#include "state/master/area.h"
#include "state/settings/feature_config.h"
#include "ui/awaited.h"
#include "ui/in_app/direct_shop.h"
#include "ui/log/text_log.h"
#include "ui/operation_restrict.h"
#include "ui/ui_hierarchy_manager.h"
#include "ui/undisturbed.h"
#include "world/area/area_manager.h"
#include "world/area/warp.h"

namespace morva {
namespace {

const auto placedDeadMenu = inScenes<DeadMenu>("Game");

constexpr double kBoxPatience = 5;  // seconds; the menu comes without the box, too

bool hasTickets() { return featureConfig().isUseResurrectionTicket == 1; }
std::optional<int32> ticketsHeld() {
  return customer().part<PremiumBox>().count(ResurrectionTickets::ITEM);
}

/// How often one may rise in this area.
struct Limit {
  static constexpr int32 kNone = -2;
  int32 allowed, left;

  Limit() {
    const int32 area = AreaManager::Instance()->getAreaID();
    allowed = getAreaResurrectionLimit(area);
    left = allowed - customer().part<ResurrectionTickets>().usesIn(area);
  }
  bool permits() const { return allowed == kNone || left > 0; }
};

/// For who may have gone to town meanwhile.
void tellTicket(const ResurrectionTicketUsePacketRes& answer) {
  if (answer.result == answer.USE_SUCCESS)
    textLog().say(MSG_INFO, "resurrection_ticket_used"_text);
  else
    textLog().say(MSG_ERROR, "not_unexpected_resurrection_error_dialog"_text);
}

/// While the server does something that can't be called off: there is nothing to choose, nor
/// anything else to touch.
DeadMenuUI::Page oneMoment() {
  return {.message = getRString("resurrection_connecting"), .offersTown = false};
}

void closeAll() {
  const auto menus = UIHierarchyManager::Instance();
  if (!menus) return;
  menus->CloseAllMenus();
  menus->AllSubHierarchy();  // windows, such as somebody's offer
}

/// Goes with the task that shows it.
struct Shown {
  Ref<DeadMenuUI> ui = InAppCreate<DeadMenuUI>();
  const Undisturbed fallen{ui->object()};  // the day's news would cover it
  ~Shown() {
    if (ui) destroy(Ref(ui->object()));
  }
};

}  // namespace

void DeadMenu::onDestroy() {
  _death.cancel();
  Singleton::onDestroy();
}

void DeadMenu::update() {
  const bool wasAlive = std::exchange(_isAlive, Player::Instance()->isAlive());
  if (_isAlive) {
    if (!wasAlive) _death.cancel();
    return;
  }
  if (wasAlive) {
    _counts = false;
    _death = CancelSource(true);
    fall(_death.token());
  }
  if (_counts) CountWaitTime();
}

Task<> DeadMenu::fall(CancelToken revived) {
  constexpr double kFall = 2, kToOpen = 1;
  const auto isFree = [] {
    auto restriction = OperationRestrict::Instance();
    return !restriction || !restriction->RestrictFlag();
  };
  co_await until(isFree, kToOpen, revived);  // a menu that opens; nobody waits for the server
  closeAll();
  auto block = InputBlock::raise();

  const Shown shown;
  _ui = shown.ui;
  Task<Reply<BillingItemArray>> box;
  if (hasTickets()) {
    box = RequestPremiumBox(kBoxPatience, revived);
    RequestResurrectionTicketUseCount();
  }
  if (auto effects = EffectManager::Instance())
    effects->DeleteSelectedEffectType({1, 2}, customer().loginAvatarUuid);
  if (auto sounds = SEManager::Instance()) sounds->CastSEStop();
  _ui->SetTipsText(deadTips().next(Player::Instance()->status.bLevel));

  co_await seconds(kFall, revived);
  if (hasTickets()) co_await box;
  revived.throwIfCancelled();
  block.release();
  _secondsLeft = COUNT_MAX;
  _milliseconds = 0;
  _isReturning = false;
  _counts = true;
  co_await talk(revived);
  co_await until([] { return false; }, revived);
}

/// Time stands still for who is about to rise, or on the way to town.
void DeadMenu::CountWaitTime() {
  if (isResurrectionTicketAsked() || isWarpExe()) return;
  _milliseconds += clock().frameMilliseconds();
  if (_milliseconds < 1000) return;
  _milliseconds -= 1000;
  --_secondsLeft;
  auto& tips = deadTips();
  if (_showsCountdown && _ui) {
    _ui->SetMessage(countdownText());
    if (_secondsLeft > 0 && tips.interval > 0 && _secondsLeft % tips.interval == 0)
      _ui->SetTipsText(tips.next(Player::Instance()->status.bLevel));
  }
  if (_secondsLeft < 1) returnSoon(_death.token());  // again and again, until the server hears it
}

Task<> DeadMenu::returnSoon(CancelToken revived) {
  constexpr double kToRead = .4;
  if (_ui && _secondsLeft == 0)
    _ui->SetMessage(getRString("last_visit_town_back") + "\n" + getRString("are_you_ok"));
  co_await seconds(kToRead, revived);
  if (_counts && !isResurrectionTicketAsked()) returnToTown();  // else one was used meanwhile
}

/// From now on no ticket is offered: the server may take its time, and the ticket would be lost.
void DeadMenu::returnToTown() {
  _isReturning = true;
  InviteAllCancel();
  Respawn();
  if (_ui) _ui->show(oneMoment());
}

Task<> DeadMenu::talk(CancelToken revived) {
  auto next = Next::Countdown;
  while (_secondsLeft > 0) {
    if (next == Next::Countdown)
      next = co_await countdown(revived);
    else if (next == Next::Ticket)
      next = co_await askForTicket(revived);
    else
      next = co_await askForTown(revived);
  }
}

std::string DeadMenu::countdownText() const {
  std::string text = getRString("format_sec_aft_to_town_auto", _secondsLeft) + "\n" +
                     getRString("format_push_town_back", _secondsLeft);
  if (const auto held = ticketsHeld(); held && offersTicket())
    text += "\n" + getRString("resurrection_tickets", *held);
  return text;
}

bool DeadMenu::offersTicket() const { return hasTickets() && !_isReturning; }

Task<DeadMenu::Next> DeadMenu::countdown(CancelToken revived) {
  DeadMenuUI::Page page{.message = countdownText(), .showsTip = true};
  if (offersTicket()) page.buttons = {"use_resurrection_item"};
  _showsCountdown = true;
  const int32 answer = co_await _ui->choose(std::move(page), revived);
  _showsCountdown = false;
  co_return answer == DeadMenuUI::TO_TOWN ? Next::Town : Next::Ticket;
}

Task<DeadMenu::Next> DeadMenu::askForTown(CancelToken revived) {
  const int32 answer = co_await _ui->choose(
      {.message = getRString("last_visit_town_back") + "\n" + getRString("are_you_ok"),
       .buttons = {"yes", "no"},
       .offersTown = false,
       .back = 1},
      revived);
  if (answer != 0) co_return Next::Countdown;
  returnToTown();
  do co_await seconds(kPatience.seconds, revived);
  while (isWarpExe());  // the server has answered
  textLog().say(MSG_ERROR, "timeouted_signal"_text);
  co_return Next::Countdown;
}

Task<DeadMenu::Next> DeadMenu::askForTicket(CancelToken revived) {
  if (!ticketsHeld()) co_await readBox(revived);
  if (_isReturning) co_return Next::Countdown;  // the time ran out meanwhile
  const auto held = ticketsHeld();
  if (!held) co_return co_await tellError(getRString("timeouted_signal"), revived);
  const Limit limit;
  const int32 answer = co_await _ui->choose(
      {.message = limit.allowed == Limit::kNone ? getRString("resurrection_confirmation", *held)
                                                : getRString("resurrection_confirmation_limit",
                                                             *held, limit.left, limit.allowed),
       .buttons = {"back", "use_resurrection_item"},
       .back = 0},
      revived);
  if (answer == 1) co_return co_await useTicket(revived);
  co_return answer == DeadMenuUI::TO_TOWN ? Next::Town : Next::Countdown;
}

Task<DeadMenu::Next> DeadMenu::useTicket(CancelToken revived) {
  const Limit limit;
  if (ticketsHeld() == 0 && limit.allowed == 0)
    co_return co_await tellError(getRString("cant_resurrection_area"), revived);
  if (!limit.permits())
    co_return co_await tellError(getRString("resurrection_limit", limit.left, limit.allowed),
                                 revived);
  if (ticketsHeld() == 0) co_return co_await offerShop(revived);
  _ui->show(oneMoment());
  const char* why = "not_unexpected_resurrection_error_dialog"_text;
  try {
    const auto deed = co_await doneOrSlow(UseResurrectionTicket(revived).tellsIfLate(tellTicket));
    if (!deed.done())
      why = "deed_slow"_text;
    else if (const auto answer = co_await deed; answer->result == answer->USE_SUCCESS)
      co_return co_await rise(revived);
  } catch (const Cancelled&) {
    why = "deed_underway"_text;
  }
  revived.throwIfCancelled();
  co_return co_await tellError(getRString(why), revived);
}

/// The server has agreed, and gives new strength.
Task<DeadMenu::Next> DeadMenu::rise(CancelToken revived) {
  _counts = false;
  co_await seconds(kPatience.seconds, revived);
  _counts = true;
  co_return Next::Countdown;
}

Task<DeadMenu::Next> DeadMenu::offerShop(CancelToken revived) {
  const int32 answer = co_await _ui->choose({.message = getRString("check_buy_resurrection_item"),
                                             .buttons = {"check_buy_yes", "check_buy_no"},
                                             .back = 1},
                                            revived);
  if (answer != 0) co_return answer == DeadMenuUI::TO_TOWN ? Next::Town : Next::Countdown;
  _ui->hide();
  const auto shop = openDirectShop({.world = 1});
  while (shop) co_await nextFrame(revived);
  co_await readBox(revived);
  co_return Next::Countdown;
}

Task<> DeadMenu::readBox(CancelToken revived) {
  _ui->show(oneMoment());
  co_await RequestPremiumBox(kBoxPatience, revived);
}

Task<DeadMenu::Next> DeadMenu::tellError(std::string message, CancelToken revived) {
  const int32 answer = co_await _ui->choose(
      {.message = std::move(message), .buttons = {"back"}, .back = 0}, revived);
  co_return answer == DeadMenuUI::TO_TOWN ? Next::Town : Next::Countdown;
}

}  // namespace morva
