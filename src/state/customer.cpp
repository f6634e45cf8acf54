#include "state/customer.h"

#include "engine/base/global.h"

namespace morva {
namespace {

Global<Customer> theCustomer;

}  // namespace

Customer& customer() { return *theCustomer; }

void Customer::Init() {
  for (size_t place = 0; place < _parts.size(); ++place)  // one may make another
    if (_parts[place]) _parts[place]->atLogin();
  _received.clear();
  sceneState = AREA_CHANGE::SUCCESS;  // nobody will answer what the last link was asked
}

size_t Customer::nextPlace() {
  static size_t count = 0;
  return count++;
}

void Customer::put(size_t place, std::unique_ptr<AnyPart> part) {
  if (place >= _parts.size()) _parts.resize(place + 1);
  _parts[place] = std::move(part);
}

}  // namespace morva
