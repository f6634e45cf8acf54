// Asks for a deed: what moves things, money, points or membership. Whoever asks for one is told yes
// or no, or nothing at all:
//
//   const auto answer = co_await awaited(SendGuildCreate(name, whileAlive()).named("found"_text));
//   if (answer->result != 0) co_return;  // a no: the server has said so
//
// There is no silence to take for an answer. An answer that takes its time is waited for behind the
// menu, while the player goes on; a yes that comes late does what one on time does. When there is
// no hope of one any more, or no link, the wait ends as if its menu had closed: it throws
// Cancelled, and what is known is read anew. Nobody has to claim anything.
//
// Whoever waits for it says first how the player hears what came of it, for the menu may be gone by
// then.
#pragma once
#include "net/ask.h"

namespace morva {

/// For `askAndSettle` and `askAndFollow`.
template <class Answer, PacketIdToClient answerId = PacketIdToClient{}>
using Settled = detail::Ids<Answer, answerId, true>;

/// The server's yes or no.
template <class Record>
struct Verdict {
  std::shared_ptr<const Record> record;
  /// The player has gone on, and reads of it in the log.
  bool isLate = false;

  const Record& operator*() const { return *record; }
  const Record* operator->() const { return record.get(); }
};

namespace detail {
struct DeedHold;
struct DeedState {
  bool isSlow = false;                   // the player has gone on
  bool isOver = false, isHeard = false;  // for whoever asked
  bool isInTime = false;                 // the answer was there before they had gone on, or away
  std::weak_ptr<const DeedHold> hold;

  /// They have still to take it.
  bool isKept() const { return isInTime && !isHeard && !hold.expired(); }
};
/// Of who may still take the answer.
struct DeedHold {
  std::shared_ptr<DeedState> state;
};
template <class T, class Read, class Result = std::invoke_result_t<Read, T>>
Task<Result> readAs(Task<T> answer, Read read) {
  co_return read(co_await std::move(answer));
}
}  // namespace detail

/// A deed under way. `awaited` holds up the player's touches until it is answered, or slow. Whoever
/// keeps it over something else has heard the answer only once they have taken it.
template <class T>
class Deed {
 public:
  Deed(Task<T> answer, std::shared_ptr<const detail::DeedHold> hold)
      : _answer(std::move(answer)), _hold(std::move(hold)) {}

  bool done() const { return _answer.done(); }
  /// The player shall go on: the answer takes its time.
  bool isSlow() const { return _hold->state->isSlow; }
  /// Of one that is done. Once, like awaiting it.
  T result() const {
    T answer = _answer.result();
    _hold->state->isHeard = true;
    return answer;
  }
  auto operator co_await() const noexcept {
    struct Taking : decltype(_answer.operator co_await()) {
      std::shared_ptr<const detail::DeedHold> hold;
      T await_resume() const {
        T answer = Taking::Awaiter::await_resume();
        hold->state->isHeard = true;
        return answer;
      }
    };
    return Taking{_answer.operator co_await(), _hold};
  }

  /// Tells by `read` what the answer means for whoever asked.
  template <class Read>
  auto as(Read read) && {
    using Result = std::invoke_result_t<Read, T>;
    return Deed<Result>(detail::readAs(std::move(_answer), std::move(read)), std::move(_hold));
  }

 private:
  Task<T> _answer;
  std::shared_ptr<const detail::DeedHold> _hold;
};

/// For `settled`: the answer's handler has the store follow, or the server tells all that changes.
constexpr auto kStoredAlready = [](const auto& /*answer*/) {};

/// How an answer came, for a `settled` that takes it as a second argument.
struct Arrival {
  bool isReadAnew;  // what it is about: what it adds to a sum, or takes off, is in there already
  bool isUnheard;   // nobody waits for it any more
};

/// Has the server tell anew what a question was about.
struct Reread {
  void (*ask)() = nullptr;  // may be none
  bool isNeeded = false;    // the first answer: what was spent would be spent again

  template <std::convertible_to<void (*)()> Ask>
  constexpr Reread(Ask itsAsk, bool itIsNeeded = false) : ask(itsAsk), isNeeded(itIsNeeded) {}
};
/// It tells so only when the player comes.
constexpr Reread kToldOnlyOnce(nullptr, /*itIsNeeded=*/true);
/// It tells so with its next answer, and to ask again costs nothing.
constexpr Reread kToldWhenAskedAgain(nullptr);

/// Whether an answer is a yes, where its result says so.
constexpr auto kIsGranted = [](const auto& answer) { return answer.result == 0; };

/// Whether the last deed with one of those answers is under way; the player reads so, too.
bool isStillAsked(std::initializer_list<uint16> answerIds);
template <std::convertible_to<uint16>... Ids>
bool isStillAsked(Ids... answerIds) {
  return isStillAsked({uint16(answerIds)...});
}
/// By a name, which is a text or its key.
void logDeed(const std::string& name, bool isDone);
/// For `tellsIfLate`, where the answer's handler tells a no: `named` would tell it twice.
void logIfDone(const ResultPacket& answer, const std::string& name);
/// For a trade or a purchase whose answer is lost with the link: nobody has heard what came of it.
void logTradeInDoubt();

namespace detail {

/// Throws Cancelled unless the answer comes.
Task<> untilAnswered(std::shared_ptr<AwaitedFrame> frame, std::shared_ptr<DeedState> state,
                     Patience patience, CancelToken token);

template <class Answer, class Settle>
Task<> settle(Question<Answer> question, std::shared_ptr<const DeedState> state, Patience patience,
              Settle settled, Reread reread) {
  constexpr double kWithoutPatience = 45;
  const auto frame = question.frame;
  std::exception_ptr failure;
  // At once: the server may say next what all comes to by now, and this would count twice.
  frame->whenCame = [&] {
    const Arrival arrival{frame->isDoubtful && reread.ask, frame->isGivenUp || state->isOver};
    try {
      if constexpr (std::is_invocable_v<Settle, const Answer&, Arrival>)
        settled(**question.answer, arrival);
      else
        settled(**question.answer);
    } catch (...) {
      failure = std::current_exception();
    }
  };
  const AtEnd forget([=] { frame->whenCame = nullptr; });
  const auto isOver = [=] { return frame->isOver(); };
  if (!co_await until(isOver, patience.seconds + kWithoutPatience)) {
    frame->isGivenUp = true;
    if (reread.ask) reread.ask();
    co_await until(isOver);
  }
  if (failure) std::rethrow_exception(failure);
  if (frame->isDoubtful && reread.ask) reread.ask();
}

template <class Answer>
Task<Verdict<Answer>> hear(Question<Answer> question, std::shared_ptr<DeedState> state,
                           Task<> settling, Patience patience, CancelToken token) {
  const AtEnd over([=] { state->isOver = true; });
  co_await untilAnswered(question.frame, state, patience, std::move(token));
  co_await std::move(settling);
  state->isInTime = !state->isSlow;
  co_return Verdict<Answer>{*question.answer, state->isSlow};
}

template <class Answer>
Task<Verdict<Answer>> notAsked() {
  throw Cancelled();
  co_return {};
}

template <class Answer, class Tell>
Task<> tellOnceAnswered(Question<Answer> question, Tell tell) {
  const auto frame = question.frame;
  co_await until([=] { return frame->isOver(); });
  if (frame->state == AwaitedFrame::State::Came) tell(**question.answer);
}
template <class Answer, class Tell>
Task<> tellIfLate(Question<Answer> question, std::shared_ptr<const DeedState> state, Tell tell) {
  const auto frame = question.frame;
  co_await nextFrame();
  const bool isAwaited = !state->hold.expired();  // else what the screen shows in time is enough
  co_await until([=] { return frame->isOver() && state->isOver && !state->isKept(); });
  const bool isHeard = state->isInTime && (state->isHeard || !isAwaited);
  if (frame->state == AwaitedFrame::State::Came && !isHeard) tell(**question.answer);
}

/// However long ago whoever asked has gone on.
Task<> tellIfLost(std::shared_ptr<const AwaitedFrame> frame, void (*tell)());

/// A function, or a lambda that captures nothing.
template <class Tell>
concept KeepsNothing =
    std::is_empty_v<Tell> || std::is_function_v<std::remove_pointer_t<std::decay_t<Tell>>>;

}  // namespace detail

/// What has been asked by `askAndSettle`, until it is said how the player hears what came of it.
/// That must not hang on a menu which may be closed by then. So what tells it captures nothing, and
/// is handed copies of what it needs:
///
///   RequestItemLock(uuid, true, whileAlive()).tells(tellLocked, item->getName())
template <class Answer>
class [[nodiscard]] Settling {
 public:
  /// It isn't asked, and the wait for it ends at once.
  Settling() : _reply(detail::notAsked<Answer>()) {}
  Settling(detail::Question<Answer> question, std::shared_ptr<detail::DeedState> state,
           Task<Verdict<Answer>> reply)
      : _question(std::move(question)), _state(std::move(state)), _reply(std::move(reply)) {}

  /// `tell(answer, values...)`, as soon as there is an answer.
  template <detail::KeepsNothing Tell, class... Values>
  Deed<Verdict<Answer>> tells(Tell tell, Values... values) && {
    if (_question)
      detail::tellOnceAnswered(*_question, [=](const Answer& answer) { tell(answer, values...); });
    return deed();
  }
  /// `tell` is called when there is no answer any more, as the link is lost.
  Settling tellsIfLost(void (*tell)()) && {
    if (_question) detail::tellIfLost(_question->frame, tell);
    return std::move(*this);
  }
  /// For who shows an outcome in its time, behind a scene or in a window of its own: `tell` is
  /// called once the player has gone on, or nobody waits any more.
  template <detail::KeepsNothing Tell, class... Values>
  Deed<Verdict<Answer>> tellsIfLate(Tell tell, Values... values) && {
    if (_question)
      detail::tellIfLate(*_question, _state,
                         [=](const Answer& answer) { tell(answer, values...); });
    return deed();
  }
  /// What changes on the screen says it all. Late, the log says by this name, a text or its key,
  /// what came of it.
  template <detail::KeepsNothing IsYes = decltype(kIsGranted)>
  Deed<Verdict<Answer>> named(std::string name, IsYes isYes = {}) && {
    return std::move(*this).tellsIfLate([](const Answer& answer, const std::string& itsName,
                                           IsYes saysYes) { logDeed(itsName, saysYes(answer)); },
                                        std::move(name), isYes);
  }
  /// What the server tells besides, or what has changed on the screen, says it all.
  Deed<Verdict<Answer>> showsItself() && { return deed(); }

 private:
  Deed<Verdict<Answer>> deed() {
    const auto hold = std::make_shared<const detail::DeedHold>(_state);
    _state->hold = hold;
    return {std::move(_reply), hold};
  }

  std::optional<detail::Question<Answer>> _question;
  std::shared_ptr<detail::DeedState> _state = std::make_shared<detail::DeedState>();
  Task<Verdict<Answer>> _reply;
};

/// `settled` has the store follow, however late the answer comes, and whether or not the asker has
/// waited. When it doesn't come, or may belong to another question, `reread` sets right what is
/// known.
template <class Answer, PacketIdToClient answerId = PacketIdToClient{}, class Record, class Settle>
Settling<Answer> askAndSettle(std::type_identity_t<Settled<Answer, answerId>> id,
                              const Record& record, Patience patience, CancelToken token,
                              Settle settled, Reread reread) {
  if (id.isOneAtATime && isStillAsked(id.answer)) return {};
  detail::Question<Answer> question(id.question, record, id.answer);
  question.frame->isNeeded = id.isOneAtATime && reread.isNeeded;
  const auto state = std::make_shared<detail::DeedState>();
  auto settling = detail::settle(question, state, patience, std::move(settled), reread);
  auto reply = detail::hear(question, state, std::move(settling), patience, std::move(token));
  return {std::move(question), state, std::move(reply)};
}
template <class Answer, PacketIdToClient answerId = PacketIdToClient{}, BearsId Question,
          class Settle>
Settling<Answer> askAndSettle(const Question& question, Patience patience, CancelToken token,
                              Settle settled, Reread reread) {
  return askAndSettle<Answer, answerId>(Question::id, question, patience, std::move(token),
                                        std::move(settled), reread);
}

// ---- What is granted or refused

/// For `askAndSettle`.
template <class Follow>
auto ifGranted(Follow follow) {
  return [follow = std::move(follow)](const ResultPacket& answer) {
    if (answer.result == 0) follow();
  };
}

/// Asks for something that the server grants or refuses, and has the store follow:
///
///   return askAndFollow(PI_PetRelease, AvatarUuidPacket{pet}, kPatience, std::move(token),
///                       [=] { herd().remove(pet); }, kToldOnlyOnce);
template <class Wish, class Follow>
Settling<ResultPacket> askAndFollow(Settled<ResultPacket> id, const Wish& wish, Patience patience,
                                    CancelToken token, Follow follow, Reread reread) {
  return askAndSettle<ResultPacket>(id, wish, patience, std::move(token),
                                    ifGranted(std::move(follow)), reread);
}

inline Deed<bool> isGranted(Deed<Verdict<ResultPacket>> deed) {
  return std::move(deed).as([](const auto& answer) { return answer->result == 0; });
}

}  // namespace morva
