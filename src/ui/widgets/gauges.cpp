/*
 * Turns amounts into fills, spans and texts. The download bar needs its size before its progress,
 * the gauge redraws both bars whenever either value changes, and the battery picture is refreshed
 * by a loop.
 */
#include "ui/widgets/gauges.h"

#include "engine/app/application.h"
#include "engine/task/waits.h"
#include "foundation/fill_text.h"

namespace morva {

std::string DownloadBar::SizeToMB(double bytes) {
  // 2'500'000 bytes count as 2.5; anything under 10'000 is raised to 0.01, so a small size never
  // reads as zero.
  return formatNumber(std::max(bytes / 1'000'000, 0.01), "0.##") + "MB";
}

void DownloadBar::SetDownloadSize(int64 bytes) {
  _downloadSize = bytes;
  if (_valueText) _valueText->text = "0MB/" + SizeToMB(double(bytes));
}

void DownloadBar::SetProgressValue(float progress) {
  progress = std::clamp(progress, 0.f, 1.f);
  if (_progressBarColorImage) _progressBarColorImage->amount = progress;
  if (_perText) _perText->text = std::to_string(toWhole<int32>(progress * 100)) + "%";
  const double done = std::trunc(progress * double(_downloadSize));
  if (_valueText) _valueText->text = SizeToMB(done) + "/" + SizeToMB(double(_downloadSize));
}

float GaugeExpansion::ratio(int32 value, int32 max) {
  return max < 1 ? 0 : float(std::clamp(value, 0, max)) / float(max);
}

void GaugeExpansion::set(float& ratio, float value) {
  ratio = std::clamp(value, 0.f, 1.f);
  auto span = [](Ref<UIRect>& bar, float from, float to) {
    if (bar) bar->setAnchors({from, bar->anchorMin().y}, {to, bar->anchorMax().y});
  };
  if (_gaugeImageUesd) span(_gaugeImageUesd, _gaugeImageUesd->anchorMin().x, _used);
  // Starts where the used part ends and can't turn round: used 0.6 with current 0.4 gives a bar
  // from 0.6 to 0.6, of no width.
  span(_gaugeImageCurrent, _used, std::max(_current, _used));
}

void BatteryDisplay::onStart() { watch(); }

Task<> BatteryDisplay::watch() {
  // The wait is the loop's step, so the first reading comes at once.
  for (;; co_await seconds(1, whileAlive()))
    if (_batteryImage) _batteryImage->amount = application().batteryLevel();
}

}  // namespace morva
