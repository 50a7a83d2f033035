import {
  device,
  inputElement,
  MetaManager,
  NodeEvent,
  resources,
  sound,
  stage,
  text,
  TextEvent,
  timer,
  UIObject,
  whenDrawn,
} from "../../engine";
import { breathe, inTurn } from "../../engine/host/turns";
import { gameSdk } from "../channels/gameSdk";
import { LoginErrManager } from "../loginmodule/login/ctrl/LoginErrManager";
import { CustomIndexEm, CustomKey, RoleInfoCtrlType } from "../message/enums";
import { GetSvrTimeGS2C } from "../message/game/GCommonMsg";
import { GuideChgNicknameMSG } from "../message/game/GLoginMsg";
import { prefetchBattleArt, prefetchFirstArt } from "./art";
import { DC, GSMIns } from "./manager/DataCenter";
import { E } from "./manager/E";
import { EventName } from "./manager/EventName";
import { firstSounds } from "./manager/firstSounds";
import { FGUIManager, NextViews, UINameConst } from "./manager/FGUI";
import { hearMissingScript } from "./manager/FGUI/loadFailure";
import type { UIInfo } from "./manager/FGUI/UIInfo";
import { awakenViewAhead, loadView, makeViewAhead, rehearseView } from "./manager/FGUI/viewClasses";
import { ResManager } from "./manager/ResManager";
import { SoundUtils } from "./manager/SoundUtils";
import { prefetchFight } from "./module/combat/fightFlow";
import { FightLine } from "./module/combat/manager/FightLine";
import { paintLastRoomAhead } from "./module/fakeWorld/map/paintAhead";
import { FakeTricksMgr, prefetchGuildMap } from "./module/fakeWorld/mgr/FakeTricksMgr";
import { FakePlayNormalMgr } from "./module/fakeWorld/mgr/tricks/FakePlayNormalMgr";
import { holdPopups } from "./module/popup/besidePopups";
import { VQMainCtrl } from "./module/VQMain/ctrl/VQMainCtrl";
import { Latecomers } from "./Latecomers";
import { NuveInit } from "./NuveInit";
import { nameUnheard } from "./debug/unheard";
import { single } from "./single";
import { daysBetween, SECONDS_PER_HOUR, timeOfDay, wallClock } from "./utils/calendar";
import { DateUtil } from "./utils/DateUitl";
import { markStart } from "./utils/markStart";
import { PlusUtils } from "./utils/PlusUtils";
import { ServerTime } from "./utils/ServerTime";

const MAIN_MUSIC = 201;
const FONT_WARM_UP_MS = 10_000;
/** The main screen shows no creature: their art comes when it has been drawn. */
const FIGURES_DELAY_MS = 3000;
const FIGHT_DELAY_MS = 500;

/** The game, which the login loads and starts. */
export class NuveMain {
  static get ins(): NuveMain {
    return single(NuveMain);
  }

  /** What a player with a character needs first. The first of them is the view that opens. */
  readonly _pkgArr2: readonly UIInfo[] = [
    UINameConst.VQMainView,
    UINameConst.VQMainBottomView,
    UINameConst.VQExploreLoadingView,
  ];

  /** The server's time when the alarm was last set; 0 before the first. */
  private alarmSetAt = 0;
  /** The hour that was rung last, counted from 1970, and a time in the day that was told last. */
  private rungHour = 0;
  private toldDay = 0;
  private hasStarted = false;
  /** The main screen stands, and can open popups without a halt. */
  private hasEntered = false;

  /** Fetches and prepares what `start` will ask for, and starts nothing. */
  async prefetch(): Promise<void> {
    const views = [UINameConst.VQCommon, ...this._pkgArr2].map(
      (uiInfo) => new Promise((done) => loadView(uiInfo, done)),
    );
    const [hasTables] = await Promise.all([NuveInit.loadTables(), ...views]);
    await prefetchFirstArt();
    for (const uiInfo of this._pkgArr2) if (!this.hasStarted) await rehearseView(uiInfo);
    if (stage.canvas && hasTables && !this.hasStarted) paintLastRoomAhead();
  }

  /** Completes when the first view is drawn; until then the login's loading screen covers the stage. */
  async start(): Promise<void> {
    this.hasStarted = true;
    markStart("script");
    await untilLoaded(NuveInit.load);
    markStart("tables");
    this.adjustEngine();
    // Ahead of the managers: by the time that it asks for they judge what they then hear.
    E.ins.on(EventName.INIT_SELFSETOVER, this, this.onInitSelfOver);
    if (import.meta.env.DEV) nameUnheard();
    NuveInit.init();
    Latecomers.ins.keep(GSMIns, E.untyped, FightLine.ins);
    // A popup that opens now would lie under the main screen, and keep all others waiting.
    holdPopups(this, () => !this.hasEntered);
    E.ins.once(EventName.CREATE_PLAYER_SUCCESS, this, this.onPlayerCreated);
    await breathe();
    await new Promise((onGetTime) => {
      // A time that comes ahead of the player's state is not the answer.
      E.ins.once(EventName.INIT_SELFSETOVER, this, () =>
        GSMIns.once(GetSvrTimeGS2C.KEY, this, onGetTime),
      );
      GSMIns.resume();
    });

    markStart("record");
    if (stage.canvas && DC.isCreatedPlayer()) FakePlayNormalMgr.paintFirstRoom();
    this.hourlyAlarm(false);
    E.ins.on(EventName.SERVER_TIME_UPDATE, this, this.catchUpAlarm);
    // All who hear that one come first.
    E.ins.on(EventName.ON_EVERY_DAY, this, () => timer.frameOnce(1, this, this.tellNewDay));
    this.updateHeadUrl();
    this.loadTTF();
    await untilLoaded(() => this.startPreload());
    markStart("packages");
    await breathe();
    NuveInit.initPlayerCtrl();
    Latecomers.ins.isDue = true;
    if (stage.canvas) E.ins.once(EventName.VQ_EXPLORELOADING_CLOSE, this, this.awaitLatecomers);
    else await Latecomers.ins.come();
    if (DC.isCreatedPlayer()) await this.enterGame();
    else {
      await open(UINameConst.VQCreatePlayerView);
      // While he chooses his name.
      void FGUIManager.ins.preload(...this._pkgArr2);
    }
    UIObject.settleAll();
    await whenDrawn();
  }

  /** Also after a reconnection, which so sets the clock anew. */
  onInitSelfOver(): void {
    const soundOff = DC.getCustomData(CustomIndexEm.Tessel, CustomKey.settingSoundIndex);
    const musicOff =
      DC.getCustomData(CustomIndexEm.Tessel, CustomKey.settingMusicIndex) ?? soundOff;
    SoundUtils.ins.isPlaySound = !soundOff;
    SoundUtils.ins.isPlayMusic = !musicOff;
    ServerTime.sendGetTime();
  }

  startPreload(): Promise<boolean> {
    ResManager.loadImages(["dynamic/ui/uibg/blackMask.jpg"]);
    const { VQCommon, VQCreatePlayerView, VQSaveTheSoulView, VQGuideView } = UINameConst;
    return FGUIManager.ins.preload(
      VQCommon,
      ...(DC.isCreatedPlayer() ? this._pkgArr2 : [VQCreatePlayerView, VQSaveTheSoulView]),
      ...(DC.isNovice() ? [VQGuideView] : []),
    );
  }

  /** Rings one second after each full hour of the server's time. */
  hourlyAlarm(isEvt: boolean): void {
    const now = ServerTime.serverTime;
    const { hour, minute, second } = wallClock(now);
    this.alarmSetAt = now;
    this.toldDay ||= now;
    const secondsLeft = SECONDS_PER_HOUR - minute * 60 - second;
    timer.once((secondsLeft + 1) * 1000, this, this.hourlyAlarm, [true]);
    const isRung = hourOf(now) === this.rungHour; // the clock may have been set back since
    if (isEvt || this.rungHour === 0) this.rungHour = hourOf(now);
    if (!isEvt || isRung) return;
    E.ins.event(EventName.HOURLY_TIME_SIGNAL, hour);
    this.tellNewDay();
  }

  /** Once its hour has been rung and its state is there, whichever comes last: listeners ask for more. */
  private tellNewDay(): void {
    const day = Math.min(this.alarmSetAt, DC.dayOfRecord);
    if (daysBetween(this.toldDay, day, timeOfDay(DateUtil.resetHour)) <= 0) return;
    this.toldDay = day;
    E.ins.event(EventName.ENTER_NEW_DAY, wallClock(this.alarmSetAt).hour);
  }

  /** Who has taken the platform's head image gets its changes too. */
  updateHeadUrl(): void {
    const { headUrl: held, headIcon, sex, curChat: chat } = DC.selfVo;
    const headUrl = gameSdk.Ins.sdk?.userHeadUrl;
    if (!held || !headUrl || headUrl === held) return;
    GSMIns.sendServer(
      GuideChgNicknameMSG.with({
        nickname: DC.getNickname(),
        headIcon,
        headUrl,
        sex,
        chat,
      }),
    );
  }

  /** A browser readies a font when it is first drawn: let that be above the screen. */
  loadTTF(): void {
    if (!stage.canvas) return;
    const line = stage.addChild(text("探宝", { font: "SimHei" }).create());
    line.setXY(0, -100);
    timer.once(FONT_WARM_UP_MS, line, line.dispose);
  }

  onFocus(): void {
    console.warn("onFocus", device.clientHeight);
    FGUIManager.focusHeight = device.clientHeight;
  }

  onBlur(): void {
    console.warn("onBlur", device.clientHeight);
    FGUIManager.focusHeight = NaN;
    FGUIManager.initSize();
  }

  onVisible(isVisible: boolean): void {
    if (!isVisible) return;
    GSMIns.hurry();
    timer.once(1, this, this.catchUpAlarm);
    this.askTime();
  }

  /** Not only time may have passed: the device's date may be another. */
  private askTime(): void {
    if (this.alarmSetAt) ServerTime.sendGetTime();
  }

  /** Timers stand still while the device sleeps, and know nothing of a clock that is set anew. */
  private catchUpAlarm(): void {
    if (this.alarmSetAt) this.hourlyAlarm(hourOf(ServerTime.serverTime) > hourOf(this.alarmSetAt));
  }

  private adjustEngine(): void {
    UIObject.clickSound = () => SoundUtils.ins.playClick();
    FGUIManager.initSize();
    stage.ground = () => FGUIManager.ins.darkGround;
    stage.isEventful = () => FGUIManager.isSpecial2();
    stage.on(NodeEvent.VISIBILITY_CHANGE, this, this.onVisible);
    stage.on(NodeEvent.ONLINE, this, () => GSMIns.hurry());
    stage.on(NodeEvent.LEAP, this, this.askTime);
    stage.on(NodeEvent.SCRIPT_MISSING, this, hearMissingScript);
    E.ins.on(EventName.VQ_RECONNECT_SUCCESS, this, () => resources.fetchLost());
    inputElement.on(TextEvent.FOCUS, this, this.onFocus).on(TextEvent.BLUR, this, this.onBlur);
  }

  private async onPlayerCreated(): Promise<void> {
    // The first chapter's title comes with the main screen, when all else is busy.
    void sound.prepare(firstSounds[0]);
    const windows = FGUIManager.ins;
    await untilLoaded(() =>
      windows.awaitLoad(windows.preload(...this._pkgArr2)).catch(() => false),
    );
    await this.enterGame();
    FGUIManager.ins.closePanel(UINameConst.VQCreatePlayerView.uiName);
  }

  /** The loading screen lifts with the first of these frames. */
  private async awaitLatecomers(): Promise<void> {
    await whenDrawn().then(whenDrawn);
    await Latecomers.ins
      .come()
      .catch((failure: unknown) => console.error("still to come:", failure));
    this.hasEntered = true;
    await SoundUtils.ins.prepareFirst();
  }

  private async enterGame(): Promise<void> {
    DC.onCreateJoin(RoleInfoCtrlType.JoinGame);
    // The processor is needed for the main screen, and its room may have a music of its own.
    sound.composeAfter = new Promise<void>((done) =>
      E.ins.once(EventName.VQ_EXPLORELOADING_CLOSE, null, done),
    ).then(whenDrawn);
    SoundUtils.ins.playMusicById(MAIN_MUSIC);
    const openMain = () => VQMainCtrl.ins.opened;
    if (stage.canvas) {
      // In one go, building the screen would stall the loading bar.
      await awakenViewAhead(UINameConst.VQMainView);
      await makeViewAhead(UINameConst.VQMainBottomView);
      await inTurn("first", () => FakeTricksMgr.ins);
      await inTurn("first", openMain);
    } else {
      await openMain();
      this.hasEntered = true;
    }
    markStart("opened");
    timer.once(FIGURES_DELAY_MS, this, this.prefetchFigures);
  }

  /** Then the scripts of the first fight and of the guild's map. What fails here is tried again on entering. */
  private async prefetchFigures(): Promise<void> {
    await whenDrawn(); // a slow phone may still be painting the main screen
    await MetaManager.prepareFigures();
    if (!stage.canvas) return;
    timer.once(FIGHT_DELAY_MS, this, this.prefetchNext);
  }

  private async prefetchNext(): Promise<void> {
    await Promise.allSettled([prefetchBattleArt(), prefetchFight(), prefetchGuildMap()]);
    NextViews.ins.start();
  }
}

const hourOf = (time: number): number => Math.floor(time / SECONDS_PER_HOUR);

function open(view: UIInfo): Promise<unknown> {
  return new Promise((completeCallback, fail) => {
    const openErrorBack = () => fail(new Error(`${view.uiName} did not open`));
    FGUIManager.ins.createOrOpenPanel2(view, { completeCallback, openErrorBack });
  });
}

/** After a failure the player may try again; a script that has failed may need the page anew. */
async function untilLoaded(load: () => Promise<boolean>): Promise<void> {
  while (!(await load())) {
    await new Promise<void>((confirmHandler) => {
      const title = "游戏数据没能加载完，要再试一次吗？\n取消会重新进入游戏";
      LoginErrManager.Ins.showDlg({ title, confirmHandler, cancelHandler: PlusUtils.reload });
    });
  }
}

declare module "./manager/E" {
  interface Payloads {
    [EventName.HOURLY_TIME_SIGNAL]: [hour: number];
    [EventName.ENTER_NEW_DAY]: [hour: number];
  }
}
