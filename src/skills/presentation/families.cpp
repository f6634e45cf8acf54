/*
 * Turns a skill use into log lines, numbers, effects and sound. The presenters for hits, support
 * and heals each walk the use's entries once, in the server's order: an entry is related to user
 * and target, its lines and numbers come first, and then Showing adds what is seen and heard.
 * Showing remembers whether there was a target yet, and needs its end() behind the loop for sounds
 * that wait until then. Steps for accompanying entries change the use as they are met, so they
 * affect the hits behind them.
 */
#include "skills/presentation/families.h"

#include "foundation/localized_text.h"
#include "presentation/effects/effect_manager.h"
#include "skills/player_side.h"
#include "skills/presentation/buff_news.h"
#include "skills/rules/book.h"
#include "state/customer.h"
#include "state/game_master.h"
#include "state/script_state.h"
#include "world/people.h"

namespace morva {
namespace {

using enum Relation::Type;

void flashIf(const Flash& flash) {
  if (flash.speed) stage().flash(flash.color, flash.alpha, flash.speed);
}

// Runs before the presenters sort out kinds, so an entry that is no target still has its step. If
// a row names a kind twice, both steps run, in the row's order.
void stepAlso(Use& use, const Few<Also>& also, const SkillTarget& entry) {
  for (const auto& [kind, step] : also)
    if (kind == entry.kind) step(use, entry);
}

/// Marks as a presenter meets them, or looks for them.
class MarkReader {
 public:
  MarkReader(const Use& use, const damage& how)
      : _use(use),
        _about(how.marks.value_or(how.words == Words::Spell ? About::AllThatFollow : About::All)),
        _isPlain(how.words == Words::Plain),
        _isCritical(how.isAlwaysCritical),
        _critical(how.words == Words::Spell ? TargetKind::TK_SpellBurst : TargetKind::TK_Critical) {
    // Reads the whole list ahead, so a mark counts even for hits that stand before it.
    if (_about == About::All && !_isPlain)
      _marks = {use.exercise.has(_critical), use.exercise.has(kClean)};
  }
  // Must see the entries in order, and each before of() is asked about it. With the list critical,
  // A, B, AllThatFollow marks both hits; TheNext marks A alone, because endHit() clears it.
  void meet(const SkillTarget& entry) {
    if (_isPlain) return;
    if (_about == About::AllThatFollow || _about == About::TheNext)
      addMark(_marks, entry, _critical);
  }
  Marks of(const SkillTarget& hit) const {
    // Plain words leave _marks empty, so here a hit can be critical only through the row's
    // isAlwaysCritical.
    if (_about != About::ItsTarget || _isPlain)
      return {_marks.isCritical || _isCritical, _marks.isCleanHit};
    return {_use.isMarked(hit.uuid, _critical), _use.isMarked(hit.uuid, kClean)};
  }
  void endHit() {
    if (_about == About::TheNext) _marks = {};
  }

 private:
  static constexpr int32 kClean = TargetKind::TK_CleanHit;
  const Use& _use;
  About _about;
  bool _isPlain, _isCritical;
  int32 _critical;
  Marks _marks;
};

/// Where the skill lies on the ground.
std::optional<Vector3> groundOf(const Use& use, int32 uuid) {
  auto effects = EffectManager::Instance();
  // Without a place on the ground, show() keeps the target as the goal.
  if (!effects) return {};
  NativeConnection::UpdatePositionBuff();
  return effects->GetPositionBuffPositionLast(uuid, use.exercise.skillid, 0);
}

void show(Use& use, const Sight& sight, const Relation& hit, int32 uuid) {
  // Stays in the use for later sights and targets. With the effects {{}, {.becomes = 5009}}, the
  // first target shows the skill's own effect and then 5009, the second shows 5009 twice.
  if (sight.becomes) use.skl.m_effectID = sight.becomes;
  const bool isFromUser = sight.at == Spot::Line || sight.at == Spot::Ground;
  const auto& from = isFromUser || sight.at == Spot::User ? hit.user : hit.target;
  EffectSpot to = sight.at == Spot::User ? hit.user : hit.target;
  if (sight.at == Spot::Ground)
    if (const auto laid = groundOf(use, uuid)) to = *laid;
  // Goes to the stage directly and ends here, so waiting, scale, life and turning don't apply to
  // it.
  if (sight.growth) {
    if (use.isDisplay)
      stage().effect({.id = sight.id, .from = to, .to = to, .growth = sight.growth});
    return;
  }
  SkillLook look{.scale = sight.scale, .life = sight.life, .keepsTime = sight.keepsTime};
  // With a wait of 600 and an effectDelay of 400, it shows after 1000 ms, or after 600 if it waits
  // alone.
  look.delay = float(sight.wait + (sight.waitsAlone ? 0 : use.effectDelay));
  if (sight.life) look.owner = uuid;
  if (sight.follows) look.follow = hit.user;
  if (sight.turn) look.rotation = sight.turn(hit);
  // Comes behind the row's turn and replaces it. The extra damage must have been read from an
  // entry ahead of this hit.
  if (sight.swells && use.extraDamage > 0) look.rotation = Vector3{}, look.scale = 1.5f;
  if (sight.id) look.effect = sight.id;
  if (!sight.skill) return use.showEffect(from, to, uuid, look);
  const auto other = SkillManager::getDBSkill(sight.skill);
  if (!other) return;
  // The other skill is lent to the use for one call. Without putting its own back, later sights,
  // lines and the sound would go by the other one.
  const auto own = std::exchange(use.skl, *other);
  use.showEffect(from, to, uuid, look);
  use.skl = own;
}

}  // namespace

// The first target starts the sound, where the row wants it so early, and shows the sights marked
// once. One target that is said is enough for IfSaidAtOnce at the end.
void Showing::at(const Relation& hit, int32 uuid, bool isSaid) {
  const bool isFirst = !std::exchange(_any, true);
  _isSaid |= isSaid;
  if (isFirst && _sound == Heard::First) _use.play(_use.effectDelay);
  if (isFirst && _sound == Heard::FirstAtOnce) _use.play(0);
  for (const auto& sight : _effects)
    if (isFirst || !sight.once) show(_use, sight, hit, uuid);
}

// Call it once, behind the last target. No two conditions hold for the same Heard, so the sound
// plays at most once here; First, FirstAtOnce and Never match none.
void Showing::end() {
  if (_sound == Heard::Last || (_sound == Heard::IfAny && _any)) _use.play(_use.effectDelay);
  if (_sound == Heard::LastAtOnce || (_sound == Heard::IfAnyAtOnce && _any) ||
      (_sound == Heard::IfSaidAtOnce && _isSaid))
    _use.play(0);
  if (_sound == Heard::Late) _use.play(3000);
}

void damage::operator()(Use& use) const {
  if (fill) use.AddSkillArray();
  // Runs ahead of the reader, which for About::All takes its marks from the list when it is made.
  if (first) first(use);
  MarkReader reader(use, *this);
  Showing showing(use, effects, sound);
  for (const auto& entry : use.targets()) {
    if (collected != Collected::Never) use.collect(entry);
    // Marks and accompanying entries aren't monsters, so they must be read before the filter
    // below.
    reader.meet(entry);
    stepAlso(use, also, entry);
    if (entry.kind != TargetKind::TK_Monster) continue;
    const auto hit = use.relate(entry);
    if (!hit) continue;
    const Marks marks = reader.of(entry);
    // A spell's critical hit is left out of the line, yet its number gets the full marks.
    const Marks inLine{marks.isCritical && words == Words::Weapon, marks.isCleanHit};
    if (hit.type != OTHER_TO_MONSTER) {
      // Asked once a hit and kept, since both the collected marks and the skill's name depend on
      // the same answer.
      const bool isFirst = use.isNews();
      const bool isNamed = this->use == Named::Each || (this->use == Named::Once && isFirst);
      if (hit.type == PLAYER_TO_MONSTER) {
        if (collected == Collected::Each || (collected == Collected::First && isFirst))
          use.tellCollected();
        if (isNamed && whenNamed) whenNamed(use);
        if (isNamed) use.tellUse();
        if (collected == Collected::Behind) use.tellCollected();
        flashIf(flash);
      } else if (isNamed) {
        use.tellPartyUse(hit);
      }
      if (isNamed && then) use.tell(getRString(then));
      use.tellDamage(hit, entry, inLine);
    }
    if (hit.type != OTHER_TO_MONSTER || !hidesOthers) use.showDamage(hit, entry.value, marks);
    if (perHit) perHit(use, hit, entry);
    showing.at(hit, entry.uuid);
    reader.endHit();
  }
  showing.end();
  if (atEnd) atEnd(use);
}

template <Manner usual>
void Support<usual>::operator()(Use& use) const {
  // For manners whose twelve letters go on to monsters.
  if (usual.isOlder) use.admitMonster();
  if (fill) use.AddSkillArray();
  if (first) first(use);
  Showing showing(use, effects, sound);
  for (const auto& entry : use.targets()) {
    if (collects) use.collect(entry);
    stepAlso(use, also, entry);
    if (entry.kind != TargetKind::TK_Player && entry.kind != TargetKind::TK_Monster) continue;
    const auto target = use.relate(entry);
    // The letter is looked up by type - 1, so a missing relation must not get that far. In "U--
    // -T- --s" U is for PLAYER_TO_PLAYER and s for OTHER_TO_OTHER; the three places for monsters
    // stay '.', and such entries are skipped.
    const char letter = target ? says.of(target) : '.';
    if (letter == '.') continue;
    const bool speaks = letter != '-' && letter != 's';
    // Silent letters don't ask isNews(), and neither does a row that names the skill for each
    // target.
    if (speaks && this->use != Named::Never && (this->use == Named::Each || use.isNews()))
      speak(use, target, letter);
    if (target.type == PLAYER_TO_PLAYER) {
      flashIf(flash);
      if (shakes) stage().shake();
    }
    if (perTarget) perTarget(use, target, entry);
    // Here m counts as unsaid though it has a line, and s as said though it has none: this decides
    // the sound of IfSaidAtOnce.
    showing.at(target, entry.uuid, letter != '-' && letter != 'm');
  }
  showing.end();
}

template <Manner usual>
void Support<usual>::speak(Use& use, const Relation& target, char letter) const {
  const auto name = use.name();
  switch (letter) {
    case 'O':
      return use.tell(LogSkillUseOn(name, target.target->getName()));
    case 'C':
      return use.tell(LogSkillCastOn(name, target.target->getName()));
    case 'U':
    case 'u':
      if (target.type == PLAYER_TO_PLAYER) use.tellCollected();
      use.tellUse();
      break;
    case 'E':
      use.tell(LogExclamation(name));
      break;
    default:
      use.tellPartyUse(target);
  }
  // O and C have returned already. U, T, E and m go on to the row's texts, as does v while effects
  // show.
  if (letter == 'u' || letter == 't' || (letter == 'v' && !use.isDisplay)) return;
  if (text) use.tell(LogSkillUse(getRString(text)));
  if (then) use.tell(getRString(then));
  if (tells) use.tell(tells(use));
}

// The members are defined in this file, and the header declares these four extern. A new Manner
// needs a line in both places, or it won't link.
template struct Support<kHelps>;
template struct Support<kStrengthensParty>;
template struct Support<kAnnounces>;
template struct Support<kIsOlder>;

void heal::operator()(Use& use) const {
  // The list is a temporary, so Showing moves it into itself instead of referring to it.
  Showing showing(use, {{.at = Spot::Target}}, Heard::Last);
  for (const auto& entry : use.targets()) {
    if (entry.kind != TargetKind::TK_Player) continue;
    const auto healed = use.relate(entry, true);
    if (!healed) continue;
    // Rests on the order of Relation::Type: the player's three come first, then the party's three.
    // Heals among others get a number and are counted, but have no line.
    const bool isByPlayer = healed.type <= PLAYER_TO_OTHER;
    const bool isByParty = !isByPlayer && healed.type <= PTMEMBER_TO_OTHER;
    if (isByPlayer && (announcesOnce ? use.isNews() : healed.type == PLAYER_TO_PLAYER))
      use.tellUse();
    if (isByParty && use.isNews()) use.tellPartyUse(healed);
    if (isByPlayer || isByParty) use.tell(LogHeal(healed.target->getName(), entry.value));
    use.showHeal(healed, entry.value, healed.range);
    use.countRecovery(entry.value);
    showing.at(healed, entry.uuid);
  }
  showing.end();
}

// Replaces the former amount rather than adding to it, and holds until the next such entry. With
// extra 30, A, extra 0, B, a swelling effect grows at A and not at B.
void addExtraDamage(Use& use, const SkillTarget& entry) { use.extraDamage = entry.value; }

void countClones(Use& use, const SkillTarget& entry) {
  if (use.plFlg) customer().part<ScriptState>().SetOnesDouble(entry.value);
}
void countExceeds(Use& use, const SkillTarget& entry) {
  if (use.plFlg) playerSide().countExceeds(entry.value);
}

// The number stands where the character is at this call. Callers make sure that there is one.
void showRecovery(const Ref<Object3D>& who, int32 value, NumberRange range, uint32 color) {
  stage().number(
      {.at = who->m_position, .number = value, .color = color, .delay = 200, .range = range});
}

void healPlayer(Use& use, const SkillTarget& entry) {
  if (entry.value <= 0 || !people().player || !use.isAboutPlayer()) return;
  showRecovery(people().player, entry.value);
  use.countRecovery(entry.value);
}
void healUser(Use& use, const SkillTarget& entry) {
  if (use.plFlg) healPlayer(use, entry);
}

void stayWithPlayer(Use& use, const SkillTarget& entry) {
  if (const auto& player = people().player)
    use.showEffect(player, player, entry.uuid,
                   {.life = kStay, .owner = entry.uuid, .follow = player});
}

void readBarrier(Use& use) {
  // -1 means not reported, as 0 is a value of its own: a skin of 0 out of 100 is passed on as (0,
  // 100). If just one of the two comes, the former state is kept; of several, the last counts.
  int32 now = -1, most = -1;
  for (const auto& entry : use.targets()) {
    const bool isNow = entry.kind == TargetKind::TK_StoneSkinMax;  // the kinds' names are swapped
    if (!Use::isPlayers(entry) || (!isNow && entry.kind != TargetKind::TK_StoneSkinNow)) continue;
    (isNow ? now : most) = entry.value;
    if (isGameMaster())
      stage().line(MSG_PARTY, fmt::format("GM: {}: {}", isNow ? "stoneSkinHP" : "stoneSkinMaxHP",
                                          entry.value));
  }
  if (now >= 0 && most >= 0) playerSide().setStoneSkin(now, most);
}

}  // namespace morva
