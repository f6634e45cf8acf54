/*
 * Runs the caller's write and turns a thrown standard exception into a log entry, a message to the
 * player and false.
 */
#include "ui/own_files.h"

#include "engine/base/log.h"
#include "ui/windows/ask.h"

namespace morva {

bool isStored(const std::function<void()>& store, Ref<SceneObject> owner, const char* failure) try {
  store();
  return true;
} catch (const std::exception&) {
  logException(std::current_exception(), "while something of the player's was stored");
  tell(failure, std::move(owner));
  return false;
}

}  // namespace morva
