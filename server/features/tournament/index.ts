/*
 * Registers the tournament's schedules and commands and drives its matches through an alarm that
 * sets itself again after each one. The week is reached through weekNow, which first pays and
 * replaces a past week and, once the entrants are drawn, sets an alarm for each division. Each
 * ring fights one match and pushes it to the online players who may enter; when no match is left,
 * it closes the division and settles its bets. The command handlers check the request, leave the
 * rules to the neighbouring modules and turn the outcome into numbers and JSON texts. All of them
 * read and change the same stored week in place.
 */
import { alarm } from "../../alarm";
import { eCmdType, toJson } from "../../../client/message/commands";
import { eTournamentChatType, FunctionOpenType } from "../../../client/message/enums";
import { cTournamentChat } from "../../../client/message/vq/tournamentData";
import { DIVISIONS, fightStart } from "../../../client/src/module/VQGongFu/rules";
import { VQGongFuTbl, VQServerListTbl } from "../../../client/src/tbl";
import { timeOfDay } from "../../../client/src/utils/calendar";
import type { CommandHandler, GameServer } from "../../GameServer";
import type { Answer, Player } from "../../Player";
import { grant, requireFunction } from "../../players";
import { Refused, refuse } from "../../refuse";
import { wholeNumber } from "../../requests";
import { transientState } from "../../state";
import { broadcast } from "../chat/lines";
import { keepPace } from "../chat/pace";
import { draw } from "../chat/speech";
import { checkTyped } from "../chat/typed";
import { renewFaces } from "../faces";
import {
  betAnswer,
  betsOf,
  placeBet,
  residentBets,
  settleBets,
  takeBetReward,
  takeFreeCoins,
} from "./bets";
import { fightMatch } from "./bouts";
import {
  applaud,
  championOf,
  hasTownWon,
  isWeekOver,
  payWeek,
  praise,
  rewardOf,
  townReward,
  visitOf,
} from "./rewards";
import { CHEERS } from "./sayings";
import {
  currentWeek,
  drawSides,
  mayEnter,
  placeOf,
  renewLooks,
  townsfolk,
  type Week,
} from "./week";

const RESIDENT_BET_SECONDS = 900;
/**
 * The week's chat is cut to this length whenever a line is added, so the history that is sent
 * stays bounded.
 */
const LINES_KEPT = 60;
/** The players' own town has won the week. */
const WON_NOTICE = 4000;
const CHAMPION_NOTICE = 4001;
const CHEER_CHANCE = 0.6;
/** So many matches with all their states fit into one text. */
const MATCHES_A_TEXT = 12;
/** Between two matches, where the table does not tell. */
const INTERVAL_SECONDS = 60;

/** The cheers that have been heard, the last one at the end. */
const cheersOf = transientState((_: GameServer): number[] => []);

/**
 * One ring is one match of division `qu`. While fightMatch returns a match, the alarm sets itself
 * for the next; once it returns nothing, the same handler closes the division.
 */
const ring = alarm("tournamentMatch", (server, qu: number) => {
  if (townsfolk(server).length === 0) return;
  const week = weekNow(server);
  // A ring that comes before the lists are locked, or after the division has been closed, must do
  // nothing, or bets would be settled twice. Divisions count from 1 but isOver from 0, hence `qu -
  // 1`.
  if (!week.isLocked || week.isOver[qu - 1]) return;
  const begins = fightStart(week.begun, qu);
  // The tables may have moved the hour since it was set.
  if (server.now < begins) return ring(server, begins, qu);
  const match = fightMatch(server, week, qu);
  if (match) {
    // The single match goes out inside a list because fightDetail answers the same command with
    // lists.
    tell(server, (one) =>
      one.push(eCmdType.tournamentFightDetail, {
        numbers: [qu, match.count],
        texts: [toJson([match])],
      }),
    );
    // cheer has already stored the line in the week's chat; here it only has to reach those who
    // are online.
    const line = cheer(server, week);
    if (line)
      tell(server, (one) =>
        one.push(eCmdType.tournamentChat, {
          numbers: [eTournamentChatType.arena],
          texts: [toJson(line)],
        }),
      );
    // With `||`, an interval of 0 in the table also falls back to the default; otherwise the next
    // match would be due at the very start again.
    const interval = VQGongFuTbl.getCfg()?.fight_interval || INTERVAL_SECONDS;
    // Reckoned from the division's start and not from now, so a late ring does not shift the later
    // ones: with 60 seconds between matches, the fourth is due 180 seconds after the start, when
    // count is 3.
    ring(server, fightStart(week.begun, qu) + match.count * interval, qu);
    return;
  }
  // Marked before anything else, since isWeekOver below and endOf read this flag. The division
  // that finishes last thus sets off the notices of the whole week.
  week.isOver[qu - 1] = 1;
  settleBets(server, week, qu);
  applaud(week, qu);
  if (isWeekOver(week) && hasTownWon(week))
    broadcast(server, WON_NOTICE, VQServerListTbl.getSvrName(townsfolk(server)[0].serverId));
  const champion = isWeekOver(week) && server.findPlayer(championOf(week) ?? "");
  if (champion) broadcast(server, CHAMPION_NOTICE, champion.data.nickname);
  tell(server, (one) => one.push(eCmdType.tournamentIsEnd, endOf(week)));
});

/** The weekly tournament of two towns. It is held only for players who may take part. */
export function tournament(server: GameServer): void {
  // Without a settings row neither schedules nor commands are registered.
  const settings = VQGongFuTbl.getCfg();
  if (!settings) return;
  onTime(server, "tournamentOpens", settings.open_time);
  onTime(server, "tournamentLocks", settings.lock_time);

  server.schedule.every("tournamentBets", RESIDENT_BET_SECONDS, () => {
    // Residents bet only while somebody who may enter is online, and not at all when they are set
    // to be idle.
    if (server.settings.idleResidents || !server.online.some(mayEnter)) return;
    for (const pool of residentBets(server, weekNow(server)))
      tell(server, (one) => one.push(eCmdType.tournamentUpdateBet, { texts: [toJson(pool)] }));
  });

  // Registers a handler behind a check that the function is open to the player, so the handlers
  // below need not repeat it. The request is passed on unchanged.
  const onOpen: typeof server.onCommand = (command, handler) =>
    server.onCommand(command, (player, ...request) => {
      requireFunction(player, FunctionOpenType.GongFu, server.now);
      return handler(player, ...request);
    });

  onOpen(eCmdType.tournamentInfo2, info2);
  onOpen(eCmdType.tournamentTempGroup, tempGroup);
  onOpen(eCmdType.tournamentFightDetail, fightDetail);
  onOpen(eCmdType.tournamentIsEnd, () => endOf(weekNow(server)));

  onOpen(eCmdType.tournamentChatHistory, (_player, [channel]) => ({
    numbers: [channel],
    texts: [toJson(renewFaces(server, weekNow(server).chat))],
  }));

  onOpen(eCmdType.tournamentChat, chat);
  onOpen(eCmdType.tournamentNuve, nuve);
  onOpen(eCmdType.tournamentRewardState, rewardState);
  onOpen(eCmdType.tournamentReward, reward);
  onOpen(eCmdType.tournamentBetData, (player) => betAnswer(player, weekNow(server)));
  onOpen(eCmdType.tournamentBet, bet);
  onOpen(eCmdType.tournamentBetCoin, betCoin);
  onOpen(eCmdType.tournamentBetReward, betReward);
}

/**
 * Reading the week can also change it: the first call after the week has turned pays the old one,
 * and the first after the gathering stage locks the lists, sends them out and sets the alarms. Use
 * this instead of storedWeek, or those steps are skipped.
 */
const weekNow = (server: GameServer) =>
  currentWeek(
    server,
    (week) => payWeek(server, week),
    (week) => {
      tell(server, (one) => one.push(eCmdType.tournamentInfo2, entrantsOf(server, week)));
      // Whoever comes late finds the days that are past fought out.
      for (const qu of DIVISIONS) ring(server, fightStart(week.begun, qu), qu);
    },
  );

function tell(server: GameServer, send: (player: Player) => void): void {
  for (const player of server.online) if (mayEnter(player)) send(player);
}

/**
 * The result of weekNow is dropped on purpose: the call makes the week turn or lock on time even
 * if no player sends a request.
 */
const onTime = (server: GameServer, name: string, [day, hour]: readonly number[]) =>
  server.schedule.weekly(name, day, timeOfDay(hour), () => {
    if (townsfolk(server).length > 0) weekNow(server);
  });

const info2: CommandHandler<eCmdType.tournamentInfo2> = (player) => {
  const week = weekNow(player.server);
  return week.isLocked ? entrantsOf(player.server, week) : refuse(Refused.TooEarly);
};

const tempGroup: CommandHandler<eCmdType.tournamentTempGroup> = (player, [qu]) => {
  const { server } = player;
  wholeNumber(qu, 1, DIVISIONS.length);
  const week = weekNow(server);
  // Before the lock this is a preview, drawn anew for each request and not stored, so it can still
  // change. After it, the stored entrants are shown with their present looks.
  const entrants = week.isLocked
    ? renewLooks(server, week)
    : drawSides(server, week.begun).entrants;
  return { numbers: [qu], texts: [toJson(entrants[qu].blueList)] };
};

/**
 * A count above 0 asks for that one match, otherwise for all so far. Long lists are split: of 30
 * matches, the first 12 are the answer, while 12 and then 6 are pushed separately.
 */
const fightDetail: CommandHandler<eCmdType.tournamentFightDetail> = (player, [qu, count]) => {
  wholeNumber(qu, 1, DIVISIONS.length);
  const bouts = weekNow(player.server).bouts[qu] ?? [];
  const asked = count > 0 ? bouts.filter((match) => match.count === count) : bouts;
  const rest = asked.slice(MATCHES_A_TEXT);
  for (let from = 0; from < rest.length; from += MATCHES_A_TEXT)
    player.push(eCmdType.tournamentFightDetail, {
      numbers: [qu, 0],
      texts: [toJson(rest.slice(from, from + MATCHES_A_TEXT))],
    });
  return { numbers: [qu, count], texts: [toJson(asked.slice(0, MATCHES_A_TEXT))] };
};

const chat: CommandHandler<eCmdType.tournamentChat> = (player, [channel], [typed = ""]) => {
  const { server } = player;
  if (channel !== eTournamentChatType.arena) refuse(Refused.BadRequest);
  const text = checkTyped(typed);
  keepPace(player);
  const line = say(weekNow(server), player, text);
  const answer: Answer<eCmdType.tournamentChat> = { numbers: [channel], texts: [toJson(line)] };
  // The speaker is left out because he gets the same line as his answer.
  tell(server, (one) => one !== player && one.push(eCmdType.tournamentChat, answer));
  return answer;
};

const nuve: CommandHandler<eCmdType.tournamentNuve> = (player, _, [username = ""]) => {
  const inv = praise(player, weekNow(player.server), username);
  // visitOf is read after praise has run, so the list already holds the new name.
  return { texts: [username, toJson(visitOf(player).praised), toJson(inv)] };
};

const rewardState: CommandHandler<eCmdType.tournamentRewardState> = (player) => {
  const { praised, isOwnTaken, isTownsTaken } = visitOf(player);
  const { praises } = weekNow(player.server);
  return {
    numbers: [Number(isOwnTaken), Number(isTownsTaken)],
    texts: [toJson(praised), toJson(praises)],
  };
};

/**
 * Pays either the town's reward (1) or the player's own (0), each once a week and only when all
 * divisions are over. What is left unclaimed is mailed by payWeek.
 */
const reward: CommandHandler<eCmdType.tournamentReward> = (player, [isTowns]) => {
  wholeNumber(isTowns, 0, 1);
  const week = weekNow(player.server);
  if (!isWeekOver(week)) refuse(Refused.TooEarly);
  const visit = visitOf(player);
  const taken = isTowns ? "isTownsTaken" : "isOwnTaken";
  if (visit[taken]) refuse(Refused.AlreadyClaimed);
  const reward = isTowns ? townReward(week) : rewardOf(week, player);
  // rewardOf gives nothing to a player who is not among the entrants. This stands before the flag
  // is set, so a refusal does not use up the claim.
  if (!reward) refuse(Refused.ConditionUnmet);
  visit[taken] = true;
  const qu = placeOf(week, player.username)?.qu ?? 0;
  return {
    numbers: [isTowns, Number(hasTownWon(week)), qu],
    texts: [toJson(grant(player, reward))],
  };
};

const bet: CommandHandler<eCmdType.tournamentBet> = (player, bet) => {
  const { server } = player;
  const pool = placeBet(player, weekNow(server), bet);
  // The better is told as well: his answer carries only his own bets, not the changed pool.
  tell(server, (one) => one.push(eCmdType.tournamentUpdateBet, { texts: [toJson(pool)] }));
  return { texts: [toJson(betsOf(player).bets)] };
};

const betCoin: CommandHandler<eCmdType.tournamentBetCoin> = (player, [row]) => {
  const inv = takeFreeCoins(player, row);
  // The coins are taken first, so that the pushed bet data already counts them.
  player.push(eCmdType.tournamentBetData, betAnswer(player, weekNow(player.server)));
  return { texts: [toJson(inv)] };
};

const betReward: CommandHandler<eCmdType.tournamentBetReward> = (player, _, [guid = ""]) => {
  const { bet, inv } = takeBetReward(player, guid);
  return { texts: [toJson(inv), toJson(bet)] };
};

function entrantsOf(server: GameServer, week: Week): Answer<eCmdType.tournamentInfo2> {
  return { numbers: week.towns, texts: [toJson(renewLooks(server, week))] };
}

/**
 * Per division, whether it is over and how many matches it has had; 0 where none has been fought.
 */
function endOf({ isOver, bouts }: Week): Answer<eCmdType.tournamentIsEnd> {
  const counts = DIVISIONS.map((qu) => bouts[qu]?.length ?? 0);
  return { texts: [toJson(isOver), toJson(counts)] };
}

/**
 * Players and cheering residents both speak through here, so their lines have the same form and
 * share one history.
 */
function say(week: Week, speaker: Player, content: string): cTournamentChat {
  const { username, sex, headUrl, headIcon, nickname, cLv } = speaker.data;
  const time = speaker.server.now;
  const line = Object.assign(new cTournamentChat(), {
    ...{ username, sex, headUrl, headIcon, nickname, cLv, content, time },
    GUID: `${username}_${time}`,
    batch: speaker.serverId,
  });
  week.chat.push(line);
  // Drops the oldest lines: at 61 one goes, and at 60 or fewer the count is 0 and nothing is
  // removed.
  week.chat.splice(0, Math.max(week.chat.length - LINES_KEPT, 0));
  return line;
}

/** Somebody in the stands has something to say now and then. */
function cheer(server: GameServer, week: Week): cTournamentChat | undefined {
  // A draw above 0.6 means silence, so about six matches in ten are followed by a cheer.
  if (server.settings.idleResidents || server.chance.random() > CHEER_CHANCE) return undefined;
  const text = draw(server, cheersOf(server), CHEERS) ?? "";
  return say(week, server.chance.pick(server.residents.filter(mayEnter)), text);
}
