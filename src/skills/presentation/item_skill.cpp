// Skills that items bring along: they fire by themselves, and the items' master data describe them.
#include "foundation/localized_text.h"
#include "presentation/developer/debug_draw.h"
#include "skills/presentation/dispatch.h"
#include "skills/presentation/server_messages.h"
#include "state/master/item.h"
#include "world/people.h"

namespace morva {
namespace {

using enum SkillUsePacket::TargetKind;

/// What the item's level packs.
struct ItemKind {
  // Compared as whole values, not as flags: a category of 3 matches none of them.
  enum Category { Attack = 1, Mitigation = 2, Counter = 4 };
  int32 category, sub;
  // Bits 24 to 27 hold the category and bits 20 to 23 the sub kind; the lower ones are ignored.
  // Level 0x01600000 gives category 1 and sub 6, a physical attack.
  explicit ItemKind(int32 level) : category(level >> 24 & 15), sub(level >> 20 & 15) {}
  bool isPhysical() const { return sub == 0 || sub == 6; }
  bool isMagic() const { return sub == 1 || sub == 7; }
  // Decides what the recorder counts. Mitigation has a value too, but it isn't damage dealt.
  bool countsDamage() const { return category == Attack || category == Counter; }
};

/// Empty where nothing is said.
std::string lineOf(const ItemKind& kind, bool isFirst, const Ref<Object3D>& monster, int32 value) {
  // A sub kind that is neither physical nor magic gives an empty line.
  auto choose = [&](const char* physical, const char* magic) {
    return kind.isPhysical() ? getRString(physical, value)
           : kind.isMagic()  ? getRString(magic, value)
                             : "";
  };
  switch (kind.category) {
    case ItemKind::Attack:
      if (isFirst) return choose("skill_gp_patk"_text, "skill_gp_pmag"_text);
      // Later targets are named one by one, which takes a monster; the caller passes null for a
      // character.
      if (!monster || (!kind.isPhysical() && !kind.isMagic())) return "";
      return LogDamageTo(monster->getName(), value);
    case ItemKind::Mitigation:
      if (kind.sub == 5) return getRString("skill_gp_reduce_physical_dmg", value);
      return kind.sub == 8 ? getRString("skill_gp_add_physical_dmg", value) : "";
    case ItemKind::Counter:
      return choose("skill_gp_counter_patk"_text, "skill_gp_counter_pmag"_text);
    default:
      return "";
  }
}

/// Plays the sounds that the use names, and has its message say what the numbers mean.
void readExtras(Use& use) {
  // Changes the use itself: what is handled here is taken out of the entries, so the target loop
  // no longer meets it.
  std::vector<int32> parameters;
  auto& entries = use.exercise.targetarray;
  if (use.plFlg)
    std::erase_if(entries, [](const auto& entry) {
      if (entry.kind != TK_SpellBurst) return false;
      stage().line(MSG_BLOG, LogExclamation(getRString("skill_spellburst")));
      return true;
    });
  // The predicate also plays and collects as it goes. Only sounds are removed; entries that supply
  // a parameter stay.
  std::erase_if(entries, [&](const auto& entry) {
    if (entry.kind == TK_SoundEffect) stage().sound(entry.uuid, entry.value);
    // The player's own spell bursts are already gone by now, so their values don't become
    // parameters.
    if (use.plFlg && entry.kind > TK_Monster && entry.kind != TK_SoundEffect)
      parameters.push_back(entry.value);
    return entry.kind == TK_SoundEffect;
  });
  if (!parameters.empty()) serverMessages().ExecuteMessage(int16(use.exercise.skillid), parameters);
}

// The form for a use of the player's that hits nobody. Effect 1 is no picture: it makes the user
// translucent, even where effects aren't displayed.
void showOnUser(Use& use, int32 effect) {
  constexpr int32 kSeeThrough = 1;
  if (effect == kSeeThrough)
    use.user->setAlpha(50);
  else if (use.isDisplay)
    stage().effect({.id = effect,
                    .from = use.user,
                    .to = use.user,
                    .place = EFFECT_AT_TARGET,
                    .turn = EFFECT_BILLBOARD,
                    .delay = 700});
  if (use.exercise.skillid == SKILL_IA_ENDURE_DAMAGE)
    stage().line(MSG_ERROR, getRString("skill_gp_endure_damage"));
}

}  // namespace

void showItemSkill(Use& use) {
  constexpr int32 kTurnsToViewer = 27076, kSilent = 27168;
  const int32 id = use.exercise.skillid;
  // The skill's id is also the id of the item that brings it.
  const auto item = GetItemData(id);
  if (!item->isKnown) return;
  // Must run before the check for an empty list. A use with nothing but a sound has no entries
  // left afterwards and is shown on its user.
  readExtras(use);
  const auto& entries = use.targets();
  if (use.plFlg && entries.empty()) return showOnUser(use, item->model);

  const ItemKind kind(item->level);
  const bool isClean = use.exercise.has(TK_CleanHit);
  for (const auto& entry : entries) {
    const bool isMonster = entry.kind == TK_Monster;
    if (entry.kind > TK_Monster) continue;
    const auto target = isMonster ? people().monster(entry.uuid) : people().character(entry.uuid);
    if (!target) continue;
    // Compares uuids and not positions, so a target that is hit twice can count as first both
    // times.
    const bool isFirst = entry.uuid == entries[0].uuid;
    // With an effect the number waits 700, as the effect does; without one, 200 is enough.
    const int32 delay = item->model ? 700 : 200;
    if (item->model && isFirst && use.isDisplay)
      stage().effect({.id = item->model,
                      .from = use.user,
                      .to = target,
                      .place = EFFECT_AT_TARGET,
                      .turn = id == kTurnsToViewer ? EFFECT_BILLBOARD : EFFECT_TO_TARGET,
                      .delay = 700});
    // Other people's uses get the bare number and nothing of what follows.
    if (!use.plFlg) {
      stage().number(
          {.at = target->m_position, .number = entry.value, .delay = delay, .range = use.range()});
      continue;
    }
    // The effect has been shown by now; only line, damage and record are left out.
    if (kind.category == 0) continue;
    const auto line =
        id == kSilent ? "" : lineOf(kind, isFirst, isMonster ? target : nullptr, entry.value);
    // The line is optional, the damage isn't: the silent skill still shows its numbers.
    if (!line.empty()) use.tellNow(line);
    use.showDamage({.target = target, .range = DRAWRANGE_Player}, entry.value,
                   {.isCleanHit = isMonster && isClean}, delay);
    if (auto* battle = debugDraw().recorder(); battle && kind.countsDamage())
      battle->AddDamage({entry.uuid, AUTO_SKILL_DAMAGE, id, entry.value});
  }
}

}  // namespace morva
