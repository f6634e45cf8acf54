// How the field looks: fog, sky, models and weather.
#include "presentation/effects/env_effect_manager.h"
#include "script/engine/interpreter.h"
#include "world/area/area_manager.h"
#include "world/area/fog.h"

namespace morva {
namespace {

AreaLook& look() { return AreaManager::Instance()->look; }

/// A colour and its distances; or a move between distances, in 30ths of a second. Other values can
/// stand in for those of old scripts, whose variables are then theirs.
void setFog(Run& run) {
  // The first value is a byte, the others are full numbers. All are read before any is used, in
  // the order in which the script holds them.
  const int32 mask = run.code.byte();
  FogConfig::Operands values{run.code.byte()};
  for (size_t i = 1; i < values.size(); ++i) values[i] = run.code.read<int32>();
  const int32 group = AreaData::group(AreaManager::Instance()->getAreaID());
  // This has to see the values as the script wrote them, so it runs before variables are looked
  // up. Afterwards bit i of the mask says that value i is a variable's number: a mask of 6 looks
  // up the second and the third.
  fogConfig().CheckScriptFogParams(fmt::format("sc_{}.bin", group), values);
  for (size_t i = 0; i < values.size(); ++i)
    if (mask >> i & 1) values[i] = run.value(values[i]);
  // The first value chooses what the other five mean: a move with its distances, or three parts of
  // a colour and two distances.
  const auto [moves, a, b, c, d, e] = values;
  if (moves) {
    look().setFogDistance(b, c);
    look().setFogAnimeDistance(a, b, c, d, e);
  } else {
    look().setFogColor(a, b, c, 0);
    look().setBackColor(a, b, c, 255);
    // Near and far must differ: 50 and 50 become 50 and 51.
    look().setFogDistance(d, d == e ? e + 1 : e);
  }
}
const auto fogs = command<setFog>(198);

void setSky(int32 red, int32 green, int32 blue) { look().setBackColor(red, green, blue, 255); }
const auto skies = command<setSky>(247, masked);

void setAir(int32 backRed, int32 backGreen, int32 backBlue, int32 fogRed, int32 fogGreen,
            int32 fogBlue, int32 fogNear, int32 fogFar, int32 viewNear, int32 viewFar) {
  // Parts from 0 to 255 become 0 to 1. As in setFog, the background is opaque and the fog's alpha
  // is 0.
  const auto color = [](int32 red, int32 green, int32 blue, float alpha) {
    return Color{float(red) / 255, float(green) / 255, float(blue) / 255, alpha};
  };
  AreaAir air{color(backRed, backGreen, backBlue, 1),
              color(fogRed, fogGreen, fogBlue, 0),
              fogNear,
              fogFar,
              viewNear,
              viewFar};
  // The check gets the finished air before the look does, so it must stay ahead of setAir.
  fogConfig().CheckAreaFogParams(AreaManager::Instance()->getAreaID(), air);
  look().setAir(air);
}
const auto airs = command<setAir>(335);

void showModels(int32 land, int32 objects) {
  look().SetDrawMainMapModelID(land);
  look().SetDrawObjMapModelID(objects);
}
const auto models = command<showModels>(334);

// A negative file creates nothing. The speed comes in tenths, so 15 means 1.5.
void addWeather(int32 id, int32 file, int32 alpha, int32 speed) {
  if (file >= 0)
    EnvEffectManager::Instance()->CreateEnvEffect3D(id, file, float(speed) / 10, alpha);
}
const auto weathers = command<addWeather>(330);

/// -1 ends all of it.
void endWeather(int32 id) {
  // A single one is ended by the id that addWeather gave it.
  const auto weather = EnvEffectManager::Instance();
  id < 0 ? weather->DisposeAll() : weather->DisposeSelect(id);
}
const auto weatherEnds = command<endWeather>(331);

}  // namespace
}  // namespace morva
