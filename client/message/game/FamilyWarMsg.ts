import {
  ARRAY,
  BOOLEAN,
  CLASS,
  FLOAT64,
  INT8,
  MessageBase,
  MsgTool,
  STRING,
  UINT16,
  UINT32,
  UINT8,
  fields,
} from "../messageBase";
import type { RecordIds } from "../messageBase";
import { BaseUserData, BaseUserData1 } from "./BaseUserData";
import { FamilyInfoBase } from "./FamilyMsg";

export class FamilyMineDefencer extends BaseUserData1 {
  static override DES = fields(() => [
    ["HPC", FLOAT64],
    ["MaxHPC", FLOAT64],
    ["HPD", FLOAT64],
    ["MaxHPD", FLOAT64],
    ["be_attcked", UINT8],
    ["deputyHPC", ARRAY, [FLOAT64]],
    ["deputyMaxHPC", ARRAY, [FLOAT64]],
    ...BaseUserData1.DES,
  ]);

  /** Hit points. */
  HPC = 0;
  MaxHPC = 0;
  /** Shield points. */
  HPD = 0;
  MaxHPD = 0;
  be_attcked = 0;
  deputyHPC: number[] = [];
  deputyMaxHPC: number[] = [];
}

/** One guild in the mine grab and in the war. */
export class FamilyMineData extends FamilyInfoBase {
  static override DES = fields(() => [
    ["viceNickname", ARRAY, [STRING]],
    ["viceUsername", ARRAY, [STRING]],
    ...FamilyInfoBase.DES,
  ]);

  viceNickname: string[] = [];
  viceUsername: string[] = [];
  /** In fighting order. It travels in `WorldFamilyMineData` only. */
  defenceArr: FamilyMineDefencer[] = [];

  /** The first defender of whom anything still stands, and whether he is the list's last. */
  static getFirstDefencer(
    defenders: readonly (FamilyMineDefencer | null | undefined)[],
  ): [defender: FamilyMineDefencer | null, isLast: boolean] {
    for (const [at, defender] of defenders.entries()) {
      if (defender && (defender.HPC > 0 || defender.deputyHPC.some((hp) => hp > 0))) {
        return [defender, at === defenders.length - 1];
      }
    }
    return [null, false];
  }

  static resetHP(defenders: readonly (FamilyMineDefencer | null | undefined)[]): void {
    for (const defender of defenders) {
      if (!defender) continue;
      defender.HPC = defender.MaxHPC;
      defender.HPD = defender.MaxHPD;
      defender.be_attcked = 0;
      for (const [i, hp] of defender.deputyMaxHPC.entries()) defender.deputyHPC[i] = hp;
    }
  }

  override copydata(obj: Partial<FamilyMineData> | null | undefined): this {
    MsgTool.copyDataArrB2A(FamilyMineDefencer, this.defenceArr, obj?.defenceArr);
    return super.copydata(obj);
  }
}

export class WorldFamilyMineData extends FamilyMineData {
  static override DES = fields(() => [
    ["defenceArr", ARRAY, [CLASS, FamilyMineDefencer]],
    ["fightStartTime", UINT32],
    ...FamilyMineData.DES,
  ]);

  fightStartTime = 0;
}

export class FamilyMineLogData extends MessageBase {
  static override DES = fields(() => [
    ["logType", UINT8],
    ["nickname", STRING],
    ["tar_nickname", STRING],
    ["createTime", UINT32],
  ]);

  logType = 0;
  nickname = "";
  tar_nickname = "";
  createTime = 0;
}

export class FamilyMineLogDataList extends MessageBase {
  static override DES = fields(() => [["logArr", ARRAY, [CLASS, FamilyMineLogData]]]);

  logArr: FamilyMineLogData[] = [];
}

/** Takes last week's reward; the answer is a `FamilyMineBattleMSG` of `arrType` 0. */
export class FamilyMineTakeRewardC2GS extends MessageBase {
  static override DES = fields(() => [["kf_username", STRING]]);

  kf_username = "";
}

export class FamilyMineBattleMSG extends MessageBase {
  static override DES = fields(() => [
    ["arrType", UINT8],
    ["familyArr", ARRAY, [CLASS, WorldFamilyMineData]],
    ["kf_username", STRING],
  ]);

  arrType = 0;
  familyArr: WorldFamilyMineData[] = [];
  kf_username = "";
}

/** The poison fog moves. */
export class FamilyWarPoisonMoveGS2C extends MessageBase {
  static override DES = fields(() => [
    ["cur_radius", UINT32],
    ["dest_radius", UINT32],
    ["arriveTime", UINT32],
    ["kf_username", STRING],
  ]);

  cur_radius = 0;
  dest_radius = 0;
  /** When it reaches `dest_radius`; 0 when it stands still. */
  arriveTime = 0;
  kf_username = "";
  /** The server's own: the fog's stage. */
  index = 0;
  /** The server's own: 0 stopped, 1 moving, 2 finished. */
  state = 0;
}

export class FamilyWarRankC2GS extends MessageBase {
  static override DES = fields(() => [
    ["kf_username", STRING],
    ["familyId", STRING],
  ]);

  kf_username = "";
  familyId = "";
}

export class FamilyWarRankGS2C extends MessageBase {
  static override DES = fields(() => [
    ["familyArr", ARRAY, [CLASS, FamilyMineData]],
    ["familySceneArr", ARRAY, [CLASS, FamilyMineData]],
    ["kf_username", STRING],
  ]);
  static override RENEWED = ["familyArr", "familySceneArr"];

  /** The first three of group A. */
  familyArr: FamilyMineData[] = [];
  /** The three in the fight; empty when the player cannot enter it. */
  familySceneArr: FamilyMineData[] = [];
  kf_username = "";
}

/** The four lists run in parallel, an entry a guild. */
export class FamilyWarScoreGS2C extends MessageBase {
  static override DES = fields(() => [
    ["fIdArr", ARRAY, [STRING]],
    ["fNameArr", ARRAY, [STRING]],
    ["fFlagArr", ARRAY, [STRING]],
    ["scoreArr", ARRAY, [UINT16]],
    ["kf_username", STRING],
  ]);

  fIdArr: string[] = [];
  fNameArr: string[] = [];
  fFlagArr: string[] = [];
  scoreArr: number[] = [];
  kf_username = "";
}

export class FamilyWarMemberRankItemMSG extends MessageBase {
  static override DES = fields(() => [
    ["nickname", STRING],
    ["headIcon", UINT32],
    ["headUrl", STRING],
    ["score", UINT16],
    ["killer", UINT16],
    ["username", STRING],
  ]);

  nickname = "";
  headIcon = 0;
  headUrl = "";
  /** Occupations. */
  score = 0;
  /** Kills. */
  killer = 0;
  username = "";
  /** It never travels. */
  curTitle = 0;
}

export class FamilyWarMessageGS2C extends MessageBase {
  static override DES = fields(() => [
    ["logType", UINT8],
    ["count", UINT16],
    ["target_username", STRING],
    ["username", STRING],
    ["target_teamid", INT8],
    ["kf_username", STRING],
  ]);

  /** 1: `count` kills in a row; 2: an attack on the fortress of `target_teamid`. */
  logType = 0;
  count = 0;
  target_username = "";
  username = "";
  target_teamid = 0;
  kf_username = "";
}

/** Asks how the worship of the top guild's leaders stands. */
export class FamilyWarRespectStateC2GS extends MessageBase {
  static override DES = fields(() => [["kf_username", STRING]]);

  kf_username = "";
}

/** Worships the top guild's leaders; sent by one of them, it blesses. */
export class FamilyWarShowRespectC2GS extends MessageBase {
  static override DES = fields(() => [["kf_username", STRING]]);

  kf_username = "";
}

export class FamilyWarTakeRespectGiftC2GS extends MessageBase {
  static override DES = fields(() => [
    ["giftType", UINT8],
    ["kf_username", STRING],
  ]);

  /** Whose blessing: 0 the leader's, 1 the deputy's. */
  giftType = 0;
  kf_username = "";
}

export class FamilyWarRespectStateGS2C extends MessageBase {
  static override DES = fields(() => [
    ["leaderArr", ARRAY, [CLASS, BaseUserData]],
    ["hasShownRespect", BOOLEAN],
    ["takenGiftArr", ARRAY, [UINT8]],
    ["kf_username", STRING],
  ]);

  leaderArr: BaseUserData[] = [];
  hasShownRespect = false;
  /** The `giftType`s that the player has taken. */
  takenGiftArr: number[] = [];
  kf_username = "";
}

export const FamilyWarMsg: RecordIds = {
  2001: FamilyMineDefencer,
  2002: FamilyMineData,
  2003: WorldFamilyMineData,
  2004: FamilyMineLogData,
  2005: FamilyMineLogDataList,
  2006: FamilyMineTakeRewardC2GS,
  2007: FamilyMineBattleMSG,
  2008: FamilyWarPoisonMoveGS2C,
  2009: FamilyWarRankC2GS,
  2010: FamilyWarRankGS2C,
  2011: FamilyWarScoreGS2C,
  2012: FamilyWarMemberRankItemMSG,
  2013: FamilyWarMessageGS2C,
  2014: FamilyWarRespectStateC2GS,
  2015: FamilyWarShowRespectC2GS,
  2016: FamilyWarTakeRespectGiftC2GS,
  2017: FamilyWarRespectStateGS2C,
};
