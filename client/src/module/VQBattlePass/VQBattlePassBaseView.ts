/*
 * Shows a pass as a list of levels with a free and a paid reward each, a progress bar along it,
 * the offer to buy and the time left. Everything hangs on _refresh, which runs on opening, when
 * the pass data change and when an order ends; it takes the pass and its levels once, and the
 * other methods read them from the fields. Taps on due rewards go to claim, which sends the
 * requests and leaves the redraw to the data event.
 */
import { ListEvent, timer } from "../../../../engine";
import { type enumBPType, PassRewardKind } from "../../../message/enums";
import { GetBPRewardMSG, type OneBPData } from "../../../message/game/BattlePassMsg";
import { UI_VQBattlePassBaseView } from "../../../res/ui/VQBattlePassBaseView";
import type { TrackRow } from "../../../res/ui/VQPassTrack";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, FUIBase, UINameConst } from "../../manager/FGUI";
import { type PassLevel, VQBattlePassHelper } from "../../tbl";
import { MsgLock } from "../../tools/MsgLock";
import { ServerTime } from "../../utils/ServerTime";
import { PurchaseForm } from "../kit/VQPurchaseButton";
import { showRules } from "../Tips/showRules";
import { remainTime } from "../VQActivity/page/remainTime";
import { claimLevels } from "./claimLevels";
import { claimableKind, PassState, passState } from "./rules";
import { wayToNext } from "./track/PassTrack";
import { showReward } from "./track/showReward";

const { Free, Paid } = PassRewardKind;
/** `VQDescribe` */
const RULES = 5000;

/** A pass of thirty days. Its subclasses name its art and its kind. */
export abstract class VQBattlePassBaseView extends FUIBase<UI_VQBattlePassBaseView> {
  static override ui = UI_VQBattlePassBaseView;
  override blockOther = true;

  protected abstract readonly _bpType: enumBPType;
  /** Its folder of art; without one the package's art stays. */
  protected abstract readonly _skinName: string;
  /** What it counts: "来了", "天". */
  protected abstract readonly counts: readonly [did: string, unit: string];

  protected readonly _baseUrl = "dynamic/battlepass/";
  private readonly _msgLock = MsgLock.getOne();
  /**
   * True while the list still has to be scrolled to its starting row; a change of group sets it
   * again.
   */
  private _isFirst = true;
  private _group: number | undefined;
  private _bpData: OneBPData | undefined;
  private _cfgArr: readonly PassLevel[] = [];

  override onAwake(): void {
    const { ui } = this;
    ui.m_btn_back.onClick(this, this.onClosePanel);
    ui.m_btn_rules.onClick(this, () => showRules(RULES));
    ui.m_btn_buy.onClick(this, this._onClickPurchase);
    ui.m_box.onClick(this, this._onClickPurchase);
    ui.m_list.itemRenderer = (index, row) => this._renderItem(index, row);
    // Scrolling brings other rows into sight, and their fill has to be worked out for their own
    // levels.
    ui.m_list.on(ListEvent.SCROLL, this, this._setProgress);
  }

  override onEnable(): void {
    E.ins
      .on(EventName.VQ_BATTLE_PASS_DATA_CHANGED, this, this._refresh)
      .on(EventName.ON_ORDER_END, this, this._onOrderEnd);
    this._refresh();
  }

  override onDestroy(): void {
    this._msgLock.clear();
  }

  /**
   * The order matters: pass and levels come first because each later step reads them, the old
   * group must be compared before it is overwritten, and the list is filled before _setProgress
   * walks its cells.
   */
  _refresh(): void {
    const pass = DC.selfVo.bpData.getBPByType(this._bpType)?.[0];
    this._isFirst ||= pass?.group !== this._group; // the next run has begun
    this._group = pass?.group;
    this._bpData = pass;
    this._cfgArr = VQBattlePassHelper.getCfgArr(this._bpType, this._bpData?.group ?? 0);
    this._setTotal();
    this._refreshList();
    this._setProgress();
    this._setSkin();
    this._refreshPurchaseBtnState();
    this._refreshDiscount();
    // _countDown stops its own timer at zero, so a refresh has to start it again in case the pass
    // now has a later end.
    timer.loop(1000, this, this._countDown);
    this._countDown();
  }

  _setTotal(): void {
    // join puts the value between the two words: "来了" and "天" with 7 give "来了7天".
    this.ui.m_total.title = this.counts.join(String(this._bpData?.value ?? 0));
  }

  /** It opens where a reward waits, else where the player stands. */
  _refreshList(): void {
    const { m_list } = this.ui;
    const { _bpData: pass, _cfgArr: rows } = this;
    m_list.numItems = rows.length;
    m_list.refreshVirtualList();
    // Without a pass the flag stays set, so the scroll is still made once the data arrive. Later
    // refreshes skip it and do not pull the player away from where he has scrolled.
    if (!this._isFirst || !pass) return;
    this._isFirst = false;
    const due = rows.findIndex((row) => claimableKind(pass, row) !== undefined);
    // With exp 1, 3, 5 and a value of 4 this is index 1. Below the first threshold it is -1, which
    // the next line turns into 0.
    const at = due >= 0 ? due : rows.findLastIndex(({ exp }) => exp <= pass.value);
    m_list.scrollToView(Math.max(at, 0), false, true);
  }

  /** The bar along the list, stretch by stretch of the rows in sight. */
  _setProgress(): void {
    const thresholds = this._cfgArr.map(({ exp }) => exp);
    for (const row of this.ui.m_list.cells) {
      // A cell's place in cells is not its level, since the list holds only some rows; the list
      // itself has to be asked.
      const index = this.ui.m_list.indexOfCell(row);
      const way = wayToNext(thresholds, index, this._bpData?.value ?? 0);
      // way is the share of the stretch that is filled: 0.5 of a height of 80 gives 40.
      row.m_fill.height = row.m_stretch.height * way;
    }
  }

  _setSkin(): void {
    if (!this._skinName) return;
    const { m_top, m_title, m_title2, m_box } = this.ui;
    const folder = `${this._baseUrl}${this._skinName}/`;
    m_top.url = `${folder}top.png`;
    m_title.url = `${folder}title.png`;
    m_title2.url = `${folder}title2.png`;
    m_box.icon = `${folder}box.png`;
  }

  _refreshPurchaseBtnState(): void {
    const { m_btn_buy } = this.ui;
    if (this.isBought) return m_btn_buy.setType(PurchaseForm.Purchased);
    m_btn_buy.grayed = false;
    m_btn_buy.setType(PurchaseForm.Price2, this._cfgArr.at(0)?.rechargeid);
  }

  _refreshDiscount(): void {
    const discount = this._cfgArr.at(0)?.discount ?? 0;
    // Hidden when the first level names no discount, when there are no levels, and once the paid
    // track is bought.
    this.ui.m_discount.visible = discount > 0 && !this.isBought;
    this.ui.m_discount.title = `超值${discount}%`;
  }

  _countDown(): void {
    // A missing pass counts as ended: eT falls to 0, the difference is held at 0 and the timer is
    // cleared.
    const left = Math.max((this._bpData?.eT ?? 0) - ServerTime.serverTime, 0);
    this.ui.m_timeBar.title = remainTime.standard(left);
    if (left === 0) timer.clear(this, this._countDown);
  }

  _onOrderEnd(): void {
    this._refresh();
  }

  _onClickPurchase(): void {
    // The box and the buy button share this handler, so the test here covers both: nothing opens
    // for a bought pass or one without levels.
    if (this.isBought || this._cfgArr.length === 0) return;
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQBattlePassBuyView, {
      args: this._bpType,
      showAni: enumWindowAniType.Scale,
    });
  }

  private get isBought(): boolean {
    return this._bpData?.pay === 1;
  }

  private _renderItem(index: number, row: TrackRow): void {
    const { _bpData: pass, _cfgArr: rows } = this;
    // The list may ask for a row before there is a pass, and passState needs one.
    if (!pass) return;
    const level = rows[index];
    const [free, paid] = [passState(pass, level, Free), passState(pass, level, Paid)];
    row.m_level.title = `${level.level}级`;
    row.m_need.set({ title: `${level.exp}${this.counts[1]}`, visible: true });
    row.m_last.selectedIndex = Number(index === rows.length - 1);
    // One due reward on either track is enough to mark the row.
    row.m_due.selectedIndex = Number([free, paid].includes(PassState.CanReceive));
    const claim = () => this.claim();
    showReward(row.m_free, level.rewardNormal, { state: free }, claim);
    showReward(row.m_paid, level.rewardAdv, { state: paid, isLocked: !this.isBought }, claim);
  }

  /** One tap takes every level that is reached, on both tracks. */
  private claim(): void {
    const { _bpData: pass, _cfgArr: rows } = this;
    // The claims are worked out from the pass as it stands before any answer, so a second tap
    // without the lock would ask for the same levels again.
    if (!pass || this._msgLock.isLock) return;
    this._msgLock.addLock();
    const { type, group } = pass;
    const claims = rows.map((row) => ({ lv: row.level, rType: claimableKind(pass, row) }));
    claimLevels(
      claims.flatMap(({ lv, rType }) =>
        rType ? GetBPRewardMSG.with({ type, group, lv, rType }) : [],
      ),
    );
  }
}
