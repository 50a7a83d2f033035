/** The team chapters: three go up against a boss one after another, two of them as the shadows of others. */
import { eCmdType, type TeamHelpLog, toJson } from "../../client/message/commands";
import {
  eTeamtype,
  FunctionOpenType,
  ServerCounter,
  TeamChapterRewardType,
} from "../../client/message/enums";
import { IDAllocator } from "../../client/src/module/combat/logic";
import {
  makeMonstersInitParamsFromGroup,
  makePlayerInitParams,
} from "../../client/src/module/combat/world";
import {
  currentChapter,
  dueTask,
  mateRecord,
  teamSize,
  whyNoFight,
  whyNoMate,
  whyNoTeam,
  winsADay,
} from "../../client/src/module/VQTeamChapter/rules";
import {
  VQGuildBossSettingTbl,
  VQMonsterTbl,
  VQTeamChapterParaTbl,
  VQTeamChapterTbl,
} from "../../client/src/tbl";
import { dayStart, SECONDS_PER_HOUR } from "../../client/src/utils/calendar";
import type { CommandHandler, GameServer } from "../GameServer";
import { guildOf } from "../guilds";
import type { Player } from "../Player";
import { isReleased } from "../Population";
import { count, grant, hasEarnedFunction, requireFunction } from "../players";
import { Refused, refuse, refuseIf } from "../refuse";
import { listIn, wholeNumber } from "../requests";
import { resetTime } from "../resetTime";
import { playerState } from "../state";
import { broadcast } from "./chat/lines";
import { renewFaces } from "./faces";
import { type ComputedFight, type Lineup, openServerFight } from "./fights";
import { isOnline } from "./friends/presence";
import { friendsOf } from "./friends/ties";
import { sendShare } from "./mails";
import { onTeamMates, showTeam } from "./teamMates";

const { teamInstance } = eTeamtype;
/** The oldest helps are forgotten first. */
const LOGGED = 20;
/** A boss gives in to somebody for the first time. */
const HOME_NOTICE = 7901;
/** From so many residents of about his power he is recommended some. */
const NEAREST = 30;
/** In an hour, one of the townspeople takes one player in so many along. */
const HELPED_ONE_IN = 6;

/**
 * The count of helps isn't reset with the day, because it numbers the log entries and a repeated
 * number would give two entries the same guid. The day belongs to winsToday, and both are kept
 * current by todayOf.
 */
const standingOf = playerState("teamChapter", () => ({
  /** Without the player. */
  team: [] as string[],
  day: 0,
  winsToday: 0,
  helps: 0,
  log: [] as TeamHelpLog[],
}));

/**
 * A missing row refuses the command, so callers can use the values without a check.
 */
const settings = (): VQTeamChapterParaTbl =>
  VQTeamChapterParaTbl.getCfg(1) ?? refuse(Refused.NotOpen);

/**
 * The wins are reset when somebody first looks on a new day, not by a timer. With 2 wins noted for
 * yesterday this returns 0 and today's date. Whoever needs winsToday has to come through here, as
 * standingOf may still hold the old day. The object returned is the stored one and may be changed.
 */
function todayOf(player: Player): ReturnType<typeof standingOf> {
  const own = standingOf(player);
  const day = dayStart(player.server.now, resetTime());
  return own.day === day ? own : Object.assign(own, { day, winsToday: 0 });
}

const isOpen = (player: Player): boolean =>
  hasEarnedFunction(player, FunctionOpenType.TeamRealms, player.server.now) &&
  currentChapter(player.data) !== undefined;

export function teamChapter(server: GameServer): void {
  // The whole log is sent at login, with the faces renewed; later entries follow one at a time
  // from thank.
  server.onEnter((player) => {
    tell(player);
    const { log } = standingOf(player);
    if (log.length > 0) tellHelps(player, true, renewFaces(server, log));
  });

  // Those without a connection get the new day's state when they next come in.
  server.onNewDay((player) => {
    if (player.connection) tell(player);
  });

  onTeamMates(server, teamInstance, {
    candidates: (player) => recommended(player).map(mateOf),
    chosen: (player) => matesOf(player).map(mateOf),
    // Mates join here as shadows, so a request to come in person is refused, as is adding oneself.
    add: (player, username, isInPerson) => {
      const other = server.findPlayer(username) ?? refuse(Refused.NoSuchPlayer);
      if (other === player || isInPerson) refuse(Refused.BadRequest);
      const team = teamOf(player);
      if (team.includes(username)) refuse(Refused.Outdated);
      refuseIf(whyNoMate(team.length));
      // teamOf returns the stored array, so pushing to it changes the team itself. It has also
      // just removed deleted roles, which may have freed a place.
      team.push(username);
    },
    remove(player, username) {
      const own = standingOf(player);
      own.team = own.team.filter((one) => one !== username);
    },
    dismiss: (player) => void (standingOf(player).team = []),
  });

  server.onCommand(eCmdType.teamBossInvite, bossInvite);
  server.onCommand(eCmdType.teamChapterFight, chapterFight);
  server.onCommand(eCmdType.teamChapterReward, chapterReward);

  server.schedule.every("teamChapterHelps", SECONDS_PER_HOUR, () => {
    if (server.settings.idleResidents) return;
    for (const player of server.players) {
      // The chapter test comes first, which is what allows the next line to rely on a current
      // chapter being there.
      if (!isOpen(player) || server.chance.int(1, HELPED_ONE_IN) > 1) continue;
      const chapter = currentChapter(player.data)!;
      thank(player, server.chance.pick(nearest(player)), chapter.id);
    }
  });
}

const bossInvite: CommandHandler<eCmdType.teamBossInvite> = (player, [kind]) => {
  if (kind !== teamInstance) refuse(Refused.NotOpen);
  const team = teamOf(player);
  // Fills up beside the mates already chosen and replaces none of them.
  const free = recommended(player).filter(({ username }) => !team.includes(username));
  // The player himself takes one place. In a team of three with one mate, 3 - 1 - 1 leaves one to
  // find.
  const missing = teamSize() - 1 - team.length;
  // All or nothing: if the gap can't be closed completely, the team stays as it was.
  if (free.length < missing) refuse("这会儿没人有空");
  const strongest = free.sort((a, b) => b.seen.combatPower - a.seen.combatPower);
  team.push(...strongest.slice(0, missing).map(({ username }) => username));
  return { texts: [toJson(matesOf(player).map(mateOf))] };
};

const chapterFight: CommandHandler<eCmdType.teamChapterFight> = (player, [id], [order]) => {
  const { server } = player;
  requireFunction(player, FunctionOpenType.TeamRealms, server.now);
  const chapter = VQTeamChapterTbl.getCfg(id) ?? refuse(Refused.BadRequest);
  refuseIf(whyNoTeam(player.data, id));
  const names = listIn(order).map(String);
  const mates = matesOf(player).map(({ username }) => username);
  // As long as there is room for another mate the team is incomplete, perhaps because a role was
  // deleted. The client is shown the present team before the next line refuses the fight.
  if (!whyNoMate(mates.length)) showTeam(player, teamInstance);
  refuseIf(whyNoFight(mates.length, winsADay() - todayOf(player).winsToday));
  const team = [player.username, ...mates];
  // The names must be the present team in some order. Equal length together with every member
  // being found rules out strangers and duplicates. The order itself is the player's choice and
  // decides who fights first.
  if (names.length !== team.length || !team.every((name) => names.includes(name)))
    refuse(Refused.Outdated);
  const fighters = names.map((name) => server.findPlayer(name) ?? refuse(Refused.NoSuchPlayer));
  const { fight, bossHp } = lineupOf(chapter, fighters);
  openServerFight(player, teamInstance, id, {
    fight,
    // Runs with the fighters as they were lined up at the start, even if the team has changed
    // since.
    settle: (outcome) => {
      const mates = fighters.filter((one) => one !== player);
      // Also a lost fight is closed by a reward, though an empty one.
      const reward = grant(
        player,
        outcome.isWin ? win(player, chapter, mates, outcome.isOfToday) : [],
      );
      // Comes after win, so that the numbers sent include this victory.
      tell(player, harmOf(outcome, fighters));
      return { reward };
    },
  });
  // The boss's strength is known once the fight has been opened, because lineupOf fills it in
  // while the rules run. Asked for earlier it would be 0.
  return { numbers: [bossHp()], texts: [toJson(fighters.map(mateOf))] };
};

const chapterReward: CommandHandler<eCmdType.teamChapterReward> = (player, [kind, id]) => {
  wholeNumber(id, 1);
  const record = player.data.vq_teamChapterData;
  if (kind === TeamChapterRewardType.FirstTime) {
    // A reward needs the chapter among the first victories and not yet among the claimed ones. The
    // claim is noted before the reward is granted.
    if (!record.first.includes(id)) refuse(Refused.ConditionUnmet);
    if (record.firstReward.includes(id)) refuse(Refused.AlreadyClaimed);
    record.firstReward.push(id);
    player.send(grant(player, VQTeamChapterTbl.getCfg(id)?.firstpassreward));
  } else if (kind === TeamChapterRewardType.Normal) {
    if (record.timesReward.includes(id)) refuse(Refused.AlreadyClaimed);
    // Just the task that is due now can be claimed, so the rewards come in the order dueTask gives
    // them.
    const task = dueTask(record);
    if (task?.id !== id) refuse(Refused.ConditionUnmet);
    record.timesReward.push(id);
    player.send(grant(player, task.reward));
  } else refuse(Refused.BadRequest);
  return { numbers: [kind, id] };
};

const mateOf = (player: Player) => ({
  ...mateRecord(player.seen),
  online: Number(isOnline(player)),
  guildName: guildOf(player)?.data.name,
});

/** A deleted role makes room for somebody else. */
function teamOf(player: Player): string[] {
  const own = standingOf(player);
  const isThere = (mate?: Player) => mate !== undefined && !isReleased(mate);
  // The cleaned list is stored and the same array returned, which is why callers may push to it.
  own.team = own.team.filter((username) => isThere(player.server.findPlayer(username)));
  return own.team;
}

const matesOf = (player: Player): Player[] =>
  teamOf(player).flatMap((username) => player.server.findPlayer(username) ?? []);

function nearest(player: Player): Player[] {
  const apart = ({ seen }: Player) => Math.abs(seen.combatPower - player.seen.combatPower);
  // Sorts a copy, so the server's list of residents keeps its order.
  return player.server.residents.toSorted((a, b) => apart(a) - apart(b)).slice(0, NEAREST);
}

/** Friends, the guild and whoever else is there, real players ahead; then townspeople. Others each time. */
function recommended(player: Player): Player[] {
  const { server } = player;
  const { teamrecommendr: most } = settings();
  const known = [...friendsOf(player), ...(guildOf(player)?.members ?? []), ...server.online];
  // Residents pass without the chapter test, players must have it open. The set merges somebody
  // who is friend, guild mate and online at once.
  const able = new Set(known.filter((one) => one !== player && (one.isResident || isOpen(one))));
  // The sort is stable, so after the shuffle players stand ahead of residents and each group stays
  // in random order. With a limit of 5, up to 3 come from here, and townspeople take the rest,
  // more of them if fewer than 3 were found.
  const first = server.chance
    .shuffle([...able])
    .toSorted((a, b) => Number(a.isResident) - Number(b.isResident))
    .slice(0, Math.ceil(most / 2));
  const others = server.chance.shuffle(nearest(player).filter((one) => !first.includes(one)));
  return [...first, ...others].slice(0, most);
}

function lineupOf(chapter: VQTeamChapterTbl, fighters: readonly Player[]) {
  // One allocator serves both sides, so no two units in the fight share an id.
  const ids = new IDAllocator();
  const red = makeMonstersInitParamsFromGroup(ids, chapter.monsterPool[0]);
  const boss = red.find(
    (unit) => "cfgID" in unit && VQMonsterTbl.getCfg(unit.cfgID)?.id === chapter.showmonster[0],
  );
  let hp = 0;
  const fight: Lineup = {
    red,
    blue: fighters.map(({ data }) => makePlayerInitParams(ids, data)),
    rules(combat, team) {
      combat.roundMax = VQGuildBossSettingTbl.getCfg(1)?.guildbossround ?? combat.roundMax;
      // Read for the first fighter alone, before his blows count; the later ones may meet a
      // weakened boss and must not overwrite it. Without a matching unit it stays 0.
      if (team === 0) hp = combat.units.find(({ id }) => id === boss?.uid)?.power?.hp ?? 0;
    },
  };
  return { fight, bossHp: () => hp };
}

/** What each has done to all who stood against him. */
function harmOf(
  { statistics }: ComputedFight,
  fighters: readonly Player[],
): Record<string, number> {
  // The statistics stand in the order of the fighters, and each sums the damage of its whole blue
  // side: 10 and 5 give 15. A fighter without an entry is listed with 0.
  const done = statistics.map(({ blue }) => blue.reduce((sum, { damage }) => sum + damage, 0));
  return Object.fromEntries(fighters.map(({ username }, at) => [username, done[at] ?? 0]));
}

function win(
  player: Player,
  { id, reward, showmonster }: VQTeamChapterTbl,
  mates: readonly Player[],
  isOfToday: boolean,
) {
  const record = player.data.vq_teamChapterData;
  // A fight that doesn't count for today leaves the daily limit alone but still adds to the total
  // of wins.
  if (isOfToday) todayOf(player).winsToday++;
  record.times++;
  count(player, ServerCounter.BossesBeaten);
  if (!record.first.includes(id)) {
    // A new sorted array takes the place of the old one: 3 added to 1, 2, 5 gives 1, 2, 3, 5. The
    // notice goes out just at this first victory over the chapter.
    record.first = [...record.first, id].sort((a, b) => a - b);
    const [boss = 0] = showmonster ?? [];
    broadcast(player.server, HOME_NOTICE, VQMonsterTbl.getCfg(boss)?.name ?? "");
  }
  // Real players learn that their shadows have helped; residents keep no such log.
  for (const mate of mates) if (!mate.isResident) thank(mate, player, id);
  return reward;
}

/** His shadow has helped somebody: the first ones of a day are rewarded. */
function thank(helper: Player, other: Player, chapter: number): void {
  const { server } = helper;
  const { Onlineassistance, OnlineassistanceMail, OnlineassistanceTime } = settings();
  const record = helper.data.vq_teamChapterData;
  const today = dayStart(server.now, resetTime());
  // Compares the day of the last help with today and therefore has to stand before the time is
  // overwritten. A count of 4 from yesterday becomes 1, a count of 2 from today becomes 3.
  record.count = dayStart(record.time, resetTime()) === today ? record.count + 1 : 1;
  record.time = server.now;
  count(helper, ServerCounter.FightsHelped);
  const own = standingOf(helper);
  const entry: TeamHelpLog = {
    guid: `${helper.id}_${++own.helps}`,
    username: other.username,
    nickname: other.data.nickname,
    cfgId: chapter,
    time: server.now,
  };
  own.log.push(entry);
  // The new entry is already in, so with 21 entries one goes from the front, and up to 20 nothing
  // is cut.
  const forgotten = own.log.splice(0, Math.max(0, own.log.length - LOGGED));
  tellHelps(helper, true, [entry]);
  if (forgotten.length > 0)
    tellHelps(
      helper,
      false,
      forgotten.map(({ guid }) => guid),
    );
  // With a limit of 3 the helps numbered 1 to 3 bring a mail. Later ones are still counted and
  // logged.
  if (record.count <= OnlineassistanceTime)
    sendShare(helper, OnlineassistanceMail, Onlineassistance);
}

/**
 * The harm is filled in after a fight and is empty at login and on a new day.
 */
function tell(player: Player, harm: Record<string, number> = {}): void {
  const { winsToday, day } = todayOf(player);
  const { first, times } = player.data.vq_teamChapterData;
  player.push(eCmdType.teamChapterInfo, {
    numbers: [winsToday, day, times],
    texts: [toJson(first), toJson(harm)],
  });
}

/**
 * Additions carry whole entries, removals just their guids. The count and time go along both ways.
 */
function tellHelps(player: Player, isAdded: boolean, entries: TeamHelpLog[] | string[]): void {
  const { count: helps, time } = player.data.vq_teamChapterData;
  player.push(eCmdType.teamLog, {
    numbers: [Number(isAdded), helps, time],
    texts: [toJson(entries)],
  });
}
