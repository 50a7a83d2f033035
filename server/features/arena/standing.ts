/** Where a player stands in the arena. His points and counts are in his record. */
import {
  ArenaLogUserData,
  ArenaSceneLooksGS2C,
  ArenaUserData,
} from "../../../client/message/game/ArenaMsg";
import { eRankType } from "../../../client/message/enums";
import { seasonAt, type Season } from "../../../client/src/module/VQArena/rules";
import { VQArenaGroupTbl, VQArenaTbl } from "../../../client/src/tbl";
import { clamp } from "../../../engine/core";
import type { GameServer } from "../../GameServer";
import { guildOf } from "../../guilds";
import type { Player } from "../../Player";
import { riseOf } from "../../residents/rise";
import { playerState } from "../../state";
import { sendMail } from "../mails";
import { rankingOf } from "../rankings";

/** Points travel in 16 bits, and one without any is not ranked. */
const POINTS = { least: 1, most: 65_535 };
const TIER_MAIL = 3003;
const RESIDENTS = { fromLevel: 8, least: 860, each: 12, spread: 45 };
/** Of the strongest, each evening. A player wins some 30 to 80 a day. */
const RISE = 45;

export const deedsOf = playerState("arena", () => ({
  /** In all his life: the first opponents are mild. */
  fights: 0,
  weekFights: 0,
  beatenAt: 0,
  /** Attacks by residents since he was last here. */
  visits: 0,
  /** The opponent whom he has paid for and not fought to the end. */
  paidFor: "",
  /** The start of the season for which his opponents were drawn. */
  listedIn: 0,
}));

export function currentSeason({ openedAt, now }: GameServer): Season {
  return seasonAt(openedAt, now);
}

/** In the night between two seasons fights are for practice. */
export function isCounting(server: GameServer): boolean {
  return server.now >= currentSeason(server).start;
}

export function settingsOf(server: GameServer): VQArenaTbl {
  const { id } = currentSeason(server);
  const row = VQArenaTbl.getCfgBySeasonId(id);
  if (!row) throw new Error(`the arena has no season ${id}`);
  return row;
}

/** 0 for one who has not fought this season, and so is not ranked. */
export function rankedPoints({ isResident, seen: { arenaData } }: Player): number {
  return isResident || arenaData.seasonFights > 0 ? arenaData.score : 0;
}

export function changePoints(player: Player, change: number): number {
  const before = player.data.arenaData.score;
  const after = clamp(before + change, POINTS.least, POINTS.most);
  setPoints(player, after);
  return after - before;
}

/** A tier that he falls out of before he has claimed his first visit pays by mail. */
export function setPoints(player: Player, points: number): void {
  const { arenaData } = player.data;
  for (const { id, name, duan_exp, frist_reward: reward } of VQArenaGroupTbl.getAllCfg()) {
    const isLeft = points < duan_exp && duan_exp <= arenaData.score;
    if (player.isResident || !isLeft || arenaData.duanReward.includes(id)) continue;
    arenaData.duanReward.push(id);
    sendMail(player, TIER_MAIL, { values: [name], reward, isPaid: false });
  }
  arenaData.score = points;
}

/** At the start of each season his points follow from his level: his equals in points are so in power too. */
export function placeResident({ data, chance }: Player): void {
  if (data.shipGrade < RESIDENTS.fromLevel) return;
  const { least, each, spread } = RESIDENTS;
  data.arenaData.score = least + each * data.shipGrade + chance.int(-spread, spread);
}

/** Each evening of the season. Whoever has grown into the arena during it gets his place first. */
export function raiseResident(resident: Player): void {
  if (resident.data.arenaData.score <= POINTS.least) placeResident(resident);
  else changePoints(resident, riseOf(resident, RISE, eRankType.arena));
}

/** By user name, from 1. */
export function placesOf(server: GameServer): Map<string, number> {
  return new Map(
    rankingOf(server, eRankType.arena).map(([{ username }], at) => [username, at + 1]),
  );
}

export function rivalRecord(player: Player, places: Map<string, number>): ArenaUserData {
  return Object.assign(new ArenaUserData().copydata(player.seen), {
    arenaScore: player.seen.arenaData.score,
    arenaRank: places.get(player.username) ?? 0,
    protectTime: deedsOf(player).beatenAt,
    fName: guildOf(player)?.data.name ?? "",
  });
}

export function logRecord(
  owner: Player,
  rival: Player,
  isWin: boolean,
  fightuuid: string,
): ArenaLogUserData {
  return Object.assign(new ArenaLogUserData().copydata(rival.data), {
    fightuuid,
    createIime: owner.server.now,
    isWin,
    score: rival.data.arenaData.score,
    selfScore: owner.data.arenaData.score,
    protectTime: deedsOf(rival).beatenAt,
    fName: guildOf(rival)?.data.name ?? "",
  });
}

/** How they are dressed: the records of the arenas do not tell. It goes ahead of these. */
export function sendLooks(player: Player, others: readonly Player[]): void {
  player.send(
    ArenaSceneLooksGS2C.with({
      usernames: others.map(({ username }) => username),
      looks: others.flatMap(({ seen }) => [seen.skinCloth, seen.skinWeapon, seen.skinWing]),
    }),
  );
}
