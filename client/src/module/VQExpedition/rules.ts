/** What client and server both judge the dice expedition by. */
import type { Anabasis } from "../../../message/vq/playModeData";
import {
  ExpdCircleTbl,
  ExpdFightTbl,
  ExpdRewardPointTbl,
  ExpdSettingTbl,
  VQExpdTreasureTbl,
} from "../../tbl";
import { WHOLE } from "../VQProp/attributes";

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

/** The strength with which the opponent in this place fights: a little more with each lap. */
export function rivalPower(
  { lap, battle, rivals }: Pick<Anabasis, "lap" | "battle" | "rivals">,
  at: number,
): number {
  const fight = ExpdFightTbl.getCfg(battle);
  const share = [fight?.attribute1, fight?.attribute2, fight?.attribute3][at] ?? WHOLE;
  const { circleadd = 0 } = ExpdCircleTbl.getCfg(lap) ?? ExpdCircleTbl.getAllCfg().at(-1) ?? {};
  return Math.round((rivals[at].combatPower * share * (WHOLE + circleadd)) / WHOLE ** 2);
}

/** Until when other opponents have a price. */
export function freeExchangeAt({ exchangeTime }: Pick<Anabasis, "exchangeTime">): number {
  return exchangeTime + (ExpdSettingTbl.battlefresh ?? 0);
}
