// What is done to the guild as a whole, and rarely: leaving, dissolving and renaming it, and
// forgetting its skills. Who may not do it reads why.
#include "features/guild/answers.h"
#include "features/guild/rights.h"
#include "features/guild/window_guild_name_edit.h"
#include "foundation/game_colors.h"
#include "foundation/localized_text.h"
#include "hud/shop.h"
#include "net/requests/billing.h"
#include "state/bag.h"
#include "state/billing.h"
#include "state/customer.h"
#include "state/guild.h"
#include "state/settings/feature_config.h"
#include "ui/awaited.h"
#include "ui/widgets/button_expansion.h"
#include "ui/windows/ask.h"
#include "ui/windows/window_time_waiting.h"
#include "ui/windows/window_yes_no_select.h"

namespace morva {
namespace {

using enum MemberPacket::GuildAuthority;

constexpr const char *kLeave = "withdrawal_to_guild"_text, *kDissolve = "dissolution_to_guild"_text,
                     *kRename = "guild_rename_title"_text, *kForget = "guild_skill_reset"_text;

// The public methods start a coroutine each and return at once. Each coroutine asks its questions
// first and sends its request last, so backing out at any question leaves the guild untouched. The
// button states are set once, at opening; all but leaving therefore check the rank again when
// pressed.
class WindowGuildOthersMenu : public UIHierarchyWindow {
 public:
  Task<bool> InitializeAsync() override {
    for (auto& button : {_dissolve, _rename})
      button->SetInteractable(GroupManager::ownGuildRank() == FG_MASTER);
    _forget->SetInteractable(GroupManager::CheckHasAuthorityToEdit());
    return UIHierarchyWindow::InitializeAsync();
  }

  void leave() { leaveAsync(); }
  void dissolve() { dissolveAsync(); }
  void rename() { renameAsync(); }
  void forget() { forgetAsync(); }

  MEMBERS(WindowGuildOthersMenu, UIHierarchyWindow, _dissolve, _rename, _forget, leave, dissolve,
          rename, forget)

 private:
  /// The last chance: whoever does nothing means it.
  Task<bool> countsDown(const char* title) {
    // The only button cancels. Callers go on when the result is true and stop when it is false.
    return ask<WindowTimeWaiting>({.WaitTimeSecond = 10,
                                   .TitleText = AddTextColorTag(getRString(title), COLOR_RED),
                                   .DispWaitTimeFlag = false,
                                   .MessageText = "guild_confirm_warning",
                                   .CancelButtonText = "cancel"},
                                  object());
  }
  // True means stop. The notice isn't waited for, so the caller returns while it is still open.
  // Ranks are compared by order: a submaster fails a check for FG_MASTER, but passes one for
  // FG_SUBMASTER.
  bool mayNot(int8 rank, const char* title, const char* why = "guildhome_authority_error"_text) {
    const bool isForbidden = GroupManager::ownGuildRank() < rank;
    if (isForbidden) tell(why, object(), title);
    return isForbidden;
  }

  Task<> leaveAsync() {
    // The countdown opens only after a yes, since || stops at the first refusal.
    if (!co_await agrees("realy_withdrawal", object(), kLeave) ||
        !co_await countsDown("guild_leave_confirm"_text))
      co_return;
    // Without an answer in time the menu stays open.
    if ((co_await agreed(GuildRemove(whileAlive()), object())).isInTime()) Destory();
  }

  Task<> dissolveAsync() {
    if (mayNot(FG_MASTER, kDissolve)) co_return;
    const std::string warning =
        getRString("guild_breakup_warning") + "\n\n" + getRString("guild_confirm_warning");
    // Three hurdles in a row: the warning, a second question and the countdown. The first one
    // refused ends it, and the later ones never open.
    if (!co_await ask<WindowYesNoSelect>({.Title = kDissolve,
                                          .Message = warning,
                                          .YesButtonText = "dissolution",
                                          .NoButtonText = "cancel"},
                                         object()) ||
        !co_await agrees("realy_dissolution", object(), kDissolve) ||
        !co_await countsDown("guild_breakup_confirm"_text))
      co_return;
    // The mail names the guild only where renaming is switched on with exactly 1; otherwise the
    // request carries an empty text.
    const std::string mail = featureConfig().isUseGuildRename == 1
                                 ? getRString("guild_dissolution_send_mail_body",
                                              customer().part<Guild>().about.guildname)
                                 : "";
    if ((co_await agreed(GuildDissolution(mail, whileAlive()), object())).isInTime()) Destory();
  }

  /// It costs a ticket, which lies in the bag.
  Task<> renameAsync() {
    // The two ids aren't interchangeable: the first is counted in the bag, the second in the
    // premium box.
    constexpr int32 kTicket = 11682, kTicketInBox = 210572;
    if (mayNot(FG_MASTER, kRename, "guild_rename_notauth"_text)) co_return;
    // The setting is itself the lowest guild level allowed. With 5, a guild of level 4 is turned
    // away and one of level 5 goes on.
    const int32 least = featureConfig().isUseGuildRenameLV;
    if (customer().part<Guild>().state.state.level < least)
      co_return co_await tell(getRString("guild_rename_notlv", least), object(), kRename);
    // With a ticket in the bag the name window opens right away. This menu waits for it and then
    // closes too, whether or not the guild was renamed.
    if (customer().part<ItemBag>().getItemAllSlotNum(kTicket) > 0) {
      co_await ask<WindowGuildNameEdit>({}, object());
      co_return Destory();
    }
    // The box is asked for only when the bag has no ticket. What arrives is read from the
    // customer's state below, not from this call's result.
    co_await awaited(RequestPremiumBox(kPatience.seconds, whileAlive()));
    const auto inBox = customer().part<PremiumBox>().count(kTicketInBox);
    // No count is different from a count of zero: without one it can't be said whether a ticket is
    // there, so neither message appears.
    if (!inBox) co_return;
    // A ticket still lying in the box can't be used from there, so the player is told instead of
    // being sent to the shop.
    if (*inBox > 0) co_return co_await tell("guild_renamechiket_faild", object(), kRename);
    if (co_await ask<WindowYesNoSelect>({.Title = kRename,
                                         .Message = "guild_rename_not_yet",
                                         .YesButtonText = "shortcut_shop_menu",
                                         .NoButtonText = "cancel"},
                                        object()))
      goToShop();
  }

  Task<> forgetAsync() {
    if (mayNot(FG_SUBMASTER, kForget)) co_return;
    if (!co_await agrees("guild_skill_reset_use", object(), kForget)) co_return;
    // Not waited for: the menu closes at once, before any answer.
    GuildSkillReset();
    Destory();
  }

  Ref<ButtonExpansion> _dissolve, _rename, _forget;
};

}  // namespace
}  // namespace morva
