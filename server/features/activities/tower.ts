import {
  floorsOf,
  jackpotOf,
  roundAfter,
} from "../../../client/src/module/VQActivityDraws/rules/boards";
import {
  DrawAction,
  openRounds,
  TOP_FLOOR,
} from "../../../client/src/module/VQActivityDraws/rules";
import type { VQActivitylotteryModuleTbl } from "../../../client/src/tbl";
import { drawRow, grant, times } from "../../player";
import { Refused, refuse } from "../../refuse";
import type { Activity } from "./Activity";
import { giveDrawn, payForDraws, recordsOf, turnsIn } from "./draws";
import type { ActivityKind } from "./kinds";

/**
 * A tower of ten prizes, whose top one ends the round. `allCount` are the rounds passed, `strArr`
 * those whose reward was taken. The page hears the best prize of the tower that it shows.
 */
export const drawTower: ActivityKind = {
  act(activity, entry, { type, text }) {
    if (type === DrawAction.Record) return recordsOf(activity);
    if (type === DrawAction.Claim) return claimRound(activity, text);
    const turns = turnsIn(text);
    payForDraws(activity, times(entry.row.cost, turns));
    const lottery = entry.row.value ?? 0;
    const shown = roundAfter(lottery, activity.data.allCount);
    const prizes = Array.from({ length: turns }, () => drawPrize(activity, lottery));
    activity.set(entry, { count: entry.data.count + turns });
    giveDrawn(
      activity,
      prizes.flatMap(({ reward }) => reward),
    );
    const [best] = prizes
      .filter(({ round_ID }) => round_ID === shown)
      .sort((a, b) => a.layer_ID - b.layer_ID);
    return String(best.ID);
  },
  owed: (activity) => openRewards(activity).flatMap(({ reward }) => reward),
};

function drawPrize(activity: Activity, lottery: number): VQActivitylotteryModuleTbl {
  const { player, held, data } = activity;
  const round = roundAfter(lottery, data.allCount);
  const turn = (held.notes.turns ?? 0) + 1;
  const floors = floorsOf(lottery, round, data.allCount);
  const certain = floors.find(({ max_num }) => max_num > 0 && turn >= max_num);
  const open = floors.filter(({ min_num }) => turn >= min_num);
  const floor =
    certain ??
    drawRow(
      player.chance,
      open.map((row) => ({ ...row, weight: row.layer_rate })),
    );
  const prize = drawRow(
    player.chance,
    jackpotOf(lottery, round)
      .filter(({ layer_ID }) => layer_ID === floor.layer_ID)
      .map((row) => ({ row, weight: row.rate })),
  ).row;
  const isPassed = floor.layer_ID === TOP_FLOOR;
  held.notes.turns = isPassed ? 0 : turn;
  if (isPassed) activity.setAll({ allCount: data.allCount + 1 });
  return prize;
}

function claimRound(activity: Activity, code: string): string {
  const { player, data } = activity;
  if (data.strArr.includes(code)) refuse(Refused.AlreadyClaimed);
  const row = openRewards(activity).find((one) => String(one.criteria_round) === code);
  if (!row) refuse(Refused.ConditionUnmet);
  activity.setAll({ strArr: [...data.strArr, code] });
  player.send(grant(player, row.reward));
  return code;
}

const openRewards = ({ entries, data }: Activity) => openRounds(entries[0]?.row.value ?? 0, data);
