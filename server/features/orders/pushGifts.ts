/*
 * Opens limited-time gift offers when a table row's trigger holds for a player, sells their
 * products and closes them again. The state kept per player holds the running offers, the end time
 * of past ones by `keyOf`, and the title and boss losses that `isDue` compares with a row. The
 * `onAnswered` hook drops what has ended before it begins what is due, since a running offer
 * blocks others that share a product. `noteBossFight` only counts; an offer comes of it at the
 * next such pass. An order finds its offer by the product id alone.
 */
import { eCmdType, type PushOffer, toJson } from "../../../client/message/commands";
import { ServerCounter } from "../../../client/message/enums";
import { lineupPets } from "../../../client/src/module/VQProp/power";
import { isBoughtOut, offerRows } from "../../../client/src/module/VQPushGiftPack/rules";
import { VQDynamicGiftTbl, VQPetTbl } from "../../../client/src/tbl";
import { dayNumber, SECONDS_PER_DAY } from "../../../client/src/utils/calendar";
import type { GameServer } from "../../GameServer";
import { sell } from "../../orders";
import type { Player } from "../../Player";
import { Refused } from "../../refuse";
import { resetTime } from "../../resetTime";
import { playerState } from "../../state";

/** `VQDynamicGift.type`: what brings an offer. `below` is how much of it. */
enum Trigger {
  Title = 1,
  LittleStamina = 2,
  LostToBoss = 3,
  DrawsToday = 4,
  FirstPetOfQuality = 5,
}

/**
 * Both counters are added together for `DrawsToday`, so 20 of one and 10 of the other reach a
 * `below` of 30.
 */
const DRAWS = [ServerCounter.PetDraws, ServerCounter.TreasureDraws];

/** Titles and pets from before the offers existed bring none. */
const offersOf = playerState("pushGifts", (player: Player) => ({
  running: [] as PushOffer[],
  /** When each offer last ended, by type and `below`. */
  ended: Object.fromEntries(
    VQDynamicGiftTbl.getAllCfg()
      .filter(({ type, below }) => type === Trigger.FirstPetOfQuality && hasPetOf(player, below))
      .map((row) => [keyOf(row), player.server.now]),
  ) as Record<string, number>,
  title: player.data.cLv,
  losses: {} as Record<string, number>,
}));

/** Notes a lost fight against a boss. So many in a row bring help. */
export function noteBossFight(player: Player, boss: number, isWon: boolean): void {
  const { losses } = offersOf(player);
  // A win drops the whole count, and each boss has his own: two losses to one and one to another
  // do not make three.
  if (isWon) delete losses[boss];
  else losses[boss] = (losses[boss] ?? 0) + 1;
}

/** Gift packs that are offered for a while, when something has happened. */
export function pushGifts(server: GameServer): void {
  // Sends the whole list, so an empty one tells the client that nothing runs any more.
  const send = (player: Player) =>
    player.push(eCmdType.pushGiftData, { texts: [toJson(offersOf(player).running)] });

  function dropEnded(player: Player): void {
    const offers = offersOf(player);
    // An offer is over by time or by being bought out in every row, whichever comes first.
    const isOver = (offer: PushOffer) =>
      offer.eT <= server.now || offerRows(offer).every((row) => isBoughtOut(offer, row));
    // The end is noted before the list is filtered, or `mayBegin` would take the row for one that
    // never ran. The earlier time counts: an offer that ran out at 500 and is dropped at 900 rests
    // from 500, while one bought out at 300 rests from 300.
    for (const offer of offers.running.filter(isOver))
      offers.ended[keyOf(offer)] = Math.min(offer.eT, server.now);
    offers.running = offers.running.filter((offer) => !isOver(offer));
  }

  /** Two running offers never share a product: the order names nothing else. */
  function mayBegin(player: Player, row: VQDynamicGiftTbl): boolean {
    const { running, ended } = offersOf(player);
    const last = ended[keyOf(row)];
    // A row that never ended may begin at once. After that a `repeat` of 0 bars it for good, and a
    // `repeat` of 2 lets it back 172800 seconds after its last end.
    const isRested =
      last === undefined || (row.repeat > 0 && server.now - last >= row.repeat * SECONDS_PER_DAY);
    const products = offerRows(row).map(({ rechargeID }) => rechargeID);
    // Without this check the sale below would find the first offer with the product and never
    // reach the second.
    const isShared = running.some((offer) =>
      offerRows(offer).some(({ rechargeID }) => products.includes(rechargeID)),
    );
    const day = dayNumber(player.data.svrOpenTime, server.now, resetTime());
    return isRested && !isShared && day >= row.svrday;
  }

  function offerWhatIsDue(player: Player): void {
    const offers = offersOf(player);
    // `dropEnded` only removes offers, so comparing the lengths is enough to see whether the
    // client needs a new list.
    const before = offers.running.length;
    dropEnded(player);
    let isChanged = offers.running.length !== before;
    for (const row of VQDynamicGiftTbl.getAllCfg()) {
      // One row runs at most once at a time, however long its trigger goes on holding.
      if (offers.running.some((offer) => keyOf(offer) === keyOf(row))) continue;
      if (!isDue(player, row) || !mayBegin(player, row)) continue;
      const { type, below, limittime } = row;
      // The start time sets a repeated offer apart from the earlier run of the same row.
      const key = `${keyOf(row)}_${server.now}`;
      offers.running.push({ key, type, below, eT: server.now + limittime, buyDic: {} });
      isChanged = true;
    }
    // A title whose offer could not begin beside another is noted once it has.
    const late = VQDynamicGiftTbl.getAllCfg().filter(
      (row) =>
        row.type === Trigger.Title &&
        isDue(player, row) &&
        offers.ended[keyOf(row)] === undefined &&
        !offers.running.some((offer) => keyOf(offer) === keyOf(row)),
    );
    // `isDue` above still read the old title, so this comes last. A player who rises from 4 to 6
    // with rows at 5 and 6, where only 5 could begin, is noted as 5: the row at 6 stays due and
    // the one at 5 does not. With nothing late the title is simply his own.
    offers.title = Math.min(player.data.cLv, ...late.map(({ below }) => below - 1));
    if (isChanged) send(player);
  }

  // The list goes out on entering even when nothing was dropped, as the client has none yet.
  server.onEnter((player) => {
    dropEnded(player);
    send(player);
  });
  server.onAnswered((player) => {
    if (!player.isResident) offerWhatIsDue(player);
  });

  sell(server, (player, { id }) => {
    // Offers past their time go first, so that none of them can still be ordered.
    dropEnded(player);
    for (const offer of offersOf(player).running) {
      const row = offerRows(offer).find(({ rechargeID }) => rechargeID === id);
      if (!row) continue;
      // `buyDic` counts purchases by the id of the offer's row, not by product; a missing entry
      // means none yet.
      const bought = offer.buyDic[row.id] ?? 0;
      return {
        refusal: isBoughtOut(offer, row) ? Refused.SoldOut : undefined,
        // Counts the purchase on the running offer itself and shows it to the client; the reward
        // is only returned here, not granted.
        deliver() {
          offer.buyDic[row.id] = bought + 1;
          send(player);
          return row.reward;
        },
        term: { endsAt: offer.eT, left: row.limitcount - bought, worth: () => row.reward },
      };
    }
    // No running offer has this product, so this seller makes no claim on the order.
    return undefined;
  });
}

/**
 * Takes rows and offers alike, which is what lets `running` and `ended` be matched against the
 * table.
 */
const keyOf = ({ type, below }: Pick<PushOffer, "type" | "below">): string => `${type}_${below}`;

/**
 * Looks at the pets in the lineup and the deputies. A pet without a table row counts as quality 0,
 * and a higher quality than asked for will do.
 */
function hasPetOf({ data }: Player, quality: number): boolean {
  const pets = [...lineupPets(data), ...data.bagData.deputyBagData.deputyArr];
  return pets.some(({ cfgId }) => (VQPetTbl.getCfg(cfgId)?.quality ?? 0) >= quality);
}

/**
 * Only says whether the trigger holds at this moment; rest time, shared products and the server's
 * day are left to `mayBegin`.
 */
function isDue(player: Player, { type, below }: VQDynamicGiftTbl): boolean {
  const { data } = player;
  const { title, losses } = offersOf(player);
  switch (type) {
    case Trigger.Title:
      return title < below && data.cLv >= below;
    case Trigger.LittleStamina:
      // Strictly less: with a `below` of 20, having exactly 20 brings nothing.
      return data.currency.POWER < below;
    case Trigger.LostToBoss:
      return Object.values(losses).some((lost) => lost >= below);
    case Trigger.DrawsToday:
      return DRAWS.reduce((sum, draw) => sum + (data.activeData.numArr[draw] ?? 0), 0) >= below;
    case Trigger.FirstPetOfQuality:
      return hasPetOf(player, below);
    default:
      return false;
  }
}
