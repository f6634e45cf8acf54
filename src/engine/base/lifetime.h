// State that the process shares and that ends before it: with a scene, or whatever else begins
// anew.
#pragma once
#include <vector>

#include "engine/base/global.h"

namespace morva {

/// How long such a state lasts. `end()` destroys what belongs to it, the youngest first; each is
/// made anew at its next use. Say it while nobody holds any of it.
class Lifetime {
 public:
  void end();

 private:
  template <class T, Lifetime& lifetime>
  friend class Lasting;
  class Member {
   public:
    virtual void end() = 0;

   protected:
    ~Member() = default;
  };
  void made(Member& member);

  std::vector<Member*> _members;  // in the order of their making
};

/// A Global that ends with its lifetime. Each lifetime has a name for it: PerScene<Fingers>
/// fingers;
template <class T, Lifetime& lifetime>
class Lasting final : Lifetime::Member {
 public:
  T& operator*() {
    if (T* value = _value.existing()) return *value;
    T& value = *_value;
    lifetime.made(*this);
    return value;
  }
  T* operator->() { return &**this; }
  /// None before the first use: for clean-up that must not make it again.
  T* existing() { return _value.existing(); }

 private:
  void end() override { _value.reset(); }
  Global<T> _value;
};

/// The next scene begins without what this one has left. The old one's last hooks still find it.
inline constinit Lifetime oneScene;
template <class T>
using PerScene = Lasting<T, oneScene>;

}  // namespace morva
