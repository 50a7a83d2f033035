/** How a guild and its members look on the wire. */
import { eUnionLog } from "../../../client/message/enums";
import {
  cUnionData,
  cUnionDataList,
  cUnionMember,
  cUnionRankData,
  unionLog,
  type unionDataSim,
  unionUserDataBase,
} from "../../../client/message/vq/unionData";
import { bearsName } from "../../../client/src/module/VQGuild/rules";
import { type Guild, membership, mutedUntil } from "../../guilds";
import type { Player } from "../../Player";
import { isOnline, lastSeen } from "../friends/presence";
import { shared } from "../friends/ties";
import { guildEvents } from "../guildBoss/calls";
import { rankOf } from "../guildCompetition/tier";
import { countLootable } from "../ruins/lootable";
import { donationsOf, stockOf } from "./stock";

/**
 * Requires a player who has a membership, since its result is taken apart at once. fId comes from
 * the guild passed in, so the caller must pass the player's own guild.
 */
export function membershipRecord(player: Player, guild: Guild): unionUserDataBase {
  const { position, joinedAt } = membership(player);
  return Object.assign(new unionUserDataBase(), {
    username: player.username,
    fId: guild.id,
    position,
    joinTime: joinedAt,
    shutUpTime: mutedUntil(player),
  });
}

/**
 * Later sources win: what shared copies comes first, then the membership, then the fields below.
 * Without a guild Object.assign skips the undefined source, and position, joinTime, fId and
 * shutUpTime stay as cUnionMember sets them up.
 */
export function memberRecord(member: Player, guild?: Guild): cUnionMember {
  const { seen: data } = member;
  const { today, week } = donationsOf(member);
  return Object.assign(shared(new cUnionMember(), data), guild && membershipRecord(member, guild), {
    username: member.username,
    combat: data.combatPower,
    online: Number(isOnline(member)),
    offTime: lastSeen(member),
    donateToday: today,
    donateWeek: week,
    dogLikes: data.vq_partner.nuveNum,
    isDogHome: data.vq_partner.isOpenInteract,
  });
}

/**
 * Summed anew at each call from what others see of the members; a guild without members has 0.
 */
export const powerOf = ({ members }: Guild): number =>
  members.reduce((sum, { seen }) => sum + seen.combatPower, 0);

/**
 * The reward for a shared name and its buff go by this same count, so what the record shows is
 * what sameName.ts decides on.
 */
export const bearersOf = ({ data, members }: Guild): number =>
  members.filter((member) => bearsName(member.seen.nickname, data.namePrefix)).length;

/**
 * Fills the record it is given and hands back that same object. The type parameter keeps its
 * class, so guildRecord and guildRow can add their own fields on top.
 */
function fillSummary<T extends unionDataSim>(record: T, guild: Guild): T {
  const { data } = guild;
  return Object.assign(record, {
    cT: data.foundedAt,
    fId: guild.id,
    fName: data.name,
    fFlagStr: String(data.logo),
    fLv: data.level,
    combatLimit: data.combatLimit,
    needReview: data.needReview,
    fNickname: data.namePrefix,
    nicknameCount: bearersOf(guild),
    rankingCompetition: rankOf(guild),
  });
}

/** In full, without its members: those travel as `unionMembers`. */
export function guildRecord(guild: Guild): cUnionData {
  const { data, server } = guild;
  const { exp, dayExp, dayExpTime, fund, giftChips } = stockOf(guild);
  // The leader is stored by user name, and his nickname is looked up at each call; if the server
  // finds no such player, it is sent as an empty text.
  return Object.assign(fillSummary(new cUnionData(), guild), {
    declaration: data.declaration,
    notice: data.notice,
    GDFUND: fund,
    GDEXP: exp,
    dayEXP: dayExp,
    dayEXPTime: dayExpTime,
    giftchip: giftChips,
    count: data.usernames.length,
    power: powerOf(guild),
    bName: data.leader,
    bNickname: server.findPlayer(data.leader)?.seen.nickname ?? "",
    impeacher: data.impeacher,
    impeachTime: data.impeachedAt,
    event: guildEvents(guild),
  });
}

/**
 * canStealCount depends on who looks, so a row built for one viewer must not be sent to another.
 */
export function guildRow(guild: Guild, viewer: Player): cUnionDataList {
  return Object.assign(fillSummary(new cUnionDataList(), guild), {
    count: guild.data.usernames.length,
    batch: guild.server.newestRealm,
    canStealCount: countLootable(guild, viewer),
  });
}

/**
 * Does not go through fillSummary: a change to how name, logo or level are sent has to be made
 * here as well. The score is the caller's and is passed on unchanged.
 */
export function rankRow(guild: Guild, score: number): cUnionRankData {
  const { id: fId, data } = guild;
  return Object.assign(new cUnionRankData(), {
    fId,
    fName: data.name,
    fFlagStr: String(data.logo),
    fLv: data.level,
    count: data.usernames.length,
    batch: guild.server.newestRealm,
    power: powerOf(guild),
    score,
  });
}

/**
 * The words become one text, numbers included: ["Red Fox", 3] gives two words for the client,
 * because the blank inside the name becomes a no-break space and only the one before the 3 parts
 * them.
 */
export function logLine(
  author: Player,
  guid: string,
  type: eUnionLog,
  words: readonly (string | number)[],
): unionLog {
  const { headIcon, headUrl, cLv, curTitle } = author.seen;
  return Object.assign(new unionLog(), {
    GUID: guid,
    time: author.server.now,
    type,
    // The client parts the words at blanks, which a name may hold.
    str: words.map((word) => String(word).replaceAll(" ", "\u00A0")).join(" "),
    headIcon,
    headUrl,
    cLv,
    tilte: curTitle,
  });
}
