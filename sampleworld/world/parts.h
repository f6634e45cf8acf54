// What each feature keeps with a person or with a world, without either knowing of the feature.
#pragma once
#include <map>
#include <memory>
#include <typeindex>

namespace morva::sample {

class Parts {
 public:
  /// Made at its first use: `person.part<Bag>().items`.
  template <class Part>
  Part& part() {
    auto& part = _parts[typeid(Part)];
    if (!part) part = std::make_shared<Part>();
    return *static_cast<Part*>(part.get());
  }

 private:
  std::map<std::type_index, std::shared_ptr<void>> _parts;
};

}  // namespace morva::sample
