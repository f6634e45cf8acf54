// A picture of a whole list that shows the part in sight.
#pragma once
#include "ui/list/list_scroll.h"
#include "ui/widgets/images.h"

namespace morva {

class ListScrollLinkedScrollBarImage : public ImageEx {
 public:
  MEMBERS(ListScrollLinkedScrollBarImage, ImageEx, m_target)

 protected:
  Vector2 cornerCoords(const Rect& part, int corner) const override;

 private:
  struct Window {
    float start, end;  // of the list, from 0 to 1
  };
  Window seen() const;
  Ref<ListScroll> m_target;
};

}  // namespace morva
