/*
 * Shows the rewards that boxes can hold and one button that either begins a box or goes back to
 * the one in progress. The button asks the manager to start, or opens the box panel directly when
 * a box is already open. After a start, the panel opens from onChanged, once the data reports a
 * fresh box.
 */
import { LIFTED, UI_VQGuildLiuHeView } from "../../../res/ui/VQGuildLiuHe";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, FUIBase, UINameConst } from "../../manager/FGUI";
import { VQGuildRuinSettingTbl, VQGuildTrapRewardTbl } from "../../tbl";
import { showSK } from "../../utils/VQViewUtils";
import { closeWithoutGuild } from "../VQGuild/view/closeWithoutGuild";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { BOX_SKELETON } from "./boxSkeleton";
import { isBoxOpen, openedKeyholes } from "./rules";
import { VQGuildLiuHeMgr } from "./VQGuildLiuHeMgr";

/** What six-harmony boxes hold, and the way to the next one. */
export class VQGuildLiuHeView extends FUIBase<UI_VQGuildLiuHeView> {
  static override ui = UI_VQGuildLiuHeView;
  override blockOther = true;

  private get isOpen(): boolean {
    return isBoxOpen(DC.selfVo.z7z8Data.gtArr);
  }

  override onAwake(): void {
    const { ui } = this;
    VQCurrencyBar.fill(ui.m_top, this.module);
    VQReddotManager.ins.bindReddot(ui.m_btn_start.m_red, VQReddotConst.openBox);
    // The background is moved up by the layout's own constant.
    ui.m_bg.offsetY = -LIFTED;
    ui.m_btn_back.onClick(this, this.onClosePanel);
    ui.m_btn_start.onClick(this, () => {
      if (this.isOpen) this.openBox();
      else VQGuildLiuHeMgr.ins.start();
    });
  }

  override onEnable(): void {
    closeWithoutGuild(this);
    const { ui } = this;
    E.ins.on(EventName.VQ_GUILD_LIU_HE_DATA_CHANGED, this, this.onChanged);
    // A cost is a list of [item, count] pairs. This is the price of one keyhole, not of the whole
    // box.
    ui.m_cost.show([[VQGuildRuinSettingTbl.getValue("trap_key") ?? 0, 1]]);
    ui.m_list.setData(VQGuildTrapRewardTbl.getAllCfg(), (row, cell) => {
      cell.m_desc.text = row.trap_desc;
      cell.m_rewards.show(row.trap_rewardshow);
    });
    void showSK(BOX_SKELETON, ui.m_spine, { aniName: "idle1_a" });
    this.redraw();
  }

  protected override redraw(): void {
    this.ui.m_btn_start.title = this.isOpen ? "接着开" : "请一只出来";
  }

  /** A new box. The answer to a key may come when he has gone back from his. */
  private onChanged(): void {
    this.redraw();
    // Zero opened keyholes tells a fresh box from the answer to a key: [1,0,0,0,0,0,0,kind] opens
    // the panel, while [1,1,0,0,0,0,0,kind] only redraws the button.
    if (this.isOpen && openedKeyholes(DC.selfVo.z7z8Data.gtArr) === 0) this.openBox();
  }

  private openBox(): void {
    FGUIManager.ins.createOrOpenPanel2(openView, { isCloseOther: false });
  }
}

/**
 * Only openBox reads this, at run time, so it may stand below the class.
 */
const openView = UINameConst.VQGuildLiuHeOpenView;
