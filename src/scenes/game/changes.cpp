#include "scenes/game/changes.h"

#include "bridge/account_ban.h"
#include "bridge/buff.h"
#include "bridge/monster.h"
#include "bridge/status.h"
#include "foundation/localized_text.h"
#include "presentation/overlay/text_log.h"
#include "scenes/game/stamp.h"
#include "skills/presentation/messages.h"
#include "skills/rules/book.h"
#include "state/chat_log.h"
#include "state/news.h"
#include "world/area/area_manager.h"

namespace morva {
namespace {

using enum CHANGE_FLAG;
using namespace NativeConnection;

/// What the server's answers have the player read.
void showMessages() {
  auto& lines = customer().part<ChatLog>().lines;
  for (const auto& line : lines) textLog().SetLog(line.type, line.text);
  lines.clear();
}

void tellNewMail() { textLog().SetLog(MSG_INFO, getRString("new_mes_recevied")); }

// A feature that reads the store adds its reader to its change.
constexpr ChangeStep<CHANGE_FLAG> kOrder[] = {
    {SKILL, SkillManager::readSkillLists},
    {ITEM},
    {EVENT, loadMissionMarks},
    {EVENT_FLAG, loadMissionMarks},
    {MONSTER, getMonsterPositionFromNative},
    {FRIEND},
    {PARTY},
    {EQUIP, getPlayerFigureOnly},
    {GUILD},
    {GUILD_INFO},
    {MAIL_NEW, tellNewMail},
    {BLACKLIST},
    {UPDATE_BLACKLIST},
    {{}, showMessages, getServerMessageFromNative},
    {{}, getMonsterHyperModeFromNative},
    {BUFF, getBuffListFromNative},
    {STATUS, getUserStatusFromNative},
    {RECEIVE_STATUS_LIST},
    {EVENT_EXECUTE},
    {{}, noteBanIsChecked},
    {BAN, setBanDataFromNative},
    {LOGOUTTIMER, setLogoutTimerFromNative},
    {STAMP, showStampCard},
    {RESET_SKILL_DELAY},
    {EQP_CHANGE_FAILED},
    {PLAYER_ONLINE_STATUS},
    {GUILD_HOME_UPDATE},
    {GUILD_QUSET_UPDATE},
    {GROUP_CHAT},
    {ZURIDODUR},
    {SERVER_BONUS_STATUS, GetServerBonusStatus, checkBanDialog},
    {RECYCLE},
    {CHANGE_FLAG_BEGIN_PARTY_LOTTERY},
    {CHANGE_FLAG_PARTY_LOTTERY_RESULT},
    {CHANGE_FLAG_TARVEL_CHANNEL_MODE},
    {FAITH_LEVEL_INFO},
    {FAITH_STATUS_INFO},
};

}  // namespace

void loadMissionMarks() {
  if (auto area = AreaManager::Instance()) area->markers.MissionMarkerLoad(area->getAreaID());
}

void CheckChangeFlag() { tellChanges(kOrder); }

}  // namespace morva
