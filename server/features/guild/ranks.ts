/** The members of a guild among themselves. */
import { eCmdType, type MemberRankRow, toJson } from "../../../client/message/commands";
import { GuildMemberRank } from "../../../client/message/enums";
import { userBaseInfo } from "../../../client/message/vq/userInfo";
import type { GameServer } from "../../GameServer";
import { requireGuild } from "../../guilds";
import type { Player } from "../../Player";
import { Refused, refuse } from "../../refuse";
import { circleOf, shared } from "../friends/ties";
import { donationsOf } from "./treasury";

/** So many friends a resident has whom nobody has ever met. */
const UNSEEN_FRIENDS = 12;

/**
 * The type asks for an entry for every kind, so a new kind doesn't compile until it has its score
 * here.
 */
const scores: Record<GuildMemberRank, (member: Player) => number> = {
  [GuildMemberRank.DonatedToday]: (member) => donationsOf(member).today,
  [GuildMemberRank.DonatedThisWeek]: (member) => donationsOf(member).week,
  // The addition comes from the id, so it stays the same at each request and lies between 0 and
  // 11: id 30 gives 6.
  [GuildMemberRank.Popularity]: (member) =>
    circleOf(member).ties.size + (member.isResident ? member.id % UNSEEN_FRIENDS : 0),
  [GuildMemberRank.Power]: ({ seen }) => seen.combatPower,
};

export function ranks(server: GameServer): void {
  server.onCommand(eCmdType.unionDonateRank, (player, [kind]) => {
    // The kind comes from the client; one without a score, or none at all, is refused before it is
    // looked up.
    if (!Object.hasOwn(scores, kind)) refuse(Refused.BadRequest);
    const scoreOf = scores[kind];
    // Whoever has a score of 0 is left out. The filter also makes a new array, so sorting it
    // leaves the guild's own order alone.
    const ranked = requireGuild(player)
      .members.filter((member) => scoreOf(member) > 0)
      .sort((a, b) => scoreOf(b) - scoreOf(a));
    const rows = ranked.map((member): MemberRankRow =>
      Object.assign(shared(new userBaseInfo(), member.seen), { score: scoreOf(member) }),
    );
    // The player's own place counts from 1. If he isn't listed, `indexOf` gives -1 and his place
    // becomes 0.
    return {
      numbers: [kind, ranked.indexOf(player) + 1, scoreOf(player)],
      texts: [toJson(rows)],
    };
  });
}
