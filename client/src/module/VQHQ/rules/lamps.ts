/** Levels, stages, prices and skills of the soul lamps, and the price of the fire's lights. */
import type { SkillEntry } from "../../../../message/fight/actorParams";
import type {
  HorcruxFireData,
  HorcruxUserData,
  VQ_oneHorcruxData,
} from "../../../../message/vq/VQHorcruxMsg";
import {
  type ItemKey,
  type ItemPair,
  VQHQ2FireTbl,
  VQHQ2LevelTbl,
  VQHQ2SetTbl,
} from "../../../tbl";
import { LIGHTS } from "./props";

export const STAGES = [1, 2, 3, 4];
/** Players who have to reach a stage before everybody is rewarded for it. */
export const ALL_SERVER_COUNT = 10;

/** Appends the skills that the lamp has learned at its level. */
export function getHQSkills(
  result: SkillEntry[],
  lamp: VQ_oneHorcruxData | undefined,
): SkillEntry[] {
  const row = lamp && VQHQ2LevelTbl.getCfg(lamp.id, lamp.lv);
  if (!row) return result;
  [row.skill, row.skill1].forEach((ids, at) => {
    const lv = row.skill_lv[at];
    if (lv) result.push(...ids.map((id) => ({ id, lv })));
  });
  return result;
}

/** The stages are alike for all lamps. */
export function getHLStageStartLv(stage: number): number {
  return VQHQ2LevelTbl.getAllCfg().find((row) => row.stage === stage)?.level ?? 0;
}

export const stageKey = (lamp: number, stage: number): string =>
  `${lamp}_${getHLStageStartLv(stage)}`;

/** The stage that a lamp has reached; 0 for one that is not owned. */
export const stageOf = (lamp: VQ_oneHorcruxData | undefined): number =>
  (lamp && VQHQ2LevelTbl.getCfg(lamp.id, lamp.lv)?.stage) ?? 0;

/** What lights the lamp, or takes it to its next level; none at the top. */
export const lampCost = (id: number, level: number): readonly ItemPair[] | undefined =>
  VQHQ2LevelTbl.getCfg(id, level + 1)?.up_need;

/** A lamp that burns is raised with its fragments: they make no second one. */
export const isLit = ({ horcruxDic }: Pick<HorcruxUserData, "horcruxDic">, lamp: ItemKey) =>
  Object.hasOwn(horcruxDic, lamp);

/** Flames of the level within its stage of five. */
export const flamesOf = (level: number): number => (level > 0 ? ((level - 1) % 5) + 1 : 0);

/** How many lights a wish for so many gets: ten fill the layer, and a full one gets none. */
export const lightsToLight = ({ num }: HorcruxFireData, times: number): number =>
  Math.min(times, LIGHTS - num);

export const canRaiseFire = ({ lv, num }: HorcruxFireData): boolean =>
  num >= LIGHTS && lv < VQHQ2FireTbl.maxLv;

/** The step after a full layer: the next one, or the next level's first. */
export function raisedFire({ lv, layer }: HorcruxFireData): { lv: number; layer: number } {
  const layers = (VQHQ2FireTbl.getCfg(lv)?.sum ?? 0) / LIGHTS;
  return layer < layers ? { lv, layer: layer + 1 } : { lv: lv + 1, layer: 1 };
}

export const stoneRoom = (): number => VQHQ2SetTbl.getCfg(1)?.stone_max ?? 0;
