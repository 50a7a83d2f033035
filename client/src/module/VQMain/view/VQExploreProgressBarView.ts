/*
 * Drives the plaque over the scene, which has one page for each kind of progress. `refreshView` is
 * the way in: it rebuilds the collectables when the chapter has changed, sets the title, and calls
 * the method that `FakeExploreProgressBarReg` names for the current explore type. New finds come
 * by events instead, and `takeFinds` passes each on to be marked and, in the first chapter, flown
 * to its cell. The entries and slots are shared by index between all these steps, so they must be
 * built before anything is drawn from them.
 */
import { Ease, releaseOwner, timer, tweenMs, type UILoader } from "../../../../../engine";
import { ExploreType, SoundEnum } from "../../../../message/enums";
import { icon } from "../../../../res/ui/VQCommon";
import { type Slot, type UI_VQMainView, WAY_WIDTH } from "../../../../res/ui/VQMain";
import { DC } from "../../../manager/DataCenter";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { ResManager } from "../../../manager/ResManager";
import { SoundUtils } from "../../../manager/SoundUtils";
import {
  VQExploreAFKRoomTbl,
  VQExploreBossListTbl,
  VQExploreEventSpecialTbl,
  VQItemTbl,
} from "../../../tbl";
import { FakeTricksMgr } from "../../fakeWorld/mgr/FakeTricksMgr";
import { VQSquareDataMgr } from "../../fakeWorld/mgr/VQSquareDataMgr";
import { ItemMgr } from "../../item/ItemMgr";
import { PopupCtrl } from "../../popup/PopupCtrl";
import { isInMainLevel, LevelMgr } from "../../VQLevel/LevelMgr";
import { FIRST_CHAPTER, firstEventOf, pointOf } from "../../VQLevel/rules";
import { ARTIFACT_TYPE, ownsArtifact } from "../../VQOldBook/collectibles";
import { lastShown } from "../../VQOldBook/lastShown";
import { VQReddotConst } from "../../VQReddot/VQReddotConst";
import { VQReddotManager } from "../../VQReddot/VQReddotManager";
import { FakeExploreProgressBarReg } from "./FakeExploreProgressBarReg";

const FLIGHT_MS = 500;
const PIECE_SIDE = 128;
/** By then the story that follows a find has begun. */
const STORY_MS = 200;
/** A short walk, worth another meal. */
const NEAR_POINTS = 5;

enum BarPage {
  Collectables = 0,
  FirstChapter = 1,
  Square = 2,
  Floor = 4,
  Boss = 5,
}

/**
 * One find on the way of the current chapter, rebuilt from the chapter's config.
 */
interface Collectable {
  id: number;
  /** The progress at which it is found. */
  pointIndex: number;
  /**
   * Whether this view already counts it as found. It may lag behind what the player owns, and
   * `takeFinds` looks for just that gap.
   */
  isHas: boolean;
  type: number;
}

/** The plaque over the scene: the way to a chapter's collectables or to a square's boss, or the floor. */
export class VQExploreProgressBarView {
  _lastChapterId = 0;
  _antiqueOrArtifactIdAndIndexDatas: Collectable[] = [];
  /**
   * Runs parallel to the entries: slot and entry share an index, so both are replaced together.
   */
  _showItems: Slot[] = [];
  _trunkExploreTotalPointNum = 0;
  _flyPic: UILoader | undefined = undefined;

  private _ui: UI_VQMainView | undefined;

  constructor(ui: UI_VQMainView) {
    this._ui = ui;
    VQReddotManager.ins.bindReddot(this.bar.m_red, VQReddotConst.chapterObjective);
    E.ins
      .on(EventName.VQ_NEW_ANTIQUE, this, this.onNewAntique)
      .on(EventName.POPUP_ALL_COMPLETE, this, () => timer.once(STORY_MS, this, this.takeShownFind))
      .on(EventName.INIT_SELFSETOVER, this, this.rebuild)
      .on(EventName.VQ_REFRESH_ARTIFACT_ANTIQUE_PROGRESS_BAR, this, this.rebuild);
  }

  private get ui(): UI_VQMainView {
    if (!this._ui) throw new Error("the progress bar is used after the main screen's end");
    return this._ui;
  }

  private get bar() {
    return this.ui.m_exploreProgressBar;
  }

  /**
   * Does nothing without a chapter or for a type that has no registered display; the plaque then
   * keeps its last state.
   */
  refreshView(): void {
    const chapter = LevelMgr.getCurChapter();
    const display = FakeExploreProgressBarReg.get(LevelMgr.getCurExploreType());
    if (!chapter || !display) return;
    if (chapter.id !== this._lastChapterId) {
      // The reset and the build come before the display call, which already draws from the new
      // slots.
      this.resetSomeComponentWhenChangeChapter();
      this.buildCollectables();
    }
    const room = VQExploreEventSpecialTbl.getCfg(
      LevelMgr.getCurExploreData().curExploreEventId,
    )?.note2;
    // The room's name is added only if it says something new. The title is set before the display
    // call, because a square puts its own in its place.
    this.bar.title = room && room !== chapter.name ? `${chapter.name} · ${room}` : chapter.name;
    this[display]();
    this._lastChapterId = chapter.id;
  }

  showBoss(): void {
    this.bar.m_c1.selectedIndex = BarPage.Boss;
  }

  goChapterCircuit(): void {
    this.bar.m_lab_floor.setVars({ floor: LevelMgr.getCurChapter()?.exploreRoomFloor ?? 0 });
    this.bar.m_c1.selectedIndex = BarPage.Floor;
  }

  goChapterExplore(): void {
    if (VQSquareDataMgr.ins.isInSquare) return this.showSquare();
    if (isFirstChapter()) return this.showFirstChapter();
    this.bar.m_c1.selectedIndex = BarPage.Collectables;
    // An owned slot sets the bar to its own point, so the slots go first and the progress call
    // after them overwrites that, unless it returns early.
    this._showItems.forEach((_, index) => this.onRefreshNotFirstChapterArtifactOrAntique(index));
    this.onRefreshNotFirstChapterProgressBar();
  }

  /** Until the chapter's first point is cleared, the furthest event is one of the chapter before. */
  onRefreshNotFirstChapterProgressBar(): void {
    if (LevelMgr.getCurExploreType() !== ExploreType.explore && !isInMainLevel()) return;
    const { maxExploreEventId: furthest, curExploreChapterId } = LevelMgr.getCurExploreData();
    const isOfChapter = furthest >= firstEventOf(curExploreChapterId) - 1;
    this.bar.m_mainAntiqueProgress.m_progress_antique.value = isOfChapter
      ? pointOf(furthest) - 1
      : 0;
  }

  /** A magic weapon shows itself from the start. */
  onRefreshNotFirstChapterArtifactOrAntique(index: number): void {
    const { id, type, isHas, pointIndex } = this._antiqueOrArtifactIdAndIndexDatas[index];
    const slot = this._showItems[index];
    slot.m_icon.url = ItemMgr.getItemIcon(id);
    slot.m_c1.selectedIndex = Number(isHas || type !== ARTIFACT_TYPE);
    if (isHas) this.bar.m_mainAntiqueProgress.m_progress_antique.value = pointIndex;
  }

  /**
   * With the current event at point 7, six points are done: a missing find at points 7 to 11 is
   * near, one at 12 is not.
   */
  isNearFind(): boolean {
    const done = pointOf(LevelMgr.getCurExploreData().curExploreEventId) - 1;
    return (
      isInMainLevel() &&
      this._antiqueOrArtifactIdAndIndexDatas.some(
        ({ isHas, pointIndex }) => !isHas && pointIndex > done && pointIndex - done <= NEAR_POINTS,
      )
    );
  }

  checkItemNewGet(itemId: number): boolean {
    return this._antiqueOrArtifactIdAndIndexDatas.some(({ id }) => id === itemId);
  }

  onGetNewArtifactOrAntiqueRefreshView(itemId: number): void {
    if (!this.checkItemNewGet(itemId)) return;
    const index = this._antiqueOrArtifactIdAndIndexDatas.findIndex(({ id }) => id === itemId);
    const entry = this._antiqueOrArtifactIdAndIndexDatas[index];
    // Leaves before `isHas` is set, so the entry still counts as missing here.
    if (isFirstChapter() && entry.type !== ARTIFACT_TYPE) return;
    // Set before the flight, so that a second event during it does not take the same find again.
    // The cell itself changes only when the piece lands.
    entry.isHas = true;
    if (!isFirstChapter()) return this.onRefreshNotFirstChapterArtifactOrAntique(index);
    const { m_list_antique: list } = this.bar;
    const place = list.cellAt(index) ?? list;
    const { x, y } = place.localToNode(this.bar, place.width / 2, place.height / 2);
    this.flyPiece(x, y, () => this.onBulingBulingFirstChapterOneArtifact(index, 0));
  }

  getLastShowItemInfo(): [itemIcon: string, worldX: number, worldY: number] {
    const { itemId, x, y } = lastShown();
    return [ItemMgr.getItemIcon(itemId), x, y];
  }

  createPieceIcon(itemIcon: string, worldX: number, worldY: number): UILoader {
    const { x, y } = this.bar.globalToLocal(worldX, worldY);
    // The given point is the icon's centre, so the corner lies half a side before it: a centre at
    // 300, 200 puts it at 236, 136. The middle pivot keeps the centre in place while the piece
    // shrinks.
    const place = { x: x - PIECE_SIDE / 2, y: y - PIECE_SIDE / 2, pivot: 0.5, touchable: false };
    return this.bar.addChild(icon(itemIcon, PIECE_SIDE, place).create());
  }

  /** To a point of the bar. Answers how many milliseconds that takes. */
  flyPiece(x: number, y: number, callback: () => void): number {
    const piece = (this._flyPic = this.createPieceIcon(...this.getLastShowItemInfo()));
    const end = { x: x - PIECE_SIDE / 2, y: y - PIECE_SIDE / 2, scale: 0.5 };
    const land = () => {
      // Destroys the piece of this flight, not the field's, which a later flight may have
      // replaced.
      piece.destroy();
      this._flyPic = undefined;
      callback();
    };
    tweenMs.to(piece, end, FLIGHT_MS, { ease: Ease.quadInOut, owner: this, onComplete: land });
    return FLIGHT_MS;
  }

  onBulingBulingFirstChapterOneArtifact(index: number, delay: number): void {
    const cell = this.bar.m_list_antique.cellAt(index);
    if (!cell) return;
    const { m_c1, m_effect_boom, m_effect_blbl, m_t0 } = cell;
    m_c1.selectedIndex = Number(this._antiqueOrArtifactIdAndIndexDatas[index].isHas);
    ResManager.getFguiRes(m_effect_boom, "VQEffectBossBoom", "Effect");
    ResManager.getFguiRes(m_effect_blbl, "VQEffectExploreFwds", "Effect");
    const end = () => {
      clearEffects(m_effect_boom, m_effect_blbl);
      SoundUtils.ins.playFor(this.bar, SoundEnum.COLLECT_ANTIQUE);
    };
    // The wait grows with the index: with a delay of 2, the third cell waits 4. A delay of 0
    // starts at once.
    m_t0.play(end, 1, delay * index);
  }

  /** A slot has no tap of its own: the whole plaque opens the map. */
  onClickAntiqueItemHandler(_antiqueId: number): void {}

  /**
   * Calming the boss also hides his eyes, which `showSquare` takes as the sign that his entrance
   * has still to be played.
   */
  resetSomeComponentWhenChangeChapter(): void {
    const { m_view_squarePriv, m_bossAppear } = this.ui.m_midBtns;
    m_view_squarePriv.visible = m_bossAppear.visible = false;
    clearEffects(m_bossAppear.m_effect);
    this.ui.m_c6.selectedIndex = 0;
    FakeTricksMgr.ins.resetMainViewSomeState();
    this.calmBoss();
  }

  /**
   * The owner's listeners, timers and tweens are released before the UI is let go, since the `ui`
   * getter throws from then on.
   */
  onDestroy(): void {
    releaseOwner(this);
    this._flyPic?.destroy();
    this._ui = this._flyPic = undefined;
    this._antiqueOrArtifactIdAndIndexDatas = [];
    this._showItems = [];
    this._trunkExploreTotalPointNum = 0;
  }

  /**
   * Takes at most four finds, one for each slot, and hides the slots left over. The places worked
   * out here serve both the slots on the way and the first chapter's list.
   */
  private buildCollectables(): void {
    const way = this.bar.m_mainAntiqueProgress;
    const slots = [way.m_artifact_0, way.m_artifact_1, way.m_artifact_2, way.m_artifact_3];
    const { chapterNavigation, total = 0 } = LevelMgr.getCurChapter() ?? {};
    const entries = (chapterNavigation ?? []).slice(0, slots.length).map(([pointIndex, id]) => {
      return { id, pointIndex, isHas: owns(id), type: VQItemTbl.getCfg(id)?.type ?? 0 };
    });
    this._antiqueOrArtifactIdAndIndexDatas = entries;
    this._showItems = slots.slice(0, entries.length);
    this._trunkExploreTotalPointNum = total;
    // The boss's prize lies a point beyond the last find, but takes a slot's room at the end of the way.
    const [{ width }] = slots;
    // Stretches the scale so that `total` ends one slot's width before the end. With a total of
    // 20, a way of 500 and slots of 100, the maximum is 25: a find at point 10 is centred at 200,
    // so its left edge is at 150, and the last find is centred at 500.
    const max = (total * WAY_WIDTH) / (WAY_WIDTH - width);
    way.m_progress_antique.max = this.bar.m_progress.max = max;
    const places = entries.map(({ pointIndex }, at) => {
      const share = at === entries.length - 1 ? 1 : pointIndex / max;
      return share * WAY_WIDTH - width / 2;
    });
    for (const [at, slot] of slots.entries()) {
      slot.visible = at < entries.length;
      if (slot.visible) slot.x = places[at];
    }
    this.bar.m_list_antique.setData(entries, ({ id, isHas, type }, cell, at) => {
      // The list sets its cells side by side, so only the difference is added: a third cell due at
      // 300 with a width of 100 already stands at 200 and is moved by 100.
      cell.offsetX = places[at] - at * width;
      cell.m_icon.url = ItemMgr.getItemIcon(id);
      cell.m_c1.selectedIndex = Number(isHas || type !== ARTIFACT_TYPE);
    });
  }

  /**
   * Builds even if the chapter is the same, which `refreshView` alone would not do, so that
   * ownership is read anew.
   */
  private rebuild(): void {
    this.buildCollectables();
    this.refreshView();
  }

  private showFirstChapter(): void {
    this.bar.m_c1.selectedIndex = BarPage.FirstChapter;
    this.bar.m_progress.value = pointOf(LevelMgr.getCurExploreData().curExploreEventId) - 1;
  }

  private showSquare(): void {
    const square = VQSquareDataMgr.ins;
    const { m_bar, m_leftEye, m_rightEye, m_effect_burst, m_100, m_101 } = this.bar.m_progress_kill;
    const { count = 0, killBossNum = 0 } = square.squareData ?? {};
    // The number killed is also the index of the next boss. Past the last one there is no entry,
    // and the title falls back to the room's name.
    const boss = VQExploreBossListTbl.getCfgsByRoomId(square.roomId).at(killBossNum);
    const isOut = square.checkCanFightBigOrTinyBoss();
    this.bar.title = boss?.mapName ?? VQExploreAFKRoomTbl.getCfg(square.roomId)?.name ?? "";
    // With no boss left and none to fight, the square is shown like a plain floor.
    if (!boss && !isOut) return this.goChapterCircuit();
    const max = boss?.triggerTimes ?? 1;
    // Steps that the last boss has granted count for this one too, but he comes out only at the next.
    const value = isOut ? max : Math.min(count, max - 1);
    // For a boss due at 10, a count of 12 shows 9 of 10 until he is out; then the bar is full and
    // its numbers are hidden.
    m_bar.set({ max, value, titleType: isOut ? "none" : "valueAndMax" });
    if (isOut) m_bar.text = ""; // the page's own words lie there
    this.bar.m_c1.selectedIndex = isOut ? BarPage.Boss : BarPage.Square;
    if (!isOut) return this.calmBoss();
    // Visible eyes mean that the entrance has already been started, so a further refresh must not
    // restart it.
    if (m_leftEye.visible) return;
    for (const eye of [m_leftEye, m_rightEye])
      ResManager.getFguiRes(eye.set({ visible: true }), "VQEffectBossEyeSick", "Effect");
    ResManager.getFguiRes(m_effect_burst, "VQEffectBossBoom", "Effect");
    m_100.play(() => {
      clearEffects(m_effect_burst);
      // Loops without end until `calmBoss` stops it.
      m_101.play(null, -1);
    });
  }

  private calmBoss(): void {
    const { m_leftEye, m_rightEye, m_effect_burst, m_100, m_101 } = this.bar.m_progress_kill;
    m_leftEye.visible = m_rightEye.visible = false;
    clearEffects(m_leftEye, m_rightEye, m_effect_burst);
    m_100.stop();
    m_101.stop();
  }

  /** In the first chapter the old book shows the find first. */
  private onNewAntique(): void {
    if (!isFirstChapter()) this.takeFinds(() => true);
  }

  /** Not below the old book, the find's showcase or the point's story. The last find leads on to the square. */
  private takeShownFind(): void {
    if (!PopupCtrl.ins.isBusy && isInMainLevel()) this.takeFinds((id) => id === lastShown().itemId);
  }

  /**
   * Takes what the player owns but the view has not yet marked. The caller's test narrows it: any
   * find outside the first chapter, or just the one last shown once the popups are over.
   */
  private takeFinds(isDue: (id: number) => boolean): void {
    for (const { id, isHas } of this._antiqueOrArtifactIdAndIndexDatas)
      if (!isHas && owns(id) && isDue(id)) this.onGetNewArtifactOrAntiqueRefreshView(id);
  }
}

FakeExploreProgressBarReg.reg(ExploreType.explore)("goChapterExplore");
// The two types are the ends of a range, so every enum value between them gets this display too.
FakeExploreProgressBarReg.reg(ExploreType.boss, ExploreType.campsite)("goChapterCircuit");

const isFirstChapter = (): boolean => LevelMgr.getCurExploreChapterId() === FIRST_CHAPTER;

/**
 * Artifacts and antiques are kept apart. For an antique the key alone decides, whatever value is
 * stored under it.
 */
const owns = (id: number): boolean => ownsArtifact(id) || id in DC.selfVo.vq_antique.antiques;

/** Also those that are still on their way. */
function clearEffects(...loaders: UILoader[]): void {
  for (const one of loaders) [one.icon, one.marks.requestedIcon] = ["", undefined];
}
