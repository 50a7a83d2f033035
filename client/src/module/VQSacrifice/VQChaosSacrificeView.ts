/*
 * Runs the page where the player picks one of two sacrifices and draws. A click moves the state
 * from Idle to WaitResult and sends an event; the reply loads the result screen, then the candle
 * plays, the page zooms in and that screen opens. When the screen is destroyed, or fails to open,
 * the zoom runs back, and its end sets Idle again, which lets the next draw through. The chosen
 * type lives in VQSacrificeHelper and counts from 1, while the controller's index counts from 0.
 */
import { Ease, Skeleton, timer, type Tween, tweenSeconds } from "../../../../engine";
import { FunctionOpenType } from "../../../message/enums";
import { UI_VQChaosSacrificeView } from "../../../res/ui/VQSacrifice";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { enumWindowAniType, FGUIManager, FUIBase, UINameConst } from "../../manager/FGUI";
import { loadPage } from "../../manager/FGUI/loadPage";
import { SoundUtils } from "../../manager/SoundUtils";
import { VQAntiqueSacrificeRateshowTbl, VQLingBaoStarLvTbl } from "../../tbl";
import { playSk } from "../../utils/VQViewUtils";
import { VQFunctionOpenMgr } from "../VQFunctionOpen/VQFunctionOpenMgr";
import { VQLingBaoMgr } from "../VQLingBao/VQLingBaoMgr";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import {
  drawsTowards,
  isScoreDue,
  pieceOfStar,
  SACRIFICE_KINDS,
  SacrificeKind,
  scoreTrackOf,
} from "./rules";
import { layOutButtons, type LotteryButton, paintButton } from "./sacrificeButtons";
import { type SacrificeCost, VQSacrificeHelper } from "./VQSacrificeHelper";
import { type SacrificeReply, VQSacrificeMainCtrl } from "./VQSacrificeMainCtrl";

export enum SacrificeState {
  Idle = 0,
  WaitResult = 1,
  Playing = 2,
}

const CANDLE = "dynamic/skin/altar/moonCandle";
const CALL_SOUND = 10065;
/**
 * How long a draw may wait for its reply before the page takes clicks again.
 */
const GUARD_MS = 3000;
/**
 * The units differ: the delay is in milliseconds, the tween's length in seconds. The zoom starts
 * at about 333 ms and needs 500 more, so the result screen, due at 500 ms, opens while it is still
 * running.
 */
const ZOOM = { afterMs: 1000 / 3, scale: 1.2, seconds: 0.5 };
const RESULT_MS = 500;
const OVER_PAGE = { destroyOther: false, showAni: enumWindowAniType.Scale };
const TITLES = ["混沌祭祀", "奇迹祭祀"];

type Guarantee = ReturnType<VQChaosSacrificeView["ui"]["m_list_desc"]["cellAt"]>;

/** The page on which candles call lingbao. */
export class VQChaosSacrificeView extends FUIBase<UI_VQChaosSacrificeView> {
  static override ui = UI_VQChaosSacrificeView;

  protected override readonly follows = [EventName.VQ_SACRIFICE_REFRESH_LV];

  _state = SacrificeState.Idle;
  _sk: Skeleton | undefined;
  _initScale = 1;
  private zooming: Tween | undefined;

  override onAwake(): void {
    const { ui } = this;
    this._sk = ui.m_spine.addChild(new Skeleton(CANDLE));
    this._initScale = ui.m_spine.scaleX;
    ui.m_c2.selectedIndex = VQSacrificeHelper.type - 1;
    ui.m_c2.onChanged(this, this._onStateChanged);
    ui.m_btn_lv.onClick(this, () =>
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQSacrificeInfoView, OVER_PAGE),
    );
    ui.m_score.setClick(() => this.onClickScore());
    this.selectors.forEach((selector, at) => {
      const row = VQSacrificeHelper.getCfg(SACRIFICE_KINDS[at]);
      // The icon follows the last entry of the kind's `special_quality`; a kind without a row
      // falls back to star 0.
      selector.m_icon.url = VQLingBaoMgr.ins.getIcon(pieceOfStar(row?.special_quality.at(-1) ?? 0));
    });
    const dots = VQReddotManager.ins;
    dots.bindReddot(ui.m_prop0.m_red, VQReddotConst.chaosSacrifice1);
    dots.bindReddot(ui.m_prop1.m_red, VQReddotConst.chaosSacrifice2);
    dots.bindReddot(ui.m_score.m_red, VQReddotConst.sacrificeReward);
    VQFunctionOpenMgr.ins.registerFunctionOpenNode(this, FunctionOpenType.MiracleSacrifice);
  }

  override onEnable(): void {
    E.ins.on(EventName.VQ_SACRIFICE_MSG, this, this.onMsg);
    E.ins.on(EventName.VQ_SACRIFICE_RECOVER_STATE, this, this._resetState);
    E.ins.on(EventName.STOCK_CHANGED, this, this.refreshBtnState);
    // The end of the result screen is noticed only through this event, and it starts the way back
    // to Idle.
    E.ins.on(EventName.UI_DESTROYED, this, this.onViewDestroyed);
    this.rest();
    this.refresh();
  }

  /** A page that is left in mid-play shows its result at once, and comes back at rest. */
  override onDisable(): void {
    // Asked before the change to Idle below, which would wipe out the answer. The scale is set at
    // once here, not tweened, as nobody watches the way back.
    if (this._state === SacrificeState.Playing) {
      this.ui.m_t0.playReverse();
      this.ui.m_spine.setScale(this._initScale);
      E.ins.event(EventName.VQ_SACRIFICE_MAIN_VIEW_PLAY_ANI, [true]);
    }
    this._changeState(SacrificeState.Idle);
    FGUIManager.ins.leaveLoad(UINameConst.VQSacrificeLotteryView);
    VQSacrificeMainCtrl.ins.showUnseen();
  }

  protected override redraw(): void {
    this.refresh();
  }

  /**
   * Repaints what depends on the type and the player's data but leaves `_state` alone, so it can
   * run while a draw is awaited, as `onMsg` does.
   */
  refresh(): void {
    this._setTitle();
    this.refreshLv();
    this.refreshExp();
    this.refreshDesc();
    this.refreshBtnState();
  }

  _setTitle(): void {
    this.ui.m_title.title = TITLES[VQSacrificeHelper.type - 1];
  }

  refreshBtnState(): void {
    layOutButtons(this.ui, VQSacrificeHelper.type, (...args) => this._setLotteryBtn(...args));
  }

  _setLotteryBtn(cost: SacrificeCost, index: number, kind: number, count: number): void {
    const { m_lotteryBtn0, m_lotteryBtn1, m_lotteryBtn2 } = this.ui;
    const button: LotteryButton = [m_lotteryBtn0, m_lotteryBtn1, m_lotteryBtn2][index];
    paintButton(button, cost, count);
    // The handler holds the kind and count of this layout, so the buttons have to be laid out anew
    // whenever the type changes.
    button.setClick(() => this._onClickLottery(kind, count));
  }

  _onClickLottery(kind: number, count: number): void {
    // A second click while a draw is awaited or played ends here, so one draw is asked for at a
    // time.
    if (this._state !== SacrificeState.Idle) return;
    this._changeState(SacrificeState.WaitResult);
    // Set before the event goes out: false makes `onMsg` play the reply on this page, true leaves
    // it to the result screen.
    VQSacrificeHelper.isInLotteryView = false;
    E.ins.event(EventName.VQ_SACRIFICE_CLICK_LOTTERY, [kind, count]);
  }

  _changeState(state: SacrificeState): void {
    this._state = state;
    // Cleared at each change, so that the guard of an earlier wait cannot cut a later one short.
    timer.clear(this, this._resetState);
    if (state === SacrificeState.WaitResult) timer.once(GUARD_MS, this, this._resetState);
    // The type cannot be switched by touch during a draw, for the selectors take touches only in
    // Idle.
    for (const selector of this.selectors) selector.touchable = state === SacrificeState.Idle;
  }

  _onStateChanged(): void {
    const { m_c2 } = this.ui;
    const index = m_c2.selectedIndex;
    // A refusal below sets the index back to 0 while the type is still 1, so a run set off by that
    // ends here.
    if (index === VQSacrificeHelper.type - 1) return;
    const { MiracleSacrifice } = FunctionOpenType;
    if (index === 1 && !VQFunctionOpenMgr.ins.isOpen(MiracleSacrifice, true)) {
      m_c2.selectedIndex = 0;
      return;
    }
    // Written first, because the listeners, `refresh` and `rest` may all read the type from the
    // helper.
    VQSacrificeHelper.type = index + 1;
    E.ins.event(EventName.VQ_SACRIFICE_CHANGE_TYPE, [VQSacrificeHelper.type]);
    this.refresh();
    this.rest();
  }

  refreshLv(): void {
    this.ui.m_lv.title = `${VQSacrificeHelper.getCurrentLevel()}级`;
    this.ui.m_new.visible = VQSacrificeHelper.newLingBao;
  }

  refreshExp(): void {
    const track = scoreTrackOf(VQSacrificeHelper.data);
    const { m_score } = this.ui;
    // `next` must point at an existing row, for its total and first reward are read unchecked.
    const { exp: total, reward } = track.rows[track.next];
    m_score.m_item.setData(...reward[0]);
    m_score.m_title.m_title.setVars({ count: track.score, total });
    // The bar stops at the total while the title tells the real score: 130 of 100 fills the bar
    // and still reads 130.
    m_score.m_bar.set({ max: total, value: Math.min(track.score, total) });
  }

  refreshDesc(): void {
    const row = VQSacrificeHelper.getCfg(VQSacrificeHelper.type);
    this.ui.m_desc.text = row?.desc ?? "";
    this.ui.m_list_desc.setData(row?.count ?? [], (_, cell, index) =>
      this._renderDescItem(index, cell),
    );
  }

  _renderDescItem(index: number, item: NonNullable<Guarantee>): void {
    const { type, data } = VQSacrificeHelper;
    const row = VQSacrificeHelper.getCfg(type);
    if (!row) return;
    // Tells the draws left: a count of 10 with 7 made towards it reads 3次.
    item.m_count.text = `${row.count[index] - drawsTowards(data.oneDic[type], index)}次`;
    // The star leads to a quality, and the quality picks the odds row whose text names the prize.
    // Without such a row a general word is shown.
    const quality = VQLingBaoStarLvTbl.getCfg(row.special_quality[index])?.quality ?? 0;
    item.m_quality.quality = quality;
    const odds = VQAntiqueSacrificeRateshowTbl.dataByType[type] ?? [];
    item.m_what.text = odds.find(({ qua }) => qua === quality)?.desc ?? "灵宝";
  }

  setOpenState(id: number, open: boolean): void {
    if (id === Number(FunctionOpenType.MiracleSacrifice))
      this.ui.m_prop1.m_c1.selectedIndex = Number(!open);
  }

  /** The result is played once its screen is there. */
  _onLoadedPkg(msg: SacrificeReply): void {
    // Loading takes time, and the page may have been closed meanwhile; then nothing is played on
    // it.
    if (this.destroyed || !this.isOpening || !this._sk) return;
    const { type } = VQSacrificeHelper;
    this._changeState(SacrificeState.Playing);
    SoundUtils.ins.playSoundById(CALL_SOUND);
    // When the call has ended, the candle goes back to its resting loop.
    void playSk(type === Number(SacrificeKind.Active) ? 1 : 3, this._sk).then(() => this.rest());
    timer.once(ZOOM.afterMs, this, this._waitAMinute);
    timer.once(RESULT_MS, this, this._showLotteryView, [msg]);
    E.ins.event(EventName.VQ_SACRIFICE_MAIN_VIEW_TOUCH_ENABLE, [false]);
  }

  _waitAMinute(): void {
    this.ui.m_t0.play();
    this.zoom(this._initScale * ZOOM.scale);
    E.ins.event(EventName.VQ_SACRIFICE_MAIN_VIEW_PLAY_ANI);
  }

  _playReverseAni(): void {
    this.ui.m_t0.playReverse();
    // Idle comes only with the tween's end, so no draw can start while the page is still
    // shrinking.
    this.zoom(this._initScale, () => this._changeState(SacrificeState.Idle));
    E.ins.event(EventName.VQ_SACRIFICE_MAIN_VIEW_PLAY_ANI, [true]);
  }

  private get selectors() {
    return [this.ui.m_prop0, this.ui.m_prop1];
  }

  private rest(): void {
    const { _sk: sk } = this;
    // Type 1 loops animation 0 and type 2 loops animation 2; the calls are 1 and 3.
    if (sk && !sk.destroyed) sk.play((VQSacrificeHelper.type - 1) * 2, true);
  }

  private zoom(scale: number, onComplete?: () => void): void {
    // An earlier tween is stopped first, or two of them would write the same scale.
    this.zooming?.stop();
    this.zooming = tweenSeconds.to(
      this.ui.m_spine,
      { scaleX: scale, scaleY: scale },
      ZOOM.seconds,
      {
        owner: this,
        ease: Ease.linear,
        onComplete,
      },
    );
  }

  private _resetState(): void {
    // Only a wait is ended. A guard or a recover event that comes while the result plays changes
    // nothing.
    if (this._state === SacrificeState.WaitResult) this._changeState(SacrificeState.Idle);
  }

  private onMsg(_type: number, reply: SacrificeReply): void {
    this.refresh();
    // `value1[3]` carries the results, so a reply without it has nothing to play. A draw asked for
    // on the result screen is played there; in both cases this page only repaints and ends its
    // wait.
    if (VQSacrificeHelper.isInLotteryView || !reply.value1[3]) return this._resetState();
    const onLoaded = (ok: boolean) =>
      ok ? this._onLoadedPkg(reply) : VQSacrificeMainCtrl.ins.showUnseen();
    loadPage(UINameConst.VQSacrificeLotteryView, onLoaded, this);
  }

  private _showLotteryView(msg: SacrificeReply): void {
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQSacrificeLotteryView, {
      args: msg,
      destroyOther: false,
      showAni: enumWindowAniType.None,
      openErrorBack: () => {
        VQSacrificeMainCtrl.ins.showUnseen();
        // The way back normally starts when the result screen is destroyed; one that failed to
        // open needs it started here.
        if (!this.destroyed) this._playReverseAni();
      },
    });
  }

  private onViewDestroyed(uiName: string): void {
    // The event tells of other views as well, so the name is compared.
    if (uiName === UINameConst.VQSacrificeLotteryView.uiName) this._playReverseAni();
  }

  private onClickScore(): void {
    // One button does two things: it claims a score that is due and otherwise opens the reward
    // list.
    if (isScoreDue(scoreTrackOf(VQSacrificeHelper.data))) VQSacrificeMainCtrl.ins.claimScore();
    else FGUIManager.ins.createOrOpenPanel2(UINameConst.VQSacrificeRewardView, OVER_PAGE);
  }
}
