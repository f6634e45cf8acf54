/*
 * Takes a fallen player from the moment of death to rising or to the way back to town. update()
 * notices the change and starts fall(), which clears the screen, opens the menu and waits in
 * CountWaitTime(). Beside that wait run talk(), which leads through the pages, and giveTips();
 * _secondsLeft is what they share, and talk() ends the wait by setting it to zero. Every wait
 * takes a cancel token, so that rising ends the whole chain wherever it stands.
 */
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
// Empty as long as the count isn't known, which is not the same as 0: the one leads to reading the
// box, the other to the shop.
std::optional<int32> ticketsHeld() {
  return customer().part<PremiumBox>().count(ResurrectionTickets::ITEM);
}

/// How often one may rise in this area.
struct Limit {
  static constexpr int32 kNone = -2;
  int32 allowed, left;

  // Without a limit, left comes out negative and means nothing, so permits() looks at kNone first.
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
  // Built from the object of ui, so it has to be declared after it.
  const Undisturbed fallen{ui->object()};  // the day's news would cover it
  ~Shown() {
    if (ui) destroy(Ref(ui->object()));
  }
};

}  // namespace

void DeadMenu::onDestroy() {
  // First, so that no task goes on using a menu that is being taken down.
  _death.cancel();
  Singleton::onDestroy();
}

void DeadMenu::update() {
  const bool isAlive = Player::Instance()->isAlive();
  // Stores the new state and goes on only if it differs from the last frame's, so that one death
  // starts one fall.
  if (isAlive == std::exchange(_isAlive, isAlive)) return;
  // Replacing the source cancels the tokens of the old one. When the player rises, this alone ends
  // the running fall.
  _death = CancelSource(true);
  if (!isAlive) fall(_death.token());
}

Task<> DeadMenu::fall(CancelToken revived) {
  constexpr double kFall = 2, kToOpen = 1, kToRead = .4;
  const auto isFree = [] {
    auto restriction = OperationRestrict::Instance();
    return !restriction || !restriction->RestrictFlag();
  };
  // Waits one second at most, and a missing OperationRestrict counts as free.
  co_await until(isFree, kToOpen, revived);  // a menu that opens; nobody waits for the server
  closeAll();
  auto block = InputBlock::raise();

  const Shown shown;
  // For the other methods; shown owns the window and takes it away when this task ends.
  _ui = shown.ui;
  Task<Reply<BillingItemArray>> box;
  if (hasTickets()) {
    // Asked now but awaited only after the fall, so that the two waits overlap instead of adding
    // up.
    box = RequestPremiumBox(kBoxPatience, revived);
    RequestResurrectionTicketUseCount();
  }
  if (auto effects = EffectManager::Instance())
    effects->DeleteSelectedEffectType({1, 2}, customer().loginAvatarUuid);
  if (auto sounds = SEManager::Instance()) sounds->CastSEStop();

  co_await seconds(kFall, revived);
  if (hasTickets()) co_await box;
  // From here on the pages need the player's input.
  block.release();
  co_await CountWaitTime(revived);

  _ui->show({.message = getRString("last_visit_town_back"), .offersTown = false});
  co_await seconds(kToRead, revived);
  // Only the token ends this loop. A second passes between two tries, and none is made while a
  // warp is under way.
  for (;;) {  // again and again, until the server hears it
    InviteAllCancel();
    Respawn();
    do co_await seconds(1, revived);
    while (isWarpExe());
  }
}

/// Until the time is up. It stands still for who is about to rise.
Task<> DeadMenu::CountWaitTime(CancelToken revived) {
  // Cancelled as this method returns. Otherwise talk() and giveTips() would go on and put their
  // pages over the last message.
  const CancelSource end(true);
  const CancelToken token(revived, end.token());
  _secondsLeft = COUNT_MAX;
  talk(token);
  giveTips(token);
  while (_secondsLeft > 0) {
    co_await nextFrame(revived);
    // While the server is asked about a ticket the time isn't counted, so nobody is sent to town
    // in the middle of it.
    if (!isResurrectionTicketAsked()) _secondsLeft -= clock().frameSeconds();
  }
}

Task<> DeadMenu::giveTips(CancelToken token) {
  auto& tips = deadTips();
  // An interval of 0 leaves the first tip standing.
  do {
    _ui->SetTipsText(tips.next(Player::Instance()->status.bLevel));
    co_await seconds(tips.interval, token);
  } while (tips.interval > 0);
}

Task<> DeadMenu::talk(CancelToken token) {
  for (;;) {
    // Asking for town in the countdown skips the ticket pages. If those don't lead to town either,
    // the countdown comes back.
    if (!co_await countdown(token) && !co_await askForTicket(token)) continue;
    const int32 answer = co_await _ui->choose(
        {.message = getRString("last_visit_town_back") + "\n" + getRString("are_you_ok"),
         .buttons = {"yes", "no"},
         .offersTown = false,
         .back = 1},
        token);
    if (answer == 0) break;
  }
  // CountWaitTime sees this on its next frame and returns, which cancels this task's token as
  // well.
  _secondsLeft = 0;
}

Task<bool> DeadMenu::countdown(CancelToken token) {
  DeadMenuUI::Page page{.showsTip = true};
  if (hasTickets()) page.buttons = {"use_resurrection_item"};
  // Not awaited but watched, since the text has to change while the page waits for its answer.
  const auto answer = _ui->choose(std::move(page), token);
  while (!answer.done()) {
    // Rounded up, so 0.3 seconds still reads as 1.
    const auto left = int32(std::ceil(_secondsLeft));
    std::string text = getRString("format_sec_aft_to_town_auto", left) + "\n" +
                       getRString("format_push_town_back", left);
    if (const auto held = ticketsHeld(); held && hasTickets())
      text += "\n" + getRString("resurrection_tickets", *held);
    _ui->SetMessage(text);
    co_await nextFrame(token);
  }
  co_return answer.result() == DeadMenuUI::TO_TOWN;
}

Task<bool> DeadMenu::askForTicket(CancelToken token) {
  // An earlier use has no answer yet; a second one could spend another ticket.
  if (isStillAsked(PI_ResurrectionTicketUse)) co_return false;
  if (!ticketsHeld()) co_await readBox(token);
  const auto held = ticketsHeld();
  // Still unknown after reading the box: the request brought no count.
  if (!held) co_return co_await tellError(getRString("timeouted_signal"), token);
  const Limit limit;
  const int32 answer = co_await _ui->choose(
      {.message = limit.allowed == Limit::kNone ? getRString("resurrection_confirmation", *held)
                                                : getRString("resurrection_confirmation_limit",
                                                             *held, limit.left, limit.allowed),
       .buttons = {"back", "use_resurrection_item"},
       .back = 0},
      token);
  if (answer == 1) co_return co_await useTicket(token);
  co_return answer == DeadMenuUI::TO_TOWN;
}

Task<bool> DeadMenu::useTicket(CancelToken token) {
  // Worked out anew, because the page before may have stood open for a while.
  const Limit limit;
  const auto held = ticketsHeld();
  if (held == 0 && limit.allowed == 0)
    co_return co_await tellError(getRString("cant_resurrection_area"), token);
  if (!limit.permits())
    co_return co_await tellError(getRString("resurrection_limit", limit.left, limit.allowed),
                                 token);
  // Comes after the checks of the area, so that the shop isn't offered where a ticket couldn't be
  // used.
  if (held == 0) co_return co_await offerShop(token);
  _ui->show(oneMoment());
  const auto deed = co_await doneOrSlow(UseResurrectionTicket(token).tellsIfLate(tellTicket));
  // The request isn't taken back: tellTicket reports its answer if that comes late.
  if (!deed.done()) co_return co_await tellError(getRString("deed_slow"), token);
  const auto answer = co_await deed;
  if (answer->result != answer->USE_SUCCESS)
    co_return co_await tellError(getRString("not_unexpected_resurrection_error_dialog"), token);
  // Added before the wait of the same length, so that the time can't run out during it. If the
  // player still hasn't risen by then, the countdown returns.
  _secondsLeft += kPatience.seconds;  // in which the server gives new strength
  co_await seconds(kPatience.seconds, token);
  co_return false;
}

Task<bool> DeadMenu::offerShop(CancelToken token) {
  const int32 answer = co_await _ui->choose({.message = getRString("check_buy_resurrection_item"),
                                             .buttons = {"check_buy_yes", "check_buy_no"},
                                             .back = 1},
                                            token);
  if (answer != 0) co_return answer == DeadMenuUI::TO_TOWN;
  // Hidden while the shop is open; the next page shows the window again.
  _ui->hide();
  const auto shop = openDirectShop({.world = 1});
  while (shop) co_await nextFrame(token);
  // A purchase changes the count, so it is read again before the countdown shows it.
  co_await readBox(token);
  co_return false;
}

Task<> DeadMenu::readBox(CancelToken token) {
  _ui->show(oneMoment());
  // The reply isn't looked at here; callers ask ticketsHeld() afterwards.
  co_await RequestPremiumBox(kBoxPatience, token);
}

Task<bool> DeadMenu::tellError(std::string message, CancelToken token) {
  const int32 answer =
      co_await _ui->choose({.message = std::move(message), .buttons = {"back"}, .back = 0}, token);
  co_return answer == DeadMenuUI::TO_TOWN;
}

}  // namespace morva
