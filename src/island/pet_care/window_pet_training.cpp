/*
 * Offers the trainings of one pet, with the current and the marked one told apart.
 * SetTransmitData() reads both from the pet's record; a first tap moves the mark and describe()
 * explains it, a second one asks the player and passes the training to the caller.
 */
#include "island/pet_care/window_pet_training.h"

#include "foundation/localized_text.h"
#include "state/pet_care.h"
#include "state/pet_care_growth.h"
#include "ui/windows/ask.h"

namespace morva {
namespace {

constexpr int32 kRest = PetBaseIslandStatusPacket::RELAX;

std::string questionOf(int32 training, const std::string& name) {
  const auto question = getRString("island_doyou_training"_text, name);
  // Resting needs no warning that the pet changes to rest when its stamina ends.
  if (training == kRest) return question;
  return question + "\n" + getRString("island_when_endstamina"_text) + "\n" +
         getRString("island_change_to_rest"_text);
}

}  // namespace

void WindowPetTraining::SetTransmitData(const WindowTransmitData& data) {
  _data = data;
  const auto* pet = petCare().find(data.Pet);
  if (!pet) return Destory();
  _current = _marked = pet->status.traningNo;
  // This picks which name and description PetGrowth::training() gives, so it has to be set before
  // the list and describe() use it.
  _isInHouse = pet->status.type & PetBaseIslandStatusPacket::HUT;
  _now(getRString("island_pet_now_training"_text,
                  getRString(PetGrowth::training(_current, _isInHouse).name)));
  _trainings->show(std::views::iota(0, PetGrowth::kTrainings),
                   {column([this](int32 one) { return PetGrowth::training(one, _isInHouse).name; }),
                    column([this](int32 one) { return one == _marked; }),
                    column([this](int32 one) { return one == _current; })},
                   [this](int32 one) { tap(one); });
  describe();
}

void WindowPetTraining::describe() {
  constexpr const char* kStamina = "20";
  const auto& [name, description] = PetGrowth::training(_marked, _isInHouse);
  _name(name);
  _explanation(description);
  // Trainings count from 1 where the labels count from 0: training 3 puts the arrow on label 2,
  // and training 0 on none.
  for (size_t i = 0; i < _raised.size(); ++i)
    _raised[i]->setText(int32(i) == _marked - 1 ? "↑" : "");
  _stamina(_marked == kRest ? "0" : kStamina);
}

Task<> WindowPetTraining::tap(int32 training) {
  if (std::exchange(_marked, training) != training) co_return describe();
  const auto name = getRString(PetGrowth::training(training, _isInHouse).name);
  // Choosing the current training again does nothing, not even ask.
  if (training == _current || !co_await agrees(questionOf(training, name), object(), "island"))
    co_return;
  // The callback has to outlive the window's own data.
  const auto answer = _data.CallBack;
  Destory();
  answer(training);
}

}  // namespace morva
