/** What a player looks after each day beside exploring and fighting: docs/world.md 4.2. */
import { stockOf } from "../../client/message/applyInventory";
import { eCmdType, toJson } from "../../client/message/commands";
import {
  ActiveClaimKind,
  ActivePeriod,
  enumItemType,
  enumStatus,
  eShopType,
  FunctionOpenType,
  MailAction,
  OutPutKind,
  PET_QUALITY_SSS,
  PlayerAction,
  SacrificeAction,
} from "../../client/message/enums";
import { GetAchievementMSG } from "../../client/message/game/AchievementMsg";
import { ItemDecomposeMSG } from "../../client/message/game/BagMsg";
import { ActiveMsg, DailySignMsg } from "../../client/message/game/DailyTaskMsg";
import {
  IdleActivateC2GS,
  IdleLevelUpC2GS,
  IdleRewardTakenC2GS,
} from "../../client/message/game/IdleMsg";
import { ItemGS2C } from "../../client/message/game/ItemGS2C";
import { MailMsg } from "../../client/message/game/MailMsg";
import { GetNewTaskC2GS, PlayerMsg } from "../../client/message/game/PlayerLevelMsg";
import { ShopBuyMsg } from "../../client/message/game/ShopMsg";
import { GetOutPutMsg } from "../../client/message/game/TaskMsg";
import { LotteryMsg } from "../../client/message/game/TreasureHuntMsg";
import { canLevelUp, mostToFeed, PLACES } from "../../client/src/module/VQDogHouse/rules";
import { BuyType, DrawKind, DrawPool } from "../../client/src/module/VQGacha/rules";
import { ALL_CAVES, FIRST_CAMP_LINE } from "../../client/src/module/VQHangUpCave/rules";
import { errandState, ErrandState, goesOn } from "../../client/src/module/VQPartnerDispatch/rules";
import { SacrificeKind } from "../../client/src/module/VQSacrifice/rules";
import { leftOf, lockOf, type Offer, offerOf, shelfOf } from "../../client/src/module/VQShop/rules";
import { activeState, goalState, GoalState } from "../../client/src/module/VQTask/rules";
import {
  PetTowerShopTbl,
  VQAchievementTbl,
  VQActivetaskTbl,
  VQExplorationTaskTbl,
  VQItemTbl,
  VQPetTbl,
  VQWeekTaskTbl,
} from "../../client/src/tbl";
import { weekday } from "../../client/src/utils/calendar";
import { guildOf } from "../../server/guilds";
import { standingOf } from "../../server/players";
import { resetTime } from "../../server/resetTime";
import type { Phone } from "./Phone";

const RENAMING_CARD = 110;
const FOOD = 501;
/** Enough for his own pets, whatever else it buys. */
const FOOD_KEPT = 4000;
const PET_TICKET = 201;
const TREASURE_TICKET = 202;
const CANDLE = 204;
const [TICKET_PRICE, INCENSE_OFFER] = [60, 125];
const [FRIDAY, SATURDAY] = [5, 6];
/** Five draws, paid in jade. */
const FIVE_DRAWS = { count: 5, [DrawPool.Pet]: 300, [DrawPool.Treasure]: 400 };
const DOG_FOOD = [701, 704, 702, 703];
/** From a piece to its fragment. */
const FRAGMENT = 500;
const STROKES = 5;
const MOST_AT_ONCE = 99;
/** Points of the modes, by the shop that takes them. */
const SHOPS = [
  [eShopType.jinjichang, 230],
  [eShopType.ladder, 231],
  [eShopType.union, 232],
  [eShopType.union, 238],
  [eShopType.gacha_petshop, 235],
  [eShopType.gacha_petshop, FOOD],
  [eShopType.horcrux, 236],
  [eShopType.gongfu, 242],
  [eShopType.dog, "WBB"],
  [eShopType.teamChapter, 241],
  [eShopType.wabao, "DRAGON"],
] as const;

/** Chests, stamina, mails and the dog: on each visit. */
export function collect(phone: Phone): void {
  // One reference serves the whole visit, while the requests below change what stands in the
  // record.
  const { data } = phone;
  const take = (type: OutPutKind, val: number) => phone.send(GetOutPutMsg.with({ type, val }));
  take(OutPutKind.Stamina, data.opData.t1);
  for (const meal of [0, 1]) take(OutPutKind.Meal, meal);
  take(OutPutKind.Idle, data.opData.idleTime);
  // The quick chest is asked for only while the count stands at 0, so a second visit on the same
  // count sends nothing.
  if (data.opData.count === 0) take(OutPutKind.QuickIdle, 0);
  for (const { idleId, isActive } of data.idleUserData.idleList)
    if (!isActive) phone.send(IdleActivateC2GS.with({ idleId }));
  // One request with ALL_CAVES stands for the caves together. The lines from FIRST_CAMP_LINE on
  // are asked for one by one below.
  phone.send(IdleRewardTakenC2GS.with({ idleReward: ALL_CAVES }));
  for (const { idleId } of data.idleUserData.idleList)
    if (idleId >= FIRST_CAMP_LINE) phone.send(IdleRewardTakenC2GS.with({ idleReward: idleId }));
  // The ids are copied out of the set for the request. The set is emptied afterwards whether or
  // not the server agreed, so a refused mail isn't tried again unless the server tells of it anew.
  const mailIdArr = [...phone.mails];
  if (mailIdArr.length > 0) phone.send(MailMsg.with({ type: MailAction.Claim, mailIdArr }));
  phone.mails.clear();
  // Object.values of a numeric enum yields the names as well as the numbers, so the filter keeps
  // just the numbers that the request can carry.
  phone.ask(
    eCmdType.openReward,
    Object.values(FunctionOpenType).filter((id) => typeof id === "number"),
  );
}

export function morning(phone: Phone): void {
  phone.send(DailySignMsg.with({ cfgId: DailySignMsg.getAllId, repairNum: -1 }));
  // Each line is raised until the server refuses. That refusal is the normal end of the loop and
  // is counted among the phone's refusals.
  for (const { idleId } of phone.data.idleUserData.idleList)
    while (phone.send(IdleLevelUpC2GS.with({ idleId })));
  sendPartners(phone);
}

/** Play first: that is where his food comes from. */
export function tendDog(phone: Phone): void {
  const dog = phone.data.vq_partner;
  // A dog that isn't open yet is opened first. If that is refused, the rest of the care is skipped
  // for this visit.
  if (!dog.isOpenInteract && !phone.ask(eCmdType.piInit, [1])) return;
  phone.ask(eCmdType.piInit);
  for (let stroke = 0; stroke < STROKES; stroke++) phone.ask(eCmdType.piPet);
  // The first entry of haArr is read again each round. The loop ends when the list is empty or at
  // the first refusal, so an entry that can't be taken doesn't hold it forever.
  while (dog.haArr.length > 0 && phone.ask(eCmdType.piHomeActive, [2, dog.haArr[0] * PLACES]));
  phone.ask(eCmdType.piBox);
  for (const food of DOG_FOOD) {
    // He gives no more than he has and no more than the dog takes: with 30 in the bag and room for
    // 12, count is 12. sNum is read again for each food, since the one before may have changed it.
    const count = Math.min(stockOf(phone.data, food), mostToFeed(food, dog.sNum, false));
    if (count > 0) phone.ask(eCmdType.piSatietyFood, [1], [toJson([[food, count]])]);
  }
  if (dog.t_iNum > 0) phone.ask(eCmdType.piSatietyFood, [4]);
  while (canLevelUp(dog) && phone.ask(eCmdType.piSatietyLv, [1, dog.iLv]));
}

function sendPartners(phone: Phone): void {
  const { vq_ETData: board, flData } = phone.data;
  // Each errand is first settled if it is completed, then sent out again if it is free. Its state
  // is worked out a second time in between, because the claim may have changed it.
  for (const errand of Object.values(board.oneDic)) {
    const row = VQExplorationTaskTbl.getCfg(errand.id);
    if (errandState(errand, phone.now) === ErrandState.Completed)
      phone.ask(eCmdType.explorationTask1, [3, errand.id]);
    if (!row || errandState(errand, phone.now) !== ErrandState.NotDispatch) continue;
    // Gathered anew for each errand, so that a partner who has just left on one isn't offered to
    // the next.
    const away = Object.values(board.oneDic).flatMap(({ fArr }) => fArr);
    // The keys of dic are strings and become numbers before they are compared with those away. The
    // row's friendshipNum is an upper bound: if it is 3 and two partners fit, these two are sent.
    const sent = Object.keys(flData.dic)
      .map(Number)
      .filter((id) => !away.includes(id) && goesOn(row, id, flData.dic))
      .slice(0, row.friendshipNum);
    if (sent.length > 0) phone.ask(eCmdType.explorationTask1, [1, errand.id], [toJson(sent)]);
  }
}

/** The day's free draws, and those that tickets and jade pay for. */
export function draw(phone: Phone): void {
  const once = (cfgId: DrawPool, val1: BuyType, count = 1) =>
    phone.send(LotteryMsg.with({ type: DrawKind.Pool, cfgId, val1, count }));
  for (const pool of [DrawPool.Pet, DrawPool.Treasure]) once(pool, BuyType.Free);
  // The stock is looked up before each draw. A refusal ends the loop too, otherwise a ticket that
  // can't be used would keep it running.
  while (stockOf(phone.data, PET_TICKET) > 0 && once(DrawPool.Pet, BuyType.Cost1));
  while (stockOf(phone.data, TREASURE_TICKET) > 0 && once(DrawPool.Treasure, BuyType.Cost1));
  // This stands before the five-draw loop at the end, so on its two days the jade goes there
  // first. After a purchase that went through, less than one ticket's price is left, and that loop
  // finds nothing to spend.
  buyTickets(phone);
  sacrifice(phone);
  const pets = phone.data.deputyData.deputyPosArr.map(({ deputy }) => deputy.cfgId);
  // One pet below SSS, or an id that the table doesn't know and that counts as 0, keeps the jade
  // in the pet pool. With no positions at all, every() is true and the treasure pool is chosen.
  const areFinest = pets.every((id) => (VQPetTbl.getCfg(id)?.quality ?? 0) >= PET_QUALITY_SSS);
  const pool = areFinest ? DrawPool.Treasure : DrawPool.Pet;
  // The chosen pool is also the key of its price. With 1000 jade and the pet pool at 300, three
  // rounds of five draws are paid and 100 stays.
  const { count, [pool]: jade } = FIVE_DRAWS;
  while (phone.data.currency.GOLD >= jade && once(pool, BuyType.Cost2, count));
}

/** On two days a week the jade is for lingbao and soul lamps. */
function buyTickets(phone: Phone): void {
  const today = weekday(phone.now);
  // Whole tickets only: 500 jade at 60 each make 8, and 20 stay. The Saturday purchase uses the
  // same count.
  const count = Math.floor(phone.data.currency.GOLD / TICKET_PRICE);
  if (count === 0) return;
  if (today === FRIDAY && phone.has(FunctionOpenType.LingBao))
    phone.ask(eCmdType.antiqueSacrifice, [SacrificeKind.Active, count, SacrificeAction.Buy]);
  if (today === SATURDAY && phone.has(FunctionOpenType.Horcrux))
    phone.send(ShopBuyMsg.with({ type: eShopType.horcrux, cfgId: INCENSE_OFFER, count }));
}

/** Both kinds of lingbao have their turn. */
function sacrifice(phone: Phone): void {
  if (!phone.has(FunctionOpenType.LingBao)) return;
  const { Active, Passive } = SacrificeKind;
  // Even turns go to Active and odd ones to Passive, so three candles make Active, Passive,
  // Active. The turn starts at 0 on each call, which gives Active the odd candle.
  for (let lit = 0; stockOf(phone.data, CANDLE) > 0; lit++) {
    const kind = lit % 2 === 0 ? Active : Passive;
    if (!phone.ask(eCmdType.antiqueSacrifice, [kind, 1, SacrificeAction.Draw])) break;
  }
}

/** Books, stamina and boxes out of the bag. Of several things the first is chosen. */
export function openBoxes(phone: Phone): void {
  // The loop runs over a copy, because opening a thing changes the bag while it is being walked
  // through.
  for (const { id, num } of [...phone.data.bagData.itemArr]) {
    const { type = 0, usecount } = VQItemTbl.getCfg(id) ?? {};
    const isChoice = type === enumItemType.tp_11 || type === enumItemType.tp_21;
    const isOpened = isChoice || type === enumItemType.tp_2 || type === enumItemType.tp_3;
    if (!isOpened || num === 0 || id === RENAMING_CARD) continue;
    // Choice boxes go all at once, the others up to usecount in one request: of 12 with a usecount
    // of 5, five are opened and the rest wait for the next visit. Without a usecount the whole
    // pile goes.
    const itemArr = [ItemGS2C.with({ id, num: isChoice ? num : Math.min(num, usecount ?? num) })];
    phone.send(ItemDecomposeMSG.with({ itemArr, valArr: isChoice ? [0] : [] }));
  }
}

/** What his soul lamp needs, then the finest goods. For a starred pet he saves. */
export function shop(phone: Phone): void {
  const { data } = phone;
  // Without a guild the level is 0, and the shelves and locks are worked out for that.
  const guildLevel = guildOf(phone.player)?.data.level ?? 0;
  const ofLamp = data.vq_horcruxData.curId + FRAGMENT;
  const buyer = { record: data, now: phone.now, dayBegin: resetTime(), guildLevel };
  for (const [type, currency] of SHOPS) {
    const shelf = type === eShopType.wabao ? digShelf(phone) : shelfOf(type, buyer);
    // The fragment for the current lamp ranks above everything. Should two offers hold it,
    // Infinity minus Infinity is NaN, which sort treats as equal.
    const rank = ({ goods: [[key]] }: Offer) => (Number(key) === ofLamp ? Infinity : worth(key));
    for (const offer of shelf.sort((a, b) => rank(b) - rank(a))) {
      // An offer without a cost leaves key undefined, which matches no currency, so it is passed
      // over below.
      const [key, price] = offer.cost[0] ?? [];
      const left = leftOf(type, offer, data);
      // Some shops stand twice in SHOPS with different currencies. This check makes each pass buy
      // only what its own currency pays for. Both sides become strings, since a key may be a
      // number or a word.
      if (String(key) !== String(currency) || lockOf(type, offer.id, buyer)) continue;
      // With 4600 food and a price of 100, 600 are spare and six can be bought. Below 4000 the
      // spare amount is negative, so count is too and nothing is sent.
      const spare = stockOf(data, key) - (key === FOOD ? FOOD_KEPT : 0);
      const count = Math.min(left, Math.floor(spare / price), MOST_AT_ONCE);
      if (count > 0) phone.send(ShopBuyMsg.with({ type, cfgId: offer.id, count }));
      else if (left > 0 && VQPetTbl.getCfg(Number(offer.goods[0][0]))?.if_special) break;
    }
  }
}

/** The digging shop lays out other goods each week. */
function digShelf(phone: Phone): Offer[] {
  // Asked first, so that the list read below is the current one. If nothing was told the shelf is
  // empty, and ids without an offer drop out.
  phone.ask(eCmdType.wabaoData);
  const ids = phone.told<number[]>(eCmdType.wabaoData, 2) ?? [];
  return ids.flatMap((id) => offerOf(eShopType.wabao, id) ?? []);
}

/** The pets' tower has a shop of its own. */
export function shopInTower(phone: Phone): void {
  // toSorted gives a new array, so the table's own order stays as it is.
  const rows = PetTowerShopTbl.getAllCfg().toSorted(
    (a, b) => worth(b.itemid[0][0]) - worth(a.itemid[0][0]),
  );
  for (const { id, cost } of rows)
    while (phone.affords(cost) && phone.ask(eCmdType.petTowerShop, [id]));
}

/**
 * Pet quality is divided by 100 to stand on one scale with item quality: a pet of 500 counts as 5.
 * What neither table knows is worth 0.
 */
const worth = (key: string | number): number =>
  VQItemTbl.getCfg(Number(key))?.quality ?? (VQPetTbl.getCfg(Number(key))?.quality ?? 0) / 100;

/** Everything that is done is claimed, and the next title taken. */
export function claim(phone: Phone): void {
  const { data } = phone;
  // The record moves on to the following task after a claim, so one visit can claim several in a
  // row. The break on a refusal keeps it from asking for the same one forever.
  while (data.newTask.status === enumStatus.kelingqu)
    if (!phone.send(GetNewTaskC2GS.with({ cfgId: data.newTask.curId }))) break;
  for (const [period, type, rows] of [
    [ActivePeriod.Day, ActiveClaimKind.Daily, VQActivetaskTbl.getAllCfg()],
    [ActivePeriod.Week, ActiveClaimKind.Weekly, VQWeekTaskTbl.getAllCfg()],
  ] as const)
    for (const row of rows)
      if (activeState(data, period, row) === GoalState.CanReceive)
        phone.send(ActiveMsg.with({ type, cfgId: row.id }));
  const standing = standingOf(phone.player);
  // All that are due are gathered first and go out in a single request, which is left out when
  // there are none.
  const cfgIds = VQAchievementTbl.rows
    .filter((row) => {
      const isClaimed = data.achieveData.gettedIdArr.includes(row.id);
      return goalState(row.getProgress(data, standing), isClaimed) === GoalState.CanReceive;
    })
    .map(({ id }) => id);
  if (cfgIds.length > 0) phone.send(GetAchievementMSG.with({ cfgIds }));
  const { taskArr } = data.playerData;
  // every() is true for an empty list, so the length is checked too. One task still at def0 holds
  // the title back.
  if (taskArr.length > 0 && taskArr.every(({ status }) => status !== enumStatus.def0))
    phone.send(PlayerMsg.with({ type: PlayerAction.LevelUp, val: data.cLv }));
}
