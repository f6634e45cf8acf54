/*
 * Models are taken from a pool that sorts them by the file they show. A model counts as free once
 * ActiveInstance is off, and the helper beast switches it on, as a user of the factory would. The
 * tests then release, return, clear or destroy models and look at which object the next request
 * receives.
 */
#include "gfx/model_factory.h"

#include "tests/foundation/frames.h"

namespace morva {
namespace {

struct Beast : PooledModel {
  std::string shows;
  // Emptying the name makes it visible whether the factory has cleared a model.
  void DestroyModelObject() override { shows.clear(); }
  MEMBERS(Beast, PooledModel)
};

struct ModelFactoryTest : Frames {
  Ref<Beast> beast(const std::string& file) {
    auto& model = factory->InstantiateFor<Beast>(file);
    model.ActiveInstance = true;
    model.shows = file;
    return model;
  }
  Ref<ModelFactory> factory = SceneObject::create("ModelFactory").add<ModelFactory>();
};

TEST_F(ModelFactoryTest, usesAFilesModelsAgain) {
  auto first = beast("wolf"), second = beast("wolf");
  EXPECT_NE(first, second);
  first->ActiveInstance = false;
  EXPECT_NE(beast("bear"), first) << "it still shows a wolf";
  EXPECT_EQ(beast("wolf"), first);
}

TEST_F(ModelFactoryTest, forgetsOnlyWhatWasDestroyed) {
  auto first = beast("wolf"), second = beast("wolf");
  // The pool still knows the destroyed model and must pass over it to reach the second wolf.
  destroyNow(Ref(first->object()));
  second->ActiveInstance = false;
  EXPECT_EQ(beast("wolf"), second);
}

TEST_F(ModelFactoryTest, anotherAreaTakesOverItsModels) {
  auto wolf = beast("wolf"), bear = beast("bear"), companion = beast("dog");
  factory->Return(bear);
  // A returned model loses its tie to its file and may serve another one at once.
  EXPECT_EQ(beast("fox"), bear);
  wolf->ActiveInstance = bear->ActiveInstance = false;
  // Clearing empties and switches off the free models but keeps their objects for reuse. The dog
  // is in use and stays as it is.
  factory->ClearCache();
  EXPECT_EQ(companion->shows, "dog") << "it comes along";
  EXPECT_EQ(wolf->shows, "");
  EXPECT_FALSE(wolf->object().active());
  auto next = beast("owl");
  EXPECT_TRUE(next == wolf || next == bear);
  EXPECT_TRUE(next->object().active());
  factory->Dispose();
  frames();
  EXPECT_TRUE(next);
  // Dispose destroys what is idle, so of wolf and bear the one now showing the owl is left.
  EXPECT_EQ(int(bool(wolf)) + int(bool(bear)), 1);
}

TEST_F(ModelFactoryTest, makesPlainObjectsOfClassesWithoutATemplate) {
  auto& one = ModelFactory::Instantiate<Beast>();
  EXPECT_NE(&one, &ModelFactory::Instantiate<Beast>());
  EXPECT_EQ(one.object().name(), "Beast");
}

}  // namespace
}  // namespace morva
