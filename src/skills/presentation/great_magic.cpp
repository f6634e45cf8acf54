// Great magic strikes in waves. The server numbers them, and each comes a while after the last.
#include "foundation/localized_text.h"
#include "skills/player_side.h"
#include "skills/presentation/families.h"
#include "state/customer.h"
#include "state/script_state.h"

namespace morva {
namespace {

using enum Relation::Type;
using enum SkillUsePacket::TargetKind;

// Presents spells whose hits come in numbered waves. The call operator walks the entries in order,
// since each may change what the next hits mean: one sets the wave, another adds a mark, a monster
// is a hit. For each hit, tell writes the lines, while the operator shows numbers and one effect
// per wave. ImperialRay first picks name and effect by element, then hands over to the same
// struct.
struct greatMagic {
  int32 period;                  // milliseconds between two waves
  About marks = About::TheNext;  // or AllThatFollow
  bool marksPartys = true;       // lines about the party's hits tell of marks, too
  bool isSplit = false;          // each target is hit as often as an entry says
  bool isNamed = false;

  void operator()(Use& use) const;

 private:
  void tell(Use& use, const Relation& hit, const SkillTarget& entry, Marks marks) const;
};

void greatMagic::tell(Use& use, const Relation& hit, const SkillTarget& entry, Marks marks) const {
  if (hit.type == OTHER_TO_MONSTER) return;
  const bool isMine = hit.type == PLAYER_TO_MONSTER;
  if (isMine) use.tellCollected();
  if (isNamed && use.isNews()) {
    // The name must appear at once, though the damage line waits for its wave. So the delay is set
    // to 0 for the naming and put back after it.
    const int32 held = std::exchange(use.heldBack, 0);
    isMine ? use.tellUse() : use.tellPartyUse(hit);
    use.heldBack = held;
  }
  // A critical hit is left out of the line; the number on the stage still gets all marks.
  use.tellDamage(hit, entry, {.isCleanHit = marks.isCleanHit && (isMine || marksPartys)});
  if (!isMine) return;
  playerSide().castGreatMagic(use.skl.m_skillID);
  customer().part<ScriptState>().mMannaStock = 0;
}

/// A wave too many, or a target without its number of hits, ends the use.
void greatMagic::operator()(Use& use) const {
  constexpr int32 kBetweenHits = 200;
  use.AddSkillArray();
  // Remembers which waves have had their effect. Seven entries give room for waves 0 to 2; with
  // none or one there is still wave 0.
  std::vector<bool> waves(std::max<size_t>(use.targets().size() / 2, 1));
  std::vector<int32> hits;
  // Gathered ahead of the walk, because the counts are matched to the monsters by order and not by
  // place in the list.
  for (const auto& entry : use.targets())
    if (isSplit && entry.kind == TK_SkillExpansion) hits.push_back(entry.value);
  size_t next = 0;
  int32 wave = 0;
  Marks met;
  for (const auto& entry : use.targets()) {
    use.collect(entry);
    addMark(met, entry);
    if (entry.kind == TK_MultiCast) wave = entry.value;
    if (entry.kind == (isSplit ? TK_SkillExpansion2 : TK_SkillExpansion)) countExceeds(use, entry);
    if (entry.kind != TK_Monster) continue;
    const auto hit = use.relate(entry);
    if (!hit) continue;
    const bool isKnown = wave >= 0 && size_t(wave) < waves.size();
    // With a period of 700 and an effectDelay of 300, wave 2 lands after 1700 milliseconds.
    const int32 delay = use.effectDelay + wave * period;
    use.heldBack = wave ? delay : 0;
    if (!isSplit) {
      tell(use, hit, entry, met);
      use.showDamage(hit, entry.value, met, delay);
    } else {
      // Zero hits pass only if the damage isn't above zero either.
      if (!isKnown || next >= hits.size() || hits[next] < 0 || (!hits[next] && entry.value > 0))
        return;
      if (hit.type == PLAYER_TO_MONSTER && !waves[size_t(wave)])
        use.tell(getRString("skill_format_hit", hits[next]));
      tell(use, hit, entry, met);
      int32 later = delay;
      if (hits[next])
        for (auto part : CalcMultipleDamage(hits[next], entry.value)) {
          use.showDamage(hit, part, met, later, true);
          // Three hits of a wave due at 500 show at 500, 700 and 900.
          later += kBetweenHits;
        }
      ++next;
    }
    if (!isKnown) return;
    if (!waves[size_t(wave)])
      use.showEffect(hit.target, hit.target, entry.uuid, {.delay = float(delay)});
    // Set only now, since the line about the number of hits and the effect both ask whether the
    // wave is new.
    waves[size_t(wave)] = true;
    if (marks == About::TheNext) met = {};
  }
  use.play(use.effectDelay);
}

/// Of the element that the caster has.
void ImperialRay(Use& use) {
  constexpr const char* kNames[] = {"skill_imperialray"_text,     "skill_imperialblast"_text,
                                    "skill_imperialfire"_text,    "skill_imperialfreeze"_text,
                                    "skill_imperialgrom"_text,    "skill_imperialpetra"_text,
                                    "skill_imperialray_zero"_text};
  constexpr int32 kEffect = 17265, kSound = 202;
  const int32 element = use.valueOf(TK_SkillID, 0);
  // Elements 1 to 6 have names of their own; others fall back to the first.
  use.otherName = kNames[element > 0 && element < int32(std::size(kNames)) ? element : 0];
  if (element) {
    use.skl.m_Type3 = EFFECT_AT_TARGET;
    use.skl.m_effectID = kEffect;
    use.skl.m_effectType = EFFECT_UNTURNED;
    use.skl.m_SEID = kSound;
  }
  greatMagic{.period = 1500, .isNamed = true}(use);
}

const auto greatSpells = presents({
    {SKILL_METEORSTORM, greatMagic{.period = 700, .marksPartys = false}},
    {SKILL_BLIZZARD, greatMagic{.period = 500, .isSplit = true}},
    {SKILL_THORHAMMER, greatMagic{.period = 1000, .marks = About::AllThatFollow}},
    {SKILL_EARTHQUAKE, greatMagic{.period = 900, .marks = About::AllThatFollow}},
    {SKILL_IMPERIAL_RAY, ImperialRay},
});

}  // namespace
}  // namespace morva
