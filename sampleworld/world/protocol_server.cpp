/*
 * One thread accepts guests, cuts what arrives into frames, has the derived class answer each, and
 * bends the answer when a mishap is set for its id. Bytes go from _arrived through answer and
 * sendFrame into _waiting, and flush moves them to _underway, where they stay until their time has
 * come. Each round polls without the turn, then takes it to serve all guests, and counts up
 * _rounds, on which awaitRound sleeps. _mutex guards just _mishaps and _heard, and is taken inside
 * the turn, so whoever holds it must not wait for the turn.
 */
#include "sampleworld/world/protocol_server.h"

#include <poll.h>

#include <system_error>

#include "engine/base/at_end.h"
#include "engine/base/log.h"
#include "net/packets/basic.h"
#include "net/packets/packet_ids.h"

namespace morva::sample {
namespace {

constexpr int kLongestSleep = 20;  // milliseconds until it sees that it is to end

// The highest byte goes first: for a uint16 of 0x0102 the shifts are 8 and 0, which append 01 and
// 02.
template <class Number>
void appendBig(Bytes& bytes, Number number) {
  for (int shift = int(sizeof(Number)) * 8 - 8; shift >= 0; shift -= 8)
    bytes.push_back(uint8(number >> shift));
}

/// Thrown once somebody who is refused has been told how it went: nothing more comes of it.
struct Refusal {};
// Set while answerInVain runs for a refused message, so that sendFrame knows when to throw. Each
// thread has its own, so servers don't disturb each other.
thread_local const Guest* theRefused = nullptr;
thread_local uint16 theRefusedQuestion = 0;

/// A few answers travel under another id than their question.
bool tellsHowItWent(uint16 id, ByteView payload) {
  if (payload.size() == sizeof(ResultPacket::result) || id == theRefusedQuestion) return true;
  // A question that is listed as having no answer is settled by whatever is sent first.
  const auto question =
      std::ranges::find(gameIds(), theRefusedQuestion, &NamedId<PacketIdToClient>::id);
  return question != gameIds().end() && question->id.speech == kUnanswered;
}

}  // namespace

bool Guest::isThere() const {
  constexpr std::chrono::seconds kLongestSilence{60};  // clients say something every 20
  // Asks without waiting. Data that is still unread doesn't count, as only POLLRDHUP is asked for;
  // errors and a full hang-up are reported unasked, and any of these makes poll return something
  // other than 0.
  pollfd end{.fd = _socket.descriptor(), .events = POLLRDHUP, .revents = 0};
  return !_leaving && poll(&end, 1, 0) == 0 &&
         std::chrono::steady_clock::now() - _lastWord < kLongestSilence;
}

void Guest::sendFrame(uint16 id, ByteView payload) {
  // The length counts the two bytes of the id but not itself: a payload of 3 bytes is announced as
  // 5. Nothing goes to the socket yet; that is for flush.
  if (_lengthSize == 2)
    appendBig(_waiting, uint16(payload.size() + 2));
  else
    appendBig(_waiting, uint32(payload.size() + 2));
  appendBig(_waiting, id);
  _waiting.insert(_waiting.end(), payload.begin(), payload.end());
  // Comes last, so that the whole frame is in _waiting for refuse to find once the exception has
  // ended the answer.
  if (theRefused == this && tellsHowItWent(id, payload)) throw Refusal();
}

std::vector<Guest::Frame> Guest::takeWaiting() {
  const auto waiting = std::exchange(_waiting, {});
  std::vector<Frame> frames;
  for (ByteReader reader(waiting); reader.left();) {
    const size_t length = _lengthSize == 2 ? reader.big<uint16>() : reader.big<uint32>();
    const auto id = reader.big<uint16>();
    // The reader has just passed length and id, so the payload starts as far from the end as there
    // are bytes left.
    const auto payload = waiting.end() - ptrdiff_t(reader.left());
    frames.emplace_back(id, Bytes(payload, payload + ptrdiff_t(length - 2)));
    reader.skip(length - 2);
  }
  return frames;
}

ProtocolServer::ProtocolServer(std::string name, size_t lengthSize, std::recursive_mutex& turn)
    : _name(std::move(name)), _lengthSize(lengthSize), _turn(turn) {}

ProtocolServer::~ProtocolServer() { end(); }

void ProtocolServer::end() {
  // The thread looks at this between rounds only. Who calls must not hold the turn, or the round
  // that is joined could never finish. A second call finds nothing to join.
  _ending = true;
  if (_thread.joinable()) _thread.join();
}

std::string ProtocolServer::messageName(uint16 id) const { return nameOf(PacketIdToClient(id)); }

Mishap ProtocolServer::beginMishap(uint16 id, Mishap mishap) {
  std::lock_guard lock(_mutex);
  // An id that was never set starts as None, the enum's first value.
  return std::exchange(_mishaps[id], mishap);
}
void ProtocolServer::mishap(uint16 id, Mishap mishap) {
  const auto before = beginMishap(id, mishap);
  if (before == Mishap::Late || before == Mishap::Held)
    awaitRound();  // the answers are on their way
}
void ProtocolServer::close() {
  // Set before the wait, so that a whole round has seen it and everybody is gone when this
  // returns.
  _closed = true;
  awaitRound();
}
void ProtocolServer::open() { _closed = false; }

std::vector<uint16> ProtocolServer::takeHeard() {
  std::lock_guard lock(_mutex);
  return std::exchange(_heard, {});
}

/// One that began after the call, from its begin to its end.
void ProtocolServer::awaitRound() const {
  // A round may be half over at the call and have passed some guests already, so it takes two
  // counts: from 7 it waits for 9. The unsigned difference holds when the counter wraps. Without a
  // running thread this would never return.
  const uint32 begin = _rounds;
  for (uint32 now = begin; now - begin < 2; now = _rounds) _rounds.wait(now);
}

void ProtocolServer::serve() {
  while (!_ending) {
    std::vector<pollfd> sources{{.fd = _door.descriptor(), .events = POLLIN, .revents = 0}};
    {
      // Held just to list the sockets, so that others can have the turn while poll sleeps.
      std::lock_guard lock(_turn);
      for (auto& guest : _guests)
        sources.push_back({.fd = guest._socket.descriptor(),
                           .events = short(guest.isToSend(_time) ? POLLIN | POLLOUT : POLLIN),
                           .revents = 0});
    }
    // Merely wakes the thread. Every guest is served afterwards, also when the time ran out, as
    // lagging answers may have come due.
    poll(sources.data(), sources.size(), kLongestSleep);
    serveAll();
    ++_rounds;
    _rounds.notify_all();
  }
}

void ProtocolServer::serveAll() {
  std::lock_guard lock(_turn);
  while (Socket socket = _door.accept())
    if (!_closed) _guests.emplace_back(std::move(socket), _lengthSize);
  for (auto& guest : _guests) let(guest);
  std::erase_if(_guests, [&](auto& guest) {
    const bool leaves = guest._leaving || _closed;
    if (leaves) sayGoodbye(guest);
    return leaves;
  });
}

void ProtocolServer::flushAll() {
  // Each guest has its own try: one broken connection marks that guest as leaving, and the others
  // still get theirs.
  for (auto& guest : _guests) try {
      flush(guest);
    } catch (const std::system_error&) {
      guest._leaving = true;
    }
}

/// Reads and answers until there is nothing more to read: only then counts as handled what came.
void ProtocolServer::let(Guest& guest) {
  try {
    // Emptied first, because a message whose mishap is still Late is put back into _late by the
    // call.
    for (auto& [id, payload] : std::exchange(guest._late, {}))
      answerUnlessMishap(guest, id, payload);
    letGo(guest);
    uint8 space[4096];
    while (size_t count = guest._socket.receive(space)) {
      guest._lastWord = std::chrono::steady_clock::now();
      guest._arrived.insert(guest._arrived.end(), space, space + count);
      // One read can bring several frames, or part of one, whose bytes stay in _arrived until the
      // rest is there.
      while (!guest._leaving && takeFrame(guest)) {
      }
      flush(guest);
    }
    flush(guest);
  } catch (const std::system_error&) {
    guest._leaving = true;  // the client hung up
  } catch (const DataError& error) {
    logWarning("{}: a message that makes no sense: {}", _name, error.what());
    guest._leaving = true;
  }
}

bool ProtocolServer::takeFrame(Guest& guest) {
  ByteReader reader(guest._arrived);
  // Two bytes of length and two of id; questions have this form whatever _lengthSize says of the
  // answers. A length of 5 means 3 bytes of payload, and 7 bytes leave _arrived.
  if (reader.left() < 4) return false;
  size_t length = reader.big<uint16>();
  if (length < 2) throw DataError("a frame without an id");
  if (reader.left() < length) return false;
  auto id = reader.big<uint16>();
  Bytes payload(guest._arrived.begin() + 4, guest._arrived.begin() + ptrdiff_t(2 + length));
  guest._arrived.erase(guest._arrived.begin(), guest._arrived.begin() + ptrdiff_t(2 + length));
  logInfo("{} <- {} ({} bytes)", _name, messageName(id), payload.size());
  hear(id);
  answerUnlessMishap(guest, id, payload);
  return true;
}

void ProtocolServer::hear(uint16 id) {
  constexpr size_t kMost = 1000;
  std::lock_guard lock(_mutex);
  // Drops the older half at once, so the list needn't be moved for each further message.
  if (_heard.size() == kMost) _heard.erase(_heard.begin(), _heard.begin() + kMost / 2);
  _heard.push_back(id);
}

void ProtocolServer::answerUnlessMishap(Guest& guest, uint16 id, ByteView payload) {
  Mishap mishap;
  {
    std::lock_guard lock(_mutex);
    mishap = _mishaps[id];
  }
  if (mishap == Mishap::Silence) return;
  if (mishap == Mishap::Late) {
    guest._late.emplace_back(id, Bytes(payload.begin(), payload.end()));
    return;
  }
  if (mishap == Mishap::HangUp) return guest.hangUp();
  // Sends off what waited before, so that _waiting holds this answer alone for the mishaps below
  // to change.
  flush(guest);
  if (mishap == Mishap::Refused) {
    try {
      theRefused = &guest, theRefusedQuestion = id;
      const AtEnd toldAll([] { theRefused = nullptr; });
      answerInVain(guest, id, payload);
    } catch (const Refusal&) {
    }
    // Reached whether a Refusal ended the attempt or it ran to its end.
    refuse(guest, id);
  } else
    this->answer(guest, id, payload);
  if (mishap == Mishap::Held) hold(guest, id);
  if (mishap == Mishap::Garbled)
    for (size_t i = _lengthSize + 2; i < guest._waiting.size(); ++i) guest._waiting[i] = 0xFF;
  if (mishap == Mishap::Cut) {
    // The length still announces the whole: of an answer of 10 bytes, 5 go out.
    guest._waiting.resize(guest._waiting.size() / 2);
    flush(guest);
    guest.hangUp();
  }
}

namespace {
/// A few answers travel under another id than their question: then it is the first one.
template <class Frames>
auto answerAmong(Frames& frames, uint16 id) {
  const auto answer = std::ranges::find(frames, id, &Frames::value_type::first);
  return answer == frames.end() ? frames.begin() : answer;
}
}  // namespace

/// Keeps back of what waits the answer alone, and what could have said no besides.
void ProtocolServer::hold(Guest& guest, uint16 id) {
  auto frames = guest.takeWaiting();
  const auto answer = answerAmong(frames, id);
  // takeWaiting has emptied _waiting, so sendFrame can refill it here with what isn't kept. What
  // is kept goes under the question's id, by which letGo looks up the mishap.
  for (auto frame = frames.begin(); frame != frames.end(); ++frame)
    if (frame == answer || !refusal(frame->first).empty())
      guest._held.emplace_back(id, std::move(*frame));
    else
      guest.sendFrame(frame->first, frame->second);
}
void ProtocolServer::letGo(Guest& guest) {
  std::lock_guard lock(_mutex);
  std::erase_if(guest._held, [&](const auto& held) {
    if (_mishaps[held.first] == Mishap::Held) return false;
    guest.sendFrame(held.second.first, held.second.second);
    return true;
  });
}

/// Keeps of what waits the answer alone, and what can say no besides.
void ProtocolServer::refuse(Guest& guest, uint16 id) {
  auto answers = guest.takeWaiting();
  // Without a byte there is no place for the 1 that is written below.
  std::erase_if(answers, [](const auto& frame) { return frame.second.empty(); });
  const auto refused = answerAmong(answers, id);
  if (refused == answers.end()) return;
  if (auto no = refusal(id); !no.empty())
    refused->second = std::move(no);
  else
    refused->second[0] = 1;
  guest.sendFrame(refused->first, refused->second);
  for (const auto& [sent, payload] : answers)
    if (const auto no = refusal(sent); sent != refused->first && !no.empty())
      guest.sendFrame(sent, no);
}

/// What was sent before the server hangs up still arrives.
void ProtocolServer::flush(Guest& guest) {
  auto& underway = guest._underway;
  // Stamped with the lag of this moment; all that was queued since the last flush travels as one
  // piece.
  if (!guest._waiting.empty())
    underway.emplace_back(_time + _lag, std::exchange(guest._waiting, {}));
  // For a guest who leaves everything is due now, as it is forgotten at the end of the round.
  const double now = guest._leaving ? std::numeric_limits<double>::infinity() : _time;
  while (guest.isToSend(now)) {
    auto& bytes = underway.front().second;
    bytes.erase(bytes.begin(), bytes.begin() + ptrdiff_t(guest._socket.send(bytes)));
    // The socket took only a part. The rest stays in front, so the order holds, and isToSend has
    // the next round ask for POLLOUT.
    if (!bytes.empty()) return;
    underway.pop_front();
  }
}

}  // namespace morva::sample
