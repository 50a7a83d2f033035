/*
 * Drives the login module to a chosen moment and leaves it there. The scenes build on each other's
 * steps: logIn() gets to the title, enter() goes on past the consent, and enterAndWait() stops on
 * the loading screen. Most steps tap a word once it is there, while a few call a controller or
 * send an event directly.
 */
import { findNodes, tapText, UIInput } from "../../engine";
import { LoginViewCtrl } from "../loginmodule/login/ctrl/LoginViewCtrl";
import { LoginE, OPEN_AGE_LIMIT } from "../loginmodule/login/event/LoginE";
import { LoginLayers } from "../loginmodule/login/view/LoginLayers";
import { RegisterView } from "../loginmodule/login/view/RegisterView";
import { GameSocketManager } from "../loginmodule/manager/GameSocketManager";
import { ServerState } from "../message/enums/login";
import { NuveMain } from "../src/NuveMain";
import { onLogin, play, until } from "./scene";

async function tapWhenThere(text: string): Promise<void> {
  await until(text);
  await play(300);
  tapText(text);
}

async function logIn(userName?: string): Promise<void> {
  // The page's own loading layer is a DOM element outside the engine's nodes, so it is looked up
  // in the document.
  await until(() => !document.getElementById("zvgame-loading-page-lay"));
  // The first input found is taken as the account field. It is written to only when a name is
  // given; otherwise its present text is used.
  const [field] = findNodes((node) => node instanceof UIInput) as UIInput[];
  if (userName) field.text = userName;
  await tapWhenThere("登录");
  await until("新服");
}

async function enter(): Promise<void> {
  await tapWhenThere("开始探险");
  await tapWhenThere("同意");
}

/** The game never gets ready, so the loading screen stays. */
async function enterAndWait(): Promise<void> {
  // Replaced before the login, so the promise is already the pending one when the game is started.
  NuveMain.ins.start = () => new Promise(() => {});
  await logIn();
  await enter();
  await until("游戏主文件加载中...");
}

export const loginAccount = onLogin(() =>
  until(() => !document.getElementById("zvgame-loading-page-lay")),
);

export const loginKnownAccounts = onLogin(async () => {
  await until(() => !document.getElementById("zvgame-loading-page-lay"));
  const names = ["游客483920", "阿满", "小妹", "在镇上住了很久的老掌柜和他的狗"];
  // Popups that are already open are closed first, so the new one does not lie on top of them.
  LoginLayers.ins.closePopups();
  new RegisterView(() => {}, names).popup();
});

export const loginTitle = onLogin(() => logIn());

export const loginNotices = onLogin(async () => {
  await logIn();
  await tapWhenThere("公告");
});

export const loginServers = onLogin(async () => {
  await logIn();
  // The state is changed before the server window is opened, so the list is drawn with a full
  // server in it. The list needs at least three entries.
  GameSocketManager.serverList[2].S = ServerState.Full;
  await tapWhenThere("换区");
  await tapWhenThere("老街");
});

export const loginPrivacy = onLogin(async () => {
  await logIn();
  await tapWhenThere("开始探险");
});

export const loginAgeNotice = onLogin(async () => {
  await logIn();
  await tapWhenThere("适龄");
});

// Whether the server sends a minor away depends on the hour.
export const loginAgeLimit = onLogin(async () => {
  await logIn();
  LoginE.ins.event(OPEN_AGE_LIMIT);
});

export const loginRefused = onLogin(async () => {
  await logIn("banned");
  await enter();
  await until("账号已被封停");
});

export const loginMaintenanceEntry = onLogin(async () => {
  await logIn();
  // The handler is called ten times directly, without a tap, and the scene then waits for the
  // console's element in the document.
  for (let taps = 0; taps < 10; taps++) LoginViewCtrl.ins.clickHandler();
  await until(() => document.getElementById("debug-console"));
});

export const loginLoading = onLogin(enterAndWait);

export const loginReconnecting = onLogin(async () => {
  await enterAndWait();
  // The pending promise has to be in place before the socket closes. A relogin that succeeded
  // could take the message away before it is seen.
  GameSocketManager.ins.relogin = () => new Promise(() => {});
  GameSocketManager.ins.sock.close();
  await until("网络断开了，正在重新连接……");
});
