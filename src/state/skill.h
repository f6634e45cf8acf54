// The player's skills as the server tells them, and how far the use of one has come.
#pragma once
#include "net/packets/buff.h"
#include "net/packets/skill.h"

namespace morva {

enum class SKILL_CHANGE_FLAG : int32 { CADARERECIO = 1, HATELOGICAL = 2 };

struct SkillState {
  /// The player's own use: it is prepared, cast, and used.
  enum SKILL : int32 {
    IDLE = 0,
    PREPARE = 1,
    PREPARE_FAIL = 2,
    PREPARE_SUCCESS = 3,
    USE = 4,
    USE_FAIL = 5,
    USE_SUCCESS = 6,
  };
  SKILL state = IDLE;

  SkillListPacket userskill, impermanentskill;  // learnt, and held for a while
  /// The passive skills that are switched off.
  SuspensionPassiveSkillVector suspended;

  void atLogin() { *this = {}; }
};

/// The player has switched this passive skill off.
bool isInvalidPassiveSkill(int32 skillID);

}  // namespace morva
