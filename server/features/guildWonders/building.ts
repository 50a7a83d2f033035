/** How a wonder rises, and what the members have of it. */
import { eCmdType, toJson } from "../../../client/message/commands";
import { eRankType, type eUnionWonderType } from "../../../client/message/enums";
import { wonderProps } from "../../../client/src/module/VQGuildWonder/rules/memberProps";
import { hungUp } from "../../../client/src/module/VQGuildWonder/rules/carts";
import { levelAt } from "../../../client/src/module/VQGuildWonder/rules/wonders";
import { ScienceEffect } from "../../../client/src/module/VQGuildTechnology/rules";
import { WHOLE } from "../../../client/src/module/VQProp/attributes";
import { VQGuildWonderBuildTbl } from "../../../client/src/tbl";
import type { GameServer } from "../../GameServer";
import { type Guild, guildOf, onMemberJoin, onMemberLeave } from "../../guilds";
import { onPower, refreshPower } from "../../players";
import type { Player } from "../../Player";
import { keepGuildProps } from "../guild/attributes";
import { scienceBonus } from "../guildScience";
import { addScore } from "../rankings";
import { builderOf, wondersOf } from "./state";

const HOUR = 3600;

/**
 * Feeds the wonders' props into the power of real players; residents and players without a guild
 * get an empty list. Joining or leaving changes which wonders count, so both work the power out
 * again.
 */
export function effects(server: GameServer): void {
  onPower(server, (player) => {
    const guild = player.isResident ? undefined : guildOf(player);
    const props = guild ? wonderProps(wondersOf(guild), player.data) : [];
    return keepGuildProps(player, "wonders", props);
  });
  onMemberJoin(server, refreshPower);
  onMemberLeave(server, refreshPower);
}

/** Puts bricks on a wonder. A new level is felt by every member at once. */
export function raise(guild: Guild, kind: eUnionWonderType, increments: number[]): void {
  const wonder = wondersOf(guild)[kind];
  const before = wonder.level;
  // The level is derived from the score, so bricks must be added first. Increments 3 and 5 add 8
  // to the score, but are passed on to the members singly.
  wonder.score += increments.reduce((sum, value) => sum + value, 0);
  wonder.level = levelAt(kind, wonder.score);
  if (wonder.level > before) guild.members.forEach(refreshPower);
  for (const member of guild.online) tellWonder(member, guild, kind, increments);
}

function tellWonder(
  member: Player,
  guild: Guild,
  kind: eUnionWonderType,
  increments: number[],
): void {
  // The wonder is the same for all, the donations are the receiver's own, so the message is built
  // for each member.
  const { donated, donatedAt } = builderOf(member);
  member.push(eCmdType.unionWonderInfo, {
    numbers: [kind, donated, donatedAt],
    texts: [toJson(wondersOf(guild)[kind]), toJson(increments)],
  });
}

/** Bricks that he has laid himself, by whatever way: both rankings count them. */
export function noteBricks(player: Player, bricks: number): void {
  // Only the rankings change here; the wonder itself grows through `raise`.
  addScore(player, eRankType.wonderDayA, bricks);
  addScore(player, eRankType.wonderWeekA, bricks);
}

/** What his cart has done since it was last counted. */
export function countWork(player: Player): number {
  // Counts the bricks for the player and the rankings, but leaves the wonder alone: the caller
  // must hand the result to `raise`.
  const held = builderOf(player);
  const row = VQGuildWonderBuildTbl.getCfg(held.type);
  if (!row) return 0;
  const bonus = scienceBonus(player, ScienceEffect.WonderWork);
  const hourly = (row.getHourVal([held]) * (WHOLE + bonus)) / WHOLE;
  // `workedUntil` can lie beyond this, as while a cart is on its way; the result is then negative
  // and nothing is counted.
  const until = held.startTime + hungUp(held, player.server.now);
  const bricks = Math.floor(((until - held.workedUntil) * hourly) / HOUR);
  if (bricks <= 0) return 0;
  // Moves on only by the time that whole bricks took, so the rest is kept for the next count. At
  // 10 an hour, 800 seconds give 2 bricks and use up 720; 80 seconds remain.
  held.workedUntil += (bricks * HOUR) / hourly;
  held.built += bricks;
  noteBricks(player, bricks);
  return bricks;
}

/** Brings the wonders up to what the carts have done by now. */
export function countAllWork(guild: Guild): void {
  // Bricks are gathered by wonder first, so that each wonder is raised once and online members get
  // one message for it, not one for every cart. Two carts with 2 and 3 bricks give the increments
  // 2 and 3.
  const done = new Map<eUnionWonderType, number[]>();
  for (const member of guild.members) {
    const { type } = builderOf(member);
    const bricks = countWork(member);
    if (bricks > 0) done.set(type, [...(done.get(type) ?? []), bricks]);
  }
  for (const [kind, increments] of done) raise(guild, kind, increments);
}
