// Skills of those who fight with a blade.
#include "foundation/game_colors.h"
#include "foundation/localized_text.h"
#include "skills/player_side.h"
#include "skills/presentation/families.h"
#include "skills/rules/book.h"
#include "world/people.h"

namespace morva {
namespace {

using enum Relation::Type;
using enum SkillUsePacket::TargetKind;

// ---- That strike

void tellBleeding(Use& use, const Relation& hit, const SkillTarget&) {
  // The entry names the bleeding monster by its uuid. With no such entry, or a monster that can't
  // be found, the pointer stays null and no line is told.
  const auto* bleeding = use.last(TK_SkillExpansion);
  const auto monster = bleeding ? people().monster(bleeding->uuid) : nullptr;
  if (hit.type == PLAYER_TO_MONSTER && monster)
    stage().line(MSG_BATTLE, getRString("monster_abnormal_damage_increase", monster->getName(),
                                        getRString("amount_of_bleeding")));
}

/// The user runs on through the target.
void runThrough(Use& use, const Relation& hit, const SkillTarget&) {
  // A stranger's blow on a monster moves nobody here; every other relation goes on to the dash.
  if (hit.type == OTHER_TO_MONSTER) return;
  // Both ends come from the use itself, by the kind of entry that holds them. The dash is one
  // shorter than the gap between them: places 6 apart give a length of 5.
  const Vector3 start = use.placeOf(TK_PlayerPos), end = use.placeOf(TK_EnemyPos);
  playerSide().dash({.uuid = use.exercise.owneruuid,
                     .from = start,
                     .towards = end,
                     .length = length(end - start) - 1,
                     .delay = use.effectDelay,
                     .isRun = true});
}

/// The server chooses an element, and the blade bears its name.
void MagicBlade(Use& use) {
  // The server's number is the row, so the order of rows must follow its numbering: 2 gives the
  // water name and SKILL_ICESPIRE. Row 0 is the plain blade, with no name and no second effect.
  constexpr struct {
    const char* name;
    int32 skill;
  } kElements[] = {{nullptr, 0},
                   {"magic_blade_fire"_text, SKILL_FIRELANCE},
                   {"magic_blade_water"_text, SKILL_ICESPIRE},
                   {"magic_blade_wind"_text, SKILL_THUNDERBOLT},
                   {"magic_blade_earth"_text, SKILL_EARTHPIKE}};
  // As size_t a negative number becomes a huge one, so the single test below catches both ends: -1
  // and 5 each fall back to row 0.
  const auto chosen = size_t(use.valueOf(TK_SkillExpansion, 0));
  const auto& element = kElements[chosen < std::size(kElements) ? chosen : 0];
  use.otherName = element.name;
  use.skl.m_effectType = EFFECT_BILLBOARD;
  // Of the user's rotation just the turn about the vertical axis is kept, so the blade faces as
  // the user does but doesn't tilt.
  const Sight blade{.once = true, .turn = [](const Relation& hit) {
                      return Vector3{0, hit.user->m_rotation.y, 0};
                    }};
  // This comes last because damage{} works on the same Use, whose name and effect type were
  // changed above. An element adds the effect of its own skill beside the blade.
  damage{.effects = element.skill ? Sights{blade, {.skill = element.skill, .once = true}}
                                  : Sights{blade}}(use);
}

/// Given to somebody, it adds to what they hit.
void AuraEspada(Use& use) {
  constexpr int32 kStrikes = 17371, kStrikeSound = 201;
  // A pass of its own, so that the whole list has been collected before tellCollected is called in
  // the loop below.
  for (const auto& entry : use.targets()) use.collect(entry);
  const Marks marks{use.exercise.has(TK_SpellBurst), use.exercise.has(TK_CleanHit)};
  Showing showing(use, {{.at = Spot::Target}}, Heard::LastAtOnce);
  for (const auto& entry : use.targets()) {
    // A counter entry is the aura's part in a blow and is related to a monster; the other kinds
    // may name a player who is given the aura, or a monster.
    const bool isAura = entry.kind == TK_Counter;
    auto target = isAura ? use.relateToMonster(entry) : use.relate(entry);
    if (!target) continue;
    const auto name = target.target->getName();
    const bool isForPlayer = target.is({PTMEMBER_TO_PLAYER, OTHER_TO_PLAYER});
    if (target.type == PLAYER_TO_PLAYER) use.tellUse();
    if (target.type == PLAYER_TO_OTHER) use.tell(LogSkillCastOn(use.name(), name));
    if (target.type == PLAYER_TO_MONSTER) use.tellCollected();
    if (isForPlayer || target.type == PTMEMBER_TO_MONSTER) use.tellPartyUse(target);
    if (isForPlayer || target.is({PLAYER_TO_PLAYER, PLAYER_TO_OTHER}))
      use.tell(getRString("skill_A_aura_espada", name, use.name()));
    // The player's own blow on a monster is told as added damage and counted. What is left goes to
    // tellDamage, among it the aura's part, which first tells of the use.
    if (target.type == PLAYER_TO_MONSTER && !isAura) {
      use.tell(getRString("skill_A_add_aura_espada", entry.value));
      use.count(entry.uuid, entry.value);
    } else {
      if (target.type == PLAYER_TO_MONSTER) use.tellUse();
      use.tellDamage(target, entry, {.isCleanHit = marks.isCleanHit});
    }
    // The comparison leans on the order of Relation::Type: relations that aim at a monster must
    // stand from PLAYER_TO_MONSTER on. A new type put in the wrong place would change who gets a
    // number.
    if (target.type >= PLAYER_TO_MONSTER) {
      if (target.type == PTMEMBER_TO_MONSTER) target.range = DRAWRANGE_Player;
      use.showDamage(target, entry.value, marks);
      // Set before showing.at, so a struck monster gets the strike's effect and sound in place of
      // the skill's own. The change stays in use.skl for later entries and for showing.end().
      use.skl.m_effectID = kStrikes;
      use.skl.m_SEID = kStrikeSound;
    }
    showing.at(target, entry.uuid);
  }
  showing.end();
}

/// The blow waits for whoever strikes first.
void TubameGaeshi(Use& use) {
  constexpr int32 kReturn = 101;
  use.AddSkillArray();
  const auto counter = SkillManager::getDBSkill(SKILL_COUNTER);
  const auto& entries = use.targets();
  bool hasStruck = false;
  // Goes by index, since a blow looks two entries ahead for its mark.
  for (size_t i = 0; i < entries.size(); ++i) {
    const auto& entry = entries[i];
    // Entries that are no counter announce the stance: to the user as an exclamation, or by naming
    // the other who received it. They never reach the blow below.
    if (entry.kind != TK_Counter) {
      const auto target = use.relate(entry);
      if (target.type == PLAYER_TO_PLAYER) use.tell(LogExclamation(use.name()));
      if (target.is({PLAYER_TO_PTMEMBER, PLAYER_TO_OTHER}))
        use.tell(getRString("skill_counter_other", target.target->getName()));
      continue;
    }
    const auto hit = use.relateToMonster(entry);
    // The first counter that isn't the player's own ends the walk, and entries behind it aren't
    // looked at.
    if (hit.type != PLAYER_TO_MONSTER) break;
    // Set before the value is tested, so a counter that did no damage still ends the stance with
    // its lines and sound.
    hasStruck = true;
    if (entry.value <= 0) continue;
    // The mark of its clean hit stands behind that of its critical one.
    const bool isCleanHit = i + 2 < entries.size() && entries[i + 2].kind == TK_CleanHit;
    use.tell(getRString(
        isCleanHit ? "skill_tsubame_gaeshi_crt_clh"_text : "skill_tsubame_gaeshi_crytical"_text,
        hit.target->getName(), entry.value));
    use.showDamage(hit, entry.value, {true, isCleanHit});
    // Display settles the two effects alone; the text, the number and the count don't depend on
    // it. The counter's effect also needs its skill to be in the book.
    if (use.isDisplay) {
      if (counter)
        stage().effect({.id = counter->m_effectID,
                        .from = hit.user,
                        .to = hit.user,
                        .place = counter->m_Type3,
                        .rotation = Vector3{0, hit.user->m_rotation.y, 0}});
      stage().effect({.id = kReturn,
                      .from = hit.target,
                      .to = hit.user,
                      .turn = EFFECT_BILLBOARD,
                      .delay = 500});
    }
    use.count(entry.uuid, entry.value, true);
  }
  // Without a blow of the player's, the use was just the taking of the stance, so nothing has
  // ended yet.
  if (!hasStruck) return;
  stage().line(MSG_ERROR, getRString("skill_reflect") + getRString("skill_end_effect"));
  use.tellNow(getRString("format_skill_end", use.name()));
  if (counter) stage().sound(counter->m_SEID, use.effectDelay);
}

/// Petals fall for a while before they cut. A run of marks leads the list.
void Oukaranman(Use& use) {
  constexpr int32 kCutAfter = 3000, kSounds[] = {0, 11, 15};
  // Marks and sound are gathered before any hit is shown, because they hold for all the hits that
  // follow. The first entry of another kind closes the run, so a mark found later changes nothing.
  Marks marks;
  int32 sound = 0;
  for (const auto& entry : use.targets()) {
    if (entry.kind != TK_Critical && entry.kind != TK_CleanHit && entry.kind != TK_SkillExpansion2)
      break;
    addMark(marks, entry, TK_Critical);
    if (entry.kind == TK_SkillExpansion2) sound = entry.value;
  }
  // The showing stays silent: the sounds are started by hand, late enough to meet the cut.
  Showing showing(use, {{.at = Spot::Target}}, Heard::Never);
  for (const auto& entry : use.targets()) {
    if (entry.kind == TK_Player) {
      // This entry stands for the user, so it tells of the use and starts the delayed play, for
      // the player or a party member.
      const auto user = use.relate(entry);
      if (user.type == PLAYER_TO_PLAYER) use.tell(LogExclamation(use.name()));
      if (user.type == PTMEMBER_TO_PTMEMBER) use.tellPartyUse(user);
      if (user.is({PLAYER_TO_PLAYER, PTMEMBER_TO_PTMEMBER})) use.play(kCutAfter);
    }
    if (entry.kind != TK_SkillExpansion) continue;
    auto hit = use.relateToMonster(entry);
    if (!hit.is({PLAYER_TO_MONSTER, PTMEMBER_TO_MONSTER})) continue;
    if (hit.type == PLAYER_TO_MONSTER) use.tellDamage(hit, entry, marks);
    // Changed on the local copy before both calls below, so that the number and the effect share
    // one range.
    hit.range = DRAWRANGE_Player;
    use.showDamage(hit, entry.value, marks);
    showing.at(hit, entry.uuid);
    // The test guards the index into kSounds: 1 plays 11 and 2 plays 15, while 0 or any other
    // value plays nothing.
    if (sound == 1 || sound == 2) stage().systemSound(kSounds[sound], kCutAfter);
  }
}

// ---- That strengthen

/// The tempest's text holds a part for each of the places.
std::string riseLikeTempest(const Use&) {
  // Resizing makes the three indexes valid whatever the text holds: missing parts become empty,
  // and surplus ones are dropped.
  auto parts = getRStringSplit("skill_buff_swordtempest"_text);
  parts.resize(3);
  return getRString("skill_buff_rising", parts[0], parts[1], parts[2]);
}

// Told just for the player's own use, and just while the protected one can be found.
void tellProtected(Use& use, const SkillTarget& entry) {
  if (const auto who = people().neighbour(entry.uuid); who && use.plFlg)
    use.tell(getRString("skill_hellvelhilt_protect", who->getName()));
}

/// The player takes what was meant for others.
void bearDamage(Use& use, const SkillTarget& entry) {
  // The entry's uuid is the one who was spared, and its value the damage. The number is drawn over
  // the player, though the line names the other.
  const auto who = people().neighbour(entry.uuid);
  if (!use.plFlg || !who || entry.value < 1 || !people().player) return;
  stage().line(MSG_BATTLE, getRString("chivalric_damage", who->getName(), entry.value));
  stage().number({.at = people().player->m_position,
                  .number = entry.value,
                  .color = COLOR_PURPLE,
                  .range = DRAWRANGE_Player});
}

/// The beasts feed those who hunt with them.
void feed(Use& use, const SkillTarget& entry) {
  // Heals of the player or within the party are shown and counted; the text line is for the player
  // alone.
  const auto healed = use.relate(entry);
  if (!healed.is({PLAYER_TO_PLAYER, PTMEMBER_TO_PTMEMBER})) return;
  if (healed.type == PLAYER_TO_PLAYER) use.tellHeal(healed, entry);
  use.showHeal(healed, entry.value, DRAWRANGE_Player);
  use.countRecovery(entry.value);
}

// The finishing blow shows its own effect first, then this one after a wait of 600.
constexpr int32 kFinish = 5009;
// Shared by both awake skills, so a change here alters the two together.
constexpr Says kParty = "UU- TT- --s";

// Ties each skill to the way it is presented. Most differ by settings of damage, buff or support
// alone; a function takes the place of those where the entries must be read in a special way.
// Functions under .also are paired with the kind of entry they handle.
const auto blades = presents({
    {SKILL_SLASH, damage{}},
    {SKILL_CROSS_FANG, damage{}},
    {SKILL_VALKYRIE_BLADE, damage{.effects = {{.once = true}}}},
    {SKILL_FINISH_BLOW, damage{.effects = {{}, {.becomes = kFinish, .wait = 600}}}},
    {SKILL_IMPACT_BLOW, damage{.perHit = tellBleeding}},
    {SKILL_SCHNELL_FANG, damage{.perHit = runThrough}},
    {SKILL_ASSAULT, damage{.marks = About::ItsTarget,
                           .fill = false,
                           .collected = Collected::Never,
                           .effects = {{.at = Spot::Target}}}},
    {SKILL_WILD_HUNT, damage{.also = {{TK_Player, feed}}}},
    {SKILL_MAGICBLADE_NEW, MagicBlade},
    {SKILL_AURA_ESPADA, AuraEspada},
    {SKILL_TSUBAME_GAESHI, TubameGaeshi},
    {SKILL_OUKARANMAN, Oukaranman},

    {SKILL_MINISTERIUM, buff{.text = "skill_ministerium_buff"_text}},
    {SKILL_BLOOD_NAIL, buff{.text = "skill_blood_nail_buff"_text}},
    {SKILL_LOUCURA,
     buff{.text = "skill_loucura_buff"_text, .also = {{TK_SkillExpansion, healUser}}}},
    {SKILL_HELLVELHILT,
     buff{.then = "skill_hellvelhilt_buff"_text, .also = {{TK_SkillExpansion, tellProtected}}}},
    {SKILL_VALENTIA, buff{.tells = riseLikeTempest}},
    {SKILL_RESTORATION, buff{.says = "U-- --- ---", .then = "skill_restoration_buff"_text}},
    {SKILL_CHIVALRIC_AREA,
     buff{.effects = {{.at = Spot::Ground}}, .also = {{TK_SkillExpansion, bearDamage}}}},
    {SKILL_AWAKE, support{.says = kParty}},
    {SKILL_AWAKE_2, support{.says = kParty}},
});

}  // namespace
}  // namespace morva
