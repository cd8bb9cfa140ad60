#include <gtest/gtest.h>

#include "content/asset_loader.h"
#include "content/audio_clip_pool.h"
#include "content/object_pool.h"
#include "content/ui_res_pool.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/scene/world.h"
#include "made_packages.h"

namespace game {
namespace {

struct Holder : IBundleRefHolder {
    explicit Holder(std::string name) : name(std::move(name)) {}
    std::string GetHoldName() const override { return name; }
    std::string name;
};
using UnLoad = BundleRef::UnLoadType;

class Packages : public testing::Test {
protected:
    Packages() { engine::clock().useTestClock(); }
    void frames(double seconds) {
        engine::clock().advance(seconds);
        world_.frame();
    }
    MadePackages packages_;
    engine::World world_;
    BundleLoadHelper& helper_ = BundleLoadHelper::GetInst();
};

TEST_F(Packages, StayOpenForTheirUsersAndForThoseThatNeedThem) {
    packages_.all = {{"vortal", {{"dependencies", "a\tshared\nb\tshared,c\nshared\tbase\nbase\tshared\n"}}},
                     {"a", {{"picture", ""}}},
                     {"b", {}},
                     {"c", {}},
                     {"shared", {{"icon", ""}}},
                     {"base", {}}};
    helper_.ForgetManifest();
    EXPECT_EQ(helper_.GetDependencies("b"), (std::vector<std::string>{"shared", "c", "base"}));

    const Holder one("ONE"), sameName("ONE"), two("TWO");
    const auto a = helper_.LoadBundle("a", one);
    EXPECT_EQ(helper_.LoadBundle("a", sameName), a);
    helper_.LoadBundle("a", two);
    const auto b = helper_.LoadBundle("b", one);
    const auto shared = helper_.LoadBundle("shared", two);
    const auto icon = shared->bundle->texture("icon");
    icon->width = 7;
    helper_.UnLoadRef(shared, two, UnLoad::AllClear);

    helper_.UnLoadRef(a, one, UnLoad::AllClear);
    EXPECT_TRUE(a->bundle);
    helper_.UnLoadRef(a, two, UnLoad::BundleOnly);
    EXPECT_FALSE(a->bundle);
    EXPECT_TRUE(shared->bundle);  // b needs it
    EXPECT_EQ(icon->width, 7);
    helper_.UnLoadRef(b, one, UnLoad::BundleOnly);
    EXPECT_FALSE(shared->bundle);
    EXPECT_EQ(icon->width, 1);  // someone had asked for all to be cleared

    EXPECT_FALSE(helper_.LoadBundle("none", one)->bundle);
    EXPECT_FALSE(helper_.CheckLoadBundle("none", one));
    helper_.UnLoadRef(b, one, UnLoad::AllClear);  // long closed
    packages_.all.erase("vortal");
    helper_.ForgetManifest();
}

TEST_F(Packages, GiveTemplatesAndPicturesByName) {
    packages_.all = {{"uiprefab/mailwindow", {{"MailWindow", ""}}}, {"uitexure/map", {{"Map", ""}}}};
    UIResPool& pool = UIResPool::GetInst();
    const auto first = pool.LoadUITemplate("MailWindow"), second = pool.LoadUITemplate("MailWindow");
    ASSERT_TRUE(first->LoadObj);
    EXPECT_EQ(first->LoadObj, second->LoadObj);
    EXPECT_TRUE(pool.Release(first));
    EXPECT_FALSE(pool.Release(first));
    EXPECT_TRUE(second->LoadObj);
    EXPECT_TRUE(pool.Release(second));
    EXPECT_FALSE(second->LoadObj);
    EXPECT_FALSE(pool.Release(pool.LoadUITemplate("None")));

    const auto map = pool.GetUITexture("Map");
    EXPECT_EQ(pool.GetUITexture("Map"), map);
    pool.UnloadTexture(map);
    EXPECT_NE(pool.GetUITexture("Map"), map);
    EXPECT_FALSE(pool.GetUITexture("None"));
}

TEST_F(Packages, PooledObjectsAreUsedAgainAndDontPileUp) {
    packages_.all = {{"prefabs/arrow", {{"Arrow", ""}}}, {"preview/actor_preview", {{"One", ""}}}};
    for (int i = 0; i < 13; ++i) packages_.all[engine::join("p/", i)] = {{std::to_string(i), ""}};
    SceneObjectPool& pool = SceneObjectPool::Instance();
    engine::Object* arrow = pool.GetObject("Prefabs/Arrow");
    ASSERT_TRUE(arrow);
    EXPECT_EQ(arrow->name(), "Arrow(Clone)");
    PoolCtrl::Revert(arrow);
    PoolCtrl::Revert(arrow);
    EXPECT_EQ(pool.nowNum(), 1);
    EXPECT_FALSE(arrow->activeInHierarchy());
    EXPECT_EQ(pool.GetObject("Prefabs/Arrow"), arrow);
    EXPECT_TRUE(arrow->activeInHierarchy());
    EXPECT_TRUE(pool.GetObject("Preview/Any/One"));

    // One that a scene change destroyed is passed over.
    PoolCtrl::Revert(arrow);
    engine::destroy(arrow);
    EXPECT_NE(pool.GetObject("Prefabs/Arrow"), arrow);
    EXPECT_EQ(pool.nowNum(), 0);

    std::vector<engine::Object*> many;
    for (int i = 0; i < 21; ++i) many.push_back(pool.GetObject("Prefabs/Arrow"));
    for (int i = 0; i < 20; ++i) PoolCtrl::Revert(many[std::size_t(i)]);
    EXPECT_EQ(pool.nowNum(), 20);
    PoolCtrl::Revert(many[20]);
    EXPECT_EQ(pool.nowNum(), 1);

    // More than ten packages: those go that were used more than a second ago, oldest first.
    const Holder other("OTHER");
    for (int i = 0; i < 13; ++i) {
        frames(0.2);
        many[0] = pool.GetObject(engine::join("p/", i));
    }
    PoolCtrl::Revert(many[0]);
    EXPECT_EQ(helper_.DumpDebugInfo().find("prefabs/arrow"), std::string::npos);
    EXPECT_EQ(helper_.DumpDebugInfo().find("=p/2\n"), std::string::npos);
    EXPECT_NE(helper_.DumpDebugInfo().find("=p/3\n"), std::string::npos);
    EXPECT_TRUE(many[0]);
}

TEST_F(Packages, ADownloadEndsWhatWasMadeOfTheOldOnes) {
    packages_.all = {{"prefabs/arrow", {{"Arrow", ""}}}, {"music/horn", {{"horn", ""}}}};
    SceneObjectPool& pool = SceneObjectPool::Instance();
    PoolCtrl::Revert(pool.GetObject("Prefabs/Arrow"));
    EXPECT_TRUE(AudioClipPool::GetInst().LoadSoundEfffect(AudioLayer::Sound, "horn"));
    AssetLoader::actionUpdated();
    EXPECT_EQ(pool.nowNum(), 0);
    EXPECT_EQ(helper_.DumpDebugInfo().find("prefabs/arrow"), std::string::npos);
    EXPECT_EQ(helper_.DumpDebugInfo().find("music/horn"), std::string::npos);
    EXPECT_TRUE(pool.GetObject("Prefabs/Arrow"));
}

}  // namespace
}  // namespace game
