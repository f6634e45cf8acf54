/*
 * Collects the choices of a script's run and hands them to eventStart once a command has called
 * for the server; the server's values come back as a queue, read from its front.
 */
#include "script/engine/history.h"

#include <algorithm>

#include "net/requests/script.h"

namespace morva {

void History::findServerCommand() {
  const auto type = run.callType;
  if (type != CALL_SERVER && type != CALL_WARP && !isNested()) _needsServer = true;
}

void History::sendServerProcess() {
  // Emptied even when nothing is sent, so a later sending holds only later choices.
  const auto made = std::exchange(_choices, {});
  if (!std::exchange(_needsServer, false)) return;
  std::vector<int8> choices;
  for (const auto& piece : made) choices.push_back(int8(piece.choice));
  eventStart(run.script, run.field, std::exchange(_isFirst, false), std::move(choices));
}

void History::addHistory(int32 adr, int32 choice) {
  hasServerSpoken = false;
  // With choices behind 10, 20 and 30, a new one behind 20 leaves 10 and 20.
  _choices.erase(std::ranges::find(_choices, adr, &HistoryPiece::adr), _choices.end());
  _choices.push_back({adr, uint8(choice)});
}

int32 History::getServerValue() {
  if (_values.empty()) return 0;
  const int32 value = _values.front();
  _values.erase(_values.begin());
  return value;
}

}  // namespace morva
