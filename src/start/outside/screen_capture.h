// Saves what the screen shows, with the player's name on it, for sharing.
#pragma once
#include <functional>
#include <string>

#include "engine/base/routine.h"
#include "engine/ui/view.h"

namespace game {

// Lies over the screen while the picture is taken.
class CaptureScreenUI : public engine::ui::View {
public:
    DECLARE_VIEW(CaptureScreenUI)
    UI(Label, textLabel)  // the player
    UI(Label, serverLabel)
    UI(Node, Sprite)
    UI(Panel, Panel)
    void onCreated() override;
};

// Gives the path of the file; only the latest one is kept. `overlay`: "UIPrefab/CaptureScreenUI", or the same with a 2.
engine::Routine CaptureScreen(std::string overlay, std::function<void(const std::string& path)> callback);

// For developers: Screenshot and a number, as PNG, in the persistent folder.
engine::Routine SaveScreenshot();

}  // namespace game
