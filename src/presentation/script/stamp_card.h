// The card on which a player gathers a stamp a day.
#pragma once
#include "engine/object/singleton.h"
#include "foundation/calendar.h"
#include "presentation/screen/canvas_figure.h"
#include "ui/undisturbed.h"
#include "ui/widgets/button_expansion.h"

namespace morva {

/// Over the field; it closes itself.
class StampManager : public Singleton<StampManager> {
 public:
  static constexpr int32 kFull = 5;
  static void open(int32 cardLevel, int32 stamps);
  void close();
  void pressNext();

  struct State {
    /// The card has been seen, or there is none: other news may come.
    bool isOver = false;
    bool isAsked = false;  // for the card, once for each character that begins to play
    int32 day = today();   // each brings a stamp, also to who stays in the game for a week
  };
  static State& state();
  /// Today's news comes after the card, where there are cards.
  static bool isToCome();

  MEMBERS(StampManager, Singleton<StampManager>, _card, _stamps, _button, _texts, pressNext)

 protected:
  void onStep() override;
  void onDestroy() override {
    if (_isStamped) state().isOver = true;
  }

 private:
  void showTexts(int32 first);

  Ref<CanvasFigure> _card, _stamps;
  Ref<ButtonExpansion> _button;
  std::vector<Ref<Label>> _texts;
  int32 _count = 0;
  bool _isLastPage = false, _isStamped = false;
  std::optional<Undisturbed> _shown;
};

}  // namespace morva
