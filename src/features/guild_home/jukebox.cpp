// The music of the guild's home. Whoever only listens hears the home's tune again in the end.
#include "audio/bgm_manager.h"
#include "engine/ui/input_field.h"
#include "features/guild/answers.h"
#include "features/guild/rights.h"
#include "features/guild_home/guild_home.h"
#include "features/guild_home/moving.h"
#include "features/guild_home/tunes.h"
#include "foundation/localized_text.h"
#include "script/ui/script_window.h"
#include "state/customer.h"
#include "state/guild_home.h"
#include "text/typed_text.h"
#include "ui/list/list_scroll.h"
#include "ui/widgets/button_expansion.h"
#include "ui/windows/ask.h"

namespace morva {
namespace {

// The same value guildHomeTune() gives when there is no home data.
constexpr int32 kSilence = -1;
enum Answer : int32 { RET_CANCEL = 1, RET_OK = 2 };

// _origin is the tune the home has, _chosen the one being tried out. Choosing a row plays it for
// this player only; decideAsync() sends it to the server and makes the two equal. While they
// differ the choice isn't saved, and closing the window undoes it.
class GuildHomeJukeBox : public UIHierarchyWindow {
 public:
  static constexpr const char* TemplateName = "UI_Window_GuildHomeJukeBox";
  void SetTransmitData(const WindowTransmitData& data) {
    UIHierarchyWindow::SetTransmitData(data);
    _origin = _chosen = NativeConnection::guildHomeTune();
    _search->setPlaceholder(getRString("jukebox_search"_text));
    show();
  }

  void search(const std::string& word) {
    _word = searchWord(word);
    show();
  }
  void showRepeats(bool shown) {
    _hasRepeats = shown;
    show();
  }
  void decide() { decideAsync(); }
  void leave() { leaveAsync(); }
  void onDestroy() override {
    // With origin 3 and choice 7, cancelling brings 3 back. After a successful decision both are
    // 7, and the music plays on.
    if (_chosen != _origin) play(_origin);
    if (auto music = BGMManager::Instance()) music->RemoveBGM(false);
    UIHierarchyWindow::onDestroy();
  }

  MEMBERS(GuildHomeJukeBox, UIHierarchyWindow, _search, _list, _decide, search, showRepeats, decide,
          leave)

 private:
  // Rebuilds the list from the search word and the repeats switch, so both must be set before the
  // call.
  void show() {
    _list->show(
        listTunes(_word, _hasRepeats),
        {column(&Tune::name), column([this](const Tune& tune) { return tune.number == _chosen; })},
        [this](const Tune& tune) { choose(tune.number); });
    _decide->SetInteractable(_chosen != _origin);
  }

  static void play(int32 tune) {
    const auto music = BGMManager::Instance();
    if (!music) return;
    // Silence isn't a tune number and must not reach SetNextBGM.
    tune == kSilence ? music->Stop() : music->SetNextBGM(std::to_string(tune), 1, 1, 0);
  }

  /// Of several that are on their way the last one chosen plays.
  Task<> choose(int32 tune) {
    // Records the choice before any wait and ignores a second click on the same row.
    if (std::exchange(_chosen, tune) == tune) co_return;
    _decide->SetInteractable(_chosen != _origin);
    if (auto music = BGMManager::Instance()) music->Stop();
    if (!co_await NativeConnection::FetchTune(tune, whileAlive()))
      co_return co_await tell("miss_download_resource", object(), "jukebox");
    // If 5 is chosen while 3 is still loading, 3 finds _chosen changed and stays quiet.
    if (_chosen == tune) play(tune);
  }

  Task<> decideAsync() {
    const auto& home = customer().part<GuildHome>().data;
    if (!GroupManager::CheckHasAuthorityToEdit())
      co_return co_await tell("guildhome_authority_error", object(), "jukebox");
    if (!home) co_return answer(RET_CANCEL);
    // Copied before the wait, since a click meanwhile changes _chosen. What was sent is what
    // becomes the home's tune.
    const int32 tune = _chosen;
    // Area and port are passed on as they are, so only the tune changes. After a refusal the
    // window stays open with the choice kept.
    if (!co_await changeGuildHome({home->areaID, home->port, tune}, "", object(), whileAlive()))
      co_return;
    _origin = _chosen = tune;
    answer(RET_OK);
  }

  Task<> leaveAsync() {
    // Without a change it closes unasked. Otherwise the player must agree, and onDestroy()
    // restores the old tune.
    if (_chosen == _origin || co_await agrees("jukebox_back_check", object(), "jukebox"))
      answer(RET_CANCEL);
  }
  void answer(Answer how) { OnBaseSelectCallBackInt(how); }

  Ref<InputField> _search;
  Ref<ListScroll> _list;
  Ref<ButtonExpansion> _decide;
  std::string _word;
  bool _hasRepeats = false;
  int32 _origin = kSilence, _chosen = kSilence;
};

UIHierarchyWindow::WindowTransmitData noWish(const ScriptWish&) { return {}; }
// Ties the window to its script type. Closing it without an answer counts as RET_CANCEL.
const auto jukeboxes =
    scriptWindow<GuildHomeJukeBox, noWish>(TYPE_GUILD_JUKEBOX, {.closed = RET_CANCEL});

}  // namespace
}  // namespace morva
