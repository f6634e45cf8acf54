// What the player's skills ask of the server.
#pragma once
#include "net/deed.h"

namespace morva {

struct SuspensionPassiveSkillVector;

/// Whom a skill is for: `targetKind` is TK_Player, TK_Monster or TK_None.
struct SkillWish {
  int16 skillID = 0;
  int8 skillLv = 0;
  int32 targetUUID = 0;
  int32 targetKind = 0;
};
/// How it goes on stands in SkillState.
void SendSkillPreparation(const SkillWish& wish);
void SendSkillUse(const SkillWish& wish);
void SendSkillUseWithData(const SkillWish& wish, int32 data);

void SendSkillList();
/// Great magic is prepared while another is cast.
void SendGreatMagicPreparation();
/// Switches a passive skill off, or on again. The answer names all that are off.
/// It works no more, or works again.
Settling<SuspensionPassiveSkillVector> RequestSuspensionPassiveSkill(int32 skillID,
                                                                     CancelToken token);

}  // namespace morva
