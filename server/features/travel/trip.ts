/** The dog's trip: its record, what only the server knows of it, and how it begins and ends. */
import { eRankType, enumInvZ7Z8Str, ServerCounter } from "../../../client/message/enums";
import { InventoryAddGS2C } from "../../../client/message/game/Inventory";
import {
  type OneTravelEvent,
  TravelData,
  TravelStepData,
} from "../../../client/message/game/TravelMsg";
import { TALENTS, TravelConfig, whyNoTrip } from "../../../client/src/module/travel/rules";
import { startValues } from "../../../client/src/module/travel/rules/duel";
import {
  type ItemPair,
  TravelPortTbl,
  TravelPropTbl,
  TravelWeekrewardTbl,
} from "../../../client/src/tbl";
import { newLuck } from "../../luck";
import type { Player } from "../../Player";
import { count, grant, pay } from "../../players";
import { Refused, refuse, refuseIf } from "../../refuse";
import { wholeNumber } from "../../requests";
import { playerState } from "../../state";
import { sendMail } from "../mails";
import { addScore } from "../rankings";

/** What he has found, but nobody has taken. */
const LEFT_MAIL = 4503;

/** `done` are the event rows that he has met on this trip. */
export const tripOf = playerState("travel", ({ server, id }) => ({
  nextId: 1,
  done: [] as number[],
  chance: newLuck(server, id),
}));

export const travelOf = (player: Player): TravelData => player.data.travelData;

export function requireTrip(player: Player): TravelData {
  const travel = travelOf(player);
  return travel.cfgId ? travel : refuse("小黄还在家里");
}

/** On his way, and on his feet. */
export function requireWalking(player: Player): TravelData {
  const travel = requireTrip(player);
  return travel.curHPC > 0 ? travel : refuse("小黄走不动了，先歇一歇");
}

export const sendTravel = (player: Player): void => player.send(travelOf(player));

/** Ahead of the event that has brought the change. */
export function sendStep(player: Player): void {
  player.send(new TravelStepData().copydata(travelOf(player)));
}

export function begin(player: Player, routeId: number, points: number[]): void {
  const { data } = player;
  const travel = travelOf(player);
  if (travel.cfgId) refuse("小黄已经在路上了");
  refuseIf(whyNoTrip(travel));
  const route = TravelPortTbl.getCfg(routeId) ?? refuse(Refused.BadRequest);
  if (route.open_leve > data.shipGrade) refuse(Refused.LevelTooLow);
  const row = TravelPropTbl.getCfg(data.cLv) ?? refuse(Refused.TitleTooLow);
  const learnt = TALENTS.map((_, at) => wholeNumber(points[at] ?? 0, 0));
  if (learnt.reduce((sum, one) => sum + one, 0) > row.point) refuse(Refused.BadRequest);

  if (route.need.length > 0) player.send(pay(player, route.need));
  const { HPC, ATT, HPD } = startValues(row, route, learnt);
  tripOf(player).done = [];
  Object.assign(travel, {
    cfgId: routeId,
    curHPC: HPC,
    initHPC: HPC,
    maxHPC: HPC,
    maxATT: ATT,
    maxSpeed: HPD,
    dayPower: TravelConfig.maxPower,
    delPower: route.init_del,
    eArr: [] as OneTravelEvent[],
    invArr: [],
    erIdArr: [],
    buyPowerNum: 0,
    buyHPNum: 0,
  });
  count(player, ServerCounter.Travel);
  sendTravel(player);
}

/** The day's trip is over. What it has won is remembered until the week ends. */
export function comeHome(player: Player): void {
  const travel = travelOf(player);
  Object.assign(travel, {
    cfgId: 0,
    curHPC: 0,
    initHPC: 0,
    dayPower: 0,
    delPower: 0,
    saoDang: 1,
    eArr: [],
    weekInvArr: [...travel.weekInvArr, ...travel.invArr],
    invArr: [],
    erIdArr: [],
  });
}

export function beginDay(player: Player, isNewWeek: boolean): void {
  const travel = travelOf(player);
  if (travel.cfgId) comeHome(player);
  Object.assign(travel, { saoDang: 0, dayNum: 0 });
  if (isNewWeek) {
    const left = TravelWeekrewardTbl.getAllCfg().filter(
      (row) => !travel.weekRewardArr.includes(row.id) && weekScore(travel, row) >= row.travel_socre,
    );
    if (left.length > 0)
      sendMail(player, LEFT_MAIL, { reward: left.flatMap(({ reward }) => reward), isPaid: false });
    Object.assign(travel, { weekNumArr: [], weekRewardArr: [], weekInvArr: [] });
  }
  sendTravel(player);
}

/** The week's score on the road of a weekly reward. */
export const weekScore = (
  { weekNumArr }: TravelData,
  { travel_id }: Pick<TravelWeekrewardTbl, "travel_id">,
): number => weekNumArr[routeIndex(travel_id)] ?? 0;

export const routeIndex = (id: number): number =>
  TravelPortTbl.getAllCfg().findIndex((row) => row.id === id);

export function score(player: Player, points: number): void {
  const travel = travelOf(player);
  travel.dayNum += points;
  travel.weekNumArr = TravelPortTbl.getAllCfg().map(
    ({ id }, at) => (travel.weekNumArr[at] ?? 0) + (id === travel.cfgId ? points : 0),
  );
  addScore(player, eRankType.travelDay, points);
  addScore(player, eRankType.travelWeek, points);
}

/** What the trip wins goes to the stock at once, and into the bag that he shows at home. */
export function win(player: Player, reward: readonly ItemPair[] | null | undefined): void {
  if (!reward?.length) return;
  const inv = grant(player, [...reward], enumInvZ7Z8Str.travelEvent);
  const travel = travelOf(player);
  const [bag = new InventoryAddGS2C()] = travel.invArr;
  bag.addInv(inv);
  travel.invArr = [bag];
  player.send(inv);
}
