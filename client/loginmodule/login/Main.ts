import { fonts, launch, resources, sound, stage, UIObject } from "../../../engine";
import { zvCfg } from "../../cfg/zvCfg";
import { gameSdk } from "../../channels/gameSdk";
import { Client2GameMsgInit } from "../../message/messageBase";
import { installArt } from "../../src/art";
import { single } from "../../src/single";
import { LocalEnum, LocalUtil } from "../../src/utils/LocalUtil";
import { LoginConst } from "./const/LoginConst";
import { AgeLimitViewCtrl } from "./ctrl/AgeLimitViewCtrl";
import { AgeNoticeViewCtrl } from "./ctrl/AgeNoticeViewCtrl";
import { LoginViewCtrl } from "./ctrl/LoginViewCtrl";
import { NoticeViewCtrl } from "./ctrl/NoticeViewCtrl";
import { PrecinctViewCtrl } from "./ctrl/PrecinctViewCtrl";
import { PrivacyProtoCtrl } from "./ctrl/PrivacyProtoCtrl";
import { GameConfig } from "./GameConfig";
import { LoginFiles } from "./vo/LoginFiles";

const FALLBACK_FONT = "SimHei";
/** Two by three. In a broader window the stage stands in the middle, between bars. */
const WIDEST_STAGE = 1440;
/** No screen has anything to read or tap above this line. */
const FREE_TOP = 72;
const NIGHT = "#081A25";

/** The login script: from the empty stage to the login screen. */
export class Main {
  static get ins(): Main {
    return single(Main);
  }

  /** Completes when the login screen stands and the loading page is gone. */
  async start(): Promise<void> {
    await Promise.all([this.setUpStage(), LoginFiles.ins.load()]);
    this.preHandler();
    await LoginViewCtrl.ins.reveal();
    sound.composeFirst();
    // No record crosses before the game starts, so their catalogue need not hold up the screen. Should
    // it fail to load, the socket manager asks again when the first one comes.
    Client2GameMsgInit.init().catch(() => {});
    if (stage.canvas) void LoginViewCtrl.ins.prefetchGame();
  }

  /** The empty stage, with the game's art and font. */
  async setUpStage(): Promise<void> {
    const { width, height, scaleMode } = GameConfig;
    GameConfig.init();
    installArt();
    await Promise.all([
      launch({
        width,
        height,
        scaleMode,
        maxWidth: WIDEST_STAGE,
        freeTop: FREE_TOP,
        background: NIGHT,
      }),
      this._loadTTF(),
    ]);
    stage.showStats = GameConfig.stat;
  }

  async _loadTTF(): Promise<void> {
    const url = zvCfg.font;
    if (url) await resources.fetch({ url, type: "font" });
    fonts.defaultFont = resources.get<string>(url) ?? FALLBACK_FONT;
  }

  preHandler(): void {
    gameSdk.Ins.init();
    LoginViewCtrl.ins.init();
    PrivacyProtoCtrl.ins.init();
    AgeNoticeViewCtrl.ins.init();
    NoticeViewCtrl.ins.init();
    PrecinctViewCtrl.ins.init();
    AgeLimitViewCtrl.ins.init();
    this.playBgMusic();
  }

  /** By address: the sound table comes only with the game. What was switched off here stays silent. */
  playBgMusic(): void {
    if (!LocalUtil.getAnyLocal(LocalEnum.musicOff)) {
      sound.playMusic(LoginConst.music, { volume: LoginConst.musicVolume });
    }
    UIObject.clickSound ??= () => {
      if (!LocalUtil.getAnyLocal(LocalEnum.soundOff)) sound.playSound(LoginConst.click);
    };
  }
}
