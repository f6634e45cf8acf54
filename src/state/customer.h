// What the game server has told the client in this session. The receive handlers write here, all
// others read. A record that has not come yet is none.
#pragma once
#include <memory>
#include <string>
#include <vector>

#include "state/changes.h"
#include "state/holder.h"
#include "state/invitation.h"

namespace morva {

// Records
struct AvatarJobArrayPacket;
struct BanNoticePacketRes;
struct ChangeAreaPacketResAddPosition;
struct ClientOnlyChangeAreaPacket;
struct CustomerMissionListPacketResVec;
struct DisplayMessagePacketRes;
struct EventExecuteRequestPacketRes;
struct GetDepositMoneyPacketRes;
struct HateLogicalPacketRes;
struct LogoutTimerPacketRes;
struct MonsterTreasureDropPacketRes;
struct MonsterTreasureGetPacketRes;
struct NoticeChatLogPacketArray;
struct PersonaSlotPacket;
struct ResultPacket;
struct ServerInfomationArrayPacket;
struct StampSeat;
struct SuspensionPassiveSkillVector;
struct VendorCompressSearchPacketRes;
struct VendorSearchPacketRes;

// The features' own parts, each declared in the feature's header
struct BattleInfo;
struct CBlackList;
struct CDailyRaidUIManager;
struct CFishingModeManager;
struct CGuildStorageMan;
struct CMascotItemList;
struct CMiniMailManager;
struct CStorageMan;
struct CharaProfile;
struct ChargeItemManager;
struct ChatLog;
struct ClientDataBinary;
struct Faith;
struct Familiars;
struct GenerateRelicCrysta;
struct GuildHomeGame;
struct IslandState;
struct MorvaAvatar;
struct NativeCultivation;
struct NativeGroupTrade;
struct NativeRelicGlass;
struct NativeTrade;
struct NativeVicinageManager;
struct OnlineStatuses;
struct PartyLottery;
struct PartyOnlyArea;
struct PositionBuffs;
struct ResurrectionTicket;
struct SearchItem;
struct ServerMessageManager;
struct Shop;
struct StallManager;
struct StrengthAndProduction;
struct cAutoUseItem;
struct cChannelRaidRanking;
struct cPetManager;
struct cProduction;

enum class AREA_CHANGE {
  SUCCESS = 0,
  WAIT = 1,  // no other change of area, and no moves, until the answer comes
  FAIL = 2,
  SETPOS = 4,  // the server has put the player somewhere
  CHARACTER_LIST_WAIT = 8,
  CHARACTER_LIST_GET = 16,
};

class Customer {
 public:
  /// Where a request waits for its answer, it is BUSY; other values tell how it failed.
  enum REQUEST : int32 { IDLE = 0, BUSY = 1 };

  /// A character enters the world: what belonged to the last one goes. All else outlives a login.
  void Init();

  // What the frame loop has to look at
  Changes<CHANGE_FLAG> changes;
  Changes<SKILL_CHANGE_FLAG> skillChanges;
  Changes<GUILD_SKILL_CHANGE_FLAG> guildSkillChanges;
  Changes<MINIGAME_FLAG> miniGameChanges;
  void raise(CHANGE_FLAG change) { changes.raise(change); }

  std::vector<RECIEVED> received;  // in order, with repeats; taken whole
  std::vector<RECIEVED> takeReceived() { return std::exchange(received, {}); }

  // Session
  int32 loginAvatarUuid = 0;
  std::shared_ptr<PersonaSlotPacket> avatarCatalog;
  std::vector<int32> avatarUuids;  // of the catalogue, in its order
  std::shared_ptr<AvatarJobArrayPacket> jobCatalog;
  Holder<MorvaAvatar> avatar;
  Holder<Faith> faith;
  Holder<ClientDataBinary> clientData;
  std::shared_ptr<BanNoticePacketRes> banNotice;
  std::shared_ptr<LogoutTimerPacketRes> logoutTimer;
  std::shared_ptr<ServerInfomationArrayPacket> serverEvents, serverFlags;  // of now
  int32 migration = IDLE;
  std::string migrationError;
  int32 renameResult = 0;  // -1 until the answer comes
  std::shared_ptr<ResultPacket> recycleResult;

  // Areas
  int32 areaId = 0;
  AREA_CHANGE sceneState = AREA_CHANGE::SUCCESS;
  std::shared_ptr<ChangeAreaPacketResAddPosition> forcedArea;
  std::shared_ptr<ClientOnlyChangeAreaPacket> clientOnlyArea;
  Holder<PartyOnlyArea> partyOnlyArea;

  // The field
  Holder<NativeVicinageManager> vicinage;
  bool vicinageStatusAsked = false;
  Holder<Familiars> familiars;
  Holder<PositionBuffs> positionBuffs;
  Holder<BattleInfo> battle;
  Holder<ServerMessageManager> serverMessages;
  std::shared_ptr<HateLogicalPacketRes> hate;
  std::vector<std::shared_ptr<EventExecuteRequestPacketRes>> scriptRequests;
  int32 passiveSkills = IDLE;
  std::shared_ptr<SuspensionPassiveSkillVector> suspendedPassiveSkills;
  int32 skillPreparation = IDLE;
  int32 maxMissionNumber = 0;
  int32 missions = IDLE;
  std::shared_ptr<CustomerMissionListPacketResVec> missionList;

  enum TREASURE : int32 { NO_TREASURE, DROPPED, GOT, ERASED };
  int32 treasure = NO_TREASURE;
  std::shared_ptr<MonsterTreasureDropPacketRes> treasurePlace;
  std::shared_ptr<MonsterTreasureGetPacketRes> treasureFound;

  // Items and money
  Holder<Shop> shop;
  Holder<NativeTrade> trade;
  Holder<cProduction> production;
  Holder<StrengthAndProduction> strengthening;
  Holder<GenerateRelicCrysta> relicCrysta;
  Holder<NativeRelicGlass> relicGlass;
  Holder<SearchItem> sealSearch;
  Holder<ChargeItemManager> chargeItems;
  Holder<cAutoUseItem> autoUse;
  Holder<CStorageMan> storage;
  Holder<CGuildStorageMan> guildStorage;
  Holder<ResurrectionTicket> resurrectionTicket;
  int32 itemUse = IDLE;
  int32 equipCombineResult = 0;
  int32 crysta = IDLE;  // 1 done, 2 and 3 failed
  int32 money = IDLE;
  std::shared_ptr<GetDepositMoneyPacketRes> deposit;
  std::shared_ptr<StampSeat> stamps;

  /// How many of a premium item the player has. -1 for any but the item last asked for.
  int32 billingItemCount(int32 itemId) const {
    return itemId == _billingItem.id ? _billingItem.count : -1;
  }
  void setBillingItemCount(int32 itemId, int32 count) { _billingItem = {itemId, count}; }

  // People
  enum : int32 { REQUEST_FLAG_PARTY = 1 };
  int32 serverRequestFlag = 0;  // the party's end was the player's own wish
  std::vector<InviteData> invitations;
  Holder<ChatLog> chat;
  Holder<ChatLog> chatHistory;
  int32 chatHistoryRequest = IDLE;
  int32 chatHistoryType = 0;
  std::shared_ptr<NoticeChatLogPacketArray> notices;                      // of the operators
  std::vector<std::shared_ptr<DisplayMessagePacketRes>> displayMessages;  // to be shown
  Holder<CMiniMailManager> mail;
  Holder<CBlackList> blackList;
  int32 blackListRequest = IDLE;
  Holder<cChannelRaidRanking> raidRanking;
  Holder<CDailyRaidUIManager> dailyRaid;
  Holder<CharaProfile> profile;
  Holder<OnlineStatuses> onlineStatuses;
  Holder<PartyLottery> partyLottery;
  Holder<GuildHomeGame> guildHomeGame;

  // The island
  Holder<IslandState> island;
  Holder<cPetManager> pets;
  Holder<CMascotItemList> mascots;
  Holder<NativeCultivation> cultivation;
  Holder<NativeGroupTrade> groupTrade;
  Holder<CFishingModeManager> fishing;
  Holder<StallManager> stalls;
  int32 vendorSearch = IDLE;
  int32 vendorBuy = IDLE;
  std::shared_ptr<VendorSearchPacketRes> vendorFound;
  std::shared_ptr<VendorCompressSearchPacketRes> vendorFoundCompressed;

 private:
  struct {
    int32 id = 0, count = 0;
  } _billingItem;
};

Customer& customer();

}  // namespace morva
