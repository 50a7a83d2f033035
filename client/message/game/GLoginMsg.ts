import { MessageBase, STRING, UINT32, UINT8, fields } from "../messageBase";
import type { RecordIds } from "../messageBase";

/** The day has changed while the player is online. */
export class EveryDayChgGS2C extends MessageBase {
  static override DES = fields(() => [["svrTime", UINT32]]);

  svrTime = 0;
}

/** Sets the role's nickname and look. */
export class GuideChgNicknameMSG extends MessageBase {
  static override DES = fields(() => [
    ["type", UINT8],
    ["nickname", STRING],
    ["headIcon", UINT32],
    ["headUrl", STRING],
    ["chat", UINT32],
    ["sex", UINT8],
    ["partner", UINT32],
  ]);

  /** A `RenameKind`. */
  type = 0;
  nickname = "";
  headIcon = 0;
  headUrl = "";
  /** The chat frame. */
  chat = 0;
  /** 1 is male. */
  sex = 0;
  /** The dog. */
  partner = 0;
}

/** Binds the account to a platform account; the server sends it back on success. */
export class UserBindMsg extends MessageBase {
  static override DES = fields(() => [
    ["type", UINT8],
    ["userBind", STRING],
  ]);

  /** 1: an outside account, whose id is `userBind`. */
  type = 0;
  userBind = "";
}

/** Ends the player's state that the server sends after the login. */
export class InitEndGS2C extends MessageBase {}

export const GLoginMsg: RecordIds = {
  201: EveryDayChgGS2C,
  202: GuideChgNicknameMSG,
  203: UserBindMsg,
  204: InitEndGS2C,
};
