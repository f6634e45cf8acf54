#include <gtest/gtest.h>

#include "engine/app/frame.h"
#include "engine/base/clock.h"
#include "engine/base/global.h"
#include "engine/files/folder.h"
#include "engine/settings/settings.h"
#include "gfx/avatar/behaviour.h"
#include "gfx/avatar/extras.h"
#include "sampleworld/models/person/person.h"
#include "sampleworld/models/person/skeleton.h"

namespace morva {
namespace {

class AvatarTest : public testing::Test {
 protected:
  void SetUp() override {
    resetGlobals();
    clock().stop();
    settings().set("ZIP_PASSWORD", "short");
    static const auto body = sample::makeBody(sample::Gender::Man, sample::outfits({})[0]);
    static const auto motions = sample::makeMotions(sample::Stance::Unarmed);
    pack("body_1", {
                       {"body_101.mbac", body.model  },
                       {"body_101.bmp",  body.texture}
    });
    pack("face_0", {
                       {"face_1.mbac",     body.model  },
                       {"man/face0_m.bmp", body.texture}
    });
    pack("hair_0", {
                       {"hair_101.mbac", body.model  },
                       {"hair_1.bmp",    body.texture}
    });
    for (int archive : {1, 3})
      pack("hat_" + std::to_string(archive),
           {
               {"hat_7.mbac", body.model  },
               {"hat_7.bmp",  body.texture}
      });
    pack("motion", {
                       {"body_1.mtra", motions}
    });
  }
  static void pack(const std::string& name, const sample::Entries& entries) {
    sample::writeArchive(dataFolder().path("avatar/" + name + ".zip"), entries, "short");
  }

  static std::optional<AvatarParts> load(AvatarLook look) {
    std::optional<AvatarParts> parts;
    auto task = [](AvatarLook look, std::optional<AvatarParts>* parts) -> Task<> {
      *parts = co_await LoadAvatar(look);
    }(look, &parts);
    while (!task.done()) stepFrame();
    return parts;
  }
  static AvatarBehaviour& show(const AvatarLook& look) {
    auto& avatar = SceneObject::create("avatar").add<AvatarBehaviour>();
    avatar.Setup(*load(look));
    return avatar;
  }

  AvatarLook look{.m_bodyMbac = 101,
                  .m_bodyBmp = 101,
                  .m_faceMbac = 1,
                  .m_hairMbac = 101,
                  .m_hairBmp = 1,
                  .m_weaponMbac = -1};
};

TEST_F(AvatarTest, comesWholeOrNotAtAll) {
  auto parts = load(look);
  ASSERT_TRUE(parts);
  EXPECT_FALSE(parts->weapon);
  EXPECT_FALSE(parts->hat);
  EXPECT_EQ(parts->mtra->actions(), 6);
  auto armed = look, bald = look;
  armed.m_weaponMbac = 3, bald.m_hairBmp = 2;
  EXPECT_FALSE(load(armed));
  EXPECT_FALSE(load(bald));
}

TEST_F(AvatarTest, itsHatShowsItsHair) {
  look.m_hatMbac = look.m_hatBmp = 7;
  auto parts = load(look);
  ASSERT_TRUE(parts && parts->hat);
  ASSERT_EQ(parts->hat.textures.size(), 2u);
  EXPECT_EQ(parts->hat.textures[1], parts->hair.textures[0]);
  EXPECT_EQ(GetHatZipName(7, "mbac"), "avatar/hat_3.zip");
  EXPECT_EQ(GetHatZipName(8, "mbac"), "");
}

TEST_F(AvatarTest, repeatsOrHoldsItsMotion) {
  auto& avatar = show(look);
  avatar.m_animIndex = 4;  // of 40 frames
  avatar.m_autoAnim = false;
  avatar.m_animPlayingTime = 2;
  avatar.update();
  EXPECT_NEAR(avatar.shownFrame(), 20, 1e-3);
  EXPECT_NEAR(avatar.m_animPlayingTime, .667f, 1e-3);
  avatar.m_animLoop = false;
  avatar.m_animPlayingTime = 2;
  avatar.update();
  EXPECT_NEAR(avatar.shownFrame(), 40, 1e-3);
}

TEST_F(AvatarTest, carriesThingsOnItsBones) {
  auto& avatar = show(look);
  avatar.SetMtra(nullptr);
  avatar.object().setPosition({10, 0, 0});
  auto hand = avatar.GetBoneTransform(sample::LeftHand);
  ASSERT_TRUE(hand);
  avatar.update();
  auto at = sample::personBoneAt(sample::LeftHand);
  EXPECT_LT(length(hand->position() - Vector3{10 - at.x, at.y, at.z}), .01f);
  EXPECT_EQ(avatar.GetBoneTransform(sample::LeftHand), hand);
  EXPECT_FALSE(avatar.GetBoneTransform(21));
}

TEST(AvatarFiles, lieInArchivesOfThirtyBodies) {
  for (auto [body, archive] : {
           std::pair{1000,  1  },
           {1001,  2  },
           {1030,  2  },
           {1031,  3  },
           {9941,  300},
           {9999,  300},
           {10000, 0  }
  })
    EXPECT_EQ(GetBodyZipName(body), "avatar/body_" + std::to_string(archive) + ".zip") << body;
}

TEST(AvatarExtras, areReadAsFarAsTheyMakeSense) {
  AvatarExtras extras;
  extras.readUvAnimations({"5,1,2\r", "6,x", "5,9", "7"});
  EXPECT_EQ(extras.uvAnimations, (std::map<int32, std::vector<int32>>{
                                     {5, {1, 2}},
                                     {7, {}    }
  }));
  extras.readBoneEffects({"1234,RightHand,5,Head,7\r", "9,righthand,5", "10,Head", "11,Head,1"});
  using Effects = std::vector<AvatarExtras::Effect>;
  EXPECT_EQ(extras.boneEffects, (std::map<int32, Effects>{
                                    {1234, {{12, 5}, {13, 7}}},
                                    {9,    {{0, 5}}          }
  }));
}

}  // namespace
}  // namespace morva
