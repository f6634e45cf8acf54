/*
 * Puts pets and eggs on a stage with its own camera, and moves, flashes and fades them for the
 * flows that await it. A PetShow owns the tree that its actors hang from, so they end with it. The
 * waits of a figure last as long as that figure lives, those of the show as long as the island's
 * pet manager.
 */
#include "island/pet_care/pet_show.h"

#include "engine/base/clock.h"
#include "engine/task/waits.h"
#include "foundation/ground_plane.h"
#include "presentation/effects/effect_manager.h"
#include "world/camera/morva_camera.h"

namespace morva {
namespace {

constexpr Color kAir{.62f, .83f, .87f, 1}, kWhite{1, 1, 1};
constexpr int32 kFade = 32;     // takes 1.2 seconds
constexpr double kLongest = 5;  // seconds
// Shared by the camera's move and by settle, so that settle waits just as long: 2 seconds.
constexpr int32 kTenths = 20;   // of a second, that the camera takes

}  // namespace

void StagedPet::enter(const PetBaseStatusPacket& pet, float aside, float turned) {
  about = pet;
  showFigure(object().parent());
  m_position = PetStage::kPlace + Vector3{aside, 0, 0};
  m_rotation.y = turned;
}

// The last step is cut to what is left, so it ends exactly at the distance. Fading follows the way
// still to go: of 3 units, with 2 left, alpha is 170, and it ends at 0. With 0 units it just
// stops.
Task<> StagedPet::walk(float units, bool fades) {
  constexpr float kSpeed = 2;
  play(WALK);
  for (float left = units; left > 0;) {
    co_await nextFrame(whileAlive());
    const float step = std::min(kSpeed * clock().frameSeconds(), left);
    m_position = CalcPositionWithDirectionAndMoveValue(m_position, m_rotation.y, step);
    left -= step;
    if (fades) setAlpha(int32(255 * left / units));
  }
  play(STOP);
}

void PetEgg::onCreate() {
  Objectmbac::onCreate();
  constexpr int32 kFrame = 15;
  const int32 frames = loadMbackBmpMtraZip("pet.zip", "pet/mob_egg.mbac", "pet/mob_egg.bmp",
                                           "pet/mob_egg.mtra", object().parent());
  // With 11 frames the end is at 10 * 15 = 150, which takes onStep one second.
  m_maxFrame = (frames - 1) * kFrame;
  m_repeatFlag = ONCE;
  m_position = PetStage::kPlace;
}

void PetEgg::onStep() {
  constexpr float kUnits = 150;  // of an action's time, in a second
  // The egg stands still until hatch is called. Scaling by the frame's time keeps the pace the
  // same at any frame rate: 5 units in a thirtieth of a second.
  m_animeSpeed = _hatches ? clock().frameSeconds() * kUnits : 0;
  islupdate();
  push();
}

Task<> PetEgg::hatch() {
  _hatches = true;
  co_await until([this] { return m_animeTime >= float(m_maxFrame); }, 10, whileAlive());
  SetVisibility(false);
}

PetShow::PetShow() : _stage(kAir), _tree(&SceneObject::create("PetShow")) {
  // The camera looks at half the height, from the full height, and comes from 10 to 6 units away.
  constexpr float kHeight = 1.75f, kFar = 10, kNear = 6;
  const Vector3 center = PetStage::kPlace + Vector3{0, kHeight / 2, 0};
  const auto eye = [&](float distance) { return center + Vector3{0, kHeight / 2, distance}; };
  fieldCamera().setScriptCamera(eye(kFar), eye(kNear), center, center, kTenths, false);
}

PetShow::~PetShow() {
  destroy(_tree);
  // The fade may already be gone. Clearing it keeps the screen from staying white when a show ends
  // after whiten without lighten.
  if (_white) _white->ClearFade();
}

Task<> PetShow::settle() {
  co_await seconds(kTenths / 10., IslandPetManager::Instance()->whileAlive());
}

Task<> PetShow::flash(Effect effect, Vector3 at) {
  // In milliseconds. Long effects are waited for at most 2 seconds: 3500 gives 2, 800 gives 0.8.
  const float life = AddEffect({.id = effect, .to = at, .scale = .4f});
  co_await seconds(std::min(life / 1000, 2.f), IslandPetManager::Instance()->whileAlive());
}

Task<> PetShow::whiten() {
  scriptFade().setAlpha(1);
  scriptFade().Fadeout(kFade, kWhite);
  co_await until([] { return scriptFade().isFadeoutEnd(); }, kLongest,
                 IslandPetManager::Instance()->whileAlive());
}

Task<> PetShow::lighten() {
  scriptFade().Fadein(kFade, kWhite);
  co_await until([] { return scriptFade().isFadeinEnd(); }, kLongest,
                 IslandPetManager::Instance()->whileAlive());
}

Ref<StagedPet> PetShow::add(const PetBaseStatusPacket& pet, float aside, float turned) {
  auto actor = add<StagedPet>();
  actor->enter(pet, aside, turned);
  return actor;
}

}  // namespace morva
