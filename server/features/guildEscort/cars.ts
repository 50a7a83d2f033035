/** The players' cars: what stands in the yard, what is on the road, and who has been at it. */
import {
  cCarryingCarHistoryInfo,
  cCarryingCarInfo,
  type cCarryingFightInfo,
} from "../../../client/message/vq/unionPlaces";
import { userBaseInfo } from "../../../client/message/vq/userInfo";
import { ScienceEffect } from "../../../client/src/module/VQGuildTechnology/rules";
import {
  chancesAfter,
  escortLevel,
  goodsFor,
  isEscortWeek,
  roadSeconds,
} from "../../../client/src/module/VQGuildEscort/rules";
import {
  type ItemPair,
  VQGuildEscortGoodsTbl,
  VQGuildEscortgoodsAdTbl,
  VQGuildEscortgoodsSettingTbl as Settings,
} from "../../../client/src/tbl";
import { dayStart } from "../../../client/src/utils/calendar";
import type { GameServer } from "../../GameServer";
import { guildOf } from "../../guilds";
import { drawByPairs, drawByWeights, drawRow } from "../../players";
import type { Player } from "../../Player";
import { resetTime } from "../../resetTime";
import { playerState, stateOf } from "../../state";
import { shared } from "../friends/ties";
import { scienceBonus } from "../guildScience";
import { escortExpOf } from "./exp";

/** Of the logs and of the history. */
const MOST_LINES = 30;

const yardState = playerState("escortYard", () => ({
  day: 0,
  cars: [] as cCarryingCarInfo[],
  /** What has happened to each car on its way, as rows of `VQGuildEscortgoodsAd`. */
  adventures: {} as Record<string, number[]>,
  /** Robberies that he has left, and those that he has bought today. */
  freeRobs: 0,
  paidRobs: 0,
  boughtRobs: 0,
  /** How often his cars were robbed today. */
  losses: 0,
  logs: [] as cCarryingFightInfo[],
  history: [] as cCarryingCarHistoryInfo[],
  numbered: 0,
}));
type Yard = ReturnType<typeof yardState>;

/** Cars on the road, by their guids, with their owners. */
const roadOf = stateOf("escortRoad", (_: GameServer) => ({}) as Record<string, string>);

export const isRunning = ({ openedAt, now }: GameServer): boolean => isEscortWeek(openedAt, now);

/** The yard of today, with its new cars. What yesterday's brought has gone out by mail. */
export function yardOf(player: Player): Yard {
  const yard = yardState(player);
  const today = dayStart(player.server.now, resetTime());
  if (yard.day === today) return yard;
  Object.assign(yard, {
    ...{ day: today, cars: [], adventures: {}, losses: 0 },
    ...{ freeRobs: Settings.free_attack ?? 0, paidRobs: 0, boughtRobs: 0 },
  });
  if (isRunning(player.server))
    for (let at = 0; at < (Settings.daily_number ?? 0); at++) yard.cars.push(newCar(player, yard));
  return yard;
}

/** As it was left, before a new day clears it. */
export const leftInYard = (player: Player): Yard => yardState(player);

function newCar(player: Player, yard: Yard): cCarryingCarInfo {
  const car = shared(new cCarryingCarInfo(), player.data);
  const row = goodsFor(player.data.cLv, drawQuality(player, 0));
  return Object.assign(car, {
    GUID: `${player.id}_${++yard.numbered}`,
    createTime: player.server.now,
    cfgId: row?.id ?? 0,
  });
}

/** Of those above a quality, where one is given. */
export function drawQuality(player: Player, changes: number, above = 0): number {
  const guild = guildOf(player);
  const { row } = escortLevel(guild ? escortExpOf(guild).week : 0);
  const better = chancesAfter(row, changes).filter(([quality]) => quality > above);
  return drawByPairs(player.chance, better);
}

export const goodsOf = (car: cCarryingCarInfo): VQGuildEscortGoodsTbl =>
  VQGuildEscortGoodsTbl.getCfg(car.cfgId)!;

export function setOut(player: Player, car: cCarryingCarInfo): void {
  const { server, chance } = player;
  const row = goodsOf(car);
  const faster = scienceBonus(player, ScienceEffect.EscortSpeed);
  car.endTime = server.now + roadSeconds(row, faster);
  Object.assign(car, shared(new userBaseInfo(), player.data));
  roadOf(server)[car.GUID] = player.username;
  const count = drawByWeights(chance, row.adventure_number, row.adventure_number_weight);
  const rows = VQGuildEscortgoodsAdTbl.getAllCfg();
  yardState(player).adventures[car.GUID] = Array.from(
    { length: count },
    () => drawRow(chance, rows).id,
  );
}

/** The cars on the road, each with its owner. */
export function onRoad(server: GameServer): [car: cCarryingCarInfo, owner: Player][] {
  const road = roadOf(server);
  const found: [cCarryingCarInfo, Player][] = [];
  for (const [guid, username] of Object.entries(road)) {
    const owner = server.findPlayer(username);
    const car = owner && yardState(owner).cars.find(({ GUID }) => GUID === guid);
    if (owner && car && car.endTime > server.now) found.push([car, owner]);
    else delete road[guid];
  }
  return found;
}

/** What the car still holds, and what has come to it on the way. The best adventure is told. */
export function yieldOf(
  player: Player,
  car: cCarryingCarInfo,
): { reward: ItemPair[]; adventure: number } {
  const { reward } = goodsOf(car);
  const adventures = (yardState(player).adventures[car.GUID] ?? []).flatMap(
    (id) => VQGuildEscortgoodsAdTbl.getCfg(id) ?? [],
  );
  const best = adventures.toSorted((a, b) => b.quality - a.quality).at(0);
  return {
    reward: [
      ...reward.filter((_, at) => !car.carryItem.includes(at)),
      ...adventures.flatMap((row) => row.reward),
    ],
    adventure: best?.id ?? 0,
  };
}

export function note<T>(list: T[], line: T): void {
  list.unshift(line);
  list.length = Math.min(list.length, MOST_LINES);
}

export function noteHistory(player: Player, car: cCarryingCarInfo): void {
  const { GUID, createTime, endTime, cfgId, carryItem, carryTime, carryUserList } = car;
  const line = Object.assign(new cCarryingCarHistoryInfo(), {
    ...{ GUID, createTime, endTime, cfgId },
    user: shared(new userBaseInfo(), player.data),
    carryUser: [...carryUserList],
    carryItem: [...carryItem],
    carryTime: [...carryTime],
  });
  note(yardState(player).history, line);
}
