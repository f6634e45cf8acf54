/*
 * Walks through a use's entries and turns each one that leads to somebody into an Aim, which says
 * who acts on whom, with what value and which marks. aimed::each shows the effect there and then
 * hands the Aim to a callback: the skill's own `tells`, or strike::hit for blows. The use's
 * effectDelay is shared state, moved for the length of a callback and put back afterwards. Marks
 * gathered on the way hold for the targets that follow.
 */
#include "skills/presentation/one_by_one.h"

#include "foundation/localized_text.h"
#include "world/people.h"

namespace morva {
namespace {

using enum SkillUsePacket::TargetKind;

// Null for marks and other entries that name nobody, and each() skips those.
Ref<Object3D> whomItMeets(const SkillTarget& entry) {
  switch (entry.kind) {
    case TK_Player:
      return people().character(entry.uuid);
    case TK_Monster:
    case TK_SpellBurst:
    case TK_Counter:
      return people().monster(entry.uuid);
    case TK_SkillRevive:
      return people().neighbour(entry.uuid);
    default:
      return nullptr;
  }
}

/// Monsters are strangers.
Aim aimAt(const Use& use, const SkillTarget& entry, Ref<Object3D> target) {
  const int32 by = use.plFlg ? 0 : use.ptFlg ? 1 : 2;
  const int32 on = Use::isPlayers(entry) ? 0 : people().isPartyMember(entry.uuid) ? 1 : 2;
  Aim aim;
  // Relies on the order in Relation: three types in a row for each kind of user. A party member's
  // use on a stranger has by 1 and on 2, so it is the sixth, at offset 5.
  aim.type = Relation::Type(entry.kind == TK_Player ? Relation::PLAYER_TO_PLAYER + 3 * by + on
                                                    : Relation::PLAYER_TO_MONSTER + by);
  aim.user = use.user;
  aim.target = std::move(target);
  aim.range = rangeOf(aim.isMine(), aim.isPartys());
  aim.uuid = entry.uuid;
  aim.value = entry.value;
  return aim;
}

Marks asTold(Marks marks, Words words) {
  if (words == Words::Plain) return {};
  // Only weapon words speak of criticals; the others keep just the clean hit.
  return {marks.isCritical && words == Words::Weapon, marks.isCleanHit};
}

}  // namespace

void aimed::operator()(Use& use) const {
  each(use, [&](const Aim& aim) {
    if (tells) tells(use, aim);
  });
}

void aimed::each(Use& use, const std::function<void(const Aim&)>& tell) const {
  const auto& entries = use.targets();
  const int32 owner = use.exercise.owneruuid, seenAfter = use.effectDelay;
  // marksCount holds back only the critical; a clean hit always counts.
  Marks marks{marksCount && use.exercise.has(TK_Critical), use.exercise.has(TK_CleanHit)};
  const bool isQuiet = isQuietOnSelf && !entries.empty();
  Showing showing(use, effects,
                  use.exercise.has(TK_Counter) || (isQuiet && use.plFlg) ? Heard::Never
                  : isQuiet                                              ? Heard::LastAtOnce
                                                                         : sound);
  const auto tellOf = [&](Aim& aim, size_t index) {
    aim.marks = marks;
    aim.index = index;
    aim.seenAfter = seenAfter;
    // With a delay of 200 and 100 apart, index 2 is told after 400. The index counts marks, too.
    use.effectDelay = delay.value_or(seenAfter) + apart * int32(index);
    tell(aim);
    use.effectDelay = seenAfter;
  };

  if (entries.empty()) {
    // The user stands in as the target. With sparesUser the effect still shows, but nothing is
    // told.
    auto self = aimAt(use, {TK_Player, owner, 0}, use.user);
    showing.at(self, owner);
    if (!sparesUser) tellOf(self, 0);
  }
  for (size_t i = 0; i < entries.size(); ++i) {
    const SkillTarget entry = entries[i];
    // Runs before any entry is skipped, so a step can also serve kinds that name nobody.
    for (const auto& [kind, step] : also)
      if (kind == entry.kind) step(use, entry);
    if (entry.kind == TK_Counter && counters) {
      counters(use, entry);
      continue;
    }
    if (entry.kind == TK_SpellBurst && use.plFlg) {
      use.tellNews(LogExclamation(getRString("skill_spellburst")));
      marks.isCritical |= burstsCount;
    }
    auto target = whomItMeets(entry);
    if (!target || (sparesUser && entry.uuid == owner)) continue;
    auto aim = aimAt(use, entry, std::move(target));
    // Only the effect is left out here; what the skill tells still follows.
    if (!isQuiet || aim.type != Relation::PLAYER_TO_PLAYER) showing.at(aim, entry.uuid);
    tellOf(aim, i);
    // Ends after the first target reached, not after the first entry.
    if (isForOne) break;
  }
  showing.end();
}

void strike::operator()(Use& use) const {
  aim.each(use, [&](const Aim& target) { hit(use, target); });
}

void strike::hit(Use& use, const Aim& aim) const {
  const Marks marks{aim.marks.isCritical || isAlwaysCritical, aim.marks.isCleanHit};
  const bool isMine = aim.isMine(), isRead = isMine || aim.isPartys();
  if (isRead) {
    const Named named = isMine ? this->use : partysUse;
    if (names)
      names(use, aim);
    else if (named != Named::Never)
      use.tellNews(isMine ? LogSkillUse(use.name())
                          : LogSkillTargetUse(aim.user->getName(), use.name()));
    // Closes the news after the first target, so the skill is named once although hit() runs for
    // each.
    if (named == Named::Once) use.endNews();
  }
  if (isMine) use.count(aim.uuid, aim.value, countsCritical && marks.isCritical);
  // Stands before the return below, since bystanders get a number but no line.
  use.showDamage(aim, aim.value, marks);
  if (isMine && flash.speed) stage().flash(flash.color, flash.alpha, flash.speed);
  if (!isRead) return;
  const auto target = aim.target->getName();
  // A text of the skill's own takes the damage first and carries no marks; `line` takes the target
  // first.
  if (isMine)
    use.tell(text ? Line(text, aim.value, target) : line(target, aim.value, asTold(marks, words)));
  else
    use.tell(partysLine(aim.user->getName(), target, aim.value,
                        asTold(marks, partysWords.value_or(words))));
}

Marks marksBehind(const Use& use, size_t place) {
  const auto kind = [&](size_t i) { return i < use.targets().size() ? use.targets()[i].kind : -1; };
  // The clean hit is looked for one place further on if a critical stands between.
  const bool isCritical = kind(place + 1) == TK_Critical;
  return {isCritical, kind(place + (isCritical ? 2 : 1)) == TK_CleanHit};
}

}  // namespace morva
