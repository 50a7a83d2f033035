import { ARRAY, CLASS, INT32, MessageBase, STRING, fields } from "../messageBase";
import type { RecordIds } from "../messageBase";

/** Sent alone it sets a currency; inside an inventory delta it adds to it. */
export class CurrencyGS2C extends MessageBase {
  static override DES = fields(() => [
    ["key", STRING],
    ["val", INT32],
  ]);

  key = "";
  val = 0;

  setCurrency(keyname: string, val: number): void {
    this.key = keyname;
    this.val = val;
  }
}

/** Asks for the amounts of currencies again. */
export class CurrencyUpdateC2GS extends MessageBase {
  static override DES = fields(() => [["keyArr", ARRAY, [STRING]]]);
  static override CLEARED = ["keyArr"];

  keyArr: string[] = [];
}

/** Sets several currencies at once. */
export class InventorySetGS2C extends MessageBase {
  static override DES = fields(() => [["currencyArr", ARRAY, [CLASS, CurrencyGS2C]]]);
  static override CLEARED = ["currencyArr"];

  currencyArr: CurrencyGS2C[] = [];

  setCurrency(key: string, val: number): void {
    const currency = new CurrencyGS2C();
    currency.setCurrency(key, val);
    this.currencyArr.push(currency);
  }
}

export const CurrencyMsg: RecordIds = {
  301: CurrencyGS2C,
  302: CurrencyUpdateC2GS,
  303: InventorySetGS2C,
};
