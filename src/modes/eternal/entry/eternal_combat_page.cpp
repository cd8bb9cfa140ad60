#include "modes/eternal/entry/eternal_combat_page.h"

#include "content/language_manager.h"
#include "model/item/item_info.h"
#include "modes/eternal/entry/eternal_drop_window.h"
#include "modes/eternal/entry/eternal_notice_window.h"
#include "modes/eternal/entry/eternal_window.h"
#include "modes/eternal/eternal_manager.h"
#include "modes/eternal/eternal_terms.h"
#include "player/team_manager.h"
#include "schema/tables/client_rows.wire.h"
#include "ui/motion/slide.h"
#include "ui/notice/game_notice.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(EternalCombatPage)

static int eternalRunsLeft() { return 1 - TeamManager::Instance->EternalCount(); }

void EternalCombatPage::OnSetPageParams(const WndParam& params) {
    setLevel(params.as<EternalPageParam>().level);
    callback = params.as<EternalPageParam>().callback;
}

void EternalCombatPage::OnRegisterEvent() {
    EternalManager& eternal = *EternalManager::Instance;
    whileOpen += eternal.actionRefreshRecord.add([this] { OnRefreshRecord(); });
    whileOpen += eternal.actionRefreshMap.add([] { TeamManager::Instance->ChangeStage(StageType::EternalStage); });
}

void EternalCombatPage::OnOpenPage() { EternalManager::Instance->QueryEternalScord(); }
void EternalCombatPage::OnUpdate() {
    renewal_.Show(mLabTime, TeamManager::Instance->EternalReTime(),
                  [] { EternalManager::Instance->QueryEternalScord(); });
}

void EternalCombatPage::OnClosePage() {
    closeList();
    mTraRoot->setActive(false);
}

// ---- what it shows

void EternalCombatPage::OnRefreshRecord() {
    constexpr int textStart = 260, textContinue = 261;
    const int running = EternalManager::Instance->EternalDiff;
    if (running != 0) setLevel(running);
    mLabCombat->setText(LanguageManager::GetLanguage(running != 0 ? textContinue : textStart));
    mLabCount->setText(eternalRunsLeft());
    mTraRoot->setActive(true);
    showLevel();
    showChapters();
}

void EternalCombatPage::setLevel(int difficulty) {
    if (std::exchange(mLevel, difficulty) == difficulty) return;
    if (callback) callback(difficulty);
    showLevel();
}

void EternalCombatPage::showLevel() {
    const TeamManager& team = *TeamManager::Instance;
    const int best[] = {team.EternalMaxLevel(), team.EternalMaxLevel2(), team.EternalMaxLevel3(),
                        team.EternalMaxLevel4(), team.EternalMaxLevel5()};
    if (mLevel >= 1 && mLevel <= std::ssize(best))
        mLabMaxTongGuan->setText(engine::join(best[mLevel - 1] / 1000, "-", best[mLevel - 1] % 100));
    mSprBtn->setGrey(team.EternalMaxPass() < mLevel);
    mLabLevel->setText(Eternal::DifficultyName(mLevel));
}

void EternalCombatPage::showChapters() {
    const EternalManager& eternal = *EternalManager::Instance;
    const int now = std::max(eternal.NowChapter(), 1);  // the first one is always open
    int chapter = 0;
    for (const auto& icon : mListSprLevel) {
        icon->setSprite(++chapter <= now ? engine::join("yhzc-gq", chapter) : "yhzc-gqsuo");
        if (auto* bobbing = icon->object().get<engine::ClipPlayer>())
            chapter == now ? void(bobbing->play()) : bobbing->stop();
    }
    chapter = 0;
    for (const auto& line : mListSprLianJie) line->setGrey(++chapter >= now - 1);
    chapter = 0;
    for (const auto& label : mListLabLevel) {
        const auto record = std::ranges::find(eternal.EternalRecordList, ++chapter, &NFMsg::MsgEternalRecord::level);
        const bool reached = chapter <= now && record != eternal.EternalRecordList.end() && record->max > 1;
        label->object().setActive(reached);
        if (reached) label->setText(engine::join(record->finish, "/", record->max - 1));  // but the start
    }
}

// ---- the list of difficulties

void EternalCombatPage::OnClickSelect() {
    constexpr int noticeRunning = 77;
    GameUtils::PlaySound("click");
    const bool running = EternalManager::Instance->EternalDiff != 0;
    if (running) GameNotice::ShowNotcie(noticeRunning);
    running || isSelectOpen ? closeList() : openList();
}

void EternalCombatPage::openList() {
    constexpr int singleheight = 43, width = 212;
    const int count =
        std::max(1, std::min(TeamManager::Instance->EternalMaxPass() + 1, GameParamData::Instance.eternalCityMaxNum));
    const int height = count * singleheight;
    mSprKuang->setHeight(height);
    mScrollPanel->setBaseClipRegion({0, height / 2, width, height});
    for (int i = 0; i < count; ++i) showEntry(i);
    for (int i = 0; i < std::ssize(mListItemLabel); ++i) {
        mListItemLabel[std::size_t(i)]->object().setActive(i < count);
        mListSprLine[std::size_t(i)]->object().setActive(i > 0 && i < count);
    }
    isSelectOpen = true;
    SlideY(mTraNode, float(height));
}

void EternalCombatPage::showEntry(int index) {
    constexpr Color bluecolor = engine::rgb(0x62bed2);
    const int difficulty = index + 1;
    if (index == std::ssize(mListItemLabel)) {
        Node& entry = engine::copy(mLabText->object(), mTraNode);
        Node& line = engine::copy(mSprLine->object(), mTraNode);
        entry.setName(engine::join("difficulty", difficulty));
        PlaceY(&entry, float(-20 - 40 * index));
        PlaceY(&line, float(-40 * index));
        TouchListener::of(entry).click = [this, difficulty](Node&) {
            GameUtils::PlaySound("ui_toggle");
            closeList();
            setLevel(difficulty);
        };
        mListItemLabel.emplace_back(entry.get<Label>());
        mListSprLine.emplace_back(line.get<Sprite>());
    }
    Label& label = *mListItemLabel[std::size_t(index)];
    label.setText(Eternal::DifficultyName(difficulty));
    label.setColor(difficulty == mLevel ? Color() : bluecolor);
}

void EternalCombatPage::closeList() {
    isSelectOpen = false;
    SlideY(mTraNode, 0);
}

// ---- the buttons

void EternalCombatPage::OnClickCombat() {
    constexpr int noticeLocked = 3012, noticeNoRunLeft = 64;
    EternalManager& eternal = *EternalManager::Instance;
    GameUtils::PlaySound("click");
    if (TeamManager::Instance->EternalMaxPass() < mLevel) return GameNotice::ShowNotcie(noticeLocked);
    if (eternalRunsLeft() <= 0 && eternal.NowChapter() == 0) return GameNotice::ShowNotcie(noticeNoRunLeft);
    if (mLevel < 0) return;
    eternal.EternalDiff > 0 ? eternal.StartEternal(mLevel) : confirmStart();
}

void EternalCombatPage::confirmStart() {
    using LanguageManager::GetLanguage;
    const std::vector<ItemInfoPtr> rewards =
        EternalDropWindow::RewardsOf(std::max(mLevel, 1), EternalDropWindow::lastTab);
    const auto hero = std::ranges::find(rewards, BagItemType::partner, &ItemInfo::BagItemType);
    const std::string name = "[0d7c6e]" + Eternal::DifficultyName(mLevel) + "[-][61382D]";
    UIManager::Instance()->OpenWindowByParam<EternalNoticeWindow>(
        {.infoUp = GetLanguage(65210),
         .infoDown = "[61382D]" + GetLanguage(65211, name) + "[-]",
         .info = hero != rewards.end() ? *hero : nullptr,
         .onClickOK = [difficulty = mLevel] { EternalManager::Instance->StartEternal(difficulty); }});
}

void EternalCombatPage::OnClickDrop() {
    GameUtils::PlaySound("click");
    const auto follow = [self = Handle<EternalCombatPage>(this)](int difficulty) {
        if (self && TeamManager::Instance->EternalMaxPass() > 1) self->setLevel(difficulty);
    };
    UIManager::Instance()->OpenWindowByParam<EternalDropWindow>({mLevel, follow});
}

}  // namespace game
