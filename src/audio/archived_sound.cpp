#include "audio/archived_sound.h"

#include "audio/library/audio_clip_loader.h"
#include "engine/task/worker.h"
#include "gfx/archives/native_unzip.h"

namespace morva {

Task<std::shared_ptr<SoundClip>> readArchivedSound(std::string archive, std::string entry,
                                                   std::string clipName) {
  auto loader = std::make_shared<OGGLoader>();
  bool loaded = co_await onWorker([=] {
    auto bytes = NativeUnzip::getZipedFile(archive, entry);
    return bytes && loader->Load(*bytes);
  });
  co_return loaded ? loader->CreateAudioClip(clipName) : nullptr;
}

}  // namespace morva
