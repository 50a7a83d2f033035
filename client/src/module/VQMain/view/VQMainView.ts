/*
 * Runs the controls over the exploration scene: the explore button, the auto and speed buttons,
 * the stamina count, the square's map switch, the guild's entrances and the slide that takes them
 * all away. What they show is mostly kept in managers; events heard since onEnable make the view
 * read it again and repaint. The page of the explore button is the link between both directions:
 * paintExploreButton sets it, and onFightClick decides by it what a tap does. onAwake must come
 * before onEnable, as it makes the parts that onEnable starts.
 */
import {
  type Callback,
  Handler,
  runCallback,
  storage,
  timer,
  type UIObject,
} from "../../../../../engine";
import {
  CustomIndexEm,
  CustomKey,
  FakeTricksTypeEm,
  FunctionOpenType,
  PopupType,
} from "../../../../message/enums";
import { UI_ExploreBar, UI_VQMainView, UI_VQMenuComp } from "../../../../res/ui/VQMain";
import { colours, onDark } from "../../../../res/ui/VQCommon";
import { GameSocketManager } from "../../../../loginmodule/manager/GameSocketManager";
import { DataCenter, DC } from "../../../manager/DataCenter";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { FGUIManager, FUIBase, UINameConst, type UIInfo } from "../../../manager/FGUI";
import { ResManager } from "../../../manager/ResManager";
import { SoundUtils } from "../../../manager/SoundUtils";
import { single } from "../../../single";
import { ExploreBtnPage, MainViewState } from "../../../VQDefines";
import type { MainViewWish } from "../../fakeWorld/FakeWorldDefines";
import { FakeTricksMgr } from "../../fakeWorld/mgr/FakeTricksMgr";
import { FakeSquarePrivilegeMgr } from "../../fakeWorld/mgr/square/FakeSquarePrivilegeMgr";
import { FakePlaySquareMgr } from "../../fakeWorld/mgr/tricks/FakePlaySquareMgr";
import { BOSS_FIGHT_RUNS, VQSquareDataMgr } from "../../fakeWorld/mgr/VQSquareDataMgr";
import { world } from "../../fakeWorld/scope";
import { FloatEffect } from "../../floatText/FloatEffect";
import { JumpView } from "../../jump/JumpView";
import { PopupCtrl } from "../../popup/PopupCtrl";
import { VQAutoExploreMgr } from "../../VQAutoExplore/VQAutoExploreMgr";
import type { VQExploreLoadingView } from "../../VQExploreLoading/VQExploreLoadingView";
import { VQFloatPromptCtrl } from "../../VQFloatPromptItem/VQFloatPromptCtrl";
import { FlyItemType, VQFlyMgr } from "../../VQFly/VQFlyMgr";
import { VQFunctionOpenMgr } from "../../VQFunctionOpen/VQFunctionOpenMgr";
import { VQGuildMgr } from "../../VQGuild/VQGuildMgr";
import type { VqGuildActivityData } from "../../VQGuildWorld/mgr/VqGuildActivityData";
import { VqGuildActivityManager } from "../../VQGuildWorld/mgr/VqGuildActivityManager";
import { LevelMgr } from "../../VQLevel/LevelMgr";
import { VQNoviceGuideData } from "../../VQNoviceGuide/data/VQNoviceGuideData";
import { VQCurrencyBar } from "../VQCurrencyBar";
import { type GatedButton, playOpening, showGate } from "./gates";
import { showLimitHint } from "./limitHint";
import { VQMenuComp } from "./menu/VQMenuComp";
import { VQExploreProgress } from "./VQExploreProgress";
import { VQExploreProgressBarView } from "./VQExploreProgressBarView";
import { VQHangUpBtn } from "./VQHangUpBtn";
import { MainFastCostView } from "../boom/MainFastCostView";
import { UI_HangUpBtn, UI_MainFastCostView } from "../../../../res/ui/VQMain/idleButtons";
import { VQMainFunctionView } from "./VQMainFunctionView";
import { VQMainViewEntranceIcon2 } from "./VQMainViewEntranceIcon2";
import { ServerTime } from "../../../utils/ServerTime";
import { StringUtils } from "../../../utils/StringUtils";

/**
 * The username is added to it, so players who share a device keep a choice each.
 */
const SQUARE_MODE_KEY = "VQSquareModeIndex";
const SQUARE_MODE_SOUND = 10151;
/** The row of `VQGamePanel` that leads whoever has no guild to the list of them. */
const GUILD = 1232;
const GATES = [FunctionOpenType.AutoExplore, FunctionOpenType.MultipleExplore];

/** Pages of `m_squareMode`. */
enum SquareMode {
  /**
   * The numbers are the controller's page indexes, and 1 and 2 are also what is stored, so they
   * cannot be reordered freely. None is never stored.
   */
  None = 0,
  MapHidden = 1,
  MapShown = 2,
}

/** Outlives the view, which may be destroyed and made anew. */
class FirstEntry {
  /**
   * Turned on by doShowAniComplete when the first view has come in; nothing here turns it off
   * again.
   */
  isPast = false;
}

/** The controls over the exploration scene. Other features reach them through `getPanel`. */
export class VQMainView extends FUIBase<UI_VQMainView> {
  static override ui = UI_VQMainView;

  /**
   * This and the next two are filled in onAwake, hence the exclamation marks: before that they are
   * undefined.
   */
  currencyBar!: VQCurrencyBar;
  progressBar!: VQExploreProgressBarView;
  _entranceIcon!: VQMainViewEntranceIcon2;
  readonly mainFunction = new VQMainFunctionView();
  /**
   * The same handler goes with each run of the stamina animation, so it must outlive its first
   * call.
   */
  readonly onPowerEffStopHandler = Handler.create(this, this.onPowerEffStopCB, [], false);

  /**
   * The amount last painted. Gains and losses are counted from it, not from what an event calls
   * the previous amount.
   */
  private shownStamina = 0;
  /**
   * Where the controls are bound for, set when a slide starts and not when it ends. A slide that
   * ends can thus tell whether it is still wanted.
   */
  private isSlidOut = false;
  /** Those who wait for the end of a slide. One that is overtaken ends with the next. */
  private afterSlide: (Callback | null | undefined)[] = [];

  /**
   * The components must know their classes before this view's UI is put to use, so the binding is
   * done here and not in onAwake.
   */
  constructor() {
    super();
    UI_ExploreBar.bind(VQExploreProgress);
    UI_VQMenuComp.bind(VQMenuComp);
    UI_HangUpBtn.bind(VQHangUpBtn);
    UI_MainFastCostView.bind(MainFastCostView);
  }

  private get tanbao() {
    return this.ui.m_midBtns.m_tanbao;
  }

  /**
   * A tap passes these gates in order: it stops a running auto walk, then the limits are checked,
   * then what was missed or is due goes first, and a walk that is open takes its steps without
   * help. Only a tap that passes them all moves the player.
   */
  onFightClick(): void {
    const { m_c1: state } = this.tanbao;
    if (state.selectedIndex === ExploreBtnPage.Auto) {
      this.setAutoExploreState(false);
      VQAutoExploreMgr.ins.setOpen(false);
      return;
    }
    // The order matters: isHeldUp may itself start a lesson or tell what was missed, so it is
    // asked only when the step would otherwise be allowed.
    if (!LevelMgr.setAndCheckTanBtnState(true) || isHeldUp()) return;
    const square = VQSquareDataMgr.ins;
    // The walk can be open while the button shows another page, since Auto is painted only in
    // place of Normal. The tap then takes no step, and at most tells of the fight in the
    // background.
    if (VQAutoExploreMgr.ins.isOpen) {
      if (square.bgFightInfo) FloatEffect.upItems(BOSS_FIGHT_RUNS);
      return;
    }
    E.ins.event(EventName.VQ_CLICK_EXPLORE_BTN);
    // The step tells of a fight in the background.
    if (state.selectedIndex === ExploreBtnPage.SquareBoss && !square.bgFightInfo)
      square.goFightSquareBoss();
    // Only a Boss page replaces the step. From the SquareBoss page the tap goes on to nextStep,
    // also after goFightSquareBoss.
    if (state.selectedIndex === ExploreBtnPage.Boss) this.onClickBossAppear();
    else FakeTricksMgr.ins.nextStep();
  }

  onClickAutoBtn(): void {
    if (!VQFunctionOpenMgr.ins.isOpen(FunctionOpenType.AutoExplore, true)) return;
    // The button's switch and the walk are two things: after a stop the switch is still on while
    // nobody walks. Both are read before switchButton, as the hint below needs to know how they
    // stood at the tap.
    const { autoBtnState: wasOn, isOpen: wasWalking } = VQAutoExploreMgr.ins;
    VQAutoExploreMgr.ins.switchButton(!wasOn);
    // Nothing else would be seen of it.
    if (wasOn && !wasWalking) FloatEffect.upItems("自动关了，再点一下就出发");
  }

  onClickSpeedBtn(): void {
    JumpView.openFrom(this.ui.m_midBtns.m_btn_speed, UINameConst.VQAutoExploreView);
  }

  onClickBossAppear(): void {
    LevelMgr.enterBossChapter();
  }

  /** After a stop the button is still on: rewards close and stories advance by themselves. */
  setAutoExploreState(on = VQAutoExploreMgr.ins.isOpen): void {
    const button = this.ui.m_midBtns.m_btn_auto;
    // The title follows the walk and the lit state follows the switch, so a button may be lit and
    // still read 待命中.
    button.selectedTitle = on ? "自动中" : "待命中";
    button.selected = VQAutoExploreMgr.ins.autoBtnState;
    button.m_icon.color = button.selected ? onDark.gain : colours.gold[0];
    // This is called again and again during a walk, so a spin that is under way is left alone
    // instead of starting over.
    if (!on) button.m_spin.stop();
    else if (!button.m_spin.playing) button.m_spin.play(null, -1);
    this.refreshExploreButton();
  }

  /**
   * Repaints everything from the present data. Stamina is written straight in, without the
   * animation of a gain or a loss.
   */
  onExploreDataChanged(): void {
    this.progressBar.refreshView();
    this.ui.m_exploreBar.refresh();
    const { speed } = VQAutoExploreMgr.ins;
    // A speed of 3 reads 3倍, while 1 or less shows the plain name of the button.
    this.ui.m_midBtns.m_btn_speed.title = speed > 1 ? `${speed}倍` : "多倍";
    this.refreshBodyPowerText(Math.max(0, DC.getItemCostNum("POWER")));
    this.refreshExploreButton();
  }

  refreshBodyPowerEffectByDataChange(key: string, previous = 0, amount: number): void {
    if (key !== "POWER") return;
    // The count is read from DC; the event's own amounts serve only to choose the page below.
    this.refreshBodyPowerEffect(DC.getItemCostNum(key));
    // What is left need not be 0 to be too little for another step.
    const need = Math.max(1, LevelMgr.getStepCost());
    // With a need of 5, going from 3 to 8 sets page 0, and so does any gain that starts from 0.
    // Going from 8 to 3 sets page 1, but only when a find is near. From 9 to 7 the page stays as
    // it is.
    if (amount > previous && (previous === 0 || (previous < need && amount >= need)))
      this.setFindBigState(0);
    else if (amount < need && amount <= previous && this.progressBar.isNearFind())
      this.setFindBigState(1);
    // The change may have made the next step possible or impossible, so the page of the button is
    // worked out again.
    this.refreshExploreButton();
  }

  refreshBodyPowerEffect(stamina: number): void {
    const label = this.tanbao.m_cost;
    const amount = Math.max(0, stamina);
    // With 20 shown, 25 gives +5 on page 1 and 15 gives -5 on page 2; the minus comes with the
    // number itself. No difference means no animation, so a repeated event does nothing.
    const change = amount - this.shownStamina;
    if (!change) return;
    if (change > 0) label.m_up.text = `+${change}`;
    else label.m_down.text = String(change);
    label.m_c2.selectedIndex = change > 0 ? 1 : 2;
    label.m_t0.play(this.onPowerEffStopHandler);
    this.refreshBodyPowerText(amount);
  }

  refreshBodyPowerText(stamina: number): void {
    // The one place that moves shownStamina, so that the number on the label and the base of the
    // next difference stay the same.
    this.shownStamina = stamina;
    this.tanbao.m_cost.m_cost.text = StringUtils.convertNum(stamina);
  }

  onPowerEffStopCB(): void {
    this.tanbao.m_cost.m_c2.selectedIndex = 0;
  }

  setFindBigState(page: number): void {
    this.tanbao.m_findBig.selectedIndex = page;
  }

  onTanbaoC1Change(): void {
    const { m_c1: state, m_eyel, m_eyer } = this.tanbao;
    for (const eye of [m_eyel, m_eyer]) {
      if (state.selectedIndex === ExploreBtnPage.SquareBoss)
        ResManager.getFguiRes(eye, "VQEffectBossEyeSick", "Effect");
      else [eye.icon, eye.marks.requestedIcon] = ["", undefined];
    }
  }

  refreshSquareBossAppearState(): void {
    const mark = this.ui.m_midBtns.m_bossAppear;
    const square = VQSquareDataMgr.ins;
    // Either kind of boss is enough. The data may still say so while another scene is in front, so
    // isElsewhere has to hide the mark.
    const stands = !!square.getCanFightBoss() || square.checkCanFightChapterBoss();
    mark.visible = stands && !FakeTricksMgr.ins.isElsewhere;
    if (mark.visible)
      ResManager.getResAndPlayGloader(mark.m_effect, "VQEffectBossAppear", "Effect");
    this.refreshExploreButton();
  }

  onSquareModeClick(): void {
    const page = this.ui.m_btn_squareMode.m_squareMode.selectedIndex;
    if (page === SquareMode.None) return;
    this.changeSquareMode(
      page === SquareMode.MapShown ? SquareMode.MapHidden : SquareMode.MapShown,
    );
    SoundUtils.ins.playSoundById(SQUARE_MODE_SOUND);
  }

  /**
   * The button is there only in a square, where it comes back as the player has left it. In another mode's
   * world his chapter still stands at the square.
   */
  refreshSquareMode(): void {
    const isInSquare =
      FakeTricksMgr.ins.checkType(FakeTricksTypeEm.Square) && VQSquareDataMgr.ins.isInSquare;
    // With nothing stored, or something unreadable, the comparison below fails and the map starts
    // hidden.
    const stored = Number(storage.getItem(SQUARE_MODE_KEY + DC.selfVo.username));
    // None is set on the controller directly. Through changeSquareMode it would overwrite the
    // choice that is to come back in the next square.
    if (!isInSquare) this.ui.m_btn_squareMode.m_squareMode.selectedIndex = SquareMode.None;
    else this.changeSquareMode(stored === SquareMode.MapShown ? stored : SquareMode.MapHidden);
  }

  /**
   * The button's page, the small map and the stored choice change together here, so use this and
   * not the controller to switch between the two modes.
   */
  changeSquareMode(page: 1 | 2): void {
    this.ui.m_btn_squareMode.m_squareMode.selectedIndex = page;
    FakePlaySquareMgr.ins.setTinyMapVis(page === SquareMode.MapShown);
    storage.setItem(SQUARE_MODE_KEY + DC.selfVo.username, String(page));
  }

  /** Slides the controls out or in. The guild world's page stays whatever happens. */
  setSomeUIVisible(hide: boolean, callback?: Callback | null): void {
    const { m_t1: slide } = this.ui;
    this.isSlidOut = hide;
    // Reads isSlidOut, so it must come after the line that sets it.
    this.clearOverBar();
    this.afterSlide.push(callback);
    // Hidden is set before the controls start to leave, Shown only when they are back, so Shown is
    // not announced in the middle of a slide.
    if (hide) this.setState(MainViewState.Hidden);
    const ended = () => {
      // The list is emptied before the first callback runs. One that starts another slide puts its
      // own callback into a fresh list and is not run twice.
      for (const waiting of this.afterSlide.splice(0)) runCallback(waiting);
      // A slide back in may have been overtaken by one going out, and the view may be gone by now;
      // neither may end as Shown.
      if (!this.destroyed && !this.isSlidOut) this.setState(MainViewState.Shown);
    };
    if (hide) slide.play(ended);
    else slide.playReverse(ended);
  }

  /** The choice of the speed is not seen before it opens. */
  setOpenState(id: number, open: boolean): void {
    const button = this.getEntrance(id);
    if (id === FunctionOpenType.MultipleExplore) button.visible = open;
    showGate(button, open);
  }

  playOpenEffect(id: number, callback?: Callback | null): void {
    playOpening(this, id, callback);
  }

  /**
   * Every id but MultipleExplore gives the auto button, also when no id is passed.
   */
  getEntrance(id?: number): GatedButton {
    const { m_btn_auto, m_btn_speed } = this.ui.m_midBtns;
    return id === FunctionOpenType.MultipleExplore ? m_btn_speed : m_btn_auto;
  }

  /**
   * Without a guild the tap leads to the list of guilds. With one, isMiragePreview chooses between
   * the preview and the event itself.
   */
  onDriveCar(): void {
    if (!VQGuildMgr.ins.inGuild) return JumpView.jump(GUILD);
    const { VQGuildMiragePreView, VQGuildMirageView2 } = UINameConst;
    const isPreview = VqGuildActivityManager.ins.isMiragePreview();
    const view: UIInfo = isPreview ? VQGuildMiragePreView : VQGuildMirageView2;
    FGUIManager.ins.createOrOpenPanel2(view);
  }

  onGuildMine(): void {
    if (!VQGuildMgr.ins.inGuild) return JumpView.jump(GUILD);
    JumpView.openFrom(this.ui.m_menuComp.m_content.m_btnMine, UINameConst.VQGuildMineView);
  }

  /** What runs in the guild is shown on its map, once that stands. */
  openGuildActivity(): void {
    // An activity that calls goes before one that merely runs. With neither, the tap does nothing.
    const { ins } = VqGuildActivityManager;
    const data = ins.activities.find(({ calls }) => calls) ?? ins.getRunning();
    if (!data) return;
    const stands = EventName.VQ_SLG_GET_SLG_MAP_OBJ_INIT_SUCCESS;
    // A second tap while the first still waits must not leave two listeners, so the old wait is
    // dropped first. The new one has to be in place before the event below sends the player to the
    // map, as the map may answer at once.
    this.forgetGuildActivity();
    E.ins.on(stands, this, this.onSLGMapObjInitSuccess, [data]);
    E.ins.on(EventName.VQ_GUILD_WORLD_GIVEN_UP, this, this.forgetGuildActivity);
    E.ins.event(EventName.VQ_GO_PLAY_PLAY_GUILD);
  }

  /**
   * Both listeners come and go as a pair. This is called when a new wait begins, when the map
   * stands and when the guild world is given up.
   */
  private forgetGuildActivity(): void {
    E.ins.off(EventName.VQ_SLG_GET_SLG_MAP_OBJ_INIT_SUCCESS, this, this.onSLGMapObjInitSuccess);
    E.ins.off(EventName.VQ_GUILD_WORLD_GIVEN_UP, this, this.forgetGuildActivity);
  }

  onSLGMapObjInitSuccess({ tbl }: VqGuildActivityData): void {
    // Ends the wait first, so that a map set up again later does not open the activity by itself.
    this.forgetGuildActivity();
    const index = VqGuildActivityManager.ins.getIdxByAId(tbl.id);
    const show = () =>
      E.ins.event(EventName.VQ_GUILD_PONT_ACTIVITY_OPEN_OR_CLOSE_VIEW, [true, index]);
    // The controls over the map may come after it.
    if (FGUIManager.ins.getActivePanel(UINameConst.VQGuildWorldView.uiName)) show();
    else E.ins.once(EventName.VQ_GUILD_WORLD_VIEW_OPENED, this, show);
  }

  override onAwake(): void {
    const { ui } = this;
    this.currencyBar = new VQCurrencyBar(ui.m_top);
    this.currencyBar.onAwake();
    this._entranceIcon = new VQMainViewEntranceIcon2(ui);
    this.mainFunction.wrap(ui.m_function);
    this.progressBar = new VQExploreProgressBarView(ui);
    // Lent to the manager for the life of this view; onDestroy takes it back.
    FakeSquarePrivilegeMgr.ins.panel = ui.m_midBtns.m_view_squarePriv;
    ui.m_exploreBar.onEvents();
    ui.m_exploreProgressBar.setClick(() => ui.m_exploreBar.onClickBoss());
    this.tanbao.onClick(this, this.onFightClick);
    this.tanbao.m_c1.onChanged(this, this.onTanbaoC1Change);
    ui.m_midBtns.m_btn_auto.onClick(this, this.onClickAutoBtn);
    ui.m_midBtns.m_btn_boss.onClick(this, () => VQSquareDataMgr.ins.goFightBoss());
    ui.m_midBtns.m_btn_speed.onClick(this, this.onClickSpeedBtn);
    ui.m_btn_squareMode.set({ silent: true }).onClick(this, this.onSquareModeClick);
    ui.m_menuComp.m_content.m_btnMine.onClick(this, this.onGuildMine);
    ui.m_menuComp.m_content.m_btnMirage.onClick(this, this.onDriveCar);
    ui.m_menuComp.m_content.m_btnGuildActivity.onClick(this, this.openGuildActivity);
    ui.m_menuComp.opener = ui.m_btn_menu;
    // Going back to page 0 also reaches clearOverBar, since m_c8 is one of the covers watched
    // below.
    ui.m_menuComp.on(VQMenuComp.CLOSE, this, () => (ui.m_c8.selectedIndex = 0));
    ui.m_c1.onChanged(this, this.checkShow);
    for (const cover of this.covers) cover.onChanged(this, this.clearOverBar);
    VQFlyMgr.inst.setTarget(FlyItemType.Equip, ui.m_midBtns.m_btn_equip_detail);
    for (const id of GATES) VQFunctionOpenMgr.ins.registerFunctionOpenNode(this, id);
  }

  /**
   * Hands out the two refreshes of onExploreDataChanged as separate steps without running them.
   * They need progressBar, so they may be called only after onAwake.
   */
  override stepsAhead(): (() => void)[] {
    return [() => this.progressBar.refreshView(), () => this.ui.m_exploreBar.refresh()];
  }

  override onEnable(): void {
    this.currencyBar.onEnable();
    this._entranceIcon.onEnable();
    this.mainFunction.enable();
    // Done before the currency event is listened to: it sets the base for stamina, so the first
    // event shows only what has really changed and not the whole amount as a gain.
    this.onExploreDataChanged();
    this.setAutoExploreState(VQAutoExploreMgr.ins.isOpen);
    this.ui.m_menuComp.onEnable();
    E.ins
      .on(EventName.CURRENCY_NUM_CHANGED, this, this.refreshBodyPowerEffectByDataChange)
      .on(EventName.VQ_EXPLORE_DATA_CHANGE, this, this.onExploreDataChanged)
      .on(EventName.INIT_SELFSETOVER, this, this.onExploreDataChanged)
      .on(EventName.VQ_MAIN_VIEW_AUTO_EXPLORE_STATE_UPDATE, this, this.setAutoExploreState)
      .on(EventName.VQ_EXPLORELOADING_CLOSE, this, this.refreshSquareMode)
      .on(EventName.VQ_EXPLORE_SQUARE_EVT_DONE, this, this.onExploreDataChanged)
      .on(EventName.VQ_EXPLORE_SQUARE_DATA_GET_SUCCESS, this, this.onSquareRecord)
      .on(EventName.VQ_AUTO_BUTTON_CHANGE, this, this.setAutoExploreState)
      .on(EventName.VQ_EXPLORE_SPEED_CHANGE, this, this.onExploreDataChanged)
      .on(EventName.VQ_EXPLORE_BTN_CHECKED, this, this.paintExploreButton)
      .on(EventName.VQ_EXPLORE_SQUARE_BOSS_APPEAR, this, this.refreshSquareBossAppearState)
      .on(EventName.VQ_MAIN_VIEW_ASKED, this, this.onSceneAsks)
      .on(EventName.UPDATE_BAG, this, this.refreshExploreButton)
      .on(EventName.DECOMPOSE_ITEM, this, this.refreshExploreButton)
      .on(EventName.HIDE_OR_SHOW_MAIN_VIEW, this, this.onHideOrShow)
      .on(EventName.VQ_MAIN_VIEW_C1_STATE_CHANGED, this, this.onStateAsked)
      // What covers the guild's map reaches up to here.
      .on(EventName.VQ_SLG_MODE_CHANGE, this, (mode) => (this.ui.m_top.visible = mode === 0));
    GameSocketManager.ins.on("close", this, () => timer.callLater(this, this.refreshExploreButton));
    // Put off until onEnable has returned, so that the loading view is not opened from the middle
    // of it.
    timer.callLater(this, this.openLoadingView);
    FGUIManager.ins.createOrOpenPanel(UINameConst.VQMainBottomView);
  }

  override doShowAniComplete(): void {
    const entry = single(FirstEntry);
    if (entry.isPast) return;
    // Set before the event goes out, so that a listener which leads back here cannot set it off a
    // second time.
    entry.isPast = true;
    E.ins.event(EventName.VQ_ENTER_MAIN_VIEW_FIRST);
    if (!DataCenter.isFirstIntoSlot) return;
    // The slot comes in with the screen.
    DC.setCustomData(CustomIndexEm.Tessel, CustomKey.lastSlotAniPlayTime, ServerTime.serverTime);
    E.ins.event(EventName.SLOT_UI_PLAY_END);
  }

  override onDisable(): void {
    this.currencyBar.onDisable();
    this.mainFunction.disable();
    this.ui.m_c8.selectedIndex = 0;
  }

  override onDestroy(): void {
    for (const id of GATES) VQFunctionOpenMgr.ins.unRegisterFunctionOpenNode(this, id);
    this.currencyBar.onDestroy();
    this._entranceIcon.onDestroy();
    this.progressBar.onDestroy();
    this.mainFunction._onDestroy();
    FakeSquarePrivilegeMgr.ins.panel = null;
    // No slide will end for them any more, so whoever still waits is answered now. A late end
    // finds the list empty.
    for (const waiting of this.afterSlide.splice(0)) runCallback(waiting);
  }

  /** The world is entered only once the view stands, or it would miss its call to close. */
  private openLoadingView(): void {
    // Runs when the loading view stands and also when it could not be opened, so a failed window
    // does not keep the player out of the world.
    const loadWorld = () =>
      FGUIManager.ins.loadPackage(UINameConst.VQHPMonsterExplore.packageName, enterWorld);
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQExploreLoadingView, {
      destroyOther: false,
      isActiveOpen: false,
      openErrorBack: loadWorld,
      completeCallback: (view) => {
        const { m_dog, m_style } = (view as VQExploreLoadingView).ui;
        m_dog.visible = true;
        m_style.selectedIndex = 2;
        loadWorld();
      },
    });
  }

  /** It may come when the square stands already, and in the background also while another scene does. */
  private onSquareRecord(): void {
    // The data is repainted in any case. The map switch waits for a loaded square; until then the
    // closing of the loading view takes care of it.
    this.onExploreDataChanged();
    if (FakeTricksMgr.ins.checkType(FakeTricksTypeEm.Square) && world().isWorldLoaded)
      this.refreshSquareMode();
  }

  private refreshExploreButton(): void {
    this.paintExploreButton(LevelMgr.getStepPage());
  }

  /** After a tap a hand points at what lifts a limit. */
  private paintExploreButton(page: ExploreBtnPage, fromTap = false): void {
    const { ui } = this;
    const auto = VQAutoExploreMgr.ins;
    // Normal means that neither a limit nor a boss has a say. Only then does the button show the
    // walk, or the resting page when nobody walks; any other page goes in as it is.
    const plainPage = auto.isOpen ? ExploreBtnPage.Auto : auto.restingPage;
    this.tanbao.m_c1.selectedIndex = page === ExploreBtnPage.Normal ? plainPage : page;
    const need = LevelMgr.getStepCost();
    const { m_need } = this.tanbao.m_cost;
    m_need.setVars({ need });
    m_need.visible = need > 0;
    this.showWaitingBoss(page);
    // Plain repaints leave fromTap off, so the hand comes only with a check that a tap has asked
    // for.
    if (fromTap && page === ExploreBtnPage.Tired) showLimitHint(ui, this.wayToStamina);
    if (fromTap && page === ExploreBtnPage.BagFull)
      showLimitHint(ui, ui.m_midBtns.m_btn_equip_detail);
  }

  /** Until a newcomer has the kitchen's own entrance, he gets there by what buys stamina. */
  private get wayToStamina(): UIObject {
    const { m_function, m_top } = this.ui;
    const { m_freePower } = m_function;
    // If the bar has no stamina, the index is -1, no cell is found and the answer falls back to
    // m_freePower.
    const at = this.currencyBar.currencyList.findIndex(([key]) => key === "POWER");
    return m_freePower.isShowing ? m_freePower : (m_top.cells[at]?.m_addBtn ?? m_freePower);
  }

  /** He waits beside the button for as long as that takes steps. */
  private showWaitingBoss(page: ExploreBtnPage): void {
    const { m_btn_boss } = this.ui.m_midBtns;
    const square = VQSquareDataMgr.ins;
    // On these pages the big button already stands for the boss, so the small one beside it would
    // offer him twice. With a respite of 3 the small one reads 等3步, and at 0 it is gone.
    const isInFront = page === ExploreBtnPage.Boss || page === ExploreBtnPage.SquareBoss;
    const isHere = square.isInSquare && !FakeTricksMgr.ins.isElsewhere;
    const stands = isHere && square.checkCanFightBigOrTinyBoss();
    m_btn_boss.visible = stands && !isInFront && square.respite > 0;
    m_btn_boss.m_time.set({ text: `等${square.respite}步`, visible: true });
  }

  private onSceneAsks(wish: MainViewWish): void {
    const { ui } = this;
    // The first three wishes are compared with undefined because 0 and false are wishes too:
    // hasMiniMap set to false turns m_c5 to page 1. The last two act only when true.
    if (wish.aperture !== undefined) ui.m_aperture.setScale(wish.aperture);
    if (wish.findBig !== undefined) this.setFindBigState(wish.findBig);
    if (wish.hasMiniMap !== undefined) {
      ui.m_c5.selectedIndex = wish.hasMiniMap ? 0 : 1;
      this.refreshSquareBossAppearState();
    }
    if (wish.showsBoss) this.progressBar.showBoss();
    if (wish.comesBack) ui.m_ru.play();
  }

  private setState(state: MainViewState): void {
    const { m_c1 } = this.ui;
    if (m_c1.selectedIndex !== MainViewState.GuildWorld) m_c1.selectedIndex = state;
  }

  /**
   * Writes the page without the guard of setState, so this is the way into the guild world's page
   * and out of it. Shown also reaches checkShow through the controller.
   */
  private onStateAsked(state: MainViewState): void {
    this.ui.m_c1.selectedIndex = state;
  }

  /** What lies over the scene, and over the bar's own controls there. */
  private get covers() {
    return [this.ui.m_c8, this.ui.m_midBtns.m_view_squarePriv.m_showNotice];
  }

  /** The bar's controls over the scene make way for these, and go with this view's own. */
  private clearOverBar(): void {
    // The bar is a panel of its own and may not be there yet, hence the check at the end.
    const bar = FGUIManager.ins.getPanel(UINameConst.VQMainBottomView.uiName);
    // A cover lies over the scene when its controller is on any page above 0.
    const isOverScene = this.covers.some((cover) => cover.selectedIndex > 0);
    const isCovered = this.isSlidOut || isOverScene;
    if (isOverScene) {
      // A chapter's title lies over all of this view.
      FGUIManager.ins.closePanel(UINameConst.VQNewChapterView.uiName);
      const { ins: notices } = VQFloatPromptCtrl;
      timer.callLater(notices, notices.makeWay);
    }
    if (bar) bar.ui.m_menu.selectedIndex = Number(isCovered);
  }

  private onHideOrShow(show: boolean): void {
    // The two are equal exactly when something has to move: asked to show while slid out, or to
    // hide while in place. Otherwise the controls are already where they should be, or on their
    // way.
    if (show === this.isSlidOut) this.setSomeUIVisible(!show);
  }

  /** The controller has the last word: whoever puts it on "shown" brings the controls back. */
  private checkShow(): void {
    // This cannot go round in circles: when a slide back in ends with Shown, isSlidOut is already
    // false.
    if (this.isSlidOut && this.ui.m_c1.selectedIndex === MainViewState.Shown)
      this.setSomeUIVisible(false);
  }
}

/** The bottom bar always starts on the exploration's page, also for a player who has the camp site. */
function enterWorld(): void {
  // A player in a team does not enter the normal world. The event is then sent from here, as the
  // loading view would otherwise wait for its call to close.
  const tricks = FakeTricksMgr.ins;
  if (!tricks.isInTeam()) tricks.enterNormal();
  else E.ins.event(EventName.VQ_EXPLORELOADING_CLOSE);
}

/** What he has missed, or a lesson that has come due with the last step, goes before the next, however soon he taps. */
function isHeldUp(): boolean {
  // The lesson's finger may lie on this very button.
  if (VQNoviceGuideData.isTaken) return false;
  if (PopupCtrl.ins.isRecalling) PopupCtrl.ins.tellMissed();
  // This may start a lesson, so isTaken is read once more below, though it was false above.
  VQNoviceGuideData.checkTrigger();
  return VQNoviceGuideData.isTaken || PopupCtrl.ins.isToCome(PopupType.VQDialog);
}

/**
 * Adds the arguments of these events to the types of E; nothing of it exists at run time.
 */
declare module "../../../manager/E" {
  interface Payloads {
    [EventName.VQ_GUILD_PONT_ACTIVITY_OPEN_OR_CLOSE_VIEW]: [opens: boolean, index?: number];
    [EventName.VQ_MAIN_VIEW_C1_STATE_CHANGED]: [state: MainViewState];
    [EventName.VQ_MAIN_VIEW_AUTO_EXPLORE_STATE_UPDATE]: [isOn: boolean];
  }
}
