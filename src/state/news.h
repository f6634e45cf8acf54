// Who wants to know what the server has changed, and when they are told. A component that shows
// something listens, until it is destroyed:
//
//   onChange(CHANGE_FLAG::ITEM).add(_listening, [this] { showItems(); });
//
// A pass takes the changes once and goes through a table of its own, from top to bottom. Another
// scene with another order writes another table. What has no row is told to nobody:
//
//   constexpr ChangeStep<CHANGE_FLAG> kOrder[] = {
//       {CHANGE_FLAG::SKILL, getSkilListFromNative},
//       {CHANGE_FLAG::ITEM, tellOfBag, checkOverflow},
//       {{}, getChatInfoFromNative},  // in every pass
//   };
//   tellChanges(kOrder);
//
// Of all who are called, each one may fail: that is reported, and the others get their turn. What
// is raised meanwhile waits for the next pass, so a step that has to come again raises its change.
#pragma once
#include <typeindex>

#include "engine/base/callback_list.h"
#include "state/customer.h"

namespace morva {

namespace detail {
CallbackList<>& listeners(std::type_index kind, uint64 value);
void callEach(const CallbackList<>& listeners);
void callGuarded(void (*step)());
void reportUntold(const std::type_info& kind, uint64 changes);
}  // namespace detail

/// Called in the order in which they were added. That of listeners which add themselves at the
/// program's start is open: what has to come first is read by a step.
template <class Flag>
CallbackList<>& onChange(Flag change) {
  return detail::listeners(typeid(Flag), uint64(change));
}

template <class Flag>
struct ChangeStep {
  Flag change{};             // none: the step belongs to every pass
  void (*read)() = nullptr;  // before the listeners are told
  void (*then)() = nullptr;  // after them
  const char* trace = "";    // the key of what game masters read of it
};

template <class Flag, size_t count>
void tellChanges(const ChangeStep<Flag> (&order)[count], void (*trace)(const char*) = nullptr) {
  using Mask = typename Changes<Flag>::Mask;
  const auto changes = customer().part<Changes<Flag>>().take();
  auto untold = changes;
  for (const auto& [change, read, then, key] : order) {
    const bool isOfEveryPass = change == Flag{};
    if (!isOfEveryPass && !(changes & Mask(change))) continue;
    untold &= ~Mask(change);
    if (trace && *key) trace(key);
    detail::callGuarded(read);
    if (!isOfEveryPass) detail::callEach(onChange(change));
    detail::callGuarded(then);
  }
  if (untold) detail::reportUntold(typeid(Flag), untold);
}

/// Tells all that came since the last call, one by one, in the order in which it came. The field
/// and the island do this once a frame. A feature's reader listens from the program's start:
///
///   const auto bigMonster = onChange(RECIEVED::DATA_FROM_BIG_MOB).add(getBigMobUuidFromNative);
void tellReceived();

}  // namespace morva
