/*
 * Counts the reasons to keep touches away and shows an overlay accordingly. Each InputBlock and
 * the screen keyboard add one and take it back, so overlapping reasons don't end each other.
 */
#include "ui/operation_restrict.h"

#include "engine/input/input.h"
#include "ui/all_scenes.h"
#include "ui/ui_resources_loader.h"

namespace morva {
namespace {

const auto placedOperationRestrict = inAllScenes<OperationRestrict>();

}  // namespace

void OperationRestrict::onCreate() {
  Singleton::onCreate();
  if (!canvasGroup)
    if (auto overlay = UIResourcesLoader::create("UI_OperationRestrict")) {
      overlay->setParent(&object(), Keep::Local);
      canvasGroup = overlay->find<OpacityGroup>();
    }
  ResetRestrict();
}

void OperationRestrict::SetRestrictFlag(bool raise) {
  // Stays at 0 when a block from before a reset is released after it.
  _restrictCount = std::max(_restrictCount + (raise ? 1 : -1), 0);
  refresh();
}

void OperationRestrict::ResetRestrict() {
  _restrictCount = 0;
  refresh();
}

void OperationRestrict::refresh() {
  if (canvasGroup) canvasGroup->show(RestrictFlag());
}

void OperationRestrict::onFixedStep() {
  const bool shown = screenKeyboardShown();
  // Only a change counts, else an open keyboard would add one in every step.
  if (shown != std::exchange(_touchScreenKeyboardFlag, shown)) SetRestrictFlag(shown);
}

InputBlock InputBlock::raise() {
  InputBlock block;
  block._by = OperationRestrict::Instance();
  if (block._by) block._by->SetRestrictFlag(true);
  return block;
}

void InputBlock::release() {
  // Emptied first, so a second release takes nothing back.
  if (auto* by = std::exchange(_by, nullptr).get()) by->SetRestrictFlag(false);
}

}  // namespace morva
