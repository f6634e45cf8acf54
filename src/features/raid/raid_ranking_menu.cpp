// Who did most in the fights against three great enemies: of all jobs or of one, at the top, around
// the player or in the player's guild. What has been read once isn't asked for again.
#include "engine/base/log.h"
#include "features/profile/window_chara_profile_view.h"
#include "foundation/game_colors.h"
#include "foundation/localized_text.h"
#include "foundation/lookup.h"
#include "net/requests/raid.h"
#include "state/customer.h"
#include "state/guild.h"
#include "state/jobs.h"
#include "ui/awaited.h"
#include "ui/list/list_scroll.h"
#include "ui/menu_rows.h"
#include "ui/ui_hierarchy_menu.h"
#include "ui/widgets/button_expansion_group.h"

namespace morva {
namespace {

using RankingWish = RequestChannelRaidRankingDataPacket;
using Ranked = UnitChannelRaidRankingDataWithDamagePacket;

// The enemy tabs choose by index, so the order here must be that of the tabs; chooseEnemy doesn't
// check the index it is given.
constexpr struct Enemy {
  int32 area;
  const char* name;
} kEnemies[] = {{101990, "ranking_disp_raton"_text},
                {106390, "ranking_disp_sianas"_text},
                {109690, "ranking_disp_ouvel"_text}};

// Stands for no single job. It goes through wish, cache key and list like a job's number, so it
// must differ from each of those below.
constexpr int32 kAllJobs = -100000;
/// In the order in which players choose among them.
constexpr int32 kJobs[] = {kAllJobs, 21, 22, 23, 24, 25, 26, 27, 28, 36, 37, 38, 39, 29,
                           30,       31, 40, 9,  10, 11, 12, 3,  4,  0,  13, 14, 15, 16,
                           17,       18, 19, 20, 32, 33, 34, 35, 5,  6,  7,  8,  1,  2};

std::string rankedJob(int32 job) {
  return job == kAllJobs ? getRString("ranking_disp_all_jobs"_text) : jobName(job);
}

/// None when the answer is to another question.
std::optional<std::vector<Ranked>> rankingOf(const ChannelRaidRankingDataWithAreaIdPacket& answer,
                                             const RankingWish& wish) {
  // A wish for all jobs accepts whatever job the answer names; a wish for one needs the same job.
  if (answer.areaId != wish.targetArea || answer.type != wish.type ||
      answer.option != wish.option || (wish.job != kAllJobs && answer.job != wish.job))
    return std::nullopt;
  std::vector<Ranked> ranking(answer.rankData.begin(), answer.rankData.end());
  // A single job's top players are numbered anew in the order in which they came: ranks 4, 9 and
  // 17 become 1, 2 and 3. Around the player and in the guild, the server's ranks stay.
  if (wish.option == RankingWish::TOP30 &&
      wish.job != kAllJobs)  // the server's ranks are those of all
    for (int32 rank = 0; auto& who : ranking) who.rank = ++rank;
  // Players of equal rank keep the server's order.
  std::ranges::stable_sort(ranking, {}, &Ranked::rank);
  return ranking;
}

class MenuChannelRaidRanking : public UIHierarchyMenu {
 public:
  Task<bool> InitializeAsync() override {
    constexpr int32 kTop = 30;
    _topText(getRString("ranking_disp_top"_text, kTop));
    _enemyTabs->SelectButton(0);
    co_await readEnemy();
    co_return co_await UIHierarchyMenu::InitializeAsync();
  }

  void chooseEnemy(ButtonExpansionGroup::ButtonData enemy) {
    _enemy = size_t(enemy.index);
    readEnemy();
  }
  void chooseRange(ButtonExpansionGroup::ButtonData range) {
    // Choosing the present range again reads nothing. readEnemy sets _range before it selects the
    // tab, so a call that comes from that selection ends here too.
    if (std::exchange(_range, int8(range.index)) != range.index) readRanking();
  }

  MEMBERS(MenuChannelRaidRanking, UIHierarchyMenu, _enemyTabs, _rangeTabs, _jobs, _ranking, _title,
          _topText, _takesPart, _hasGuild, chooseEnemy, chooseRange)

 private:
  int32 area() const { return kEnemies[_enemy].area; }

  /// Begins with all jobs.
  Task<> readEnemy() {
    if (!_participations.contains(area())) {
      const auto answer = co_await awaited(RequestChannelRaidRankingJobList(area(), whileAlive()));
      // area() is asked anew after the wait: if the player has gone on to another enemy, the
      // answer doesn't match and isn't kept.
      if (answer && answer->areaId == area()) _participations[area()] = *answer;
    }
    const auto known = get(_participations, area());
    const bool takesPart = known.isParticipation > 0;
    const bool hasGuild = customer().part<Guild>().about.guilduuid != 0;
    _takesPart(takesPart);
    _hasGuild(hasGuild);
    // A range that has nothing to offer for this enemy gives way to the top, before the tab is
    // selected and the ranking read.
    if ((_range == RankingWish::AROUND && !takesPart) ||
        (_range == RankingWish::GUILD && !hasGuild))
      _range = RankingWish::TOP30;
    _rangeTabs->SelectButton(_range);

    // Has to be set before the jobs are shown, as their second column marks the row that equals
    // _job.
    _job = kAllJobs;
    const auto isListed = [&](int32 job) {
      return job == kAllJobs || std::ranges::count(known.jobList, job);
    };
    _jobs->show(kJobs | std::views::filter(isListed),
                {column(rankedJob), column([this](int32 job) { return job == _job; })},
                [this](int32 job) {
                  _job = job;
                  readRanking();
                });
    _jobs->toStart();
    co_await readRanking();
  }

  Task<> readRanking() {
    const RankingWish wish{
        .type = RankingWish::TOTAL, .targetArea = area(), .option = _range, .job = _job};
    // The type isn't part of the key, as it is TOTAL in every wish made here.
    const std::tuple key(wish.targetArea, wish.option, wish.job);
    if (!_rankings.contains(key)) {
      const auto answer = co_await awaited(RequestChannelRaidRanking(wish, whileAlive()));
      // A missing or foreign answer leaves no entry, so the next choice of the same ranking asks
      // the server again. An empty ranking is kept like any other.
      if (auto ranking = answer ? rankingOf(*answer, wish) : std::nullopt)
        _rankings[key] = std::move(*ranking);
    }
    show(get(_rankings, key));
  }

  void show(const std::vector<Ranked>& ranking) {
    _title(
        getRString("ranking_disp_title"_text, getRString(kEnemies[_enemy].name), rankedJob(_job)));
    const auto hasMedal = [](const Ranked& who) {
      // Ranks count from 1 and the colors from 0. A rank of 0 has to be ruled out by itself, as it
      // would pass the second test and read kMedalColors[-1].
      return who.rank > 0 && size_t(who.rank) <= std::size(kMedalColors);
    };
    _ranking->show(
        ranking,
        {column([](const Ranked& who) { return who.avatarUuid == customer().loginAvatarUuid; }),
         column(hasMedal), column([=](const Ranked& who) {
           return hasMedal(who) ? Color::argb(kMedalColors[who.rank - 1]) : Color{};
         }),
         column(&Ranked::rank), column(&Ranked::name), column(&Ranked::point),
         column(&Ranked::damage)},
        [this](const Ranked& who) {
          CreateWindow<WindowCharaProfileView>({.uuid = who.avatarUuid}, object());
        });
    _ranking->toStart();
  }

  Ref<ButtonExpansionGroup> _enemyTabs, _rangeTabs;
  Ref<ListScroll> _jobs, _ranking;
  UIEvent<std::string> _title, _topText;
  UIEvent<bool> _takesPart, _hasGuild;

  size_t _enemy = 0;
  int8 _range = RankingWish::TOP30;
  int32 _job = kAllJobs;
  // Neither of these maps is emptied, so what they hold stays as first read for as long as this
  // menu object lives.
  std::map<int32, ChannelRaidRankingParticipationJobPacket> _participations;  // by area
  std::map<std::tuple<int32, int8, int32>, std::vector<Ranked>> _rankings;    // by area, range, job
};

const auto inMenus =
    menuRows({{47, COMMUNITY_LIST, "ranking_string"_text, "UI_Menu_ChannelRaidRanking",
               MenuRow::GAME, &FeatureConfig::isChannelRaidRanking}});

}  // namespace
}  // namespace morva
