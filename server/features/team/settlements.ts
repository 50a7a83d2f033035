/** After a run: three cards, one for each. A member finds his also when he comes back later. */
import { alarm } from "../../alarm";
import {
  eCmdType,
  type InventoryText,
  type Json,
  type TeamRunInfo,
  toJson,
  type TurnedCard,
} from "../../../client/message/commands";
import { stockOf } from "../../../client/message/applyInventory";
import { eTeamLeaveReason, ServerCounter } from "../../../client/message/enums";
import { SEATS } from "../../../client/message/vq/teamData";
import type { cTeamInfo } from "../../../client/message/vq/teamData";
import { goalKey } from "../../../client/src/module/VQTeamFight/rules";
import { REALM_KEY } from "../../../client/src/module/VQTeam/rules";
import { daysBetween } from "../../../client/src/utils/calendar";
import type { CommandHandler, GameServer } from "../../GameServer";
import type { Answer, Player } from "../../Player";
import { count, deltaOf, grant, pay, type Rewards } from "../../players";
import { Refused, refuse } from "../../refuse";
import { wholeNumber } from "../../requests";
import { resetTime } from "../../resetTime";
import { playerState, transientState } from "../../state";
import { isToday } from "../days";
import { lobbyOf } from "../lobby";
import { kindOf } from "./kinds";
import { askAgain } from "./matching";
import { soon } from "./residents";
import {
  type Goal,
  infoOf,
  matesIn,
  returnToken,
  type Room,
  roomOf,
  type Run,
  runInfo,
  setSettling,
  takeMissed,
  tellOfApplicants,
  tellRoom,
} from "./rooms";
import { gradeIn, isLucky, sendStanding, setGrade, standingOf } from "./standing";

export interface Settled extends Goal {
  GUID: string;
  grade: number;
  time: number;
  /** It costs no ticket, and has paid already on its day. */
  hasPaid: boolean;
  /** Somebody has used a token. */
  isDouble: boolean;
  isLucky: boolean;
  /** Those who were in it, by account. */
  mates: string[];
  isDone: boolean;
  /** What has been turned, by card from 1, as everybody was told. */
  cards: Map<number, Answer<eCmdType.teamFanpai>>;
  team: Json<cTeamInfo>;
  run: Json<TeamRunInfo>;
}

type Turn = [GUID: string, resident: string, witness: string];

const hooksOf = transientState((_: GameServer) => ({
  settled: [] as ((player: Player, settled: Settled) => void)[],
}));
const tableOf = playerState("teamSettlement", () => ({ last: null as Settled | null }));
/** By goal, when a resident's card has last paid. */
const residentPaid = playerState("teamResidentPaid", () => ({ at: {} as Record<string, number> }));

/** The run whose card he has neither turned nor left. */
function openCard(player: Player): Settled | undefined {
  const { last } = tableOf(player);
  return last && !last.isDone ? last : undefined;
}

/** What has been turned after his last run, his own card too: its answer may have been lost. */
function cardsOnTable(player: Player): TurnedCard[] {
  const cards = [...(tableOf(player).last?.cards.values() ?? [])];
  return cards.map(({ numbers: [card], texts }) => [card, ...texts]);
}

/** Runs for each real player who has a card to turn. */
export function onRunSettled(
  server: GameServer,
  hook: (player: Player, settled: Settled) => void,
): void {
  hooksOf(server).settled.push(hook);
}

/** Whether he still looks at the cards of that room's run. */
export const isSettling = (player: Player, GUID: string): boolean =>
  openCard(player)?.GUID === GUID;

/** He has turned his card, or goes without. */
export function closeTable(player: Player): void {
  const settled = openCard(player);
  if (!settled) return;
  settled.isDone = true;
  kindOf(player.server, settled.type).onCardDone?.(player, settled);
  const room = roomOf(player);
  if (room?.GUID === settled.GUID && !room.run) tellRoom(player.server, room);
}

/** What a run has brought, for everybody who has a card to turn. */
export function settle(server: GameServer, room: Room, run: Run, grade: number): void {
  const { GUID, type, mainland, fightType } = room;
  const mates = matesIn(server, room);
  run.isOver = true;
  kindOf(server, type).onRunEnd?.(server, room, run, grade);
  if (grade === 0) {
    // Nobody has a card for it to double.
    room.doubleUser = run.doubleUser;
    run.doubleUser = "";
    returnToken(server, room);
  }
  for (const mate of mates) {
    if (mate.isResident) continue;
    const { history } = standingOf(mate);
    if (grade > gradeIn(history, type, mainland, fightType))
      setGrade(history, type, mainland, fightType, grade);
    tableOf(mate).last = null;
    if (grade === 0) continue;
    const settled: Settled = {
      isDone: false,
      ...{ GUID, type, mainland, fightType, grade },
      time: server.now,
      hasPaid: standingOf(mate).paidToday.includes(goalKey(room)),
      isDouble: Boolean(run.doubleUser),
      isLucky: mates.some(isLucky),
      mates: mates.map(({ username }) => username),
      cards: new Map(),
      team: toJson(infoOf(server, room)),
      run: toJson(runInfo(run)),
    };
    tableOf(mate).last = settled;
    if (hasHelped(mate, mates, settled)) count(mate, ServerCounter.FightsHelped);
    for (const hook of hooksOf(server).settled) hook(mate, settled);
  }
}

/** The run was another's affair, or he has nothing left to pay a card with. */
function hasHelped(player: Player, mates: readonly Player[], settled: Settled): boolean {
  const kind = kindOf(player.server, settled.type);
  if (kind.isOwn)
    return !kind.isOwn(player, settled) && mates.some((mate) => kind.isOwn?.(mate, settled));
  const price = kind.tickets(settled);
  return standingOf(player).tickets < price && stockOf(player.data, REALM_KEY) < price;
}

/** The residents take theirs once they have seen the fight as well. */
export function residentsTurn(server: GameServer, { GUID }: Room, mates: readonly Player[]): void {
  const real = mates.find((mate) => !mate.isResident && isSettling(mate, GUID));
  if (!real) return;
  for (const { username, isResident } of mates)
    if (isResident) residentTurns(server, soon(server), [GUID, username, real.username]);
}

const residentTurns = alarm<Turn>("teamResidentCard", (server, [GUID, name, witness]) => {
  const resident = server.findPlayer(name);
  const seen = server.findPlayer(witness);
  const settled = seen && tableOf(seen).last;
  const free = [1, 2, 3].filter((card) => !settled?.cards.has(card));
  if (!resident || settled?.GUID !== GUID || free.length === 0) return;
  const inv = deltaOf(resident, residentsCard(resident, settled));
  tell(settled, resident, {
    numbers: [server.chance.pick(free), 0],
    texts: [name, resident.data.nickname, toJson(inv)],
  });
});

/** Under the players' own rule: what costs no ticket pays once a day. */
function residentsCard(resident: Player, settled: Settled): Rewards {
  const { server } = resident;
  const kind = kindOf(server, settled.type);
  const { at } = residentPaid(resident);
  const goal = goalKey(settled);
  const isOnceADay =
    kind.tickets(settled) === 0 && !kind.isVisit && !kind.isOwn?.(resident, settled);
  if (isOnceADay && isToday(server, at[goal] ?? 0)) return [];
  if (isOnceADay) at[goal] = server.now;
  return kind.card(resident, settled);
}

export function settlements(server: GameServer): void {
  setSettling(server, isSettling);
  server.onCommand(eCmdType.teamOnlineInfo, (player) => {
    const answer = onlineInfo(player);
    const room = roomOf(player);
    if (room?.leader === player.username && lobbyOf(room).applications.size > 0) {
      // Without his room his client drops them.
      player.push(eCmdType.teamOnlineInfo, answer);
      tellOfApplicants(player, room);
    }
    return answer;
  });
  server.onCommand(eCmdType.teamFanpai, fanpai);
}

/** Everybody who sat at the table sees who has turned what. In his next run other cards wait for him. */
function tell(settled: Settled, by: Player, answer: Answer<eCmdType.teamFanpai>): void {
  for (const username of settled.mates) {
    const mate = by.server.findPlayer(username);
    if (!mate || mate === by) continue;
    const { last } = tableOf(mate);
    // A room keeps its name from run to run.
    if (last?.GUID !== settled.GUID || last.time !== settled.time) continue;
    last.cards.set(answer.numbers[0], answer);
    if (roomOf(mate)?.run?.isOver !== false) mate.push(eCmdType.teamFanpai, answer);
  }
}

/** The room and the run that he is still in, or the run whose card waits for him. */
function onlineInfo(player: Player): Answer<eCmdType.teamOnlineInfo> {
  const { server } = player;
  askAgain(player);
  const room = roomOf(player);
  const open = openCard(player);
  // Whoever is through with it is not called back while the others still look.
  const isThrough = !open && room?.run?.isOver && room.run.seen.includes(player.username);
  const isUnderWay = room?.run?.isOver === false;
  const cards = toJson(isUnderWay ? [] : cardsOnTable(player));
  const missed = takeMissed(player);
  if (room?.run && !isThrough)
    return {
      numbers: [room.run.choosingSince, 0],
      texts: [toJson(infoOf(server, room)), toJson(runInfo(room.run)), cards],
    };
  if (open) return { numbers: [0, 0], texts: [open.team, open.run, cards] };
  if (room) return { numbers: [0, 0], texts: [toJson(infoOf(server, room)), "", cards] };
  return { numbers: [0, missed], texts: ["", "", cards] };
}

const fanpai: CommandHandler<eCmdType.teamFanpai> = (player, [chosen, isGivenUp], [GUID]) => {
  const settled = openCard(player) ?? refuse(Refused.Outdated);
  if (settled.GUID !== GUID) refuse(Refused.Outdated);
  const { nickname, username } = player.data;
  let inv: InventoryText = "";
  let card = chosen;
  if (!isGivenUp) {
    // A mate may have turned this one in the same moment: then another is his.
    const free = [wholeNumber(chosen, 1, SEATS), 1, 2, 3].find((one) => !settled.cards.has(one));
    card = free ?? refuse(Refused.Outdated);
    inv = toJson(grant(player, payForCard(player, settled)));
    const box = kindOf(player.server, settled.type).box?.(player, settled);
    if (box)
      player.push(eCmdType.teamTurnplate, {
        numbers: [box.row],
        texts: [toJson(grant(player, box.reward))],
      });
  }
  closeTable(player);
  sendStanding(player);
  const answer: Answer<eCmdType.teamFanpai> = {
    numbers: [card, Number(Boolean(isGivenUp))],
    texts: [username, nickname, inv],
  };
  if (!isGivenUp) {
    settled.cards.set(card, answer);
    tell(settled, player, answer);
  }
  // He has come back for his card alone.
  if (roomOf(player)?.GUID !== GUID)
    player.push(eCmdType.teamLeave, {
      numbers: [eTeamLeaveReason.autoMatchFightEnd],
      texts: [GUID, username],
    });
  return answer;
};

/** The bag's keys do as well as tickets. What costs neither pays once on the day of its run. */
function payForCard(player: Player, settled: Settled): Rewards {
  const standing = standingOf(player);
  const kind = kindOf(player.server, settled.type);
  const count = kind.tickets(settled);
  if (kind.isVisit) return kind.card(player, settled);
  if (count === 0 && settled.hasPaid && !kind.isOwn?.(player, settled)) return [];
  const reward = kind.card(player, settled);
  const { now } = player.server;
  const isOfToday = daysBetween(settled.time ?? now, now, resetTime()) === 0;
  if (count === 0) {
    if (isOfToday) standing.paidToday.push(goalKey(settled));
  } else if (standing.tickets >= count) standing.tickets -= count;
  else player.send(pay(player, [[REALM_KEY, count]]));
  return reward;
}
