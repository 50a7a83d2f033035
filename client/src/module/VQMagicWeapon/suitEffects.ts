/*
 * Draws one effect of a suit into a row and opens the tip that describes a skill at a given level.
 * A row whose effect is awake and can still improve opens that tip for the level above when it is
 * clicked.
 */
import { onPaper } from "../../../res/ui/VQCommon";
import type { SuitEffectRow } from "../../../res/ui/VQMagicWeapon/parts";
import { enumWindowAniType, FGUIManager, UINameConst } from "../../manager/FGUI";
import { onLinkSkill } from "../../utils/VQViewUtils";
import { PetMgr } from "../VQPet/PetMgr";
import type { SuitEffect } from "./rules/suits";

/** Draws an effect of a suit. What can still improve leads to its next level. */
export function MagicWeaponSuitAttrRenderCB(
  entries: readonly SuitEffect[],
  index: number,
  cell: SuitEffectRow,
): void {
  const { triggerNum, state, skillId, skillLv, isShowStarInfo, nextStar } = entries[index];
  // With level 2 and `nextStar` 6, the text ends in the note about 6 stars and a click tells of
  // level 3.
  const improves = state && isShowStarInfo;
  const { m_lab_effDesc } = cell;
  cell.m_has.selectedIndex = Number(state);
  cell.m_lab_name.text = `${triggerNum}件：`;
  // The function itself is the key of its handlers. Clearing them first keeps a row that is drawn
  // again from opening the tip of an earlier skill as well.
  m_lab_effDesc.offAllCaller(MagicWeaponSuitAttrRenderCB);
  m_lab_effDesc.onLink(MagicWeaponSuitAttrRenderCB, onLinkSkill);
  if (improves)
    m_lab_effDesc.onClick(MagicWeaponSuitAttrRenderCB, () =>
      openMagicWeaponNextSkillDescTip(skillId, skillLv + 1),
    );
  const more = improves ? `[color=${onPaper.gain}](全${nextStar}星效果提升)[/color]` : "";
  m_lab_effDesc.text = PetMgr.parseSkillDesc(skillId, skillLv) + more;
}

export function openMagicWeaponNextSkillDescTip(skillId: number, level: number): void {
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQMagicWeaponSkillDescTip, {
    args: [skillId, level],
    showAni: enumWindowAniType.Scale,
  });
}
