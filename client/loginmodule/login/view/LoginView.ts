import {
  chance,
  releaseOwner,
  resources,
  Skeleton,
  storage,
  timer,
  tweenMs,
  type UILoader,
} from "../../../../engine";
import { whenDrawn } from "../../../../engine/res/pending";
import { zvCfg } from "../../../cfg/zvCfg";
import type { ServerInfo } from "../../../message/loginService";
import { UI_LoginView } from "../../../res/ui/login";
import { LocalEnum, LocalUtil } from "../../../src/utils/LocalUtil";
import { GameSocketManager } from "../../manager/GameSocketManager";
import { LoginConst, LoginStatic } from "../const/LoginConst";
import {
  LoginE,
  OPEN_AGE_NOTICE,
  OPEN_NOTICE,
  PRECINCT_CHOSEN,
  PRIVACY_CHANGED,
} from "../event/LoginE";
import { preloader } from "../SendSvrUtil";
import { loadRows } from "../vo/LoginFiles";
import { LoginLayers } from "./LoginLayers";
import { showServer } from "./serverSigns";

const TIP_MS = 4000; // two lines, read without hurry
const [LOGO_TOP_X, LOGO_TOP_X_BESIDE_AGE] = [10, 197];
const FIGURES_FADE_MS = 400;
const HERO = { url: "dynamic/skin/hero/1/探宝短衫", scale: 1.2 };
const DOG = { url: "dynamic/skin/dog/normal", scale: 1.05 };

interface Tip {
  id: number;
  title: string;
  pic: string;
  desc: string;
}

interface Npc {
  id: number;
  name: string;
  res: string;
  icon: string;
}

/** The title screen: first the way in, then the loading bar. */
export class LoginView {
  static npcsArr: Npc[] = [];

  readonly ui = LoginLayers.ins.screen.addChild(UI_LoginView.create());
  tipsArr: Tip[] = [];
  /** The server that a tap would enter. */
  curPrecinct: ServerInfo | undefined;

  constructor() {
    const { ui } = this;
    ui.btn_age.setClick(() => LoginE.ins.event(OPEN_AGE_NOTICE)).visible = zvCfg.isAgeTip;
    ui.btn_notice.setClick(() => LoginE.ins.event(OPEN_NOTICE));
    ui.txt_version.text = `v${preloader()?.gameversion ?? 0}.${LoginStatic.versionNum}`;
    LoginE.ins.on(PRECINCT_CHOSEN, this, this.setPrecinct);
    LoginE.ins.on(PRIVACY_CHANGED, this, (on: boolean) => (ui.btn_agree.selected = on));
    showServer(ui.btn_server, undefined);
    void this.loadNameJson();
    void this.loadNpcsJson();
  }

  async loadNameJson(): Promise<void> {
    const rows = await loadRows<[number, string, string, string]>(LoginConst.tips);
    this.tipsArr = rows.map(([id, title, pic, desc]) => ({ id, title, pic, desc }));
  }

  async loadNpcsJson(): Promise<void> {
    const rows = await loadRows<[number, string, string, string]>(LoginConst.npcs);
    LoginView.npcsArr = rows.map(([id, name, res, icon]) => ({ id, name, res, icon }));
  }

  /**
   * Proposes the server last entered if the account has a role there, else the newest on which it
   * has one; to an account without roles, the newest that is open. Of two users of one device each
   * has his own last server.
   */
  getLastSvr(userName = ""): void {
    const { charVoDic } = GameSocketManager.roleVo;
    const last =
      LocalUtil.getAnyLocal<number>(LocalEnum.last_serverID, userName) ??
      Number(storage.getItem(LocalEnum.last_serverID));
    const role = (charVoDic[last] ?? Object.values(charVoDic).at(-1))?.[0];
    const { getServerInfo, serverIDMax } = GameSocketManager;
    // The role's server may have left the list.
    this.setPrecinct((role && getServerInfo(role.serverID)) ?? getServerInfo(serverIDMax));
  }

  /** The hero and his dog come when the screen is already usable: their art is no small load. */
  async showFigures(): Promise<void> {
    const { box_figures, box_hero, box_dog } = this.ui;
    for (const [place, { url, scale }] of [
      [box_hero, HERO],
      [box_dog, DOG],
    ] as const) {
      place.addChild(new Skeleton(url)).setScale(scale).play("idle_a", true);
    }
    await whenDrawn();
    tweenMs.to(box_figures, { alpha: 1 }, FIGURES_FADE_MS);
  }

  showBusy(on: boolean): void {
    this.ui.img_enter.title = on ? "连接中……" : "开始探险";
  }

  /** Puts the loading bar and the tips in place of all that leads in. */
  showLoading(): void {
    const { ui } = this;
    const { start_con, img_enter, img_logo, img_logo_top, btn_age, txt_version, box_entrances } =
      ui;
    for (const part of [
      start_con,
      img_enter,
      img_logo,
      img_logo_top,
      btn_age,
      txt_version,
      box_entrances,
    ]) {
      part.visible = false;
    }
    ui.getChild("showtip")!.visible = true;
    this.setTip(true);
  }

  setTip(on: boolean): void {
    this.ui.box_tip.visible = on && this.tipsArr.length > 0;
    this.updateTips();
    if (on) timer.loop(TIP_MS, this, this.updateTips);
    else timer.clear(this, this.updateTips);
  }

  updateTips(): void {
    if (!this.ui.box_tip.visible || this.tipsArr.length === 0) return;
    const { desc, pic } = chance.pick(this.tipsArr);
    this.ui.txt_tip.text = desc;
    this.ui.img_tip.url = `dynamic/icon/taskTypeIcon/${pic}.png`;
  }

  /** For a channel that publishes the game under logos of its own. */
  changeLogo(logourl: string, logourlTop: string): void {
    if (this.ui.isDisposed) return;
    const { img_logo, img_logo_top } = this.ui;
    swap(img_logo, logourl);
    swap(img_logo_top, logourlTop);
    if (logourlTop) img_logo_top.x = zvCfg.isAgeTip ? LOGO_TOP_X_BESIDE_AGE : LOGO_TOP_X;
  }

  dispose(): void {
    releaseOwner(this);
    this.ui.dispose();
  }

  private setPrecinct(server: ServerInfo | undefined): void {
    this.curPrecinct = server;
    GameSocketManager.selectServerID = server?.id ?? 0;
    showServer(this.ui.btn_server, server);
  }
}

function swap(image: UILoader, url: string): void {
  if (image.url === url) return;
  if (image.url) resources.release(image.url);
  image.url = url;
}
