#include "account/notices/board_window.h"

#include "content/language_manager.h"
#include "core/game_setting.h"
#include "core/game_time.h"
#include "ui/widget_helpers.h"

namespace game {

DEFINE_VIEW(BoardUI)
DEFINE_VIEW(BoardWindow)

using GameUtils::PlaySound;
using LanguageManager::GetLanguage;

namespace {

// One part in braces, such as the date, stands below the text.
std::pair<std::string, std::string> withoutBraces(std::string_view text) {
    std::string plain;
    std::string_view inside;
    for (std::size_t begin, end; (begin = text.find('{')) != text.npos && (end = text.find('}', begin)) != text.npos;) {
        plain += text.substr(0, begin);
        inside = text.substr(begin + 1, end - begin - 1);
        text.remove_prefix(end + 1);
    }
    return {plain.append(text), std::string(inside)};
}

std::string brown(const std::string& text) { return text.empty() ? text : "[7a3f25]" + text + "[-]"; }

}  // namespace

// ---- the list's cells

BoardWindow& BoardUI::window() const { return *Handle<BoardWindow>(object().getInParents<BoardWindow>()); }

void BoardUI::OnShow(const BoardInfo& info) {
    mLabTitle->setText(info.Title);
    RefreshSelect();
}
void BoardUI::RefreshSelect() {
    if (CurIndex() >= 0) mSprBK->setSprite(window().IsShown(Data()) ? "mx-bz-an1" : "mx-bz-an2");
}
void BoardUI::OnClickBoard() {
    PlaySound("ui_toggle");
    window().OnClickBoard(Data());
}

// ---- the window

void BoardWindow::OnInitWindow() {
    SetUIFlags(UIFlagType::LockDepth, UIFlagType::Independent, UIFlagType::MaskWnd);
    for (const auto& button : mPageBtns)
        button->SetInfo("hdgg-an1", "hdgg-an2", {0.984f, 0.871f, 0.702f}, {0.859f, 0.902f, 0.933f});
}

void BoardWindow::OnRegisterEvent() {
    MessaManager& messages = MessaManager::Instance();
    whileOpen += messages.actionQueryBoard.add([this] { RefreshUI(); });
    whileOpen += messages.actionQueryBoardOnce.add([this](const BoardInfo& info) {
        if (IsShown(info)) RefreshBoard(info);
    });
}

void BoardWindow::OnOpenWindow() {
    mLab1->setText(GetLanguage(1000012));
    mLab2->setText(GetLanguage(1000013));
    mLab3->setText(GetLanguage(1000014));
    mTogNotice->setQuietly(GameSetting::ForbidShowBoard());
    mScrollNews->ResetPosition();
    constexpr float fresh = 300;  // seconds
    MessaManager& messages = MessaManager::Instance();
    if (messages.GetBoardListCount() > 0 && GameTime::Time() - messages.mSendBoardTime < fresh)
        RefreshUI();
    else
        messages.QueryBoard();
}

void BoardWindow::OnCloseWindow() {
    mBoardInfo = {};
    IsUpdate = 0;
    if (const auto callback = std::exchange(actionCallBack, nullptr)) callback();
}

void BoardWindow::RefreshUI() {
    for (int page = 0; page < int(mPageBtns.size()); ++page) {
        SimpleBtn& button = *mPageBtns[std::size_t(page)];
        const bool shown = page == IsUpdate;
        button.RefreshSelect(shown);
        button.mLabName->setEffectColor(shown ? Color(0.337f, 0.102f, 0.145f) : Color(0.055f, 0.188f, 0.282f));
        button.mSprIcon->setHeight(shown ? 64 : 58);
    }
    const std::vector<BoardInfo> infos = MessaManager::Instance().GetBoardInfos(IsUpdate);
    if (infos.empty()) return;
    mScrollNews->ShowList(infos, false);
    show(infos.front());
}

void BoardWindow::show(const BoardInfo& info) {
    const BoardInfo* held = MessaManager::Instance().Find(info.Id);  // the list's entry may be older than the text
    RefreshBoard(held ? *held : info);
    if (mBoardInfo.Des.empty()) MessaManager::Instance().QueryBoardOnce(info);
}

void BoardWindow::RefreshBoard(const BoardInfo& info) {
    mBoardInfo = info;
    for (const auto& cell : mScrollNews->cells())
        if (auto* one = dynamic_cast<BoardUI*>(cell.get())) one->RefreshSelect();
    const auto [text, time] = withoutBraces(info.Des);
    mLabTitle->setText(info.Title);
    mLabDes->setText(brown(text));
    mLabTime->setText(brown(time));
    constexpr int width = 590;
    const int height = mLabDes->height();
    mDesBox->size = {width, height};
    mDesBox->center = {width / 2, -height / 2};
    Node& timeLine = mLabTime->object();
    timeLine.setLocalPosition({timeLine.localPosition().x, mLabDes->object().localPosition().y - float(height), 0});
    mScrollDes->reset();
}

void BoardWindow::OnClickBoard(const BoardInfo& info) {
    if (!IsShown(info) || mBoardInfo.Des.empty()) show(info);
}

void BoardWindow::OnClickChangePage(Node& button) {
    PlaySound("page");
    const auto clicked =
        std::ranges::find_if(mPageBtns, [&](const auto& one) { return one && &one->object() == &button; });
    const int page = int(clicked - mPageBtns.begin());
    if (page == IsUpdate || clicked == mPageBtns.end()) return;
    IsUpdate = page;
    mScrollNews->ResetPosition();
    RefreshUI();
}

void BoardWindow::OnShowBoardChange(bool on) {
    PlaySound("ui_toggle");
    GameSetting::SetForbidShowBoard(on);
    mTogNotice->setQuietly(GameSetting::ForbidShowBoard());
}

void BoardWindow::OnClickClose() {
    PlaySound("click");
    Close();
}

}  // namespace game
