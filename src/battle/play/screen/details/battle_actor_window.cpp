#include "battle/play/screen/details/battle_actor_window.h"

#include "battle/play/field/battle_actor.h"
#include "battle/play/field/battle_field_controller.h"
#include "battle/play/screen/battle_window.h"
#include "battle/play/screen/details/fighter_portrait.h"
#include "content/hero_lookups.h"
#include "content/language_manager.h"
#include "core/game_time.h"
#include "core/generator_type.h"
#include "core/quality.h"
#include "engine/text/literal.h"
#include "kit/stats/property_tips_window.h"
#include "schema/tables/battle_rows.wire.h"
#include "ui/notice/tips_window.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(BattleActorWindow)

void BattleActorWindow::OnSetWndParamList(const WndParam& param) {
    const Param& given = param.as<Param>();
    mBattleActor = given.actor;
    mMsg = given.msg;
}

void BattleActorWindow::OnRegisterEvent() {
    mShowTime = GameTime::Time();
    RegisterEvent(GeneratorType::BattleCloseActorInfo, [this] { slideOut(); });
    whileOpen += ui::touchEvents().click.add([this](Node* node) { onTapAnywhere(node); });
}

void BattleActorWindow::OnOpenWindow() {
    constexpr int firstCellOfRightHalf = 20;
    const auto* actor = static_cast<const BattleActor*>(mBattleActor.get());
    if (!actor) return Close();
    mShowTime = GameTime::Time();
    showHead(*actor);
    SetUIPos(*actor);
    const ActorShowType side = actor->RawPos < firstCellOfRightHalf ? ActorShowType::right : ActorShowType::left;
    if (std::exchange(mShowType, side) != side) OpenPage(true);
}

void BattleActorWindow::OnCloseWindow() {
    Curve::RemoverCurve(mCureID);
    mShowType = ActorShowType::none;
}

// ---- what it shows

void BattleActorWindow::showHead(const BattleActor& actor) {
    const FighterPortrait portrait = PortraitOf(actor);
    portrait.Show(*mSprIcon, *mSprIconBJ);
    const auto quality =
        portrait.quality >= 1 && portrait.quality <= 5 ? QualityType(portrait.quality) : QualityType::White;
    mLabName->setText(engine::join(GameUtils::GetQualityColorStr(quality), engine::literal(actor.BattleName)));
    const std::vector<int> kinds = GameUtils::GetCareerRaces(*actor.mModel, true);
    for (std::size_t i = 0; i < mListSprCarrer.size(); ++i)
        mListSprCarrer[i]->setSprite(i < kinds.size() ? GameUtils::GetCareerRaceIcon(kinds[i]) : "");
    mLabHp->setText(actor.Hp);
    mLabAtk->setText(mMsg.atk);
    mLabDef->setText(mMsg.def);
    mLabSpeed->setText(mMsg.magicdef);
}

// Cap, shield and blood, as far as it has them, two in a line. Gives the place below them.
float BattleActorWindow::showPools(const BattleActor& actor) {
    struct Pool {
        Node* holder;
        Label* label;
        int text, points;
    };
    const float x0 = ShangZhiTrans->localPosition().x;
    float y = 0;
    const Pool* beside = nullptr;
    const Pool pools[] = {{ShangZhiTrans, mShangZhi, 410770, actor.HpCap},
                          {ShieldTrans, mShieldZhi, 410826, actor.SP},
                          {XueQiTrans, mXueQiZhi, 410834, actor.XueQiHp}};
    for (const Pool& pool : pools) {
        pool.holder->setActive(pool.points >= 1);
        if (pool.points < 1) continue;
        pool.label->setText(engine::join(LanguageManager::GetLanguage(pool.text), pool.points));
        pool.holder->setLocalPosition(beside ? Vec3(x0 + float(beside->label->width() + 5), 0, 0) : Vec3(x0, y, 0));
        if (!beside || pool.label == mXueQiZhi.get()) y -= float(pool.label->height());
        beside = beside ? nullptr : &pool;
    }
    return y;
}

void BattleActorWindow::SetUIPos(const BattleActor& actor) {
    mListItemUI.GiveAll();
    float y = showPools(actor);
    for (const std::vector<BattleCapabilityData>& group : CapabilitiesOf(actor, mMsg.ability))
        for (const BattleCapabilityData& entry : group) {
            BattleActorItemUI* item = mListItemUI.Take(LoadUIObject("BattleActorItemUI", false), mScroll->object());
            if (!item) return;
            item->SetInfo(entry, &entry == &group.front());
            item->object().setLocalPosition({0, y, 0});
            y -= float(item->GetHeight());
        }
    mScroll->reset();
}

// ---- in and out

void BattleActorWindow::OpenPage(bool open, Curve::Done callback) {
    const bool left = mShowType == ActorShowType::left;
    const float hidden = left ? -200 : 200, shown = left ? 135 : -220;
    const auto place = [this](float x) { mTrPage->setLocalPosition({x, 0, 0}); };
    mTrPage->setParent(left ? mWdLeft : mWdRight, false);
    place(open ? hidden : shown);
    Curve::StartCurve({mTrPage, mCureID}, Ease::Type::ExpoIn, open ? hidden : shown, open ? shown : hidden,
                      GameUtils::slideTime, place, std::move(callback));
}

void BattleActorWindow::slideOut() {
    if (mShowType == ActorShowType::none) return;
    mListItemUI.GiveAll();
    OpenPage(false, [this] { Close(); });
    mShowType = ActorShowType::none;
}

void BattleActorWindow::onTapAnywhere(const Node* node) {
    constexpr float tapThatOpenedIt = 0.5f;  // seconds
    const MyWindow* window = node ? node->getInParents<MyWindow>() : nullptr;
    if (GameTime::Time() - mShowTime >= tapThatOpenedIt && !(window && window->GetUIFlag(UIFlagType::BattleActorWnd)))
        slideOut();
}

// What is opened from here closes with it.
static MyWindow* battleWindow() { return BattleFieldController::Inst().uiCtr(); }

void BattleActorWindow::ClickShangZhiTips() {
    GameUtils::PlaySound("click");
    UIManager::Instance()->OpenRelatedWindowByParam<PropertyTipsWindow>(battleWindow(), {PropertyTipsType::sheding});
}

void BattleActorWindow::OnClickAbility(const AbilityAndBuff& entry) {
    if (auto* tips = UIManager::Instance()->OpenRelatedWindowByParam<TipsWindow>(battleWindow(), {true}))
        tips->ShowTips(entry.namelid, entry.deslid);
}

}  // namespace game
