/*
 * Keeps the register of component classes by name and the parts of Component that aren't inline.
 * Classes register through detail::addClass, and templates' names are then resolved with
 * ClassInfo::named and ClassInfo::member.
 */
#include "engine/object/component.h"

#include <map>

#include "engine/base/refuse_to_start.h"
#include "engine/object/world.h"

namespace morva {
namespace {

std::map<std::string_view, const ClassInfo*>& classes() {
  // Made on first use, because classes register themselves while static variables are still being
  // initialised, in no fixed order across files.
  static auto& all = *new std::map<std::string_view, const ClassInfo*>;
  return all;
}

}  // namespace

const ClassInfo& detail::addClass(ClassInfo info) {
  static int count = 0;
  info.id = count++;
  auto* kept = new ClassInfo(std::move(info));  // classes last as long as the process
  if (kept->base) kept->base->derived.push_back(kept);
  if (auto [other, isNew] = classes().emplace(kept->name, kept); !isNew)
    refuseToStart("two components are called {}: one in {}, one in {}", kept->name,
                  other->second->file, kept->file);
  return *kept;
}

const ClassInfo* ClassInfo::named(std::string_view name) {
  auto found = classes().find(name);
  return found == classes().end() ? nullptr : found->second;
}

const MemberInfo* ClassInfo::member(std::string_view wanted, const ClassInfo** owner) const {
  // Starts at the class itself, so its members hide those of the same name in a base.
  for (const auto* info = this; info; info = info->base)
    for (auto& member : info->members)
      if (member.name == wanted) {
        // The member's functions expect the object's address as this class, not as the one asked.
        if (owner) *owner = info;
        return &member;
      }
  return nullptr;
}

const ClassInfo& Component::classInfo() {
  static const auto& info =
      detail::makeClass<Component>("Component", "component.h", nullptr, {}, 0);
  return info;
}

void Component::setEnabled(bool enabled) {
  if (_enabled == enabled) return;
  _enabled = enabled;
  if (_object->_live) world().setRunning(*this);
}

CancelToken Component::whileAlive() {
  if (!_alive) _alive = std::make_unique<CancelSource>();
  // Whoever asks only after the end gets a token that is cancelled already.
  if (_ended) _alive->cancel();
  return _alive->token();
}

}  // namespace morva
