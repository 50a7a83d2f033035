import { NodeEvent, type Owner } from "../../../../engine";
import { type CostLine, onDark, type Pairs, UI_Cost } from "../../../res/ui/VQCommon";
import { DC } from "../../manager/DataCenter";
import type { ItemPair } from "../../tbl";
import { StringUtils } from "../../utils/StringUtils";
import { ItemMgr } from "../item/ItemMgr";
import { VQItem } from "../item/VQItem";
import { FGUITipsManager } from "../Tips/FGUITipsManager";
import { Bill } from "./Bill";

/** More than these do not fit on a cell: it then shows only what is needed, and the stock by its colour. */
const MOST_DIGITS = 6;

/** Every `cost()` of a package is one. It follows the stock by itself. */
export class VQCost extends UI_Cost.Base {
  /** Shows only what he has of each: the price, which rises, is told where it is paid. */
  hidesPrice = false;
  private readonly bill = new Bill(this, () => this.draw());
  private wasEnough = true;

  get isEnough(): boolean {
    return this.bill.isCovered(false);
  }

  /** The cost of doing it so many `times`. */
  show(pairs: Pairs, times = 1): void {
    this.bill.set(pairs, times);
  }

  /** As `isEnough`, and the player is told what he lacks. */
  check(): boolean {
    return this.bill.isCovered(true);
  }

  /** Raised whenever `isEnough` turns, by `show` too. */
  onChanged(caller: Owner, listener: (cost: this) => unknown): this {
    return this.on(NodeEvent.CHANGED, caller, listener);
  }

  protected override stageChanged(): void {
    super.stageChanged();
    this.bill.stageChanged();
  }

  private draw(): void {
    this.m_list.setData(this.bill.pairs, (pair, entry) =>
      entry instanceof VQItem ? drawCell(pair, entry) : drawLine(pair, entry, this.hidesPrice),
    );
    if (this.wasEnough === this.isEnough) return;
    this.wasEnough = !this.wasEnough;
    this.event(NodeEvent.CHANGED, this);
  }
}

function drawCell([key, need]: ItemPair, cell: VQItem): void {
  const have = DC.getItemCostNum(key);
  const color = have < need ? onDark.lacking : onDark.gain;
  const [had, needed] = [have, need].map((count) => StringUtils.convertNum(count));
  const words = `[color=${color}]${had}[/color]/${needed}`;
  cell.setData(key);
  cell.m_count.text =
    StringUtils.getStrLen(had + needed) > MOST_DIGITS ? `[color=${color}]${needed}[/color]` : words;
}

function drawLine([key, need]: ItemPair, line: CostLine, hidesPrice: boolean): void {
  const have = DC.getItemCostNum(key);
  line.m_icon.icon = ItemMgr.getItemIcon(key);
  line.m_have.text = StringUtils.convertNum(have);
  line.m_need.text = hidesPrice ? "" : `/${StringUtils.convertNum(need)}`;
  line.m_state.selectedPage = have < need ? "lacking" : "enough";
  line.setClick(() => FGUITipsManager.ins.showVQTips(key));
}

UI_Cost.bind(VQCost);
