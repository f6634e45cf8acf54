// What the sellers of the player's stall say to its customers.
#pragma once
#include "engine/ui/input_field.h"
#include "net/packets/stall.h"
#include "ui/window_creater.h"

namespace morva {

class WindowIslandStallWords : public UIHierarchyWindow {
 public:
  static constexpr const char* TemplateName = "UI_Window_IslandStallWords";
  Task<bool> InitializeAsync() override;

  void turn();
  void take(std::string words);
  Task<> decide();

  MEMBERS(WindowIslandStallWords, UIHierarchyWindow, _kindName, _words, turn, take, decide)

 private:
  void show();

  UIEvent<std::string> _kindName;
  Ref<InputField> _words;
  DialogPacket _said;
  size_t _kind = 0;
  bool _isChanged = false;
};

}  // namespace morva
