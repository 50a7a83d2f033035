/*
 * Keeps a short list of recent gains and broken-up equipment on screen. Two game events feed
 * `add`, which replaces `datas` and resets the list's length, and a timer of one second counts the
 * lines down and drops the spent ones. The cell renderer reads `datas` by index, so `numItems` has
 * to be set after every change of the array.
 */
import { timer } from "../../../../../engine";
import type { InventoryAddGS2C } from "../../../../message/game/Inventory";
import { UI_ShowGetItemView } from "../../../../res/ui/VQFastBoom";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { FUIBase } from "../../../manager/FGUI";
import type { ItemKey } from "../../../tbl";
import { ItemMgr } from "../../item/ItemMgr";

const LINE_SECONDS = 4;
const MOST_LINES = 6;

interface Line {
  key: ItemKey;
  text: string;
  /** The seconds that it has left. */
  time: number;
}

/** What has just been obtained or broken up, a line each, for a few seconds. */
export class ShowGetItemView extends FUIBase<UI_ShowGetItemView> {
  static override ui = UI_ShowGetItemView;

  datas: Line[] = [];

  get list() {
    return this.ui.m_list;
  }

  update(): void {
    // Walks a reversed copy, since the splice below would shift entries under a live iteration. A
    // line starts at 4 and goes at its fourth tick.
    for (const line of this.datas.toReversed()) {
      if (--line.time > 0) continue;
      this.datas.splice(this.datas.indexOf(line), 1);
      this.list.numItems = this.datas.length;
    }
  }

  override onAwake(): void {
    E.ins
      .on(EventName.INVENTORY_ADD_GS2C, this, this.onGain)
      .on(EventName.VQ_DECOMPOSE_EQUIP, this, (removed) => {
        for (const { cfgId } of removed) this.add(cfgId, `分解 ${ItemMgr.getItemName(cfgId)}`);
      });
    this.list.itemRenderer = (index, cell) => {
      cell.icon = ItemMgr.getItemIcon(this.datas[index].key);
      cell.title = this.datas[index].text;
    };
    timer.loop(1000, this, this.update);
  }

  private onGain(delta: InventoryAddGS2C): void {
    for (const [key, count] of ItemMgr.getItemArr(delta, true))
      this.add(key, `${ItemMgr.getItemName(key)} x${count}`);
  }

  private add(key: ItemKey, text: string): void {
    // With six lines standing, a seventh pushes out the oldest, whatever time that one had left.
    this.datas = [...this.datas, { key, text, time: LINE_SECONDS }].slice(-MOST_LINES);
    this.list.numItems = this.datas.length;
  }
}
