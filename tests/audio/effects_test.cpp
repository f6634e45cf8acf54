/*
 * Plays effects from an archive that the fixture writes, on the test's clock, and asks what is
 * heard after so many frames. To change the effects, a test edits entries, calls write() and
 * SELoadAsync(), and passes some frames before it plays them. The tones last 0.3 seconds, so what
 * is heard for longer has been repeated.
 */
#include "engine/files/folder.h"
#include "sampleworld/models/archive.h"
#include "tests/audio/audio_test.h"

namespace morva {
namespace {

struct EffectsTest : AudioTest {
  EffectsTest() {
    for (int id = 1; id < 11; ++id) entries[std::to_string(id) + ".ogg"] = toneFile(1, 0.3f, 0);
    entries["6.ogg"] = {1, 2, 3};
    write();
    effects().InitializeAsync();
    effects().SetUserVolume(0.5f);
    pass(0.3);
  }
  void write() { sample::writeArchive(dataFolder().path("se.zip"), entries, "short"); }
  static bool heard(int32 id) { return audio().IsHeard({.type = AudioType::SE, .id = id}); }

  sample::Entries entries;
};

TEST_F(EffectsTest, playsAfterItsDelayAtTheSquareOfTheVolume) {
  ASSERT_TRUE(effects().IsReady());
  EXPECT_FALSE(effects().IsLoaded(6)) << "it is damaged";
  effects().PlayJingle(3, 250);
  pass(0.2);
  EXPECT_FALSE(heard(3));
  pass(0.1);
  EXPECT_TRUE(heard(3));
  auto jingle = audio().object().at("Jingle")->find<AudioController>();
  EXPECT_FLOAT_EQ(jingle->infos()[0].source->volume, 0.25f);
  pass(0.4);
  EXPECT_FALSE(heard(3));

  effects().PlaySkillSE(4, 5000);
  // Drops the wait of five seconds but not the sound, which is heard a tenth later.
  effects().RemoveSEDelay(4);
  pass(0.1);
  EXPECT_TRUE(heard(4));
}

TEST_F(EffectsTest, eightWaitAtMostAndEachOnce) {
  // Effect 1 counts once, so 1, 2, 3, 4, 5, 7, 8 and 9 fill the eight places and 10 finds none. 6
  // is left out because it can't be loaded.
  for (int id : {1, 1, 2, 3, 4, 5, 7, 8, 9, 10}) effects().PlaySkillSE(id);
  pass(0.1);
  EXPECT_TRUE(heard(9));
  EXPECT_FALSE(heard(10));
}

TEST_F(EffectsTest, repeatsForItsTimeOrUntilItsOwnerIsGone) {
  effects().PlaySkillSE(1, 0, 2000);
  for (int tenths = 0; tenths < 20; ++tenths) {
    pass(0.1);
    EXPECT_GT(loudness(440), 0.02) << tenths;
  }
  pass(0.2);
  EXPECT_NEAR(loudness(440), 0, 1e-3);

  auto& owner = SceneObject::create("owner");
  effects().PlaySkillSE(1, 0, 2000);
  effects().PlaySkillSE(2, 0, 2000, Ref<Kept>(owner));
  effects().PlaySkillSE(3, 500, 2000, Ref<Kept>(owner));
  effects().PlaySkillSE(4, 500, 0, Ref<Kept>(owner));
  pass(0.3);
  EXPECT_TRUE(heard(1) && heard(2));
  // At 0.3 seconds 3 and 4 still wait for their 500 ms. At 0.6 the repeating 3 has been dropped
  // with its owner, while 4, which plays once, has begun.
  destroyNow(Ref(owner));
  pass(0.1);
  EXPECT_TRUE(heard(1) && !heard(2));
  pass(0.2);
  EXPECT_TRUE(heard(4) && !heard(3)) << "only what ends by itself still begins";
}

TEST_F(EffectsTest, aBrokenOffCastFallsSilent) {
  effects().CastSEPlay(5, 0, 9000);
  pass(1);
  EXPECT_TRUE(heard(5));
  effects().CastSEStop();
  EXPECT_FALSE(heard(5));

  // Were the 9000 ms of the first cast still counted, this one would sound on at 0.8 seconds.
  effects().CastSEPlay(5, 0, 500);
  pass(0.4);
  EXPECT_TRUE(heard(5));
  pass(0.4);
  EXPECT_FALSE(heard(5)) << "the first cast's time is forgotten";
  effects().CastSEPlay(5, 0, 500);
  pass(0.1);
  EXPECT_TRUE(heard(5));
}

TEST_F(EffectsTest, knowsThoseThatAnUpdateBrought) {
  effects().SELoadAsync();
  EXPECT_TRUE(effects().IsReady()) << "nothing new";
  entries.erase("3.ogg"), entries["12.ogg"] = toneFile(1, 0.3f, 0);
  write();
  effects().SELoadAsync();
  pass(0.3);
  EXPECT_TRUE(effects().IsLoaded(12));
  EXPECT_FALSE(effects().IsLoaded(3));
  effects().PlaySystemSE(12);
  pass(0.1);
  EXPECT_TRUE(heard(12));
}

TEST_F(EffectsTest, aBadNameEndsTheList) {
  // Needs new audio objects, for the fixture's have their effects loaded already.
  destroyNow(Ref(audio().object()));
  instantiate(*loadTemplate("parts/Audio"));
  dataFolder().remove("se.zip");
  effects().SELoadAsync();
  pass(0.3);
  EXPECT_TRUE(effects().IsReady());
  EXPECT_FALSE(effects().IsLoaded(1));

  // By name it sorts between 2.ogg and 3.ogg: what comes before it is kept, and the reading ends
  // there.
  entries["2x.ogg"] = {};
  write();
  effects().SELoadAsync();  // after the download
  pass(0.3);
  EXPECT_TRUE(effects().IsLoaded(1));
  EXPECT_TRUE(effects().IsLoaded(2));
  EXPECT_FALSE(effects().IsLoaded(3));
}

}  // namespace
}  // namespace morva
