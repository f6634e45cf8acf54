/*
 * Shows a script's rows in a box and leaves the player's answer in selectIndex, where whoever
 * opened it looks. begin() empties the list and picks the mode, then addLine() redraws it with
 * each new row. When rows can be picked, a tap answers at once, while the pad moves a cursor that
 * the button confirms.
 */
#include "script/ui/scroll_dialog.h"

#include "characters/player.h"
#include "engine/base/clock.h"
#include "engine/object/scene.h"
#include "hud/menu_game_main.h"
#include "ui/ui_resources_loader.h"
#include "world/surroundings.h"

namespace morva {
namespace {

constexpr size_t kRowsInSight = 5;
constexpr float kRowHeight = 100, kFrame = 48;

/// Brings the scripts' list into the field.
class ScriptList : public Component {
  void onCreate() override { UIResourcesLoader::create("UI_ScrollDialog")->setParent(&object()); }
  MEMBERS(ScriptList, Component)
};
const auto placedScriptList = inScenes<ScriptList>("Game");

void lendPad(bool isLent) {
  if (auto hud = findAny<MenuGameMain>()) hud->lendPad(isLent);
}

}  // namespace

void ScrollDialog::Init() {
  selectIndex = _cursor = -1;
  _rows.clear();
  _next->object().setActive(false);
  _box->object().setActive(false);
  lendPad(false);
}

void ScrollDialog::begin(bool isToRead) {
  selectIndex = -1;
  _rows.clear();
  _isToRead = isToRead;
  _box->object().setActive(true);
  _next->object().setActive(isToRead);
  lendPad(!isToRead);
}

void ScrollDialog::addLine(std::string_view text) {
  // One leading "@" is dropped, so "@@a" shows as "@a".
  _rows.emplace_back(text.starts_with('@') ? text.substr(1) : text);
  showRows();
}

void ScrollDialog::showRows() {
  const auto colorOf = [this](const std::string&, int32 row) {
    return row == _cursor ? Color{0, 1, 1} : row == _attention ? Color{1, 0, 0} : Color{1, 1, 1};
  };
  // Three rows make 3 * 100 + 48 = 348; from five on it stays at 548 and the rest scrolls.
  const float rows = kRowHeight * float(std::min(_rows.size(), kRowsInSight));
  _box->setSize({_box->size().x, rows + kFrame});
  _list->show(_rows, {column(std::identity()), column(colorOf)},
              [this](const std::string&, ListChoice choice) {
                if (!_isToRead) selectIndex = choice.row;
              });
}

void ScrollDialog::SetScrollTop() { _list->toStart(); }

void ScrollDialog::setAttentionIndex(int32 index) {
  _attention = index;
  if (!_rows.empty()) showRows();
}

void ScrollDialog::onStep() {
  constexpr float kPause = .4f;
  if (_isToRead || _rows.empty() || !surroundings().isScriptRunning()) return;
  const auto player = Player::Instance();
  const float pad = player ? player->walk.touchInput.y : 0;
  if (pad == 0) {
    // Letting go ends the pause, so the next push moves at once; a pad that is held moves on after
    // each .4 seconds.
    _wait = 0;
  } else if (_wait > 0) {
    _wait -= clock().frameSeconds();
  } else {
    moveCursor(pad > 0);
    _wait = kPause;
  }
}

/// The first push only shows the cursor.
void ScrollDialog::moveCursor(bool up) {
  // onStep() lets no empty list through, else the remainder below would divide by zero. Up from
  // row 0 of 4 gives (0 + 3) % 4 = 3, the last.
  const auto count = int32(_rows.size());
  if (_cursor < 0)
    _cursor = 0;
  else
    _cursor = (_cursor + (up ? count - 1 : 1)) % count;
  _next->object().setActive(true);
  showRows();
  _list->toRow(_cursor);
}

}  // namespace morva
