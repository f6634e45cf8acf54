// Who has done most against the great enemies, by the jobs of those who fought.
#include <map>

#include "engine/ui/picture.h"
#include "foundation/localized_text.h"
#include "net/requests/raid.h"
#include "state/customer.h"
#include "state/guild.h"
#include "state/jobs.h"
#include "ui/awaited.h"
#include "ui/list/list_scroll.h"
#include "ui/ui_hierarchy_menu.h"
#include "ui/widgets/button_expansion_group.h"

namespace morva {
namespace {

using Ranked = UnitChannelRaidRankingDataWithDamagePacket;
using enum RequestChannelRaidRankingDataPacket::RANK_OPT;

// kAllJobs is no job: it stands for all of them and is also what the server is sent in that case.
// kTop is only for the caption.
constexpr int32 kAllJobs = -100000, kTop = 30;
constexpr struct Enemy {
  // The area is what the server is asked by and what the answers are kept by. The rows must be in
  // the order of the tabs, as chooseEnemy() takes them by index.
  int32 area;
  const char* name;
} kEnemies[] = {
    {101990, "ranking_disp_raton"_text},
    {106390, "ranking_disp_sianas"_text},
    {109690, "ranking_disp_ouvel"_text},
};
// The order in which jobs are listed. readJobs() goes through this table, so a job that is missing
// here isn't offered even if the server names it.
constexpr int32 kJobOrder[] = {kAllJobs, 21, 22, 23, 24, 25, 26, 27, 28, 36, 37, 38, 39, 29,
                               30,       31, 40, 9,  10, 11, 12, 3,  4,  0,  13, 14, 15, 16,
                               17,       18, 19, 20, 32, 33, 34, 35, 5,  6,  7,  8,  1,  2};

std::string nameOfJob(int32 job) {
  return job == kAllJobs ? getRString("ranking_disp_all_jobs"_text) : jobName(job);
}

/// What was seen once isn't asked for again while the menu is open.
class MenuChannelRaidRanking : public UIHierarchyMenu {
 public:
  Task<bool> InitializeAsync() override {
    _top(getRString("ranking_disp_top", kTop));
    const bool isReady = co_await UIHierarchyMenu::InitializeAsync();
    // Choosing the first tab starts the first reading, by way of chooseEnemy().
    _enemies->OnButton_Select(0);
    co_return isReady;
  }
  void chooseEnemy(ButtonExpansionGroup::ButtonData tab) {
    _enemy = kEnemies[tab.index];
    readJobs();
  }
  void chooseRange(int32 range) {
    // Choosing the current range again reads nothing.
    if (std::exchange(_range, range) != range) readRanking();
  }

  MEMBERS(MenuChannelRaidRanking, UIHierarchyMenu, _enemies, _ranges, _jobList, _ranking, _title,
          _top, chooseEnemy, chooseRange)

 private:
  struct Jobs {
    bool takesPart = false;  // the player
    std::vector<int32> jobs;
  };
  const Jobs& jobs() { return _jobs[_enemy.area]; }

  Task<> readJobs() {
    // Kept across the wait, so the answer is filed under the area that was asked for.
    const int32 area = _enemy.area;
    if (!_jobs.contains(area)) {
      const auto answer = co_await awaited(RequestChannelRaidRankingJobList(area, whileAlive()));
      if (!answer) co_return;
      Jobs known{.takesPart = answer->isParticipation > 0};
      for (int32 job : kJobOrder)
        if (job == kAllJobs || std::ranges::count(answer->jobList, job)) known.jobs.push_back(job);
      _jobs[area] = known;
    }
    // Must come after the jobs are known, as AROUND depends on whether the player took part
    // against this enemy. TOP30 is offered in any case, so it is a sure way back.
    if (!isOffered(_range)) _range = TOP30;
    // The job chosen for the last enemy may not be in this one's list.
    _job = kAllJobs;
    _jobList->show(jobs().jobs,
                   {column(nameOfJob), column([this](int32 job) { return job == _job; })},
                   [this](int32 job) {
                     _job = job;
                     readRanking();
                   });
    co_await readRanking();
  }

  Task<> readRanking() {
    // Made before the wait, so the answer is stored under what was asked for.
    const std::tuple key{_enemy.area, _range, _job};
    showRanges();
    if (!_rankings.contains(key)) {
      const auto answer = co_await awaited(RequestChannelRaidRanking(
          {.targetArea = _enemy.area, .option = int8(_range), .job = _job}, whileAlive()));
      // Nothing is stored then, so a later reading asks again; the list keeps what it showed.
      if (!answer) co_return;
      std::vector<Ranked> ranked = answer->rankData;
      // Within one job the places are counted anew, in the order in which they came: ranks 4, 9
      // and 12 become 1, 2 and 3.
      if (_range == TOP30 && _job != kAllJobs)
        for (int32 rank = 0; auto& one : ranked) one.rank = ++rank;
      // Stable, so those who share a rank keep the order of the answer.
      std::ranges::stable_sort(ranked, {}, &Ranked::rank);
      _rankings[key] = std::move(ranked);
    }
    _title(getRString("ranking_disp_title", getRString(_enemy.name), nameOfJob(_job)));
    _ranking->show(
        _rankings[key],
        {column(&Ranked::name),
         column([](const Ranked& one) { return one.avatarUuid == customer().loginAvatarUuid; }),
         column(&Ranked::rank), column(crownOf), column(&Ranked::point), column(&Ranked::damage)});
  }

  /// Gold, silver and bronze; nobody else has one.
  static Color crownOf(const Ranked& one) {
    constexpr uint32 kCrowns[] = {0xFFF2C84B, 0xFFC9D3DE, 0xFFC98A57};
    // A rank of 0 or less must be ruled out as well, since rank - 1 is the index. Colour 0 has no
    // alpha and so can't be seen.
    const bool isCrowned = one.rank >= 1 && one.rank <= int32(std::size(kCrowns));
    return Color::argb(isCrowned ? kCrowns[one.rank - 1] : 0);
  }

  bool isOffered(int32 range) {
    // The top is open to everybody, AROUND only to those who took part, and any other range only
    // to members of a guild.
    return range == TOP30 ||
           (range == AROUND ? jobs().takesPart : !customer().part<Guild>().members.empty());
  }
  void showRanges() {
    // The index is the range itself, so the buttons must follow the values of RANK_OPT from 0.
    for (int32 range = 0; range < int32(_ranges.size()); ++range) {
      _ranges[size_t(range)]->SetTextColor(Color::argb(range == _range ? 0xFFEBD9A8 : 0xFFF2F5F9));
      _ranges[size_t(range)]->SetInteractable(isOffered(range));
    }
  }

  Ref<ButtonExpansionGroup> _enemies;
  std::vector<Ref<ButtonExpansion>> _ranges;  // by RANK_OPT
  Ref<ListScroll> _jobList, _ranking;
  UIEvent<std::string> _title, _top;

  Enemy _enemy = kEnemies[0];
  int32 _range = TOP30, _job = kAllJobs;
  std::map<int32, Jobs> _jobs;  // by area
  // By area, range and job, as in the key of readRanking().
  std::map<std::tuple<int32, int32, int32>, std::vector<Ranked>> _rankings;
};

}  // namespace
}  // namespace morva
