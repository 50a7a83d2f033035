import { fields, INT32, MessageBase } from "../messageBase";

/** The player's amount of each currency. */
export class CurrencyData extends MessageBase {
  static override DES = fields(() => [
    ["GOLD", INT32],
    ["MONEY", INT32],
    ["POWER", INT32],
    ["ACTIVE", INT32],
    ["STORYEXP", INT32],
    ["WEEKEXP", INT32],
    ["WBB", INT32],
    ["CAVEGOLD", INT32],
    ["DRAGON", INT32],
    ["TECHEXP", INT32],
    ["GDFUND", INT32],
    ["GDEXP", INT32],
  ]);

  GOLD = 0; // jade, the precious currency
  MONEY = 0; // coins
  POWER = 0; // stamina
  ACTIVE = 0; // action points of the maze
  STORYEXP = 0; // activeness of the day
  WEEKEXP = 0; // activeness of the week
  WBB = 0; // the dog's coins
  CAVEGOLD = 0;
  DRAGON = 0;
  TECHEXP = 0;
  GDFUND = 0;
  GDEXP = 0;
}
