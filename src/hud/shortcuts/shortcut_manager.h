// The shortcut bar's layout of the character that is playing, and the item that it uses by itself.
#pragma once
#include "engine/base/callback_list.h"
#include "engine/object/singleton.h"
#include "engine/task/task.h"
#include "hud/shortcuts/shortcut_data.h"

namespace morva {

/// Changes are kept by the server once `SaveShortCut` is called. What it doesn't take, because the
/// link ends, it hears after the next log-in.
class ShortCutManager : public Singleton<ShortCutManager> {
 public:
  static constexpr int32 USUALLY_COLUMN_MAX = ShortCutSaveData::USUALLY_COLUMN_MAX,
                         EXPANSION_COLUMN_MAX = ShortCutSaveData::EXPANSION_COLUMN_MAX,
                         EXPANSION_ROW_MAX = 2;

  // How much shows. Past the last value comes the first one, and the other way round.
  int32 UsuallyShortCutPage() const { return _page; }  // 1 to 5
  void SetUsuallyShortCutPage(int32 page);
  int32 UsuallyShortCutLine() const { return _layout.UsuallyLine; }  // 1 to 5; 0 until it is set
  void SetUsuallyShortCutLine(int32 columns);
  int32 ExpansionShortCutLine() const { return _layout.ExpansionLine; }  // 0 to 2
  void SetExpansionShortCutLine(int32 pairs);

  CallbackList<> OnChangedUsuallyShortCutPageAction, OnChangedUsuallyShortCutLineAction,
      OnChangedExpansionShortCutLineAction;

  // The slots
  const ShortCutSaveDataUnit& GetShortCutUsuallyData(int32 page, int32 index) const;
  const ShortCutSaveDataUnit& GetShortCutExpansionData(int32 index) const;
  /// What the character uses by itself when it is weak. Its id is the item's.
  const ShortCutSaveDataUnit& GetShortCutAutoItemData() const { return _autoItem; }

  /// The same by their places in the bar: the shown page, then the pairs, then the automatic one.
  enum Places : int32 { FIRST_OF_PAIRS = 15, AUTOMATIC = 19, PLACES = 20 };
  const ShortCutSaveDataUnit& at(int32 place) const;
  void put(int32 place, const ShortCutSaveDataUnit& unit);

  void SaveShortCutUsually(int32 page, int32 index, const ShortCutSaveDataUnit& unit);
  void SaveShortCutExpansion(int32 index, const ShortCutSaveDataUnit& unit);
  void SaveShortCutAutoItem(const ShortCutSaveDataUnit& unit);
  /// The slots have changed.
  CallbackList<> OnUpdateShortCutAction;

  // The server's copy
  /// Without one the bar begins with a blow, a potion and an emotion.
  Task<void> LoadShortCutAsync(CancelToken token);
  /// False, and the slots stay, when the server has none.
  Task<bool> LoadServerShortCutDataAsync(CancelToken token);
  Task<void> LoadServerAutoItemDataAsync(CancelToken token);
  /// What this scene hasn't loaded, or couldn't. Else it is not known what the server has, and
  /// changes are not kept.
  Task<void> loadWhatIsMissing(CancelToken token);
  void SaveShortCut();
  /// The same while the menu stays open.
  void saveArranged();
  /// It replaces what the player has changed since.
  Task<bool> readServersAnew(CancelToken token);
  /// While a menu is open that saves them as it closes, which the scene's end may forestall.
  bool isBeingArranged = false;

  void onDestroy() override;

  MEMBERS(ShortCutManager, Singleton)

 private:
  void keep();

  ShortCutSaveData _layout;
  ShortCutSaveDataUnit _autoItem;
  // Else the server's is not to be replaced
  bool _hasLayout = false;    // received
  bool _hasAutoItem = false;  // received or chosen here
  int32 _page = 1;
};

}  // namespace morva
