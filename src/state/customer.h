// What the game server has told the client in this session. The receive handlers write here, all
// others read. A record that has not come yet is none.
//
// What belongs to one feature is a part of its own, declared in that feature's header, which says
// what becomes of it when a character enters the world:
//
//   struct Faith {
//     std::optional<FaithStatusInfoPacket> status;
//     void atLogin() { *this = {}; }  // `{}` would keep it for the next character
//   };
//   customer().part<Faith>().status = status;
#pragma once
#include <memory>
#include <vector>

#include "state/changes.h"

namespace morva {

enum class AREA_CHANGE {
  SUCCESS = 0,
  WAIT = 1,    // no other change of area, and no moves, until the answer comes
  FAIL = 2,    // who was refused stands where they stood, and walks on
  SETPOS = 4,  // the server has put the player somewhere
};

class Customer {
 public:
  /// A character enters the world: what belonged to the last one goes. All else outlives a login.
  void Init();

  /// Made at the first look, and from then on the same object for as long as the store is there.
  template <class Part>
  Part& part() {
    static_assert(requires(Part part) { part.atLogin(); }, "what does a login do to this part?");
    static const size_t place = nextPlace();
    if (place >= _parts.size() || !_parts[place]) put(place, std::make_unique<Held<Part>>());
    return static_cast<Held<Part>&>(*_parts[place]).part;
  }

  /// News, for the next pass to tell (state/news.h).
  template <class Flag>
  void raise(Flag change) {
    part<Changes<Flag>>().raise(change);
  }
  void raise(RECIEVED code) { _received.push_back(code); }
  std::vector<RECIEVED> takeReceived() { return std::exchange(_received, {}); }

  int32 loginAvatarUuid = 0;
  AREA_CHANGE sceneState = AREA_CHANGE::SUCCESS;

 private:
  struct AnyPart {
    virtual ~AnyPart() = default;
    virtual void atLogin() = 0;
  };
  template <class Part>
  struct Held final : AnyPart {
    void atLogin() override { part.atLogin(); }
    Part part;
  };
  static size_t nextPlace();
  void put(size_t place, std::unique_ptr<AnyPart> part);

  std::vector<RECIEVED> _received;               // in order, with repeats
  std::vector<std::unique_ptr<AnyPart>> _parts;  // none where nobody has looked
};

Customer& customer();

}  // namespace morva
