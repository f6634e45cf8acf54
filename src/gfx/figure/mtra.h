// A figure's motions: how each bone moves away from its rest in each action.
#pragma once
#include <memory>

#include "engine/base/bytes.h"
#include "engine/math/matrix.h"

namespace morva {

/// Shared by all who move by it, and never changed then: who needs another edition edits a copy.
class MCMtra {
 public:
  /// Throws a DataError at a file that doesn't hold what it claims.
  static MCMtra read(ByteView file);

  int32 actions() const { return int32(_actions.size()); }
  /// How long an action lasts; 0 for one that doesn't exist.
  int32 frames(int32 action) const;

  /// Moves a bone from its rest, which is at `place`, to where it is at `frame`. An action beyond
  /// the last is the first; a bone that the action lacks rests.
  void move(Matrix4& place, int32 action, int32 bone, float frame) const;
  /// Where that is, seen from its rest.
  Matrix4 pose(int32 action, int32 bone, float frame) const {
    Matrix4 place;
    return move(place, action, bone, frame), place;
  }

  // Edits. Those of an action or a bone that doesn't exist do nothing.

  /// Closes a loop: the action's last position leads back into its first within one frame.
  void AddLastKeyFrame(int32 action);
  /// Lets the action run back to its start after its end.
  void AddReverseKeyFrames(int32 action);
  /// What is set moves from one whole frame to the next without what lies between.
  void SetAnimationIgnoreLerpFlags(int32 bone, bool translate, bool rotate, bool scale);
  /// Holds one bone at `frame` while the others move.
  void SetAnimationFixedFrame(int32 action, int32 bone, int32 frame);

  /// The edition whose action is closed, one for all who ask for it.
  static std::shared_ptr<const MCMtra> closed(std::shared_ptr<const MCMtra> motions, int32 action);

 private:
  struct Key {
    Vector3 value;
    float frame = 0;
  };
  struct Track {
    uint32 first = 0, count = 0;  // in _keys
  };
  enum Channel { Move, Scale, Face, Roll, kChannels };
  struct Bone {
    std::array<Track, kChannels> tracks;
    int32 fixedPose = -1;   // in _fixedPoses, in place of tracks
    int32 fixedFrame = -1;  // none
  };
  struct Action {
    int32 frames = 0;
    std::vector<Bone> bones;
    bool closed = false, reversed = false;
  };
  struct Steps {
    bool translate = false, rotate = false, scale = false;
  };
  class Reader;
  struct Editions {
    std::map<int32, std::weak_ptr<const MCMtra>> closed;
    Editions() = default;
    Editions(const Editions&) {}  // an edited copy has none yet
    Editions& operator=(const Editions&) { return closed.clear(), *this; }
  };

  const Bone* find(int32 action, int32 bone) const;
  Vector3 at(const Track& track, float frame) const;
  std::span<const Key> keys(const Track& track) const {
    return {_keys.data() + track.first, track.count};
  }
  Track add(const std::vector<Key>& keys);

  std::vector<Action> _actions;
  std::vector<Key> _keys;
  std::vector<Matrix4> _fixedPoses;
  std::vector<Steps> _steps;  // per bone; empty when all move smoothly
  mutable Editions _editions;
};

/// Turns what is at `place` so that its z points to `direction`; not where that is along z either
/// way.
void face(Matrix4& place, Vector3 direction);

}  // namespace morva
