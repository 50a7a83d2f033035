import { GambleStoneStage } from "../enums";
import type { Plain } from "../json";
import { MsgTool } from "../messageBase";

/** What all raw stones have. */
export class GambleStoneBase00 {
  signs: number[] = []; // in the order in which they showed
  jiazhi = 0; // its worth now
}

export class GambleStoneBase0 extends GambleStoneBase00 {
  gsId = 0; // its row
  gjId = 0; // the jade inside
}

/** A stone of the live gambling. */
export class GambleStoneBase extends GambleStoneBase0 {
  stoneId = ""; // the server, "-", the day's first second, "-", its number from 0
  stage: GambleStoneStage = GambleStoneStage.Sale;
  username = ""; // the buyer
  buyNum = 0; // the price paid
  sT = 0;
  eT = 0;

  static copydataB2A(a: GambleStoneBase, b: GambleStoneBase): void {
    MsgTool.copyDataB2A_1(a, b);
    MsgTool.copyDataArrB2A(Number, a.signs, b.signs);
  }
}

/** With its buyer's looks. */
export class GambleStoneData extends GambleStoneBase {
  nickname = "";
  headIcon = 0;
  headUrl = "";
  cLv = 0;
  curTitle = 0;
}

export class GambleStoneGuessData extends GambleStoneData {
  val = 0; // the guess: 1 it gains, 2 it loses, 0 none
  status = 0; // 1 once the reward is collected

  /** Takes fresh data of its stone, and keeps the guess. */
  static refresh(guess: GambleStoneGuessData, stone: GambleStoneBase): void {
    const { val, status } = guess;
    GambleStoneBase.copydataB2A(guess, stone);
    Object.assign(guess, { val, status });
  }
}

/** A bout that is over, as the records list it. */
export class GambleStoneResultData extends GambleStoneData {
  name = ""; // the stone's
  timeStamp = 0; // it is listed from here on
}

/** The event of a day. Its set selects the rows of settings, stones and reward previews. */
export interface GambleDay {
  crossServer: boolean;
  setId: number;
}

/** Somebody in the hall, as the seats show him. */
export interface GambleStoneGuest {
  username: string;
  nickname: string;
  cLv: number;
  curTitle: number;
  headIcon: number;
}

/** A stone from the treasure pavilion. */
export class GambleSmallStoneData extends GambleStoneBase0 {
  count = 0; // knocks made: it has as many as signs
  jiazhiArr: number[] = []; // its worth at each sign
  mail = 0; // 1 once the result is mailed
  setId = 0; // the settings row of its pavilion
}

export class GambleAuctionBase0 extends GambleStoneBase00 {
  stoneId = ""; // formed as in `GambleStoneBase`
  gsaId = 0; // its row
  gaId = 0; // the jade inside
  jiazhiArr: number[] = []; // its worth at each sign
}

/** An auctioned stone with its highest bid. */
export class GambleAuctionBase extends GambleAuctionBase0 {
  username = "";
  buyNum = 0;
  sT = 0;
  eT = 0; // end of the bidding, or in a trade record of the opening

  static copydataB2A(a: Plain<GambleAuctionBase>, b: Plain<GambleAuctionBase>): void {
    MsgTool.copyDataB2A_1(a, b);
    MsgTool.copyDataArrB2A(Number, a.signs, b.signs);
    MsgTool.copyDataArrB2A(Number, a.jiazhiArr, b.jiazhiArr);
  }

  copydata(obj: Plain<GambleAuctionBase>): this {
    GambleAuctionBase.copydataB2A(this, obj);
    return this;
  }
}

/** As it is listed to the player, with the bidder's looks. */
export class GambleAuctionData extends GambleAuctionBase {
  headIcon = 0;
  headUrl = "";
  nickname = "";
  cLv = 0;
  curTitle = 0;
  isBid = false; // the player has bid on it
  heartNum = 0; // his target price, 0 for none
}

export class GambleAuctionChatBase {
  username = "";
  sT = 0;
  str = "";

  copydata(obj: object): void {
    MsgTool.copyDataB2A_1(this, obj);
  }
}

export class GambleAuctionChatData extends GambleAuctionChatBase {
  headIcon = 0;
  headUrl = "";
  nickname = "";
  job = 1;
  jobW = 0;
  jobT = 1; // 0 counts as 1
  cLv = 0;
  curTitle = 0;
  roleType = 0;
}
