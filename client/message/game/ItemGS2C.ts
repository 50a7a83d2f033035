import { ARRAY, BOOLEAN, INT32, MessageBase, UINT32, fields } from "../messageBase";
import type { RecordIds } from "../messageBase";

/** One stack of items. */
export class ItemGS2C extends MessageBase {
  static override DES = fields(() => [
    ["id", UINT32],
    ["num", INT32],
    ["isFirst", BOOLEAN],
    ["eTArr", ARRAY, [UINT32]],
  ]);

  id = 0;
  /** In a delta, negative for a loss. */
  num = 0;
  /** An antique that is gained for the first time. */
  isFirst = false;
  /** When the time-limited units of the stack end. */
  eTArr: number[] = [];
  /** Where the stack came from; it never travels. */
  declare from?: number;

  static of(id: number, num: number): ItemGS2C {
    return Object.assign(new ItemGS2C(), { id, num });
  }
}

export const ItemMsg: RecordIds = {
  351: ItemGS2C,
};
