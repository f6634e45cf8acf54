// Newer skills that hit monsters.
#include <array>

#include "engine/math/vector.h"
#include "foundation/localized_text.h"
#include "skills/player_side.h"
#include "skills/presentation/families.h"
#include "skills/rules/book.h"
#include "state/customer.h"
#include "state/script_state.h"
#include "world/people.h"

namespace morva {
namespace {

using enum Relation::Type;
using enum SkillUsePacket::TargetKind;

// Only PainRitus passes this colour to its numbers; the other numbers drawn here directly leave
// the colour out, so the poison stands apart from an ordinary hit.
constexpr uint32 kVenom = 0xFFF06482;

// The place in the table is the element's number, so 1 gives the text of attribute_fire and 6 that
// of attribute_dark. A negative number, or 7 and above, gives an empty name instead of a read
// outside the table. A new element must stand at its own number.
std::string elementName(int32 element) {
  constexpr const char* kNames[] = {"attribute_nothing"_text, "attribute_fire"_text,
                                    "attribute_water"_text,   "attribute_wind"_text,
                                    "attribute_ground"_text,  "attribute_light"_text,
                                    "attribute_dark"_text};
  return element >= 0 && element < int32(std::size(kNames)) ? getRString(kNames[element]) : "";
}

// Runs as the atEnd step of SKILL_CADARUERECUCIO. The presence of the entry is enough, its value
// is not read.
void tellOverheat(Use& use) {
  if (use.hasForPlayer(TK_SkillExpansion)) use.tell(getRString("skill_limit_break_overheat"));
}

// Turns an effect to face back at whoever struck: a user turned to 90 gives 270. The sum is not
// brought back below 360, so 300 gives 480. SKILL_VENOM_FIST uses it as the turn of its effect.
Vector3 againstUser(const Relation& hit) { return {0, hit.user->m_rotation.y + 180, 0}; }

// Tells and draws the extra poison damage, one monster entry at a time. The relation picks the
// wording, and only the player's own hits go into the count.
void PainRitus(Use& use) {
  use.AddSkillArray();
  for (const auto& entry : use.targets()) {
    if (entry.kind != TK_Monster) continue;
    const auto hit = use.relate(entry);
    if (!hit) continue;
    if (hit.type == PLAYER_TO_MONSTER) {
      use.tell(getRString("format_skill_give_additional_poison_damage", hit.target->m_name,
                          entry.value));
      use.count(entry.uuid, entry.value);
    } else if (hit.type == PTMEMBER_TO_MONSTER) {
      use.tell(getRString("format_skill_give_additional_poison_damage_to_from", hit.user->m_name,
                          hit.target->m_name, entry.value));
    }
    // This stands outside both branches, so a hit by somebody else, which gets no line, still asks
    // for its number. The range found by relate goes with it.
    stage().number(
        {.at = hit.target->m_position, .number = entry.value, .color = kVenom, .range = hit.range});
  }
}

// Entries of both players and monsters are used: the former mostly lead to the lines about the
// use, the latter bring the effect.
void NightGesh(Use& use) {
  // The list of effects is empty, so showing has none of its own to place. The effect is asked for
  // by hand below, for monsters only.
  Showing showing(use, {}, Heard::FirstAtOnce);
  for (const auto& entry : use.targets()) {
    // This compares by the order of TargetKind: whatever stands behind TK_Monster is passed over.
    // A kind added before it would get through.
    if (entry.kind > TK_Monster) continue;
    const auto target = use.relate(entry);
    if (!target) continue;
    if (target.type == PLAYER_TO_PLAYER) use.tellUse();
    if (target.is({PTMEMBER_TO_PTMEMBER, PTMEMBER_TO_MONSTER})) use.tellPartyUse(target);
    if (target.type == PTMEMBER_TO_MONSTER) {
      use.tell(LogDamageFrom(target.user->m_name, target.target->m_name, entry.value));
      stage().number({.at = target.target->m_position,
                      .number = entry.value,
                      .delay = use.effectDelay,
                      .range = DRAWRANGE_Party});
    }
    // The monster is given as both source and target, so the effect belongs to it alone and not to
    // the user.
    if (entry.kind == TK_Monster) use.showEffect(target.target, target.target, entry.uuid);
    showing.at(target, entry.uuid);
  }
}

// Lines and numbers are given entry by entry, while the sound and the free effects wait until the
// loop is over. Two flags remember whether they are due.
void IchimouDajin(Use& use) {
  bool sounds = false, hits = false;
  Ref<Object3D> user;
  for (const auto& entry : use.targets()) {
    if (entry.kind > TK_Monster) continue;
    const auto target = use.relate(entry);
    if (!target) continue;
    // The user of the last related entry is kept for the effects after the loop. Since hits is
    // only set further down in the same pass, a user is there whenever hits is true.
    user = target.user;
    if (target.type == PLAYER_TO_PLAYER && use.isNews()) use.tellUse();
    if (target.type == PTMEMBER_TO_PTMEMBER) use.tellPartyUse(target);
    if (target.type == PLAYER_TO_MONSTER) {
      if (use.isNews()) use.tellNow(LogSkillUse(use.skl.m_skillName()));
      use.tell(LogDamageTo(target.target->m_name, entry.value));
      stage().number(
          {.at = target.target->m_position, .number = entry.value, .range = DRAWRANGE_Player});
      use.count(entry.uuid, entry.value);
    }
    // The sound hangs on an entry where a side meets itself, the effects on a monster entry. A use
    // with only monster entries therefore shows effects without this sound.
    sounds |= target.is({PLAYER_TO_PLAYER, PTMEMBER_TO_PTMEMBER, OTHER_TO_OTHER});
    hits |= entry.kind == TK_Monster;
  }
  if (sounds) use.play(0);
  // One effect at full and one at half scale, however many monsters were struck.
  if (hits)
    for (float scale : {1.f, .5f}) use.showFreeEffect(user, scale);
}

// Reads the first entry alone and looks its monster up directly instead of asking relate.
void SlashNail(Use& use) {
  if (use.targets().empty()) return;
  const auto& entry = use.targets()[0];
  const auto monster = people().monster(entry.uuid);
  if (!monster) return;
  const Marks marks{.isCleanHit = use.exercise.has(TK_CleanHit)};
  // The type is not filled in here, so the branches below must ask plFlg and ptFlg and not
  // hit.type.
  const Relation hit{.user = use.user, .target = monster, .range = use.range()};
  if (use.plFlg) {
    use.tell(LogExclamation(use.skl.m_skillName()));
    use.tell(LogDamageTo(monster->m_name, entry.value, marks));
    use.count(entry.uuid, entry.value);
  } else if (use.ptFlg) {
    use.tellPartyUse(hit);
    use.tell(LogDamageFrom(use.user->m_name, monster->m_name, entry.value, marks));
  }
  // Damage, effect and sound are outside the branches, so they are also asked for when the user is
  // neither the player nor in the party.
  use.showDamage(hit, entry.value, marks);
  use.showEffect(use.user, monster, entry.uuid);
  use.play(use.effectDelay);
}

void TyrantEdge(Use& use) {
  const Marks marks{.isCleanHit = use.exercise.has(TK_CleanHit)};
  // The use is named before the loop, so it is told once, whatever number of entries follows and
  // even if there are none.
  if (use.plFlg) use.tell(LogExclamation(use.skl.m_skillName()));
  if (use.ptFlg) use.tell(LogSkillTargetUse(use.user->m_name, use.skl.m_skillName()));
  for (const auto& entry : use.targets()) {
    // In this entry the uuid field carries the new number of clones, not somebody's uuid. It must
    // be caught before the monster lookup, which would take it for a monster.
    if (use.plFlg && entry.kind == TK_SkillExpansion) {
      customer().part<ScriptState>().SetOnesDouble(entry.uuid);
      use.tellError(getRString("tyrant_edge_bunshin"));
      continue;
    }
    if (use.plFlg && entry.kind != TK_Monster) continue;
    const auto monster = people().monster(entry.uuid);
    if (!monster) return;
    if (use.plFlg) {
      use.tell(LogDamageTo(monster->m_name, entry.value, marks));
      use.count(entry.uuid, entry.value);
    } else if (use.ptFlg) {
      use.tell(LogDamageFrom(use.user->m_name, monster->m_name, entry.value, marks));
    }
    use.showDamage({.target = monster, .range = use.range()}, entry.value, marks);
    use.showEffect(use.user, monster, use.targets()[0].uuid);
    use.play(use.effectDelay);
  }
}

/// A hit that also tells the monster's element.
void Search(Use& use) {
  // The last monster entry wins. If there is none, this blank entry goes to relate, and the
  // function ends if that finds nobody.
  SkillTarget struck{.kind = TK_Monster};
  for (const auto& entry : use.targets())
    if (entry.kind == TK_Monster) struck = entry;
  // Without a TK_Element entry the fallback 0 names attribute_nothing, and a number outside the
  // table gives an empty name.
  const auto element = elementName(use.valueOf(TK_Element, 0));
  const Marks marks{.isCleanHit = use.exercise.has(TK_CleanHit)};
  const auto hit = use.relate(struck);
  if (!hit) return;
  if (hit.type == PLAYER_TO_MONSTER) {
    use.tellUse();
    use.tell(LogDamageTo(hit.target->m_name, struck.value, marks));
    use.count(struck.uuid, struck.value);
  } else if (hit.type == PTMEMBER_TO_MONSTER) {
    use.tellPartyUse(hit);
    use.tell(LogDamageFrom(hit.user->m_name, hit.target->m_name, struck.value, marks));
  }
  // Strangers' hits give away neither the element nor the damage, but their effect and sound still
  // follow below.
  if (hit.type != OTHER_TO_MONSTER) {
    use.tell(getRString("enemy_element_is", hit.target->m_name, element));
    use.showDamage(hit, struck.value, marks);
  }
  use.showEffect(hit.user, hit.target, struck.uuid);
  use.play(use.effectDelay);
}

/// One spell that shows as several hits on each monster.
void IceFleur(Use& use) {
  use.AddSkillArray();
  // Read before the loop because the first line and the splitting of each monster's damage both
  // need it, wherever its entry stands.
  const int32 hits = use.valueOf(TK_SkillExpansion, 0);
  Showing showing(use, {{.at = Spot::Target, .once = true}}, Heard::First);
  Marks marks;
  for (const auto& entry : use.targets()) {
    // Every entry passes through here before relate can skip it. Marks from entries that relate to
    // nobody stay and belong to the next related one, so they have to stand before their hit.
    use.collect(entry);
    addMark(marks, entry);
    const auto hit = use.relate(entry);
    if (!hit) continue;
    // The line mentions only the clean hit. The critical mark is kept for the numbers, which get
    // the full marks.
    const Marks inLine{.isCleanHit = marks.isCleanHit};
    if (hit.type == PLAYER_TO_MONSTER) {
      if (use.isNews()) {
        use.tellUse();
        use.tell(getRString("skill_format_hit", hits));
      }
      use.tellCollected();
      use.tell(LogDamageTo(hit.target->m_name, entry.value, inLine));
      use.count(entry.uuid, entry.value);
    } else if (hit.type == PTMEMBER_TO_MONSTER) {
      if (use.isNews()) use.tellPartyUse(hit);
      use.tell(LogDamageFrom(hit.user->m_name, hit.target->m_name, entry.value, inLine));
    }
    if (entry.kind == TK_Monster) {
      int32 delay = use.effectDelay;
      // The entry's damage is split into parts that appear 200 apart. With an effectDelay of 700
      // the first three come at 700, 900 and 1100.
      for (auto value : CalcMultipleDamage(hits, entry.value)) {
        use.showDamage(hit, value, marks, delay, true);
        delay += 200;
      }
    }
    showing.at(hit, entry.uuid);
    // Cleared once an entry has been shown, or its marks would colour the next monster's hit as
    // well.
    marks = {};
  }
}

/// Takes from monsters and gives to the user's side.
void DarkJavelin(Use& use) {
  use.AddSkillArray();
  // Looked up once for the whole loop. It may be missing, and then the drain effect further down
  // is left out.
  const auto drain = SkillManager::getDBSkill(SKILL_DRAIN);
  Marks marks;
  const bool isMine = use.exercise.owneruuid == people().playerUuid;
  // A heal counts as the player's if he used the skill or if the healed one belongs to him.
  // Otherwise it is the party's for an online member, and DRAWRANGE_NON for the rest.
  auto rangeOf = [&](int32 target) {
    if (isMine || people().owner(target) == people().playerUuid) return DRAWRANGE_Player;
    return people().isMemberOnline(target) ? DRAWRANGE_Party : DRAWRANGE_NON;
  };
  for (const auto& entry : use.targets()) {
    use.collect(entry);
    addMark(marks, entry);
    // Kinds behind TK_Monster only add to the collected entries and the marks. That must happen
    // first, so the two calls stand above this line.
    if (entry.kind > TK_Monster) continue;
    const auto target = use.relate(entry);
    if (!target) continue;
    const Marks inLine{.isCleanHit = marks.isCleanHit};
    if (target.is(
            {PLAYER_TO_PLAYER, PLAYER_TO_PTMEMBER, PTMEMBER_TO_PLAYER, PTMEMBER_TO_PTMEMBER})) {
      // An entry for the user's side holds healing, so the same value field is shown as a heal
      // here and as damage for a monster.
      use.showHeal(target, entry.value, rangeOf(entry.uuid));
      use.tell(LogHeal(target.target->m_name, entry.value));
    } else if (target.type == OTHER_TO_OTHER) {
      use.showHeal(target, entry.value, DRAWRANGE_Other);
    } else if (target.type == PLAYER_TO_MONSTER) {
      use.tellCollected(false);
      if (use.isNews()) use.tellUse();
      use.tell(LogDamageTo(target.target->m_name, entry.value, inLine));
      use.count(entry.uuid, entry.value);
    } else if (target.type == PTMEMBER_TO_MONSTER) {
      if (use.isNews()) use.tellPartyUse(target);
      use.tell(LogDamageFrom(target.user->m_name, target.target->m_name, entry.value, inLine));
    }
    if (entry.kind == TK_Monster) {
      use.showDamage(target, entry.value, marks);
      use.showEffect(target.target, target.target, entry.uuid);
    } else if (drain && target.is({PLAYER_TO_PTMEMBER, PTMEMBER_TO_PLAYER, OTHER_TO_OTHER})) {
      // showEffect draws by use.skl, so the drain skill is put in its place for one call. The own
      // skill must be back before the next entry and before the final play, which would otherwise
      // go by the drain.
      const auto own = std::exchange(use.skl, *drain);
      use.showEffect(target.target, target.user, entry.uuid);
      use.skl = own;
    }
  }
  // One sound for the whole use, after the own skill is back in place.
  use.play(use.effectDelay);
}

/// A dash through the monster.
void Bandersnatch(Use& use) {
  use.AddSkillArray();
  // 0 and 1 choose between the two dashes below. The fallback -1 matches neither, so without the
  // entry nobody is moved.
  const int32 direction = use.valueOf(TK_SkillExpansion, -1);
  Vector3 landing, monster;
  Marks marks;
  bool isFirst = true;
  for (const auto& entry : use.targets()) {
    use.collect(entry);
    addMark(marks, entry);
    // Both places come packed in the value of entries of their own. They have to stand before the
    // monster's entry, because the dash is worked out as soon as that one is reached.
    if (entry.kind == TK_PlayerPos) landing = unpackPlace(entry.value);
    if (entry.kind == TK_EnemyPos) monster = unpackPlace(entry.value);
    if (entry.kind != TK_Monster) continue;
    const auto hit = use.relate(entry);
    if (!hit) continue;
    // The direction picks a variant of the effect: 0 keeps the skill's own number, 1 adds 10000 to
    // it.
    use.skl.m_effectID = use.skl.m_skillID + 10000 * direction;
    const Marks inLine{.isCleanHit = marks.isCleanHit};
    if (hit.type == PLAYER_TO_MONSTER) {
      if (use.isNews()) {
        use.tellCollected();
        stage().flash(1, 180, 125);
        use.tellUse();
      }
      use.tell(LogDamageTo(hit.target->m_name, entry.value, inLine));
      use.count(entry.uuid, entry.value);
    } else if (hit.type == PTMEMBER_TO_MONSTER) {
      if (use.isNews()) use.tellPartyUse(hit);
      use.tell(LogDamageFrom(hit.user->m_name, hit.target->m_name, entry.value, inLine));
    }
    use.showDamage(hit, entry.value, marks);
    // The two dashes use the distance in opposite ways. At a distance of 6, direction 0 passes 16
    // - 6 = 10 and direction 1 passes 6 - 1 = 5.
    const float distance = length(monster - landing);
    if (direction == 0)
      playerSide().dash({use.exercise.owneruuid, landing, monster, 16 - distance, -180, 500});
    else if (direction == 1)
      playerSide().dash({use.exercise.owneruuid, landing, monster, distance - 1, 0, 600});
    use.showEffect(hit.user, hit.target, entry.uuid, {.delay = 0.f});
    if (isFirst) use.play(0);
    isFirst = false;
    // The delay belongs to the whole use, so from the second monster on it is 0. The sound is
    // likewise kept to the first.
    use.effectDelay = 0;
    marks = {};
  }
}

// Ties each skill to what presents it. A skill that fits the common pattern is only described by
// the fields of damage, with tellOverheat and againstUser hooked in; the others bring a function
// that walks through the entries itself. The functions above are local to this file and are
// reached through this table.
const auto hits = presents({
    {SKILL_CADARUERECUCIO, damage{.words = Words::Spell,
                                  .marks = About::All,
                                  .use = Named::Each,
                                  .collected = Collected::Each,
                                  .hidesOthers = true,
                                  .effects = {{.at = Spot::Target}},
                                  .atEnd = tellOverheat}},
    {SKILL_METEOR_IMPACT, damage{.words = Words::Spell,
                                 .collected = Collected::Behind,
                                 .effects = {{.at = Spot::Target, .once = true}}}},
    {SKILL_VENOM_BOMB,
     damage{.words = Words::Spell,
            .use = Named::Each,
            .collected = Collected::Behind,
            .effects = {{.id = 7021, .at = Spot::Target, .once = true, .waitsAlone = true},
                        {.at = Spot::Target, .once = true, .wait = 3000, .waitsAlone = true}}}},
    {SKILL_SOUL_CRUSH, damage{.words = Words::Spell,
                              .collected = Collected::Each,
                              .effects = {{.at = Spot::Target}},
                              .sound = Heard::Last}},
    {SKILL_KILLER_THROW, damage{.marks = About::ItsTarget,
                                .fill = false,
                                .collected = Collected::Never,
                                .effects = {{.at = Spot::Target}}}},
    {SKILL_VENOM_FIST,
     damage{.use = Named::Each,
            .fill = false,
            .collected = Collected::Never,
            .flash = {0, 180, 125},
            .effects = {{.at = Spot::Target, .once = true, .turn = againstUser}}}},
    {SKILL_CUT_ARROW, damage{.marks = About::TheNext,
                             .collected = Collected::Never,
                             .effects = {{.waitsAlone = true}}}},
    {SKILL_PAIN_RITUS, PainRitus},
    {SKILL_NIGHT_GESH, NightGesh},
    {SKILL_ICHIMOUDAJIN, IchimouDajin},
    {SKILL_SLASHNAIL, SlashNail},
    {SKILL_TYRANTEDGE, TyrantEdge},
    {SKILL_SEARCH, Search},
    {SKILL_ICE_FLEUR, IceFleur},
    {SKILL_DARK_JAVELIN, DarkJavelin},
    {SKILL_BANDERSNATCH, Bandersnatch},
});

}  // namespace
}  // namespace morva
