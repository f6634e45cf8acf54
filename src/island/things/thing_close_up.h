// A thing of the island alone before the camera: it comes where nothing stands around it, and goes
// back however it ends.
#pragma once
#include <optional>

#include "island/things/close_up.h"
#include "island/things/types.h"

namespace morva {

/// Its views are seen from the middle of the thing's foot.
class ThingCloseUp {
 public:
  ThingCloseUp(Ref<IslandObject> thing, const CloseUp::View& from);
  ~ThingCloseUp();
  ThingCloseUp(const ThingCloseUp&) = delete;
  void move(const CloseUp::View& to) { _closeUp->move(at(to)); }

 private:
  CloseUp::View at(const CloseUp::View& view) const;

  Ref<IslandObject> _thing;
  std::optional<CloseUp> _closeUp;
};

}  // namespace morva
