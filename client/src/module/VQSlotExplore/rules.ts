/** The treasure pot, as client and server both judge it. */
import { type ItemPair, VQItemTbl, VQQualityTbl, type VQTreasurepotTbl, z7z8Tbl } from "../../tbl";

export const SPEED_ITEM_TYPE = 10;
/** In seconds: less than this is not worth an item. */
export const SPEED_PROTECT_TIME = 10;
/** A quality's id is a hundred times its grade. */
export const QUALITY_STEP = 100;
const JADE_A_GRADE = 5;
/** In the order of `VQTreasurepot.pet_quality_rate`. */
export const PET_QUALITIES = [300, 400, 500, 600];
/** The plainest pets have no gift, the others once their rate has reached 3%. */
const PET_RATE_REWARDED = 300;

export enum UpEnd {
  TimeIsOver = 1,
  SpeedUp,
}

export enum QualityKind {
  Equipment = 1,
  Pet,
}

/** The seconds that one item takes off; 0 for one that is no speed-up. */
export function speedStep(itemId: number): number {
  const item = VQItemTbl.getCfg(itemId);
  return item?.type === SPEED_ITEM_TYPE ? Number(item.effect?.[0][1] ?? 0) : 0;
}

export const isSmallestSpeedUp = (itemId: number): boolean =>
  !VQItemTbl.getCfgArr(SPEED_ITEM_TYPE)?.some(({ id }) => speedStep(id) < speedStep(itemId));

/** The fine qualities that a level has opened, each of which has a gift. */
export function rewardedQualities(row: VQTreasurepotTbl, kind: QualityKind): number[] {
  if (kind === QualityKind.Pet)
    return PET_QUALITIES.filter((_, at) => at > 0 && row.pet_quality_rate[at] >= PET_RATE_REWARDED);
  const fine = z7z8Tbl.getValueToArrNumber("equipment_quality") ?? [];
  return fine.filter((quality) => row.quality_rate[VQQualityTbl.getRealQuality(quality) - 1] > 0);
}

export const qualityGift = (quality: number): ItemPair[] => [
  ["GOLD", (quality / QUALITY_STEP) * JADE_A_GRADE],
];
