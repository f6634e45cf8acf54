/*
 * Loads avatars from sample archives and checks how they move, carry things and are drawn. SetUp
 * writes archives for a plain man, and look names the parts in them; a test changes the look or
 * packs further archives before it calls load or show, since loading reads them then. load steps
 * frames until the parts have come, and show puts them on an object of the scene. Where drawing
 * matters, a DrawList is filled and given to a device that only records. The last two tests check
 * archive names and the tables of extras without an avatar.
 */
#include <gtest/gtest.h>

#include "engine/app/frame.h"
#include "engine/base/clock.h"
#include "engine/draw/empty_device.h"
#include "engine/files/folder.h"
#include "engine/settings/settings.h"
#include "foundation/scramble.h"
#include "gfx/avatar/behaviour.h"
#include "gfx/avatar/extras.h"
#include "gfx/scenegraph/behaviour.h"
#include "sampleworld/models/effects/glow.h"
#include "sampleworld/models/person/person.h"
#include "sampleworld/models/person/skeleton.h"
#include "sampleworld/models/scene_file.h"

namespace morva {
namespace {

class AvatarTest : public testing::Test {
 protected:
  void SetUp() override {
    // With the clock stopped, motions don't advance by real time, so the frames below can be
    // foretold.
    clock().stop();
    settings().set("ZIP_PASSWORD", "short");
    // The samples are static because they are the same for each test: they are made once, while
    // the archives are written anew.
    static const auto body = sample::makeBody(sample::Gender::Man, sample::outfits({})[0]);
    static const auto motions = sample::makeMotions(sample::Stance::Unarmed);
    pack("body_1", {
                       {"body_101.mbac", body.model},
                       {"body_101.bmp", body.texture},
                   });
    pack("face_0", {
                       {"face_1.mbac", body.model},
                       {"man/face0_m.bmp", body.texture},
                   });
    pack("hair_0", {
                       {"hair_101.mbac", body.model},
                       {"hair_1.bmp", body.texture},
                   });
    // Hat 7 lies in two archives, so that a test can see which of them is chosen.
    for (int archive : {1, 3})
      pack("hat_" + std::to_string(archive), {
                                                 {"hat_7.mbac", body.model},
                                                 {"hat_7.bmp", body.texture},
                                             });
    pack("motion", {{"body_1.mtra", motions}});
  }
  static void pack(const std::string& name, const sample::Entries& entries) {
    sample::writeArchive(dataFolder().path("avatar/" + name + ".zip"), entries, "short");
  }

  // Runs the loading to its end, one frame after another, and gives none if a part of the look is
  // missing. Both the task and the place it writes to live in this function, so the result can't
  // outlast its target.
  static std::optional<AvatarParts> load(AvatarLook look) {
    std::optional<AvatarParts> parts;
    // The lambda takes parameters rather than captures: a coroutine keeps copies of its
    // parameters, while captures would be gone with the lambda at the end of this statement.
    auto task = [](AvatarLook look, std::optional<AvatarParts>* parts) -> Task<> {
      *parts = co_await LoadAvatar(look);
    }(look, &parts);
    while (!task.done()) stepFrame();
    return parts;
  }
  // The look must be one that loads, since the result is used without a check.
  static AvatarBehaviour& show(const AvatarLook& look) {
    auto& avatar = SceneObject::create("avatar").add<AvatarBehaviour>();
    avatar.Setup(*load(look));
    return avatar;
  }

  // Its parts lie in the archives of SetUp; a weapon of -1 is none.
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
  // There is no archive for weapon 3 and no picture for hair 2. One missing part is enough for the
  // whole avatar to be refused.
  auto armed = look, bald = look;
  armed.m_weaponMbac = 3, bald.m_hairBmp = 2;
  EXPECT_FALSE(load(armed));
  EXPECT_FALSE(load(bald));
}

// The hat's model also shows hair, so its second texture is the very one of the hair. Of the two
// archives with hat 7 the one with the higher number is named. For hat 8 there is none until hat_4
// is packed; its single byte is no model, but finding the name needs just the entry.
TEST_F(AvatarTest, itsHatShowsItsHair) {
  look.m_hatMbac = look.m_hatBmp = 7;
  auto parts = load(look);
  ASSERT_TRUE(parts && parts->hat);
  ASSERT_EQ(parts->hat.textures.size(), 2u);
  EXPECT_EQ(parts->hat.textures[1], parts->hair.textures[0]);
  EXPECT_EQ(GetHatZipName(7, "mbac"), "avatar/hat_3.zip");
  EXPECT_EQ(GetHatZipName(8, "mbac"), "");
  pack("hat_4", {{"hat_8.mbac", Bytes(1)}});
  EXPECT_EQ(GetHatZipName(8, "mbac"), "avatar/hat_4.zip") << "one that the operators have added";
}

TEST_F(AvatarTest, repeatsOrHoldsItsMotion) {
  auto& avatar = show(look);
  // At 30 frames a second, 2 seconds are 60 frames. Repeated, the motion of 40 frames is at frame
  // 20, and the time is brought back to 20 / 30 = .667 seconds; without repeating it stays at
  // frame 40.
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
  // Without motions the avatar keeps its rest pose, which is the one that personBoneAt knows.
  avatar.SetMtra(nullptr);
  avatar.object().setPosition({10, 0, 0});
  auto hand = avatar.GetBoneTransform(sample::LeftHand);
  ASSERT_TRUE(hand);
  avatar.update();
  auto at = sample::personBoneAt(sample::LeftHand);
  // The figure is mirrored in x: a hand at x = at.x in the model stands at 10 - at.x in the scene.
  // The transform was handed out before the update and still follows the bone.
  EXPECT_LT(length(hand->position() - Vector3{10 - at.x, at.y, at.z}), .01f);
  EXPECT_EQ(avatar.GetBoneTransform(sample::LeftHand), hand);
  // A bone that the skeleton doesn't have gives no transform.
  EXPECT_FALSE(avatar.GetBoneTransform(21));
}

TEST_F(AvatarTest, showsWhatItsItemsBring) {
  settings().set("DATA_KEY", "1234567");
  sample::SceneModel model{.pictures = {sample::Picture(1, 1)}};
  model.meshes = {{.vertices = {{}, {{1, 0, 0}}, {{0, 1, 0}}}, .triangles = {0, 1, 2}}};
  auto scene = sample::writeScene(model);
  // Item 70 brings two things: the animated part 31 from uv_1 and effect 5 on the left hand from
  // bone_effect. Both use the same scene of one triangle, so they are told apart by their render
  // queue and position.
  pack("avatar_index", {{"uvAnimation.bin", scrambled(asBytes("70,31\r\n"))}});
  pack("uv_1", {{"uv_31.d4d", scene}});
  pack("bone_effect", {
                          {"boneEffect.bin", scrambled(asBytes("70,LeftHand,5\n"))},
                          {"effect/LeftHand_5.d4d", scene},
                      });
  look.m_appearanceHatID = 70;
  auto& avatar = show(look);
  avatar.update();
  auto shown = avatar.object().allBelow<M3GBehaviour>(true);
  ASSERT_EQ(shown.size(), 2u);
  EXPECT_EQ(shown[0]->renderQueue(), GetRenderQueue(RenderType::OTHER_PLAYER_ADDPARTS, 6));
  EXPECT_EQ(shown[1]->object().position(), avatar.GetBoneTransform(sample::LeftHand)->position());
}

TEST_F(AvatarTest, colorsTheEffectsOnItsBones) {
  settings().set("DATA_KEY", "1234567");
  sample::SceneModel model{.pictures = {sample::Picture(1, 1)}};
  model.meshes = {{.vertices = {{}, {{1, 0, 0}}, {{0, 1, 0}}}, .triangles = {0, 1, 2}}};
  const sample::Light ring{.keys = {{0, {}, {}, sample::sized(1)}}};
  const auto face = sample::makeFace(sample::Gender::Woman, sample::faces()[0]);
  pack("face_0", {
                     {"face_1.mbac", face.model},
                     {"woman/face0_w.bmp", face.texture},
                 });
  // Item 70 names three effects, but there is no file for the one on the hips, and the other two
  // must show without it. The head's effect 6 is found as 20006, because the look is a woman's.
  pack("bone_effect",
       {
           {"boneEffect.bin", scrambled(asBytes("70,LeftHand,5,Head,6,Hips,7\n"))},
           {"effect/LeftHand_5.d4d", sample::writeScene(model)},
           {"effect/Head_20006.d4d", sample::glowingFigure({}, 2, {{ring}})},  // a woman's
       });
  look.m_gender = 1;
  look.m_appearanceWeaponID = 70;
  auto& avatar = show(look);
  const Color red = Color::argb(0x80FF0000);
  avatar.SetEffectColor(red);
  avatar.update();

  // Keeps the emission of each item drawn, which is where the colour of an effect arrives.
  struct Recorder : EmptyDevice {
    std::vector<Color> emissions;
    Recorder() : EmptyDevice(8, 8) {}
    void draw(const DrawItem& item) override { emissions.push_back(item.material->emission); }
  } recorder;
  DrawList list;
  list.begin({.projection = Matrix4::orthographic(-9, 9, -9, 9, -9, 9)}, true);
  // Effects are objects below the avatar, so each drawable there is drawn, the person included.
  // Red must come exactly twice, once for the triangle on the hand and once for the ring on the
  // head.
  for (auto& effect : avatar.object().allBelow<Drawable>(true)) effect->draw(list);
  list.draw(recorder);
  EXPECT_EQ(std::ranges::count(recorder.emissions, red), 2);
  EXPECT_GT(recorder.emissions.size(), 2u) << "the person keeps its own";
}

TEST_F(AvatarTest, keepsItsHeadAtTheEdgeOfThePicture) {
  struct Recorder : EmptyDevice {
    // A set, so that a mesh drawn in several pieces counts once.
    std::set<const Mesh*> drawn;
    Recorder() : EmptyDevice(8, 8) {}
    void draw(const DrawItem& item) override { drawn.insert(item.mesh); }
  } recorder;
  auto face = sample::makeFace(sample::Gender::Man, sample::faces()[0]);
  pack("face_0", {
                     {"face_1.mbac", face.model},
                     {"man/face0_m.bmp", face.texture},
                 });
  auto& avatar = show(look);
  avatar.m_animIndex = 3;  // it falls
  avatar.m_animPlayingTime = .99f;
  avatar.update();
  // Asked after the update, so that the view is centred on the place to which the fall has taken
  // the head.
  Vector3 head = avatar.GetBoneTransform(sample::Head)->position();
  DrawList list;
  // The view is just .2 wide and high around the head. Body, face and hair must still be drawn
  // there, though the fall has moved them far from their rest pose.
  list.begin({.toView = Matrix4::translation(-head),
              .projection = Matrix4::orthographic(-.1f, .1f, -.1f, .1f, -9, 9)},
             true);
  avatar.draw(list);
  list.draw(recorder);
  EXPECT_EQ(recorder.drawn.size(), 3u) << "body, face and hair";
}

TEST(AvatarFiles, lieInArchivesOfThirtyBodies) {
  // Thirty bodies share an archive: 1001 to 1030 lie in 2, and 1031 begins 3. By this count 9941
  // begins 300, which also holds 9999, although that is 58 further on. From 10000 on the answer is
  // archive 0.
  for (auto [body, archive] : {
           std::pair{1000, 1},
           {1001, 2},
           {1030, 2},
           {1031, 3},
           {9941, 300},
           {9999, 300},
           {10000, 0},
       })
    EXPECT_EQ(GetBodyZipName(body), "avatar/body_" + std::to_string(archive) + ".zip") << body;
}

TEST(AvatarExtras, areReadAsFarAsTheyMakeSense) {
  AvatarExtras extras;
  extras.readUvAnimations({"5,1,2\r", "6,x", "5,9", "7"});
  EXPECT_EQ(extras.uvAnimations, (std::map<int32, std::vector<int32>>{
                                     {5, {1, 2}},
                                     {7, {}},
                                 }));
  extras.readBoneEffects({"1234,RightHand,5,Head,7\r", "9,righthand,5", "10,Head", "11,Head,1"});
  using Effects = std::vector<AvatarExtras::Effect>;
  EXPECT_EQ(extras.boneEffects, (std::map<int32, Effects>{
                                    {1234, {{12, 5}, {13, 7}}},
                                    {9, {{0, 5}}},
                                }));
}

}  // namespace
}  // namespace morva
