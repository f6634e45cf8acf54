/*
 * Reads motions into key tracks and moves bones by them. All tracks lie in one list, _keys, and a
 * bone holds only ranges of it, or the index of a fixed pose. Reader fills these once; later, move
 * finds the bone, takes each channel's value from at and applies it to the given matrix. The edits
 * append a longer track and point the bone to it, and closed makes such an edit on a copy that its
 * users share.
 */
#include "gfx/figure/mtra.h"

#include "engine/base/numbers.h"
#include "gfx/figure/mbac.h"

namespace morva {
namespace {

constexpr float kOne = 4096;  // the files' 1.0, and their full turn

bool within(int32 index, size_t size) { return index >= 0 && size_t(index) < size; }

}  // namespace

/// Puts the tracks of a file into a motion.
class MCMtra::Reader {
 public:
  Reader(ByteView file, MCMtra& motion) : _reader(file), _motion(motion) {}

  void read() {
    _reader.skip(4);
    size_t actions = _reader.little<uint16>(), bones = _reader.little<uint16>();
    _reader.skip(20);
    for (; actions > 0; --actions) {
      auto& action = _motion._actions.emplace_back();
      action.frames = _reader.little<uint16>() + 1;
      // Each bone takes at least its kind byte. Every action gets the same number of bones, and
      // move relies on that when it looks up _steps by bone.
      action.bones.resize(_reader.count(bones, 1));
      for (auto& bone : action.bones) readBone(bone);
      _reader.skip(8);
    }
  }

 private:
  void readBone(Bone& bone) {
    switch (_reader.byte()) {
      case 0:
        bone.fixedPose = int32(_motion._fixedPoses.size());
        _motion._fixedPoses.push_back(readBoneMatrix(_reader));
        break;
      case 2:
        // The values in braces are read from left to right, so this order is both the file's and
        // that of Channel.
        bone.tracks = {track(Move), track(Scale), track(Face), track(Roll)};
        break;
      case 3:
        bone.tracks[Move] = _motion.add({{value(Move), 0}});
        bone.tracks[Face] = track(Face);
        // A single key at frame 0 holds for the whole action, because at returns the nearest end
        // outside the keys.
        bone.tracks[Roll] = _motion.add({{constantRoll(), 0}});
        break;
      case 4:
        // Empty tracks have a count of 0, and move leaves such a channel at rest.
        bone.tracks = {Track{}, Track{}, track(Face), track(Roll)};
        break;
      case 5:
        bone.tracks[Face] = track(Face);
        break;
      case 6:
        bone.tracks = {track(Move), Track{}, track(Face), track(Roll)};
        break;
      default:
        break;  // at rest
    }
  }

  Track track(Channel channel) {
    // A key is a 2-byte frame with one 2-byte number for a roll, or with three for the other
    // channels.
    size_t count = _reader.count(_reader.little<uint16>(), channel == Roll ? 4 : 8);
    std::vector<Key> keys(count);
    for (auto& key : keys) {
      key.frame = _reader.little<uint16>();
      key.value = value(channel);
    }
    if (channel == Roll) turnTheShortWay(keys);
    return _motion.add(keys);
  }

  Vector3 value(Channel channel) {
    auto number = [&] { return float(_reader.little<int16>()); };
    if (channel == Roll) return {number() * 360 / kOne, 0, 0};
    Vector3 v{number(), number(), number()};
    if (channel == Move) return v;
    if (channel == Scale) v = {std::abs(v.x), std::abs(v.y), std::abs(v.z)};
    return v / kOne;
  }
  Vector3 constantRoll() {  // in whole degrees, unlike a track's
    // Whole-number division drops the fraction: a stored 1000 gives 87 here, but 87.89 in a track.
    return {float(_reader.little<int16>() * 360 / int32(kOne) % 360), 0, 0};
  }

  // The files hold angles within half a turn; what crosses its end would spin all the way back.
  static void turnTheShortWay(std::vector<Key>& keys) {
    if (keys.size() < 3) return;
    auto turned = [](float angle) { return angle < 0 ? angle + 360 : angle - 360; };
    for (size_t i = 1; i < keys.size(); ++i) {
      float before = keys[i - 1].value.x, &angle = keys[i].value.x;
      float distance = std::abs(angle - before);
      // Takes the other way of writing the same angle if that is nearer to the key before: after
      // 170, -170 becomes 190, a step of 20 and not of 340.
      if (distance > 180 && std::abs(turned(angle) - before) < distance) angle = turned(angle);
    }
    for (size_t i = 2; i < keys.size(); ++i) {
      float before = keys[i - 1].value.x, &angle = keys[i].value.x;
      // Catches what one turn to the other sign couldn't mend. The keys 170, -170, -10, 10 leave
      // the first loop as 170, 190, 350, 10, and here the last becomes 370.
      if (std::abs(angle - before) >= 180) angle += before < 0 ? -360 : 360;
    }
  }

  ByteReader _reader;
  MCMtra& _motion;
};

MCMtra MCMtra::read(ByteView file) {
  MCMtra motion;
  Reader(file, motion).read();
  return motion;
}

int32 MCMtra::frames(int32 action) const {
  return within(action, _actions.size()) ? _actions[size_t(action)].frames : 0;
}

const MCMtra::Bone* MCMtra::find(int32 action, int32 bone) const {
  if (_actions.empty()) return nullptr;
  const auto& bones = _actions[within(action, _actions.size()) ? size_t(action) : 0].bones;
  return within(bone, bones.size()) ? &bones[size_t(bone)] : nullptr;
}

void MCMtra::move(Matrix4& place, int32 action, int32 bone, float frame) const {
  const auto* found = find(action, bone);
  if (!found) return;
  const auto& [tracks, fixedPose, fixedFrame] = *found;
  if (fixedPose >= 0) {
    // A fixed pose has no time, so fixed frames and whole-frame steps don't touch it.
    place = place * _fixedPoses[size_t(fixedPose)];
    return;
  }
  if (fixedFrame >= 0) frame = float(fixedFrame);
  // _steps stays empty until the first flag is set; from then on it has an entry for each bone.
  const Steps steps = _steps.empty() ? Steps{} : _steps[size_t(bone)];
  auto time = [&](bool whole) { return whole ? std::trunc(frame) : frame; };

  // Column by column: a matrix of the pose alone would have to be multiplied.
  if (tracks[Move].count) {
    const Vector3 by = at(tracks[Move], time(steps.translate));
    // Each step works on the right of `place`, in the axes left by the steps before. Moving
    // therefore comes first, while these are still the axes of the rest.
    for (int row = 0; row < 4; ++row)
      place(row, 3) += place(row, 0) * by.x + place(row, 1) * by.y + place(row, 2) * by.z;
  }
  if (tracks[Face].count) face(place, at(tracks[Face], time(steps.rotate)));
  if (tracks[Roll].count) {
    // The roll turns about the new z that face has just set, so it must come after it. Both obey
    // the one rotate flag.
    const float angle = radians(at(tracks[Roll], time(steps.rotate)).x);
    const float sine = std::sin(angle), cosine = std::cos(angle);
    for (int row = 0; row < 4; ++row) {
      const float x = place(row, 0), y = place(row, 1);
      place(row, 0) = x * cosine + y * sine;
      place(row, 1) = y * cosine - x * sine;
    }
  }
  // Last, so that it stretches the bone along its turned axes and leaves its position alone.
  if (tracks[Scale].count) {
    const Vector3 by = at(tracks[Scale], time(steps.scale));
    for (int row = 0; row < 4; ++row)
      place(row, 0) *= by.x, place(row, 1) *= by.y, place(row, 2) *= by.z;
  }
}

// Needs at least one key; callers look at the count first. Between keys the value is blended: with
// 0 at frame 10 and 5 at frame 20, frame 14 gives 2.
Vector3 MCMtra::at(const Track& track, float frame) const {
  auto all = keys(track);
  if (frame < all.front().frame) return all.front().value;
  // The first key later than `frame`. The one before it is not later, so the divisor below is
  // above 0 even where keys share a frame.
  auto next = std::find_if(all.begin(), all.end(), [&](auto& key) { return frame < key.frame; });
  if (next == all.end()) return all.back().value;
  auto before = next - 1;
  return lerp(before->value, next->value, (frame - before->frame) / (next->frame - before->frame));
}

MCMtra::Track MCMtra::add(const std::vector<Key>& keys) {
  // Ranges are indices and survive the growth of _keys, but spans from keys() may not. Edits
  // therefore copy a track before they add to it.
  Track track{uint32(_keys.size()), uint32(keys.size())};
  _keys.insert(_keys.end(), keys.begin(), keys.end());
  return track;
}

void MCMtra::AddLastKeyFrame(int32 id) {
  if (!within(id, _actions.size())) return;
  auto& action = _actions[size_t(id)];
  if (action.closed || action.reversed) return;
  action.closed = true;
  for (auto& bone : action.bones)
    for (int channel = 0; channel < kChannels; ++channel) {
      auto& track = bone.tracks[size_t(channel)];
      bool turns = channel == Face || channel == Roll;
      // A turn needs a third key to be carried on; shorter tracks stay as they are.
      if (track.count < (turns ? 3u : 2u)) continue;
      std::vector<Key> all(keys(track).begin(), keys(track).end());
      Key last = all.back(), before = all[all.size() - 2];
      float between = last.frame - before.frame;
      // The change per frame between the last two keys, or none if they share a frame, which would
      // divide by 0.
      Vector3 onwards = between > 0 ? (last.value - before.value) / between : Vector3{};
      // Moves and scales return to their first value, while turns go on at their last pace: a roll
      // of 80 at frame 8 and 90 at frame 10 gets 95 at frame 11.
      all.push_back({turns ? last.value + onwards : all.front().value, last.frame + 1});
      track = add(all);
    }
}

void MCMtra::AddReverseKeyFrames(int32 id) {
  if (!within(id, _actions.size())) return;
  auto& action = _actions[size_t(id)];
  if (action.reversed) return;
  action.reversed = true;
  for (auto& bone : action.bones)
    for (auto& track : bone.tracks) {
      if (track.count < 2) continue;
      std::vector<Key> all(keys(track).begin(), keys(track).end());
      float end = all.back().frame;
      // Mirrors the keys about the last one, which isn't repeated: frames 0, 4, 10 are followed by
      // 16 and 20.
      for (size_t i = all.size() - 1; i-- > 0;)
        all.push_back({all[i].value, 2 * end - all[i].frame});
      track = add(all);
      action.frames = std::max(action.frames, toWhole<int32>(all.back().frame));
    }
}

void MCMtra::SetAnimationIgnoreLerpFlags(int32 bone, bool translate, bool rotate, bool scale) {
  if (_actions.empty() || !within(bone, _actions[0].bones.size())) return;
  _steps.resize(_actions[0].bones.size());
  _steps[size_t(bone)] = {translate, rotate, scale};
}

void MCMtra::SetAnimationFixedFrame(int32 action, int32 bone, int32 frame) {
  if (!within(action, _actions.size())) return;
  auto& bones = _actions[size_t(action)].bones;
  // Below 0 would mean that no frame is fixed, so negative frames become 0.
  if (within(bone, bones.size())) bones[size_t(bone)].fixedFrame = std::max(frame, 0);
}

std::shared_ptr<const MCMtra> MCMtra::closed(std::shared_ptr<const MCMtra> motions, int32 action) {
  if (!within(action, motions->_actions.size()) || motions->_actions[size_t(action)].closed)
    return motions;
  // Held weakly: an edition lives as long as somebody moves by it, and a later request then makes
  // a new one. The copy starts with an empty map of its own.
  auto& known = motions->_editions.closed[action];
  if (auto edition = known.lock()) return edition;
  auto edition = std::make_shared<MCMtra>(*motions);
  edition->AddLastKeyFrame(action);
  known = edition;
  return edition;
}

// Tilts by the shortest way, so nothing is added about z itself; that is left to the roll. The
// direction may have any length, as blended keys do. Both forms of k equal 1 / (1 + z) for the
// unit direction: (3, 0, -4) has size 5 and gives 5 * 9 / 9 = 5, the same as 1 / (1 - .8). The
// second form avoids adding nearly opposite numbers when the direction points almost straight
// back.
void face(Matrix4& place, Vector3 direction) {
  const float size = length(direction);
  const float aside = direction.x * direction.x + direction.y * direction.y;
  if (aside == 0 || size <= 1e-12f) return;
  // Of the given length, so that no division waits for another: bones are many.
  const float k =
      direction.z > 0 ? size / (size + direction.z) : size * (size - direction.z) / aside;
  const auto [x, y, z] = direction / size;
  for (int row = 0; row < 4; ++row) {
    const float a = place(row, 0), b = place(row, 1), c = place(row, 2);
    const float towards = (a * x + b * y) * k + c;
    place(row, 0) = a - x * towards;
    place(row, 1) = b - y * towards;
    place(row, 2) = a * x + b * y + c * z;
  }
}

}  // namespace morva
