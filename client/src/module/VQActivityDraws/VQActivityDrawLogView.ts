/*
 * Asks the server for the draw records when the window opens, and lists each with its time and
 * prizes. The list is empty until the answer arrives.
 */
import { UI_VQActivityDrawLogView } from "../../../res/ui/VQActivityDraws";
import { FUIBase } from "../../manager/FGUI";
import { wallClock } from "../../utils/calendar";
import { ItemMgr } from "../item/ItemMgr";
import { VQActivityNet } from "../VQActivity/VQActivityNet";
import type { VQActivityNode } from "../VQActivity/VQActivityNode";
import { DrawAction, type DrawRecord } from "./rules";

/** The player's last draws, which the server keeps. */
export class VQActivityDrawLogView extends FUIBase<UI_VQActivityDrawLogView> {
  static override ui = UI_VQActivityDrawLogView;
  override beginsAnew = true;

  override onEnable({ id, activityData }: VQActivityNode): void {
    // Clears what an earlier opening may have left, and shows the empty note meanwhile.
    this.show([]);
    // The request goes by the first child, so the activity must have at least one.
    const request = [id, activityData.children[0].cfgId, DrawAction.Record] as const;
    // The answer is JSON text: an array of pairs of time and prizes.
    VQActivityNet.ins.askFor(this, [...request], (text) =>
      this.show(JSON.parse(text) as DrawRecord[]),
    );
  }

  private show(records: readonly DrawRecord[]): void {
    const { m_list, m_empty } = this.ui;
    m_empty.visible = records.length === 0;
    m_list.setData(records, ([time, prizes], cell) => {
      const { month, day, hour, minute } = wallClock(time);
      // Only the minutes are padded: five past nine reads 9:05.
      const clock = `${hour}:${String(minute).padStart(2, "0")}`;
      cell.m_time.text = `${month}月${day}日 ${clock}`;
      cell.m_text.text = ItemMgr.getDesc(prizes);
    });
  }
}
