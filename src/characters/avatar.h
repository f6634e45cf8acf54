// A character's figure: what it wears, and the motion it is in.
#pragma once
#include <array>

#include "characters/motions.h"
#include "engine/base/callback_list.h"
#include "gfx/avatar/behaviour.h"
#include "world/object3d.h"

namespace morva {
struct ItemDB;

class Morva_Avatar : public Morva3DModel, public AvatarLook {
 public:
  Morva_Avatar();

  /// Shows the character, once it is complete for the first time.
  Ref<AvatarBehaviour> avatarModel;
  bool m_isPlayerAvatar = false;

  // What it wears. The figure changes with load() and Rebuild(); it keeps its old one until the new
  // one is complete.
  enum Slot {
    ARMOR,
    HAT,
    WEAPON,
    ISLAND_DECORATION,
    DECORATION,
    SPECIAL,
    ISLAND_BODY,
    ISLAND_HAT,
    ISLAND_WEAPON,
    kSlots
  };
  void load(int32 gender, int32 hairType, int32 hairColor, int32 weapon, int32 armor, int32 hat,
            int32 decoration, int32 face);
  void Rebuild();
  Morva_Avatar& Clone() const;
  /// Another one that wears what this one shows now, and holds the poses that it is given.
  Morva_Avatar& copyShown() const;
  void takePose(const Morva_Avatar& other);

  /// A style, from 1 on, or a figure's number, above 100.
  void setHairType(int32 type) { m_hairMbac = hairFigure(type); }
  int32 hairFigure(int32 type) const;
  void setWeaponID(int32 item);
  void setArmorID(int32 item);
  void setHatID(int32 item);
  void setDecorationID(int32 item);
  void setSpecialID(int32 item);
  /// Tries an item on, wherever it belongs.
  void ChangeAvatarEquip(int32 item);
  int32 getEquipID(int32 slot) const;
  MTRA getWeaponType() const { return _weaponType; }

  void SetVisibility(bool visible);
  /// It is drawn on a texture that shows over something else.
  void SetRenderTextureMode(bool on);
  /// Else it shows only in motions that need it.
  bool m_weaponVisible = false;
  void DecideVisibleWeapon();

  // Its motion. A frame of an action lasts 15 units of time.
  int32 m_animIndex = 0;
  float m_animeTime = 0;
  /// Another set, -1 to keep it, and an action of it. The time goes on.
  void setMtraAnim(int32 set, int32 action);
  /// Takes the motion to the present moment. Whoever owns it calls this once a frame.
  void AnimUpdate();
  void addHiSpeedAnimTime();

  /// In frames; -1 for an action that the set lacks.
  int32 getMotionTime(int32 action) const;
  int32 getMotionTime() const { return getMotionTime(m_animIndex); }
  bool isEndMotion() const;
  bool IsWeaponMtra() const { return m_mtra >= SWORD && m_mtra <= THROW; }
  bool IsEmotionMtra() const { return motionManager().CheckIsEmotionFile(m_mtra); }
  bool isAttackMotion() const;
  bool isSitDownMotionBegin() const { return isEmotionAction({0, 14, 17}); }
  bool isSitDownMotionMiddle() const { return isEmotionAction({1, 15, 18}); }
  bool isSitDownMotionEnd() const { return isEmotionAction({2, 16, 19}); }
  bool isAutoEmotion() const { return isEmotionAction({20, 21}); }
  /// Which of the three motions; 0 is none.
  int32 isFishingEmotion() const;

  // Its emotion. That of the player's own avatar is told to the server.
  /// Asks an emotion that runs already for its next stage, and gives false.
  bool SetEmotionWithShortcutID(int32 shortcutID, bool sends = true);
  /// From the stage on that the id names; a motion that belongs to none plays once.
  bool setEmotionWithEmotionID(int32 emotionID);
  /// As the server tells it of another player.
  void SetVicinageEmotionData(int32 emotionID);
  /// False when it was the last stage.
  bool SetNextEmotion(bool sends);
  void EndEmotion();
  /// The next stage follows when this one ends, even if it repeats.
  void SetForceNextAnim();
  CallbackList<> EndEmotionAction;  // of the player's own
  bool hasEmotion() const { return bool(_emotion.data); }
  /// The stage that runs; none without an emotion.
  const EmotionSet* GetCurrentEmotionSet() const;
  int32 GetCurrentEmotionID() const;
  int32 GetCurrentShortucutEmotionID() const;
  bool CheckIsUseEmotionWhileWalking() const;
  bool CheckIsCanMoveWhileEmotion() const;
  /// The effect of the emotion that has just begun, to be shown once; -1 is none.
  int32 GetDrawEmotionEffect() { return std::exchange(_emotionEffect, -1); }

  MEMBERS(Morva_Avatar, Morva3DModel)

 private:
  Task<> compose();
  void setUp(std::shared_ptr<const AvatarParts> parts);
  void wearHat(int32 item, const ItemDB& look, int32& model, int32& texture, uint32& mode) const;
  void checkHiddenHair();
  void changeHead(int32 item);
  bool isEmotionAction(std::initializer_list<int32> actions) const;
  void standStill();
  void showMotion();

  struct CurrentEmotion {
    std::shared_ptr<const EmotionData> data;
    int32 stage = 0;
    bool isScripted = false;  // begun by its id
  };
  void playStage();
  void endStage();
  void leaveEmotion();
  void hurryStage();

  std::array<int32, kSlots> _equipped{};
  MTRA _weaponType = SWORD;
  bool _visible = true, _forRenderTexture = false;
  std::shared_ptr<const AvatarParts> _parts;  // of the figure that it shows
  int32 _shownSet = -1;                       // whose motions the model has
  int32 _composition = 0;                     // counts them: only the latest is shown
  CurrentEmotion _emotion;
  bool _wantsNextStage = false;
  int32 _emotionEffect = -1;
};

}  // namespace morva
