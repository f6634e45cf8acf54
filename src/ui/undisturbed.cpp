#include "ui/undisturbed.h"

#include "engine/input/input.h"
#include "ui/menu_creater.h"
#include "ui/operation_restrict.h"
#include "ui/ui_fade_screen_manager.h"
#include "ui/ui_hierarchy_manager.h"
#include "ui/ui_surroundings.h"
#include "ui/window_creater.h"

namespace morva {
namespace {

// Each takes itself off as it ends
std::vector<const Undisturbed*> wishes;
std::vector<const Draft*> drafts;

}  // namespace

Undisturbed::Undisturbed(SceneObject& menu, Condition holds)
    : _menu(menu), _holds(std::move(holds)) {
  wishes.push_back(this);
}
Undisturbed::~Undisturbed() { std::erase(wishes, this); }

/// Also between two windows of one talk, while one is about to open or waits for the server, and by
/// whoever is on the way to another scene.
bool Undisturbed::isWanted() {
  const auto stack = UIHierarchyManager::Instance();
  const auto restriction = OperationRestrict::Instance();
  return isSceneBeingLeft() || MenuCreater::IsLoaded() || WindowCreater::IsLoaded() ||
         (restriction && restriction->RestrictFlag()) ||
         (stack && (stack->GetWindowHierarchyCount() > 0 || stack->hasJustChanged())) ||
         std::ranges::any_of(wishes, &Undisturbed::isHeld);
}

Draft::Draft(SceneObject& menu, Condition isBegun) : Undisturbed(menu, std::move(isBegun)) {
  drafts.push_back(this);
}
Draft::~Draft() { std::erase(drafts, this); }

bool Draft::isBegunIn(const SceneObject& menuOrWindow) {
  return std::ranges::any_of(drafts, [&](const Draft* draft) {
    return draft->_menu && draft->_menu->isBelow(menuOrWindow) && draft->_holds();
  });
}

bool isFieldInSight() {
  constexpr double kPause = 3;
  const auto stack = UIHierarchyManager::Instance();
  return stack && stack->GetAllHierarchyCount() == 0 && input().idleSeconds() > kPause &&
         !callIfSet(uiSurroundings().menuListShown) && !callIfSet(uiSurroundings().scriptRunning) &&
         !Undisturbed::isWanted();
}

}  // namespace morva
