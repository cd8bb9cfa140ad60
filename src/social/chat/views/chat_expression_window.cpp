#include "social/chat/views/chat_expression_window.h"

#include "engine/base/log.h"
#include "model/hero/partner_info.h"
#include "player/team_manager.h"
#include "social/chat/chat_format.h"
#include "ui/motion/slide.h"
#include "ui/widget_helpers.h"
#include "wire/number.h"

namespace game {
namespace {

std::string ownLink(const std::string& kind, const std::string& name, int number) {
    return ChatFormat::LinkLine(kind, TeamManager::Instance->name, name, TeamManager::Instance->id, number);
}

}  // namespace

DEFINE_VIEW(ChatFacePage)
DEFINE_VIEW(ChatFormationPage)
DEFINE_VIEW(ChatPartnerUI)
DEFINE_VIEW(ChatPartnerPage)
DEFINE_VIEW(ChatExpressionWindow)

void FollowTaps(engine::Subscriptions& whileOpen, std::function<void(ui::Node*)> hear) {
    whileOpen += ui::touchEvents().click.add([hear](ui::Node* tapped) {
        if (tapped) hear(tapped);
    });
    whileOpen += ui::touchEvents().press.add([hear](ui::Node* pressed, bool down) {
        if (!pressed && !down) hear(nullptr);
    });
}

// ---- pages

void ChatFacePage::InitPage() {
    for (int number = 0; number < ChatFormat::faceCount; ++number) {
        const std::string code = engine::join("@", number);
        Node& face = number == 0 ? gifObj->object() : engine::copy(gifObj->object());
        ui::setParent(&face, &grid->object());
        face.setName(engine::join(number < 10 ? "@00" : "@0", number));
        face.get<UIGif>()->setSprite(code);
        face.get<UIGif>()->setSize(60, 50);
        TouchListener::of(face).click = [this, code](Node&) { clickEvent(ExpressionType::Face, "Face", "", code); };
    }
    grid->layout();
}

void ChatFormationPage::InitPage() {
    mScrollItem->WireCells<FormationNameUI>([this](FormationNameUI& cell) {
        cell.actionClickFormation = [this](const FormationInfo& formation) {
            const std::string name = formation.name.empty() ? FormationName("", formation.index) : formation.name;
            clickEvent(ExpressionType::Formation, ownLink("Formation", name, formation.index),
                       std::to_string(formation.index), "");
        };
    });
}

void ChatFormationPage::RefreshScrollView() {
    std::vector<FormationInfo> formations = TeamManager::Instance->GetAllFormationInfo();
    std::erase_if(formations, [](const FormationInfo& formation) { return formation.mListPos.empty(); });
    mScrollItem->ShowList(formations);
}

void ChatPartnerUI::OnShow(const PartnerPtr& hero) {
    mLabLevel->setText(hero->Level());
    mSprRare->setSprite(hero->QualityIcon());
    mSprIcon->setSprite(hero->Icon());
    mSprBk->setSprite(hero->UpQualityIcon());
    mSprStar->setSprite(engine::join("ybtx-x", hero->Star()));
    mSprStar->setNaturalSize();
}

void ChatPartnerUI::OnClickPartner() {
    GameUtils::PlaySound("click");
    actionClickPartner(Data());
}

void ChatPartnerPage::InitPage() {
    mScrollItem->WireCells<ChatPartnerUI>([this](ChatPartnerUI& cell) {
        cell.actionClickPartner = [this](const PartnerPtr& hero) {
            clickEvent(ExpressionType::Partner, ownLink("Partner", hero->Name(), hero->ConfigID()),
                       std::to_string(hero->ConfigID()), "");
        };
    });
}

void ChatPartnerPage::RefreshScrollView() {
    std::vector<PartnerPtr> heroes = TeamManager::Instance->GetPartnerList();
    std::ranges::stable_sort(heroes, std::greater(), [](const PartnerPtr& hero) {
        return std::tuple(hero->Level(), hero->Star(), hero->Quality());
    });
    mScrollItem->ShowList(heroes);
}

// ---- ChatExpressionWindow

void ChatExpressionWindow::OnInitWindow() {
    static constexpr const char* tabSprites[] = {"lt-anbq0", "lt-anzr0", "lt-anyb0"};
    SetUIFlags(UIFlagType::LockDepth, UIFlagType::Independent, UIFlagType::MaskWnd, UIFlagType::ChatWnd);
    for (std::size_t i = 0; i < std::size(tabSprites); ++i) {
        mBtns[i]->SetInfo(engine::join(tabSprites[i], 2), engine::join(tabSprites[i], 1), {}, {});
        mTrPageList[i]->InitPage();
        mTrPageList[i]->SetEvent({}, [this](ExpressionType type, const auto&... texts) { chosen(type, texts...); });
    }
}

void ChatExpressionWindow::OnRegisterEvent() {
    FollowTaps(whileOpen, [this](Node* tapped) {
        const MyWindow* owner = tapped ? tapped->getInParents<MyWindow>() : nullptr;
        const bool isPopUp = owner && owner->depth() > depth();  // which has come above it
        if (!tapped || (tapped != param_.opener.get() && owner != this && !isPopUp)) Close();
    });
}

void ChatExpressionWindow::OnOpenWindow() {
    constexpr float below = -400;
    ui::setParent(mTrRoot, param_.isRight ? mWdRight.get() : mWdLeft.get());
    PlaceY(mTrShow, below);
    SlideY(mTrShow, 0);
    RefreshFunction(ExpressionType::Face);
}

void ChatExpressionWindow::OnCloseWindow() {
    if (const auto closed = std::exchange(param_, {}).callbackClose) closed();
}

void ChatExpressionWindow::RefreshFunction(ExpressionType shown) {
    for (std::size_t i = 0; i < mTrPageList.size(); ++i) {
        mBtns[i]->RefreshSelect(ExpressionType(i) == shown);
        if (ExpressionType(i) != shown) {
            mTrPageList[i]->ClosePage();
        } else {
            mTrPageList[i]->OpenPage();
            mTrPageList[i]->RefreshScrollView();
        }
    }
}

void ChatExpressionWindow::OnClickChangePage(Node& button) {
    RefreshFunction(TouchListener::of(button).param<ExpressionType>());
}

// Of a formation or a hero, `key` is the whole line and `name` its number.
void ChatExpressionWindow::chosen(ExpressionType type, const std::string& key, const std::string& name,
                                  const std::string& value) {
    if (type == ExpressionType::Face) {
        if (param_.mInput) param_.mInput->AddInput(key, name, value);
    } else if (param_.callback) {
        param_.callback(key, type == ExpressionType::Partner ? wire::readNumber<int>(name).value_or(0) : 0);
    }
}

}  // namespace game
