// Status points that are spent on special statuses.
#include "features/status/point_spending.h"
#include "foundation/localized_text.h"
#include "net/requests/zuridodur.h"
#include "state/status.h"
#include "state/zuridodur.h"
#include "ui/awaited.h"
#include "ui/list/list_scroll.h"
#include "ui/windows/ask.h"

namespace morva {
namespace {

/// By ExtraStatus::eExtra, from 1 on.
constexpr std::pair<const char*, const char*> kExtras[] = {
    {"zuridodur_sp_STATUS_EXP"_text, "zuridodur_sp_info2"_text},
    {"zuridodur_sp_STATUS_IGC"_text, "zuridodur_sp_info3"_text},
    {"zuridodur_sp_STATUS_IGT"_text, "zuridodur_sp_info4"_text},
    {"zuridodur_sp_STATUS_RLB"_text, "zuridodur_sp_info5"_text},
    {"zuridodur_sp_STATUS_GLB"_text, "zuridodur_sp_info6"_text},
    {"zuridodur_sp_STATUS_BLB"_text, "zuridodur_sp_info7"_text},
};

// Choices gather in _spending, and show() publishes them; nothing goes to the server before
// confirm().
class ExtraStatusView : public SpendingView {
 public:
  Task<> confirm() {
    if (!co_await isSure(PI_ExtraStatusAllocation, "extra_status_up_confirm_message",
                         "extra_status_up_confirm_title"))
      co_return;
    ExtraStatus totals;
    // The index also counts rows that are passed over, so it stays the row's place in kExtras plus
    // one. With points chosen in the third row alone, one entry with index 3 is sent. It carries
    // then() plus the chosen points, a total and not the increase.
    for (int16 index = 1; const auto& row : _spending.rows()) {
      if (row.chosen > 0) totals.exstatus.push_back({index, int16(row.then() + row.chosen)});
      ++index;
    }
    co_await settle(awaited(RequestExtraAllocation(totals, whileAlive()), object(),
                            "zuridodur_specialstatus"_text));
  }

  MEMBERS(ExtraStatusView, SpendingView, _list, _left, _isChosen, confirm)

 protected:
  void onCreate() override {
    follow({CHANGE_FLAG::ZURIDODUR, CHANGE_FLAG::STATUS}, [this] { refresh(); });
  }

 private:
  void refresh() override {
    constexpr int32 kLimit = 100;
    const auto& extra = customer().part<Zuridodur>().extra;
    std::vector<PointSpending::Row> rows;
    // rows.size() is the number of rows built so far, so the first row reads extra[1] and the
    // sixth extra[6]. A new entry in kExtras must therefore keep the order of the statuses.
    for (const auto& [name, info] : kExtras)
      rows.push_back({name, info, extra[rows.size() + 1], kLimit});
    _spending.update(std::move(rows), freeStatusPoints(customer().part<PlayerStatus>().status));
    show();
  }

  void show() {
    _left(_spending.left());
    _isChosen(_spending.total() > 0);
    // A changed row calls show() again, because one choice also alters the points left and whether
    // there is anything to confirm.
    _spending.show(*_list, [this](int32 row, int32 points) {
      _spending.choose(size_t(row), points);
      show();
    });
  }

  Ref<ListScroll> _list;
  UIEvent<int32> _left;
  UIEvent<bool> _isChosen;
};

}  // namespace
}  // namespace morva
