/*
 * Sells draws in a tower, pays out what they bring, and hands over the reward of a round once it
 * is passed. The progress lives in the activity's data, which each draw reads and writes back
 * before the next one starts. Claims and the rewards still owed both go through openRewards, so
 * they agree on which rounds count.
 */
import {
  jackpotOf,
  nextFloors,
  roundAfter,
} from "../../../client/src/module/VQActivityDraws/rules/boards";
import {
  DrawAction,
  openRounds,
  TOP_FLOOR,
} from "../../../client/src/module/VQActivityDraws/rules";
import type { VQActivitylotteryModuleTbl } from "../../../client/src/tbl";
import { drawRow, grant, times } from "../../players";
import { Refused, refuse } from "../../refuse";
import type { Activity } from "./Activity";
import { giveDrawn, payForDraws, recordsOf, turnsIn } from "./draws";
import type { ActivityKind } from "./kinds";

/**
 * A tower of ten prizes, whose top one ends the round. `allCount` are the rounds passed, `strArr`
 * those whose reward was taken, `numArr` has the turns of this round. The page hears the best prize of
 * the tower that it shows.
 */
export const drawTower: ActivityKind = {
  act(activity, entry, { type, text }) {
    if (type === DrawAction.Record) return recordsOf(activity);
    if (type === DrawAction.Claim) return claimRound(activity, text);
    const turns = turnsIn(text);
    payForDraws(activity, times(entry.row.cost, turns));
    const lottery = entry.row.value ?? 0;
    // Read before the first draw, because the draws may raise `allCount`; read afterwards, it
    // could name a later round than the one these draws began in.
    const shown = roundAfter(lottery, activity.data.allCount);
    const prizes = Array.from({ length: turns }, () => drawPrize(activity, lottery));
    activity.set(entry, { count: entry.data.count + turns });
    giveDrawn(
      activity,
      prizes.flatMap(({ reward }) => reward),
    );
    // A lower `layer_ID` counts as better: of prizes from floors 4, 2 and 7, the one from 2 is
    // told.
    const [best] = prizes
      .filter(({ round_ID }) => round_ID === shown)
      .sort((a, b) => a.layer_ID - b.layer_ID);
    return String(best.ID);
  },
  owed: (activity) => openRewards(activity).flatMap(({ reward }) => reward),
};

/**
 * A prize takes two draws: first the floor, weighted by `layer_rate`, then one of that floor's
 * prizes, weighted by `rate`.
 */
function drawPrize(activity: Activity, lottery: number): VQActivitylotteryModuleTbl {
  const { player, data } = activity;
  const { allCount: passed } = data;
  const round = roundAfter(lottery, passed);
  const [turns = 0] = data.numArr;
  const floor = drawRow(
    player.chance,
    nextFloors(lottery, passed, turns).map((row) => ({ ...row, weight: row.layer_rate })),
  );
  const prize = drawRow(
    player.chance,
    jackpotOf(lottery, round)
      .filter(({ layer_ID }) => layer_ID === floor.layer_ID)
      .map((row) => ({ row, weight: row.rate })),
  ).row;
  const isPassed = floor.layer_ID === TOP_FLOOR;
  // With 3 rounds passed and 4 turns made, the top floor leaves 4 and [0], another floor 3 and
  // [5]. The next draw of the same request starts from there.
  activity.setAll({ allCount: passed + Number(isPassed), numArr: [isPassed ? 0 : turns + 1] });
  return prize;
}

function claimRound(activity: Activity, code: string): string {
  const { player, data } = activity;
  if (data.strArr.includes(code)) refuse(Refused.AlreadyClaimed);
  const row = openRewards(activity).find((one) => String(one.criteria_round) === code);
  if (!row) refuse(Refused.ConditionUnmet);
  // Noted before the grant, so the code already counts as taken when the reward goes out.
  activity.setAll({ strArr: [...data.strArr, code] });
  player.send(grant(player, row.reward));
  return code;
}

const openRewards = ({ entries, data }: Activity) => openRounds(entries[0]?.row.value ?? 0, data);
