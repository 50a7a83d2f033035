/** Whom a member takes along: friends of the guild in person, or their shadows. */
import type { TeamMate } from "../../../client/message/commands";
import { eTeamtype, ServerCounter } from "../../../client/message/enums";
import { whyNotAlong, whyTooMany } from "../../../client/src/module/VQGuildBoss/rules";
import { mateRecord } from "../../../client/src/module/VQTeamChapter/rules";
import type { GameServer } from "../../GameServer";
import { type Guild, guildOf, onMemberLeave, requireGuild } from "../../guilds";
import type { Player } from "../../Player";
import { count } from "../../players";
import { Refused, refuse, refuseIf } from "../../refuse";
import { isOnline } from "../friends/presence";
import { sendShare } from "../mails";
import { onTeamMates, showTeam } from "../teamMates";
import { hunterOf, settings, tell } from "./lair";

/**
 * The record is made anew from the member's present state at each call. Shadows left are the daily
 * allowance less those already lent, and never fall below 0.
 */
export function mateOf(member: Player, guild: Guild): TeamMate {
  return {
    ...mateRecord(member.seen),
    online: Number(isOnline(member)),
    shadowsLeft: Math.max(0, settings().imagetime - hunterOf(member, guild).shadows),
  };
}

/**
 * Gives the reason why he can't come, or undefined if he can. Choosing a mate, starting with him
 * and borrowing a shadow all ask here, so they keep to the same rules.
 */
const hindranceOf = (member: Player, guild: Guild, isInPerson: boolean): string | undefined =>
  whyNotAlong(mateOf(member, guild), isInPerson);

/** Since he was chosen a mate may have gone, or lent his last shadow to somebody else. */
export function requireMates(player: Player, guild: Guild): void {
  // Stops at the first mate who is hindered: he is taken out, the player is shown the smaller
  // team, and the refusal ends the call. The team has to change before refuse, as nothing after it
  // runs. Names that findPlayer doesn't know are passed over here.
  const hunter = hunterOf(player, guild);
  for (const mate of hunter.team) {
    const member = guild.server.findPlayer(mate.username);
    const hindrance = member && hindranceOf(member, guild, mate.isInPerson);
    if (!hindrance) continue;
    hunter.team = hunter.team.filter((one) => one !== mate);
    showTeam(player, eTeamtype.unionBoss);
    refuse(hindrance);
  }
}

export function team(server: GameServer): void {
  const others = (player: Player) => {
    const guild = requireGuild(player);
    return guild.members.filter((member) => member !== player);
  };
  // A player without a guild gets an empty list and no refusal, unlike the candidates, who need a
  // guild. Mates that are no longer found drop out of what is shown, but stay in the stored team.
  const chosen = (player: Player): TeamMate[] => {
    const guild = guildOf(player);
    if (!guild) return [];
    return hunterOf(player, guild).team.flatMap(({ username }) => {
      const member = server.findPlayer(username);
      return member ? mateOf(member, guild) : [];
    });
  };
  // Whoever leaves the guild leaves the teams that he was asked into.
  onMemberLeave(server, ({ username }, guild) => {
    for (const player of guild.members) {
      const hunter = hunterOf(player, guild);
      if (!hunter.team.some((mate) => mate.username === username)) continue;
      hunter.team = hunter.team.filter((mate) => mate.username !== username);
      showTeam(player, eTeamtype.unionBoss);
    }
  });
  onTeamMates(server, eTeamtype.unionBoss, {
    candidates: (player) =>
      others(player)
        .map((member) => mateOf(member, requireGuild(player)))
        .sort((a, b) => b.power - a.power),
    chosen,
    add(player, username, isInPerson) {
      const guild = requireGuild(player);
      const member = others(player).find((one) => one.username === username);
      if (!member) refuse(Refused.NoSuchPlayer);
      const hunter = hunterOf(player, guild);
      // The newcomer is counted in before the size is checked, so a full team refuses him. Only
      // his name and the way he comes are stored; strength, presence and shadows are looked up
      // when needed.
      if (hunter.team.some((mate) => mate.username === username)) refuse(Refused.Outdated);
      refuseIf(whyTooMany(hunter.team.length + 1, settings().guildbossteam));
      refuseIf(hindranceOf(member, guild, isInPerson));
      hunter.team.push({ username, isInPerson });
    },
    remove(player, username) {
      const hunter = hunterOf(player, requireGuild(player));
      hunter.team = hunter.team.filter((mate) => mate.username !== username);
    },
    dismiss(player) {
      hunterOf(player, requireGuild(player)).team = [];
    },
  });
}

/** Whoever has only residents for mates helps them, as far as his shadow goes. Players have it to themselves. */
export function borrowShadow(resident: Player, guild: Guild): void {
  // Works only in a guild with exactly one real player, and only while he may still go along as a
  // shadow. The team is paid at once, which also empties it again.
  const players = guild.members.filter((member) => !member.isResident);
  if (players.length !== 1 || hindranceOf(players[0], guild, false)) return;
  hunterOf(resident, guild).team = [{ username: players[0].username, isInPerson: false }];
  payMates(resident, guild);
}

/** Those who were taken along get their share, and the team is free again. */
export function payMates(player: Player, guild: Guild): void {
  const { imagereward, Onlineassistance, OnlineassistanceTime, OnlineassistanceMail } = settings();
  const hunter = hunterOf(player, guild);
  for (const { username, isInPerson } of hunter.team) {
    const member = guild.server.findPlayer(username);
    if (!member) continue;
    const helper = hunterOf(member, guild);
    const { own } = helper;
    // The counters rise before the limit is compared. With an OnlineassistanceTime of 5, the fifth
    // help in person still brings a share and the sixth brings none, though it is counted. Shadows
    // skip this comparison, since their number is limited when they are chosen.
    own.helpCount++;
    own.helpTime = guild.server.now;
    helper[isInPerson ? "assists" : "shadows"]++;
    if (!member.isResident) count(member, ServerCounter.FightsHelped);
    if (!isInPerson || helper.assists <= OnlineassistanceTime)
      sendShare(member, OnlineassistanceMail, isInPerson ? Onlineassistance : imagereward);
    tell(guild, [member]);
  }
  hunter.team = [];
}
