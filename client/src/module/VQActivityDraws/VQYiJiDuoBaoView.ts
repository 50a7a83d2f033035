/*
 * Runs a light round one of three rings of slabs and stops it on the slab that was drawn. A
 * refresh reads the server's `numArr`, finds the ring to draw from, and then fills slabs, price,
 * countdown, exchanges and arrows. A draw goes from the explore button through play and
 * _startExplore to a tween on `index`, and complete marks the slab as received. When the board is
 * empty, or the player chooses to go on, the rings spiral away and return with new contents;
 * `isRotating` holds back refreshes and clicks on the explore button until they are in place.
 */
import { Ease, Pool, timer, tweenSeconds, type UILoader, loader } from "../../../../engine";
import {
  RelicArrow,
  type RelicCell,
  ringCells,
  UI_VQYiJiDuoBaoView,
} from "../../../res/ui/VQActivityDraws";
import { afterAnswers, isAsking } from "../../manager/ask";
import { enumWindowAniType, UINameConst } from "../../manager/FGUI";
import { ResManager } from "../../manager/ResManager";
import type { ItemPair, VQActivityduobaoTbl } from "../../tbl";
import { ServerTime } from "../../utils/ServerTime";
import { ItemMgr } from "../item/ItemMgr";
import type { PageEntry } from "../VQActivity/entries";
import { VQActivityManager } from "../VQActivity/VQActivityManager";
import { VQActivityNet } from "../VQActivity/VQActivityNet";
import { DC } from "../../manager/DataCenter";
import { DrawStagePage, LIGHT } from "./DrawStagePage";
import { ringsOf, ringToDraw, specialsOf } from "./rules/boards";
import { DrawAction, Relic, relicRow } from "./rules";

/**
 * Every run takes this long, whatever the ring's size, so the light moves faster on a ring with
 * more slabs.
 */
const RUN_SECONDS = 2.5;
const REST_MS = 300;
const [AWAY_SECONDS, BACK_SECONDS] = [0.5, 0.3];
const ARROWS = "yiji_arrow";
/** The middle of the rings on the board. */
const CENTRE = 480;
/**
 * The page of `m_c1` that follows those of the rings, 0 to 2.
 */
const ENTER_CHOICE = 3;
/** By side of a ring: where the arrow stands, in halves of a cell. */
const TOWARDS_CENTRE = [
  [0, 1],
  [-1, 0],
  [0, -1],
  [1, 0],
];

/**
 * A slab with its home on the board, as a corner position and as distance and angle from the
 * centre. It is measured once, and the spiral is computed from it, so errors do not add up.
 */
interface Placed {
  item: RelicCell;
  startPos: { x: number; y: number };
  dis: number;
  /** From the centre, in degrees. */
  startAngle: number;
}

/** Three rings of slabs. The light runs round the one on which the player stands. */
export class VQYiJiDuoBaoView extends DrawStagePage<UI_VQYiJiDuoBaoView> {
  static override ui = UI_VQYiJiDuoBaoView;

  readonly _circleNum = 3;
  private _map: Placed[][] = [];
  private _arrowArr: RelicArrow[] = [];
  /**
   * The ring to draw from, and during a run the ring of the light; -1 until the first refresh.
   */
  private _circle = -1;
  /**
   * This and the next field name the slab left marked by the last draw; an index of -1 means none.
   */
  private _selectedCircleIndex = 0;
  private _selectedIndex = -1;
  private _startIndex = -1;
  /**
   * Counts the laps as well, so it must be taken modulo the ring's length to give a slab.
   */
  private _endIndex = -1;
  private _index = -1;
  /**
   * 1 while the rings close in, -1 while they come out again.
   */
  private _dir = 1;
  private isRotating = false;

  private get skipKey(): string {
    return `yiji_${this._node.id}`;
  }

  private get numArr(): number[] {
    return this._activityData.numArr;
  }

  private get _cfg(): VQActivityduobaoTbl | undefined {
    return relicRow(this._node.cfgId, this.numArr[Relic.Cycle] ?? 1);
  }

  /**
   * Entries are matched to rings by position, so the first entry belongs to ring 0.
   */
  private get _a2Data(): PageEntry | undefined {
    return this.entriesOf().at(this._circle);
  }

  private get _cost(): ItemPair | undefined {
    return this._cfg?.cost[this._circle];
  }

  private get _enterNext(): boolean {
    return this.numArr[Relic.Choice] === 1;
  }

  override onAwake(): void {
    super.onAwake();
    const { ui } = this;
    // Has to run before any refresh, because the refresh methods index `_map` by ring and slab.
    this._collectItems();
    ui.m_btn_rank.onClick(this, this._onClickRankBtn);
    ui.m_skip.onChanged(this, () => this.storeTick(ui.m_skip, this.skipKey));
    ui.m_exchange0.setClick(() => this.exchange(0));
    ui.m_exchange1.setClick(() => this.exchange(1));
  }

  override onDisable(): void {
    super.onDisable();
    // A spiral that is cut short may never reach its last callback, so the flag is reset here and
    // the slabs are put back by hand.
    this.isRotating = false;
    this.clearSelection(true);
    for (const cell of this._map.flat()) cell.item.setXY(cell.startPos.x, cell.startPos.y);
  }

  override onDestroy(): void {
    // The arrows go back to the pool first, so that they are no longer children of the page when
    // it is destroyed.
    this._clearArrows();
    super.onDestroy();
  }

  protected refreshView(): void {
    this.keepTick(this.ui.m_skip, this.skipKey);
    // The spiral fills the board itself at the right moment; a refresh in between would show the
    // new slabs too early and place arrows beside moving ones.
    if (this.isRotating) return;
    this._initData();
    this._refreshItemsState();
    this._createArrows();
  }

  protected override redraw(): void {
    if (!this.isRotating) super.redraw();
  }

  /** `text` is the cell of the ring that was drawn. */
  protected play(text: string, entry: PageEntry): void {
    // Found by identity of the row object, so a new wrapper around the same row still matches.
    const ring = this.entriesOf().findIndex(({ row }) => row === entry.row);
    this._startExplore(ring, Number(text));
  }

  private _initData(): void {
    const { ui, _cfg: row } = this;
    if (!row) return;
    // First, because the price, the button and the countdown all depend on `_circle`. The guard
    // above is also what lets the methods called here use `_cfg!`.
    this._refreshCfg();
    this._refreshReward();
    this._refreshBigReward();
    this._refreshCost();
    this._refreshExploreBtn();
    this._refreshExchange(0);
    this._refreshExchange(1);
    ui.m_circle.text = `第${this.numArr[Relic.Cycle]}环`;
  }

  private _refreshCfg(): void {
    // With no end time in `numArr` the comparison is false, and the ring counts as untimed.
    const isTimed = ServerTime.serverTime < this.numArr[Relic.EndTime];
    const done = [0, 1, 2].map((ring) => this._checkCircleAllCompeted(ring));
    this._circle = ringToDraw(this.numArr[Relic.Ring], isTimed, done);
  }

  private _checkCircleAllCompeted(ring: number): boolean {
    const { numArr = [] } = this.entriesOf().at(ring)?.data ?? {};
    // A ring without an entry has an empty list, so none of its slabs count as taken and it is not
    // complete.
    return this._map[ring].every((_, cell) => numArr[cell] === 1);
  }

  private _refreshReward(): void {
    const row = this._cfg!;
    const specials = specialsOf(row);
    for (const [ring, rewards] of ringsOf(row).entries())
      for (const [at, { item }] of this._map[ring].entries()) {
        item.m_item.setData(...rewards[at]);
        item.m_c1.selectedIndex = Number(specials[ring] === at);
      }
  }

  private _refreshItemsState(): void {
    for (const [ring, { data }] of this.entriesOf().entries())
      for (const [at, { item }] of this._map[ring].entries())
        setReceived(item, data.numArr[at] === 1);
  }

  /**
   * Reads the slabs as they are displayed, not the server's data, so setReceived must have run on
   * the last one before this is asked.
   */
  private _isAllReceived(): boolean {
    return this._map
      .flat()
      .every(({ item }) => item.m_c3.selectedIndex === 1 || item.m_c2.selectedIndex === 1);
  }

  private _refreshBigReward(): void {
    const [prize] = this._cfg!.cleitem;
    this.ui.m_showItem.setData(...prize);
  }

  private _refreshCost(): void {
    const { m_explore } = this.ui;
    this.showButton(m_explore, this._enterNext ? "往前走" : "拓一张", this._cost, 1, () =>
      this._onClickExploreBtn(),
    );
    // While the choice is open the button costs nothing: the price that showButton has just set is
    // taken away and a red dot put on.
    if (!this._enterNext) return;
    m_explore.m_cost.show(null);
    m_explore.m_btn.m_red.visible = true;
  }

  private _refreshExploreBtn(): void {
    this.ui.m_c1.selectedIndex = this._enterNext ? ENTER_CHOICE : this._circle;
    // The old loop must go before the direct call. If the time is up, showInnerTime asks for a
    // redraw only while its loop is running, so without this each refresh could call for another.
    timer.clear(this, this.showInnerTime);
    this.showInnerTime();
    if (this.ui.m_cdTime.visible) timer.loop(1000, this, this.showInnerTime);
  }

  /** When the time on an inner ring is up, the page looks again where the player stands. */
  private showInnerTime(): void {
    const { m_cdTime } = this.ui;
    const left = Math.max(0, this.numArr[Relic.EndTime] - ServerTime.serverTime);
    const isShown = this._circle > 0 && left > 0;
    m_cdTime.visible = isShown;
    if (isShown) {
      // 125 seconds left give 2 and 5, shown as 02:05.
      const [minutes, seconds] = [Math.floor(left / 60) % 60, left % 60].map(twoDigits);
      m_cdTime.title = `剩余时间：${minutes}:${seconds}`;
    } else if (timer.has(this, this.showInnerTime)) {
      timer.clear(this, this.showInnerTime);
      this.redrawLater();
    }
  }

  private _refreshExchange(index: 0 | 1): void {
    const cell = [this.ui.m_exchange0, this.ui.m_exchange1][index];
    const { exchange1, exchange2 } = this._cfg!;
    const [price, goods, most] = [exchange1, exchange2][index];
    // A limit of 5 with 2 used leaves 3; a count missing from `numArr` is taken as 0.
    const left = most - (this.numArr[Relic.Exchange1 + index] ?? 0);
    cell.m_item.setData(...goods);
    cell.m_left.text = `剩${left}次`;
    cell.m_icon.url = ItemMgr.getItemIcon(price[0]);
    cell.m_count.text = `x${price[1]}`;
    cell.grayed = left <= 0;
  }

  private exchange(index: 0 | 1): void {
    // The draw that is under way may take its price.
    if (isAsking(this)) return afterAnswers(this, () => this.exchange(index));
    const [entry] = this.entriesOf();
    const { exchange1, exchange2 } = this._cfg!;
    const [price] = [exchange1, exchange2][index];
    // The lock has a key for each of the two offers, so a click on one does not hold up the other.
    if (!this._msgLock.take(`exchange ${index}`) || !DC.chkItemCostEnough([price])) return;
    const cell = [this.ui.m_exchange0, this.ui.m_exchange1][index];
    const request = [entry.aId, entry.row.id, DrawAction.Other, String(index)] as const;
    // Also while a draw is played.
    VQActivityNet.ins.askFor(cell, [...request], () => this._refreshExchange(index));
  }

  private _onClickExploreBtn(): void {
    const { _a2Data: entry, _cost: cost } = this;
    if (!entry || !cost || this.isRotating) return;
    // The same button opens the choice instead of drawing while the server's flag is set.
    if (this._enterNext) return this.openChoice();
    // The server compares the cycle that the page shows.
    this.draw(entry, this.numArr[Relic.Cycle], [cost]);
  }

  private openChoice(): void {
    this.openWindow(UINameConst.VQYiJiDuoBaoEnterView, {
      args: [this._node, (isEntering: boolean) => isEntering && this._playRotateEffect()],
      destroyOther: false,
      showAni: enumWindowAniType.Scale,
    });
  }

  /**
   * Looks for the ranking among the activities at the same position and does nothing if there is
   * none.
   */
  private _onClickRankBtn(): void {
    const { uiName } = UINameConst.VQYiJiRankView;
    const node = VQActivityManager.ins
      .getNodeArrByPos(this._node.pos)
      .find(({ config }) => config.clientkey === uiName);
    if (node) VQActivityManager.ins.openPage(node);
  }

  private _startExplore(ring: number, cell: number): void {
    const count = this._map[ring].length;
    const isSame = this._selectedIndex >= 0 && this._selectedCircleIndex === ring;
    // The light goes on from where it last stopped if the ring is the same, otherwise it begins at
    // slab 0. This must be read before `_endIndex` is overwritten below.
    this._startIndex = isSame ? Math.max(0, this._endIndex % count) : 0;
    this.clearSelection(true);
    this._circle = ring;
    // Three full laps are added, `_circleNum` serving as the number of laps. On a ring of 12, slab
    // 7 becomes 7 + 36 = 43, and 43 % 12 leads back to 7.
    this._endIndex = cell + this._circleNum * count;
    // No step equals -1, so the first one is always shown, even when it is slab 0 or a direct jump
    // to the end.
    this._index = -1;
    this._play(!this.ui.m_skip.selected);
  }

  private _play(isAnimated: boolean): void {
    // The pause applies to a skipped run as well, so the drawn slab is seen before the play ends.
    const complete = () => this.after(REST_MS, () => this.complete());
    if (!isAnimated) {
      this.index = this._endIndex;
      return complete();
    }
    tweenSeconds.value(
      this._startIndex,
      this._endIndex,
      RUN_SECONDS,
      (value) => (this.index = value),
      { ease: Ease.quadInOut, owner: this, onComplete: complete },
    );
  }

  private set index(value: number) {
    const step = Math.floor(value);
    // The tween gives fractions, and many of them fall on the same slab; only a change of the
    // whole number blinks and sounds. If a frame jumps over several slabs, only the one reached is
    // lit.
    if (step === this._index) return;
    this._index = step;
    const cells = this._map[this._circle];
    const { item } = cells[step % cells.length];
    // Compared with laps included, so passing the drawn slab on earlier laps does not count as
    // stopping.
    if (step !== this._endIndex) {
      item.m_t0.play();
      this.playSound(LIGHT.step);
      return;
    }
    item.m_t0.stop();
    item.m_kuang.alpha = 1;
    this.playSound(LIGHT.stop);
    this._playEndEffect(item);
  }

  private _playEndEffect(cell: RelicCell): void {
    const effect: UILoader = loader("", {
      centerX: 0,
      centerY: 0,
      pivot: 0.5,
      rotation: 45,
      touchable: false,
    }).create();
    cell.m_effect.addChild(effect);
    ResManager.getResAndPlayGloader(effect, "VQEffectLingxing", "lingxing", () => effect.dispose());
  }

  private complete(): void {
    const cells = this._map[this._circle];
    this._selectedCircleIndex = this._circle;
    this._selectedIndex = this._endIndex % cells.length;
    const { item } = cells[this._selectedIndex];
    // Before the check for an empty board, which would otherwise miss this slab.
    setReceived(item, true);
    const isCleared = this._isAllReceived();
    // Set before endPlay, so that a redraw arriving while the play ends cannot deal the new board
    // ahead of the spiral.
    if (isCleared) this.isRotating = true;
    this.endPlay();
    if (isCleared) return this._playRotateEffect();
    this._setItemSelected(item, true);
  }

  private _setItemSelected(item: RelicCell, isSelected: boolean): void {
    item.m_c4.selectedIndex = Number(isSelected);
    if (isSelected) {
      item.m_kuang.alpha = 1;
      item.m_t1.play(null, -1);
    } else item.m_t1.stop();
  }

  private clearSelection(isDark: boolean): void {
    const cell = this._map[this._selectedCircleIndex]?.at(this._selectedIndex)?.item;
    // `at(-1)` would return the last slab of the ring, so an index below zero has to be refused
    // here.
    if (this._selectedIndex < 0 || !cell) return;
    this._setItemSelected(cell, false);
    if (isDark) cell.m_kuang.alpha = 0;
  }

  /** The rings spiral into the centre, and out again dealt anew. */
  private _playRotateEffect(): void {
    this.isRotating = true;
    this.clearSelection(true);
    // Forgotten, so that the next draw starts at slab 0 of the new board.
    this._selectedIndex = -1;
    // The arrows stand beside the slabs and do not move with them, so they are taken off; the
    // redraw at the end puts new ones up.
    this._clearArrows();
    this._dir = 1;
    const turn = (value: number) => (this.rotate = value);
    tweenSeconds.value(0, 360, AWAY_SECONDS, turn, {
      owner: this,
      onComplete: () => {
        // At this point every slab lies on the centre, which is where the contents can change
        // without a visible jump.
        this._initData();
        this._refreshItemsState();
        this._dir = -1;
        tweenSeconds.value(0, 360, BACK_SECONDS, turn, {
          owner: this,
          onComplete: () => {
            for (const { item, startPos } of this._map.flat()) item.setXY(startPos.x, startPos.y);
            // Has to come before the redraw, which does nothing while the flag is set.
            this.isRotating = false;
            this.redraw();
          },
        });
      },
    });
  }

  private set rotate(degrees: number) {
    const share = degrees / 360;
    // At 90 degrees the rings have a reach of three quarters on the way in and of one quarter on
    // the way out. A slab 200 from the centre at angle 0 then has its middle 150 below the centre
    // going in, and 50 below it coming out.
    const factor = this._dir === 1 ? 1 - share : share;
    for (const { item, dis, startAngle } of this._map.flat()) {
      const angle = ((startAngle + degrees) * Math.PI) / 180;
      const reach = dis * factor;
      item.setXY(
        CENTRE + Math.cos(angle) * reach - item.width / 2,
        CENTRE + Math.sin(angle) * reach - item.height / 2,
      );
    }
  }

  private _collectItems(): void {
    const { m_rings } = this.ui;
    this._map = ringCells().map((cells) =>
      cells.map((item) => {
        m_rings.addChild(item);
        // The middle of the slab as seen from the centre: one 80 wide at x 600 gives 600 + 40 -
        // 480 = 160.
        const [x, y] = [item.x + item.width / 2 - CENTRE, item.y + item.height / 2 - CENTRE];
        return {
          item,
          startPos: { x: item.x, y: item.y },
          dis: Math.hypot(x, y),
          startAngle: (Math.atan2(y, x) * 180) / Math.PI,
        };
      }),
    );
  }

  private _createArrows(): void {
    // Each refresh comes through here, so without this the arrows would pile up.
    this._clearArrows();
    for (const [ring, index] of specialsOf(this._cfg!).entries())
      this._createArrow(this._map[ring][index].item, ring, index);
  }

  private _createArrow(cell: RelicCell, ring: number, index: number): void {
    // A side has 5 slabs on ring 0, 3 on ring 1 and 1 on ring 2. Index 7 is therefore on side 1 of
    // the outer ring but on side 2 of the middle one.
    const side = Math.floor(index / (5 - ring * 2));
    const arrow = Pool.takeOrMake(ARROWS, () => RelicArrow.create());
    const [right, down] = TOWARDS_CENTRE[side];
    arrow.m_c1.selectedIndex = side;
    this.ui.m_rings.addChild(arrow);
    // A factor of 0 centres the arrow on the slab, and 1 or -1 puts its middle on an edge. With x
    // 100, width 80 and an arrow of 20, a factor of 1 gives 170, so the middle is at 180, the
    // right edge. The slabs must be at home when this is computed.
    arrow.setXY(
      cell.x + (cell.width * (1 + right) - arrow.width) / 2,
      cell.y + (cell.height * (1 + down) - arrow.height) / 2,
    );
    this._arrowArr.push(arrow);
  }

  private _clearArrows(): void {
    for (const arrow of this._arrowArr) {
      // Taken off the board before it is pooled, since the next taker adds it to a parent again.
      arrow.removeFromParent();
      Pool.recover(ARROWS, arrow);
    }
    this._arrowArr = [];
  }
}

/**
 * Keeps the slab and the item inside it in step; page 1 of `m_c2` is also what _isAllReceived
 * looks for.
 */
function setReceived(item: RelicCell, isReceived: boolean): void {
  item.m_c2.selectedIndex = Number(isReceived);
  item.m_item.m_state.selectedPage = isReceived ? "claimed" : "normal";
}

/**
 * Fractions are cut off before padding, so 5.8 becomes 05.
 */
const twoDigits = (value: number) => String(Math.floor(value)).padStart(2, "0");
