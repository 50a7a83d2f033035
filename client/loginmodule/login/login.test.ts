/*
 * Plays the login by taps and screen texts against a bench that supplies the server, network,
 * clock and storage. A test first prepares the device and the server, then `openPage` starts the
 * page and waits for the title screen, and `press` and `enter` act as the player. What the device
 * remembers has to be stored before `openPage`. `reloadPage(server)` begins a new page on the same
 * server, so that roles and stored values can be checked across visits. Results are read from the
 * screen, from the server's players and from the requests that the page has made.
 */
import { beforeEach, expect, onTestFinished, test, vi } from "vitest";
import {
  canTap,
  clock,
  DisplayNode,
  findNodes,
  http,
  manifest,
  page,
  sound,
  stage,
  storage,
  tap,
  tapText,
  textsOnScreen,
  timer,
  type UIButton,
  type UIInput,
  type UIList,
  UIText,
} from "../../../engine";
import type { GameServer } from "../../../server/GameServer";
import type { Settings } from "../../../server/settings";
import { freshStart, play, reloadPage, until } from "../../../testing/bench";
import { publishSettings, zvCfg } from "../../cfg/zvCfg";
import { installChannel } from "../../channels/channel";
import { zvgamepreloadjdk } from "../../domres/preload";
import { E } from "../../src/manager/E";
import { EventName } from "../../src/manager/EventName";
import { SoundUtils } from "../../src/manager/SoundUtils";
import { LocalEnum, LocalUtil } from "../../src/utils/LocalUtil";
import { GameSocketManager } from "../manager/GameSocketManager";
import { LoginErrManager } from "./ctrl/LoginErrManager";
import { LoginViewCtrl } from "./ctrl/LoginViewCtrl";
import { CLOSENOTICE, LoginE } from "./event/LoginE";
import { Main } from "./Main";
import { LoginLayers } from "./view/LoginLayers";
import { LoginView } from "./view/LoginView";
import { NoticeView } from "./view/NoticeView";
import { zvgameconfig } from "./zvgameconfig";

/** The game behind the login is only its start, which a test may hold up or fail. */
const game = vi.hoisted(() => ({ start: async () => {} }));
// The mock hands out the `game` object itself, so a test that replaces `game.start` changes what
// the login will call. `vi.mock` is hoisted above the imports, hence `vi.hoisted` for the object.
vi.mock("../../src/NuveMain", () => ({ NuveMain: { ins: game } }));

const RECONNECTING = "网络断开了，正在重新连接……";

beforeEach(() => {
  // A test may have left a start that never resolves.
  game.start = async () => {};
  // `error` is not among the muted levels, so real failures still print.
  for (const level of ["log", "debug", "warn"] as const) {
    vi.spyOn(console, level).mockImplementation(() => {});
  }
});

async function openPage(settings: Partial<typeof zvCfg> = {}): Promise<void> {
  publishSettings();
  // The key is cleared before the test's own settings go on top, so one is present only where a
  // test passes it.
  Object.assign(zvCfg, { maintenanceKey: undefined }, settings);
  installChannel();
  // Not awaited: the title screen's button is the sign that the page is ready.
  void Main.ins.start();
  await until("开始探险");
  await play(300);
}

/** A device on which `userName` has been before. */
function knownDevice(userName = "阿满", settings?: Partial<Settings>) {
  const bench = freshStart(settings);
  LocalUtil.setAnyLocal(LocalEnum.voLoginDataNew, { userName });
  // Counts as agreed only while it equals `AGREEMENTS_EDITION`; otherwise the agreement tip would
  // hold up `enter`.
  LocalUtil.setAnyLocal(LocalEnum.privacy, 1);
  return bench;
}

/**
 * Taps the texts in order, with 300 ms after each, so that a text may belong to a screen that the
 * tap before it has opened.
 */
async function press(...texts: (string | RegExp)[]): Promise<void> {
  for (const text of texts) {
    tapText(text);
    await play(300);
  }
}

async function enter(): Promise<void> {
  tapText("开始探险");
  await until(() => !LoginViewCtrl.ins.isShowing);
}

const named = (name: string) => findNodes((node) => node.name === name);
const reloads = () => page.requests.filter((request) => request === "reload").length;
/**
 * A role without a connection is left out, so an empty list means that nobody is in, not that
 * nobody has a role.
 */
const online = ({ players }: GameServer) =>
  players.filter(({ connection }) => connection).map((p) => `${p.account}@${p.serverId}`);

test("a new player gets in with three taps, and comes back with one", async () => {
  const { server } = freshStart();
  await openPage();
  const [field] = named("input") as UIInput[];
  // A name with a space in it is refused: the login button is still there after the tap.
  field.text = "a b";
  await press("登录");
  expect(textsOnScreen()).toContain("登录");
  field.text = "阿满";
  await press("登录", "开始探险");
  // A tap beside the agreement's buttons must not count as consent; nobody is online until 同意 is
  // pressed.
  stage.input.tap(5, 5);
  expect(online(server)).toEqual([]);
  await press("同意");
  await until(() => !LoginViewCtrl.ins.isShowing);

  expect(online(server)).toEqual(["阿满@4"]);
  expect(LoginViewCtrl.isNewEnter).toBe(true);
  expect(manifest.has("dynamic/spine-metas.json")).toBe(true);
  expect(storage.getItem(LocalEnum.voLoginDataNew)).toBe('{"userName":"阿满"}');
  expect(textsOnScreen()).toEqual([]);

  reloadPage(server);
  await openPage();
  await enter();
  expect(LoginViewCtrl.isNewEnter).toBe(false);
  // The role that was created on the first visit comes back with the login, under the id that the
  // server gave it.
  expect(zvgameconfig.LoginVo.roleDatas).toMatchObject([{ svrId: 4, ID: server.players[0].id }]);
});

// Without roles the stored 3 does not count, and the highest open server, 12, is offered. With
// roles on 3 and 11 a stored 3 stands, while a stored 5, where there is no role, gives way to 11.
test.each([
  { roles: [], stored: "3", shown: "竹溪12服" }, // 13 is under maintenance, 14 has no address
  { roles: [3, 11], stored: "3", shown: "竹溪3服" },
  { roles: [3, 11], stored: "5", shown: "竹溪11服" },
])("roles on $roles, last on $stored: $shown is offered", async ({ roles, stored, shown }) => {
  const open = Array.from({ length: 12 }, () => "open" as const);
  const { server } = knownDevice("阿满", { realms: [...open, "maintenance", "unopened"] });
  // Called for its effect: it gives 阿满 a role on that server.
  for (const id of roles) server.playerOf("阿满", id);
  storage.setItem(LocalEnum.last_serverID, stored);
  await openPage();
  expect(textsOnScreen()).toContain(shown);
});

test("of two who share a phone each is offered the server that he has last entered himself", async () => {
  const { server } = knownDevice();
  for (const [userName, id] of [
    ["阿满", 3],
    ["阿满", 4],
    ["小妹", 4],
  ] as const)
    server.playerOf(userName, id);
  // One value for the whole phone cannot serve both. 阿满 has roles on 3 and 4, so after 小妹 has
  // entered 4 a shared memory would offer him 4 as well; he must still get 3.
  storage.setItem(LocalEnum.last_serverID, "3");
  for (const [userName, shown] of [
    ["阿满", 3],
    ["小妹", 4],
    ["阿满", 3],
  ] as const) {
    LocalUtil.setAnyLocal(LocalEnum.voLoginDataNew, { userName });
    reloadPage(server);
    await openPage();
    expect(textsOnScreen()).toContain(`竹溪${shown}服`);
    // Entering is what renews the memory of the last server, so each round has to go all the way
    // in.
    await enter();
  }
});

test("a full server is offered only to those who have a role there; it is signed, and frees again", async () => {
  const { server } = knownDevice("阿满", { mostOnline: 1 });
  server.playerOf("小妹", 4);
  const crowd = server.playerOf("老周", 4);
  const seen = async (userName: string) => {
    LocalUtil.setAnyLocal(LocalEnum.voLoginDataNew, { userName });
    reloadPage(server);
    await openPage();
    // Read before the list opens, because the list shows further names that begin with 竹溪.
    const offered = textsOnScreen().filter((text) => text.startsWith("竹溪"));
    await press("换区");
    return [...offered, textsOnScreen().includes("已满")];
  };
  // An empty object is enough to make him count as online, and with `mostOnline` at 1 he alone
  // fills server 4.
  crowd.connection = {} as typeof crowd.connection;
  // The two calls run one after the other, as each is awaited inside the array. 阿满 has no role on
  // 4, so he is offered 3 and sees the full sign; 小妹 has one, so she keeps 4 and sees no sign.
  expect([await seen("阿满"), await seen("小妹")]).toEqual([
    ["竹溪3服", true],
    ["竹溪4服", false],
  ]);
  crowd.connection = undefined;
  expect(await seen("阿满")).toEqual(["竹溪4服", false]);
});

test("the server choice begins with the player's roles, and the chosen server is entered once", async () => {
  const { server } = knownDevice();
  const created = { create_time: 1, nickname: "小 鱼", shipGrade: 7 };
  Object.assign(server.playerOf("阿满", 3).data, created);
  server.playerOf("阿满", 1); // left at the character creation
  await openPage();
  await press("换区");
  // The space in the nickname is shown as a no-break space. The role without a nickname gets a
  // placeholder and level 1.
  expect(textsOnScreen()).toEqual(expect.arrayContaining(["小\u00a0鱼 · 7级", "还没起名 · 1级"]));
  await press("老街", "竹溪2服");
  const logins = vi.spyOn(server, "admit");
  tapText("开始探险");
  // The first tap has changed the button's text; this second one lands while the login is under
  // way and must not start another.
  tapText("连接中……");
  await until(() => !LoginViewCtrl.ins.isShowing);
  expect([online(server), logins.mock.calls.length]).toEqual([["阿满@2"], 1]);
});

// The columns are the account, the server's settings, the message, the button that dismisses it,
// and how many page reloads follow. `banned`, `unverified` and `minor` are account names that the
// bench server treats specially.
test.each<[string, Partial<Settings>, string, string, number]>([
  ["banned", {}, "账号已被封停", "确定", 0],
  ["unverified", {}, "请先在平台完成实名认证", "确定", 0],
  ["minor", {}, "防沉迷提示", "知道了", 0],
  ["阿满", { realms: ["maintenance"] }, "服务器维护中", "确定", 0],
  ["阿满", { realms: ["unopened"] }, "找不到这个服务器，请重新进入", "取消", 1],
  ["阿满", { registrationOpen: false }, "角色注册已关闭", "确定", 1],
  ["阿满", { mostOnline: 0 }, "服务器在线人数已达到上限，创角失败", "取消", 1],
])("%s with %o is told: %s", async (userName, settings, told, button, reloaded) => {
  const { server } = knownDevice(userName, settings);
  await openPage();
  await press("开始探险");
  expect(textsOnScreen()).toContain(told);
  await press(button);
  expect([online(server), reloads()]).toEqual([[], reloaded]);
  // After a refusal the enter button has to be usable again, or the player would be stuck on the
  // title screen.
  expect(canTap(named("img_enter")[0])).toBe(true);
});

test("whoever reads that his version is too old gets the new one by the button below", async () => {
  knownDevice();
  const { transport } = http;
  // Only the version in the request's body is altered, from 1 to 0; everything else goes through
  // the bench's own transport. Requests without a body pass as they are.
  http.transport = ({ body, ...request }) =>
    transport({ ...request, body: body?.replace('"version":"1"', '"version":"0"') });
  await openPage();
  await press("开始探险");
  expect(textsOnScreen()).toContain("版本太旧，请更新");
  await press("确定");
  expect(reloads()).toBe(1);
});

test("a minor gets in on Friday evening, and is sent home when the hour is over", async () => {
  const { server } = knownDevice("minor");
  // Set before the page opens, since at the bench's usual hour the same account is turned away.
  clock.now = Date.parse("2027-01-08T20:30:00+08:00");
  await openPage();
  await enter();
  await play(5000);
  expect(online(server)).toEqual(["minor@4"]);
  // 1800 seconds on from half past eight is nine o'clock, when a minor's hour ends.
  server.moveClock(1800);
  await until("未成年人的游戏时间到了");
  expect(online(server)).toEqual([]);
});

test("while the network is down a tap says so, and once it is up the same tap gets in", async () => {
  const { server, network } = knownDevice();
  // Down before the page opens, so the first login and the notices fail alike.
  network.isUp = false;
  await openPage();
  await press("开始探险");
  expect(textsOnScreen()).toContain("网络打了个盹，请重试");
  await press("确定", "公告");
  expect(textsOnScreen()).toContain("公告还没送到");
  LoginLayers.ins.closePopups();
  network.isUp = true;
  // Opening the board again is what asks again, since the failed answer has left an empty list.
  await press("公告");
  expect(textsOnScreen()).toContain("灯亮了，进来坐");
  LoginLayers.ins.closePopups();
  await press("换区", "老街", "竹溪2服");
  await enter();
  expect(online(server)).toEqual(["阿满@2"]);
});

test("a tap ahead of the first login's answer waits for that one", async () => {
  const { server } = knownDevice();
  const { transport } = http;
  const logins: unknown[] = [];
  http.transport = async (request) => {
    if (request.method === "POST") {
      logins.push(request);
      // Holds the login's answer back for two seconds, well beyond the 300 ms that `openPage`
      // waits, so the tap in `enter` falls before it.
      await new Promise<void>((done) => timer.once(2000, null, done)); // a weak signal
    }
    return transport(request);
  };
  await openPage();
  await enter();
  // A single POST shows that the tap joined the running login instead of sending its own.
  expect([logins.length, online(server)]).toEqual([1, ["阿满@4"]]);
});

test("a notice board that is opened ahead of its notices waits for them, and asks no second time", async () => {
  knownDevice();
  globalThis.LoginNoticeData = undefined; // a page begins without
  const { transport } = http;
  let asked = 0;
  http.transport = async (request) => {
    if (request.url.startsWith("/api/notice")) {
      asked++;
      await new Promise<void>((done) => timer.once(2000, null, done)); // a weak signal
    }
    return transport(request);
  };
  await openPage();
  await press("公告");
  expect(textsOnScreen()).toContain("公告还没送到");
  await until("灯亮了，进来坐");
  // The list is still undefined when the board opens, not empty, so `open` sends no second
  // request.
  expect(asked).toBe(1);
});

test("whoever is called away before the server has answered is let in when he is back", async () => {
  const { server } = knownDevice();
  await openPage();
  tapText("开始探险");
  await until(() => GameSocketManager.ins.sock.connected);
  // The socket is connected, but the server has not yet admitted the player: the moment at which
  // he is called away.
  expect(online(server)).toEqual([]);
  // A minute passes in one leap, and the pending entry must survive it.
  clock.step(60_000);
  await until(() => !LoginViewCtrl.ins.isShowing);
  expect(online(server)).toEqual(["阿满@4"]);
});

test.each([
  { serverKey: "k", clientKey: "k", admitted: true },
  { serverKey: "k", clientKey: "guess", admitted: false },
  { serverKey: "", clientKey: "", admitted: false },
])("the hidden entry under maintenance: %o", async ({ serverKey, clientKey, admitted }) => {
  const { server } = knownDevice("阿满", { realms: ["maintenance"], maintenanceKey: serverKey });
  await openPage({ disenabledRecharge: true });
  // The entries are made in order, each one holding the state just after its tap.
  const recharge = Array.from({ length: 10 }, () => {
    tap(named("txt_version")[0]);
    return !zvCfg.disenabledRecharge;
  });
  // Index 4 is the fifth tap: the recharge switch flips there, and the taps after it lead on to
  // the question that is confirmed below.
  expect(recharge.indexOf(true)).toBe(4);
  await play(300);
  await press("确定");
  // The order counts: the console script is requested ahead of the reload.
  expect(page.requests.slice(-2)).toEqual(["script libs2/min/console.js", "reload"]);

  reloadPage(server);
  await openPage({ maintenanceKey: clientKey });
  await press("开始探险");
  expect(online(server)).toHaveLength(admitted ? 1 : 0);
});

test.each([
  { isqgame: false, offered: true },
  { isqgame: true, offered: false },
])("ten taps on the notice board, in a mini-game: $isqgame", async ({ isqgame, offered }) => {
  knownDevice();
  await openPage({ isqgame });
  await press("公告");
  const isOffered = () => textsOnScreen().includes("是否维护状态下进入,确定后会刷新重新进入");
  // The comma runs the tap first and then records whether the question is on the screen.
  const answers = Array.from({ length: 10 }, () => (tap(named("btn_check")[0]), isOffered()));
  // Entries 8 and 9 are the ninth and tenth taps: the ninth brings nothing yet, the tenth brings
  // the question unless this is a mini-game.
  expect(answers.slice(8)).toEqual([false, offered]);
});

test("the files ahead of the manifest carry the game's version, and a packed manifest is spelled out", async () => {
  knownDevice();
  page.setGlobal("zvgamepreloadjdk", zvgamepreloadjdk);
  // The global would otherwise outlast this test and put a version on the addresses of those that
  // follow.
  onTestFinished(() => page.setGlobal("zvgamepreloadjdk", undefined));
  const { transport } = http;
  const asked: string[] = [];
  http.transport = async (request) => {
    asked.push(request.url);
    return request.url === "packed"
      ? { ok: true, text: '{"res":{"png":["a",7]}}' }
      : transport(request);
  };
  await openPage();
  const version = `?v=${zvgamepreloadjdk.gameversion}`;
  expect([...asked, LoginViewCtrl.ins.configUrl]).toEqual(
    expect.arrayContaining([`config/VQ_serverList.json${version}`, `version.json${version}`]),
  );
  // Replaced between the title screen and the entry, because the address is read only on the way
  // in. The packed answer nests folder, extension and then name with version, which becomes
  // `res/a.png` at 7.
  LoginViewCtrl.ins.configUrl = "packed";
  await enter();
  expect(manifest.versions).toEqual({ "res/a.png": 7 });
});

test.each([
  { isAgeTip: true, x: 197 },
  { isAgeTip: false, x: 10 },
])("a channel's top logo stands at $x; a screen that is gone takes none", ({ isAgeTip, x }) => {
  freshStart();
  zvCfg.isAgeTip = isAgeTip;
  const view = new LoginView();
  const { img_logo, img_logo_top } = view.ui;
  view.changeLogo("logo.png", "top.png");
  expect([img_logo.url, img_logo_top.url, img_logo_top.x]).toEqual(["logo.png", "top.png", x]);
  view.dispose();
  // A logo may be handed over after the screen has gone; the call must then leave the nodes alone.
  view.changeLogo("", "");
  expect(img_logo.url).toBe("logo.png");
});

test("two who share a phone change places without typing; a name without a role is not kept", async () => {
  const { server } = knownDevice();
  for (const userName of ["阿满", "小妹"]) server.playerOf(userName, 4);
  const [proposed, known]: string[][] = [[], []];
  const leave = async () => {
    await press("账号", "确定");
    expect([LoginViewCtrl.ins.getUserName(), page.requests.at(-1)]).toEqual(["", "reload"]);
    reloadPage(server);
    await openPage();
    const [field] = named("input") as UIInput[];
    const [list] = named("list_known") as UIList<UIButton>[];
    // Digits are dropped because a proposed guest name carries a number.
    proposed.push(field.text.replace(/\d+/, ""));
    known.push(list.cells.map(({ title }) => title).join());
    return field;
  };
  await openPage();
  (await leave()).text = "小妹";
  await press("登录");
  (await leave()).text = "阿瞒";
  await press("登录");
  await leave();
  await press("小妹");
  expect(LoginViewCtrl.ins.getUserName()).toBe("小妹");
  // After the first leave only 阿满 is known, and he has just left, so a guest name is proposed.
  // Once 小妹 is known too, 阿满 is proposed. 阿瞒 has no role, so his visit changes neither the list
  // nor the proposal.
  expect([proposed, known]).toEqual([
    ["游客", "阿满", "阿满"],
    ["阿满", "小妹,阿满", "小妹,阿满"],
  ]);
});

test("only a phone that can keep the account's name promises to", async () => {
  freshStart();
  // `JSON.parse("full")` throws, which makes each write fail as on a device whose storage is full.
  storage.backend = { getItem: () => null, setItem: () => JSON.parse("full"), removeItem() {} };
  await openPage();
  expect(textsOnScreen()).toContain("这台手机存不下账号名，请自己记好");
  expect(textsOnScreen().join()).not.toContain("下次还用它进来");
});

test("a lost connection is shown until the player is in again", async () => {
  const { server, network } = knownDevice();
  await openPage();
  await enter();
  const back = vi.fn();
  // `back` stands in for the listener's owner as well as being the listener.
  E.ins.on(EventName.VQ_RECONNECT_SUCCESS, back, back);
  network.isUp = false;
  // The network goes down before the cut; otherwise the client could be back at once and the
  // message might not be seen.
  network.cut();
  await play(5000);
  expect(textsOnScreen()).toEqual([RECONNECTING]);
  network.isUp = true;
  await until(() => back.mock.calls.length > 0);
  expect([textsOnScreen(), online(server)]).toEqual([[], ["阿满@4"]]);
});

test("an account that has entered elsewhere is told so, and does not take its place back", async () => {
  knownDevice();
  await openPage();
  await enter();
  const first = LoginViewCtrl.ins.loginResult!;
  // Kept from the first entry, so that the page can later act as the device that was displaced.
  const { relogin } = GameSocketManager.ins;
  await LoginViewCtrl.ins.login();
  const { connectGame } = await import("../manager/login-logic");
  void connectGame(LoginViewCtrl.ins.loginResult!);
  await play(300);
  // The second login must have brought a new result, or the two entries could not be told apart.
  expect(LoginViewCtrl.ins.loginResult).not.toEqual(first);

  // With the first entry's data back in place, closing the socket makes the client try to return
  // as the older device, which the server turns down.
  GameSocketManager.ins.relogin = relogin;
  GameSocketManager.ins.sock.close();
  await until("账号在别处登录了");
  await play(300);
  await press("取消");
  expect([reloads(), textsOnScreen()]).toEqual([1, []]);
});

test("each loading text fills the bar in its turn; a game that fails to start is told", async () => {
  const { errors } = knownDevice();
  let fail: (error: Error) => void = () => {};
  // The start stays pending until the test calls `fail`, so the loading texts can be watched
  // before the failure.
  game.start = () => new Promise((_, reject) => (fail = reject));
  await openPage();
  tapText("开始探险");
  for (const text of ["配置文件加载中...", "游戏主文件加载中...", "即将发现新的宝藏..."])
    await until(text);
  expect(textsOnScreen()).not.toContain("开始探险");
  fail(new Error("no tables"));
  await until("游戏没能加载完，请重新进入");
  // `splice` empties the bench's list while counting: exactly one error was reported.
  expect(errors.splice(0)).toHaveLength(1);
});

test("music and sounds that were switched off here are silent from the title screen on", async () => {
  const { server } = knownDevice();
  SoundUtils.ins.isPlaySound = SoundUtils.ins.isPlayMusic = false;
  // The switches must be read back from storage before the title screen plays anything; an empty
  // history shows that nothing sounded.
  reloadPage(server);
  await openPage();
  await enter();
  expect([sound.history, SoundUtils.ins.isPlaySound, SoundUtils.ins.isPlayMusic]).toEqual([
    [],
    false,
    false,
  ]);
});

test("notices call until they are read, also after a reload; their links open only the web", async () => {
  const { server } = knownDevice();
  const links = "<a href='javascript:alert(1)'>陷阱</a>";
  const post = async () => {
    globalThis.LoginNoticeData = [
      { guid: "a", title: "2", content: "  ", group: 1 },
      { guid: "b", title: "坏的", content: links, group: 2 },
      { guid: "c", title: "好的", content: "<a href='https://example.com/'>官网</a>", group: 2 },
    ];
    // Stands in for the server's answer: the controller reloads its files and fills the board
    // again if it is open.
    LoginE.ins.event(CLOSENOTICE);
    await play();
  };
  const dots = () => named("img_red").length + named("img_notice_red").length;
  const tapLink = () => {
    // A point just inside the text's top left corner, where the link begins.
    const { x, y } = named("txt_content")[0].localToGlobal(20, 20);
    stage.input.tap(x, y);
  };
  await openPage();
  await post();
  await press("公告");
  // The first notice has nothing but blanks for content, so its title, 2, leads to a text that the
  // client holds.
  expect(textsOnScreen()).toContain("本周镇上的事");
  expect(dots()).toBe(2); // the second group's tab, and the login screen
  await press("活动公告");
  tapLink();
  await press("好的");
  tapLink();
  // Both links were tapped, but only the https one has reached the page.
  expect(page.requests.filter((line) => line.startsWith("open"))).toEqual([
    "open https://example.com/",
  ]);
  expect(dots()).toBe(0);

  reloadPage(server);
  await openPage();
  await post();
  // The same three notices arrive again, and what was read before the reload stays read.
  expect(dots()).toBe(0);
  const board = new NoticeView();
  // Zero shows as eight o'clock because the time is given in UTC+8. Minutes do not carry over into
  // hours, so 6000 seconds are 100 minutes, and a negative span gives no text. `getMinStr` is
  // passed without its board here, so it has to work when detached.
  expect([board.getYTD_hms(0), ...[65, 6000, -1].map(board.getMinStr)]).toEqual([
    "1970年01月01日  08:00",
    "01分钟05秒",
    "100分钟00秒",
    "",
  ]);
});

test("a dialog comes when its buttons have their faces, or when these stay away too long", async () => {
  knownDevice();
  await openPage();
  // Makes each image look as if it had not loaded yet.
  const hasPixels = vi.spyOn(DisplayNode.prototype, "hasPixels", "get").mockReturnValue(false);
  onTestFinished(() => hasPixels.mockRestore());
  const { Ins } = LoginErrManager;
  const alphaAfter = (ms: number): number => {
    Ins.showDlg({ title: "一句话" });
    clock.tick(ms);
    const [title] = findNodes((node) => node instanceof UIText && node.text === "一句话");
    let alpha = 1;
    // A node is as visible as the product of its own alpha and those of its parents, so one hidden
    // parent brings the result to 0.
    for (let node: DisplayNode | null = title; node; node = node.parent) alpha *= node.alpha;
    return alpha;
  };
  // Without pixels the dialog is still hidden after 100 ms, but a further second brings it up
  // regardless.
  expect([alphaAfter(100), alphaAfter(1000)]).toEqual([0, 1]);
  hasPixels.mockReturnValue(true);
  expect(alphaAfter(20)).toBe(1);
});
