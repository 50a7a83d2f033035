/*
 * Holds each guild's division as state bound to the guild: it begins at Silver, and setRank
 * overwrites the value that rankOf reads.
 */
import { eUnionRankingCompetition } from "../../../client/message/enums";
import type { Guild } from "../../guilds";
import { stateOf } from "../../state";

const tierState = stateOf("competitionTier", (_: Guild) => ({
  rank: eUnionRankingCompetition.Silver,
}));

/** The row of `VQGuildGVGRank` in which the guild competes. */
export const rankOf = (guild: Guild): eUnionRankingCompetition => tierState(guild).rank;

export function setRank(guild: Guild, rank: eUnionRankingCompetition): void {
  tierState(guild).rank = rank;
}
