// The account's characters: told, made, renamed and deleted.
#pragma once
#include <string>

#include "net/deed.h"
#include "net/packets/basic.h"

namespace morva {

/// Has the server tell them anew. They stand in AccountAvatars then.
Task<bool> RequestAvatarCatalogAsync(CancelToken token = {});

/// A world tells them unasked when their account comes in. False when it doesn't.
Task<bool> ToldAvatarCatalogAsync(double patience, CancelToken token = {});

/// The same for their jobs.
Task<bool> sendRequestJobCatalog(CancelToken token = {});

/// What a new character is to be like.
struct NewAvatar {
  std::string name;
  int32 hairType{}, hairColor{}, faceType{}, gender{};
  int16 bStr{}, bAgi{}, bVit{}, bInt{}, bDex{}, bLuk{};
  int32 equipnum{};
};
void SendCreateAvatarStart();
/// Enters the world at once.
Task<bool> CreateAvatarAsync(NewAvatar avatar, CancelToken token = {});

Task<bool> AvatarDeleteAsync(int32 avataruuid, CancelToken token = {});
/// Costs a ticket. AccountAvatars keeps the old name until they are told anew.
Settling<ResultPacket> SendAvatarNameChange(int32 uuid, std::string newName,
                                            CancelToken token = {});

}  // namespace morva
