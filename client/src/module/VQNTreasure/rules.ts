/** What the treasures' screens and the server both judge by. */
import { type NTBet, NTStage } from "../../../message/vq/VQRareTreasureMsg";
import {
  type VQNTBettingTbl as BettingRow,
  VQNTBettingTbl,
  VQNTDefecftTbl,
  VQNTLaunchTbl,
  VQNTRewardTbl,
  VQNTSettingTbl,
  VQNTTbl,
} from "../../tbl";
import { dayStart } from "../../utils/calendar";
import { spokenDays, spokenTime } from "../../utils/spoken";

/** What bets are made with. */
export const BET_COIN = 244;
/** The quality in whose frame every rare treasure is shown. */
export const FINE = 6;
const WHOLE = 10_000;

export const settings = (): VQNTSettingTbl => VQNTSettingTbl.getCfg(1)!;

/** The treasures of a contest day, by its place among the days of the week. */
export function treasuresOf(day: number): number[] {
  const { firstactivityartifact, secondactivityartifact, thirdactivityartifact } =
    VQNTLaunchTbl.getCfg(1)!;
  return [firstactivityartifact, secondactivityartifact, thirdactivityartifact][day] ?? [];
}

/** The treasure that a find of any stage will be: a row of `VQNT`. */
export const treasureOf = ({ cfgId }: Pick<NTBet, "cfgId">): number => {
  const row = VQNTDefecftTbl.getCfg(cfgId);
  return VQNTTbl.getAllCfg().find((one) => row && isOf(row, one))?.id ?? 0;
};

/** A treasure has a row for each stage, and the picture tells whose it is. */
const isOf = ({ pic }: VQNTDefecftTbl, treasure: VQNTTbl): boolean =>
  pic === treasure.pic || pic === treasure.pic2;

export const conditionOf = (treasure: number, condition: number): VQNTDefecftTbl | undefined => {
  const whole = VQNTTbl.getCfg(treasure);
  return VQNTDefecftTbl.getAllCfg().find(
    (row) => row.type === condition && whole && isOf(row, whole),
  );
};

/** The terms on which one bets on a treasure: those of its place in its day. */
export function termsOf(treasure: number): BettingRow {
  const day = [0, 1, 2].map(treasuresOf).find((ids) => ids.includes(treasure)) ?? [];
  return VQNTBettingTbl.getCfg(day.indexOf(treasure) + 1) ?? VQNTBettingTbl.getCfg(1)!;
}

/** Why nobody looks for treasures now; `left`: so often he still can. */
export function whyNoFind(stage: NTStage, left: number, now: number): string | undefined {
  if (stage !== NTStage.Screening) return `${searchHours(now)}来找`;
  return left < 1 ? "这一场找够了，下一场再挖" : undefined;
}

/** "周五、六、日中午十二点到晚上九点" */
function searchHours(now: number): string {
  const { open_day, open_time, screen_time } = settings();
  const begin = dayStart(now) + open_time;
  return `${spokenDays(open_day)}${spokenTime(begin)}到${spokenTime(begin + screen_time)}`;
}

/** `closes`: until when that treasure takes bets. */
export function whyClosed(stage: NTStage, closes: number, now: number): string | undefined {
  if (stage === NTStage.Closed || stage === NTStage.Screening) return "初审过后开始猜";
  return stage === NTStage.Contest && now < closes ? undefined : "已经截止了";
}

/** `held`: what he has staked on the find. */
export const whyNoBet = (terms: BettingRow, held: number, stake = 1): string | undefined =>
  held + stake > terms.bettingmaxgold ? `这一件最多放${terms.bettingmaxgold}枚` : undefined;

/** What places 1 to 4 pay, in parts of the stake. */
export const factorsOf = (terms: BettingRow): number[] =>
  [terms.rankreward1, terms.rankreward2, terms.rankreward3, terms.rankreward4].map(
    (parts) => parts / WHOLE,
  );

/** What a bet has won, once the places are known. */
export const winningsOf = (bet: NTBet): number =>
  Math.floor(bet.val * (factorsOf(termsOf(treasureOf(bet)))[bet.ntrId - 1] ?? 0));

/** The row of `VQNTReward` that an integrity is worth. */
export const gradeOf = (integrity: number): VQNTRewardTbl => {
  const at = settings().integrity.findIndex((least) => integrity >= least);
  return VQNTRewardTbl.getAllCfg().at(at)!;
};
