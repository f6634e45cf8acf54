// Tells all there is to say of a familiar.
#pragma once
#include "ui/window_creater.h"

namespace morva {

/// What is known of the one that the skill calls, line by line. What belongs to its fourth skill is
/// left out while it has none.
std::vector<std::string> describeFamiliar(int32 skill);

class WindowFamiliarDetailedInformation : public UIHierarchyWindow {
 public:
  static constexpr const char* TemplateName = "UI_Window_FamiliarDetailedInformation";
  struct WindowTransmitData {
    int32 Id = 0;  // the skill that calls it
  };
  void SetTransmitData(const WindowTransmitData& data);

  MEMBERS(WindowFamiliarDetailedInformation, UIHierarchyWindow, _name, _details)

 private:
  UIEvent<std::string> _name, _details;
};

}  // namespace morva
