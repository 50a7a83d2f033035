import { type UIComponent, type UIText } from "../../../../engine";
import type { UI_ThingTip, ValueList } from "../../../res/ui/VQTips";
import { type ItemKey, VQQualityTbl } from "../../tbl";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { ItemMgr } from "../item/ItemMgr";
import { shownGrade } from "../item/rewardLook";
import type { KeyTipsData } from "../Tips/records/items";
import { TipsBase } from "../Tips/TipsBase";
import { kindName, stockText } from "./thingTexts";

const CELL_GAP = 24;
/** The box keeps so far from the screen's upper and lower edge. */
const EDGE = 72;

export type ValueLine = [name: string, value: string, colour?: string];

/** A dark box about one reward key. It lies beside what was tapped, and a tap outside closes it. */
export abstract class ThingTipsView<UI extends UIComponent & UI_ThingTip> extends TipsBase<
  UI,
  KeyTipsData
> {
  /** Kept here, since the pooled record is reset for the next tips. */
  protected key: ItemKey = 0;
  private beside: KeyTipsData["beside"] | undefined = undefined;

  override onAwake(): void {
    this.ui.m_mask.onClick(this, this.closePanel);
    this.ui.m_item.showTips = false;
  }

  override onEnable(record: KeyTipsData): void {
    super.onEnable(record);
    // A cell of the box itself leads to another thing: the box stays where it is.
    if (this.beside === undefined) this.beside = record.beside;
    this.key = record.cfgId ?? 0;
    // What lies below may be a figure in motion.
    E.ins.on(EventName.STOCK_CHANGED, this, this.drawHead);
    this.drawHead();
    this.draw();
    this.place();
  }

  protected override redraw(): void {
    this.drawHead();
    this.draw();
  }

  protected abstract draw(): void;

  /** Below its name: how many the player holds, or what else is to be known first. */
  protected get note(): string {
    return stockText(this.key);
  }

  /** Below the tapped cell, else above it, else in the middle. Call it when the box has changed its height. */
  protected place(): void {
    const { m_tip, height } = this.ui;
    const top = [
      (this.beside?.bottom ?? Infinity) + CELL_GAP,
      (this.beside?.top ?? -Infinity) - CELL_GAP - m_tip.height,
    ].find((y) => y >= EDGE && y + m_tip.height <= height - EDGE);
    m_tip.set({ top, centerY: top === undefined ? 0 : undefined });
  }

  private drawHead(): void {
    const { ui, key } = this;
    const grade = shownGrade(ItemMgr.getQuality(key));
    const quality = VQQualityTbl.getCfg(grade);
    ui.m_tipBg.quality = ui.m_grade.m_bg.quality = ui.m_kind.m_bg.quality = grade;
    ui.m_item.setData(key);
    ui.m_name.set({ text: ItemMgr.getItemName(key), strokeColor: quality?.stroke });
    ui.m_grade.text = `${quality?.quality ?? ""}品`;
    ui.m_kind.text = kindName(key);
    showText(ui.m_tipText, this.note);
  }
}

/** An empty text takes no room. */
export function showText(label: UIText, text: string): void {
  label.set({ text, visible: text !== "" });
}

export function showValues(list: ValueList, lines: readonly ValueLine[]): void {
  list.visible = lines.length > 0;
  list.setData(lines, ([name, value, colour], cell, at) => {
    cell.m_bg.state = at % 2 === 0 ? "selected" : "normal";
    cell.m_title.text = name;
    cell.m_value.text = colour ? `[color=${colour}]${value}[/color]` : value;
  });
}
