// The player's own character, which every feature reaches: Player::Instance().
//
// What belongs together stands in a record of its own, and what is done with it in a source file of
// its own: status in player_status.cpp, walk in player_walk.cpp, outfit in player_outfit.cpp.
// Places are the game's own, times are milliseconds.
#pragma once
#include <map>
#include <optional>

#include "characters/avatar.h"
#include "engine/base/callback_list.h"
#include "net/packets/status.h"
#include "world/area/auto_move.h"

namespace morva {

class Player : public Object3D {
 public:
  /// The field's or the island's, whichever began last. None where there is neither.
  static Ref<Player> Instance();

  int32 avatarUUID = 0;
  bool isGameMaster = false;
  bool isLoginGame = false;  // the scene's set-up is done
  Morva_Avatar& getAvatar() const { return *_avatar; }

  // The scene's loop
  void initialize() override;
  /// All that the character does in a frame.
  void update() override;

  // ---- How it is: player_status.cpp
  /// As the server said it last. Until then it has some HP, so that it is alive.
  AvatarStatus status;
  int16 bOriginalLevel = 0;  // 0 until the first status has come
  /// Tells the player of a new level.
  void setStatus(const AvatarStatus& now, int16 originalLevel);
  /// Below 1 the character dies.
  void setHP(int32 hp);
  void setMP(int32 mp) { status.bMP = std::min(mp, status.maxMP); }
  bool isAlive() const { return status.bHP > 0; }
  CallbackList<> OnChangeHp;
  CallbackList<> OnDeath;
  /// Experience needed for the next level; -1 at the last one.
  int32 getNextExp() const;
  int32 getbMoneySpace() const { return status.bMoney ^ 0x7FFFFFFF; }
  /// How many familiars it may have.
  int32 getSummonedMax() const;
  std::map<int32, int32> m_abnormalTime;  // by condition, what is left

  // ---- Where it goes: player_walk.cpp
  struct Walk {
    Vector2 way;                  // from where it is, x and z; none while it stands
    std::optional<Vector2> goal;  // it goes there by itself
    bool isScripted = false;      // and a script sent it
    float gmSpeed = 1;
    bool isFly = false;           // through walls
    std::vector<Vector2> passed;  // whoever looks for what lies on its way empties this
    Vector2 touchInput;           // the stick
    Vector2 selectTouch;          // where a finger chose something, in pixels
  } walk;
  /// From the pad, in each frame: right and up, as the camera sees it.
  void InputMove(float x, float y);
  void setMoveValue(float x, float y);
  /// It stands, whatever the finger on the pad does.
  void setMoveForcedStop();
  bool IsMove() const { return walk.way != Vector2{}; }
  /// As far as the ground lets it, towards x and z.
  void playerDivideMove(float x, float z);
  /// A skill takes it there, as far as no wall stands in between.
  void moveWarp(Vector3 place);
  /// At once, onto the ground.
  void UpdatePositionWithHeight(float x, float z);
  void setScriptMove(float x, float z);
  void SkipScriptMove();
  void reSetScriptMove();
  /// To where one arrives in the area.
  void setNewMap();
  CallbackList<> onForcedStop;  // for the pad, which lets go of its finger

  // ---- By itself: player_route.cpp
  AutoMoveManager& getAutoMoveManager() { return *_autoMove; }
  bool CheckCanAutoMove() const;
  /// To the point that was picked on the map.
  Task<> StartAutoMove();

  // ---- What it looks like: player_outfit.cpp
  /// As the server described it when the character entered the world.
  void SetFigure();
  void SetVisibleAvatar(bool visible) { _avatar->SetVisibility(visible); }
  void setAlpha(int32 alpha) override;
  void SettingDrawShadow(bool shown);

  // ---- Its motions
  /// Another set, -1 to keep it, and an action of it. The dead don't move.
  void setMtraAnime(int32 set, int32 action);

  MEMBERS(Player, Object3D)

 protected:
  void onCreate() override;

 private:
  void die();
  void countAilments();
  void Move();
  void approach();
  void stand();
  void go();
  static AutoMoveManager::World routeWorld();
  void UpdateAutoMove();

  Ref<Morva_Avatar> _avatar;
  std::shared_ptr<AutoMoveManager> _autoMove;
};

}  // namespace morva
