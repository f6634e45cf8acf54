/*
 * Builds the player's character, runs its frame and answers what other modules ask about it.
 * onCreate() publishes the instance, puts avatar, guise and transformation together, hands out the
 * callbacks and then resets the state through initialize(). In each frame update() lets routes and
 * queued phrase skills state their wishes first, then fights, then moves, and draws what came of
 * it.
 */
#include "characters/player.h"

#include "battle/monster_manager.h"
#include "bridge/connection.h"
#include "bridge/options.h"
#include "characters/introduce.h"
#include "characters/vicinage_manager.h"
#include "engine/base/clock.h"
#include "engine/object/scene.h"
#include "foundation/layers.h"
#include "foundation/platform/crash_reports.h"
#include "presentation/effects/effect_manager.h"
#include "presentation/overlay/cool_time_bars.h"
#include "skills/rules/bonus.h"
#include "skills/rules/book.h"
#include "skills/rules/conditions.h"
#include "state/carrier.h"
#include "state/customer.h"
#include "state/game_master.h"
#include "text/word_check.h"
#include "world/area/area_manager.h"
#include "world/area/warp.h"
#include "world/camera/camera_scene.h"
#include "world/people.h"
#include "world/surroundings.h"

namespace morva {
namespace {

Ref<Player> thePlayer;

/// A script shows something on ground of its own.
bool isInScene() {
  auto area = AreaManager::Instance();
  return surroundings().isScriptRunning() && area && area->isPrivateField();
}

const auto placedPlayer = inScenes<Player>("Game", "Island");

const auto toldPlayer = tellsCamera([](CameraScene& scene) {
  if (!thePlayer) return;
  scene.player = {thePlayer->m_position, thePlayer->m_rotation.y,
                  thePlayer->getTransformModel().getFreeRun()};
  scene.isScriptRunning = surroundings().isScriptRunning() || surroundings().isWarping();
  if (NativeConnection::islandScene() != NativeConnection::ISLAND_SCENE_GAME) return;  // buffs rest
  scene.hasFastShot = SkillManager::CheckBuffFastShot();
  scene.hasLifeCharge = SkillManager::CheckBuffLifeCharge();
  scene.isMoveAttacking = thePlayer->IsUseMoveAttack();
  scene.mayNotMove = getbStatus(Bonus::bNotMove) != 0;
});

}  // namespace

Ref<Player> Player::Instance() { return thePlayer; }

void Player::onCreate() {
  thePlayer = this;
  CrashReportManager::SetUserId(std::to_string(customer().loginAvatarUuid));
  object().setLayer(int32(eLayer::Player));
  _avatar = ModelFactory::Instantiate<Morva_Avatar>(&object());
  _avatar->m_isPlayerAvatar = true;
  _guise.begin(object(), *_avatar);
  _transform = object().add<TransformModelObject>();
  _transform->begin(_guise, *_avatar);
  _autoMove = std::make_shared<AutoMoveManager>(routeWorld());
  tellOthers();
  // Has to come after the parts above: it disposes of the guise and calls into _transform, which
  // is empty until then.
  initialize();
  SettingDrawShadow(options().DrawShadowFlag == Options::SETTING_ON);
}

void Player::readOptions() {
  battle.isAutomatic = options().AutoNormalAttackFlag == Options::SETTING_ON;
  battle.showsErrors = options().ShowBattleErrorLogFlag == Options::SETTING_ON;
}

/// What the rest of the game asks of the player.
void Player::tellOthers() {
  // The callbacks look up thePlayer on each call instead of holding on to this character, and give
  // a neutral answer, such as the origin or 0, when there is none.
  surroundings().player = [] { return thePlayer ? thePlayer->m_position : Vector3{}; };
  surroundings().placePlayer = [](Vector3 place) {
    if (thePlayer) thePlayer->m_position = place;
  };
  surroundings().isWarping = isWarpExe;
  people().player = this;
  people().playerWeaponType = [] { return thePlayer ? thePlayer->getWeaponType() : 0; };
  people().playerHp = [] { return thePlayer ? thePlayer->status.bHP : 0; };
  carrier().isEquipItem = [](int32 uuid) { return thePlayer && thePlayer->isEquipItem(uuid); };
  wordCheckRules().isGameMaster = isGameMaster;
  introducePlayer();
}

void Player::initialize() {
  Object3D::initialize();
  // These figures hold until a status is set. With bHP above 0 isAlive() is true meanwhile, so
  // motions aren't refused.
  status = {.bHP = 250, .bMP = 300, .maxHP = 500, .maxMP = 300};
  bOriginalLevel = 0;
  m_abnormalTime.clear();
  skillLevelBoost.clear();
  m_Stornskin = m_MaxStornskin = m_nowShintoumekkyaku = m_ExceedActiveCount = 0;
  m_lastUseGreateMagicSkillID = 0;
  m_soulConnectTargetUUID = -1;
  walk = {};
  emotion = {};
  LoadCanUseEmotionID();
  battle = {};
  // Must follow the reset of battle, which turns isAutomatic and showsErrors back on whatever the
  // player chose.
  readOptions();
  cast = {};
  phraseSkills = {};
  itemDelay = {};
  _guise.Dispose();
  _transform->Initialize();
  after.Init(AfterImage::NONE);
}

void Player::update() {
  // From 0 to 255 takes about a second. The fraction is cut off in each frame: 16 ms add 4, and
  // less than 4 ms add nothing.
  constexpr float kAlphaPerMillisecond = .25f;
  const int32 milliseconds = clock().frameMilliseconds();
  awaitClothes();
  UpdateAutoMove();
  // Before Attack(), so that a skill it puts into cast.wanted can be taken up in the same frame.
  phraseSkills.Update(*this);
  Attack();
  const Vector3 before = m_position;
  Move();
  if (auto area = AreaManager::Instance())
    area->blocks.walk(before, m_position, walk.climb, milliseconds);
  _transform->update(IsMove() && !needStop());
  if (getAlpha() < 255) addAlpha(int32(float(milliseconds) * kAlphaPerMillisecond));
  SpinEmotionUpdate();
  // Ailments stand still during a script, while the delays that Attack() counts go on.
  if (!surroundings().isScriptRunning()) countAilments(milliseconds);
  draw();
  push();
  _avatar->DecideVisibleWeapon();
}

void Player::draw() {
  if (auto bars = BarManager::Instance())
    bars->UpDate({cast.time.left, cast.time.whole}, {cast.delay.left, cast.delay.whole},
                 {itemDelay.left, itemDelay.whole});
  using namespace SkillManager;
  _avatar->AnimUpdate();
  _guise.update(getAlpha());
  // The first that applies wins: with both gauges above 0, the images are those of AshuraAura.
  const auto type = gauge(Gauge::AshuraAura) > 0  ? AfterImage::ASYURA
                    : gauge(Gauge::OverClock) > 0 ? AfterImage::OVER_CLOCK
                    : isStimizerIndomitable()     ? AfterImage::STIMIZER
                                                  : AfterImage::NONE;
  auto near = VicinageManager::Instance();
  const bool isDashing = near && near->delayedEffects.leavesImages();
  // isWorking is still what the last frame left, so Init() runs as the images begin and not in
  // each frame that shows them.
  if (type != AfterImage::NONE && !after.isWorking) after.Init(type);
  after.isWorking = type != AfterImage::NONE || isDashing;
  const bool glows = after.isWorking && _guise.isItself() && !isInScene();
  after.update(*_avatar, *this, glows);
  if (auto& model = _avatar->avatarModel) {
    model->m_renderType = glows ? RenderType::PLAYER_AFTERIMAGE : RenderType::PLAYER;
    const Color tint = glows ? after.color() : Color{1, 1, 1, 1};
    // The tint gives only red, green and blue. Opacity is the character's own, so an alpha of 51
    // becomes 0.2 with or without the glow.
    model->SetBaseColor({tint.r, tint.g, tint.b, float(getAlpha()) / 255});
  }
  if (const int32 effect = _avatar->GetDrawEmotionEffect(); effect != -1)
    AddEffect({.id = effect,
               .from = *this,
               .to = *this,
               .place = EFFECT_AT_USER,
               .turn = EFFECT_AS_PLAYER_ONCE});
  auto effects = EffectManager::Instance();
  if (effects && effects->IsDrawGomaModel(customer().loginAvatarUuid) &&
      !surroundings().isScriptRunning())
    effects->DrawGomaModel(customer().loginAvatarUuid, *_avatar, m_position, m_rotation);
}

// No frames ran during the pause, so the whole absence is taken off at once. Waits stop at 0 in
// pass(). cast.time isn't among them: a cast goes on with what it had left.
void Player::countAway(int32 milliseconds) {
  countAilments(milliseconds);
  for (auto* wait : {&battle.delay, &cast.delay, &itemDelay}) wait->pass(milliseconds);
}

void Player::setMtraAnime(int32 set, int32 action) {
  // The idle time starts over even when the character is dead and the motion is refused.
  emotion.idleTime = 0;
  if (isAlive()) _avatar->setMtraAnim(set, action);
}

}  // namespace morva
