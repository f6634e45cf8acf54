// Deletes and renames characters, as far as the player means it.
#pragma once
#include <string>

#include "engine/object/scene_object.h"
#include "engine/task/task.h"

namespace morva {

struct SelectedCharacter {
  int32 uuid;
  std::string name;
};

// True when the server has told the characters anew, whatever became of the wish. The windows
// belong to `owner`.

/// Asks twice, with a minute in between to think.
Task<bool> deleteCharacter(SelectedCharacter character, Ref<SceneObject> owner, CancelToken token);
/// Costs a ticket.
Task<bool> renameCharacter(SelectedCharacter character, Ref<SceneObject> owner, CancelToken token);

}  // namespace morva
