// A page of arucristas on their board. What the server grants stands there by the time that it
// answers.
#include "bridge/connection.h"
#include "engine/ui/picture.h"
#include "features/status/status_view.h"
#include "features/zuridodur/window_zuridodur_arucrista_setting.h"
#include "foundation/game_colors.h"
#include "foundation/localized_text.h"
#include "foundation/tween_synchronizer.h"
#include "net/requests/zuridodur.h"
#include "state/customer.h"
#include "state/zuridodur.h"
#include "ui/awaited.h"
#include "ui/items/item_pick.h"
#include "ui/list/list_scroll.h"
#include "ui/log/text_log.h"
#include "ui/windows/ask.h"
#include "ui/windows/window_input_number.h"

namespace morva {
namespace {

// Stands for no place at all. choose() checks for it before it looks into the page.
constexpr int32 kNone = Zuridodur::Page::POS_NUM;

const Zuridodur& growth() { return customer().part<Zuridodur>(); }

/// As items have it: their attack is a crystal's colour.
ItemRef crystalOf(ArucristaUnitPacket unit) {
  // Id 0 is an empty place and gives null, which crystalName() shows as dashes.
  if (!unit.itemid) return nullptr;
  auto item = std::make_shared<Item>(GetItemData(unit.itemid));
  item->attack = unit.color;
  return item;
}
std::string crystalName(ArucristaUnitPacket unit) {
  const auto crystal = crystalOf(unit);
  return crystal ? crystal->getDrawName() : "-------------";
}

/// What a line shows, as 0xAARRGGBB.
uint32 lineColor(int32 value) {
  // The index is a sum of colours: 1 is red, 2 green and 4 blue. So 3 is yellow, 5 purple and 6
  // light blue, while 0 and anything outside the table are black.
  constexpr uint32 kColors[] = {COLOR_BLACK, COLOR_RED,    COLOR_GREEN,    COLOR_YELLOW,
                                COLOR_BLUE,  COLOR_PURPLE, COLOR_LIGHTBLUE};
  return value >= 0 && size_t(value) < std::size(kColors) ? kColors[value] : COLOR_BLACK;
}
uint32 crystalColor(int8 color) {
  // Turns a crystal's number into a line's value: 3 becomes 1 << 2 = 4, which is blue in the table
  // above.
  return color >= CRYSTAL_RED && color <= CRYSTAL_BLUE ? lineColor(1 << (color - 1)) : COLOR_BLACK;
}

const AnswerWords kRefused{.text = "server_refused"_text, .isGood = false};

// The page is the number that the player typed, counted from 1.
AnswerWords wordsOfPage(const ResultPacket& answer, int32 page) {
  if (answer.result != 0) return kRefused;
  return {.text = getRString("zuridodur_page_res"_text, page),
          .title = "zuridodur_arucrista_change_board"};
}

/// What is set, or destroyed in its place.
AnswerWords wordsOfAttaching(const ResultPacket& answer, bool isSet) {
  if (answer.result != 0) return kRefused;
  if (isSet) return {.text = "zuridodur_aru_attach_result"_text, .title = "zuridodur_aru_select0"};
  return {.text = "zuridodur_aru_destroy_result"_text, .title = "zuridodur_aru_select2"};
}

struct ExtractionWords {
  const char *message, *log;
  int32 type;
};
/// Null for other refusals.
const ExtractionWords* wordsOf(const ArucristaExtractPacketRes& answer) {
  // The answer's result is the index, so the order matters. A negative one becomes huge in size_t
  // and ends up with the other refusals.
  static constexpr ExtractionWords kResults[] = {
      {"zuridodur_extract_success_exclamation"_text, "zuridodur_extract_success"_text, MSG_INFO},
      {"zuridodur_extract_fail_dot"_text, "zuridodur_extract_fail_dot"_text, MSG_ERROR},
      {"zuridodur_extract_fail_full"_text, "zuridodur_extract_fail_full"_text, MSG_ERROR}};
  return size_t(answer.result) < std::size(kResults) ? &kResults[answer.result] : nullptr;
}
// Goes with the request itself and leaves the window to tellExtracted(), which stays silent when
// the answer is late.
void logExtraction(const ArucristaExtractPacketRes& answer) {
  const auto* words = wordsOf(answer);
  textLog().say(words ? words->type : MSG_ERROR, words ? words->log : "server_refused"_text);
}

// Same means that the server agreed but the colour stayed as it was; Broken means that the crystal
// is gone.
enum class Dyeing { Done, Same, Broken, Refused };
Dyeing dyeingOf(const ArucristaChangePacketRes& answer, int8 before) {
  const int8 now = answer.color;
  // A failure alone is a refusal. Only one that also leaves no colour means a broken crystal, so
  // this has to be asked before the general check.
  if (answer.result == answer.FAILURE && now == CRYSTAL_NONE) return Dyeing::Broken;
  if (answer.result != answer.SUCCESS || now < CRYSTAL_RED || now > CRYSTAL_BLUE)
    return Dyeing::Refused;
  return now == before ? Dyeing::Same : Dyeing::Done;
}
// The colour from before is handed over when the request is sent, since the answer has only the
// new one.
void logChange(const ArucristaChangePacketRes& answer, int8 before) {
  const Dyeing dyeing = dyeingOf(answer, before);
  if (dyeing == Dyeing::Done)
    textLog().say(MSG_INFO, "zuridodur_change_success_without_exclamation"_text);
  else
    textLog().say(MSG_ERROR, dyeing == Dyeing::Refused ? "server_refused"_text
                                                       : "zuridodur_change_fail1"_text);
}

class ArucristaView : public StatusView {
 public:
  void open() override { choose(kNone); }

  /// A second tap opens what can be done there.
  void tapPlace(int32 place) {
    // The first tap marks the place and the second calls set(). Taps in the list come here too, so
    // board and list act alike.
    if (place == _chosen)
      set();
    else
      choose(place);
  }
  void explain() { _pick.explain(object()); }

  Task<> changePage() {
    // The player counts pages from 1 and the server from 0: whoever types 3 asks for page 2.
    const int32 page =
        co_await ask<WindowInputNumber>({.WindowTitle = "zuridodur_arucrista_change_board",
                                         .Current = growth().pageNumber() + 1,
                                         .Min = 1,
                                         .Max = growth().lastPage() + 1},
                                        object());
    const auto answer = co_await awaited(RequestArucristaPage(int16(page - 1), whileAlive()),
                                         object(), wordsOfPage, page);
    // The chosen place belonged to the old page, so it is given up. After a refusal or a late
    // answer it stays.
    if (answer->result == 0 && !answer.isLate) choose(kNone);
  }

  /// What the page's lines give.
  void showBonuses() {
    // The numbers are the sums of colours from lineColor(): first the three single ones, then red
    // with green, green with blue, and red with blue.
    constexpr std::pair<const char*, int32> kBonuses[] = {
        {"zuridodur_aru_up0"_text, 1}, {"zuridodur_aru_up1"_text, 2}, {"zuridodur_aru_up2"_text, 4},
        {"zuridodur_aru_up3"_text, 3}, {"zuridodur_aru_up4"_text, 6}, {"zuridodur_aru_up5"_text, 5},
    };
    std::string all;
    for (const auto& [text, value] : kBonuses) {
      const auto isLit = [&, page = growth().page()](int32 line) {
        // The value has to match exactly: a yellow line, 3, lights its own bonus but neither red's
        // nor green's.
        return lineValue(page, line) == value;
      };
      const bool has = std::ranges::any_of(std::views::iota(0, kBoardLines), isLit);
      // Bonuses that no line gives are listed as well, in the colour for locked ones.
      all += (all.empty() ? "" : "\n") +
             AddTextColorTag(getRString(text), has ? COLOR_WHITE : COLOR_LOCK);
    }
    tell(all, object(), "zuridodur_aru_up_bonus");
  }

  MEMBERS(ArucristaView, StatusView, _crystals, _lines, _marks, _list, _about, _page, _hasCrystal,
          _canTurn, tapPlace, explain, changePage, showBonuses)

 protected:
  /// The server may have answered late.
  void onCreate() override {
    // Choosing the same place again reads the page anew and so redraws list, marks and texts.
    follow({CHANGE_FLAG::ZURIDODUR}, [this] { choose(_chosen); });
  }
  void onStart() override {
    constexpr float kSeconds = 2, kGlow = .25f;
    const Ref<Tween> pulse = tween(kSeconds, [this](float part) { glow(part * kGlow); })
                                 .curve(Curve::InCubic)
                                 .loops(Tween::kEndless, Tween::Loop::BackAndForth)
                                 .of(object());
    TweenSynchronizer::SyncWithPrimary(pulse);
    TweenSynchronizer::Register(pulse);
    // Paints the colours at once, without waiting for the first step of the tween.
    glow(0);
  }

 private:
  /// Everything that has a colour, brighter by so much.
  void glow(float more) {
    // Black stands for no colour and doesn't glow. The others get lighter by the same amount in
    // each part, held at 1: .9 and .25 more give 1.
    const auto paint = [=](Picture& picture, uint32 word) {
      const Color color = Color::argb(word);
      picture.color = word == COLOR_BLACK
                          ? color
                          : Color{std::min(color.r + more, 1.f), std::min(color.g + more, 1.f),
                                  std::min(color.b + more, 1.f), 1};
    };
    // Read anew at each step, so a crystal that was just set or dyed shows its colour without any
    // further call.
    const auto page = growth().page();
    for (size_t i = 0; i < _crystals.size(); ++i)
      paint(*_crystals[i], crystalColor(page.arucrista.at(i).color));
    for (size_t i = 0; i < _lines.size(); ++i)
      paint(*_lines[i], lineColor(lineValue(page, int32(i))));
  }

  // Everything that depends on the chosen place is redrawn here, also when the place is the same.
  // _chosen is set first because the list's second column reads it.
  void choose(int32 place) {
    _chosen = place;
    const auto page = growth().page();
    // Without a choice, or with an empty place, the pick holds nothing; the text below then
    // explains the board instead.
    _pick.set(place == kNone ? nullptr : crystalOf(page.arucrista.at(size_t(place))));
    for (size_t i = 0; i < _marks.size(); ++i) _marks[i]->show(int32(i) == place);
    _list->show(page.arucrista,
                {column(crystalName), column([this](auto&, int32 row) { return row == _chosen; })},
                [this](auto&, ListChoice choice) { tapPlace(choice.row); });
    using namespace NativeConnection;
    const bool isInField = islandScene() == ISLAND_SCENE_GAME;
    _about(_pick ? _pick.comment()
                 : getRString(isInField ? "zuridodur_aru_info0"_text : "zuridodur_aru_info1"_text));
    _page(getRString("zuridodur_arucrista_page"_text, growth().pageNumber() + 1));
    _hasCrystal(bool(_pick));
    // Pages count from 0, so a last page above 0 means that there are at least two.
    _canTurn(growth().lastPage() > 0);
  }

  // Opens the window for the chosen place, sends what the player decides there, and shows the
  // result. A place must be chosen, as its crystal is looked up at once.
  Task<> set() {
    using Setting = WindowZuridodurArucristaSetting;
    // Each of these requests changes what the page holds, so a new one waits until none of them is
    // open.
    if (isStillAsked(PI_ArucristaPage, PI_ArucristaAttach, PI_ArucristaExtract, PI_ArucristaChange))
      co_return;
    // Place and colour are copied before the window opens: the choice may move on during the
    // waits, but request and message have to be about this place.
    const auto place = int16(_chosen);
    const int8 color = growth().page().arucrista.at(size_t(place)).color;
    const auto [does, with] =
        co_await ask<Setting>({.Item = _pick.chosen(), .SelectIndex = place}, object());
    // 0 is sent when the window gives back no item.
    const int32 item = with ? with->uuid : 0;
    if (does == Setting::Extract) {
      // Extracting and dyeing have several outcomes that need their own messages, so the answer
      // goes to a method here. Setting and destroying below get by with the words for awaited().
      tellExtracted(co_await awaited(
          RequestArucristaExtract(item, place, whileAlive()).tells(logExtraction)));
    } else if (does == Setting::Change) {
      tellChanged(co_await awaited(
                      RequestArucristaChange(item, place, whileAlive()).tells(logChange, color)),
                  color);
    } else {
      // What is left is setting or destroying. Both use the same request, and the flag picks the
      // words for the answer.
      co_await awaited(RequestArucristaAttach(item, place, whileAlive()), object(),
                       wordsOfAttaching, does == Setting::Equip);
    }
    // Uses the choice as it is now, not the copied place, so a tap made during the wait isn't
    // undone.
    choose(_chosen);
  }

  void tellExtracted(const Verdict<ArucristaExtractPacketRes>& answer) {
    // Results outside the table get no window; logExtraction() has a line for them.
    const auto* words = wordsOf(*answer);
    if (words && !answer.isLate) tell(words->message, object(), "zuridodur_aru_select1");
  }

  void tellChanged(const Verdict<ArucristaChangePacketRes>& answer, int8 before) {
    // Indexed by the new colour, which dyeingOf() has checked to lie between red and blue before
    // it says Done.
    constexpr const char* kColors[] = {"", "zuridodur_change_red"_text,
                                       "zuridodur_change_greed"_text, "zuridodur_change_blue"_text};
    const Dyeing dyeing = dyeingOf(*answer, before);
    // A refusal is told in the log alone, by logChange().
    if (dyeing == Dyeing::Refused || answer.isLate) return;
    // A success names the new colour. Otherwise the message has two lines, and the second tells
    // whether the crystal broke or just kept its colour.
    const auto message =
        dyeing == Dyeing::Done
            ? getRString("zuridodur_change_success1"_text, getRString(kColors[answer->color]))
            : getRString("zuridodur_change_fail1"_text) + "\n" +
                  getRString(dyeing == Dyeing::Broken ? "zuridodur_change_fail3"_text
                                                      : "zuridodur_change_fail2"_text);
    tell(message, object(), "zuridodur_aru_select3");
  }

  // Each picture's index is its place or line on the page, so the order of the bound pictures has
  // to follow the page's.
  std::vector<Ref<Picture>> _crystals, _lines;
  std::vector<Ref<OpacityGroup>> _marks;
  Ref<ListScroll> _list;
  UIEvent<std::string> _about, _page;
  UIEvent<bool> _hasCrystal, _canTurn;
  int32 _chosen = kNone;
  ItemPick _pick;  // the chosen place's crystal
};

}  // namespace
}  // namespace morva
