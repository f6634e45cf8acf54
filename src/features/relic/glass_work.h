// What is done to crystals and to the glass, each in one go: a question, a moment to think better
// of it, the server's word, a flash, and the outcome. By then the store is right. One that is left
// undone ends as a wait does whose token is cancelled.
#pragma once
#include "engine/base/at_end.h"
#include "engine/object/event.h"
#include "engine/task/waits.h"
#include "engine/ui/picture.h"
#include "net/requests/relic.h"
#include "state/item.h"
#include "ui/operation_restrict.h"

namespace morva {

class GlassWork : public Component {
 public:
  /// Reads all anew. Who gives up leaves the menu.
  Task<> read();

  Task<> open(ItemRef sealed);
  Task<RelicCrystalPacket> recolor(RelicCrystalPacket crystal);
  Task<RelicCrystalPacket> reshape(RelicCrystalPacket crystal);
  Task<> reseal(RelicCrystalPacket crystal);
  /// False when the player would rather see the crystal.
  Task<bool> convert(RelicCrystalPacket crystal);
  Task<> pickUpAll();
  Task<> changeJob();
  /// Counts down and asks for the next cell; showing it is the menu's.
  Task<> unlock();

  /// Asks until it is granted. After ten seconds the player says whether to wait on, and after a
  /// refusal whether to ask again; what is granted meanwhile closes the question. None when the
  /// player has had enough.
  template <class Answer>
  Task<Granted<Answer>> insist(std::function<Task<Granted<Answer>>()> request) {
    const auto tries = std::make_shared<Tries<Answer>>();
    bool wasSilent = false;
    do {
      if (!tries->open) listen(request(), tries);  // else what is only late would be done twice
      const auto block = InputBlock::raise();
      const bool isAnswered = co_await until([=] { return tries->granted || !tries->open; },
                                             kPatienceSeconds, whileAlive());
      wasSilent = wasSilent || !isAnswered;
    } while (!tries->granted && co_await wantsAgain([=] { return bool(tries->granted); }));
    if (wasSilent) co_await read();  // then nothing is on its way any more
    co_return tries->granted;
  }

  /// All white for a moment; a tap ends it.
  Task<> flash(float rise, float fall);
  void endFlash() { _isFlashOver = true; }

  MEMBERS(GlassWork, Component, _flash, _leave, endFlash)

 private:
  static constexpr double kPatienceSeconds = 10;
  template <class Answer>
  struct Tries {
    Granted<Answer> granted;
    int32 open = 0;  // without an answer
  };
  template <class Answer>
  static Task<> listen(Task<Granted<Answer>> request, std::shared_ptr<Tries<Answer>> tries) {
    ++tries->open;
    const AtEnd answered([=] { --tries->open; });
    if (auto granted = co_await std::move(request)) tries->granted = std::move(granted);
  }
  /// False, too, once it is done.
  Task<bool> wantsAgain(std::function<bool()> isDone);

  /// False when the player doesn't let it happen.
  Task<bool> countDown(const char* message, float length);
  /// Throws Cancelled unless the player agrees.
  Task<> confirm(std::string message, const char* yes, const char* no);
  /// The countdown, the server's word and the flash. Throws Cancelled when nothing comes of it.
  template <class Answer>
  Task<Answer> change(const char* message, std::function<Task<Granted<Answer>>()> request);
  /// The same without the countdown.
  template <class Answer>
  Task<Answer> carryOut(std::function<Task<Granted<Answer>>()> request);
  /// Until the player has closed it.
  Task<> tell(std::string message);

  struct Reroll;
  Task<RelicCrystalPacket> reroll(Reroll kind, RelicCrystalPacket crystal);

  Ref<Picture> _flash;
  UIEvent<> _leave;
  bool _isFlashOver = false;
};

}  // namespace morva
