// The patterns of previews. Which card gets which: preview_types.cpp.
#pragma once
#include "battle/play/screen/previews/battle_skill_preview_base.h"

namespace game {

using PreviewPtr = std::unique_ptr<BattleSkillPreviewBase>;

// target_previews.cpp: an arrow from each candidate to the one fighter or cell that it would hit.
PreviewPtr DefaultTargetPreview();
PreviewPtr FriendlyTargetPreview();
PreviewPtr FarthestTargetPreview();
PreviewPtr MinimumHPPreview();
PreviewPtr LineFristPrevew();
PreviewPtr TargetEmptyPositionPreview();
PreviewPtr JianRenPreview();
PreviewPtr AttackTargetGridWarning();
PreviewPtr ColumnPreview();

// area_previews.cpp
PreviewPtr ThunderAreaPrevew();
PreviewPtr LinkCenterPreview();
PreviewPtr RoundAttackPreview();
PreviewPtr LineAttackPreview();
PreviewPtr LineAttackSoldierPreview();

// defence_previews.cpp: who would attack a candidate, and where it would move.
PreviewPtr DefaultDefensePreview();
PreviewPtr OtherCenterDefencePreview();
PreviewPtr BackFarFromEnemyPreview();
PreviewPtr OtherCenterPosPreview();
PreviewPtr FrontSoldierBackFarPosPreview();

// hover_previews.cpp: nothing until the finger rests on a fighter.
PreviewPtr OtherAllActorPreview();
PreviewPtr SectorTargetPreview();
PreviewPtr AnyEnemyPreview(std::int64_t actorID, int career);

// position_previews.cpp: cards that go on a cell.
PreviewPtr SelectPosPreview();
PreviewPtr SoldierPositionPreview();
PreviewPtr TargetPosTargetActor(std::int64_t actorID);

}  // namespace game
