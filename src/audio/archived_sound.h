// Sounds lie in the resource archives.
#pragma once
#include <memory>
#include <string>

#include "engine/sound/clip.h"
#include "engine/task/task.h"

namespace morva {

/// Reads and decodes on a worker. None when the entry is missing or damaged.
Task<std::shared_ptr<SoundClip>> readArchivedSound(std::string archive, std::string entry,
                                                   std::string clipName);

}  // namespace morva
