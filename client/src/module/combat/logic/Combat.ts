import { Arena } from "../core/Arena";
import type { Cast } from "./components/Cast";
import type { SkillInstance } from "./components/SkillInstance";
import type { Statistic } from "./components/statistic";
import type { CombatConfigSource } from "./config";
import type { IDAllocator } from "./IDAllocator";
import { Random } from "./random";
import {
  type Camps,
  type CastSkillFlags,
  type CastType,
  CombatFlags,
  EffectTiming,
  type TurnAction,
  TurnInput,
} from "./types";
import type { Unit } from "./Unit";

/** A cast that waits for the end of the turn or for the beginning of a round. */
export interface CastQueueItem {
  unit: Unit;
  statsUnit: Unit;
  rootUnit: Unit;
  skill: SkillInstance;
  level: number;
  dontCheckIsCanCast: boolean;
  delayRounds: number;
  castFlags: CastSkillFlags;
  /** Whoever is held casts it as soon as he is free. */
  canWait?: boolean;
}

/** A normal attack that waits for the end of the running cast. */
export interface FollowUp {
  unit: Unit;
  target: Unit;
  castType: CastType;
}

export interface StatisticEntry {
  blue: Statistic[];
  red: Statistic[];
}

export interface Combat {
  readonly idAllocator: IDAllocator;
  readonly configSource: CombatConfigSource;
  readonly random: Random;
  debugLog: ((this: Combat, text: string) => void) | undefined;
  flags: CombatFlags;
  round: number;
  roundMax: number;
  turn: number; // how many have been simulated
  firstHandCamp: Camps | undefined;
  lastBuffID: number;

  /** In the order of making, which every list of units keeps. */
  units: Unit[];
  unitsChanged: boolean; // since the action order was built
  readonly souls: Unit[][]; // by camp
  readonly lastCampAttacker: (Unit | undefined)[];
  /** Of the last turn, when Red's big skill has come before the one asked for: meant for the next. */
  overtakenInput: TurnInput;
  readonly unitActionQueue: Unit[];
  readonly lastSortedUnits: Unit[];
  castQueueAtTurnEnd: CastQueueItem[];
  castQueueAtRoundBegin: CastQueueItem[];
  followUps: FollowUp[];
  readonly statistics: StatisticEntry[];

  // Of the running turn:
  arenaTurn: Arena;
  actions: TurnAction[] | undefined; // none between turns, when nothing is recorded
  readonly actionStack: TurnAction[];
  runningCast: Cast | undefined;
  effectTiming: EffectTiming; // `Hit` while the rows of a cast act on their targets
}

export function createCombat(
  idAllocator: IDAllocator,
  seed: number,
  configSource: CombatConfigSource,
  firstHandCamp?: Camps,
  debugLog?: Combat["debugLog"],
): Combat {
  return {
    idAllocator,
    configSource,
    random: new Random(seed),
    debugLog,
    flags: CombatFlags.None,
    round: 0,
    roundMax: configSource.getRoundMax(),
    turn: 0,
    firstHandCamp,
    lastBuffID: 0,
    units: [],
    unitsChanged: true,
    souls: [[], []],
    lastCampAttacker: [undefined, undefined],
    overtakenInput: TurnInput.None,
    unitActionQueue: [],
    lastSortedUnits: [],
    castQueueAtTurnEnd: [],
    castQueueAtRoundBegin: [],
    followUps: [],
    statistics: [],
    arenaTurn: new Arena(),
    actions: undefined,
    actionStack: [],
    runningCast: undefined,
    effectTiming: EffectTiming.Imme,
  };
}

export function makeCastQueueItem(
  unit: Unit,
  statsUnit: Unit,
  rootUnit: Unit,
  skill: SkillInstance,
  level: number,
  dontCheckIsCanCast: boolean,
  delayRounds: number,
  castFlags: CastSkillFlags,
): CastQueueItem {
  return { unit, statsUnit, rootUnit, skill, level, dontCheckIsCanCast, delayRounds, castFlags };
}

/** Without a delay the cast comes at the end of this turn. */
export function queueCast(combat: Combat, item: CastQueueItem): void {
  (item.delayRounds > 0 ? combat.castQueueAtRoundBegin : combat.castQueueAtTurnEnd).push(item);
}
