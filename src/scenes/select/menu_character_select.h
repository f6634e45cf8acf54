// What the player can do with the account's characters.
#pragma once
#include "engine/ui/opacity_group.h"
#include "scenes/select/change_character.h"
#include "scenes/select/character_creation.h"
#include "scenes/select/character_list.h"

namespace morva {

class MenuCharacterSelect : public Component {
 public:
  enum class eMenuState {
    None,
    AvatarList,
    AvatarCreate,
    AvatarSort,
    Setting,  // what else can be done with the selected character
    Asking,   // windows take the settings' place
  };

  Task<bool> InitializeAsync();
  void SetState(eMenuState state);
  /// Closes what stands over the list. False when that is nothing.
  bool goBack();

  void OnSelectBack();
  void OnSelectGameStart();
  void OnSelectIslandStart();
  void OnSelectAvatarCreateSetting();
  void createAnother();  // whoever is selected
  void OnSelectSettingGroup();
  void OnSelectSettingGroupClose();
  void OnSelectAvatarSort();
  void OnSelectAvaterSortSave();
  void OnSelectAvatarReName() { change(renameCharacter); }
  void OnSelectAvatarDelete() { change(deleteCharacter); }

 protected:
  void onStep() override;

 private:
  using Change = Task<bool>(SelectedCharacter character, Ref<SceneObject> owner, CancelToken token);
  /// Changes the selected character, and shows what became of it.
  Task<> change(Change* how);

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
          OnSelectAvatarCreateSetting, createAnother, OnSelectSettingGroup,
          OnSelectSettingGroupClose, OnSelectAvatarSort, OnSelectAvaterSortSave,
          OnSelectAvatarReName, OnSelectAvatarDelete)
};

}  // namespace morva
