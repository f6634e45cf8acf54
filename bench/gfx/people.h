// People who walk: what it costs to pose them is what other work in a frame is measured against.
#pragma once
#include <benchmark/benchmark.h>

#include "engine/base/global.h"
#include "engine/object/world.h"
#include "gfx/figure/behaviour.h"
#include "sampleworld/models/person/person.h"

namespace morva {

// Times a frame's late steps and drawing for 350 objects made from one walker. body() makes the
// sample part, walker() reads shape and motions out of sample bytes, and poseFigures sets up the
// people, starts the world and only then enters the timed loop. The globals are reset before and
// after, so that benchmarks in one process don't meet each other's objects.
constexpr int kPeople = 350;

inline const sample::PersonPart& body() {
  static const auto part = sample::makeBody(sample::Gender::Man, sample::outfits({})[0]);
  return part;
}

inline Figure walker() {
  auto motions = sample::makeMotions(sample::Stance::Unarmed);
  return {.shape = std::make_shared<FigureShape>(FigureShape::read(body().model)),
          .textures = {nullptr},
          .mtra = std::make_shared<MCMtra>(MCMtra::read(motions)),
          .units = Figure::kAvatarUnits};
}

inline void poseFigures(benchmark::State& state) {
  resetGlobals();
  std::vector<MCBehaviour*> people;
  Figure figure = walker();
  for (int i = 0; i < kPeople; ++i) {
    auto object = MCBehaviour::CreateBehaviourObject("walker", figure, nullptr);
    // These pointers own nothing; their last use comes before the second resetGlobals.
    people.push_back(object->find<MCBehaviour>().get());
    people.back()->m_animIndex = 1;
    // Spreads the people over the motion, from 0 for the first to 3.49 for the last, so that they
    // don't all ask for one pose.
    people.back()->m_animPlayingTime = float(i) * .01f;
  }
  world().start();
  DrawList list;
  const View everything{.toView = Matrix4::translation({0, 0, 500}),
                        .projection = Matrix4::orthographic(-500, 500, -500, 500, 0, 1000)};
  for (auto _ : state) {
    world().lateSteps();
    list.begin(everything, true);
    for (auto* person : people) person->draw(list);
  }
  resetGlobals();
}

}  // namespace morva
