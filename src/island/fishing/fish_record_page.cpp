// The largest fish of each kind, and how many were caught.
#include "foundation/localized_text.h"
#include "island/fishing/fish.h"
#include "island/fishing/fish_view.h"
#include "ui/list/list_scroll.h"

namespace morva {
namespace {

class FishRecordPage : public Component {
 public:
  void onStart() override {
    // Wraps a column's text so that a kind never caught, with a maxSize of 0, shows the text for
    // none. The name goes through it too, so the list doesn't give away what is still to be found.
    const auto unless = [](std::string (*text)(const FishRecord&)) {
      return [text](const FishRecord& record) {
        return record.best.maxSize ? text(record) : getRString("fishing_menu_display_none"_text);
      };
    };
    _list->show(fishRecords(),
                {column(unless([](const FishRecord& record) { return record.kind->name; })),
                 column([this](const FishRecord& record) {
                   // choose() stores the id of an uncaught kind as well; the test of maxSize keeps
                   // such a row from being marked.
                   return record.best.maxSize && record.best.fishID == _chosen;
                 }),
                 column(unless(
                     [](const FishRecord& record) { return fishSizeText(record.best.maxSize); }))},
                bind(this, &FishRecordPage::choose));
    _comment(fishHint("record_select_empty"_text));
  }

  MEMBERS(FishRecordPage, Component, _list, _view, _comment)

 private:
  void choose(const FishRecord& record) {
    const bool isCaught = record.best.maxSize;
    _chosen = record.best.fishID;
    // An uncaught kind empties the view. It takes nullopt for that, since 0 is the number of a
    // model.
    _view->show(isCaught ? std::optional(record.kind->model) : std::nullopt);
    _comment(isCaught ? record.kind->name + "\n" +
                            getRString("fishing_menu_fish_num"_text, record.best.fishingNum)
                      : fishHint("record_select_empty"_text));
  }

  Ref<ListScroll> _list;
  Ref<FishView> _view;
  UIEvent<std::string> _comment;
  int32 _chosen = 0;
};

}  // namespace
}  // namespace morva
