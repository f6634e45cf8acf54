/*
 * Sends what the player wants of mascots. A change of the player's own is held in
 * OwnMascots::asked until it is settled, and becomes `equipped` only when the server agrees.
 */
#include "net/requests/mascot.h"

#include "foundation/localized_text.h"
#include "net/deed.h"
#include "net/packets/account.h"
#include "net/packets/mascot.h"
#include "state/chat_log.h"
#include "state/customer.h"
#include "state/mascot.h"

namespace morva {

void SendVicinageMascotSetting(int8 whose) { send(MascotDispSettingPacket{whose}); }

void RequestVicinageMascot(int32 uuid) { send(PI_MascotOtherEquipInfo, AvatarUuidPacket{uuid}); }

void SendEquipMascotList(MascotInformationEquipPacket wish) {
  customer().part<OwnMascots>().asked = wish;
  const MascotEquipChangePacket change{customer().loginAvatarUuid, wish};
  askAndSettle<ResultPacket>(
      change, kPatience, {},
      [=](const ResultPacket& settled) {
        auto& own = customer().part<OwnMascots>();
        if (settled.result == 0) own.equipped = wish;
        // If a second wish went out meanwhile, the answer to the first leaves the second standing
        // in `asked`.
        if (own.asked == wish) own.asked.reset();
        customer().raise(RECIEVED::DATA_FROM_SERVER_MASCOT_EQUIP_RESPONSE);
      },
      [] {  // nobody knows whether it did
        // The exchange clears the wish as it tests it, so two unanswered wishes give one message,
        // not two.
        if (std::exchange(customer().part<OwnMascots>().asked, {}))
          customer().part<ChatLog>().add(ChatLog::ERROR, getRString("mascot_unanswered"_text));
        customer().raise(RECIEVED::DATA_FROM_SERVER_MASCOT_EQUIP_RESPONSE);
      })
      .tells([](const ResultPacket& settled) {
        if (settled.result != 0) logDeed("mascot_string"_text, false);
      });
}

}  // namespace morva
