// Statuses that experience releases, and the one that it goes to.
#include "features/status/status_view.h"
#include "foundation/game_colors.h"
#include "foundation/localized_text.h"
#include "net/requests/zuridodur.h"
#include "state/exp_table.h"
#include "state/zuridodur.h"
#include "ui/awaited.h"
#include "ui/list/list_scroll.h"
#include "ui/log/text_log.h"
#include "ui/windows/ask.h"

namespace morva {
namespace {

// Indexed by the release mode, so the order must follow the values of ReleaseStatus; the empty
// first entry keeps the others in step.
constexpr const char* kNames[] = {"",
                                  "character_status_str"_text,
                                  "character_status_int"_text,
                                  "character_status_vit"_text,
                                  "character_status_agi"_text,
                                  "character_status_dex"_text,
                                  "character_status_crt"_text};

const Zuridodur& ownZuridodur() { return customer().part<Zuridodur>(); }
std::string levelText(int32 level) { return getRString("zuridodur_level_all"_text, level); }

std::string goldIfTrained(int16 mode, std::string text) {
  return mode == ownZuridodur().release.mode ? AddTextColorTag(text, COLOR_YELLOW) : text;
}

// The part of the next level that is already earned: 250 of 1000 gives 0.25. Where no experience
// is needed for a next level it is 0, which also avoids a division by zero.
float progress(int16 mode) {
  const int32 next = getNextExp(ownZuridodur().released(mode));
  return next > 0 ? float(ownZuridodur().release.exp[size_t(mode)]) / float(next) : 0;
}

// Passed to the request in train() as the teller of its answer; any result but 0 counts as a
// refusal.
void logMode(const ResultPacket& answer, bool ends, const std::string& name) {
  if (answer.result != 0) return textLog().say(MSG_ERROR, "server_refused"_text);
  textLog().say(MSG_INFO,
                ends ? "zuridodur_release_clear_dialog"_text : "zuridodur_release_mode_dialog"_text,
                name);
}

// The choice in _chosen belongs to this view alone, while the mode being trained comes from the
// customer's state. The list shows both: a mark for the first, yellow text for the second.
class ReleaseView : public StatusView {
 public:
  void open() override {
    _chosen = ReleaseStatus::M_NONE;
    refresh();
  }

  /// Experience goes to the chosen status, or if it did, to none.
  Task<> train() {
    // Both values are taken before the wait, since the answer may change release.mode and the
    // player may choose another row meanwhile. The messages must speak of what was asked.
    const bool ends = ownZuridodur().release.mode == _chosen;
    const auto name = getRString(kNames[_chosen]);
    const auto answer = co_await awaited(
        RequestQuotaExperience(ends ? int16(ReleaseStatus::M_NONE) : _chosen, whileAlive())
            .tells(logMode, ends, name));
    // Comes before the check of the result, so the list is redrawn after a refusal too.
    refresh();
    // A refused or late answer opens no window.
    if (answer->result != 0 || answer.isLate) co_return;
    const auto message =
        ends ? getRString("zuridodur_release_clear"_text)
             : fmt::format("{}\n{}\n{}\n{}", getRString("zuridodur_release_mode1"_text),
                           getRString("zuridodur_release_mode2"_text),
                           getRString("zuridodur_release_mode3"_text, name),
                           getRString("zuridodur_release_mode4"_text));
    // Not awaited, so train() ends while the message is still on show.
    tell(message, object(), "zuridodur_statusopen");
  }

  MEMBERS(ReleaseView, StatusView, _list, _most, _total, _isChosen, train)

 protected:
  void onCreate() override {
    follow({CHANGE_FLAG::ZURIDODUR}, [this] { refresh(); });
  }

 private:
  void refresh() {
    constexpr int16 kModes[] = {ReleaseStatus::M_STR, ReleaseStatus::M_INT, ReleaseStatus::M_VIT,
                                ReleaseStatus::M_AGI, ReleaseStatus::M_DEX, ReleaseStatus::M_LUK};
    // The columns are the name, the mark of the choice, the released level and the progress to the
    // next one.
    _list->show(kModes,
                {column([](int16 mode) { return goldIfTrained(mode, getRString(kNames[mode])); }),
                 column([this](int16 mode) { return mode == _chosen; }), column([](int16 mode) {
                   return goldIfTrained(mode, levelText(ownZuridodur().released(mode)));
                 }),
                 column(progress)},
                [this](int16 mode) {
                  _chosen = mode;
                  _isChosen(true);
                });
    _most(levelText(Zuridodur::mostReleased()));
    _total(levelText(ownZuridodur().totalReleased()));
    // A refresh keeps the choice, so the button stays usable when the state changes under an open
    // view; after open() it is off until a row is picked.
    _isChosen(_chosen != ReleaseStatus::M_NONE);
  }

  Ref<ListScroll> _list;
  UIEvent<std::string> _most, _total;
  UIEvent<bool> _isChosen;
  int16 _chosen = ReleaseStatus::M_NONE;
};

}  // namespace
}  // namespace morva
