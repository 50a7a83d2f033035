/** The guild's monsters: those about at any time, and those of the timed activities. */
import { slgMonsterType, unionSLGState, unionSLGType } from "../../../client/message/enums";
import type { unionSLGEvent } from "../../../client/message/vq/unionWorld";
import { whyNoClerk } from "../../../client/src/module/VQGuildWorld/rules/armies";
import { findGoldPigTbl } from "../../../client/src/module/VQGuildWorld/rules/pigs";
import { GuildActivity } from "../../../client/src/module/VQGuildWorld/rules/activities";
import { spoilsOf } from "../../../client/src/module/VQGuildWorld/rules/spoils";
import { marchCost, monsterOf } from "../../../client/src/module/VQGuildWorld/rules/targets";
import {
  VQGuildWorldActivityTbl,
  VQGuildWorldExploreTbl,
  VQGuildWorldMonsterTbl,
} from "../../../client/src/tbl";
import type { GameServer } from "../../GameServer";
import type { Guild } from "../../guilds";
import type { Player } from "../../Player";
import { refuseIf } from "../../refuse";
import { transientState } from "../../state";
import { hangGift } from "../guildGifts";
import { onTarget, type TargetKind } from "./armies";
import { fightTogether } from "./battles";
import { Spots } from "./cells";
import { addEvent, isRunning, onPopulate, removeEvent, tellEvent } from "./events";
import { report } from "./reports";
import { explorerOf, tellCounts, worldOf } from "./state";

/**
 * Keeps the guild's map stocked with monsters and settles what happens when somebody reaches one.
 * Each time the map is populated, the kinds are topped up to their counts, and the timed
 * activities add theirs. One target kind serves both lone monsters and rally monsters: it finds
 * the monster's row by the guild's level and lets a registered special check or settle in place of
 * the default, `attack`. The health left after a lost fight stays on the event, so the next party
 * goes on from there, and the losers are remembered for a share of the victory.
 */
const { monster, jijie } = unionSLGType;
const { stray, clerk, goldenPig, mowu } = slgMonsterType;

/** How many there are, and how far their levels lie from the guild's. */
const ABOUT = { strays: 14, mist: 3, rallies: 3, levelsBelow: 3, levelsAbove: 1 };
/** A pig is patted for so many rounds. It does not hit back, and no pat is too much for it. */
const PIG = { rounds: 8, attributes: { HP: 1_000_000_000, DEF: 0 } };

const specialOf = transientState((_: GameServer) => new Map<slgMonsterType, SpecialMonster>());

/** A kind of monster that has rules of its own. */
export type SpecialMonster = Pick<TargetKind, "check" | "settle">;

export function onMonster(server: GameServer, type: slgMonsterType, special: SpecialMonster): void {
  specialOf(server).set(type, special);
}

export function monsters(server: GameServer): void {
  // The special goes by the type in the monster's row, not by the type of the event, so a lone
  // monster and a rally monster of the same row type share one.
  const special = (event: unionSLGEvent, guild: Guild) =>
    specialOf(server).get(monsterOf(event, guild.data.level)?.type ?? 0);
  const kind: TargetKind = {
    check: (player, event, guild) => special(event, guild)?.check?.(player, event, guild),
    cost: (event, guild) => marchCost(event, guild.data.level),
    work: () => unionSLGState.fighting,
    settle: (players, event, guild) =>
      (special(event, guild)?.settle ?? attack)(players, event, guild),
  };
  onTarget(server, monster, kind);
  onTarget(server, jijie, kind);
  onMonster(server, clerk, { check: requireClerk, settle: attack });

  onPopulate(server, (guild) => {
    const { level } = guild.data;
    // A guild of level 10 gets rows of levels 7 to 11.
    const near = VQGuildWorldMonsterTbl.getAllCfg().filter(
      (row) => row.level >= level - ABOUT.levelsBelow && row.level <= level + ABOUT.levelsAbove,
    );
    keep(
      guild,
      ABOUT.strays,
      near.filter(({ type }) => type === stray),
    );
    keep(
      guild,
      ABOUT.mist,
      near.filter(({ type }) => type === mowu),
    );
    keepRallies(guild);
    const pigs = VQGuildWorldMonsterTbl.getAllCfg().filter(
      (row) => row.type === goldenPig && row.level <= level,
    );
    // Without any pig row this is -Infinity, the filter below finds nothing, and `keep` returns at
    // once.
    const highest = Math.max(...pigs.map((pig) => pig.level));
    if (isRunning(server, GuildActivity.GoldenPigs))
      keep(
        guild,
        crowdOf(GuildActivity.GoldenPigs),
        pigs.filter((pig) => pig.level === highest),
      );
    if (isRunning(server, GuildActivity.Clerks))
      keep(
        guild,
        crowdOf(GuildActivity.Clerks),
        near.filter(({ type }) => type === clerk),
      );
  });
}

const crowdOf = (activity: GuildActivity): number =>
  VQGuildWorldActivityTbl.getCfg(activity)?.eachrefreshrangemonsternumber ?? 0;

/** So many of a kind of monster. Each goes home after its time. */
function keep(guild: Guild, count: number, rows: VQGuildWorldMonsterTbl[]): void {
  // The first row stands for the kind below, so the rows must not be empty and must all be of one
  // type.
  if (rows.length === 0) return;
  const { chance } = guild.server;
  // Counted by the type in the row and not by `cfgid`, so monsters left from an earlier guild
  // level still take up a place.
  const there = Object.values(worldOf(guild).events).filter(
    ({ type, cfgid }) =>
      type === monster && VQGuildWorldMonsterTbl.getCfg(cfgid)?.type === rows[0].type,
  );
  // With 11 strays there and 14 wanted, 3 are added. Where there are too many, none is taken away.
  for (let i = there.length; i < count; i++) {
    // A `monstertime` of 1000 gives between 600 and 1000 seconds.
    const { id: cfgid, group, monstertime } = chance.pick(rows);
    // They do not all go at once.
    const seconds = Math.round(monstertime * chance.between(0.6, 1));
    addEvent(guild, { type: monster, cfgid, spots: group, seconds });
  }
}

/** The great ones, whom nobody moves alone. */
function keepRallies(guild: Guild): void {
  const { server, data } = guild;
  const there = Object.values(worldOf(guild).events).filter(({ type }) => type === jijie);
  const more = isRunning(server, GuildActivity.Rallies) ? crowdOf(GuildActivity.Rallies) : 0;
  // The level stops at 10: a guild of level 13 still gets the rows of level 10.
  const rows = VQGuildWorldExploreTbl.getAllCfg().filter(
    ({ type, level }) => type === jijie && level === Math.min(data.level, 10),
  );
  for (let i = there.length; i < ABOUT.rallies + more && rows.length > 0; i++) {
    const { id: cfgid } = server.chance.pick(rows);
    // `cfgid` is from the exploration table here, while the time on the map is in the monster row
    // that `monsterOf` finds for it.
    const seconds = monsterOf({ type: jijie, cfgid }, data.level)?.monstertime;
    addEvent(guild, { type: jijie, cfgid, spots: Spots.RallyMonsters, seconds });
  }
}

function requireClerk(player: Player, event: unionSLGEvent, guild: Guild): void {
  if (player.isResident) return;
  const armies = Object.values(worldOf(guild).armies[player.username] ?? {});
  refuseIf(whyNoClerk(event, explorerOf(player).clerks, armies));
}

/**
 * Returns false where there is no row or the fight is lost, and true otherwise, also for a pig,
 * which is never removed here.
 */
function attack(players: Player[], event: unionSLGEvent, guild: Guild): boolean {
  const row = monsterOf(event, guild.data.level);
  if (!row) return false;
  if (row.type === goldenPig) {
    for (const player of players) pat(player, event, row);
    return true;
  }
  const { wounders, events } = worldOf(guild);
  const battle = fightTogether(players, row.monstergroup, { health: event.MonHps });
  const { isWin, fightGuid, damage: damages } = battle;
  const usernames = players.map(({ username }) => username);
  const told = { ...factsOf(event, row), isWin, fightGuid, usernames, damages };
  event.MonHps = battle.health;
  if (!isWin) {
    // A set, so whoever loses to the same monster several times is listed once and helped once.
    wounders[event.guid] = [...new Set([...(wounders[event.guid] ?? []), ...usernames])];
    // It may have left the map by now, and then there is nothing to tell the guild.
    if (events[event.guid]) tellEvent(guild, event);
    for (const player of players) report(player, told);
    return false;
  }
  event.isDie = true;
  // Whoever wounded it earlier but is not among the winners gets the help reward. With A and B as
  // wounders and B and C as winners, only A does.
  for (const username of wounders[event.guid] ?? []) {
    const helper = usernames.includes(username) ? undefined : guild.server.findPlayer(username);
    if (helper) report(helper, { ...told, helpReward: row.help_reward });
  }
  removeEvent(guild, event.guid);
  players.forEach((player, at) => {
    const inRally = players.length > 1;
    const leads = at === 0 ? row.lead_reward : undefined;
    // The first player leads. He, a lone fighter, and a follower whose row has no `join_reward`
    // get the spoils.
    const own = (inRally && at > 0 && row.join_reward) || spoilsOf(event, guild.data.level).goods;
    const held = explorerOf(player);
    const { beaten } = held;
    if (row.type === clerk) {
      held.clerks++;
      tellCounts(player);
    }
    // Paid once per player and row. A row without a first reward is not noted in `beaten`.
    const first = beaten.includes(row.id) ? undefined : row.firstreward;
    if (first) beaten.push(row.id);
    // In a rally the leader gets spoils, lead reward and first reward, a follower his join reward
    // and first reward. Alone, the lead reward falls away.
    const reward = [...own, ...(inRally ? (leads ?? []) : []), ...(first ?? [])];
    report(player, { ...told, reward });
  });
  if (row.redenvelope) hangGift(guild, row.redenvelope, players[0]);
  return true;
}

/** Points by damage; a pig stays where it is. */
function pat(player: Player, event: unionSLGEvent, row: VQGuildWorldMonsterTbl): void {
  // The pig's own attributes come last, so its HP and DEF replace those of the row.
  const battle = fightTogether([player], row.monstergroup, {
    rounds: PIG.rounds,
    attributes: { ...row.specialmonsterattribute, ...PIG.attributes },
  });
  const [damage = 0] = battle.damage;
  const stage = findGoldPigTbl(row.subtype, damage);
  const { fightGuid } = battle;
  const usernames = [player.username];
  const told = {
    ...factsOf(event, row),
    isWin: true,
    fightGuid,
    usernames,
    damages: battle.damage,
  };
  report(player, { ...told, reward: stage?.reward });
}

/**
 * `cfgID` is what the event was made from and `mowuId` the monster's row. They differ for rally
 * monsters, whose `cfgid` belongs to another table.
 */
function factsOf({ guid, point, type, cfgid }: unionSLGEvent, row: VQGuildWorldMonsterTbl) {
  return { eventGuid: guid, point, type, cfgID: cfgid, mowuId: row.id };
}
