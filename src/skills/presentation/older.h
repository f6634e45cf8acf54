// How the older skills show what each of their targets gets.
#pragma once
#include "skills/presentation/use.h"

namespace morva {

/// One entry of an older skill's use.
struct OlderHit {
  Use& use;
  Ref<Object3D> target;
  int32 targetUuid = 0, value = 0;
  bool plFlg = false, ptFlg = false;  // by whom, or whose it is
  bool& logwrite;                     // the use hasn't been announced yet
  int32 delay = 0;
  Marks marks = {};
  std::optional<Line> result = {};  // written behind all else, whatever has been announced

  bool isOnPlayer() const;
  NumberRange range() const { return rangeOf(plFlg, ptFlg); }
  const std::string& skill() const { return use.skl.m_skillName(); }
  std::string userName() const { return use.user->getName(); }
  std::string targetName() const { return target->getName(); }

  void tell(std::string_view text) const {
    if (logwrite) stage().line(MSG_BLOG, text, delay);
  }
  void tellPartyUse() const { tell(LogSkillTargetUse(userName(), skill())); }
  void showDamage() const;
  void showNumber(int32 number, uint32 color, int32 later = 0) const;
};

/// Does nothing for skills that show nothing.
void SkillLog(OlderHit hit);

/// Many arrows, of which the server tells the sum.
void ArrowRainLog(OlderHit hit, int32 arrows);

}  // namespace morva
