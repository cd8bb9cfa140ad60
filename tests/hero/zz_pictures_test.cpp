// temporary
#include "engine/assets/files.h"
#include "engine/device/window.h"
#include "engine/render/png.h"
#include "engine/render/renderer.h"
#include "hero/heroes.h"
#include "hero/partner_add_exp_window.h"
#include "hero/partner_awake_page.h"
#include "hero/partner_divert_window.h"
#include "hero/partner_ddd_window.h"
#include "hero/partner_fate_window.h"
#include "hero/partner_fire_window.h"
#include "hero/partner_grow_reward_window.h"
#include "hero/partner_level_up_window.h"
#include "hero/partner_progress_up_window.h"
#include "hero/partner_progress_window.h"
#include "hero/partner_star_up_window.h"
#include "hero/partner_up_window.h"
#include "hero/partner_window.h"
#include "hero/attribute_change_window.h"
#include "sample/standins/pictures.h"

namespace game {
struct Screen {
    engine::Window window{"Client", 1280, 720};
    Screen() {
        engine::setRenderer(engine::makeRenderer());
        engine::renderer().resize(1280, 720);
        engine::ui::setSpriteSource(sample::makeSprite);
    }
    ~Screen() { engine::setRenderer(nullptr); }
};
struct Pictures : Screen, Heroes {
    Pictures() {
        engine::ui::setLayoutSource([](std::string_view view) {
            return engine::readFile("/work/main/sample/layouts/" + std::string(view) + ".json");
        });
        client.world.onStep(engine::World::Step::Draw, [] { engine::renderer().frame(); });
    }
    void keep(const std::string& name) {
        client.frames(30);
        engine::renderer().setSmooth(true);
        engine::renderer().frame();
        engine::writeFile("/tmp/herowin_shots/" + name + ".png", engine::encodePng(engine::renderer().capture()));
        engine::renderer().setSmooth(false);
    }
};
TEST_F(Pictures, All) {
    for (const std::string& view : engine::ui::viewClasses())
        for (const std::string& problem : engine::ui::checkView(view))
            std::printf("%s: %s\n", view.c_str(), problem.c_str());
    client.frames(3);
    GameNotice::ClearAttrbuteNotice();
    const char* only = std::getenv("ONLY");
    const auto wants = [&](const char* name) { return !only || std::string(only).find(name) != std::string::npos; };
    if (wants("hero")) { OpenHero(hero(young)); keep("hero"); }
    if (wants("levelup")) {
        ui().OpenWindowByParam<PartnerAddExpWindow>(hero(young));
        client.frames(3);
        auto& w = *open<PartnerAddExpWindow>();
        for (int i = 0; i < 4; ++i) w.mItemUIList[0]->OnClickAdd();
        w.mItemUIList[1]->OnClickAdd();
        keep("levelup");
        w.Close();
    }
    if (wants("advance")) { ui().OpenWindowByParam<PartnerUpWindow>(hero(due)); keep("advance"); ui().CloseWindow<PartnerUpWindow>(); }
    if (wants("awake")) {
        OpenHero(hero(grown));
        client.frames(3);
        open<PartnerWindow>()->OnClickAwake();
        keep("awake");
        auto* page = open<PartnerWindow>()->object().getInChildren<PartnerAwakePage>();
        std::vector<PartnerAwakeUI*> cells;
        page->object().collect(cells);
        cells.at(1)->OnClickUI();
        keep("awake2");
        cells.at(11)->OnClickUI();
        keep("awake3");
    }
    if (wants("progress")) { ui().OpenWindowByParam<PartnerProgressWindow>(hero(grown)); keep("progress"); ui().CloseWindow<PartnerProgressWindow>(); }
    if (wants("mercup")) { ui().OpenWindowByParam<PartnerProgressUpWindow>({hero(due)}); keep("mercup"); ui().CloseWindow<PartnerProgressUpWindow>(); }
    if (wants("merclevel")) { ui().OpenWindowByParam<PartnerLevelUpWindow>({hero(due), PartnerPlace::mercenary}); keep("merclevel"); ui().CloseWindow<PartnerLevelUpWindow>(); }
    if (wants("star")) { ui().OpenWindowByParam<PartnerStarUpWindow>(hero(grown)); keep("star"); ui().CloseWindow<PartnerStarUpWindow>(); }
    if (wants("fire")) { ui().OpenWindowByParam<PartnerFireWindow>(hero(grown)); keep("fire"); ui().CloseWindow<PartnerFireWindow>(); }
    if (wants("reward")) { ui().OpenWindowByParam<PartnerGrowRewardWindow>({PartnerGrowRewardPageType::level, young}); keep("reward"); ui().CloseWindow<PartnerGrowRewardWindow>(); }
    if (wants("fate")) { ui().OpenWindowByParam<PartnerFateWindow>(team.GetPartnerFate(1)); keep("fate"); ui().CloseWindow<PartnerFateWindow>(); }
    if (wants("divert")) {
        ui().OpenWindow<PartnerDivertWindow>();
        client.frames(30);
        keep("divert");
        auto& w = *open<PartnerDivertWindow>();
        std::vector<PartnerDivertUI*> cells;
        w.object().collect(cells);
        for (auto* cell : cells) if (cell->CurIndex() == 0) { cell->OnClickUI(); break; }
        for (auto* cell : cells) if (cell->CurIndex() == 1) { cell->OnClickUI(); break; }
        keep("divert2");
        w.OnClickOK();
        keep("divert3");
        ui().CloseWindow<PartnerDDDWindow>();
        w.Close();
    }
}
}  // namespace game
