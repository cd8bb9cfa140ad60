#include "items/runes/sets/rune_set_window.h"

#include "content/attribute_texts.h"
#include "content/joined_words.h"
#include "content/language_manager.h"
#include "doors/gear.h"
#include "doors/profile.h"
#include "engine/text/literal.h"
#include "items/runes/select_rune_window.h"
#include "kit/currency/currency_window.h"
#include "model/item/rune_item_info.h"
#include "model/rows.h"
#include "net/network_manager.h"
#include "player/rune_sets.h"
#include "player/rune_store.h"
#include "player/team_manager.h"
#include "schema/tables/gear_rows.wire.h"
#include "ui/motion/slide.h"
#include "ui/notice/currency_shortage.h"
#include "ui/notice/game_notice.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"

namespace game {

namespace rune_sets {

AttributeName currencyOf(const RunePresetData& price) {
    return price.priceType == 1 ? AttributeName::gold : AttributeName::money;
}

void askToUnlock(const RunePresetData& price) {
    constexpr int question = 3342, gold = 100, money = 101;
    const AttributeName currency = currencyOf(price);
    const auto unlock = [currency, amount = price.price] {
        if (TeamManager::Instance->GetTeamAttribute(currency) < amount) return GameUtils::OnCurrencyNotEnough(currency);
        Send(NFMsg::RuneSetExtendReq{});
    };
    const std::string unit = LanguageManager::GetLanguage(currency == AttributeName::gold ? gold : money);
    GameNotice::ShowConfrimWindow(question, unlock, {},
                                  {GameUtils::JoinWords(price.price, unit), engine::join(price.id)});
}

void decompose(std::int64_t id) {
    constexpr int isLocked = 3280, question = 3305;
    const RunePtr rune = TeamManager::Instance->runes->GetRune(id);
    if (!rune) return;
    if (rune->IsLock) return GameNotice::ShowNotcie(isLocked);
    const auto send = [id] {
        std::vector<std::int64_t> runes{id};
        TeamManager::Instance->runes->RuneSell(runes);
    };
    if (const auto quality = QualityType(rune->Quality());
        quality == QualityType::Orange || quality == QualityType::Red)
        GameNotice::ShowConfrimWindow(question, send, {}, {}, std::vector<std::int64_t>{id});
    else
        send();
}

void rename(int index, const std::string& name) {
    constexpr int longest = 5, tooLong = 3346;
    const auto letters = std::ranges::count_if(name, [](char byte) { return (byte & 0xC0) != 0x80; });
    if (letters > longest) return GameNotice::ShowNotcie(tooLong);
    Send(NFMsg::RuneSetRenameReq{.index = index, .setName = name});
}

}  // namespace rune_sets

DEFINE_VIEW(RuneSetCell)
DEFINE_VIEW(RuneTips)
DEFINE_VIEW(RuneSetWindow)

void Door::OpenRuneSets() { UIManager::Instance()->OpenWindow<RuneSetWindow>(true); }

void RuneSetCell::OnShow(const RuneSetEntry& entry) {
    sprBtn->setSprite(entry.isCurrent ? "mx-bz-an1" : "mx-bz-an2");
    labSetName->setText(engine::literal(entry.name));
    trUnlock->setActive(entry.price != nullptr);
    if (!entry.price) return;
    labCost->setText(entry.price->price);
    sprIcon->setSprite(GameUtils::GetAttributeIcon(rune_sets::currencyOf(*entry.price)));
}

void RuneSetCell::OnClicked() { onClicked(Data()); }

// ---- the chosen rune

void RuneTips::Open(const RunePtr& rune, RuneSetOperate operate) {
    constexpr int remove = 64805, replace = 410665, add = 30;
    rinfo = rune;
    curOperate = operate;
    mSheet->Show(*rune, false);
    labAddDelBtn->setText(LanguageManager::GetLanguage(operate == RuneSetOperate::Delete   ? remove
                                                       : operate == RuneSetOperate::Switch ? replace
                                                                                           : add));
    trDecompose->setActive(operate != RuneSetOperate::Delete);
    SlideX(&object(), -427);
}

void RuneTips::Hide() { SlideX(&object(), -1100); }

void RuneTips::OnClickAddOrDelRuneBtn() {
    GameUtils::PlaySound("click");
    if (const RunePtr rune = std::exchange(rinfo, nullptr)) actAddDel(rune, curOperate);
    Hide();
}

void RuneTips::OnClickBackBtn() {
    GameUtils::PlaySound("click");
    Hide();
    onBack();
}

void RuneTips::OnClickDecomposeBtn() {
    OnClickBackBtn();
    if (const RunePtr rune = std::exchange(rinfo, nullptr)) onDecompose(rune->ID);
}

// ---- the window

void RuneSetWindow::OnInitWindow() {
    SetUIFlags(UIFlagType::FullScreen, UIFlagType::MaskWnd);
    scrollSet->WireCells<RuneSetCell>(
        [this](RuneSetCell& cell) { cell.onClicked = [this](RuneSetEntry entry) { OnClickRuneSetCell(entry); }; });
    scroll->WireCells<BagRuneCell>(
        [this](BagRuneCell& cell) { cell.onclick = [this](const RunePtr& rune) { OnClickRune(rune); }; });
    mTabs->chosen = [this](int slot) { chooseSlot(slot); };
    curRuneTip->actAddDel = [this](RunePtr rune, RuneSetOperate operate) {
        TeamManager::Instance->runeSets->ReqRuneSetOperate(rune->ID, curIndex, operate != RuneSetOperate::Delete);
    };
    curRuneTip->onBack = [this] {
        showFreeRunes();
        switchTip->Hide();
    };
    curRuneTip->onDecompose = rune_sets::decompose;
}

void RuneSetWindow::OnOperateRelatedWindow() { CurrencyWindow::OpenFor(*this, CurrencyType::GoldAndMoney); }

void RuneSetWindow::OnRegisterEvent() {
    const TeamManager& team = *TeamManager::Instance;
    whileOpen += team.runeSets->actionRuneSetExtend.add([this] { RefreshSets(true); });
    whileOpen += team.runeSets->actionRuneSetRename.add([this](int, const std::string&) { RefreshSets(false); });
    whileOpen += team.runeSets->actionRuneOperate.add([this](const NFMsg::MsgRuneSet&) { RefreshEquipRunes(); });
    whileOpen += team.runes->actionRuneSell.add([this](const auto&) { showFreeRunes(); });
}

void RuneSetWindow::OnOpenWindow() {
    RefreshSets(true);
    RefreshEquipRunes();
}

void RuneSetWindow::OnCloseWindow() { SelectRuneWindow::CloseNow(); }

void RuneSetWindow::RefreshSets(bool fromStart) {
    std::vector<RuneSetEntry> entries;
    for (const NFMsg::MsgRuneSet& set : ListedRuneSets())
        entries.push_back({set.index, RuneSetName(set), set.index == curIndex});
    const int unlockIndex = int(entries.size()) + 1;
    if (const auto* price = unlockIndex <= MaxRuneSetCount() ? expectedRow<RunePresetData>(unlockIndex) : nullptr)
        entries.push_back({.index = unlockIndex, .price = price});
    scrollSet->ShowList(entries, fromStart);
    labCurSetName->setText(engine::literal(RuneSetName(RuneSetOf(curIndex))));
}

void RuneSetWindow::RefreshEquipRunes() {
    curRunes = RunesOfSet(RuneSetOf(curIndex));
    for (std::size_t i = 0; i < curRunes.size(); ++i) equips[i]->Show(curRunes[i].get());
    hidePanels();
    chooseSlot(curPos);
}

void RuneSetWindow::hidePanels() {
    curRuneTip->Hide();
    switchTip->Hide();
}

void RuneSetWindow::chooseSlot(int slot) {
    curPos = slot;
    mTabs->RefreshEquipPage(slot);
    trEquipSelectFrame->setLocalPosition(equips[std::size_t(slot - 1)]->object().localPosition());
    showFreeRunes();
}

void RuneSetWindow::showFreeRunes() {
    constexpr std::size_t perRow = 6;
    scroll->ShowList(Padded(FreeRunes(curPos, configs), perRow));
    MarkRune(trSelect, *scroll, nullptr);
}

void RuneSetWindow::OnClickRuneSetCell(const RuneSetEntry& entry) {
    GameUtils::PlaySound("page");
    hidePanels();
    if (entry.price) return rune_sets::askToUnlock(*entry.price);
    curIndex = entry.index;
    RefreshSets(false);
    RefreshEquipRunes();
}

void RuneSetWindow::OnClickEquipRuneUI(Node& cell) {
    GameUtils::PlaySound("click");
    chooseSlot(std::atoi(cell.name().c_str()));
    const RunePtr rune = curRunes[std::size_t(curPos - 1)];
    if (!rune) return;
    curRuneTip->Open(rune, RuneSetOperate::Delete);
    switchTip->Hide();
}

void RuneSetWindow::OnClickRune(const RunePtr& rune) {
    if (!rune) return;
    MarkRune(trSelect, *scroll, rune.get());
    curRuneTip->Open(rune, curRunes[std::size_t(curPos - 1)] ? RuneSetOperate::Switch : RuneSetOperate::Add);
    switchTip->Refresh2(curRunes, *rune);
}

void RuneSetWindow::OnClickSiftBtn() {
    GameUtils::PlaySound("click");
    Door::ToggleRuneKinds(configs, [self = Handle(this)](const RuneKinds& kinds) {
        if (!self) return;
        self->configs = kinds;
        self->hidePanels();
        self->showFreeRunes();
    });
}

void RuneSetWindow::OnClickRuneSetRename() {
    constexpr int prompt = 80;
    Door::OpenNameInput(prompt, RuneSetName(RuneSetOf(curIndex)),
                        [index = *curIndex](const std::string& name) { rune_sets::rename(index, name); });
}

void RuneSetWindow::OnClickBack() {
    GameUtils::PlaySound("click");
    UIManager::Instance()->CloseWindow(this, true);
}

}  // namespace game
