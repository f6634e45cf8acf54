// Bars that show how much there is of something.
#pragma once
#include "engine/task/task.h"
#include "engine/ui/label.h"
#include "engine/ui/picture.h"

namespace morva {

// Shows a download as a fill, a percentage and a text of done and total. SetDownloadSize comes
// first, since SetProgressValue works out the done part from the stored size.
class DownloadBar : public Component {
 public:
  static constexpr const char* TemplateName = "UI_InApp_DownloadBar";

  void SetDownloadSize(int64 bytes);
  void SetProgressValue(float progress);
  static std::string SizeToMB(double bytes);

  MEMBERS(DownloadBar, Component, _perText, _valueText, _progressBarColorImage)

 private:
  Ref<Label> _perText, _valueText;
  Ref<Picture> _progressBarColorImage;
  int64 _downloadSize = 0;
};

/// Two bars on one track: the used part, and behind it the current one.
class GaugeExpansion : public Component {
 public:
  void SetUsedValue(int32 used, int32 max) { set(_used, ratio(used, max)); }
  // Counts as a value out of 100, so 250 gives a full bar and -5 an empty one.
  void SetUsedPercent(int32 percent) { set(_used, ratio(percent, 100)); }
  void SetUsedRatio(float value) { set(_used, value); }
  void SetValueCurrentAndMax(int32 current, int32 max) { set(_current, ratio(current, max)); }
  void SetValuePercent(int32 percent) { set(_current, ratio(percent, 100)); }
  void SetValueRatio(float value) { set(_current, value); }

  MEMBERS(GaugeExpansion, Component, _gaugeImageCurrent, _gaugeImageUesd, SetUsedPercent,
          SetUsedRatio, SetValuePercent, SetValueRatio)

 private:
  // Gives 0 for a max below 1, which also avoids dividing by zero.
  static float ratio(int32 value, int32 max);
  // `ratio` is _used or _current itself. Both bars are redrawn, as the current one begins where
  // the used one ends.
  void set(float& ratio, float value);

  Ref<UIRect> _gaugeImageCurrent, _gaugeImageUesd;
  // Fractions of the whole track, each from 0 to 1; _current counts from the track's start too.
  float _used = 0, _current = 0;
};

class BatteryDisplay : public Component {
 public:
  void onStart() override;
  MEMBERS(BatteryDisplay, Component, _batteryImage)

 private:
  Task<> watch();
  Ref<Picture> _batteryImage;
};

}  // namespace morva
