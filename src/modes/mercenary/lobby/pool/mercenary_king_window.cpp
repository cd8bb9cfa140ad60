/*
 * Lets the player mark heroes in the pool of one difficulty and saves the marks to the server.
 * showDifficulty starts with fresh marks, draws the list and queries the saved marks; the answer
 * is loaded into marks_, and until then clicks on heroes and saving do nothing. Cells read the
 * marks through their owner and send clicks back to it. Both closing and changing difficulty go
 * through OnSendLimit, which asks about unsaved marks.
 */
#include "modes/mercenary/lobby/pool/mercenary_king_window.h"

#include "content/hero_lookups.h"
#include "content/joined_words.h"
#include "content/language_manager.h"
#include "core/game_time.h"
#include "doors/hero.h"
#include "kit/currency/currency_window.h"
#include "kit/heroes/hero_facts.h"
#include "model/hero/partner_info.h"
#include "model/rows.h"
#include "modes/mercenary/lobby/fates/fate_rules.h"
#include "player/endless_state.h"
#include "player/team_manager.h"
#include "schema/tables/hero_rows.wire.h"
#include "schema/tables/mercenary_rows.wire.h"
#include "ui/motion/slide.h"
#include "ui/notice/currency_shortage.h"
#include "ui/notice/game_notice.h"
#include "ui/notice/tips_window.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(MercenaryKingUI)
DEFINE_VIEW(MercenaryKingWindow)

static bool hasPoolPrivilege() { return TeamManager::Instance->HasTeamFlag(TeamFlag::buyMercenary); }

// ---- a hero of the pool

void MercenaryKingUI::OnShow(const PartnerData* const& data) {
    constexpr int textMarked = 410521, textMark = 410400;
    const PartnerPtr hero = OwnOrNewHero(data->id);
    mSprIcon->setSprite(hero->Icon());
    mSprRare->setSprite(hero->QualityIcon());
    // Counts the hero's bonds that the team has and that are reached at the difficulty on show, so
    // the same hero can show 1/3 on one tab and 2/3 on another.
    const auto reached = std::ranges::count_if(data->protectFates, [this](int id) {
        const FatePtr fate = TeamManager::Instance->GetPartnerFate(id);
        return fate && IsFateReached(*fate, owner->Marks().Level());
    });
    mLabFate->setText(engine::join(reached, "/", data->protectFates.size()));
    const bool marked = owner->Marks().Has(data->id);
    mTrFlag->setActive(marked);
    mLabChoose->setText(LanguageManager::GetLanguage(marked ? textMarked : textMark));
    mLabChoose->setEffectColor(engine::rgb(marked ? 0x411907 : 0x0e3048));
    mBtnChoose->setNormalSprite(marked ? "anniu-xz2" : "anniu-xz1");
}

void MercenaryKingUI::OnClickChoose() {
    GameUtils::PlaySound("click");
    owner->OnClickPartner(Data()->id);
}

void MercenaryKingUI::OnClickIcon() {
    GameUtils::PlaySound("click");
    Door::OpenPartner(OwnOrNewHero(Data()->id));
}

// ---- the window

void MercenaryKingWindow::OnInitWindow() {
    SetUIFlags(UIFlagType::Independent, UIFlagType::FullScreen);
    // Every cell needs its owner before it is shown, since OnShow and OnClickChoose use the
    // pointer without a test.
    mScroll->WireCells<MercenaryKingUI>([this](MercenaryKingUI& cell) { cell.owner = this; });
    filter_.Init(mListCareerUI, mQualityBtns, 1, [this] { RefreshScroll(); });
    levels_.Init(mLevelBtns, ChoiceTabs::plain, 2, [this](int difficulty) {
        const auto change = [this, difficulty] { showDifficulty(difficulty); };
        // The same change serves for yes and no: a no drops the marks, because showDifficulty
        // replaces them. A yes whose save is refused stays on this difficulty.
        OnSendLimit(change, change);
    });
    levels_.Caption(LanguageManager::GetMercenaryHard);
}

void MercenaryKingWindow::OnOperateRelatedWindow() { CurrencyWindow::OpenFor(*this, CurrencyType::OnlyMoney); }

void MercenaryKingWindow::OnRegisterEvent() {
    TeamManager& team = *TeamManager::Instance;
    whileOpen += team.endless->actionQueryMercenaryLimit.add([this](int difficulty, const std::vector<int>& heroes) {
        // An answer for a tab the player has left is dropped, and so is one that would overwrite
        // marks changed since the last load.
        if (difficulty != marks_.Level() || marks_.HasChanged()) return;
        marks_.Load(heroes);
        refreshMarks();
    });
    whileOpen += team.actionTeamPropertyChange.add([this](AttributeName name, int, int) {
        // The privilege is a team flag, so a purchase arrives as a change of this property and
        // hides the buy button and the tip.
        if (name == AttributeName::flag) RefreshCount();
    });
}

void MercenaryKingWindow::OnOpenWindow() {
    // The places depend on how wide the caption is in the current language. A width of 200 puts
    // the count at -385, its sprite at -216 and the buy button at -211.
    const auto caption = float(mLabCountDes->width());
    PlaceX(&mLabCount->object(), caption - 585);
    PlaceX(mSprCount, -16 - caption);
    PlaceX(mTrBuy, caption - 411);
    showDifficulty(marks_.Level());
}

void MercenaryKingWindow::OnCloseWindow() {
    filter_.Reset();
    marks_ = PoolMarks();
}

void MercenaryKingWindow::showDifficulty(int difficulty) {
    // The marks are replaced first because the tabs, the pool row and the cells drawn below all
    // follow their level. The query goes last, and the list is visible before its answer comes.
    marks_ = PoolMarks(difficulty);
    levels_.Select(difficulty);
    RefreshScroll();
    TeamManager::Instance->endless->MercenaryQueryLimit(difficulty);
}

void MercenaryKingWindow::RefreshScroll() {
    const auto* pool = expectedRow<MercenaryShopData>(marks_.Level());
    // A difficulty without a pool row shows an empty list.
    mScroll->ShowList(filter_.Apply(pool ? pool->partners : std::vector<int>()));
    RefreshCount();
}

void MercenaryKingWindow::RefreshCount() {
    // Count and cap follow the chosen quality only; choosing a career shortens the list but leaves
    // these numbers alone.
    mLabCount->setText(engine::join(marks_.CountOf(filter_.Quality()), "/", marks_.CapOf(filter_.Quality())));
    mTrBuy->setActive(!hasPoolPrivilege());
    mTrTip->setActive(!hasPoolPrivilege());
}

void MercenaryKingWindow::refreshMarks() {
    // Redraws the cells on show instead of filtering and filling the list again, which a changed
    // mark does not call for.
    mScroll->RefreshCurrent(true);
    RefreshCount();
}

void MercenaryKingWindow::OnClickPartner(int hero) {
    constexpr int noticeAtCap = 3109;
    // Before the saved marks have arrived a toggle would work on an empty set, so the click is
    // ignored.
    if (!marks_.IsLoaded()) return;
    if (!marks_.Toggle(hero)) return GameNotice::ShowNotcie(noticeAtCap);
    refreshMarks();
}

// ---- saving

bool MercenaryKingWindow::SendMsg() {
    constexpr int noticeTooMany = 3196, noticeSaved = 3197;
    if (!marks_.IsLoaded()) return false;
    // One quality over its cap refuses the whole save, and the notice names that quality and the
    // difficulty.
    if (const std::optional<int> quality = marks_.QualityOverCap()) {
        GameNotice::ShowNotcie(noticeTooMany, LanguageManager::GetMercenaryHard(marks_.Level()),
                               LanguageManager::GetQualityDes(*quality));
        return false;
    }
    GameNotice::ShowNotcie(noticeSaved);
    TeamManager::Instance->endless->MercenarySetLimit(marks_.Level(), marks_.Heroes());
    // Loads the sent marks back as the new starting point, against which later changes are
    // measured.
    marks_.Load(marks_.Heroes());
    return true;
}

// Unsaved marks are asked about first; `fallback` is for a no.
void MercenaryKingWindow::OnSendLimit(const std::function<void()>& action, const std::function<void()>& fallback) {
    constexpr int questionSave = 3195;
    // With nothing changed there is no question, and the action runs before this method returns.
    if (!marks_.HasChanged()) return action();
    // The answer may come after the window has gone, so both callbacks test this handle before
    // they touch it.
    const Handle<MercenaryKingWindow> self(this);
    GameNotice::ShowConfrimWindow(
        questionSave,
        [self, action] {
            // The action depends on the save: if SendMsg refuses, the player stays where they were
            // with the marks intact.
            if (self && self->SendMsg()) action();
        },
        [self, fallback] {
            if (self) fallback();
        });
}

void MercenaryKingWindow::OnClickSave() {
    constexpr float clickSaveCD = 0.5f;
    GameUtils::PlaySound("click");
    if (GameTime::Time() <= nextTimeClickSave) return;
    // Set before the save, so a refused one counts too. After a click at 10.0 the next one works
    // only later than 10.5.
    nextTimeClickSave = GameTime::Time() + clickSaveCD;
    SendMsg();
}

void MercenaryKingWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    OnSendLimit([this] { UIManager::Instance()->CloseWindow(this, true); },
                [this] {
                    // Unlike a change of tab, a no here keeps the window open and goes back to the
                    // marks last loaded.
                    marks_.Revert();
                    refreshMarks();
                });
}

// ---- the privilege

void MercenaryKingWindow::OnClickBuy() {
    constexpr int price = 300, questionBuy = 3108;
    GameUtils::PlaySound("click");
    if (hasPoolPrivilege()) return;
    // Exactly 300 is enough; with 299 the shortage is reported and the question is not asked.
    if (TeamManager::Instance->Money() < price) return GameUtils::OnCurrencyNotEnough(AttributeName::money);
    GameNotice::ShowConfrimWindow(questionBuy, [] { TeamManager::Instance->endless->MercenaryBuyKing(); });
}

void MercenaryKingWindow::OnClickTip() {
    constexpr int title = 410192, introduction = 410191, firstPlace = 2, lastPlace = 6;
    GameUtils::PlaySound("click");
    std::string text = LanguageManager::GetLanguage(introduction) + "\n";
    int place = 0;
    for (const MercenaryData& difficulty : LoaderManager::Instance->GetAllConfigData<MercenaryData>()) {
        // Counts rows in table order, not ids: the first row is skipped and the second to the
        // sixth are listed.
        if (++place < firstPlace || place > lastPlace) continue;
        text += "\n" + GameUtils::Fact(LanguageManager::GetMercenaryHard(difficulty.id));
        int quality = 0;
        // The position in the list is the quality, starting at 1, so the third cap is written
        // beside the name of quality 3.
        for (const int cap : difficulty.kingLimitList)
            text += GameUtils::WithNote(LanguageManager::GetQualityDes(++quality), cap) + " ";
    }
    UIManager::Instance()->OpenWindow<TipsWindow>()->ShowTips(LanguageManager::GetLanguage(title), text);
}

}  // namespace game
