/*
 * Keeps a board of errands for each player, sends partners out on them and pays out when the time
 * is up. The board, `oneDic`, maps places counted from 1 to errands, and `errandState` tells from
 * an errand's fields and the present time where it stands. `fillBoard` puts errands into empty
 * places, while `drawErrands` first clears those that are neither out nor waiting to be claimed.
 * Claimed errands therefore stay on the board until the next draw.
 */
import { eCmdType, type InventoryText, toJson } from "../../../client/message/commands";
import { ErrandAction, FunctionOpenType, ServerCounter } from "../../../client/message/enums";
import { OneETData } from "../../../client/message/vq/VQPartnerMsg";
import { mergePairs } from "../../../client/src/module/item/rules";
import {
  batchBar,
  ErrandState,
  errandState,
  whyNotSent,
} from "../../../client/src/module/VQPartnerDispatch/rules";
import {
  errandReward,
  halfOf,
  successRate,
} from "../../../client/src/module/VQPartnerDispatch/rules/success";
import {
  VQEtaskfreshTbl,
  VQEtasksprewardTbl,
  VQExplorationTaskTbl,
  VQPlayerLevelTbl,
} from "../../../client/src/tbl";
import type { GameServer } from "../../GameServer";
import type { Player } from "../../Player";
import { count, grant, hasEarnedFunction, pay, requireFunction, sync } from "../../players";
import { Refused, refuse, refuseIf } from "../../refuse";
import { distinctIn, wholeNumber } from "../../requests";

/**
 * Rates are counted in ten-thousandths, so 2500 stands for a quarter.
 */
const CERTAIN = 10_000;
/** Whoever is out, or has come home with something, keeps his place on the board. */
const KEPT: readonly ErrandState[] = [ErrandState.Dispatching, ErrandState.Completed];

/** Partners run errands by the clock; the board has as many places as the player's title gives. */
export function errands(server: GameServer): void {
  const drawsNew = (player: Player) => drawErrands(player, server.now);

  server.onNewDay((player) => {
    // `dayNum` counts the refreshes since the new day and sets their price, so the first one is
    // cheap again.
    player.data.vq_ETData.dayNum = 0;
    drawsNew(player);
    sync(player, "vq_ETData");
  });
  // Fills quietly on waking; the answered hook below is the one that also syncs the board.
  server.onWake((player) => void fillBoard(player, server.now));
  server.onAnswered((player) => {
    if (fillBoard(player, server.now)) sync(player, "vq_ETData");
  });

  server.onCommand(eCmdType.explorationTask1, (player, [action, argument], [sent]) => {
    requireFunction(player, FunctionOpenType.PartnerDispatch, server.now);
    // Only a claim changes the outcome, to 0 when the errand failed. The whole board goes back
    // with each answer.
    let outcome = 1;
    let inv: InventoryText = "";
    if (action === ErrandAction.Start) dispatch(player, argument, sent, server.now);
    else if (action === ErrandAction.Refresh) inv = refresh(player, argument);
    else if (action === ErrandAction.Claim) [outcome, inv] = claim(player, argument, server.now);
    else refuse(Refused.BadRequest);
    return { numbers: [action, outcome], texts: [toJson(player.data.vq_ETData), inv] };
  });

  function refresh(player: Player, dayNum: number): InventoryText {
    const board = player.data.vq_ETData;
    // The client names the count it has seen. A request sent twice fails the second time, as the
    // first has raised the count, and is not charged again.
    if (dayNum !== board.dayNum) refuse(Refused.Outdated);
    // Asked before the payment, so that a barred refresh costs nothing.
    const bar = batchBar(Object.values(board.oneDic).map((one) => errandState(one, server.now)));
    if (bar) refuse(bar);
    // The price belongs to the refresh about to happen: with two done, row 3 is looked up. Without
    // a row, or at a price of 0, it is free and `inv` stays empty.
    const price = VQEtaskfreshTbl.getCfgMax(dayNum + 1)?.cost ?? 0;
    const inv = price > 0 ? toJson(pay(player, [["GOLD", price]])) : "";
    board.dayNum++;
    drawsNew(player);
    return inv;
  }
}

/** New errands for every place but those that are kept. */
function drawErrands(player: Player, now: number): void {
  const { oneDic } = player.data.vq_ETData;
  const places = Object.keys(oneDic).filter((at) => !KEPT.includes(errandState(oneDic[at], now)));
  // The ids must be gathered before the places are deleted, as `fillBoard` needs them to avoid
  // drawing the same errands again.
  const gone = places.map((at) => oneDic[at].id);
  for (const at of places) delete oneDic[at];
  fillBoard(player, now, gone);
}

/** Whether there was room. What is `gone` comes back only when nothing else is left. */
function fillBoard(player: Player, now: number, gone: readonly number[] = []): boolean {
  const { data, chance } = player;
  const { oneDic } = data.vq_ETData;
  const places = VQPlayerLevelTbl.getETaskByClv(data.cLv);
  // With four places, of which 1 and 3 are taken, 2 and 4 are free. A higher title adds places at
  // the end without moving the others.
  const free = Array.from({ length: places }, (_, at) => at + 1).filter((at) => !oneDic[at]);
  if (free.length === 0) return false;
  if (!hasEarnedFunction(player, FunctionOpenType.PartnerDispatch, now)) return false;
  for (const at of free) {
    // Built anew for each place, so an errand just drawn is not drawn twice. `errandOf` relies on
    // this, as it finds errands by their id alone.
    const known = new Set(Object.values(oneDic).map(({ id }) => id));
    const open = VQExplorationTaskTbl.getAllCfg().filter(
      ({ id, playerlv }) => playerlv <= data.cLv && !known.has(id),
    );
    const others = open.filter(({ id }) => !gone.includes(id));
    const row = chance.weighted(others.length > 0 ? others : open, ({ weight }) => weight);
    // With nothing left to draw the place stays empty and is tried again at the next call.
    if (row) oneDic[at] = OneETData.with({ id: row.id });
  }
  return true;
}

/**
 * An errand counts only while it is on the player's own board; one that a refresh has replaced is
 * refused as outdated.
 */
function errandOf({ data }: Player, id: unknown): [OneETData, VQExplorationTaskTbl] {
  const errand = Object.values(data.vq_ETData.oneDic).find((one) => one.id === id);
  const row = errand && VQExplorationTaskTbl.getCfg(errand.id);
  return row ? [errand, row] : refuse(Refused.Outdated);
}

function dispatch(player: Player, id: unknown, text: string | undefined, now: number): void {
  const [errand, row] = errandOf(player, id);
  if (errandState(errand, now) !== ErrandState.NotDispatch) refuse(Refused.Outdated);
  const { flData, vq_ETData } = player.data;
  // Repeated ids are folded into one, so that naming a partner twice does not make up the number.
  const sent = distinctIn(text).map((one) => wholeNumber(one, 1));
  // Partners are busy until the reward is taken, not merely until the errand ends.
  const away = Object.values(vq_ETData.oneDic)
    .filter((one) => errandState(one, now) !== ErrandState.IsGetReward)
    .flatMap(({ fArr }) => fArr);
  if (sent.length === 0 || sent.length > row.friendshipNum) refuse(Refused.BadRequest);
  if (sent.some((one) => !flData.dic[one])) refuse(Refused.ConditionUnmet);
  if (sent.some((one) => away.includes(one))) refuse(Refused.Outdated);
  // Each partner is checked against the errand's own terms. All checks stand before the first
  // change, so a refusal leaves the board as it was.
  for (const one of sent) refuseIf(whyNotSent(row, one, flData.dic));
  errand.fArr = sent;
  // From here `errandState` goes by the clock; no timer is set for the end.
  errand.eT = now + row.time;
  count(player, ServerCounter.Dispatches);
}

/** Whether it went well, and what they bring. */
function claim(player: Player, id: unknown, now: number): [outcome: number, inv: InventoryText] {
  const [errand, row] = errandOf(player, id);
  const state = errandState(errand, now);
  if (state === ErrandState.IsGetReward) refuse(Refused.AlreadyClaimed);
  if (state !== ErrandState.Completed) refuse(Refused.TooEarly);
  const { data, chance } = player;
  // A rate of 2500 hits on a roll from 1 to 2500, and a rate of 0 never hits.
  const hits = (rate: number) => chance.int(1, CERTAIN) <= rate;
  // The reward and the chance both depend on who was sent, so they are worked out before `fArr` is
  // emptied below.
  const reward = errandReward(row, errand.fArr);
  const succeeds = hits(successRate(row, errand.fArr, data.flData.dic));
  // Takes the last row in table order that fits the errand's type and the player's title, so the
  // rows of a type must stand by rising `playerlv`.
  const find = VQEtasksprewardTbl.getAllCfg().findLast(
    ({ type, playerlv }) => type === row.type && playerlv <= data.cLv,
  );
  // The special find is rolled only after a success, and then by a second roll of its own.
  const extra = succeeds && find && hits(find.rate) ? find.reward : [];
  // Marked before the grant, so that claiming the same errand again is refused as already claimed.
  errand.isReward = true;
  errand.fArr = []; // they are free again
  // A failure still brings half the reward, but never the special find.
  const inv = grant(player, mergePairs(succeeds ? [...reward, ...extra] : halfOf(reward)));
  return [Number(succeeds), toJson(inv)];
}
