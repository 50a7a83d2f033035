/*
 * Lists the whole title table, one row per title, with its level limit, privileges, arrival reward
 * and claim button. A row's state is worked out from DC.selfVo through arrivalState whenever it is
 * drawn, so nothing is cached here. A claim goes out through VQPlayerLevelCtrl, and the event in
 * follows is what calls for the rows to be drawn again.
 */
import { type TitleRow, UI_VQPlayerLevelListView } from "../../../res/ui/VQPlayerLevelRoad";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { UINameConst } from "../../manager/FGUI";
import { VQPlayerLevelTbl, VQPrivilegeTbl } from "../../tbl";
import { JumpView } from "../jump/JumpView";
import { ListPage } from "../VQTask/ListPage";
import { GoalState } from "../VQTask/rules";
import { arrivalState, LevelClaim } from "./rules";
import { VQPlayerLevelCtrl } from "./VQPlayerLevelCtrl";

/** All titles, each with what it brings. */
export class VQPlayerLevelListView extends ListPage<UI_VQPlayerLevelListView> {
  static override ui = UI_VQPlayerLevelListView;

  protected override readonly follows = [EventName.VQ_PLAYER_LV_DATA_CHANGE];

  override onAwake(): void {
    super.onAwake();
    this.ui.m_btn_final.onClick(this, () =>
      JumpView.openNamed(UINameConst.VQPlayerLevelView.uiName),
    );
  }

  /** It opens at the first reward that waits, or else at the player's own title. */
  override onEnable(): void {
    super.onEnable();
    if (this.isBack) return;
    // Whichever row matches first in table order wins. A match at index 5 scrolls to 4, so that
    // the row before it stays in view; index 0 and the -1 of no match both end at 0.
    const first = VQPlayerLevelTbl.getAllCfg().findIndex(
      (row) =>
        row.player_lv === DC.selfVo.cLv || arrivalState(DC.selfVo, row) === GoalState.CanReceive,
    );
    this.ui.m_list_task.scrollToView(Math.max(0, first - 1), false, true);
  }

  protected override redraw(): void {
    this.ui.m_list_task.setData(VQPlayerLevelTbl.getAllCfg(), renderTitle);
  }
}

function renderTitle(row: VQPlayerLevelTbl, cell: TitleRow): void {
  const state = arrivalState(DC.selfVo, row);
  const claimed = state === GoalState.Received;
  const privileges = (row.privilegeId ?? []).map((id) => VQPrivilegeTbl.getCfg(id)?.privilegeName);
  // The player's own title is tested first, so a current title whose reward is already claimed
  // shows as selected, not as done.
  cell.m_rowBg.state = row.player_lv === DC.selfVo.cLv ? "selected" : claimed ? "done" : "normal";
  cell.m_title.text = row.lv_name;
  cell.m_stars.count = VQPlayerLevelTbl.lvStarNum.get(row.player_lv) ?? 0;
  cell.m_stars.value = row.star_lv;
  cell.m_desc.text = [`上限${row.rolelv_limit}级`, ...privileges].join("\n");
  cell.m_rewards.show(row.reward, { claimed });
  cell.m_claim.show(
    { reached: state === GoalState.CanReceive, claimed },
    () => VQPlayerLevelCtrl.ins.getArea2(LevelClaim.Arrival, row.player_lv),
    { why: `晋升为${row.lv_name}时获得`, titles: { claimed: "已达成" } },
  );
}
