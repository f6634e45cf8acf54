/*
 * Sets up a small scene of people and monsters on a lawn and plays effects, numbers and log lines
 * on them, by name, from a list, or one after another by itself. The entries gather in a list
 * shared by all stages, and open copies them into the stage unless show has already given it
 * others. Each entry is a function that gets the stage and finds its actors there by uuid. open
 * also points the game's lookups of people at this stage, so that code which knows only a uuid
 * finds the same actors.
 */
#include "scenes/effect_stage.h"

#include "characters/motions.h"
#include "engine/base/clock.h"
#include "engine/object/existing.h"
#include "engine/object/world.h"
#include "foundation/localized_text.h"
#include "gfx/avatar/behaviour.h"
#include "gfx/camera_manager.h"
#include "presentation/effects/effect_manager.h"
#include "presentation/effects/skill_effect.h"
#include "presentation/overlay/number_display.h"
#include "presentation/script/script_pictures.h"
#include "scenes/lawn.h"
#include "state/customer.h"
#include "state/position.h"
#include "ui/log/text_log.h"
#include "ui/ui_resources_loader.h"
#include "world/people.h"

namespace morva {
namespace {

// As a local static the list is made at the first call, so entries can be added while globals are
// still being initialised, in whatever order that happens.
std::vector<EffectStage::Number>& numbers() {
  static std::vector<EffectStage::Number> all;
  return all;
}

class StagePerson : public Object3D {
 public:
  Ref<AvatarBehaviour> figure;
  // The figure has a colour of its own, so a change of alpha must be passed on to it. There is no
  // figure until its parts are loaded.
  void setAlpha(int32 alpha) override {
    Object3D::setAlpha(alpha);
    if (figure) figure->SetBaseColor(Color::argb(m_color));
  }
  MEMBERS(StagePerson, Object3D)

 protected:
  void onStep() override {
    // Someone who was made transparent comes back by degrees: a frame of 16 ms adds 2, which makes
    // about two seconds from 0 to 255.
    if (getAlpha() < 255) addAlpha(clock().frameMilliseconds() / 8);
    update();
    if (figure) figure->update();
  }
};

// The uuid must be that of somebody on the stage: actor gives null for others, and it isn't
// checked here.
Vector3 placeOf(EffectStage& stage, int32 uuid) { return stage.actor(uuid)->m_position; }

// Callers give only the number and its kind. The damage is taken by value, so place and delay are
// filled into a copy of its own.
void strike(EffectStage& stage, DamageNumber damage) {
  const auto target = stage.actor(EffectStage::MUSHROOM);
  AddEffect({.id = 101, .to = target, .turn = EFFECT_BILLBOARD, .delay = 620});
  damage.at = target->m_position;
  damage.delay = -150;
  SetNumber_BattleDamage(damage);
  textLog().SetLog(MSG_BLOG, getRString("stage_damage"_text, damage.number), -500);
}

void cast(EffectStage& stage, int32 id, int32 place) {
  AddEffect({.id = id,
             .from = stage.actor(EffectStage::PLAYER),
             .to = stage.actor(EffectStage::PEBBLE),
             .place = place});
}

const auto fights = onStage({
    {"Critical", [](auto& stage) { strike(stage, {.number = 1284, .isCritical = true}); }},
    {"Clean hit", [](auto& stage) { strike(stage, {.number = 537, .isCleanHit = true}); }},
    {"Critical clean hit",
     [](auto& stage) { strike(stage, {.number = 2160, .isCritical = true, .isCleanHit = true}); }},
    {"Many blows",
     [](auto& stage) {
       // Eight numbers from 80 to 129, with delays from -600 to 240 in steps of 120, so that they
       // follow each other instead of lying on one spot at once.
       for (int32 i = 0; i < 8; ++i)
         SetNumber_BattleDamage({.at = placeOf(stage, EffectStage::PEBBLE),
                                 .number = 80 + i * 7,
                                 .delay = i * 120 - 600,
                                 .shakes = true});
     }},
    {"Miss",
     [](auto& stage) {
       SetNumber({.at = placeOf(stage, EffectStage::PEBBLE), .word = "MISS", .delay = -600});
     }},
    {"Recovery",
     [](auto& stage) {
       SetNumber({.at = placeOf(stage, EffectStage::PLAYER),
                  .number = 120,
                  .color = COLOR_HPRECOVER,
                  .delay = -600,
                  .range = DRAWRANGE_Player});
       SetNumber({.at = placeOf(stage, EffectStage::MEMBER),
                  .number = 45,
                  .color = COLOR_MPRECOVER,
                  .delay = -600,
                  .range = DRAWRANGE_Party});
     }},
    {"Experience",
     [](auto& stage) {
       AddNumberExp(placeOf(stage, EffectStage::PLAYER), 1250, true, -1400);
       AddNumberExp(placeOf(stage, EffectStage::MEMBER), 1250, false, -1400);
     }},
    {"Blow of no element", [](auto& stage) { cast(stage, 7000, EFFECT_AT_TARGET); }},
    {"Fire", [](auto& stage) { cast(stage, 1000, EFFECT_AT_TARGET); }},
    {"Water", [](auto& stage) { cast(stage, 2000, EFFECT_AT_TARGET); }},
    {"Wind", [](auto& stage) { cast(stage, 3000, EFFECT_AT_TARGET); }},
    {"Earth", [](auto& stage) { cast(stage, 4000, EFFECT_AT_TARGET); }},
    {"Light", [](auto& stage) { cast(stage, 5000, EFFECT_AT_TARGET); }},
    {"Darkness", [](auto& stage) { cast(stage, 6000, EFFECT_AT_TARGET); }},
    {"A bolt that travels", [](auto& stage) { cast(stage, 1000, EFFECT_USER_TO_TARGET); }},
    {"Aura",
     [](auto& stage) {
       auto manager = EffectManager::Instance();
       // Works as a switch: an aura that the member already has is taken away, otherwise one is
       // added. Both ways go by the owner, so the uuid must be the same in each.
       if (manager->getSkillEffect(EffectStage::MEMBER, -1))
         return manager->DeleteAuraEffect(EffectStage::MEMBER);
       AddEffect({.id = 7500,
                  .place = EFFECT_FOLLOWS,
                  .follow = stage.actor(EffectStage::MEMBER),
                  .kind = EFFECT_TYPE_FLAG_AURA,
                  .owner = EffectStage::MEMBER});
     }},
    {"Circle on the ground",
     [](auto& stage) {
       auto manager = EffectManager::Instance();
       // A switch as well. Removal names the owner, skill 7383 and serial 1, so these must stay
       // equal to what is given when the circle is added below.
       if (manager->getPositionBuffNum(EffectStage::PLAYER))
         return manager->DeletePositionBuffEffect(EffectStage::PLAYER, 7383, 1, false);
       manager->AddPositionBuffEffect({.id = 17383,
                                       .at = placeOf(stage, EffectStage::PLAYER),
                                       .owner = EffectStage::PLAYER,
                                       .skill = 7383,
                                       .serial = 1,
                                       .seconds = 30});
     }},
    {"Treasure",
     [isShown = false](auto& stage) mutable {
       // The lambda remembers between two plays whether the treasure is shown, which is why it is
       // mutable. Every second play passes nullopt.
       isShown = !isShown;
       NumberDisplay::Instance()->SetTreasureObj(
           isShown ? std::optional(placeOf(stage, EffectStage::MUSHROOM)) : std::nullopt);
     }},
    {"Half transparent",
     [](auto&) { AddSkillEffect({.skill = 7084, .target = EffectStage::STRANGER, .delay = 300}); }},
    {"Words of everyone",
     [](auto&) {
       textLog().SetLog(MSG_SAY, getRString("stage_said"_text), 0,
                        {2, getRString("stage_member"_text)});
       textLog().SetLog(MSG_PARTY, getRString("stage_said_to_party"_text), 0, {3, "Robin"});
       textLog().SetLog(MSG_ITEM, getRString("stage_found"_text));
       textLog().SetLog(MSG_ERROR, getRString("stage_no_magic"_text));
     }},
});

}  // namespace

// A stage that is already open has its own copy of the list and doesn't see what is added later.
// The result is always true, so the call can also initialise a constant.
bool EffectStage::add(std::vector<Number> more) {
  numbers().insert(numbers().end(), more.begin(), more.end());
  return true;
}

std::vector<std::string> EffectStage::names() {
  std::vector<std::string> names;
  for (auto& number : numbers()) names.push_back(number.name);
  return names;
}

Ref<Object3D> EffectStage::actor(int32 uuid) const {
  auto found = _actors.find(uuid);
  return found == _actors.end() ? nullptr : found->second;
}

Task<> EffectStage::open() {
  layLawn(object(), 30);
  if (!findObject("UI_ScreenSignals")) UIResourcesLoader::create("UI_ScreenSignals");
  NumberDisplay::Instance()->SetDrawFlag(DRAWRANGE_Other);
  auto camera = CameraManager::Instance()->GetMainCamera();
  camera->background = Color::argb(0xFF8FB8D8);
  camera->fieldOfView = 45;
  camera->lookAt({2.2f, 4, -7.5f}, {-.9f, 1.6f, 2});
  auto& who = people();
  customer().loginAvatarUuid = PLAYER;
  who.isPartyMember = [](int32 uuid) { return uuid == MEMBER; };
  customer().part<Neighbours>().SetPosition({.uuid = MEMBER});
  // The wolf counts as the player's, and everybody else as their own: WOLF gives PLAYER, MEMBER
  // gives MEMBER.
  who.owner = [](int32 uuid) { return uuid == WOLF ? int32(PLAYER) : uuid; };
  // One function serves for people and monsters alike, since _actors holds both. The lookups may
  // outlive the stage, and then give null.
  who.neighbour = who.monster = [stage = Ref(this)](int32 uuid) {
    return stage ? stage->actor(uuid) : nullptr;
  };
  textLog().OnChangedLogTotalCountAction.add(bind(this, &EffectStage::showLog));
  addMonster(MUSHROOM, {-1.2f, 0, 4}, "mob_1.d4d");
  addMonster(PEBBLE, {4.2f, 0, 4.6f}, "mob_3.d4d");
  addMonster(WOLF, {1.8f, 0, -.4f}, "mob_2.d4d");  // the player's familiar
  // A list that was passed to show before the stage opened is kept.
  if (_numbers.empty()) show(numbers());
  co_await addPerson(PLAYER, {.4f, 0, 0}, 0, 1);
  // onStep plays nothing by itself until this is set, so the first effect waits for the player's
  // figure to have been loaded or given up.
  who.player = actor(PLAYER);
  co_await addPerson(MEMBER, {-2.6f, 0, .8f}, 30, 2);
  co_await addPerson(STRANGER, {3.6f, 0, 1.2f}, -40, 3);
}

void EffectStage::show(std::vector<Number> numbers) {
  _numbers = std::move(numbers);
  // The parameter has been moved from by now, so the list must be filled from _numbers. Choosing
  // an entry ends the playing by itself for good.
  _list->show(_numbers, {column(&Number::name)}, [stage = Ref(this)](const Number& number) {
    if (!stage) return;
    stage->_playsItself = false;
    number.play(*stage);
  });
}

Task<> EffectStage::addPerson(Actor who, Vector3 place, float yaw, int32 look) {
  auto& person = SceneObject::create("Person", &object()).add<StagePerson>();
  person.initialize();
  person.m_position = place;
  person.m_rotation.y = yaw;
  person.m_name = who == PLAYER   ? "Willow"
                  : who == MEMBER ? getRString("stage_member"_text)
                                  : "Robin";
  // Entered before the wait below, so that effects can already find the person's place while the
  // figure is loading.
  _actors[who] = person;
  // Odd looks take gender 1 and even ones 0, and the part numbers follow from it. Look 1 gives
  // body 201 with picture 201 and face 2; look 2 gives body 101 with picture 102 and face 1.
  const int32 woman = look % 2;
  auto parts = co_await LoadAvatar({
      .m_gender = woman,
      .m_bodyMbac = 101 + 100 * woman,
      .m_bodyBmp = 100 + 100 * woman + look,
      .m_faceMbac = 1 + woman,
      .m_faceBmp = look,
      .m_hairMbac = 100 + 100 * woman + look,
      .m_hairBmp = look,
      .m_weaponMbac = -1,
      .m_mtra = NORMAL,
  });
  // The person may have been destroyed during the wait. If only the parts are missing, the person
  // stays on the stage without a figure.
  if (!parts || person.destroyed()) co_return;
  person.figure = SceneObject::create("Figure", &person.object()).add<AvatarBehaviour>();
  person.figure->Setup(std::move(*parts));
}

void EffectStage::addMonster(Actor who, Vector3 place, const char* file) {
  constexpr int32 kStands = 2;
  auto& monster = ModelFactory::Instantiate<Objectmbac>(&object());
  monster.initialize();
  monster.loadD4DMBACZip("normal/field_200.zip", file, kStands, 0, &object());
  monster.SetAutoAnim(true);
  monster.m_position = place;
  monster.m_rotation.y = 180;
  monster.drawFrame();
  _actors[who] = monster;
  constexpr std::pair<Actor, const char*> kNames[] = {
      {MUSHROOM, "stage_mushroom"_text}, {PEBBLE, "stage_pebble"_text}, {WOLF, "stage_mouse"_text}};
  // An actor that isn't in the table keeps the name it had, so a new monster needs a line there
  // too.
  for (const auto& [one, name] : kNames)
    if (one == who) monster.m_name = getRString(name);
}

// Finds the entry by its exact name among those of this stage, the first one if a name occurs
// twice. False leaves everything as it was, including the playing by itself.
bool EffectStage::play(const std::string& name) {
  auto found = std::ranges::find(_numbers, name, &Number::name);
  if (found == _numbers.end()) return false;
  _playsItself = false;
  found->play(*this);
  return true;
}

void EffectStage::onStep() {
  constexpr float kBetween = 2.5f;
  // Pictures are updated before the returns below, or they would stand still whenever the stage
  // isn't playing by itself. Asking for an existing manager avoids making one that nobody needs.
  if (auto pictures = existing<Script2DManager>()) pictures->update(true);
  if (!_playsItself || !people().player) return;
  _pause -= clock().frameSeconds();
  if (_pause > 0) return;
  _pause = kBetween;
  // Goes round the list for ever: with 20 entries, the 21st turn plays the first again. The list
  // mustn't be empty here, as the remainder is taken by its size.
  _numbers[_next++ % _numbers.size()].play(*this);
}

void EffectStage::showLog() {
  constexpr size_t kLines = 5;
  auto& lines = textLog().GetLogList();
  std::string shown;
  // Starts five lines before the end: with 12 lines at index 7, with 3 at index 0. The min keeps
  // the unsigned subtraction from wrapping round when there are fewer than five. The mask leaves
  // the lower 24 bits of the colour, so that the tag gets exactly six digits.
  for (size_t i = lines.size() - std::min(lines.size(), kLines); i < lines.size(); ++i)
    shown += fmt::format("<color=#{:06X}>{}{}</color>\n", lines[i].GetColor() & 0xFFFFFF,
                         lines[i].m_playerName, lines[i].m_str);
  _log->text = shown;
}

}  // namespace morva
