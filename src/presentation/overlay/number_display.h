// Holds the numbers and words that rise over a fight, and paints them.
#pragma once
#include <array>
#include <memory>
#include <vector>

#include "engine/object/singleton.h"
#include "presentation/overlay/floating_text.h"
#include "presentation/overlay/number_motion.h"
#include "presentation/overlay/numbers.h"
#include "presentation/overlay/overlay_layer.h"
#include "presentation/overlay/printed_text.h"

namespace morva {

class NumberDisplay : public Singleton<NumberDisplay> {
 public:
  /// From now on what is about these, or nearer, shows.
  void SetDrawFlag(uint8 range) { _range = range; }
  uint8 GetDrawFlag() const { return _range; }

  void add(const FloatingNumber& number);
  void addExperience(Vector3 at, std::vector<std::string> lines, int32 delay, uint32 color);
  void add(CharDisplay text) { _texts.push_back(std::move(text)); }
  size_t count() const { return _units.size() + _texts.size(); }

  MEMBERS(NumberDisplay, Singleton<NumberDisplay>)

 protected:
  void onCreate() override;
  void onStep() override;

 private:
  struct Unit {
    NumberKind kind;
    Vector3 at;
    uint32 color, pulse;
    float pulseTime;
    int32 time;  // milliseconds, counting down
    int32 length;
    NumberDrift drift;
    std::string digits;
    std::vector<PrintedText> lines;  // a word, or experience
  };
  void paint(const Painter& painter, const OverlayView& view);
  PrintedText& digit(char character);

  std::vector<Unit> _units;
  std::vector<CharDisplay> _texts;
  std::array<std::unique_ptr<PrintedText>, 11> _digits;  // the last one is the minus
  uint8 _range = DRAWRANGE_Party;
  Ref<OverlayLayer> _layer;
};

}  // namespace morva
