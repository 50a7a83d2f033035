/** What the dog meets: drawn as he strolls, and gone through step by step. */
import { EnumTravelEventStatusDetail, TravelEventKind } from "../../../client/message/enums";
import {
  OneTravelEvent,
  type TravelData,
  TravelFightData,
} from "../../../client/message/game/TravelMsg";
import {
  canCancel,
  foeOf,
  isHeld,
  MUST_DO,
  NO_POWER,
  TravelConfig,
  whyNoDetour,
  whyNoStroll,
  WHOLE,
} from "../../../client/src/module/travel/rules";
import { duel, meetsCondition } from "../../../client/src/module/travel/rules/duel";
import {
  TravelEventListTbl,
  TravelEventResultTbl,
  TravelEventTbl,
  TurnBasePlayerTbl,
} from "../../../client/src/tbl";
import { clamp } from "../../../engine/core";
import type { Player } from "../../Player";
import { Refused, refuse, refuseIf } from "../../refuse";
import { requireWalking, score, sendStep, travelOf, tripOf, win } from "./trip";

const { UNSTART, ING_0, ING_1, DONE, END } = EnumTravelEventStatusDetail;
/**
 * Reward pairs with this key raise delPower instead of going to the stock; stepFight splits them
 * off.
 */
const CANCEL_POINTS = "del";

const kindOf = ({ eCfgId }: OneTravelEvent) => TravelEventTbl.getCfg(eCfgId)?.type;

/** He looks around once more. An empty square that he has left behind is forgotten. */
export function stroll(player: Player): void {
  const travel = requireWalking(player);
  const held = travel.eArr.filter(isHeld).length;
  refuseIf(whyNoStroll(mustDo(travel) !== undefined, held, TravelConfig.maxHeld));
  // The loop runs over a copy because end can reach leave, which splices travel.eArr; walking the
  // live array would skip the neighbour of each removed event.
  for (const event of [...travel.eArr]) if (!isHeld(event)) end(player, event);

  const { done, chance } = tripOf(player);
  // Both score bounds are inclusive: a row from 10 to 20 can come up at a dayNum of 10 and of 20.
  // A row without travel_id fits each route. onlyOnce and condition_event both look at `done`,
  // which begin empties, so they hold for one trip and not for the dog's whole life.
  const row = chance.weighted(
    TravelEventTbl.getAllCfg().filter(
      (one) =>
        (!one.travel_id || one.travel_id === travel.cfgId) &&
        travel.dayNum >= one.min_score &&
        travel.dayNum <= one.max_score &&
        !(one.onlyOnce && done.includes(one.id)) &&
        (!one.condition_event || done.includes(one.condition_event)),
    ),
    ({ proportion }) => proportion,
  );
  if (!row) throw new Error(`route ${travel.cfgId} has no event for a score of ${travel.dayNum}`);
  // begin empties `done` but does not reset nextId, so a late request with an id from the trip
  // before does not hit a new event.
  const event = OneTravelEvent.with({ id: tripOf(player).nextId++ });
  travel.eArr.push(event);
  meet(player, event, row);
  // An event of this kind pays its score on being met, since takeStep has no branch that would do
  // it later. The step goes out before the event, as sendStep expects.
  if (row.type === TravelEventKind.None) {
    score(player, row.event_score);
    sendStep(player);
  }
  player.send(event);
}

function meet(player: Player, event: OneTravelEvent, row: TravelEventTbl): void {
  const { done, chance } = tripOf(player);
  const [weakest, strongest] = row.monsterMumberical_range ?? [WHOLE, WHOLE];
  const story = chance.weighted(
    TravelEventListTbl.getAllCfgById(row.mark_id ?? 0),
    ({ proportion }) => proportion,
  );
  // Follow-ups pass through here too, so they count for onlyOnce and condition_event like drawn
  // rows. A row met twice is listed once.
  if (!done.includes(row.id)) done.push(row.id);
  // The fields are written into the existing object: id and place in eArr stay, which lets end
  // turn a finished event into its follow-up.
  Object.assign(event, {
    eCfgId: row.id,
    val: chance.int(weakest, strongest),
    status: UNSTART,
    storyId: story?.id ?? 0,
    resultId: 0,
  });
}

/** `option` counts from 1. */
export function takeStep(player: Player, id: number, option: number): void {
  // comeHome empties eArr, so a step that arrives after the trip is refused as outdated here.
  const event = travelOf(player).eArr.find((one) => one.id === id) ?? refuse(Refused.Outdated);
  const barring = mustDo(travelOf(player));
  // While a must-do event is held, steps on that event alone are let through.
  if (barring && barring !== event) refuse(MUST_DO);
  // This comes before the split by kind: at DONE there is nothing left to work out, and the step
  // just closes the event.
  if (event.status === DONE) return end(player, event);
  if (kindOf(event) === TravelEventKind.Battle) stepFight(player, event);
  else if (kindOf(event) === TravelEventKind.Investigation) investigate(player, event, option);
  else refuse(Refused.BadRequest);
}

export function cancel(player: Player, id: number): void {
  const travel = requireWalking(player);
  const event = travel.eArr.find((one) => one.id === id) ?? refuse(Refused.Outdated);
  refuseIf(whyNoDetour(canCancel(event), travel));
  travel.delPower -= TravelConfig.cancelCost;
  sendStep(player);
  // leave and not end: an event that is cancelled does not lead to its next_event.
  leave(player, event);
}

/** Lost, he can go no further; where both tire, each goes his own way. */
function stepFight(player: Player, event: OneTravelEvent): void {
  const row = TravelEventTbl.getCfg(event.eCfgId)!;
  // ING_0 means that the fight is already won, so this step costs no power and fights no second
  // duel. With a reward the event stops at DONE and needs one more step; without one it ends now.
  if (event.status === ING_0) return advance(player, event, row.reward?.length ? DONE : END);
  const travel = requireWalking(player);
  spendPower(travel, row);
  const { isWin, left } = duel(travel, foeOf(event));
  travel.curHPC = left;
  // Raised before TravelFightData is built, so that the message already carries the new attack.
  if (isWin) travel.maxATT += Number(TurnBasePlayerTbl.getCfg("win_att")?.value ?? 0);
  const { curHPC, maxATT, maxHPC, maxSpeed } = travel;
  player.send(TravelFightData.with({ eventId: event.id, curHPC, maxATT, maxHPC, maxSpeed }));
  if (isWin) {
    score(player, row.event_score);
    const isPoints = ([key]: readonly unknown[]) => key === CANCEL_POINTS;
    // A reward of "del" 2 and an item pair of 5 adds 2 to delPower here, and win gets the item
    // pair alone. Without a reward this adds 0, and win returns at once.
    travel.delPower += Number(row.reward?.find(isPoints)?.[1] ?? 0);
    win(player, row.reward?.filter((pair) => !isPoints(pair)) as [number, number][]);
  }
  sendStep(player);
  if (isWin) advance(player, event, ING_0);
  else leave(player, event);
}

function investigate(player: Player, event: OneTravelEvent, option: number): void {
  // The result was applied on the way to ING_1; later steps just move the status on by one until
  // advance ends the event.
  if (event.status >= ING_1) return advance(player, event, event.status + 1);
  const row = TravelEventTbl.getCfg(event.eCfgId)!;
  const story = TravelEventListTbl.getCfg(event.storyId) ?? refuse(Refused.Outdated);
  const travel = requireWalking(player);
  // Power is spent at UNSTART alone. A story with a choice then waits at ING_0, and the next call
  // skips this block and reads `option`. A story without one falls through and is settled in the
  // same step.
  if (event.status === UNSTART) {
    spendPower(travel, row);
    if (story.is_select) {
      sendStep(player);
      return advance(player, event, ING_0);
    }
  }
  // Option 2 gives index 1 and so result_b. Option 0 or 4 falls outside the three entries and is
  // refused. A story without a choice takes result_a, whatever `option` says.
  const [resultId, condition] =
    [
      [story.result_a, story.selectA_Condition] as const,
      [story.result_b, story.selectB_Condition] as const,
      [story.result_c, story.selectC_Condition] as const,
    ][story.is_select ? option - 1 : 0] ?? refuse(Refused.BadRequest);
  const result = TravelEventResultTbl.getCfg(resultId) ?? refuse(Refused.BadRequest);
  if (!meetsCondition(travel, condition)) refuse(Refused.ConditionUnmet);

  // A story never ends a trip.
  travel.maxHPC = Math.max(travel.maxHPC + result.hpc_change, 1);
  // Needs the new maxHPC as its upper bound. At 90 of 100, an hpc_change of -30 and an hp_change
  // of 0 give 60 of 70; a loss greater than his health leaves him at 1.
  travel.curHPC = clamp(travel.curHPC + result.hpc_change + result.hp_change, 1, travel.maxHPC);
  travel.maxATT = Math.max(travel.maxATT + result.att_change, 1);
  travel.maxSpeed = Math.max(travel.maxSpeed + result.speed_change, 1);
  // The result's power_cost is added with its sign, so a positive one gives power back, unlike the
  // event row's in spendPower.
  travel.dayPower = clamp(travel.dayPower + result.power_cost, 0, TravelConfig.maxPower);
  travel.delPower = Math.max(travel.delPower + result.del_change, 0);
  travel.erIdArr.push(result.id);
  event.resultId = result.id;
  score(player, row.event_score);
  win(player, result.reward);
  sendStep(player);
  advance(player, event, ING_1);
}

function spendPower(travel: TravelData, { power_cost }: TravelEventTbl): void {
  // The sign in the table does not matter: -5 and 5 both cost 5. Having exactly the cost is enough
  // and leaves 0.
  const cost = Math.abs(power_cost);
  if (travel.dayPower < cost) refuse(NO_POWER);
  travel.dayPower -= cost;
}

function advance(player: Player, event: OneTravelEvent, status: number): void {
  if (status >= END) return end(player, event);
  event.status = status;
  player.send(event);
}

/** One thing may lead to the next, in the same place. */
function end(player: Player, event: OneTravelEvent): void {
  // Without a next_event the lookup falls to id 0, and when that finds no row the event leaves.
  // Otherwise meet sets the same object back to UNSTART, and the client gets it under its old id.
  const next = TravelEventTbl.getCfg(TravelEventTbl.getCfg(event.eCfgId)?.next_event ?? 0);
  if (!next) return leave(player, event);
  meet(player, event, next);
  player.send(event);
}

function leave(player: Player, event: OneTravelEvent): void {
  const { eArr } = travelOf(player);
  // The event must still be in eArr: for one that is gone indexOf gives -1, and splice would take
  // out the last event instead.
  eArr.splice(eArr.indexOf(event), 1);
  event.status = END;
  player.send(event);
}

const mustDo = ({ eArr }: TravelData): OneTravelEvent | undefined =>
  eArr.find((event) => TravelEventTbl.getCfg(event.eCfgId)?.must_do && isHeld(event));
