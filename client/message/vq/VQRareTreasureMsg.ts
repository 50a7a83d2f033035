import type { InventoryText, Plain } from "../json";
import {
  ARRAY,
  CLASS,
  fields,
  MessageBase,
  MsgTool,
  OBJECT,
  type RecordIds,
  UINT16,
  UINT8,
} from "../messageBase";

/** A rare treasure that the player owns. */
export class VQ_UserOneNTData extends MessageBase {
  static override DES = fields(() => [
    ["cfgId", UINT16],
    ["score", UINT8],
    ["signs", ARRAY, [UINT16]],
  ]);

  cfgId = 0;
  score = 0; // completeness
  signs: number[] = [];
}

export class VQ_UserNTData extends MessageBase {
  static override DES = fields(() => [["ntDic", OBJECT, { type: CLASS, des: VQ_UserOneNTData }]]);

  ntDic: Record<string, VQ_UserOneNTData> = {}; // by row

  /** Keeps the treasures that the source does not name. */
  override copydata(obj: { ntDic?: object } | null | undefined): this {
    MsgTool.copyDataObj(VQ_UserOneNTData, this.ntDic, obj?.ntDic);
    return this;
  }
}

/** A treasure in the queue of a contest. */
export class NT1Base_1 {
  ntId = 0; // its position there
  username = ""; // the finder
  cfgId = 0; // its row of flaws, which changes from stage to stage
  score = 0;
  signs: number[] = [];

  static copydataB2A(a: Plain<NT1Base_1>, b: Plain<NT1Base_1>): void {
    MsgTool.copyDataB2A_1(a, b);
    MsgTool.copyDataArrB2A(Number, a.signs, b.signs);
  }

  copydata(obj: Plain<NT1Base_1>): void {
    NT1Base_1.copydataB2A(this, obj);
  }
}

/** A treasure under identification. */
export class NT1Base extends NT1Base_1 {
  ntrId = 0; // identification rank
  eT = 0; // end of the running stage
  status = 0; // 1 once the reward is collected
}

/** With its finder's looks. */
export class NT1Data extends NT1Base {
  headIcon = 0;
  headUrl = "";
  job = 1;
  jobW = 0;
  jobT = 1; // 0 counts as 1
  cLv = 0;
  curTitle = 0;
  roleType = 0;
}

export class NTAuctionData extends NT1Base_1 {
  ntaCfgId = 0; // the lot's row
  usernameB = ""; // the highest bidder
  nicknameB = "";
  val = 0; // the highest bid
  sT = 0;
  eT = 0;
}

/** A red packet collected from the treasure auction. */
export class NTHongBao {
  time = 0;
  nickname = ""; // who paid for it
  invStr: InventoryText = "";
}

/** Its `status` tells of the bet's reward, its `eT` whether the bet still runs. */
export class NTBetData extends NT1Base {
  num = 0; // how many have bet
  val = 0; // the player's stake
}

/** As it travels. */
export type NTBet = Plain<NTBetData>;

/** Stages of a contest day. */
export enum NTStage {
  /** No contest today, or not yet. */
  Closed = 0,
  /** Treasures are found and screened. */
  Screening = 1,
  /** The best of them are judged, and bet on. */
  Contest = 2,
  /** The places are known. */
  Over = 3,
}

/** A contest day, as one player sees it. */
export interface NTContest {
  stage: NTStage;
  /** End of the stage; closed, when the next day opens. */
  eT: number;
  /** Whose contest it is, or will be: rows of `VQNT`. */
  treasures: number[];
  /** How often he may still look today. */
  finds: number;
  /** When the bets on each treasure close. */
  betsEnd: number[];
  entries: NTBet[];
  /** His bets of earlier days. */
  past: NTBet[];
  /** The finders' names. */
  names: Record<string, string>;
}

export const VQRareTreasureMsg: RecordIds = {
  8301: VQ_UserOneNTData,
  8302: VQ_UserNTData,
};
