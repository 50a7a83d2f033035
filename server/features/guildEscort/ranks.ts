/** Players by the points of their cars and robberies, guilds by those of all their members. */
import { eRankType } from "../../../client/message/enums";
import { EscortRank } from "../../../client/src/module/VQGuildEscort/rules";
import { bandOf } from "../../../client/src/module/VQRanking/rules";
import {
  VQGuildEscortgoodsRankTbl,
  VQGuildEscortgoodsSettingTbl as Settings,
} from "../../../client/src/tbl";
import { weekStart } from "../../../client/src/utils/calendar";
import type { GameServer } from "../../GameServer";
import { allGuilds, type Guild, guildOf } from "../../guilds";
import type { Player } from "../../Player";
import { resetTime } from "../../resetTime";
import { playerState, stateOf } from "../../state";
import { onGuildRanking } from "../guildRankings";
import { sendMail } from "../mails";
import { addScore, onRanking, scoreIn, settleRanking } from "../rankings";

const { carryCarRank, carryCarUnionRank } = eRankType;

const pointState = stateOf("escortPoints", (_: Guild) => ({ points: 0, week: 0 }));
/** For whom he has earned his latest points. */
const earnerState = playerState("escortEarner", (player) => ({
  guildId: guildOf(player)?.id,
}));

/**
 * Points of an earlier week are dropped at the first access in a new one. Whoever adds points must
 * come through here, or they would pile onto the old sum.
 */
function pointsOf(guild: Guild): { points: number; week: number } {
  const held = pointState(guild);
  const week = weekStart(guild.server.now, resetTime());
  if (held.week !== week) Object.assign(held, { points: 0, week });
  return held;
}

/** Counts for the player and for his guild. */
export function gainPoints(player: Player, points: number): void {
  // The player's own score counts even without a guild. The guild's id is kept with his latest
  // points, so that the weekly mail can still reach him under that guild after he has left it.
  addScore(player, carryCarRank, points);
  const guild = guildOf(player);
  if (!guild) return;
  pointsOf(guild).points += points;
  earnerState(player).guildId = guild.id;
}

const bands = (type: EscortRank) =>
  VQGuildEscortgoodsRankTbl.getAllCfg()
    .filter((row) => row.type === type)
    .map(({ rank, rank_reward2 }) => ({ rank, reward: rank_reward2 }));

/**
 * Reads pointState directly, because the payout runs when the new week has begun and pointsOf
 * would wipe the very points to be ranked. Guilds without points take no place.
 */
const standings = (server: GameServer): Guild[] =>
  allGuilds(server)
    .filter((guild) => pointState(guild).points > 0)
    .toSorted((a, b) => pointState(b).points - pointState(a).points);

export function escortRanks(server: GameServer): void {
  onRanking(server, carryCarRank);
  onGuildRanking(server, carryCarUnionRank, (guild) => pointsOf(guild).points);
}

/** At the end of an escort week. */
export function payEscortRanks(server: GameServer): void {
  standings(server).forEach((guild, at) => {
    // Places count from 1 while the index counts from 0. Where no band covers the place there is
    // no reward, and the loop below sends nothing.
    const reward = bandOf(bands(EscortRank.Guild), at + 1)?.reward;
    const values = [at + 1, guild.data.name];
    // Also whoever has left it since.
    for (const player of server.players)
      if (reward && scoreIn(player, carryCarRank) > 0 && earnerState(player).guildId === guild.id)
        sendMail(player, Settings.guild_mail!, { values, reward, isPaid: false });
    pointState(guild).points = 0;
  });
  // Must come after the guild mails: they go to players with a score above 0, and this call asks
  // for those scores to be reset.
  settleRanking(server, carryCarRank, {
    ...{ mail: Settings.personal_mail!, bands: bands(EscortRank.Player), resets: true },
  });
}
