// Skills of those who pray: they heal, bless, revive, and judge.
#include "foundation/localized_text.h"
#include "skills/player_side.h"
#include "skills/presentation/families.h"
#include "skills/rules/book.h"
#include "world/people.h"

namespace morva {
namespace {

using enum Relation::Type;
using enum SkillUsePacket::TargetKind;

// Presents skills of prayer: heals, blessings, holy damage and the gauge of Judgement. The
// functions walk the entries in order, gather marks or collected values from some kinds, and use
// them at the entries that name a target. A relation then decides who reads a line, who sees a
// number and whether the player's recovery grows. Simpler skills are described in the table alone,
// by family objects with small hooks such as blessOnce and the turning functions.
Vector3 unturned(const Relation&) { return {}; }

// Shows nothing and only sets the gauge. A value of -1 becomes 0, and if several entries are the
// player's, the last one stays.
void Judgement(Use& use) {
  for (const auto& entry : use.targets())
    if (entry.kind == TK_SkillExpansion && Use::isPlayers(entry))
      SkillManager::setGauge(Gauge::Judgement, std::max(0, entry.value));
}

/// A circle in which all are healed.
void KreisHeal(Use& use) {
  Showing showing(use, {{.at = Spot::Target, .once = true}}, Heard::LastAtOnce);
  for (const auto& entry : use.targets()) {
    // Must come before the check of the kind, since entries that name no player may hold what
    // tellCollected tells later.
    use.collect(entry);
    if (entry.kind != TK_Player) continue;
    const auto healed = use.relate(entry);
    if (!healed) continue;
    const bool isOwn = healed.type == PLAYER_TO_PLAYER;
    const bool isGiven = healed.is({PTMEMBER_TO_PLAYER, OTHER_TO_PLAYER});
    if (isOwn) {
      use.tellCollected();
      use.tell(getRString("format_skill_cast_heal_hp", healed.user->getName()));
      use.tellHeal(healed, entry);
    }
    if (isGiven)
      use.tell(LogWideCare(healed.user->getName(), healed.target->getName(), entry.value));
    if (isOwn || isGiven) use.countRecovery(entry.value);
    if (isOwn || isGiven || healed.type == PLAYER_TO_PTMEMBER)
      use.showHeal(healed, entry.value, DRAWRANGE_Player);
    showing.at(healed, entry.uuid);
  }
  showing.end();
}

void HolyLight(Use& use) {
  use.AddSkillArray();
  Marks marks{.isCleanHit = use.exercise.has(TK_CleanHit)};
  Showing showing(use, {{.at = Spot::Target}}, Heard::First);
  for (const auto& entry : use.targets()) {
    use.collect(entry);
    // Once set, the mark stays for all monsters behind it in the list; those before it are shown
    // without it.
    marks.isCritical |= entry.kind == TK_SpellBurst;
    if (entry.kind != TK_Monster) continue;
    auto hit = use.relate(entry);
    if (!hit) continue;
    if (hit.type != OTHER_TO_MONSTER && use.isNews()) {
      if (hit.type == PLAYER_TO_MONSTER) use.tellCollected();
      if (hit.type == PTMEMBER_TO_MONSTER) use.tellPartyUse(hit);
    }
    // Changed on this relation alone, so that the number of a party member's hit is shown with the
    // range for others.
    if (hit.type == PTMEMBER_TO_MONSTER) hit.range = DRAWRANGE_Other;
    // The line tells only of a clean hit, while the number below gets the critical mark as well.
    use.tellDamage(hit, entry, {.isCleanHit = marks.isCleanHit});
    use.showDamage(hit, entry.value, marks);
    showing.at(hit, entry.uuid);
  }
}

/// Spikes from the ground, for as long as its circle lies there.
void HolySpike(Use& use) {
  use.AddSkillArray();
  Marks marks;
  Showing showing(use, {}, Heard::First);
  for (const auto& entry : use.targets()) {
    use.collect(entry);
    addMark(marks, entry);
    if (entry.kind == TK_Player) {
      const auto user = use.relate(entry);
      if (user.type == PLAYER_TO_PLAYER && use.isNews()) use.tellUse();
      if (user) showing.at(user, entry.uuid);
    }
    if (entry.kind != TK_SkillExpansion) continue;
    // The kind of the entry says expansion, not monster, so the relation has to be asked for by
    // this call.
    const auto hit = use.relateToMonster(entry);
    if (!hit) continue;
    if (hit.type == PLAYER_TO_MONSTER) {
      use.tellCollected();
      use.tell(getRString("format_skill_give_holyspikedamage", hit.target->getName(), entry.value));
      use.count(entry.uuid, entry.value);
    }
    // Strangers' hits keep their effect but show no number.
    if (hit.type != OTHER_TO_MONSTER) use.showDamage(hit, entry.value, marks);
    use.showEffect(hit.user, hit.target, entry.uuid);
    // A mark belongs to the next hit only. With a critical entry, then hits A and B, A is marked
    // and B isn't.
    marks = {};
  }
}

/// Each is blessed once, however often the list names them.
void blessOnce(Use& use) {
  // A reference, so that the use's own list is shortened before the buff family walks it.
  auto& entries = use.exercise.targetarray;
  std::erase_if(entries, [&, seen = std::vector<int32>{}](const SkillTarget& entry) mutable {
    // Entries of other kinds are kept, even if they repeat an id.
    if (entry.kind != TK_Player) return false;
    if (std::ranges::find(seen, entry.uuid) != seen.end()) return true;
    return seen.push_back(entry.uuid), false;
  });
}

/// Its heals come as entries of their own.
void Careful(Use& use) {
  Showing showing(use, {{.at = Spot::User, .once = true}}, Heard::LastAtOnce);
  for (const auto& entry : use.targets()) {
    const bool heals = entry.kind == TK_HealHp;
    if (entry.kind != TK_Player && !heals) continue;
    // An entry of kind TK_HealHp holds a player's id, so the kind to look for is given outright.
    const auto target = use.relateTo(entry, TK_Player);
    if (!target) continue;
    const auto user = target.user->getName(), name = target.target->getName();
    const bool isPlayers = target.is({PLAYER_TO_PLAYER, PLAYER_TO_PTMEMBER});
    const bool isPartys = target.is({PTMEMBER_TO_PLAYER, PTMEMBER_TO_PTMEMBER, OTHER_TO_PLAYER});
    if (isPlayers && use.isNews()) use.tellUse();
    if (isPartys && use.isNews()) use.tellPartyUse(target);
    if (heals && isPlayers) use.tell(getRString("format_skill_cast_heal_hp", user));
    if (heals && isPlayers) use.tellHeal(target, entry);
    if (heals && isPartys) use.tell(LogCastHeal(user, name, entry.value));
    if (heals && (isPlayers || isPartys)) {
      use.showHeal(target, entry.value, DRAWRANGE_Player);
      use.countRecovery(entry.value);
    }
    showing.at(target, entry.uuid);
  }
  showing.end();
}

// Lets the effect face as its target does, wherever the user stands.
Vector3 likeTarget(const Relation& hit) { return hit.target->m_rotation; }

void BrightHeal(Use& use) {
  // Read before the loop, as the entry that tells of it may stand behind the player's heal.
  bool clearsAilments = use.hasForPlayer(TK_SkillExpansion);
  Showing showing(use, {{.at = Spot::Target}}, Heard::LastAtOnce);
  for (const auto& entry : use.targets()) {
    use.collect(entry);
    if (entry.kind != TK_Player) continue;
    const auto healed = use.relate(entry);
    if (!healed) continue;
    const bool isPlayer = healed.is({PLAYER_TO_PLAYER, PTMEMBER_TO_PLAYER, OTHER_TO_PLAYER});
    if (isPlayer) {
      use.tellCollected();
      use.tell(LogCastHeal(healed.user->getName(), healed.target->getName(), entry.value));
    }
    // Outside the check for the player, so heals between others show their numbers too.
    use.showHeal(healed, entry.value, DRAWRANGE_Player);
    if (isPlayer) {
      use.countRecovery(entry.value);
      // Reads the flag and clears it in one step, so the line comes once even if several heals
      // reach the player.
      if (std::exchange(clearsAilments, false))
        use.tell(getRString("skill_bright_heal_clear_ailments"));
    }
    showing.at(healed, entry.uuid);
  }
  showing.end();
}

// The id of the effect shown at each one blessed by SKILL_GODDESSBLESS; the wide one at the user
// is a second effect without an id of its own here.
constexpr int32 kBlessing = 5004;
/// All that the player gets, and what it gives to strangers.
constexpr Says kStrengthens = "U-C T-- T--";

// HolySpike serves two ids, so a change to it touches both. In SKILL_GODDESSBLESS the scale of 6,
// 1, 6 widens the effect at the user without raising it, and unturned keeps it from following
// anyone's rotation.
const auto prayers = presents({
    {SKILL_JUDGEMENT, Judgement},
    {SKILL_KREISHEAL, KreisHeal},
    {SKILL_HOLYLIGHT, HolyLight},
    {SKILL_RESURRECTION, support{.says = "UOO U-- U--",
                                 .then = "skill_resurrection_log"_text,
                                 .use = Named::Each,
                                 .fill = false,
                                 .effects = {{.at = Spot::Target}},
                                 .sound = Heard::IfAnyAtOnce}},
    {SKILL_NEMESIS,
     damage{.words = Words::Spell, .marks = About::TheNext, .effects = {{.at = Spot::Target}}}},
    {SKILL_HOLYSPIKE, HolySpike},
    {SKILL_HOLYSPIKE_INTERVAL, HolySpike},
    {SKILL_GODDESSBLESS,
     buff{
         .says = "UC. Us. ...",
         .then = "skill_goddessbless_buff"_text,
         .effects = {{.id = kBlessing, .at = Spot::Target},
                     {.at = Spot::User, .once = true, .scale = Vector3{6, 1, 6}, .turn = unturned}},
         .first = blessOnce}},
    {SKILL_CAREFUL, Careful},

    {SKILL_BRIGHTHEAL, BrightHeal},
    {SKILL_GRAND_CRUSADE, announce{.effects = {{.at = Spot::User}}, .sound = Heard::FirstAtOnce}},
    {SKILL_GRAND_CRUSADE_2, announce{.effects = {{.at = Spot::User}}, .sound = Heard::FirstAtOnce}},
    {SKILL_SHINE_SHIELD, announce{.says = kStrengthens,
                                  .fill = false,
                                  .effects = {{.at = Spot::Target, .turn = likeTarget}},
                                  .sound = Heard::FirstAtOnce,
                                  .first = readBarrier}},
    {SKILL_STARK, announce{.says = kStrengthens, .then = "skill_stark_buff"_text, .fill = false}},
    {SKILL_HEINESBLESS,
     announce{
         .says = kStrengthens, .then = "skill_up_hp_mp"_text, .fill = false, .sound = Heard::Last}},
    {SKILL_ANESYS, announce{.says = "U-- U-- U--", .then = "skill_anesys"_text, .fill = false}},
    {SKILL_YOAREGU, announce{.says = "U-- U-- U--", .then = "skill_yoaregu"_text, .fill = false}},
});

}  // namespace
}  // namespace morva
