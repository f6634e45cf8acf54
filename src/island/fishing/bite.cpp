/*
 * Runs the mark by fixed steps and turns it at either end until the tenth turn loses the bite,
 * with zone and speed worked out once from the odds.
 */
#include "island/fishing/bite.h"

#include <algorithm>
#include <cmath>

namespace morva {
namespace {

constexpr float kStep = 1000.f / 60;  // milliseconds

float zoneOf(const FishingOdds& odds) {
  const int32 ease = (100 - odds.difficulty) / 5, skill = odds.skillPoints / 1000;
  // Difficulty 50 with 3000 skill points and no zone rate gives 10 + 3 = 13 percent, so 0.16 with
  // the mark's width added.
  const float percent = float(odds.zoneRate + 100) / 100 * float(ease) + float(skill);
  return std::clamp(std::trunc(percent), 10.f, 30.f) / 100 + Bite::kMark;
}

}  // namespace

Bite::Bite(const FishingOdds& odds) : _zone(zoneOf(odds)), _speed(kStep / timeOf(odds)) {}

float Bite::timeOf(const FishingOdds& odds) {
  const int32 time = (odds.timeRate + 100) * (2000 - 10 * odds.difficulty);
  return std::clamp(float(time) / 100, 1000.f, 2000.f);
}

float Bite::away() const { return std::abs(_mark - .5f); }

bool Bite::isLost() const { return _turns >= 10; }

void Bite::step() {
  if (isLost() || (_rest > 0 && _rest--)) return;
  _mark += _speed;
  if (_mark >= 0 && _mark <= 1) return;
  _mark = std::clamp(_mark, 0.f, 1.f);
  _speed = -_speed;
  ++_turns;
}

}  // namespace morva
