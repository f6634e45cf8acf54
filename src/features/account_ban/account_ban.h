// The operators limit what an account may do, or how long it may stay.
#pragma once

namespace morva::NativeConnection {

/// On CHANGE_FLAG::BAN. The player is told by a notice that waits among the invitations.
void setBanDataFromNative();
/// In every pass over the changes: greetings of the day wait for a moment without a script, outside
/// of battle fields.
void checkBanDialog();
/// The field begins without one.
void forgetBan();

/// On CHANGE_FLAG::LOGOUTTIMER.
void setLogoutTimerFromNative();

}  // namespace morva::NativeConnection
