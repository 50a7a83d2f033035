import { CustomIndexEm } from "../../../message/enums";
import { game } from "../../game";
import { getHeroLingBaoInfos } from "./lingBaoInfos";

/** The steps of the first battles' guide to the great skills. */
export enum GuideBigSkillState {
  None,
  Skill1,
}

/** The step after the last one completed. */
export function getNextBigSkillGuildState(): GuideBigSkillState {
  const stored = game.DataCenter?.ins.getCustomData(CustomIndexEm.VQCombat, "guideBigSkill");
  const next = (Math.trunc(Number(stored)) || 0) + 1;
  return next <= GuideBigSkillState.Skill1 ? next : GuideBigSkillState.None;
}

/** The step that is due now: none until the hero has a big skill to be shown. */
export function getBigSkillGuildState(): GuideBigSkillState {
  const lingbaos = game.DataCenter?.ins.selfVo.lingbaobattleData;
  const hasBigSkill = lingbaos && getHeroLingBaoInfos(lingbaos).length > 0;
  return hasBigSkill ? getNextBigSkillGuildState() : GuideBigSkillState.None;
}

/** The button, from 0, at which a step of the guide points; -1 for none. */
export const getGuideBigSkillIndex = (state: GuideBigSkillState): number =>
  state - GuideBigSkillState.Skill1;
