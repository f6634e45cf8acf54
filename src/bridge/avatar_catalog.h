// The account's characters in this world, and how one of them enters it.
#pragma once
#include <map>
#include <string>
#include <vector>

#include "engine/object/kept.h"
#include "engine/task/task.h"

namespace morva {
class Morva_Avatar;
class Vicinage;
}  // namespace morva

namespace morva::NativeConnection {

int32 GetAvatarSlotmax();  // how many there may be
int32 GetAvatarCount();

struct AvatarCatalog {
  Ref<Vicinage> avatar;  // belongs to whoever asked
  int16 job = -1;        // for the job catalogue to tell
};
/// New figures of all of them, in the player's own order.
std::vector<AvatarCatalog> getAvatarCatalogFormNative();

/// Has the server tell them anew, and waits for it.
Task<> RequestAvatarCatalogAsync();
/// Customer::renameResult is -1 until the answer comes; 0 is done.
void SendAvatarNameChange(const std::string& newName, int32 uuid);

void sendRequestJobCatalog();
/// By uuid. Empty until the answer comes.
std::map<int32, int16> getJobCatalogFromNative();

/// The connection's state tells how it goes.
void CharacterSelectRequest(int32 uuid);

/// Makes a figure look like the player's own character.
void LoadLoginAvatarInfo(Morva_Avatar& avatar);

}  // namespace morva::NativeConnection
