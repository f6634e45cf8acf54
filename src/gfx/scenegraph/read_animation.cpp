/*
 * Reads the three animation records of a scene file: controllers, tracks and key frame sequences.
 * A track joins the other two, taking its weight from the controller and its place from the
 * sequence, so both must have been read before it. Fields are read in the file's order, and unused
 * ones still have to be consumed to keep the reader in step.
 */
#include "gfx/scenegraph/record_reader.h"

namespace morva::m3g {

int Reader::animationController() {
  object3D();
  real();  // speed: the models run by their world's clock alone
  float weight = real();
  _bytes.skip(4 + 4 + 4 + 4);
  // A negative weight counts as 1.
  return append(_controllers, weight < 0 ? 1 : weight);
}

int Reader::animationTrack() {
  object3D();
  int sequence = reference(KEYFRAMESEQUENCE), controller = reference(ANIMATIONCONTROLLER);
  AnimationTrack track{.property = Property(number())};
  // A sequence without key frames is refused because KeyframeSequence::at reads one without
  // checking. Such a track is still appended, with its sequence left at -1.
  if (sequence >= 0 && controller >= 0 && !_world->sequences[size_t(sequence)].keyframes.empty()) {
    track.sequence = sequence;
    track.weight = _controllers[size_t(controller)];
  }
  return append(_tracks, track);
}

int Reader::keyframeSequence() {
  object3D();
  KeyframeSequence sequence;
  sequence.interpolation = Interpolation(_bytes.byte());
  sequence.loops = _bytes.byte() == 193;
  uint8 encoding = _bytes.byte();
  sequence.duration = _bytes.little<int32>();
  uint32 first = number(), last = number(), components = number(), count = number();
  sequence.components = int(std::min<uint32>(components, 4));

  std::vector<float> bias, scale;
  if (encoding != 0) {
    _bytes.count(components, 8);
    for (auto* part : {&bias, &scale})
      for (uint32 i = 0; i < components; ++i) part->push_back(real());
  }
  auto value = [&](uint32 component) {
    if (encoding == 0) return real();
    float part = encoding == 1 ? _bytes.byte() / 255.f : _bytes.little<uint16>() / 65535.f;
    // With scale 10 and bias -1, a stored byte of 51 gives 0.2 * 10 - 1 = 1.
    return part * scale[component] + bias[component];
  };
  constexpr size_t kSizes[] = {4, 1, 2};
  bool isTurn = sequence.interpolation == Interpolation::SLERP ||
                sequence.interpolation == Interpolation::SQUAD;
  // An unknown encoding leaves the sequence without key frames, so tracks won't use it.
  if (encoding < std::size(kSizes)) {
    // A key frame takes 4 bytes for its time plus its components: three of two bytes make 10.
    sequence.keyframes.resize(_bytes.count(count, 4 + components * kSizes[encoding]));
    for (auto& [time, values] : sequence.keyframes) {
      time = _bytes.little<int32>();
      float ignored;
      float* parts[] = {&values.x, &values.y, &values.z, &values.w, &ignored};
      // Components past the fourth are read and dropped, or the next key frame would start at the
      // wrong byte.
      for (uint32 i = 0; i < components; ++i) *parts[std::min<uint32>(i, 4)] = value(i);
      // Blending needs unit quaternions: KeyframeSequence::squad takes angles from w.
      if (isTurn) {
        auto [x, y, z, w] = Quaternion{values.x, values.y, values.z, values.w}.normalized();
        values = {x, y, z, w};
      }
    }
  }
  // If either index is out of range both stay 0, and the sequence then holds its first key frame's
  // value at all times.
  if (first < sequence.keyframes.size() && last < sequence.keyframes.size())
    sequence.first = first, sequence.last = last;
  return append(_world->sequences, std::move(sequence));
}

}  // namespace morva::m3g
