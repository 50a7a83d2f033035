/*
 * Shows the rolls of one find, a cell every `TURN_MS`, and reports back through `done` when the
 * panel is disabled. The timer and a tap both go through `turnNext`, which moves the shared
 * counter `turned` on by one.
 */
import { timer } from "../../../../engine";
import { SoundEnum } from "../../../message/enums";
import { UI_DiggingBoxView } from "../../../res/ui/VQDigging";
import { FUIBase } from "../../manager/FGUI";
import { SoundUtils } from "../../manager/SoundUtils";
import type { DiggingGemSpotTbl } from "../../tbl";

const TURN_MS = 420;

interface OpenedFind {
  spot: DiggingGemSpotTbl;
  /** For each of its rewards: 1 had, 0 missed. */
  successRate: number[];
  done: () => void;
}

/** What a find has held, turned one by one. A tap turns all at once, the next one closes. */
export class DiggingBoxView extends FUIBase<UI_DiggingBoxView> {
  static override ui = UI_DiggingBoxView;

  private find!: OpenedFind;
  private turned = 0;

  override onEnable(find: OpenedFind): void {
    this.find = find;
    this.turned = 0;
    const { ui } = this;
    ui.m_find.url = `dynamic/mine/find${find.spot.gem_id}.png`;
    ui.m_list.setData(find.spot.reward ?? [], (pair, cell) => {
      cell.m_item.setData(...pair);
      cell.m_c1.selectedIndex = 0;
    });
    timer.loop(TURN_MS, this, this.turnNext);
  }

  override onClosePanel(): void {
    // With no rolls at all the two are equal from the start, and the first tap closes.
    if (this.turned === this.find.successRate.length) return this.close();
    while (this.turned < this.find.successRate.length) this.turnNext();
  }

  override onDisable(): void {
    this.find.done();
  }

  private turnNext(): void {
    const won = this.find.successRate.at(this.turned);
    // The loop ends itself here: three rolls turn at 420, 840 and 1260 ms, and the tick after them
    // clears the timer, also when a tap has turned them early.
    if (won === undefined) return timer.clear(this, this.turnNext);
    const cell = this.ui.m_list.cells[this.turned++];
    cell.m_c1.selectedIndex = won ? 1 : 2;
    if (won) SoundUtils.ins.playSoundById(SoundEnum.COLLECT_ANTIQUE);
    cell.m_t0.play();
  }
}
