/*
 * Lets the player choose a land and keeps its countdown and ranking in step with the choice.
 * Opening, tapping a row and the end of the countdown lead to select, which redraws the list, has
 * the subclass draw the land and asks for the ranking. The ranking comes back as an event and goes
 * to showRanking.
 */
import { timer } from "../../../../../engine";
import type {
  LandItem,
  UI_VQExploreSideYTView,
  UI_VQYTRankView,
} from "../../../../res/ui/VQExploreSideFB";
import { DC } from "../../../manager/DataCenter";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { FUIBase } from "../../../manager/FGUI";
import { VQExploreSideTownTbl, VQExploreWorldMapTbl } from "../../../tbl";
import type { RankInfo } from "../../../utils/VQViewUtils";
import { landArt, landBandURL } from "../../VQBigWorld/sideLineLooks";
import { VQBigWorldMapMgr } from "../../VQBigWorld/VQBigWorldMapMgr";
import { VQExploreSideYTMgr } from "../VQExploreSideYTMgr";

/** What the tower and its ranking share: the choice of a land, its countdown and its ranking. */
export abstract class TowerScreen<
  UI extends UI_VQExploreSideYTView | UI_VQYTRankView,
> extends FUIBase<UI> {
  override blockOther = true;

  lands: number[] = [];
  selectLand = 0;

  /** False once the tower is settled. */
  abstract refreshTime(): boolean;

  override onAwake(): void {
    this.ui.m_btn_back.onClick(this, this.onClosePanel);
    this.ui.m_list_maps.itemRenderer = (index, item) =>
      this.onMapListRender(this.lands[index], item);
  }

  override onEnable(land?: number): void {
    // Listens before the first land is chosen, because a kept ranking is announced during the
    // request itself. An answer for a land he has since left is passed over.
    E.ins.on(EventName.VQ_EXPLORE_SIDE_YT_RANK_CHANGED, this, (info) => {
      if (info.type === VQExploreSideYTMgr.ins.getSideYTRankEm(this.selectLand))
        this.showRanking(info);
    });
    this.refreshMapIds(land);
  }

  protected override inquire(): void {
    VQExploreSideYTMgr.ins.reqYTRank(this.selectLand);
  }

  protected abstract showLand(): void;
  protected abstract showRanking(info: RankInfo): void;

  protected onMapListRender(land: number, item: LandItem): void {
    const reached = DC.selfVo.sideTData.curMapDic[land] ?? 0;
    item.icon = landBandURL(land);
    item.m_lab_name.text = VQExploreWorldMapTbl.getCfg(land)?.name ?? "";
    item.m_lab_prog.text = `${reached}/${VQExploreSideTownTbl.getTownIdsByMapId(land).length}`;
    item.m_chosen.selectedIndex = Number(land === this.selectLand);
    item.setClick(() => this.select(land));
  }

  private refreshMapIds(land = VQBigWorldMapMgr.ins.curSelectMapId): void {
    this.lands = VQExploreSideYTMgr.getHaveYTLands();
    // An unknown land gives -1 and falls back to the first; with no lands at all, 0 is selected.
    const at = Math.max(0, this.lands.indexOf(land));
    this.select(this.lands.at(at) ?? 0);
    if (this.lands.length > 0) this.ui.m_list_maps.scrollToView(at);
  }

  private select(land: number): void {
    this.selectLand = land;
    this.ui.m_list_maps.numItems = this.lands.length;
    this.ui.m_bg.url = `dynamic/ui/uibg/view-${landArt(land)}.png`;
    this.showLand();
    this.inquire();
    // Cleared first, so changing lands never leaves two ticks running; a settled tower gets none.
    timer.clear(this, this.tick);
    if (this.refreshTime()) timer.loop(1000, this, this.tick);
  }

  private tick(): void {
    // When the time runs out the land is drawn once more as settled, and select then leaves the
    // timer off.
    if (!this.refreshTime()) this.select(this.selectLand);
  }
}
