/** Which cells of a guild's map are free. */
import { FakeSLGGridTypeEm } from "../../../client/message/enums";
import {
  areaFrom,
  fixedObjects,
  gridSize,
} from "../../../client/src/module/VQGuildWorld/rules/grid";
import { CAMP_RANGE, rangeOf } from "../../../client/src/module/VQGuildWorld/rules/targets";
import { VQGuildWorldTbl } from "../../../client/src/tbl";
import type { Guild } from "../../guilds";
import type { GameServer } from "../../GameServer";
import type { Player } from "../../Player";
import { transientState } from "../../state";
import { explorerOf, worldOf } from "./state";

/** `VQGuildWorld.id` */
export enum Spots {
  Camps = 1,
  Strays = 2,
  RallyMonsters = 3,
  Mist = 4,
  Ruins = 5,
}

/** How far from his camp a member's radar looks. */
const RADAR_CELLS = { nearest: 3, farthest: 9 };
const TRIES = 60;

/** What is blocked for good, and what is kept for the guild's events. */
const fixedOf = transientState((_: GameServer) => ({
  blocked: new Set(
    fixedObjects()
      .filter(({ type }) => type >= FakeSLGGridTypeEm.Block)
      .flatMap(({ position, range }) => position.flatMap((point) => areaFrom(point, range) ?? [])),
  ),
  kept: new Set(
    VQGuildWorldTbl.getAllCfg().flatMap(({ position, range }) =>
      position.flatMap((point) => areaFrom(point, range) ?? []),
    ),
  ),
}));

/** The cells of camps and events. One camp can be left out: its owner is about to move it. */
function takenIn(guild: Guild, mover?: Player): Set<number> {
  const { camps, events } = worldOf(guild);
  return new Set([
    ...Object.values(camps)
      .filter(({ username }) => username !== mover?.username)
      .flatMap(({ point }) => areaFrom(point, CAMP_RANGE) ?? []),
    ...Object.values(events).flatMap((event) => areaFrom(event.point, rangeOf(event)) ?? []),
  ]);
}

/** What the members' radars have found. Only its finder sees it, and it must stay in his reach. */
const findsIn = (guild: Guild): number[] =>
  guild.members
    .filter(({ isResident }) => !isResident)
    .flatMap((member) => Object.values(explorerOf(member).radarEvents).map(({ point }) => point));

/** Whether a square stands on free ground. */
export function isFree(guild: Guild, point: number, range: number, mover?: Player): boolean {
  const area = areaFrom(point, range);
  const { blocked } = fixedOf(guild.server);
  const taken = takenIn(guild, mover);
  for (const cell of findsIn(guild)) taken.add(cell);
  return area?.every((cell) => !blocked.has(cell) && !taken.has(cell)) ?? false;
}

/** One of the places kept for its kind. */
export function freeSpot(guild: Guild, spots: number, range: number): number | undefined {
  const taken = takenIn(guild);
  const free = (VQGuildWorldTbl.getCfg(spots)?.position ?? []).filter((point) =>
    areaFrom(point, range)?.every((cell) => !taken.has(cell)),
  );
  return free.length > 0 ? guild.server.chance.pick(free) : undefined;
}

/** A cell around the player's camp, on which neither he nor the guild has anything. */
export function cellNearCamp(guild: Guild, player: Player): number | undefined {
  const { point } = worldOf(guild).camps[player.username] ?? { point: 0 };
  const [columns] = gridSize();
  const { blocked, kept } = fixedOf(guild.server);
  const taken = takenIn(guild);
  for (const cell of findsIn(guild)) taken.add(cell);
  for (const one of explorerOf(player).reports) taken.add(one.point);
  // A tent's name lies over the cell below it.
  for (const { point: tent } of Object.values(worldOf(guild).camps))
    taken.add(tent + CAMP_RANGE * (columns + 1));
  const { nearest, farthest } = RADAR_CELLS;
  const away = () => player.chance.int(-farthest, farthest);
  for (let i = 0; i < TRIES; i++) {
    const [right, down] = [away(), away()];
    const column = ((point - 1) % columns) + right;
    const cell = point + right + down * columns;
    const isAround = Math.max(Math.abs(right), Math.abs(down)) >= nearest;
    const isOnRow = column >= 0 && column < columns;
    if (
      isAround &&
      isOnRow &&
      areaFrom(cell, 1) &&
      ![blocked, kept, taken].some((s) => s.has(cell))
    )
      return cell;
  }
  return undefined;
}
