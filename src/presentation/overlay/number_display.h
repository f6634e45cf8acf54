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
  /// From now on what is about these, or nearer, shows, whatever the player has chosen.
  void SetDrawFlag(uint8 range) { _range = range; }
  uint8 GetDrawFlag() const;

  void add(const FloatingNumber& number);
  void addExperience(Vector3 at, std::vector<std::string> lines, int32 delay, uint32 color);
  void add(CharDisplay text) { _texts.push_back(std::move(text)); }
  size_t count() const { return _units.size() + _texts.size(); }
  /// A mark that floats there, over a treasure; none takes it away.
  void SetTreasureObj(std::optional<Vector3> place);

  /// What the scene has floating over it: all, and of that names and bubbles.
  struct Shown {
    bool all = true, names = true, bubbles = true;
  } shown;
  /// Where there are no numbers, everything.
  static Shown shownNow();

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
  std::optional<uint8> _range;
  std::optional<Vector3> _treasure;
  std::unique_ptr<PrintedText> _treasureMark;
  Ref<OverlayLayer> _layer;
};

}  // namespace morva
