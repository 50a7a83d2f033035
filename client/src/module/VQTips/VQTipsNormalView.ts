import { holdToRepeat } from "../../../../engine";
import { enumItemType } from "../../../message/enums";
import { type Contents, type OptionItem, UI_VQTipsNormalView } from "../../../res/ui/VQTips";
import { ItemGS2C } from "../../../message/game/ItemGS2C";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { offer, UINameConst } from "../../manager/FGUI";
import { RechargeMgr } from "../../manager/RechargeMgr";
import {
  drawnGains,
  fixedGains,
  givesGoods,
  type ItemPair,
  type VQItemTbl,
  type VQOutputTbl,
  VQRechargeTbl,
} from "../../tbl";
import { DateUtil } from "../../utils/DateUitl";
import { single } from "../../single";
import { ItemMgr } from "../item/ItemMgr";
import type { VQItem } from "../item/VQItem";
import { hasForGood } from "../item/secondPiece";
import { JumpView } from "../jump/JumpView";
import { askToConfirm } from "../Tips/askToConfirm";
import { mostOfUse } from "../VQAntique/fragments";
import { PartnerPage } from "../VQPartner/PartnerMainCtrl";
import { whyNoSeal } from "../VQRecharge/rules";
import { SEASON_DEED } from "../VQSeason/rules";
import { ItemUseMgr } from "./ItemUseMgr";
import { showText, ThingTipsView } from "./ThingTipsView";
import { descriptionOf, stockText } from "./thingTexts";
import { isSeal, UseNotices } from "./UseNotices";
import { goTo, outputOf, showWays, waysOf } from "./ways";

export enum BtnStyle {
  /** One button, which leads to where the item is used. */
  Onward = 0,
  Amount = 1,
  None = 2,
  Options = 4,
}

const { tp_2, tp_3, tp_4, tp_7, tp_11, tp_12, tp_21, tp_22 } = enumItemType;
const USED_AT_ONCE: readonly number[] = [tp_2, tp_3, tp_7];
const BOXES: readonly number[] = [tp_3, tp_12];
const CHOICES: readonly number[] = [tp_11, tp_21];
/** Rows of `VQGamePanel`: where presents are given, and the dog's road, whose shelf opens timed chests. */
const [PARTNERS_PANEL, ROAD_PANEL] = [1218, 1346];
const RENAMING_CARD = 110;

interface UsedElsewhere {
  /** The button's. */
  title: string;
  go: (leave: () => void) => void;
}

/** The details of an item or a currency. What the player owns can be used from here. */
export class VQTipsNormalView extends ThingTipsView<UI_VQTipsNormalView> {
  static override ui = UI_VQTipsNormalView;
  protected override readonly follows = [EventName.STOCK_CHANGED];

  /** The count chosen of each option. */
  selectDic: number[] = [];
  selectNum1 = 0;
  /** The most that may be chosen in all. */
  _max = 0;
  outPutTbl: VQOutputTbl | undefined = undefined;

  private row: VQItemTbl | null = null;
  private options: ItemPair[] = [];
  private readonly wired = new WeakSet<OptionItem>();

  getBtnStyle(type: number | undefined): BtnStyle {
    if (USED_AT_ONCE.includes(type ?? 0)) return BtnStyle.Amount;
    if (type === tp_21 || type === tp_22) return BtnStyle.Onward;
    return type === tp_11 ? BtnStyle.Options : BtnStyle.None;
  }

  showList(): void {
    this.options = this.row ? fixedGains(this.row) : [];
    this.selectDic = this.options.map(() => 0);
    this.ui.m_optionList.numItems = this.options.length;
    this.refreshChoice();
  }

  changeSelect(idx: number, add: number): void {
    if (this.selectDic[idx] + add < 0 || this.selectNum1 + add > this._max) return;
    this.selectDic[idx] += add;
    this.refreshChoice();
    this.redrawLater();
  }

  /** Gives the option all that is still free, or takes all from it. */
  quickSelect(index: number, isAdd: boolean): void {
    this.changeSelect(index, isAdd ? this._max - this.selectNum1 : -this.selectDic[index]);
  }

  override onAwake(): void {
    super.onAwake();
    // The answer comes when this window has closed.
    single(UseNotices);
    this.ui.m_optionList.itemRenderer = (index, cell) => this.renderOption(index, cell);
    offer(this, this.ui.m_btn_use, this.whyNoUse, this.onUse);
    this.ui.m_btn_source.onClick(this, this.toggleWays);
  }

  /** What the player has chosen stays when exploring finds more. With fewer he chooses anew. */
  protected override redraw(): void {
    const owned = DC.getItemCostNum(this.key);
    if (owned < this._max || (this._max === 0 && owned > 0)) return super.redraw();
    const { m_style, m_hasWay } = this.ui;
    this.refreshWays(m_style.selectedIndex === BtnStyle.None || m_hasWay.selectedIndex === 1);
    if (owned === this._max) return;
    this._max = owned;
    this.showAmount(this.ui.m_amount.value);
    if (this.ui.m_style.selectedIndex === BtnStyle.Options) this.refreshChoice();
  }

  protected draw(): void {
    const { ui, key } = this;
    const { isSelf, et } = this.data.extraData ?? {};
    const [desc, more] = descriptionOf(key);
    showText(ui.m_desc, desc);
    showText(ui.m_desc2, more);
    showText(ui.m_expiry, et ? `${DateUtil.getYTD_hms(et * 1000, "y-t-d h:m")} 自己打开` : "");

    const row = (this.row = ItemMgr.ins.getConfig(key));
    this._max = row ? DC.getItemCostNum(key) : 0;
    const hasUse = row && (givesGoods(row) || isSeal(row) || row.id === SEASON_DEED);
    const isOwn = isSelf && this._max > 0;
    this.outPutTbl = outputOf(key);
    if (isOwn && row && usedElsewhere(row)) this.setStyle(BtnStyle.Onward);
    // It found no room when it arrived.
    else if (isOwn && row?.type === tp_4) this.setStyle(BtnStyle.Amount);
    else this.setStyle(isOwn && hasUse ? this.getBtnStyle(row.type) : BtnStyle.None);
  }

  private setStyle(style: BtnStyle): void {
    const { ui } = this;
    ui.m_style.selectedIndex = style;
    const title = (this.row && usedElsewhere(this.row)?.title) ?? "使用";
    ui.m_btn_use.title = title;
    this.showAmount(this.row && isOpenedWhole(this.row) ? this._max : 1);
    this.showContents(style !== BtnStyle.Options);
    if (style === BtnStyle.Options) this.showList();

    // Beside a use, the ways wait behind their button.
    this.refreshWays(style === BtnStyle.None);
  }

  private refreshWays(areShown: boolean): void {
    const { ui } = this;
    showWays(ui, waysOf(this.key), () => this.closePanel());
    ui.m_btn_source.visible = ui.m_hasWay.selectedIndex === 1;
    if (!areShown) ui.m_hasWay.selectedIndex = 0;
  }

  private showAmount(amount: number): void {
    this.ui.m_amount.setRange(Math.min(this._max, this.row?.usecount ?? Infinity), amount);
  }

  /** What surely comes, or may be chosen; and that of which one is drawn. */
  private showContents(isWanted: boolean): void {
    const { ui, row } = this;
    const isChoice = CHOICES.includes(row?.type ?? 0);
    const box = isWanted && row && (isChoice || BOXES.includes(row.type)) ? row : undefined;
    const finds = box ? drawnGains(box).map(({ gain }) => gain) : [];
    fillContents(ui.m_contents, isChoice ? "可任选一样" : "打开就有", box ? fixedGains(box) : []);
    fillContents(ui.m_finds, "每只开出其中一样", finds);
  }

  private toggleWays(): void {
    this.ui.m_hasWay.selectedIndex = 1 - this.ui.m_hasWay.selectedIndex;
    this.place();
  }

  private refreshChoice(): void {
    const { ui } = this;
    this.selectNum1 = this.selectDic.reduce((sum, count) => sum + count, 0);
    ui.m_selected.setVars({ count: this.selectNum1, max: this._max });
    ui.m_optionList.refreshVirtualList();
  }

  private renderOption(index: number, cell: OptionItem): void {
    const [key, count] = this.options[index];
    const chosen = this.selectDic[index];
    const isFull = this.selectNum1 >= this._max;
    const clears = isFull && chosen > 0;
    // Its tips would take this window, and the choice with it.
    cell.m_item.showTips = false;
    cell.m_item.setData(key, count);
    tickIfHad(cell.m_item, key);
    cell.m_title.text = ItemMgr.getItemName(key);
    cell.m_title.color = ItemMgr.getQualityColor(ItemMgr.getQuality(key) - 1, true);
    showText(cell.m_stock, heldOf(key));
    cell.m_count.text = String(chosen);
    cell.m_less.grayed = chosen === 0;
    cell.m_more.grayed = isFull;
    cell.m_quick.set({ title: clears ? "清零" : "最大", grayed: isFull && !clears });
    cell.m_quick.setClick(() => this.quickSelect(index, !clears));

    if (this.wired.has(cell)) return;
    this.wired.add(cell);
    const step = (add: number) => this.changeSelect(this.ui.m_optionList.indexOfCell(cell), add);
    holdToRepeat(cell.m_less, this, () => step(-1));
    holdToRepeat(cell.m_more, this, () => step(1));
  }

  private whyNoUse(): string | undefined {
    const { row, ui } = this;
    if (row && isSeal(row)) return whyNoSeal(Number(row.effect?.[0][0]), DC.selfVo.vipData);
    const isChoice = ui.m_style.selectedIndex === BtnStyle.Options;
    return isChoice && this.selectNum1 === 0 ? "请先选择想要的奖励" : undefined;
  }

  private onUse(): void {
    const { row, ui } = this;
    if (!row || !this.isOpening) return;
    const style: BtnStyle = ui.m_style.selectedIndex;
    const place = usedElsewhere(row);
    if (place) return place.go(() => this.closePanel());
    if (isSeal(row)) {
      this.closePanel();
      return renewTopUps(ItemGS2C.of(row.id, this._max));
    }
    if (style === BtnStyle.Onward) {
      this.setStyle(BtnStyle.Options);
      return this.place();
    }
    const hasOptions = style === BtnStyle.Options;
    const items = ItemUseMgr.ins;
    if (hasOptions ? items.choose(row.id, this.selectDic) : items.use(row.id, ui.m_amount.value))
      this.closePanel();
  }
}

function fillContents(part: Contents, title: string, gains: readonly ItemPair[]): void {
  part.visible = gains.length > 0;
  part.m_title.text = title;
  part.m_list.setData(gains, ([key, count], cell) => {
    cell.setData(key, count);
    tickIfHad(cell, key);
  });
}

/** Nobody keeps boxes, books and gem dust. Stamina waits until it is short. */
function isOpenedWhole(row: VQItemTbl): boolean {
  const drawn = drawnGains(row);
  return (
    drawn.length > 0 || (Boolean(row.red) && fixedGains(row).every(([key]) => key !== "POWER"))
  );
}

/** Whoever chooses sees of what a second one would be of no use. */
function tickIfHad(cell: VQItem, key: ItemPair[0]): void {
  cell.m_c4.selectedIndex = Number(hasForGood(key));
}

/** What he has of an option, and of fragments how many the next step takes. */
function heldOf(key: ItemPair[0]): string {
  const needed = mostOfUse(key);
  if (needed === 0) return "已满";
  return stockText(key) + (needed ? `/${needed}` : "");
}

/** Of the top-ups that still pay double he gains nothing. */
function renewTopUps(seal: ItemGS2C): void {
  const topUps = VQRechargeTbl.getAllCfg(VQRechargeTbl.TOP_UP);
  const { firstIdArr } = DC.selfVo.vipData;
  const used = topUps.filter(({ id }) => firstIdArr.includes(id)).length;
  const go = () => RechargeMgr.decompose(seal);
  if (used === 0 || used === topUps.length) return go();
  askToConfirm("现在就用吗？", go, { next: `${topUps.length}档充值里，只有${used}档用过双倍` });
}

/** What another screen uses; `leave` runs before it opens. */
function usedElsewhere({ id, type }: VQItemTbl): UsedElsewhere | undefined {
  if (type === tp_22) return { title: "去送礼", go: (leave) => goTo(PARTNERS_PANEL, leave) };
  if (type === tp_12)
    return { title: "去放匣子", go: (leave) => goTo(ROAD_PANEL, leave, PartnerPage.Bag) };
  if (id !== RENAMING_CARD) return undefined;
  return {
    title: "去改名",
    go(leave) {
      leave();
      JumpView.openNamed(UINameConst.VQChangeNameView.uiName);
    },
  };
}
