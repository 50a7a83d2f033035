/** The challenges, those of the residents too, and what they change. */
import {
  enumInvZ7Z8Str,
  enumTaskType,
  FunctionOpenType,
  RevengeState,
  ServerCounter,
} from "../../../client/message/enums";
import { stockOf } from "../../../client/message/applyInventory";
import { JJCFightEnd, JJCLogListGS2C, JJCLogUserData } from "../../../client/message/game/JJCMsg";
import { isTerraceOpen, ticketsAt } from "../../../client/src/module/VQArenaCross/rules";
import { Chance } from "../../../engine/core";
import type { GameServer } from "../../GameServer";
import type { Player } from "../../Player";
import { count, grant, pay, requireFunction } from "../../players";
import { Refused, refuse } from "../../refuse";
import { onResidentHours } from "../../residents/hours";
import { resetTime } from "../../resetTime";
import { againstPlayer, computeFight, isDueling, onJoinScene } from "../fights";
import { foeOf, wrong } from "../friends/foes";
import {
  enterTerrace,
  placedIn,
  sendTerrace,
  settingsOf,
  settlePlaces,
  tellOfTop,
  terraceOf,
  tradePlaces,
} from "./places";
import { bringOthers, tellOfMove } from "./rivals";

const LOG_LENGTH = 15;
const VISITS = { everySeconds: 1800, chance: 0.3, most: 3, apart: 6 };
/** What two residents make of their strength on a day, and how many days' duels a long absence leaves. */
const LUCK = [0.85, 1.15] as const;
const DUELS = { each: 4, most: 500 };

export function terraceDuels(server: GameServer): void {
  onJoinScene(server, enumTaskType.type_jjc, (player, { tar_username }) => {
    requireTerrace(player);
    const terrace = terraceOf(player);
    const logged = player.data.jjcData.logUserList.map((log) => log.tar_username);
    const isKnown = [...terrace.rivals, ...logged].includes(tar_username);
    const rival = (isKnown && server.findPlayer(tar_username)) || refuse(Refused.Outdated);
    if (!terrace.paidFor) charge(player, 1);
    terrace.paidFor = tar_username;
    return { opponent: rival, counts: true, settle: (isWin) => settle(player, rival, isWin) };
  });

  server.onWake((player) => {
    if (player.isResident) return;
    const terrace = terraceOf(player);
    terrace.visits = 0;
    if (isDueling(player)) return;
    // A challenge that has come to no blow comes back, as a free one.
    if (terrace.paidFor) player.data.jjcData.left_count++;
    terrace.paidFor = "";
  });
  onResidentHours(server, "arenaCrossDuels", VISITS.everySeconds, (times) =>
    contend(server, times),
  );
  server.schedule.every("arenaCrossVisitors", VISITS.everySeconds, () => {
    if (server.settings.idleResidents) return;
    for (const player of server.players) {
      const { visits } = terraceOf(player);
      const hasFought = player.data.jjcData.logUserList.length > 0;
      if (hasFought && visits < VISITS.most && server.chance.random() < VISITS.chance)
        visit(player);
    }
  });
}

/** The residents want one another's places too. Nobody watches: the one who is stronger that day wins. */
function contend(server: GameServer, times: number): void {
  // What else they draw stays as it is.
  const chance = new Chance().seed(server.now);
  const placed = placedIn(server).filter(({ isResident }) => isResident);
  const [before] = placed;
  for (let duel = Math.min(times * DUELS.each, DUELS.most); duel > 0; duel--) {
    const at = chance.int(0, placed.length - 1 - VISITS.apart);
    const from = at + chance.int(1, VISITS.apart);
    const [holder, challenger] = [placed[at], placed[from]];
    const strengthOf = ({ seen }: Player) => seen.combatPower * chance.between(...LUCK);
    if (strengthOf(challenger) <= strengthOf(holder)) continue;
    tradePlaces(challenger, holder);
    [placed[at], placed[from]] = [challenger, holder];
  }
  // Whoever stood there in between is no news: an absence is caught up in one go.
  const [first] = placed;
  if (first !== before) tellOfTop(first);
}

export function requireTerrace(player: Player): void {
  const { server } = player;
  requireFunction(player, FunctionOpenType.EliteArena, server.now);
  if (!isTerraceOpen(server.now, resetTime())) refuse("云台正在点名，天亮再来");
  enterTerrace(player);
}

/** The free challenges first, then tickets. */
export function charge(player: Player, challenges: number): void {
  const { jjcData } = player.data;
  const { left_count, recover_stamp } = ticketsAt(jjcData, player.server.now);
  const [[ticket, each]] = settingsOf().play_cost;
  const free = Math.min(left_count, challenges);
  const tickets = (challenges - free) * each;
  if (stockOf(player.data, ticket) < tickets) refuse(Refused.TooFewItems);
  if (tickets > 0) player.send(pay(player, [[ticket, tickets]]));
  Object.assign(jjcData, { left_count: left_count - free, recover_stamp });
  sendTerrace(player);
}

/** A resident who stands a little behind him wants his place. */
export function visit(player: Player): void {
  const { server } = player;
  // He could not win his place back before it is paid.
  if (!isTerraceOpen(server.now, resetTime())) return;
  const placed = placedIn(server);
  const at = placed.indexOf(player);
  const near = placed.slice(at + 1, at + 1 + VISITS.apart).filter((one) => one.isResident);
  const visitor = foeOf(player, near);
  if (!visitor) return;
  const seed = server.chance.int(0, 2 ** 31);
  const { isWin } = computeFight(againstPlayer(visitor, player), seed);
  terraceOf(player).visits++;
  if (isWin) settlePlaces(visitor, player);
  if (isWin) tellOfMove(server, [visitor, player]);
  enterLog(player, visitor, false, !isWin);
  sendTerrace(player);
}

function settle(player: Player, rival: Player, isWin: boolean): void {
  const { jjcData } = player.data;
  terraceOf(player).paidFor = "";
  const open = jjcData.logUserList.find(
    (log) =>
      log.tar_username === rival.username &&
      !log.attack &&
      !log.win &&
      log.state === RevengeState.None,
  );
  if (open) open.state = isWin ? RevengeState.Won : RevengeState.Lost;
  if (isWin) {
    settlePlaces(player, rival);
    wrong(player, rival);
  }
  enterLog(player, rival, true, isWin);
  if (!rival.isResident) {
    enterLog(rival, player, false, !isWin);
    sendTerrace(rival);
  }
  count(player, ServerCounter.ArenaFights);
  if (isWin) count(player, ServerCounter.ArenaWins);
  const { rank, best_rank } = jjcData;
  const invArr = [grant(player, settingsOf().reward, enumInvZ7Z8Str.noPopSettlement)];
  // Whoever has moved has other opponents, and whoever was too weak for one.
  if (isWin) terraceOf(player).rivals = [];
  else bringOthers(player);
  if (isWin) tellOfMove(player.server, [player, rival]);
  // Before the record: until then his client knows the place that he had.
  player.send(JJCFightEnd.with({ win: isWin, rank, best_rank, invArr }));
  sendTerrace(player);
}

function enterLog(owner: Player, other: Player, attack: boolean, win: boolean): void {
  const { logUserList } = owner.data.jjcData;
  logUserList.unshift(
    JJCLogUserData.with({
      logId: Math.max(0, ...logUserList.map(({ logId }) => logId)) + 1,
      tar_username: other.username,
      createTime: owner.server.now,
      ...{ attack, win },
    }),
  );
  logUserList.splice(LOG_LENGTH);
  tellLog(owner);
}

/** With the rivals as they are now: it is them that he fights for a lost seat. */
export function tellLog(owner: Player): void {
  const { logUserList } = owner.data.jjcData;
  for (const log of logUserList) {
    const other = owner.server.findPlayer(log.tar_username);
    if (!other) continue;
    const { nickname: tar_nickname, headIcon, headUrl, curTitle, combatPower } = other.data;
    Object.assign(log, { tar_nickname, headIcon, headUrl, curTitle, combatPower });
  }
  owner.send(JJCLogListGS2C.with({ logUserList }));
}
