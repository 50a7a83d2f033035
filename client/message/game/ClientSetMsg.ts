import { CustomIndexEm } from "../enums";
import { ARRAY, fields, MessageBase, type RecordIds, STRING, UINT8 } from "../messageBase";

/** The client's own data, as the server keeps it. */
export class ClientSetData extends MessageBase {
  static override DES = fields(() => [
    ["v1", ARRAY, [STRING]],
    ["v2", ARRAY, [STRING]],
  ]);

  v1: string[] = []; // one JSON text for each `CustomIndexEm`
  v2: string[] = [];
}

/** Stores one index of the client's own data. A text above 60,000 bytes is refused, never cut. */
export class ClientSetDataC2GS extends MessageBase {
  static override DES = fields(() => [
    ["v1", STRING],
    ["index", UINT8],
  ]);

  v1 = "";
  index = CustomIndexEm.Tessel;
}

export const ClientSetMsg: RecordIds = {
  5601: ClientSetData,
  5602: ClientSetDataC2GS,
};
