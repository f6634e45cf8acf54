#include "net/requests/mascot.h"

#include "net/ask.h"
#include "net/packets/account.h"
#include "net/packets/mascot.h"
#include "state/customer.h"
#include "state/mascot.h"

namespace morva {

void SendVicinageMascotSetting(int8 whose) { send(MascotDispSettingPacket{whose}); }

void RequestVicinageMascot(int32 uuid) { send(PI_MascotOtherEquipInfo, AvatarUuidPacket{uuid}); }

Task<> SendEquipMascotList(MascotInformationEquipPacket wish) {
  const auto settle = [=] {
    auto& asked = customer().part<OwnMascots>().asked;
    if (asked == wish) asked.reset();
    customer().raise(RECIEVED::DATA_FROM_SERVER_MASCOT_EQUIP_RESPONSE);
  };
  customer().part<OwnMascots>().asked = wish;
  const MascotEquipChangePacket change{customer().loginAvatarUuid, wish};
  const auto answer = co_await askAndSettle<ResultPacket>(
                          change, kPatience, {},
                          [=](const ResultPacket& settled) {
                            if (settled.result == 0) customer().part<OwnMascots>().equipped = wish;
                            settle();
                          },
                          kToldOnlyOnce)
                          .showsItself();
  if (!answer) settle();
}

}  // namespace morva
