/*
 * Shows the figure and name of whoever speaks a story line. Both ShowDialog overloads pass the
 * model to preview(), which builds a figure only when the model changes, and then set the name.
 * The window's light goes on with a new figure and stays on until OnRecycle, which also gives the
 * figure back.
 */
#include "kit/story/dialog_preview_ui.h"

#include "content/language_manager.h"
#include "content/loader_manager.h"
#include "figures/preview_ctrl.h"
#include "figures/preview_utils.h"
#include "model/hero/model_info.h"
#include "model/player_store.h"
#include "schema/tables/battle_rows.wire.h"
#include "schema/tables/client_rows.wire.h"
#include "ui/my_window.h"

namespace game {

DEFINE_VIEW(DialogPreviewUI)

namespace {
constexpr int playersOwnName = 801;

std::string nameOfModel(int modelID) {
    const auto* model = LoaderManager::Instance->GetConfigData<ModelData>(modelID);
    return model ? LanguageManager::GetLanguage(model->nameLid) : std::string();
}
}  // namespace

void DialogPreviewUI::preview(int modelID) {
    mPreviewCtrl->object().setActive(modelID > 0);
    // A line without a model only hides the picture. mPreModelID is kept, so when the same model
    // speaks next its figure is simply shown again.
    if (modelID < 1 || modelID == mPreModelID) return;
    mPreModelID = modelID;
    light(true);
    const ModelPtr model = ModelInfo::NewModelInfo(modelID);
    speaker().PreviewActor(*model, {.openShader = false, .path = model->dialogPreview()});
}

PreviewCtrl& DialogPreviewUI::speaker() {
    auto& speaker = mPreviewCtrl->object().getOrAdd<PreviewCtrl>();
    speaker.playerPreview = mPreviewCtrl.get();
    return speaker;
}

void DialogPreviewUI::light(bool on) {
    if (const auto* window = object().getInParents<MyWindow>()) PreviewUtils::Instance().WindowActiveLight(*window, on);
}

void DialogPreviewUI::ShowDialog(const StoryDialogData& line) {
    object().setActive(true);
    preview(line.modelID);
    // The player's own name comes first, then the model's name for a nameId below 1, else the text
    // of that id.
    const std::string name = line.nameId == playersOwnName ? playerStore().PlayerName()
                             : line.nameId < 1             ? nameOfModel(line.modelID)
                                                           : LanguageManager::GetLanguage(line.nameId);
    mLabName->setText(name);
    mSprNameBk->object().setActive(!name.empty());
}

void DialogPreviewUI::ShowDialog(int modelID, bool showName) {
    preview(modelID);
    // Without showName the label stays as visible as it was, though its text is still set.
    if (showName) mLabName->object().setActive(modelID > 0);
    mLabName->setText(modelID > 0 ? nameOfModel(modelID) : "");
}

void DialogPreviewUI::OnRecycle() {
    // Clearing the id first makes a second call do nothing, and a side that never had a figure
    // leaves the light alone.
    if (!std::exchange(mPreModelID, 0)) return;
    light(false);
    speaker().Recycle(false);
}

}  // namespace game
