/*
 * Keeps how many frames each action of each motion set has, and which emotions show the weapon.
 * The sets before EMOTION2 come from a fixed table, which is there from the first call of
 * motionManager(). ReadPlayerMotionData() then starts over from that table and adds the further
 * sets and the emotions from the archive.
 */
#include "characters/motions.h"

#include "engine/base/global.h"
#include "foundation/aes_cipher.h"
#include "foundation/parse.h"
#include "foundation/text.h"
#include "gfx/archives/native_unzip.h"
#include "gfx/model_cache.h"

namespace morva {
namespace {

Global<MotionManager> theMotions;

// The place in a row is the action: in SWORD, WALK is 1 and has 24 frames.
const std::map<int32, std::vector<int32>> kKnown = {
    {EMOTION,
     {30, 30, 30, 30, 60, 30, 60, 60, 60, 60, 45, 30, 60, 75, 30, 30, 30, 30, 30, 30, 60, 60}},
    {NORMAL, {60, 24, 60, 30, 40, 30}},
    {SWORD, {30, 24, 30, 30, 40, 30, 30, 30, 30, 30, 30, 30}},
    {ARROW, {30, 24, 30, 30, 40, 30, 30, 30, 30, 30, 30, 30}},
    {CLUB, {30, 24, 30, 30, 40, 30, 30, 30, 30, 30, 30, 30}},
    {CLOW, {30, 24, 24, 30, 40, 30, 30, 30, 30, 30, 30, 30}},
    {THROW, {30, 24, 30, 30, 40, 30, 30, 30, 30, 30, 30, 30}},
};

/// The number in body_N.mtra.
std::optional<int32> setOf(std::string_view file) {
  constexpr std::string_view kBefore = "body_", kBehind = ".mtra";
  // "body_12.mtra" has 12 characters, of which 5 before and 5 behind are cut off, leaving "12".
  if (!file.starts_with(kBefore) || !file.ends_with(kBehind)) return {};
  return parseInt(file.substr(kBefore.size(), file.size() - kBefore.size() - kBehind.size()));
}

}  // namespace

MotionManager& motionManager() {
  // Only a new manager gets the table, or each call would throw away what was read from the
  // archive.
  if (!theMotions.existing()) theMotions->motionFrame = kKnown;
  return *theMotions;
}

int32 MotionManager::GetMotionFrame(int32 set, int32 action) const {
  auto found = motionFrame.find(set);
  // Negative actions such as KEEP are ruled out before the cast, which would make them huge.
  bool exists = found != motionFrame.end() && action >= 0 && size_t(action) < found->second.size();
  return exists ? found->second[size_t(action)] : -1;
}

int32 MotionManager::GetMtraIndexNum(int32 set) const {
  auto found = motionFrame.find(set);
  return found == motionFrame.end() ? -1 : int32(found->second.size());
}

// All is emptied first, since the frames are appended below and a second reading would otherwise
// double each set.
void MotionManager::ReadPlayerMotionData() {
  *this = {};
  motionFrame = kKnown;
  NativeGraphics::ForgetSharedMotions();
  for (auto& file : NativeUnzip::getZipFilesName("avatar/motion.zip")) {
    auto set = setOf(file);
    // The sets in the fixed table keep their frames, whatever the archive has for them.
    if (!set || *set < EMOTION2) continue;
    auto motions = NativeGraphics::LoadMtra(*set);
    if (!motions) continue;
    auto& frames = motionFrame[*set];
    for (int32 action = 0; action < motions->actions(); ++action)
      frames.push_back(motions->frames(action));
  }
  ReadEmotionData();
}

void MotionManager::ReadEmotionData() {
  const auto file = NativeUnzip::getZipedFile("avatar/motion.zip", "emotion.dat");
  if (!file) return;
  emotions.read(decipheredLines(fileText(*file)));
  // The list names emotions by id, but the question comes by set and action, so the pairs are
  // gathered here once.
  for (const auto& [pair, id] : emotions.ids)
    if (std::ranges::find(emotions.emotionShowWeaponList, id) !=
        emotions.emotionShowWeaponList.end())
      motionsThatShowWeapon.insert(pair);
}

}  // namespace morva
