// The guessing game on the screen.
#include <fmt/ranges.h>

#include <ranges>

#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/object/existing.h"
#include "features/guild/answers.h"
#include "features/minigame/rune_game.h"
#include "foundation/game_colors.h"
#include "foundation/localized_text.h"
#include "gfx/archives/archived_picture.h"
#include "net/requests/minigame.h"
#include "script/ui/script_window.h"
#include "state/avatar.h"
#include "state/customer.h"
#include "state/guild.h"
#include "state/status.h"
#include "ui/game_master_commands.h"
#include "ui/list/list_scroll.h"
#include "ui/log/text_log.h"
#include "ui/ui_surroundings.h"
#include "ui/widgets/button_expansion.h"
#include "ui/windows/ask.h"

namespace morva {
namespace {

using Guesser = RuneGame::Player;
using Icon = std::shared_ptr<Texture>;

Icon gameIcon(const char* name) {
  return archivedPicture("ui.zip", fmt::format("ui/icon/{}.dat", name));
}
// The pictures are fetched when this is built, which the window does once it is given its room.
struct GameIcons {
  Icon rune = gameIcon("runa");
  Icon crowns[3] = {gameIcon("raid_ranking_crown_2_gold"), gameIcon("raid_ranking_crown_3_silver"),
                    gameIcon("raid_ranking_crown_4_bronze")};  // for the first places
};

// Handed to RuneGame as the way to look up a player. Whoever isn't in the guild yields nothing.
std::optional<Guesser> memberOf(int32 uuid) {
  const auto* who = customer().part<Guild>().find(uuid);
  if (!who) return std::nullopt;
  return Guesser{.uuid = uuid, .name = who->name, .level = who->level};
}
/// Who may have left the guild meanwhile.
Guesser playerThemselves() {
  return {.uuid = customer().loginAvatarUuid,
          .name = customer().part<MorvaAvatar>().figure->name,
          .level = customer().part<PlayerStatus>().originalLevel};
}

// RuneGame holds the rules and the state; this window is its screen and its link to the server.
// Each step passes time and news to the game, and tell then sends the requests and log lines the
// game has left. Presses go straight to the game, and their requests leave with the next step.
// Lists and buttons are drawn anew only when something changed, while message, time and the
// player's runes are set in each step.
class GuildHomeMiniGame : public UIHierarchyWindow {
 public:
  static constexpr const char* TemplateName = "UI_Window_GuildHomeMiniGame";
  struct WindowTransmitData {
    int32 room = 0;
    std::function<void(int32)> CallBack;
  };
  void SetTransmitData(const WindowTransmitData& data) {
    _data = data;
    // State and news left from an earlier game are thrown away before the new one is built, or its
    // first step would take them for its own.
    customer().part<GuildHomeGame>() = {};
    customer().part<Changes<MINIGAME_FLAG>>().take();
    _game.emplace(playerThemselves(), memberOf);
    _rune(_icons.emplace().rune);
    textLog().OnChangedLogTotalCountAction.add(_listening, [this] { _heard(lastWords()); });
    _heard(lastWords());
    show();
    tell();
    // Joining comes last, when the game and the screen are ready for what the server answers.
    JoinGuildHomeMiniGame(_game->me().uuid, data.room);
  }

  void onStep() override {
    // There is no game until SetTransmitData has run.
    if (!_game) return;
    // Must be read before advance, which may change the state; the comparison below decides
    // whether to redraw.
    const auto before = _game->state();
    // Taking the news also clears them, so they are kept here for both the game and the test for
    // redrawing.
    const auto news = customer().part<Changes<MINIGAME_FLAG>>().take();
    _game->advance(clock().frameMilliseconds(), news, customer().part<GuildHomeGame>());
    tell();
    if (news || before != _game->state()) show();
    _message(_game->message());
    _messageColor(_game->messageColor());
    _hasTags(_game->state() == RuneGame::JUDGE);  // else there may be names in it
    _timeLeft(_game->secondsLeft() ? getRString("minigame_timelimit", _game->secondsLeft()) : "");
    showOwnRunes();
    // Stores the new question while comparing with the last one, so that each is put to the player
    // once and not in each step.
    if (_game->question() != std::exchange(_asked, _game->question())) askPlayer();
    if (_game->state() == RuneGame::GAME_END) end();
  }
  void onDestroy() override {
    // The server is told only if the game had joined; a window closed before that has nothing to
    // quit.
    if (_game && _game->hasJoined()) QuitGuildHomeMiniGame(customer().loginAvatarUuid);
    UIHierarchyWindow::onDestroy();
  }

  void press() {
    // One button serves the whole game: under the final result it closes it, otherwise the game
    // decides what the press means.
    _game->state() == RuneGame::FINISH ? _game->closeResult() : _game->press();
    show();
  }
  void raise(int32 rune) {
    _game->toggle(RuneGame::Side(rune));
    show();
  }
  void leave() { leaveAsync(); }
  /// Guests wait for one another.
  void talk() { callIfSet(uiSurroundings().openChatKeyboard); }

  /// Who is in the room.
  std::string GetMiniGameData() const {
    std::string text;
    // Stays 0 when nobody has the part. A single ready player 7 who leads gives "uuid:7 name:Mia
    // flag:True nowleader:7 nowParent:0".
    int32 leader = 0, parent = 0;
    for (const auto& who : _game->players()) {
      text += fmt::format("uuid:{} name:{} flag:{} ", who.uuid, who.name,
                          who.isReady ? "True" : "False");
      if (_game->isLeader(who)) leader = who.uuid;
      if (_game->isParent(who)) parent = who.uuid;
    }
    return text + fmt::format("nowleader:{} nowParent:{}", leader, parent);
  }

  MEMBERS(GuildHomeMiniGame, UIHierarchyWindow, _title, _message, _messageColor, _hasTags,
          _timeLeft, _heard, _players, _calls, _main, _left, _right, _leftStone, _rightStone,
          _isLeftUp, _isRightUp, _rune, press, raise, leave, talk)

 private:
  // ---- What shows

  Icon crownOf(const Guesser& who) const {
    // Without a rank, 0 - 1 becomes a huge index and fails the test below, as does rank 4 with
    // index 3. Only ranks 1 to 3 get a crown.
    const auto place = size_t(who.rank - 1);
    return place < std::size(_icons->crowns) ? _icons->crowns[place] : nullptr;
  }
  std::string noteOf(const Guesser& who) const {
    // The order of these tests matters. A crown leaves no text, a lower rank shows as a number,
    // and only those without a rank are told apart by what they do now. So nobody who has a rank
    // is called a spectator.
    if (crownOf(who)) return "";
    if (who.rank) return getRString("minigame_rank", who.rank);
    if (!who.isReady) return getRString("minigame_spectator");
    if (_game->state() == RuneGame::SELECT)
      return getRString(who.hasChosen ? "minigame_selectruna"_text : "minigame_notselectruna"_text);
    if (_game->state() != RuneGame::READY) return "";
    return getRString(_game->isLeader(who) ? "minigame_leader"_text : "minigame_readytogo"_text);
  }
  /// As long as no rune stands there.
  std::string levelOf(const Guesser& who) const {
    // A spectator holds no runes and keeps the level in view throughout the rounds.
    const bool holdsRunes = who.isReady && _game->calls() > 0;
    return holdsRunes || who.rank ? "" : getRString("profile_player_level"_text, who.level);
  }
  /// Which of them were up shows once all have chosen.
  auto runeOf(RuneGame::Side rune, bool isUp) const {
    // Each rune has two columns, lying and raised, and a held rune fills exactly one of them.
    // Until the judging all lie, so nobody can read a choice early. With one rune left only the
    // right one is held: if that player raised it, the right raised column shows it once judged,
    // and both left columns stay empty.
    return column([=, this](const Guesser& who) {
      const bool isJudged = _game->state() == RuneGame::JUDGE || _game->state() == RuneGame::RESULT;
      const bool isHeld =
          who.isReady && _game->calls() > 0 && who.runes >= (rune == RuneGame::LEFT ? 2 : 1);
      return isHeld && (isJudged && who.side & rune) == isUp ? _icons->rune : nullptr;
    });
  }

  void show() {
    // The columns keep a reference to the game, which lives in this window and isn't replaced
    // while they are in use.
    const auto& game = *_game;
    _title(game.state() == RuneGame::FINISH ? getRString("minigame_final_result")
           : game.calls() > 0
               ? getRString("minigame_nowround", game.round())
               : getRString("minigame_player_nums", game.players().size(), RuneGame::ROOM_SIZE));
    _players->show(game.players(),
                   {column(&Guesser::name), column([&game](const Guesser& who) {
                      return Color::argb(game.isParent(who) ? COLOR_CHECK : COLOR_WHITE);
                    }),
                    column([this](const Guesser& who) { return noteOf(who); }),
                    column([this](const Guesser& who) { return crownOf(who); }),
                    runeOf(RuneGame::LEFT, false), runeOf(RuneGame::LEFT, true),
                    runeOf(RuneGame::RIGHT, false), runeOf(RuneGame::RIGHT, true),
                    column([this](const Guesser& who) { return levelOf(who); })},
                   [this](const Guesser& who) { handOver(who.uuid, who.name); });
    showCalls();
    _isLeftUp(game.side() & RuneGame::LEFT), _isRightUp(game.side() & RuneGame::RIGHT);
    // Tested from the special to the general: the leader is asked about before readiness, so a
    // leader sees the start and never the words for joining.
    _main->SetText(game.state() == RuneGame::FINISH  ? "close"
                   : game.state() != RuneGame::READY ? "minigame_definite"_text
                   : game.leads()                    ? "minigame_start"_text
                   : game.me().isReady               ? "minigame_not_join"_text
                                                     : "minigame_join"_text);
    // At the end the button must work whatever canPress says, since it is what closes the result.
    _main->SetInteractable(game.canPress() || game.state() == RuneGame::FINISH);
  }

  /// Of all players, for the window hides the log.
  static std::string lastWords() {
    constexpr size_t kLines = 2;
    std::vector<std::string> lines;
    // Goes from the newest line back, passes over lines without a sender, and is turned round
    // again for showing. A log of A, a line without sender, B and C gives B above C.
    for (const auto& line : textLog().GetLogList() | std::views::reverse)
      if (line.sender && lines.size() < kLines) lines.push_back(line.m_playerName + line.m_str);
    return fmt::format("{}", fmt::join(lines | std::views::reverse, "\n"));
  }

  void showOwnRunes() {
    constexpr float kGround = -20, kLeap = 100;
    const auto put = [](const std::optional<float>& height, const UIEvent<bool>& isThere,
                        UIRect& stone) {
      isThere(height.has_value());
      // A height of 0 puts the stone at -20, 0.5 at 30 and 1 at 80. Without a height the stone is
      // hidden and rests on the ground position.
      stone.setPosition({0, kGround + kLeap * height.value_or(0)});
    };
    put(_game->heightOf(RuneGame::LEFT), _left, *_leftStone);
    put(_game->heightOf(RuneGame::RIGHT), _right, *_rightStone);
  }

  void showCalls() {
    std::vector<int32> numbers;
    // Only the parent gets numbers, and only while choosing; for anyone else the list is shown
    // empty, which clears earlier ones. With 3 calls the choices are 0, 1 and 2.
    if (_game->state() == RuneGame::SELECT && _game->isParent(_game->me()))
      for (int32 number = 0; number < _game->calls(); ++number) numbers.push_back(number);
    _calls->show(numbers,
                 {column([](int32 number) { return getRString("minigame_parent_runa", number); }),
                  column([this](int32 number) { return number == _game->called(); })},
                 [this](int32 number) { _game->call(number); });
  }

  // ---- What it says

  void tell() {
    // The list is emptied before it is worked through, so each request goes out once. A choice of
    // runes needs all three values; the other requests carry only their id and value.
    for (const auto& [id, value, call, side] : std::exchange(_game->requests, {}))
      id == PI_GuildHomeMiniGameRuna ? SendGuildHomeMiniGameChoiceLuna({value, call, side})
                                     : SendGuildHomeMiniGame(id, value);
    for (const auto& [type, text] : std::exchange(_game->lines, {})) textLog().SetLog(type, text);
  }

  /// The last question goes, whether answered or not: it is about what has passed.
  void askPlayer() {
    destroyNow(_question);
    if (_asked == RuneGame::Question::None) return;
    // Each question gets a holder of its own, so destroying it takes away that question's window
    // and nothing else.
    _question = SceneObject::create("question", &object());
    answerWhenAsked(_asked, _question);
  }
  Task<> answerWhenAsked(RuneGame::Question question, Ref<SceneObject> holder) {
    const bool isYes =
        co_await agrees(question == RuneGame::Question::Start ? "minigame_leader_gameready"_text
                                                              : "minigame_continue"_text,
                        holder, "minigame_title");
    // While the player thought it over, the game may have gone on. An answer counts only if the
    // same question still stands, and never for a later one.
    if (_game->question() == question) _game->answer(isYes);
  }

  Task<> handOver(int32 heir, std::string name) {
    // Tapping a player does something only for the leader, and only before the game begins.
    if (_game->state() != RuneGame::READY || !_game->leads()) co_return;
    const bool isOther = heir != _game->me().uuid;
    // A leader who taps their own name isn't asked, for there is nobody else to hand over to.
    if (!isOther || co_await agrees(asTyped(getRString("minigame_check_transfer_leader", name)),
                                    object(), "minigame_title"))
      _game->handOver(heir);
  }

  Task<> leaveAsync() {
    // This only tells the game. The window stays until onStep finds the state GAME_END.
    if (co_await agrees("minigame_quitroom", object(), "minigame_title")) _game->leave();
  }

  void end() {
    constexpr int32 kEnded = 0;
    // Emptied before it is called, so the script gets its answer once even if another step comes
    // here before the window is gone.
    if (auto answer = std::exchange(_data.CallBack, nullptr)) answer(kEnded);
    Destory();
  }

  UIEvent<std::string> _title, _message, _timeLeft, _heard;
  UIEvent<Color> _messageColor;
  UIEvent<bool> _hasTags;  // the message
  Ref<ListScroll> _players, _calls;
  Ref<ButtonExpansion> _main;
  UIEvent<bool> _left, _right, _isLeftUp, _isRightUp;  // the player's runes
  Ref<UIRect> _leftStone, _rightStone;
  UIEvent<Icon> _rune;

  WindowTransmitData _data;
  // Both are empty until SetTransmitData fills them; the drawing methods need both.
  std::optional<GameIcons> _icons;
  std::optional<RuneGame> _game;
  RuneGame::Question _asked = RuneGame::Question::None;
  Ref<SceneObject> _question;  // goes with its window
};

GuildHomeMiniGame::WindowTransmitData roomOf(const ScriptWish& wish) {
  return {.room = wish.number};
}
const auto games = scriptWindow<GuildHomeMiniGame, roomOf>(TYPE_GUILD_MINIGAME);

void logRoom(const GameMasterCommand::Words&) {
  // The command may come while no game is open; then the log gets an empty entry.
  const auto window = findAny<GuildHomeMiniGame>();
  logInfo("Data:{}", window ? window->GetMiniGameData() : "");
}
const auto roomCommand = gameMasterCommands({{"/minigame", 1, kAnyWords, logRoom}});

}  // namespace
}  // namespace morva
