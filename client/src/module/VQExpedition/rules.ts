/** What client and server both judge the dice expedition by. */
import type { Anabasis } from "../../../message/vq/playModeData";
import {
  ExpdCircleTbl,
  ExpdFightTbl,
  ExpdRewardPointTbl,
  ExpdSettingTbl,
  type ItemPair,
  VQExpdTreasureTbl,
} from "../../tbl";
import { WHOLE } from "../VQProp/attributes";

/** What the board pays with, and its shop takes. */
export const COINS = 237;

/** The rewards for points come in turn, then the first again. */
export function nextPointReward({ scoreRewardIdx }: Pick<Anabasis, "scoreRewardIdx">) {
  const { point = [], reward = [], reward_show = [] } = ExpdRewardPointTbl;
  const at = scoreRewardIdx % Math.max(reward_show.length, 1);
  return { threshold: point[at] ?? Infinity, reward: reward[at] ?? [] };
}

export function whyNoPointReward(board: Anabasis): string | undefined {
  const { threshold } = nextPointReward(board);
  return board.score < threshold ? `攒到${threshold}分再来` : undefined;
}

/** Of the treasures of a square he takes one along before he goes on. */
export const whyNoThrow = ({ offer }: Pick<Anabasis, "offer">): string | undefined =>
  offer.length > 0 ? "先把宝贝挑了" : undefined;

/** `bought` are those of the day. */
export const whyNoDice = (bought: number): string | undefined =>
  bought < (ExpdSettingTbl.dice_limitbuy ?? 0) ? undefined : "今天买够了，明天再来";

/** What the treasures taken along add up to, by `VQExpdTreasure.subtype1`. */
export function sumOfHeld({ held }: Pick<Anabasis, "held">, subtype: string): number {
  return held
    .map((id) => VQExpdTreasureTbl.getCfg(id))
    .reduce((sum, row) => sum + (row?.subtype1 === subtype ? (row.skillnumber[0] ?? 0) : 0), 0);
}

/**
 * A reward as it is promised and paid, to the nearest piece: with what the treasures taken along add
 * to the board's coins, and to all that a fight pays.
 */
export function withHeld(
  board: Pick<Anabasis, "held">,
  pairs: readonly ItemPair[],
  isFight = false,
): ItemPair[] {
  const won = isFight ? sumOfHeld(board, "FIGHT") : 0;
  return pairs.map(([key, count]) => {
    const more = key === COINS ? sumOfHeld(board, "COIN") : 0;
    return [key, Math.round((count * (WHOLE + won) * (WHOLE + more)) / WHOLE ** 2)];
  });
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
