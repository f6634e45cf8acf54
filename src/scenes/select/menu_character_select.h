// What the player can do with the account's characters.
#pragma once
#include "engine/ui/opacity_group.h"
#include "scenes/select/character_creation.h"
#include "scenes/select/character_list.h"

namespace morva {

class MenuCharacterSelect : public Component {
 public:
  enum class eMenuState { None, AvatarList, AvatarCreate, AvatarSort, Setting };

  Task<bool> InitializeAsync();
  void SetState(eMenuState state);

  void OnSelectBack();
  void OnSelectGameStart();
  void OnSelectIslandStart();
  void OnSelectAvatarCreateSetting();
  void OnSelectSettingGroup();
  void OnSelectSettingGroupClose() { SetState(eMenuState::AvatarList); }
  void OnSelectAvatarSort();
  void OnSelectAvaterSortSave();
  void OnSelectAvatarReName();
  void OnSelectAvatarDelete();

 protected:
  void onStep() override;

 private:
  /// Shows what became of the characters.
  Task<> showChanges(Task<bool> change);

  Ref<OpacityGroup> _avatarListCanvasGroup, _characterCreateCanvasGroup, _settingCanvasGroup,
      _avatarSortCanvasGroup;
  UIEvent<std::string> _stringEventServerName, _stringEventTime;
  Ref<ButtonExpansion> _buttonSort;
  Ref<CharacterList> _characters;
  Ref<CharacterCreation> _creation;

  eMenuState _menuState = eMenuState::None;
  std::string _time;

  MEMBERS(MenuCharacterSelect, Component, _avatarListCanvasGroup, _characterCreateCanvasGroup,
          _settingCanvasGroup, _avatarSortCanvasGroup, _stringEventServerName, _stringEventTime,
          _buttonSort, _characters, _creation, OnSelectBack, OnSelectGameStart, OnSelectIslandStart,
          OnSelectAvatarCreateSetting, OnSelectSettingGroup, OnSelectSettingGroupClose,
          OnSelectAvatarSort, OnSelectAvaterSortSave, OnSelectAvatarReName, OnSelectAvatarDelete)
};

}  // namespace morva
