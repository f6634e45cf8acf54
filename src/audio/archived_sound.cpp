#include "audio/archived_sound.h"

#include "audio/library/audio_clip_loader.h"
#include "engine/base/log.h"
#include "engine/task/worker.h"
#include "gfx/archives/native_unzip.h"

namespace morva {

Task<std::shared_ptr<SoundClip>> readArchivedSound(std::string archive, std::string entry,
                                                   std::string clipName) {
  co_return co_await onWorker([=]() -> std::shared_ptr<SoundClip> {
    try {
      auto bytes = NativeUnzip::getZipedFile(archive, entry);
      OGGLoader loader;
      return bytes && loader.Load(*bytes) ? loader.CreateAudioClip(clipName) : nullptr;
    } catch (const std::exception&) {  // there may be too little memory for it
      logException(std::current_exception(), "in " + archive + "#" + entry);
      return nullptr;
    }
  });
}

}  // namespace morva
