/*
 * Makes relic crystals out of elements and memories: the player picks a kind, a recipe, an element
 * and sometimes the result, and the window compares the needs with the bag. Each of these choices
 * ends in showRecipe(), which sets _isEnough, and make() later goes by that flag instead of
 * counting again. materials() is the one source for what is needed, used for the display, the
 * question and the request for materials alike. create() checks the choice and starts make(),
 * which asks the player, sends the wish and reports the answer.
 */
#include "features/relic/window_generate_relic_crysta.h"

#include "engine/base/at_end.h"
#include "engine/base/clock.h"
#include "features/production/crafts.h"
#include "foundation/localized_text.h"
#include "net/requests/chat.h"
#include "net/requests/relic.h"
#include "script/ui/script_window.h"
#include "state/bag.h"
#include "state/chat_log.h"
#include "state/customer.h"
#include "state/game_master.h"
#include "state/news.h"
#include "ui/awaited.h"
#include "ui/items/window_item_list_yes_no_select.h"
#include "ui/list/requirements.h"
#include "ui/log/text_log.h"
#include "ui/windows/ask.h"
#include "ui/windows/window_confirm.h"

namespace morva {
namespace {

// Indexed by the kind, so the order must be that of CrystalRecipeKind. Zero memories means that
// none are asked for.
struct KindWords {
  const char *title, *question;
  int32 elements, memories;  // what one takes
  Settled<GenerateRelicCrystaPacketRes> request;
} constexpr kMakings[] = {
    {"common"_text, "relic_crysta_confirm_title_common"_text, 10, 1, PI_GenerateRelicCrystaNormal},
    {"named"_text, "relic_crysta_confirm_title_named"_text, 30, 10, PI_GenerateRelicCrystaSelect},
    {"faded_memory"_text, "relic_crysta_confirm_title_faded_memory"_text, 40, 0,
     PI_GenerateRelicCrystaFaded},
};
// Take the place of the kind's own numbers when the player picks the result: 20 elements and 3
// memories where a common crystal otherwise takes 10 and 1.
constexpr int32 kChosenElements = 20, kChosenMemories = 3;

constexpr const char* kElements[kCrystalElements] = {
    "crysta_element_memory"_text, "crysta_element_fire"_text,  "crysta_element_water"_text,
    "crysta_element_wind"_text,   "crysta_element_earth"_text, "crysta_element_shine"_text,
    "crysta_element_dark"_text};

// The number comes from a script and later indexes kMakings unchecked, so one out of range is
// brought to the nearest kind.
WindowGenerateRelicCrysta::WindowTransmitData wishedKind(const ScriptWish& wish) {
  return {.Kind = std::clamp<int32>(wish.number, COMMON_CRYSTAL, FADED_MEMORY)};
}
const auto jewellers =
    scriptWindow<WindowGenerateRelicCrysta, wishedKind>(TYPE_GENERATE_RELIC_CRYSTA);

// A negative result turns into a huge place, so anything outside the table reads as a plain
// failure.
const char* resultText(const GenerateRelicCrystaPacketRes& answer) {
  constexpr const char* kResults[] = {"generate_success"_text, "generate_failure"_text,
                                      "generate_failure_not_enough_material"_text,
                                      "generate_failure_excess_item"_text};
  const auto place = size_t(answer.result);
  return place < std::size(kResults) ? kResults[place] : "generate_failure"_text;
}
// Says nothing unless the making succeeded, so callers can pass on every answer.
void logItem(const GenerateRelicCrystaPacketRes& answer) {
  if (answer.result != GenerateRelicCrystaPacketRes::SUCCESS) return;
  if (const auto item = MakeItemFromItemPacket(answer.item))
    textLog().say(MSG_ITEM, "format_native_get"_text, "<" + item->getNameMarka() + ">");
}
/// For who has given up.
void logMaking(const GenerateRelicCrystaPacketRes& answer) {
  const bool isMade = answer.result == GenerateRelicCrystaPacketRes::SUCCESS;
  textLog().say(isMade ? MSG_INFO : MSG_ERROR, resultText(answer));
  logItem(answer);
}

}  // namespace

// The listener lets the amounts follow the bag while the window is open. The kind is selected
// last, when the rest is in place.
void WindowGenerateRelicCrysta::SetTransmitData(const WindowTransmitData& data) {
  _answer = data.CallBack;
  _forMasters(isGameMaster());
  onChange(CHANGE_FLAG::ITEM).add(_listening, bind(this, &WindowGenerateRelicCrysta::showRecipe));
  _kinds->OnButton_Select(data.Kind);
}

// The row starts over because it counts in the recipes of the former kind. Selecting mode 0 comes
// last: chooseMode() clears _isSelecting, which would otherwise carry its numbers over to the new
// kind, and draws the recipe.
void WindowGenerateRelicCrysta::chooseKind(ButtonExpansionGroup::ButtonData kind) {
  _known = crystalRecipes(CrystalRecipeKind(kind.index));
  _row = 0;
  _title(kMakings[kind.index].title);
  _hasModes(kind.index == COMMON_CRYSTAL);
  _recipes->toStart();
  showRecipes();
  _isListOpen = false;
  showElements();
  _modes->OnButton_Select(0);
}

// Mode 1 means something for common crystals only. The result goes back to the first, which is
// also the one sent when the player can't pick.
void WindowGenerateRelicCrysta::chooseMode(ButtonExpansionGroup::ButtonData mode) {
  _isSelecting = _known.kind == COMMON_CRYSTAL && mode.index == 1;
  _result = 0;
  showRecipe();
}

void WindowGenerateRelicCrysta::showRecipes() {
  _recipes->show(_known.rows,
                 {column([](const std::string& name) { return name; }),
                  column([this](auto&, int32 row) { return row == _row; })},
                 [this](auto&, ListChoice choice) {
                   _row = choice.row;
                   showRecipe();
                 });
}

// ---- Elements

void WindowGenerateRelicCrysta::toggleElements() {
  _isListOpen = !_isListOpen;
  showElements();
}

/// A second tap on an element has it count.
void WindowGenerateRelicCrysta::showElements() {
  // List and recipes take turns in the same window. While the list is open, the label offers to
  // cancel instead of naming the element.
  _areElementsShown(_isListOpen);
  _areRecipesShown(!_isListOpen);
  _element(_isListOpen ? "cancel"_text : kElements[_markedElement]);
  _elements->show(kElements,
                  {column([](const char* name) { return name; }),
                   column([this](auto&, int32 row) { return row == _markedElement; })},
                  [this](auto&, ListChoice choice) {
                    // The first tap only moves the mark; the second finds the same row, draws the
                    // recipe with that element and closes the list.
                    if (std::exchange(_markedElement, choice.row) != choice.row) return;
                    showRecipe();
                    toggleElements();
                  });
}

// ---- The recipe

std::vector<WindowGenerateRelicCrysta::Material> WindowGenerateRelicCrysta::materials() const {
  // The element comes first, then the memory if the kind takes one: a named crystal needs 30 and
  // 10, a faded memory 40 and nothing more. Without a recipe the list is empty.
  const auto* chosen = recipe();
  if (!chosen) return {};
  const auto& kind = kMakings[_known.kind];
  std::vector<Material> all{{chosen->element, _isSelecting ? kChosenElements : kind.elements}};
  if (kind.memories)
    all.push_back({chosen->memory, _isSelecting ? kChosenMemories : kind.memories});
  return all;
}

void WindowGenerateRelicCrysta::showRecipe() {
  // From here on the marked element is the one that counts. It has to be set before recipe() is
  // asked.
  _shownElement = _markedElement;
  const auto* chosen = recipe();
  std::vector<Requirement> needs;
  for (const auto& [item, count] : materials()) {
    int32 held = 0;
    // One material can lie in several stacks: 6 and 5 make 11, shown as 11/10 and met.
    for (const auto& one : materialsInBag(item)) held += one->getHaveNum();
    needs.push_back({.name = Item(GetItemData(item)).getDrawName(),
                     .amount = fmt::format("{}/{}", held, count),
                     .isMet = held >= count});
  }
  showRequirements(*_needs, needs);
  // all_of is true for an empty list, so without the test for a recipe having none would count as
  // enough.
  _isEnough = chosen && std::ranges::all_of(needs, &Requirement::isMet);
  // Only the color changes. The button can still be pressed, and make() then tells what is
  // missing.
  _create->SetTextColor(_isEnough ? Color{} : Color::argb(0x88888888));

  const auto results = chosen ? chosen->results : std::vector<int32>();
  _resultTitle(_isSelecting                   ? "generate_select_info"_text
               : _known.kind == NAMED_CRYSTAL ? "generate_named_info"_text
                                              : "generate_normal_info"_text);
  _results->show(results,
                 {column([](int32 item) { return GetItemData(item)->name; }),
                  column([this](auto&, int32 row) { return _isSelecting && row == _result; })},
                 [this](int32, ListChoice choice) {
                   // Outside selecting, a tap is ignored and _result stays at the first.
                   if (_isSelecting) _result = choice.row;
                 });
}

/// The button glows while it waits to be pressed.
void WindowGenerateRelicCrysta::onStep() {
  // The sine runs a quarter wave per second: dark at 0, .35 at one second, dark again at two. The
  // absolute value makes the next wave rise as well.
  constexpr double kSeconds = 1;  // until it is brightest
  constexpr float kBrightest = .35f;
  const auto light = float(std::abs(std::sin(clock().frameTime() / kSeconds * kPi / 2)));
  _glow(_isEnough && !_isBusy ? light * kBrightest : 0);
}

void WindowGenerateRelicCrysta::create() {
  const auto* chosen = recipe();
  // The picked result may lie beyond the end when another recipe has fewer; then nothing is made.
  if (!_isBusy && chosen && size_t(_result) < chosen->results.size()) make(*chosen);
}

// The recipe is taken by value, because _known can be replaced while this waits for the player or
// the server.
Task<> WindowGenerateRelicCrysta::make(CrystalRecipe recipe) {
  constexpr int32 kSecret = 8039;  // nobody is told what becomes of it
  _isBusy = true;
  const AtEnd free([this] { _isBusy = false; });
  const auto& kind = kMakings[_known.kind];
  const auto& [mission, element, memory, results] = recipe;
  const int32 result = results[size_t(_result)];
  if (!_isEnough) co_return tell({Answer::FAILURE_NOT_ENOUGH_MATERIAL});
  // A common crystal whose result isn't picked, and a faded memory of that one element, show a
  // question mark instead of a name.
  const bool isSecret = (_known.kind == COMMON_CRYSTAL && !_isSelecting) ||
                        (_known.kind == FADED_MEMORY && element == kSecret);
  const auto target =
      isSecret ? getRString("question_mark"_text) : Item(GetItemData(result)).getDrawName();
  std::vector<ItemRef> items;
  for (const auto& [item, count] : materials())
    items.push_back(std::make_shared<Item>(GetItemData(item), count));
  // If this kind's last request is still unanswered, the test ends here: no question appears and
  // nothing is sent twice.
  if (isStillAsked(kind.request.answer) ||
      !co_await ask<WindowItemListYesNoSelect>(
          {.WindowTitleText = kind.question,
           .WindowMessageText = getRString("relic_crysta_confirm_generate"_text, target),
           .WindowYesButtonText = "determined"_text,
           .WindowNoButtonText = "cancel"_text,
           .ItemList = std::move(items),
           .DispItemUnitText = false,
           .DispItemIdAllSlotNumText = true},
          object()))
    co_return;

  // A faded memory sends no more than its element and result. The other kinds add mission, memory
  // and whether the result was picked.
  GenerateRelicCrystaPacket wish{.elementID = element, .generateRelicCrystaID = result};
  if (_known.kind != FADED_MEMORY) {
    wish.missionID = mission;
    wish.memoryID = _known.kind == COMMON_CRYSTAL ? element : memory;  // as servers expect it
    wish.type = _isSelecting;
  }
  // An answer in time is told in a window. A late one goes to logMaking(), which is a free
  // function and needs nothing of this window.
  const auto answer = co_await answeredInTime(
      RequestRelicCrysta(kind.request, wish, whileAlive()).tellsIfLate(logMaking));
  if (answer) tell(**answer);
}

void WindowGenerateRelicCrysta::tell(const Answer& answer) {
  logItem(answer);
  ask<WindowConfirm>({.MessageText = resultText(answer), .ButtonText = "OK"}, object());
}

void WindowGenerateRelicCrysta::getMaterials() {
  // Asks for the full count of each material, whatever is already in the bag.
  for (const auto& [item, count] : materials()) SendGetItem(item, count);
}

void WindowGenerateRelicCrysta::close() {
  // Copied first, since _answer belongs to the window that is being destroyed and the call comes
  // after that.
  const auto answer = _answer;
  Destory();
  if (answer) answer(0);
}

}  // namespace morva
