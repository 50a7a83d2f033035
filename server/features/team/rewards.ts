/** Tickets, tokens, first-time rewards, and the dungeons' records of the whole town. */
import { eCmdType, type TeamRankRow, toJson } from "../../../client/message/commands";
import { eTeambattleType } from "../../../client/message/enums";
import { SEATS } from "../../../client/message/vq/teamData";
import { userBaseInfo } from "../../../client/message/vq/userInfo";
import { COMPASS, SIDE_LINE } from "../../../client/src/module/VQTeam/rules";
import { VQTeamTreasureSetTbl, VQTeamTreasureTbl } from "../../../client/src/tbl";
import { dayStart, SECONDS_PER_DAY, SECONDS_PER_HOUR } from "../../../client/src/utils/calendar";
import type { CommandHandler, GameServer } from "../../GameServer";
import type { Answer } from "../../Player";
import { grant, pay, type Rewards } from "../../players";
import { Refused, refuse } from "../../refuse";
import { wholeNumber } from "../../requests";
import { resetTime } from "../../resetTime";
import { hindranceOf, worldDay } from "./dungeons";
import { faceIn } from "./faces";
import { matesIn, requireIdle, requireRoom } from "./rooms";
import { gradeIn, isLucky, sendTokens, setGrade, standingOf } from "./standing";
import { clearsOf, noteClear } from "./townClears";

/**
 * Serves what a player buys, claims or looks up around the dungeons, and plays out hour by hour
 * which residents' teams clear them. The handlers mostly work on the player's standing, which
 * holds his tickets, tokens, unlocked dungeons and grades; they check first, and change or grant
 * only when no check has refused. The town's clears are the second shared state: `countHours` adds
 * to them for each full hour gone by, and the ranking and the town rewards read them.
 */
const { lingjing } = eTeambattleType;
/** So many teams of residents reach the top of an easy dungeon on a day. */
const TEAMS_A_DAY = 12;
const HOURS = 24;
/** The sooner after the world's opening, the higher the record. */
const RECORD_TIME = 10_000 * SECONDS_PER_DAY;

export function rewards(server: GameServer): void {
  server.onCommand(eCmdType.teamTicketBuy, teamTicketBuy);
  server.onCommand(eCmdType.teamDoubleGet, teamDoubleGet);
  server.onCommand(eCmdType.teamDouble, teamDouble);

  server.onCommand(eCmdType.teamLuckyStar, (player) => ({
    numbers: [Number(isLucky(player)), today(server)],
  }));

  server.onCommand(eCmdType.teamUnlockLingjing, teamUnlockLingjing);
  server.onCommand(eCmdType.teamFirstReward, teamFirstReward);

  server.onCommand(eCmdType.teamlinjingRankNum, () => ({
    texts: [
      toJson(
        Object.fromEntries([...clearsOf(server).rows].map(([row, { count }]) => [row, count])),
      ),
    ],
  }));

  server.onCommand(eCmdType.teamlinjingRank, teamlinjingRank);
  server.onCommand(eCmdType.teamlinjingRankGet, teamlinjingRankGet);
  server.onCommand(eCmdType.teamTrackingPoint, teamTrackingPoint);

  // Catches up on each full hour since `countedAt` and leaves the remainder for later. With
  // `countedAt` at 0 and now at 9,000, the hours from 0 and from 3,600 are played and the mark
  // stops at 7,200. Both schedules below move the same mark, so no hour is played twice.
  const countHours = () => {
    const clears = clearsOf(server);
    for (; clears.countedAt + SECONDS_PER_HOUR <= server.now; clears.countedAt += SECONDS_PER_HOUR)
      clearForTheTown(server, clears.countedAt);
  };
  server.schedule.every("teamTownClears", SECONDS_PER_HOUR, countHours);
  // Also of the days on which no player has looked in.
  server.schedule.daily("teamTownDay", resetTime(), countHours);
}

const today = (server: GameServer) => dayStart(server.now, resetTime());

const teamTicketBuy: CommandHandler<eCmdType.teamTicketBuy> = (player, [count]) => {
  const own = standingOf(player);
  const prices = VQTeamTreasureSetTbl.buy_ticket ?? [];
  // Each further ticket has its own price, found by how many were bought before. With five prices,
  // three tickets bought and three more wanted, the slice holds only two, and the whole purchase
  // is refused before anything is paid.
  const bought = prices.slice(own.ticketsBought, own.ticketsBought + wholeNumber(count, 1));
  if (bought.length < count) refuse(Refused.PurchaseLimit);
  const inv = pay(player, bought);
  own.ticketsBought += count;
  own.tickets += count;
  own.boughtAt = own.ticketsTime = player.server.now;
  return {
    numbers: [own.ticketsBought, own.boughtAt, own.tickets, own.ticketsTime],
    texts: [toJson(inv)],
  };
};

/**
 * A claim made at or after the start of the current day blocks the next one until the day changes.
 * The reply itself is empty: the new number reaches the client through `sendTokens`.
 */
const teamDoubleGet: CommandHandler<eCmdType.teamDoubleGet> = (player) => {
  const { server } = player;
  const own = standingOf(player);
  if (own.tokens >= (VQTeamTreasureSetTbl.double_max ?? 0)) refuse("罗盘带满了，用掉一个再来");
  if (own.tokenClaimedAt >= today(server)) refuse(Refused.AlreadyClaimed);
  own.tokens++;
  own.tokenClaimedAt = server.now;
  sendTokens(player);
};

/**
 * Lays one token down for the room's next run. All refusals that concern the room come before the
 * payment, so a second user or a run under way costs nobody anything. Without a token in his
 * standing, the player pays one `COMPASS` instead.
 */
const teamDouble: CommandHandler<eCmdType.teamDouble> = (player, _, [GUID = ""]) => {
  const room = requireRoom(player, GUID);
  if (room.doubleUser) refuse("这一趟已经有人用过罗盘了");
  requireIdle(room);
  const own = standingOf(player);
  if (own.tokens === 0) player.send(pay(player, [[COMPASS, 1]]));
  else {
    own.tokens--;
    sendTokens(player);
  }
  // From here the token belongs to the room: `beginRun` moves it into the run, while `dropMember`
  // and `closeRoom` give it back through `returnToken`.
  room.doubleUser = player.username;
  const answer: Answer<eCmdType.teamDouble> = { texts: [GUID, player.username] };
  for (const mate of matesIn(player.server, room))
    if (mate !== player) mate.push(eCmdType.teamDouble, answer);
  return answer;
};

const teamUnlockLingjing: CommandHandler<eCmdType.teamUnlockLingjing> = (player, [id]) => {
  const row = VQTeamTreasureTbl.getCfgById(id) ?? refuse(Refused.BadRequest);
  const hindrance = hindranceOf(player, row);
  if (hindrance !== undefined) refuse(hindrance as string);
  const { unlocked } = standingOf(player);
  // Only the highest unlocked id is kept for each mainland, so unlocking a lower one later takes
  // nothing away.
  unlocked[row.mainland] = Math.max(unlocked[row.mainland] ?? 0, row.id);
  return { numbers: [id] };
};

const teamFirstReward: CommandHandler<eCmdType.teamFirstReward> = (
  player,
  [kind, land, difficulty],
) => {
  const row = VQTeamTreasureTbl.getCfg(land, difficulty);
  if (kind !== lingjing || !row?.first_reward) refuse(Refused.BadRequest);
  const { history, maxHistory } = standingOf(player);
  const best = gradeIn(history, kind, land, difficulty);
  // `history` holds the best grade reached, `maxHistory` the grade up to which rewards have been
  // claimed.
  const claimed = gradeIn(maxHistory, kind, land, difficulty);
  if (best === 0) refuse(Refused.ConditionUnmet);
  if (claimed >= best) refuse(Refused.AlreadyClaimed);
  setGrade(maxHistory, kind, land, difficulty, best);
  // Pays all grades not yet claimed at once. With 1 claimed and 3 reached, the slice takes entries
  // 1 and 2, the rewards for grades 2 and 3.
  const reward: Rewards = row.first_reward.slice(claimed, best).flat();
  return { numbers: [kind, land, difficulty, best], texts: [toJson(grant(player, reward))] };
};

const teamlinjingRank: CommandHandler<eCmdType.teamlinjingRank> = (player, [row]) => {
  const { server } = player;
  const { reward_rate: grades } = VQTeamTreasureTbl.getCfgById(row) ?? refuse(Refused.BadRequest);
  const first = clearsOf(server).rows.get(row)?.first ?? [];
  // Counts from 1; a player in none of the listed teams gets 0, because `findIndex` then gives -1.
  const place = first.findIndex(({ usernames }) => usernames.includes(player.username)) + 1;
  const rows = first.map(({ usernames, time }): TeamRankRow => ({
    members: usernames.map((username) => faceIn(server, username, new userBaseInfo())),
    score: grades.length,
    time: RECORD_TIME - (time - server.openedAt),
  }));
  return { numbers: [row, place], texts: [toJson(rows)] };
};

/**
 * The condition is the town's number of clears, not the player's own. A tier outside `finish_num`
 * is a bad request.
 */
const teamlinjingRankGet: CommandHandler<eCmdType.teamlinjingRankGet> = (player, [id, tier]) => {
  const row = VQTeamTreasureTbl.getCfgById(id) ?? refuse(Refused.BadRequest);
  const needed = row.finish_num[wholeNumber(tier, 0)] ?? refuse(Refused.BadRequest);
  if ((clearsOf(player.server).rows.get(id)?.count ?? 0) < needed) refuse(Refused.ConditionUnmet);
  const { townRewards } = standingOf(player);
  // The flags, one for each tier, are created on the first claim and stored in the standing, so
  // setting one below lasts.
  const claimed = (townRewards[id] ??= row.finish_num.map(() => false));
  if (claimed[tier]) refuse(Refused.AlreadyClaimed);
  claimed[tier] = true;
  return {
    numbers: [id, tier],
    texts: [toJson(grant(player, row.finish_reward?.[tier]))],
  };
};

// The client reports where a match was asked for; nobody keeps it here.
const teamTrackingPoint: CommandHandler<eCmdType.teamTrackingPoint> = () => {};

/** The town's other teams go there too: fewer to where it is harder, and to each only so many. */
function clearForTheTown(server: GameServer, hour: number): void {
  // The caller moves its mark on all the same, so hours that pass under this setting are not made
  // up for later.
  if (server.settings.idleResidents) return;
  // The day is taken from the hour being played, not from now, so that catching up opens no
  // dungeon earlier than its `unlock_day`.
  const day = worldDay({ openedAt: server.openedAt, now: hour });
  for (const row of VQTeamTreasureTbl.getAllCfg()) {
    if (row.type === SIDE_LINE || row.unlock_day > day) continue;
    // One roll for each dungeon and hour. With a `fightType` of 1, rolls up to 12 of 24 pass,
    // about twelve a day; with 3 the limit is 4, about four a day.
    if (server.chance.int(1, HOURS) > TEAMS_A_DAY / row.fightType) continue;
    const able = server.residents.filter((one) => hindranceOf(one, row) === undefined);
    if (able.length < SEATS) continue;
    const team = server.chance.shuffle([...able]).slice(0, SEATS);
    // The hour has fully passed before it is played, so a random second within it never lies in
    // the future.
    noteClear(
      server,
      row.id,
      team.map(({ username }) => username),
      hour + server.chance.int(0, SECONDS_PER_HOUR - 1),
    );
  }
}
