// Below the header: what the player is up to and what befalls them. It also takes the controls away
// while something else has the player's fingers.
#pragma once
#include "engine/base/callback_list.h"
#include "engine/ui/opacity_group.h"
#include "engine/ui/ui_rect.h"
#include "hud/ailments.h"

namespace morva {

class MenuGameMain : public Component {
 public:
  static constexpr const char* PrefabName = "UI_Menu_GameMain";

  /// Until a menu or a window opens or closes. A script's own panel needs the place.
  void ChangeDisplayShortcut(bool shown);
  /// A script's list takes the pad along, which stands beside it then.
  void lendPad(bool isLent);

  MEMBERS(MenuGameMain, Component, _controls, _pad, _views, _ailments, _hasOnlineStatus,
          _onlineStatusIcon, _faith)

 protected:
  void onCreate() override;
  void onStep() override;

 private:
  void refresh();
  void showOnlineStatus();
  void showAilments();
  void showFaith();

  std::vector<Ref<OpacityGroup>> _controls;  // what the player's thumbs have; the left one first
  Ref<UIRect> _pad;
  bool _isPadLent = false;
  std::vector<Ref<OpacityGroup>> _views;  // what only scripts take away
  Ref<AbnormalIconList> _ailments;
  Output<bool> _hasOnlineStatus;
  Output<std::shared_ptr<Sprite>> _onlineStatusIcon;
  Output<std::string> _faith;

  std::vector<int32> _entries, _always;
  Seen<int32> _shownStatus;
  Seen<int8, int32, int16, int16> _shownFaith;
};

}  // namespace morva
