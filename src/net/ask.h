// Asks a server, and waits for its answer:
//
//   auto answer = co_await ask<ResultPacket>(PI_AvatarDelete, PlayerUuidPacket{uuid}, kPatience,
//                                            whileAlive());
//   if (!answer) co_return;  // answer.ending tells why
//
// The answer's handler runs first, if it has one: by the time the asker goes on, the store is
// right. As every wait, this one throws Cancelled once its token is cancelled.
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

  constexpr Ids(PacketIdToLogin id) : question(id), answer(id) {}
  consteval Ids(PacketIdToClient id) : question(id), answer(answerTo(id)) {
    if (answerTo(id).speech == kUnanswered) throw "no server answers this";
    if (!settles && (id.speech == kSettled || answerTo(id).speech == kSettled))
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
/// For `askAndSettle` and `askAndFollow`.
template <class Answer, PacketIdToClient answerId = PacketIdToClient{}>
using Settled = detail::Ids<Answer, answerId, true>;

namespace detail {

Task<Ending> endingOf(std::shared_ptr<AwaitedFrame> frame, Patience patience, CancelToken token,
                      bool isSettled = false);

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

// ---- What moves things, money or membership

/// For `settled`: the answer's handler has the store follow, or the server tells all that changes.
constexpr auto kStoredAlready = [](const auto& /*answer*/) {};

/// Has the server tell anew what a question was about.
using Reread = void (*)();
/// It tells so only when the player comes.
constexpr Reread kToldOnlyOnce = nullptr;

namespace detail {

template <class Answer>
struct Outcome {
  std::function<void(const Answer& answer)> tell;
  bool isOver = false, isHeard = false;  // for whoever asked
};
template <class Answer>
using OutcomeRef = std::shared_ptr<Outcome<Answer>>;

template <class Answer, class Settle>
Task<> settle(Question<Answer> question, OutcomeRef<Answer> outcome, Settle settled,
              Reread reread) {
  const auto frame = question.frame;
  co_await until([=] { return frame->isOver(); });
  if (frame->state != AwaitedFrame::State::Came) co_return;
  settled(**question.answer);
  if (frame->isDoubtful && reread) reread();
  if (outcome->tell) outcome->tell(**question.answer);
}

template <class Answer>
Task<Reply<Answer>> hear(Question<Answer> question, OutcomeRef<Answer> outcome, Task<> settling,
                         Patience patience, CancelToken token, Reread reread) {
  const AtEnd over([=] { outcome->isOver = true; });
  const auto ending = co_await endingOf(question.frame, patience, token, /*isSettled=*/true);
  if (ending == Ending::Answered) co_await std::move(settling);
  if (ending == Ending::TimedOut && reread) reread();
  outcome->isHeard = ending == Ending::Answered;
  co_return question.reply(ending);
}

template <class Answer, class Tell>
Task<> tellIfUnheard(Question<Answer> question, OutcomeRef<Answer> outcome, Tell tell) {
  const auto frame = question.frame;
  co_await until([=] { return frame->isOver() && outcome->isOver; });
  if (frame->state == AwaitedFrame::State::Came && !outcome->isHeard) tell(**question.answer);
}

/// A function, or a lambda that captures nothing.
template <class Tell>
concept KeepsNothing =
    std::is_empty_v<Tell> || std::is_function_v<std::remove_pointer_t<std::decay_t<Tell>>>;

}  // namespace detail

/// What has been asked by `askAndSettle`. Whoever wants to wait for it says first how the player
/// hears what came of it: that must not hang on a menu which may be closed by then, or which has
/// given up. So what tells it captures nothing, and is handed copies of what it needs:
///
///   co_await awaited(RequestItemLock(uuid, true, whileAlive()).tells(tellLocked,
///   item->getName()));
template <class Answer>
class [[nodiscard]] Settling {
 public:
  /// There was nothing to ask, and no answer comes.
  Settling() : _reply(none()) {}
  Settling(detail::Question<Answer> question, detail::OutcomeRef<Answer> outcome,
           Task<Reply<Answer>> reply)
      : _question(std::move(question)), _outcome(std::move(outcome)), _reply(std::move(reply)) {}

  /// `tell(answer, values...)`, as soon as there is an answer.
  template <detail::KeepsNothing Tell, class... Values>
  Task<Reply<Answer>> tells(Tell tell, Values... values) && {
    if (_outcome) _outcome->tell = [=](const Answer& answer) { tell(answer, values...); };
    return std::move(_reply);
  }
  /// For who shows an outcome in its time, behind a scene or in a window of its own: `tell` is
  /// called if nobody waits any more.
  template <detail::KeepsNothing Tell, class... Values>
  Task<Reply<Answer>> tellsIfLate(Tell tell, Values... values) && {
    if (_outcome)
      detail::tellIfUnheard(*_question, _outcome,
                            [=](const Answer& answer) { tell(answer, values...); });
    return std::move(_reply);
  }
  /// What the server tells besides, or what has changed on the screen, says it all.
  Task<Reply<Answer>> showsItself() && { return std::move(_reply); }

 private:
  static Task<Reply<Answer>> none() { co_return {}; }

  std::optional<detail::Question<Answer>> _question;
  detail::OutcomeRef<Answer> _outcome;
  Task<Reply<Answer>> _reply;
};

/// For an answer by which things, money or membership move, or which doesn't tell what it is about:
/// `settled` has the store follow, however late it comes, and whether or not the asker has waited.
/// When it doesn't come in time, or may belong to another question, `reread` sets right what is
/// known.
template <class Answer, PacketIdToClient answerId = PacketIdToClient{}, class Record, class Settle>
Settling<Answer> askAndSettle(std::type_identity_t<Settled<Answer, answerId>> id,
                              const Record& record, Patience patience, CancelToken token,
                              Settle settled, Reread reread) {
  detail::Question<Answer> question(id.question, record, id.answer);
  const auto outcome = std::make_shared<detail::Outcome<Answer>>();
  auto settling = detail::settle(question, outcome, std::move(settled), reread);
  auto reply =
      detail::hear(question, outcome, std::move(settling), patience, std::move(token), reread);
  return {std::move(question), outcome, std::move(reply)};
}
template <class Answer, PacketIdToClient answerId = PacketIdToClient{}, BearsId Question,
          class Settle>
Settling<Answer> askAndSettle(const Question& question, Patience patience, CancelToken token,
                              Settle settled, Reread reread) {
  return askAndSettle<Answer, answerId>(Question::id, question, patience, std::move(token),
                                        std::move(settled), reread);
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
