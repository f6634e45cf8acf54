// Ninja arts: clones, fire, and blows out of the shadow.
#include "foundation/localized_text.h"
#include "skills/presentation/families.h"
#include "skills/rules/book.h"
#include "state/customer.h"
#include "state/script_state.h"
#include "world/people.h"

namespace morva {
namespace {

using enum Relation::Type;
using enum SkillUsePacket::TargetKind;

/// The clones that are left, or -1 when nothing is said of them.
int32 clonesLeft(const Use& use) {
  // When there are several reports the first one counts. A value of 0 is a real answer, all clones
  // gone, which is why -1 stands for no report.
  const auto* report = use.first(TK_SkillExpansion);
  return report ? report->value : -1;
}

// The script state holds the player's own count, so another's use must not write to it.
void storeClones(Use& use) {
  if (use.plFlg) customer().part<ScriptState>().SetOnesDouble(clonesLeft(use));
}

// Stays silent at -1, so that a use without a report doesn't claim that the clones are gone.
void tellClones(Use& use) {
  const int32 clones = clonesLeft(use);
  if (clones == 0) stage().line(MSG_ERROR, getRString("format_skill_bunshin_none"));
  if (clones > 0) stage().line(MSG_ERROR, getRString("format_skill_bunshin_erased", clones));
}

/// The fire goes on around the player.
void burnAround(Use& use, const SkillTarget& entry) {
  // Without plFlg the monster isn't even looked up, and the null ends the function. A monster that
  // can't be found ends it too, before anything is told or counted.
  const auto monster = use.plFlg ? people().monster(entry.uuid) : nullptr;
  if (!monster) return;
  use.tell(getRString("format_skill_fire_art_aura_damage", monster->getName(), entry.value));
  use.count(entry.uuid, entry.value);
}

/// Up to three strike, and each has a number of its own.
void DanceOfClones(Use& use) {
  constexpr int32 kDance = 17198, kApart = 50, kEarly = 400;
  use.skl.m_effectID = kDance;
  // No report (-1) and none left (0) still give one striker, or the loop below would show no
  // number at all. A count of 5 is cut to 3.
  const int32 strikers = std::clamp(clonesLeft(use), 1, 3);
  storeClones(use);
  use.AddSkillArray();
  Marks marks;
  Showing showing(use, {{.waitsAlone = true}}, Heard::First);
  for (const auto& entry : use.targets()) {
    use.collect(entry);
    // Once set, the mark stays for the rest of the loop, so it colours the monsters that come
    // after the TK_CleanHit entry and not those before it.
    marks.isCleanHit |= entry.kind == TK_CleanHit;
    if (entry.kind == TK_PhantomFlame) {
      addExtraDamage(use, entry);
      use.otherName = entry.value ? "skill_dance_of_explosion"_text : nullptr;
    }
    if (entry.kind != TK_Monster) continue;
    const auto hit = use.relate(entry);
    if (!hit) continue;
    if (hit.type != OTHER_TO_MONSTER) use.announce(hit);
    use.tellDamage(hit, entry, marks);
    if (hit.type == OTHER_TO_MONSTER) {
      use.showDamage(hit, entry.value, marks);
    } else {
      // Dividing what is left by the strikers still to come loses nothing to rounding: 100 among
      // three gives 33, then 67 / 2 = 33, then 34. The numbers start 400 before the effect's delay
      // and follow each other by 50.
      int32 rest = entry.value, delay = use.effectDelay - kEarly;
      for (int32 left = strikers; left > 0; --left, delay += kApart) {
        use.showDamage(hit, rest / left, marks, delay, true);
        rest -= rest / left;
      }
    }
    showing.at(hit, entry.uuid);
  }
}

/// Clones strike back at whoever strikes the player. What is left of them is told of whom the
/// first report names.
void SwiftShadow(Use& use) {
  constexpr static MarkedTexts kCounters = {"skill_counter"_text, "skill_counter_crytical"_text,
                                            "skill_counter_cleanhit"_text,
                                            "skill_counter_crt_clh"_text};
  use.AddSkillArray();
  // The entry has to be added before the loop asks for the targets, since the TK_Player branch is
  // what tells of the use and of the clones left.
  if (const auto* report = use.first(TK_SkillExpansion))
    use.exercise.addTarget(TK_Player, report->uuid, 0);
  // Taken from the whole use and not entry by entry, so one critical or clean mark anywhere words
  // and draws all its counters alike.
  const Marks marks{use.exercise.has(TK_Critical), use.exercise.has(TK_CleanHit)};
  // The last count read so far. The line about clones left says 0 if no report came before the
  // player's entry.
  int32 clones = 0;
  Showing showing(use, {{.at = Spot::Target}}, Heard::IfSaidAtOnce);
  for (const auto& entry : use.targets()) {
    if (entry.kind == TK_SkillExpansion) {
      countClones(use, entry);
      clones = entry.value;
    }
    if (entry.kind == TK_Counter) {
      // This leaves the loop and not just the entry: from the first counter on, nothing more of
      // another's use is shown.
      if (!use.plFlg) break;
      const auto hit = use.relateToMonster(entry);
      if (!hit) continue;
      use.count(entry.uuid, entry.value);
      use.tell(getRString(textFor(marks, kCounters), hit.target->getName(), entry.value));
      use.showDamage(hit, entry.value, marks);
    }
    if (entry.kind != TK_Player) continue;
    const auto target = use.relate(entry);
    if (!target) continue;
    const bool isPlayer = target.type == PLAYER_TO_PLAYER;
    if (isPlayer) {
      use.tellUse();
      use.tellError(getRString("format_skill_shichuukyuukatsu_bunshin_left", clones));
    }
    showing.at(target, entry.uuid, isPlayer);
  }
  showing.end();
}

void countMoney(Use& use, const SkillTarget& entry) {
  if (use.plFlg) SkillManager::setGauge(Gauge::MoneyArtCount, entry.value);
}

// The skill array is added whoever uses the art; only staying with the player is kept to the
// player's own use.
void Toukoukenei(Use& use) {
  use.AddSkillArray();
  if (!use.plFlg) return;
  for (const auto& entry : use.targets())
    if (entry.kind == TK_Player) stayWithPlayer(use, entry);
}

void MirrorCoat(Use& use) {
  // Taken before the first addition, because the loop adds to the exercise's targets as it goes.
  // The second loop asks anew and so meets the added TK_Player entries, whose value is the number
  // of clones left.
  const auto received = use.targets();
  for (const auto& entry : received)
    if (entry.kind == TK_SkillExpansion) use.exercise.addTarget(TK_Player, entry.uuid, entry.value);
  Showing showing(use, {{.at = Spot::Target}}, Heard::Last);
  for (const auto& entry : use.targets()) {
    if (entry.kind != TK_Player) continue;
    const auto target = use.relate(entry);
    if (!target) continue;
    const auto& skill = use.skl.m_skillName();
    // The player is the one covered here, by whichever hand, so the clones left are told and
    // stored. In the branch below somebody else is covered, and their count must not end up in the
    // player's state.
    if (target.is({PLAYER_TO_PLAYER, PTMEMBER_TO_PLAYER, OTHER_TO_PLAYER})) {
      use.tellError((target.type == PLAYER_TO_PLAYER
                         ? LogSkillUse(skill)
                         : LogSkillTargetUse(target.user->getName(), skill)) +
                    getRString("format_skill_bunshin_left", entry.value));
      customer().part<ScriptState>().SetOnesDouble(entry.value);
    } else if (target.is({PLAYER_TO_PTMEMBER, PLAYER_TO_OTHER})) {
      use.tell(LogSkillCastOn(skill, target.target->getName()));
    }
    stage().seeThrough(entry.uuid, use.effectDelay);
    showing.at(target, entry.uuid);
  }
  showing.end();
}

// Shared by the fire, thunder and money arts, so a change here alters all three.
const Sight kSwelling{.waitsAlone = true, .swells = true};

// A damage row handles its blows by its fields, and `also` gives further kinds of entry a function
// of their own: TK_PhantomFlame goes to addExtraDamage in all four, TK_Counter to burnAround for
// the fire art, TK_SkillExpansion to countMoney for the money art. Skills that fit no such form
// have a whole function instead.
const auto arts = presents({
    {SKILL_SILENT_KILL,
     damage{.marks = About::AllThatFollow,
            .effects = {{.waitsAlone = true}, {.skill = SKILL_ONESPARK, .waitsAlone = true}},
            .also = {{TK_PhantomFlame, addExtraDamage}},
            .first = storeClones,
            .whenNamed = tellClones}},
    {SKILL_FIREART, damage{.words = Words::Spell,
                           .effects = {kSwelling},
                           .also = {{TK_PhantomFlame, addExtraDamage}, {TK_Counter, burnAround}}}},
    {SKILL_SANDERART, damage{.words = Words::Spell,
                             .marks = About::TheNext,
                             .effects = {kSwelling},
                             .also = {{TK_PhantomFlame, addExtraDamage}}}},
    {SKILL_MONEY_ART,
     damage{.words = Words::Spell,
            .effects = {kSwelling},
            .also = {{TK_PhantomFlame, addExtraDamage}, {TK_SkillExpansion, countMoney}}}},
    {SKILL_BUNSHINRANBU, DanceOfClones},
    {SKILL_SWIFT_SHADOW, SwiftShadow},
    {SKILL_PHANTOM_FLAME, announce{.effects = {{}}, .sound = Heard::FirstAtOnce}},
    {SKILL_BLOOD_PAINT, buff{.says = "U-- --- ---", .then = "skill_blood_paint_power_up"_text}},
    {SKILL_TOUKOUKENEI, Toukoukenei},

    {SKILL_MIRRORCOAT, MirrorCoat},
    {SKILL_MAKIBISHI, announce{.says = "U-- -t- --- ---", .fill = false, .effects = {}}},
});

}  // namespace
}  // namespace morva
