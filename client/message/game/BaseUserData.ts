import { FLOAT64, MessageBase, STRING, UINT16, UINT32, UINT8, fields } from "../messageBase";
import type { RecordIds } from "../messageBase";

/** Who a player is. */
export class BaseUserData1 extends MessageBase {
  static override DES = fields(() => [
    ["username", STRING],
    ["nickname", STRING],
    ["headIcon", UINT32],
    ["headUrl", STRING],
    ["curTitle", UINT32],
    ["sex", UINT8],
    ["cLv", UINT32],
  ]);

  /** The player's unique id. */
  username = "";
  nickname = "";
  /** The frame's id times 10000, plus the head's id. */
  headIcon = 0;
  headUrl = "";
  curTitle = 0;
  sex = 0;
  /** The level. */
  cLv = 0;
}

/** Another player, as rankings and lists show him. */
export class BaseUserData extends BaseUserData1 {
  static override DES = fields(() => [
    ["fId", STRING],
    ["fName", STRING],
    ["fFlagStr", STRING],
    ["shipGrade", UINT32],
    ["combatPower", FLOAT64],
    ...BaseUserData1.DES,
  ]);

  /** The guild. */
  fId = "";
  fName = "";
  fFlagStr = "";
  /** The role's grade. */
  shipGrade = 1;
  combatPower = 0;
}

/** A player's level alone. */
export class BasePlayerData1 extends MessageBase {
  static override DES = fields(() => [["cLv", UINT8]]);

  cLv = 0;
}

/** One row of a ranking. */
export class BaseUserRankData extends BaseUserData {
  static override DES = fields(() => [["rank", UINT16], ["score", UINT16], ...BaseUserData.DES]);

  rank = 0;
  score = 0;
}

export const BaseUserMsg: RecordIds = {
  501: BaseUserData1,
  502: BaseUserData,
  503: BasePlayerData1,
  504: BaseUserRankData,
};
