// Newer skills for the user's side: auras, summons, heals, and two emotions.
#include "foundation/localized_text.h"
#include "skills/player_side.h"
#include "skills/presentation/families.h"
#include "skills/presentation/pop_up.h"
#include "skills/rules/book.h"
#include "state/customer.h"
#include "state/script_state.h"
#include "world/people.h"

namespace morva {
namespace {

using enum Relation::Type;
using enum SkillUsePacket::TargetKind;

// ---- Announced ones

void readAshuraAura(Use& use) {
  // Runs as the announcement's first step. A value below 1 means that the aura has ended, which is
  // told before the gauge is set. If the player has several such entries, the gauge keeps the
  // last.
  for (const auto& entry : use.targets()) {
    if (entry.kind != TK_SkillExpansion || !Use::isPlayers(entry)) continue;
    if (entry.value < 1)
      stage().line(MSG_ERROR,
                   getRString("format_skill_buff_end_effect", getRString("buff_ashura_aura")));
    SkillManager::setGauge(Gauge::AshuraAura, entry.value);
  }
}

/// Souls return to the familiar that they were lent to.
void showSoulReturn(Use& use, const Relation&, const SkillTarget&) {
  // The target is ignored: the effect starts and ends at the user's first familiar, and the uuid
  // handed on is still the user's. Without a familiar nothing is drawn, as the table gives this
  // skill an empty effects list.
  const auto familiar = people().familiar(use.exercise.owneruuid, 0);
  if (familiar) use.showEffect(familiar, familiar, use.exercise.owneruuid);
}

// ---- Ones that say what they do

/// All that the player gets, and what it gives to strangers.
constexpr Says kStrengthens = "U-C T-- T--";

// Turns the shine shield's effect the way its target faces. The relation must have found its
// target, for the pointer is read unchecked.
Vector3 likeTarget(const Relation& hit) { return hit.target->m_rotation; }

void readBarrier(Use& use) {
  // Here -1 means that the packet brought no such number, which keeps a barrier worn down to 0
  // apart from one that wasn't reported. The two entries may come in either order.
  int32 now = -1, most = -1;
  for (const auto& entry : use.targets()) {
    if (!Use::isPlayers(entry)) continue;
    if (entry.kind == TK_StoneSkinMax) now = entry.value;  // the kinds' names are swapped
    if (entry.kind == TK_StoneSkinNow) most = entry.value;
  }
  if (people().isGameMaster()) {
    if (most >= 0) stage().line(MSG_PARTY, fmt::format("GM: stoneSkinMaxHP: {}", most));
    if (now >= 0) stage().line(MSG_PARTY, fmt::format("GM: stoneSkinHP: {}", now));
  }
  // The barrier is set when both numbers have come, so half a report leaves the old one standing.
  // A TK_StoneSkinMax entry of 120 and a TK_StoneSkinNow entry of 500 give setStoneSkin(120, 500).
  if (now >= 0 && most >= 0) playerSide().setStoneSkin(now, most);
}

void FearHowld(Use& use) {
  // Settled before the loop, because the player's own entry carries the answer while the line may
  // be told at a party member's entry that comes earlier. A value of 1 doesn't count as
  // strengthened; 2 does.
  const bool strengthens = std::ranges::any_of(use.targets(), [](const auto& entry) {
    return entry.kind == TK_Player && Use::isPlayers(entry) && entry.value > 1;
  });
  Showing showing(use, {{.at = Spot::Target}}, Heard::Last);
  for (const auto& entry : use.targets()) {
    if (entry.kind != TK_Player) continue;
    const auto target = use.relate(entry);
    if (!target) continue;
    const bool isMine = target.type == PLAYER_TO_PLAYER;
    // A party member's howl on a stranger is left out, so it gets the effect below but no lines.
    const bool isPartys = target.is({PTMEMBER_TO_PLAYER, PTMEMBER_TO_PTMEMBER}) && use.isNews();
    if (isMine) use.tellUse();
    if (isPartys) use.tellPartyUse(target);
    if (strengthens && (isMine || isPartys)) use.tell(getRString("skill_fearHout_buff"));
    showing.at(target, entry.uuid);
  }
  showing.end();
}

void MirrorCoat(Use& use) {
  // The loop walks received and not use.targets(), because addTarget lengthens the packet's list
  // in its body. An expansion entry for uuid 5 with value 3 gains a TK_Player twin with the same
  // uuid and value, and the loop after this one treats it like any other target.
  const auto received = use.targets();
  for (const auto& entry : received)
    if (entry.kind == TK_SkillExpansion) use.exercise.addTarget(TK_Player, entry.uuid, entry.value);
  Showing showing(use, {{.at = Spot::Target}}, Heard::Last);
  for (const auto& entry : use.targets()) {
    if (entry.kind != TK_Player) continue;
    const auto target = use.relate(entry);
    if (!target) continue;
    const auto& skill = use.skl.m_skillName();
    // Whoever cast it, a coat that lands on the player brings a count of clones. The count is told
    // in the same line as the use and then stored in ScriptState. When the player coats somebody
    // else, the line has no count and the stored one is left alone.
    if (target.is({PLAYER_TO_PLAYER, PTMEMBER_TO_PLAYER, OTHER_TO_PLAYER})) {
      use.tellError((target.type == PLAYER_TO_PLAYER
                         ? LogSkillUse(skill)
                         : LogSkillTargetUse(target.user->m_name, skill)) +
                    getRString("format_skill_bunshin_left", entry.value));
      customer().part<ScriptState>().SetOnesDouble(entry.value);
    } else if (target.is({PLAYER_TO_PTMEMBER, PLAYER_TO_OTHER})) {
      use.tell(LogSkillCastOn(skill, target.target->m_name));
    }
    // Done for every target that was found, strangers included, and timed by effectDelay like the
    // rest of the show.
    stage().seeThrough(entry.uuid, use.effectDelay);
    showing.at(target, entry.uuid);
  }
  showing.end();
}

// ---- Heals

void BrightHeal(Use& use) {
  // The expansion entry is looked up ahead of the loop, so it may stand anywhere in the packet.
  bool clearsAilments = use.hasForPlayer(TK_SkillExpansion);
  Showing showing(use, {{.at = Spot::Target}}, Heard::LastAtOnce);
  for (const auto& entry : use.targets()) {
    // Comes before the test of the kind, because the judgement and spell burst entries that it
    // gathers aren't TK_Player entries. They must precede the player's entry to be told with it by
    // tellCollected.
    use.collect(entry);
    if (entry.kind != TK_Player) continue;
    const auto healed = use.relate(entry);
    if (!healed) continue;
    const bool isPlayer = healed.is({PLAYER_TO_PLAYER, PTMEMBER_TO_PLAYER, OTHER_TO_PLAYER});
    if (isPlayer) {
      use.tellCollected();
      use.tell(LogCastHeal(healed.user->m_name, healed.target->m_name, entry.value));
    }
    use.showHeal(healed, entry.value, DRAWRANGE_Player);
    if (isPlayer) {
      use.countRecovery(entry.value);
      // The exchange clears the flag as it reads it, so the line is told once even if the player
      // is healed by several entries.
      if (std::exchange(clearsAilments, false))
        use.tell(getRString("skill_bright_heal_clear_ailments"));
    }
    showing.at(healed, entry.uuid);
  }
  showing.end();
}

void BloodWine(Use& use) {
  // An empty packet gets an entry for the user with value 0, so the loop still has a target to
  // show.
  use.AddSkillArray();
  Showing showing(use, {{}}, Heard::LastAtOnce);
  for (const auto& entry : use.targets()) {
    if (entry.kind != TK_Player) continue;
    const auto healed = use.relate(entry);
    if (!healed) continue;
    // The player's own sip is in neither group and gets no line, as isPlayers asks for another
    // target.
    const bool isPlayers = healed.is({PLAYER_TO_PTMEMBER, PLAYER_TO_OTHER});
    const bool isPartys = healed.is({PTMEMBER_TO_PLAYER, PTMEMBER_TO_PTMEMBER});
    if (isPlayers && use.isNews()) use.tellUse();
    if (isPartys && use.isNews()) use.tellPartyUse(healed);
    if (isPlayers || isPartys) use.tell(LogHeal(healed.target->m_name, entry.value));
    // The order matters: a party member healing the player is also in isPartys and would get the
    // party's range if that were asked first. The player's heal on their own character, a party
    // member's on a stranger and a stranger's on the player match no branch, so they draw no
    // number.
    if (isPlayers || healed.type == PTMEMBER_TO_PLAYER)
      use.showHeal(healed, entry.value, DRAWRANGE_Player);
    else if (isPartys)
      use.showHeal(healed, entry.value, DRAWRANGE_Party);
    else if (healed.is({OTHER_TO_PTMEMBER, OTHER_TO_OTHER}))
      use.showHeal(healed, entry.value, DRAWRANGE_Other);
    showing.at(healed, entry.uuid);
  }
  showing.end();
}

void AdLib(Use& use) {
  // As with BloodWine, a packet without targets is shown on its user.
  use.AddSkillArray();
  Showing showing(use, {{.at = Spot::Target}}, Heard::LastAtOnce);
  for (const auto& entry : use.targets()) {
    if (entry.kind != TK_Player) continue;
    const auto healed = use.relate(entry);
    if (!healed) continue;
    if (healed.type == PLAYER_TO_PLAYER && use.isNews()) use.tellUse();
    if (healed.is({PTMEMBER_TO_PLAYER, PTMEMBER_TO_PTMEMBER}) && use.isNews())
      use.tellPartyUse(healed);
    // The line gives no amount; the number drawn over the player does. A heal between party
    // members tells the use above but has neither.
    if (healed.is({PLAYER_TO_PLAYER, PTMEMBER_TO_PLAYER})) {
      use.tell(getRString("heal_hp_abit"));
      use.showHeal(healed, entry.value, DRAWRANGE_Player);
    }
    showing.at(healed, entry.uuid);
  }
  showing.end();
}

// One body serves both skills. The pop-up is a template argument, so each instance is a plain
// function that takes a Use, as the table needs.
template <PopUp popUp>
void Rage(Use& use) {
  Showing showing(use, {{.at = Spot::Target}}, Heard::Last);
  for (const auto& entry : use.targets()) {
    if (entry.kind != TK_Player) continue;
    const auto healed = use.relate(entry);
    if (!healed) continue;
    // isSeen holds the heals on party members by somebody other than the player. isPlayers is what
    // remains once heals on strangers by others are taken out too: the five relations with the
    // player as user or target. A stranger healing the player is in isPlayers; a stranger healing
    // a stranger is in neither and gets the effect alone.
    const bool isSeen = healed.is({PTMEMBER_TO_PTMEMBER, OTHER_TO_PTMEMBER});
    const bool isPlayers = !isSeen && !healed.is({PTMEMBER_TO_OTHER, OTHER_TO_OTHER});
    if (isSeen || isPlayers) {
      use.tell(LogCastHeal(healed.user->m_name, healed.target->m_name, entry.value));
      use.showHeal(healed, entry.value, isSeen ? DRAWRANGE_Party : DRAWRANGE_Player);
      // Heals that the player merely sees are told and drawn but not counted.
      if (isPlayers) use.countRecovery(entry.value);
      showPopUp(popUp, healed.target->m_position, use.effectDelay);
    }
    showing.at(healed, entry.uuid);
  }
  showing.end();
}

// ---- Others

/// The gauge's report, besides its value: what else has happened.
enum OverClockReport : int32 { NOTHING = -2, HIT_BY_RECOIL = -1, BEGINS = 100 };

/// A concentration that hurts whoever holds it.
void OverClock(Use& use) {
  use.AddSkillArray();
  // Reports below zero are codes and not amounts, so the gauge is held at 0 for them:
  // HIT_BY_RECOIL, which is -1, sets it to 0.
  for (const auto& entry : use.targets())
    if (entry.kind == TK_SkillExpansion && Use::isPlayers(entry))
      SkillManager::setGauge(Gauge::OverClock, std::max(0, entry.value));
  // Takes the last expansion entry, whoever it belongs to, and 0 when there is none.
  const int32 report = use.valueOf(TK_SkillExpansion, 0);
  bool isShown = false;
  for (const auto& entry : use.targets()) {
    if (entry.kind != TK_Player) continue;
    const auto target = use.relate(entry);
    if (!target) continue;
    if (target.type == PLAYER_TO_PLAYER && use.isNews()) {
      // Marking the effect as shown before anything is drawn suppresses it, as the exchange at the
      // end of the loop then moves on. With news of the player at 100, the flag stays as it was
      // and the start can be seen and heard; at 40 just the recoil line is told.
      isShown |= report != BEGINS;
      if (report == BEGINS) {
        use.tellUse();
        stage().shake();
      } else if (report == HIT_BY_RECOIL) {
        // The damage is the value of the TK_Player entry, while the report came from the expansion
        // entry.
        stage().lineAfter(MSG_BLOG,
                          getRString("over_clock_receive_recoil_damage_when_attacked", entry.value),
                          100);
      } else if (report != NOTHING) {
        use.tell(getRString("over_clock_receive_recoil_damage_on_attack", entry.value));
        // The two codes are already dealt with, so a report of 0 gets here: the recoil line is
        // followed by the end of the concentration.
        if (report < 1) use.tellError(getRString("over_clock_end_of_concentration"));
      }
    } else if (target.type == PTMEMBER_TO_PTMEMBER && use.isNews()) {
      isShown |= report != BEGINS;
      if (report == BEGINS) use.tellPartyUse(target);
    } else if (target.type == OTHER_TO_OTHER && report != BEGINS) {
      isShown = true;
    }
    // The first target to get past this sets the flag, so the sound and the effect come at most
    // once a use.
    if (std::exchange(isShown, true)) continue;
    use.play(0);
    use.showEffect(target.target, target.target, entry.uuid);
  }
}

/// An aura that links two characters for a moment.
void SoulConnect(Use& use) {
  constexpr int32 kTime = 3000, kAura = 7042;
  for (const auto& entry : use.targets()) {
    if (entry.kind != TK_Player || entry.uuid == use.exercise.owneruuid) continue;
    const auto target = use.relate(entry);
    if (!target || target.type == PLAYER_TO_PLAYER) continue;
    // The two flags split the links that touch the player by which end the player holds. They
    // choose the words, and together they choose between connectSoul and the plain aura.
    const bool isPlayers = target.is({PLAYER_TO_PTMEMBER, PLAYER_TO_OTHER});
    const bool isForPlayer = target.is({PTMEMBER_TO_PLAYER, OTHER_TO_PLAYER});
    if (isPlayers) use.tell(LogSkillCastOn(use.skl.m_skillName(), target.target->m_name));
    if (isForPlayer) use.tellPartyUse(target);
    if (isPlayers || isForPlayer)
      playerSide().connectSoul(use.exercise.owneruuid, entry.uuid, kTime);
    else if (use.isDisplay)
      stage().effect({.id = kAura,
                      .from = target.target,
                      .to = target.target,
                      .place = EFFECT_FOLLOWS,
                      .delay = kTime});
    // A link with the player is owned by its other end, the rest by the player's uuid.
    use.showEffect(
        target.user, target.target, entry.uuid,
        {.life = kTime, .owner = isPlayers || isForPlayer ? entry.uuid : people().playerUuid});
  }
  use.play(kTime);
}

void EmotionSpin(Use& use) {
  constexpr int32 kSpin = 24;
  // Uses by anybody else, or on anybody else, play nothing here.
  for (const auto& entry : use.targets())
    if (entry.kind == TK_Player && use.relate(entry).type == PLAYER_TO_PLAYER)
      playerSide().playEmotion(kSpin);
}

void EmotionValentineKiss(Use& use) {
  // Set before Showing is made and before showHeal, which takes its delay from here.
  use.effectDelay = 0;
  Showing showing(use, {}, Heard::First);
  for (const auto& entry : use.targets()) {
    if (entry.kind != TK_Player) continue;
    const auto kissed = use.relate(entry);
    if (!kissed) continue;
    showing.at(kissed, entry.uuid);
    // A kiss on oneself ends after the effect: no line, no number, no emotion.
    if (kissed.type == PLAYER_TO_PLAYER) continue;
    const auto kiss = getRString("skill_valentine_blow_a_kiss");
    // Needs the relation types in order, the player's three first and then the party's three.
    const bool isPlayers = kissed.type <= PLAYER_TO_OTHER;
    const bool isPartys = !isPlayers && kissed.type <= PTMEMBER_TO_OTHER;
    if (isPlayers) use.tell(kiss);
    if (isPartys) use.tell(LogTargetUsing(kissed.user->m_name, kiss));
    if (isPlayers || isPartys) use.tell(LogHeal(kissed.target->m_name, entry.value));
    const bool isNear = isPlayers || kissed.is({PTMEMBER_TO_PLAYER, OTHER_TO_PLAYER});
    use.showHeal(kissed, entry.value, rangeOf(isNear, isPartys));
    // The uuid names the one who kisses, while the position is that of the one kissed.
    if (!isPlayers)
      playerSide().playOthersEmotion(use.exercise.owneruuid, getRString("emotion_valentine_kiss"),
                                     kissed.target->m_position);
  }
}

// Filled in before main by the call itself. Where an entry names effects, the list replaces the
// family's default, so an empty one draws nothing of its own. readBarrier and readAshuraAura are
// hooked in as first, to take in the player's numbers apart from the walk over the targets.
const auto supports = presents({
    {SKILL_LOST_COLOSSEO, announce{}},
    {SKILL_EGRIGORI, announce{.fill = false, .flash = {0, 180, 125}, .sound = Heard::IfAnyAtOnce}},
    {SKILL_LIMIT_BREAK, announce{.fill = false}},
    {SKILL_ZANSHIN, announce{.fill = false}},
    {SKILL_SHIPPUJINRAI,
     announce{.fill = false,
              .effects = {{.at = Spot::Target, .waitsAlone = true, .scale = 1.5f},
                          {.id = 3000, .at = Spot::Target, .waitsAlone = true}}}},
    {SKILL_ASHURAAURA, announce{.fill = false, .shakes = true, .first = readAshuraAura}},
    {SKILL_BLOOD_LUST,
     announce{.then = "skill_blood_lust_add_buff"_text, .fill = false, .monstersToo = true}},
    {SKILL_MAKIBISHI, announce{.fill = false, .monstersToo = true, .effects = {}}},
    {SKILL_SUMMON_SKELETON, announce{}},
    {SKILL_SUMMON_BONE_KNIGHT, announce{}},
    {SKILL_SUMMON_PHANTOM, announce{}},
    {SKILL_CEMETERIO, announce{}},
    {SKILL_GRAND_CRUSADE, announce{.effects = {{.at = Spot::User}}, .sound = Heard::FirstAtOnce}},
    {SKILL_GRAND_CRUSADE_2, announce{.effects = {{.at = Spot::User}}, .sound = Heard::FirstAtOnce}},
    {SKILL_SOUL_RETURN,
     announce{.effects = {}, .sound = Heard::FirstAtOnce, .perTarget = showSoulReturn}},

    {SKILL_STARK, announce{.says = kStrengthens, .then = "skill_stark_buff"_text, .fill = false}},
    {SKILL_HEINESBLESS,
     announce{
         .says = kStrengthens, .then = "skill_up_hp_mp"_text, .fill = false, .sound = Heard::Last}},
    {SKILL_ANESYS, announce{.says = "U-- U-- U--", .then = "skill_anesys"_text, .fill = false}},
    {SKILL_YOAREGU, announce{.says = "U-- U-- U--", .then = "skill_yoaregu"_text, .fill = false}},
    {SKILL_SHINE_SHIELD, announce{.says = kStrengthens,
                                  .fill = false,
                                  .effects = {{.at = Spot::Target, .turn = likeTarget}},
                                  .sound = Heard::FirstAtOnce,
                                  .first = readBarrier}},
    {SKILL_FEARHOWLED, FearHowld},
    {SKILL_MIRRORCOAT, MirrorCoat},

    {SKILL_HAZE_REVITA, heal{}},
    {SKILL_THROW_REVITA, heal{.announcesOnce = true}},
    {SKILL_BRIGHTHEAL, BrightHeal},
    {SKILL_BLOOD_WINE, BloodWine},
    {SKILL_ADLIB, AdLib},
    {SKILL_RAGE_UP, Rage<PopUp::RageUp>},
    {SKILL_RAGE_DOWN, Rage<PopUp::RageDown>},

    {SKILL_OVER_CLOCK, OverClock},
    {SKILL_SOULCONNECT, SoulConnect},
    {SKILL_EMOTION_SPIN, EmotionSpin},
    {SKILL_EMOTION_VALENTINE_KISS, EmotionValentineKiss},
});

}  // namespace
}  // namespace morva
