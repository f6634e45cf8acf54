// The builder looks around: at one thing after another, or at one chosen from a list.
#pragma once
#include "island/things/island_object.h"

namespace morva {

/// Until the player walks on or returns, or what they look at is packed.
class IslandLook : public Component {
 public:
  static constexpr const char* TemplateName = "UI_IslandLook";

  static void at(Ref<IslandObject> thing);
  /// The nearest one that wasn't shown yet; behind the last it begins anew.
  static void next();

  /// False when there was none.
  static bool end();

  /// Back to the player.
  void PushReturn();

  MEMBERS(IslandLook, Component, PushReturn)

 protected:
  void onStep() override;

 private:
  Ref<IslandObject> _now;
  std::vector<int32> _shown;  // their uuids
};

}  // namespace morva
