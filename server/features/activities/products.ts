/** What money buys in the activities. */
import { enumStatus } from "../../../client/message/enums";
import { isSoldOut, productOf } from "../../../client/src/module/VQActivity/rules";
import type { ItemPair, VQRechargeTbl } from "../../../client/src/tbl";
import type { Sale } from "../../orders";
import type { Player } from "../../Player";
import { Refused } from "../../refuse";
import { type Activity, type Entry, runningOf } from "./Activity";
import { countsUntil } from "./calendar";
import { kinds } from "./kinds";
import { isWholeRun, whyNot } from "./sales";

/** Their `value` is the product that opens the second track. */
const WITH_PAID_TRACK = ["Pass", "Circuit"];

/** Whether money has bought anything of what waits in it. */
export function hasPaid({ row, data, entries }: Activity): boolean {
  if (row.trigger.startsWith("Recharge")) return true;
  // `saleOfTrack` puts the product here on delivery, so a filled list means that the track was
  // bought.
  if (WITH_PAID_TRACK.includes(row.trigger)) return data.numArr.length > 0;
  return entries.some((entry) => productOf(entry.row) && entry.data.count > 0);
}

/** What a row of `VQRecharge` sells among the running activities. */
export function activitySale(
  player: Player,
  { id }: VQRechargeTbl,
  tell: (player: Player) => void,
): Sale | undefined {
  // The first match in the order of `runningOf` wins, and within an activity its track goes before
  // its entries.
  for (const activity of runningOf(player)) {
    const { row, entries } = activity;
    if (WITH_PAID_TRACK.includes(row.trigger) && row.value === id)
      return saleOfTrack(activity, id, tell);
    const entry = entries.find((one) => productOf(one.row) === id);
    if (entry) return saleOfEntry(activity, entry, tell);
  }
  return undefined;
}

function saleOfTrack(activity: Activity, product: number, tell: (player: Player) => void): Sale {
  // Kept apart from `deliver` because `openedBy` runs the same change on a foreseen activity to
  // price it.
  const buy = (one: Activity) => one.setAll({ numArr: [product] });
  const { data, player, isOver } = activity;
  return {
    refusal: data.numArr.length > 0 ? Refused.SoldOut : isOver ? Refused.Ended : undefined,
    deliver() {
      buy(activity);
      tell(player);
      // The track hands over no goods itself; what it opens is counted in `worth`.
      return [];
    },
    term: { endsAt: data.eT, worth: () => openedBy(activity, buy) },
  };
}

function saleOfEntry(activity: Activity, entry: Entry, tell: (player: Player) => void): Sale {
  const { data, player, row } = activity;
  const { bonus, value2 } = entry.row;
  // Fixed when the sale is made out: an entry at 2 is set to 3, whichever activity `buy` is given.
  const count = entry.data.count + 1;
  const buy = (one: Activity) => {
    // Looked up by row, since `buy` may be given the foreseen activity, whose entries need not be
    // the same objects.
    const bought = one.entries.find((other) => other.row === entry.row);
    if (bought) one.set(bought, { count });
  };
  const isGone = isSoldOut(entry.row, entry.data);
  return {
    refusal: isGone ? Refused.SoldOut : whyNot(activity, entry),
    deliver() {
      buy(activity);
      tell(player);
      return bonus;
    },
    term: {
      endsAt: isWholeRun(activity, entry) ? data.eT : countsUntil(row, data, player.server.now),
      left: (value2 ?? Infinity) - entry.data.count,
      worth: () => [...(bonus ?? []), ...openedBy(activity, buy)],
    },
  };
}

/** The rewards that the purchase opens by the end, beside its goods. */
function openedBy(activity: Activity, buy: (activity: Activity) => void): ItemPair[] {
  // The purchase and the judging happen on the foreseen activity; `activity` must stay as it was,
  // because it serves below as the state before.
  const after = activity.foresee();
  buy(after);
  const { judge, owed = () => [] } = kinds[activity.row.trigger] ?? {};
  judge?.(after);
  const isWaiting = ({ data }: Entry) => data.status === enumStatus.kelingqu;
  // What waited already is not credited to the purchase: if A waits before, and A and B after,
  // only the bonus of B counts.
  const before = new Set(activity.entries.filter(isWaiting).map(({ row }) => row));
  const opened = after.entries.filter((entry) => isWaiting(entry) && !before.has(entry.row));
  // Counted only where nothing was owed before; otherwise the whole of it is left out, even if the
  // purchase adds to it.
  const beside = owed(activity).length > 0 ? [] : owed(after);
  return [...opened.flatMap(({ row }) => row.bonus ?? []), ...beside];
}
