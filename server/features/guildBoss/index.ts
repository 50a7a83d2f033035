/*
 * Runs the guild boss's timetable and the commands to fight him, call others and fetch rewards. A
 * fight is computed when it is opened and kept as the hunter's underWay; finish lands its harm on
 * the lair once, whether the player sees it through, starts another, enters or leaves the guild,
 * lets the time run out or meets the closing hour. Residents' visits are not simulated as they
 * happen but caught up from the time stored in the lair. At closing, harm must land before rewards
 * are mailed and ranks are paid.
 */
import { alarm } from "../../alarm";
import { eCmdType, toJson } from "../../../client/message/commands";
import {
  eTeamtype,
  FunctionOpenType,
  GuildBossReward,
  ServerCounter,
} from "../../../client/message/enums";
import {
  secondOfWeek,
  ticketsAt,
  whyNoCall,
  whyTooFew,
} from "../../../client/src/module/VQGuildBoss/rules";
import type { ItemPair } from "../../../client/src/tbl";
import { SECONDS_PER_DAY } from "../../../client/src/utils/calendar";
import type { CommandHandler, GameServer } from "../../GameServer";
import {
  allGuilds,
  type Guild,
  guildOf,
  onMemberEnter,
  onMemberLeave,
  requireGuild,
} from "../../guilds";
import { count, grant, pay, requireFunction } from "../../players";
import type { Player } from "../../Player";
import { Refused, refuse, refuseIf } from "../../refuse";
import { listIn, wholeNumber } from "../../requests";
import { openServerFight } from "../fights";
import { tellGuild } from "../guild/news";
import { addCall, endCalls, followCalls, lastCallOf } from "./calls";
import {
  hoursOf,
  hunterOf,
  lairOf,
  land,
  mailDue,
  requireAwake,
  rowOf,
  settings,
  takeDue,
  tell,
} from "./lair";
import { harmOf, lineupOf } from "./lineup";
import { bossRanks, payRanks } from "./ranks";
import { borrowShadow, mateOf, payMates, requireMates, team } from "./team";

/** Longer than any fight takes to be seen. */
const FIGHT_SECONDS = 900;
/** So often one of a guild's residents goes to see him, and does him such a share of his own power. */
const RESIDENTS = { everySeconds: 900, visits: 4, harm: 0.15 };

const finishLater = alarm("guildBossFight", (server, username: string) => {
  const player = server.findPlayer(username);
  const guild = player && guildOf(player);
  // Compares the stored start with the clock, so that an alarm set for an earlier fight cannot end
  // a newer one. A fight begun at 1000 is due at 1900; if another began at 1300, it is left alone
  // until 2200.
  const since = guild && hunterOf(player, guild).underWay?.since;
  if (guild && since !== undefined && since + FIGHT_SECONDS <= server.now) finish(player, guild);
});

/** The guild boss: on his days the members go to him in teams, and all they do to him adds up. */
export function guildBoss(server: GameServer): void {
  team(server);
  bossRanks(server);

  onMemberEnter(server, (player, guild) => {
    // With his last connection his fight has lost whoever steered it.
    finish(player, guild);
    // Before the tell, so that the player is shown the boss with the residents' latest blows.
    visits(guild);
    tell(guild, [player]);
  });

  onMemberLeave(server, (player, guild) => {
    // The order matters: the last blow may earn him something, mailDue reads his harm to see what
    // is due, and only then may the harm be cleared below.
    finish(player, guild);
    mailDue(player, guild);
    // In his next guild he has yet to earn his share.
    const hunter = hunterOf(player, guild);
    // Must be read before his harm is set to 0, or nobody would be noted as a leaver.
    if (hunter.own.harm > 0) lairOf(guild).leavers.push(player.username);
    hunter.team = [];
    hunter.own.harm = 0;
  });

  for (const [at, begin] of settings().opentime.entries()) {
    const [opens, closes] = [begin, settings().endtime[at]].map(secondOfWeek);
    const weekly = (name: string, second: number, job: () => void) => {
      // Days count from 1: second 180,000 of the week falls on day 3, 7,200 seconds into it.
      const day = Math.floor(second / SECONDS_PER_DAY) + 1;
      // By its day: what the diary holds of a day that is no longer his calls nobody.
      server.schedule.weekly(`${name}On${day}`, day, second % SECONDS_PER_DAY, job);
    };
    weekly("guildBossComes", opens, () => open(server));
    weekly("guildBossLeaves", closes, () => {
      // Calls sendResidents directly, without the check of the hours in visits.
      for (const guild of allGuilds(server)) sendResidents(guild);
      // A loop of its own: one member's last blow can drop goods for all the others, so every
      // fight has to land before the first mail is written.
      for (const guild of allGuilds(server))
        for (const member of guild.members) finish(member, guild);
      for (const guild of allGuilds(server))
        for (const member of guild.members) mailDue(member, guild);
      payRanks(server);
      open(server);
      for (const guild of allGuilds(server)) if (endCalls(guild)) tellGuild(guild);
    });
  }

  server.onCommand(eCmdType.unionBossFight, fight);
  server.onCommand(eCmdType.unionBossReward, reward);
  server.onCommand(eCmdType.unionBossCall, call);

  server.schedule.every("guildBossVisits", RESIDENTS.everySeconds, () => {
    // The set keeps a guild with several members online from being visited once for each. Guilds
    // with nobody online lose nothing, as sendResidents catches up later.
    for (const guild of new Set(server.online.flatMap((player) => guildOf(player) ?? [])))
      if (visits(guild)) tell(guild);
  });
}

/**
 * Telling is enough to bring the new boss: tell reads lairOf, which replaces the old one once a
 * new visit has begun.
 */
const open = (server: GameServer) => allGuilds(server).forEach((guild) => tell(guild));

const fight: CommandHandler<eCmdType.unionBossFight> = (player, _, [order]) => {
  const { server } = player;
  requireFunction(player, FunctionOpenType.Guild, server.now);
  const guild = requireAwake(player);
  const hunter = hunterOf(player, guild);
  const names = listIn(order).map(String);
  const team = [...hunter.team.map(({ username }) => username), player.username];
  refuseIf(whyTooFew(team.length, settings().guildbossteam));
  // The order is the player's to choose, but it must name the whole team: for A, B and C, [C, A,
  // B] passes and [A, A, B] does not.
  if (names.length !== team.length || !team.every((name) => names.includes(name)))
    refuse(Refused.Outdated);
  requireMates(player, guild);
  const fighters = names.map((name) => server.findPlayer(name) ?? refuse(Refused.NoSuchPlayer));
  finish(player, guild);

  // Read only after finish, whose blow may have lowered his life or put a new boss in his place.
  const { boss } = lairOf(guild);
  const { curHp, maxHp } = boss;
  const lineup = lineupOf(guild, fighters);
  // Before the reward: if the payment is refused, nothing has been granted and no fight is under
  // way.
  useTicket(player, guild);
  const helpers = hunter.team.filter(({ isInPerson }) => isInPerson).length;
  const reward = grant(player, raised(rowOf(guild).atkreward, helpers));
  payMates(player, guild);
  count(player, ServerCounter.GuildBossFights);
  const shown = openServerFight(player, eTeamtype.unionBoss, boss.id, {
    fight: lineup,
    // The harm of the real outcome takes the place of the stored one. As finish clears underWay,
    // the alarm then finds nothing to land.
    settle: (outcome) => finish(player, guild, harmOf(outcome)),
  });
  // If he does not see it through, it counts as it was shown.
  hunter.underWay = { guildId: guild.id, harm: harmOf(shown), since: server.now };
  finishLater(server, server.now + FIGHT_SECONDS, player.username);
  tell(guild, [player]);
  if (followCalls(player, guild)) tellGuild(guild);
  return {
    numbers: [curHp, maxHp],
    texts: [toJson(fighters.map((fighter) => mateOf(fighter, guild))), toJson(reward)],
  };
};

const call: CommandHandler<eCmdType.unionBossCall> = (player) => {
  const guild = requireAwake(player);
  const { now } = player.server;
  refuseIf(whyNoCall(lastCallOf(player, guild) ?? 0, now));
  // The call ends with the boss's hours. Should there be none, it ends at this very moment and is
  // never listed as running.
  addCall(player, guild, rowOf(guild).guildlevel, hoursOf(player.server)?.end ?? now);
  tellGuild(guild);
  return {};
};

const reward: CommandHandler<eCmdType.unionBossReward> = (player, [kind]) => {
  wholeNumber(kind, GuildBossReward.Hits, GuildBossReward.Help);
  // Asks for a guild only, not for an awake boss, so rewards can be fetched outside his hours too.
  const guild = requireGuild(player);
  // Marks the goods as taken before they are granted, so that a repeated request finds nothing
  // due.
  const goods = takeDue(player, guild, kind);
  if (goods.length === 0) refuse(Refused.ConditionUnmet);
  player.send(grant(player, goods));
  tell(guild, [player]);
  return { numbers: [kind] };
};

/** His last fight reaches the boss, once. */
function finish(player: Player, guild: Guild, harm?: number): void {
  const hunter = hunterOf(player, guild);
  const fight = hunter.underWay;
  // Cleared before anything else, so a second call lands nothing. The check below covers both no
  // fight at all and one begun in another guild.
  hunter.underWay = undefined;
  if (fight?.guildId !== guild.id) return;
  land(player, guild, harm ?? fight.harm);
  tell(guild);
}

function useTicket(player: Player, guild: Guild): void {
  const { own } = hunterOf(player, guild);
  const { now } = guild.server;
  const { times, resetTimeLeft } = ticketsAt(now, own.unionBoss, settings());
  // Without a ticket he pays the row's cost, and the stored tickets and their clock stay
  // untouched.
  if (times === 0) return player.send(pay(player, rowOf(guild).cost));
  // Keeps the progress towards the next ticket: with a recovery of 3,600 seconds and 1,000 left,
  // the clock is set 2,600 back. When none is recovering, it starts now.
  const since = resetTimeLeft === 0 ? now : now - (settings().ticketrecovery - resetTimeLeft);
  own.unionBoss = [times - 1, since];
}

/** Each helper who comes in person makes it a little more. */
function raised(goods: readonly ItemPair[], helpers: number): ItemPair[] {
  // The setting counts in ten-thousandths for each helper: 500 with two helpers gives 1.1, and 15
  // of an item become 17, rounded up.
  const more = 1 + (settings().assistantrewardup * helpers) / 10_000;
  return goods.map(([item, amount]) => [item, Math.ceil(amount * more)]);
}

function visits(guild: Guild): boolean {
  const { server } = guild;
  const hours = hoursOf(server);
  // The hours found may still lie ahead, hence the look at their beginning. True means that visits
  // were due, so the caller knows to tell the guild.
  return hours !== undefined && hours.begin <= server.now && sendResidents(guild);
}

/** All that the residents have done since somebody last looked, up to the moment in which he leaves. */
function sendResidents(guild: Guild): boolean {
  const { server, members } = guild;
  const lair = lairOf(guild);
  // Residents act only once a first visit has begun, and only in guilds with at least one member
  // who is not a resident.
  const isWatched = lair.openedAt > 0 && members.some(({ isResident }) => !isResident);
  if (server.settings.idleResidents || !isWatched) return false;
  const due = Math.floor((server.now - lair.visitedAt) / RESIDENTS.everySeconds);
  // Moves on by whole visits only, so the rest still counts: from 1000 to 3000 two are due,
  // visitedAt becomes 2800 and 200 seconds carry over.
  lair.visitedAt += due * RESIDENTS.everySeconds;
  for (let left = due; left > 0; left--) {
    // Chosen anew each round, since the round before may have used up somebody's last visit.
    const free = guild.members.filter(
      (member) => member.isResident && hunterOf(member, guild).visits < RESIDENTS.visits,
    );
    if (free.length === 0) return true;
    const resident = server.chance.pick(free);
    // With his last visit of the four he also calls borrowShadow, once per boss visit.
    if (++hunterOf(resident, guild).visits === RESIDENTS.visits) borrowShadow(resident, guild);
    const strength = RESIDENTS.harm * server.chance.between(0.8, 1.2);
    // At a draw of 1.2, a resident with 10,000 combat power does 1,800 harm.
    land(resident, guild, Math.round(resident.data.combatPower * strength));
    if (followCalls(resident, guild)) tellGuild(guild);
  }
  return due > 0;
}
