// Messages that wait in line until the player has seen those before them.
#include "state/message.h"

#include <algorithm>

#include "net/on.h"
#include "net/packets/equipment.h"
#include "state/bag.h"
#include "state/chat_log.h"
#include "state/customer.h"
#include "state/script_state.h"

namespace morva {
namespace {

// Puts a record in line together with its packet id. The id has to go along because one record
// type can serve several packets, as MesItemPacket does for PI_MesItemUse and PI_MesItemFull. The
// record is taken by value so that it can be moved into the line.
template <class Record>
void RecieveMesDefault(PacketIdToClient id, Record record) {
  customer().part<ServerMessageManager>().PushBack(id, std::move(record));
}

// The braces make an initializer list, so each on<> here has to return the same type. A message
// that only has to wait its turn needs no more than an entry here; those that need a check or a
// change first have their own handlers below.
const auto messages = {
    on<RecieveMesDefault<ResultPacket>>(PI_ScriptChangeEquip),
    on<RecieveMesDefault<MonsterToMonsterAttackResult>>(PI_AttackMonsterToMonster),
    on<RecieveMesDefault<NoticeFriendMobIndexVec>>(PI_NoticeAreaFriendMobIndex),
    on<RecieveMesDefault<BombMonsterTimePacket>>(PI_BombMobTimeNotice),
    on<RecieveMesDefault<MesItemPacket>>(PI_MesItemUse, PI_MesItemFull),
    on<RecieveMesDefault<MesRefineResultPacketRes>>(PI_MesRefineResult),
    on<RecieveMesDefault<MesSkillMasterPacket>>(PI_MesSkillMaster),
    on<RecieveMesDefault<MesAbnormalPacket>>(PI_MesAddAbnormal),
    on<RecieveMesDefault<MesPeriodicAbnormalPacket>>(PI_MesPeriodicAbnormal),
    on<RecieveMesDefault<MesEndAbnormalPacket>>(PI_MesEndAbnormal),
    on<RecieveMesDefault<MesMonsterAbnormalPacket>>(PI_MesMonsterAddAbnormal,
                                                    PI_MesMonsterEndAbnormal),
    on<RecieveMesDefault<MesMonsterPeriodicAbnormalPacket>>(PI_MesMonsterPeriodicAbnormal),
    on<RecieveMesDefault<MesScriptPacketRes>>(PI_MesScript),
    on<RecieveMesDefault<MesMonsterAbnormalDamagePacketRes>>(PI_MesMonsterAbnormalDamage),
    on<RecieveMesDefault<AvatarUuidPacket>>(PI_MesFrozenDeath),
    on<RecieveMesDefault<MesMonsterAbnormalTimeVector>>(PI_MesMonsterAbnormalTime),
    on<RecieveMesDefault<MesPlayerAbnormalTimeVector>>(PI_MesPlayerAbnormalTime),
    on<RecieveMesDefault<MesRareSlotStarItemAddPacketRes>>(PI_MesRareSlotStarItemAdd),
    on<RecieveMesDefault<MesItemAdd2PacketRes>>(PI_MesItemAdd2),
    on<RecieveMesDefault<MesRareItemAddPacketRes>>(PI_MesRareItemAdd),
    on<RecieveMesDefault<ItemUsePacketRes>>(PI_ItemUse, PI_MesPremiumItemUse),
    on<RecieveMesDefault<ItemHealPacket>>(PI_ItemHeal),
    on<RecieveMesDefault<EraseClientAbnormalPacket>>(PI_EraseClientAbnormal),
    on<RecieveMesDefault<SkillLevelBoostPacket>>(PI_SkillLevelBoost),
    on<RecieveMesDefault<SpecialProcessingPacket>>(PI_SpecialProcessing),
    on<RecieveMesDefault<VicinageCustomerUuidPacket>>(PI_GetCustomerFromAvatar),
    on<RecieveMesDefault<RelicGlassGetTypePacket>>(PI_RelicGlassGetType),
};

/// What doesn't fit isn't gained yet.
void RecieveMesItemAdd(const MesItemAddPacketRes& gains) {
  // Each gain is queued by itself, unless the bag has an item with the same id for which isHeld is
  // true. With gains of ids 5 and 7 and a held item of id 7, only the gain of id 5 is queued.
  const auto& bag = customer().part<ItemBag>();
  for (const auto& gain : gains.array)
    if (std::ranges::none_of(bag.items(), [&](const ItemPacket& item) {
          return item.id == gain.itemid && bag.isHeld(item.uuid);
        }))
      RecieveMesDefault(PI_MesItemAdd, gain);
}
const auto itemAdd = on<RecieveMesItemAdd>();

/// What a script takes away goes without a word.
void RecieveMesItemDispose(const MesItemPacket& loss) {
  // The script is checked when the packet arrives, not when the message would be shown. A loss
  // that comes while a script runs is dropped, not put off.
  if (!customer().part<ScriptState>().isRunning) RecieveMesDefault(PI_MesItemDispose, loss);
}
const auto mesItemDispose = on<RecieveMesItemDispose>(PI_MesItemDispose);

/// Why a skill's item didn't help.
void RecieveMesSkillItemUse(const MesSkillPacketRes& answer) {
  // These go straight to the chat log and don't wait in line. A result that isn't in the table
  // writes nothing, so a new reason needs a row here.
  constexpr std::pair<int32, MessageID> kReasons[] = {
      {MesSkillPacketRes::MES_REGENERATE, IDIOM_SKILL_REGENERATE},
      {MesSkillPacketRes::MES_SNIPING, IDIOM_SKILL_SNIPING},
      {MesSkillPacketRes::MES_LENGTH, IDIOM_SKILL_LENGTH},
  };
  for (const auto& [result, message] : kReasons)
    if (answer.result.result == result) customer().part<ChatLog>().error(message);
}
const auto skillItemUse = on<RecieveMesSkillItemUse>();

void RecieveAvatarName(const AvatarNamePacketRes& name) {
  // Both packets are queued under PI_PersonalName, whichever of the two came, so a reader of the
  // line needs only one case for names.
  RecieveMesDefault(PI_PersonalName, name);
}
const auto names = on<RecieveAvatarName>(PI_PersonalName, PI_PersonalNameIgnoreDeleteAvatar);

// Goes to the end of displayMessages without a packet id, unlike the records above. The shared
// pointer is moved, so the packet itself isn't copied.
void ReceiveServerDisplayMessage(std::shared_ptr<DisplayMessagePacketRes> message) {
  customer().part<ServerMessageManager>().displayMessages.push_back(std::move(message));
}
const auto displayMessage = on<ReceiveServerDisplayMessage>();

}  // namespace
}  // namespace morva
