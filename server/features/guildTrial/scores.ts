/** The rankings of the trial, and what is paid and mailed when a round is over. */
import { eRankType, FunctionOpenType } from "../../../client/message/enums";
import { bandOf } from "../../../client/src/module/VQRanking/rules";
import { rewardBands } from "../../../client/src/module/VQRanking/rules/rewardBands";
import {
  fightAt,
  isTrialWeek,
  levelCount,
  phaseOf,
  roundOf,
  vaultDay,
} from "../../../client/src/module/VQQinLing/rules";
import {
  VQMainLevelTbl,
  VQQinLingSettingTbl as Settings,
  VQQinLingTbl,
} from "../../../client/src/tbl";
import { weekday } from "../../../client/src/utils/calendar";
import { lerp } from "../../../engine/core";
import type { GameServer } from "../../GameServer";
import { onMemberLeave } from "../../guilds";
import type { Player } from "../../Player";
import { hasEarnedFunction } from "../../players";
import { zealOf } from "../../residents/zeal";
import { dayEnd, resetTime } from "../../resetTime";
import { type Contest, hasDeeds, leaveDeeds, sumFor } from "../guildDeeds";
import { guildStandings, onGuildRanking } from "../guildRankings";
import { sendMail } from "../mails";
import { onRanking, settleRanking } from "../rankings";
import { mailLeftovers } from "./fights";
import { lastRecordOf, weekOf } from "./record";

const MONDAY = 1;
const DAYS = 7;
const { qinlingTrialRank, qinlingTrialUnionRank } = eRankType;
/** Two who stand together meet a boss of this share of their own strength. */
const TOGETHER = 1.6;
/** Levels that a resident climbs in a day. */
const DAILY_CLIMB = 5;
/** So many fewer in all. */
const LAZIEST = 3;
/** A resident of this power does as much to the examiner in one talk; one of half does a quarter. */
const FULL_HARM = 10_000_000;

export function trialScores(server: GameServer): void {
  onRanking(server, qinlingTrialRank, levelOf);
  onGuildRanking(server, qinlingTrialUnionRank, (guild) => sumFor(guild, vaultOf(server)));
  onMemberLeave(server, (player, guild) => {
    for (const contest of [vaultOf(server), talksOf(server)]) leaveDeeds(player, guild, contest);
  });
  for (const { id, rankId } of VQQinLingTbl.getAllCfg())
    onRanking(server, rankId as eRankType, (player) => {
      if (phaseOf(weekOf(server)) !== id) return 0;
      return player.isResident ? residentHarm(player) : (ownRecord(player)?.accumDamage ?? 0);
    });

  // With the new week a new round may begin, and nothing is left of this one.
  server.schedule.weekly("guildTrialWeek", MONDAY, dayEnd(), () => {
    if (isTrialWeek(weekOf(server))) payRound(server);
  });
}

/** Of the round at hand. */
function ownRecord(player: Player) {
  const record = lastRecordOf(player);
  return record.round === roundOf(weekOf(player.server)) ? record : undefined;
}

const levelOf = (player: Player): number =>
  player.isResident ? residentLevel(player) : (ownRecord(player)?.level ?? 0);

/** What a guild is ranked by. */
const vaultOf = (server: GameServer): Contest => ({
  name: "guildTrialVault",
  run: roundOf(weekOf(server)),
  done: (player) => levelOf(player) + (ownRecord(player)?.assistCount ?? 0),
});

/** Whoever has only talked to the examiner has taken part too. */
const talksOf = (server: GameServer): Contest => ({
  name: "guildTrialTalks",
  run: roundOf(weekOf(server)),
  done: (player) => ownRecord(player)?.accumDamage ?? 0,
});

/** The days of the round on which something could be done, whether it still runs or not. */
const daysSince = (server: GameServer, firstDay: number): number => {
  const week = weekOf(server);
  if (week < 0) return 0;
  const today = isTrialWeek(week) ? weekday(server.now, resetTime()) : DAYS;
  return Math.max(0, today - firstDay + 1);
};

const takesPart = (player: Player): boolean =>
  hasEarnedFunction(player, FunctionOpenType.GuildTrial, player.server.now);

/** In each round others are keen on it. */
const zealIn = (resident: Player): number =>
  zealOf(resident, qinlingTrialRank, roundOf(weekOf(resident.server)));

/** As far as his strength leads him. */
function residentLevel(player: Player): number {
  const { server, seen: data } = player;
  const days = daysSince(server, vaultDay());
  if (days === 0 || !takesPart(player)) return 0;
  const phase = phaseOf(weekOf(server));
  const isTooStrong = (level: number) =>
    (VQMainLevelTbl.getCfg(fightAt(phase, level))?.needFight ?? 0) > data.combatPower * TOGETHER;
  const reached = [...Array(levelCount()).keys()].find(isTooStrong) ?? levelCount();
  return Math.min(reached, days * DAILY_CLIMB - Math.floor(LAZIEST * (1 - zealIn(player))));
}

function residentHarm(player: Player): number {
  const { server, seen: data } = player;
  if (!takesPart(player)) return 0;
  const zeal = zealIn(player);
  const talks = daysSince(server, MONDAY) * (Settings.fight_max ?? 0) - Math.round(1 - zeal);
  return Math.round((data.combatPower ** 2 / FULL_HARM) * lerp(0.8, 1.2, zeal) * talks);
}

function payRound(server: GameServer): void {
  settleRanking(server, qinlingTrialRank, { mail: Settings.mailId1 ?? 0 });
  const bands = rewardBands(qinlingTrialUnionRank);
  const ranked = guildStandings(server, qinlingTrialUnionRank);
  const contests = [vaultOf(server), talksOf(server)];
  for (const player of server.players) {
    // Of the guilds for which he has taken part, the first pays him, also if he has left it.
    const at = ranked.findIndex(([guild]) => contests.some((one) => hasDeeds(player, guild, one)));
    const reward = bandOf(bands, at + 1)?.reward;
    if (reward) {
      const values = [at + 1, ranked[at][0].data.name];
      sendMail(player, Settings.mailId2 ?? 0, { values, reward, isPaid: false });
    }
    const record = ownRecord(player);
    if (record) mailLeftovers(player, record);
  }
}
