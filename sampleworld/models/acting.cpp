/*
 * Fills in the keys between a few poses. It collects the bones that the moments turn, adds the
 * body, eases each from one moment to the next, and drops those that stay at rest throughout.
 */
#include "sampleworld/models/acting.h"

namespace morva::sample {
namespace {

constexpr int kStep = 2;  // frames between keys

bool rests(const FigureMotion::Key& key) {
  return key.turn == Quaternion{} && key.move == Vector3{} && key.size == Vector3{1, 1, 1};
}

}  // namespace

FigureMotion::Action act(int frames, int body, const std::vector<Moment>& moments) {
  std::set<int> bones{body};
  for (auto& moment : moments)
    for (auto& [bone, turn] : moment.pose.turns) bones.insert(bone);

  FigureMotion::Action action{.frames = frames};
  for (size_t i = 0; i < moments.size(); ++i) {
    auto& [start, from] = moments[i];
    auto& [end, to] = moments[std::min(i + 1, moments.size() - 1)];
    // The last moment is paired with itself and still gets one key. Moments at 0 and 5 give keys
    // at 0, 2, 4 and 5.
    for (int frame = start; frame < std::max(end, start + 1); frame += kStep) {
      float part = end > start ? float(frame - start) / float(end - start) : 0;
      // Eases in and out: .25 becomes about .16.
      part = part * part * (3 - 2 * part);
      for (int bone : bones) {
        auto turn = Quaternion::euler(lerp(from.turn(bone), to.turn(bone), part));
        FigureMotion::Key key{.frame = frame, .turn = turn};
        if (bone == body)
          key.move = lerp(from.move, to.move, part), key.size = lerp(from.size, to.size, part);
        action.bones[bone].push_back(key);
      }
    }
  }
  std::erase_if(action.bones, [](auto& bone) { return std::ranges::all_of(bone.second, rests); });
  return action;
}

}  // namespace morva::sample
