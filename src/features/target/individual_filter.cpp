/*
 * Keeps a set of player uuids for the login and offers the PersonalFilter action that adds to it.
 * Once somebody is in the set, filterRefusal() withdraws the action for them.
 */
#include "features/target/individual_filter.h"

#include "features/target/actions.h"
#include "foundation/lifetimes.h"
#include "foundation/localized_text.h"
#include "ui/windows/ask.h"

namespace morva {
namespace {

PerLogin<std::set<int32>> hidden;

const char* filterRefusal(const TargetPlayer& whom) {
  return individualFilter().contains(whom.uuid) ? kNotOffered : nullptr;
}

Task<bool> hideWords(TargetPlayer whom, Ref<SceneObject> menu, CancelToken) {
  // The uuid goes in before the message is shown, so the filter holds even while the message still
  // waits.
  individualFilter().insert(whom.uuid);
  co_await tell(asTyped(getRString("individual_filter_added", whom.shownName())), menu);
  co_return true;
}

const auto hiding =
    playerActions({{eEditType::PersonalFilter,
                    "individual_filter"_text,
                    filterRefusal,
                    {"individual_filter_description"_text, "individual_filter_question"_text},
                    hideWords}});

}  // namespace

std::set<int32>& individualFilter() { return *hidden; }

}  // namespace morva
