/*
 * Gives each object a slot and the number standing in it; ending the object raises that number, so
 * older references read none when the slot is reused.
 */
#include "engine/object/kept.h"

#include "engine/base/log.h"

namespace morva {
namespace {

std::vector<uint32>& freeSlots = *new std::vector<uint32>;

}  // namespace

NoneReference::NoneReference(const std::type_info& type)
    : std::logic_error("a reference to none was used, of type " + nameOf(type)) {}

Kept::Kept() {
  if (freeSlots.empty()) {
    _slot = uint32(detail::numbers.size());
    detail::numbers.push_back(0);
  } else {
    _slot = freeSlots.back();
    freeSlots.pop_back();
  }
  _number = detail::numbers[_slot];
}

Kept::~Kept() { end(); }

bool Kept::destroyed() const { return detail::numbers[_slot] != _number; }

void Kept::end() {
  // The destructor may follow an earlier end(); freeing the slot twice would give it to two
  // objects.
  if (destroyed()) return;
  ++detail::numbers[_slot];
  freeSlots.push_back(_slot);
}

}  // namespace morva
