import { timer } from "../../../../../engine";
import type { EquipGS2C } from "../../../../message/game/EquipGS2C";
import type { EquipPos } from "../../../../message/game/UserEquipMsg";
import { enter, motions } from "../../../../res/ui/VQCommon";
import { UI_VQEquipReplace } from "../../../../res/ui/VQEquip";
import { FUIBase } from "../../../manager/FGUI";
import { holdPopups } from "../../popup/besidePopups";
import { showPiece } from "../equipCells";
import { scoreOf, signed } from "./scoreGain";

/** Nobody has asked for this window, so it does not wait for a tap. */
const STAY_MS = 3000;

/** What has been put on through the offers of a drop, below what it has replaced. */
export class VQEquipReplace extends FUIBase<UI_VQEquipReplace> {
  static override ui = UI_VQEquipReplace;

  override onAwake(): void {
    this.ui.m_btn_ok.onClick(this, this.onClosePanel);
  }

  override onEnable([slots, oldEquips]: [
    replaced: EquipPos[],
    oldEquips: (EquipGS2C | undefined)[],
  ]): void {
    const { m_list_equip, m_list_equip2, m_before, m_arrow, m_box } = this.ui;
    const newEquips = slots.map(({ equArr }) => equArr.at(0));
    m_list_equip.setData(newEquips, (piece, cell) => showPiece(cell, piece));
    m_list_equip2.setData(oldEquips, (piece, cell) => showPiece(cell, piece));
    // A beginner fills empty slots.
    m_before.visible = m_arrow.visible = oldEquips.some(Boolean);
    enter(m_list_equip.cells, motions.reward);
    const gain = newEquips.reduce(
      (sum, piece, at) => sum + scoreOf(piece) - scoreOf(oldEquips[at]),
      0,
    );
    m_box.text = `装备评分 ${signed(gain)}`;
    holdPopups(this);
    timer.once(STAY_MS, this, this.onClosePanel);
  }
}
