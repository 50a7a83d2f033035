/** The fights that this server computes: opening, inputs, end and reward, for every mode alike. */
import {
  eCmdType,
  type FightInputs,
  type FightTexts,
  type RewardFirstFightTexts,
  toJson,
} from "../../../client/message/commands";
import {
  eTeamtype,
  FightEndCode,
  type FightRecordType,
  FightStep,
  TurnInput,
} from "../../../client/message/enums";
import type { InventoryAddGS2C } from "../../../client/message/game/Inventory";
import type { UserMonsterRewardData } from "../../../client/message/game/MonsterRewardMsg";
import type { GameServer } from "../../GameServer";
import type { Player } from "../../Player";
import { Refused, refuse } from "../../refuse";
import { objectIn, wholeNumber } from "../../requests";
import { transientState } from "../../state";
import { isToday } from "../days";
import { spendBlessing } from "../fate";
import { ALL_AUTO, computeFight, type ComputedFight, isBlessed, type Lineup } from "./lineups";
import { hasFoughtNone, onAway } from "./leaving";
import { keepFightRecord } from "./records";

/** More than one for each turn of the longest fight. */
const MOST_INPUTS = 1500;
const MOST_GUID_LETTERS = 64;
const INPUTS: readonly unknown[] = [
  TurnInput.None,
  TurnInput.CastBigSkill1,
  TurnInput.CastBigSkill2,
  TurnInput.CastBigSkill3,
  TurnInput.AutoCast,
];
/** Their closing reply has the reward where the others have the fight. */
const REWARD_FIRST = [eTeamtype.mainBoss, eTeamtype.monsterReward];

/** Its numbers are whole and not negative; the rest is for the mode to check. */
export interface FightRequest {
  row: number;
  args: [number, number];
  fightId: number;
  guid: string;
}

export interface FightOutcome extends ComputedFight {
  /** A fight that was left is lost, however it would have ended. */
  endCode: FightEndCode;
  /** It did not come to the screen, or goes on in the background: it costs nothing. */
  isVoid: boolean;
  /** Whether it uses up a chance of today: it belongs to the day on which it was opened. */
  isOfToday: boolean;
  /** Of the kept record, if the plan asks for one and the fight was not left. */
  recordId?: string;
}

export interface Settlement {
  /** Booked already; it goes to the client in the closing reply. */
  reward?: InventoryAddGS2C;
  /** The daily wanted's maps. */
  bounties?: UserMonsterRewardData;
}

export interface FightPlan {
  fight: Lineup;
  /** Keeps the fight for replays of this kind. */
  record?: FightRecordType;
  /** Several players see the same fight, which nobody steers. */
  seed?: number;
  /** Once at the most: not for a fight whose player has lost his connection. */
  settle(outcome: FightOutcome): Settlement | void;
  /**
   * Its fights count from the first blow on: the phone goes on without its line, and one that is left is settled
   * too. He is written how that went.
   */
  tellLeft?(outcome: FightOutcome): void;
}

type FightMode = (player: Player, request: FightRequest) => FightPlan;

interface Run {
  request: FightRequest;
  openedAt: number;
  plan: FightPlan;
  seed: number;
  inputs: FightInputs;
  /** A void fight stays: it may be taken over. */
  isOpen: boolean;
}

const modesOf = transientState((_: GameServer) => new Map<eTeamtype, FightMode>());
/** One of each kind: a fight may run in the background beside the one on screen. */
const runsOf = transientState((_: Player) => new Map<eTeamtype, Run>());

/** Enters a mode. `mode` checks the request, refuses or not, and says who fights and what follows. */
export function onServerFight(server: GameServer, kind: eTeamtype, mode: FightMode): void {
  const modes = modesOf(server);
  if (modes.has(kind)) throw new Error(`two features hold the fights of ${eTeamtype[kind]}`);
  modes.set(kind, mode);
}

/** The player's fight of this kind that has not ended: a chance that he fights for is no longer free. */
export function openFight(player: Player, kind: eTeamtype): FightRequest | undefined {
  const run = runsOf(player).get(kind);
  return run?.isOpen ? run.request : undefined;
}

/** Opens a fight that another request has led to, and sends it unasked. Gives it as it goes by itself. */
export function openServerFight(
  player: Player,
  kind: eTeamtype,
  row: number,
  plan: FightPlan,
): ComputedFight {
  const request: FightRequest = { row, args: [0, 0], fightId: 0, guid: "" };
  const inputs = plan.seed === undefined ? [] : ALL_AUTO;
  const seed = plan.seed ?? drawSeed(player);
  const run = { request, openedAt: player.server.now, plan, seed, inputs, isOpen: true };
  runsOf(player).set(kind, run);
  const fight = computeFight(plan.fight, run.seed, inputs);
  player.push(eCmdType.teamFight, openingOf(kind, run, fight));
  return fight;
}

/** The phone that has shown them tells no more. */
function settleLeft(player: Player): void {
  for (const [kind, run] of runsOf(player)) {
    if (!run.isOpen || !run.plan.tellLeft || hasFoughtNone(player, run.openedAt)) continue;
    runsOf(player).delete(kind);
    run.plan.tellLeft(settleRun(player, run, FightEndCode.Normal).outcome);
  }
}

function settleRun(player: Player, run: Run, endCode: FightEndCode, isVoid = false) {
  const { plan, openedAt, seed, inputs } = run;
  if (!isVoid && isBlessed(player, plan.fight)) spendBlessing(player);
  const isOfToday = isToday(player.server, openedAt);
  const fight = computeFight(plan.fight, seed, inputs);
  const outcome: FightOutcome = { ...fight, endCode, isVoid, isOfToday };
  if (endCode === FightEndCode.Cancel) outcome.isWin = false;
  else if (plan.record)
    outcome.recordId = keepFightRecord(player.server, plan.record, outcome.result);
  return { outcome, settlement: plan.settle(outcome) ?? {} };
}

export function serverFights(server: GameServer): void {
  server.onWake((player) => {
    if (!player.keepsPage) settleLeft(player);
  });
  // The client gives all others up with the connection.
  server.onEnter((player) => {
    const runs = runsOf(player);
    for (const [kind, { plan }] of runs) if (!player.keepsPage || !plan.tellLeft) runs.delete(kind);
  });
  onAway(server, settleLeft);

  server.onCommand(eCmdType.teamFight, (player, value, [inputsText, guid = ""]) => {
    const [kind, row, arg1 = 0, arg2 = 0, step = FightStep.Open, fightId = 0] = value;
    for (const number of [kind, row, arg1, arg2, fightId]) wholeNumber(number, 0);
    wholeNumber(step, FightStep.Open, FightStep.TakeOver);
    wholeNumber(guid.length, 0, MOST_GUID_LETTERS);
    const inputs = inputsIn(inputsText);
    const runs = runsOf(player);
    const last = runs.get(kind);
    const isSame = step !== FightStep.Open && last?.request.row === row;
    let run = isSame && last.request.guid === guid ? last : undefined;
    if (step === FightStep.Recompute && !run?.isOpen) refuse(Refused.Outdated);

    if (!run?.isOpen) {
      const mode = modesOf(server).get(kind) ?? refuse(Refused.NotOpen);
      const request: FightRequest = { row, args: [arg1, arg2], fightId, guid };
      const plan = mode(player, request);
      // One that is taken over goes on as it began, whoever stands in the lineup by now.
      const begun = run ?? { plan, openedAt: server.now, seed: drawSeed(player) };
      const { openedAt, seed } = begun;
      const own = { ...plan, fight: begun.plan.fight };
      run = { request, openedAt, plan: own, seed, inputs, isOpen: true };
      runs.set(kind, run);
    }
    if (run.plan.seed === undefined) run.inputs = inputs;
    return openingOf(kind, run, computeFight(run.plan.fight, run.seed, run.inputs));
  });

  server.onCommand(eCmdType.teamFightEnd, (player, [kind, row, endCode, voidFlag = 0]) => {
    wholeNumber(endCode, FightEndCode.Normal, FightEndCode.Cancel);
    const runs = runsOf(player);
    const run = runs.get(kind);
    if (!run?.isOpen || run.request.row !== row) refuse(Refused.Outdated);
    const isLeft = endCode === FightEndCode.Cancel;
    const isVoid = isLeft && voidFlag !== 0;
    run.isOpen = false;
    if (!isVoid) runs.delete(kind);

    const { request } = run;
    const { outcome, settlement } = settleRun(player, run, endCode, isVoid);
    player.push(eCmdType.teamFight, {
      numbers: [kind, row, endCode, Number(outcome.isWin), request.fightId],
      texts: closingTexts(kind, request, settlement),
    });
  });
}

function openingOf(kind: eTeamtype, { request }: Run, { result, isWin }: ComputedFight) {
  const numbers: [eTeamtype, number, 0, number, number] = [
    kind,
    request.row,
    0,
    Number(isWin),
    request.fightId,
  ];
  const texts: FightTexts = [toJson(result), "", request.guid];
  return { numbers, texts };
}

function closingTexts(
  kind: eTeamtype,
  { guid }: FightRequest,
  { reward, bounties }: Settlement,
): FightTexts | RewardFirstFightTexts {
  const rewardText = reward ? toJson(reward) : "";
  if (!REWARD_FIRST.includes(kind)) return ["", rewardText, guid];
  return bounties ? [rewardText, toJson(bounties)] : [rewardText];
}

function inputsIn(text: string | undefined): FightInputs {
  const list = text ? objectIn(text) : [];
  if (!Array.isArray(list) || list.length > MOST_INPUTS) refuse(Refused.BadRequest);
  return list.map((record: Partial<FightInputs[number]> | null) => {
    const input = record?.input;
    if (input === undefined || !INPUTS.includes(input)) refuse(Refused.BadRequest);
    return { frame: wholeNumber(record?.frame, 0), input };
  });
}

function drawSeed({ chance }: Player): number {
  return chance.int(0, 2 ** 31 - 1);
}
