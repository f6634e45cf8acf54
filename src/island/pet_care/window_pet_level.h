// Tells what another level has done to a pet's nature.
#pragma once
#include "net/packets/pet.h"
#include "ui/list/list_scroll.h"
#include "ui/window_creater.h"

namespace morva {

class WindowPetLevel : public UIHierarchyWindow {
 public:
  static constexpr const char* TemplateName = "UI_Window_IslandPetLevel";
  struct WindowTransmitData {
    PetBaseStatusPacket Before, Now;
  };
  void SetTransmitData(const WindowTransmitData& data);

  MEMBERS(WindowPetLevel, UIHierarchyWindow, _title, _changes)

 private:
  UIEvent<std::string> _title;
  Ref<ListScroll> _changes;
};

}  // namespace morva
