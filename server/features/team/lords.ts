/** The lord in the middle of the map: who he is this week, and who has done him the most harm. */
import { eCmdType, type TeamRankRow, toJson } from "../../../client/message/commands";
import { eTeambattleType, FunctionOpenType } from "../../../client/message/enums";
import type { MonsterInitParams } from "../../../client/message/fight/actorParams";
import { SEATS } from "../../../client/message/vq/teamData";
import { userBaseInfo } from "../../../client/message/vq/userInfo";
import { IDAllocator } from "../../../client/src/module/combat/logic";
import { makeMonstersInitParamsFromGroup } from "../../../client/src/module/combat/world";
import { WHOLE } from "../../../client/src/module/VQProp/attributes";
import { prizesOf } from "../../../client/src/module/VQTeamFight/rules";
import { bossOfDay, RANKED, roundOpening } from "../../../client/src/module/VQTeamMapBoss/rules";
import { VQMapBossTbl, VQRoleGradeTbl } from "../../../client/src/tbl";
import { dayNumber, daysBetween, SECONDS_PER_HOUR } from "../../../client/src/utils/calendar";
import type { GameServer } from "../../GameServer";
import { residentsFor } from "../../players";
import { Refused } from "../../refuse";
import { explorationsTo } from "../../residents/life";
import { resetTime } from "../../resetTime";
import { stateOf } from "../../state";
import { computeFight } from "../fights";
import { firstColumn, unitsOf } from "../teamChallenge/fighters";
import { drawn, rounds, wavesOf } from "./dungeons";
import { faceIn } from "./faces";
import { onTeamKind } from "./kinds";
import { goalsSought } from "./matching";
import { allRooms, type Goal, matesIn, type Room, tellRoom } from "./rooms";
import { onRunOver } from "./runs";

/** Of a player who comes daily. */
const EXPLORATIONS_A_DAY = 90;
/**
 * Added in full by lordUnits, so a lord who returns is measured against the players at the end of
 * his week, not at its start.
 */
const DAYS_A_LORD = 7;

interface Attack {
  usernames: string[];
  /** With what went beyond his last breath: all who talk him round would stand there with one number. */
  harm: number;
  time: number;
}

/**
 * The id in lord tells whose list this is, 0 while there is none; best is kept by note, one entry
 * for each team, most harm first, at most RANKED long.
 */
const attacksOf = stateOf("lordAttacks", (_: GameServer) => ({ lord: 0, best: [] as Attack[] }));

type Clock = Pick<GameServer, "openedAt" | "now">;

const roundOf = ({ openedAt, now }: Clock) => roundOpening(openedAt, now, resetTime());

export const currentLord = (server: Clock): VQMapBossTbl | undefined =>
  bossOfDay(dayNumber(roundOf(server), server.now, resetTime()));

/**
 * The lord of the week. The first time each is as his sheet has him; when they come again, they
 * have grown with the players.
 */
export function lordUnits(server: Clock, ids: IDAllocator): MonsterInitParams[] | undefined {
  const lord = currentLord(server);
  // Only the first group of his waves is taken. Without a lord, or without waves for his room,
  // there are no units, and the hourly attack is left out.
  const group = lord && wavesOf(lord.monster_room_id)?.monster_group[0];
  if (!group) return undefined;
  const units = makeMonstersInitParamsFromGroup(ids, group);
  const daysBefore = daysBetween(server.openedAt, roundOf(server), resetTime());
  if (daysBefore === 0) return units;
  // Days from the opening to the end of his week, times the daily explorations. With daysBefore 28
  // and unlock_day 8 that is 90 * (28 + 8 - 1 + 7) = 3780, and the number of grades within reach
  // of 3780 explorations becomes the level of his units.
  const explorations = EXPLORATIONS_A_DAY * (daysBefore + lord.unlock_day - 1 + DAYS_A_LORD);
  const grades = VQRoleGradeTbl.getAllCfg().filter(({ id }) => explorationsTo(id) <= explorations);
  return units.map((unit) => ({ ...unit, level: grades.length, attrAdj: WHOLE }));
}

export function lords(server: GameServer): void {
  /** Each team counts with its best attack; a new lord starts a new list. */
  const note = (attack: Attack) => {
    const attacks = attacksOf(server);
    const lord = currentLord(server)?.id ?? 0;
    // Written into the same state object, not a new one. The old list goes only when the first
    // attack on the new lord is noted, so whoever reads it before must compare lord himself.
    if (attacks.lord !== lord) Object.assign(attacks, { lord, best: [] });
    // Sorted, so that the order of the names does not matter: "b, a" and "a, b" are the same team.
    const key = attack.usernames.toSorted().join();
    const known = attacks.best.find(({ usernames }) => usernames.toSorted().join() === key);
    if (known && known.harm >= attack.harm) return;
    // The team's older entry makes way for the better one. The sort is stable, so of two teams
    // with equal harm the one already listed stays ahead.
    attacks.best = [...attacks.best.filter((one) => one !== known), attack]
      .sort((a, b) => b.harm - a.harm)
      .slice(0, RANKED);
  };

  onTeamKind(server, eTeambattleType.elementLord, {
    // For this kind mainland holds the lord's id. An earlier lord's id still has waves, so it is
    // this check that turns it away.
    hindrance: (_, { mainland }) =>
      currentLord(server)?.id === mainland ? undefined : Refused.NotOpen,
    waves: ({ mainland }) => wavesOf(VQMapBossTbl.getCfg(mainland)?.monster_room_id),
    enemies: (_, ids) => lordUnits(server, ids),
    rounds,
    tickets: () => 0,
    card: (player, settled) => drawn(player, prizesOf(settled, true)),
    onRunEnd: (_, room, { harm }) => {
      const usernames = matesIn(server, room).map(({ username }) => username);
      // A run begun under the last lord and ended under this one is not counted: room.mainland
      // still names the old one, because followLord leaves a running room alone until its run is
      // over.
      if (room.mainland === currentLord(server)?.id) note({ usernames, harm, time: server.now });
    },
  });

  // Changes the goal in place and tells whether it did, so a room already turned is not announced
  // again.
  const turnToLord = (goal: Goal): boolean => {
    const lord = currentLord(server);
    if (goal.type !== eTeambattleType.elementLord || !lord || goal.mainland === lord.id)
      return false;
    goal.mainland = lord.id;
    return true;
  };
  /** A room that stands when the next one comes, or comes back to him, has him before it. */
  const followLord = (room: Room) => {
    if (!room.run && turnToLord(room)) tellRoom(server, room);
  };
  server.schedule.daily("nextLord", resetTime(), () => {
    // goalsSought hands out the queue's own goal objects, so turning them here turns the seekers
    // and matches themselves.
    goalsSought(server).forEach(turnToLord);
    allRooms(server).forEach(followLord);
  });
  onRunOver(server, followLord);

  // The client counts the days of the round from here.
  server.onCommand(eCmdType.teamElementLordInfo, () => ({ numbers: [0, roundOf(server)] }));

  server.onCommand(eCmdType.teamElementLordRank, (player) => {
    const { lord, best } = attacksOf(server);
    const ranked = lord === currentLord(server)?.id ? best : [];
    const rows = ranked.map(({ usernames, harm, time }): TeamRankRow => ({
      members: usernames.map((username) => faceIn(server, username, new userBaseInfo())),
      score: harm,
      time,
    }));
    // A player in no ranked team gets -1 from findIndex and so place 0. Otherwise places start at
    // 1, and the best of his teams counts.
    const place = ranked.findIndex(({ usernames }) => usernames.includes(player.username)) + 1;
    return { numbers: [place], texts: [toJson(rows)] };
  });

  /** The townspeople try as well, three at a time. */
  server.schedule.every("lordAttacks", SECONDS_PER_HOUR, () => {
    // One allocator numbers both sides, so that the lord and his attackers do not share ids.
    const ids = new IDAllocator();
    const red = lordUnits(server, ids);
    if (server.settings.idleResidents || !red) return;
    const able = residentsFor(server, FunctionOpenType.TeamRealms);
    const team = server.chance.shuffle(able).slice(0, SEATS);
    const groups = team.map(({ username, data }) => ({ username, column: firstColumn(data) }));
    const { statistics } = computeFight(
      {
        red,
        blue: [unitsOf(server, ids, groups)],
        rules: (combat) => void Object.assign(combat, { roundMax: rounds() }),
      },
      server.chance.int(0, 2 ** 31 - 1),
    );
    // Only the last entry of the statistics is summed: 300, 200 and 100 make a harm of 600.
    // Without an entry the harm is 0.
    const dealt = statistics.at(-1)?.blue.map(({ unclampDamage }) => unclampDamage) ?? [];
    const harm = dealt.reduce((sum, damage) => sum + damage, 0);
    note({ usernames: groups.map(({ username }) => username), harm, time: server.now });
  });
}
