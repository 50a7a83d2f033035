/** The rankings of guilds, each of which a feature of the guild enters with its score. */
import { eCmdType, toJson } from "../../client/message/commands";
import type { eRankType } from "../../client/message/enums";
import type { GameServer } from "../GameServer";
import { allGuilds, type Guild, requireGuild } from "../guilds";
import { Refused, refuse } from "../refuse";
import { transientState } from "../state";
import { rankRow } from "./guild/records";

type GuildScore = (guild: Guild) => number;

const MOST_ROWS = 100;

/**
 * A map for each server, filled through `onGuildRanking`. It holds functions and no scores, so a
 * standing is worked out afresh whenever it is asked for.
 */
const scoresOf = transientState((_: GameServer) => new Map<eRankType, GuildScore>());

/** Who has 0 is not listed. */
export function onGuildRanking(server: GameServer, type: eRankType, scoreOf: GuildScore): void {
  // Entering the same type again replaces the earlier score function.
  scoresOf(server).set(type, scoreOf);
}

/** The highest score first. */
export function guildStandings(
  server: GameServer,
  type: eRankType,
): [guild: Guild, score: number][] {
  // The type may come straight from a player's command, so one that no feature has entered is
  // refused.
  const scoreOf = scoresOf(server).get(type) ?? refuse(Refused.BadRequest);
  // Scores are taken once per guild before sorting. The sort is stable, so guilds with equal
  // scores stay in the order of `allGuilds`.
  return allGuilds(server)
    .map((guild): [Guild, number] => [guild, scoreOf(guild)])
    .filter(([, score]) => score > 0)
    .toSorted(([, a], [, b]) => b - a);
}

export function guildRankings(server: GameServer): void {
  server.onCommand(eCmdType.guildRank, (player, [type]) => {
    const own = requireGuild(player);
    const ranked = guildStandings(server, type);
    // The place is sought in the whole standing, not in the rows sent: a guild at index 120 is
    // told 121 though its row is left out. An unlisted guild gives -1, which becomes place 0 with
    // score "0".
    const place = ranked.findIndex(([guild]) => guild === own);
    return {
      numbers: [type, place + 1],
      texts: [
        toJson(ranked.slice(0, MOST_ROWS).map(([guild, score]) => rankRow(guild, score))),
        String(ranked[place]?.[1] ?? 0),
      ],
    };
  });
}
