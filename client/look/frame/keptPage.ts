/** The page on which one scene follows the other. Scripts, tables and textures stay; all else goes. */
import { http, resetCore, resetHost, resources, SilentOutput, sound } from "../../../engine";
import { inTurn } from "../../../engine/host/turns";
import { whenDrawn } from "../../../engine/res/pending";
import { clearStage } from "../../../engine/ui/clearStage";
import { publishSettings, zvCfg } from "../../cfg/zvCfg";
import { installChannel } from "../../channels/channel";
import { gameSdk } from "../../channels/gameSdk";
import { ConnectionCtrl } from "../../loginmodule/login/ctrl/ConnectionCtrl";
import { LoginViewCtrl } from "../../loginmodule/login/ctrl/LoginViewCtrl";
import { Main } from "../../loginmodule/login/Main";
import { LoginLayers } from "../../loginmodule/login/view/LoginLayers";
import { LoginFiles } from "../../loginmodule/login/vo/LoginFiles";
import { GameSocketManager } from "../../loginmodule/manager/GameSocketManager";
import type { PlayerSetup } from "../../message/devService";
import { moveServerClock } from "../../src/debug/serverClock";
import { Latecomers } from "../../src/Latecomers";
import { SPARE_TEXTURE_BYTES } from "../../src/module/fakeWorld/mgr/VQClearUnuseTexture";
import { NuveInit } from "../../src/NuveInit";
import { forgetSingletons } from "../../src/single";
import { LocalEnum, LocalUtil } from "../../src/utils/LocalUtil";
import { overlookHolders } from "./checkPictures";
import { holdTime, releaseTime, until } from "./time";

export interface GameOptions extends Omit<PlayerSetup, "account" | "sample"> {
  /** "new" stands on the character creation, the others on the main view. Default: "seasoned". */
  player?: PlayerSetup["sample"];
  /**
   * From the present time in seconds: a later one at which he is made, and logs in. Days pass quickly
   * while nobody plays. To the very minute a scene goes on by `moveServerClock`: a login takes its time.
   */
  loginAt?: (now: number) => number;
}

let account = "";

/**
 * The game stands still from now on, and asks its server for nothing more. What still waits for a
 * picture or a turn goes on here: in the next game it would open its window there.
 */
export async function leaveGame(): Promise<void> {
  holdTime();
  GameSocketManager.ins.close();
  GameSocketManager.ins.sock.abandon();
  await whenDrawn();
  await inTurn("last", () => {});
}

/** A new device with an empty stage. */
export async function emptyPage(): Promise<void> {
  await leaveGame();
  clearStage();
  resetCore();
  forgetSingletons();
  resetHost();
  // Else every game on the page would leave its music playing.
  sound.output = new SilentOutput();
  overlookHolders();
  localStorage.clear();
  zvCfg.debugLayer = undefined;
  publishSettings();
  installChannel();
  await Main.ins.setUpStage();
  releaseTime();
}

/** Logs in as a player of the scene's own, without the login's screen, until the first view stands. */
export async function enterGame({ loginAt, ...options }: GameOptions): Promise<void> {
  if (loginAt) await waitFor(loginAt);
  // Scenes run side by side against one server.
  account = `look${Math.random().toString(36).slice(2, 10)}`;
  const [serverId] = await Promise.all([
    changePlayer({ player: "seasoned", ...options }),
    LoginFiles.ins.load(),
  ]);
  LocalUtil.setAnyLocal(LocalEnum.voLoginDataNew, { userName: account });
  gameSdk.Ins.init();
  ConnectionCtrl.ins.init();
  // It would take a server that is merely busy for a dead one.
  GameSocketManager.ins["heartbeat"].start = () => {};
  const { screen } = LoginLayers.ins;
  await LoginViewCtrl.ins.login();
  GameSocketManager.selectServerID = serverId;
  await LoginViewCtrl.ins.connectGame();
  await until(() => screen.destroyed);
  await Latecomers.ins.come();
  resources.trimTextures(SPARE_TEXTURE_BYTES);
}

async function waitFor(time: (now: number) => number): Promise<void> {
  await NuveInit.loadTables();
  const now = Math.floor(Date.now() / 1000);
  const seconds = Math.floor(time(now)) - now;
  if (seconds > 0) await moveServerClock(seconds);
}

/** Changes the scene's player on the server; the running game hears of it at once. Gives his server. */
export async function changePlayer({ player: sample, ...setup }: GameOptions): Promise<number> {
  const reply = await http.post("/api/dev/player", JSON.stringify({ ...setup, sample, account }));
  if (!reply.ok) throw new Error(`the player was not set up: ${reply.text}`);
  return (JSON.parse(reply.text) as { serverId: number }).serverId;
}
