import {
  ARRAY,
  CLASS,
  FLOAT64,
  INT32,
  MessageBase,
  STRING,
  UINT32,
  UINT8,
  fields,
} from "../messageBase";
import type { RecordIds } from "../messageBase";

/** A prompt for the player. */
export class CodeGS2C extends MessageBase {
  static override DES = fields(() => [
    ["codeStr", STRING],
    ["kf_username", STRING],
  ]);

  /** An error code, or a free text to show. */
  codeStr: string | number = 0;
  kf_username = "";
}

/** The server's clock, in seconds. */
export class GetSvrTimeGS2C extends MessageBase {
  static override DES = fields(() => [["time", UINT32]]);

  time = 0;
}

/** One attribute of a power preview. */
export class CombatItem extends MessageBase {
  static override DES = fields(() => [
    ["key", STRING],
    ["val", INT32],
  ]);

  key = "";
  val = 0;
}

/** An idle income has opened. */
export class GongNengKaiQiMSG extends MessageBase {
  static override DES = fields(() => [["type", UINT8]]);

  /** An `IdleIncomeKind`. */
  type = 0;
}

/** Asks for, or updates, one of the star mine's counters. */
export class UpdateCountTimeMSG extends MessageBase {
  static override DES = fields(() => [
    ["type", UINT8],
    ["count", UINT8],
    ["time", UINT32],
  ]);

  /** 1 explorations, 2 colony refreshes, 3 early harvests, 4 guild helps, 5 the last call for help. */
  type = 0;
  count = 0;
  /** When the count's refresh period began. */
  time = 0;
}

/** A subscription through the messaging app has succeeded. */
export class WXSubscribeMsg extends MessageBase {
  static override DES = fields(() => [["jsonStr", STRING]]);

  /** The channel's answer: `site`, `template_id` and `uid`. */
  jsonStr = "";
}

/** Asks what a change would do to the player's power. */
export class CombatChgPreviewC2GS extends MessageBase {
  static override DES = fields(() => [["combatChgType", UINT32]]);

  /** A `PowerPreviewKind`. */
  combatChgType = 0;
}

export class CombatChgPreviewGS2C extends MessageBase {
  static override DES = fields(() => [
    ["combatChgType", UINT32],
    ["combatChg", FLOAT64],
    ["combatChg_pt", FLOAT64],
    ["propArr", ARRAY, [CLASS, CombatItem]],
  ]);

  combatChgType = 0;
  /** The power after the change, not the difference. */
  combatChg = 0;
  /** The same for the main ship. */
  combatChg_pt = 0;
  /** The attributes that change, with their new values. */
  propArr: CombatItem[] = [];
}

/** The server-merge tool's check of its configuration, a JSON text. */
export class CombineGMChkCfgMsg extends MessageBase {
  static override DES = fields(() => [["str", STRING]]);

  str = "";
}

export const GCommonMsg: RecordIds = {
  101: CodeGS2C,
  102: GetSvrTimeGS2C,
  103: CombatItem,
  104: GongNengKaiQiMSG,
  105: UpdateCountTimeMSG,
  106: WXSubscribeMsg,
  107: CombatChgPreviewC2GS,
  108: CombatChgPreviewGS2C,
  109: CombineGMChkCfgMsg,
};
