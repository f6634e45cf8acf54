#include "island/things/thing_close_up.h"

#include "island/land/island_area_manager.h"
#include "island/things/island_object_manager.h"

namespace morva {

ThingCloseUp::ThingCloseUp(Ref<IslandObject> thing, const CloseUp::View& from)
    : _thing(std::move(thing)) {
  _thing->setPose({IslandAreaManager::Instance()->getStartPoint()});
  _thing->update();
  IslandObjectManager::Instance()->lookAt(_thing);
  _closeUp.emplace(_thing->object(), at(from));
}

ThingCloseUp::~ThingCloseUp() {
  if (auto things = IslandObjectManager::Instance()) things->lookAt(nullptr);
  _closeUp.reset();
  if (_thing) _thing->setPose(_thing->accepted());
}

CloseUp::View ThingCloseUp::at(const CloseUp::View& view) const {
  return {_thing->m_position + view.eye, _thing->m_position + view.center};
}

}  // namespace morva
