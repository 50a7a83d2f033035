/*
 * Shows the marking level, the quality chances at this level and the next, and the progress
 * towards it. The numbers come from `VQEquipMarkMgr.level`, which works them out from the gathered
 * experience and the role's grade. The button only closes the window; nothing is sent from here.
 */
import { UI_VQEquipMarkLevelView } from "../../../res/ui/VQEquipMark";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { ItemMgr } from "../item/ItemMgr";
import { VQEquipMarkMgr } from "./VQEquipMarkMgr";
import { gradeName } from "../item/gradeName";

/**
 * Shares are hundredths of a percent: 1250 reads "12.5%".
 */
const percent = (share: number): string => `${share / 100}%`;

/** The chances of this level beside those of the next. Marking raises the level by itself. */
export class VQEquipMarkLevelView extends FUIBase<UI_VQEquipMarkLevelView> {
  static override ui = UI_VQEquipMarkLevelView;

  /** The answer to a roll may come when it is open already. */
  protected override readonly follows = [
    EventName.VQ_ROLE_GRADE_CHANGED,
    EventName.VQ_EQUIP_MARK_UPDATE,
  ];

  override onAwake(): void {
    this.ui.m_btn_upgrade.onClick(this, this.onClosePanel);
  }

  override onEnable(): void {
    const { ui } = this;
    const { row, next, exp } = VQEquipMarkMgr.ins.level;
    ui.m_txt_curlv.text = `${row.mark_level} 级`;
    ui.m_txt_nextlv.text = next ? `${next.mark_level} 级` : "已满级";
    ui.m_list_item.setData(row.quality_rate, (share, { m_line }, at) => {
      m_line.m_title.set({
        text: gradeName(at + 1),
        color: ItemMgr.getQualityColor(at),
      });
      // At the top level there is no next row, so the share stands in for its own successor; both
      // texts are then equal and the arrow is hidden.
      const [now, then] = [share, next?.quality_rate[at] ?? share].map(percent);
      m_line.m_value.text = now;
      m_line.m_next.text = then === now ? "" : then;
      m_line.m_arrow.alpha = Number(then !== now); // it keeps its place
    });
    ui.m_pro_limit.set({ max: row.level_up, value: exp, visible: next !== undefined });
    // Three cases: no level left, a next level that the role's grade holds back, and plain
    // progress. Grade 46 with a next level that asks for 48 is the second.
    if (!next) ui.m_txt_limit.text = "手艺到家了";
    else if (DC.getShipGrade() < next.role_level)
      ui.m_txt_limit.text = `角色 ${next.role_level} 级后才能再升，经验先替你存着`;
    else ui.m_txt_limit.text = "每刻一次都长经验，攒满自动升级";
  }
}
