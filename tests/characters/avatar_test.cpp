/*
 * Dresses an avatar from rows of the item table, moves it through its motions and loads its figure
 * from archives. The setters only choose numbers for models and textures, which the tests read
 * from the avatar's fields; load() and Rebuild() turn such numbers into a figure over the
 * following frames. The clock is stopped by the fixture, so time passes only through stepFrame(),
 * and the table has to exist before addItem() fills it.
 */
#include "characters/avatar.h"

#include <gtest/gtest.h>

#include "engine/app/frame.h"
#include "engine/base/clock.h"
#include "engine/base/global.h"
#include "engine/files/folder.h"
#include "engine/settings/settings.h"
#include "sampleworld/models/person/person.h"
#include "state/master/db_access.h"
#include "state/master/item.h"
#include "state/settings/configuration.h"
#include "state/settings/feature_config.h"

namespace morva {
namespace {

struct Avatar : testing::Test {
  Avatar() {
    clock().stop();
    DBAccess::Instance().OpenDB();
    run("CREATE TABLE ItemMaster (ItemID,Name,Type,BuyPrice,SellPrice,Attack,Defence,Range,Slot,"
        "Level,Model,Texture,Mode,Comment);\n");
  }
  static void run(std::string_view script) { DBAccess::Instance().ExecSQL(asBytes(script)); }
  static void addItem(int32 id, const ItemDB& item) {
    run(
        fmt::format("INSERT INTO ItemMaster (ItemID,Type,Model,Texture,Mode) "
                    "VALUES ({},{},{},{},{});\n",
                    id, item.type, item.model, item.texture, item.flag));
  }
  Morva_Avatar& avatar = ModelFactory::Instantiate<Morva_Avatar>();
};

TEST_F(Avatar, wearsTheFiguresThatItemsName) {
  addItem(1, {.model = 101, .texture = 106});
  addItem(2, {.model = 101, .texture = 150});
  avatar.setArmorID(1);
  // Both armours name model 101, yet texture 106 leads to body 3 and texture 150 to body 1: the
  // texture has its say in the choice.
  EXPECT_EQ(avatar.m_bodyMbac, 3);
  EXPECT_EQ(avatar.m_bodyBmp, 106);
  avatar.setArmorID(2);
  EXPECT_EQ(avatar.m_bodyMbac, 1);
  avatar.setArmorID(0);
  EXPECT_EQ(avatar.m_bodyBmp, 150);

  addItem(4541, {.type = ItemDB::TYPE_BOW, .model = 7, .texture = 8, .flag = 512});
  avatar.setWeaponID(4541);
  EXPECT_EQ(avatar.m_weaponMbac, 1002);
  // The mode isn't the number in the row: a flag of 512 becomes mode 1.
  EXPECT_EQ(avatar.m_weaponMode, 1u);
  EXPECT_EQ(avatar.getWeaponType(), ARROW);
}

TEST_F(Avatar, hasAHairStyleOfItsGender) {
  configuration().hairModelCount = 2;
  avatar.m_gender = 1;
  // With two models, type 2 is the last of them, 202. Type 3 lies beyond and falls back to the
  // first, 201, while 150 is taken as the figure's own number.
  for (auto [type, figure] : {
           std::pair{0, 201},
           {2, 202},
           {3, 201},
           {150, 150},
       }) {
    avatar.setHairType(type);
    EXPECT_EQ(avatar.m_hairMbac, figure) << type;
  }
}

TEST_F(Avatar, hidesItsHairUnderSomeHats) {
  featureConfig().isUseHiddenHairStyleMode = 1;
  addItem(5, {.model = 3, .texture = 1501, .flag = ItemDB::FLAG_HIDDEN_HAIR});
  avatar.setDecorationID(5);
  EXPECT_EQ(avatar.m_decoBmp, 506);
  EXPECT_TRUE(avatar.m_hiddenHair);
  // Taking the hat off must show the hair again, or the avatar would stay bald.
  avatar.setDecorationID(0);
  EXPECT_EQ(avatar.m_decoMbac, 0);
  EXPECT_FALSE(avatar.m_hiddenHair);
}

TEST_F(Avatar, repeatsOrHoldsTheEndsOfItsMotions) {
  struct {
    int32 action;
    float time, then;
  } cases[] = {
      {4, 592, 151},
      {3, 442, 449},
      {1, 352, 361},
  };
  // The same step of 0.02 seconds takes action 4 past its end, from 592 back to 151, while action
  // 1 stops at 361.
  for (auto [action, time, then] : cases) {
    avatar.setMtraAnim(NORMAL, action);
    avatar.m_animeTime = time;
    stepFrame(.02);
    avatar.AnimUpdate();
    EXPECT_NEAR(avatar.m_animeTime, then, 1e-3) << action;
  }
  // Speaks of the last case, action 1, which is held at its end.
  EXPECT_TRUE(avatar.isEndMotion());
}

TEST_F(Avatar, keepsToActionsThatItsSetHas) {
  avatar.setMtraAnim(ARROW, 5);
  // The bow's set has no action 12, so the request is dropped and 5 goes on.
  avatar.setMtraAnim(ARROW, 12);
  EXPECT_EQ(avatar.m_animIndex, 5);
  // A set of -1 means the present one, here still ARROW.
  avatar.setMtraAnim(-1, 11);
  EXPECT_EQ(avatar.m_mtra, ARROW);
  EXPECT_TRUE(avatar.isAttackMotion());
  avatar.setMtraAnim(NORMAL, 11);
  // Action 11 exists for the bow but not in NORMAL. As the set changes, the old action can't go
  // on, and 0 takes its place.
  EXPECT_EQ(avatar.m_animIndex, 0);

  // Being in this list is what makes EMOTION2 an emotion; -1 then leads back to NORMAL instead of
  // staying in the set.
  motionManager().emotions.emotionFileList = {EMOTION2};
  avatar.setMtraAnim(EMOTION2, 0);
  avatar.setMtraAnim(-1, 1);
  EXPECT_EQ(avatar.m_mtra, NORMAL) << "whatever else it does ends the emotion";
  EXPECT_EQ(avatar.m_animIndex, 1);
}

TEST_F(Avatar, showsTheNewFigureOnceItIsComplete) {
  // Has to match the password that pack() gives the archives below, or none of them could be
  // opened.
  settings().set("ZIP_PASSWORD", "key");
  auto body = sample::makeBody(sample::Gender::Man, sample::outfits({})[0]);
  auto pack = [&](const char* name, const char* model, const char* texture) {
    sample::writeArchive(dataFolder().root() / "avatar" / name,
                         {
                             {model, body.model},
                             {texture, body.texture},
                         },
                         "key");
  };
  pack("body_1.zip", "body_101.mbac", "body_101.bmp");
  pack("face_0.zip", "face_1.mbac", "man/face0_m.bmp");
  pack("hair_0.zip", "hair_101.mbac", "hair_1.bmp");
  auto frames = [] {
    for (int i = 0; i < 20; ++i) stepFrame();
  };
  avatar.load(0, 1, 1, 0, 0, 0, 0, 0);
  // load() only begins the work; the model appears during the frames that follow.
  EXPECT_FALSE(avatar.avatarModel);
  frames();
  ASSERT_TRUE(avatar.avatarModel);
  auto first = avatar.avatarModel->GetBodyFigure().shape;
  EXPECT_TRUE(first);
  avatar.m_hairBmp = 9;  // which doesn't exist
  avatar.Rebuild();
  frames();
  // A rebuild that lacks a part must leave the old figure standing, so the shape is the very same
  // one as before.
  EXPECT_EQ(avatar.avatarModel->GetBodyFigure().shape, first);
  auto& copy = avatar.Clone();
  // The copy takes over the number that was asked for, though no figure was ever made from it.
  EXPECT_EQ(copy.m_hairBmp, 9);
  avatar.load(0, 1, 1, 0, 0, 0, 0, 0);
  avatar.Dispose();  // while its figure is on its way
  // Nothing is compared here: the frames let the load that was under way run on, and it must not
  // touch the avatar that is gone.
  frames();
}

}  // namespace
}  // namespace morva
