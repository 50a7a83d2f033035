/*
 * Lists the towers of all lands with their state, progress and red dot, and passes a click on one
 * to `VQLevelLayerCtr`, which decides if it may be entered. The window keeps no progress itself:
 * `showLand` reads it from there at each redraw.
 */
import { type LandItem, UI_VQLevelLayerView } from "../../../res/ui/VQLevelLayerView";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { VQExploreEventSpecialTbl, VQMainTowerTbl } from "../../tbl";
import { StringUtils } from "../../utils/StringUtils";
import { VQFightMgr } from "../VQFight/VQFightMgr";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { towerDot } from "./redData";
import { towerName, TowerState, whyWaiting } from "./rules";
import { viewOfLevel } from "./rungs";
import { VQLevelLayerCtr } from "./VQLevelLayerCtr";

const ITEM_DELAY_SECONDS = 0.05;

/** The towers of all lands. */
export class VQLevelLayerView extends FUIBase<UI_VQLevelLayerView> {
  static override ui = UI_VQLevelLayerView;
  override blockOther = true;

  protected override readonly follows = [EventName.VQ_LEVEL_LAYER_DATA_CHANGE];
  /**
   * Its order is that of the list, so a clicked index and the index of the current land both point
   * into it.
   */
  private readonly lands = [...VQMainTowerTbl.getCfgMap().keys()];

  protected override redraw(): void {
    this.ui.m_list.setData(this.lands, showLand);
  }

  override onAwake(): void {
    const { ui } = this;
    ui.m_btn_back.onClick(this, this.onClosePanel);
    ui.m_list.onClickItem(this, (_, index) => VQLevelLayerCtr.ins.openLevel(this.lands[index]));
    VQCurrencyBar.fill(ui.m_top, this.module);
  }

  override onEnable(): void {
    const { m_list } = this.ui;
    // The land before the current one is kept in view: index 3 scrolls to 2. With no current land,
    // `indexOf` gives -1 and the list starts at 0.
    const current = this.lands.indexOf(VQLevelLayerCtr.ins.getCurInfo()?.mapid ?? 0);
    this.redraw();
    m_list.scrollToView(Math.max(0, current - 1), false, true);
    m_list.cells.forEach((cell, at) => cell.m_t0.play(null, 1, at * ITEM_DELAY_SECONDS));
  }

  /** The auto challenge that has cleared a tower goes on in the one that is chosen here, or ends. */
  override onDisable(): void {
    VQFightMgr.startAuto = false;
  }
}

function showLand(land: number, cell: LandItem): void {
  const rows = VQMainTowerTbl.getCfgByLand(land);
  const state = VQLevelLayerCtr.ins.getState(land);
  const layer = VQLevelLayerCtr.ins.getInfoByLand(land)?.layer ?? 0;
  const hints: Partial<Record<TowerState, string>> = {
    [TowerState.Locked]: `击败${VQExploreEventSpecialTbl.getCfg(rows[0].unlockid)?.note2}后解锁`,
    [TowerState.Waiting]: whyWaiting(land),
    [TowerState.Cleared]: "塔顶的风景不错",
  };
  cell.m_ctr_state.selectedIndex = state;
  cell.m_img_bg.url = viewOfLevel(rows[0], "VQLevel");
  cell.m_txt_titel1.text = towerName(land);
  // Only a state without a hint gets to `rows[layer]`. Rows count from 0, so 7 layers won show the
  // power for the eighth; a cleared tower has no such row, and its hint keeps the lookup from
  // running.
  cell.m_txt_title2.text =
    hints[state] ?? `推荐战力 ${StringUtils.convertNum(rows[layer].needFight)}`;
  cell.m_pro_jd.set({ max: rows.length, value: layer });
  cell.m_pro.m_txt_pro.setVars({ layer, all: rows.length });
  VQReddotManager.ins.bindReddot(cell.m_red, towerDot(land));
}
