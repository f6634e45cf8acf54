// Everybody near the player whom the server reports: other players and their familiars, and who of
// them is shown when they are many.
#pragma once
#include <functional>
#include <map>
#include <vector>

#include "characters/delayed_effects.h"
#include "characters/vicinage.h"
#include "engine/base/callback_list.h"
#include "engine/object/singleton.h"
#include "foundation/uuid_table.h"
#include "net/packets/figure.h"

namespace morva {

class VicinageManager : public Singleton<VicinageManager> {
 public:
  // The scene's loop
  /// As new, with what the player has chosen in the options.
  void initialize();
  void update();
  /// Their ailments wear off while the application is paused, too.
  void countAway(int32 milliseconds);

  // Who is near
  using Characters = UuidTable<Ref<Vicinage>>;
  const Characters& getVicinageArray() const { return _characters; }
  /// Told once for all who have come together, or look different now.
  CallbackList<> OnSomebodyCame;
  /// None when it isn't near.
  Ref<Vicinage> getVicinage(int32 uuid) const;

  /// Whom maps show: neither familiars nor whom the player doesn't want to see. Side by side, as
  /// the last update left them, for who looks at all in each frame.
  struct OnMap {
    std::vector<Vector2> places;  // on the ground
    std::vector<uint8> types;     // Vicinage::Type
    void clear() { places.clear(), types.clear(); }
  };
  const OnMap& onMap() const { return _onMap; }

  // What the server tells of them
  /// Of somebody new, the figure says whether it is a familiar, and whose. An emotion is shown
  /// once; -1 is none.
  void setVicinageData(const PersonaFigure& figure, const PacketUuidPosition& seen, int16 emotion);
  /// A player goes at once, a familiar fades.
  void removeVicinage(int32 uuid);
  /// All go at once.
  void ClearList();

  /// Party, guild, friends or blocked players have changed.
  void updateRelations();

  // Whose characters they are: the server tells it when asked
  void sendGetVicinageCustomerUuidPacket(int32 avatar) const;
  int32 getVicinageCustomerUuid(int32 avatar) const;  // 0 is unknown
  std::string getVicinageCustomerUuidString(int32 avatar) const;

  /// Of everybody's skills, the player's own too.
  DelayedEffects delayedEffects;

  // Familiars
  int32 GetSummonedMonsterNum(int32 owner) const;
  bool CheckIfUUIDHasSummonedMonster(int32 owner) const { return GetSummonedMonsterNum(owner) > 0; }
  bool CheckIsPlayersSummonedMonster(int32 uuid) const;
  /// By its number among its owner's, from 0.
  Ref<Vicinage> GetSelectedUUIDSummonedMonster(int32 owner, int32 index) const;
  /// Next to the player.
  Ref<Vicinage> GetNearSummonedMonster(int32 owner) const;

  /// The next one to be chosen as a target, of those in sight: nearest to a place, but farther than
  /// `beyond`; -1 is any.
  Ref<Vicinage> getNearestVicinageMinDistance(Vector3 place, float beyond) const;

  // How many are shown. Members of the party, game masters and familiars always are.
  enum DrawType : int32 { TYPE_ALL = 0, TYPE_CHARA = 1, TYPE_NAME = 2 };  // what else is seen
  /// Somebody whom the player has blocked, and doesn't want to see.
  static bool isHiddenByBlock(const Vicinage& who);
  static constexpr int32 DRAW_MAX = 1000;  // without limit: more are never near
  /// As the player has chosen.
  void readOptions();
  void SetDrawPlayerSetting(int32 step);
  /// Else the number follows the frame rate.
  void SetDrawFlag(bool isFixed);
  int32 GetDrawMax() const { return _shownMost; }
  int32 drawCharaType = TYPE_ALL;
  bool drawPartyOnly = true;  // false: nobody but the party
  void changeDrawPartyOnly();
  /// How far monsters are seen, in units. Follows the frame rate.
  int32 drawMonsterDistance = 80;

  MEMBERS(VicinageManager, Singleton<VicinageManager>)

 protected:
  void onCreate() override;

 private:
  Vicinage& add(const PersonaFigure& figure, const PacketUuidPosition& seen);
  bool isAlwaysShown(const Vicinage& who) const;
  void choose();
  void followFrameRate();

  Characters _characters;
  OnMap _onMap;
  std::map<int32, int32> _accounts;    // by avatar
  std::vector<Vicinage*> _candidates;  // of one frame
  int32 _chosenMost = DRAW_MAX, _shownMost = DRAW_MAX;
  bool _isFixed = false;
  int32 _sinceRate = 1000;
};

/// None when it isn't near, or nobody can be.
Ref<Vicinage> neighbourOf(int32 uuid);

}  // namespace morva
