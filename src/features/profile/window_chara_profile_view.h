// Somebody's profile card.
#pragma once
#include "characters/chara_profile_view.h"
#include "ui/window_creater.h"

namespace morva {

class WindowCharaProfileView : public UIHierarchyWindow {
 public:
  static constexpr const char* TemplateName = "UI_Window_CharaProfileView";
  struct WindowTransmitData {
    int32 uuid = 0;  // whose card the server is asked for
  };
  void SetTransmitData(const WindowTransmitData& data) { load(data.uuid); }

  MEMBERS(WindowCharaProfileView, UIHierarchyWindow, _card, _hasCard)

 private:
  Task<> load(int32 uuid);

  Ref<CharaProfileView> _card;
  UIEvent<bool> _hasCard;
};

}  // namespace morva
