import {
  ringsOf,
  ringToDraw,
  specialsOf,
} from "../../../client/src/module/VQActivityDraws/rules/boards";
import { DrawAction, Relic, relicRow } from "../../../client/src/module/VQActivityDraws/rules";
import type { VQActivityduobaoTbl } from "../../../client/src/tbl";
import { buy } from "../../players";
import { Refused, refuse } from "../../refuse";
import type { Activity, Entry } from "./Activity";
import { giveDrawn, payForDraws } from "./draws";
import type { Action, ActivityKind } from "./kinds";

/** The answers to the question at the core: on to the next cycle, or stay. */
const [ENTER, STAY] = ["1", "2"];

/**
 * Three rings of cells, drawn without putting back: each child's `numArr` marks what was received.
 * `numArr` of the activity is read by `Relic`; `allCount` are all draws.
 */
export const drawRings: ActivityKind = {
  judge: settle,
  act(activity, entry, action) {
    // The time on an inner ring runs out without a request.
    settle(activity);
    const row = rowOf(activity);
    if (action.type === DrawAction.Claim) return choose(activity, action);
    if (action.type === DrawAction.Other) return exchange(activity, row, action);
    return draw(activity, row, entry, action);
  },
};

/** Where the player stands now. */
function settle(activity: Activity): void {
  const { data, player } = activity;
  if (data.numArr.length === 0) return begin(activity, 1);
  const isTimed = player.server.now < data.numArr[Relic.EndTime];
  write(activity, Relic.Ring, ringToDraw(data.numArr[Relic.Ring], isTimed, doneRings(activity)));
}

function draw(
  activity: Activity,
  row: VQActivityduobaoTbl,
  entry: Entry,
  { text }: Action,
): string {
  const { player, data, entries } = activity;
  const ring = data.numArr[Relic.Ring];
  if (Number(text) !== data.numArr[Relic.Cycle]) refuse(Refused.Outdated);
  // The page may still show the ring on which he stood before.
  if (entries[ring]?.row !== entry.row) refuse(Refused.Outdated);
  if (data.numArr[Relic.Choice]) refuse(Refused.ConditionUnmet);
  const prizes = ringsOf(row)[ring];
  const left = [...prizes.keys()].filter((cell) => !entry.data.numArr[cell]);
  if (left.length === 0) refuse(Refused.SoldOut);
  payForDraws(activity, [row.cost[ring]]);

  const cell = left[player.chance.int(0, left.length - 1)];
  activity.set(entry, {
    count: entry.data.count + 1,
    numArr: prizes.map((_, at) => (at === cell ? 1 : (entry.data.numArr[at] ?? 0))),
  });
  activity.setAll({ allCount: data.allCount + 1 });
  const done = doneRings(activity);
  const isCleared = done.every(Boolean);
  giveDrawn(activity, [prizes[cell], ...(isCleared ? row.cleitem : [])]);
  if (isCleared) begin(activity, data.numArr[Relic.Cycle] + 1);
  else if (specialsOf(row)[ring] === cell) {
    write(activity, Relic.Ring, ring + 1);
    write(activity, Relic.EndTime, player.server.now + row.CD);
  }
  // Whoever has emptied the core may leave the rest; he is asked again as each ring is done.
  if (!isCleared && left.length === 1 && done[2]) write(activity, Relic.Choice, 1);
  return String(cell);
}

function choose(activity: Activity, { text }: Action): string {
  const { numArr } = activity.data;
  if (!numArr[Relic.Choice] || ![ENTER, STAY].includes(text)) refuse(Refused.ConditionUnmet);
  if (text === ENTER) begin(activity, numArr[Relic.Cycle] + 1);
  else write(activity, Relic.Choice, 0);
  return text;
}

function exchange(activity: Activity, row: VQActivityduobaoTbl, { text }: Action): string {
  const { player, data, isOver } = activity;
  const at = ["0", "1"].indexOf(text);
  const offer = [row.exchange1, row.exchange2][at] ?? refuse(Refused.BadRequest);
  const [price, goods, most] = offer;
  const place: Relic = Relic.Exchange1 + at;
  if (isOver) refuse(Refused.Ended);
  if (data.numArr[place] >= most) refuse(Refused.PurchaseLimit);
  player.send(buy(player, [price], [goods]));
  write(activity, place, data.numArr[place] + 1);
  return text;
}

function begin(activity: Activity, cycle: number): void {
  for (const entry of activity.entries) activity.set(entry, { numArr: [] });
  activity.setAll({ numArr: [cycle, 0, 0, 0, 0, 0] });
}

function write(activity: Activity, place: Relic, value: number): void {
  activity.setAll({ numArr: activity.data.numArr.with(place, value) });
}

function doneRings(activity: Activity): boolean[] {
  const rings = ringsOf(rowOf(activity));
  return activity.entries.map(({ data }, ring) =>
    rings[ring].every((_, cell) => data.numArr[cell] === 1),
  );
}

const rowOf = ({ row, data }: Activity): VQActivityduobaoTbl =>
  relicRow(row.id, data.numArr[Relic.Cycle]) ?? refuse(Refused.Outdated);
