// Asks a server, and waits for its answer:
//
//   auto answer = co_await ask<ResultPacket>(PI_AvatarDelete, PlayerUuidPacket{uuid}, kPatience,
//                                            whileAlive());
//   if (!answer) co_return;  // answer.ending tells why
//
// The answer's handler runs first, if it has one: by the time the asker goes on, the store is
// right. As every wait, this one throws Cancelled once its token is cancelled.
#pragma once
#include "engine/task/waits.h"
#include "net/send.h"

namespace morva {

struct Patience {
  double seconds;
  bool endsLink = false;  // when it ends: without this answer the link is of no use

  constexpr Patience(double length, bool thenLinkEnds = false)
      : seconds(length), endsLink(thenLinkEnds) {}
};
constexpr Patience kPatience{15}, kOrLinkEnds{15, true};

enum class Ending { Answered, TimedOut, LinkLost };

/// None unless the server answered.
template <class Record>
struct Reply {
  std::shared_ptr<Record> record;
  Ending ending = Ending::Answered;

  explicit operator bool() const { return bool(record); }
  const Record& operator*() const { return *record; }
  const Record* operator->() const { return record.get(); }
};

namespace detail {

Task<Ending> endingOf(std::shared_ptr<AwaitedFrame> frame, Patience patience, CancelToken token);

template <class Answer, class Record>
Task<Reply<Answer>> ask(uint16 id, Record record, uint16 answerId, Patience patience,
                        CancelToken token) {
  token.throwIfCancelled();
  Reply<Answer> reply;
  auto frame = std::make_shared<AwaitedFrame>(answerId, [&reply](ByteView payload) {
    reply.record = std::make_shared<Answer>(Wire<Answer>::read(payload));
  });
  auto& link = clientSocket().Tcp();
  link.expect(frame);
  link.SendPacket(id, record);
  reply.ending = co_await endingOf(frame, patience, token);
  co_return reply;
}

/// The answer travels under its own id if it has one, else under that of the question.
template <class Answer>
constexpr uint16 answerTo(uint16 question) {
  if constexpr (BearsId<Answer>)
    return Answer::id;
  else
    return question;
}

}  // namespace detail

/// For a question whose record travels under several ids.
template <class Answer, uint16 answerId = 0, class Id, class Record>
  requires std::is_enum_v<Id>
Task<Reply<Answer>> ask(Id id, Record record, Patience patience, CancelToken token = {}) {
  return detail::ask<Answer>(id, std::move(record),
                             answerId ? answerId : detail::answerTo<Answer>(id), patience,
                             std::move(token));
}

/// The question is a record that bears its id. An answer that comes under an id which neither
/// record tells names it: `ask<ResultPacket, PI_GroupJoin>(...)`.
template <class Answer, uint16 answerId = 0, BearsId Question>
Task<Reply<Answer>> ask(Question question, Patience patience, CancelToken token = {}) {
  return ask<Answer, answerId>(Question::id, std::move(question), patience, std::move(token));
}

/// For a question that is an id alone.
template <class Answer, uint16 answerId = 0, class Id>
  requires std::is_enum_v<Id>
Task<Reply<Answer>> ask(Id id, Patience patience, CancelToken token = {}) {
  return ask<Answer, answerId>(id, ZeroPacket{}, patience, std::move(token));
}

namespace detail {
template <class Answer, class Id, class Record, class Settle>
Task<> settle(Id id, Record record, Settle settled,
              std::shared_ptr<std::optional<Reply<Answer>>> told) {
  constexpr Patience kHoweverLong = std::numeric_limits<double>::infinity();
  auto reply = co_await morva::ask<Answer>(id, std::move(record), kHoweverLong);
  if (reply) settled(*reply);
  *told = std::move(reply);
}
}  // namespace detail

/// For an answer that doesn't tell what it is about, and changes something all the same: `settled`
/// hears it however late it comes, and whether or not the asker has waited.
template <class Answer, class Id, class Record, class Settle>
  requires std::is_enum_v<Id>
Task<Reply<Answer>> askAndSettle(Id id, Record record, Patience patience, CancelToken token,
                                 Settle settled) {
  const auto told = std::make_shared<std::optional<Reply<Answer>>>();
  detail::settle<Answer>(id, std::move(record), std::move(settled), told);
  const bool isTold = co_await until([=] { return told->has_value(); }, patience.seconds, token);
  co_return isTold ? **told : Reply<Answer>{nullptr, Ending::TimedOut};
}
template <class Answer, BearsId Question, class Settle>
Task<Reply<Answer>> askAndSettle(Question question, Patience patience, CancelToken token,
                                 Settle settled) {
  return askAndSettle<Answer>(Question::id, std::move(question), patience, std::move(token),
                              std::move(settled));
}

/// Waits for what the server tells unasked, the next time that it does. Its handler stores it.
template <BearsId Record>
Task<Ending> told(Patience patience, CancelToken token = {}) {
  auto frame = std::make_shared<AwaitedFrame>(Record::id, [](ByteView) {});
  clientSocket().Tcp().expect(frame);
  co_return co_await detail::endingOf(frame, patience, token);
}

}  // namespace morva
