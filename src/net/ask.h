// Asks a server, and waits for its answer:
//
//   auto answer = co_await ask<ResultPacket>(PI_AvatarDelete, PlayerUuidPacket{uuid}, kPatience,
//                                            whileAlive());
//   if (!answer) co_return;  // answer.ending tells why
//
// The answer's handler runs first, if it has one: by the time the asker goes on, the store is
// right. As every wait, this one throws Cancelled once its token is cancelled.
//
// What moves things, money, points or membership is a deed, and never asked like this:
// `net/deed.h`.
#pragma once
#include <functional>
#include <optional>

#include "engine/base/at_end.h"
#include "engine/task/waits.h"
#include "net/send.h"

namespace morva {

struct Patience {
  enum Then {
    GivesUp,
    EndsLink,  // without this answer the link is of no use
    WaitsOn,   // however long, though the answer counts as overdue
  };
  double seconds;
  Then then;

  constexpr Patience(double length, Then atItsEnd = GivesUp) : seconds(length), then(atItsEnd) {}
};
constexpr Patience kPatience{15}, kOrLinkEnds{15, Patience::EndsLink};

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

/// What is asked, and the id under which the answer travels: the one that is told, else that of the
/// answer's record, else the question's. The compiler refuses a question that no server answers.
template <class Answer, PacketIdToClient answerId, bool settles>
struct Ids {
  uint16 question, answer;
  bool isOneAtATime = false;

  constexpr Ids(PacketIdToLogin id) : question(id), answer(id) {}
  consteval Ids(PacketIdToClient id)
      : question(id), answer(answerTo(id)), isOneAtATime(id.speech == kOneAtATime) {
    if (answerTo(id).speech == kUnanswered) throw "no server answers this";
    if (!settles && (isDeed(id) || isDeed(answerTo(id))))
      throw "a late answer to this would be lost: askAndSettle hears it";
  }
  static consteval PacketIdToClient answerTo(PacketIdToClient id) {
    if constexpr (answerId != 0)
      return answerId;
    else if constexpr (BearsId<Answer>)
      return Answer::id;
    else
      return id;
  }
};
}  // namespace detail

/// For `ask`. It refuses what is settled.
template <class Answer, PacketIdToClient answerId = PacketIdToClient{}>
using Asked = detail::Ids<Answer, answerId, false>;
namespace detail {

Task<Ending> endingOf(std::shared_ptr<AwaitedFrame> frame, Patience patience, CancelToken token);

/// What was asked. The link keeps it for an answer that comes when nobody waits any more.
template <class Answer>
struct Question {
  std::shared_ptr<std::shared_ptr<Answer>> answer = std::make_shared<std::shared_ptr<Answer>>();
  std::shared_ptr<AwaitedFrame> frame;

  template <class Record>
  Question(uint16 id, const Record& record, uint16 answerId)
      : frame(std::make_shared<AwaitedFrame>(answerId, [told = answer](ByteView payload) {
          *told = std::make_shared<Answer>(Wire<Answer>::read(payload));
        })) {
    clientSocket().Tcp().ask(id, record, frame);
  }
  Reply<Answer> reply(Ending ending) const {
    return {ending == Ending::Answered ? *answer : nullptr, ending};
  }
};

template <class Answer, class Record>
Task<Reply<Answer>> ask(uint16 id, Record record, uint16 answerId, Patience patience,
                        CancelToken token) {
  token.throwIfCancelled();
  const Question<Answer> question(id, record, answerId);
  co_return question.reply(co_await endingOf(question.frame, patience, token));
}

}  // namespace detail

/// For a question whose record travels under several ids.
template <class Answer, PacketIdToClient answerId = PacketIdToClient{}, class Record>
Task<Reply<Answer>> ask(std::type_identity_t<Asked<Answer, answerId>> id, Record record,
                        Patience patience, CancelToken token = {}) {
  return detail::ask<Answer>(id.question, std::move(record), id.answer, patience, std::move(token));
}

/// The question is a record that bears its id. An answer that comes under an id which neither
/// record tells names it: `ask<ResultPacket, PI_GroupJoin>(...)`.
template <class Answer, PacketIdToClient answerId = PacketIdToClient{}, BearsId Question>
Task<Reply<Answer>> ask(Question question, Patience patience, CancelToken token = {}) {
  return ask<Answer, answerId>(Question::id, std::move(question), patience, std::move(token));
}

/// For a question that is an id alone.
template <class Answer, PacketIdToClient answerId = PacketIdToClient{}>
Task<Reply<Answer>> ask(std::type_identity_t<Asked<Answer, answerId>> id, Patience patience,
                        CancelToken token = {}) {
  return ask<Answer, answerId>(id, ZeroPacket{}, patience, std::move(token));
}

/// For an answer that names what it is about. One about something else came late, to an earlier
/// question: then the server is asked once more.
template <class Answer, class Record, class IsMeant>
Task<Reply<Answer>> askAbout(std::type_identity_t<Asked<Answer>> id, Record record,
                             Patience patience, CancelToken token, IsMeant isMeant) {
  constexpr int kTries = 3;
  for (int i = 0; i < kTries; ++i) {
    auto answer = co_await ask<Answer>(id, record, patience, token);
    if (!answer || isMeant(*answer)) co_return answer;
  }
  co_return {nullptr, Ending::TimedOut};
}

/// Waits for what the server tells unasked, the next time that it does. Its handler stores it.
template <BearsId Record>
Task<Ending> told(Patience patience, CancelToken token = {}) {
  auto frame = std::make_shared<AwaitedFrame>(Record::id, [](ByteView) {});
  clientSocket().Tcp().expect(frame);
  const AtEnd leave([=] { frame->state = AwaitedFrame::State::Lost; });  // nobody owes it
  co_return co_await detail::endingOf(frame, patience, token);
}

}  // namespace morva
