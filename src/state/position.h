// Who is near the player, as the server tells it.
#pragma once
#include <memory>

#include "foundation/uuid_table.h"
#include "net/packets/figure.h"
#include "net/packets/position.h"
#include "state/transform.h"

namespace morva {

struct MascotInformationEquipPacket;

struct Neighbour {
  enum FIGURE : uint8 { NONE, SET, CHANGED };  // unknown, told, shown

  PersonaFigure figure;
  PacketUuidPosition position;
  int16 emotion = -1;  // to be shown once; -1 is none
  FIGURE figurestate = NONE;
  Disguise disguise;
  std::shared_ptr<MascotInformationEquipPacket> newMascots;  // none once they show
  int32 silence = 0;  // milliseconds since the server last spoke of it
  bool isLost = false;
  bool hasJustCome = true;  // until the field knows

  /// The field has only just made its character.
  void showAgain() {
    if (figurestate == CHANGED) figurestate = SET;
    disguise.showAgain();
  }
};

class Neighbours {
 public:
  static constexpr int32 VICINAGE_LOST_TIME = 8000, VICINAGE_DESTRUCTION_TIME = 12000;

  /// Who is lost may come back, and isn't counted among those present.
  UuidTable<Neighbour> all;

  /// Null for who isn't present.
  Neighbour* find(int32 uuid);
  /// True when the server has to be asked what it looks like.
  bool SetPosition(const PacketUuidPosition& position);
  void SetVicinageFigure(const PersonaFigure& figure);
  void SetEmotion(const PlayerOtherEmotionPacketRes& emotion);
  /// It said goodbye.
  void leave(int32 uuid);
  /// The player has left them all.
  void loseAll();
  void AdvanceTime(int32 milliseconds);

  void atLogin() { all.clear(); }
};

}  // namespace morva
