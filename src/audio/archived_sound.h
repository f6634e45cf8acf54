// Sounds lie in the resource archives.
#pragma once
#include <filesystem>
#include <memory>
#include <string>

#include "engine/sound/clip.h"
#include "engine/task/task.h"

namespace morva {

/// Reads and decodes on a worker. None when the entry is missing or damaged; throws when there is
/// too little memory for it, so that it may be tried again.
Task<std::shared_ptr<SoundClip>> readArchivedSound(std::string archive, std::string entry,
                                                   std::string clipName);
/// Tells an archive from the one that replaces it; the same for all that are missing.
std::filesystem::file_time_type archiveTime(const std::string& archive);

}  // namespace morva
