#include "skills/presentation/families.h"

#include "foundation/localized_text.h"

namespace morva {
namespace {

using enum Relation::Type;

void flashIf(const Flash& flash) {
  if (flash.speed) stage().flash(flash.color, flash.alpha, flash.speed);
}

/// Marks as a presenter meets them, or looks for them.
class MarkReader {
 public:
  MarkReader(const Use& use, const damage& how)
      : _use(use),
        _about(how.marks),
        _critical(how.isSpell ? TargetKind::TK_SpellBurst : TargetKind::TK_Critical) {
    if (_about == About::All) _marks = {use.exercise.has(_critical), use.exercise.has(kClean)};
  }
  void meet(const SkillTarget& entry) {
    if (_about == About::AllThatFollow || _about == About::TheNext)
      addMark(_marks, entry, _critical);
  }
  Marks of(const SkillTarget& hit) const {
    if (_about != About::ItsTarget) return _marks;
    auto isMarked = [&](int32 kind) {
      return std::ranges::any_of(_use.targets(), [&](const auto& entry) {
        return entry.kind == kind && entry.uuid == hit.uuid;
      });
    };
    return {isMarked(_critical), isMarked(kClean)};
  }
  void endHit() {
    if (_about == About::TheNext) _marks = {};
  }

 private:
  static constexpr int32 kClean = TargetKind::TK_CleanHit;
  const Use& _use;
  About _about;
  int32 _critical;
  Marks _marks;
};

}  // namespace

void Showing::at(const Relation& hit, int32 uuid, SkillLook look) {
  const bool isFirst = !std::exchange(_any, true);
  if (isFirst && _sound == Heard::First) _use.play(_use.effectDelay);
  if (isFirst && _sound == Heard::FirstAtOnce) _use.play(0);
  switch (_effect) {
    case Seen::Line:
      _use.showEffect(hit.user, hit.target, uuid, look);
      break;
    case Seen::AtFirstTarget:
      if (isFirst) _use.showEffect(hit.target, hit.target, uuid, look);
      break;
    case Seen::TurnedLikeTarget:
      look.rotation = hit.target->m_rotation;
      [[fallthrough]];
    case Seen::AtTarget:
      _use.showEffect(hit.target, hit.target, uuid, look);
      break;
    case Seen::AtUser:
      _use.showEffect(hit.user, hit.user, uuid, look);
      break;
    case Seen::Nowhere:
      break;
  }
}

void Showing::end() {
  if (_sound == Heard::Last || (_sound == Heard::LastIfAny && _any)) _use.play(0);
  if (_sound == Heard::LastWithEffect) _use.play(_use.effectDelay);
}

void damage::operator()(Use& use) const {
  if (fill) use.AddSkillArray();
  MarkReader reader(use, *this);
  Showing showing(use, effect, sound);
  for (const auto& entry : use.targets()) {
    if (collects) use.collect(entry);
    reader.meet(entry);
    if (entry.kind != TargetKind::TK_Monster) continue;
    const auto hit = use.relate(entry);
    if (!hit) continue;
    const Marks marks = reader.of(entry), inLine{marks.isCritical && !isSpell, marks.isCleanHit};
    const bool tellsUse = hit.type != OTHER_TO_MONSTER && (use.isNews() || announcesEach);
    if (hit.type == PLAYER_TO_MONSTER) {
      if (!collectedLast) use.tellCollected();
      if (tellsUse) use.tellUse();
      use.tellCollected();
      flashIf(flash);
      use.tell(LogDamageTo(hit.target->m_name, entry.value, inLine));
      use.count(entry.uuid, entry.value, inLine.isCritical);
    } else if (hit.type == PTMEMBER_TO_MONSTER) {
      if (tellsUse) use.tellPartyUse(hit);
      use.tell(LogDamageFrom(hit.user->m_name, hit.target->m_name, entry.value, inLine));
    }
    if (hit.type != OTHER_TO_MONSTER || !hidesOthers) use.showDamage(hit, entry.value, marks);
    if (atFirst && showing.isFirst()) atFirst(use, hit);
    showing.at(hit, entry.uuid, {.delay = effectDelay});
    reader.endHit();
  }
  showing.end();
  if (atEnd) atEnd(use);
}

void announce::operator()(Use& use) const {
  if (fill) use.AddSkillArray();
  if (first) first(use);
  Showing showing(use, effect, sound);
  for (const auto& entry : use.targets()) {
    const bool isMonster = entry.kind == TargetKind::TK_Monster;
    if (entry.kind != TargetKind::TK_Player && !(monstersToo && isMonster)) continue;
    const auto target = use.relate(entry);
    if (!target) continue;
    if (target.type == PLAYER_TO_PLAYER) {
      use.tellUse();
      if (text) use.tell(getRString(text));
      flashIf(flash);
      if (shakes) stage().shake();
    } else if (target.type == PTMEMBER_TO_PTMEMBER) {
      use.tellPartyUse(target);
    }
    if (perTarget) perTarget(use, target);
    showing.at(target, entry.uuid);
  }
  showing.end();
}

void buffText::operator()(Use& use) const {
  if (first) first(use);
  Showing showing(use, effect, sound);
  for (const auto& entry : use.targets()) {
    if (entry.kind != TargetKind::TK_Player) continue;
    const auto target = use.relate(entry);
    if (!target) continue;
    const bool isForPlayer = target.is({PLAYER_TO_PLAYER, PTMEMBER_TO_PLAYER, OTHER_TO_PLAYER});
    if (isForPlayer) {
      if (target.type == PLAYER_TO_PLAYER || !namesUser)
        use.tellUse();
      else
        use.tellPartyUse(target);
      if (text) use.tell(getRString(text));
    } else if (target.type == PLAYER_TO_OTHER && tellsCastOn) {
      use.tell(LogSkillCastOn(use.skl.m_skillName(), target.target->m_name));
    }
    showing.at(target, entry.uuid);
  }
  showing.end();
}

void heal::operator()(Use& use) const {
  Showing showing(use, Seen::AtTarget, Heard::LastWithEffect);
  for (const auto& entry : use.targets()) {
    if (entry.kind != TargetKind::TK_Player) continue;
    const auto healed = use.relate(entry, true);
    if (!healed) continue;
    const bool isByPlayer = healed.type <= PLAYER_TO_OTHER;
    const bool isByParty = !isByPlayer && healed.type <= PTMEMBER_TO_OTHER;
    if (isByPlayer && (announcesOnce ? use.isNews() : healed.type == PLAYER_TO_PLAYER))
      use.tellUse();
    if (isByParty && use.isNews()) use.tellPartyUse(healed);
    if (isByPlayer || isByParty) use.tell(LogHeal(healed.target->m_name, entry.value));
    use.showHeal(healed, entry.value, healed.range);
    use.countRecovery(entry.value);
    showing.at(healed, entry.uuid);
  }
  showing.end();
}

}  // namespace morva
