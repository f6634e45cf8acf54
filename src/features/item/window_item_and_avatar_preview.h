// Shows how an item looks on the player, and what it is.
#pragma once
#include "characters/player_avater_view.h"
#include "ui/items/item_description.h"
#include "ui/window_creater.h"

namespace morva {

class WindowItemAndAvatarPreview : public UIHierarchyWindow {
 public:
  static constexpr const char* TemplateName = "UI_Window_ItemAndAvatarPreview";
  struct WindowTransmitData {
    ItemRef Item;
    bool IsShowAvatar = true, IsShowDetailWindow = true;
  };
  void SetTransmitData(const WindowTransmitData& data);

  MEMBERS(WindowItemAndAvatarPreview, UIHierarchyWindow, _avatar, _itemPart, _item)

 private:
  Ref<PlayerAvaterView> _avatar;
  Ref<SceneObject> _itemPart;
  Ref<ItemDescription> _item;
};

}  // namespace morva
