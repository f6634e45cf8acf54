/*
 * Turns one target's entry of an older skill into log lines, numbers and totals. SkillLog looks
 * the skill up in kShown and runs what its row holds: a configured strike, says or saysWhom, or a
 * function for that skill alone. Lines that name the use go through OlderHit::tell, which is
 * silent once logwrite is false; logwrite is a reference, so an entry that clears it silences the
 * entries after it. What must be read for each target goes into `result`, which SkillLog writes
 * last whatever logwrite says.
 */
#include "battle/buff.h"
#include "engine/base/refuse_to_start.h"
#include "foundation/localized_text.h"
#include "foundation/setting.h"
#include "foundation/uuid_table.h"
#include "skills/player_side.h"
#include "skills/presentation/older.h"
#include "skills/rules/book.h"
#include "skills/rules/buffs.h"
#include "state/customer.h"
#include "state/master/item.h"
#include "state/script_state.h"
#include "world/people.h"

namespace morva {
namespace {

// For reading; changes in this file go through setClones and so through SetOnesDouble.
auto& clones() { return customer().part<ScriptState>().mOnesDouble; }
void setClones(int32 count) { customer().part<ScriptState>().SetOnesDouble(count); }

// ---- Hits

/// What names the skill before the player's own line.
enum class OlderLine { Nothing, Use, Exclaims };
/// How the hit itself reads. Of the player's own: of the party's:
enum class Wording { Plain, Marked, Spell, Other };

// A blow put together from its fields. The table names only what differs from the common case, in
// which the player's use is named once, each target's damage is told and counted, and the number
// is drawn.
struct strike {
  OlderLine says = OlderLine::Use;
  Wording own = Wording::Marked, party = Wording::Marked;
  bool isCritical = false;                  // whatever the marks say
  bool endsOwn = true, endsPartys = false;  // the use has been announced then
  int32 delay = -1;                         // in place of the use's
  bool sparesUser = false;                  // the user's own entry shows nothing
  const char* ownText = nullptr;            // in place of the wording: damage, target
  const char* partyUse = nullptr;           // in place of the line that names the skill
  bool flashes = false;
  bool countsCritical = false;

  void operator()(OlderHit& hit) const {
    // Comes before all else, so the spared entry is neither told nor counted nor drawn.
    if (sparesUser && hit.use.exercise.owneruuid == hit.targetUuid) return;
    // Any value from 0 up replaces the delay, so -1 has to mean none given. It moves the lines and
    // the number alike, but for this entry only, as the hit is a copy.
    if (delay >= 0) hit.delay = delay;
    // Adds the mark and never takes away one that came with the hit.
    hit.marks.isCritical |= isCritical;
    if (hit.plFlg)
      tellOwn(hit);
    else if (hit.ptFlg)
      tellPartys(hit);
    // Drawn for strangers' blows as well; only the words and the totals depend on who struck.
    hit.showDamage();
    if (hit.plFlg && flashes) stage().flash(1, 128, 50);
  }

 private:
  // Words the player's own blow. The line that names the use is written at once and the damage
  // left in `result`, which keeps the two in that order.
  void tellOwn(OlderHit& hit) const {
    if (says == OlderLine::Use) hit.tell(LogSkillUse(hit.skill()));
    if (says == OlderLine::Exclaims) hit.tell(LogExclamation(hit.skill()));
    // Only the words lose the critical mark under another wording. hit.marks stays as it is, since
    // the number drawn and the count below still read it.
    const Marks told{hit.marks.isCritical && own == Wording::Marked, hit.marks.isCleanHit};
    // A text of its own beats any wording. A Plain blow that was a clean hit falls through to the
    // last case, so that its line can still say so.
    if (ownText)
      hit.result = Line(ownText, hit.value, hit.targetName());
    else if (own == Wording::Plain && !hit.marks.isCleanHit)
      hit.result = LogDamageTo(hit.targetName(), hit.value);
    else
      hit.result = LogDisplayDamageTo(hit.targetName(), hit.value, told);
    // Doesn't depend on logwrite, so each target adds to the totals even after the use has been
    // announced.
    hit.use.count(hit.targetUuid, hit.value, countsCritical && hit.marks.isCritical);
    // With three targets this gives one line naming the use and three damage lines, for the damage
    // travels in `result`.
    if (endsOwn) hit.logwrite = false;
  }
  // Words a party member's blow. `says` has no part in it: the use is named even where the
  // player's own goes unnamed, as with kBolt.
  void tellPartys(OlderHit& hit) const {
    if (partyUse)
      hit.tell(getRString(partyUse, hit.userName(), getRString("skill_bikkuri")));
    else
      hit.tellPartyUse();
    // Spell drops the critical mark from the words and Plain drops both marks, while Other gets
    // the hit's marks unaltered.
    const Marks told{hit.marks.isCritical && party != Wording::Spell, hit.marks.isCleanHit};
    if (party == Wording::Other)
      hit.result = LogDisplayDamageOther(hit.userName(), hit.targetName(), hit.value, hit.marks);
    else
      hit.result = LogDamageFrom(hit.userName(), hit.targetName(), hit.value,
                                 party == Wording::Plain ? Marks{} : told);
    if (endsPartys) hit.logwrite = false;
  }
};

// Since endsOwn and endsPartys are both false, a bolt leaves logwrite as it found it, and a
// member's use is named again with each target.
constexpr strike kBolt{
    .says = OlderLine::Nothing, .own = Wording::Spell, .party = Wording::Spell, .endsOwn = false};
// `own` isn't set because ownText goes before it.
constexpr strike kAutomatic{.says = OlderLine::Nothing,
                            .party = Wording::Plain,
                            .endsOwn = false,
                            .ownText = "skill_A_skill_weapon"_text};
constexpr strike kThrust{
    .says = OlderLine::Nothing, .own = Wording::Plain, .party = Wording::Plain, .endsOwn = false};

// The entry on the player is passed over whoever used the skill; the others are plain thrusts.
void holyThrust(OlderHit& hit) {
  if (!hit.isOnPlayer()) kThrust(hit);
}
// The same skill reports damage on its targets and a heal on the player, told apart only by whose
// uuid the entry has. The stock is emptied first, so that it happens on either path.
void bandit(OlderHit& hit) {
  if (hit.plFlg) customer().part<ScriptState>().mMannaStock = 0;
  if (!hit.isOnPlayer()) return kThrust(hit);
  hit.result = LogHeal(hit.userName(), hit.value);
  hit.use.countRecovery(hit.value);
}

// ---- Heals

void healHP(OlderHit& hit) {
  // The heal is told for the player's and the party's use, but the number below is drawn for
  // anybody's and the recovery counted for the player's alone.
  if (hit.plFlg || hit.ptFlg) hit.result = LogCastHeal(hit.userName(), hit.targetName(), hit.value);
  hit.showNumber(hit.value, COLOR_HPRECOVER);
  if (hit.plFlg) hit.use.countRecovery(hit.value);
}

void healMP(OlderHit& hit) {
  const bool isKnown = hit.plFlg || hit.ptFlg;
  if (isKnown) {
    // One line in two parts, who cast and then who gained how much.
    hit.result = Line("format_skill_cast_heal_hp", hit.userName());
    hit.result->add("format_skill_heal_mp", hit.targetName(), hit.value);
  }
  // A stranger's use still shows its number, except for SKILL_MANASCAT.
  if (isKnown || hit.use.skl.m_skillID != SKILL_MANASCAT)
    hit.showNumber(hit.value, COLOR_MPRECOVER);
}

// The player's own use tells the amount, a member's is only named. Logwrite is left alone, so each
// target names the use again.
void aid(OlderHit& hit) {
  if (hit.plFlg) {
    hit.tell(LogSkillUse(hit.skill()));
    hit.result = LogHeal(hit.targetName(), hit.value);
    hit.use.countRecovery(hit.value);
  } else if (hit.ptFlg) {
    hit.tellPartyUse();
  }
  hit.showNumber(hit.value, COLOR_HPRECOVER);
}

// Nothing is drawn for a stranger's use. The first entry ends the announcing, whoever it was that
// healed, while the recovery goes on being counted for each of the player's own.
void healing(OlderHit& hit) {
  if (hit.plFlg || hit.ptFlg) {
    hit.tell(LogSkillUse(hit.skill()));
    hit.use.showHeal({.target = hit.target}, hit.value, DRAWRANGE_Player);
  }
  if (hit.plFlg) hit.use.countRecovery(hit.value);
  hit.logwrite = false;
}

// ---- Skills that are only spoken of

struct says {
  OlderLine use = OlderLine::Use;
  const char *text = nullptr, *more = nullptr;
  bool namesParty = true;  // when a member uses it
  bool onPlayerOnly = false;

  // Only words: nothing is drawn or counted. The player's own use ends the announcing and is said
  // once however many targets it has; a member's doesn't, and is named with each.
  void operator()(OlderHit& hit) const {
    if (onPlayerOnly && !hit.isOnPlayer()) return;
    if (hit.plFlg) {
      tellAll(hit);
      hit.logwrite = false;
    } else if (hit.ptFlg && namesParty) {
      hit.tellPartyUse();
    }
  }
  // Writes the use, then `text`, then `more`, and passes over a null. saysWhom calls this
  // directly, without the checks above.
  void tellAll(OlderHit& hit) const {
    if (use == OlderLine::Use) hit.tell(LogSkillUse(hit.skill()));
    if (use == OlderLine::Exclaims) hit.tell(LogExclamation(hit.skill()));
    for (const auto* key : {text, more})
      if (key) hit.tell(getRString(key));
  }
};

/// Says one thing when the player is the target, and names anybody else.
struct saysWhom {
  // Only its lines are used, by way of tellAll, so namesParty and onPlayerOnly have no effect
  // here.
  says onPlayer;
  enum Form { UseOn, CastOn } form = CastOn;
  const char* onOther = nullptr;  // in place of that
  bool atOnce = false;            // the line waits for no other, and ends the announcing
  bool shakes = false;

  void operator()(OlderHit& hit) const {
    if (!hit.plFlg) return;
    if (hit.isOnPlayer()) {
      onPlayer.tellAll(hit);
      if (shakes) stage().shake();
      // Lines for other targets that go into `result` still appear after this; those told at once
      // don't.
      hit.logwrite = false;
      return;
    }
    auto line = onOther         ? Line(onOther, hit.targetName())
                : form == UseOn ? LogSkillUseOn(hit.skill(), hit.targetName())
                                : LogSkillCastOn(hit.skill(), hit.targetName());
    // Told at once, the line is lost if the use was announced already, and it silences the next.
    // Left in `result` it is written for each target: two others beside the player give two lines.
    if (atOnce) {
      hit.tell(line);
      hit.logwrite = false;
    } else {
      hit.result = std::move(line);
    }
  }
};

/// The text belongs to the skill's stronger form.
template <int32 skill>
void dropSmoke(OlderHit& hit) {
  // The skill is a template argument, so each instance keeps the plain signature the table needs.
  // A value of 1 marks the stronger form; at any other, `text` is null and only the exclamation is
  // written.
  const char* text =
      skill == SKILL_SMOKEDROP ? "skill_log_smoke_drop"_text : "skill_log_blame"_text;
  saysWhom{.onPlayer = {.use = OlderLine::Exclaims, .text = hit.value == 1 ? text : nullptr},
           .form = saysWhom::UseOn,
           .atOnce = true}(hit);
}

// Logwrite stays as it was, so each target of one use gets its own line.
void panakea(OlderHit& hit) {
  if (!hit.plFlg) return;
  if (hit.isOnPlayer()) {
    hit.tell(LogSkillUse(hit.skill()));
    hit.tell(getRString("skill_banakea"));
  } else {
    hit.tell(LogSkillCastOn(hit.skill(), hit.targetName()));
  }
}

// ---- Single ones

void bloodHit(OlderHit& hit) {
  // A member's drain also reports what it did for the party itself. Those entries are passed over
  // below, before they could be told as damage.
  const bool isOnOwnSide =
      hit.ptFlg && (hit.isOnPlayer() || people().isPartyMember(hit.targetUuid));
  // On the player the value of an own use is health gained, so it is told, drawn and counted as
  // recovery and never reaches the damage below.
  if (hit.plFlg && hit.isOnPlayer()) {
    hit.result = Line("format_skill_cast_drain_hp", hit.value);
    hit.showNumber(hit.value, COLOR_HPRECOVER);
    hit.use.countRecovery(hit.value);
    return;
  }
  if (isOnOwnSide) return;
  if (hit.plFlg) {
    hit.tell(LogSkillUse(hit.skill()));
    hit.use.count(hit.targetUuid, hit.value);
  } else if (hit.ptFlg) {
    hit.tellPartyUse();
  }
  if (hit.plFlg || hit.ptFlg)
    stage().line(MSG_BLOG, LogDisplayDamageTo(hit.targetName(), hit.value, hit.marks));
  // Gives a member's blow the same range as the player's, so it passes the range itself and
  // doesn't go through OlderHit::showDamage, which would tell them apart.
  hit.use.showDamage(
      {.target = hit.target, .range = hit.plFlg || hit.ptFlg ? DRAWRANGE_Player : DRAWRANGE_Other},
      hit.value, hit.marks, hit.delay);
}

/// A blow from the front, the side or the back.
void backStab(OlderHit& hit) {
  const auto& extra = hit.use.extension[0];
  // A copy, so that the name can be exchanged for this blow without touching the skill.
  auto name = hit.skill();
  if (extra.isUse) {
    // The other name is used only if that skill is found in the book; otherwise the blow keeps its
    // own.
    if (extra.uuid == 1 && hit.plFlg)
      if (auto assassin = Skill::byID(SKILL_SHICARIUS)) name = assassin->m_skillName();
    if ((extra.value == 0 || extra.value == 1) &&
        people().playerWeaponType() == ItemDB::TYPE_MISSILE)
      stage().flash(extra.value, 64, 10);
  }
  // From here on the blow is told and drawn, which a stranger's isn't.
  if (!hit.plFlg && !hit.ptFlg) return;
  if (hit.plFlg) {
    // The player's own blow is critical whatever came with it, and that holds for the words, the
    // count and the number drawn at the end. A member's keeps its marks for the number, but its
    // line is given none.
    hit.marks.isCritical = true;
    // The front is what remains when the blow is neither from the side nor from the back.
    const char* direction =
        extra.differentSkill == SKILL_BACKSTAB_SIDE   ? "skill_backstab_side_attack"_text
        : extra.differentSkill == SKILL_BACKSTAB_BACK ? "skill_backstab_back_attack"_text
                                                      : "skill_backstab_front_attack"_text;
    hit.tell(LogExclamation(name) + " " + getRString(direction));
    hit.result = LogDisplayDamageTo(hit.targetName(), hit.value, hit.marks);
    hit.use.count(hit.targetUuid, hit.value, true);
  } else {
    hit.tell(LogSkillTargetUse(hit.userName(), name));
    hit.result = LogDamageFrom(hit.userName(), hit.targetName(), hit.value);
  }
  hit.showDamage();
}

/// A barrier that strikes back when it breaks.
void shintoumekkyaku(OlderHit& hit) {
  // The value tells the two moments apart: below 1 the barrier is being put up and the use is
  // named, from 1 on it has struck back. A member's is named only in the first case.
  if (hit.ptFlg && hit.value <= 0) return hit.tellPartyUse();
  if (!hit.plFlg) return;
  if (hit.value < 1) return hit.tell(LogSkillUse(hit.skill()));
  // Comes 50 after the hit's own delay, and the effect below 500 after it.
  stage().lineAfter(MSG_ERROR, getRString("skill_shintoumekkyaku", hit.value), hit.delay + 50);
  const auto lance = Skill::byID(SKILL_FIRELANCE);
  if (!lance) return;
  // showEffect is called on the use, so the use has to hold the fire lance's skill meanwhile. It
  // must get its own back on each path, since the same use serves other entries; that is why a
  // missing lance returns before the exchange.
  const auto own = std::exchange(hit.use.skl, *lance);
  const auto& player = people().player;
  if (player)
    hit.use.showEffect(player, player, people().playerUuid, {.delay = float(hit.delay + 500)});
  hit.use.skl = own;
}

// Tells three events apart by `source` and `left`: clones used up by a blow, clones newly made,
// and clones gone for another reason, which writes no line and only sets the keeper's flag.
void onesDouble(OlderHit& hit) {
  if (!hit.plFlg) {
    if (hit.ptFlg) hit.tellPartyUse();
    return;
  }
  const auto& [isUse, _, source, left] = hit.use.extension[0];
  constexpr int32 kUsedUp = 2;
  // Stored before the cases part, so the count is right even where nothing is said.
  setClones(left);
  if (source == kUsedUp) {
    stage().line(MSG_ERROR, left ? getRString("format_skill_bunshin_used_bunshin", left)
                                 : getRString("format_skill_bunshin_none"));
  } else if (left != 0) {
    auto line = LogSkillUse(hit.skill()) + getRString("format_skill_bunshin_left", left);
    if (SkillManager::isAbnormalExist(Buff::ABNORMAL_PARALYSIS))
      line += getRString("format_skill_while_paralyzed_minus");
    // tell() writes to MSG_BLOG, and this line belongs in MSG_ERROR, so logwrite is asked here by
    // hand.
    if (hit.logwrite) stage().line(MSG_ERROR, line, hit.delay);
  } else if (auto keeper = SkillManager::Keeper::Instance()) {
    keeper->m_isEliminateBunshinByStun = true;
  }
  hit.logwrite = false;
}

/// A heal, sometimes with a second one and a clone.
void shichukyuukatsu(OlderHit& hit) {
  if (!hit.plFlg) {
    if (hit.ptFlg) hit.tellPartyUse();
    return;
  }
  // The amounts come from the extension and not from hit.value: the heal from entry 0, the second
  // heal from entry 1, and the clones left from the uuid of entry 2. The last two are read only
  // when entry 0 names the extra heal.
  const auto& extra = hit.use.extension;
  const bool isDouble = extra[0].differentSkill == SKILL_SHICHUKYUUKATSU_EXTRA_HEAL;
  if (isDouble) setClones(extra[2].uuid);
  hit.tell(LogSkillUse(hit.skill()));
  hit.tell(LogCastHeal(hit.userName(), hit.userName(), extra[0].value));
  hit.showNumber(extra[0].value, COLOR_HPRECOVER);
  if (isDouble) {
    Line line("format_skill_cast_extra_heal_hp", hit.userName());
    line.add("format_skill_heal_hp", hit.userName(), extra[1].value);
    hit.tell(line);
    // Drawn 200 later than the first, so that the two numbers on one spot can be told apart.
    hit.showNumber(extra[1].value, COLOR_HPRECOVER, 200);
  }
  // Counted as one recovery: heals of 300 and 120 add 420, and without the second heal the 120 is
  // left out.
  hit.use.countRecovery(extra[0].value + (isDouble ? extra[1].value : 0));
  // Reads back the count that was set above, so it has to come after setClones.
  if (isDouble)
    stage().line(MSG_ERROR, getRString("format_skill_shichuukyuukatsu_bunshin_left", clones()));
}

void kassatsujizai(OlderHit& hit) {
  if (hit.plFlg) {
    hit.tell(LogSkillUse(hit.skill()));
    // Here -1 means that the clones are untouched; 0 is a count like any other and is stored.
    if (hit.use.extension[1].value != -1) {
      setClones(hit.use.extension[1].value);
      if (hit.logwrite) stage().line(MSG_ERROR, getRString("skill_kassatsujizai"), hit.delay);
    }
    // Goes through tell and not `result`, so it has to come before logwrite is cleared. The
    // critical mark is left out of the words only; showDamage still gets it.
    hit.tell(LogDisplayDamageTo(hit.targetName(), hit.value, {false, hit.marks.isCleanHit}));
    hit.use.count(hit.targetUuid, hit.value);
    hit.logwrite = false;
  } else if (hit.ptFlg) {
    hit.tellPartyUse();
    hit.result =
        LogDamageFrom(hit.userName(), hit.targetName(), hit.value, {false, hit.marks.isCleanHit});
  }
  hit.showDamage();
}

// Says nothing itself and only ends the announcing for the entries that follow.
void chatBuff(OlderHit& hit) {
  if (hit.plFlg) hit.logwrite = false;
}

// ---- The table

using Shown = std::function<void(OlderHit&)>;
// For building the table only. An initializer_list doesn't own its elements, so a row must not
// outlive the call to tableOf.
struct SkillRow {
  std::initializer_list<int32> skills;
  Shown show;
};

// Spreads each row over its skills, giving each an entry of its own, so that one lookup by skill
// id is enough later.
UuidTable<Shown> tableOf(std::initializer_list<SkillRow> rows) {
  UuidTable<Shown> table;
  for (const auto& [skills, show] : rows)
    for (auto skill : skills) {
      // Asked before the entry is set, so a skill listed twice stops the program while kShown is
      // being built and neither row wins unnoticed.
      if (table.contains(skill)) refuseToStart("skill {} has two rows", skill);
      table.set(skill, show);
    }
  return table;
}

// Null is a valid text and leaves the exclamation alone. A member's use isn't named.
constexpr says exclaims(const char* text) {
  return {.use = OlderLine::Exclaims, .text = text, .namesParty = false};
}

// Fields not named keep their defaults. SKILL_STAN_BASH, for example, with a critical 150 by the
// player: the delay becomes 200, the use is named, 150 is counted as critical, the number is
// drawn, and SkillLog then writes the damage line, also at 200. A skill without a row shows
// nothing, so a new one has to be added here.
const auto kShown = tableOf({
    {{SKILL_FIRELANCE, SKILL_ICESPIRE, SKILL_THUNDERBOLT, SKILL_EARTHPIKE, SKILL_DARKBLAST,
      SKILL_DRAIN, SKILL_A_MANNAWAVE, SKILL_ARROWRAIN},
     kBolt},
    {{SKILL_MANNAWAVE},
     strike{.says = OlderLine::Nothing,
            .own = Wording::Spell,
            .party = Wording::Spell,
            .endsOwn = false,
            .sparesUser = true}},
    {{SKILL_MANNABARN, SKILL_KYOUTENDOUCHI},
     strike{.own = Wording::Spell, .party = Wording::Spell, .endsPartys = true}},
    {{SKILL_A_FIRELANCE, SKILL_A_ICESPIRE, SKILL_A_THUNDERBOLT, SKILL_A_EARTHPIKE,
      SKILL_A_STAR_DUST_CANON, SKILL_A_CADARUERECUCIO},
     kAutomatic},
    {{SKILL_FREEZEARROW, SKILL_ILLNESSHIT, SKILL_LION_ROARING}, strike{.endsPartys = true}},
    {{SKILL_BRYUNAKU}, strike{.party = Wording::Plain, .endsPartys = true, .flashes = true}},
    {{SKILL_GUARDIAN},
     strike{.says = OlderLine::Exclaims,
            .party = Wording::Other,
            .endsPartys = true,
            .partyUse = "skill_guardian"_text}},
    {{SKILL_STAN_BASH, SKILL_HARD_HIT, SKILL_VENOMATTACK},
     strike{.delay = 200, .countsCritical = true}},
    {{SKILL_SONICBOOM}, strike{.delay = 66}},
    {{SKILL_ASTUTE},
     strike{.party = Wording::Other, .isCritical = true, .delay = 200, .countsCritical = true}},
    {{SKILL_FUNEVINDE}, strike{.party = Wording::Plain, .isCritical = true, .endsPartys = true}},
    {{SKILL_SNIPING}, strike{.party = Wording::Plain, .isCritical = true, .countsCritical = true}},
    {{SKILL_SWORDTEMPEST}, strike{.party = Wording::Other, .isCritical = true, .endsPartys = true}},
    {{SKILL_CROSSFIRE},
     strike{.isCritical = true,
            .endsPartys = true,
            .sparesUser = true,
            .ownText = "format_skill_give_crossfiredamage"_text,
            .countsCritical = true}},
    {{SKILL_COMET_TAIL},
     strike{.isCritical = true, .endsPartys = true, .sparesUser = true, .countsCritical = true}},
    {{SKILL_HOLY_THRUST}, holyThrust},
    {{SKILL_BANDIT}, bandit},

    {{SKILL_MINIHEAL, SKILL_HEAL}, healHP},
    {{SKILL_AID}, aid},
    {{SKILL_HEALING}, healing},
    {{SKILL_MANNA_RECHARGE, SKILL_MANASCAT}, healMP},

    {{SKILL_PENETRATE}, says{}},
    {{SKILL_KAIRIKIRANSHIN},
     [](OlderHit& hit) {
       // The use is named once, but the flash doesn't ask logwrite and comes with each entry of
       // the player's own.
       says{}(hit);
       if (hit.plFlg) stage().flash(0, 128, 50);
     }},
    {{SKILL_ORIGIN}, exclaims(nullptr)},
    {{SKILL_WARCRY},
     says{.use = OlderLine::Nothing,
          .text = "skill_warcry"_text,
          .more = "skill_up_str_hp"_text,
          .namesParty = false}},
    {{SKILL_SERUM},
     says{.use = OlderLine::Nothing,
          .text = "skill_sielam"_text,
          .more = "skill_poizen_shield"_text,
          .namesParty = false,
          .onPlayerOnly = true}},
    {{SKILL_EGES},
     says{.use = OlderLine::Nothing,
          .text = "skill_Egis"_text,
          .more = "skill_reduce_magic"_text,
          .namesParty = false,
          .onPlayerOnly = true}},
    {{SKILL_ENESHISU},
     says{.use = OlderLine::Nothing,
          .text = "skill_eneshisu"_text,
          .more = "skill_paralyze_resist"_text,
          .namesParty = false,
          .onPlayerOnly = true}},

    {{SKILL_GLORIA}, saysWhom{.onPlayer = exclaims("skill_gloria_log"_text)}},
    {{SKILL_SENSE}, saysWhom{.onPlayer = exclaims("skill_sence_log"_text)}},
    {{SKILL_MIRAJU, SKILL_MIRAJU_2}, saysWhom{.onPlayer = exclaims("skill_miraju_log"_text)}},
    {{SKILL_REVATION}, saysWhom{.onPlayer = {.text = "skill_revation"_text}, .shakes = true}},
    {{SKILL_BREATH},
     saysWhom{.onPlayer = {.use = OlderLine::Nothing,
                           .text = "skill_breath"_text,
                           .more = "skill_up_hp_mp"_text},
              .onOther = "format_skill_ni_breath"_text}},
    {{SKILL_IBATION},
     saysWhom{.onPlayer = {.use = OlderLine::Nothing,
                           .text = "skill_ivation"_text,
                           .more = "skill_up_agi"_text},
              .onOther = "format_skill_ni_ivasion"_text}},
    {{SKILL_COUNTER},
     saysWhom{
         .onPlayer = exclaims(nullptr), .onOther = "skill_counter_other"_text, .atOnce = true}},
    {{SKILL_SMOKEDROP}, dropSmoke<SKILL_SMOKEDROP>},
    {{SKILL_BLAME}, dropSmoke<SKILL_BLAME>},
    {{SKILL_PANAKEA}, panakea},

    {{SKILL_BLOODHIT}, bloodHit},
    {{SKILL_BACKSTAB}, backStab},
    {{SKILL_SHINTOUMEKKYAKU}, shintoumekkyaku},
    {{SKILL_ONES_DOUBLE}, onesDouble},
    {{SKILL_SHICHUKYUUKATSU}, shichukyuukatsu},
    {{SKILL_KASSATSUJIZAI}, kassatsujizai},
    {{SKILL_CHAT_BUFF}, chatBuff},
});

}  // namespace

bool OlderHit::isOnPlayer() const { return targetUuid == people().playerUuid; }

void OlderHit::showDamage() const {
  use.showDamage({.target = target, .range = range()}, value, marks, delay);
}
// `later` is added to the hit's delay, for numbers that follow one another. The target must not be
// null, as its position is read here.
void OlderHit::showNumber(int32 number, uint32 color, int32 later) const {
  stage().number({.at = target->m_position,
                  .number = number,
                  .color = color,
                  .delay = delay + later,
                  .range = range()});
}

// Takes the hit by value, so a row may change its delay, marks and result freely. Through the
// references `use` and `logwrite`, though, changes reach the caller and the next entries.
void SkillLog(OlderHit hit) {
  const auto* show = kShown.find(hit.use.skl.m_skillID);
  if (!show) return;
  (*show)(hit);
  // Written after the row has run, with the delay the row may have set, and without asking
  // logwrite.
  if (hit.result) stage().line(MSG_BLOG, *hit.result, hit.delay);
}

// Needs the number of arrows, which a row can't be given, so it doesn't use the table and writes
// its `result` itself.
void ArrowRainLog(OlderHit hit, int32 arrows) {
  const bool isClean = hit.marks.isCleanHit;
  if (hit.plFlg) {
    const char* mark = Setting::GetAppLanguage() == Setting::LANGUAGE_JAPAN ? "！！ " : "!! ";
    stage().line(MSG_BLOG,
                 fmt::format("{}{}{}{}", hit.skill(), mark, arrows, arrows < 2 ? "HIT" : "HITS"),
                 hit.delay);
    hit.result = isClean ? LogDisplayDamageTo(hit.targetName(), hit.value, hit.marks)
                         : LogDamageTo(hit.targetName(), hit.value);
    // The sum is counted once, not arrow by arrow.
    hit.use.count(hit.targetUuid, hit.value);
  } else if (hit.ptFlg) {
    hit.tellPartyUse();
    hit.result = isClean
                     ? LogDisplayDamageOther(hit.userName(), hit.targetName(), hit.value, hit.marks)
                     : LogDamageFrom(hit.userName(), hit.targetName(), hit.value);
  }
  constexpr int32 kMost = 100, kBetween = 200;  // numbers; milliseconds
  // The first number comes 400 before the hit's delay and each further one 200 later. Five arrows
  // with a sum of 103 show 20, 20, 21, 21 and 21 at -400, -200, 0, 200 and 400.
  int32 left = hit.value, later = -2 * kBetween;
  // Beyond 100 arrows only 100 numbers are drawn, but they still add up to the whole sum, as it is
  // divided among the numbers drawn. With no arrows there are none, and nothing is divided by
  // zero.
  for (int32 k = std::min(arrows, kMost); k > 0; --k, later += kBetween) {
    hit.showNumber(left / k, isClean ? COLOR_DMG_CLEANHIT : COLOR_DMG_NORMAL, later);
    left -= left / k;
  }
  // The loop leaves `later` one step past the last number, so the sum is written after all of
  // them: at 600 for the five arrows above.
  if (hit.result) stage().line(MSG_BLOG, *hit.result, hit.delay + later);
  hit.logwrite = false;
}

}  // namespace morva
