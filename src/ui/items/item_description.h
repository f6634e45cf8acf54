// All that there is to know of an item, in every window that shows one; see
// assets/ui/parts/ItemSheet.xml.
#pragma once
#include "engine/object/event.h"
#include "state/item.h"

namespace morva {

struct Sprite;

class ItemDescription : public Component {
 public:
  void show(const Item& item);

  MEMBERS(ItemDescription, Component, _icon, _name, _type, _facts, _comment)

 private:
  UIEvent<std::shared_ptr<Sprite>> _icon;
  UIEvent<std::string> _name, _type, _facts, _comment;
};

}  // namespace morva
