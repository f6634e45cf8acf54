// Who has which mascots with them, and which of those show.
#pragma once
#include <set>

#include "engine/base/callback_list.h"
#include "engine/object/singleton.h"
#include "features/mascot/mascot_speech.h"
#include "net/packets/mascot.h"

namespace morva {

class Vicinage;

class MascotManager : public Singleton<MascotManager> {
 public:
  using Equipment = MascotInformationEquipPacket;
  /// By place; none where there is no mascot.
  using Mascots = std::array<Ref<Mascot>, MascotPlace::kPlaces>;

  /// Of the player, who sees them at once. The server is told by whoever changes them.
  const Mascots& own() const { return _own; }
  /// As the server knows them.
  void bring();
  void equip(const Equipment& wish);
  /// At once to their places around the player, who has come from elsewhere.
  void ResetEquipMascot();
  /// Of another player; empty when nobody is near whose mascots are known.
  Mascots of(int32 uuid) const;

  /// Once a frame: they follow their owners.
  void update();

  MascotSpeech speech;

  MEMBERS(MascotManager, Singleton<MascotManager>)

 protected:
  void onCreate() override;
  void onDestroy() override { speech.end(); }

 private:
  void put(Mascots& mascots, const Equipment& equipment);
  void updateOthers(int32 ofParty, int32 ofOthers, bool isFighting);

  Mascots _own;
  std::map<int32, Mascots> _others;
  std::map<int32, Ref<Vicinage>> _asked;  // of whom the server has been asked since they came
  std::set<int32> _noDisplayAreas;
};

}  // namespace morva
