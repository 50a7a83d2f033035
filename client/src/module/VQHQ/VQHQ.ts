/** The rules of the souls, and what the player's own record says to them: `import * as VQHQ`. */
import type { HorcruxUserData, VQ_oneHSData } from "../../../message/vq/VQHorcruxMsg";
import type { OtherDataGS2C } from "../../../message/game/OtherDataGS2C";
import { FuncModuleEnum, type HorcruxColor, MODULE_GROWTH_LINES } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { VQHQ2FireTbl, VQHQ2PrayerTbl, VQHQ2StoneLevelTbl } from "../../tbl";
import { DateUtil } from "../../utils/DateUitl";
import { linesPower } from "../VQProp/growthLines";
import { ALL_SERVER_COUNT, canRaiseFire, lampCost, stageKey, stageOf, STAGES } from "./rules/lamps";
import { COLOURS } from "./rules/props";
import { VQHQCtrl } from "./VQHQCtrl";

export * from "./rules/lamps";
export * from "./rules/props";

/** Where a stone was lifted. */
export enum DragFrom {
  Bag,
  Pan,
}

/** What the first visit to the plates teaches. */
export enum GuideStep {
  None = 0,
  /** The free stones are there. */
  Step3 = 3,
  /** A first stone, and a second, lie on the plate. */
  Step5 = 5,
  Step6 = 6,
  /** The full plate rises. */
  Step8 = 8,
}

export enum RewardState {
  Unmet,
  Claimable,
  Claimed,
}

const SHAPES = 6;
const FIRST_STONE = 101;

const souls = (): HorcruxUserData => DC.selfVo.vq_horcruxData;

/** Of the six. */
export const shapeOf = (cfgId: number): number => (cfgId - FIRST_STONE) % SHAPES;

/** What the player would lose without his souls. */
export function getPower(record: OtherDataGS2C): number {
  return linesPower(MODULE_GROWTH_LINES[FuncModuleEnum.Soul], record);
}

export function hlStageCompleted(lamp: number, stage: number): boolean {
  return stageOf(souls().horcruxDic[lamp]) >= stage;
}

export function hlStageAllSvrCompleted(lamp: number, stage: number): boolean {
  return (VQHQCtrl.inst.hlTop10Data[stageKey(lamp, stage)]?.num ?? 0) >= ALL_SERVER_COUNT;
}

export function hlStageTop10Completed(lamp: number, stage: number): boolean {
  const { topArr = [] } = VQHQCtrl.inst.hlTop10Data[stageKey(lamp, stage)] ?? {};
  return topArr.some(({ username }) => username === DC.selfVo.username);
}

export function getHLStageRewardStatus(lamp: number, stage: number): RewardState {
  return stateBy(hlStageCompleted(lamp, stage), souls().hl_reward, lamp, stage);
}

export function getHLStageAllSvrRewardStatus(lamp: number, stage: number): RewardState {
  return stateBy(hlStageAllSvrCompleted(lamp, stage), souls().hl_arr, lamp, stage);
}

export function getHLStageTop10RewardStatus(lamp: number, stage: number): RewardState {
  return stateBy(hlStageTop10Completed(lamp, stage), souls().hl_top, lamp, stage);
}

/** In the bag, else on a plate. */
export function getStoneData(id: number): VQ_oneHSData | undefined {
  const onPlates = COLOURS.map((colour) => getStoneDataAtColor(id, colour)?.stone);
  return souls().stoneDic[id] ?? onPlates.find(Boolean);
}

export function getStoneDataAtColor(
  id: number,
  colour: HorcruxColor,
): { stone: VQ_oneHSData; row: number; col: number } | undefined {
  const plate = souls().hsfDic[colour];
  const at = plate?.storeArr.findIndex((stone) => stone.id === id) ?? -1;
  if (!plate || at < 0) return undefined;
  const [col, row] = plate.storeX_Y[at];
  return { stone: plate.storeArr[at], row, col };
}

/** Looks at the first cost alone: whether fragments of the lamp are there. */
export function getHLCanLvUp(lamp: number): boolean {
  const owned = souls().horcruxDic[lamp];
  const first = owned && lampCost(lamp, owned.lv)?.at(0);
  return first !== undefined && DC.getItemCostNum(first[0]) >= first[1];
}

/** All that its next level takes is there. */
export function canRise(lamp: number): boolean {
  const level = souls().horcruxDic[lamp]?.lv ?? 0;
  return getHLCanLvUp(lamp) && DC.chkItemCostEnough(lampCost(lamp, level), false);
}

/** A lamp that is not owned, with its fragments together. */
export function canLight(lamp: number): boolean {
  return !souls().horcruxDic[lamp] && DC.chkItemCostEnough(lampCost(lamp, 0), false);
}

/** The ring is full, and the step to the next one is paid for. */
export function canFireRise(): boolean {
  const { fire } = souls();
  return canRaiseFire(fire) && DC.chkItemCostEnough(VQHQ2FireTbl.getCfg(fire.lv)?.cost, false);
}

/** The lamp can rise or be lit, or a stage that it has reached still pays. */
export function hasLampNews(lamp: number): boolean {
  return canRise(lamp) || canLight(lamp) || paysForStage(lamp);
}

export const paysForStage = (lamp: number): boolean =>
  STAGES.some(
    (stage) =>
      getHLStageRewardStatus(lamp, stage) === RewardState.Claimable || owesTop(lamp, stage),
  );

/** For being among the first at a stage, or for all who have come there. */
export const owesTop = (lamp: number, stage: number): boolean =>
  [getHLStageTop10RewardStatus(lamp, stage), getHLStageAllSvrRewardStatus(lamp, stage)].includes(
    RewardState.Claimable,
  );

/** By colour: 1 when the bag has all six shapes of it. */
export function getStoneBagRed(): number[] {
  const stones = Object.values(souls().stoneDic);
  return COLOURS.map((colour) => {
    const own = stones.filter(({ colorArr }) => colorArr[0] === colour);
    return Number(new Set(own.map(({ cfgId }) => shapeOf(cfgId))).size === SHAPES);
  });
}

export function canPlateRise(colour: HorcruxColor): boolean {
  const lv = souls().hsfDic[colour]?.lv ?? 1;
  return VQHQCtrl.inst.panData[colour].isFull() && VQHQ2StoneLevelTbl.getCfg(lv + 1) !== undefined;
}

/** The plate can rise, or has free cells, and the bag a stone of every shape for them. */
export function hasPlateNews(colour: HorcruxColor): boolean {
  const isFull = VQHQCtrl.inst.panData[colour].isFull();
  return isFull ? canPlateRise(colour) : getStoneBagRed()[COLOURS.indexOf(colour)] === 1;
}

function stateBy(
  isMet: boolean,
  claimed: readonly string[],
  lamp: number,
  stage: number,
): RewardState {
  if (!isMet) return RewardState.Unmet;
  return claimed.includes(stageKey(lamp, stage)) ? RewardState.Claimed : RewardState.Claimable;
}

/** What a summon draws from today. */
export const poolOfToday = (): VQHQ2PrayerTbl | undefined =>
  VQHQ2PrayerTbl.getCfgByKFDay(DateUtil.getKFDay());
