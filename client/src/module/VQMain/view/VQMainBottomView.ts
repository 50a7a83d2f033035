import {
  type Callback,
  callGuarded,
  clock,
  itemURL,
  runCallback,
  timer,
  type UI,
  type UIObject,
} from "../../../../../engine";
import { ExploreType, FunctionOpenType, MainBottomBtnEm } from "../../../../message/enums";
import type { ReddotBadge } from "../../../../res/ui/VQCommon";
import { type HintBubble, UI_VQMainBottomView } from "../../../../res/ui/VQMain";
import { game } from "../../../game";
import { DC } from "../../../manager/DataCenter";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { enumWindowAniType, FGUIManager, NextViews, UINameConst } from "../../../manager/FGUI";
import type { UIInfo } from "../../../manager/FGUI/UIInfo";
import { SoundUtils } from "../../../manager/SoundUtils";
import { VQBoomHintTbl } from "../../../tbl";
import { ServerTime } from "../../../utils/ServerTime";
import { MainViewState } from "../../../VQDefines";
import { VQServerCombatMgr } from "../../combat/server-combat";
import { FakeTricksTypeEm, type MainViewWish } from "../../fakeWorld/FakeWorldDefines";
import { FakeTricksMgr } from "../../fakeWorld/mgr/FakeTricksMgr";
import { FakeWorldMgr } from "../../fakeWorld/mgr/FakeWorldMgr";
import { VQSquareDataMgr } from "../../fakeWorld/mgr/VQSquareDataMgr";
import { JumpView } from "../../jump/JumpView";
import { openPassingEvent, passingEvents } from "../../VQBigWorld/passingEvents";
import {
  GREEN_MARKER,
  TowerState,
  VQExploreSideYTMgr,
} from "../../VQExploreSideTower/VQExploreSideYTMgr";
import { FlyItemType, VQFlyMgr } from "../../VQFly/VQFlyMgr";
import { VQFunctionOpenMgr } from "../../VQFunctionOpen/VQFunctionOpenMgr";
import { membersWindows } from "../../VQGuild/view/closeWithoutGuild";
import { VQGuildMgr } from "../../VQGuild/VQGuildMgr";
import { VQGuildSLGDataMgr } from "../../VQGuildWorld/mgr/VQGuildSLGDataMgr";
import { LevelMgr } from "../../VQLevel/LevelMgr";
import { VQReddotConst } from "../../VQReddot/VQReddotConst";
import { VQReddotManager } from "../../VQReddot/VQReddotManager";
import { BGFightList } from "./BGFightList";
import { ChatLineHandler } from "./ChatLineHandler";
import { type GatedButton, playOpening, showGate } from "./gates";

const { None, TanBao, Campsite, Guild, Play } = MainBottomBtnEm;

const DEBOUNCE_MS = 100;
const MOST_HINTS = 4;
/** The camp's bubble and the hints follow counts and times, and no event tells of all of them. */
const REFRESH_MS = 1000;
/** The page of `m_c1` in a boss chapter. */
const BOSS_LAYOUT = 4;
/** The pets' row of `VQGamePanel`. Their tab opens a window, and is no page. */
const PETS = 1215;
/** By `VQBoomHint.type`; a merchant has a picture of his own. */
const HINT_PICTURES: Record<number, string | undefined> = { 1: "equip", 3: "boss" };
const MERCHANT_HINT = 2;

interface PageConfig {
  id: MainBottomBtnEm;
  btn: GatedButton;
  /** A tap on it counts as one on the tab. */
  qipao?: UIObject;
  funcOpenType?: FunctionOpenType;
  redDotType?: string;
  redNode?: ReddotBadge;
  /** Opened with the page, and closed when it is left. */
  panelInfo?: UIInfo;
}

/** Switches between the exploration, the camp site, the guild's world and the list of play modes. */
export class VQMainBottomView extends BGFightList {
  static override ui = UI_VQMainBottomView;

  readonly _btnConfigs = new Map<MainBottomBtnEm, PageConfig>();
  _selectFuncEm = None;
  /** The world behind the pages. */
  _mainState: MainViewState.Shown | MainViewState.GuildWorld = MainViewState.Shown;
  /** The guild's world is shown, or on its way. */
  isShowSlg = false;
  lastTime = -Infinity;
  chatLineHandler: ChatLineHandler | undefined = undefined;

  /** Whether the scene leaves the bar there. */
  private isWanted = true;
  /** The page that the next accepted change goes to. */
  private wanted = None;
  /** The changes that features have asked for, in their order. */
  private readonly requests: { page: MainBottomBtnEm; done?: Callback | null }[] = [];
  private shownHints: readonly { guid: string; cfgId: number }[] = [];

  getSelectIdx(): MainBottomBtnEm {
    return this._selectFuncEm;
  }

  /** Without a page too: a play's screen that lay over the scene has left him there. */
  private get isExploring(): boolean {
    return this._selectFuncEm === TanBao || this._selectFuncEm === None;
  }

  private get isOverScene(): boolean {
    const page = this.ui.m_selectFunction.selectedIndex;
    return page === Campsite || page === Play;
  }

  bindBottomFuncAndRed(): void {
    for (const config of this._btnConfigs.values()) {
      const { id, btn, qipao, funcOpenType, panelInfo } = config;
      if (panelInfo) NextViews.ins.addEntrance(btn, () => panelInfo);
      for (const target of [btn, qipao]) {
        target?.onClick(this, this.onClickBtns, [id]);
        target?.onClick(this, this.onClickBtnsTouch, [id]);
      }
      if (funcOpenType) VQFunctionOpenMgr.ins.registerFunctionOpenNode(this, funcOpenType);
      else showGate(btn, true);
    }
  }

  unbindBottomFuncAndRed(): void {
    for (const { btn, qipao, funcOpenType } of this._btnConfigs.values()) {
      for (const target of [btn, qipao]) target?.offAllCaller(this);
      if (funcOpenType) VQFunctionOpenMgr.ins.unRegisterFunctionOpenNode(this, funcOpenType);
    }
  }

  setOpenState(id: number, open: boolean): void {
    const button = this.getEntrance(id);
    if (button) showGate(button, open);
    for (const { funcOpenType, redDotType, redNode } of this._btnConfigs.values()) {
      // Behind a lock nothing can be done about a dot.
      if (open && funcOpenType === id && redDotType && redNode)
        VQReddotManager.ins.bindReddot(redNode, redDotType);
    }
    this.updateMainStateOnce();
  }

  playOpenEffect(id: number, callback?: Callback | null): void {
    playOpening(this, id, callback);
  }

  getEntrance(id: number): GatedButton | undefined {
    if (id === FunctionOpenType.Pet) return this.ui.m_petBtn;
    return [...this._btnConfigs.values()].find(({ funcOpenType }) => funcOpenType === id)?.btn;
  }

  onClickBtns(page: MainBottomBtnEm): void {
    if (page === this._selectFuncEm || !this.mayEnter(page)) return;
    this.wanted = page;
    if (this.onChange()) FGUIManager.ins.leaveLoading();
  }

  /** The menu does not stay open over another page. */
  onClickBtnsTouch(): void {
    const main = FGUIManager.ins.getPanel(UINameConst.VQMainView.uiName);
    if (main) main.ui.m_c8.selectedIndex = 0;
  }

  /** Goes to the page that was last asked for; false when that is refused, or comes too soon. */
  onChange(): boolean {
    const { now } = clock;
    if (this.isGuildWorldLoading()) {
      console.log("正在进入SLG,等待加载资源呢 别慌退出去");
      this.lastTime = now;
      return false;
    }
    if (Math.abs(now - this.lastTime) < DEBOUNCE_MS) return false;
    const world = FakeWorldMgr.ins;
    const wasPaused = world.isPaused;
    world.pause();
    this.lastTime = now;
    this.onChangeScene();
    // The exploration goes on behind the other pages; only the guild's world takes its scene.
    if (!this.leaveGuildMap() && !wasPaused && !this.isGuildWorldLoading()) world.resume();
    return true;
  }

  onSelectFunctionChange(): void {
    this.refreshYTVis();
    const page = this.ui.m_selectFunction.selectedIndex;
    for (const { id, btn } of this._btnConfigs.values()) btn.selected = id === (page || TanBao);
    timer.frameLoop(1, this, this.refreshWorld);
    this.refreshWorld();
    this.ui.m_bgFightList.visible = !this.isOverScene;
    this.refreshMassBtn();
    this.showBar(this.isWanted);
    this.refreshBackBtn();
    this.refreshBossPop();
    E.ins.event(EventName.VQ_MAIN_BOTTOM_SELECT_FUNCTION_STATE_CHANGED, [page]);
  }

  /**
   * The scene goes once the page that covers it is seen: the main screen would stand in the dark. It also
   * stands before it without a page.
   */
  private refreshWorld(): void {
    const view = FGUIManager.ins.getActivePanel(this.pageView()?.uiName ?? "");
    if (this.isOverScene && (view?.winShell?.isVeiled ?? true)) return;
    timer.clear(this, this.refreshWorld);
    FakeWorldMgr.ins.world.show(!this.isOverScene);
  }

  closeOldPanel(config?: PageConfig): void {
    if (!config) return;
    timer.clear(this, this.closeOldPanel);
    if (config.panelInfo) close(config.panelInfo);
    if (config.id === Guild) this.onCloseGuildView();
    else if (config.id === Campsite) this.onCloseCampsite();
    else if (config.id === Play) close(UINameConst.VQPlayMainList);
  }

  /** His guild's world, or the guilds that he could join. Who has just joined goes on from the list. */
  openGuildPage(): void {
    const isOnList = this._selectFuncEm === Guild && !this.isShowSlg;
    if (!isOnList || !VQGuildMgr.ins.inGuild) {
      if (!JumpView.mayLeave() || !JumpView.mayEnterScene() || !this.mayEnter(Guild)) return;
      JumpView.clearTheView();
      close(UINameConst.VQGuildMapView);
    }
    if (isOnList) this.onOpenGuildView();
    else this.onPageAsked(Guild);
  }

  onOpenGuildView(): void {
    if (!VQGuildMgr.ins.inGuild) return this.openPageView(UINameConst.VQGuildListView);
    this._mainState = MainViewState.GuildWorld;
    this.wanted = Guild;
    this.onChange();
  }

  onCloseGuildView(): void {
    E.ins.off(EventName.OPEN_CLOSE_PANEL, this, this.onCloseUICB);
    if (!VQGuildMgr.ins.inGuild) return close(UINameConst.VQGuildListView);
    this.closeSLG();
    VQServerCombatMgr.ins.checkSkipMainBossBattle();
    close(UINameConst.VQGuildMapView, UINameConst.VQGuildWorldView, UINameConst.MemberNameListView);
    this._mainState = MainViewState.Shown;
    this.updateMainState();
  }

  closeSLG(): void {
    if (this._selectFuncEm === Guild) {
      this._mainState = MainViewState.Shown;
      this.updateMainState();
    }
    this.isShowSlg = false;
    timer.clear(this, this.closeSLG);
    close(UINameConst.VQGuildWorldView);
  }

  onQuitGuild(userName: string): void {
    if (userName !== DC.selfVo.username) return;
    this.closeSLG();
    close(...membersWindows());
    this.refreshMassBtn();
    if (this._selectFuncEm === Guild) this.onPageAsked(TanBao);
    this.refreshGuildQipao();
  }

  /** While a march of the guild gathers. The other pages have things of their own there. */
  refreshMassBtn(): void {
    const gathers = Object.keys(VQGuildSLGDataMgr.ins.slgMassInfoMap ?? {}).length > 0;
    this.ui.m_btn_mass.visible = VQGuildMgr.ins.inGuild && gathers && this.isExploring;
  }

  refreshGuildQipao(): void {
    // The lock stays until the opening has been shown.
    const { m_guildBtn } = this.ui;
    m_guildBtn.m_ctr_qipao.selectedIndex = Number(!m_guildBtn.grayed && !VQGuildMgr.ins.inGuild);
  }

  /** Selects the guild's page, and founds a guild as soon as the list stands. */
  createGuild(): void {
    const { uiName } = UINameConst.VQGuildListView;
    this.onPageAsked(Guild, () => {
      E.ins.on(EventName.OPEN_CLOSE_PANEL, this, this.onCloseUICB);
      if (FGUIManager.ins.getActivePanel(uiName)) this.onCloseUICB(true, uiName);
    });
  }

  onCloseUICB(isOpen: boolean, uiName: string): void {
    if (!isOpen || uiName !== UINameConst.VQGuildListView.uiName) return;
    E.ins.off(EventName.OPEN_CLOSE_PANEL, this, this.onCloseUICB);
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQCreateGuildView, {
      showAni: enumWindowAniType.Scale,
    });
  }

  /** Puts the main screen and the bar into the layout of the world that is behind them. */
  updateMainState(): void {
    const main = FGUIManager.ins.getPanel(UINameConst.VQMainView.uiName);
    if (main) main.ui.m_c1.selectedIndex = this._mainState;
    this.ui.m_c1.selectedIndex = this._mainState;
    this.updateMainStateOnce();
  }

  updateMainStateOnce(): void {
    this.refreshBackBtn();
    this.updateCampsiteTime();
    this.refreshBossPop();
    this.refreshFastBoomBubble();
    this.refreshYTVis();
    this.refreshMassBtn();
    this.refreshGuildQipao();
  }

  refreshBackBtn(): void {
    const back = this.ui.m_btnBack;
    back.visible = back.internalVisible && isCampsiteOpen();
    const inBossChapter = this.ui.m_c1.selectedIndex === BOSS_LAYOUT;
    back.m_way.selectedIndex = Number(inBossChapter && this.isExploring);
    back.m_list_bubble.visible = this.isExploring;
  }

  updateCampsiteTime(): void {
    const { hangUpSecret, hangUpBun } = VQReddotConst;
    const dots = VQReddotManager.ins;
    const calls = dots.getReddotCount(hangUpSecret) + dots.getReddotCount(hangUpBun) > 0;
    this.ui.m_box_campsite.m_ctr_qipao.selectedIndex = Number(calls && isCampsiteOpen());
  }

  refreshBossPop(): void {
    const square = VQSquareDataMgr.ins;
    const waits = square.checkCanFightChapterBoss() || square.getCanFightBoss() !== undefined;
    this.ui.m_worldBtn.m_c2.selectedIndex = Number(waits && !this.isExploring);
  }

  /** The hints that end first, the very first of them last. */
  refreshFastBoomBubble(): void {
    const hints = DC.selfVo.z7z8Data.boomData.hintArr
      .sort((a, b) => a.eT - b.eT)
      .filter(({ eT }) => eT > ServerTime.serverTime);
    this.shownHints = hints.slice(0, MOST_HINTS).reverse();
    this.ui.m_btnBack.m_list_bubble.setData(this.shownHints);
  }

  bubbleRender(index: number, cell: UI<typeof HintBubble>): void {
    const { guid, cfgId } = this.shownHints[index];
    const row = VQBoomHintTbl.getCfg(cfgId);
    const picture = row?.type === MERCHANT_HINT ? row.npc_pic : HINT_PICTURES[row?.type ?? 0];
    cell.m_icon.url = picture ? itemURL("VQMain", picture) : "";
    cell.setClick(() => {
      const event = passingEvents().find((one) => one.guid === guid);
      if (event) openPassingEvent(event);
    });
  }

  /** The short way to the side towers, over the scene while one of them runs. */
  refreshYTVis(): void {
    const { m_btn_yt } = this.ui;
    const isInYard = FGUIManager.ins.getActivePanel(UINameConst.VQGuildMapView.uiName);
    const lands = this.isExploring && !isInYard ? runningTowers() : [];
    m_btn_yt.visible = lands.length > 0;
    m_btn_yt.m_red.visible = lands.some(owesReward);
  }

  override onAwake(): void {
    this.ui.m_btn_yt.onClick(this, () => {
      const lands = runningTowers();
      const canClimb = (land: number) => VQExploreSideYTMgr.checkLandRed(land)[0];
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQExploreSideYTView, {
        args: lands.find(owesReward) ?? lands.find(canClimb) ?? lands.at(0),
      });
    });
    this.ui.m_btn_mass.onClick(this, this.openGuildPage);
    const { ui } = this;
    const { m_btn: campTab, m_qipao: qipao } = ui.m_box_campsite;
    const red = VQReddotConst;
    ui.m_btnBack.m_list_bubble.itemRenderer = (index, cell) => this.bubbleRender(index, cell);
    const configs: PageConfig[] = [
      { id: TanBao, btn: ui.m_worldBtn },
      {
        id: Campsite,
        btn: campTab,
        qipao,
        funcOpenType: FunctionOpenType.Campsite,
        redDotType: red.campsite,
        redNode: campTab.m_red,
        panelInfo: UINameConst.VQMainCampsiteView,
      },
      {
        id: Guild,
        btn: ui.m_guildBtn,
        funcOpenType: FunctionOpenType.Guild,
        redDotType: red.guildCamp,
        redNode: ui.m_guildBtn.m_red,
      },
      {
        id: Play,
        btn: ui.m_playBtn,
        funcOpenType: FunctionOpenType.Arena,
        redDotType: red.play,
        redNode: ui.m_playBtn.m_red,
        panelInfo: UINameConst.VQPlayMain,
      },
    ];
    for (const config of configs) this._btnConfigs.set(config.id, config);
    this.bindBottomFuncAndRed();

    ui.m_petBtn.onClick(this, () => JumpView.jump(PETS));
    NextViews.ins.addEntrance(ui.m_petBtn, () => JumpView.viewOf(PETS));
    const { VQGuildWorldView, VQGuildListView } = UINameConst;
    const guildPage = () => (VQGuildMgr.ins.inGuild ? VQGuildWorldView : VQGuildListView);
    NextViews.ins.addEntrance(ui.m_guildBtn, guildPage);
    VQFunctionOpenMgr.ins.registerFunctionOpenNode(this, FunctionOpenType.Pet);
    VQReddotManager.ins.bindReddot(ui.m_petBtn.m_red, red.pet);
    ui.m_btnBack.m_btnBack.onClick(this, this.onClickBtns, [Campsite]);
    VQReddotManager.ins.bindReddot(ui.m_btnBack.m_red_back, red.campsite);
    ui.m_selectFunction.onChanged(this, this.onSelectFunctionChange);
    ui.m_c1.onChanged(this, this.refreshBackBtn);
    this.chatLineHandler = new ChatLineHandler(ui.m_chatLine);
    this.initBGFights();
    VQFlyMgr.inst.setTarget(FlyItemType.Pet, ui.m_petBtn);
    // The bag lies at the camp site.
    VQFlyMgr.inst.setTarget(FlyItemType.Item, campTab);
  }

  override onEnable(): void {
    E.ins
      .on(EventName.VQ_CHANGE_MAIN_VIEW_INDEX, this, this.onPageAsked)
      .on(EventName.VQ_CHANGE_BOTTOM_VIEW, this, this.onPageAsked)
      .on(EventName.VQ_QUIT_GUILD, this, this.onQuitGuild)
      .on(EventName.VQ_GO_PLAY_PLAY_GUILD, this, this.openGuildPage)
      .on(EventName.VQ_EXPLORE_SIDE_TOWN_DATA_CHANGED, this, this.refreshYTVis)
      .on(EventName.OPEN_CLOSE_PANEL, this, this.onPanelClosed)
      .on(EventName.VQ_EXPLORE_DATA_CHANGE, this, this.refreshLayout)
      .on(EventName.HIDE_OR_SHOW_MAIN_VIEW, this, this.showBar)
      .on(EventName.VQ_MAIN_VIEW_ASKED, this, this.onSceneAsks);
    timer.loop(REFRESH_MS, this, this.updateMainStateOnce);
    this.refreshLayout();
    if (this._selectFuncEm === None) this.goTo(TanBao);
    this.refreshYTVis();
  }

  override onDisable(): void {
    this.requests.length = 0;
  }

  override onDestroy(): void {
    this.unbindBottomFuncAndRed();
    VQFunctionOpenMgr.ins.unRegisterFunctionOpenNode(this, FunctionOpenType.Pet);
    this.chatLineHandler?.onDestroy();
    console.log("VQMainBottomView is destroyed");
  }

  /** The tower's button and the mini map never show together. */
  private onSceneAsks({ hasBottomBar, hasMiniMap }: MainViewWish): void {
    if (hasBottomBar !== undefined) this.showBar(hasBottomBar);
    if (hasMiniMap !== undefined) this.updateMainStateOnce();
  }

  /** On a page that hides the scene he needs the bar, whatever goes on there. */
  private showBar(isWanted: boolean): void {
    this.isWanted = isWanted;
    this.ui.visible = isWanted || this.isOverScene;
  }

  private refreshLayout(): void {
    const inBossChapter = LevelMgr.getCurExploreType() === ExploreType.boss;
    this.ui.m_c1.selectedIndex = inBossChapter ? BOSS_LAYOUT : this._mainState;
    this.updateMainStateOnce();
  }

  private mayEnter(page: MainBottomBtnEm): boolean {
    return VQFunctionOpenMgr.ins.isOpen(this._btnConfigs.get(page)?.funcOpenType ?? 0, true);
  }

  private isGuildWorldLoading(): boolean {
    const isOpening = FGUIManager.ins.isUIOpening(UINameConst.VQGuildWorldView.uiName);
    return this.isShowSlg && (isOpening || !game.FakePlaySLGMgr?.ins.running);
  }

  /**
   * Nobody taps again for a feature: its request waits out the debounce, and the guild's world
   * that is on its way, instead of being lost.
   */
  private onPageAsked(page: MainBottomBtnEm, done?: Callback | null): void {
    if (this.requests.push({ page, done }) === 1) this.serveRequests();
  }

  private serveRequests(): void {
    while (this.requests.length > 0) {
      const [{ page, done }] = this.requests;
      let isThere = page === this._selectFuncEm;
      if (!isThere && this.mayEnter(page)) {
        this.wanted = page;
        isThere = !this.isGuildWorldLoading() && this.onChange();
        if (!isThere) return timer.once(DEBOUNCE_MS, this, this.serveRequests);
      }
      this.requests.shift();
      if (isThere) callGuarded("page request", runCallback, null, [done]);
    }
  }

  private goTo(page: MainBottomBtnEm): void {
    this.wanted = page;
    this.onChangeScene();
    this.leaveGuildMap();
  }

  /** Back to the chapter, if the guild's map is still the scene of another page. */
  private leaveGuildMap(): boolean {
    const isOver =
      this._selectFuncEm !== Guild && FakeTricksMgr.ins.checkType(FakeTricksTypeEm.GuildTinyWorld);
    if (isOver) FakeTricksMgr.ins.enterNormal();
    return isOver;
  }

  private onChangeScene(): void {
    const page = this.wanted;
    if (page !== this._selectFuncEm) {
      this.closeOldPanel(this._btnConfigs.get(this._selectFuncEm));
      this._selectFuncEm = page;
      this.ui.m_selectFunction.selectedIndex = page;
      const view = this._btnConfigs.get(page)?.panelInfo;
      if (view) this.openPageView(view);
      else if (page === Guild) this.onOpenGuildView();
      // Meanwhile the chapter may have changed.
      if (this.isExploring) SoundUtils.ins.recoverChapterMusic();
    }
    if (this._mainState !== MainViewState.GuildWorld || this.isShowSlg) return;
    this.isShowSlg = true;
    this.updateMainState();
    FakeWorldMgr.ins.world.show(true);
    this.openPageView(UINameConst.VQGuildWorldView);
    FakeTricksMgr.ins.enterGuildTinyWorld();
  }

  private onCloseCampsite(): void {
    close(UINameConst.VQMainCampsiteView);
  }

  private openPageView(view: UIInfo): void {
    FGUIManager.ins.createOrOpenPanel2(view, {
      showAni: enumWindowAniType.None,
      openErrorBack: () => this.onPanelClosed(false, view.uiName),
    });
  }

  private pageView(): UIInfo | undefined {
    if (this._selectFuncEm !== Guild) return this._btnConfigs.get(this._selectFuncEm)?.panelInfo;
    return this.isShowSlg ? UINameConst.VQGuildWorldView : UINameConst.VQGuildListView;
  }

  private onPanelClosed(isOpen: boolean, uiName: string): void {
    if (isOpen || this.destroyed || uiName !== this.pageView()?.uiName) return;
    timer.callLater(this, this.leaveEmptyPage);
  }

  /** A page whose view has gone, or never came, would show nothing. */
  private leaveEmptyPage(): void {
    const view = this.pageView()?.uiName;
    const windows = FGUIManager.ins;
    if (view && !windows.getActivePanel(view) && !windows.isUIOpening(view)) this.goTo(TanBao);
  }
}

function isCampsiteOpen(): boolean {
  return VQFunctionOpenMgr.ins.isOpen(FunctionOpenType.Campsite, false);
}

function close(...views: UIInfo[]): void {
  for (const { uiName } of views) FGUIManager.ins.closePanel(uiName);
}

declare module "../../../manager/E" {
  interface Payloads {
    [EventName.VQ_MAIN_BOTTOM_SELECT_FUNCTION_STATE_CHANGED]: [page: MainBottomBtnEm];
    [EventName.VQ_CHANGE_MAIN_VIEW_INDEX]: [page: MainBottomBtnEm, done?: Callback | null];
    [EventName.VQ_CHANGE_BOTTOM_VIEW]: [page: MainBottomBtnEm, done?: Callback | null];
    [EventName.HIDE_OR_SHOW_MAIN_VIEW]: [shows: boolean];
  }
}

function runningTowers(): number[] {
  return VQExploreSideYTMgr.getHaveYTLands().filter(
    (land) => VQExploreSideYTMgr.getLandTowerState(land) === TowerState.Running,
  );
}

function owesReward(land: number): boolean {
  const [isDue, kind] = VQExploreSideYTMgr.checkLandRed(land);
  return isDue && kind !== GREEN_MARKER;
}
