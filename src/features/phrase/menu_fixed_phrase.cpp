// The player's phrases: to say them, and to write them.
#include "features/phrase/fixed_phrases.h"
#include "features/phrase/window_phrase_edit.h"
#include "foundation/game_colors.h"
#include "foundation/localized_text.h"
#include "ui/list/list_scroll.h"
#include "ui/menu_rows.h"
#include "ui/own_files.h"
#include "ui/ui_hierarchy_menu.h"
#include "ui/windows/ask.h"

namespace morva {
namespace {

Color colorOf(const std::string& text) {
  return Color::argb(text.empty() ? COLOR_GRAY : COLOR_WHITE);
}

class MenuFixedPhrase : public UIHierarchyMenu {
 public:
  Task<bool> InitializeAsync() override {
    // Read before the listener is added, so its changed call passes this menu by and the refresh
    // below fills the list.
    phrases().ReadFile();
    phrases().changed.add(_listening, bind(this, &MenuFixedPhrase::refresh));
    refresh();
    return UIHierarchyMenu::InitializeAsync();
  }

  void speak() { phrases().UseFixedPhrase(_chosen); }
  void copy() {
    _copied = _chosen;
    showChosen();
  }
  void paste() {
    // The copy is spent by pasting: _copied is kNone before store runs, and the refresh that
    // follows turns pasting off. With nothing copied, find(-1) gives null and nothing is stored.
    if (const auto* phrase = phrases().find(std::exchange(_copied, kNone))) store(*phrase);
  }

  Task<> edit() {
    _copied = kNone;
    showChosen();
    // The dereference needs a chosen row; _canEdit is true only then. Cancelling brings back
    // nothing, and the old phrase stays.
    const auto edited = co_await ask<WindowPhraseEdit>({*phrases().find(_chosen)}, object());
    if (edited) store(*edited);
  }

  Task<> erase() {
    // An empty phrase gets no line when the file is written, so storing one is what deletes it.
    if (co_await agrees("recvmes_really_delete", object(), "delete")) store({});
  }

  MEMBERS(MenuFixedPhrase, UIHierarchyMenu, _list, _text, _canSpeak, _canEdit, _canCopy, _canPaste,
          speak, edit, copy, paste, erase)

 private:
  static constexpr int32 kNone = -1;
  static FixedPhrases& phrases() { return *FixedPhrases::Instance(); }

  void store(const FixedPhrase& phrase) {
    // set throws when the file can't be written, so it goes in as a call for isStored to run. Once
    // it succeeds, its changed brings refresh.
    isStored([&] { phrases().set(_chosen, phrase); }, object());
  }

  void refresh() {
    // Rows count from 0, shown numbers from 1.
    const auto number = [](const FixedPhrase&, int32 row) { return row + 1; };
    _list->show(phrases().all(),
                {column(&FixedPhrase::shortTitle),
                 column([this](const FixedPhrase&, int32 row) { return row == _chosen; }),
                 column(number), column(&FixedPhrase::shortText),
                 column([](const FixedPhrase& one) { return colorOf(one.title); }),
                 column([](const FixedPhrase& one) { return colorOf(one.text); })},
                [this](const FixedPhrase&, ListChoice choice) {
                  _chosen = choice.row;
                  showChosen();
                });
    showChosen();
  }

  void showChosen() {
    const auto* phrase = phrases().find(_chosen);
    const bool isWritten = phrase && !phrase->isEmpty();
    _text(phrase ? phrase->text : "");
    _canSpeak(isWritten && !phrases().IsFixedPhraseWaiting());
    _canEdit(phrase);
    _canCopy(isWritten);
    // The order matters: with kNone, find would give null and the dereference would fail.
    _canPaste(phrase && _copied != kNone && !phrases().find(_copied)->isEmpty());
  }

  Ref<ListScroll> _list;
  UIEvent<std::string> _text;
  UIEvent<bool> _canSpeak, _canEdit, _canCopy, _canPaste;
  int32 _chosen = kNone, _copied = kNone;
};

const auto inMenus = menuRows({{18, COMMUNITY_LIST, "fixed_phrase"_text, "UI_Menu_FixedPhrase"}});

}  // namespace
}  // namespace morva
