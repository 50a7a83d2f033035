/** The real client, through the real login, against the local server in memory. */
import { publishSettings } from "../client/cfg/zvCfg";
import { installChannel } from "../client/channels/channel";
import { LoginViewCtrl } from "../client/loginmodule/login/ctrl/LoginViewCtrl";
import { PrivacyProtoCtrl } from "../client/loginmodule/login/ctrl/PrivacyProtoCtrl";
import { Main } from "../client/loginmodule/login/Main";
import { LocalEnum, LocalUtil } from "../client/src/utils/LocalUtil";
import { tapText } from "../engine";
import type { PlayerSetup } from "../client/message/devService";
import { setUpPlayer } from "../server/features/development";
import type { GameServer } from "../server/GameServer";
import type { Player } from "../server/Player";
import type { Settings } from "../server/settings";
import type { Store } from "../server/store/Store";
import { type Bench, freshStart, play, until } from "./bench";

const ACCOUNT = "阿满";

export interface StartOptions extends Omit<PlayerSetup, "account" | "sample"> {
  /** "new" ends on the character creation, the others on the main view. Default: "seasoned". */
  player?: PlayerSetup["sample"];
  /** Changes the server's player, or the server, before the login. */
  prepare?(player: Player, server: GameServer): void;
  settings?: Partial<Settings>;
  /** The world in which he begins. Default: a new one. */
  store?: Store;
}

export interface RunningGame extends Bench {
  /** The server's side of the player. */
  player: Player;
}

/** A fresh start, played until the first view stands. Call it in a test or in `beforeEach`. */
export async function startGame(options: StartOptions = {}): Promise<RunningGame> {
  const { player: sample = "seasoned", prepare, settings, store, ...setup } = options;
  const bench = freshStart(settings, store);
  const player = setUpPlayer(bench.server, { ...setup, account: ACCOUNT, sample });
  prepare?.(player, bench.server);
  await logIn();
  return { ...bench, player };
}

/** From an empty page to the first view; after `reloadPage(server)`, the same account again. */
export async function logIn(): Promise<void> {
  await tapEnter();
  await until(() => !LoginViewCtrl.ins.isShowing);
  // What the managers ask for at the start is answered by then.
  await play();
}

/** Opens the page and taps its way into the game, without waiting for the game. */
export async function tapEnter(): Promise<void> {
  publishSettings();
  installChannel();
  LocalUtil.setAnyLocal(LocalEnum.voLoginDataNew, { userName: ACCOUNT });
  PrivacyProtoCtrl.ins.isAgreed = true;
  void Main.ins.start();
  await until(() => LoginViewCtrl.ins.loginResult);
  tapText("开始探险");
}
