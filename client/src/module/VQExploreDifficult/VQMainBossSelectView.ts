/*
 * Shows one land at a time: up to three bosses with their stars, a row of reward boxes and a
 * drop-down list of lands. The shown land is kept in the controller `m_c1`, so `showLand` sets
 * that first and then `refresh` reads everything back through `land`. `refreshStar` caches the
 * star total that box rendering and box clicks both judge by, and it ends by updating the red
 * dots. Stars, claims and pending boxes come from `VQExploreDifficultMgr`, which also sends the
 * claim; fights, passes and boss lists open as panels of their own.
 */
import { NodeEvent, type Pointer } from "../../../../engine";
import { FunctionOpenType } from "../../../message/enums";
import { mapPicture } from "../../../res/ui/VQBigWorld/marks";
import {
  type BossNode,
  type BoxCell,
  type LandCell,
  UI_VQMainBossSelectView,
} from "../../../res/ui/VQMainBoss";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, FUIBase, UINameConst } from "../../manager/FGUI";
import {
  VQAreaRewardTbl,
  VQBigMapInfoTbl,
  VQExploreDifficultyTbl,
  VQExploreWorldMapTbl,
  VQMainLevelTbl,
} from "../../tbl";
import { getCommonBoxIcon, isClickUI } from "../../utils/VQViewUtils";
import { FloatEffect } from "../floatText/FloatEffect";
import { JumpView } from "../jump/JumpView";
import { showLeader } from "../VQChapterShow/bossFacts";
import { VQFunctionOpenMgr } from "../VQFunctionOpen/VQFunctionOpenMgr";
import { LevelMgr } from "../VQLevel/LevelMgr";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { DIFFICULTIES } from "./rules";
import { VQExploreDifficultMgr } from "./VQExploreDifficultMgr";
import { openLeader } from "./openLeader";
import { landDot } from "./VQMainBossRedData";

const WORLD_BOSS_JUMP = 1231;
const BOSS_SCALE = { plain: 1.2, big: 0.68 };
/**
 * Seconds between one boss's entrance and the next, so the three start at 0, 0.08 and 0.16.
 */
const APPEAR_DELAY_SECONDS = 0.08;

/** A land's beaten bosses along its road, and the boxes that their stars open. */
export class VQMainBossSelectView extends FUIBase<UI_VQMainBossSelectView> {
  static override ui = UI_VQMainBossSelectView;
  override blockOther = true;
  protected override readonly follows = [EventName.VQ_CHAPTER_BOSS_DIFFICULT_DATA];

  /**
   * Stars of the shown land as of the last `refreshStar`. Box cells read it while they render and
   * when they are clicked, so it has to be set before the list gets its data.
   */
  _totalStar = 0;

  /**
   * Land ids start at 1 and controller pages at 0: page 2 is land 3. There is no other record of
   * the current land.
   */
  private get land(): number {
    return this.ui.m_c1.selectedIndex + 1;
  }

  private get nodes(): BossNode[] {
    return [this.ui.m_boss0, this.ui.m_boss1, this.ui.m_boss2];
  }

  refresh(): void {
    const { ui, land } = this;
    const bosses = VQExploreDifficultyTbl.getArrByMapId(land);
    ui.m_bg.url = `dynamic/VQMap/${VQBigMapInfoTbl.getCfg(land)?.res}/bg.png`;
    ui.m_switchBtn.title = VQExploreWorldMapTbl.getCfg(land)?.name ?? "";
    ui.m_empty.visible = !this.isLandHaveBoss(land);
    ui.m_landList.numItems = VQExploreWorldMapTbl.rows.length;
    // A land with fewer than three rows yields undefined for the remaining nodes, and `showBoss`
    // hides those.
    this.nodes.forEach((node, at) => this.showBoss(node, bosses.at(at)));
    this.refreshStar();
  }

  refreshStar(): void {
    const { m_star, m_boxList } = this.ui;
    const mgr = VQExploreDifficultMgr.ins;
    const rows = VQAreaRewardTbl.getArrByMapId(this.land);
    this._totalStar = mgr.getTotalStar(this.land);
    m_star.text = starText(this.land);
    m_boxList.setData(rows, (row, cell, at) => this._renderRewardItem(row, cell, rows[at - 1]));
    // The first box still to be earned or still to be claimed. Once every box is claimed this is
    // -1.
    const next = rows.findIndex(
      ({ id, star }) => star > this._totalStar || !mgr.isRewardGetted(id),
    );
    // The second argument joins land and position, so it differs whenever either of them does:
    // land 2 with the third box next gives "2 2".
    m_boxList.leadTo(next, `${this.land} ${next}`);
    this.refreshLandsRed();
  }

  /**
   * Needs the cells of the land list, which `refresh` creates before it gets here. The shown land
   * gets no dot in the list, since its boxes are in view already; the switch button lights up when
   * some other land has one.
   */
  refreshLandsRed(): void {
    const { m_landList, m_switchBtn } = this.ui;
    m_landList.cells.forEach(({ m_red }, at) => {
      const count = VQReddotManager.ins.findNode(landDot(at + 1))?.count ?? 0;
      m_red.visible = at + 1 !== this.land && count > 0;
    });
    m_switchBtn.m_red.visible = m_landList.cells.some(({ m_red }) => m_red.visible);
  }

  /**
   * One star in any chapter of the land is enough. Bosses without a star stay hidden, so without
   * one the page would have nothing to show.
   */
  isLandHaveBoss(land: number): boolean {
    return VQExploreDifficultyTbl.getArrByMapId(land).some((row) => starsOfRow(row) > 0);
  }

  selectLand(land: number): void {
    // Land ids are compared as numbers, so a land counts as open up to and including the current
    // main land. A closed one only floats a notice and leaves the list as it is.
    if (land > LevelMgr.getCurExploreMainLandId()) return FloatEffect.upItems("大陆未开启");
    this.ui.m_c2.selectedIndex = 0;
    // Picking the land that is already shown just folds the list, without playing the entrances
    // again.
    if (land !== this.land) this.showLand(land);
  }

  onLandRender(index: number, cell: LandCell): void {
    const land = index + 1;
    cell.title = VQExploreWorldMapTbl.getCfg(land)?.name ?? "";
    cell.m_land.selectedIndex = index;
    cell.m_icon.url = mapPicture(`island_${land}`);
    cell.m_lock.selectedIndex = Number(LevelMgr.getCurExploreMainLandId() < land);
    cell.m_pec.text = starText(land);
    cell.setClick(() => this.selectLand(land));
  }

  /**
   * Each bar covers only the stretch from the previous box to its own. With boxes at 3 and 6 stars
   * and a total of 4, the second bar stands at 1 of 3. `before` is undefined for the first box,
   * whose stretch then starts at 0.
   */
  _renderRewardItem(row: VQAreaRewardTbl, cell: BoxCell, before?: VQAreaRewardTbl): void {
    const isClaimed = VQExploreDifficultMgr.ins.isRewardGetted(row.id);
    const isReached = this._totalStar >= row.star;
    const start = before?.star ?? 0;
    cell.m_value.text = String(row.star);
    cell.m_box.icon = getCommonBoxIcon(row.icon, isClaimed);
    // A reached box gets 1 of 1, a full bar whatever the length of its stretch.
    cell.m_pro.max = isReached ? 1 : row.star - start;
    // A total that has not come as far as the previous box would give a negative value, so it is
    // held at 0.
    cell.m_pro.value = isReached ? 1 : Math.max(0, this._totalStar - start);
    // Page 0 is out of reach, 1 can be claimed, 2 is claimed.
    cell.m_canTake.selectedIndex = isReached ? 1 + Number(isClaimed) : 0;
    // Every render folds the reward preview, so new data also closes one that was open.
    cell.m_rewardG.visible = false;
    cell.m_box.setClick(() => this.clickRewardItem(row, cell));
  }

  clickRewardItem(row: VQAreaRewardTbl, cell: BoxCell): void {
    const claimed = VQExploreDifficultMgr.ins.isRewardGetted(row.id);
    // A reached, unclaimed box is claimed straight away. Any other click unfolds the preview, with
    // the rewards marked as claimed or not.
    if (this._totalStar >= row.star && !claimed) return VQExploreDifficultMgr.sendGetReward(row.id);
    cell.m_rewardG.visible = true;
    cell.m_list.show(row.reward, { claimed });
  }

  _onClickBoss(id: number): void {
    const row = VQExploreDifficultyTbl.getCfg(id);
    if (row) openLeader(row);
  }

  /**
   * Ids other than the world boss are ignored.
   */
  setOpenState(id: number, open: boolean): void {
    if (id === FunctionOpenType.WorldBoss) this.ui.m_worldBossBtn.visible = open;
  }

  override onAwake(): void {
    const { ui } = this;
    // The renderer has to be in place before `refresh` sets `numItems`, as that is what asks for
    // the cells.
    ui.m_landList.itemRenderer = (index, cell) => this.onLandRender(index, cell);
    ui.m_btn_back.onClick(this, this.onClosePanel);
    // Flips between page 0, folded, and page 1, unfolded.
    ui.m_switchBtn.onClick(this, () => (ui.m_c2.selectedIndex = 1 - ui.m_c2.selectedIndex));
    ui.m_worldBossBtn.onClick(this, () => JumpView.jump(WORLD_BOSS_JUMP));
    ui.m_btn_list.onClick(this, this.openList);
    ui.m_btn_pass.onClick(this, this.openPass);
    ui.on(NodeEvent.DOWN, this, this.onTouch);
    VQCurrencyBar.fill(ui.m_top, this.module);
    VQReddotManager.ins.bindReddot(ui.m_worldBossBtn.m_red, VQReddotConst.exploreMainBossWorldBoss);
    VQReddotManager.ins.bindReddot(ui.m_btn_pass.m_red, VQReddotConst.mainPass);
    VQFunctionOpenMgr.ins.registerFunctionOpenNode(this, FunctionOpenType.WorldBoss);
  }

  /** It begins where a box waits, or else with the latest land that has a boss to show. */
  override onEnable(): void {
    // Lands are searched in table order: the first with a claimable box wins, otherwise the last
    // with a starred boss, otherwise land 1.
    const lands = VQExploreWorldMapTbl.rows.map(({ id }) => id);
    const withBox = lands.find((land) => VQExploreDifficultMgr.ins.countClaimable(land) > 0);
    E.ins.on(EventName.VQ_CHAPTER_BOSS_DIFFICULT_REWARD, this, this.refreshStar);
    this.showLand(withBox ?? lands.findLast((land) => this.isLandHaveBoss(land)) ?? 1);
  }

  override onDestroy(): void {
    VQFunctionOpenMgr.ins.unRegisterFunctionOpenNode(this, FunctionOpenType.WorldBoss);
  }

  protected override redraw(): void {
    this.refresh();
  }

  private showLand(land: number): void {
    // Must come before `refresh`, which takes the land from this controller and would otherwise
    // draw the previous one.
    this.ui.m_c1.selectedIndex = land - 1;
    this.refresh();
    this.nodes.forEach((node, at) => node.m_appear.play(null, 1, at * APPEAR_DELAY_SECONDS));
  }

  private showBoss(node: BossNode, row: VQExploreDifficultyTbl | undefined): void {
    const stars = row ? starsOfRow(row) : 0;
    // A boss appears only once at least one of his difficulties is beaten. The early return keeps
    // title, icon and click handler from being set for a hidden node.
    node.visible = stars > 0;
    if (!row || stars === 0) return;
    node.title = row.nodeName;
    node.m_starNum.selectedIndex = stars;
    // Page 1 only with all three stars, which means every difficulty is beaten.
    node.m_killed.selectedIndex = Number(stars === DIFFICULTIES);
    node.m_new.visible = VQExploreDifficultMgr.ins._firstStar3ChapterId.includes(row.chapterId);
    node.setClick(() => this._onClickBoss(row.id));
    showLeader(node.m_icon, VQMainLevelTbl.getCfg(row.mainlevel1), BOSS_SCALE);
  }

  private openList(): void {
    const options = { args: this.land, showAni: enumWindowAniType.Scale };
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQExploreBoss2View, options);
  }

  /** On this land's page, unless only another one calls. */
  private openPass(): void {
    const calls = (land: number) =>
      VQReddotManager.ins.getReddotCount(`${VQReddotConst.mainPass}.Land${land}`) > 0;
    // The shown land is put in front so that it wins when several call; its second appearance
    // among the rows does no harm to `find`.
    const lands = [this.land, ...VQExploreWorldMapTbl.rows.map(({ id }) => id)];
    const land = lands.find(calls) ?? this.land;
    // The pass view is given the land's first chapter, or undefined if the land has no rows.
    const chapter = VQExploreDifficultyTbl.getArrByMapId(land).at(0)?.chapterId;
    const options = { args: chapter, showAni: enumWindowAniType.Scale };
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQMainPassView, options);
  }

  private onTouch({ stageX: x, stageY: y }: Pointer): void {
    const { m_landListBg, m_switchBtn, m_c2, m_boxList } = this.ui;
    // The switch button is exempt because its own click toggles the list: folding on the press
    // would make the click that follows unfold it again.
    if (!isClickUI(x, y, m_landListBg) && !isClickUI(x, y, m_switchBtn)) m_c2.selectedIndex = 0;
    // A press outside a cell's box and background folds its preview, so pressing one box closes
    // the preview of another.
    for (const { m_box, m_bg, m_rewardG } of m_boxList.cells)
      if (!isClickUI(x, y, m_box) && !isClickUI(x, y, m_bg)) m_rewardG.visible = false;
  }
}

/**
 * A chapter's stars run from 0 to 3.
 */
const starsOfRow = ({ chapterId }: VQExploreDifficultyTbl): number =>
  VQExploreDifficultMgr.ins.getChapterStar(chapterId);

const starText = (land: number): string =>
  `${VQExploreDifficultMgr.ins.getTotalStar(land)}/${VQAreaRewardTbl.getMaxStarByMapId(land)}`;
