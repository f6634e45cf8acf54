// The phone's back key, and the question whether to quit.
#include <ranges>

#include "engine/app/application.h"
#include "engine/base/at_end.h"
#include "engine/input/input.h"
#include "foundation/scene_controller.h"
#include "ui/canvas_settings_person.h"
#include "ui/in_app/dialogs.h"
#include "ui/in_app/window_server_select.h"
#include "ui/operation_restrict.h"
#include "ui/ui_fade_screen_manager.h"
#include "ui/ui_hierarchy_manager.h"
#include "ui/ui_surroundings.h"
#include "ui/widgets/gauges.h"
#include "ui/windows/ask.h"

namespace morva {
namespace {

/// The box that stands in front of everything else. A bar that shows progress is none.
Ref<SceneObject> frontBox() {
  Ref<SceneObject> front;
  for (auto& canvas : findAll<CanvasSettingsPerson>())
    if (canvas->sortingLayerName == UIUtility::CanvasSortingLayerNames::SYSTEM_Window &&
        !canvas->object().find<DownloadBar>())
      front = canvas->object();
  return front;
}

/// In place of a box that wants its answer: a page in it would cover the question.
Task<> askToQuit(Ref<SceneObject> owner, Ref<SceneObject> box = nullptr) {
  const AtEnd bringBack([=] {
    if (box) box->setActive(true);
  });
  if (box) box->setActive(false);
  if (co_await agrees("end_app", owner, "end_aply")) application().quit();
}

}  // namespace

void UIHierarchyManager::onStep() {
  if (input().pressed(Key::Back)) OnRequestBackKeyHierarchyProcess();
}

void UIHierarchyManager::OnRequestBackKeyHierarchyProcess() {
  auto restrict = OperationRestrict::Instance();
  if (!restrict || restrict->RestrictFlag() || isSceneBeingLeft()) return;
  if (callIfSet(uiSurroundings().scriptRunning) && _stack.empty()) return;
  if (auto box = frontBox()) {
    if (auto worlds = box->find<WindowServerSelect>())
      worlds->Close();
    else if (box->find<ProgressDialog>())
      destroy(box);
    else if (auto key = box->find<BackKeyAnswer>())
      Callback(key->answer)();  // it may take the window along, and itself
    else
      askToQuit(object(), box);
    return;
  }
  if (!_stack.empty()) return void(TopSubHierarchy());
  for (const auto& key : findAll<BackKeyAnswer>() | std::views::reverse)  // the newest is on top
    if (key->answer) return Callback(key->answer)();
  if (auto script = findAny<InitializeScene>(); script && script->goBack()) return;

  auto scenes = SceneController::Instance();
  switch (scenes ? scenes->CurrentScene : eScene::Empty) {
    case eScene::Game:
    case eScene::Island:
      if (callIfSet(uiSurroundings().menuListShown))
        callIfSet(uiSurroundings().showMenuList, false);
      else
        CreateGameQuitWindow();
      break;
    case eScene::CharacterSelect:
      ChangeSceneWithFade(eScene::Title);
      break;
    case eScene::Title:
      CreateGameQuitWindow();
      break;
    default:
      break;
  }
}

void UIHierarchyManager::CreateGameQuitWindow() { askToQuit(object()); }

}  // namespace morva
