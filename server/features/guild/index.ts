/*
 * Puts the guild's parts on the server and turns what happens to members into news, log rows and
 * mails. Hooks answer to entering, joining, leaving and a new face, while commands give the same
 * lists on request. Timers begin the guilds' day and compare who is online with who was at the
 * last look.
 */
import { eCmdType, toJson } from "../../../client/message/commands";
import { eUnionLog, GuildMemberChange } from "../../../client/message/enums";
import { LEVEL_UP_MAIL } from "../../../client/src/module/VQGuild/rules";
import { resetTime } from "../../resetTime";
import type { CommandHandler, GameServer } from "../../GameServer";
import {
  allGuilds,
  type Guild,
  guildOf,
  onMemberEnter,
  onMemberJoin,
  onMemberLeave,
  requireGuild,
} from "../../guilds";
import { refreshTasks } from "../../players";
import type { Player } from "../../Player";
import { playerState, transientState } from "../../state";
import { onNewFace, tellNewFace } from "../faces";
import { isOnline } from "../friends/presence";
import { deliverMails } from "../mails";
import { applications } from "./applications";
import { elsewhere } from "./elsewhere";
import { founding } from "./founding";
import { readLog, tellGuild, tellLooks, tellMember, writeLog } from "./news";
import { offices } from "./offices";
import { ranks } from "./ranks";
import { guildRecord, memberRecord, membershipRecord } from "./records";
import { mates } from "./mates";
import { promotions } from "./promotions";
import { sameName } from "./sameName";
import { signIn } from "./signIn";
import { beginGuildDay, forgetDonations, tellProgress } from "./treasury";

/**
 * A member's coming or going may thus be told up to a minute late.
 */
const PRESENCE_SECONDS = 60;
/**
 * Whoever was online when his guild was last looked at; `lookAround` alone changes it.
 */
const seenOnline = transientState((_: GameServer) => new Set<Player>());

/**
 * Kept with the player and not with his guild.
 */
const giverOf = playerState("guildGiver", () => ({ isAnonymous: false }));

/** Whether his gift bags keep his name to themselves. */
export const isAnonymous = (player: Player): boolean => giverOf(player).isAnonymous;

const memberList = (guild: Guild) =>
  toJson(guild.members.map((member) => memberRecord(member, guild)));

/**
 * The guild: founding and joining it, its members and their rights. It comes ahead of the guild's
 * features, since a client without a guild drops their news.
 */
export function guild(server: GameServer): void {
  onMemberEnter(server, (player, own) => {
    // Goes ahead of the members and the log, which mean nothing to a client that does not yet know
    // its guild.
    player.push(eCmdType.unionUserData, {
      texts: [toJson(membershipRecord(player, own)), toJson(guildRecord(own))],
    });
    player.push(eCmdType.unionMembers, { texts: [memberList(own)] });
    player.push(eCmdType.unionLog, { numbers: [1], texts: [toJson(readLog(own))] });
  });

  applications(server);
  founding(server);
  offices(server);
  signIn(server);
  sameName(server);
  ranks(server);
  mates(server);
  promotions(server);
  elsewhere(server);

  onMemberEnter(server, (player) => {
    player.push(eCmdType.unionAnonymous, { numbers: [Number(isAnonymous(player))] });
  });

  server.onCommand(eCmdType.unionAnonymous, anonymous);

  server.onCommand(eCmdType.unionMembers, (player) => ({
    texts: [memberList(requireGuild(player))],
  }));

  server.onCommand(eCmdType.unionLog, (player) => ({
    numbers: [1],
    texts: [toJson(readLog(requireGuild(player)))],
  }));

  onMemberJoin(server, (player, joined) => {
    // Somebody else may have let him in: his own request is not there to bring his tasks up to date.
    if (!player.isResident) refreshTasks(player);
    // A founder is alone in his guild and gets no row; from the second member on, each joining is
    // written down.
    if (joined.data.usernames.length > 1)
      writeLog(joined, player, eUnionLog.join, player.data.nickname);
    tellMember(joined, player, GuildMemberChange.Joined);
    tellGuild(joined);
    tellNewFace(player);
  });

  onMemberLeave(server, (player, left) => {
    forgetDonations(player);
    // His share of the guild's new levels may still be waiting as mail. It is handed over here, as
    // he goes.
    deliverMails(player, LEVEL_UP_MAIL);
    // The same two texts as on entering, now empty: he has neither membership nor guild.
    player.push(eCmdType.unionUserData, { texts: ["", ""] });
    writeLog(left, player, eUnionLog.leave, player.data.nickname);
    tellMember(left, player, GuildMemberChange.Left);
    tellGuild(left);
    tellNewFace(player);
  });

  onNewFace(server, (player) => {
    const own = guildOf(player);
    if (!own) return;
    tellLooks(own, player);
    tellMember(own, player, GuildMemberChange.Changed);
  });

  // Goes through the guilds and not the players, so the day also begins where nobody is online.
  server.schedule.daily("guildDay", resetTime(), () => allGuilds(server).forEach(beginGuildDay));

  server.onNewDay((player) => {
    // Without a connection there is nobody to tell, and the guild is not even looked up.
    const own = player.connection && guildOf(player);
    if (!own) return;
    tellProgress(own, [player]);
    player.push(eCmdType.unionMembers, { texts: [memberList(own)] });
    player.push(eCmdType.unionResetData, {});
  });

  server.schedule.every("guildPresence", PRESENCE_SECONDS, () => lookAround(server));
}

/**
 * The flag is stored and answered as yes or no, so a 5 comes back as 1.
 */
const anonymous: CommandHandler<eCmdType.unionAnonymous> = (player, [hides]) => {
  requireGuild(player);
  giverOf(player).isAnonymous = Boolean(hides);
  return { numbers: [Number(Boolean(hides))] };
};

// The residents keep hours of their own, so the members' comings are looked up and not heard.
function lookAround(server: GameServer): void {
  const seen = seenOnline(server);
  // The set keeps a guild with three players online from being gone through three times; players
  // without a guild drop out. A guild with nobody online is passed over, and its changes are told
  // at the first look after somebody is back.
  const guilds = new Set(server.online.flatMap((player) => guildOf(player) ?? []));
  for (const each of guilds)
    for (const member of each.members) {
      // Equal means that nothing has changed since the last look, so there is no news.
      if (isOnline(member) === seen.has(member)) continue;
      // `delete` tells which way it went: true, and he was there and has gone; false, and he has
      // just come and is added.
      if (!seen.delete(member)) seen.add(member);
      tellMember(each, member, GuildMemberChange.Online);
    }
}
