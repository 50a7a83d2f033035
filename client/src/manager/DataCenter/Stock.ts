import { applyInventory, currenciesOf, stockOf } from "../../../message/applyInventory";
import { enumInvZ7Z8Str, EquipOwner, PopupType } from "../../../message/enums";
import { type BagDataGS2C, DelEquipGS2C } from "../../../message/game/BagMsg";
import { CurrencyGS2C, InventorySetGS2C } from "../../../message/game/CurrencyGS2C";
import { GMAddGS2C, InventoryAddGS2C } from "../../../message/game/Inventory";
import type { ItemGS2C } from "../../../message/game/ItemGS2C";
import type { Plain } from "../../../message/json";
import { FloatEffect, type GainLook } from "../../module/floatText/FloatEffect";
import { isSceneInFront } from "../../module/fakeWorld/isSceneSeen";
import { ItemMgr } from "../../module/item/ItemMgr";
import { COVERED_PIECE, isCovered } from "../../module/item/RewardEntry";
import { type ItemKey, type ItemPair, VQCurrencyTbl, VQItemTbl } from "../../tbl";
import { E } from "../E";
import { EventName } from "../EventName";
import { DC, GSMIns } from "./DC";
import { WornEquipment } from "./WornEquipment";

/** Each tells of a part of what the player owns, and some of how it has changed. */
const STOCK_EVENTS = [
  EventName.CURRENCY_NUM_CHANGED,
  EventName.UNION_CURRENCY_CHANGED,
  EventName.CHANGEITEM_COUNT,
  EventName.UPDATE_BAG,
  EventName.DECOMPOSE_ITEM,
  EventName.DEPUTY_SHIP_DATA_CHANGE,
  EventName.VQ_PET_EQUIP_CHANGE,
  EventName.VQ_COLLECTION_DECOMPOSE,
  EventName.VQ_COLLECTION_IDENTIFY,
  EventName.VQ_COLLECTION_ITEM_CHANGE,
] as const;

/** An inventory delta: the record, or its parsed JSON form. */
export type Inventory = InventoryAddGS2C | Plain<Partial<InventoryAddGS2C>> | null | undefined;

/** What the player owns, and every change of it. */
export abstract class Stock extends WornEquipment {
  /** Off while a screen shows all gains itself. */
  static get autoShowSettlementView(): boolean {
    return DC.offersSettlement;
  }
  static set autoShowSettlementView(on: boolean) {
    DC.offersSettlement = on;
  }

  /** Attribute gains collected for one notice. */
  readonly valHero = {
    propArr: [] as { key: string; val: number }[],
    clear(): void {
      this.propArr.length = 0;
    },
  };
  /** The open pages that show the rewards of their own tags themselves, once their play is over. */
  readonly drawPages = new Set<{ isOwnTag(tag: string): boolean }>();
  private offersSettlement = true;
  private isBooking = false;

  override init(): void {
    super.init();
    GSMIns.onRecord(InventoryAddGS2C, this, this.onGain)
      .onRecord(GMAddGS2C, this, this.onGMADDHandler)
      .onRecord(CurrencyGS2C, this, this.chgCurrency)
      .onRecord(InventorySetGS2C, this, this.chgInventorySetGS2C)
      .onRecord(DelEquipGS2C, this, this.onDelEquip);
    for (const event of STOCK_EVENTS)
      E.ins.on(event, this, () => this.isBooking || E.ins.event(EventName.STOCK_CHANGED));
  }

  getBagData(): BagDataGS2C {
    return this.selfVo.bagData;
  }

  getItemById(id: number): ItemGS2C | undefined {
    return this.selfVo.bagData.getItem(id) ?? undefined;
  }

  /** `key` is an item's id, also as a text, or a currency. */
  getItemCostNum(key: ItemKey): number {
    return stockOf(this.selfVo, key);
  }

  /** With `showHint`, the player is told the first thing that he lacks. Further flags change nothing. */
  chkItemCostEnough(
    costs: readonly Readonly<ItemPair>[] | null | undefined,
    showHint = true,
    ..._flags: [boolean?, boolean?]
  ): boolean {
    const lacking = costs?.find(([key, count]) => this.getItemCostNum(key) < count)?.[0];
    if (lacking === undefined) return true;
    const row = VQItemTbl.getCfg(Number(lacking)) ?? VQCurrencyTbl.getCfgByKey(lacking);
    if (showHint) FloatEffect.upItems(`${row?.name ?? "道具"}不足`);
    return false;
  }

  /** Books a delta and shows nothing. */
  addInventoryToC(inv: Inventory): void {
    if (inv) this.book(ownCopy(inv));
  }

  /** Books a delta and shows its gains as its tag asks. Listeners get a copy that they may keep. */
  onInventoryData(inv: Inventory, desc?: string, rises = true): void {
    if (!inv) return;
    const delta = ownCopy(inv);
    const tag = delta.z7z8Str;
    this.book(delta);
    // With no title page left to show it, a level-up's reward is one like any other.
    const isPromotion =
      tag === enumInvZ7Z8Str.playerLevelUp &&
      E.ins.hasListener(EventName.VQ_PLAYER_LEVEL_UP_REWARD);
    const isShownElsewhere =
      isPromotion ||
      [...this.drawPages].some((page) => page.isOwnTag(tag)) ||
      tag === enumInvZ7Z8Str.noPopSettlement ||
      tag === enumInvZ7Z8Str.travelEvent ||
      tag === enumInvZ7Z8Str.oldMail ||
      tag === enumInvZ7Z8Str.playerLevelWait;
    const onlyFloats = tag === enumInvZ7Z8Str.floatingText || tag.includes(enumInvZ7Z8Str.drop);
    const popsUp = this.offersSettlement && !isShownElsewhere && !onlyFloats && hasGain(delta);
    // The popup has a showcase of its own.
    if (!isShownElsewhere && rises)
      rise(delta, true, {
        isPickedUp: tag === enumInvZ7Z8Str.drop,
        isNews: tag === enumInvZ7Z8Str.floatingText,
      });
    if (!isShownElsewhere && !popsUp) FloatEffect.addItemsToCFloats(delta.itemArr);
    E.ins.event(EventName.INVENTORY_ADD_GS2C, [delta]);
    if (tag) E.ins.event(EventName.SPECIAL_INVENTORY, [delta]);
    if (tag === enumInvZ7Z8Str.playerLevelWait)
      E.ins.event(EventName.VQ_PLAYER_LEVEL_TASK_ONE_CLICK, [delta]);
    if (isPromotion) E.ins.event(EventName.VQ_PLAYER_LEVEL_UP_REWARD, [delta]);

    if (!popsUp) return;
    E.ins.event(
      EventName.START_POPUP,
      desc ? [PopupType.Settlement, delta, desc] : [PopupType.Settlement, delta],
    );
  }

  /** A floating notice for each gain, and a showcase for a rare one. The stock stays as it is. */
  floatInv2(inv: Inventory, isAdd = true): void {
    if (!inv) return;
    const delta = ownCopy(inv);
    rise(delta, isAdd);
    FloatEffect.addItemsToCFloats(delta.itemArr);
  }

  /** Sets the amount, where a currency inside a delta adds to it. */
  chgCurrency({ key, val }: Pick<CurrencyGS2C, "key" | "val">): void {
    const amounts = currenciesOf(this.selfVo);
    const before = amounts[key];
    amounts[key] = val;
    E.ins.event(EventName.CURRENCY_NUM_CHANGED, [key, before, val, ""]);
  }

  chgInventorySetGS2C({ currencyArr }: InventorySetGS2C): void {
    const gains = new InventoryAddGS2C();
    for (const { key, val } of currencyArr) {
      const before = currenciesOf(this.selfVo)[key] ?? val;
      this.chgCurrency({ key, val });
      if (val > before) gains.addCurrency(key, val - before, false);
    }
    if (hasGain(gains) && this.offersSettlement)
      E.ins.event(EventName.ON_INVENTORY_SET_GS2C, gains);
  }

  onGMADDHandler({ inv }: GMAddGS2C): void {
    inv.z7z8Str = "";
    this.onInventoryData(inv);
  }

  showVal(): void {
    this.valHero.clear();
  }

  /**
   * The whole delta is in the record before anybody hears of a part of it. A view that shows any of the
   * stock follows `STOCK_CHANGED`, which comes once for all parts: a find has many.
   */
  private book(delta: InventoryAddGS2C): void {
    const { selfVo, isBooking } = this;
    this.isBooking = true;
    const amounts = new Map(delta.currencyArr.map(({ key }) => [key, this.getItemCostNum(key)]));
    const hasNewArtifact = delta.artifactArr.some(
      ({ id }) => !(id in selfVo.vq_artifact.artifactArr),
    );
    applyInventory(selfVo, delta);
    if (delta.deputyArr.length > 0) this.initDeputyDic();

    for (const [key, before] of amounts) {
      E.ins.event(EventName.CURRENCY_NUM_CHANGED, [key, before, this.getItemCostNum(key), ""]);
    }
    for (const item of delta.itemArr) E.ins.event(EventName.CHANGEITEM_COUNT, item);
    if (delta.equipArr.length > 0) E.ins.event(EventName.BAG_ADD_NEW_EQUIP);
    if (delta.deputyArr.length > 0) E.ins.event(EventName.DEPUTY_SHIP_DATA_CHANGE);
    if (hasNewArtifact) E.ins.event(EventName.VQ_NEW_ANTIQUE);
    if ([...stacksOf(delta), ...piecesOf(delta)].length > 0) E.ins.event(EventName.UPDATE_BAG);
    this.isBooking = isBooking;
    if (!isBooking) E.ins.event(EventName.STOCK_CHANGED);
  }

  /** What the hero picks up below an open window does not rise over its words. */
  private onGain(delta: InventoryAddGS2C): void {
    const isPickedUp = delta.z7z8Str === enumInvZ7Z8Str.drop;
    this.onInventoryData(delta, undefined, !isPickedUp || isSceneInFront());
  }

  private onDelEquip({ type, equIdArr }: DelEquipGS2C): void {
    for (const id of equIdArr) this.selfVo.delEquipIns(id, type);
    if (type === EquipOwner.Pet) E.ins.event(EventName.DEL_DEPUTY_EQUIP);
    E.ins.event(EventName.UPDATE_BAG);
  }
}

/** With every list, and safe from the clearing of a message. */
function ownCopy(inv: object): InventoryAddGS2C {
  return new InventoryAddGS2C().copydata(inv);
}

function rise(delta: InventoryAddGS2C, isAdd = true, look: GainLook = {}): void {
  const named = ownCopy(delta);
  named.collectionArr = named.collectionArr.filter((piece) => !isCovered(piece));
  ItemMgr.getItemArr(named, isAdd)
    .filter(([, count]) => count > 0)
    .forEach(([key, count], at) => FloatEffect.upItems2(key, count, at, undefined, look));
  for (const { cfgId } of delta.collectionArr.filter(isCovered))
    FloatEffect.upItems2(cfgId, 1, 0, undefined, { ...COVERED_PIECE, ...look });
}

function stacksOf(inv: InventoryAddGS2C): { num: number }[] {
  return [
    ...inv.itemArr,
    ...inv.badgeArr,
    ...inv.adventureArr,
    ...inv.antiqueArr,
    ...inv.artifactArr,
  ];
}

function piecesOf(inv: InventoryAddGS2C): object[] {
  return [
    ...inv.equipArr,
    ...inv.depEquArr,
    ...inv.deputyArr,
    ...inv.collectionArr,
    ...inv.lingbaoArr,
  ];
}

function hasGain(inv: InventoryAddGS2C): boolean {
  return (
    inv.currencyArr.some(({ val }) => val > 0) ||
    stacksOf(inv).some(({ num }) => num > 0) ||
    piecesOf(inv).length > 0
  );
}

declare module "../E" {
  interface Payloads {
    [EventName.INVENTORY_ADD_GS2C]: [delta: InventoryAddGS2C];
    [EventName.SPECIAL_INVENTORY]: [delta: InventoryAddGS2C];
    [EventName.VQ_PLAYER_LEVEL_TASK_ONE_CLICK]: [delta: InventoryAddGS2C];
    [EventName.VQ_PLAYER_LEVEL_UP_REWARD]: [delta: InventoryAddGS2C];
    [EventName.ON_INVENTORY_SET_GS2C]: [gains: InventoryAddGS2C];
    [EventName.CURRENCY_NUM_CHANGED]: [
      key: string,
      before: number | undefined,
      amount: number,
      tag: string,
    ];
    [EventName.CHANGEITEM_COUNT]: [change: { id: number; num: number }];
  }
}
