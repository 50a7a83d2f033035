import type { WheelSlot } from "../../../res/ui/VQTurntable";
import { DC } from "../../manager/DataCenter";
import type { ItemPair, VQTurntableTbl } from "../../tbl";

/** What every slot of a wheel can do, on whatever component. */
export abstract class SlotCell {
  constructor(readonly ui: Pick<WheelSlot, "m_item" | "m_c1" | "m_t0">) {}

  set lit(on: boolean) {
    this.ui.m_c1.selectedIndex = Number(on);
  }

  /** Out of sight until its entry. */
  hide(): void {
    this.ui.m_item.visible = false;
  }

  playStart(): void {
    this.ui.m_item.visible = true;
    this.ui.m_t0.play();
  }

  protected show([key, count]: ItemPair, isWon: boolean): void {
    this.ui.m_item.setData(key, count);
    this.ui.m_item.m_state.selectedPage = isWon ? "claimed" : "normal";
  }
}

/** A slot of the lucky wheel. */
export class VQTurntableItem extends SlotCell {
  private row: VQTurntableTbl | undefined;

  setData(_index: number, row: VQTurntableTbl): void {
    this.row = row;
    this.refreshItem();
  }

  refreshItem(): void {
    const { row } = this;
    if (row) this.show(row.item[0], DC.selfVo.vipData.tIdArr.includes(row.ID));
  }
}
