import {
  ARRAY,
  CLASS,
  INT32,
  MessageBase,
  STRING,
  UINT16,
  UINT32,
  UINT8,
  fields,
} from "../messageBase";
import type { RecordIds } from "../messageBase";
import { CollectionItem } from "./CollectionMsg";
import { DeputyGS2C } from "./DeputyGS2C";
import { EquipGS2C } from "./EquipGS2C";
import { InventoryAddGS2C } from "./Inventory";
import { ItemGS2C } from "./ItemGS2C";
import { LingBaoItem } from "./LingBaoMsg";

const ITEM_KIND = 0;
const BADGE_KIND = 75;

/** The bag kind of an id: 0 an item, 75 a name badge. */
export function GetTypeFromBagId(id: number): number {
  return Math.floor((id % 10_000_000) / 100_000);
}

/** A timed treasure box. */
export class TimeBox extends MessageBase {
  static override DES = fields(() => [
    ["index", UINT8],
    ["boxId", UINT32],
    ["eT", UINT32],
    ["helpNum", UINT8],
  ]);

  /** Its slot, from 0, and its place in `timeBoxArr`. */
  index = 0;
  /** The box's item; 0 for an empty slot. */
  boxId = 0;
  /** When it opens. */
  eT = 0;
  /** How often a partner has helped. */
  helpNum = 0;
}

export class BoxBag extends MessageBase {
  static override DES = fields(() => [["timeBoxArr", ARRAY, [CLASS, TimeBox]]]);
  static override CLEARED = ["timeBoxArr"];

  timeBoxArr: TimeBox[] = [];
}

/** The pets that are in no formation. */
export class DeputyBag extends MessageBase {
  static override DES = fields(() => [["deputyArr", ARRAY, [CLASS, DeputyGS2C]]]);
  static override CLEARED = ["deputyArr"];

  deputyArr: DeputyGS2C[] = [];

  /** The places of the pet bag that a list takes up; a gap takes none. */
  static getDeputyLength(list: readonly (DeputyGS2C | null | undefined)[]): number {
    return list.filter(Boolean).length;
  }
}

/** The player's bag. */
export class BagDataGS2C extends MessageBase {
  static override DES = fields(() => [
    ["itemArr", ARRAY, [CLASS, ItemGS2C]],
    ["equipArr", ARRAY, [CLASS, EquipGS2C]],
    ["deputyBagData", CLASS, DeputyBag],
    ["adventureArr", ARRAY, [CLASS, ItemGS2C]],
    ["adventureUse", ARRAY, [UINT32]],
    ["badgeArr", ARRAY, [CLASS, ItemGS2C]],
    ["depEquArr", ARRAY, [CLASS, EquipGS2C]],
    ["collectionArr", ARRAY, [CLASS, CollectionItem]],
    ["lingbaoArr", ARRAY, [CLASS, LingBaoItem]],
    ["chipsArr", ARRAY, [CLASS, ItemGS2C]],
    ["boxData", CLASS, BoxBag],
    ["equBagCount", UINT32],
    ["depEquCount", UINT32],
    ["deputyBagCount", UINT32],
    ["collectionCount", UINT32],
  ]);
  static override CLEARED = [
    "equipArr",
    "itemArr",
    "deputyBagData",
    "adventureArr",
    "badgeArr",
    "depEquArr",
    "collectionArr",
    "lingbaoArr",
    "chipsArr",
  ];
  static override RENEWED = ["adventureUse"];

  itemArr: ItemGS2C[] = [];
  equipArr: EquipGS2C[] = [];
  deputyBagData = new DeputyBag();
  adventureArr: ItemGS2C[] = [];
  /** The adventures already completed. */
  adventureUse: number[] = [];
  badgeArr: ItemGS2C[] = [];
  /** Pet equipment. */
  depEquArr: EquipGS2C[] = [];
  collectionArr: CollectionItem[] = [];
  lingbaoArr: LingBaoItem[] = [];
  chipsArr: ItemGS2C[] = [];
  boxData = new BoxBag();
  /** The four counts are capacities. */
  equBagCount = 0;
  depEquCount = 0;
  deputyBagCount = 0;
  collectionCount = 0;

  getItem(id: number): ItemGS2C | null {
    return withId(this.itemArr, id);
  }

  getItemCount(id: number): number {
    return this.getItem(id)?.num ?? 0;
  }

  getBadge(id: number): ItemGS2C | null {
    return withId(this.badgeArr, id);
  }

  /** Equipment and pet equipment share one range of unique ids. */
  getEquip(id: number): EquipGS2C | null {
    return withId(this.equipArr, id) ?? withId(this.depEquArr, id);
  }

  getDeputy(id: number): DeputyGS2C | null {
    return withId(this.deputyBagData.deputyArr, id);
  }

  getCollection(id: string): CollectionItem | null {
    return withId(this.collectionArr, id);
  }

  getLingbaoIndex(cfgId: number): number {
    return this.lingbaoArr.findIndex((lingbao) => lingbao.cfgId === cfgId);
  }

  /** Whether the bag holds that many of an item or badge. */
  chkItemCount(costId: number, costNum: number): boolean {
    if (costNum === 0) return true;
    const kind = GetTypeFromBagId(costId);
    if (kind !== ITEM_KIND && kind !== BADGE_KIND) return false;
    const stack = kind === ITEM_KIND ? this.getItem(costId) : this.getBadge(costId);
    return stack !== null && stack.num >= costNum;
  }

  /** Keeps a copy, unless the bag is full or holds the piece. `otherRoom`: the player's extra slots. */
  addEquip(equ: EquipGS2C, otherRoom = 0): boolean {
    return this.addPiece(this.equipArr, this.equBagCount + otherRoom, equ);
  }

  addDepEquip(equ: EquipGS2C, otherRoom = 0): boolean {
    return this.addPiece(this.depEquArr, this.depEquCount + otherRoom, equ);
  }

  addDeputy(equ: DeputyGS2C, otherRoom = 0, isChkBagRoom = true): boolean {
    const { deputyArr } = this.deputyBagData;
    if (isChkBagRoom && DeputyBag.getDeputyLength(deputyArr) >= this.deputyBagCount + otherRoom) {
      console.error(`增加副舰时背包满了。 equ: ${JSON.stringify(equ)}`);
      return false;
    }
    if (this.getDeputy(equ.id)) return false;
    deputyArr.push(new DeputyGS2C().copydata(equ));
    return true;
  }

  addBadge(id: number, count: number): void {
    const stack = this.getBadge(id);
    if (stack) stack.num += count;
    else this.badgeArr.push(ItemGS2C.of(id, count));
  }

  /** Updates the lingbao of that kind and gives its place, or keeps a copy and gives -1. */
  addLingbao(item: LingBaoItem): number {
    const at = this.getLingbaoIndex(item.cfgId);
    if (at < 0) this.lingbaoArr.push(new LingBaoItem().copydata(item));
    else this.lingbaoArr[at].copydata(item);
    return at;
  }

  private addPiece(pieces: EquipGS2C[], capacity: number, equ: EquipGS2C): boolean {
    if (pieces.length >= capacity) {
      console.error(`增加装备时背包满了。 equ: ${JSON.stringify(equ)}`);
      return false;
    }
    if (this.getEquip(equ.id)) return false;
    pieces.push(new EquipGS2C().copydata(equ));
    return true;
  }
}

/** Pieces have left the bag. */
export class DelEquipGS2C extends MessageBase {
  static override DES = fields(() => [
    ["type", UINT8],
    ["equIdArr", ARRAY, [UINT32]],
  ]);
  static override CLEARED = ["equIdArr"];

  /** An `EquipOwner`. */
  type = 0;
  equIdArr: number[] = [];
}

/** Asks to open a function; the answer carries 0 when it stays shut. */
export class FunctionOpenMSG extends MessageBase {
  static override DES = fields(() => [["function_open_id", UINT32]]);

  function_open_id = 0;
}

/** Claims a gift pack. */
export class GetGiftC2GS extends MessageBase {
  static override DES = fields(() => [["cfgId", UINT16]]);

  cfgId = 0;
}

/** How often a gift pack was taken. Sent alone it adds or updates the entry. */
export class OneGiftData extends MessageBase {
  static override DES = fields(() => [
    ["cfgId", UINT16],
    ["count", UINT32],
  ]);

  cfgId = 0;
  count = 0;
}

/** Buys stamina, or claims that of a fixed time. */
export class BuyPowerC2GS extends MessageBase {
  static override DES = fields(() => [
    ["type", UINT8],
    ["val", UINT8],
  ]);

  /** A `StaminaSource`. */
  type = 0;
  /** Which fixed time, from 0. */
  val = 0;
}

export class BuyPowerGS2C extends MessageBase {
  static override DES = fields(() => [
    ["type", UINT8],
    ["power_buy_count", UINT8],
    ["power", UINT32],
    ["invArr", ARRAY, [CLASS, InventoryAddGS2C]],
  ]);
  static override CLEARED = ["invArr"];

  type = 0;
  power_buy_count = 0;
  /** The player's stamina. */
  power = 0;
  /** What the purchase has cost. */
  invArr: InventoryAddGS2C[] = [];
}

/** Composes fragments into their item. */
export class ItemComposeC2GS extends MessageBase {
  static override DES = fields(() => [
    ["cfgId", UINT32],
    ["num", UINT32],
    ["z7z8Str", STRING],
  ]);

  cfgId = 0;
  /** The fragments to use up. */
  num = 0;
  /** For a fragment with a choice of reward, the index into its `boxItemShow`. */
  z7z8Str = "";
}

/** Uses up stacks of items; the answer carries the stacks used. */
export class ItemDecomposeMSG extends MessageBase {
  static override DES = fields(() => [
    ["itemArr", ARRAY, [CLASS, ItemGS2C]],
    ["valArr", ARRAY, [INT32]],
  ]);

  itemArr: ItemGS2C[] = [];
  /** One argument an item, where the item takes one. */
  valArr: number[] = [];
}

function withId<T extends { id: unknown }>(entries: readonly T[], id: T["id"]): T | null {
  return entries.find((entry) => entry.id === id) ?? null;
}

export const BagMsg: RecordIds = {
  401: TimeBox,
  402: BoxBag,
  403: DeputyBag,
  404: BagDataGS2C,
  405: DelEquipGS2C,
  406: FunctionOpenMSG,
  407: GetGiftC2GS,
  408: OneGiftData,
  409: BuyPowerC2GS,
  410: BuyPowerGS2C,
  411: ItemComposeC2GS,
  412: ItemDecomposeMSG,
};
