/** What client and server both judge the dice expedition by. */
import type { Anabasis } from "../../../message/vq/playModeData";
import { ExpdRewardPointTbl, ExpdSettingTbl, VQExpdTreasureTbl } from "../../tbl";

/** The rewards for points come in turn, then the first again. */
export function nextPointReward({ scoreRewardIdx }: Pick<Anabasis, "scoreRewardIdx">) {
  const { point = [], reward = [], reward_show = [] } = ExpdRewardPointTbl;
  const at = scoreRewardIdx % Math.max(reward_show.length, 1);
  return { threshold: point[at] ?? Infinity, reward: reward[at] ?? [] };
}

/** What the treasures taken along add up to, by `VQExpdTreasure.subtype1`. */
export function sumOfHeld({ held }: Pick<Anabasis, "held">, subtype: string): number {
  return held
    .map((id) => VQExpdTreasureTbl.getCfg(id))
    .reduce((sum, row) => sum + (row?.subtype1 === subtype ? (row.skillnumber[0] ?? 0) : 0), 0);
}

/** Until when other opponents have a price. */
export function freeExchangeAt({ exchangeTime }: Pick<Anabasis, "exchangeTime">): number {
  return exchangeTime + (ExpdSettingTbl.battlefresh ?? 0);
}
