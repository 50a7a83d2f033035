/*
 * Lists the bag's pieces for the slot number given as `data`, beside the worn one, and lets the
 * player put one on or compare it first. `onEnable` notes what the slot wears, and `redraw` runs
 * then and after each followed event. As long as the slot wears the same piece the list is built
 * anew; otherwise the window closes.
 */
import type { EquipGS2C } from "../../../../message/game/EquipGS2C";
import { onPaper } from "../../../../res/ui/VQCommon";
import { type Candidate, UI_VQEquipExchangeView } from "../../../../res/ui/VQEquip";
import { DC } from "../../../manager/DataCenter";
import { EventName } from "../../../manager/EventName";
import { FGUIManager, FUIBase, UINameConst } from "../../../manager/FGUI";
import { StringUtils } from "../../../utils/StringUtils";
import { ItemMgr } from "../../item/ItemMgr";
import { propText } from "../../VQProp/propText";
import { showPiece } from "../equipCells";
import { EquipMgr } from "../EquipMgr";
import { brokenSuit, gradeOf } from "../rules/suits";
import { askToPutOn, ownSlots, slotName, wornAt } from "../slots";
import { scoreGain, scoreOf, signed } from "./scoreGain";

/** The pieces of the bag that fit one slot, the best first. It closes once the slot wears another. */
export class VQEquipExchangeView extends FUIBase<UI_VQEquipExchangeView> {
  static override ui = UI_VQEquipExchangeView;
  protected override readonly follows = [
    EventName.EQUIP_CHANGE,
    EventName.BAG_ADD_NEW_EQUIP,
    EventName.VQ_COMBAT_POWER_CHANGED,
  ];
  declare data: number;

  /**
   * The id of the piece worn at opening, undefined for an empty slot.
   */
  private wornId: number | undefined;

  override onEnable(idx: number): void {
    this.ui.m_ribbon.text = `更换${slotName(idx)}`;
    // Has to come before `redraw`, which would otherwise compare with an old id and close the
    // window at once.
    this.wornId = wornAt(idx)?.id;
    this.redraw();
  }

  protected override redraw(): void {
    const { m_worn, m_list, m_empty } = this.ui;
    const worn = wornAt(this.data);
    // Exploring puts pieces on by itself, mostly in other slots.
    if (worn?.id !== this.wornId) return this.close();
    // `filter` gives a new array, so the sorting leaves the bag's own order alone.
    const pieces = DC.getBagData()
      .equipArr.filter(({ pos }) => pos === this.data)
      .sort((a, b) => scoreOf(b) - scoreOf(a));
    m_worn.visible = worn !== undefined;
    if (worn) {
      describe(m_worn, worn, "穿戴中");
      m_worn.m_rowBg.state = "selected";
      m_worn.m_btn_puton.visible = false;
    }
    m_empty.visible = pieces.length === 0;
    m_list.setData(pieces, (piece, cell, at) => {
      const gain = scoreGain(piece);
      const compare = () =>
        FGUIManager.ins.createOrOpenPanel2(UINameConst.VQEquipCompareView, { args: [piece, worn] });
      describe(
        cell,
        piece,
        `[color=${gain < 0 ? onPaper.warning : onPaper.gain}]${signed(gain)}[/color]`,
      );
      cell.m_item.setClick(compare);
      // A gain of 50 that breaks a suit still leads to the comparison, as does a gain of -1; that
      // window puts the questions.
      const asksFirst = gain < 0 || brokenSuit(ownSlots(), piece) !== undefined;
      cell.m_btn_puton.title = asksFirst ? "对比" : "穿戴";
      // Only the best piece can be marked, and only if it beats the worn one: at a best gain of 0
      // no row is.
      cell.m_btn_puton.m_red.improves = at === 0 && gain > 0;
      cell.m_btn_puton.setClick(asksFirst ? compare : () => askToPutOn(this, piece));
    });
  }
}

/**
 * Serves the worn piece and the rows alike; only the remark after the score differs. Grades start
 * at 1 and the colours are asked for from 0.
 */
function describe(cell: Candidate, piece: EquipGS2C, remark: string): void {
  showPiece(cell.m_item, piece);
  cell.m_title.set({
    text: ItemMgr.getItemName(piece.cfgId),
    color: ItemMgr.getQualityColor(gradeOf(piece) - 1),
  });
  cell.m_props.text = propText(EquipMgr.ins.getPropArr(piece));
  cell.m_score.text = `评分 ${StringUtils.convertNum(scoreOf(piece))}  ${remark}`;
}
