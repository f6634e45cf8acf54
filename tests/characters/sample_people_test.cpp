// Whoever the sample world sends or lets a player create must have all the files of a figure.
#include "characters/avatar_catalog.h"
#include "characters/vicinage.h"
#include "engine/http/http.h"
#include "state/avatar.h"
#include "state/customer.h"
#include "state/master/load.h"
#include "state/settings/configuration.h"
#include "state/settings/feature_config.h"
#include "tests/play.h"

namespace morva {
namespace {

struct SamplePeople : Play {
  SamplePeople() {
    sample::copyArchives(dataFolder().root());
    result(CreateDataBaseAsync());  // their clothes are items
  }

  // Puts the figure alone into the account's catalog, takes the form made from it and waits for
  // its model to appear. A model that doesn't come gives false when the wait runs out. The form is
  // disposed of before the next figure gets its turn.
  static bool showsUp(const PersonaFigure& figure) {
    customer().part<AccountAvatars>().catalog =
        std::make_shared<PersonaSlotPacket>(PersonaSlotPacket{1, {figure}});
    auto& person = *NativeConnection::getAvatarCatalogFormNative().at(0).avatar;
    bool isThere = until([&] { return bool(person.getAvatar().avatarModel); }, 1);
    person.Dispose();
    return isThere;
  }
};

TEST_F(SamplePeople, whoWaitForTheirPlayerShowUp) {
  for (auto& figure : world.characters.all()) EXPECT_TRUE(showsUp(figure)) << figure.name;
}

TEST_F(SamplePeople, showUpWithAllThatCreationOffers) {
  applyGameSettings(result(http({.url = world.web.url("/release/gameSettings_u")})).body);
  const auto& choices = featureConfig();
  // An empty list would let its loop below pass without trying a single figure.
  EXPECT_GT(choices.createCharacterHairColor.size(), 4u);
  for (int16 gender : {0, 1}) {
    PersonaFigure usual{.hairType = 1, .hairColor = 1, .gender = gender};
    // Varies one field at a time through a member pointer while the others keep their usual value,
    // so the figures tried are the sum of the choices and not their product.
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
