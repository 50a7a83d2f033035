import { manifest, page, releaseOwner, resources, storage, timer } from "../../../../engine";
import type { Versions } from "../../../../engine/res/manifest";
import { whenDrawn } from "../../../../engine/res/pending";
import { LOCAL_CHANNEL, RELOADING_CHANNELS } from "../../../cfg/local";
import { zvCfg } from "../../../cfg/zvCfg";
import { gameSdk } from "../../../channels/gameSdk";
import { loadingPage } from "../../../domres/loadingPage";
import type { PackedManifest } from "../../../domres/preload";
import { RoleInfoCtrlType } from "../../../message/enums/login";
import type { loginG2C } from "../../../message/envelope";
import { LoginError, type LoginResult } from "../../../message/loginService";
import { lazy } from "../../../src/art/lazy";
import { E } from "../../../src/manager/E";
import { single } from "../../../src/single";
import { LocalEnum, LocalUtil } from "../../../src/utils/LocalUtil";
import { markStart } from "../../../src/utils/markStart";
import { PlusUtils } from "../../../src/utils/PlusUtils";
import { SDKUtils } from "../../../src/utils/SDKUtils";
import { ServerClock } from "../../../src/utils/ServerClock";
import { GameSocketManager } from "../../manager/GameSocketManager";
import { connectGame, login, ROLE_LIST_HEAD, roleListOf, timeIn } from "../../manager/login-logic";
import { LoginConst } from "../const/LoginConst";
import {
  CLOSE_ZHUCE,
  CLOSENOTICE,
  LoginE,
  NOTICE_READ,
  OPEN_AGE_LIMIT,
  OPEN_PRECINCT,
} from "../event/LoginE";
import { preloader, SendSvrUtil, withGameVersion } from "../SendSvrUtil";
import { StringCheck } from "../StringCheck";
import { LoginLayers } from "../view/LoginLayers";
import { LoginView } from "../view/LoginView";
import { NoticeView } from "../view/NoticeView";
import { RegisterView } from "../view/RegisterView";
import { LoginFiles } from "../vo/LoginFiles";
import { noticesOf } from "../vo/noticeData";
import { readRoleData } from "../vo/voLoginData";
import { zvgameconfig } from "../zvgameconfig";
import { ConnectionCtrl } from "./ConnectionCtrl";
import { LoginErrManager, MAINTENANCE_TAPS } from "./LoginErrManager";
import { PrivacyProtoCtrl } from "./PrivacyProtoCtrl";

/** After these the page, or the lists that the login has brought, no longer hold. */
const RELOAD_CODES: readonly unknown[] = [
  LoginError.OldVersion,
  LoginError.RegistrationClosed,
  LoginError.ServerFull,
  LoginError.NoSuchServer,
];
const RECHARGE_TAP = 5;
/** The platform's event point for "the game's scripts are being loaded". */
const BUNDLE_PLACEMENT = 90000;

const DEFAULT_TIP = "即将发现新的宝藏...";
const TICK_MS = 20;
const [FIRST_SPEED, LATER_SPEED] = [0.03, 0.01];
const [BAR_FULL, BAR_RESTING] = [0.98, 0.99];

/** A family's phone; more would push the entry off a small screen. */
const MOST_FORMER_USERS = 4;

const formerUsers = () => LocalUtil.getLocalList<string>(LocalEnum.formerUsers) ?? [];

/** A blink of the line passes: a page loaded anew could meet it too, and would have nothing to show. */
const gameScript = lazy(() => import("../../../src/NuveMain"));

/** The way from the login screen into the game: account, server, manifest, the game's scripts. */
export class LoginViewCtrl {
  /** The account has no role yet. */
  static isNewEnter = false;

  static get ins(): LoginViewCtrl {
    return single(LoginViewCtrl);
  }

  /** Reads the game server's role list into the login data. */
  static setNewEnter(role: string): void {
    const list = roleListOf(role);
    if (!list) return;
    const { LoginVo } = zvgameconfig;
    LoginVo.serverTime = timeIn(list);
    ServerClock.ins.estimate(LoginVo.serverTime);
    LoginViewCtrl.isNewEnter = list.length === ROLE_LIST_HEAD;
    LoginVo.roleDatas.splice(0, Infinity, ...list.slice(ROLE_LIST_HEAD).map(readRoleData));
    console.debug("---- 所有的角色信息 ----", LoginVo.roleDatas);
  }

  loginResult: LoginResult | undefined;
  configUrl = withGameVersion(LoginConst.manifest);
  private _view: LoginView | undefined;
  /** The loading texts, the first of which shows, and how far its bar has come. */
  private readonly _tip: string[] = [];
  private _count = 0;
  private _speed = FIRST_SPEED;
  private _countClick = 0;
  /** The hidden taps have enabled recharge. */
  _flg = false;
  private register: RegisterView | undefined;
  private loginFailure: unknown;
  private isBusy = false;
  private pendingLogin: Promise<void> | undefined;

  /** True from the start until the game has taken over. */
  get isShowing(): boolean {
    return this._view !== undefined;
  }

  init(): void {
    const view = (this._view = new LoginView());
    const { ui } = view;
    ui.img_enter.onClick(this, this.onBtnEnter);
    ui.btn_server.onClick(this, this.onBtnServer);
    ui.btn_user.onClick(this, this.onBtnUser);
    ui.txt_version.onClick(this, this.clickHandler);
    ui.btn_agree.onChanged(this, () => (PrivacyProtoCtrl.ins.isAgreed = ui.btn_agree.selected));
    ui.txt_agree.onLink(this, (link) => PrivacyProtoCtrl.ins.read(link));
    LoginE.ins.on(CLOSENOTICE, this, this.onNoticeChg).on(NOTICE_READ, this, this.onNoticeChg);
    ConnectionCtrl.ins.init();
    void this.logInOrAsk();
  }

  /** Takes the loading page away, once there is a whole screen behind it. */
  async reveal(): Promise<void> {
    await whenDrawn();
    this.removeBgDiv();
    void this._view?.showFigures();
  }

  /** Fetches the game while the player reads the screen. What fails is asked for again at his tap. */
  async prefetchGame(): Promise<void> {
    await whenDrawn();
    try {
      const [game] = await Promise.all([
        gameScript(({ NuveMain }) => NuveMain.ins),
        resources.fetch({ url: this.configUrl, type: "json" }),
      ]);
      // He may have tapped meanwhile, and have it already.
      const file = resources.get(this.configUrl);
      resources.release(this.configUrl);
      const hasVersions = () => Object.keys(manifest.versions).length > 0;
      // The tables' address carries their version.
      if (file && !hasVersions()) this.setManifest(file);
      if (hasVersions() && this.isShowing) await game.prefetch();
    } catch (error) {
      console.warn("预加载失败:", error);
    }
  }

  removeBgDiv(): void {
    if (!zvCfg.isqgame) loadingPage.remove();
  }

  /** The local channel's account; any other channel's SDK knows its own. */
  getUserName(): string {
    return LocalUtil.getAnyLocal<{ userName?: string }>(LocalEnum.voLoginDataNew)?.userName ?? "";
  }

  /** Whoever comes while a login is under way waits for that one: its ticket would be worth no more. */
  login(): Promise<void> {
    return (this.pendingLogin ??= this.fetchTicket().finally(
      () => (this.pendingLogin = undefined),
    ));
  }

  private async fetchTicket(): Promise<void> {
    try {
      const result = await login(zvCfg.IP_Login_Url, this.getUserName());
      await LoginFiles.ins.load();
      this.loginResult = result;
      this.initLoginView(result);
    } catch (error) {
      this.loginFailure = error;
      console.warn("登录失败:", error);
    }
  }

  /** The account entry has stored the name. */
  onWebSocket_ZhuCe(_userName?: string, _password?: string): void {
    E.ins.event(CLOSE_ZHUCE);
    void this.login();
  }

  /** With a result, fills the login screen; without, clears it of its pop-ups. */
  initLoginView(result?: LoginResult): void {
    if (!result) return LoginLayers.ins.closePopups();
    const { clientStr, isnewcomer } = result;
    Object.assign(zvgameconfig.LoginVo, { clientStr, isnewcomer });
    // A login that is made up for keeps the server that the player has seen or chosen.
    if (!this._view?.curPrecinct) this._view?.getLastSvr(this.getUserName());
  }

  /** Enters the server that the screen shows, or goes on with a reply that is already there. */
  async connectGame(msg?: loginG2C): Promise<void> {
    try {
      this.onGameLogin(msg ?? (await this.enterServer()));
    } catch (error) {
      console.warn("进入游戏失败:", error);
      // A ticket that the server no longer takes: the next tap fetches a new one.
      if (error === LoginError.Expired || error === LoginError.Elsewhere)
        this.loginResult = undefined;
      if (error === LoginError.AgeLimit) LoginE.ins.event(OPEN_AGE_LIMIT);
      else tellError(error);
    }
  }

  onGameLogin(msg: loginG2C): void {
    const id = GameSocketManager.selectServerID;
    storage.setItem(LocalEnum.last_serverID, `${id}`);
    LocalUtil.setAnyLocal(LocalEnum.last_serverID, id, this.getUserName());
    const zoneName = LoginFiles.ins.serverName(id);
    SDKUtils.reportRole({ dataType: RoleInfoCtrlType.selectServer, zoneId: id, zoneName });
    LoginViewCtrl.setNewEnter(msg.role);
    this.continueLoadRes();
  }

  continueLoadRes(): void {
    this.startLoadRes("配置文件加载中...");
    this.initLoginView();
    this._view?.showLoading();
    resources.load({ url: this.configUrl, type: "json" }, (ok) => {
      if (ok) this.resVersioncompleteHandler();
      else LoginErrManager.Ins.showAndReload(LoginError.Network);
    });
  }

  resVersioncompleteHandler(): void {
    const file = resources.get(this.configUrl);
    resources.release(this.configUrl);
    this.setManifest(file);
    void this.beginGame();
  }

  /** Loads and starts the game, and makes way when its first view stands. */
  async beginGame(): Promise<void> {
    if (zvgameconfig.LoginVo.isnewcomer) SendSvrUtil.channelData("resVersioncompleteHandler");
    gameSdk.Ins.sdk?.dataPlacement?.(BUNDLE_PLACEMENT);
    this.startLoadRes("游戏主文件加载中...");
    try {
      await this.loadJS();
      this.close();
    } catch (error) {
      console.error("游戏启动失败:", error);
      LoginErrManager.Ins.showAndReload("游戏没能加载完，请重新进入");
    }
  }

  /** Queues a text for the loading bar. The game's start-up may add its own. */
  startLoadRes(text: string): void {
    if (!this._view) return;
    this._tip.push(text);
    timer.loop(TICK_MS, this, this.loading);
  }

  /** Each text fills the bar once; after the last, the default text fills it again and again. */
  loading(): void {
    if (!this._view) return;
    if (this._count >= BAR_FULL) {
      if (this._tip.length === 0) {
        this._count = BAR_RESTING;
        return;
      }
      this._tip.shift();
      if (this._tip.length === 0) this._tip.push(DEFAULT_TIP);
      this._count = 0;
      this._speed = LATER_SPEED;
    }
    this._count += this._speed;
    this._view.ui.box_loading.show(this._count, this._tip[0] ?? DEFAULT_TIP);
  }

  onBtnChangeUser(): void {
    if (zvCfg.channelType === LOCAL_CHANNEL) {
      this.keepUserName();
      storage.setItem(LocalEnum.voLoginDataNew, "");
    }
    gameSdk.Ins.sdk?.logout("");
    if (RELOADING_CHANNELS.includes(zvCfg.channelType)) PlusUtils.reload();
  }

  /** The hidden gesture, on the version line. */
  clickHandler(): void {
    if (++this._countClick === RECHARGE_TAP) {
      this._flg = true;
      zvCfg.disenabledRecharge = false;
    }
    if (this._countClick < MAINTENANCE_TAPS || zvCfg.isqgame) return;
    LoginErrManager.Ins.offerMaintenanceEntry();
    void page.loadScript(LoginConst.debugConsole).then(() => {
      const DebugConsole = page.getGlobal<new () => unknown>("DebugConsole");
      return DebugConsole && new DebugConsole();
    });
  }

  onNoticeChg(): void {
    if (!this._view) return;
    this._view.ui.img_notice_red.visible = NoticeView.data.some(({ group }) =>
      noticesOf(group).some((notice) => notice.red),
    );
  }

  private async logInOrAsk(): Promise<boolean> {
    if (zvCfg.channelType !== LOCAL_CHANNEL || this.getUserName() !== "") {
      await this.login();
      return true;
    }
    this.register ??= new RegisterView((userName) => {
      LocalUtil.setAnyLocal(LocalEnum.voLoginDataNew, { userName });
      this.onWebSocket_ZhuCe(userName);
    }, formerUsers());
    this.register.popup();
    return false;
  }

  /** He finds it again in the account entry. One that has no role is worth nothing to him. */
  private keepUserName(): void {
    const userName = this.getUserName();
    if (!userName || this.loginResult?.isnewcomer) return;
    const names = [userName, ...formerUsers().filter((name) => name !== userName)];
    LocalUtil.setAnyLocal(LocalEnum.formerUsers, names.slice(0, MOST_FORMER_USERS));
  }

  private onBtnEnter(): void {
    PrivacyProtoCtrl.ins.whenAgreed(() => void this.whenLoggedIn(() => this.connectGame()));
  }

  private onBtnServer(): void {
    void this.whenLoggedIn(() => LoginE.ins.event(OPEN_PRECINCT));
  }

  private onBtnUser(): void {
    const name = this.getUserName();
    LoginErrManager.Ins.showDlg({
      title: `${name ? `当前账号：${name}\n` : ""}要换一个账号吗？`,
      confirmHandler: () => this.onBtnChangeUser(),
    });
  }

  /** A tap that needs the account makes up for a login that has failed. One tap at a time. */
  private async whenLoggedIn(goOn: () => unknown): Promise<void> {
    if (this.isBusy) return;
    this.setBusy(true);
    try {
      if (!this.loginResult && !(await this.logInOrAsk())) return;
      if (this.loginResult) await goOn();
      else tellError(this.loginFailure);
    } finally {
      this.setBusy(false);
    }
  }

  private setBusy(on: boolean): void {
    this.isBusy = on;
    this._view?.showBusy(on);
  }

  private enterServer(): Promise<loginG2C> {
    if (!this.loginResult) throw LoginError.Expired;
    return connectGame(this.loginResult, (error) => (ConnectionCtrl.ins.reason = error));
  }

  private setManifest(file: unknown): void {
    if (this.configUrl.includes(".json")) manifest.set(file as Versions);
    else manifest.set(preloader()?.parseManifest(file as PackedManifest) ?? {});
  }

  private async loadJS(): Promise<void> {
    markStart("admitted");
    await gameScript(({ NuveMain }) => NuveMain.ins.start());
  }

  private close(): void {
    releaseOwner(this);
    LoginE.ins.offAll();
    this._view?.dispose();
    this._view = undefined;
    LoginLayers.ins.screen.dispose();
  }
}

function tellError(error: unknown): void {
  if (RELOAD_CODES.includes(error)) LoginErrManager.Ins.showAndReload(error);
  else LoginErrManager.Ins.showDlg({ title: StringCheck.getErrTxt(error) });
}
