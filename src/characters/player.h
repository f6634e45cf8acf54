// The player's own character, which every feature reaches: Player::Instance().
//
// What belongs together stands in a record of its own, and what is done with it in a source file of
// its own. Places are the game's own, times are milliseconds.
#pragma once
#include <deque>
#include <map>
#include <optional>

#include "characters/after_image.h"
#include "characters/guise.h"
#include "characters/phrase_skills.h"
#include "characters/transform_model.h"
#include "engine/base/callback_list.h"
#include "net/packets/familiar.h"
#include "net/packets/status.h"
#include "skills/types.h"
#include "world/area/auto_move.h"
#include "world/ground/thing_blocks.h"

namespace morva {

class Monster;
struct ItemPacket;
struct WalkRules;

class Player : public Object3D {
 public:
  /// The field's or the island's, whichever began last. None where there is neither.
  static Ref<Player> Instance();

  bool isLoginGame = false;  // the scene's set-up is done
  Morva_Avatar& getAvatar() const { return *_avatar; }

  // The scene's loop
  void initialize() override;
  /// All that the character does in a frame.
  void update() override;
  /// The application was paused: delays and ailments went on.
  void countAway(int32 milliseconds);

  // ---- How it is: player_status.cpp
  /// As it fights. Money and experience are read from the store alone.
  struct Status : AvatarStatus {
    using AvatarStatus::operator=;

   private:
    using AvatarStatus::bExperience, AvatarStatus::bMoney;
  };
  Status status;
  int16 bOriginalLevel = 0;  // 0 until the first status has come
  /// Tells the player of a new level.
  void setStatus(const AvatarStatus& now, int16 originalLevel);
  /// Below 1 the character dies.
  void setHP(int32 hp);
  void setMP(int32 mp) { status.bMP = std::min(mp, status.maxMP); }
  bool isAlive() const { return status.bHP > 0; }
  /// Light and music, as for a new level.
  void LevelUpEffectSE();
  /// Experience needed for the next level; -1 at the last one.
  int32 getNextExp() const;
  /// How many familiars it may have.
  int32 getSummonedMax() const { return (status.bJobs & ~4) == 34 ? 3 : 1; }
  std::map<int32, FamiliarInfoPacket> familiarInfoList;  // by their numbers, from 0
  std::map<int32, int32> m_abnormalTime;                 // by condition, what is left
  int32 m_Stornskin = 0, m_MaxStornskin = 0, m_nowShintoumekkyaku = 0;  // what barriers still bear
  std::map<int32, int32> skillLevelBoost;                               // by skill

  // ---- Where it goes: player_walk.cpp
  struct Walk {
    Vector2 way;                  // from where it is, x and z; none while it stands
    std::optional<Vector2> goal;  // it goes there by itself
    bool isScripted = false;      // and a script sent it
    float gmSpeed = 1;
    bool isFly = false;           // through walls
    std::vector<Vector2> passed;  // whoever looks for what lies on its way empties this
    Vector2 touchInput;           // the stick
    ThingBlocks::Walker climb;
    int32 knockTime = 0;      // since it began to run at a monster, to knock it
    bool isKnocking = false;  // and a skill has taken over
  } walk;
  /// From the pad, in each frame: right and up, as the camera sees it.
  void InputMove(float x, float y);
  void setMoveValue(float x, float y);
  /// It stands, whatever the finger on the pad does.
  void setMoveForcedStop();
  CallbackList<> onForcedStop;  // for the pad, which lets go of its finger
  bool IsMove() const { return walk.way != Vector2{}; }
  /// What items and skills add to its own speed and to that of its familiars, as a factor.
  static float speedBonus();
  /// To a place on the ground, as the server counts: in whole units.
  int32 squaredDistance(Vector3 place) const;
  /// As far as the ground lets it, towards x and z.
  void playerDivideMove(float x, float z);
  /// A skill takes it there, as far as no wall stands in between.
  void moveWarp(Vector3 place);
  /// Behind a monster, if there is room.
  void moveTwilightRaid(int32 monster);
  /// At once, onto the ground.
  void UpdatePositionWithHeight(float x, float z);
  void setScriptMove(float x, float z);
  void SkipScriptMove();
  void reSetScriptMove();
  /// To where one arrives in the area.
  void setNewMap();

  // ---- By itself: player_route.cpp
  AutoMoveManager& getAutoMoveManager() { return *_autoMove; }
  bool CheckCanAutoMove() const;
  /// To the point that was picked on the map, or to whom it names there.
  Task<> StartAutoMove(std::string name = "");
  /// To so far from somebody who stands there.
  void walkUpTo(Vector2 place, float distance, const std::string& name);
  /// After another player, also when they go on later, until a menu opens.
  Task<> follow(int32 uuid, std::string name);
  void useDash();

  // ---- What it wears: player_outfit.cpp
  using Slot = Morva_Avatar::Slot;
  std::array<int32, Morva_Avatar::kSlots> m_equipUUID{};  // 0 is none
  /// As the server described it when the character entered the world.
  void SetFigure();
  /// As the server's list of clothes says, unless that answers an earlier change than the last one.
  void getEquipList();
  /// The server has refused the last change.
  void wearWhatServerSays();
  /// Dresses an avatar in these items, as the character would look in them once it is composed
  /// anew.
  static void showOutfit(Morva_Avatar& avatar, const std::array<int32, Morva_Avatar::kSlots>& worn);
  /// Puts an item on, or with 0 takes one off, without telling the server. False when the slot
  /// stays as it was: nobody goes without clothes, hat and weapon.
  bool wear(Slot slot, int32 item);
  /// Tells the server what it wears.
  void changeEquip();
  /// Then it can't change its clothes, as the player reads.
  bool isBusyCasting() const;
  /// Puts an item on where it belongs, and tells the player, but not the server.
  bool putOn(int32 item);
  /// The same, and the server hears of it.
  bool EquipItem(int32 item);
  bool EquipItemWeaponAsIslandWeapon(int32 item);
  /// Takes off what is gone from the bag, and never leaves it without clothes, hat and weapon.
  /// False when all was right.
  bool CheckEquipmentAndFix();
  bool isEquipItem(int32 item) const;
  /// By the numbers that scripts have for slots; 0 is none.
  int32 getEquipItemID(int32 scriptSlot) const;
  std::string getEquipItemName(int32 slot) const;
  /// With all that makes it special, parted by "@".
  std::string getEquipItemNameDetail(int32 slot) const;
  bool isEquipShield() const;
  int32 getWeaponType() const;  // ItemDB::Type; 0 is none
  int32 getWeaponRange() const;
  /// How far its blows reach now, with what hampers and what lengthens them.
  int32 blowRange() const;
  uint8 relicGlassType = 0;  // as the player chose it; 0 is not yet
  /// For whom the relic glass is: 1 for those who fight, 2 for those who cast; 0 for adventurers.
  int32 getRelicGlassJobType() const;
  int32 missionsCleared = 0;  // main ones, by whoever keeps the quests
  /// The character may have a faith.
  bool IsUseFaith() const;

  // What it is seen as
  /// The log says what is news.
  void SetMagicalModel(int32 number, bool isNews = true);
  void setFamiliarModelIndex(int32 index) { _guise.setFamiliarModelIndex(index); }
  const Guise& guise() const { return _guise; }
  void setTransformModel(int32 item, int32 level) { _transform->setTransformModel(item, level); }
  TransformModelObject& getTransformModel() const { return *_transform; }
  bool isTransformMode() const { return _transform->isTransformMode(); }
  void setAlpha(int32 alpha) override;
  void SettingDrawShadow(bool shown);
  /// How the player wants to fight.
  void readOptions();
  /// With its ID, if the player wants to see those.
  std::string getName() const override;

  // ---- What it does for all to see: player_emotion.cpp
  struct EmotionUse {
    int32 shortcutID = -1;
    int32 targetType = -1, targetUUID = -1;  // -1 is what the player has chosen
    bool sends = true;
    bool checksSeal = false;
  };
  struct Emotion {
    int32 idleTime = 0, spinTime = 0;
    std::optional<EmotionUse> wish;  // once it is near enough
    std::vector<int32> usableOnRoutes;
  } emotion;
  void SetShortcutEmotion(EmotionUse use);
  /// By its emotion id. False when it is busy.
  bool setEmotion(int32 emotionID);
  /// In a staged fight it is a battle motion.
  void setScriptEmotion(int32 number);
  /// A script has it fight, or no longer. That ends with the script.
  void stageFight(bool begins);
  /// True while it is about to stand up; who sits begins to.
  bool DoFromSitDown();
  bool isSit() const { return _avatar->isSitDownMotionMiddle(); }

  // ---- How it fights: player_attack.cpp
  struct Wait {
    int32 left = 0, whole = 0;
    void start(int32 time) { left = whole = time; }
    void pass(int32 time) { left = std::max(left - time, 0); }
  };
  struct Hit {
    int32 monster = 0;
    double time = 0;  // seconds
  };
  struct Battle {
    int32 target = -1;  // the monster that it strikes again and again; -1 is none
    float count = 0;    // frames since a blow or a skill's motion began; 0 is none
    Wait delay;
    int32 nextDelay = 2000;  // that follows the blow
    int32 delayAfterSkill = 0;
    int32 answerWait = 0, lag = 0;  // for the server's word on a blow; how late the last one came
    int32 noticed = 0;              // the last monster whose server knows that it is coming
    bool isAutomatic = true;        // it strikes more than once
    bool showsErrors = true;
    bool strikesTwice = false;
    bool isStaged = false;  // a script has it fight
    std::deque<Hit> hits;   // that it has taken
  } battle;
  Wait itemDelay;
  /// Why items have to wait.
  enum ItemDelay : int32 { USE = 1, SUCCESS, FALSE_, EQUIP, CREATE, CROSSFIRE };
  void setItemDelay(int32 type);
  /// Uses a skill on what the player has chosen, as soon as it is near enough. Skill 1 is a blow.
  void setM_useSkill(int32 id, int32 level);
  /// The same, for who isn't the player: what phrases want stays. False when it can only fail.
  bool useSkill(int32 id, int32 level);
  AutomaticSkillUse phraseSkills;
  void cancelUseSkill();
  void cancelBattleAction();
  /// The server has told how the last blow went.
  void AttackTimeReset();
  /// A monster has struck the character.
  void Damaged(int32 monster);
  void changeAutoAttack();
  bool needStop() const;
  bool IsUseMoveAttack() const;
  bool isAttackMotion() const { return _avatar->m_animIndex > action::WALK; }
  void SetBattleStance() { setMtraAnime(_avatar->getWeaponType(), action::KEEP); }
  /// After a fight it puts its weapon away.
  void setNormalMotion();

  // ---- Its skills: player_cast.cpp
  struct Casting {
    int32 wanted = 0, wantedLevel = 0;  // and not yet begun; 0 is none
    int32 targetKind = 0;               // as requests name it
    Wait time, delay;
    std::optional<Skill> skill;  // that it casts now
    int32 level = 0, target = -1;
    int32 last = 0;             // the skill before
    int32 greatMagicDelay = 0;  // of great magic that another cast has prepared
  } cast;
  bool IsCasting() const { return cast.time.left > 0; }
  void ResetSkillDelay() { cast.delay = {}; }
  void ResetSkillCast();
  void SkillCastAnimation_Recalculation();
  /// Its weapon flashes from here to there.
  void AttackEffect(Vector3 to, int32 lag = 0);
  void HitSE();
  bool IgniteMotion();
  int32 m_debugBackStabType = -1;      // from which side a game master always strikes, of 0 to 3
  int32 m_soulConnectTargetUUID = -1;  // who bears the light of the soul's connection
  bool SetSoulConnectAuraToTarget(int32 target, int32 delay);
  int32 m_ExceedActiveCount = 0;
  int32 m_lastUseGreateMagicSkillID = 0;  // that hit a monster
  void SetExceedEffect(bool shown);
  void ExecuteSkillMotion(int32 action);

  // ---- Its motions
  /// Another set, -1 to keep it, and an action of it. The dead don't move.
  void setMtraAnime(int32 set, int32 action);
  AfterImage after;

  MEMBERS(Player, Object3D)

 protected:
  void onCreate() override;
  void onStart() override;

 private:
  void tellOthers();
  void draw();
  void die();
  void countAilments(int32 milliseconds);

  void Move();
  /// It stands, and doesn't want to go anywhere.
  void halt();
  WalkRules walkRules();
  /// A skill takes it there at once. False, and it stays, when something stands in the way.
  bool landAt(Vector2 goal);
  bool approach();
  void countKnock(Vector2 way);
  void stand();
  void idle();
  void go();
  static AutoMoveManager::World routeWorld();
  void UpdateAutoMove();

  void showOutfit() { showOutfit(*_avatar, m_equipUUID); }
  void awaitClothes();

  bool CheckEmotionUseSkill(const EmotionUse& use, const EmotionUseSkillSettings& skill);
  void ExecuteEmotionUseSkill(const EmotionUseSkillSettings& skill, int32 target);
  void SpinEmotionUpdate();
  void LoadCanUseEmotionID();

  void Attack();
  void recover();
  void stepMotion(int32 milliseconds);
  void strikeTarget();
  void AttackAnimation(const Monster& foe);
  /// Until the next blow. A deed that strikes nobody costs no more than what paralysis adds.
  int32 blowDelay(bool strikes = true) const;
  void approachFoe(const Monster& foe, int32 uuid, bool onlyLoose);
  void tellPlace() const;
  bool mayGoOn();
  void say(const char* key) const;

  void useWanted();
  void dropWanted();
  void startCast(const Skill& skill, int32 target);
  void showCast(int32 time);
  void endCast();
  void sendUse(const Skill& skill);
  int32 backStab(int32 monster);

  Ref<Morva_Avatar> _avatar;
  Guise _guise;
  Ref<TransformModelObject> _transform;
  std::shared_ptr<AutoMoveManager> _autoMove;

  struct Clothes {
    std::array<int32, Morva_Avatar::kSlots> worn;
    double until;  // of the clock's frames
  };
  std::optional<Clothes> _askedFor;  // until the server has agreed to them
};

}  // namespace morva
