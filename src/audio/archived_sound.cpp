/*
 * Unpacks an entry and decodes it on a worker, and gives the archive's write time, by which
 * callers notice that it was replaced.
 */
#include "audio/archived_sound.h"

#include "audio/library/audio_clip_loader.h"
#include "engine/files/folder.h"
#include "engine/task/worker.h"
#include "gfx/archives/native_unzip.h"

namespace morva {

Task<std::shared_ptr<SoundClip>> readArchivedSound(std::string archive, std::string entry,
                                                   std::string clipName) {
  // The strings are copied into the work, so it shares none with the waiting coroutine.
  co_return co_await onWorker([=]() -> std::shared_ptr<SoundClip> {
    auto bytes = NativeUnzip::getZipedFile(archive, entry);
    OGGLoader loader;
    return bytes && loader.Load(*bytes) ? loader.CreateAudioClip(clipName) : nullptr;
  });
}

std::filesystem::file_time_type archiveTime(const std::string& archive) {
  std::error_code none;
  const auto time = std::filesystem::last_write_time(dataFolder().path(archive), none);
  return none ? std::filesystem::file_time_type() : time;
}

}  // namespace morva
