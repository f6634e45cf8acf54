// Which god the character serves, what that gives, and the powers that are borrowed from others.
#include "characters/player.h"
#include "features/faith/faith.h"
#include "features/status/status_view.h"
#include "foundation/game_colors.h"
#include "foundation/localized_text.h"
#include "gfx/archives/archived_picture.h"
#include "net/requests/faith.h"
#include "state/master/faith.h"
#include "ui/awaited.h"
#include "ui/list/list_scroll.h"
#include "ui/windows/ask.h"
#include "ui/windows/window_generic_help.h"

namespace morva {
namespace {

using namespace NativeConnection;

// Read anew with each use, so the lists show what the server has told last.
const Faith& faith() { return customer().part<Faith>(); }

std::shared_ptr<Texture> godPicture(int8 god) {
  return archivedPicture("faith.zip", fmt::format("image/{}.dat", god));
}
std::string grey(std::string_view text) { return AddTextColorTag(text, COLOR_GRAY); }

struct RaisedStatus {
  const char* name;
  // The rows stand in the order of display, so the number is carried along instead of following
  // from the position.
  uint8 number;  // FaithBonusDB::UpStatus
} constexpr kRaised[] = {{"character_status_str"_text, 1}, {"character_status_int"_text, 4},
                         {"character_status_vit"_text, 3}, {"character_status_agi"_text, 2},
                         {"character_status_dex"_text, 5}, {"character_status_crt"_text, 6}};

// Lost powers are told before the change itself, since the player has to fill those places again.
// God 0 means that the faith was given up.
AnswerWords wordsOfChange(const FaithChangePacketRes& answer, int8 god) {
  if (answer.result != 0) return {.text = "server_refused"_text, .isGood = false, .title = ""};
  const bool hasLostPowers = answer.extraResult == FaithChangePacketRes::RESULT_UPDATE_SKILL_SLOT;
  return {.text = hasLostPowers ? getRString("faith_skill_slot_remove"_text)
                  : god         ? getRString("faith_change_format"_text, GetGodNameLong(god))
                                : getRString("faith_release_faith"_text),
          .title = ""};
}

// Three parts share the view, and show() opens one and fills it: the page, the gods to choose
// from, and the skills for one place. chooseGod() leads to the second and a tap on a place to the
// third. In both, the first tap marks a row and a second on the same row sends the request;
// success leads back to the page.
class FaithView : public StatusView {
 public:
  void open() override {
    // Both tables must be there before the page is shown, because its counts and skill texts are
    // made from them.
    _bonuses = FindFaithBonusAll();
    _skills = FindFaithSkillAll();
    show(Page);
  }
  bool goBack() override {
    // False on the page itself, where there is nothing of this view to go back to.
    if (_shown == Page) return false;
    show(Page);
    return true;
  }

  void chooseGod() {
    // The present god is marked from the start. A tap on it counts as the second one, but serve()
    // then returns without a request.
    _tappedGod = faith().nowFaithId();
    show(Gods);
  }
  void leaveGod() { serve(0); }
  void turn(int32 way) {
    // _tappedSkill stays as it is, and only the list of skills is drawn anew, from its start.
    _listed = faith().neighbour(_listed, int8(way));
    showSkills();
    _skillList->toStart();
  }
  void help() {
    CreateWindow<WindowGenericHelp>({.TitleText = "faith_level", .HelpMessageList = {"faith_help"}},
                                    object());
  }

  MEMBERS(FaithView, StatusView, _showsPage, _showsGods, _showsSkills, _hasGod, _level, _total,
          _highest, _listedName, _picture, _bonusList, _powerList, _placeList, _godList, _skillList,
          chooseGod, leaveGod, turn, help)

 protected:
  void onCreate() override {
    // News from the server redraws the part that is open, so the player isn't thrown back to the
    // page.
    follow({CHANGE_FLAG::FAITH_STATUS_INFO, CHANGE_FLAG::FAITH_LEVEL_INFO},
           [this] { show(_shown); });
  }

 private:
  enum Part { Page, Gods, Skills };

  void show(Part part) {
    _shown = part;
    _showsPage(part == Page);
    _showsGods(part == Gods);
    _showsSkills(part == Skills);
    _hasGod(faith().nowFaithId() != 0);
    if (part == Page) showPage();
    if (part == Gods) showGods();
    if (part == Skills) showSkills();
  }

  const FaithSkillDB* find(int16 skill) const {
    // The pointer leads into _skills and holds until open() loads them again. Null means that no
    // skill has this number, as with an empty place.
    const auto found = std::ranges::find(_skills, skill, &FaithSkillDB::SkillId);
    return found == _skills.end() ? nullptr : &*found;
  }
  // Serves bonuses and skills alike. Each row is measured by the level of its own god, not of the
  // one served now.
  static bool isReached(const auto& row) { return row.Level <= faith().levelOf(int8(row.FaithId)); }
  auto skillsOf(int8 god) const {
    // Filters while it is read and copies nothing, so it must not outlive _skills.
    return _skills | std::views::filter([=](auto& skill) { return skill.FaithId == god; });
  }

  void showPage() {
    const int8 god = faith().nowFaithId();
    _level(god ? getRString("faith_level_format"_text, GetGodNameShort(god), faith().now().level)
               : GetGodNameLong(god));
    _total(getRString("faith_total_level_format"_text, faith().totalLevel()));
    _highest(getRString("faith_max_level_format"_text, faith().highestLevel()));
    _picture(god ? godPicture(god) : nullptr);

    // Counts the rows reached for one status; of = 0 takes all gods together. At level 5, rows for
    // the levels 2, 5 and 8 count as 2.
    const auto count = [this](const RaisedStatus& status, int8 of) {
      return std::ranges::count_if(_bonuses, [&](const FaithBonusDB& row) {
        return row.UpStatus == status.number && isReached(row) && (!of || row.FaithId == of);
      });
    };
    // The second column is for the present god, the third for all. Without a god the second must
    // be 0 by itself, as count() would take god 0 for all of them.
    _bonusList->show(kRaised, {column(&RaisedStatus::name),
                               column([=](auto& status) { return god ? count(status, god) : 0; }),
                               column([=](auto& status) { return count(status, 0); })});
    // A skill not reached yet keeps its row, but a grey hint stands in for its text.
    _powerList->show(
        skillsOf(god), {column([](const FaithSkillDB& skill) {
          return isReached(skill)
                     ? skill.Comment
                     : grey(getRString("faith_skill_select_god_non_active_skill"_text));
        })});
    // Places are shown from 1 but handed to fill() from 0, as they index the skills. A number that
    // find() doesn't know reads as not selected.
    _placeList->show(faith().skills(),
                     {column([](int16, int32 row) {
                        return getRString("faith_skill_slot_format"_text, row + 1);
                      }),
                      column([this](int16 id) {
                        const auto* skill = find(id);
                        return skill ? skill->Comment
                                     : grey(getRString("faith_skill_slot_not_select"_text));
                      })},
                     [this](int16, ListChoice place) { fill(size_t(place.row)); });
  }

  // ---- Another god

  void showGods() {
    _godList->show(faith().unlocked(),
                   {column(GetGodNameLong), column([](int8 god) {
                      return getRString("faith_select_level_format"_text, faith().levelOf(god));
                    }),
                    column(godPicture), column([this](int8 god) { return god == _tappedGod; })},
                   [this](int8 god) {
                     // The exchange stores this tap and gives back the one before; only two in a
                     // row on the same god change the faith.
                     if (std::exchange(_tappedGod, god) == god) serve(god);
                   });
  }

  Task<> serve(int8 god) {
    if (god == faith().nowFaithId()) co_return;
    const auto answer =
        co_await awaited(RequestChangeFaith(god, whileAlive()), object(), wordsOfChange, god);
    // After a refusal or a late answer the part that is open stays, so the player can choose
    // again.
    if (answer->result == 0 && !answer.isLate) show(Page);
  }

  // ---- The powers of others

  void fill(size_t place) {
    // With fewer than two faiths unlocked there is no other god to borrow from.
    if (faith().unlocked().size() < 2) {
      tell("faith_none_else", object(), "");
      return;
    }
    // Set before the list is shown, because isBorrowed() leaves out this very place.
    _place = place;
    // Not 0, for that is the row that empties the place: its first tap would already count as the
    // second.
    _tappedSkill = -1;
    // Starts beside the god served now, as the list is for the powers of others.
    _listed = faith().neighbour(faith().nowFaithId(), 1);
    show(Skills);
    _skillList->toStart();
  }

  /// In another place already.
  bool isBorrowed(int16 skill) const {
    // Empty places never count, nor does the one being filled. If the places hold 7, 0 and 9 and
    // the first is being filled, 9 is borrowed but 7 is not.
    const auto now = faith().skills();
    for (size_t i = 0; i < now.size(); ++i)
      if (skill && now[i] == skill && i != _place) return true;
    return false;
  }

  void showSkills() {
    _listedName(GetGodNameShort(_listed));
    // The row for nothing comes first, with whichever god is listed, so a place can always be
    // emptied.
    std::vector<int16> offered{0};  // nothing
    for (const auto& skill : skillsOf(_listed))
      if (isReached(skill)) offered.push_back(skill.SkillId);
    _skillList->show(offered,
                     {column([this](int16 id) {
                        if (!id) return getRString("faith_unregister_faith_skill"_text);
                        // Apart from 0 the numbers offered come from _skills, so find() has a row
                        // for each.
                        const auto& name = find(id)->Comment;
                        return isBorrowed(id) ? AddTextColorTag(name, COLOR_RED) : name;
                      }),
                      column([this](int16 id) { return id == _tappedSkill; })},
                     [this](int16 id) {
                       // A skill that sits in another place is shown in red and can't even be
                       // marked, so none is asked for twice.
                       if (isBorrowed(id)) return;
                       if (std::exchange(_tappedSkill, id) == id) borrow(id);
                     });
  }

  Task<> borrow(int16 skill) {
    // The request carries all places, not just the changed one, so the others must go along as
    // they are.
    auto skills = faith().skills();
    skills[_place] = skill;
    const auto answer = co_await awaited(RequestChangeFaithSkill(skills, whileAlive()), object(),
                                         "faith_skills"_text);
    if (answer->result == 0 && !answer.isLate) show(Page);
  }

  UIEvent<bool> _showsPage, _showsGods, _showsSkills, _hasGod;
  UIEvent<std::string> _level, _total, _highest, _listedName;
  UIEvent<std::shared_ptr<Texture>> _picture;
  Ref<ListScroll> _bonusList, _powerList, _placeList, _godList, _skillList;

  Part _shown = Page;
  std::vector<FaithBonusDB> _bonuses;
  std::vector<FaithSkillDB> _skills;
  // _listed is the god whose skills are being offered, which needn't be the one served.
  int8 _tappedGod = 0, _listed = 0;
  size_t _place = 0;
  int16 _tappedSkill = -1;
};

}  // namespace
}  // namespace morva
