import type { eAnabasis, squareEventEnum } from "../enums";
import type { DeputyGS2C } from "../game/DeputyGS2C";
import type { Plain } from "../json";

const FULL_HEALTH = 10_000;
const MONSTER_SLOTS = 6;

/** The dice expedition. Its board is a ring. */
export class Anabasis {
  step = 0; // the player's cell, from 0
  lattice: eAnabasis[] = [];
  score = 0;
  diceTime = 0; // when dice were last bought
  diceCount = 0; // how many on that day
  scoreRewardIdx = 0; // the next points reward
  diceNum = 0; // dice at hand at `diceNumTime`
  diceNumTime = 0;

  /** How many cells lie between the old cell and `step`, which ends on the last cell at most. */
  static movesFrom(oldStep: number, { step, lattice }: Anabasis): number {
    const size = lattice.length;
    return size > 0 ? (Math.min(step, size - 1) - oldStep + size) % size : 0;
  }
}

/** A run through the pet tower. */
export class cPetTower {
  start = false; // once it has begun, the lineup stays
  pets: Plain<DeputyGS2C>[] = [];
  petProp: [key: string, value: number][][] = []; // by lineup slot
  cards: [card: number, count: number][] = [];
  layer = 1; // the floor to fight next
  guankaID = 0; // the monster group being fought
  MonHp: number[] = Array<number>(MONSTER_SLOTS).fill(FULL_HEALTH);
  layerMax = 0;
  selCards: Record<string, number[]> = {}; // cards to choose from, by floor
  oldGuankaID = 0; // the group last fought
  rewardLayer = 0; // the last floor whose reward is collected
}

export class squareEvent {
  type: squareEventEnum | 0 = 0;
  id = 0;
  guid = "";
  x: number | null = 0; // null while it is not shown
  y: number | null = 0;
  activate = false; // of a boss: he can be fought
  idx = 0;
}

/** The square at the end of a chapter. */
export class squareData {
  roomId = 0;
  quyu = 0; // the current area
  count = 0; // dumplings
  event: Record<string, squareEvent> = {}; // by guid
  lastkillBossId = 0;
  killBossNum = 0;
  regionCount = 0;
}

/** The cave under one land. */
export class waData {
  mapid = 0;
  doorQuality = 0;
  doorAttackCount = 0;
  layer = 0;
  /** State 1 is done, a higher one the time of the last fight. */
  event: Record<string, [state: number, fightIndex: number]> = {};
  /** The land's chest is claimed. */
  sendFinish = false;
  digs = 0;
}

export class cTombEvent {
  type = 0;
  x = 0;
  y = 0;
  status = 0; // 1 once done
  temp = 0;
}

/** A run through the ancient tomb. */
export class cTomb {
  curLayer = 0; // 0 without a run
  rate = 0; // its drop multiplier
  event: Record<string, cTombEvent> = {};
  keyEventCount = 0;
  doubleEventCount = 0;
  upgradeEventCount = 0;
  hps: number[] = []; // in ten-thousandths, sent in fight order
  isOver = false;
  fightList: number[] = []; // pets, and 1 for the player
  petData: Record<string, Plain<DeputyGS2C>> = {};
  boxCount = 0;
}

/** The player's tomb account on the server. */
export class cTombData {
  maxLayer = 0;
  tombData = new cTomb();
  eventNum: Record<string, number> = {}; // events left, by kind
  smallBoxNum: Record<string, number> = {};
  buyTimes = 0;
  timestamp = 0;
}

/** Three numbers for each fighter: damage dealt, healing done, damage taken. */
export class BattleStatData {
  selfData: number[] = [];
  dstData: number[] = [];
}
