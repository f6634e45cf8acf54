/*
 * Lets the mascots that are seen speak in bubbles, one after another. A voice goes from silent to
 * waiting when say finds lines for it, begins to speak when admit lets it, and falls silent again
 * in hush. update drives this once a frame, while listen and remarkAtOnce may set voices waiting
 * in between. The order of the voices matters: whoever begins moves to the end, so among the
 * speakers the earliest come first and are the first to get room.
 */
#include "features/mascot/mascot_speech.h"

#include "battle/monster_manager.h"
#include "engine/base/clock.h"
#include "engine/base/random.h"
#include "features/mascot/mascot_manager.h"
#include "foundation/lookup.h"
#include "foundation/parse.h"
#include "text/conversions.h"
#include "text/typed_text.h"
#include "ui/game_master_commands.h"
#include "ui/log/text_log.h"

namespace morva {
namespace {

/// Alone it has all of them speak. Else its number tells how long they are silent, or, below 0,
/// whether they wait for each other.
void steerMascots(const GameMasterCommand::Words& words) {
  // A number such as 5000 sets the silence to five seconds. With -1 the pause is 0 and all who
  // wait begin in the same frame; -2 brings back the usual pause. Other negative numbers change
  // nothing.
  auto& speech = MascotManager::Instance()->speech;
  textLog().SetLog(MSG_SYSTEM, "マスコットメッセージ変更");
  if (words.size() == 1) return speech.remarkAtOnce();
  const int32 value = valueOf(words[1]);
  if (value >= 0) speech.silence = value;
  if (value == -1) speech.pause = 0;
  if (value == -2) speech.pause = MascotSpeech::kPause;
}
const auto command =
    gameMasterCommands({{"/mascotmessage", 1, 2, steerMascots, "SYSTEM    :  ERROR"}});

bool isSeen(const Ref<Mascot>& mascot) { return mascot && mascot->object().active(); }

}  // namespace

void MascotSpeech::update(Speakers speakers, int32 most) {
  constexpr int32 kShown = 4000;
  const int32 milliseconds = clock().frameMilliseconds();
  const bool mustBeQuiet = most == 0;
  dismissUnseen();
  _wait = std::max(_wait - milliseconds, 0);
  admit(speakers);
  for (auto& voice : _voices) {
    if (mustBeQuiet && voice.state != Voice::SILENT) hush(voice);
    // Only speakers use up room. With most at 1 and two of them, the earlier one is drawn; the
    // later one is hidden and its time stands still, so it loses none of its showing time.
    if (voice.state == Voice::SPEAKS && most-- <= 0) {
      voice.bubble->NonActive();
      continue;
    }
    // Time runs on after the words are gone, so the silence is counted from when they began to
    // show, not from when they ended.
    if (voice.state != Voice::WAITS) voice.time += milliseconds;
    if (voice.state == Voice::SPEAKS)
      voice.time > kShown ? hush(voice) : voice.bubble->Draw(voice.mascot->ground());
    else if (voice.state == Voice::SILENT && voice.time > silence)
      remark(voice);
  }
}

/// The first of those who have something to say.
void MascotSpeech::admit(Speakers speakers) {
  // The loop goes on even while nobody may begin, because voiceOf also gives newcomers their
  // voice.
  for (const auto& speaker : speakers) {
    if (!isSeen(speaker)) continue;
    auto& voice = voiceOf(speaker);
    if (_wait > 0 || voice.state != Voice::WAITS) continue;
    voice.state = Voice::SPEAKS;
    _wait = pause;
    // Must come last: afterwards the reference stands for another voice. If B begins in A, B, C,
    // the order becomes A, C, B.
    std::rotate(&voice, &voice + 1, _voices.data() + _voices.size());
  }
}

void MascotSpeech::listen(std::string_view words) {
  const std::string word = lowered(searchWord(words));  // keyboards put blanks behind it
  dismissUnseen();                                      // some may have left since the last frame
  for (auto& voice : _voices) say(voice, get(voice.mascot->kind->answers, word));
}

void MascotSpeech::remarkAtOnce() {
  dismissUnseen();
  for (auto& voice : _voices) remark(voice);
}

void MascotSpeech::end() {
  for (auto& voice : _voices) dismiss(voice);
  _voices.clear();
}

// A new voice may move the whole vector, so a reference from here holds only until the next call.
MascotSpeech::Voice& MascotSpeech::voiceOf(const Ref<Mascot>& mascot) {
  const auto known = std::ranges::find(_voices, mascot, &Voice::mascot);
  return known != _voices.end() ? *known
                                : _voices.emplace_back(Voice{mascot, MessagePlate::create()});
}

void MascotSpeech::remark(Voice& voice) {
  // Combat goes before whatever state the mascot itself is in.
  const int32 state = InCombat() ? MascotKind::COMBAT : voice.mascot->state;
  say(voice, get(voice.mascot->kind->remarks, state));
}

/// One of them, by chance.
void MascotSpeech::say(Voice& voice, const std::vector<MascotKind::Lines>& choice) {
  // Nothing is reset here, so a mascot without lines for its present state is tried again each
  // frame until there are some. An unknown word from listen ends here too.
  if (choice.empty()) return;
  const auto& lines = choice[size_t(randomBetween(0, int32(choice.size())))];
  voice.time = 0;
  if (voice.bubble->SetDrawParameter(lines)) voice.state = Voice::WAITS;
}

void MascotSpeech::hush(Voice& voice) {
  voice.state = Voice::SILENT;
  voice.bubble->NonActive();
}

// The loops after this use voice.mascot unchecked; they rely on voices whose mascot is gone being
// removed here.
void MascotSpeech::dismissUnseen() {
  std::erase_if(_voices, [](Voice& voice) {
    if (isSeen(voice.mascot)) return false;
    dismiss(voice);
    return true;
  });
}

void MascotSpeech::dismiss(Voice& voice) {
  if (voice.bubble) destroy(Ref<SceneObject>(voice.bubble->object()));
}

}  // namespace morva
