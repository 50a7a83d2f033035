/*
 * Adds to the shared wheel an entry animation from hidden cells and a bar that counts turns
 * towards a bonus.
 */
import { UI_VQTurntable3View } from "../../../res/ui/VQTurntable";
import { DC } from "../../manager/DataCenter";
import { VQTurntableTimeTbl } from "../../tbl";
import { LuckyWheel } from "./LuckyWheel";

/** The lucky wheel as a page, with what many turns bring on top. */
export class VQTurntable3View extends LuckyWheel<UI_VQTurntable3View> {
  static override ui = UI_VQTurntable3View;

  protected override _playAni(): void {
    // `playStart` shows each cell again when its pair is due.
    for (const cell of this.list) cell.hide();
    super._playAni();
  }

  override refreshView(): void {
    super.refreshView();
    const { m_tip, m_hint, m_bar } = this.ui;
    const { dayCount, taCount } = DC.selfVo.vipData;
    const bonus = VQTurntableTimeTbl.getCfg(1);
    m_hint.visible = dayCount > 0;
    if (!bonus) return;
    m_tip.text = `每抽奖${bonus.need}次 赠送[color=#2EFF42]${bonus.time}[/color]次抽奖机会`;
    // With `need` 10 and 23 turns the bar stands at 3, and at 30 it is empty again.
    m_bar.set({ max: bonus.need, value: taCount % bonus.need });
  }
}
