/*
 * Binds the sheets of items, currencies and their sources to their keys. Items are grouped by type
 * while they load, whereas item shows are searched on demand and the answers kept. `VQOutputTbl`
 * joins the tables: it takes a key to an item or a currency, and from there to the entry that
 * tells its source.
 */
import { table } from "./accessor";
import type { ItemKey } from "./cells";
import { append } from "./groups";
import * as tbl from "./rows/basics";

export class VQCurrencyTbl extends table(tbl.VQCurrency, "id", "define") {
  static getCfgById(id: number): VQCurrencyTbl | undefined {
    return VQCurrencyTbl.getCfg(id);
  }

  /**
   * Only the exact "gold" is translated; other keys must match a `define` or an id as written.
   */
  static getCfgByKey(key: ItemKey): VQCurrencyTbl | undefined {
    return VQCurrencyTbl.getCfg(key === "gold" ? "GOLD" : key);
  }
}

export class VQItemTbl extends table(tbl.VQItem, "id") {
  static readonly DIC_TYPE = new Map<number, VQItemTbl[]>();

  /**
   * For a known type this is the index's own list, so callers must copy it before they sort or
   * change it.
   */
  static getCfgArr(type: number): VQItemTbl[] {
    return VQItemTbl.DIC_TYPE.get(type) ?? [];
  }

  override onLoad(): void {
    append(VQItemTbl.DIC_TYPE, this.type, this);
  }
}

export class VQItemHintTbl extends table(tbl.VQItemHint, "id") {
  /** All hints, whatever the type. */
  static getCfgArr(_type?: number): readonly VQItemHintTbl[] {
    return VQItemHintTbl.getAllCfg();
  }
}

export class VQItemPurchaseTbl extends table(tbl.VQItemPurchase, "type") {
  static readonly getCfgAll = VQItemPurchaseTbl.getAllCfg;
}

export class VQItemShowTbl extends table(tbl.VQItemShow, "id") {
  /** Answers so far, misses too: most items have no show. */
  private static readonly _temp = new Map<ItemKey, VQItemShowTbl | undefined>();

  static getCfgByItemId(itemId: ItemKey): VQItemShowTbl | undefined {
    const { DIC, _temp } = VQItemShowTbl;
    // Nothing is remembered before the sheet is loaded, or an early miss would hide the row for
    // good. `has` and not the value is tested, so that a stored miss is not searched again.
    if (DIC && !_temp.has(itemId))
      _temp.set(
        itemId,
        DIC.values.find((row) => row.itemId === itemId),
      );
    return _temp.get(itemId);
  }
}

export class VQItemTypeTbl extends table(tbl.VQItemType, "type") {}

export class VQMaterialTbl extends table(tbl.VQMaterial, "id") {}

export class VQMaterialSetTbl extends table(tbl.VQMaterialSet, "type") {
  static readonly getCfgAll = VQMaterialSetTbl.getAllCfg;
}

export class VQModuleTbl extends table(tbl.VQModule, "id") {}

export class VQOldBookTbl extends table(tbl.VQOldbook, "id") {}

export class VQOutputTbl extends table(tbl.VQOutput, "id") {
  /** The entries that tell where an item or a currency comes from. */
  static getCfgByItem(key: ItemKey): number[] {
    // Items go first, so a number found in both tables means the item. A word such as "GOLD" turns
    // into NaN for the item table and is then looked up as a currency.
    const row = VQItemTbl.getCfg(Number(key)) ?? VQCurrencyTbl.getCfgByKey(key);
    // The list holds one entry at most; it is empty when the key is unknown or its `outputid` has
    // no row.
    return row && VQOutputTbl.getCfg(row.outputid) ? [row.outputid] : [];
  }

  /** `desc` and `link` (game panels) run side by side. */
  static getOutPutTbl(entry: number): VQOutputTbl | undefined {
    return VQOutputTbl.getCfg(entry);
  }
}

export class VQResourceRecoveryTbl extends table(tbl.VQResourceRecovery, "typeId") {}

export class VQRewardMgrTbl extends table(tbl.VQRewardMgr, "reward_type") {}

export class VQRewardTypeTbl extends table(tbl.VQRewardType, "id") {}
