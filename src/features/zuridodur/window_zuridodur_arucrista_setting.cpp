/*
 * Lets the player act on one place of the board: attach, extract, destroy or change a crystal.
 * SetTransmitData() has to come first, since the actions read the crystal, the place and the
 * callback from _data. An action that needs an item gets it from choose(), then passes a Wish to
 * confirm(), which asks, closes the window and hands the wish to the callback. Nothing is sent to
 * the server from here.
 */
#include "features/zuridodur/window_zuridodur_arucrista_setting.h"

#include "foundation/localized_text.h"
#include "state/bag.h"
#include "state/customer.h"
#include "state/zuridodur.h"
#include "ui/items/window_item_list_select.h"
#include "ui/windows/ask.h"

namespace morva {
namespace {

/// What a tool does beside its work, and to which colour it turns a crystal.
struct CrystalTool {
  int32 item;
  std::initializer_list<const char*> warnings = {};
  int8 color = CRYSTAL_NONE;
};
const CrystalTool kExtractors[] = {
    {8011, {"zuridodur_extract_empty1"_text, "zuridodur_extract_empty2"_text}}, {8012}};
const CrystalTool kDyes[] = {
    {8018,
     {"zuridodur_change_colorless1"_text, "zuridodur_change_colorless2"_text,
      "zuridodur_change_colorless3"_text}},
    {.item = 8019, .color = CRYSTAL_RED},
    {.item = 8020, .color = CRYSTAL_BLUE},
    {.item = 8021, .color = CRYSTAL_GREEN}};

// The stacks in the bag whose id is among the tools, in the order of the bag. Callers look the
// chosen item up in the same table afterwards, and this filter is why that search finds an entry.
std::vector<ItemRef> held(std::span<const CrystalTool> tools) {
  std::vector<ItemRef> items;
  for (const auto& item : customer().part<ItemBag>().itemBag())
    if (std::ranges::count(tools, item->id, &CrystalTool::item)) items.push_back(item);
  return items;
}

// Builds the question for a tool: its warnings, one to a line, then the crystal it is used on,
// then the tool with the number held.
std::string useOf(const CrystalTool& tool, const char* target, const Item& crystal,
                  const Item& item) {
  std::string lines;
  for (const char* warning : tool.warnings) lines += getRString(warning) + "\n";
  return lines + getRString(target) + crystal.getDrawName() + "\n" +
         getRString("format_extract_crysta", item.getDrawName(), item.getHaveNum());
}

}  // namespace

void WindowZuridodurArucristaSetting::SetTransmitData(const WindowTransmitData& data) {
  _data = data;
  _hasCrystal(bool(data.Item));
}

Task<ItemRef> WindowZuridodurArucristaSetting::choose(const char* title, const char* nothing,
                                                      std::vector<ItemRef> items) {
  return ask<WindowItemListSelect>({.TitleText = title,
                                    .ListElementEmptyText = nothing,
                                    .ItemList = std::move(items),
                                    .UseDispStackText = true},
                                   object());
}

/// Then it is gone: what it was asked for shows windows of its own.
Task<> WindowZuridodurArucristaSetting::confirm(const char* title, std::string message, Wish wish) {
  if (!co_await agrees(std::move(message), object(), title)) co_return;
  // The callback is copied out first because _data belongs to the window that the next line
  // destroys. After that line no member may be touched; the wish is a parameter and lives on in
  // the coroutine. If the player declines, the window stays open.
  const auto answer = _data.CallBack;
  Destory();
  answer(std::move(wish));
}

/// No page holds two of a kind.
Task<> WindowZuridodurArucristaSetting::attach() {
  const auto crystals = customer().part<ItemBag>().getItemData(ItemDB::TYPE_ALCRYSTAL);
  // A copy, so the comparison uses the page as it was when the action began, even if the state
  // changes while the player chooses.
  const auto page = customer().part<Zuridodur>().page().arucrista;
  // Asks again after each unsuitable crystal, until one can be attached.
  for (;;) {
    const auto crystal = co_await choose("zuridodur_aru_attach_select"_text,
                                         "zuridodur_arucrista_none"_text, crystals);
    bool isElsewhere = false;
    for (size_t place = 0; place < page.size(); ++place)
      if (int32(place) != _data.SelectIndex) isElsewhere |= page[place].itemid == crystal->id;
    if (!crystal->isSeal() && !isElsewhere)
      co_return co_await confirm("zuridodur_aru_attach_select"_text,
                                 getRString("zuridodur_aru_attach"_text), {Equip, crystal});
    co_await tell(
        crystal->isSeal() ? "zuridodur_aru_attach_seal"_text : "zuridodur_aru_error_same"_text,
        object());
  }
}

// Needs a crystal in the place, since _data.Item is dereferenced for the question; change() needs
// the same.
Task<> WindowZuridodurArucristaSetting::extract() {
  const auto item =
      co_await choose("zuridodur_extract_select"_text, "crysta_noextract"_text, held(kExtractors));
  const auto* tool = std::ranges::find(kExtractors, item->id, &CrystalTool::item);
  co_await confirm("zuridodur_aru_select1"_text,
                   useOf(*tool, "extract_target"_text, *_data.Item, *item), {Extract, item});
}

Task<> WindowZuridodurArucristaSetting::destroy() {
  // Hands on the task of confirm() without being a coroutine itself. The wish carries no item, as
  // no tool is used.
  return confirm("zuridodur_aru_select2"_text,
                 getRString("zuridodur_aru_destroy"_text) + "\n" + getRString("are_you_ok"),
                 {Destroy, nullptr});
}

Task<> WindowZuridodurArucristaSetting::change() {
  const auto item = co_await choose("zuridodur_change_select"_text,
                                    "zuridodur_aru_change_error"_text, held(kDyes));
  const auto* dye = std::ranges::find(kDyes, item->id, &CrystalTool::item);
  // The crystal's colour is read from `attack`. A dye without a colour, 8018, skips the
  // comparison; 8019 on a crystal that is already red ends here, before any question.
  if (dye->color && dye->color == _data.Item->attack) {
    tell("zuridodur_change_same_color"_text, object(), "zuridodur_aru_select3"_text);
    co_return;
  }
  co_await confirm("zuridodur_aru_select3"_text,
                   useOf(*dye, "zuridodur_change_target"_text, *_data.Item, *item), {Change, item});
}

}  // namespace morva
