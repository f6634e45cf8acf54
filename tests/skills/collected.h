// A fight in a few lines: who stands there, and all that shows, as text.
#pragma once
#include <fmt/format.h>

#include "engine/object/scene_object.h"
#include "foundation/localized_text.h"
#include "foundation/lookup.h"
#include "foundation/setting.h"
#include "gfx/model_factory.h"
#include "skills/presentation/dispatch.h"
#include "skills/rules/book.h"
#include "state/customer.h"
#include "state/master/db_access.h"
#include "world/people.h"

namespace morva {

/// Writes down what would show, in the order in which it is asked for.
class CollectedStage : public Stage {
 public:
  // The fixture's own list, so clearing it there starts the record afresh without a new stage.
  std::vector<std::string>& shown;
  explicit CollectedStage(std::vector<std::string>& shown) : shown(shown) {}

  // A plain MSG_BLOG line is written bare, while another type follows in brackets, as in "A clone
  // is gone (8) +700".
  void line(int32 type, std::string_view text, int32 delay) override {
    add("{}{}", text, type == MSG_BLOG ? "" : fmt::format(" ({})", type), delay);
  }
  // Written just as line() would, so the record doesn't tell the two apart.
  void lineAfter(int32 type, std::string text, int32 delay) override { line(type, text, delay); }
  void number(const FloatingNumber& number) override {
    // A word goes before the number, so a miss reads "#MISS of 1" and not "#0 of 1".
    add("#{} of {}", number.word.empty() ? std::to_string(number.number) : number.word,
        int32(number.range), number.delay);
  }
  void damage(const DamageNumber& hit) override {
    // "!" marks a critical hit and "*" a clean one, as in "#20* of 1 +700". The parts are joined
    // beforehand because add() takes exactly two values.
    add("#{}{}",
        fmt::format("{}{}{}", hit.number, hit.isCritical ? "!" : "", hit.isCleanHit ? "*" : ""),
        fmt::format(" of {}", int32(hit.range)), hit.delay);
  }
  void experience(Vector3, int32 value, bool isGained, int32 delay) override {
    add("EXP {}{}", value, isGained ? "" : " lost", delay);
  }
  void skillEffect(const SkillEffect& effect) override {
    // The x coordinate names the target, since the actors of Fight stand at their own numbers.
    add("effect {} to {}", effect.id,
        fmt::format("{}{}", effect.to.at.x, effect.user ? ", following" : ""), int32(effect.delay));
  }
  void effect(const EffectRequest& effect) override {
    // Says "at" where skillEffect() says "to", so a test can tell which of the two was asked for.
    add("effect {} at {}", effect.id, effect.to.at.x, int32(effect.delay));
  }
  // The empty text fills the second place that add() needs.
  void seeThrough(int32 uuid, int32 delay) override { add("{} fades{}", uuid, "", delay); }
  void sound(int32 id, int32 delay) override { add("sound {}{}", id, "", delay); }
  void systemSound(int32 id, int32 delay) override { add("system sound {}{}", id, "", delay); }
  // Just the color is recorded; a change to the other two arguments wouldn't show in a test.
  void flash(int32 color, int32, int32) override { add("flash {}{}", color, "", 0); }
  void shake(int32, float) override { shown.push_back("shake"); }

 private:
  template <class A, class B>
  void add(fmt::format_string<const A&, const B&> text, const A& a, const B& b, int32 delay) {
    // A delay of 0 is left out. A negative one keeps its sign behind the plus, as in "+-600".
    shown.push_back(fmt::format(text, a, b) + (delay ? fmt::format(" +{}", delay) : ""));
  }
};

/// The player (1), a party member (2), a stranger (3), and two monsters (11, 12). Each stands at
/// the place of its number.
struct Fight {
  // SLIME is also the border: numbers below it are looked up among people, the rest among
  // monsters.
  static constexpr int32 PLAYER = 1, MEMBER = 2, STRANGER = 3, SLIME = 11, BOAR = 12;
  std::vector<std::string> shown;
  std::map<int32, Ref<Object3D>> actors;

  Fight() {
    // Expected texts are English, so the language is chosen before anything is shown.
    Setting::SetAppLanguage(Setting::LANGUAGE_ENGLISH);
    RegionManager::ChangeLanguage();
    setStage(std::make_unique<CollectedStage>(shown));
    SceneObject::create("Skills").add<SkillManager::Keeper>();
    for (const auto& [uuid, name] : std::map<int32, const char*>{{PLAYER, "Mia"},
                                                                 {MEMBER, "Rob"},
                                                                 {STRANGER, "Eve"},
                                                                 {SLIME, "Slime"},
                                                                 {BOAR, "Boar"}}) {
      auto& actor = ModelFactory::Instantiate<Object3D>();
      actor.m_name = name;
      // Puts the uuid into x, which is how "effect 1001 to 11" comes to mean the slime.
      actor.m_position = {float(uuid), 0, 0};
      actors[uuid] = &actor;
    }
    customer().loginAvatarUuid = PLAYER;
    people().player = actors[PLAYER];
    people().neighbour = [this](int32 uuid) { return uuid < SLIME ? get(actors, uuid) : nullptr; };
    // A number without an actor, such as 99, ends up here too, which lets tests name a monster
    // that isn't in sight.
    people().monster = [this](int32 uuid) { return uuid >= SLIME ? get(actors, uuid) : nullptr; };
    people().isPartyMember = [](int32 uuid) { return uuid == MEMBER; };
    DBAccess::Instance().OpenDB();
    // The table starts empty, so a skill has no row until teach() gives it one.
    DBAccess::Instance().ExecSQL(asBytes(
        "CREATE TABLE SkillMaster (SkillOldID, SkillID, SkillName, BaseMP, AddMp, Element, Range,"
        " CoolTime, Wide, Invoke, Weapon, Target, EffectID, EffectType, Sound, Comment);\n"));
  }

  /// Its effect bears the skill's number.
  static void teach(int32 skill, const char* name) {
    // {0} fills both ids and EffectID, and Sound is 31 for all, which is why the expected lines
    // say "sound 31". The name goes between quotes as it is, so it must not hold a single quote.
    DBAccess::Instance().ExecSQL(asBytes(
        fmt::format("INSERT INTO SkillMaster VALUES ({0}, {0}, '{1}', 0, 0, 1, 5, 10, 0, 1, "
                    "0, 2, {0}, 1, 31, '');\n",
                    skill, name)));
  }

  std::vector<std::string> use(int32 skill, int32 user, std::vector<SkillTarget> targets,
                               uint8 ownerkind = TargetKind::TK_Player) {
    // Drops what earlier uses showed, so the returned copy holds the lines of this use alone.
    shown.clear();
    SkillManager::addSkillExercise({skill, ownerkind, user, std::move(targets)});
    return shown;
  }
};

}  // namespace morva
