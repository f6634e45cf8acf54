// Mascots: where they fit, what they look like, and what they say.
#include "sampleworld/models/monsters/mascots.h"

#include "sampleworld/contents/contents.h"

namespace morva::sample {
namespace {

// Registers three mascots with their names, lines and models, tied together by MascotID: 1 is the
// bird, 2 the kitten, 3 the whale.
const auto mascotMaster = masterRows("MascotMaster", R"(MascotID|MascotBonusType|EuipPart
1|0|199
2|0|59
3|0|256)");

const auto othersToo = settingLines(SettingsFile::Game, "isMascotOtherDraw=1");

constexpr auto kNames = R"(1,ことり@@肩が好き。~Little bird@@It likes shoulders.
2,こねこ@@あたたかい場所を知っている。~Kitten@@It knows where it is warm.
3,くじら@@空を泳ぐ。~Whale@@It swims in the sky.
)";
// MascotID, the sort of line, then the words. Lines of sort 3 carry two more fields, in both
// languages.
constexpr auto kBird = R"(1,0,いい風<3>~What a breeze<3>
1,1,ぱたぱた~Flap flap
1,2,がんばれ！~You can do it!
1,3,ピッ！,hello,こんにちは~Tweet!,hello,hi
)";
constexpr auto kCat = R"(2,0,ふぁ…~Yawn...
2,3,♪,hello,ねこ~♪,hello,cat
)";

Archives mascots(const Keys& keys) {
  const auto hidden = [&](const char* text) { return scrambled(text, keys.scramble); };
  // The whale has a name but no file of lines. The texts are scrambled here; the models go in as
  // mascotFiles() gives them.
  return {{"mascot/mascot_setting.zip",
           {{"mascot_comment.bin", hidden(kNames)},
            {"mascot_1.bin", hidden(kBird)},
            {"mascot_2.bin", hidden(kCat)},
            {"NoDisplayArea.bin", hidden("265\n")}}},
          {"mascot/mascot_model_1.zip", mascotFiles()}};
}
const auto mascotArchives = archives<mascots>();

}  // namespace
}  // namespace morva::sample
