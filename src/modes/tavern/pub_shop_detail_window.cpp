#include "modes/tavern/pub_shop_detail_window.h"

#include <sstream>

#include "content/language_manager.h"
#include "core/quality.h"
#include "figures/preview_utils.h"

namespace game {

DEFINE_VIEW(PubShopDetailWindow)

void PubShopDetailWindow::OnInitWindow() {
    constexpr int textQualities = 410193;
    std::istringstream rares(LanguageManager::GetLanguage(textQualities));
    std::string name;
    for (std::size_t quality = 1; quality <= labList.size() && std::getline(rares, name, '|'); ++quality)
        labList[labList.size() - quality]->setText(
            engine::join(GameUtils::GetQualityColorStr(QualityType(quality)), name, "[-]:"));
}

void PubShopDetailWindow::OnRegisterEvent() { PreviewUtils::Instance().WindowActiveLight(*this, true); }

void PubShopDetailWindow::OnUnRegisterEvent() {
    charaUI->OnRecycle();
    PreviewUtils::Instance().WindowActiveLight(*this, false);
}

void PubShopDetailWindow::ShowPartnerTip() {
    constexpr int hostess = 706;
    charaUI->ShowDialog(hostess, false);
}

void PubShopDetailWindow::OnClickCloseBtn() { Close(); }

}  // namespace game
