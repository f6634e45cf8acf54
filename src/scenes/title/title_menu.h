// The title's small menu: pages outside of the game, another device, the end of an account.
#pragma once
#include "engine/object/event.h"
#include "engine/ui/opacity_group.h"

namespace morva {

class TitleMenu : public Component {
 public:
  UIEvent<> OnBeginChangeDevice;

  void Open() { object().setActive(true); }
  void Close() { object().setActive(false); }
  /// False when it isn't open.
  bool goBack();
  void OnPushTwitterButton();
  void OnPushFaceBookButton();
  void OnPushBlogButton();
  void OnPushRecommendedGamesButton();
  void OnPushChangeDeviceButton();
  void OnPushDeleteAccountButton();

  MEMBERS(TitleMenu, Component, OnBeginChangeDevice, _japanese, _others, _changeDeviceButton, Open,
          Close, OnPushTwitterButton, OnPushFaceBookButton, OnPushBlogButton,
          OnPushRecommendedGamesButton, OnPushChangeDeviceButton, OnPushDeleteAccountButton)

 protected:
  void onCreate() override;

 private:
  Ref<SceneObject> _japanese, _others;  // what only players of that region see
  Ref<SceneObject> _changeDeviceButton;
};

}  // namespace morva
