// Whoever the sample world sends or lets a player create must have all the files of a figure.
#include "characters/vicinage.h"
#include "state/configuration.h"
#include "state/feature_config.h"
#include "tests/play.h"

namespace morva {
namespace {

struct SamplePeople : Play {
  SamplePeople() { sample::copyArchives(dataFolder().root()); }

  static bool showsUp(const PersonaFigure& figure) {
    auto& player = ModelFactory::Instantiate<Vicinage>();
    player.initialize();
    auto& [weapon, body, hat, decoration] = figure.equip;
    player.load(figure.gender, figure.hairType, figure.hairColor, weapon, body, hat, decoration,
                figure.faceType);
    bool isThere = until([&] { return bool(player.getAvatar().avatarModel); }, 1);
    player.Dispose();
    return isThere;
  }
};

TEST_F(SamplePeople, whoWaitForTheirPlayerShowUp) {
  for (auto& figure : world.characters.all()) EXPECT_TRUE(showsUp(figure)) << figure.name;
}

TEST_F(SamplePeople, showUpWithAllThatCreationOffers) {
  ASSERT_TRUE(result(ReadFlgConfigAsync(world.web.url("/release"))));
  const auto& choices = featureConfig();
  EXPECT_GT(choices.createCharacterHairColor.size(), 4u);
  for (int16 gender : {0, 1}) {
    PersonaFigure usual{.hairType = 1, .hairColor = 1, .gender = gender};
    auto all = [&](const std::vector<int32>& values, int16 PersonaFigure::* choice) {
      for (auto value : values) {
        auto figure = usual;
        figure.*choice = int16(value);
        EXPECT_TRUE(showsUp(figure)) << value;
      }
    };
    all(choices.createCharacterHairType, &PersonaFigure::hairType);
    all(choices.createCharacterHairColor, &PersonaFigure::hairColor);
    all(choices.createCharacterFaceType, &PersonaFigure::faceType);
  }
}

}  // namespace
}  // namespace morva
