// Whoever the sample world sends or lets a player create must have all the files of a figure.
#include "characters/vicinage.h"
#include "sampleworld/models/person/person.h"
#include "sampleworld/world/characters.h"
#include "sampleworld/world/resources.h"
#include "tests/play.h"

namespace morva {
namespace {

struct SamplePeople : testing::Test {
  SamplePeople() {
    clock().stop();
    settings().set("ZIP_PASSWORD", sample::Keys().archives);
    sample::copyArchives(dataFolder().root());
  }

  static bool showsUp(const PersonaFigure& figure) {
    auto& player = ModelFactory::Instantiate<Vicinage>();
    player.initialize();
    auto& [weapon, body, hat, decoration] = figure.equip;
    player.load(figure.gender, figure.hairType, figure.hairColor, weapon, body, hat, decoration,
                figure.faceType);
    for (int i = 0; i < 100 && !player.getAvatar().avatarModel; ++i) stepFrame();
    bool isThere = bool(player.getAvatar().avatarModel);
    player.Dispose();
    return isThere;
  }
};

TEST_F(SamplePeople, whoWaitForTheirPlayerShowUp) {
  for (auto& figure : sample::Characters(dataFolder().path("none")).all())
    EXPECT_TRUE(showsUp(figure)) << figure.name;
}

TEST_F(SamplePeople, canBeCreatedWithEveryHairAndFace) {
  for (int16 gender : {0, 1}) {
    for (int16 type = 1; type <= sample::kHairStyles; ++type)
      EXPECT_TRUE(showsUp({.hairType = type, .hairColor = 1, .gender = gender})) << type;
    for (int16 color = 1; color <= int16(sample::hairColors().size()); ++color)
      EXPECT_TRUE(showsUp({.hairType = 1, .hairColor = color, .gender = gender})) << color;
    for (int16 face = 0; face < int16(sample::faces().size()); ++face)
      EXPECT_TRUE(showsUp({.hairType = 1, .hairColor = 1, .gender = gender, .faceType = face}))
          << face;
  }
}

}  // namespace
}  // namespace morva
