#include "modes/kingdom/side_panel.h"

#include "ui/motion/slide.h"
#include "ui/widget_helpers.h"

namespace game {

static constexpr float sidePanelHidden = -900;

void SidePanelWindow::OnInitWindow() { PlaceX(mTrLeft, sidePanelHidden); }
void SidePanelWindow::OnOpenWindow() { SlideX(mTrLeft, 0); }

void SidePanelWindow::OnRegisterEvent() {
    engine::ui::TouchEvents& touches = engine::ui::touchEvents();
    whileOpen += touches.click.add([this](Node* tapped) {
        if (tapped && tapped->getInParents<MyWindow>() != this) Leave();
    });
    whileOpen += touches.press.add([this](Node* pressed, bool down) {
        if (!pressed && !down) Leave();  // on the scene
    });
}

void SidePanelWindow::OnClickClose() {
    GameUtils::PlaySound("click");
    Leave();
}

void SidePanelWindow::Leave() {
    SlideX(mTrLeft, sidePanelHidden, [this] { Close(); });
}

}  // namespace game
