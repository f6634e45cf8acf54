/*
 * Shows the stamp card from its opening to its closing. open starts the figures of the card and
 * its stamps with the button hidden; onStep waits until the stamps have played, then shows the
 * button and writes to the log once. pressNext turns the page or closes. Whether the card is over
 * is kept per login and outside the card, so it can still be asked when the card is gone.
 */
#include "presentation/script/stamp_card.h"

#include "foundation/lifetimes.h"
#include "foundation/localized_text.h"
#include "state/settings/feature_config.h"
#include "ui/log/text_log.h"
#include "ui/ui_resources_loader.h"

namespace morva {
namespace {

constexpr const char* kPages[][3] = {
    {"stamp_info1"_text, "stamp_info2"_text, "stamp_info3"_text},
    {"stamp_info4"_text, "stamp_info5"_text, "stamp_info6"_text},
};
PerLogin<StampManager::State> theStampState;

}  // namespace

StampManager::State& StampManager::state() { return *theStampState; }
bool StampManager::isToCome() { return featureConfig().isUseStamp > 0 && !state().isOver; }

void StampManager::open(int32 cardLevel, int32 stamps) {
  auto& card = *UIResourcesLoader::create("UI_StampCard")->findBelow<StampManager>(true);
  state().isOver = false;
  card._shown.emplace(card.object());
  card._count = stamps;
  card._card->start(cardLevel);
  card._stamps->start(stamps);
  card._button->object().setActive(false);
  card.showTexts(0);
}

void StampManager::showTexts(int32 page) {
  for (size_t i = 0; i < _texts.size(); ++i) _texts[i]->text = getRString(kPages[page][i]);
  // Only a full card has a second page: with 5 stamps the button first says "next" and then
  // "close", with 3 it says "close" at once.
  _isLastPage = page > 0 || _count != kFull;
  _button->SetText(_isLastPage ? "close" : "next");
}

void StampManager::onStep() {
  if (_isStamped || !_stamps->isOver()) return;
  _isStamped = true;
  _button->object().setActive(true);
  textLog().say(MSG_ITEM, "stamp_get");
  textLog().say(MSG_ITEM, "stamp_count", _count);
}

void StampManager::pressNext() {
  if (_isLastPage)
    close();
  else
    showTexts(1);
}

void StampManager::close() {
  state().isOver = true;
  destroy(Ref<SceneObject>(canvasOf(object())->object()));
}

}  // namespace morva
