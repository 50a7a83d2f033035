import { ARRAY, CLASS, MessageBase, UINT16, fields } from "../messageBase";
import type { RecordIds } from "../messageBase";

export class oneEventGroup extends MessageBase {
  static override DES = fields(() => [
    ["id", UINT16],
    ["curSubId", UINT16],
  ]);

  id = 0;
  /** The sub-event under way. */
  curSubId = 0;
}

export class DBEventData extends MessageBase {
  static override DES = fields(() => [["groupArr", ARRAY, [CLASS, oneEventGroup]]]);

  groupArr: oneEventGroup[] = [];
}

/** Unlocks an event group; the answer is its `oneEventGroup`. */
export class DBEventUnlockC2GS extends MessageBase {
  static override DES = fields(() => [["id", UINT16]]);

  id = 0;
}

export class DBEventStartC2GS extends MessageBase {
  static override DES = fields(() => [["id", UINT16]]);

  id = 0;
}

/** Asks for the scene of a sub-event, which the server draws into `portId`. */
export class GetDBEventRandomPortMSG extends MessageBase {
  static override DES = fields(() => [
    ["id", UINT16],
    ["curSubId", UINT16],
    ["portId", UINT16],
  ]);

  id = 0;
  curSubId = 0;
  portId = 0;
}

export const DBEventMsg: RecordIds = {
  1501: oneEventGroup,
  1502: DBEventData,
  1503: DBEventUnlockC2GS,
  1504: DBEventStartC2GS,
  1505: GetDBEventRandomPortMSG,
};
