// What sounds are told apart by.
#pragma once
#include <optional>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/base/types.h"
#include "engine/math/vector.h"

namespace morva {

enum class AudioType : int32 { BGM, SE, VOICE };
inline std::vector<std::pair<std::string_view, AudioType>> enumNames(AudioType) {
  return {
      {"bgm", AudioType::BGM},
      {"se", AudioType::SE},
      {"voice", AudioType::VOICE},
  };
}

enum class AudioEffect : int32 { NONE, FADE_IN, FADE_OUT };

/// Whom a sound belongs to: nobody else can stop it by chance.
struct AudioPlayReceiver {
  virtual ~AudioPlayReceiver() = default;
  /// Where sounds with a place are heard.
  virtual Vector3 GetAudioPosition() const { return {}; }
};

/// Which sounds are meant. What is left out doesn't matter.
struct Sounds {
  std::optional<AudioType> type{};
  std::optional<int32> controller{}, id{};
  const AudioPlayReceiver* receiver = nullptr;
};

}  // namespace morva
