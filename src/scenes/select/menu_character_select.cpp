/*
 * Runs the select screen as a state machine. The buttons' handlers check `_menuState` first and do
 * nothing in the wrong state, then work on the list and call SetState(), which shows the matching
 * group. Entering AvatarList refreshes the list, so changes to `_characters` must be made before
 * that call. Deleting and renaming run as tasks in the Asking state and end in AvatarList or
 * Setting.
 */
#include "scenes/select/menu_character_select.h"

#include "bridge/connect_target.h"
#include "engine/base/log.h"
#include "engine/settings/preferences.h"
#include "foundation/local_time.h"
#include "foundation/scene_controller.h"
#include "net/requests/mission.h"
#include "scenes/select/enter_world.h"
#include "scenes/select/select_camera.h"
#include "state/quick_start.h"
#include "ui/ui_fade_screen_manager.h"

namespace morva {

Task<bool> MenuCharacterSelect::InitializeAsync() {
  SelectCamera::atRow();
  _stringEventServerName(NativeConnection::GetConnectionServerName());
  auto missions = sendCustomerMissionList(whileAlive());
  _characters->load();
  co_await missions;

  // Comes before SetState(), whose refresh() shows this selection.
  const bool found = _characters->select(
      preferences().get(Setting::PREV_LOGIN_AVATAR_UUID, Setting::NO_LOGIN_AVATAR));
  SetState(eMenuState::AvatarList);
  if (int32& wish = quickStart().QuickStartCharacterAvatarUuid;
      found && wish != Setting::NO_LOGIN_AVATAR) {
    // Cleared first, so one wish starts the game once. It is only the trigger: who starts is the
    // character selected above.
    wish = Setting::NO_LOGIN_AVATAR;
    OnSelectGameStart();
  }
  co_await nextFrame(whileAlive());
  co_return true;
}

/// A new name may be granted late.
void MenuCharacterSelect::onStep() {
  // Only in the list: during sorting or a question, new figures would be put under work that still
  // refers to the old ones.
  if (_menuState == eMenuState::AvatarList && _characters->showsOldCatalog()) {
    _characters->load();
    _characters->refresh();
  }
  if (auto time = formatTime(localNow(), "HH:mm"); time != _time) _stringEventTime(_time = time);
}

void MenuCharacterSelect::SetState(eMenuState state) {
  if (state == _menuState) return;
  using enum eMenuState;
  // Leaving is handled here, whatever the next state is, so that the row's figures come back on
  // each way out.
  if (_menuState == AvatarCreate) {
    _creation->end();
    _characters->showFigures(true);
  }
  _menuState = state;
  _avatarListCanvasGroup->show(state == AvatarList);
  // Comes after show(false), so that the list stays in view behind the settings and the windows.
  if (state == Setting || state == Asking) _avatarListCanvasGroup->setAlpha(1);
  _characterCreateCanvasGroup->show(state == AvatarCreate);
  _settingCanvasGroup->show(state == Setting);
  _avatarSortCanvasGroup->show(state == AvatarSort);

  if (state == AvatarList) {
    _characters->refresh();
    SelectCamera::glideToRow();
  } else if (state == AvatarCreate) {
    _characters->showFigures(false);
    _creation->begin();
  }
}

void MenuCharacterSelect::OnSelectBack() {
  switch (_menuState) {
    case eMenuState::AvatarList:
      return ChangeSceneWithFade(eScene::Title);
    case eMenuState::AvatarSort:
      // The old order must be back before SetState() lays the row out.
      _characters->dropSort();
      [[fallthrough]];
    case eMenuState::AvatarCreate:
      return SetState(eMenuState::AvatarList);
    default:
      return;
  }
}

bool MenuCharacterSelect::goBack() {
  if (_menuState == eMenuState::None || _menuState == eMenuState::AvatarList) return false;
  _menuState == eMenuState::Setting ? OnSelectSettingGroupClose() : OnSelectBack();
  return true;
}

void MenuCharacterSelect::OnSelectGameStart() {
  if (_menuState != eMenuState::AvatarList || !_characters->selected()) return;
  // The uuid is copied, so the function doesn't depend on what is selected when it is called.
  ChangeSceneWithFade([uuid = _characters->selected()->uuid] { return enterWorld(uuid); });
}

void MenuCharacterSelect::OnSelectIslandStart() {
  if (_menuState != eMenuState::AvatarList || !_characters->mayStartIsland()) return;
  ChangeSceneWithFade([uuid = _characters->selected()->uuid] { return enterIsland(uuid); });
}

void MenuCharacterSelect::OnSelectAvatarCreateSetting() {
  if (_menuState == eMenuState::AvatarList && !_characters->selected())
    SetState(eMenuState::AvatarCreate);
}

void MenuCharacterSelect::createAnother() {
  // Unlike the handler above, this moves to the empty place by itself; without one it does
  // nothing.
  if (_menuState == eMenuState::AvatarList && _characters->selectEmptyPlace())
    SetState(eMenuState::AvatarCreate);
}

void MenuCharacterSelect::OnSelectSettingGroup() {
  if (_menuState != eMenuState::AvatarList || !_characters->selected()) return;
  _buttonSort->SetInteractable(_characters->canSort());
  SetState(eMenuState::Setting);
}

void MenuCharacterSelect::OnSelectSettingGroupClose() {
  if (_menuState == eMenuState::Setting) SetState(eMenuState::AvatarList);
}

void MenuCharacterSelect::OnSelectAvatarSort() {
  if (_menuState != eMenuState::Setting) return;
  _characters->beginSort();
  SetState(eMenuState::AvatarSort);
}
void MenuCharacterSelect::OnSelectAvaterSortSave() {
  if (_menuState != eMenuState::AvatarSort) return;
  _characters->keepSort();
  SetState(eMenuState::AvatarList);
}

Task<> MenuCharacterSelect::change(Change* how) {
  if (_menuState != eMenuState::Setting) co_return;
  // Keeps the other buttons from acting while the windows are open, and a second change from
  // starting.
  SetState(eMenuState::Asking);
  const auto character = _characters->selected();
  bool changed = false;
  try {
    changed = co_await how({character->uuid, character->m_name}, object(), whileAlive());
  } catch (const Cancelled&) {  // a window was closed from outside
  } catch (const std::exception&) {
    logException(std::current_exception(), "while a character was changed");
  }
  // Tells the two kinds of cancelling apart: if the menu itself has ended, the task stops here,
  // while a closed window goes on and counts as no change.
  whileAlive().throwIfCancelled();
  if (changed) _characters->load();
  SetState(changed ? eMenuState::AvatarList : eMenuState::Setting);
}

}  // namespace morva
