/*
 * Shows a speaker's model and name. Both forms of ShowDialog go through preview, which remembers
 * the model in mPreModelID and asks for it only when it changes. OnRecycle lets go of the model
 * and forgets it, so the next dialog loads it anew.
 */
#include "ui/story/dialog_preview_ui.h"

#include "content/language_manager.h"
#include "content/loader_manager.h"
#include "doors/figures.h"
#include "model/player_store.h"
#include "schema/tables/battle_rows.wire.h"
#include "schema/tables/client_rows.wire.h"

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
    // Without a model the picture is only hidden and mPreModelID stays, so the same speaker can
    // return without being loaded again.
    if (modelID < 1 || modelID == mPreModelID) return;
    mPreModelID = modelID;
    Door::ShowSpeakerModel(*mPreviewCtrl, modelID);
}

void DialogPreviewUI::ShowDialog(const StoryDialogData& line) {
    object().setActive(true);
    preview(line.modelID);
    // The player's own name has a fixed id; an id below 1 means the line has no name of its own
    // and takes that of the model.
    const std::string name = line.nameId == playersOwnName ? playerStore().PlayerName()
                             : line.nameId < 1             ? nameOfModel(line.modelID)
                                                           : LanguageManager::GetLanguage(line.nameId);
    mLabName->setText(name);
    mSprNameBk->object().setActive(!name.empty());
}

void DialogPreviewUI::ShowDialog(int modelID, bool showName) {
    preview(modelID);
    // Without showName the label's visibility stays as it was, though its text is still set.
    if (showName) mLabName->object().setActive(modelID > 0);
    mLabName->setText(modelID > 0 ? nameOfModel(modelID) : "");
}

void DialogPreviewUI::OnRecycle() {
    // exchange resets the id and tells whether there was a model, so a second call does nothing.
    if (std::exchange(mPreModelID, 0)) Door::ShowSpeakerModel(*mPreviewCtrl, 0);
}

}  // namespace game
