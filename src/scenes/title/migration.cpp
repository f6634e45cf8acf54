/*
 * Leads the player through moving characters to another device. changeDevice explains and asks
 * which device this is. The old one fetches two codes from the web service and shows them. The new
 * one has the codes entered and judged, logs in to a world and sends the move's requests over that
 * link. A mark in the preferences outlasts an interrupted move, so that judge can recognise it at
 * the next try. The local account is wiped only after the last request has succeeded.
 */
#include "scenes/title/migration.h"

#include "bridge/account/account_data.h"
#include "bridge/account/auth_manager.h"
#include "bridge/log_in.h"
#include "engine/app/application.h"
#include "engine/base/at_end.h"
#include "engine/base/numbers.h"
#include "engine/settings/preferences.h"
#include "engine/task/waits.h"
#include "foundation/localized_text.h"
#include "foundation/parse.h"
#include "foundation/scene_controller.h"
#include "foundation/setting.h"
#include "net/client_socket.h"
#include "net/requests/account.h"
#include "scenes/title/find_worlds.h"
#include "scenes/title/input_migration_code_dialog.h"
#include "state/web_checks.h"
#include "ui/in_app/ask.h"
#include "ui/until_answered.h"

namespace morva {
namespace {

/// Kept while a code is being used: after that the web service calls it a used one.
constexpr const char* kProgress = "PROGRESS_MIGRATION_KEY";
// These numbers are stored in the preferences; a mark that was never written reads as NONE.
enum Progress : int32 { NONE = 0, BEGUN = 1 };

struct Codes {
  std::string migration, membership;
};

/// The title's buttons wait: they would cut the link. The player sees that it goes on.
template <class T>
Task<T> undisturbed(Task<T> work) {
  // Lives in this coroutine until the work ends, whether by a result or an exception, so the
  // buttons can't stay blocked.
  const UntilAnswered block;
  co_return co_await std::move(work);
}

Task<std::optional<Json>> askAbout(std::string what, CancelToken token, Codes codes = {}) {
  HttpFields form{{"quilmar_id", accountData().QuilmarID},
                  {"quilmar_token", accountData().QuilmarToken},
                  {"platform_code", Setting::Platform()},
                  {"distribution_code", Setting::DistributionCode()}};
  // The migration code alone decides whether both codes are sent; the questions that pass none
  // leave the two fields out.
  if (!codes.migration.empty())
    form.insert(form.end(), {{"migration_code", codes.migration}, {"user_code", codes.membership}});
  // This function is no coroutine: the form is filled at the call, and the caller awaits the task
  // returned here.
  return undisturbed(askWebService("api/" + what, std::move(form), token));
}

// ---- The old device

Task<> giveCodes(CancelToken token) {
  if (co_await askInApp({.title = "migration_courses_title"_text,
                         .message = "migration_courses"_text,
                         .buttons = {"next"_text, "cancel"_text},
                         .back = 1},
                        token) != 0)
    co_return;
  // A failed request becomes an empty Json, so it ends in the same notice as an answer with a
  // field missing. The pointers below look into this value, which therefore has to stay alive
  // until the text is made.
  const auto answer = (co_await askAbout("getMigrationCode", token)).value_or(Json());
  const auto* code = answer["migration_code"].as<std::string>();
  const auto* membership = answer["user_code"].as<std::string>();
  const auto* limit = answer["limit_dt"].as<std::string>();
  if (!code || !membership || !limit)
    co_return co_await tellInApp("migration_no_codes"_text, token);

  // Kept apart from the message, because the clipboard gets the codes without the reminder about l
  // and 1.
  const std::string codes = getRString("migration_codes"_text, *code, *membership, *limit);
  const std::string message = codes + "\n\n※" + getRString("migration_no_l_or_1"_text);
  if (co_await askInApp({.title = "term_migrationID"_text,
                         .message = message,
                         .buttons = {"migration_copy"_text, "ok"_text},
                         .back = 1},
                        token) == 0)
    application().setClipboard(codes);
}

// ---- The new device

/// None when the player doesn't want to any more.
Task<std::optional<Codes>> enterCodes(CancelToken token) {
  auto dialog = InAppCreate<InputMigrationCodeDialog>();
  // Runs on every way out, a cancelled wait included. The dialog may be gone by then, hence the
  // test.
  const AtEnd close([dialog] {
    if (dialog) destroy(Ref<SceneObject>(dialog->object()));
  });
  dialog->SetTitleText("run_term_migration"_text);
  dialog->SetMessage("migration_enter"_text);
  dialog->SetButtonOneText("migration_decide"_text);
  dialog->SetButtonTwoText("cancel"_text);
  // Empty while the player types, true for the first button, false for cancel. The handlers hold
  // it too, so it must not be a plain local.
  auto decided = std::make_shared<std::optional<bool>>();
  dialog->SetButtonOneSelectedEvent([=] { *decided = true; });
  const auto cancel = [=] { *decided = false; };
  dialog->SetButtonTwoSelectedEvent(cancel);
  dialog->object().add<BackKeyAnswer>().answer = cancel;
  for (;;) {
    // Without this, the true of a faulty try would end the next wait at once.
    decided->reset();
    co_await until([=] { return decided->has_value(); }, token);
    if (!**decided) co_return std::nullopt;
    // Only the first fault is told. \"abc\" fails by its length; \"ab1defg\" has seven characters
    // but a 1, so it gets the second text; the membership code is looked at last.
    const char* fault = !dialog->CheckMigrationCode()         ? "migration_code_fault"_text
                        : !dialog->CheckMigrationCodeNGWord() ? "migration_no_l_or_1"_text
                        : !dialog->CheckMembershipCode()      ? "migration_membership_fault"_text
                                                              : nullptr;
    if (!fault) co_return Codes{dialog->GetMigrationCode(), dialog->GetMembershipCode()};
    // Hidden, not destroyed, while the fault is read, so the codes typed so far needn't be entered
    // again.
    dialog->object().setActive(false);
    co_await tellInApp(fault, token);
    dialog->object().setActive(true);
  }
}

/// What the web service says of the codes.
struct Verdict {
  // Null means that the move may go on; only then do the other two fields count.
  const char* refusal = nullptr;
  bool hasBegun = false;  // this device has used the code already, and was interrupted
  int64 coins = 0;        // that the player will lose
};

constexpr struct {
  int32 result;
  const char* text;
} kRefusals[] = {
    {10000, "migration_used_code"_text},        {10001, "migration_unknown_code"_text},
    {10002, "migration_expired_code"_text},     {10003, "migration_has_course"_text},
    {10004, "migration_same_platform"_text},    {10005, "migration_runs_already"_text},
    {10008, "migration_membership_fault"_text}, {20000, "migration_too_soon"_text},
    {30000, "migration_broken"_text},           {90000, "migration_maintenance"_text},
};

/// None when it isn't a whole number.
std::optional<int64> coinsIn(const Json& coin) {
  // The number may come as text or as a JSON number: \"250\" and 250 both give 250, while 2.5
  // gives none.
  if (const auto* text = coin.as<std::string>()) return parseInt(*text);
  const auto* number = coin.as<double>();
  return number && *number == std::floor(*number) ? std::optional(toWhole<int64>(*number))
                                                  : std::nullopt;
}

bool isCourse(const Json& course) {
  // The status only has to be a boolean: a false passes as well, since the pointer is tested and
  // not the value.
  return !course["course_type"].as<std::nullptr_t>() && course["status"].as<bool>();
}

Verdict judge(const Json& answer) {
  constexpr int32 kGood = 0, kGoesOn = 2, kUsed = 10000;
  const Verdict unknown{.refusal = "migration_failed"_text};
  const auto* text = answer["migration_check_result_code"].as<std::string>();
  const auto result = text ? parseInt(*text) : std::nullopt;
  // A missing or unreadable result is a refusal, so a silent service never lets a move begin.
  if (!result) return unknown;
  // Neither coins nor courses are read here, so coins stays 0 and takeCharacters asks nothing
  // about them.
  if (*result == kGoesOn) return {.hasBegun = true};
  if (*result == kGood) {
    const auto coins = coinsIn(answer["coin"]);
    const auto* courses = answer["course"].as<Json::List>();
    // An empty list of courses is fine, but one malformed course or an unreadable number of coins
    // refuses the whole answer.
    if (!coins || !courses || !std::ranges::all_of(*courses, isCourse)) return unknown;
    return {.coins = *coins};
  }
  // The code counts as used, and the mark says that this device began using it: the earlier move
  // broke off. Clearing the mark makes this a single notice; the same code gets the ordinary text
  // for a used one next time.
  if (*result == kUsed && preferences().get(kProgress, NONE) == BEGUN) {
    preferences().set(kProgress, NONE);
    preferences().save();
    return {.refusal = "migration_broken"_text};
  }
  // 10002 finds the text for an expired code; 10006 isn't in the table and gets the general
  // failure.
  const auto known = std::ranges::find(kRefusals, *result, [](auto& one) { return one.result; });
  return known == std::end(kRefusals) ? unknown : Verdict{.refusal = known->text};
}

/// Into the first world, where it is emptiest.
Task<bool> enterWorld(CancelToken token) {
  servers().worldNumber = Servers::WORLD_1;
  const auto worlds = co_await findWorlds(token);
  // The list can be empty though the login server answered, because findWorlds takes the islands
  // out. min_element would then return the end, which must not be read.
  if (!worlds || worlds->empty()) co_return false;
  // Of several worlds with the same lowest loginnum the first wins, and findWorlds has sorted them
  // by index.
  const auto world = std::ranges::min_element(*worlds, {}, &ServerInfomationPacket::loginnum);
  co_return co_await NativeConnection::LogInAsync({.server = {world->hostname, world->port}},
                                                  token);
}

// The order is that in which the requests are sent. The use of the code must stay first, since
// move skips exactly that entry for an interrupted move.
constexpr struct MoveStep {
  Task<Reply<MigrationResultPacket>> (*ask)(std::string, std::string, CancelToken);
  const char* refusal;
} kMoveSteps[] = {
    {RequestMigration<PI_MigrationUseCode>, "migration_use_refused"_text},
    {RequestMigration<PI_MigrationUpdate>, "migration_update_refused"_text},
    {RequestMigration<PI_MigrationComplete>, "migration_complete_refused"_text},
};

/// Null when the characters have moved.
Task<const char*> move(std::string code, bool hasBegun, CancelToken token) {
  // Saved before the first request goes out, so that the mark is there however the move is
  // interrupted afterwards.
  if (!hasBegun) preferences().set(kProgress, BEGUN), preferences().save();
  // hasBegun serves as the number of steps to skip: false gives 0 and all three are sent, true
  // gives 1 and only the update and the completion are.
  for (const auto& step : std::span(kMoveSteps).subspan(hasBegun)) {
    const auto answer = co_await step.ask(Setting::DistributionCode(), code, token);
    // A missing reply and a refusal have different texts. Both leave the mark as it is, for judge
    // to find at the next try.
    if (!answer) co_return "migration_timeout"_text;
    if (answer->result.result != 0) co_return step.refusal;
  }
  co_return nullptr;
}

/// The device is new to the game now, but for the terms of use.
void forgetAll() {
  AuthManager::Get().Reset();
  accountData().Reset();
  // This also removes the mark of the move, and the accepted terms with it. They are therefore set
  // again afterwards; otherwise FirstCheck would lead to Caution.
  preferences().clear();
  preferences().set(Setting::FIRST_CHECKER, 1);
  preferences().saveNow();
}

Task<> takeCharacters(CancelToken token) {
  // Gives the number of the button, not a yes or no: 0 goes on, 1 is cancel or the back key.
  const auto agrees = [&](const char* title, std::string message) {
    return askInApp({.title = title,
                     .message = std::move(message),
                     .buttons = {"next"_text, "cancel"_text},
                     .back = 1},
                    token);
  };
  if (co_await agrees("run_term_migration"_text, "migration_warning"_text) != 0) co_return;
  const auto names = co_await askAbout("getCharacterNames", token);
  // Anything but an object counts as a failed connection and stops before the player has to type
  // codes.
  if (!names || !names->as<Json::Object>())
    co_return co_await tellInApp("connection_error"_text, token);
  const auto* lost = (*names)["w1"]["chara_name"].as<std::string>();
  // With no name under w1, or an empty one, the question about the loss is left out.
  if (lost && !lost->empty() &&
      co_await askInApp({.title = "migration_lost_title"_text,
                         .message = getRString("migration_lost"_text, *lost),
                         .buttons = {"yes"_text, "no"_text},
                         .back = 1},
                        token) != 0)
    co_return;

  const auto codes = co_await enterCodes(token);
  if (!codes) co_return;
  // Without an answer judge gets an empty Json and returns the general failure.
  const auto verdict =
      judge((co_await askAbout("checkMigrationCode", token, *codes)).value_or(Json()));
  if (verdict.refusal) co_return co_await tellInApp(verdict.refusal, token);
  if (verdict.coins > 0 && co_await agrees("migration_coins_title"_text,
                                           getRString("migration_coins"_text, verdict.coins)) != 0)
    co_return;
  // A move that has begun skips this question, just as it skips the first request.
  if (!verdict.hasBegun &&
      co_await agrees("migration_courses_title"_text, "migration_courses"_text) != 0)
    co_return;

  // Stands before the login, so each way out from here on cuts the link, a failed login included.
  // There may be no socket by then, so it is looked up anew and tested.
  const AtEnd cut([] {
    if (auto link = ClientSocket::Instance()) link->Disconnect();
  });
  if (!co_await undisturbed(enterWorld(token)))
    co_return co_await tellInApp("connection_error"_text, token);
  const char* refusal = co_await undisturbed(move(codes->migration, verdict.hasBegun, token));
  if (refusal) co_return co_await tellInApp(refusal, token);
  // Must not come earlier: a failed move needs the account data to ask the web service again.
  forgetAll();
  co_await askInApp({.title = "migration_done_title"_text,
                     .message = "migration_done"_text,
                     .buttons = {"migration_end"_text},
                     .back = 0},
                    token);
  SceneController::Instance()->ChangeScene(eScene::FirstCheck);
}

/// Between devices of one kind the phone itself does it.
Task<> explainSameKind(CancelToken token) {
  auto page = InAppCreate<DialogOneButtonAddWebView>();
  const AtEnd close([page] {
    if (page) destroy(Ref<SceneObject>(page->object()));
  });
  // The button and the back key set the same flag. It is shared because their handlers may outlast
  // this coroutine.
  auto isRead = std::make_shared<bool>(false);
  page->SetButtonOneText("close"_text);
  const auto leave = [=] { *isRead = true; };
  page->SetButtonOneSelectedEvent(leave);
  page->object().add<BackKeyAnswer>().answer = leave;
  page->OpenWebView(makerPage("/migration_explanation/jp/android/"), /*inGame=*/false);
  co_await until([=] { return *isRead; }, token);
}

}  // namespace

Task<> changeDevice(CancelToken token) {
  // These are positions in the button lists below and must change along with them. Cancel, the
  // third button, is 2 and matches none of them.
  enum { CARRY, SAME_KIND };
  enum { HERE, ELSEWHERE };
  // The explanations have a single button, number 0, so a 1 can't be mistaken for a push on it.
  constexpr int32 kGivenUp = 1;  // by the back key
  const char* title = "at_charcter_migration"_text;
  const auto explain = [&](const char* about, const char* message, bool isLong = false) {
    return askInApp({.title = about,
                     .message = message,
                     .buttons = {"next"_text},
                     .isLong = isLong,
                     .back = kGivenUp},
                    token);
  };
  if (co_await explain("migration_about_title"_text, "migration_about"_text) == kGivenUp) co_return;
  const int32 way = co_await askInApp(
      {.title = "migration_ways"_text,
       .buttons = {"migration_carry"_text, "migration_same_kind"_text, "cancel"_text},
       .back = 2},
      token);
  if (way == SAME_KIND) co_await explainSameKind(token);
  // Both cancel and the page about devices of one kind end here.
  if (way != CARRY) co_return;
  if (co_await explain(title, "migration_explanation"_text, /*isLong=*/true) == kGivenUp ||
      co_await explain("migration_caution_title"_text, "migration_caution"_text) == kGivenUp)
    co_return;
  const int32 device = co_await askInApp(
      {.title = title,
       .buttons = {"run_term_migration"_text, "pre_term_migration"_text, "cancel"_text},
       .back = 2},
      token);
  if (device == HERE) co_await takeCharacters(token);
  if (device == ELSEWHERE) co_await giveCodes(token);
}

}  // namespace morva
