// The menu of the relic glass: the glass on one side, on the other pages with what can be done to
// crystals and to the glass.
#pragma once
#include "features/relic/glass_status.h"
#include "features/relic/glass_view.h"
#include "features/relic/glass_work.h"
#include "ui/ui_hierarchy_menu.h"
#include "ui/widgets/button_expansion.h"

namespace morva {

class RelicGlassMenu : public UIHierarchyMenu {
 public:
  /// In the order of their pages.
  enum Page : int32 { OPEN, EQUIP, REMOVE, EXPANSION, CONVERSION, NEW_COLOR, NEW_TYPE, RE_SEAL };

  Task<bool> InitializeAsync() override;

  // For its buttons
  void goBack();
  void turn(int32 way);
  void help();
  void expand();
  void changeJob();

  void onStep() override;

  MEMBERS(RelicGlassMenu, UIHierarchyMenu, _glass, _frames, _work, _status, _list, _tools,
          _pagePictures, _pageTitle, _points, _isListShown, _isStatusShown, _isExpansionShown,
          _expansionText, _expansionCost, _expand, _preview, _job, _jobPicture, goBack, turn, help,
          expand, changeJob)

 private:
  struct PageKind;
  struct ToolKind;
  static const PageKind kPages[];
  static const ToolKind kTools[];

  // What there is
  Page page() const { return _pages.at(kShownPage); }
  std::vector<std::string> rows() const;
  /// None where no row is chosen, or one that is no crystal yet.
  std::optional<RelicCrystalPacket> chosen() const;
  const std::vector<int32>& tools() const;

  // What may be done
  bool hasHand() const { return _board->hand().has_value(); }
  bool mayOperate() const;
  bool mayPlaceByItself() const;
  bool mayConvert() const;
  bool mayStore() const;
  bool mayExpand() const;

  /// One thing at a time: meanwhile glass and list rest.
  Task<> attempt(std::function<Task<>()> work);
  void endWork();
  Task<> operate();
  void pickUp();
  Task<> look();
  Task<> convert(RelicCrystalPacket crystal);
  Task<> put();
  Task<> placeByItself();
  Task<> store();
  Task<> open(GlassCell cell);
  void letGo();
  void step(GlassCell way);
  void turnHand(int32 quarters);

  void readLists();
  void refresh();
  void showHand();
  void showRows();
  void choose(int32 row);

  static constexpr size_t kShownPage = 2;  // of those in sight

  Ref<GlassView> _glass;
  Ref<GlassWork> _work;
  Ref<GlassStatus> _status;
  Ref<ListScroll> _list, _tools;
  std::vector<Ref<RawPicture>> _frames, _pagePictures;
  Ref<CellsPicture> _preview;
  Ref<ButtonExpansion> _expand, _job;
  Ref<RawPicture> _jobPicture;
  UIEvent<std::string> _pageTitle, _points, _expansionText, _expansionCost;
  UIEvent<bool> _isListShown, _isStatusShown, _isExpansionShown;

  std::shared_ptr<GlassBoard> _board;
  std::vector<Page> _pages;  // as they stand in the bar
  std::vector<ItemRef> _sealed;
  std::vector<RelicCrystalItemPacket> _stacks;
  int32 _row = -1;
  int32 _shownJob = 0;
  bool _isBusy = false;
};

}  // namespace morva
