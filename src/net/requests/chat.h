// What the operators tell all players.
#pragma once

namespace morva {

/// Until the answer comes, OperatorNotices::chatLog is none.
void requestNoticeChatLog();

}  // namespace morva
