import { eMirageType, eUnionBossStatue } from "../enums";
import { cOtherUserData, userBaseInfo } from "./userInfo";

export class unionBossData {
  id = 0;
  curHp = 0;
  maxHp = 0;
  curProps: Record<string, number> = {}; // its special attributes
  statue = eUnionBossStatue.normal;
  time = 0; // when it came
  changeTime = 0; // of `statue`
  beatCount = 0; // hits taken
  killCount = 0; // today
  lockName = ""; // who holds the kill lock
  lockTime = 0;
  logs: unionBossLog[] = [];
}

export interface unionBossLog {
  username: string;
  nickname: string;
  harm: number;
  time: number;
}

export class unionBossPlayerData {
  unionBoss: number[] = []; // the tickets held and when they last changed
  harm = 0;
  harmTime = 0;
  best = 0; // the heaviest of his fights
  hitsId = 0; // the last phase claimed
  killsId = 0;
  drops: [item: number | string, count: number][] = []; // what the boss has let fall for him
  taskId = 0; // the last damage reward claimed
  helpCount = 0;
  helpTime = 0;
  helpId = 0;
}

/** The player's counts at the sandworm. */
export class frBossData {
  qishu = 0; // its period
  harm = 0;
  reward = 0; // the last damage reward claimed
  hitNum = 0; // hits left
}

/** A beat of the sandworm drum. */
export class cUnionShachongLog {
  username = "";
  nickname = "";
  headIcon = 0;
  headUrl = "";
  curTitle = 0;
  sex = 0;
  time = 0;
  cfgid = 0; // the drum
}

/** A cart on its way through the mirage. */
export class unionCarData {
  guid = "";
  username = ""; // empty for the guild's own
  time = 0;
  midTime = 0; // of its stop
  endTime = 0;
  reward: number[] = []; // indexes of its rewards
  element = 0; // its element power
  type = eMirageType.all;
}

/** A player who has signed up for the mirage with a pet. */
export class signUserInfo extends cOtherUserData {
  petId = 0; // the pet's row
  id = 0; // the pet
  elementValue = 0;
  time = 0;
}

/** Its maps go by mirage kind, but for `carData`. */
export class unionMirageData {
  time = 0;
  carTime = 0; // the carts' departure slot
  signUser: Record<string, Record<string, signUserInfo>> = {}; // then by account
  carData: Record<string, unionCarData> = {}; // by guid
  reward: Record<string, number[]> = {};
  extraReward: Record<string, number[]> = {};
  boxs: Record<string, [rowIndex: number, count: number][]> = {};
  boxsGet: string[] = []; // who has claimed a box
  boxsCount = 0;
  logs: string[] = [];
}

/** One level of the guild's cave. */
export class caveData {
  cfgId = 0;
  /** Dug cells, by "x-y". */
  grids: Record<string, [digger: string, isRewarded: boolean, isFirst: boolean]> = {};
  gems: Record<string, number> = {}; // gems uncovered, by kind
}

/** An escorted cart with its owner. */
export class cCarryingCarInfo extends userBaseInfo {
  GUID = "";
  createTime = 0;
  endTime = 0; // 0 until it sets out
  cfgId = 0;
  carryUserList: userBaseInfo[] = []; // who has robbed it
  carryItem: number[] = []; // for each of them, the index of the reward taken
  carryTime: number[] = [];
  refreshCount = 0;
  isGetReward = false;
  carryFailUserList: userBaseInfo[] = [];
  carryFailTime: number[] = [];
}

/** A robbery. */
export class cCarryingFightInfo {
  GUID = "";
  user = new userBaseInfo(); // the cart's owner
  carryUser = new userBaseInfo(); // the robber
  cfgId = 0;
  time = 0;
  win = false; // for the robber
  meetId = 0; // the index of the reward at stake
}

/** A finished escort. */
export class cCarryingCarHistoryInfo {
  GUID = "";
  user = new userBaseInfo();
  carryUser: userBaseInfo[] = []; // the robbers
  createTime = 0;
  endTime = 0;
  cfgId = 0;
  carryItem: number[] = [];
  carryTime: number[] = [];
}
