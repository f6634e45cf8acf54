/*
 * Serves both saving and loading of named layouts; the Saves flag picks which buttons appear.
 * InitializeAsync must read the stored list before it can be drawn, and a failed read closes the
 * window. After that each button's task asks for consent and goes to _layouts through change(),
 * which also redraws. _chosen carries the picked row's number from the list to overwrite, load and
 * remove.
 */
#include "island/layout/window_island_object_save_and_load.h"

#include "engine/base/log.h"
#include "foundation/localized_text.h"
#include "foundation/setting.h"
#include "island/layout/layout_file.h"
#include "island/things/island_layout.h"
#include "state/master/item.h"
#include "ui/log/text_log.h"
#include "ui/operation_restrict.h"
#include "ui/own_files.h"
#include "ui/windows/ask.h"
#include "ui/windows/window_input_field.h"

namespace morva {

void WindowIslandObjectSaveAndLoad::SetTransmitData(const WindowTransmitData& data) {
  _title(data.Saves ? "island_obj_save_title"_text : "island_obj_load_title"_text);
  for (const auto& button : {_new, _overwrite}) button->object().setActive(data.Saves);
  for (const auto& button : {_load, _remove}) button->object().setActive(!data.Saves);
}

Task<bool> WindowIslandObjectSaveAndLoad::InitializeAsync() {
  try {
    // A false result still opens the window, since the mended list can be used. Only a throw
    // leaves a note, closes the window and returns false.
    if (!_layouts.read()) textLog().say(MSG_ERROR, "island_layouts_mended"_text);
  } catch (const std::exception&) {
    logException(std::current_exception(), "with the layouts that the player keeps");
    leaveNote("island_dialog_load_file_error"_text);
    Destory();
    co_return false;
  }
  show();
  co_return co_await UIHierarchyWindow::InitializeAsync();
}

bool WindowIslandObjectSaveAndLoad::change(const std::function<void()>& change) {
  const bool isDone = isStored(change, object(), "island_dialog_load_file_error"_text);
  // Redraws after a refusal too, so that rows and buttons match what _layouts holds now.
  show();
  return isDone;
}

void WindowIslandObjectSaveAndLoad::show() {
  using Row = std::pair<int32, SavedLayout>;
  const std::vector<Row> rows(_layouts.all().begin(), _layouts.all().end());
  _list->show(rows,
              {column([](const Row& row) { return FindIslandItemData(row.second.island)->name; }),
               column([this](const Row& row) { return row.first == _chosen; }),
               column([](const Row& row) { return row.second.title; })},
              [self = Ref(this)](const Row& row) {
                // The row's callback may run after the window has gone, hence the test before
                // anything is touched.
                if (!self) return;
                self->_chosen = row.first;
                self->show();
              });
  _emptyText(rows.empty() ? getRString("list_data_empty"_text) : "");
  // _chosen can name nothing: it starts at -1 and keeps its number after a removal. If layout 4 is
  // removed, _chosen stays 4, the lookup fails and the three buttons go dead.
  const bool isChosen = _layouts.all().contains(_chosen);
  for (const auto& button : {_overwrite, _load, _remove}) button->SetInteractable(isChosen);
}

Task<> WindowIslandObjectSaveAndLoad::saveNew() {
  const auto number = _layouts.freeNumber();
  // With no number free the task ends here, before any question is asked.
  if (!number ||
      !co_await agrees("island_dialog_save_obj"_text, object(), "island_obj_save_title"_text))
    co_return;
  const bool isJapanese = Setting::GetAppLanguage() == Setting::LANGUAGE_JAPAN;
  const auto title = co_await ask<WindowInputField>(
      {.Title = "island_obj_save_new"_text,
       .Message = "island_dialog_save_info"_text,
       .Placeholder = "island_dialog_save_info"_text,
       .EnterButtonText = "determined",
       .CancelButtonText = "cancel",
       .CharacterLimit = isJapanese ? 8 : 12,
       .CancelCallBackPattern = WindowInputField::eCancelCallBackStringPattern::StringNull},
      object());
  if (!title) co_return;
  // _chosen moves only once save() has returned. If that throws, the earlier choice stands;
  // otherwise the redraw in change() marks the new row.
  change([&] {
    _layouts.save(*number, *title);
    _chosen = *number;
  });
}

Task<> WindowIslandObjectSaveAndLoad::overwrite() {
  if (!co_await agrees("island_dialog_over_write_obj"_text, object(),
                       "island_obj_save_over_write"_text))
    co_return;
  // Number and title stay as they were; what stands on the island now replaces the stored layout.
  change([this] { _layouts.save(_chosen, _layouts.all().at(_chosen).title); });
}

Task<> WindowIslandObjectSaveAndLoad::remove() {
  if (!co_await agrees("island_dialog_delete"_text, object(), "delete")) co_return;
  change([this] { _layouts.remove(_chosen); });
}

/// The window stays until all stands.
Task<> WindowIslandObjectSaveAndLoad::load() {
  if (!co_await agrees("island_dialog_is_load"_text, object(), "island_obj_load_title"_text))
    co_return;
  std::optional<std::string> text;
  // The text lives outside the lambda because it is needed after change() returns. On false the
  // player has already heard why, so nothing more is said.
  if (!change([&] { text = _layouts.textOf(_chosen); })) co_return;
  const auto layout = text ? LayoutFile::read(*text) : std::nullopt;
  // Keeps two cases apart: no text means that the layout is gone, while text without a layout
  // means that it couldn't be read.
  const char* failure = !text     ? "island_dialog_load_file_not_exist_error"_text
                        : !layout ? "island_dialog_load_data_error"_text
                                  : nullptr;
  if (!failure) {
    // Input is blocked while the layout is applied and saved. The block ends with this scope,
    // before the closing message appears.
    const auto block = InputBlock::raise();
    failure = co_await applyLayout(*layout);
    // Saving is tried only after applying succeeded. If saving fails, the layout has been applied
    // all the same, and the message says that it is unstored.
    if (!failure && !co_await IslandLayout::saveAloud(whileAlive()))
      failure = "island_unstored"_text;
  }
  tell(failure ? failure : "island_dialog_load_end"_text, object(), "island_obj_load_title"_text);
}

}  // namespace morva
