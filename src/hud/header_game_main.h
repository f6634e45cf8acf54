// The bar along the top: who the player is, how they are, and the way to all menus.
#pragma once
#include "engine/base/callback_list.h"
#include "engine/object/singleton.h"
#include "engine/ui/opacity_group.h"
#include "ui/output.h"
#include "ui/ui_surroundings.h"

namespace morva {

struct Sprite;

/// It stays above open menus, each of which says what it is to show meanwhile.
class HeaderGameMain : public Singleton<HeaderGameMain> {
 public:
  static constexpr const char* PrefabName = "UI_Header_GameMain";

  HeaderDisplayType displayType() const { return _type; }
  void SetHeaderDisplayType(HeaderDisplayType type);

  /// The menu button: closes the top menu; without one it opens or closes the list of menus.
  void SwitchMenuListActive();
  void KeyBoardOpen() { callIfSet(uiSurroundings().openChatKeyboard); }
  /// The first tap aims at the player, the next one uses the selected shortcut there.
  void OnTargetYourself();

  MEMBERS(HeaderGameMain, Singleton<HeaderGameMain>, _panels, _buttons, _menuButton, _chatButton,
          _menuIcon, _name, _level, _mp, _mpRatio, _expRatio, _time, _levelColor, _conditionColor,
          _guildName, _guildLevel, _guildPeople, _guildColor, _guildExp, _islandMode, _islandThings,
          _isWithoutScript, _isFieldOpen, SwitchMenuListActive, KeyBoardOpen, OnTargetYourself)

 protected:
  void onCreate() override;
  void onStart() override;
  void onStep() override;

 private:
  void showPlayer();
  void showGuild();
  void showIsland();
  void refreshMenuButton();
  void refreshChatButton();

  std::vector<Ref<OpacityGroup>> _panels;  // in the order of HeaderDisplayType
  Ref<OpacityGroup> _buttons;
  Ref<SceneObject> _menuButton, _chatButton;
  Output<std::shared_ptr<Sprite>> _menuIcon;
  Output<bool> _isWithoutScript, _isFieldOpen;
  Output<std::string> _name, _level, _time, _guildName, _guildLevel, _guildPeople, _islandMode,
      _islandThings;
  Output<int32> _mp;
  Output<float> _mpRatio, _expRatio, _guildExp;
  Output<Color> _levelColor, _conditionColor, _guildColor;

  HeaderDisplayType _type = HeaderDisplayType::PlayerStatus;
  Seen<int32> _shownLevel, _shownGuildLevel;
  Seen<int32, int32, int32, std::string> _shownIsland;
  Seen<int64> _shownMinute;
  Seen<size_t> _shownMembers;
  Seen<bool> _isMenuLoading;
};

}  // namespace morva
