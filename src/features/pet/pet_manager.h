// The pets that go with the player into the field: who there are, which one is at the player's
// side, and how they shall fight.
#pragma once
#include "engine/base/callback_list.h"
#include "engine/object/singleton.h"
#include "engine/task/task.h"
#include "features/pet/pet_order.h"
#include "net/packets/pet_fight.h"

namespace morva {

struct PetIsSentHome;

/// How the pets shall fight, and what the player reads of it.
struct PetAction {
  const char *name, *first, *second = nullptr;
};
const PetAction& actionOf(const PetInstructData& orders);

class PetManager : public Singleton<PetManager> {
 public:
  /// In the order that the player sees.
  const PetList& pets();
  Ref<PetMonster> find(int32 uuid) const;
  /// At the player's side; none while it is on its way home.
  Ref<PetMonster> accompanying() const { return _isLeaving ? nullptr : _out; }

  // Each does nothing while the last one of its kind goes on
  void requestAccompany(int32 uuid);
  /// An oath that binds the player keeps the pet, too, unless it has to go.
  void requestPetReturn(bool isForced = false);
  /// The last wish is neither refused nor carried out yet.
  bool isBusy() const;

  // Shortcuts
  void requestSummon();  // or sends home
  void requestNextSummon();
  void requestInstruct();  // the next way to fight

  /// As the player wants it. The server is told as soon as it has answered the last change.
  const PetInstructData& orders() const { return _wanted; }
  void instruct(const PetInstructData& orders);

  /// Follows what the server has said, and moves the pet. Once a frame.
  void update();

  MEMBERS(PetManager, Singleton<PetManager>)

 protected:
  void onCreate() override;

 private:
  Task<> call(int32 uuid);
  Task<> sendHome();
  Task<> tellOrders();
  void obey(const PetInstructData& orders);
  void countTimeOut(int32 milliseconds);
  void moveOut();

  void take(const PetInstructStatusPacket& all);
  void take(const PetMorvaStatusPacket& summoned);
  void take(const PetIsSentHome&);
  void take(const PetAttackPacketRes& blow);
  void take(const PetDamagePacketRes& damage);
  void take(const PetHealPacketRes& healed);
  void take(const PetHpMpChangePacketRes& changes);
  void take(const ExpChangePetPacket& gain);
  void take(const PetDropItemPacketRes2& found);

  PetList _pets;
  Ref<PetMonster> _out;
  PetInstructData _orders, _wanted;  // that the server knows, and that the player wants
  bool _isCalling = false, _isSendingHome = false, _isInstructing = false;  // until it answers
  bool _tellsAction = false;  // it was chosen where it doesn't show
  bool _isLeaving = false;    // and fades
  int32 _timeOut = 0;         // milliseconds that pets have been out, one after the other
};

}  // namespace morva
