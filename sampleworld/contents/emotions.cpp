// What people can do with their bodies beside fighting.
#include "sampleworld/contents/contents.h"
#include "sampleworld/models/person/gestures.h"

namespace morva::sample {
namespace {

// Numbers here must agree with the files that emotions() packs: 0 and 7 in the first line are
// body_0.mtra and body_7.mtra, and the middle number of each id:file:motion triple is one of them.
std::string table() {
  std::string text = "emotionFileList=0,7\nemotionFileAndIDPairList=";
  // Yields 0:0:0, to 21:0:21, and keeps the last comma, because the same line goes on with 22:7:0.
  for (int id = 0; id < 22; ++id) text += fmt::format("{0}:0:{0},", id);
  text +=
      "22:7:0,26:7:1,40:7:22,41:7:23,42:7:24\n"
      "emotionSitList=0,14,17\n"
      "emotionStandList=2,16,19\n"
      "emotionShowWeaponList=40,41,42\n";
  struct Emotion {
    int shortcut;
    const char *stages, *name;
    int seal = -1;
  };
  // Only the first entry names Emotion; the list takes its type from it. Entries that leave out
  // the seal are written with sealID=-1.
  for (const auto& [shortcut, stages, name, seal] : {
           Emotion{0, "14-17,15-18[LOOP],16-19", "emotion_sit"},
           {1, "3", "emotion_wave"},
           {2, "4[LOOP][WALK]", "emotion_dance"},
           {13, "26[LOOP]", "emotion_spin"},
           {14, "22", "emotion_leap"},
           {16, "5", "emotion_bow", 1},
           {9998, "40,41[LOOP],42", "emotion_fish", 1},
       })
    text += fmt::format(
        "shortcutEmotionID={}\nanimationOrder={}\nshortcutName={}\nsealID={}\nDATA_END\n", shortcut,
        stages, name, seal);
  return text;
}

Archives emotions(const Keys& keys) {
  return {{"avatar/motion.zip",
           {{"body_0.mtra", makeGestures()},
            {"body_7.mtra", makeRareGestures()},
            {"emotion.dat", bytes(enciphered(table(), keys.texts))}}},
          {"automove.zip",
           {{"can_use_emotionid.dat", bytes("emotions during which one is led\nids\n26\n")}}}};
}
// Exists for its initialiser, which registers emotions() at start-up.
const auto emotionArchives = archives<emotions>();

}  // namespace
}  // namespace morva::sample
