/*
 * Runs the shortcut bar on the HUD: fills its slots from ShortCutManager or, while an island is
 * being edited, with building tools, and hands presses to the kind of the slot's content. Events
 * from the bag, skills, menus and options come in through listen(): some redraw single kinds of
 * slots, others load or arrange the whole bar. Each step hides or shows the bar and moves the rows
 * that a finger drags, so that columns beyond those set can be pulled into view.
 */
#include "hud/shortcuts/shortcut_icon_list.h"

#include "battle/targeting.h"
#include "bridge/connection.h"
#include "bridge/options.h"
#include "characters/player.h"
#include "characters/send_emotion.h"
#include "engine/base/clock.h"
#include "engine/input/input.h"
#include "engine/object/existing.h"
#include "features/phrase/fixed_phrases.h"
#include "hud/menu_list_display.h"
#include "hud/shortcuts/shortcut_manager.h"
#include "hud/shortcuts/slot_kind.h"
#include "script/quest/quest_manager.h"
#include "skills/rules/book.h"
#include "state/news.h"
#include "ui/menu_creater.h"
#include "ui/ui_hierarchy_manager.h"

namespace morva {
namespace {

constexpr int kColumns = ShortCutManager::USUALLY_COLUMN_MAX, kRows = 3, kInPair = 2;
constexpr float kCell = 160;  // units of the canvas, for icons of the usual size

/// Two columns of what builds an island, by their places.
constexpr std::pair<size_t, int32> kBuilding[] = {{0, 1},  {1, 15},  {5, 4},
                                                  {6, 16}, {10, 12}, {11, 17}};

bool buildsIsland() {
  return NativeConnection::islandScene() == NativeConnection::ISLAND_SCENE_EDIT;
}

void moveTo(UIRect& row, float x) { row.setPosition({x, row.position().y}); }

}  // namespace

void ShortCutIconList::onCreate() {
  Singleton::onCreate();
  _slots = makeSlots(_original, _places, bind(this, &ShortCutIconList::press));
  load();
  listen();
  // Looks the bar up at each call and holds no pointer to it, so that without a bar or a selected
  // slot the answer is simply none.
  selectedShortcut() = []() -> std::optional<ShortCutSaveDataUnit> {
    const auto bar = existing<ShortCutIconList>();
    const auto slot = bar ? bar->GetSelectedShortCutUnit() : nullptr;
    return slot ? std::optional(slot->content()) : std::nullopt;
  };
}

void ShortCutIconList::onDestroy() { selectedShortcut() = {}; }

void ShortCutIconList::listen() {
  const auto changed = [this](auto& news, std::initializer_list<uint8> types) {
    // The types are copied into a vector, because the list's own storage is gone by the time the
    // event comes.
    news.add(_listening, [this, types = std::vector(types)](auto...) {
      for (uint8 type : types) refresh({type});
    });
  };
  // What doesn't exist yet when the bar is created is passed over, and nothing here tries again
  // later.
  if (auto player = Player::Instance())
    changed(player->getAvatar().EndEmotionAction, {TYPE_EMOTION});
  changed(SendEmotionAction(), {TYPE_EMOTION});
  changed(onChange(CHANGE_FLAG::ITEM), {TYPE_ITEM_HEAL, TYPE_ITEM_USE, TYPE_ITEM_EQUIP});
  changed(onChange(CHANGE_FLAG::EQUIP), {TYPE_ITEM_EQUIP});
  changed(onChange(RECIEVED::DATA_FROM_SERVER_TRANSFORM_ITEM_LIST), {TYPE_TRANS});
  if (auto book = existing<SkillManager::Keeper>())
    changed(book->CheckChangeFlagActionSkill, {TYPE_SKILL, TYPE_TEMPSKILL});
  if (auto phrases = existing<FixedPhrases>()) changed(phrases->changed, {TYPE_FIXED_PHRASE});

  // Menus can change options such as the icon scale, so the bar is laid out afresh, and rows that
  // were pulled open go back.
  const auto close = [this](auto...) {
    refresh({TYPE_SYSTEM});  // some are options too
    arrange(), closeRows();
  };
  if (auto list = existing<MenuListDisplay>())
    list->OnChangedMenuActiveAction.add(_listening, close);
  if (auto menus = existing<UIHierarchyManager>()) {
    menus->OnChangedScriptManagerExeFlagAction.add(_listening, [this, close](bool) {
      close();
      // Kept for isForTalk(): where the last press was and when the script's state changed.
      _talk = {input().lastPress(), clock().frameTime()};
    });
    menus->OnChangedMenuHierarchyCountAction.add(_listening, close);
  }

  auto shortcuts = ShortCutManager::Instance();
  // A turned page or new content needs the slots filled again; a new number of columns or pairs
  // needs only the layout below.
  for (auto* news :
       {&shortcuts->OnChangedUsuallyShortCutPageAction, &shortcuts->OnUpdateShortCutAction})
    news->add(_listening, [this] { load(); });
  for (auto* news : {&shortcuts->OnChangedUsuallyShortCutLineAction,
                     &shortcuts->OnChangedExpansionShortCutLineAction})
    news->add(_listening, close);
}

Ref<ShortCutUnit> ShortCutIconList::GetSelectedShortCutUnit() const {
  const auto found = std::ranges::find_if(_slots, [](auto& slot) { return slot->isSelected(); });
  return found == _slots.end() ? nullptr : *found;
}

void ShortCutIconList::refresh(std::initializer_list<uint8> types) {
  for (auto& slot : _slots)
    if (std::ranges::find(types, slot->content().Type) != types.end()) slot->refresh();
}

void ShortCutIconList::load() {
  const auto shortcuts = ShortCutManager::Instance();
  // While tools are shown the player's shortcuts stay untouched in the manager, to be read again
  // by a later load().
  for (size_t place = 0; place < _slots.size(); ++place)
    if (!buildsIsland()) _slots[place]->hold(shortcuts->at(int32(place)));
  if (buildsIsland())
    for (const auto [place, tool] : kBuilding) _slots[place]->hold({TYPE_ISLAND_TOOL, tool, 0});
  arrange();
}

/// In a row nothing shows left of its first shortcut, but for one place to drag it by.
void ShortCutIconList::arrange() {
  const auto shortcuts = ShortCutManager::Instance();
  const int32 columns = buildsIsland() ? 2 : shortcuts->UsuallyShortCutLine(),
              pairs = shortcuts->ExpansionShortCutLine();
  const float scale = options().ShortCutIconScale;
  for (const auto& group : {Ref<SceneObject>(_columns->object()), _places.back()})
    group->setLocalScale({scale, scale, scale});
  // With 3 of 5 columns at scale 1 the block moves by 320, the width of the two that are not set.
  // A row pulled open moves back by as much.
  moveTo(*_columns, kCell * scale * float(kColumns - columns));
  // One iterator runs through all that follows, so _slots must list the 15 of the rows, then 4 of
  // the pairs, then the automatic one.
  auto slot = _slots.begin();
  for (int row = 0; row < kRows; ++row) {
    bool hasBegun = false;
    for (int column = 0; column < kColumns; ++column, ++slot) {
      // With 3 columns, a row filled from its second slot shows from there on, and an empty row
      // shows from its third. Once begun, later slots show even when empty.
      hasBegun |= !(*slot)->isEmpty() || column >= columns - 1;
      (*slot)->show(hasBegun);
    }
  }
  for (int32 pair = 0; pair < ShortCutManager::EXPANSION_COLUMN_MAX; ++pair)
    for (int i = 0; i < kInPair; ++i, ++slot) (*slot)->show(pair < pairs && !(*slot)->isEmpty());
  // The iterator now stands at the twentieth slot, the automatic one.
  constexpr int32 kHidden = 2;
  (*slot)->show(!(*slot)->isEmpty() && !buildsIsland() && !isTutorialMenuMode() &&
                options().AutoItemUseActiveType != kHidden);
}

float ShortCutIconList::height() {
  // At scale 1 this is 8 + 160 * 3 = 488.
  constexpr float kBelow = 8;
  return kBelow + kCell * kRows * options().ShortCutIconScale;
}

/// Slots come up where a talk's pages were turned: whoever taps on doesn't mean them yet.
bool ShortCutIconList::isForTalk(const ShortCutUnit& pressed) const {
  // If the talk changed at 10.0 s, a press at 10.3 on the slot under the last tap is dropped,
  // while one at 10.6, or on a slot elsewhere, counts.
  constexpr double kToSee = .5;
  return clock().frameTime() - _talk.end <= kToSee && rectOf(pressed).contains(_talk.lastPress);
}

void ShortCutIconList::press(ShortCutUnit& pressed) {
  if (isForTalk(pressed)) return;
  // Selected before the action runs, so that selectedShortcut() already gives this slot to
  // whatever the action calls.
  for (auto& slot : _slots) slot->select(slot.get() == &pressed);
  const auto content = pressed.content();  // a page that turns gives the slot another one
  slotKind(content.Type)->press(content);
  refresh({TYPE_SYSTEM});  // some are switches
}

// Dragging rows

/// Where a row stands when all its columns are to be seen. Tools have no others.
float ShortCutIconList::openPlace() const {
  if (buildsIsland()) return 0;
  // For 3 columns this is -320. The scale is left out because rows move in the units of _columns,
  // which is scaled itself.
  return -kCell * float(kColumns - ShortCutManager::Instance()->UsuallyShortCutLine());
}

void ShortCutIconList::onStep() {
  sibling<OpacityGroup>()->show(!isMenuListOpen() && !MenuCreater::IsLoaded());
  for (size_t row = 0; row < _rows.size(); ++row) slide(row);
}

void ShortCutIconList::slide(size_t index) {
  constexpr float kLeast = 80, kSeconds = .2f;
  auto& [moved, isOpen, settling] = _drags[index];
  auto& finger = *_rows[index];
  // A distance left over without a finger means that the drag has just ended; with none the row is
  // at rest or settling.
  if (!finger.IsDragging && moved == 0) return;
  auto& row = rectOf(finger);
  const float open = openPlace();
  if (finger.IsDragging) {
    moved = _columns->toLocal(finger.DragCurrentPosition).x -
            _columns->toLocal(finger.DragStartPosition).x;
    // Starts from where the row stood, open or shut, and stays between fully open and 0 however
    // far the finger goes.
    return moveTo(row, std::clamp((isOpen ? open : 0) + moved, open, 0.f));
  }
  // Below 80 the row falls back to its former state: -100 opens it, +50 on an open row leaves it
  // open. Opening one shuts the others.
  if (std::abs(moved) >= kLeast) {
    isOpen = moved < 0;
    for (size_t other = 0; isOpen && other < _rows.size(); ++other)
      if (other != index) close(other);
  }
  // Otherwise the next step would take this for another release.
  moved = 0;
  const float from = row.position().x, to = isOpen ? open : 0;
  settling = tween(kSeconds, [row = Ref<UIRect>(&row), from, to](float part) {
               moveTo(*row, std::lerp(from, to, part));
             }).of(finger.object());
}

void ShortCutIconList::close(size_t row) {
  // A row still settling would go on moving after it was set to 0.
  if (auto& settling = _drags[row].settling) settling->stop();
  _drags[row] = {};
  moveTo(rectOf(*_rows[row]), 0);
}

void ShortCutIconList::closeRows() {
  for (size_t row = 0; row < _rows.size(); ++row) close(row);
}

}  // namespace morva
