// What the player wants to see of mascots. Each character has choices of its own on this device.
#pragma once
#include "engine/base/types.h"

namespace morva {

/// Of each kind, where they show, and how many.
enum class MascotSetting {
  DRAW_MY_MASCOT_AREA,
  DRAW_MY_MASCOT_NUM,
  DRAW_MASCOT_MESSAGE_AREA,
  DRAW_MASCOT_MESSAGE_NUM,
  DRAW_FRIEND_MASCOT_AREA,
  DRAW_FRIEND_MASCOT_NUM,
  DRAW_OTHER_MASCOT_AREA,
  DRAW_OTHER_MASCOT_NUM,
};
enum MASCOT_AREA : int32 { MASCOT_NOWHERE, MASCOT_IN_TOWN, MASCOT_EVERYWHERE };

int32 getMascotSetting(MascotSetting which);
void setMascotSetting(MascotSetting which, int32 value);

namespace NativeConnection {

/// Tells the server whose the player wants to see.
void SendMascotSetting();

}  // namespace NativeConnection
}  // namespace morva
