#include "net/requests/mascot.h"

#include "net/ask.h"
#include "net/packets/account.h"
#include "net/packets/mascot.h"
#include "state/customer.h"
#include "state/mascot.h"

namespace morva {

void SendVicinageMascotSetting(int8 whose) { send(MascotDispSettingPacket{whose}); }

void RequestVicinageMascot(int32 uuid) { send(PI_MascotOtherEquipInfo, AvatarUuidPacket{uuid}); }

void SendEquipMascotList(const MascotInformationEquipPacket& wish) {
  askAndSettle<ResultPacket>(MascotEquipChangePacket{customer().loginAvatarUuid, wish}, kPatience,
                             {}, [wish](const ResultPacket& answer) {
                               if (answer.result == 0)
                                 customer().part<OwnMascots>().equipped = wish;
                               else
                                 customer().raise(RECIEVED::DATA_FROM_SERVER_MASCOT_EQUIP_RESPONSE);
                             });
}

}  // namespace morva
