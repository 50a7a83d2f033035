/*
 * Wires the dog's trip into the server: client commands, the daily and weekly rankings, the
 * new-day reset and the made-up scores of residents. A command passes the function check, is
 * looked up by its first number and goes to a handler, which changes the player's travel record
 * and sends the news itself; the reply just echoes the type and the shop purchases. Events and the
 * trip's start and end are handled by the imported modules, while the two purchases on the way and
 * the weekly reward are handled here. Residents take no real trip and merely add points to both
 * rankings.
 */
import { eCmdType, toJson } from "../../../client/message/commands";
import { eRankType, FunctionOpenType, TravelRequest } from "../../../client/message/enums";
import {
  healthOfMeal,
  powerOfRest,
  restPrice,
  whyNoRest,
} from "../../../client/src/module/travel/rules";
import { TravelPortTbl, TravelWeekrewardTbl, VQTravelShopTbl } from "../../../client/src/tbl";
import type { GameServer } from "../../GameServer";
import type { Player } from "../../Player";
import { grant, pay, requireFunction } from "../../players";
import { Refused, refuse, refuseIf } from "../../refuse";
import { onResidentHours } from "../../residents/hours";
import { resetTime } from "../../resetTime";
import { addScore, onRanking, settleRanking } from "../rankings";
import { limitedSales } from "../shops/limitedSales";
import { cancel, stroll, takeStep } from "./events";
import {
  beginDay,
  begin,
  comeHome,
  requireTrip,
  sendStep,
  sendTravel,
  travelOf,
  weekScore,
} from "./trip";

export { begin, travelOf } from "./trip";

const [DAY_MAIL, WEEK_MAIL] = [4500, 4501];
const MONDAY = 1;
/** Their dogs go out too: one hour in so many, for up to so many points. */
const RESIDENTS = { fromLevel: 18, everySeconds: 3600, share: 0.15, points: 90 };

const sales = limitedSales("travelShop", (id) => VQTravelShopTbl.getCfg(id));

/** The dog's daily trip: one route a day, until his strength or his health is used up. */
export function travel(server: GameServer): void {
  onRanking(server, eRankType.travelDay);
  onRanking(server, eRankType.travelWeek);
  server.onResident("travel", strollOfResident);
  // Each resident rolls once for each hour handed in: over 10 hours at a share of 0.15 that makes
  // 1.5 strolls on average.
  const strolls = onResidentHours(server, "travelResidents", RESIDENTS.everySeconds, (times) => {
    for (const one of server.residents)
      for (let hour = 0; hour < times; hour++)
        if (one.chance.random() < RESIDENTS.share) strollOfResident(one);
  });
  server.schedule.daily("travelDay", resetTime(), () => {
    // Before settling, so that the points this adds still count in the ranking that is about to be
    // paid and reset.
    strolls();
    settleRanking(server, eRankType.travelDay, { mail: DAY_MAIL, resets: true });
  });
  server.schedule.weekly("travelWeek", MONDAY, resetTime(), () => {
    strolls();
    settleRanking(server, eRankType.travelWeek, { mail: WEEK_MAIL, resets: true });
  });

  server.onNewDay((player, isNewWeek) => {
    beginDay(player, isNewWeek);
    sales.forgetEnded(player);
  });

  // The Record type makes the compiler ask for a handler for each TravelRequest, so a new request
  // cannot be forgotten here.
  const requests: Record<TravelRequest, (player: Player, details: number[]) => unknown> = {
    // The first number is the route and the rest are talent points by position; begin reads a
    // missing one as 0 and checks their sum.
    [TravelRequest.Start]: (player, [route, ...points]) => begin(player, route, points),
    [TravelRequest.Stroll]: stroll,
    [TravelRequest.Cancel]: (player, [event]) => cancel(player, event),
    [TravelRequest.Event]: (player, [event, option]) => takeStep(player, event, option),
    [TravelRequest.BuyPower]: buyPower,
    [TravelRequest.BuyHealth]: buyHealth,
    [TravelRequest.Home]: (player) => {
      requireTrip(player);
      // comeHome only changes the record, so the client must be sent it afterwards.
      comeHome(player);
      sendTravel(player);
    },
    [TravelRequest.WeekReward]: (player, [row]) => claimWeekReward(player, row),
    [TravelRequest.Shop]: (player, [row, amount]) => sales.sell(player, [row, amount], server.now),
    [TravelRequest.Open]: sendTravel,
  };
  server.onCommand(eCmdType.travelMsg, (player, [type, ...details]) => {
    requireFunction(player, FunctionOpenType.Travel, server.now);
    // hasOwn keeps names that objects inherit from counting as requests; a type without an entry
    // of its own is refused.
    const handle = Object.hasOwn(requests, type) ? requests[type] : refuse(Refused.BadRequest);
    handle(player, details);
    return { numbers: [type], texts: [toJson(sales.boughtBy(player))] };
  });
}

function strollOfResident(resident: Player): void {
  if (resident.seen.shipGrade < RESIDENTS.fromLevel) return;
  const points = resident.chance.int(1, RESIDENTS.points);
  // The same points go to both rankings, as score does for players.
  addScore(resident, eRankType.travelDay, points);
  addScore(resident, eRankType.travelWeek, points);
}

/** A rest on the way, for a rising price. */
function buyPower(player: Player): void {
  const travel = requireTrip(player);
  // The number of rests bought on this trip picks the price, and begin sets it back to 0. When the
  // list has no price left, the refusal comes while the arguments of pay are put together, so
  // nothing is paid.
  const price = restPrice(TravelPortTbl.getCfg(travel.cfgId)?.buy_act ?? [], travel.buyPowerNum);
  const gain = powerOfRest(travel);
  // Checked before paying, so that a rest that would bring nothing costs nothing.
  refuseIf(whyNoRest(gain));
  player.send(pay(player, [price ?? refuse(Refused.PurchaseLimit)]));
  travel.buyPowerNum++;
  travel.dayPower += gain.fits;
  sendStep(player);
}

/** A meal on the way: it also puts him back on his feet. */
function buyHealth(player: Player): void {
  // requireTrip and not requireWalking: a dog at 0 health must be able to buy the meal that lets
  // him walk again.
  const travel = requireTrip(player);
  const price = restPrice(TravelPortTbl.getCfg(travel.cfgId)?.buy_hp ?? [], travel.buyHPNum);
  const gain = healthOfMeal(travel);
  refuseIf(whyNoRest(gain));
  player.send(pay(player, [price ?? refuse(Refused.PurchaseLimit)]));
  travel.buyHPNum++;
  travel.curHPC += gain.fits;
  sendStep(player);
}

function claimWeekReward(player: Player, id: number): void {
  // No trip is needed, so the reward can be claimed while the dog is at home. What is still
  // unclaimed when the week changes is mailed by beginDay.
  const travel = travelOf(player);
  const row = TravelWeekrewardTbl.getCfg(id) ?? refuse(Refused.BadRequest);
  if (travel.weekRewardArr.includes(id)) refuse(Refused.AlreadyClaimed);
  if (weekScore(travel, row) < row.travel_socre) refuse(Refused.ConditionUnmet);
  player.send(grant(player, row.reward));
  // This mark refuses a second claim, and it also keeps the row out of beginDay's mail. beginDay
  // clears it for the new week.
  travel.weekRewardArr.push(id);
  sendTravel(player);
}
