#include "net/requests/profile.h"

#include "net/packets/account.h"
#include "net/packets/profile.h"
#include "state/customer.h"
#include "state/profile.h"

namespace morva {

Task<Reply<CharaProfileAppendPacket>> RequestCharaProfileAppend(int32 uuid, CancelToken token) {
  using Card = CharaProfileAppendPacket;
  constexpr Patience kLong = 30;
  const auto& told = customer().part<ToldProfile>().card;
  auto ending =
      (co_await ask<Card>(PI_RequestCharaProfileAppend, AvatarUuidPacket{uuid}, kLong, token))
          .ending;
  while (ending == Ending::Answered && told->profile.uuid != uuid)
    ending = co_await morva::told<Card>(kLong, token);
  co_return {ending == Ending::Answered ? told : nullptr, ending};
}

}  // namespace morva
