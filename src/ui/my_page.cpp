#include "ui/my_page.h"

#include <strings.h>

#include "content/audio_source_manager.h"
#include "engine/base/log.h"
#include "engine/ui/unseen.h"

namespace game {

DEFINE_VIEW(MyPage)
DEFINE_VIEW(SimpleBtn)
DEFINE_VIEW(PageWindowBase)

namespace {
constexpr float hiddenY = 100000;  // pages that aren't shown stay active down there
}

void MyPage::InitPage() {
    OnInitPage();
    if (auto* window = object().getInParents<MyWindow>()) window->PutBackKept(*this);
}

void MyPage::OpenPage(const WndParam& params) {
    IsOpen = true;
    mbRecovery = std::exchange(*mWasOpened, true);
    OnSetPageParams(params ? params : OnGetPageParams());
    RegisterEvent();
    OnScreenResolution();
    OnOpenPage();
    engine::ui::standsForAnother(object());
}

void MyPage::ClosePage() {
    IsOpen = false;
    UnRegisterEvent();
    OnClosePage();
    const auto* window = object().getInParents<MyWindow>();
    if (!window || window->HasOpen()) BeginAnew(object());  // the player has left it; a closed window may come back
}

void SimpleBtn::SetInfo(std::string selected, std::string unselected, engine::Color selectedColor,
                        engine::Color unselectedColor) {
    spriteName1 = std::move(selected);
    spriteName2 = std::move(unselected);
    nameColor1 = selectedColor;
    nameColor2 = unselectedColor;
}

void SimpleBtn::RefreshSelect(bool selected) {
    if (mLabName) mLabName->setColor(selected ? nameColor1 : nameColor2);
    if (mSprIcon) mSprIcon->setSprite(selected ? spriteName1 : spriteName2);
}

void PageWindowBase::OnInitWindow() {
    const auto values = names();
    for (const auto& button : mListSimpleBtnUI) {
        const std::string& name = button->object().name();
        const auto value =
            std::ranges::find_if(values, [&](const char* one) { return strcasecmp(one, name.c_str()) == 0; });
        if (value == values.end()) continue;
        const int page = int(value - values.begin());
        mDicBtnUI[page] = button;
        auto& listener = engine::ui::TouchListener::of(button->object());
        listener.setParam(page);
        listener.click = [this](Node& node) { OnClickChangePage(node); };
    }
}

void PageWindowBase::OnCloseWindow() {
    if (mNowMyPage) mNowMyPage->ClosePage();
}
void PageWindowBase::OnUnRegisterEvent() {
    for (const auto& [value, page] : mDicPage)
        if (page) page->UnRegisterEvent();
}
void PageWindowBase::OnUpdate() {
    if (mNowMyPage) mNowMyPage->OnUpdate();
}

void PageWindowBase::RefreshPage() {
    if (mNowMyPage && mNowMyPage != mDicPage[mNowPage] && mNowMyPage->IsOpen) mNowMyPage->ClosePage();
    for (const auto& [value, page] : mDicPage) {
        if (!page) continue;
        const Vec3 at = page->object().localPosition();
        page->object().setLocalPosition({at.x, value == mNowPage ? 0 : hiddenY, at.z});
    }
    for (const auto& [value, button] : mDicBtnUI)
        if (button) button->RefreshSelect(value == mNowPage);
    mNowMyPage = engine::Handle(currentPage());
    if (mNowMyPage) mNowMyPage->OpenPage(GetPageParams());
    OnRefreshPage();
}

MyPage* PageWindowBase::currentPage() {
    if (MyPage* known = mDicPage[mNowPage]) return known;
    const auto values = names();
    if (mNowPage < 0 || mNowPage >= int(values.size())) return nullptr;
    const std::string name = std::string(values[std::size_t(mNowPage)]) + "Page";
    Node* made = LoadUIObject(name);
    if (!made) {
        engine::error("Can not find uiprefab in the path = ", name);
        return nullptr;
    }
    engine::ui::setParent(made, &object());
    MyPage* page = made->get<MyPage>();
    if (!page) {
        engine::error("Can not find MyPage in the path = ", name);
        return nullptr;
    }
    mDicPage[mNowPage] = engine::Handle(page);
    page->InitPage();
    page->RegisterEvent();
    ReSortPanel();
    return page;
}

void PageWindowBase::OnClickChangePage(Node& button) {
    if (AudioSourceManager::Instance) AudioSourceManager::Instance->PlaySound("page");
    const int page = engine::ui::TouchListener::of(button).param<int>(mNowPage);
    if (page == mNowPage) return;
    mNowPage = page;
    RefreshPage();
}

}  // namespace game
