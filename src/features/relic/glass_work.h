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
#include "ui/awaited.h"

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

  /// Asks until it is granted. After a refusal the player says whether to ask again. None when they
  /// have had enough. Throws Cancelled when the answer takes its time: the player goes on then, and
  /// the store follows it all the same.
  template <class Answer>
  Task<Granted<Answer>> insist(std::function<Deed<Granted<Answer>>()> request) {
    for (;;) {
      const auto deed = co_await heldUp(request());
      whileAlive().throwIfCancelled();  // the menu may have closed meanwhile
      if (!deed.done()) throw Cancelled();
      auto granted = co_await deed;
      if (granted || !co_await wantsAgain()) co_return granted;
    }
  }

  /// All white for a moment; a tap ends it.
  Task<> flash(float rise, float fall);
  void endFlash() { _isFlashOver = true; }

  MEMBERS(GlassWork, Component, _flash, _leave, endFlash)

 private:
  Task<bool> wantsAgain();

  /// False when the player doesn't let it happen.
  Task<bool> countDown(const char* message, float length);
  /// Throws Cancelled unless the player agrees.
  Task<> confirm(std::string message, const char* yes, const char* no);
  /// The countdown, the server's word and the flash. Throws Cancelled when nothing comes of it, and
  /// when the menu closes; then the log says by the name that it is done.
  template <class Answer>
  Task<Answer> change(const char* name, const char* message,
                      std::function<Deed<Granted<Answer>>()> request);
  /// The same without the countdown.
  template <class Answer>
  Task<Answer> carryOut(const char* name, std::function<Deed<Granted<Answer>>()> request);
  /// Until the player has closed it.
  Task<> tell(std::string message);

  struct Reroll;
  Task<RelicCrystalPacket> reroll(Reroll kind, RelicCrystalPacket crystal);

  Ref<Picture> _flash;
  UIEvent<> _leave;
  bool _isFlashOver = false;
};

}  // namespace morva
