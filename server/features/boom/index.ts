/*
 * Runs quick exploration: a spend is paid for, its loot is booked, and the events it turns up are
 * left in the player's boomData. Later commands pick those up by guid, to turn a roulette, buy
 * from a merchant or fight a boss, and each ends by sending the whole of boomData again. The day's
 * spend count ties things together: it sets the prices, marks stale requests and decides which
 * daily rewards are due. Hints run out with time, so they are checked on use and cleared before
 * each sending.
 */
import { eCmdType, toJson } from "../../../client/message/commands";
import { eTeamtype, FunctionOpenType, ServerCounter } from "../../../client/message/enums";
import type { BoomData, BoomHintData } from "../../../client/message/vq/VQExploreProgressMsg";
import { isBagFull } from "../../../client/src/module/VQLevel/rules";
import {
  boomEvent,
  BoomEventType,
  isOverLimit,
  priceOfGoods,
} from "../../../client/src/module/VQMain/boom/rules";
import {
  VQBoomDailyTbl,
  VQBoomHintTbl,
  VQBoomRouletteTbl,
  VQBoomSettingTbl,
  VQExploreAFKRoomTbl,
} from "../../../client/src/tbl";
import type { CommandHandler, GameServer } from "../../GameServer";
import type { Player } from "../../Player";
import { buy, count, drawByWeights, grant, pay, requireFunction, sync } from "../../players";
import { mergePairs } from "../../../client/src/module/item/rules";
import { Refused, refuse } from "../../refuse";
import { wholeNumber } from "../../requests";
import { eventFinds } from "../activities/drops";
import { collectibleFinds } from "../collectibles/finds";
import { countExplorations, drawDrops, lineOf } from "../explore/steps";
import { betteredByPot } from "../sideModes/potFinds";
import { holdRivalBack } from "../sideModes/treasureContests";
import { againstLevel, onServerFight } from "../fights";
import { sendUnopened } from "../mails";
import { drawEvent } from "./events";

/** The explorations that one spend stands for. */
const STEPS_A_SPEND = 5;
/** Whoever has gone into a dungeon in time still has the way to its fight before him. */
const WALK_SECONDS = 300;

/**
 * Gives the live object, not a copy, so what the handlers change in it is the player's own data.
 */
const boomOf = (player: Player): BoomData => player.data.z7z8Data.boomData;

/** Quick exploration: the spend, and the merchants, fights and roulettes that it turns up. */
export function boom(server: GameServer): void {
  server.onWake((player) => dropHints(player));

  // Rewards that were due but not fetched go out through sendUnopened. They must be gathered
  // before the reset, because isDue reads both the count and the claimed list that it clears.
  server.onNewDay((player) => {
    const left = VQBoomDailyTbl.getAllCfg().filter((row) => isDue(player, row));
    const reward = mergePairs(left.flatMap((row) => row.reward));
    sendUnopened(player, reward);
    Object.assign(boomOf(player), { dayCount: 0, dailyArr: [] });
    if (player.connection) tell(player);
  });

  server.onCommand(eCmdType.boom, blowUp);
  server.onCommand(eCmdType.boomRoulette, boomRoulette);
  server.onCommand(eCmdType.boomBuy, boomBuy);
  server.onCommand(eCmdType.boomDaily, boomDaily);

  // The hint must be live when the fight is opened. A lost fight leaves it in place to be tried
  // again, while a won one removes it by its guid and books the reward.
  onServerFight(server, eTeamtype.boom, (player, { row: levelId, guid }) => {
    const { row } = liveHint(player, guid);
    // A hint with no level, such as a merchant, cannot be fought, and the level asked for must be
    // the hint's own.
    if (!row.mainlevel_id || row.mainlevel_id !== levelId) refuse(Refused.BadRequest);
    return {
      fight: againstLevel(player, levelId),
      settle({ isWin }) {
        if (!isWin) return {};
        tell(player, guid);
        return { reward: grant(player, row.reward) };
      },
    };
  });
}

/**
 * A hint that ends at 1000 still counts at 1299 and is gone at 1300.
 */
const isLive = ({ server }: Player, { eT }: BoomHintData): boolean =>
  eT + WALK_SECONDS > server.now;

/**
 * Clears the hints that have run out and, if a guid is given, the one just dealt with. Without a
 * guid only time decides.
 */
function dropHints(player: Player, doneGuid?: string): void {
  const data = boomOf(player);
  data.hintArr = data.hintArr.filter((hint) => isLive(player, hint) && hint.guid !== doneGuid);
}

/**
 * Clears first and copies afterwards, so the client is not sent hints that can no longer be used.
 */
function tell(player: Player, doneGuid?: string): void {
  dropHints(player, doneGuid);
  player.send(boomOf(player).copyOne());
}

/**
 * Checks the time itself, because a hint that has run out stays in the list until the next
 * clearing. A wrong guid, a late request and a missing row get the same refusal.
 */
function liveHint(player: Player, guid: string | undefined) {
  const hint = boomOf(player).hintArr.find((one) => one.guid === guid && isLive(player, one));
  const row = hint && VQBoomHintTbl.getCfg(hint.cfgId);
  return hint && row ? { hint, row } : refuse(Refused.Outdated);
}

/**
 * All checks come first, then the price is paid, and only then are loot and events drawn. The
 * day's count rises last of these, since prices and fixed events go by the count before it.
 * Without a number asked for, one spend is made.
 */
const blowUp: CommandHandler<eCmdType.boom> = (player, [kind, dayCount, asked = 1, group = 0]) => {
  const { server } = player;
  const data = boomOf(player);
  const setting = VQBoomSettingTbl.getCfg(kind) ?? refuse(Refused.BadRequest);
  const times = wholeNumber(asked, 1);
  requireFunction(player, FunctionOpenType.FastCost, server.now);
  // The client sends the count that it saw. A request sent twice, or from an old screen, no longer
  // matches and is refused before it pays at a price that was not shown.
  if (dayCount !== data.dayCount) refuse(Refused.Outdated);
  if (isOverLimit(setting, dayCount, times)) refuse(Refused.NoTimesLeft);
  if (isBagFull(player.data.bagData)) refuse(Refused.BagFull);
  // Lists how many spends came before each one: two spends on a count of 3 give 3 and 4, and each
  // is priced by its own number.
  const spends = Array.from({ length: times }, (_, at) => dayCount + at);
  const costs = spends.map(
    (earlier) => VQBoomSettingTbl.getCost(earlier, kind) ?? refuse(Refused.BadRequest),
  );
  // The prices are merged and paid at once, so there is no state in which only some of the spends
  // are paid.
  player.send(pay(player, mergePairs(costs)));

  const chapter = lineOf(player).curExploreChapterId;
  const squares = VQExploreAFKRoomTbl.rows;
  // The last row whose chapter has been reached, which needs rows in rising order; before the
  // first of them, the first row serves.
  const { dropType } = squares.findLast(({ chapterId }) => chapterId <= chapter) ?? squares[0];
  // Two spends stand for 10 explorations, and drops, finds and counters below all go by that
  // number.
  const steps = times * STEPS_A_SPEND;
  const drops = Array.from({ length: steps }, () => drawDrops(player.chance, dropType)).flat();
  const loot = grant(
    player,
    mergePairs([
      ...betteredByPot(player, drops, "quality_rate2"),
      ...collectibleFinds(player, chapter, steps),
      ...eventFinds(player, steps),
    ]),
  );
  // Taken before drawEvent runs, because it adds new roulettes to the same array. Read afterwards,
  // a roulette found just now would be listed twice.
  const waiting = data.rouletteArr.map(({ guid }) =>
    boomEvent(BoomEventType.Roulette, { rouletteGuid: guid }),
  );
  // Fixed events count from 1, so the spend with 3 before it asks for the event of the 4th.
  const events = [
    ...spends.map((earlier) => drawEvent(player, earlier + 1, server.now)),
    ...waiting,
  ];
  data.dayCount += times;
  count(player, ServerCounter.QuickExplorations, times);
  countExplorations(player, steps);
  holdRivalBack(player);
  // In a square each of them meets somebody.
  count(player, ServerCounter.MonstersBeaten, steps);
  sync(player, "vq_exploreChapterData");
  tell(player);
  return { numbers: [data.dayCount, group], texts: [toJson(loot), JSON.stringify(events)] };
};

const boomRoulette: CommandHandler<eCmdType.boomRoulette> = (player, _, [guid]) => {
  const data = boomOf(player);
  // The lookup gives the roulette together with its place in the array, which is used below to
  // take it out.
  const [roulette, at] = data.getOneBRData(guid) ?? refuse(Refused.Outdated);
  const rows = VQBoomRouletteTbl.getCfgAll(roulette.cLv);
  const prize = drawByWeights(
    player.chance,
    rows,
    rows.map(({ rate }) => rate),
  );
  // Taken out before the prize is booked, so a second request with the same guid finds nothing and
  // is refused as outdated. The object in hand still goes into the reply.
  data.rouletteArr.splice(at, 1);
  // Only the first pair of the prize's reward is booked.
  const inv = grant(player, prize.reward.slice(0, 1));
  tell(player);
  return { numbers: [prize.id], texts: [toJson(roulette), toJson(inv)] };
};

const boomBuy: CommandHandler<eCmdType.boomBuy> = (player, [index], [guid]) => {
  const { hint, row } = liveHint(player, guid);
  // An index outside the goods gives undefined here and is refused below, as are goods without a
  // price.
  const [goods, price] = [row.goods?.[index], priceOfGoods(row, index)];
  if (!goods || !price) refuse(Refused.BadRequest);
  if (hint.boughtArr.includes(index)) refuse(Refused.SoldOut);
  player.send(buy(player, [price], [goods]));
  // Noted only after buy has gone through. Each index can enter once, so a list as long as the
  // goods means that all are sold.
  hint.boughtArr.push(index);
  // A merchant with nothing left moves on.
  tell(player, hint.boughtArr.length === row.goods?.length ? guid : undefined);
  return {};
};

/**
 * Reaching the number is enough: a row for 10 spends is due at exactly 10, until its id is in the
 * claimed list.
 */
function isDue(player: Player, { id, boom_time }: VQBoomDailyTbl): boolean {
  const { dailyArr, dayCount } = boomOf(player);
  return dayCount >= boom_time && !dailyArr.includes(id);
}

const boomDaily: CommandHandler<eCmdType.boomDaily> = (player, [id]) => {
  const { dailyArr } = boomOf(player);
  const row = VQBoomDailyTbl.getCfg(id) ?? refuse(Refused.BadRequest);
  // Asked apart from isDue, which would give the same false for a claimed reward as for one not
  // yet reached.
  if (dailyArr.includes(id)) refuse(Refused.AlreadyClaimed);
  if (!isDue(player, row)) refuse(Refused.ConditionUnmet);
  dailyArr.push(id);
  const inv = grant(player, row.reward);
  tell(player);
  return { texts: [toJson(inv)] };
};
