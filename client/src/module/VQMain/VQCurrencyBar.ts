import {
  NodeEvent,
  type Point,
  type Pointer,
  releaseOwner,
  type UIObject,
} from "../../../../engine";
import { eShopType, ItemKindEm } from "../../../message/enums";
import { CurrencyGS2C } from "../../../message/game/CurrencyGS2C";
import type { CurrencyList } from "../../../res/ui/VQMain/currency";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, MainViewData } from "../../manager/FGUI";
import { type ItemKey, type ItemPair, VQItemTbl, VQModuleTbl } from "../../tbl";
import { StringUtils } from "../../utils/StringUtils";
import { FloatEffect } from "../floatText/FloatEffect";
import { ItemMgr } from "../item/ItemMgr";
import { JumpView } from "../jump/JumpView";
import { FGUITipsManager } from "../Tips/FGUITipsManager";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { askHowMany } from "../VQShop/purchase";
import { leftOf, offerOf } from "../VQShop/rules";
import { HeldPrizes } from "./HeldPrizes";

/** A currency's key or an item's id, and 1 where it has a buy button. */
export type CurrencyEntry = readonly [key: ItemKey, buyFlag: number];

type Cell = CurrencyList["cells"][number];

const DEFAULT_ENTRIES: readonly CurrencyEntry[] = [
  ["MONEY", 0],
  ["GOLD", 1],
];

const ALL_BOUGHT = "今日购买次数已用完";

/** The views in which a currency is bought. */
const SELLERS: Record<string, string | undefined> = {
  GOLD: "VQRechargeView",
  MONEY: "VQGoldExchangeView",
  POWER: "VQTipsBuyPowerView",
};

/** The amounts at the top of a view. The view makes it on a `currencyList()` and passes on its own life. */
export class VQCurrencyBar {
  /** Shows a module's currencies for as long as the list lives. `onBuy` answers their buy buttons. */
  static fill(
    ui: CurrencyList,
    module: number,
    onBuy = VQCurrencyBar.onClickAddBtn,
  ): VQCurrencyBar {
    const bar = new VQCurrencyBar(ui);
    bar.onBuy = onBuy;
    ui.on(NodeEvent.REMOVED, null, () => ui.isDisposed && bar.onDestroy());
    bar.onAwake();
    bar.currModule = module;
    return bar;
  }

  static isHasAdd(entry: CurrencyEntry | null | undefined): boolean {
    return !!entry && (entry[1] === 1 || priceOf(entry[0]) !== undefined);
  }

  /** What has no seller shows its tips, which tell where it is found. */
  static onClickAddBtn(key: ItemKey): void {
    const seller = SELLERS[key];
    if (seller && seller === FGUIManager.ins.topPageName) FloatEffect.upItems("就在这儿挑");
    else if (seller) JumpView.openNamed(seller);
    else if (priceOf(key)) buySome(Number(key));
    else FGUITipsManager.ins.showVQTips(key, { isSelf: true });
  }

  /** Buys one, when `count` have been bought today. */
  static onClickGoldBuy(key: number, count: number, limit: number, cost: ItemPair[]): void {
    if (count >= limit) FloatEffect.upItems(ALL_BOUGHT);
    else if (DC.chkItemCostEnough(cost)) DC._shopBuyMsg(eShopType.daily, key);
  }

  readonly currencyList: CurrencyEntry[] = [];
  private _currModule = NaN;
  private onBuy = VQCurrencyBar.onClickAddBtn;

  constructor(readonly ui: CurrencyList) {}

  /** Pins the bar to a module. While it is no number, the bar follows the topmost view. */
  get currModule(): number {
    return this._currModule;
  }
  set currModule(module: number) {
    this._currModule = module;
    this.onModuleChanged();
  }

  /** It starts the bar as well: a view that opens only once need not pass on `onEnable`. */
  onAwake(): void {
    this.onEnable();
  }

  onEnable(_args?: unknown): void {
    this.onDisable();
    this.ui.itemRenderer = (index, cell) => this.onListRender(index, cell);
    this.ui.onClickItem(this, this.onClickItem);
    GSMIns.onRecord(CurrencyGS2C, this, this.updateCount);
    E.ins
      .on(EventName.STOCK_CHANGED, this, this.updateCount)
      .on(EventName.MODULE_CHANGED, this, this.onModuleChanged);
    this.onModuleChanged();
  }

  onDisable(): void {
    releaseOwner(this);
  }

  onDestroy(): void {
    this.onDisable();
  }

  onModuleChanged(): void {
    const isPinned = Number.isFinite(this.currModule);
    const module = isPinned ? this.currModule : FGUIManager.ins.moduleSeenBy(this.ui);
    const row = module > 0 ? VQModuleTbl.getCfg(module) : undefined;
    const entries = row?.resource_bar?.length ? row.resource_bar : DEFAULT_ENTRIES;
    this.currencyList.length = 0;
    if (row?.if_show !== 0) this.currencyList.push(...entries);
    this.currencyList.sort((a, b) => b[1] - a[1]);
    this.updateCount();
  }

  updateCount(): void {
    this.ui.setData(this.currencyList);
  }

  /** The middle of a key's icon on the stage. */
  getIconPos(key: ItemKey): Point | undefined {
    const index = this.currencyList.findIndex(([shown]) => String(shown) === String(key));
    const icon = index < 0 ? undefined : this.ui.cellAt(index)?.m_icon;
    return icon?.localToGlobal(icon.width / 2, icon.height / 2);
  }

  onClickItem(cell: UIObject): void {
    const entry = this.currencyList[this.ui.indexOfCell(cell)];
    if (entry) FGUITipsManager.ins.showVQTips(entry[0], { isSelf: true });
  }

  private onListRender(index: number, cell: Cell): void {
    const entry = this.currencyList[index];
    const [key] = entry;
    cell.m_icon.url = ItemMgr.getItemIcon(key);
    const count = DC.getItemCostNum(key) - HeldPrizes.ins.countOf(key);
    cell.m_count.text = StringUtils.convertNum(count);
    const canAdd = (cell.m_add.visible = cell.m_addBtn.visible = VQCurrencyBar.isHasAdd(entry));
    const dot = canAdd && key === "POWER" ? VQReddotConst.hangUpBunPurse : "";
    VQReddotManager.ins.bindReddot(cell.m_red, dot);
    cell.m_addBtn.setClick((pointer: Pointer) => {
      // Else the cell around the button would show its tips as well.
      pointer.stopPropagation();
      // Questions and tips are asked for elsewhere too.
      if (SELLERS[key]) MainViewData.growFrom(cell.m_addBtn, () => this.onBuy(key));
      else this.onBuy(key);
    });
  }
}

function priceOf(key: ItemKey): ItemPair[] | undefined {
  if (ItemMgr.getItemType(key) !== ItemKindEm.Item) return undefined;
  const price = VQItemTbl.getCfg(Number(key))?.gold_buy;
  return price?.length ? price : undefined;
}

function buySome(id: number): void {
  const offer = offerOf(eShopType.daily, id);
  if (!offer || leftOf(eShopType.daily, offer, DC.selfVo) === 0) FloatEffect.upItems(ALL_BOUGHT);
  else askHowMany(eShopType.daily, offer);
}
