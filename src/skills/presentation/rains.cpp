// Rains of arrows and of magic, which fall on many or many times.
#include "foundation/localized_text.h"
#include "foundation/setting.h"
#include "skills/presentation/one_by_one.h"
#include "world/people.h"

namespace morva {
namespace {

using enum SkillUsePacket::TargetKind;

/// The second entry says how many arrows hit, the third whether they did so cleanly. Each has its
/// number; the log tells of them together, when the last has hit.
void rainArrows(Use& use, const Aim& aim) {
  const auto& entries = use.targets();
  const int32 arrows = entries.size() >= 2 ? entries[1].uuid : 0;
  const bool isClean = entries.size() >= 3 && entries[2].kind == TK_CleanHit;
  const auto target = aim.target->getName();
  std::optional<Line> result;
  if (aim.isMine()) {
    const char* mark = Setting::GetAppLanguage() == Setting::LANGUAGE_JAPAN ? "！！ " : "!! ";
    use.tell(fmt::format("{}{}{}{}", use.name(), mark, arrows, arrows < 2 ? "HIT" : "HITS"));
    result = LogPlainDamageTo(target, aim.value, {.isCleanHit = isClean});
    use.count(aim.uuid, aim.value);
  } else if (aim.isPartys()) {
    const auto user = aim.user->getName();
    use.tellNews(LogSkillTargetUse(user, use.name()));
    result = isClean ? LogDisplayDamageOther(user, target, aim.value, {.isCleanHit = true})
                     : LogDamageFrom(user, target, aim.value);
  }
  constexpr int32 kMost = 100, kBetween = 200;  // numbers; milliseconds
  int32 left = aim.value, delay = use.effectDelay - 2 * kBetween;
  for (int32 k = std::min(arrows, kMost); k > 0; --k, delay += kBetween) {
    stage().number({.at = aim.target->m_position,
                    .number = left / k,
                    .color = isClean ? COLOR_DMG_CLEANHIT : COLOR_DMG_NORMAL,
                    .delay = delay,
                    .range = aim.range});
    left -= left / k;
  }
  if (result) stage().line(MSG_BLOG, *result, delay);
}

/// Lines of the hits don't wait for the effect.
void AreaRain(Use& use) {
  const auto& entries = use.targets();
  if (entries.empty()) return aimed{}(use);
  use.play(use.effectDelay);
  for (size_t i = 0; i < entries.size(); ++i) {
    const auto& [kind, uuid, value] = entries[i];
    const auto monster = kind == TK_Monster ? people().monster(uuid) : nullptr;
    if (!monster) continue;
    const Marks marks = marksBehind(use, i);
    const auto target = monster->getName(), user = use.user->getName();
    if (use.plFlg) {
      use.tellNews(LogSkillUse(use.name()));
      use.tellNow(LogDisplayDamageTo(target, value, marks));
      use.count(uuid, value);
    } else if (use.ptFlg) {
      use.tellNews(LogSkillTargetUse(user, use.name()));
      use.tellNow(LogDamageFrom(user, target, value, marks));
    }
    use.endNews();
    use.showDamage({.target = monster, .range = use.range()}, value, marks);
    use.showEffect(use.user, monster, uuid);
  }
}

const auto rains = presents({
    {SKILL_ARROWRAIN, aimed{.tells = rainArrows, .isForOne = true}},
    {SKILL_EREARAIN, AreaRain},
});

}  // namespace
}  // namespace morva
