/*
 * Cuts received bytes into frames, passes each to its handler and then to whoever asked for it,
 * and gathers outgoing frames until flush. Questions that wait for the same id are matched to
 * answers by order, with pings sent between them as marks. _pings and _pongs show which questions
 * the server has gone past; when that leaves the owner of an answer open, a Doubt holds the
 * answers until resolve shares them out. _opened tells running code that a handler has closed or
 * reopened the link.
 */
#include "net/tcp_connection.h"

#include <algorithm>
#include <system_error>

#include "engine/app/application.h"
#include "engine/base/log.h"
#include "net/packets/equipment.h"
#include "net/packets/login.h"

namespace morva {
namespace {

constexpr size_t kLongestFrame = 65536;  // as long as a server takes
constexpr size_t kMostUnsent = 1 << 20;  // a server that lets so much wait does not read any more

/// A list of nine pieces of equipment travels under the older list's id.
uint16 trueId(const Frame& frame) {
  // Nine int32 make 36 bytes; only that size moves the frame to the newer id, for handlers and
  // askers alike.
  return frame.id == PI_EquipList && frame.payload.size() == 9 * sizeof(int32) ? PI_EquipListNew
                                                                               : frame.id;
}

}  // namespace

constinit const Protocol loginProtocol{2, loginHandlers,
                                       [](uint16 id) { return nameOf(PacketIdToLogin(id)); }};
constinit const Protocol gameProtocol{4, gameHandlers,
                                      [](uint16 id) { return nameOf(PacketIdToClient(id)); }};

TcpConnection::TcpConnection(const Protocol& protocol)
    : _received(protocol.lengthSize), _protocol(protocol) {}

TcpConnection::~TcpConnection() { Close(); }

void TcpConnection::open(Socket socket) {
  Close();
  _socket = std::move(socket);
  _silence = 0;
}

void TcpConnection::Close() {
  flush();
  _socket = {};
  // Update and dispatch compare this number after calling handlers, and leave the new link's state
  // alone if it has moved.
  ++_opened;
  _received.clear();
  _toSend.clear();
  // Held questions join the waiting ones, so that one loop marks them all lost; their held answers
  // are dropped.
  for (auto& doubt : std::exchange(_doubts, {}))
    std::ranges::move(doubt.asked, std::back_inserter(_awaited));
  for (const auto& frame : std::exchange(_awaited, {})) frame->state = AwaitedFrame::State::Lost;
  _pings = _pongs = 0;
  _failed = false;
}

float TcpConnection::Update(float seconds) {
  _silence += seconds;
  if (!_socket) return _silence;
  const auto opened = _opened;
  try {
    _received.arrived(_socket.receive(_received.space()));
    while (opened == _opened) {
      auto frame = _received.next();
      if (!frame) break;
      _silence = 0;
      dispatch(*frame);
    }
    if (opened == _opened) settleDoubts(seconds);
  } catch (const std::system_error& error) {
    fail(NetworkErrorType::Disconnect, error.what());
  } catch (const DataError& error) {
    fail(NetworkErrorType::ImportError, error.what());
  }
  return _silence;
}

void TcpConnection::dispatch(const Frame& frame) {
  const auto id = trueId(frame);
  const auto handler = _protocol.handlers[id];
  // Outside a doubt, this takes the question off the list before the handler runs, so one that the
  // handler asks for the same id waits for a later frame.
  const auto asker = askerOf(id);
  if (!handler && !asker) {
    if (_unhandled.insert(id).second) logInfo("no handler for {}", nameOf(id));
    return;
  }

  const auto opened = _opened;
  std::exception_ptr failure;
  try {
    if (handler) failure = handler->receive(id, frame.payload);
    if (asker && !failure) asker(frame.payload);
    if (id == PI_Ping && opened == _opened && _pongs < _pings) ++_pongs;
  } catch (const DataError& error) {
    throw DataError(
        fmt::format("{}, {} bytes: {}", nameOf(id), frame.payload.size(), error.what()));
  }
  if (!failure) return;
  logException(failure, "in the handler of " + nameOf(id));
  if (opened == _opened) fail(NetworkErrorType::DataError, "a handler failed");
}

// ---- Whose an answer is

namespace {

bool isOverdue(const std::shared_ptr<AwaitedFrame>& frame) {
  return frame->state == AwaitedFrame::State::Overdue;
}

/// A ping that was sent behind it has been answered, and it hasn't.
bool isPassedOver(const AwaitedFrame& frame, uint32 pongs) {
  // With pings at 2 the question left after the second ping; once 3 are answered, the server has
  // gone past it.
  return frame.pings && *frame.pings < pongs;
}

/// Lost unless the answer turns out to be readable.
void take(const std::shared_ptr<AwaitedFrame>& frame, bool isDoubtful) {
  frame->isDoubtful = isDoubtful || isOverdue(frame);
  frame->state = AwaitedFrame::State::Lost;
}
void give(AwaitedFrame& frame, ByteView payload) {
  frame.read(payload);
  frame.state = AwaitedFrame::State::Came;
  if (frame.whenCame) frame.whenCame();
}

}  // namespace

bool TcpConnection::hasPassedOver(const AwaitedFrame& question) const {
  return isPassedOver(question, _pongs);
}

void TcpConnection::expect(const std::shared_ptr<AwaitedFrame>& frame) {
  if (!isOpen()) {
    frame->state = AwaitedFrame::State::Lost;
    return;
  }
  // Its answer may come while earlier ones are still held.
  const auto doubt = std::ranges::find(_doubts, frame->id, &Doubt::id);
  (doubt == _doubts.end() ? _awaited : doubt->asked).push_back(frame);
}

void TcpConnection::ping() {
  if (_protocol.handlers[PI_Ping]) append(PI_Ping, [](Bytes&) {});
}

bool TcpConnection::isAsked(uint16 id) const {
  return std::ranges::find(_awaited, id, &AwaitedFrame::id) != _awaited.end() ||
         std::ranges::find(_doubts, id, &Doubt::id) != _doubts.end();
}

bool TcpConnection::isUnderway(uint16 id) const {
  const auto isHopedFor = [=](const auto& frame) {
    return frame->id == id && !frame->isOver() && (!frame->isGivenUp || frame->isNeeded);
  };
  return std::ranges::any_of(_awaited, isHopedFor) ||
         std::ranges::any_of(_doubts, [&](const Doubt& doubt) {
           return std::ranges::any_of(doubt.asked, isHopedFor);
         });
}

void TcpConnection::settleDoubts(float seconds) {
  constexpr float kLongest = 5;  // should the ping itself stay unanswered
  for (auto& doubt : _doubts) doubt.age += seconds;
  // The oldest doubt is in front, so the loop stops at the first that isn't due. A ping answered
  // after 0.4 seconds still leaves the doubt open until 1.5 have passed; without an answer it ends
  // after 5.
  while (!_doubts.empty() && _doubts.front().age > MostBetween &&
         (_doubts.front().ping <= _pongs || _doubts.front().age > kLongest)) {
    // Removed before resolve, whose callbacks may ask again or close the link and so change the
    // list.
    auto doubt = std::move(_doubts.front());
    _doubts.pop_front();
    resolve(std::move(doubt));
  }
}

TcpConnection::Asker TcpConnection::askerOf(uint16 id) {
  const auto doubtful = [this, id](ByteView payload) {
    const auto found = std::ranges::find(_doubts, id, &Doubt::id);
    if (found == _doubts.end()) return;  // the handler has ended the link
    found->answers.push_back({Bytes(payload.begin(), payload.end()), _pongs});
    if (found->answers.size() < found->asked.size()) return;
    auto doubt = std::move(*found);
    _doubts.erase(found);
    resolve(std::move(doubt));
  };
  if (std::ranges::find(_doubts, id, &Doubt::id) != _doubts.end()) return doubtful;

  std::erase_if(_awaited, [](const auto& frame) { return frame->isOver(); });
  // Stable, because the order within an id decides who gets which answer.
  const auto others =
      std::ranges::stable_partition(_awaited, [=](const auto& frame) { return frame->id == id; });
  std::vector asked(_awaited.begin(), others.begin());
  if (asked.empty()) return nullptr;
  const auto isLeftOut = [this](const auto& frame) { return isPassedOver(*frame, _pongs); };
  // One question alone can't be confused with another, and several are in doubt only once the
  // server has gone past one of them.
  if (asked.size() > 1 && std::ranges::any_of(asked, isLeftOut)) {
    _awaited.erase(_awaited.begin(), others.begin());
    // Sent after all these questions; its number, now in _pings, is stored as the one whose answer
    // the doubt waits for.
    ping();
    _doubts.push_back({id, _pings, std::move(asked), {}});
    return doubtful;
  }
  _awaited.erase(_awaited.begin());
  take(asked.front(), /*isDoubtful=*/false);
  return [first = asked.front()](ByteView payload) { give(*first, payload); };
}

/// Answers come in the order of their questions. So each is for the first one left that had not
/// been passed over when it came, but never for one so late that those behind it would have none.
/// What is overdue and still missing is never answered, for the server has gone on.
void TcpConnection::resolve(Doubt doubt) {
  const auto& asked = doubt.asked;
  const auto& answers = doubt.answers;
  const bool isWhole = answers.size() == asked.size();
  std::vector<std::shared_ptr<AwaitedFrame>> answered, missing;
  auto next = asked.begin();
  for (auto answer = answers.begin(); answer != answers.end(); ++next) {
    // From here on each question left is needed for an answer. With A, B and C asked, two answers
    // and A passed over, A is skipped at 3 against 2, then B and C take the answers at 2 against 2
    // and 1 against 1. This also keeps next within the list, as a doubt never holds more answers
    // than questions.
    const bool isLast = asked.end() - next == answers.end() - answer;
    const bool isIts = isLast || (!(*next)->isOver() && !isPassedOver(**next, answer->pongs));
    (isIts ? answered : missing).push_back(*next);
    answer += isIts;
  }
  missing.insert(missing.end(), next, asked.end());
  // If answers are missing, the matching is uncertain, so each one given out is marked doubtful.
  for (const auto& frame : answered) take(frame, /*isDoubtful=*/!isWhole);
  for (const auto& frame : missing)
    if (isOverdue(frame)) take(frame, /*isDoubtful=*/true);
  // Put back before give runs any callback, so that a later answer can still reach those not
  // marked lost.
  _awaited.insert(_awaited.begin(), missing.begin(), missing.end());
  for (size_t i = 0; i < answered.size(); ++i) give(*answered[i], answers[i].payload);
}

bool TcpConnection::append(uint16 id, const std::function<void(Bytes&)>& writeBody) {
  if (!_socket) return false;
  const size_t start = _toSend.size();
  try {
    _toSend.resize(start + 2 * sizeof(uint16));
    writeBody(_toSend);
    const size_t size = _toSend.size() - start;
    if (size > kLongestFrame) throw DataError(fmt::format("a frame of {} bytes", size));
    // The length counts the id and the body but not itself: a body of 10 bytes makes a size of 14
    // and a length of 12, written high byte first. The longest frame gives 65534, which still fits
    // 16 bits.
    const auto length = uint16(size - sizeof id);
    const uint8 head[] = {uint8(length >> 8), uint8(length), uint8(id >> 8), uint8(id)};
    std::ranges::copy(head, _toSend.begin() + ptrdiff_t(start));
    if (id == PI_Ping) ++_pings;
    if (application().paused()) flush();  // the phone may end the game before another frame comes
    return true;
  } catch (const DataError& error) {
    // Cuts off the half-written frame, so that earlier ones still leave whole. The link stays
    // usable, as _failed isn't set.
    _toSend.resize(start);
    _errorType = NetworkErrorType::ExportError;
    logError("{} is not sent: {}", nameOf(id), error.what());
    return false;
  }
}

void TcpConnection::flush() {
  if (!_socket || _toSend.empty() || _failed) return;
  try {
    _toSend.erase(_toSend.begin(), _toSend.begin() + ptrdiff_t(_socket.send(_toSend)));
  } catch (const std::system_error& error) {
    fail(NetworkErrorType::WriteError, error.what());
  }
  if (_toSend.size() > kMostUnsent)
    fail(NetworkErrorType::WriteError, "the server takes no more bytes");
}

void TcpConnection::fail(NetworkErrorType type, std::string_view why) {
  logError("connection lost: {}", why);
  // Only marks the link: the socket stays open until Close, but nothing more is flushed.
  _failed = true;
  _errorType = type;
}

}  // namespace morva
