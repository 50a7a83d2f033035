/*
 * Lists the sites for the player's level and lets him begin a journey or go on with one. The
 * entries come from sitesFor and are worked out again on every redraw; renderSite decides from
 * them and from the current tombId which place stands open. A new journey is asked for first and
 * entered only after the answer, while a running one opens directly. The badge above the way to
 * the treasures follows the count of a red dot, for which a callback is registered as long as the
 * page is enabled.
 */
import { RelicsData, UnlockTombC2GS } from "../../../message/game/PlayModeMsg";
import type { SiteItem, UI_VQRelicsExploreView } from "../../../res/ui/VQRelicsExplore";
import { askRecord } from "../../manager/ask";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { FGUIManager, FUIBase, UINameConst, standingHere } from "../../manager/FGUI";
import { SoundUtils } from "../../manager/SoundUtils";
import { VQPlayerLevelTbl, VQTombTbl } from "../../tbl";
import { MsgLock } from "../../tools/MsgLock";
import { FloatEffect } from "../floatText/FloatEffect";
import { ItemMgr } from "../item/ItemMgr";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { type SiteEntry, SiteState, sitesFor } from "./rules";
import { VQRelicsExploreMgr } from "./VQRelicsExploreMgr";

const FULL_BAR = 100;
/** A place that is open takes what the closed ones leave of the page, and never less than this. */
const LEAST_OPEN = 460;
const CLOSED = 186;
const GAP = 20;
const PADDING = 6;

/** The relic sites, a page of the play screen. */
export class VQRelicsExploreView extends FUIBase<UI_VQRelicsExploreView> {
  protected override readonly follows = [
    EventName.VQ_RELICS_AREA_EXPLORE_END,
    EventName.VQ_RELICS_TREASURE_CHANGED,
  ];
  dataArr: SiteEntry[] = [];
  /** For 300 ms after a request. */
  private readonly lock = new MsgLock();

  _refreshDataArr(): void {
    this.dataArr = sitesFor(DC.selfVo.cLv);
  }

  /**
   * Only tells why a place is shut. The site of the running journey says nothing, even if the
   * player's title has outgrown it.
   */
  _onClickItem({ cfg, state }: SiteEntry): void {
    if (cfg.id === DC.selfVo.tombData.tombId) return;
    if (state === SiteState.LevelLimit) FloatEffect.upItems("头衔太高无法进入");
    if (state === SiteState.Locked)
      FloatEffect.upItems(`${VQPlayerLevelTbl.getCfg(cfg.playerlevel[0])?.lv_name ?? ""}解锁`);
  }

  _onClickExploreBtn({ cfg }: SiteEntry): void {
    const { tombId } = DC.selfVo.tombData;
    // Going on with a running journey costs nothing and needs no request, so this comes before the
    // lock and the check of the price.
    if (tombId === cfg.id) return this.enter();
    // After a promotion the journey goes on in a site of the old title.
    const begun = VQTombTbl.getCfg(tombId);
    if (begun) return FloatEffect.upItems(`${begun.name}还没走完`);
    if (this.lock.isLock || !DC.chkItemCostEnough(cfg.costitem)) return;
    this.lock.addLock();
    const request = UnlockTombC2GS.with({ tombId: cfg.id });
    // Over a window that he has opened meanwhile nothing comes.
    const isHere = standingHere(cfg.name);
    askRecord(this, request, { answer: RelicsData, alone: true }, () => {
      this.redraw();
      if (isHere(cfg.name)) this.enter();
    });
  }

  _reddotCountChanged(count: number): void {
    const { m_badge } = this.ui;
    // The count covers ready treasures and a guest alike, and a ready treasure goes first. With a
    // guest alone the count is 1 and ready is empty, so the badge glows with the chest and without
    // a bar.
    const ready = count > 0 ? VQRelicsExploreMgr.ready.at(0) : undefined;
    const plain = count > 0 ? "有人在家" : "遗迹宝藏";
    m_badge.m_glows.selectedIndex = count > 0 ? 1 : 0;
    m_badge.m_bar.visible = Boolean(ready);
    m_badge.m_title.text = ready ? "可探索" : plain;
    m_badge.m_bar.set({ max: FULL_BAR, value: FULL_BAR });
    m_badge.m_icon.icon = ready
      ? ItemMgr.getItemIcon(ready.costitem[0][0])
      : "dynamic/prop/chest3.png";
  }

  override onAwake(): void {
    const { ui } = this;
    ui.m_list.itemRenderer = (index, cell) => this.renderSite(this.dataArr[index], cell);
    ui.m_list.onClickItem(this, (_, index) => this._onClickItem(this.dataArr[index]));
    ui.m_badge.onClick(this, () => VQRelicsExploreMgr.ins.openTreasures());
    VQReddotManager.ins.bindReddot(ui.m_badge.m_red, VQReddotConst.relicsExploreEnough2);
  }

  override onEnable(): void {
    this.node?.registerCountChangedCallback(this.onCount);
    this.redraw();
    // A running journey is scrolled to first; findIndex gives -1 if its site is not on the page,
    // and then the site open to the player's title is taken.
    const begun = this.dataArr.findIndex(({ cfg }) => cfg.id === DC.selfVo.tombData.tombId);
    const own = this.dataArr.findIndex(({ state }) => state === SiteState.CanExplore);
    this.ui.m_list.scrollToView(begun >= 0 ? begun : own, false, true);
  }

  protected override redraw(): void {
    this._refreshDataArr();
    this.ui.m_list.setData(this.dataArr);
    // The count stays the same where somebody takes the place of what was ready.
    this._reddotCountChanged(this.node?.count ?? 0);
  }

  override onDisable(): void {
    this.lock.reset();
    this.node?.unRegisterCountChangedCallback(this.onCount);
    SoundUtils.ins.recoverChapterMusic();
  }

  /**
   * One fixed function, since the same reference must be given to register and to unregister; an
   * arrow made on the spot would never be found again.
   */
  private readonly onCount = (count: number) => this._reddotCountChanged(count);

  private get node() {
    return VQReddotManager.ins.findNode(VQReddotConst.relicsExploreEnough2);
  }

  private renderSite(entry: SiteEntry, cell: SiteItem): void {
    const { cfg, state } = entry;
    const { tombId } = DC.selfVo.tombData;
    const isHere = tombId === cfg.id;
    // A journey that has begun is ended first, also after a promotion.
    const canEnter = tombId ? isHere : state === SiteState.CanExplore;
    // The page shown can differ from the entry's state: during a journey its own site appears open
    // even if its state says otherwise.
    cell.m_state.selectedIndex = canEnter ? SiteState.CanExplore : state;
    const others = (this.dataArr.length - 1) * (CLOSED + GAP);
    // What the closed places and the gaps leave of the list. At a height of 1200 with four sites
    // that is 1200 - 12 - 618 = 570. With six only 158 would remain, so LEAST_OPEN holds and the
    // list has to scroll.
    const rest = this.ui.m_list.height - 2 * PADDING - others;
    cell.height = canEnter ? Math.max(LEAST_OPEN, rest) : CLOSED;
    cell.m_bg.url = `dynamic/VQRelicsExplore/${canEnter ? "sight" : "site"}/${cfg.res}.png`;
    cell.m_title.title = cfg.name;
    cell.m_level.text = cfg.playerlevel
      .map((title) => VQPlayerLevelTbl.getCfg(title)?.lv_name)
      .join("至");
    // The price was paid at the start, so it is hidden where the journey only goes on.
    cell.m_cost.visible = !isHere;
    cell.m_cost.show(cfg.costitem);
    cell.m_btn_explore.title = isHere ? "继续" : "探索";
    cell.m_btn_explore.m_red.visible = isHere;
    cell.m_btn_explore.setClick(() => this._onClickExploreBtn(entry));
  }

  private enter(): void {
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQRelicsAreaExploreView);
  }
}
