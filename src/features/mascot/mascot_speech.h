// What the player's mascots say: now and then something by themselves, and an answer to the player.
// They take turns, and only so many speak at a time.
#pragma once
#include <span>

#include "features/mascot/mascot.h"
#include "presentation/overlay/speech_bubble.h"

namespace morva {

class MascotSpeech {
 public:
  using Speakers = std::span<const Ref<Mascot>>;

  static constexpr int32 kPause = 1000;
  // Milliseconds, which game masters change
  int32 pause = kPause;   // from one to the next
  int32 silence = 30000;  // of each, before it thinks of something

  /// Once a frame: those speak who are seen. With 0 all are quiet at once.
  void update(Speakers speakers, int32 most);
  /// What the player says may be a word that they know.
  void listen(std::string_view words);
  void remarkAtOnce();
  void end();

 private:
  struct Voice {
    enum State { SILENT, WAITS, SPEAKS };
    Ref<Mascot> mascot;
    Ref<MessagePlate> bubble;
    State state = SILENT;
    int32 time = 0;  // since its last words began to show
  };
  Voice& voiceOf(const Ref<Mascot>& mascot);
  static void say(Voice& voice, const std::vector<MascotKind::Lines>& choice);
  static void remark(Voice& voice);
  static void hush(Voice& voice);
  static void dismiss(Voice& voice);
  void dismissUnseen();
  void admit(Speakers speakers);

  std::vector<Voice> _voices;  // those who speak, by when they began; the others anywhere
  int32 _wait = 0;             // until the next one may begin
};

}  // namespace morva
