/*
 * Runs the guild escort on the server: it answers the players' commands, sends the residents' cars
 * out and settles days and weeks. A car waits in its owner's yard, may be exchanged for better
 * goods, sets out, can be robbed on the road, and is fetched or mailed once home. Cars are mutable
 * objects held in the yards, so commands, alarms and schedules change the same state. Points for a
 * car are booked while the escort week runs, and the rankings are paid after it. Unfetched cars
 * have to be mailed before a new day's yard replaces them.
 */
import { alarm } from "../../alarm";
import { eCmdType, toJson } from "../../../client/message/commands";
import {
  eChatType,
  enumChatType,
  eRankType,
  FunctionOpenType,
} from "../../../client/message/enums";
import type { cCarryingCarInfo } from "../../../client/message/vq/unionPlaces";
import {
  CarState,
  GONE,
  goodsFor,
  hasBestGoods,
  hasTried,
  isEscortWeek,
  isOnDuty,
  stateAt,
  whyNoBetter,
  whyNoEscort,
  whyNoRob,
  whyNoStart,
  whyNoTry,
} from "../../../client/src/module/VQGuildEscort/rules";
import { VQGuildEscortgoodsSettingTbl as Settings } from "../../../client/src/tbl";
import { dayStart, timeOfDay, weekStart } from "../../../client/src/utils/calendar";
import type { CommandHandler, GameServer } from "../../GameServer";
import { guildOf, onMemberEnter, requireGuild } from "../../guilds";
import { grant, pay, requireFunction } from "../../players";
import { hasEarnedFunction } from "../../players/functions";
import type { Answer, Player } from "../../Player";
import { Refused, refuse, refuseIf } from "../../refuse";
import { wholeNumber } from "../../requests";
import { dayEnd, resetTime } from "../../resetTime";
import { postCard } from "../chat/lines";
import { renewFaces } from "../faces";
import { tellProgress } from "../guild/treasury";
import { sendMail } from "../mails";
import { keennessIn } from "../rankings";
import {
  drawQuality,
  goodsOf,
  isRunning,
  leftInYard,
  noteHistory,
  onRoad,
  setOut,
  yardOf,
  yieldOf,
} from "./cars";
import { escortExpOf, gainEscortExp } from "./exp";
import { escortRanks, gainPoints, payEscortRanks } from "./ranks";
import { canBeRobbed, meetBorrowers, rob, temptResidents } from "./robberies";

/** What came home and was not fetched. */
const LEFT_MAIL = 6102;
/**
 * The chance, drawn at each start by command, that the halfway alarm is set; cars sent by
 * sendResidents don't pass through that draw.
 */
const BORROWERS_COME = 0.25;
/** Whoever looks for other cars is shown some of so many times what fits on the road. */
const BATCHES_NEAR = 3;
/** The residents' cars go out a few at a time. */
const RESIDENTS = { everySeconds: 1800, cars: 5 };
/** For each of his carts. Most residents use hardly a flag, and rob now and then. */
const KEENEST = { flags: 3, robberies: 4 };

/**
 * The alarm carries names instead of objects and looks the car up again, because by then the yard
 * may have been renewed, the car may be home, or it may have lost all that can be taken.
 */
const halfway = alarm("escortHalfway", (server, [username, guid]: [string, string]) => {
  const owner = server.findPlayer(username);
  const car = owner && yardOf(owner).cars.find(({ GUID }) => GUID === guid);
  if (!car || car.endTime <= server.now || !canBeRobbed(car, owner)) return;
  meetBorrowers(owner, car);
  tell(owner);
});

/** Every other week the guilds' members send their carts out, and lie in wait for those of others. */
export function guildEscort(server: GameServer): void {
  escortRanks(server);

  // The level of the guild's escort follows from it.
  onMemberEnter(server, (player, guild) => tellProgress(guild, [player]));

  // Mailing comes first because yardOf then drops yesterday's cars. Infinity makes even those
  // still on the road due, or their goods would vanish with the yard. A day of 0 means that the
  // yard was never opened, so there is nothing to send.
  server.onNewDay((player) => {
    if (leftInYard(player).day === 0) return;
    mailCars(player, Infinity);
    yardOf(player);
  });

  // Cars already home are brought in while the week still runs, since bringHome books no points
  // afterwards. Those still on the road are left for the new day's mail.
  server.schedule.weekly("escortComesHome", 1, dayEnd(), () => {
    if (isRunning(server)) for (const player of server.players) mailCars(player, server.now);
  });

  // At the reset the clock already stands in the new week, hence the look one second back.
  server.schedule.weekly("escortEnds", 1, resetTime(), () => {
    // The week that has just ended.
    if (isEscortWeek(server.openedAt, server.now - 1)) payEscortRanks(server);
  });

  server.schedule.every("escortResidents", RESIDENTS.everySeconds, () => {
    if (!isRunning(server) || !isOnDuty(server.now)) return;
    sendResidents(server, RESIDENTS.cars);
    temptResidents(server, tell);
  });

  // What would have gone out by now, had somebody looked in all day.
  const [hour = 0, minute = 0] = Settings.daily_end ?? [];
  // Runs a minute before the day's closing time, and only where idleResidents is off. Should
  // enough cars have gone already, the difference is zero or negative and sendResidents sends
  // none.
  server.schedule.daily("escortLastCars", timeOfDay(hour, minute) - 60, () => {
    if (isRunning(server) && !server.settings.idleResidents)
      sendResidents(server, carsByNow(server.now) - carsSent(server));
  });

  server.onCommand(eCmdType.CarryCarInfo, info);
  server.onCommand(eCmdType.CarryCarList, list);
  server.onCommand(eCmdType.CarryCarChange, change);
  server.onCommand(eCmdType.CarryCarStart, start);
  server.onCommand(eCmdType.CarryCarGetReward, getReward);
  server.onCommand(eCmdType.CarryCarShare, share);
  server.onCommand(eCmdType.CarryCarBuyRob, buyRob);
  server.onCommand(eCmdType.CarryCarRob, CarryCarRob);

  server.onCommand(eCmdType.CarryCarGetLog, (player) => {
    const { logs } = yardOf(player);
    for (const { user, carryUser } of logs) renewFaces(server, [user, carryUser]);
    return { texts: [toJson(logs)] };
  });

  server.onCommand(eCmdType.CarryCarGetHistory, (player) => {
    const { history } = yardOf(player);
    for (const { user, carryUser } of history) renewFaces(server, [user, ...carryUser]);
    return { texts: [toJson(history)] };
  });
}

/**
 * Asks for a guild but not for a running escort, so a client can learn from the first number that
 * it is closed.
 */
const info: CommandHandler<eCmdType.CarryCarInfo> = (player) => {
  requireGuild(player);
  return infoFor(player);
};

const list: CommandHandler<eCmdType.CarryCarList> = (player, _, [wanted]) => {
  const { server } = player;
  const guild = requireOpen(player);
  const find = () =>
    onRoad(server).filter(
      ([car, owner]) =>
        guildOf(owner) !== guild && canBeRobbed(car, owner) && !hasTried(player.username, car),
    );
  const most = Settings.find_car ?? 0;
  // With find_car at 5 the pool is 15 cars; if 9 can be robbed now, 6 more residents are asked to
  // set out.
  const enough = most * BATCHES_NEAR;
  const missing = enough - find().length;
  if (missing > 0 && isOnDuty(server.now)) sendResidents(server, missing, player);
  // The logarithm compares ratios: an owner twice as strong is about as far away as one half as
  // strong. The added 1 keeps a power of zero from giving an infinite result.
  const nearest = (owner: Player) =>
    Math.abs(Math.log((owner.data.combatPower + 1) / (player.data.combatPower + 1)));
  // Searches a second time, because sendResidents may just have put new cars on the road.
  const near = find()
    .toSorted(([, a], [, b]) => nearest(a) - nearest(b))
    .slice(0, enough)
    .map(([car]) => car);
  // Drawing from the larger pool of near cars varies what is shown from one look to the next.
  const found = player.chance.shuffle(near).slice(0, most);
  // A car asked for by its guid is put first even if the filter above left it out, for example one
  // of his own guild, so the answer may hold one car more than find_car.
  const shared = onRoad(server).find(([{ GUID }]) => GUID === wanted)?.[0];
  if (shared && !found.includes(shared)) found.unshift(shared);
  return { texts: [toJson(found)] };
};

const change: CommandHandler<eCmdType.CarryCarChange> = (player, _, [guid]) => {
  const car = requireCar(player, guid);
  refuseIf(whyNoBetter(car, startedOf(player), player.server.now));
  const inv = pay(player, Settings.refresh);
  takeBetterGoods(player, car);
  return { texts: [toJson(car), toJson(inv)] };
};

/**
 * The count rises before the draw, so the first exchange draws with 1 where a new car drew with 0.
 * Only qualities above the present one take part, and without a matching row the car keeps its
 * goods.
 */
function takeBetterGoods(player: Player, car: cCarryingCarInfo): void {
  car.refreshCount++;
  const quality = drawQuality(player, car.refreshCount, goodsOf(car).quality);
  car.cfgId = goodsFor(player.data.cLv, quality)?.id ?? car.cfgId;
}

const start: CommandHandler<eCmdType.CarryCarStart> = (player, _, [guid]) => {
  const { server } = player;
  const car = requireCar(player, guid);
  refuseIf(whyNoStart(car, startedOf(player), server.now));
  setOut(player, car);
  // setOut has to come before this, as it sets endTime. A car leaving at 1000 and due at 4600
  // meets the borrowers at 2800.
  if (player.chance.random() < BORROWERS_COME)
    halfway(server, Math.round((server.now + car.endTime) / 2), [player.username, car.GUID]);
  return { texts: [toJson(car)] };
};

const getReward: CommandHandler<eCmdType.CarryCarGetReward> = (player, _, [guid]) => {
  const car = requireCar(player, guid);
  const state = stateAt(car, player.server.now);
  // Tested before the general case, so that a second claim is told apart from one made too early.
  if (state === CarState.Fetched) refuse(Refused.AlreadyClaimed);
  if (state !== CarState.Home) refuse(Refused.TooEarly);
  const { reward, adventure } = bringHome(player, car);
  const inv = grant(player, reward);
  return { numbers: [goodsOf(car).point, adventure, 0], texts: [toJson(inv), guid] };
};

const share: CommandHandler<eCmdType.CarryCarShare> = (player, _, [guid]) => {
  requireOpen(player);
  const [car, owner] = requireOnRoad(player, guid);
  const { name: carName } = goodsOf(car);
  const card = { guid, carName, power: owner.data.combatPower, count: car.carryUserList.length };
  postCard(player, enumChatType.family, eChatType.GuildEscort, card, "这车走得慢，谁去瞧瞧");
  return { texts: [guid] };
};

const buyRob: CommandHandler<eCmdType.CarryCarBuyRob> = (player, [count]) => {
  requireOpen(player);
  const yard = yardOf(player);
  wholeNumber(count, 1, Settings.pay_attack ?? 0);
  refuseIf(whyNoTry(yard.boughtRobs));
  if (yard.boughtRobs + count > (Settings.pay_attack ?? 0)) refuse(Refused.PurchaseLimit);
  // Each purchase of the day has its own price: after 2 bought, a count of 3 takes the entries at
  // 2, 3 and 4. The limit is checked beforehand, so the slice stays within the day's allowance.
  const costs = (Settings.pay_cost ?? []).slice(yard.boughtRobs, yard.boughtRobs + count);
  const inv = pay(player, costs);
  yard.boughtRobs += count;
  yard.paidRobs += count;
  return { numbers: [yard.boughtRobs, yard.paidRobs, yard.freeRobs], texts: [toJson(inv)] };
};

const CarryCarRob: CommandHandler<eCmdType.CarryCarRob> = (player, _, [guid]) => {
  const guild = requireOpen(player);
  const yard = yardOf(player);
  const [car, owner] = requireOnRoad(player, guid);
  if (guildOf(owner) === guild) refuse("自己团的车，帮着推一把就好");
  refuseIf(whyNoRob(car, player.username, player.server.now, yardOf(owner).losses));
  // The refusals stand before the deduction, so a refused attempt costs nothing. Once the fight
  // begins the attempt is spent, won or lost, and free ones go before bought ones.
  if (yard.freeRobs + yard.paidRobs === 0) refuse(Refused.NoTimesLeft);
  if (yard.freeRobs > 0) yard.freeRobs--;
  else yard.paidRobs--;
  const { isWin, fight, inv } = rob(player, car, owner);
  if (owner.connection) tell(owner);
  return {
    numbers: [Number(isWin), yard.freeRobs, yard.paidRobs],
    texts: [inv ? toJson(inv) : "", toJson(fight), guid],
  };
};

function infoFor(player: Player): Answer<eCmdType.CarryCarInfo> {
  const { freeRobs, paidRobs, boughtRobs, cars } = yardOf(player);
  const guild = guildOf(player);
  const exp = guild ? escortExpOf(guild).week : 0;
  return {
    numbers: [
      Number(isRunning(player.server)),
      freeRobs,
      paidRobs,
      boughtRobs,
      exp,
      startedOf(player),
    ],
    texts: [toJson(cars)],
  };
}

/**
 * endTime stays set after arrival, so this counts the cars that have set out today, including
 * those home or fetched, and not just those on the road.
 */
const startedOf = (player: Player): number =>
  yardOf(player).cars.filter(({ endTime }) => endTime > 0).length;

/**
 * onRoad forgets cars that have arrived, so a guid from an older list or a shared card ends in
 * GONE.
 */
function requireOnRoad({ server }: Player, guid: string): [cCarryingCarInfo, Player] {
  const found = onRoad(server).find(([{ GUID }]) => GUID === guid);
  return found ?? refuse(GONE);
}

function tell(owner: Player): void {
  if (owner.connection && guildOf(owner)) owner.push(eCmdType.CarryCarInfo, infoFor(owner));
}

function requireOpen(player: Player) {
  requireFunction(player, FunctionOpenType.GuildEscort, player.server.now);
  refuseIf(whyNoEscort(player.server.openedAt, player.server.now));
  return requireGuild(player);
}

/**
 * yardOf renews the yard on a new day, which is why a guid kept from yesterday is refused as
 * outdated.
 */
function requireCar(player: Player, guid: string): cCarryingCarInfo {
  requireOpen(player);
  return yardOf(player).cars.find(({ GUID }) => GUID === guid) ?? refuse(Refused.Outdated);
}

/** What he has not fetched of the cars that come home by that time. */
function mailCars(player: Player, until: number): void {
  // The test for endTime above 0 matters with Infinity, which would otherwise take in cars that
  // never set out. The yard is read through leftInYard because yardOf could clear it first.
  const isDue = ({ endTime, isGetReward }: cCarryingCarInfo) =>
    endTime > 0 && endTime <= until && !isGetReward;
  for (const car of leftInYard(player).cars.filter(isDue))
    sendMail(player, LEFT_MAIL, { reward: bringHome(player, car).reward, isPaid: true });
}

/** Books the points of a car that has arrived, and tells what it brings. */
function bringHome(player: Player, car: cCarryingCarInfo): ReturnType<typeof yieldOf> {
  const { server } = player;
  const guild = guildOf(player);
  // Marks the car as fetched before anything is handed out; both getReward and mailCars go by this
  // flag, so the goods go out once.
  car.isGetReward = true;
  noteHistory(player, car);
  // What is fetched after the week's end counts nowhere, also not in the next escort's week.
  const weekOf = (time: number) => weekStart(time, resetTime());
  if (isRunning(server) && weekOf(car.endTime) === weekOf(server.now)) countCar(player, car);
  // Told even when countCar was passed over, and after it, so that the guild's progress includes
  // the new experience.
  if (guild) tellProgress(guild);
  return yieldOf(player, car);
}

/** A car's points for its owner and his guild, and what the guild learns by it. */
function countCar(player: Player, car: cCarryingCarInfo): void {
  const { point, exp } = goodsOf(car);
  const guild = guildOf(player);
  gainPoints(player, point);
  if (guild) gainEscortExp(guild, exp);
}

/**
 * Two hours after daily_start, 7200 / 1800 gives 4 rounds of 5 cars, thus 20. Before the start the
 * result is negative.
 */
function carsByNow(now: number): number {
  const [hour = 0, minute = 0] = Settings.daily_start ?? [];
  const passed = now - dayStart(now) - timeOfDay(hour, minute);
  return Math.floor(passed / RESIDENTS.everySeconds) * RESIDENTS.cars;
}

const carsSent = ({ residents }: GameServer): number =>
  residents.reduce((sum, one) => sum + yardOf(one).cars.filter(({ endTime }) => endTime).length, 0);

/** Some residents of other guilds set their next cars out; `near` wants some of about his power. */
function sendResidents(server: GameServer, count: number, near?: Player): void {
  const own = near && guildOf(near);
  const ready = server.residents.filter((one) => {
    const guild = guildOf(one);
    // Without `near`, `own` is undefined and just the guildless are left out; with it, his guild
    // mates are too, since he may not rob them.
    if (!guild || guild === own) return false;
    return hasEarnedFunction(one, FunctionOpenType.GuildEscort, server.now);
  });
  const power = near?.data.combatPower ?? 0;
  const order = near
    ? ready.toSorted(
        (a, b) => Math.abs(a.seen.combatPower - power) - Math.abs(b.seen.combatPower - power),
      )
    : server.chance.shuffle([...ready]);
  const sent: Player[] = [];
  for (const one of order) {
    // Also ends the loop at once for a count of zero or less. Each resident sends at most one car
    // per call, so fewer than `count` may leave.
    if (sent.length >= count) break;
    const car = yardOf(one).cars.find(({ endTime }) => endTime === 0);
    if (!car) continue;
    const zeal = keennessIn(one, eRankType.carryCarRank);
    // The cube keeps flags rare: a keenness of 0.5 hands 3 × 0.125 = 0.375 to the draw, a keenness
    // of 1 the full 3. These exchanges skip pay, so they cost the resident nothing.
    const flags = one.chance.whole(KEENEST.flags * zeal ** 3);
    for (let flag = 0; flag < flags && !hasBestGoods(car); flag++) takeBetterGoods(one, car);
    setOut(one, car);
    // Has to follow setOut, which writes endTime. The trip becomes up to 1799 seconds shorter, so
    // cars sent together arrive apart.
    car.endTime -= one.chance.int(0, RESIDENTS.everySeconds - 1); // not all at once
    // Booked at departure, without waiting for the car to be fetched.
    countCar(one, car);
    // Of the carts that he meets on the way.
    gainPoints(one, one.chance.whole(KEENEST.robberies * zeal) * goodsOf(car).steal_point);
    sent.push(one);
  }
  // The set tells each guild once, however many of its members have just sent a car.
  for (const guild of new Set(sent.flatMap((one) => guildOf(one) ?? []))) tellProgress(guild);
}
