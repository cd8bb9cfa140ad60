/*
 * Draws the level's checkpoints, roads and team markers, and plays the pending walk of one team.
 * EcityStart draws everything anew, while RefreshMap only updates the checkpoints and the
 * progress. The walk itself lies in EternalManager as needMoveTeam and needMovePath:
 * OnTeamMoveStart puts the marker on the first point, and OnUpdate uses up the path frame by
 * frame. Once it is empty, the markers are set to the teams' cells and a waiting popup may open.
 */
#include "modes/eternal/map/eternal_combat_window.h"

#include "content/language_manager.h"
#include "engine/base/clock.h"
#include "kit/arena/arena_wait_window.h"
#include "kit/chat/chat_box.h"
#include "kit/currency/currency_window.h"
#include "modes/eternal/eternal_manager.h"
#include "modes/eternal/eternal_terms.h"
#include "modes/eternal/map/checkpoint_steps.h"
#include "modes/eternal/map/ecity_map_manager.h"
#include "modes/eternal/rooms/room_rules.h"
#include "modes/eternal/science/eternal_alchemy_shop_window.h"
#include "modes/eternal/science/eternal_science_tip_window.h"
#include "player/team_manager.h"
#include "ui/ui_manager.h"

namespace game {

DEFINE_VIEW(EternalCombatWindow)

void EternalCombatWindow::OnOperateRelatedWindow() { CurrencyWindow::OpenFor(*this, CurrencyType::Eternal); }

void EternalCombatWindow::OnRegisterEvent() {
    EternalManager& eternal = *EternalManager::Instance;
    TeamManager& player = *TeamManager::Instance;
    whileOpen += eternal.actionRefreshMap.add([this] {
        EcityStart();
        RefreshFrame();
    });
    // Only the checkpoints are redrawn. The markers stay where they are, since the walk moves
    // them.
    whileOpen += eternal.actionChangeTeamPos.add([this](const EternalTeamInfo&, GirdNode) { RefreshMap(); });
    whileOpen += eternal.actionItemUpdate.add([this](const ItemInfoPtr&, int) { RefreshItem(); });
    whileOpen += eternal.actionEternalTeamInfoUpdate.add([this](const EternalTeamInfo&) { RefreshTeams(); });
    // Holy water bears on the marks for the rooms, so other attributes are passed over.
    whileOpen += eternal.actionAttributeChange.add([this](AttributeName name, int, int) {
        if (name == AttributeName::holyWater) CheckRoomUnlock();
    });
    whileOpen += eternal.actionEternalRoomInfoUpdate.add([this](EternalRoom) { CheckRoomUnlock(); });
    whileOpen += eternal.actionCurrentReward.add([this](const auto& items) { OnCurrentReward(items); });
    whileOpen +=
        eternal.onSkipCombatStart.add([] { ArenaWaitWindow::Await(EternalManager::Instance->onEternalCombatEnd); });
    whileOpen += player.actionPartnerAttributeChange.add([this](PartnerInfo&, AttributeName name, int, int) {
        if (name == AttributeName::eternal_team_idx || name == AttributeName::eternal_hp_rate) RefreshTeams();
    });
    FollowChatDot(*mTrFlag, whileOpen);
}

void EternalCombatWindow::OnOpenWindow() {
    const EternalManager& eternal = *EternalManager::Instance;
    // The same map as last time keeps its roads, markers and scroll position. A level of 0 means
    // that nothing has been drawn yet.
    if (level != 0 && level == eternal.Level() && halves == eternal.EternalMap())
        RefreshMap();
    else
        EcityStart();
    RefreshFrame();
    // Comes last because EcityStart resets the markers and the scrolling, which would undo the
    // start of the walk.
    OnTeamMoveStart();
}

// ---- drawing

void EternalCombatWindow::EcityStart() {
    level = EternalManager::Instance->Level();
    halves = EternalManager::Instance->EternalMap();
    RefreshMap();
    drawRoads();
    RefreshTeamPos();
    mScroll->reset();
}

void EternalCombatWindow::RefreshMap() {
    constexpr int textNextLevel = 410080, textFinish = 410083;
    const ECityMapManager& map = *ECityMapManager::Instance;
    const std::vector<GirdInfo*>& girds = map.GetNowGirdInfo();
    // The cells only grow in number; a smaller map hides the surplus below. The tap handler reads
    // canNeedMove at the time of the tap, so one handler serves for good.
    while (mListGirdUI.size() < girds.size()) {
        auto* cell = GetNewUI<MapGirdUI>(*this, mTraRoot, MapGirdUI::kind);
        if (!cell) return;
        cell->actionClickGird = [this](const GirdInfo& checkpoint) {
            if (!canNeedMove) Eternal::Approach(checkpoint);
        };
        mListGirdUI.emplace_back(cell);
    }
    for (std::size_t i = 0; i < mListGirdUI.size(); ++i) {
        mListGirdUI[i]->object().setActive(i < girds.size());
        if (i < girds.size()) mListGirdUI[i]->RefreshInfo(*girds[i]);
    }
    // The start doesn't count: 12 checkpoints with 4 finished give 4/11. The cast to int comes
    // before the subtraction, so that an empty map gives -1, raised to 0, and not a huge unsigned
    // number.
    mLabTongJi->setText(engine::join(map.GetFinishCount(), "/", std::max(0, int(girds.size()) - 1)));  // but the start
    // The way on appears once the last checkpoint of the list is finished and no road leads out of
    // it. The test for an empty list must come first, because back() needs an element.
    mTraNextLevel->setActive(!girds.empty() && girds.back()->IsFinish && girds.back()->NextGirdID.empty());
    mLabNextLevel->setText(LanguageManager::GetLanguage(isLastChapter() ? textFinish : textNextLevel));
}

void EternalCombatWindow::drawRoads() {
    const std::vector<IGirdLine>& pieces = ECityMapManager::Instance->GetGirdLine();
    // Missing pieces are copied from the pattern mSprLine, and those left over from a longer map
    // are hidden.
    while (mListGirdLine.size() < pieces.size())
        mListGirdLine.emplace_back(engine::copy(mSprLine->object(), mTraRoot).get<Sprite>());
    for (std::size_t i = 0; i < mListGirdLine.size(); ++i) {
        Node& line = mListGirdLine[i]->object();
        line.setActive(i < pieces.size());
        if (i >= pieces.size()) continue;
        mListGirdLine[i]->setSprite(pieces[i].SpriteName());
        line.setLocalPosition(ECityMapManager::TsvMapPos(pieces[i].Node));
        line.setLocalEuler({0, 0, pieces[i].GetRotation()});
    }
}

bool EternalCombatWindow::isLastChapter() const { return Eternal::ChapterOf(level) == Eternal::chapters; }

// ---- the teams' markers

engine::ui::Node* EternalCombatWindow::markerOf(int team) const {
    // Teams count from 1. A number outside the list gives null, which the callers have to check.
    return team >= 1 && team <= std::ssize(mListSprTeam) ? &mListSprTeam[std::size_t(team - 1)]->object() : nullptr;
}

void EternalCombatWindow::RefreshTeamPos() {
    const EternalManager& eternal = *EternalManager::Instance;
    for (const EternalTeamInfo* team : eternal.GetAllEternalTeamInfo()) {
        Node* marker = markerOf(team->index);
        if (!marker) continue;
        marker->setActive(true);
        marker->setLocalPosition(eternal.GetNextPos(*team, team->mGirdNode));
    }
}

void EternalCombatWindow::OnTeamMoveStart() {
    EternalManager& eternal = *EternalManager::Instance;
    // Set even when there is no path, so that the next OnUpdate goes straight to its closing steps
    // and a waiting popup still opens.
    canNeedMove = true;
    mTraTask->setActive(true);
    Node* marker = markerOf(eternal.needMoveTeam);
    if (!marker || eternal.needMovePath.empty()) return;
    marker->setLocalPosition(eternal.needMovePath.front());
    // Scrolls to where the walk ends, not to where the marker starts.
    scrollTo(eternal.needMovePath.back().x);
}

void EternalCombatWindow::scrollTo(float x) {
    constexpr float leftmost = 452, followsFrom = 531, followsFor = 1034, widestMap = 1615;
    // An x of 1000 gives 452 + 469 = 921. Below 531 the offset stays 452, and from 1565 on it
    // stays 1486, except on the one map that goes on to 1615.
    float offset = leftmost + std::clamp(x - followsFrom, 0.0f, followsFor);
    if (x - followsFrom >= followsFor && EternalManager::Instance->EternalDiff == 5 && Eternal::ChapterOf(level) == 2)
        offset = widestMap;
    // moveBy takes a distance, so the present position is subtracted: from -452 to an offset of
    // 921 it moves by -469.
    mScroll->moveBy({-offset - mScroll->object().localPosition().x, 0});
}

void EternalCombatWindow::OnUpdate() {
    if (!canNeedMove) return;
    EternalManager& eternal = *EternalManager::Instance;
    std::deque<Vec3>& path = eternal.needMovePath;
    if (Node* marker = markerOf(eternal.needMoveTeam); marker && !path.empty()) {
        const Vec3 way = path.front() - marker->localPosition();
        // With a NeedMoveTimer of 1 and a frame of 1/60 second the marker moves 2 units; a timer
        // of 2 halves that.
        const float stride = engine::clock().deltaTime() * 120 / eternal.NeedMoveTimer;
        // The last bit snaps to the point, so the marker can't overshoot. It also keeps a way of
        // zero length, as on the first frame, from being normalized.
        const bool arrives = glm::length(way) <= stride;
        marker->setLocalPosition(arrives ? path.front() : marker->localPosition() + glm::normalize(way) * stride);
        if (arrives) path.pop_front();
        if (!path.empty()) return;
    }
    // A team without a marker comes here with points left, and they must not remain for a later
    // walk.
    path.clear();
    canNeedMove = false;
    RefreshTeamPos();
    mTraTask->setActive(false);
    // The exchange clears the flag as it reads it, so one event opens the popup once.
    if (std::exchange(eternal.isEventEnd, false)) PopupPanel();
}

void EternalCombatWindow::PopupPanel() {
    // The tip about rooms goes first, and TakeFreshOffers isn't called in that case.
    if (EternalManager::Instance->CanOpenRoomTip())
        UIManager::Instance()->OpenWindow<EternalScienceTipWindow>();
    else if (RoomRules::TakeFreshOffers())
        UIManager::Instance()->OpenWindow<EternalAlchemyShopWindow>();
}

}  // namespace game
