import type { eAnabasis, squareEventEnum } from "../enums";
import type { DeputyGS2C } from "../game/DeputyGS2C";
import type { SharedUserData } from "../game/OtherDataGS2C";
import type { Plain } from "../json";

const FULL_HEALTH = 10_000;
const MONSTER_SLOTS = 6;

/** Who offers himself for a fight, as the player sees him. */
export type ExpeditionRival = Pick<
  SharedUserData,
  | "username"
  | "nickname"
  | "headIcon"
  | "cLv"
  | "sex"
  | "skinCloth"
  | "skinWeapon"
  | "skinWing"
  | "skin2Weapon"
  | "combatPower"
>;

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
  map = 0; // the week's row of `VQExpdMap`
  lap = 1; // of this week
  held: number[] = []; // treasures taken along until the week ends
  offer: number[] = []; // treasures of which he still has to choose one
  battle = 0; // the row of `VQExpdFight` that bars the way where he stands, 0 for none
  rivals: ExpeditionRival[] = []; // the three of whom he fights one
  exchangeTime = 0; // when others were last called without a price

  /** How many cells lie between the old cell and `step`, which ends on the last cell at most. */
  static movesFrom(oldStep: number, { step, lattice }: Anabasis): number {
    const size = lattice.length;
    return size > 0 ? (Math.min(step, size - 1) - oldStep + size) % size : 0;
  }
}

/** One kind of daily levels. */
export interface DailyLevelRecord {
  dayCount: number; // entries used today
  cleared: number; // the last level beaten, 0 before the first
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
  temp = 0; // above 0 once it is seen; of an inhabitant his row of `VQAncientTombBattle`
}

/** A run through the ancient tomb. */
export class cTomb {
  curLayer = 0; // 0 without a run
  rate = 0; // its drop multiplier
  event: Record<string, cTombEvent> = {};
  keyEventCount = 0;
  doubleEventCount = 0;
  upgradeEventCount = 0;
  hps: number[] = []; // in ten-thousandths, sent in the order of a fight
  isOver = false;
  fightList: number[] = []; // in the order of a fight: pets, 1 for the player, 0 for nobody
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
