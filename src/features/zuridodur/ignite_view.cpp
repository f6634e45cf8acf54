// How long the weapon can burn, and the way to light it.
#include "bridge/connection.h"
#include "features/status/status_view.h"
#include "features/zuridodur/zuridodur.h"
#include "foundation/game_colors.h"
#include "foundation/localized_text.h"
#include "state/customer.h"
#include "state/zuridodur.h"
#include "ui/ui_hierarchy_menu.h"
#include "ui/windows/ask.h"

namespace morva {
namespace {

const Zuridodur& ignition() { return customer().part<Zuridodur>(); }

// The text for the weapon's present form, or the type0 text when there are too few points or the
// type is outside the known forms.
std::string igniteForm(const IgniteStatusPacket& ignite) {
  constexpr int8 kFormed = 2, kFirst = 2;  // enough points, and the first form
  constexpr const char* kForms[] = {"zuridodur_ignite_type1"_text, "zuridodur_ignite_type2"_text,
                                    "zuridodur_ignite_type3"_text, "zuridodur_ignite_type4"_text,
                                    "zuridodur_ignite_type5"_text};
  // A type below 2 turns into a huge size_t, so the one comparison with the array's size catches
  // both ends: type 2 is entry 0, type 6 is entry 4, and 1 and 7 both fall out.
  const auto form = size_t(ignite.type - kFirst);
  if (ignite.point < kFormed || form >= std::size(kForms))
    return getRString("zuridodur_ignite_type0"_text);
  return getRString("zuridodur_ignite_type_info"_text) + ": " + getRString(kForms[form]);
}

class IgniteView : public StatusView {
 public:
  void open() override {
    // No count of seconds equals -1, so the step that follows fills in the texts even if the time
    // is the same as when the view was last open.
    _shownSeconds = -1;
    onStep();
  }

  // Checks again when pressed, since the state may have changed after the button was last updated.
  // When both conditions fail, the message about the place wins over the one about the time.
  Task<> ignite() {
    if (!canIgnite())
      co_return co_await tell(
          isOnIsland() ? "skill_cant_exercise"_text : "zuridodur_ignite_erro"_text, object(),
          "zuridodur_ignite_on");
    if (!co_await agrees(getRString("zuridodur_ignite_use1"_text) + "\n" +
                             getRString("zuridodur_ignite_use2"_text),
                         object(), "zuridodur_ignite_on"))
      co_return;
    // useIgnite() tests the stored time once more, as it can differ after the wait for the
    // player's answer.
    NativeConnection::useIgnite();
    object().findAbove<UIHierarchyMenu>()->Destory();
  }

  MEMBERS(IgniteView, StatusView, _stored, _most, _form, _uses, _canIgnite, ignite)

 protected:
  /// Time comes back while the player looks on.
  void onStep() override {
    const int32 seconds = ignition().igniteSeconds();
    // Stores the new count and compares it with the old one in a single step; while the second
    // stays the same, no text is built.
    if (std::exchange(_shownSeconds, seconds) == seconds) return;
    const auto unit = getRString("buff_sec"_text);
    const auto [most, limit] = ignition().igniteTime();
    const auto now = ignition().ignite.value_or(IgniteStatusPacket{});
    const auto stored = std::to_string(seconds) + unit;
    // Yellow marks a store that is full for now, that is, one that has reached `most`.
    _stored(seconds == most ? AddTextColorTag(stored, COLOR_YELLOW) : stored);
    _most(fmt::format("{} / {}{}", most, limit, unit));
    _form(igniteForm(now));
    _uses(getRString("zuridodur_ignite_usenum"_text, now.usemax));
    _canIgnite(canIgnite());
  }

 private:
  static bool isOnIsland() {
    return NativeConnection::islandScene() != NativeConnection::ISLAND_SCENE_GAME;
  }
  static bool canIgnite() {
    return ignition().igniteSeconds() >= Zuridodur::kIgniteSeconds && !isOnIsland();
  }

  UIEvent<std::string> _stored, _most, _form, _uses;
  UIEvent<bool> _canIgnite;
  int32 _shownSeconds = -1;
};

}  // namespace
}  // namespace morva
