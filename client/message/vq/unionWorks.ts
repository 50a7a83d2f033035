import { type eUnionHelp, eUnionWonderType } from "../enums";
import type { DeputyGS2C } from "../game/DeputyGS2C";
import type { Plain } from "../json";

/** A request for help. */
export class unionHelp {
  username = "";
  guid = "";
  type: eUnionHelp | 0 = 0;
  str = ""; // what is helped: a row id or a guid, by `type`
  time = 0;
  validTime = 0; // seconds
  useList: string[] = []; // who has helped
  count = 0; // helps wanted
  isOver = false;
  z7z8Arr: number[] = []; // of a bargain: what each of `useList` cut off
}

export class cUnionHelp extends unionHelp {
  nickname = "";
  headIcon = 0;
  headUrl = "";
  curTitle = 0;
  cLv = 0;
}

/** One cut of a bargain's price. */
export class helpUser {
  time = 0;
  username = "";
  cutPrice = 0;
  nickname = "";
  headIcon = 0;
  headUrl = "";
  cLv = 0;
}

/** The player's running bargain in the help shop. */
export class unionHelpShopItem {
  guid = "";
  time = 0; // when he asked for help
  id = 0;
  curPrice = 0;
  cutList: helpUser[] = [];
}

/** A science that takes donations. */
export class unionScienceItem {
  id = 0;
  value = 0; // donated so far
  recommend = false;
}

/** One of the player's sites in the guild mine. */
export class unionMine {
  guid = "";
  type = 0; // 4 is the joint site
  id = 0;
  ctime = 0; // start of the digging
  time = 0; // its end
  petqualitynum = 0; // pets needed of the row's quality
  pettype = 0;
  pettypenum = 0;
  petlv = 0;
  petlvnum = 0;
  petList: Plain<DeputyGS2C>[] = [];
  isOver = false; // the reward is claimed
  isHelp = false; // help was asked for
}

/** Another member's site. */
export class OtherUnionMine {
  username = "";
  nickname = "";
  headIcon = 0;
  headUrl = "";
  job = 0;
  sex = 0;
  guid = "";
  type = 0;
  id = 0;
  ctime = 0;
  time = 0;
  petList: Plain<DeputyGS2C>[] = [];
  combatPower = 0;
  cLv = 1;
}

export class unionMineData {
  unionMineList: Record<string, unionMine> = {}; // by guid
  reward: [inventory: string, count: number] = ["", 0]; // not yet claimed
  setNum = 0; // settings left at `setNumTime`
  setNumTime = 0;
}

/** A member's cart, parked at a wonder. */
export class unionWonderBuildBase {
  username = "";
  type = eUnionWonderType.Null;
  startTime = 0;
  curCar = 0;
}

/** The player's wishes at the wonder. */
export class UnionWonderWishData {
  wishTime = 0;
  wishCount = 0;
  changeCount = 0; // changes of fortune
  dice: number[] = [];
}
