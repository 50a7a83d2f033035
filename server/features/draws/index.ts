/*
 * Runs the draws from the gacha pools, and keeps one record per pool type on which free draws,
 * guarantees and the track of extra rewards are counted. A request either claims from that track
 * or goes through `draw`, which checks it, takes the price or a free draw, draws the lots in
 * sequence and grants them. The changed record is sent ahead of the answer. Chests opened out of
 * the bag reach the same record through the exported helpers. After answered requests, the first
 * tickets are also looked after here.
 */
import { enumInvZ7Z8Str, FunctionOpenType, ServerCounter } from "../../../client/message/enums";
import type { InventoryAddGS2C } from "../../../client/message/game/Inventory";
import { LotteryMsg, OneLottery } from "../../../client/message/game/TreasureHuntMsg";
import {
  ALL_DUE,
  BuyType,
  claimExtraReward,
  DrawKind,
  DrawPool,
  lackOfPetRoom,
  landReached,
  POINTS_TAG,
} from "../../../client/src/module/VQGacha/rules";
import { costAt, optionOf, percentOf } from "../../../client/src/module/VQGacha/rules/prices";
import { prizeQuality } from "../../../client/src/module/VQGacha/rules/chances";
import { catchOf } from "../../../client/src/module/VQFlipFootball/rules";
import { mergePairs } from "../../../client/src/module/item/rules";
import {
  furthestExploreEvent,
  type ItemPair,
  VQExtrarewardTbl,
  VQGachaAddTbl,
  VQGachaGeneralTbl,
  VQGachaSpecialTbl,
  VQItemTbl,
  VQPetTbl,
  VQMailTbl,
} from "../../../client/src/tbl";
import { daysBetween, SECONDS_PER_DAY } from "../../../client/src/utils/calendar";
import { alarm } from "../../alarm";
import type { GameServer } from "../../GameServer";
import type { Player } from "../../Player";
import { count, grant, pay, requireFunction, type Rewards, times } from "../../players";
import { Refused, refuse } from "../../refuse";
import { wholeNumber } from "../../requests";
import { resetTime } from "../../resetTime";
import { playerState } from "../../state";
import { broadcast } from "../chat/lines";
import { deliverMails, sendMail } from "../mails";
import { drawLot } from "./lots";
import { sacrifice } from "./sacrifice";
import { wheels } from "./wheels";

const stateOfDraws = playerState("draws", () => ({
  /** Draws of today by lottery type. */
  byType: {} as Record<number, number>,
  hasFirstTickets: false,
  isAtTerrace: false,
}));

/**
 * The tickets for the first ten draws come by mail, once the mail box stands and well before the
 * terrace. Who has not opened it by then is handed them there: the guide asks for ten draws.
 */
const FIRST_TICKETS = { mail: 5100, from: 2008, terrace: 4016, until: 5001 };

/**
 * Bounds the count for the other pools too; there `costOf` also refuses a count that has no price.
 */
const MOST_BOXES = 9999;

/**
 * This table also tells the pools apart: `draw` takes a pool that is missing here for one of
 * boxes. Adding a pool therefore changes which kinds of request it accepts.
 */
const COUNTERS: Partial<Record<number, ServerCounter>> = {
  [DrawPool.Pet]: ServerCounter.PetDraws,
  [DrawPool.Treasure]: ServerCounter.TreasureDraws,
};

/** The finest prizes are told to everybody, once the draw's own play is over. */
const NOTICES: Partial<Record<number, number>> = {
  [DrawPool.Pet]: 5100,
  [DrawPool.Treasure]: 5101,
};
const PLAY_SECONDS = 15;

const tellAll = alarm<[notice: number, nickname: string, prize: string]>(
  "fineDraw",
  (server, [notice, ...values]) => broadcast(server, notice, ...values),
);

/** The pools of pets, treasures and boxes. */
export function draws(server: GameServer): void {
  wheels(server);
  sacrifice(server);

  server.onNewDay((player) => {
    stateOfDraws(player).byType = {};
    for (const pool of VQGachaGeneralTbl.getAllCfg()) {
      const lottery = lotteryOf(player, pool);
      // Whole days are compared with a span in seconds. If `freeTime` of the pool is two days, a
      // free draw taken yesterday gives one day and has to wait. The count is set and not added
      // to, so unused free draws do not pile up.
      const days = daysBetween(lottery.freeTime, server.now, resetTime());
      if (days * SECONDS_PER_DAY >= pool.freeTime) lottery.freeCount = pool.freeCount;
    }
    player.send(player.data.lotteryData);
  });
  server.onEnter((player) => player.send(player.data.lotteryData));
  server.onAnswered(sendFirstTickets);

  server.onRecord(LotteryMsg, (player, request) => {
    const pool = VQGachaGeneralTbl.getCfg(request.cfgId) ?? refuse(Refused.BadRequest);
    const lottery = lotteryOf(player, pool);
    const invArr =
      (request.type as DrawKind) === DrawKind.ExtraReward
        ? claim(player, lottery, request.val1)
        : draw(player, pool, lottery, request, server.now);
    player.send(lottery.copyOne());
    player.send(Object.assign(request, { invArr }));
  });
}

/**
 * Called after answers, so it leaves at once when both steps are done. A player who passes from
 * below 2008 to 4016 between two calls gets the letter and its delivery in the same call.
 */
function sendFirstTickets(player: Player): void {
  const state = stateOfDraws(player);
  if (state.isAtTerrace) return;
  const event = furthestExploreEvent(player.data);
  const { mail, from, terrace, until } = FIRST_TICKETS;
  // The flag is set even from event 5001 on, where no letter is sent, so the question is settled
  // for good.
  if (!state.hasFirstTickets && event >= from) {
    state.hasFirstTickets = true;
    // Whoever stays away for longer than the letter is kept still finds them in his bag.
    if (event < until)
      sendMail(player, mail, { reward: VQMailTbl.getCfg(mail)?.bonus, isPaid: true });
  }
  if (event < terrace) return;
  state.isAtTerrace = true;
  deliverMails(player, mail);
}

function draw(
  player: Player,
  pool: VQGachaGeneralTbl,
  lottery: OneLottery,
  request: LotteryMsg,
  now: number,
): InventoryAddGS2C[] {
  const { data } = player;
  const isBox = (request.type as DrawKind) === DrawKind.Boxes;
  const isLand = pool.pool1.length > 1;
  const land = request.val3 || landReached(data);
  const draws = wholeNumber(request.count || 1, 1, MOST_BOXES);
  // The kind `Boxes` and a pool of boxes must come together. `Boxes` asked of the pet pool gives
  // true against false and is refused, and so is another kind asked of a pool of boxes.
  if (!(request.type in DrawKind) || isBox !== !(pool.id in COUNTERS)) refuse(Refused.BadRequest);
  if ((request.type as DrawKind) === DrawKind.Slingshot && pool.id !== Number(DrawPool.Treasure))
    refuse(Refused.BadRequest);
  // Only a pool with several lands is bound to those the player has reached.
  if (isLand) wholeNumber(land, 1, landReached(data));
  if (!isBox) requireFunction(player, FunctionOpenType.FindPet, now);
  const today = stateOfDraws(player).byType;
  // This sum is kept aside until the price is paid, so a refused request uses up none of the day's
  // draws.
  const drawn = (today[pool.type] ?? 0) + draws;
  if (pool.drawlimit > 0 && drawn > pool.drawlimit) {
    // `drawn` already includes this request, so its draws are added back: with a limit of 50, 45
    // used and 10 asked for, 50 - 55 + 10 leaves 5. A limit of 0 means none.
    const left = pool.drawlimit - drawn + draws;
    refuse(left > 0 ? `今天还能抽 ${left} 次` : Refused.NoTimesLeft);
  }
  const lack = lackOfPetRoom(pool, data.bagData, draws);
  if (lack) refuse(lack);

  const isFree = (request.val1 as BuyType) === BuyType.Free;
  if (isFree) {
    // A free draw is a single one. Its time is what the new day measures from before it fills the
    // count again.
    if (lottery.freeCount < 1 || draws !== 1) refuse(Refused.NoTimesLeft);
    lottery.freeCount--;
    lottery.freeTime = now;
  } else {
    const percent = percentOf(pool, data.vipData, now);
    const price = costOf(pool, isBox, request.val1, draws);
    player.send(
      pay(
        player,
        price.map((pair) => costAt(pair, percent)),
      ),
    );
  }

  today[pool.type] = drawn;
  lottery.allCount += draws;
  lottery.erCount += draws;
  // The lots are drawn one after another on the same record, so a guarantee may fall due in the
  // middle of a bundle.
  const prizes = Array.from(
    { length: draws },
    () => drawLot(player.chance, pool, land, lottery).prize,
  );
  count(player, COUNTERS[pool.id] ?? ServerCounter.BoxesOpened, draws);
  tellOfBest(player, pool, prizes);
  // Boxes are granted in one sum. Other prizes are granted singly, so the answer holds one entry
  // for each draw in the order drawn, followed by the dog's catch and the points.
  const gains = isBox
    ? [grant(player, mergePairs(prizes))]
    : prizes.map((prize) => grant(player, [prize]));
  if ((request.type as DrawKind) === DrawKind.Slingshot) gains.push(...caught(player, draws));
  const points = pointsOf(pool, draws);
  return points.length > 0 ? [...gains, grant(player, points, POINTS_TAG)] : gains;
}

/**
 * The table holds the amount first and the item second, the reverse of an `ItemPair`: [5, 1001]
 * and ten draws give [1001, 50].
 */
const pointsOf = ({ drawpoint }: VQGachaGeneralTbl, draws: number): ItemPair[] =>
  drawpoint ? [[drawpoint[1], drawpoint[0] * draws]] : [];

/**
 * A chest is recognised as the first thing that a pool takes as its price.
 */
const poolOfChest = (id: number): VQGachaGeneralTbl | undefined =>
  VQGachaGeneralTbl.getAllCfg().find(({ cost1: [[key]] }) => Number(key) === id);

/** What a chest is worth in points, also when it is opened out of the bag. */
export function chestPoints(id: number, amount: number): ItemPair[] {
  const pool = poolOfChest(id);
  return pool ? pointsOf(pool, amount) : [];
}

/** A chest out of the bag moves the track of rewards too. */
export function countChests(player: Player, id: number, amount: number): void {
  // Other items change nothing. The draws of today are left alone, so chests from the bag do not
  // use up `drawlimit`.
  const pool = poolOfChest(id);
  if (!pool) return;
  const lottery = lotteryOf(player, pool);
  lottery.allCount += amount;
  lottery.erCount += amount;
  player.send(lottery.copyOne());
}

/** What the dog catches on his way, one chance a draw. */
function caught(player: Player, draws: number): InventoryAddGS2C[] {
  const rows = VQGachaAddTbl.getAllCfg();
  const events = Array.from({ length: draws }, () =>
    player.chance.weighted(rows, ({ weight }) => weight),
  );
  // An event may bring nothing; those are dropped, and without a catch no grant is made.
  const items = events.map(catchOf).filter((item) => item !== undefined);
  return items.length > 0 ? [grant(player, mergePairs(items), enumInvZ7Z8Str.other)] : [];
}

/** As fine as the best that a guarantee promises. */
function tellOfBest({ data, server }: Player, pool: VQGachaGeneralTbl, prizes: Rewards): void {
  const notice = NOTICES[pool.id];
  const promised = VQGachaSpecialTbl.getArrByType(pool.type).map(({ petQuality }) => petQuality);
  // This takes the first prize in drawing order that reaches the highest promise. With no promises
  // `Math.max` gives minus infinity and would let the first one pass, hence the check of the
  // length below.
  const best = prizes?.find(([key]) => prizeQuality(key) >= Math.max(...promised));
  if (!notice || !best || promised.length === 0) return;
  const { name } = VQPetTbl.getCfg(Number(best[0])) ?? VQItemTbl.getCfg(Number(best[0])) ?? {};
  if (name) tellAll(server, server.now + PLAY_SECONDS, [notice, data.nickname, name]);
}

/** Boxes are opened in any number, at the price of one each. */
function costOf(
  pool: VQGachaGeneralTbl,
  isBox: boolean,
  buyType: BuyType,
  draws: number,
): ItemPair[] {
  const costs = buyType === BuyType.Cost1 ? pool.cost1 : pool.cost2;
  if (isBox) return times(pool.cost1.slice(0, 1), draws);
  // The pair found is the price of the whole bundle and is not multiplied. A count without a price
  // is refused.
  const cost: ItemPair | undefined = costs?.[optionOf(pool, draws)];
  return [cost ?? refuse(Refused.BadRequest)];
}

/** The next reward on the track, or all that are due. */
function claim(player: Player, lottery: OneLottery, which: number): InventoryAddGS2C[] {
  const rows = VQExtrarewardTbl.getCfgAll(lottery.type);
  // The track runs in a circle: with 5 rows and an `erLun` of 7, the next is at index 2. A request
  // that names another row is refused, which also stops a repeated claim once the track has moved
  // on.
  const next = rows?.[lottery.erLun % rows.length];
  if (which > 0 && which !== next?.id) refuse(Refused.AlreadyClaimed);
  const claimed: VQExtrarewardTbl[] = [];
  let row = claimExtraReward(lottery);
  while (row) {
    claimed.push(row);
    // Unless all were asked for, the loop ends after one reward.
    row = which === ALL_DUE ? claimExtraReward(lottery) : undefined;
  }
  if (claimed.length === 0) refuse(Refused.ConditionUnmet);
  return [grant(player, mergePairs(claimed.flatMap(({ reward }) => reward)))];
}

/** The player's record of a pool's type; it is made when first needed. */
export function lotteryOf({ data }: Player, pool: VQGachaGeneralTbl): OneLottery {
  const held = data.lotteryData.getOne(pool.type)?.[0];
  if (held) return held;
  const made = OneLottery.with({ type: pool.type, freeCount: pool.freeCount });
  // The new record joins the player's data before it is returned, so what callers count on it is
  // kept.
  data.lotteryData.arr.push(made);
  return made;
}
