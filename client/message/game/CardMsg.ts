/*
 * Declares the records about crew members and their tasks. Each class lists its fields with their
 * wire types in `DES` and gives each a starting value below; list records nest the single ones
 * through `CLASS`. The table at the end gives each class its number.
 */
import { enumStatus } from "../enums";
import { ARRAY, CLASS, MessageBase, UINT32, UINT8, fields, findLastEntry } from "../messageBase";
import type { Found, RecordIds } from "../messageBase";

/** One crew member. Sent alone it adds or updates him. */
export class OneCardInfo extends MessageBase {
  static override DES = fields(() => [
    ["cfgId", UINT32],
    ["status", UINT8],
  ]);

  cfgId = 0;
  status = 0;

  /**
   * Makes no new object: `obj` is copied into this instance, which is then returned.
   */
  clone(obj: object | null | undefined): this {
    return this.copydata(obj);
  }
}

export class CardsData extends MessageBase {
  static override DES = fields(() => [["cardsArr", ARRAY, [CLASS, OneCardInfo]]]);

  cardsArr: OneCardInfo[] = [];

  /**
   * The last match wins if a `cfgId` occurs twice. Without a match the result is still a pair, so
   * callers can destructure it, but must test for null or -1.
   */
  getOne(cfgId: number): Found<OneCardInfo> | [null, -1] {
    return findLastEntry(this.cardsArr, (card) => card.cfgId === cfgId) ?? [null, -1];
  }
}

export class UpdateCardExpLvMSG extends MessageBase {
  static override DES = fields(() => [["cardsArr", ARRAY, [CLASS, OneCardInfo]]]);

  cardsArr: OneCardInfo[] = [];

  override clear(): void {
    super.clear();
    this.cardsArr = this.voidList(this.cardsArr);
  }
}

/** Claims a crew reward. */
export class GetCardTaskMSG extends MessageBase {
  static override DES = fields(() => [
    ["type", UINT8],
    ["cfgId", UINT32],
  ]);

  /** 0 that of a task group, 1 that of one task. */
  type = 0;
  cfgId = 0;
}

export class OneCardTask extends MessageBase {
  static override DES = fields(() => [
    ["cfgId", UINT32],
    ["count", UINT32],
    ["status", UINT8],
  ]);

  cfgId = 0;
  count = 0;
  status = enumStatus.def0;
}

export class CardTaskArrGS2C extends MessageBase {
  static override DES = fields(() => [["type1Arr", ARRAY, [CLASS, OneCardTask]]]);

  /** The tasks that count how often something is done. */
  type1Arr: OneCardTask[] = [];

  /**
   * Hands the flag on to the base class, which `UpdateCardExpLvMSG` calls without one.
   */
  override clear(isResetDic = true): void {
    super.clear(isResetDic);
    this.type1Arr = this.voidList(this.type1Arr);
  }
}

export class CardMsg extends MessageBase {
  static override DES = fields(() => [
    ["type", UINT8],
    ["cfgId", UINT32],
  ]);

  /** 1 buys the crew member. */
  type = 0;
  cfgId = 0;
}

/**
 * Only the number tells apart records of equal layout, such as 1302 and 1303, or 1304 and 1307.
 */
export const CardMessages: RecordIds = {
  1301: OneCardInfo,
  1302: CardsData,
  1303: UpdateCardExpLvMSG,
  1304: GetCardTaskMSG,
  1305: OneCardTask,
  1306: CardTaskArrGS2C,
  1307: CardMsg,
};
