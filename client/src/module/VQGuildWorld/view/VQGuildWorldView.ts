/*
 * Forms the layer of controls over the guild's map and keeps it in step with the managers, which
 * hold the data. `onAwake` wires the buttons once, `onEnable` subscribes to events and starts the
 * timers, and each event redraws the part it concerns; once a second `refreshTime` renews only the
 * clocks. The header depends on whether the player is in his own guild or visits another. Fights
 * take two steps: `refreshTeams` notes those that are going on, and `onArmyChange` shows the
 * result when the army turns home.
 */
import { marked, timer, type UIObject } from "../../../../../engine";
import type { Granted } from "../../../../loginmodule/manager/GameSocketManager";
import { eCmdType } from "../../../../message/commands";
import {
  FakeSLGFixedGridCFGIdEm,
  FakeSLGMsgHandleTypeEm,
  PlayGroupType,
  SoundEnum,
  unionSLGState,
  unionSLGType,
} from "../../../../message/enums";
import { UI_VQGuildWorldView } from "../../../../res/ui/VQGuildWorld";
import { GWFightResultEff } from "../../../../res/ui/VQGuildWorldEff";
import { DataCenter, DC, GSMIns } from "../../../manager/DataCenter";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import {
  enumWindowAniType,
  FGUIManager,
  offer,
  type UIInfo,
  UINameConst,
} from "../../../manager/FGUI";
import { SoundUtils } from "../../../manager/SoundUtils";
import { ViewMusic } from "../../../manager/ViewMusic";
import {
  VQGuildRuinSettingTbl,
  VQGuildWonderBuildTbl,
  VQGuildWonderSettingTbl,
  VQGuildWorldSettingTbl,
} from "../../../tbl";
import { DateUtil } from "../../../utils/DateUitl";
import { ServerTime } from "../../../utils/ServerTime";
import { showLocalPlayer } from "../../../utils/VQViewUtils";
import { MainViewState } from "../../../VQDefines";
import { FakePlaySLGMgr } from "../../fakeWorld/mgr/tricks/FakePlaySLGMgr";
import { FloatEffect } from "../../floatText/FloatEffect";
import { FGUITipsManager } from "../../Tips/FGUITipsManager";
import { VQAutoExploreMgr } from "../../VQAutoExplore/VQAutoExploreMgr";
import { VQFloatPromptCtrl } from "../../VQFloatPromptItem/VQFloatPromptCtrl";
import { VQGuildRuinHuntMgr } from "../../VQGuildRuinHunt/VQGuildRuinHuntMgr";
import { VQGuildMgr } from "../../VQGuild/VQGuildMgr";
import { showLogo } from "../../VQGuild/view/showLogo";
import { GuildGuides } from "../../VQGuildGuide/GuildGuides";
import { VQGuildWonderMgr } from "../../VQGuildWonder/VQGuildWonderMgr";
import { VqMouldGuildMgr } from "../../VQNoviceGuide/VqMouldGuildMgr";
import { VQReddotConst } from "../../VQReddot/VQReddotConst";
import { VQReddotManager } from "../../VQReddot/VQReddotManager";
import { whyNotEnter } from "../mayEnter";
import { SLGArmyMgr } from "../mgr/SLGArmyMgr";
import { SLGEventMgr } from "../mgr/SLGEventMgr";
import { SLGMassMgr } from "../mgr/SLGMassMgr";
import { type Army, type Rally, VQGuildSLGDataMgr } from "../mgr/VQGuildSLGDataMgr";
import { VQGuildMapObjInfo } from "../mgr/VQGuildMapObjInfo";
import { VqGuildActivityManager } from "../mgr/VqGuildActivityManager";
import { CALLED_BY_BELL, targetRow } from "../rules/targets";
import { FakePlaySLGEffType } from "../scene/FakePlaySLGObjMgr";
import { askToRecall } from "./askToRecall";
import "./GWRaderYItem";
import { levelUpMails } from "./levelUpMails";
import { radarWords } from "./radarWords";
import { refreshTimes, showTeamGroup, teamGroups } from "./teamGroups";
import { BarPage } from "../../VQMain/BarPage";

const views = UINameConst;

const RALLY_TIP_MS = 4000;
/** As long as a find takes to appear in the list. */
const APPEARANCE_MS = 300;
/** The notice runs this far in a step. */
const NOTICE = { step: 2, ms: 33, gap: 20 };
const MUSIC = 201;
const CART_SCALE = 0.4;
/** What the entrances leave free for the teams, beside the panel of the cart and without it. */
const TEAMS_HEIGHT = { withCart: 370, alone: 558 };
/**
 * Both are pages of the result badge, and they also choose the sound in `onRemoveFightEff`.
 */
const WON = 0;
const LOST = 4;
const { fighting, gohome } = unionSLGState;

/** What lies over the guild's map: who one is here, what marches, what has been found, and where to go. */
export class VQGuildWorldView extends BarPage<UI_VQGuildWorldView> {
  static override ui = UI_VQGuildWorldView;
  protected override readonly follows = [
    EventName.VQ_SLG_GET_SLGINFO_SUCCESS,
    EventName.VQ_GUILD_INFO_CHANGE,
    EventName.VQ_GUILD_LOGO_REFRESH,
  ];
  /** While it is set, the gifts open on the spoils. */
  static giftGuide = false;

  /**
   * The names of the tips that `changeNormal` closes; a new kind of tip has to be added here to go
   * with them.
   */
  readonly closeUINameList = [
    ...[1, 2, 3, 4, 5, 6].map((n) => `VQGuildWorldTip${n}`),
    ...[1, 2, 3, 4].map((n) => `VQGuildRuinHuntTip${n}`),
  ];
  /** What the radar has found since the view was opened. */
  readonly addGUIDArr: string[] = [];
  dirSp: UIObject | undefined = undefined;

  private _tanTouchable = true;
  /** What the panel of the wonder shows: drawn anew, its hero would begin his walk again. */
  private hangupLook = "";
  /** The own armies that fight, by their targets. */
  private readonly fights = new Set<string>();
  private readonly music = new ViewMusic(this, MUSIC);

  set tanTouchable(touchable: boolean) {
    if (touchable === this._tanTouchable) return;
    this._tanTouchable = touchable;
    // The state is kept even if the view is gone, but its button must not be touched then.
    if (!this.destroyed) this.ui.m_btn_tan.touchable = touchable;
  }

  override onAwake(): void {
    const { ui } = this;
    // Only the access counts here; the value is not used.
    void GuildGuides.ins;
    const buttons: [UIObject, () => void][] = [
      [ui.m_btn_yard, () => open(views.VQGuildMapView)],
      [ui.m_btn_gift, this.onClickGift],
      [ui.m_btn_report, () => open(views.VQGuildWorldInfoView)],
      [ui.m_btn_mass, () => open(views.VQGuildWorldTeamView2)],
      [ui.m_btn_module, this.onOpenModule],
      [ui.m_btn_places, () => open(views.VQGuildWorldModuleView)],
      [ui.m_btn_mirage, this.onDriveCar],
      [ui.m_btn_camp, this.onCamp],
      [ui.m_btn_castle, this.onCastle],
      [
        ui.m_btn_home,
        () => VQGuildSLGDataMgr.ins.changeGuildById(VQGuildSLGDataMgr.ins.getSelfGuildId()),
      ],
      [ui.m_btn_take, () => VQGuildRuinHuntMgr.ins.goToLoot()],
      [ui.m_box_head, this.onLogo],
      [ui.m_hangup, this.onClickHangup],
    ];
    // The methods are passed unbound, so `this` has to go along as their caller.
    for (const [button, run] of buttons) button.onClick(this, run);
    offer(this, ui.m_btn_bell, () => SLGArmyMgr.ins.whyNoCall(CALLED_BY_BELL), this.onBell);
    const { VQGuildGVGView } = views;
    offer(
      this,
      ui.m_btn_gvg,
      () => whyNotEnter(VQGuildGVGView.uiName),
      () => open(VQGuildGVGView),
    );
    const { ins: radar } = SLGEventMgr;
    offer(
      this,
      ui.m_btn_tan,
      () => radar.whyNoSearch(),
      () => radar.sendUnionSLGExplore(),
    );
    const dots = VQReddotManager.ins;
    dots.bindReddot(ui.m_btn_yard.m_red, VQReddotConst.guildYard);
    dots.bindReddot(ui.m_hangup.m_red, VQReddotConst.guildWonderCart);
    dots.bindReddot(ui.m_btn_gift.m_red, VQReddotConst.guildGift);
    dots.bindReddot(ui.m_btn_report.m_red, VQReddotConst.guildFightInfo);
    dots.bindReddot(ui.m_btn_mass.m_red, VQReddotConst.unionActivityAssmbly);
    dots.bindReddot(ui.m_btn_places.m_red, VQReddotConst.guildPlaces);
    dots.bindReddot(ui.m_btn_module.m_red, VQReddotConst.playBtn0);
    dots.bindReddot(ui.m_btn_gvg.m_red, VQReddotConst.guildGVG);
    dots.bindReddot(ui.m_btn_mirage.m_red, VQReddotConst.guildMirageReward1);
    // The map first moves to the find and is then told of a tap on its point, as if the player had
    // tapped there himself.
    ui.m_list_rader.onClickItem(this, ({ evtData }) => {
      if (!evtData) return;
      E.ins.event(EventName.VQ_SLG_SET_MAP_POS_BY_POINT, evtData.point);
      FakePlaySLGMgr.ins.onClickMap(evtData.point);
    });
  }

  override onEnable(): void {
    this.music.start();
    GSMIns.onGranted(eCmdType.unionSLGExplore, this, this.onExplore);
    E.ins
      .on(EventName.VQ_SLG_MASS_CHANGE, this, this.onMassChange)
      .on(EventName.VQ_SLG_ARMY_LINE_STATE_CHANGE, this, this.onArmyChange)
      .on(EventName.VQ_SLG_CAR_CHANGE, this, this.refreshTeams)
      .on(EventName.VQ_SLG_MODE_CHANGE, this, this.onChangeMode)
      // A tip may still tell of the guild that was shown before.
      .on(EventName.VQ_SLG_GET_SLG_MAP_INIT_SUCCESS, this, () => {
        this.changeNormal();
        this.redraw();
      });
    E.ins.on(EventName.VQ_GUILD_WORLD_COUNT_REFRESH, this, this.onOtherChange);
    // Both events only put the drawing off; the list is not rebuilt while they are being handled.
    for (const event of [EventName.VQ_SLG_COUNT_REFRESH, EventName.VQ_SLG_EVT_STATE_CHANGE])
      E.ins.on(event, this, () => timer.callLater(this, this.refreshShowRaderList));
    E.ins.on(EventName.VQ_GUILD_WONDER_HANGUP_INFO_REFRESH, this, this.refreshWonderHangup);
    E.ins.on(EventName.VQ_GUILD_PONT_ACTIVITY_OPEN_OR_CLOSE_VIEW, this, this.showActivities);
    timer.loop(1000, this, this.refreshTime);
    E.ins.event(EventName.VQ_GUILD_WORLD_VIEW_OPENED, this);
    E.ins.event(EventName.VQ_BACKGROUND_AUTO_TB_START);
    VQAutoExploreMgr.ins.setPause(true, this.ui.name); // the exploration goes on in the background
    // By now all listeners are in place, so a change that comes after this drawing is not missed.
    this.redraw();
    this.showNotice();
    // What has led him here opens as the map stands, and is to lie below.
    const cover = FGUIManager.ins.getPanel(views.VQExploreLoadingView.uiName);
    // The greeting needs a running map that no loading view covers. Otherwise it waits for a
    // window to close, and `greetOnceSeen` checks which one it was.
    if (FakePlaySLGMgr.ins.running && !cover) this.greet();
    else E.ins.on(EventName.OPEN_CLOSE_PANEL, this, this.greetOnceSeen);
  }

  override onDisable(): void {
    this.music.stop();
  }

  override onDestroy(): void {
    VQGuildSLGDataMgr.ins.endVisit();
  }

  protected override redraw(): void {
    // This comes first as it settles whose guild the header shows; the other three draw the cart,
    // the teams and the finds.
    this.onOtherChange();
    this.refreshWonderHangup();
    this.refreshTeams();
    this.refreshShowRaderList();
  }

  /** There is no such badge here. */
  refreshSquareBossAppearState(): void {}

  /** Chooses between the own guild and the one that is visited. */
  onOtherChange(): void {
    this.ui.m_c1.selectedIndex = Number(this.isVisiting);
    if (this.isVisiting) this.refreshOtherGuild();
    else this.refreshSelfGuild();
  }

  /** Until the map of a guild that he has just joined is there, he visits nobody. */
  private get isVisiting(): boolean {
    const { ins } = VQGuildSLGDataMgr;
    return ins.curGuildId !== "" && !ins.checkCurGuildIsSelfGuild();
  }

  refreshSelfGuild(): void {
    const guild = VQGuildMgr.ins.selfGuildInfo;
    // On a visit the header belongs to the other guild and must not be overwritten with his own.
    if (!guild || this.isVisiting) return;
    showLogo(this.ui.m_logo, guild.fFlagStr);
    this.ui.m_lab_name.text = guild.fName;
    // The strip holds one line.
    this.ui.m_lab_notice.text = guild.notice.trim().replace(/\s*\n\s*/g, "　");
    // Without words its strip would lie empty on the map; `visible` belongs to the visits.
    this.ui.m_img_notice.alpha = guild.notice ? 1 : 0;
    this.ui.m_lab_level.setVars({ level: guild.fLv });
  }

  refreshOtherGuild(): void {
    const guild = VQGuildMgr.ins.getUnionData(VQGuildSLGDataMgr.ins.curGuildId);
    if (!guild) return;
    const total = VQGuildRuinSettingTbl.getCfg(1)?.loot_number ?? 0;
    showLogo(this.ui.m_logo, guild.fFlagStr);
    this.ui.m_lab_name.text = guild.fName;
    // With a limit of 5 and 2 raids made the button reads 3/5; it does not fall below 0 if the
    // limit is lower than the count.
    const left = Math.max(0, total - VQGuildRuinHuntMgr.ins.yijiLootNum);
    this.ui.m_btn_take.title = `剩余 ${left}/${total}`;
    this.ui.m_lab_count.setVars({ count: VQGuildRuinHuntMgr.ins.ruinsToLoot.length });
  }

  /** One step to the left; what has gone comes in again from the right. */
  refreshNotice(): void {
    const { m_lab_notice: words, m_img_notice: ground } = this.ui;
    // On a strip 400 wide, words 300 wide start at 400 and need 351 steps to pass -300, about 11.6
    // seconds. Then they jump to 420, and the step below makes that 418.
    if (words.x < -words.width) words.x = ground.width + NOTICE.gap;
    words.x -= NOTICE.step;
  }

  changeNormal(): void {
    // Mode 0 brings the controls back; after that the main view is told, and the tips that belong
    // to a covered map are closed.
    this.onChangeMode(0);
    E.ins.event(EventName.VQ_MAIN_VIEW_C1_STATE_CHANGED, MainViewState.GuildWorld);
    if (this.dirSp) this.dirSp.visible = false;
    for (const name of this.closeUINameList) FGUIManager.ins.closePanel(name);
  }

  onClickGift(): void {
    const count = (node: string) => VQReddotManager.ins.getReddotCount(node);
    // The tab with more red dots wins. With 3 for spoils and 1 for souvenirs it is spoils, and
    // with 2 each it is souvenirs, unless `giftGuide` is set.
    const { guildGiftSpoil, guildGiftSouvenir } = VQReddotConst;
    const areSpoils =
      count(guildGiftSpoil) > count(guildGiftSouvenir) || VQGuildWorldView.giftGuide;
    E.ins.event(EventName.VQ_OPEN_OR_CLOSE_GUILD_GIFT_MAIN_VIEW, [true, Number(areSpoils), 0]);
    DataCenter.ShuShuClient("探宝团", "探宝团礼物", "通过探宝团左上角图标进入礼物界面", "");
  }

  /** The newest first. */
  checkGuildLevelUp(): void {
    // While the beginners' guide runs, no window is to come in between.
    if (VqMouldGuildMgr.ins.isGuide) return;
    const [args] = levelUpMails();
    if (args)
      FGUIManager.ins.createOrOpenPanel2(views.VQGuildLvupView, { args, isCloseOther: false });
  }

  // The cart that he pushes to a wonder.

  refreshWonderHangup(): void {
    const { m_hangup: panel } = this.ui;
    const entry = ownHangup();
    panel.visible = entry !== undefined;
    this.ui.m_list_team.set({ maxHeight: entry ? TEAMS_HEIGHT.withCart : TEAMS_HEIGHT.alone });
    // The text stands for all that the figures depend on: type 2 with cart 0 gives "2 0". Without
    // a cart it is empty, so the next cart is drawn even if it equals the last.
    const look = entry ? `${entry.type} ${entry.curCar}` : "";
    const isSame = look === this.hangupLook;
    this.hangupLook = look;
    // If nothing but the time has changed, the figures stay as they are.
    if (!entry || isSame) return this.refreshHangupTime();
    // Types count from 1 and the pages from 0; with carts it is the other way round, hence the + 1
    // below.
    panel.m_c1.selectedIndex = entry.type - 1;
    void VQGuildWonderMgr.ins.createCarSpine(entry.curCar + 1, panel.m_car, CART_SCALE);
    // The hero is loaded in the background and may have been destroyed by the time he arrives.
    void showLocalPlayer(panel.m_hero, CART_SCALE).then(([hero]) => {
      if (hero && !hero.destroyed) hero.play("tuiche_a", true);
    });
    this.refreshHangupTime();
  }

  refreshHangupTime(): void {
    const entry = ownHangup();
    if (!entry) return;
    const { m_progress, m_lab_time } = this.ui.m_hangup;
    const whole = VQGuildWonderSettingTbl.getCfg(1)?.hang_time ?? 0;
    // The time is held between 0 and the whole: with 3600 as the whole, 4000 seconds passed count
    // as 3600, and a start that lies ahead of the server's clock counts as 0.
    const passed = Math.min(whole, Math.max(0, ServerTime.serverTime - entry.startTime));
    m_progress.max = whole;
    m_progress.value = passed;
    m_lab_time.text = DateUtil.getHMS_countdown(passed);
  }

  onClickHangup(): void {
    const entry = ownHangup();
    if (!entry) return FloatEffect.upItems("前往奇观进行建设");
    const row = VQGuildWonderBuildTbl.getAllCfg().find(({ type }) => type === entry.type);
    // Once the time of this type has passed, a tap fetches the reward; before that it opens the
    // details. A type without a row counts as endless and leads to the details too.
    if (ServerTime.serverTime - entry.startTime >= (row?.time ?? Infinity))
      return VQGuildWonderMgr.ins.unionGetHangupReward();
    const showAni = enumWindowAniType.Scale;
    FGUIManager.ins.createOrOpenPanel2(views.VQWonderHangupTipsView, {
      ...{ args: entry.type, showAni, isCloseOther: false },
    });
  }

  // Rallies and armies.

  onMassChange(
    handleType: FakeSLGMsgHandleTypeEm,
    infoData: Rally | undefined,
    isAddMass?: boolean,
  ): void {
    if (handleType === FakeSLGMsgHandleTypeEm.Change && isAddMass && infoData)
      this.onShowMassTip(infoData);
    // The lists are drawn anew for any change, while the tip above is only for a rally that has
    // just been added.
    this.redraw();
  }

  onBackSure(army: Army): void {
    // An army that belongs to a rally goes through the rally's manager, with the player's own
    // name; a single one is called back by its target.
    if (army.massGuid) SLGMassMgr.ins.sendUnionSLGDisMass(army.tagGuid, DC.selfVo.username);
    else SLGArmyMgr.ins.sendUnionSLGDispatchStopRequire(army.tagGuid);
  }

  /** The fight's effect goes, and its end is shown. */
  onRemoveFightEff(
    index: number,
    x: number,
    y: number,
    effIns: UIObject | null,
    isSelf: boolean,
  ): void {
    effIns?.dispose();
    // The effect goes for anybody's fight, but sound and badge are for his own.
    if (!isSelf) return;
    if (index === WON) SoundUtils.ins.playSoundById(SoundEnum.VQ_SLG_BATTLE_WIN);
    if (index === LOST) SoundUtils.ins.playSoundById(SoundEnum.VQ_SLG_BATTLE_LOSE);
    this.onShowFightResultEff(index, x, y);
  }

  /** Over a point of the stage. */
  onShowFightResultEff(index: number, x: number, y: number, seen?: () => void): void {
    const badge = this.ui.m_box_title.addChild(GWFightResultEff.create());
    // The point is given on the stage, while the badge is a child of the title box. It is centred
    // there: 200 wide at x 500, it starts at 400.
    const at = this.ui.m_box_title.globalToLocal(x, y);
    badge.setXY(at.x - badge.width / 2, at.y - badge.height / 2);
    badge.m_c1.selectedIndex = index;
    // The badge removes itself after its animation, and only then is the caller told.
    badge.m_t0.play(() => {
      badge.dispose();
      seen?.();
    });
  }

  /** The camera stays where the player looks. */
  onExplore({
    value1: [, guid],
    value2: [, , , point],
  }: Pick<Granted<eCmdType.unionSLGExplore>, "value1" | "value2">): void {
    const isNew = !this.addGUIDArr.includes(guid);
    // The id is noted before the list is drawn, since the cells read `addGUIDArr` to mark what is
    // new. A find that is reported twice is neither added nor animated again.
    if (isNew) this.addGUIDArr.push(guid);
    this.refreshShowRaderList();
    if (!isNew || !FakePlaySLGMgr.ins.running) return;
    const { EvtAppear } = FakePlaySLGEffType;
    FakePlaySLGMgr.ins.objMgr.createEffByIndex(EvtAppear, point, "VQEffectRadar_glow", "Effect");
    // The map has to hear that the effect is over, whichever way it ends: from the cell's
    // animation, or from the timer if the list has no cell for the find.
    const end = () => VQGuildMapObjInfo.ins.radarEffOver({ index: point });
    const cell = this.ui.m_list_rader.cells.find((one) => one.guid === guid);
    if (cell) cell.playShowAni(0, end);
    else timer.once(APPEARANCE_MS, this, end);
  }

  // Where to go.

  /** Where the guild can go today, from the activity at that place on. */
  showActivities(opens: boolean, args?: number): void {
    const { VQGuildWorldModuleView: view } = views;
    if (opens) FGUIManager.ins.createOrOpenPanel2(view, { args, showAni: enumWindowAniType.Scale });
    else FGUIManager.ins.closePanel(view.uiName);
  }

  onDriveCar(): void {
    if (isBusyInMist()) return;
    const isPreview = VqGuildActivityManager.ins.isMiragePreview();
    open(isPreview ? views.VQGuildMiragePreView : views.VQGuildMirageView2);
  }

  onOpenModule(): void {
    if (isBusyInMist()) return;
    FGUIManager.ins.createOrOpenPanel2(views.VQPlayMainList, {
      ...{ args: [PlayGroupType.Guild], isCloseOther: false, destroyOther: false },
    });
  }

  private greetOnceSeen(opens: boolean, uiName: string): void {
    const isCover = uiName === views.VQExploreLoadingView.uiName;
    // Windows that open, other windows that close and a map that does not run yet are passed over,
    // and the listener stays. It goes only right before the greeting, which is thus given once.
    if (opens || !isCover || !FakePlaySLGMgr.ins.running) return;
    E.ins.off(EventName.OPEN_CLOSE_PANEL, this, this.greetOnceSeen);
    this.greet();
  }

  private greet(): void {
    this.checkGuildLevelUp();
    VQGuildSLGDataMgr.ins.openPreview();
  }

  /** The nearest monster that a bell has called, or a new one. */
  private onBell(): void {
    // If this call succeeds, nothing else is to be done. Otherwise the cost is checked, and the
    // tip opens for the first item of it.
    if (SLGArmyMgr.ins.unionSLGCallDead(CALLED_BY_BELL)) return;
    const { callcost } = VQGuildWorldSettingTbl;
    DC.chkItemCostEnough(callcost);
    // What it takes tells where there is more.
    if (callcost) FGUITipsManager.ins.showVQTips(callcost[0][0]);
  }

  /** Nothing takes a tap while the camera is under way: no longer than it needs. */
  private onCamp(): void {
    const { ins } = FakePlaySLGMgr;
    // The flight gets as many seconds as the distance needs. Without a camp the point is 0.
    ins.goMyCamp(ins.secondsTo(VQGuildSLGDataMgr.ins.selfCampData?.point ?? 0));
  }

  private onCastle(): void {
    const { ins } = FakePlaySLGMgr;
    const castle = VQGuildSLGDataMgr.ins.getFixedResPoint(FakeSLGFixedGridCFGIdEm.Castle);
    ins.goCastle(ins.secondsTo(castle));
  }

  private onLogo(): void {
    const { ins } = VQGuildSLGDataMgr;
    // The logo opens the main window of his own guild, or a preview of the one he visits.
    if (ins.checkCurGuildIsSelfGuild())
      E.ins.event(EventName.VQ_OPEN_OR_CLOSE_GUILD_NEW_MAIN_VIEW, [true]);
    else
      FGUIManager.ins.createOrOpenPanel2(views.VQGuildPreviewView, {
        ...{ args: ins.curGuildId, isCloseOther: false },
      });
  }

  /** Above 0 something covers the map, and its controls would only be in the way. */
  private onChangeMode(mode: number): void {
    // Called by the mode event, and with 0 by `changeNormal`.
    this.ui.m_mode.selectedIndex = mode;
    this.ui.m_controls.visible = mode === 0;
  }

  private refreshTime(): void {
    this.refreshHangupTime();
    const groups = teamGroups();
    // Cells and groups belong together by position. The groups are worked out anew here, so there
    // may be fewer of them than cells; the cells left over are skipped.
    this.ui.m_list_team.cells.forEach((cell, at) => groups[at] && refreshTimes(cell, groups[at]));
    for (const cell of this.ui.m_list_rader.cells) cell.refresh();
    this.ui.m_btn_tan.m_lab_tan.title = radarWords();
  }

  private showNotice(): void {
    const { m_lab_notice, m_img_notice } = this.ui;
    // The words begin just beyond the right edge and run in from there.
    m_lab_notice.x = m_img_notice.width;
    timer.loop(NOTICE.ms, this, this.refreshNotice);
  }

  private onShowMassTip({ tagGuid, massUsername, cfgID, type }: Rally): void {
    // A phone that wakes hears of all rallies since, and most are over.
    if (!VQFloatPromptCtrl.ins.isWatched || GSMIns.isCatchingUp) return;
    const event = VQGuildSLGDataMgr.ins.getUnionSLGEventData(tagGuid);
    const isOwn = massUsername === DC.selfVo.username;
    const captain = VQGuildMgr.ins.getGuildMemberData(massUsername);
    // The rally's target must be known, and so must its captain, unless it is the player himself;
    // otherwise the sentence would lack a name.
    if (!event || (!isOwn && !captain)) return;
    const who = isOwn ? "我" : (captain?.nickname ?? "");
    const { m_btn_mass } = this.ui;
    const target = targetRow({ type, cfgid: cfgID })?.name ?? "";
    const words = marked`${who}向[color=#FF0000]${target}[/color]发起了集结`;
    m_btn_mass.m_desc.text = words;
    m_btn_mass.m_c1.selectedIndex = 1;
    timer.once(RALLY_TIP_MS, this, this.onHideMassTip);
    FloatEffect.upItems(words);
  }

  private onHideMassTip(): void {
    this.ui.m_btn_mass.m_c1.selectedIndex = 0;
  }

  private refreshTeams(): void {
    // Only here are fights noted. By the time an army is on its way home its state no longer tells
    // that it has fought.
    for (const { state, tagGuid } of VQGuildSLGDataMgr.ins.getUnionSLGUserDataList())
      if (state === fighting) this.fights.add(tagGuid);
    this.ui.m_list_team.setData(teamGroups(), (group, cell) =>
      showTeamGroup(group, cell, (army) => askToRecall(army, () => this.onBackSure(army))),
    );
  }

  private refreshShowRaderList(): void {
    // Who calls for help waits there for the others: the player is to find him again, and to tell them.
    const calls = SLGEventMgr.ins.getUnionSLGEventDataListByType2(unionSLGType.xiezhu);
    // Both sources are joined and sorted by `time`, the latest first.
    const finds = [...Object.values(VQGuildSLGDataMgr.ins._radarEventMap), ...calls].sort(
      (a, b) => b.time - a.time,
    );
    this.ui.m_list_rader.setData(finds, (event, cell) => {
      // The id is set before anything else, as `onExplore` looks for the cell by it and
      // `playShowAni` does nothing without it.
      cell.guid = event.guid;
      cell.m_c1.selectedIndex = Number(this.addGUIDArr.includes(event.guid));
      cell.show(event);
    });
    this.refreshTime();
  }

  private onArmyChange(_change: FakeSLGMsgHandleTypeEm, army: Army): void {
    // This comes first and for everybody's army, as it also notes a fight that has just begun.
    this.refreshTeams();
    if (army.username !== DC.selfVo.username) return;
    // `delete` is true only for a fight that was noted, so each result is shown once, and an army
    // that comes home without a fight shows none.
    if (army.state === gohome && this.fights.delete(army.tagGuid)) {
      const { ins } = VQGuildSLGDataMgr;
      const { tagGuid } = army;
      // The target may be among the events or the radar's finds. If it is in neither and the army
      // has not won, someone else has taken it.
      const isThere = ins.getUnionSLGEventData(tagGuid) ?? ins.getUnionSLGRadarData(tagGuid);
      // Somebody else was faster: nothing is won or lost.
      if (!army.isWin && !isThere) return;
      const at = FakePlaySLGMgr.ins.middleOf(army.tagPoint);
      const place = at && FakePlaySLGMgr.ins.stagePosOf(at.x, at.y);
      // Without a place on the stage there is neither badge nor sound. No effect is passed along,
      // so there is none to dispose of.
      if (place) this.onRemoveFightEff(army.isWin ? WON : LOST, ...place, null, true);
    }
  }
}

function open(view: UIInfo): void {
  FGUIManager.ins.createOrOpenPanel2(view, { showAni: enumWindowAniType.Scale });
}

/** Tells the player so: until then he opens neither the mirage nor the other plays. */
function isBusyInMist(): boolean {
  // The check and the message go together, so callers only have to return on true.
  const isBusy = SLGArmyMgr.ins.checkMowuFighting();
  if (isBusy) FloatEffect.upItems("雾里的队伍还没回来");
  return isBusy;
}

/** None while he pushes no cart. */
function ownHangup() {
  const entry = VQGuildWonderMgr.ins.wonderHangupData.find(
    ({ username }) => username === DC.selfVo.username,
  );
  // An entry whose type is 0 counts as no cart, so callers can rely on a type of at least some
  // value.
  return entry?.type ? entry : undefined;
}

/**
 * This adds two events to the payload types in `E`, so that sender and listeners agree on the
 * arguments. It exists for the type checker only.
 */
declare module "../../../manager/E" {
  interface Payloads {
    [EventName.VQ_GUILD_WORLD_VIEW_OPENED]: [view: VQGuildWorldView];
    /** Above 0: something covers the guild map. */
    [EventName.VQ_SLG_MODE_CHANGE]: [mode: number];
  }
}
