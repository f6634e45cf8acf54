/*
 * Shows the fallen player's menu one page at a time and turns a press into a number. The buttons
 * and the back key write it to _chosen, show() clears that for each new page, and choose() waits
 * frame by frame until it is set.
 */
#include "battle/dead_menu_ui.h"

#include "engine/task/waits.h"
#include "ui/ui_surroundings.h"

namespace morva {

void DeadMenuUI::onCreate() {
  // Both sets give the same number for the same place, whichever of the two is visible.
  for (const auto& all : {_buttons, _refusals})
    for (size_t i = 0; i < all.size(); ++i)
      all[i]->SetSelectedEvent([this, i] { _chosen = int32(i); });
  _chat->object().setActive(bool(uiSurroundings().openChatKeyboard));
  _backKey = object().add<BackKeyAnswer>();
  hide();
}

void DeadMenuUI::OnSelectButtonChat() { callIfSet(uiSurroundings().openChatKeyboard); }

void DeadMenuUI::SetTipsText(const std::string& tip) {
  // Remembered even if the present page shows no tips, for a later one that does.
  _hasTip = !tip.empty();
  _tips->SetText(tip);
  _tipsPanel->show(_showsTip && _hasTip);
}

void DeadMenuUI::show(const Page& page) {
  _chosen.reset();
  SetMessage(page.message);
  for (size_t i = 0; i < _buttons.size(); ++i) {
    const bool isUsed = i < page.buttons.size();
    // A text equal to the refusal's at that place brings up the refusal button instead.
    const bool isRefusal = isUsed && page.buttons[i] == _refusals[i]->Text();
    _refusals[i]->object().setActive(isRefusal);
    _buttons[i]->object().setActive(isUsed && !isRefusal);
    _gaps[i]->setActive(!isUsed);
    if (isUsed) _buttons[i]->SetText(page.buttons[i]);
  }
  _toTown->SetInteractable(page.offersTown);
  _backKey->answer = page.back ? Callback([this, back = *page.back] { _chosen = back; }) : nullptr;
  _showsTip = page.showsTip;
  _tipsPanel->show(_showsTip && _hasTip);
  _group->show(true);
}

Task<int32> DeadMenuUI::choose(Page page, CancelToken token) {
  show(page);
  while (!_chosen) co_await nextFrame(token);
  co_return *_chosen;
}

}  // namespace morva
