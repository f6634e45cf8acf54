/*
 * Gives a menu element the canvas and opacity group it lacks and ties its life to the stack: `Add`
 * pushes and shows it, and its destruction takes it off through `Sub`.
 */
#include "ui/ui_hierarchy_base.h"

#include "engine/base/log.h"
#include "ui/left_off.h"
#include "ui/ui_hierarchy_manager.h"

namespace morva {

void UIHierarchyBase::onCreate() {
  if (!canvasSettingsPerson) canvasSettingsPerson = sibling<CanvasSettingsPerson>();
  if (!canvasSettingsPerson) {
    if (!sibling<Canvas>()) object().add<Canvas>();
    canvasSettingsPerson = object().add<CanvasSettingsPerson>();
    // Only settings made here take `layer`; those found on the object keep their own.
    canvasSettingsPerson->canvas->sortingLayer = int32(layer);
  }
  if (!_canvasGroup) _canvasGroup = sibling<OpacityGroup>();
  if (!_canvasGroup) _canvasGroup = object().add<OpacityGroup>();
  _canvasGroup->show(false);
}

void UIHierarchyBase::Add() {
  if (auto stack = UIHierarchyManager::Instance()) {
    // Has to come first, as the order asked for below is that of the stack's top.
    stack->AddHierarchy(*this);
    if (canvasSettingsPerson)
      canvasSettingsPerson->SetCanvasOrderInLayer(stack->GetTopHierarchyOrderInLayer());
  }
  if (_canvasGroup) _canvasGroup->show(true);
}

void UIHierarchyBase::Sub() {
  if (auto stack = UIHierarchyManager::Instance()) stack->SubHierarchy(*this, _forceDestoryFlag);
}

void UIHierarchyBase::OnBackKeyEvent() {
  // The copy keeps the action alive even if it destroys this element.
  if (auto action = backKeyAction) return action();
  if (backKeyEvent) return backKeyEvent();
  logInfo("登録バックキーイベントがないので即削除 {}", object().name());
  Destory();
}

void UIHierarchyBase::Destory() {
  endWriting(object());
  destroyNow(Ref<SceneObject>(object()));
}

void UIHierarchyBase::ForcedDestory() {
  // Set before the destruction, during which `Sub` hands the flag to the stack.
  _forceDestoryFlag = true;
  leaveOffWriting(object());
  Destory();
}

}  // namespace morva
