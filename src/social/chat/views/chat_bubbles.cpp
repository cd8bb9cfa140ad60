#include "social/chat/views/chat_bubbles.h"

#include "content/joined_words.h"
#include "content/language_manager.h"
#include "content/loader_manager.h"
#include "doors/kingdom.h"
#include "engine/text/literal.h"
#include "model/item/item_info.h"
#include "model/rows.h"
#include "player/other_players.h"
#include "player/team_manager.h"
#include "schema/tables/profile_rows.wire.h"
#include "social/chat/chat_calls.h"
#include "social/chat/chat_format.h"
#include "social/chat/chat_service.h"
#include "social/ranks/views/player_facts.h"
#include "ui/chat_line.h"
#include "ui/mode_widgets.h"
#include "ui/motion/slide.h"
#include "ui/notice/tips_window.h"
#include "ui/ui_manager.h"
#include "ui/widget_helpers.h"
#include "wire/number.h"

namespace game {
namespace {

void showLinkedItem(const std::string& value) {
    const std::vector<std::string> fields = ChatFormat::Pieces(value, ',');
    const auto config = fields.size() < 2 ? std::nullopt : wire::readNumber<int>(fields[1]);
    if (const ItemInfoPtr item = config ? ItemInfo::NewItemInfo(*config, 1) : nullptr)
        UIManager::Instance()->OpenWindow<TipsWindow>()->ShowTips(item->Name(), item->Des());
}

std::string titleTag(int title) {
    const TitleData* data = title < 1 ? nullptr : row<TitleData>(title);
    return data ? "[e5b50e]" + GameUtils::InBrackets(LanguageManager::GetLanguage(data->nameLid)) + "[-]" : "";
}

// The bubble's sprite and the name's colour.
std::pair<const char*, Color> bubbleLook(const FriendChatInfo& line) {
    if (line.type != ChatType::stronghold) return {"hy-ltd2", engine::rgb(0xffffff)};
    switch (Door::GetKindomColorByID(line.kingdom)) {
        case 3: return {"hy-ltd2-02", engine::rgb(0xf63e3e)};
        case 2: return {"hy-ltd2-03", engine::rgb(0xe5b50e)};
        default: return {"hy-ltd2-01", engine::rgb(0x00b8f4)};
    }
}

bool asksForHelp(const FriendChatInfo& line) { return line.IsQuestion() && !line.IsOwn(); }

}  // namespace

void OnUIGroupEvent(const std::string& kind, const std::string& value) {
    if (kind == "Item") return showLinkedItem(value);
    const auto link = ChatFormat::ReadLink(value);
    if (!link) return;
    if (kind == "Formation") TeamManager::Instance->otherPlayers->QueryPlayerFormatnion(link->owner, link->number);
    if (kind == "Partner") TeamManager::Instance->otherPlayers->QueryPlayerPartner(link->owner, link->number);
}

// ---- ChatBubbleUI

ChatFace ChatBubbleUI::senderOf(const FriendChatInfo& line) {
    const TeamManager& team = *TeamManager::Instance;
    if (line.IsOwn()) return {team.Head(), team.Level(), team.AreaID, team.name};
    if (line.type == ChatType::siliao) return Chats().SetFriendChat(line.id);
    return {line.icon, line.level, line.areaid, line.name};
}

void ChatBubbleUI::placeAtSide(Node& node, bool own) {
    PlaceX(&node, std::abs(node.localPosition().x) * (own ? 1 : -1));
}

void ChatBubbleUI::layOut(const FriendChatInfo& line) {
    mGroup->ClearData();
    mGroup->SetText({LabelElement("")});  // an empty group would keep the size of the line before
    GameUtils::ChatInfoGroud(*mGroup, {.parts = GameUtils::ResolveJson(line.msg()),
                                       .color = engine::rgb(0x1d1a2c),
                                       .rank = line.rank,
                                       .faceWidth = 46,
                                       .faceHeight = 38,
                                       .onLink = OnUIGroupEvent});
    mSprChatBj->setSize(mGroup->width() + 20, std::max(40, mGroup->height() + 22));
}

void ChatBubbleUI::OnShow(const ChatPtr& line) {
    constexpr float margin = 10;
    const bool own = line->IsOwn();
    const ChatFace sender = senderOf(*line);
    ShowHead(mSprIcon, mSprFrameIcon, sender.icon);
    mLabLevel->setText(sender.level);
    mSprIcon->object().setLocalScale({own ? -1 : 1, 1, 1});
    placeAtSide(*mTraBtn, own);

    layOut(*line);
    mSprChatBj->setPivot(own ? ui::Pivot::TopRight : ui::Pivot::TopLeft);
    placeAtSide(mSprChatBj->object(), own);
    PlaceX(&mGroup->object(), mSprChatBj->object().localPosition().x + margin - float(own ? mSprChatBj->width() : 0));
}

// ---- FriendChatUI

DEFINE_VIEW(FriendChatUI)

float FriendChatUI::GetHeight(const FriendChatInfo& line) {
    constexpr int constChatSpaceHeight = 20;
    layOut(line);
    return float(std::max(mSprIcon->height() + 5, mSprChatBj->height() + 15) + constChatSpaceHeight);
}

// ---- WorldChatUI

DEFINE_VIEW(WorldChatUI)

void WorldChatUI::OnShow(const ChatPtr& line) {
    const auto [sprite, nameColor] = bubbleLook(*line);
    ChatBubbleUI::OnShow(line);
    mSprChatBj->setSprite(sprite);
    mLabName->setColor(nameColor);
    showName(*line);
    showQuestion(*line);
}

void WorldChatUI::showName(const FriendChatInfo& line) {
    const bool own = line.IsOwn();
    const ChatFace sender = senderOf(line);
    const bool fromAfar =
        sender.area >= 1 && sender.area != TeamManager::Instance->AreaID && line.type != ChatType::systemchat;
    mLabName->setText((fromAfar ? PlayerFacts::ServerTag(sender.area) : "") +
                      GameUtils::JoinWords(titleTag(own ? TeamManager::Instance->Title() : line.Title),
                                           "[42C0FF]" + engine::literal(sender.name) + "[-]"));
    mLabName->setPivot(own ? ui::Pivot::Right : ui::Pivot::Left);
    placeAtSide(mLabName->object(), own);
}

void WorldChatUI::showQuestion(const FriendChatInfo& line) {
    const bool asks = asksForHelp(line), open = asks && !line.IsExpiredQuestion();
    const float below = mSprChatBj->object().localPosition().y - float(mSprChatBj->height());
    mLabQuestionCount->object().setActive(open);
    mTrExpiredQuestion->setActive(asks && !open);
    if (open) mLabQuestionCount->setText(ChatCalls::AnswersLeftText());
    PlaceY(&mLabQuestionCount->object(), below - 14);
    PlaceY(mTrExpiredQuestion, below + 12);
}

float WorldChatUI::GetHeight(const FriendChatInfo& line) {
    constexpr int lowest = 87, nameAndGap = 40, counter = 25;
    layOut(line);
    return float(std::max(lowest, mSprChatBj->height() + nameAndGap) +
                 (asksForHelp(line) && !line.IsExpiredQuestion() ? counter : 0));
}

void WorldChatUI::ClickWorldChat() {
    GameUtils::PlaySound("click");
    if (Data()->id != 0) Chats().QueryWorldChatMsg(Data()->id, true, true);
}

void WorldChatUI::ClickMsg() {
    if (Data()->msgType == ChatContent::recruiting) {
        GameUtils::PlaySound("click");
        ChatCalls::JoinTeam(*Data());
    } else if (asksForHelp(*Data())) {
        ChatCalls::HelpWithQuestion(*Data());
    }
}

// ---- ChatList

void ChatList::Init(BetterScrollView& list, ChatBubbleUI& ruler) {
    list_ = &list;
    list.OnCalculationLength = [this, ruler = Handle(&ruler)](int index, const ScrollItem&) {
        while (heights_.size() <= std::size_t(index)) heights_.push_back(ruler->GetHeight(*shown_.at(heights_.size())));
        return heights_[std::size_t(index)];
    };
}

bool ChatList::Show(const ChatLines& lines, bool toEnd) {
    const bool follows = toEnd || shown_.empty() || list_->IsEnd();
    if (lines.size() < shown_.size() || !std::equal(shown_.begin(), shown_.end(), lines.begin())) {
        list_->ClearData();
        list_->ResetPosition();
        shown_.clear();
        heights_.clear();
    }
    const ChatLines added(lines.begin() + std::ssize(shown_), lines.end());
    shown_.insert(shown_.end(), added.begin(), added.end());
    list_->AddItemList(added);
    if (follows && !shown_.empty()) list_->ToEnd();
    return follows;
}

}  // namespace game
