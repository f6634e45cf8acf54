#include "skills/presentation/families.h"

#include "bridge/buff.h"
#include "foundation/localized_text.h"
#include "presentation/effects/effect_manager.h"
#include "skills/player_side.h"
#include "state/customer.h"
#include "state/script_state.h"
#include "world/people.h"

namespace morva {
namespace {

using enum Relation::Type;

void flashIf(const Flash& flash) {
  if (flash.speed) stage().flash(flash.color, flash.alpha, flash.speed);
}

void stepAlso(Use& use, const std::vector<Also>& also, const SkillTarget& entry) {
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
        _critical(how.words == Words::Spell ? TargetKind::TK_SpellBurst : TargetKind::TK_Critical) {
    if (_about == About::All && !_isPlain)
      _marks = {use.exercise.has(_critical), use.exercise.has(kClean)};
  }
  void meet(const SkillTarget& entry) {
    if (_isPlain) return;
    if (_about == About::AllThatFollow || _about == About::TheNext)
      addMark(_marks, entry, _critical);
  }
  Marks of(const SkillTarget& hit) const {
    if (_about != About::ItsTarget || _isPlain) return _marks;
    return {_use.isMarked(hit.uuid, _critical), _use.isMarked(hit.uuid, kClean)};
  }
  void endHit() {
    if (_about == About::TheNext) _marks = {};
  }

 private:
  static constexpr int32 kClean = TargetKind::TK_CleanHit;
  const Use& _use;
  About _about;
  bool _isPlain;
  int32 _critical;
  Marks _marks;
};

/// Where the skill lies on the ground.
std::optional<Vector3> groundOf(const Use& use, int32 uuid) {
  auto effects = EffectManager::Instance();
  if (!effects) return {};
  NativeConnection::UpdatePositionBuff();
  return effects->GetPositionBuffPositionLast(uuid, use.exercise.skillid, 0);
}

void show(Use& use, const Sight& sight, const Relation& hit, int32 uuid) {
  if (sight.becomes) use.skl.m_effectID = sight.becomes;
  const bool isFromUser = sight.at != Spot::Target;
  EffectSpot to = sight.at == Spot::User ? hit.user : hit.target;
  if (sight.at == Spot::Ground)
    if (const auto laid = groundOf(use, uuid)) to = *laid;
  SkillLook look{.scale = sight.scale, .life = sight.life};
  look.delay = float(sight.wait + (sight.waitsAlone ? 0 : use.effectDelay));
  if (sight.turn) look.rotation = sight.turn(hit);
  const int32 own = use.skl.m_effectID;
  if (sight.id) use.skl.m_effectID = sight.id;
  use.showEffect(isFromUser ? hit.user : hit.target, to, uuid, look);
  use.skl.m_effectID = own;
}

}  // namespace

void Showing::at(const Relation& hit, int32 uuid, bool isSaid) {
  const bool isFirst = !std::exchange(_any, true);
  _isSaid |= isSaid;
  if (isFirst && _sound == Heard::First) _use.play(_use.effectDelay);
  if (isFirst && _sound == Heard::FirstAtOnce) _use.play(0);
  for (const auto& sight : _effects)
    if (isFirst || !sight.once) show(_use, sight, hit, uuid);
}

void Showing::end() {
  if (_sound == Heard::Last || (_sound == Heard::IfAny && _any)) _use.play(_use.effectDelay);
  if (_sound == Heard::LastAtOnce || (_sound == Heard::IfAnyAtOnce && _any) ||
      (_sound == Heard::IfSaidAtOnce && _isSaid))
    _use.play(0);
}

void damage::operator()(Use& use) const {
  if (fill) use.AddSkillArray();
  MarkReader reader(use, *this);
  Showing showing(use, effects, sound);
  for (const auto& entry : use.targets()) {
    if (collected != Collected::Never) use.collect(entry);
    reader.meet(entry);
    stepAlso(use, also, entry);
    if (entry.kind != TargetKind::TK_Monster) continue;
    const auto hit = use.relate(entry);
    if (!hit) continue;
    const Marks marks = reader.of(entry);
    const Marks inLine{marks.isCritical && words == Words::Weapon, marks.isCleanHit};
    if (hit.type != OTHER_TO_MONSTER) {
      const bool isFirst = use.isNews();
      const bool isNamed = this->use == Named::Each || (this->use == Named::Once && isFirst);
      if (hit.type == PLAYER_TO_MONSTER) {
        if (collected == Collected::Each || (collected == Collected::First && isFirst))
          use.tellCollected();
        if (isNamed) use.tellUse();
        if (collected == Collected::Behind) use.tellCollected();
        flashIf(flash);
      } else if (isNamed) {
        use.tellPartyUse(hit);
      }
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
  if (fill) use.AddSkillArray();
  if (first) first(use);
  Showing showing(use, effects, sound);
  for (const auto& entry : use.targets()) {
    stepAlso(use, also, entry);
    const bool isMonster = entry.kind == TargetKind::TK_Monster;
    if (entry.kind != TargetKind::TK_Player && !(monstersToo && isMonster)) continue;
    const auto target = use.relate(entry);
    if (!target) continue;
    const char letter = isMonster ? '-' : says.of(target);
    const bool speaks = letter != '-' && letter != 's';
    if (speaks && this->use != Named::Never && (this->use == Named::Each || use.isNews())) {
      const bool isOn = letter == 'O' || letter == 'C';
      if (letter == 'U' || letter == 'u') use.tellUse();
      if (letter == 'T' || letter == 't') use.tellPartyUse(target);
      if (letter == 'O') use.tell(LogSkillUseOn(use.name(), target.target->m_name));
      if (letter == 'C') use.tell(LogSkillCastOn(use.name(), target.target->m_name));
      const bool hasMore = !isOn && (letter == 'U' || letter == 'T');
      if (hasMore && text) use.tell(LogSkillUse(getRString(text)));
      if (hasMore && then) use.tell(getRString(then));
    }
    if (target.type == PLAYER_TO_PLAYER) {
      flashIf(flash);
      if (shakes) stage().shake();
    }
    if (perTarget) perTarget(use, target, entry);
    showing.at(target, entry.uuid, letter != '-');
  }
  showing.end();
}

template struct Support<kHelps>;
template struct Support<kStrengthensParty>;
template struct Support<kAnnounces>;

void heal::operator()(Use& use) const {
  Showing showing(use, {{.at = Spot::Target}}, Heard::Last);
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

void addExtraDamage(Use& use, const SkillTarget& entry) { use.extraDamage = entry.value; }

void countClones(Use& use, const SkillTarget& entry) {
  if (use.plFlg) customer().part<ScriptState>().SetOnesDouble(entry.value);
}
void countExceeds(Use& use, const SkillTarget& entry) {
  if (use.plFlg) playerSide().countExceeds(entry.value);
}

void healPlayer(Use& use, const SkillTarget& entry) {
  if (entry.value <= 0 || !people().player) return;
  stage().number({.at = people().player->m_position,
                  .number = entry.value,
                  .color = COLOR_HPRECOVER,
                  .delay = 200,
                  .range = DRAWRANGE_Player});
  use.countRecovery(entry.value);
}

}  // namespace morva
