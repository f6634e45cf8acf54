// The character's faith. How a request goes stands in Faith::request.
#pragma once
#include "net/packets/faith.h"

namespace morva {

void SendChangeFaith(int16 faith);
void SendChangeFaithSkill(const FaithChangeSkillPacket& skills);

}  // namespace morva
