#include "script/engine/history.h"

#include <algorithm>

#include "net/requests/script.h"
#include "script/engine/phases.h"
#include "world/area/area_manager.h"

namespace morva {

void History::clearHistory() {
  if (!run.isBackScript) hasServerSpoken = false, clearServerValue();
  const auto area = AreaManager::Instance();
  current() = {.area = area ? area->getAreaID() : 0};
}

void History::findServerCommand() {
  if (run.callType != CALL_SERVER && run.callType != CALL_WARP) current().needServerProcess = true;
}

void History::sendServerProcess() {
  auto& record = current();
  if (!run.isBackScript && record.needServerProcess) {
    std::vector<int8> choices;
    for (const auto& piece : record.history) choices.push_back(int8(piece.choice));
    eventStart(run.script, record.area, record.isFirst, std::move(choices));
    record.isFirst = false;
  }
  record.clearHistory();
}

void History::addHistory(int32 adr, int32 choice) {
  hasServerSpoken = false;
  auto& pieces = _normal.history;
  pieces.erase(std::ranges::find(pieces, adr, &HistoryPiece::adr), pieces.end());
  pieces.push_back({adr, uint8(choice)});
}

void History::setServerValue(std::vector<int32> values) {
  _values.assign(values.begin(), values.end());
}

int32 History::getServerValue() {
  if (_values.empty()) return 0;
  const int32 value = _values.front();
  _values.pop_front();
  return value;
}

}  // namespace morva
