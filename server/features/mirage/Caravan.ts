import { eCmdType, type InventoryText, toJson } from "../../../client/message/commands";
import type { DeputyGS2C } from "../../../client/message/game/DeputyGS2C";
import { MsgTool } from "../../../client/message/messageBase";
import {
  signUserInfo,
  unionCarData,
  unionMirageData,
} from "../../../client/message/vq/unionPlaces";
import { departures, isMirageDay, petPoints } from "../../../client/src/module/VQGuildMirage/rules";
import { lineupPets } from "../../../client/src/module/VQProp/power";
import {
  type ItemPair,
  VQGuildLevelTbl,
  VQMirageBoxrardTbl,
  VQMirageBoxTbl,
  VQMirageCarGiftTbl,
  VQMirageCarTbl,
  VQMirageTbl as Settings,
  VQPetTbl,
} from "../../../client/src/tbl";
import { dayStart, weeksBetween } from "../../../client/src/utils/calendar";
import { type Guild, requireGuild } from "../../guilds";
import type { Answer, Player } from "../../Player";
import { drawByWeights } from "../../players";
import { playerState, stateOf } from "../../state";
import { resetTime } from "../../resetTime";
import { renewFaces } from "../faces";
import { nextVisit } from "../friends/presence";
import { sendMail } from "../mails";

/** In each queue; they always leave a seat. */
const MOST_RESIDENTS = 2;
/** In seconds. */
const VISITS_EVERY = 60;
/** In place of a row of the element gifts. */
export const ONLY_ASKING = 0;

/** `waiting` has the tier of each car whose reward he has not claimed. */
export const riderOf = playerState("mirageRider", () => ({
  waiting: [] as number[],
  power: 0,
  /** Of his power, what he has gathered for guilds that he has left since. */
  elsewhere: 0,
  claimedRows: [] as number[],
  weekTime: 0,
  /** When he has last opened a box, in whichever guild. */
  boxTime: 0,
}));

const dayOf = stateOf("mirage", (_: Guild) => ({
  data: new unionMirageData(),
  /** The pets of the sign-ups, by user name. */
  pets: new Map<string, DeputyGS2C>(),
  /** The user names of those who sit in each car that is under way, by its guid. */
  riders: new Map<string, string[]>(),
  /** Up to when the residents have come by. */
  visitedUntil: 0,
  /** What those who have left since had gathered in their last week here. */
  bequest: { power: 0, time: 0 },
}));

/** A guild's day at the mirage: at each departure one car leaves for every queue that has a pet. */
export class Caravan {
  constructor(private readonly guild: Guild) {}

  get data(): unionMirageData {
    return dayOf(this.guild).data;
  }

  get pets(): Map<string, DeputyGS2C> {
    return dayOf(this.guild).pets;
  }

  /** How many may stand in one queue. */
  get seats(): number {
    return VQGuildLevelTbl.getCfg(this.guild.data.level)?.car ?? 0;
  }

  get isOver(): boolean {
    return this.data.carTime >= (Settings.car_time ?? 0);
  }

  /** It does not come in on every day. */
  get isHere(): boolean {
    return isMirageDay(this.guild.server.openedAt, this.data.time, resetTime());
  }

  /** Lets all happen that is due, in its order, and tells the members. */
  advance(now: number): void {
    if (this.data.time > 0) this.runCars(now);
    const today = dayStart(now, resetTime());
    if (this.data.time === today) return;
    for (const member of this.guild.members) this.mailBox(member);
    dayOf(this.guild).data = Object.assign(new unionMirageData(), { time: today });
    this.pets.clear();
    dayOf(this.guild).visitedUntil = today;
    this.runCars(now);
    for (const member of this.guild.online) this.sendAll(member);
  }

  /** Whoever has sent a pet and not come back for his box has it by mail. */
  private mailBox(player: Player): void {
    const { data } = this;
    const rider = riderOf(player);
    const hasSent = Object.values(data.signUser).some((queue) => player.username in queue);
    const hasOpened = dayStart(rider.boxTime, resetTime()) === data.time;
    const prize = player.isResident || hasOpened || !hasSent ? undefined : this.openBox(player);
    if (!prize) return;
    rider.boxTime = Math.max(rider.boxTime, data.time);
    sendMail(player, Settings.email ?? 0, { reward: [prize], isPaid: false });
  }

  private get stacks() {
    return Object.values(this.data.boxs).flatMap((pool) => pool.filter(([, left]) => left > 0));
  }

  get hasBoxes(): boolean {
    return this.stacks.length > 0;
  }

  /** The best that is left of what the cars have brought. */
  openBox({ username, chance }: Player): ItemPair | undefined {
    const { data } = this;
    const stack = this.stacks.toSorted(([a], [b]) => b - a).at(0);
    if (!stack) return undefined;
    const row = VQMirageBoxrardTbl.getAllCfg()[stack[0]];
    const kinds = [row.super_reward, row.GOLD_reward, row.silver_reward, row.copper_reward];
    stack[1]--;
    data.boxsCount = data.boxsGet.push(username);
    return chance.pick(drawByWeights(chance, kinds, row.rate));
  }

  /** A user stands in one queue only, that of his pet's kind. */
  signUp(user: { username: string }, pet: DeputyGS2C, time: number): void {
    const { signUser } = this.data;
    const { type = 0, element_score: elementValue = 0 } = VQPetTbl.getCfg(pet.cfgId) ?? {};
    for (const queue of Object.values(signUser)) delete queue[user.username];
    const entry = MsgTool.copyDataB2A(new signUserInfo(), user, true);
    (signUser[type] ??= {})[user.username] = Object.assign(entry, {
      petId: pet.cfgId,
      id: pet.id,
      elementValue,
      time,
    });
    this.pets.set(user.username, pet);
  }

  /**
   * Whoever has left the guild gives up his seat. What he has gathered for it this week stays, and what
   * the car that he sits in brings is his, as is his box of the day if one has come.
   */
  strike(player: Player): void {
    const { username } = player;
    this.mailBox(player);
    const rider = riderThisWeek(player, this.guild.server.now);
    const bequest = bequestOf(this.guild);
    bequest.power += rider.power - rider.elsewhere;
    rider.elsewhere = rider.power;
    const { data, riders } = dayOf(this.guild);
    for (const [guid, users] of riders) {
      const seat = users.indexOf(username);
      if (seat < 0) continue;
      users.splice(seat, 1);
      if (!player.isResident) rider.waiting.push(...data.carData[guid].reward);
    }
    for (const queue of Object.values(data.signUser)) delete queue[username];
    this.pets.delete(username);
    for (const member of this.guild.online) this.sendAll(member);
  }

  sendAll(member: Player): void {
    const { signUser, carData, boxs } = this.data;
    for (const queue of Object.values(signUser))
      renewFaces(this.guild.server, Object.values(queue));
    member.push(eCmdType.unionMirageApplyInfo, { texts: [toJson(signUser)] });
    member.push(eCmdType.unionMirageTeam, { texts: [toJson(carData)] });
    member.push(eCmdType.unionMirageBoxInfo, {
      numbers: [Number(hasOpenedBox(member)), Number(this.isHere)],
      texts: [toJson(boxs)],
    });
    member.push(eCmdType.unionMirageRewardInfo, rewardInfo(member));
    member.push(eCmdType.unionGetElementGift, elementInfo(member, ONLY_ASKING, ""));
  }

  /** Each comes when he looks in for the first time that day. */
  private signUpResidents(until: number): void {
    const day = dayOf(this.guild);
    if (until < day.visitedUntil + VISITS_EVERY) return;
    const visits = this.guild.members
      .filter(({ isResident }) => isResident)
      .map((member) => ({ member, time: nextVisit(member, day.data.time) }))
      .filter(({ time }) => time > day.visitedUntil && time <= until)
      .toSorted((a, b) => a.time - b.time);
    day.visitedUntil = until;
    const most = Math.min(MOST_RESIDENTS, this.seats - 1);
    const hasRoom = ({ cfgId }: DeputyGS2C) =>
      Object.keys(day.data.signUser[VQPetTbl.getCfg(cfgId)?.type ?? 0] ?? {}).length < most;
    for (const { member, time } of visits) {
      const pet = lineupPets(member.data).find(hasRoom);
      if (pet) this.signUp(member.data, pet.copyOne(), time);
    }
  }

  private runCars(now: number): void {
    const { data, riders } = dayOf(this.guild);
    const stateNow = () => [data.carTime, riders.size, this.pets.size].join();
    const before = stateNow();
    const times = this.isHere ? departures(data.time) : [];
    for (; data.carTime < times.length && times[data.carTime] <= now; data.carTime++) {
      const time = times[data.carTime];
      this.signUpResidents(time);
      for (const [kind, queue] of Object.entries(data.signUser)) {
        const inOrder = Object.values(queue).toSorted((a, b) => a.time - b.time);
        this.depart(
          Number(kind),
          inOrder.map(({ username }) => username),
          time,
        );
      }
    }
    if (this.isHere && !this.isOver) this.signUpResidents(now);
    for (const car of Object.values(data.carData)) if (car.endTime <= now) this.arrive(car);
    if (before !== stateNow()) for (const member of this.guild.online) this.sendAll(member);
  }

  private depart(type: number, users: string[], time: number): void {
    const tier = VQMirageCarTbl.getCfgByValue(users.length);
    if (users.length === 0 || !tier) return;
    const midTime = time + (Settings.go_time ?? 0);
    const car = Object.assign(new unionCarData(), {
      guid: `${type}_${time}`,
      // Who has come last drives, and stays in his camp meanwhile.
      username: users.at(-1),
      type,
      time,
      midTime,
      endTime: midTime + (Settings.come_time ?? 0),
      reward: [tier.id],
      element: tier.element,
    });
    this.data.carData[car.guid] = car;
    dayOf(this.guild).riders.set(car.guid, users);
  }

  /** Of the pet that stands for him in a queue. */
  private auraOf(username: string): number {
    const own = Object.values(this.data.signUser).flatMap((queue) => queue[username] ?? []);
    return own.at(0)?.elementValue ?? 0;
  }

  private arrive(car: unionCarData): void {
    const [tier] = car.reward;
    const { riders } = dayOf(this.guild);
    const users = riders.get(car.guid) ?? [];
    delete this.data.carData[car.guid];
    riders.delete(car.guid);
    for (const player of this.guild.members.filter(({ username }) => users.includes(username))) {
      const rider = riderThisWeek(player, car.endTime);
      if (!player.isResident) rider.waiting.push(tier);
      rider.power += car.element + petPoints(this.auraOf(player.username));
    }
    const pool = (this.data.boxs[car.type] ??= []);
    const stack = pool.find(([row]) => row === tier - 1) ?? pool[pool.push([tier - 1, 0]) - 1];
    const brought = VQMirageCarTbl.getCfg(tier)?.box_number ?? 0;
    stack[1] = Math.min(stack[1] + brought, VQMirageBoxTbl.getCfg(tier)?.box_max ?? 0);
  }
}

/** One a day. */
export function hasOpenedBox(player: Player): boolean {
  const dayOfGame = (time: number) => dayStart(time, resetTime());
  return dayOfGame(riderOf(player).boxTime) === dayOfGame(player.server.now);
}

/** The rows of `VQMirageCarGift` that he has reached and not claimed. He may just have left the guild. */
export function giftsDue(player: Player, guild: Guild): VQMirageCarGiftTbl[] {
  const [own, joint] = powersOf(player, guild);
  const { claimedRows } = riderOf(player);
  return VQMirageCarGiftTbl.getAllCfg().filter(
    ({ id, need, together_need }) =>
      !claimedRows.includes(id) && own >= need && joint >= together_need,
  );
}

/** Element power and its rewards begin anew with Monday's reset. */
export function riderThisWeek(player: Player, now: number): ReturnType<typeof riderOf> {
  const rider = riderOf(player);
  if (weeksBetween(rider.weekTime, now, resetTime()) > 0)
    Object.assign(rider, { power: 0, elsewhere: 0, claimedRows: [], weekTime: now });
  return rider;
}

function bequestOf(guild: Guild): { power: number; time: number } {
  const { bequest } = dayOf(guild);
  const { now } = guild.server;
  if (weeksBetween(bequest.time, now, resetTime()) > 0)
    Object.assign(bequest, { power: 0, time: now });
  return bequest;
}

export function rewardInfo(player: Player): Answer<eCmdType.unionMirageRewardInfo> {
  const { waiting } = riderOf(player);
  return { numbers: [waiting.length], texts: [toJson(waiting), ""] };
}

/** His own element power of this week, and all that the guild has gathered in it. */
export function powersOf(
  player: Player,
  guild: Guild = requireGuild(player),
): [own: number, joint: number] {
  const riders = guild.members.map((member) => riderThisWeek(member, guild.server.now));
  return [
    riderThisWeek(player, guild.server.now).power,
    riders.reduce((sum, { power, elsewhere }) => sum + power - elsewhere, bequestOf(guild).power),
  ];
}

export function elementInfo(
  player: Player,
  row: number,
  inv: InventoryText,
): Answer<eCmdType.unionGetElementGift> {
  return {
    numbers: [row, player.server.now],
    texts: [toJson(powersOf(player)), toJson(riderOf(player).claimedRows), inv],
  };
}
