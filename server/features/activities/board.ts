/*
 * Lets a player pay to open cells of a board, and claim a prize for the number of draws. A draw
 * settles its price first, then picks closed cells by weight, records them as open and hands out
 * their bonus. Open cells and rounds are written through `set` and `setAll`, so that the client
 * hears of them. Once enough cells are open the next round begins with an empty list, and at the
 * end left-over tickets are changed into jade.
 */
import { stockOf } from "../../../client/message/applyInventory";
import { enumInvZ7Z8Str } from "../../../client/message/enums";
import { mergePairs } from "../../../client/src/module/item/rules";
import { indexOfEntry, kindOfEntry } from "../../../client/src/module/VQActivity/rules";
import {
  BOARD,
  drawsFor,
  drawsToLast,
  LAST_PRIZE,
} from "../../../client/src/module/VQActivityDraws/rules/boards";
import { DrawAction, priceOfDraw } from "../../../client/src/module/VQActivityDraws/rules";
import { drawRow, pay } from "../../players";
import { Refused, refuse } from "../../refuse";
import { sendMail } from "../mails";
import type { Activity, Entry } from "./Activity";
import { giveDrawn, payForDraws } from "./draws";
import { claim } from "./goals";
import type { ActivityKind } from "./kinds";

/** A left-over ticket is worth so much jade. */
const TICKET_WORTH = 15;
const TICKETS_MAIL = 3603;

/**
 * A board of closed cells, which are drawn without putting back. `numArr` are the open cells of the
 * round, from 1; the count of the first entry is the number of rounds behind; `allCount` all draws.
 */
export const drawBoard: ActivityKind = {
  judge(activity) {
    for (const entry of activity.entries)
      if (kindOfEntry(entry.row.id) === LAST_PRIZE) activity.reach(entry, activity.data.allCount);
  },
  act(activity, entry, { type }) {
    const kind = kindOfEntry(entry.row.id);
    if (kind === LAST_PRIZE) return claim(activity, entry);
    const cost = entry.row.cost;
    if (kind !== BOARD || !cost) refuse(Refused.BadRequest);

    const { player, data } = activity;
    const closed = cellsOf(activity, entry).filter(
      ({ row }) => !data.numArr.includes(indexOfEntry(row.id)),
    );
    if (closed.length === 0) refuse(Refused.SoldOut);
    const last = activity.entries.find(({ row }) => kindOfEntry(row.id) === LAST_PRIZE);
    // The price depends on how many cells are open before the draw: with 3 open, the next is
    // priced at 3 and the one after at 4. The list ends with the closed cells, or sooner at
    // `drawsToLast`.
    const prices = closed
      .slice(0, drawsToLast(last?.row.value ?? 0, data.allCount))
      .map((_, at) => priceOfDraw(cost, data.numArr.length + at)!);
    const draws =
      type === DrawAction.Other ? drawsFor(prices, (key) => stockOf(player.data, key)) : 1;
    payForDraws(activity, mergePairs(prices.slice(0, draws)));

    const drawn = Array.from({ length: draws }, () => {
      const cell = drawRow(
        player.chance,
        closed.map((one) => ({ one, weight: Number(one.row.limit) })),
      ).one;
      // A drawn cell leaves the pool, so one request cannot open it twice and the next pick weighs
      // only the rest.
      closed.splice(closed.indexOf(cell), 1);
      return cell;
    });
    const opened = drawn.map(({ row }) => indexOfEntry(row.id));
    activity.setAll({
      numArr: [...data.numArr, ...opened],
      allCount: data.allCount + draws,
    });
    giveDrawn(
      activity,
      drawn.flatMap(({ row }) => row.bonus ?? []),
      enumInvZ7Z8Str.carnival,
    );
    return opened.join();
  },
  nextRound(activity) {
    const [first] = activity.entries;
    const { value, value2 } = first.row;
    // Rounds behind count from 0: with a `value2` of 3, the round at count 2 is the last and its
    // board is not cleared. Without `value2` there is just one round.
    const isLast = first.data.count >= (value2 ?? 1) - 1;
    if (activity.data.numArr.length < (value ?? 0) || isLast) return;
    activity.set(first, { count: first.data.count + 1 });
    activity.setAll({ numArr: [] });
  },
  /** The tickets are of no use any more. */
  close({ player, entries }) {
    // The ticket is the first item in the first entry's cost. Four left over are taken away and
    // bring 4 × 15 = 60 GOLD by mail.
    const ticket = entries[0]?.row.cost?.[0][0];
    const left = ticket ? stockOf(player.data, ticket) : 0;
    if (!ticket || left === 0) return;
    player.send(pay(player, [[ticket, left]]));
    sendMail(player, TICKETS_MAIL, { reward: [["GOLD", left * TICKET_WORTH]], isPaid: true });
  },
};

/**
 * A cell's kind is its round: with 0 rounds behind, the cells of kind 1 are in play.
 */
const cellsOf = ({ entries }: Activity, { data }: Entry): Entry[] =>
  entries.filter(({ row }) => kindOfEntry(row.id) === data.count + 1);
