/*
 * Runs a guild's sandworm from its planned hour to the mails that follow. On the way, plan sets
 * two alarms, arrive puts the event into the guild's world, and settle removes it and thanks the
 * hunters. In between, marches and residents add damage through hunt, and tellDamage sends out the
 * new totals. The state behind wormOf and hunterOf starts afresh when the day changes, so the
 * steps here fetch it again instead of holding on to it. Guilds of residents alone are ranked by a
 * calculated damage.
 */
import { alarm } from "../../alarm";
import { eCmdType, toJson } from "../../../client/message/commands";
import {
  eRankType,
  FakeSLGFixedGridCFGIdEm,
  slgMonsterType,
  unionSLGType,
} from "../../../client/message/enums";
import { GuildRight } from "../../../client/src/module/VQGuild/rules/rights";
import { bandOf } from "../../../client/src/module/VQRanking/rules";
import {
  dueTiers,
  multiplied,
  startTimes,
  TierKind,
  whyNoMood,
  whyNoSetting,
  whyNoSoothing,
  wormOfLevel,
} from "../../../client/src/module/VQGuildWorldBoss/rules";
import {
  VQGuildWorldBossRankTbl,
  VQGuildWorldBossSettingTbl,
  VQGuildWorldMVPRewardTbl,
  VQGuildWorldresTbl,
} from "../../../client/src/tbl";
import type { CommandHandler, GameServer } from "../../GameServer";
import {
  allGuilds,
  findGuild,
  type Guild,
  guildOf,
  onMemberEnter,
  onMemberLeave,
  requireGuild,
} from "../../guilds";
import { grant } from "../../players";
import type { Player } from "../../Player";
import { Refused, refuse, refuseIf } from "../../refuse";
import { formOf } from "../../residents/zeal";
import { resetTime } from "../../resetTime";
import { requireRight } from "../guild/news";
import { rankRow } from "../guild/records";
import { hangGift } from "../guildGifts";
import { addEvent, onMonster, onPopulate, pushToGuild, removeEvent } from "../guildWorld";
import { sendMail } from "../mails";
import { onRanking } from "../rankings";
import { drums, tellDrums } from "./drums";
import { hunt, residentHarm, residentsHunt } from "./hunt";
import { harmFor, hourOf, hunterOf, isAwake, rowOf, startOf, wormOf } from "./state";

const MOST_ROWS = 100;
const RESIDENTS_EVERY = 90;
/** Nobody watches the residents' own guilds: so many of their members come, on the whole. */
const AT_HOME = 0.7;

const comeAt = alarm("sandwormComes", (server, id: string) => {
  const guild = findGuild(server, id);
  if (guild) arrive(guild);
});

const leaveAt = alarm("sandwormLeaves", (server, id: string) => {
  const guild = findGuild(server, id);
  if (guild) settle(guild);
});

/** The sandworm: for an hour a day a whole guild soothes it, and everybody is thanked by mail. */
export function sandworm(server: GameServer): void {
  drums(server);

  onMonster(server, slgMonsterType.sandworm, {
    check(player, _event, guild) {
      refuseIf(whyNoSoothing(isAwake(guild), hunterOf(player).own.hitNum));
    },
    settle: (players, event, guild) => {
      hunt(players, event, guild);
      // Comes after hunt, which has by then added the damage and used up an attempt for each of
      // these players.
      tellDamage(guild, players);
      return true;
    },
  });

  onPopulate(server, (guild) => plan(server, guild));

  server.schedule.daily("sandwormRanks", resetTime(), () => {
    for (const guild of allGuilds(server)) {
      // Called for its effect: it starts the guild's new day and turns the hour chosen for
      // tomorrow into today's. This happens before plan reads the hour, and also for guilds that
      // are not planned here.
      wormOf(guild);
      if (hasPlayers(guild)) plan(server, guild);
    }
  });

  // A minute before the day turns all guilds are done, and their damage still counts.
  server.schedule.daily("sandwormRankPay", resetTime() - 60, () => payRanks(server));

  onMemberEnter(server, (player, guild) => {
    plan(server, guild);
    // Residents whose minute has passed go first, so that the damage told below already includes
    // theirs.
    residentsHunt(guild);
    tellHours(guild, [player]);
    tellDrums(guild, player);
    tellDamage(guild, [player], [player]);
  });

  onMemberLeave(server, (player, guild) => {
    // If his last damage was done for another guild, this guild's tiers do not apply to it. What
    // is mailed here is marked as claimed, so the thanks at the end of the hour do not pay it
    // twice.
    if (hunterOf(player).guildId === guild.id) mailOwn(player, guild);
    // The guild ends with its last member, and will not see the end of the hour.
    if (guild.members.length === 0 && !wormOf(guild).isSettled) thank(guild);
  });

  server.onNewDay((player) => {
    // Whoever is offline is passed over; he is told the same when he enters.
    const guild = player.connection && guildOf(player);
    if (!guild) return;
    tellHours(guild, [player]);
    tellDrums(guild, player);
    player.push(eCmdType.unionSandwormDrumLog, { texts: [toJson(wormOf(guild).log)] });
    tellDamage(guild, [player], [player]);
  });

  server.schedule.every("sandwormResidents", RESIDENTS_EVERY, () => {
    // The set keeps a guild with several members online from being handled more than once, and the
    // empty list drops players without a guild.
    for (const guild of new Set(server.online.flatMap((player) => guildOf(player) ?? [])))
      if (residentsHunt(guild)) tellDamage(guild);
  });

  // Damage done for a former guild counts as 0 here, as harmFor goes by the guild he is in now.
  const rankedHarm = (player: Player) => {
    const guild = guildOf(player);
    return guild ? harmFor(player, guild) : 0;
  };
  onRanking(server, eRankType.slgBoss, rankedHarm, {
    among: (player) => guildOf(player)?.members ?? [],
  });

  server.onCommand(eCmdType.unionSandwormBossRank, bossRank);
  server.onCommand(eCmdType.unionSandwormSetTime, setTime);
  server.onCommand(eCmdType.unionSandwormLevel, level);
  server.onCommand(eCmdType.unionSandwormReward, reward);
}

/**
 * May be called as often as one likes: isPlanned lets the alarms be set once a day, and wormOf
 * clears it with the new day. A day without the sandworm, or an hour already over, sets none.
 */
function plan(server: GameServer, guild: Guild): void {
  const worm = wormOf(guild);
  const hour = hourOf(guild);
  if (worm.isPlanned || !hour || hour.endTime <= server.now) return;
  worm.isPlanned = true;
  comeAt(server, hour.startTime, guild.id);
  leaveAt(server, hour.endTime, guild.id);
}

const bossRank: CommandHandler<eCmdType.unionSandwormBossRank> = (player) => {
  const own = requireGuild(player);
  const ranked = rankedGuilds(player.server);
  const rows = ranked.slice(0, MOST_ROWS).map(([guild, damage]) => rankRow(guild, damage));
  // The place is looked up in the whole ranking, not in the rows sent: a guild in place 130 gets
  // 130 though the rows end at 100. Without damage findIndex gives -1, and so the answer is 0.
  return {
    numbers: [ranked.findIndex(([guild]) => guild === own) + 1],
    texts: [toJson(rows)],
  };
};

const setTime: CommandHandler<eCmdType.unionSandwormSetTime> = (player, _, [time]) => {
  const guild = requireRight(player, GuildRight.Works);
  if (!startTimes().includes(time)) refuse(Refused.BadRequest);
  refuseIf(whyNoSetting(player.server.now));
  const worm = wormOf(guild);
  // Today's hour stays as it is, and with it the alarms already set; wormOf takes over the new one
  // when the day changes.
  worm.next = time;
  const { username, data } = player;
  const texts = [startOf(guild), username, data.nickname, time] as [string, string, string, string];
  for (const member of guild.online)
    if (member !== player) member.push(eCmdType.unionSandwormSetTime, { texts });
  return { texts };
};

const level: CommandHandler<eCmdType.unionSandwormLevel> = (player, [level]) => {
  const { server } = player;
  const guild = requireRight(player, GuildRight.Works);
  const worm = wormOf(guild);
  if (!wormOfLevel(level)) refuse(Refused.BadRequest);
  // The check needs the time of the last choice, so chosenAt is overwritten only after it. Unlike
  // the damage, the level outlasts the day.
  refuseIf(whyNoMood(isAwake(guild), worm.damage, worm.chosenAt, server.now));
  Object.assign(worm, { level, chosenAt: server.now });
  const { username, data } = player;
  const texts = [username, data.nickname] as [string, string];
  const answer = { numbers: [level] as [number], texts };
  for (const member of guild.online)
    if (member !== player) member.push(eCmdType.unionSandwormLevel, answer);
  return answer;
};

const reward: CommandHandler<eCmdType.unionSandwormReward> = (player, [stage]) => {
  const guild = requireGuild(player);
  const { own } = hunterOf(player);
  // Asking for a stage also claims the due ones below it. If stages 1 and 2 are due and he asks
  // for 3, he gets both and own.reward becomes 2. The last row must be the highest, so the tiers
  // have to come in ascending order.
  const due = dueTiers(rowOf(guild).id, TierKind.Personal, own.harm, own.reward).filter(
    ({ rewardStage }) => rewardStage <= stage,
  );
  if (due.length === 0)
    refuse(own.reward >= stage ? Refused.AlreadyClaimed : Refused.ConditionUnmet);
  own.reward = due.at(-1)!.rewardStage;
  const inv = grant(
    player,
    due.flatMap(({ reward }) => reward),
  );
  return { texts: [toJson(inv), toJson(own)] };
};

const hasPlayers = ({ members }: Guild): boolean => members.some(({ isResident }) => !isResident);

function arrive(guild: Guild): void {
  const worm = wormOf(guild);
  const [point] = VQGuildWorldresTbl.getCfg(FakeSLGFixedGridCFGIdEm.SandWorm)?.position ?? [];
  const hour = hourOf(guild);
  // A second alarm finds eventGuid set and leaves the standing event alone.
  if (!hour || worm.eventGuid || !point) return;
  // The tables may have moved the hour since the alarm was set.
  if (guild.server.now < hour.startTime) return comeAt(guild.server, hour.startTime, guild.id);
  // An alarm that rings after the hour has ended brings nothing.
  if (!isAwake(guild)) return;
  // The event lasts for what is left of the hour, not for its full length: 20 minutes before the
  // end it gets 1200 seconds.
  const seconds = hour.endTime - guild.server.now;
  const made = { type: unionSLGType.monster, cfgid: rowOf(guild).id, point, seconds };
  worm.eventGuid = addEvent(guild, made)?.guid ?? "";
  tellHours(guild, guild.online);
}

/** It turns over and sleeps on. Whoever is still under way goes home with his attempt. */
function settle(guild: Guild): void {
  const worm = wormOf(guild);
  const hour = hourOf(guild);
  // Settling twice would thank everybody twice, so the flag is checked here and set before any
  // mail goes out.
  if (worm.isSettled || !hour) return;
  // If the hour now ends later than the alarm assumed, the alarm is set again for the new end.
  if (hour.endTime > guild.server.now) return leaveAt(guild.server, hour.endTime, guild.id);
  worm.isSettled = true;
  // The last residents must go before the thanks are reckoned. Five of them in 3600 seconds are
  // due 600 apart, the fifth at 3000, so by the end nobody is left over.
  residentsHunt(guild);
  removeEvent(guild, worm.eventGuid);
  worm.eventGuid = "";
  thank(guild);
  tellDamage(guild, guild.online);
}

/** All who have been there, also whoever has left the guild since. */
function thank(guild: Guild): void {
  // Members are among the server's players too, or may be, so the set keeps anyone from being
  // thanked twice.
  const hunters = [...new Set([...guild.members, ...guild.server.players])]
    .map((member) => ({ member, harm: harmFor(member, guild) }))
    .filter(({ harm }) => harm > 0)
    .sort((a, b) => b.harm - a.harm);
  const [best] = hunters;
  if (!best) return;
  const row = rowOf(guild);
  // The best hunter's damage sets the factor for the guild goods of everybody, not just for his
  // own.
  const factor = VQGuildWorldMVPRewardTbl.getCFGByDamage(best.harm)?.multiplying_power ?? 1;
  const goods = dueTiers(row.id, TierKind.Guild, wormOf(guild).damage).flatMap(
    ({ reward }) => reward,
  );
  const { emailID = 0 } = VQGuildWorldBossSettingTbl.getCfg(1) ?? {};
  for (const { member } of hunters) {
    if (goods.length > 0)
      sendMail(member, emailID, { reward: multiplied(goods, factor), isPaid: false });
    // Personal tiers are mailed apart from the guild's goods and without the factor.
    mailOwn(member, guild);
  }
  // The hunters are sorted by damage, so this is the strongest who is still a member. If none of
  // them is, no gift is hung.
  const giver = hunters.find(({ member }) => guildOf(member) === guild)?.member;
  if (row.redenvelope && giver) hangGift(guild, row.redenvelope, giver);
}

/** What he has earned and not fetched. */
function mailOwn(player: Player, guild: Guild): void {
  if (player.isResident) return;
  const { own } = hunterOf(player);
  const due = dueTiers(rowOf(guild).id, TierKind.Personal, own.harm, own.reward);
  if (due.length === 0) return;
  // Marked before the mail is sent, so that a later call or a claim by command does not find the
  // same tiers due.
  own.reward = due.at(-1)!.rewardStage;
  const { person_mail = 0, participationFrequency = 0 } =
    VQGuildWorldBossSettingTbl.getCfg(1) ?? {};
  // The attempts he has used: hitNum starts at participationFrequency and falls by one with each
  // march, so with 3 allowed and 1 left this is 2.
  const values = [participationFrequency - own.hitNum];
  sendMail(player, person_mail, {
    values,
    reward: due.flatMap(({ reward }) => reward),
    isPaid: false,
  });
}

function rankedGuilds(server: GameServer): [Guild, number][] {
  return allGuilds(server)
    .map((guild): [Guild, number] => [guild, damageOf(guild)])
    .filter(([, damage]) => damage > 0)
    .sort(([, a], [, b]) => b - a);
}

/** What the residents' guilds have done follows from their power and the hour. */
function damageOf(guild: Guild): number {
  // Where there are players, the damage really added up counts; the calculation below is for
  // guilds without any.
  if (hasPlayers(guild)) return wormOf(guild).damage;
  const hour = hourOf(guild);
  if (!hour) return 0;
  // The share of the hour that has passed, below 0 before it and above 1 after it, which is why it
  // is clamped below. Halfway through, a whole of 1,000,000 gives 1,000,000 * 0.7 * 0.5 = 350,000.
  const passed = (guild.server.now - hour.startTime) / (hour.endTime - hour.startTime);
  const { slgBoss } = eRankType;
  const whole = guild.members.reduce(
    (sum, member) => sum + residentHarm(member) * formOf(member, slgBoss, hour.startTime),
    0,
  );
  return Math.round(whole * AT_HOME * Math.min(Math.max(passed, 0), 1));
}

function payRanks(server: GameServer): void {
  const bands = VQGuildWorldBossRankTbl.getAllCfg().map(({ rank, rank_reward: reward }) => ({
    ...{ rank, reward },
  }));
  const { rank_mail = 0 } = VQGuildWorldBossSettingTbl.getCfg(1) ?? {};
  rankedGuilds(server).forEach(([guild], at) => {
    // Places count from 1 while the index counts from 0. A place outside every band has no reward,
    // and nobody gets a mail for it.
    const reward = bandOf(bands, at + 1)?.reward;
    const values = [at + 1, guild.data.name];
    // Also whoever has left it since.
    for (const player of server.players)
      if (reward && hunterOf(player).guildId === guild.id)
        sendMail(player, rank_mail, { values, reward, isPaid: false });
  });
}

function tellHours(guild: Guild, members: readonly Player[]): void {
  // Today's start and the one chosen for tomorrow travel together, as they can differ.
  const { next, level } = wormOf(guild);
  for (const member of members) {
    member.push(eCmdType.unionSandwormLevel, { numbers: [level], texts: ["", ""] });
    member.push(eCmdType.unionSandwormSetTime, { texts: [startOf(guild), "", "", next] });
  }
}

/** The guild's damage to all, and to each hunter his own. */
export function tellDamage(
  guild: Guild,
  hunters: readonly Player[] = [],
  members: readonly Player[] = guild.online,
): void {
  const texts = [String(wormOf(guild).damage)] as [string];
  // The lists are compared by identity: another list with the very same members takes the second
  // branch and is told one by one.
  if (members === guild.online) pushToGuild(guild, eCmdType.unionSandwormInfo, { texts });
  else for (const member of members) member.push(eCmdType.unionSandwormInfo, { texts });
  for (const hunter of hunters)
    hunter.push(eCmdType.unionSandwormUserInfo, { texts: [toJson(hunterOf(hunter).own)] });
}
