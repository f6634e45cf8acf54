// A new name for the guild, and its color.
#pragma once
#include "engine/ui/input_field.h"
#include "ui/widgets/button_expansion.h"
#include "ui/window_creater.h"

namespace morva {

class WindowGuildNameEdit : public UIHierarchyWindow {
 public:
  static constexpr const char* TemplateName = "UI_Window_GuildNameEdit";
  struct WindowTransmitData {
    Callback CallBack;  // once the guild is called so
  };
  void SetTransmitData(const WindowTransmitData& data) { _data = data; }
  Task<bool> InitializeAsync() override;

  // As the sliders have them
  void SetColorR(float value) { setChannel(16, value, _red); }
  void SetColorG(float value) { setChannel(8, value, _green); }
  void SetColorB(float value) { setChannel(0, value, _blue); }
  void SetGuildName(const std::string& typed);
  void OnSelectButtonEditDetermination() { decide(); }

  MEMBERS(WindowGuildNameEdit, UIHierarchyWindow, _field, _determine, _preview, _previewColor, _red,
          _green, _blue, SetColorR, SetColorG, SetColorB, SetGuildName,
          OnSelectButtonEditDetermination)

 private:
  void setChannel(int shift, float value, const UIEvent<int32>& number);
  Task<> decide();

  Ref<InputField> _field;
  Ref<ButtonExpansion> _determine;
  UIEvent<std::string> _preview;
  UIEvent<Color> _previewColor;
  UIEvent<int32> _red, _green, _blue;  // their sliders' numbers
  uint32 _color = 0xFFFFFF;            // 0xRRGGBB; no channel is too dark to read
  WindowTransmitData _data;
};

}  // namespace morva
