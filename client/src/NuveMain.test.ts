/*
 * Plays the game's start and its long-running duties against a server within the test: login,
 * first view, reconnection, the hourly signal, the change of day and the soft keyboard. Most tests
 * begin with `startGame`, which leaves a running game; those about the start itself use
 * `freshStart` and `tapEnter` and watch what happens on the way. Time is moved by hand through
 * `clock` and `play`, so waits of hours or days cost nothing. The client's record is compared with
 * the player's data on the server, and events are collected in lists whose order counts.
 */
import { expect, onTestFinished, test, vi } from "vitest";
import {
  clock,
  http,
  NodeEvent,
  pretendDevice,
  stage,
  tapText,
  timer,
  UIInput,
} from "../../engine";
import { grant, setCustomData } from "../../server/players";
import { freshStart, play, until } from "../../testing/bench";
import { heard } from "../../testing/heard";
import { startGame, tapEnter } from "../../testing/startGame";
import { gameSdk } from "../channels/gameSdk";
import { LoginViewCtrl } from "../loginmodule/login/ctrl/LoginViewCtrl";
import { ANSWERED } from "../loginmodule/manager/GameSocketManager";
import { eCmdType } from "../message/commands";
import { CustomIndexEm, CustomKey, ServerCounter } from "../message/enums";
import { GetSvrTimeGS2C } from "../message/game/GCommonMsg";
import { InitEndGS2C } from "../message/game/GLoginMsg";
import { toJson } from "../message/json";
import { DC, GSMIns } from "./manager/DataCenter";
import { E } from "./manager/E";
import { EventName } from "./manager/EventName";
import { FGUIManager } from "./manager/FGUI";
import { SoundUtils } from "./manager/SoundUtils";
import { FloatEffect } from "./module/floatText/FloatEffect";
import { VQPushGiftPackData } from "./module/VQPushGiftPack/VQPushGiftPackData";
import { NuveInit } from "./NuveInit";
import { NuveMain } from "./NuveMain";
import { ServerTime } from "./utils/ServerTime";

/**
 * A round through JSON leaves bare data, so that records of different classes can be compared by
 * content.
 */
const plain = (value: unknown) => JSON.parse(JSON.stringify(value));
const isOpen = (name: string) => FGUIManager.ins.pageNameOrderList.includes(name);

// The expected list holds one view, so each case also proves that the other one is not open.
test.each([
  { sample: "new", view: "VQCreatePlayerView", isNovice: true, firstshipGrade: 0 },
  { sample: "created", view: "VQMainView", isNovice: true, firstshipGrade: 0 },
  { sample: "seasoned", view: "VQMainView", isNovice: false, firstshipGrade: 29 },
] as const)(
  "a $sample player has his whole record and sees $view",
  async ({ sample, view, isNovice, firstshipGrade }) => {
    const { player } = await startGame({ player: sample, guided: true });
    expect(plain(DC.selfVo)).toEqual(plain(player.data));
    expect(["VQCreatePlayerView", "VQMainView"].filter(isOpen)).toEqual([view]);
    expect([DC.isNovice(), DC.firstshipGrade, ServerTime.isInited]).toEqual([
      isNovice,
      firstshipGrade,
      true,
    ]);
  },
);

test("the main view follows the character creation", async () => {
  // Raises the success event directly, without creating a character. The main view opens before
  // the creation view closes, hence the wait for both conditions.
  await startGame({ player: "new" });
  E.ins.event(EventName.CREATE_PLAYER_SUCCESS);
  await until(() => isOpen("VQMainView") && !isOpen("VQCreatePlayerView"));
});

test("after a reconnection the record is the server's again, and the game does not start twice", async () => {
  const { network, player } = await startGame({ stock: { GOLD: 100, 201: 1 } });
  const { selfVo } = DC;
  const opened = heard(EventName.UI_OPENED);
  const changes = heard(EventName.CURRENCY_NUM_CHANGED, EventName.CHANGEITEM_COUNT);
  const reward = grant(player, [
    ["GOLD", 5],
    [201, 2],
    [10301, 1],
  ]);
  // Looked up inside the event, not after it: whoever listens for the end of the state's arrival
  // must already find the new pet in the record.
  let petAtTheEnd: unknown;
  E.ins.on(
    EventName.INIT_SELFSETOVER,
    null,
    () => (petAtTheEnd = DC.getDeputyById(reward.deputyArr[0].id)),
  );
  network.cut();

  await until(() => petAtTheEnd);
  await play(500);
  // The same object, not merely an equal one: references taken before the cut must still show the
  // current state.
  expect(DC.selfVo).toBe(selfVo);
  expect(plain(selfVo)).toEqual(plain(player.data));
  // Gold goes from 100 to 105 and the event names both amounts. Of item 201 there was 1 and 2 are
  // added; the event carries the gain of 2.
  expect(changes).toMatchObject([
    [EventName.CURRENCY_NUM_CHANGED, "GOLD", 100, 105, ""],
    [EventName.CHANGEITEM_COUNT, { id: 201, num: 2 }],
  ]);
  // A second start would have opened the main view again.
  expect(opened).toEqual([]);
});

test("the development route reaches a running game, and a gain of power can be kept quiet", async () => {
  const { player } = await startGame();
  const told = vi.spyOn(FloatEffect, "upPower");
  // Plays on after the answer, so that the change has reached the client before anything is
  // checked.
  const set = async (setup: object) => {
    const { ok } = await http.post(
      "/api/dev/player",
      JSON.stringify({ account: player.account, ...setup }),
    );
    await play();
    return ok;
  };
  expect(await set({ shipGrade: 31, stock: { GOLD: 7, 201: 0 } })).toBe(true);
  expect([DC.getShipGrade(), DC.getItemCostNum("GOLD"), DC.getItemCostNum(201)]).toEqual([
    31, 7, 0,
  ]);
  DC.isShowPowerChange = false;
  await set({ shipGrade: 32 });
  // One call for two rises: grade 31 was announced, grade 32 was not. The next line shows that the
  // quiet rise still counts in the power itself.
  expect(told.mock.calls).toEqual([[expect.toSatisfy((gain: number) => gain > 0)]]);
  expect(DC.getHeroPower()).toBe(player.data.combatPower);
  // A grade out of range, a negative amount and a key that is no item are each refused.
  expect([
    await set({ shipGrade: 999 }),
    await set({ stock: { GOLD: -1 } }),
    await set({ stock: { clear: 1 } }),
  ]).toEqual([false, false, false]);
});

test("data that did not load can be asked for again", async () => {
  freshStart();
  // Fails the first load only; the next call runs the real one.
  const load = vi.spyOn(NuveInit, "load").mockResolvedValueOnce(false);
  onTestFinished(() => load.mockRestore());
  await tapEnter();
  await until(() => load.mock.calls.length > 0);
  await play(500);
  // The login must still be showing while the question stands. Confirming it makes the loop in
  // `untilLoaded` load again, and the start goes on from there.
  expect(LoginViewCtrl.ins.isShowing).toBe(true);
  tapText("确定");
  await until(() => isOpen("VQCreatePlayerView") && !LoginViewCtrl.ins.isShowing);
});

test("the alarm rings once, a second after each hour, also when the clock is set back over it", async () => {
  await startGame();
  const { HOURLY_TIME_SIGNAL: HOUR } = EventName;
  ServerTime.resetServerTime(Date.parse("2027-01-07T11:59:59+08:00") / 1000);
  const events = heard(HOUR);
  // Called twice on purpose: setting the alarm again must not lead to a second ring.
  NuveMain.ins.hourlyAlarm(false);
  NuveMain.ins.hourlyAlarm(false);
  // At 11:59:59 one second is left, plus the one after the hour, so the alarm is due after 2000
  // ms: silent at 1990, rung at 2010.
  clock.tick(1990);
  expect(events).toEqual([]);
  clock.tick(20);
  expect(events).toEqual([[HOUR, 12]]);
  ServerTime.resetServerTime(Date.parse("2027-01-07T11:59:59+08:00") / 1000);
  clock.step(3000);
  // The one entry is the ring from before. Passing twelve again after the clock was set back has
  // added none, because that hour is already noted as rung.
  expect(events.splice(0)).toHaveLength(1);
  // With the 3 seconds above this makes 3602 from 11:59:59, which is 13:00:01, just when the next
  // ring is due.
  clock.step(3_599_000);
  expect(events).toEqual([[HOUR, 13]]);
});

test.each([{ line: "up" }, { line: "down" }])(
  "who sleeps through the reset with the line $line begins the day once its state is there",
  async ({ line }) => {
    const { network, player } = await startGame();
    const { HOURLY_TIME_SIGNAL: HOUR, ENTER_NEW_DAY, ON_EVERY_DAY } = EventName;
    const events = heard(HOUR, ENTER_NEW_DAY, ON_EVERY_DAY);
    // The server counts this up at the change of day, so it tells whether the new day's state has
    // arrived.
    const daysCome = () => DC.selfVo.activeData.weekNumArr[ServerCounter.LoginDays];
    const before = daysCome();
    const seen: number[] = [];
    E.ins.on(ENTER_NEW_DAY, null, () => seen.push(daysCome()));
    if (line === "down") network.cut();
    clock.leap(Date.parse("2027-01-07T07:59:00+08:00") - clock.now);
    stage.event(NodeEvent.VISIBILITY_CHANGE, true);
    // From 07:59:00 this reaches 08:00:03, past the ring at 08:00:01. The missed hour is rung on
    // waking and the new day told once, so the ring at eight brings no second one.
    await play(63_000);
    expect(events).toEqual([[HOUR, 7], [ON_EVERY_DAY], [ENTER_NEW_DAY, 7], [HOUR, 8]]);
    // Read while the event was being raised: listeners already find the new day's count.
    expect(seen).toEqual([before + 1]);
    expect(daysCome()).toBe(player.data.activeData.weekNumArr[ServerCounter.LoginDays]);
  },
);

test("whoever has changed his device's date comes back to the server's time", async () => {
  const { server } = await startGame();
  // Holds the server's time still, so that the shift below is the device's alone.
  const now = vi.spyOn(server, "now", "get").mockReturnValue(server.now);
  clock.now += 3 * 86_400_000;
  stage.event(NodeEvent.VISIBILITY_CHANGE, true);
  await play(200);
  expect(ServerTime.serverTime).toBe(server.now);
  now.mockRestore();
});

test("a date that leaps is no sleep until the server says so: what is on offer stays", async () => {
  const { server, player } = await startGame();
  // Ends an hour from now, in seconds. After a leap of three days it is long over by the device's
  // date, yet it has to stay on offer.
  const offer = { key: "1_1", type: 1, below: 0, eT: server.now + 3600, buyDic: {} };
  player.push(eCmdType.pushGiftData, { texts: [toJson([offer])] });
  await play(100);
  const offers = () => VQPushGiftPackData.getDataArr().length;
  expect(offers()).toBe(1);
  clock.leap(3 * 86_400_000);
  clock.step(1100);
  expect(offers()).toBe(1);
});

test("a time that comes ahead of the player's state does not start the game", async () => {
  const { server } = freshStart();
  const admit = server.admit.bind(server);
  // Lends the player the connection just long enough to send the time, then admits him properly 3
  // seconds later. The time thus arrives well ahead of his state.
  vi.spyOn(server, "admit").mockImplementation((connection, player) => {
    player.connection = connection;
    player.send(GetSvrTimeGS2C.with({ time: server.now }));
    player.connection = undefined;
    timer.once(3000, null, () => admit(connection, player));
  });
  await tapEnter();
  await until(() => ServerTime.isInited);
  await play(1000);
  // One second after the time came, and before the state, no view may have been made.
  expect(FGUIManager.ins.uiDic.size).toBe(0);
  await until(() => !LoginViewCtrl.ins.isShowing);
});

test("the server's time is there before what the managers have asked for", async () => {
  freshStart();
  const heardKeys: string[] = [];
  GSMIns.on(ANSWERED, null, (key: string) => heardKeys.push(key));
  await tapEnter();
  await until(() => ServerTime.isInited);
  // Answers are listed as they come in. The request for the time is sent by the first listener to
  // the end of the state, so its answer has to follow directly.
  expect(heardKeys[heardKeys.indexOf(InitEndGS2C.KEY) + 1]).toBe(GetSvrTimeGS2C.KEY);
});

test("the stored sound setting and a new head image of the platform are taken over", async () => {
  const { player } = await startGame({
    prepare(one) {
      one.data.headUrl = "https://example.test/old.png";
      // Only the sound is stored as off. Music has no setting of its own and falls back to this
      // one, so both end up off.
      setCustomData(one, CustomIndexEm.Tessel, CustomKey.settingSoundIndex, 1);
    },
  });
  expect([SoundUtils.ins.isPlayMusic, SoundUtils.ins.isPlaySound]).toEqual([false, false]);
  Object.assign(gameSdk.Ins.sdk ?? {}, {
    userHeadUrl: "https://example.test/new.png",
    userNickName: "平台名",
  });
  NuveMain.ins.updateHeadUrl();
  await play();
  // The image is replaced because one was already held. The nickname sent along is the player's
  // own, so the platform's name is not taken over.
  expect([DC.selfVo.headUrl, player.data.nickname]).toEqual([
    "https://example.test/new.png",
    "灯下客",
  ]);
});

test("the stage is lifted over a soft keyboard that lowers the window, and comes down with it", async () => {
  const phone = { userAgent: "Mozilla/5.0 (Phone; OpenHarmony 5.0) Mobile" };
  await startGame({ prepare: () => pretendDevice(phone) });
  const field = stage.addChild(new UIInput().set({ x: 0, y: 1800, width: 600, height: 100 }));
  stage.follow(540, 1080);
  field.focus();
  // While the field has focus, a lower window of the same width counts as the keyboard and is not
  // followed. A new width is a real change and is.
  expect([stage.follow(540, 600), stage.follow(1080, 300), stage.follow(540, 1080)]).toEqual([
    false,
    true,
    true,
  ]);
  pretendDevice({ ...phone, clientHeight: 1200 * stage.screenScale });
  await play(150);
  // The field spans 1800 to 1900 and 1200 units stay visible. Its lower edge must come above that
  // line and its upper edge stay below 1000, so the stage is lifted by between 700 and 800.
  expect(stage.y + 1900).toBeLessThan(1200);
  expect(stage.y + 1800).toBeGreaterThan(1000);
  field.blur();
  expect([stage.y, FGUIManager.focusHeight]).toEqual([0, NaN]);
  // Without focus a change of size is followed again.
  expect(stage.follow(540, 1080)).toBe(true);
});
