/*
 * Shows the idols of one land, a bar of how many are awake, and a chest for the land's share. Taps
 * on a gift or on the chest only send a request; the picture changes when an event leads to
 * refresh. An idol's gift goes through several steps: the tap keeps its index, the reward event
 * turns that into litIndex, and the closing of the reward window sends the light to the bar. Those
 * indices count within the idols of the shown land, so tapping another land resets them.
 */
import { Point, timer, tweenSeconds, type DisplayNode } from "../../../../../engine";
import {
  ExploreGodidleRewardC2GS,
  ExploreGodidleRewardGS2C,
  ExploreIdleSideLvRewardC2GS,
  ExploreIdleSideLvRewardGS2C,
} from "../../../../message/game/ExploreMapMsg";
import {
  type IdolCell,
  type IdolLand,
  IdolLight,
  UI_VQGodIdolMainView,
} from "../../../../res/ui/VQBigWorld/idols";
import { askRecord } from "../../../manager/ask";
import { DC } from "../../../manager/DataCenter";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { enumWindowAniType, FGUIManager, FUIBase, UINameConst } from "../../../manager/FGUI";
import {
  UpgradeconditionTbl,
  VQExploreWorldMapTbl,
  VQGodIdleRewardTbl,
  VQIdleSideLvTbl,
} from "../../../tbl";
import { showSK } from "../../../utils/VQViewUtils";
import { VQResUrlEm } from "../../../VQDefines";
import { FloatEffect } from "../../floatText/FloatEffect";
import { VQReddotConst } from "../../VQReddot/VQReddotConst";
import { VQReddotManager } from "../../VQReddot/VQReddotManager";
import {
  dueIdolReward,
  ExploreEvtStateEm,
  itemRowOf,
  landOf,
  reachedLands,
  sideLinesOf,
  stateOf as lineState,
} from "../rules";
import { idolURL, landBandURL } from "../sideLineLooks";
import { VQBigWorldMapMgr } from "../VQBigWorldMapMgr";

/**
 * The numbers are page indices of a cell's m_state, so they have to stay in step with the pages
 * drawn there.
 */
enum IdolState {
  Asleep = 0,
  HasGift = 1,
  Awake = 2,
}

/**
 * Page indices of the chest's m_c1. onClickRewardBox reads the state back from that controller, so
 * the order matters there too.
 */
enum BoxState {
  NotYet = 0,
  CanClaim = 1,
  Claimed = 2,
}

const CHEST = "dz_baoxiang_jiangli2";
const CHEST_SCALE = 0.8;
const CHEST_REST = "idle1_a";
/** Each row of idols enters so long after the one above it. */
const ROW_SECONDS = 0.15;
const FLIGHT_SECONDS = 0.7;
/** How far aside the light swings on its way. */
const SWING = 260;

/** The lands' idols. Each that wakes brings a gift, and so does each share of a land's. */
export class VQGodIdolMainView extends FUIBase<UI_VQGodIdolMainView> {
  static override ui = UI_VQGodIdolMainView;
  override blockOther = true;
  protected override readonly follows = [
    EventName.VQ_BIG_WORLD_GODIDLE_PROGRESS_GET_REWARD,
    EventName.VQ_BIG_WORLD_MAP_MSG_CHANGE,
  ];

  _mapId = 0;
  /** The places in the list of idols with a gift, in the order in which the button visits them. */
  _canRewardIndex: number[] = [];
  /** The idol that was tapped last. */
  _clickIdolIndex = -1;

  private idols: VQIdleSideLvTbl[] = [];
  /** The idol whose light is still to fly: until its gift has been seen, that lies over the whole screen. */
  private litIndex: number | undefined;

  /** In the order of the list. The exploration may reach the next one below the window. */
  get _mapIds(): number[] {
    return reachedLands(DC.selfVo);
  }

  override onAwake(): void {
    const { ui } = this;
    ui.m_btn_back.onClick(this, this.onClosePanel);
    ui.m_lands.itemRenderer = (index, cell) => this.renderLand(index, cell);
    ui.m_lands.onClickItem(this, (_, index) => this.onClickMapItemCB(index));
    ui.m_rewardBox.onClick(this, this.onClickRewardBox);
    ui.m_btn_new.onClick(this, this.onClickGoNewCB);
    void this.addRewardBoxSk(ui.m_rewardBox, ui.m_rewardBox.m_container, 0);
  }

  override onEnable(mapId?: number): void {
    E.ins
      .on(EventName.VQ_BIG_WORLD_IDOL_GET_REWARD, this, this.onIdolReward)
      .on(EventName.OPEN_CLOSE_PANEL, this, this.onPanel);
    const { _mapIds: lands } = this;
    // A land that was not named, or has not been reached, gives way to the search below.
    const isKnown = mapId !== undefined && lands.includes(mapId);
    // The first land with something to take, else the newest.
    this._mapId = isKnown ? mapId : (lands.find((land) => this.hasGift(land)) ?? lands.at(-1) ?? 1);
    this._clickIdolIndex = -1;
    this.refresh();
    // Without any reached land _mapId is 1, which the list lacks: indexOf gives -1, and that is
    // raised to 0.
    this.ui.m_lands.scrollToView(Math.max(0, lands.indexOf(this._mapId)));
    this.showIdolListAni();
  }

  refresh(): void {
    const { ui, _mapId: land } = this;
    this.idols = VQIdleSideLvTbl.rows.filter((idol) => idol.geologyId === land);
    ui.m_lands.numItems = this._mapIds.length;
    ui.m_lands.refreshVirtualList();
    // Built anew on each refresh, so a place that the button has already visited comes back as
    // long as its gift is not claimed.
    this._canRewardIndex = this.idols.flatMap((idol, index) =>
      stateOf(idol) === IdolState.HasGift ? [index] : [],
    );
    ui.m_btn_new.visible = this._canRewardIndex.length > 0;
    ui.m_idols.setData(this.idols, (idol, cell, index) => this.renderIdol(idol, cell, index));
    this.refreshIdolProgress();
  }

  /**
   * Stands apart from refresh because flyLight calls it alone when the light arrives.
   */
  refreshIdolProgress(): void {
    const { ui, _mapId: land } = this;
    const [reached, total] = VQBigWorldMapMgr.ins.getIdolProgress(land);
    const row = VQGodIdleRewardTbl.rows.find((one) => one.mapId === land);
    const step = landOf(DC.selfVo, land)?.godidleRewardProgress ?? 0;
    // The progress serves as an index into the gears: with gears [30, 60] a progress of 1 gives
    // 60. Past the end, or without a row for the land, gear is undefined, and the chest counts as
    // claimed.
    const gear = row?.rewardGear.at(step);
    ui.m_share.text = `${nameOf(land)}醒了 ${reached}/${total} 尊`;
    // A land without idols would otherwise give the bar a maximum of 0.
    ui.m_bar.set({ max: total || 1, value: reached });
    ui.m_note.text = gear === undefined ? "这片大陆的大礼收下了" : `醒来${gear}%，有一份大礼`;
    const box = ui.m_rewardBox;
    box.m_c1.selectedIndex =
      gear === undefined
        ? BoxState.Claimed
        : dueIdolReward(DC.selfVo, land)
          ? BoxState.CanClaim
          : BoxState.NotYet;
    box.m_red.visible = box.m_c1.selectedIndex === BoxState.CanClaim;
  }

  onClickMapItemCB(index: number): void {
    const land = this._mapIds[index];
    // A tap on the land that is shown already must not restart the entrance or lose a waiting
    // light.
    if (land === undefined || land === this._mapId) return;
    this._mapId = land;
    this.ui.m_idols.scrollToView(0);
    this._clickIdolIndex = -1;
    this.litIndex = undefined;
    this.refresh();
    this.showIdolListAni();
  }

  /** Row after row; each of them breathes from the start. */
  showIdolListAni(): void {
    const cells = this.ui.m_idols.cells;
    // Cells with the same y make up a row. Heights 0, 0, 200, 200 give the rows [0, 200], so the
    // third cell waits 0.15 seconds.
    const rows = [...new Set(cells.map(({ y }) => y))].sort((a, b) => a - b);
    for (const cell of cells) {
      cell.alpha = 0;
      const delay = rows.indexOf(cell.y) * ROW_SECONDS;
      const show = () => {
        cell.alpha = 1;
        cell.m_in.play();
      };
      // The first row appears without a timer. The others are timed in milliseconds, hence the
      // factor of 1000.
      if (delay === 0) show();
      else timer.once(delay * 1000, cell, show);
      cell.m_idle.play(null, -1);
    }
  }

  onClickRewardBox(): void {
    const state: BoxState = this.ui.m_rewardBox.m_c1.selectedIndex;
    if (state === BoxState.NotYet) return FloatEffect.upItems("未达到领取条件");
    if (state === BoxState.Claimed) return FloatEffect.upItems(this.ui.m_note.text);
    // For the chest the rewardId is the land's id; onClickIdol sends the idol's id in a message of
    // its own.
    askRecord(this, ExploreGodidleRewardC2GS.with({ rewardId: this._mapId }), {
      answer: ExploreGodidleRewardGS2C,
    });
  }

  /** Once all have been visited, the button goes. */
  onClickGoNewCB(): void {
    const { m_btn_new, m_idols } = this.ui;
    // Takes the place off the list, so the next tap moves on. With [0, 3] the first tap goes to 0,
    // the second to 3, and the third hides the button.
    const index = this._canRewardIndex.shift();
    if (index === undefined) return void (m_btn_new.visible = false);
    m_idols.scrollToView(index, true);
    // Where all of them are in view already, nothing else would answer the tap.
    m_idols.cellAt(index)?.m_hop.play();
  }

  async addRewardBoxSk(cell: object, container: DisplayNode, id: number): Promise<void> {
    const skeleton = await showSK(`${VQResUrlEm.uiEffecReward}${CHEST}`, container, {
      scale: CHEST_SCALE,
      aniName: CHEST_REST,
    });
    if (!skeleton) return;
    // The window may have been destroyed while the skeleton was loading; nobody would then own it,
    // so it is destroyed here.
    if (this.destroyed) return skeleton.destroy();
    // Kept on the cell itself, where onAniStopCB looks for it.
    Object.assign(cell, { rewardBoxSk: skeleton });
    skeleton.on("stopped", this, () => this.onAniStopCB(id, cell));
  }

  /** The light of a woken idol flies into the bar, which then grows. */
  flyLight(cell: DisplayNode & { width: number; height: number }): void {
    const { ui } = this;
    const light = ui.addChild(IdolLight.create());
    // The cell and the bar sit in different coordinate spaces. Both centres are therefore taken to
    // global coordinates and from there into those of the window, to which the light is added.
    const from = cell.localToGlobal(cell.width / 2, cell.height / 2, new Point());
    const to = ui.m_bar.localToGlobal(ui.m_bar.width / 2, ui.m_bar.height / 2, new Point());
    const [start, end] = [from, to].map(({ x, y }) => ui.globalToLocal(x, y));
    // The middle of the way, pushed aside by SWING: from (100, 800) to (300, 200) the control
    // point is (460, 500).
    const control = { x: (start.x + end.x) / 2 + SWING, y: (start.y + end.y) / 2 };
    light.setXY(start.x, start.y);
    tweenSeconds.curve(light, control, end, FLIGHT_SECONDS, {
      owner: this,
      onComplete: () => {
        light.dispose();
        ui.m_gain.play();
        this.refreshIdolProgress();
      },
    });
  }

  protected override redraw(): void {
    this.refresh();
  }

  /**
   * Whenever an animation of the chest stops, the resting one starts again as a loop.
   */
  private onAniStopCB(_id: number, cell: object): void {
    const { rewardBoxSk } = cell as {
      rewardBoxSk?: { play(name: string, loop: boolean): unknown };
    };
    rewardBoxSk?.play(CHEST_REST, true);
  }

  /**
   * Either source is enough: rewards the map manager counts as claimable, or a red dot under the
   * land's own key. onEnable uses the same test to choose the land to open.
   */
  private hasGift(land: number): boolean {
    return (
      VQBigWorldMapMgr.ins.getCanGetRewardIdNumByMapId(land) > 0 ||
      VQReddotManager.ins.getReddotCount(`${VQReddotConst.bigWorldSmallMapGod}.${land}`) > 0
    );
  }

  private renderLand(index: number, cell: IdolLand): void {
    const land = this._mapIds[index];
    const [reached, total] = VQBigWorldMapMgr.ins.getIdolProgress(land);
    // 3 of 8 gives 37.5%. A land without idols gives 0 instead of NaN, and the share is capped at
    // 100%.
    const share = total > 0 ? Math.min(reached / total, 1) * 100 : 0;
    cell.m_icon.url = landBandURL(land);
    cell.m_name.text = nameOf(land);
    cell.m_progress.text = `${share.toFixed(1)}%`;
    cell.m_red.visible = this.hasGift(land);
    cell.m_new.visible = false;
    // Set on each rendering, so a cell that is used again for another land does not keep the old
    // mark.
    cell.selected = land === this._mapId;
  }

  private renderIdol(idol: VQIdleSideLvTbl, cell: IdolCell, index: number): void {
    const state = stateOf(idol);
    cell.m_state.selectedIndex = state;
    cell.m_idol.url = idolURL(idol, state === IdolState.Asleep);
    cell.m_name.text = idol.godname;
    cell.m_red.visible = state === IdolState.HasGift;
    cell.m_gain.text = state === IdolState.Asleep ? "还睡着" : gainOf(idol);
    cell.setClick(() => this.onClickIdol(idol, index));
  }

  private onClickIdol(idol: VQIdleSideLvTbl, index: number): void {
    // Stored before the request goes out, since onIdolReward compares the answer with it.
    this._clickIdolIndex = index;
    const state = stateOf(idol);
    if (state === IdolState.Asleep) return this.goToOffering(idol);
    if (state === IdolState.Awake)
      return FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGodIdolSmallView, {
        args: [idol.id],
        showAni: enumWindowAniType.Scale,
      });
    askRecord(this, ExploreIdleSideLvRewardC2GS.with({ rewardId: idol.id }), {
      answer: ExploreIdleSideLvRewardGS2C,
    });
  }

  /** Where it can be woken. */
  private goToOffering({ id, geologyId }: VQIdleSideLvTbl): void {
    // The way back from idol to side line: the line in the idol's land whose item row names this
    // idol.
    const offering = sideLinesOf(geologyId).find((line) => itemRowOf(line)?.idleSideLv === id);
    const isOpen =
      offering && lineState(landOf(DC.selfVo, geologyId), offering.id) === ExploreEvtStateEm.Active;
    // Covers both a missing offering and one that is not Active; beyond this line the offering is
    // known to exist.
    if (!isOpen) return FloatEffect.upItems("在支线里供上它要的东西，它就会醒");
    this.close();
    VQBigWorldMapMgr.ins.goMapByEvtId(offering.id);
  }

  private onIdolReward(rewardId: number): void {
    const index = this.idols.findIndex(({ id }) => id === rewardId);
    // The light is only marked here. Flying at once would hide it behind the reward window, so
    // onPanel waits for that to close.
    if (index === this._clickIdolIndex) this.litIndex = index;
    this.refresh();
  }

  private onPanel(opens: boolean, name: string): void {
    // Passes over windows that open, windows other than the reward view, and closings with no
    // light waiting.
    if (opens || name !== UINameConst.VQGetRewardView.uiName || this.litIndex === undefined) return;
    const cell = this.ui.m_idols.cellAt(this.litIndex);
    // Cleared before the flight, so that closing another reward window does not send the same
    // light again.
    this.litIndex = undefined;
    // When the list has no cell at that place, the flight is left out.
    if (cell) this.flyLight(cell);
  }
}

/**
 * Being awake is asked first: an idol missing from the land's side array is Asleep whatever has
 * been claimed. After that, the claimed ids tell Awake from HasGift.
 */
function stateOf({ id, geologyId }: VQIdleSideLvTbl): IdolState {
  if (!UpgradeconditionTbl.getSideArr(DC.selfVo, geologyId).includes(id)) return IdolState.Asleep;
  const isClaimed = VQBigWorldMapMgr.ins.getReceiveRewardIdsByMapId(geologyId).includes(id);
  return isClaimed ? IdolState.Awake : IdolState.HasGift;
}

const nameOf = (land: number): string => VQExploreWorldMapTbl.getCfg(land)?.name ?? "";

/** "挂机洞的金币提高1.5%。" without its story. */
function gainOf({ text, rewardUp }: VQIdleSideLvTbl): string {
  // The second number of the first pair is divided by 100 for the text: 150 becomes 1.5, and a
  // missing pair counts as 0.
  const words = FloatEffect.replace(text, (rewardUp?.at(0)?.[1] ?? 0) / 100);
  // Of the sentences, the last one with a percent sign is kept, without its full stop. If none has
  // one, the whole text is shown.
  return words.split("。").findLast((part) => part.includes("%")) ?? words;
}
