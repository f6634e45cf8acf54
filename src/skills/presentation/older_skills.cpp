// The older skills: their targets one by one, in a few forms.
#include "battle/monster_manager.h"
#include "foundation/localized_text.h"
#include "skills/others_side.h"
#include "skills/player_side.h"
#include "skills/presentation/dispatch.h"
#include "skills/presentation/older.h"
#include "skills/rules/conditions.h"
#include "state/customer.h"
#include "state/script_state.h"
#include "world/people.h"

namespace morva {
namespace {

using enum SkillUsePacket::TargetKind;

constexpr int32 kBlow = 200;  // milliseconds until a blow hits

/// What goes on from one target to the next.
struct Course {
  Use& use;
  // Read by tell() and copied into each OlderHit. Once it is false, tell() drops every later line,
  // not just the announcement, so clear it only after the lines that must still appear.
  bool logwrite = true;  // the use hasn't been announced yet
  // Carried across targets on purpose: a TK_SpellBurst entry sets it for the player's use, and the
  // default case of showResult only adds to it, so later targets of the same use inherit a
  // critical.
  bool isCritical = false;

  // Takes logwrite and effectDelay as they are at the call, so changes made to the course
  // afterwards don't reach a hit already built. plFlg is also set when the player is the one hit,
  // even if somebody else used the skill.
  OlderHit hit(const SkillTarget& entry, Ref<Object3D> target, Marks marks) {
    // The kind is checked before the uuid, so an entry made up with TK_None takes both flags from
    // the use alone, whatever uuid it carries.
    const bool isPlayer = entry.kind == TK_Player && Use::isPlayers(entry);
    const bool isParty = entry.kind == TK_Player && people().isPartyMember(entry.uuid);
    return {.use = use,
            .target = std::move(target),
            .targetUuid = entry.uuid,
            .value = entry.value,
            .plFlg = use.plFlg || isPlayer,
            .ptFlg = use.ptFlg || isParty,
            .logwrite = logwrite,
            .delay = use.effectDelay,
            .marks = marks};
  }
  void tell(std::string_view text, int32 delay) const {
    if (logwrite) stage().line(MSG_BLOG, text, delay);
  }
  // Asks the use as a whole and can't tell whose mark it is. Where each target has its own marks,
  // use marksBehind() instead.
  Marks marks() const { return {use.exercise.has(TK_Critical), use.exercise.has(TK_CleanHit)}; }
};

/// Marks that stand right behind their target.
Marks marksBehind(const std::vector<SkillTarget>& entries, size_t at) {
  // Places past the end give 255 instead of an out-of-range read, so the last target can be asked
  // about like the others.
  auto kind = [&](size_t i) { return i < entries.size() ? entries[i].kind : 255; };
  // The critical mark has to come first. Monster, Critical, CleanHit gives both marks; Monster,
  // CleanHit gives only the second; Monster, CleanHit, Critical gives only the clean hit, because
  // the place after it isn't looked at.
  const bool isCritical = kind(at + 1) == TK_Critical;
  return {isCritical, kind(isCritical ? at + 2 : at + 1) == TK_CleanHit};
}

/// A blow whose lines come at its own time.
struct OwnBlow {
  int32 value;
  Marks marks;
  int32 useDelay = kBlow, lineDelay = kBlow, numberDelay = kBlow;
  // linesAlways frees only the damage line from logwrite. The announcement still goes through
  // tell(), so a caller can clear logwrite after the first target and keep a damage line for each
  // one.
  bool announces = true, linesAlways = false;
  bool countsCritical = true;  // for those who balance battles
};
void showBlow(Course& course, const Ref<Object3D>& target, int32 uuid, const OwnBlow& blow) {
  // Never clears logwrite itself. A caller that wants the skill named once has to clear it or
  // switch announces off, or else each target names the skill again.
  Use& use = course.use;
  const auto& skill = use.skl.m_skillName();
  auto tellLine = [&](const std::string& line) {
    if (blow.linesAlways)
      stage().line(MSG_BLOG, line, blow.lineDelay);
    else
      course.tell(line, blow.lineDelay);
  };
  if (use.plFlg) {
    if (blow.announces) course.tell(LogSkillUse(skill), blow.useDelay);
    tellLine(LogDisplayDamageTo(target->getName(), blow.value, blow.marks));
    // Only the player's own use is counted. A party member's blow is told, and anybody's blow gets
    // its number below, but neither enters the count.
    use.count(uuid, blow.value, blow.marks.isCritical && blow.countsCritical);
  } else if (use.ptFlg) {
    if (blow.announces) course.tell(LogSkillTargetUse(use.user->getName(), skill), blow.useDelay);
    tellLine(LogDisplayDamageOther(use.user->getName(), target->getName(), blow.value, blow.marks));
  }
  use.showDamage({.target = target, .range = use.range()}, blow.value, blow.marks,
                 blow.numberDelay);
}

// ---- Forms of single skills. True ends the use.

bool garyutensei(Course& course, const SkillTarget& entry, const Ref<Object3D>& target) {
  Use& use = course.use;
  const auto& entries = use.targets();
  // The critical mark is fixed for this skill, while the clean hit depends on the use.
  const Marks marks{true, use.exercise.has(TK_CleanHit)};
  using namespace SkillManager;
  if (use.plFlg && CheckBuffPowerUp(SKILL_KAIRIKIRANSHIN) != isFlamesOfWar())
    course.tell(getRString("skill_garyuutennsei_tired"), kBlow);
  // A party member's blow shows each target's own value; otherwise the first entry's value stands
  // for all of them. As the mark is always critical, countsCritical is off, or every one of these
  // blows would be counted as a critical.
  showBlow(course, target, entry.uuid,
           {.value = use.ptFlg ? entry.value : entries[0].value,
            .marks = marks,
            .lineDelay = use.ptFlg ? use.effectDelay : kBlow,
            .countsCritical = false});
  const auto who = caster();
  // What follows concerns the player's weapon. Others leave here with logwrite still set, so their
  // next target is told as well.
  if (!use.plFlg || !who.weaponType) return false;
  // The number is a tenth of the maximum HP, rounded down: 1259 gives 125. Only with a refine
  // other than 0 is the second entry consulted, whose uuid serves as a yes-or-no flag here and not
  // as somebody's id.
  if (who.refine == 0)
    stage().line(MSG_ERROR, getRString("skill_garyuutennsei_exhaustion", who.m_MaxHp / 10));
  else if (entries.size() >= 2 && entries[1].uuid == 1)
    stage().line(MSG_ERROR, getRString("skill_garyuutennsei_weapon_break"));
  stage().flash(1, 128, 70);
  // Cleared last, after showBlow() has told its lines, so the player reads them for one target
  // only, while the numbers still appear at the others.
  course.logwrite = false;
  return false;
}

// Returns true, so the use ends with the first target that was found. The entries after it are
// read only as details of that blow.
bool richter(Course& course, const SkillTarget& entry, const Ref<Object3D>& target) {
  Use& use = course.use;
  const auto& entries = use.targets();
  // Taken from the first entry even if that one had no target and a later entry led here.
  const int32 value = entries[0].value;
  const Marks marks{.isCleanHit = use.exercise.has(TK_CleanHit)};
  constexpr int32 kDark = 6;
  // A list such as Monster with 500, Element with 6 counts as dark. A third entry of any kind
  // makes this false, since the size must be exactly two.
  const bool isDark =
      entries.size() == 2 && entries[1].kind == TK_Element && entries[1].value == kDark;
  if (use.plFlg) {
    course.tell(LogSkillUse(use.skl.m_skillName()), kBlow);
    // The player's line takes the wording with marks only for a clean hit; the party's line below
    // gets the marks either way.
    course.tell(marks.isCleanHit ? LogDisplayDamageTo(target->getName(), value, marks)
                                 : LogDamageTo(target->getName(), value),
                kBlow);
    use.count(entry.uuid, value);
  } else if (use.ptFlg) {
    course.tell(LogSkillTargetUse(use.user->getName(), use.skl.m_skillName()), kBlow);
    course.tell(LogDamageFrom(use.user->getName(), target->getName(), value, marks), kBlow);
  }
  use.showDamage({.target = target, .range = use.range()}, value, marks, kBlow);
  if (isDark && (use.plFlg || use.ptFlg))
    course.tell(getRString("native_state_element_dark", target->getName()), kBlow);
  return true;
}

/// Shows one target's result. True when the use shows no other.
bool showResult(Course& course, size_t index, const Ref<Object3D>& target) {
  Use& use = course.use;
  const auto& entries = use.targets();
  const auto& entry = entries[index];
  // These are the marks of the whole use. The skills whose marks belong to one target or one place
  // in the list work out their own in their case.
  const Marks marks = course.marks();
  const bool isMarked = marks.isCritical || marks.isCleanHit;
  switch (use.exercise.skillid) {
    case SKILL_FREEZEARROW:
    case SKILL_BRYUNAKU:
      // Assigned, not added: a critical left by an earlier spell burst is overwritten with what
      // the use itself says.
      course.isCritical = marks.isCritical;
      break;
    // Leaves the carried value alone, so a TK_Critical in the use doesn't make this hit critical;
    // only a spell burst does.
    case SKILL_BLOODHIT:
      break;
    case SKILL_HEALING:
    case SKILL_MANNA_RECHARGE:
      // Only odd places are told: of the entries 0 to 3, those at 1 and 3. The effect for the even
      // ones has already been handled by showEffectAt(), so they are skipped only here.
      if (index % 2 == 1) SkillLog(course.hit(entry, target, {course.isCritical, false}));
      return false;
    case SKILL_MANASCAT:
      // The first two entries get no line. The index counts all entries of the use, also those
      // that led to no target.
      if (index >= 2) SkillLog(course.hit(entry, target, {course.isCritical, false}));
      return false;
    case SKILL_KASSATSUJIZAI: {
      auto hit = course.hit(entry, target, {course.isCritical, marks.isCleanHit});
      // Spreads the hits by their place in the list: with an effectDelay of 100, the entry at
      // index 3 comes after 700 milliseconds. Changing the hit's own delay leaves the use's delay
      // as it was for the next target.
      hit.delay += int32(index) * 200;
      SkillLog(std::move(hit));
      return false;
    }
    case SKILL_PILLAR_BLADE:
      if (entry.kind != TK_Monster) return false;
      // Marks are read from behind each monster, as one blade may be critical and the next not.
      // linesAlways is needed because logwrite is cleared after the first monster, which keeps the
      // announcement to one.
      showBlow(course, target, entry.uuid,
               {.value = entry.value,
                .marks = marksBehind(entries, index),
                .lineDelay = use.effectDelay,
                .linesAlways = true});
      if (use.plFlg || use.ptFlg) course.logwrite = false;
      return false;
    case SKILL_ONESPARK:
      // If the use carries any mark, the first entry's value is shown for every target; without
      // marks each target shows its own.
      showBlow(course, target, entry.uuid,
               {.value = isMarked ? entries[0].value : entry.value,
                .marks = marks,
                .lineDelay = use.effectDelay});
      if (use.plFlg) course.logwrite = false;
      return false;
    case SKILL_GARYUTENSEI:
      return garyutensei(course, entry, target);
    case SKILL_GEOBREAKER:
      // logwrite stays set throughout, so each target gets a damage line, and announces limits the
      // skill's name to the entry at index 0. Marks appear only for the player's own use.
      showBlow(course, target, entry.uuid,
               {.value = entry.value,
                .marks = use.plFlg ? marks : Marks{},
                .lineDelay = use.effectDelay,
                .announces = index == 0});
      return false;
    case SKILL_HEAD_CRASH: {
      Marks own;
      // Three entries mean both marks without a look at their kinds. With two, the kind of the
      // second decides: Monster, CleanHit gives a clean hit that isn't critical.
      if (entries.size() == 3) own = {true, true};
      if (entries.size() == 2)
        own = {entries[1].kind == TK_Critical, entries[1].kind == TK_CleanHit};
      showBlow(course, target, entry.uuid, {.value = entries[0].value, .marks = own});
      return true;
    }
    case SKILL_RICHTER:
      return richter(course, entry, target);
    case SKILL_ARROWRAIN: {
      // The second entry isn't a target here: its uuid goes to ArrowRainLog as an extra number, or
      // 0 if there is none. That is why a clean hit is looked for in third place, and why the use
      // ends after one target.
      const bool isClean = entries.size() >= 3 && entries[2].kind == TK_CleanHit;
      ArrowRainLog(course.hit(entry, target, {false, isClean}),
                   entries.size() >= 2 ? entries[1].uuid : 0);
      return true;
    }
    default:
      // Added to, so that a critical from an earlier spell burst survives a use without a mark of
      // its own.
      course.isCritical |= marks.isCritical;
      break;
  }
  SkillLog(course.hit(entry, target, {course.isCritical, marks.isCleanHit}));
  return false;
}

/// Where the skill's effect shows for one target, if at all.
void showEffectAt(Course& course, size_t index, const Ref<Object3D>& target) {
  Use& use = course.use;
  const auto& entry = use.targets()[index];
  const int32 owner = use.exercise.owneruuid;
  const bool isOwner = entry.uuid == owner;
  int32 uuid = entry.uuid;
  switch (use.exercise.skillid) {
    case SKILL_KREISHEAL:
    case SKILL_SWORDTEMPEST:
    case SKILL_PILLAR_BLADE:
    case SKILL_LION_ROARING:
      // One effect for the whole use. It hangs on the entry at index 0: if that one leads to no
      // target, none of the later ones makes up for it.
      if (index > 0) return;
      break;
    case SKILL_ORIGIN:
      // The first entry carries the level and the uuid for all targets. The level must be set
      // before showEffect() below, and it stays set in use.skl afterwards.
      use.skl.m_skillLv = use.targets()[0].value;
      uuid = use.targets()[0].uuid;
      break;
    case SKILL_GLORIA:
    case SKILL_SENSE:
    case SKILL_PANAKEA:
    case SKILL_IBATION:
      // Leaves out the effect only when the player used the skill and is the target; another user
      // still shows it on themselves.
      if (isOwner && Use::isPlayers(entry)) return;
      break;
    case SKILL_CROSSFIRE:
    case SKILL_COMET_TAIL:
    case SKILL_MANNAWAVE:
      // Here the user never shows the effect on themselves, whoever they are.
      if (isOwner) return;
      break;
    case SKILL_SHINTOUMEKKYAKU:
    case SKILL_CALL_OF_STORM:
      // CALL_OF_STORM shows its effect from showCounter() and SHINTOUMEKKYAKU from
      // showWithoutTargets(), so neither shows one here.
      return;
    default:
      break;
  }
  use.showEffect(use.user, target, uuid);
}

// Handles the four counters that showEntry() sends here; the monster must not be null. Apart from
// logwrite, nothing happens unless the player is the one who countered.
void showCounter(Course& course, const SkillTarget& entry, const Ref<Object3D>& monster) {
  Use& use = course.use;
  const int32 skill = use.exercise.skillid;
  if (!use.plFlg) {
    if (skill == SKILL_SKIA) course.logwrite = false;
    return;
  }
  Marks marks = course.marks();
  const auto& entries = use.targets();
  // The line and the count use the first entry's value, while the number over the monster is this
  // entry's own. STANPARRING alone uses its own for all of them.
  int32 told = entries[0].value;
  std::string_view key;
  if (skill == SKILL_STANPARRING) {
    marks.isCritical = true;
    told = entry.value;
    key = marks.isCleanHit ? "skill_stamparring_crt_clh"_text : "skill_stamparring"_text;
  } else {
    if (skill == SKILL_SKIA) {
      marks = {};
      // With three entries the second is the critical mark and the last the clean hit. With two,
      // both tests look at the same entry, so its kind picks one of them. Any other length leaves
      // the marks empty.
      if (entries.size() == 2 || entries.size() == 3)
        marks = {entries[1].kind == TK_Critical, entries.back().kind == TK_CleanHit};
    }
    // The order is what textFor() picks by: plain, critical, clean hit, both.
    constexpr static MarkedTexts kCounters = {"skill_counter"_text, "skill_counter_crytical"_text,
                                              "skill_counter_cleanhit"_text,
                                              "skill_counter_crt_clh"_text};
    key = textFor(marks, kCounters);
  }
  const auto line = getRString(key, monster->getName(), told);
  const bool countsCritical = skill == SKILL_STANPARRING || skill == SKILL_SKIA;
  use.count(entry.uuid, told, countsCritical && marks.isCritical);
  use.showDamage({.target = monster, .range = DRAWRANGE_Player}, entry.value, marks);
  // Goes around tell() and leaves logwrite untouched, so every parry is read. The other counters
  // are told once, as logwrite is cleared at the end.
  if (skill == SKILL_STANPARRING) return stage().line(MSG_BLOG, line);
  course.tell(line, use.effectDelay);
  // Both are done here because showEffectAt() skips this skill and playAtEnd() skips every use
  // that holds a counter.
  if (skill == SKILL_CALL_OF_STORM) {
    if (use.skl.m_effectID) use.showEffect(use.user, monster, use.exercise.owneruuid);
    use.play(0);
  }
  course.logwrite = false;
}

void showManaStock(Course& course, const SkillTarget& entry) {
  Use& use = course.use;
  const auto& skill = use.skl.m_skillName();
  if (use.plFlg) {
    // Stored even when it is 0, so the state follows the skill down to empty, though the line
    // appears only from 1 on. In this entry uuid is the number after the slash: value 2 with uuid
    // 3 ends in [2/3].
    customer().part<ScriptState>().mMannaStock = entry.value;
    if (entry.value >= 1)
      course.tell(fmt::format("{}[{}/{}]", LogExclamation(skill), entry.value, entry.uuid),
                  use.effectDelay);
  } else if (use.ptFlg) {
    course.tell(LogSkillTargetUse(use.user->getName(), skill), use.effectDelay);
  }
  use.showEffect(use.user, use.user, use.exercise.owneruuid);
}

/// A number that belongs to the skill.
void showExpansion(Course& course, const SkillTarget& entry) {
  Use& use = course.use;
  const int32 owner = use.exercise.owneruuid;
  // The numbers in these entries mean something else for each skill: some texts take the value,
  // some the uuid, some both. Neither has to be somebody's id.
  auto tell = [&](const std::string& line) { course.tell(line, use.effectDelay); };
  auto showElement = [&](int32 effect) {
    use.showEffect(use.user, use.user, owner, {.effect = effect});
  };
  switch (use.exercise.skillid) {
    case SKILL_A_FIRELANCE:
      return showElement(SKILL_ELEMENTALIZE_FIRE);
    case SKILL_A_ICESPIRE:
      return showElement(SKILL_ELEMENTALIZE_WATER);
    case SKILL_A_THUNDERBOLT:
      return showElement(SKILL_ELEMENTALIZE_WIND);
    case SKILL_A_EARTHPIKE:
      return showElement(SKILL_ELEMENTALIZE_EARTH);
    case SKILL_PENETRATE:
      return tell(getRString("skill_penetrait", entry.value));
    case SKILL_CASTBARIA:
      return tell(getRString("skill_castbarrier", entry.uuid));
    case SKILL_MANNASTOCK:
      return showManaStock(course, entry);
    case SKILL_PANAKEA:
      return course.tell(getRString("skill_panakea_heal_value", entry.uuid, entry.value), 0);
    case SKILL_ONES_DOUBLE: {
      constexpr int32 kUsedUp = 2;
      // Needs at least one extension in the use. It is filled before the hit is built, since the
      // hit refers to the same use.
      use.extension[0].value = entry.value;
      use.extension[0].uuid = entry.uuid;
      // Only the effect depends on this. With uuid 2, or a value below 1, SkillLog still gets its
      // hit.
      if (entry.uuid != kUsedUp && entry.value >= 1) use.showEffect(use.user, use.user, owner);
      auto hit = course.hit({TK_None, owner, 0}, use.user, {course.isCritical, false});
      return SkillLog(std::move(hit));
    }
    case SKILL_A_BITEATTACK:
      // Nothing is shown or counted for a recovery below 1, and the position can't be read while
      // there is no player.
      if (entry.value < 1 || !people().player) return;
      stage().number({.at = people().player->m_position,
                      .number = entry.value,
                      .color = COLOR_HPRECOVER,
                      .delay = kBlow,
                      .range = DRAWRANGE_Player});
      return use.countRecovery(entry.value);
    default:
      return;
  }
}

/// Death passes the player by.
void showRescue(Course& course, int32 effect, const std::string& line, int32 delay) {
  // Must come before logwrite is cleared, or tell() would drop the line. Clearing it then keeps
  // the ordinary lines for this target from following.
  course.tell(line, delay);
  if (course.use.isDisplay) showOnPlayer(effect);
  course.logwrite = false;
}

/// True when the use shows no other target.
bool showEntry(Course& course, size_t index) {
  Use& use = course.use;
  // A copy, so the entry stays the same while the steps below work on the use.
  const SkillTarget entry = use.targets()[index];
  const int32 skill = use.exercise.skillid;
  Ref<Object3D> target;
  switch (entry.kind) {
    case TK_Player:
      target = people().character(entry.uuid);
      break;
    case TK_Monster:
      target = people().monster(entry.uuid);
      break;
    case TK_SkillExpansion:
      // Needs no target, so it ends here, before the check for one. False lets the loop go on to
      // the entries behind it.
      showExpansion(course, entry);
      return false;
    case TK_SpellBurst:
      target = people().monster(entry.uuid);
      if (use.plFlg) {
        course.tell(LogExclamation(getRString("skill_spellburst")), use.effectDelay);
        // Set before this monster's own result is shown, so the burst reaches it as well as the
        // targets after it.
        course.isCritical = true;
      }
      break;
    case TK_SkillRevive:
      target = people().neighbour(entry.uuid);
      if (use.plFlg && skill == SKILL_LOSERPAIN)
        showRescue(course, 5000, getRString("skill_loserpain_endure_enemy_dmg"), use.effectDelay);
      if (use.plFlg && skill == SKILL_UTSUSEMI)
        showRescue(course, 3000, LogSkillUse(use.skl.m_skillName()), 0);
      break;
    case TK_Counter:
      target = people().monster(entry.uuid);
      // Only these four have a counter form. With any other skill the monster goes on below as an
      // ordinary target.
      if (skill == SKILL_COUNTER || skill == SKILL_STANPARRING || skill == SKILL_SKIA ||
          skill == SKILL_CALL_OF_STORM) {
        if (target) showCounter(course, entry, target);
        return false;
      }
      break;
    default:
      return false;
  }
  // Somebody who can't be found is passed over without ending the use, so a skill that shows one
  // target goes on to the next entry.
  if (!target) return false;
  showEffectAt(course, index, target);
  constexpr int32 kSonicBoomHits = 66;
  const auto boomed = skill == SKILL_SONICBOOM ? monsterOf(entry.uuid) : nullptr;
  if (boomed) boomed->setAttackedSkill(skill, kSonicBoomHits);
  return showResult(course, index, target);
}

// Runs once, after all targets. Counters play nothing here; the four skills named below are played
// at once for others and not at all for the player's own use, and the rest wait for effectDelay.
void playAtEnd(Use& use) {
  const int32 skill = use.exercise.skillid;
  const bool isCounter = use.exercise.has(TK_Counter);
  if (skill == SKILL_DUALBLOW || isCounter) return;
  if (skill == SKILL_LOSERPAIN && !use.plFlg) return;
  if (skill == SKILL_GLORIA || skill == SKILL_SENSE || skill == SKILL_PANAKEA ||
      skill == SKILL_IBATION) {
    if (!use.plFlg) use.play(0);
    return;
  }
  use.play(use.effectDelay);
}

// ---- Whole uses of another form

void showWithoutTargets(Use& use) {
  const int32 skill = use.exercise.skillid;
  const bool isBarrier = skill == SKILL_SHINTOUMEKKYAKU;
  // Changes the use itself, so the effect, the sound and the line below all come at once for
  // somebody else's barrier. The player's own keeps its delay and gets only the line.
  if (isBarrier && !use.plFlg) use.effectDelay = 0;
  if (!isBarrier || !use.plFlg) {
    use.showEffect(use.user, use.user, use.exercise.owneruuid);
    use.play(use.effectDelay);
  }
  if (skill == SKILL_MIRAJU || skill == SKILL_MIRAJU_2) return;
  Course course{use};
  // TK_None keeps hit() from checking whether the user is the player or in the party; the use's
  // own flags decide alone.
  SkillLog(course.hit({TK_None, use.exercise.owneruuid, 0}, use.user, {}));
}

// The number of entries decides what they mean: one reports the state of the player's skin, two
// name somebody and then the skin they got. Any other number does nothing.
void showStoneSkin(Use& use) {
  const auto& entries = use.targets();
  const bool isGameMaster = people().isGameMaster();
  auto tellGameMaster = [](const std::string& text) { stage().line(MSG_PARTY, text); };
  if (entries.size() == 1) {
    const auto& skin = entries[0];
    if (isGameMaster && skin.uuid >= 1 && skin.value == 0) {
      tellGameMaster(getRString("gm_stone_skin_broken"));
    } else if (isGameMaster && skin.uuid >= 1) {
      // Compares with the skin stored so far, so it must run before setStoneSkin() below: 300
      // stored and 180 left reads as 120 damage.
      tellGameMaster(getRString("gm_stone_skin_damage", playerSide().stoneSkin() - skin.value));
      tellGameMaster(getRString("gm_stone_skin_left", skin.value));
    }
    playerSide().setStoneSkin(skin.value, skin.uuid);
  } else if (entries.size() == 2) {
    if (Use::isPlayers(entries[0])) {
      playerSide().setStoneSkin(entries[1].value, entries[1].uuid);
      if (isGameMaster) tellGameMaster(getRString("gm_stone_skin", entries[1].uuid));
      use.tell(LogExclamation(use.skl.m_skillName()));
    } else {
      const auto whom = people().neighbour(entries[0].uuid);
      // Leaves the whole function, so a skin that others give to others isn't played either.
      if (!use.plFlg || !whom) return;
      use.tell(LogSkillUseOn(use.skl.m_skillName(), whom->getName()));
    }
    use.play(use.effectDelay);
  }
}

void showAreaRain(Use& use) {
  use.play(use.effectDelay);
  Course course{use};
  const auto& entries = use.targets();
  const auto& skill = use.skl.m_skillName();
  for (size_t i = 0; i < entries.size(); ++i) {
    const auto monster =
        entries[i].kind == TK_Monster ? people().monster(entries[i].uuid) : nullptr;
    // Marks stand in the same list and are skipped here; marksBehind() has read them along with
    // the monster before them.
    if (!monster) continue;
    const int32 value = entries[i].value;
    const Marks marks = marksBehind(entries, i);
    if (use.plFlg) {
      // Goes through tell() and so appears once, while tellNow() isn't bound to logwrite and gives
      // each monster its line.
      course.tell(LogSkillUse(skill), use.effectDelay);
      use.tellNow(LogDisplayDamageTo(monster->getName(), value, marks));
      use.count(entries[i].uuid, value);
    } else if (use.ptFlg) {
      course.tell(LogSkillTargetUse(use.user->getName(), skill), use.effectDelay);
      use.tellNow(LogDamageFrom(use.user->getName(), monster->getName(), value, marks));
    }
    if (use.plFlg || use.ptFlg) course.logwrite = false;
    use.showDamage({.target = monster, .range = use.range()}, value, marks);
    use.showEffect(use.user, monster, entries[i].uuid);
  }
}

}  // namespace

// Entries are shown in the server's order with one Course, so what an earlier one sets, a critical
// or a spent announcement, holds for the later ones. Two skills with entries have a form of their
// own and never reach that loop.
void showOlderSkill(Use& use) {
  const int32 skill = use.exercise.skillid;
  // Comes first, because the forms below read the first entry without asking whether there is one.
  if (use.targets().empty()) {
    if (skill != SKILL_DUALBLOW) showWithoutTargets(use);
    return;
  }
  if (skill == SKILL_STONESKIN || skill == SKILL_MASSIVE_SKIN) return showStoneSkin(use);
  if (skill == SKILL_EREARAIN) return showAreaRain(use);

  Course course{use};
  const size_t count = skill == SKILL_SHICHUKYUUKATSU ? 1 : use.targets().size();
  for (size_t i = 0; i < count; ++i)
    if (showEntry(course, i)) break;
  // The stored value is capped at twice the maximum HP: with 4000 HP, 9500 becomes 8000 and 5000
  // stays 5000.
  if (skill == SKILL_SHINTOUMEKKYAKU && use.targets().size() == 1 &&
      use.targets()[0].kind == TK_Monster)
    playerSide().setShintoumekkyaku(std::min(2 * caster().m_MaxHp, use.targets()[0].value));
  // Reached even if the loop stopped early, so a skill that shows one target is still played.
  playAtEnd(use);
}

}  // namespace morva
