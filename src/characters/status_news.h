// How the player's character is, as the field knows it.
#pragma once

namespace morva::NativeConnection {

/// On CHANGE_FLAG::STATUS.
void getUserStatusFromNative();
/// On CHANGE_FLAG::SERVER_BONUS_STATUS.
void GetServerBonusStatus();
/// On CHANGE_FLAG::EQUIP: name, hair and clothes.
void getPlayerFigureOnly();

}  // namespace morva::NativeConnection
