import { ItemKindEm } from "../../../message/enums";
import { CurrencyGS2C } from "../../../message/game/CurrencyGS2C";
import { ItemGS2C } from "../../../message/game/ItemGS2C";
import { single } from "../../single";
import { type ItemKey, type ItemPair, VQCurrencyTbl, VQItemTbl, VQQualityTbl } from "../../tbl";
import { StringUtils } from "../../utils/StringUtils";
import { entriesOf, pairOf, type RewardEntry } from "./RewardEntry";
import { mergePairs } from "./rules";
import {
  currencyIconUrl,
  frameUrl,
  iconUrl,
  isCurrencyKey,
  lookOf,
  shownGrade,
  TOP_GRADE,
} from "./rewardLook";

/** Their records have an id of their own, and name their row in `cfgId`. */
const PIECES: readonly ItemKindEm[] = [
  ItemKindEm.Equip,
  ItemKindEm.Pet,
  ItemKindEm.PetEquip,
  ItemKindEm.Collection,
];

type Delta = object | null | undefined;

/** Turns a reward key into what a screen shows. A key that no table has never throws. */
export class ItemMgr {
  static get ins(): ItemMgr {
    return single(ItemMgr);
  }

  static getItemIcon(key: ItemKey): string {
    return lookOf(key)?.icon ?? "";
  }

  static getItemName(key: ItemKey): string {
    return lookOf(key)?.name ?? "";
  }

  /** A bare grade for items and currencies, the raw code for equipment and pets; 1 if unknown. */
  static getQuality(key: ItemKey): number {
    return lookOf(key)?.quality ?? 1;
  }

  /** `index` is the grade less 1. The colour is for paper, on which dialogs are written. */
  static getQualityColor(index: number, onDark = false): string {
    const row = VQQualityTbl.getCfg(shownGrade(index + 1));
    return (onDark ? row?.color : row?.stroke2) ?? "#ffffff";
  }

  static getItemType(key: ItemKey): ItemKindEm {
    return lookOf(key)?.kind ?? (isCurrencyKey(key) ? ItemKindEm.Currency : ItemKindEm.Item);
  }

  /** Of an item or a currency; any other key has the lowest. `frameOf` knows all kinds. */
  static getQualityFrame(key: ItemKey): string {
    return frameUrl(Math.min(ItemMgr.ins.getItemCfgOrCurrcencyCfg(key)?.quality ?? 1, TOP_GRADE));
  }

  /** For a label with an outline. Any key but an item's or a currency's is white on black. */
  static setLabColorByCfgId(label: { color: string; strokeColor: string }, key: ItemKey): void {
    const thing = ItemMgr.ins.getItemCfgOrCurrcencyCfg(key);
    const row = thing && VQQualityTbl.getCfg(thing.quality);
    label.color = row?.color ?? "#ffffff";
    label.strokeColor = row?.stroke ?? "#000000";
  }

  /**
   * With `isAdd`, what has been gained: equal keys are summed and losses left out. Adventures are
   * in no such list, since their ids are no reward keys.
   */
  static getItemArr(inv: Delta, isAdd = false): ItemPair[] {
    const pairs = entriesOf(inv)
      .filter((entry) => entry.type !== ItemKindEm.Adventure)
      .map(pairOf);
    return isAdd ? mergePairs(pairs.filter(([, count]) => count > 0)) : pairs;
  }

  static getItemArrs(invs: readonly Delta[], isadd = false): ItemPair[] {
    const pairs = invs.flatMap((inv) => ItemMgr.getItemArr(inv));
    return isadd ? mergePairs(pairs) : pairs;
  }

  static getItemData(key: ItemKey, count = 1): RewardEntry {
    const type = ItemMgr.getItemType(key);
    if (type === ItemKindEm.Currency) {
      return { type, data: CurrencyGS2C.with({ key: String(key), val: count }) };
    }
    const id = Number(key);
    return {
      type,
      data: PIECES.includes(type) ? { cfgId: id, num: count } : ItemGS2C.of(id, count),
    };
  }

  /** A cost in markup, as in "是否花费" + description + "购买？". */
  static getDesc(pairs: readonly Readonly<ItemPair>[], onDark = false): string {
    return mergePairs(pairs)
      .map(([key, count]) => {
        const color = ItemMgr.getQualityColor(ItemMgr.getQuality(key) - 1, onDark);
        return `[color=${color}]${ItemMgr.getItemName(key)}x${StringUtils.convertNum(count)}[/color]`;
      })
      .join("、");
  }

  getConfig(id: ItemKey): VQItemTbl | null {
    return VQItemTbl.getCfg(Number(id)) ?? null;
  }

  getItemCfgOrCurrcencyCfg(key: ItemKey): VQItemTbl | VQCurrencyTbl | null {
    return isCurrencyKey(key) ? (VQCurrencyTbl.getCfgByKey(key) ?? null) : this.getConfig(key);
  }

  /** `isDrop`: as it lies on the ground. */
  getIcon(id: ItemKey, isDrop = false): string {
    return iconUrl(iconName(this.getConfig(id), isDrop));
  }

  getCurrencyIcon(key: ItemKey, isDrop = false): string {
    return currencyIconUrl(iconName(VQCurrencyTbl.getCfgByKey(key), isDrop));
  }
}

function iconName(row: VQItemTbl | VQCurrencyTbl | null | undefined, isDrop: boolean) {
  return (isDrop && row?.dropIcon) || row?.icon;
}
