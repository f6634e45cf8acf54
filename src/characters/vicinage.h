// Another player near this one: a figure that walks to where the server says it is.
#pragma once
#include <map>

#include "characters/familiar_orders.h"
#include "characters/transform_model.h"
#include "engine/draw/ray.h"
#include "net/packets/position.h"
#include "world/ground/thing_blocks.h"

namespace morva {

class NamePlate;

class Vicinage : public Object3D {
 public:
  using enum PacketUuidPosition::ConditionFlag;  // bits of m_Condition
  /// Bits of m_type: what it is to the player.
  enum Type : uint8 { MOB = 0, PT = 1, GUILD = 2, FRIEND = 4, BLACKLIST = 8 };
  /// A summoned monster's uuid has this bit.
  static constexpr int32 FAMILIAR_FLAG = 0x40000000;

  int32 uuid = 0;
  int32 m_Lv = 0;
  int32 m_HpPer = 100, m_MpPer = 100;  // of 255
  uint8 m_type = MOB;
  int16 statusID = 0;  // how it shows that it is online
  bool IsSummonedMonster() const { return uuid & FAMILIAR_FLAG; }
  int32 owner = 0;          // of a familiar: its player's uuid,
  int32 familiarIndex = 0;  // and its number among that player's, from 0
  bool isFamiliarOf(int32 player) const { return IsSummonedMonster() && owner == player; }

  void initialize() override;
  void Dispose() override;
  /// Its motions, its fading and its place. Once a frame, before Move().
  void update() override;
  /// It has faded and can be disposed of.
  bool isGone() const { return _fadesOut && getAlpha() < 1; }
  /// A familiar doesn't vanish at once.
  void fadeOut() { _fadesOut = true; }

  // What it looks like. Its figure changes with RebuildAvatar().
  Morva_Avatar& getAvatar() const { return *_avatar; }
  void load(int32 gender, int32 hairType, int32 hairColor, int32 weapon, int32 body, int32 hat,
            int32 decoration, int32 face);
  void setGender(int32 gender);
  /// The items that show.
  void changeFigureID(int32 weapon, int32 body, int32 hat, int32 decoration);
  void changeHair(int32 type, int32 color);
  bool bRebuildFlag = false;  // it has another figure than it shows
  void RebuildAvatar();

  // What it is seen as
  const Guise& guise() const { return _guise; }
  void SetMagicalModel(int32 number) { _guise.SetMagicalModel(number); }
  /// Of a familiar, which appears with an effect, unless a script shows it.
  void SetSummonModel(int32 number, bool hasEffect);
  void setFamiliarModelIndex(int32 index) { _guise.setFamiliarModelIndex(index); }
  /// It turns into something with an item, or with -1 back into itself.
  void SetRideModel(int32 item, int32 level);

  // Where it is
  Vector3 m_movePoint;  // where it walks to
  void SetMovePoint(float x, float z);
  bool isWalking() const { return m_movePoint.x != m_position.x || m_movePoint.z != m_position.z; }
  /// The server's next words may still tell the place that it has just left by a skill. Until they
  /// tell another, that one counts, however many steps the skill takes.
  void LockMovePoint(Vector3 place) {
    if (!_lockedPoint) _lockedPoint = place;
  }
  void UnlockMovePoint() { _lockedPoint.reset(); }
  void Move();
  /// At once, on the ground or on what stands there.
  void beAt(Vector2 place);
  /// A skill takes it there.
  void WarpToMovePosition(Vector3 place);

  // How it is
  int32 m_Condition = 0;
  void setStatus(int32 hp, int32 mp, int32 condition);
  bool isDown() const { return m_Condition & (Dead | Stan); }
  std::map<int32, int32> m_abnormalTime;  // by condition, milliseconds left
  void countAilments(int32 milliseconds);

  // What it does
  float m_AttackCount = 0;     // frames since an attack began; 0 is none
  int32 battleMotionTime = 0;  // milliseconds until it puts its weapon away
  int32 prevSkillID = 0;
  void setMtraAnime(int32 set, int32 action);
  /// Strikes a monster, maybe with a skill.
  void AttackAnimation(int32 monster, int32 skill = 0, bool hasEffect = true);
  /// Its weapon flashes from here to there.
  void DrawAttackEffect(Vector3 to);
  void SkillAnimation(int32 skill, int32 level, std::optional<Vector3> at = {});
  /// By its emotion id; below 0 it is none.
  void setEmotion(int32 emotion);
  /// Which it goes on with until told otherwise; 0 for none.
  void setLoopEmotion(int32 emotion);

  void SetVisible(bool visible);
  bool GetVisible() const { return m_visible; }
  void SetNameVisible(bool visible) { _nameVisible = visible; }
  bool GetNameVisible() const { return _nameVisible; }
  /// With its ID, if the player wants to see those.
  std::string getName() const override;
  /// Once a frame: what is over its head.
  void updatePlate(bool isShown, bool hasId = false);
  /// Whether it may be seen; without a view it is. Measures its distance, too.
  bool CheckDistLumo(const View* view);
  float playerDist = 0;  // squared
  /// Fades it in or out within 0.4 s, once it has a figure.
  Task<> SetAlphaAsync(bool in, CancelToken token);

  MEMBERS(Vicinage, Object3D)

 private:
  void attack();
  void walk(Vector3 way);
  void stepTo(Vector2 place);
  float speed() const;
  void stepAlpha(int32 milliseconds);

  Ref<Morva_Avatar> _avatar;
  std::optional<Vector3> _lockedPoint;
  int32 _loopEmotion = 0;
  ThingBlocks::Walker _climb;
  int32 _heldUp = 0;  // milliseconds that something has been in its way
  bool _nameVisible = true;
  Guise _guise;
  Ref<TransformModelObject> _transform;
  FamiliarMind _mind;
  std::shared_ptr<NamePlate> _plate;
  std::string _plateName, _plateText, _plateIdText;
  bool _plateId = false;
  int32 _appearsIn = 0;  // milliseconds that a new familiar waits
  bool _fadesOut = false;
};

}  // namespace morva
