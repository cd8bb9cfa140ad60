#include "modes/mercenary/run/results/hp_bar_windows.h"

#include "battle/play/field/battle_actor.h"
#include "battle/play/field/battle_camera.h"
#include "battle/play/field/battle_field_controller.h"
#include "battle/play/perform/bullets/bullet.h"
#include "battle/play/screen/battle_window.h"
#include "core/random_draws.h"
#include "engine/base/log.h"
#include "modes/mercenary/run/mercenary_manager.h"
#include "modes/mercenary/run/results/mercenary_end_window.h"
#include "modes/mercenary/run/results/mercenary_result_window.h"
#include "ui/motion/slide.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(MercenaryFaildBarWindow)
DEFINE_VIEW(MercenaryEventBarWindow)

namespace {

constexpr float barPause = 0.2f, barSeconds = 0.5f;

float shareOfFood(int hp) { return float(hp) / float(std::max(1, MercenaryManager::Instance->Rules().food)); }

}  // namespace

void RunHpBarWindow::showFullBar(int lost) {
    sliFood->setValue(shareOfFood(MercenaryManager::Instance->Hp() + lost));
    mLabHp->setText("");
}

void RunHpBarWindow::drain(int lost, std::function<void()> done) {
    constexpr float rise = 50;
    mTraAll->setActive(true);
    after(barPause, [this, lost, done] {
        mLabHp->setText(engine::join("-", lost));
        curves_.StartCurve(Ease::Type::Linear, 0.0f, rise, barSeconds, [this](float y) {
            PlaceY(&mLabHp->object(), y);
            mLabHp->setAlpha(std::max(0.0f, 1 - 2 * y / rise));
        });
        curves_.StartCurve(
            Ease::Type::QuadIn, sliFood->value(), shareOfFood(MercenaryManager::Instance->Hp()), barSeconds,
            [this](float share) { sliFood->setValue(share); }, done);
    });
}

void RunHpBarWindow::Shake() {
    if (!mCurPos) mCurPos = engine::ui::root()->position();
    shakeCount = 4;
    r = 0.015f;
}

void RunHpBarWindow::OnUpdate() {
    if (shakeCount == 0) return;
    r *= -2.0f / 3;
    engine::ui::root()->setPosition(*mCurPos - Vec3(r, r, 0));
    if (--shakeCount == 0) endShake();
    OnShaken(shakeCount);
}

void RunHpBarWindow::endShake() {
    shakeCount = 0;
    if (const auto place = std::exchange(mCurPos, {}); place && engine::ui::root())
        engine::ui::root()->setPosition(*place);
}

void RunHpBarWindow::OnCloseWindow() {
    endShake();
    timers_.StopAll();
    curves_.StopAll();
}

void RunHpBarWindow::onDestroyed() {
    endShake();
    MyWindow::onDestroyed();
}

// ---- after a lost battle

void MercenaryFaildBarWindow::OnOpenWindow() {
    if (param_.end_msg) param_.msg = {.subhp = MercenaryManager::Instance->subHp};
    mTraAll->setActive(false);
    showFullBar(param_.msg.subhp);
    if (!shootBolts()) startBar();
}

bool MercenaryFaildBarWindow::shootBolts() {
    const auto* battle = UIManager::Instance()->FindWindow<BattleWindow>();
    const BattleCamera* camera =
        battle && battle->HasOpen() ? BattleFieldController::Inst().GetBattleCamera() : nullptr;
    if (!camera) return false;
    std::vector<Vec3> starts;
    for (const BattleActor* enemy : BattleFieldController::Inst().GetAliveActorSide(false))
        if (Vec3 start;
            enemy->UITran() && engine::ui::sceneToLayer(*camera->GetCamera(), enemy->UITran()->position(), start))
            starts.push_back(start);

    const Vec3 target = battle->myTeam->head->object().position();
    GameUtils::GetUIEffect(mTrBolts, 0);
    bolts_.clear();
    for (const Vec3& start : starts) {
        const std::shared_ptr<Bullet> bolt =
            bolts_.emplace_back(Bullet::NewBullet({.path = "Prefabs/Effect/GreenBullet"}, target - start));
        engine::ui::setParent(bolt->Flying(), mTrBolts);
        const float bow = 1 + float(GameUtils::Random(0, 501)) / 1000, angle = float(GameUtils::Random(-30, 30));
        bolt->SendCurve(start, target, bow, angle, 1.5f * glm::distance(start, target), {},
                        [this, isLast = &start == &starts.back()] {
                            Shake();
                            if (isLast) startBar();
                        });
    }
    return !starts.empty();
}

void MercenaryFaildBarWindow::OnShaken(int framesLeft) {
    auto* battle = UIManager::Instance()->FindWindow<BattleWindow>();
    if (framesLeft == 2 && battle) battle->AddHeadChangeColor({1, 0, 0, 1});
}

void MercenaryFaildBarWindow::startBar() {
    drain(param_.msg.subhp, [this] { after(barPause, [this] { finish(); }); });
}

void MercenaryFaildBarWindow::finish() {
    UIManager& windows = *UIManager::Instance();
    Close();
    windows.CloseWindow<BattleWindow>();
    if (param_.end_msg)
        windows.OpenWindowByParam<MercenaryEndWindow>(*param_.end_msg);
    else
        windows.OpenWindowByParam<MercenaryResultWindow>({param_.msg});
}

void MercenaryFaildBarWindow::OnCloseWindow() {
    RunHpBarWindow::OnCloseWindow();
    bolts_.clear();
}

// ---- after an event

void MercenaryEventBarWindow::OnOpenWindow() {
    showFullBar(param_.msg.subhp);
    drain(param_.msg.subhp, [this] { Shake(); });
}

void MercenaryEventBarWindow::OnShaken(int framesLeft) {
    if (framesLeft > 0) return;
    after(barPause, [this] {
        Close();
        UIManager::Instance()->OpenWindowByParam<MercenaryResultWindow>({param_.msg, param_.isEvent});
    });
}

}  // namespace game
