/*
 * Drives the guild map in a whole game and checks what a player sees and can touch: drags and
 * zooms, marching armies, names, carts, notices, and the ways in and out. Many tests begin with
 * enterMap, which gives the map ready for the finger; those about failed or abandoned loading
 * start on the main screen and tap their own way in. Fingers go through stage.input or the tap
 * helpers, time is moved on with play or clock.step, and results are read from the scene
 * singleton, the managers and the nodes on screen.
 */
import { expect, onTestFinished, test, vi } from "vitest";
import {
  canTap,
  clock,
  type DisplayNode,
  drag,
  faults,
  pretendDevice,
  Skeleton,
  stage,
  tap,
  tapText,
  textsOnScreen,
  uiRoot,
} from "../../../../../engine";
import { foundGuild } from "../../../../../server/guilds";
import type { Player } from "../../../../../server/Player";
import { play, until } from "../../../../../testing/bench";
import { http } from "../../../../../engine/host";
import { heard, notices } from "../../../../../testing/heard";
import { startOnMainScreen } from "../../../../../testing/mainScreen";
import { eCmdType } from "../../../../message/commands";
import {
  eUnionWonderType,
  FakeSLGFixedGridCFGIdEm,
  FakeSLGMsgHandleTypeEm,
  MainBottomBtnEm,
  unionSLGState,
  unionSLGType,
} from "../../../../message/enums";
import type { VQGuildArmyName } from "../../../../res/ui/VQGuildWorld";
import { Latecomers } from "../../../Latecomers";
import { DC } from "../../../manager/DataCenter";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { FGUIManager, UINameConst as views } from "../../../manager/FGUI";
import { VQMirageGatherTbl } from "../../../tbl";
import { ServerTime } from "../../../utils/ServerTime";
import { FakePlaySLGMgr } from "../../fakeWorld/mgr/tricks/FakePlaySLGMgr";
import { objects, tricks, world, worldMgr } from "../../fakeWorld/scope";
import { VQGuildWonderMgr } from "../../VQGuildWonder/VQGuildWonderMgr";
import { goToWorm } from "../../VQGuildWorldBoss/WormView";
import { SLGArmyMgr } from "../mgr/SLGArmyMgr";
import { VQGuildMapObjInfo } from "../mgr/VQGuildMapObjInfo";
import { SLGEventMgr } from "../mgr/SLGEventMgr";
import { type Army, VQGuildSLGDataMgr } from "../mgr/VQGuildSLGDataMgr";
import { distanceBetween } from "../rules/grid";

const prepare = (player: Player) => void foundGuild(player, "点灯人");
const scene = () => FakePlaySLGMgr.ins;
/**
 * The pivot of the world's root is the map point that the camera looks at, in map pixels. It moves
 * against the finger: a drag to the left makes x grow.
 */
const focus = () => [world().root.pivotX, world().root.pivotY];
const MIDDLE = { x: 540, y: 900 };

/**
 * Both waits are needed: the scene can be running while the loading view still lies above it, and
 * a tap would then miss the map. What startOnMainScreen gave is handed on for the tests that need
 * the player or the bar.
 */
async function enterMap() {
  const game = await startOnMainScreen({ prepare });
  tapText("探宝团");
  await until(() => scene().running);
  await until(() => !FGUIManager.ins.getPanel(views.VQExploreLoadingView.uiName));
  return game;
}

/** Moves a finger in steps of a frame. */
async function slide(dx: number, dy: number, steps = 8, id = 0) {
  // The start is read once, so each step is measured from there and the last lands exactly at
  // start plus (dx, dy). A finger with this id must be down already, or there is nothing to take x
  // and y from. With dx = -200 and 8 steps it moves 25 a frame.
  const { x, y } = stage.input.touches.find((touch) => touch.id === id)!;
  for (let step = 1; step <= steps; step++) {
    stage.input.move(x + (dx * step) / steps, y + (dy * step) / steps, id);
    await play(16);
  }
}

test("the map follows the finger, flies on when it is let go, and never leaves the country", async () => {
  await enterMap();
  const camp = scene().middleOf(VQGuildSLGDataMgr.ins.selfCampData!.point)!;
  expect(Math.hypot(focus()[0] - camp.x, focus()[1] - camp.y)).toBeLessThan(100);

  const [x, y] = focus();
  stage.input.press(MIDDLE.x, MIDDLE.y);
  await slide(-200, 80);
  const dragged = focus();
  // Screen pixels become map pixels when divided by the scale: at a scale of 0.5, a finger that
  // goes 200 to the left would move the focus 400 to the right.
  expect(dragged[0] - x).toBeCloseTo(200 / scene()._curScale);
  expect(dragged[1] - y).toBeCloseTo(-80 / scene()._curScale);
  stage.input.release(MIDDLE.x - 200, MIDDLE.y + 80);
  await play(1500);
  expect(focus()[0]).toBeGreaterThan(dragged[0] + 100);
  // The flight must have ended within the 1500 played since the release, so another 300 may not
  // change the focus at all.
  const rest = focus();
  await play(300);
  expect(focus()).toEqual(rest);

  // A slow phone tells of a whole throw at once.
  onTestFinished(() => void (stage.input.heardAt = undefined));
  // The input's own stamps put 120 between press and release, though nothing is played between
  // them. The pace of the throw has to be taken from these stamps, not from the frames.
  stage.input.heardAt = 0;
  clock.step(200);
  stage.input.press(MIDDLE.x, MIDDLE.y);
  stage.input.heardAt = 120;
  stage.input.move(MIDDLE.x + 200, MIDDLE.y);
  stage.input.release(MIDDLE.x + 200, MIDDLE.y);
  await play(1500);
  // The drag alone accounts for 200 / scale. The other 100 must come from the flight after the
  // release.
  expect(focus()[0]).toBeLessThan(rest[0] - 300 / scene()._curScale);

  // Along one axis, along the other, then back along both at once, so that different sides of the
  // border are tried.
  for (const [dx, dy] of [
    [0, 9e4],
    [9e4, 0],
    [-9e4, -9e4],
  ]) {
    scene().moveMapPosByOffset(dx, dy);
    const { x: tX, y: tY } = world().vqMapMgr.getTileGridXYByPos(focus()[0], focus()[1]);
    // Both cell coordinates have to stay between 10 and 90. The extra 0.001 leaves room for
    // rounding on the way from pixels back to cells.
    for (const cell of [tX, tY]) expect(Math.abs(cell - 50)).toBeLessThanOrEqual(40.001);
  }
});

test("two fingers zoom about the point between them, within the range, and no press is left", async () => {
  await enterMap();
  const before = scene()._curScale;
  const at = (px: number, py: number) => scene().ground1.globalToLocal(px, py);
  // The map point below the middle of the two fingers, which are about to press at 440 and 640.
  const held = at(540, 900);
  stage.input.press(440, 900, 1);
  stage.input.press(640, 900, 2);
  // The distance of the fingers grows from 200 to 300, yet the scale only by a factor of 1.04:
  // this single move does not zoom by the ratio of the distances, which would be 1.5.
  await slide(100, 0, 1, 2);
  expect(scene()._curScale / before).toBeCloseTo(1.04);
  // Now the other finger goes from 440 to 340. The middle of 340 and 740 is 540 again, so the map
  // point from the beginning must lie there again, whatever the scale has become.
  await slide(-100, 0, 1, 1);
  const kept = at(540, 900);
  expect([kept.x, kept.y].map(Math.round)).toEqual([held.x, held.y].map(Math.round));
  stage.input.release(740, 900, 2);
  const rest = focus();
  // The finger that is left goes on as a plain drag, from 340 to 290. If the lifted one still
  // counted as pressed, this would zoom instead.
  await slide(-50, 0, 2, 1);
  expect(focus()[0] - rest[0]).toBeCloseTo(50 / scene()._curScale);
  stage.input.release(290, 900, 1);
  // Far more than the range allows: the scale stops exactly at its upper end, 1.2.
  scene().zoomAt(9, 540, 900);
  expect(scene()._curScale).toBe(1.2);
});

test("an army walks from the tent to its goal by the server's clock, and only what is near is drawn", async () => {
  await enterMap();
  const { ins } = VQGuildSLGDataMgr;
  const home = ins.selfCampData!.point;
  // The filter gives a new array, so the sorting does not disturb the manager's own list. The
  // monster nearest to the tent comes first and keeps the march short.
  const [near] = ins.events
    .filter(({ type }) => type === unionSLGType.monster)
    .sort((a, b) => distanceBetween(home, a.point) - distanceBetween(home, b.point));
  SLGArmyMgr.ins.sendUnionSLGDispatchRequire(near.guid);
  await play(300);
  const army = ins.getSelfUnionSLGUserData(near.guid)!;
  const place = () => scene().objMgr.getArmyPos(DC.selfVo.username, near.guid);
  const [from, to] = [scene().middleOf(home)!, scene().middleOf(near.point)!];
  const gone = () => Math.hypot(place()![0] - from.x, place()![1] - from.y);
  const whole = Math.hypot(to.x - from.x, to.y - from.y);
  // The army's times are in seconds and play takes milliseconds, so times 500 is half the march.
  // The 300 played before count as well, hence the wide bounds of 0.4 and 0.7.
  await play((army.endTime - army.startTime) * 500);
  expect(gone() / whole).toBeGreaterThan(0.4);
  expect(gone() / whole).toBeLessThan(0.7);

  await play((army.endTime - army.startTime) * 500 + 1500);
  const { state } = ins.getSelfUnionSLGUserData(near.guid)!;
  // Whoever has arrived fights from beside the monster: more than 100 map pixels to the left or
  // right of its middle.
  expect([state, Math.abs(place()![0] - to.x) > 100]).toEqual([unionSLGState.fighting, true]);

  // The tent has a node only while it is near the view, so it is there at first and gone once the
  // camera has left for point 1.
  const mark = () => VQGuildMapObjInfo.ins._objMap.get(home);
  expect(mark()).toBeDefined();
  void scene().changeMapPosByPoint(1);
  await play(100);
  expect(mark()).toBeUndefined();
});

test("those who fight one monster stand side by side, and keep their places", async () => {
  const { player } = await enterMap();
  const { ins } = VQGuildSLGDataMgr;
  const [near] = ins.events.filter(({ type }) => type === unionSLGType.monster);
  SLGArmyMgr.ins.sendUnionSLGDispatchRequire(near.guid);
  await play(300);
  const own = ins.getSelfUnionSLGUserData(near.guid)!;
  const { objMgr } = scene();
  const { fighting, gohome } = unionSLGState;
  // Copies of one real army that differ only in their tagGuid, which is what their places are
  // asked by. All of them fight at the same point.
  const armies = [0, 1, 2].map((at) => ({
    ...own,
    tagGuid: `${near.guid} ${at}`,
    state: fighting,
  }));
  const tell = (change: FakeSLGMsgHandleTypeEm, army: Army) =>
    E.ins.event(EventName.VQ_SLG_ARMY_LINE_STATE_CHANGE, [change, army]);
  const { Change, Remove } = FakeSLGMsgHandleTypeEm;
  // Joined to strings, since a Set would take two arrays with equal coordinates for different
  // ones.
  const places = () =>
    armies.map(({ tagGuid }) => objMgr.getArmyPos(player.data.username, tagGuid)?.join());
  for (const army of armies) tell(Change, army);
  const before = places();
  expect(new Set(before).size).toBe(3);
  // The army that is removed already says that it goes home, though it took its place as a
  // fighter. It must give that place up all the same, and the change to the third that follows
  // must not move it into the gap.
  tell(Remove, { ...armies[0], state: gohome });
  tell(Change, armies[2]);
  expect(places()).toEqual([undefined, before[1], before[2]]);
});

test("a member's new name stands at once under his tent and over his army and his cart", async () => {
  const { player } = await enterMap();
  const { username, nickname } = player.data;
  const [near] = VQGuildSLGDataMgr.ins.events.filter(({ type }) => type === unionSLGType.monster);
  SLGArmyMgr.ins.sendUnionSLGDispatchRequire(near.guid);
  const cart = {
    username,
    type: eUnionWonderType.jiaoban,
    curCar: 0,
    startTime: ServerTime.serverTime,
  };
  // Written straight into the manager, so the map learns of the cart only by the event that
  // follows.
  Object.assign(VQGuildWonderMgr.ins, { wonderHangupData: [cart] });
  E.ins.event(EventName.VQ_GUILD_WONDER_HANGUP_INFO_REFRESH);
  // Only texts that are the name and nothing else are counted, not those that merely contain it.
  const named = (name: string) => textsOnScreen().filter((text) => text === name).length;
  // One each for tent, army and cart. All three must be there before the renaming, or the later
  // count would prove nothing.
  await until(() => named(nickname) === 3);
  player.push(eCmdType.unionNickNameChange, { texts: [username, "提灯人"] });
  await play(100);
  expect([named(nickname), named("提灯人")]).toEqual([0, 3]);
});

test("a member pushes the cart that he has chosen ahead of him, there and back, and a tap shows who he is", async () => {
  const { player } = await enterMap();
  const { username } = player.data;
  const startTime = ServerTime.serverTime;
  const cart = { username, type: eUnionWonderType.jiaoban, curCar: 2, startTime };
  Object.assign(VQGuildWonderMgr.ins, { wonderHangupData: [cart] });
  E.ins.event(EventName.VQ_GUILD_WONDER_HANGUP_INFO_REFRESH);
  // Goes down the tree in the order of the children and stops at each skeleton, so that parts
  // within one are not counted. Here that gives the cart first and then the one who pushes it.
  const figures = (node: DisplayNode): Skeleton[] =>
    node.children.flatMap((child) => (child instanceof Skeleton ? [child] : figures(child)));
  const shown = () => figures(scene().userStyleLayer);
  // The joined text settles number, order and animation at once: it fits only when exactly these
  // two figures are there.
  await until(
    () =>
      shown()
        .map((one) => one.currentAnimation)
        .join() === "run5_a,push_cart_a",
  );
  const places = () => shown().map((one) => one.localToGlobal(0, 0).x);
  // First the direction in which the cart has moved over the screen, then the side of the hero on
  // which it is, both as 1 or -1. Equal signs mean that the cart goes ahead of him: [1, 1] to the
  // right, [-1, -1] to the left.
  const way = async () => {
    const [before] = places();
    await play(600);
    const [cartX, heroX] = places();
    return [Math.sign(cartX - before), Math.sign(cartX - heroX)];
  };
  const [out, ahead] = await way();
  expect(ahead).toBe(out);
  // Runs until a stretch no longer goes the first way. He may have turned in the middle of that
  // stretch, so the way back is measured afresh below.
  while ((await way())[0] === out);
  expect(await way()).toEqual([-out, -out]);

  await play(1500);
  // Somewhat above the hero's origin, since Travellers.userAt takes only what lies above a
  // figure's place for a hit.
  const { x, y } = shown()[1].localToGlobal(0, -50);
  stage.input.tap(x, y);
  await until(() => textsOnScreen().includes("玩家信息"));
});

test("of the cars that wait at the mirage's gate none hides another's name", async () => {
  await enterMap();
  const { username } = DC.selfVo;
  // All belong to one player and so bear the same name; only the guid, which is also their key,
  // tells them apart.
  const cars = Array.from({ length: 20 }, (_, at) => ({ guid: `car ${at}`, username }));
  DC.mirageData.carData = Object.fromEntries(cars.map((car) => [car.guid, car])) as never;
  E.ins.event(EventName.VQ_SLG_CAR_CHANGE);
  scene().beginMapScale(0.01);
  const gate = VQMirageGatherTbl.getPoints()[0];
  await scene().changeMapPosByPoint(gate);
  // The name is looked for as the last child of a figure. Whatever has no m_name there gives an
  // empty array, which flatMap drops.
  const names = () =>
    scene()
      .figures.children.map(
        (figure) => figure.children.at(-1) as unknown as Partial<VQGuildArmyName>,
      )
      .flatMap(({ m_name }) => m_name?.localToGlobalRect() ?? []);
  // An empty list would have no pairs and pass for nothing. Eleven names already make 55 pairs.
  await until(() => names().length > 10);
  // Each pair comes once: of three names the first is paired with the second and third, the second
  // with the third, the last with none.
  const pairs = names().flatMap((one, at, all) => all.slice(at + 1).map((other) => [one, other]));
  expect(pairs.filter(([one, other]) => one.intersects(other))).toEqual([]);
});

test("a tap on the name under a tent means the tent, as soon as the camera has come there", async () => {
  await enterMap();
  tap(FGUIManager.ins.getActivePanel(views.VQGuildWorldView.uiName)!.ui.m_btn_camp);
  await play(300);
  const { point } = VQGuildSLGDataMgr.ins.selfCampData!;
  const { x, y, width, height } = VQGuildMapObjInfo.ins._objMap.get(point)!.localToGlobalRect();
  // At four fifths of its height the tap lands in the lower part of the tent's node, where the
  // name is.
  stage.input.tap(x + width / 2, y + height * 0.8);
  await until(() => FGUIManager.ins.getActivePanel(views.VQGuildWorldTip5.uiName));
});

test("who leaves the map is in his chapter again, and finds it anew", async () => {
  const { bar } = await enterMap();
  // He leaves right after the camera has been sent to his camp, with nothing awaited between the
  // two.
  scene().goMyCamp(2);
  bar.onClickBtns(MainBottomBtnEm.TanBao);
  await until(() => objects().getFirstHeroObj() && world().isWorldLoaded);
  // The scene has stopped, and what the chapter needs is given back: the finger's input and a
  // world that is not paused.
  expect([scene().running, stage.input.enabled, worldMgr().isPaused]).toEqual([false, true, false]);
  await play(500);
  tapText("探宝团");
  await until(() => scene().running);
  // On the second visit the event must still move the camera. Point 1 lies near the upper border,
  // so a small pivotY tells that it has got there.
  E.ins.event(EventName.VQ_SLG_SET_MAP_POS_BY_POINT, 1);
  await play(3000);
  expect(world().root.pivotY).toBeLessThan(1200);
});

test("whoever is led to a monster far away sees it, above what is told of it", async () => {
  await enterMap();
  const { ins } = VQGuildSLGDataMgr;
  const home = ins.selfCampData!.point;
  const far = (point: number) => distanceBetween(home, point);
  const strays = ins.events.filter(({ type }) => type === unionSLGType.monster);
  // The four farthest from the camp. Each round starts from the camp again, so none of them
  // profits from where the last one ended.
  for (const { point } of strays.sort((a, b) => far(b.point) - far(a.point)).slice(0, 4)) {
    scene().goMyCamp(0);
    E.ins.event(EventName.VQ_SLG_SET_MAP_POS_BY_POINT, point);
    // The tap comes at once, before any time is played for the camera's way, so leading there and
    // telling about the monster have to get along.
    scene().onClickMap(point);
    await play(2500);
    const { x, y } = scene().middleOf(point)!;
    const [left, top] = scene().stagePosOf(x, y)!;
    // In view, and in the upper half of the screen, where the panel that tells of it leaves it
    // free.
    expect([left > 0, left < stage.width, top > 0, top <= stage.height / 2]).toEqual(
      Array(4).fill(true),
    );
    // Which of the two opens depends on the monster, so both are closed before the next round.
    FGUIManager.ins.closePanel(views.VQGuildWorldTip2.uiName);
    FGUIManager.ins.closePanel(views.VQGuildWorldTip10.uiName);
    await play(600);
  }
});

test("above a home bar, what was shared due south can be followed: its notice lies over no button", async () => {
  await enterMap();
  // The device is changed first and fitted to afterwards, so that the layout takes the new bar
  // into account.
  pretendDevice({ safeBottom: 94 });
  uiRoot.fit();
  const { ins } = VQGuildSLGDataMgr;
  const { time, ...monster } = ins.events.find(({ type }) => type === unionSLGType.monster)!;
  const point = 80 * 45 + 45;
  // The same monster is set again at another point and counts as shared from its own time on.
  ins.setEvent({ ...monster, point, time, sharedAt: time });
  const { x, y } = scene().middleOf(point)!;
  // The camera looks one screen's height above the monster, turned into map pixels. It is thus out
  // of view, straight below.
  scene().moveMapPos(x, y - stage.height / scene()._curScale);
  const notice = VQGuildMapObjInfo.ins.boxContainer!.children.find(({ visible }) => visible)!;
  const { x: left, y: top, width, height } = notice.localToGlobalRect();
  // The tap goes to a place on the screen, not to the notice itself. A button lying above it would
  // take the tap, and the camera would never come near the monster.
  stage.input.tap(left + width / 2, top + height / 2);
  await until(() => Math.hypot(focus()[0] - x, focus()[1] - y) < 200);
});

test("all that a wonder offers can be tapped, wherever on the screen it stands", async () => {
  await enterMap();
  const wonder = VQGuildSLGDataMgr.ins.getFixedResPoint(FakeSLGFixedGridCFGIdEm.Wonder1);
  const { x, y } = scene().middleOf(wonder)!;
  // The camera looks to the left of the wonder and above it, so it stands off the middle, towards
  // the lower right, where there is less room around it.
  scene().moveMapPos(x - 480, y - 700);
  scene().onClickMap(wonder);
  const { ui } = await until(() => FGUIManager.ins.getActivePanel(views.VQGuildWonderView2.uiName));
  await play(600);
  expect([ui.m_btn_donate, ui.m_btn_add, ui.m_btn_build].every(canTap)).toBe(true);
  // They stand around it: no finger pulls the map away below them.
  const place = scene().stagePosOf(x, y);
  drag(ui.m_mask, 150, 0);
  expect(scene().stagePosOf(x, y)).toEqual(place);
});

test.each(["the state", "the map's file"])(
  "without %s the player is back in his chapter",
  async (what) => {
    const { bar } = await startOnMainScreen({ prepare });
    vi.spyOn(console, "warn").mockImplementation(() => {});
    const told = notices();
    if (what === "the state") {
      // No state is there, and the request for it is muted, so none will ever come.
      VQGuildSLGDataMgr.ins._unionCampsiteDataMap = {};
      vi.spyOn(VQGuildSLGDataMgr.ins, "sendSLGInfoRequire").mockImplementation(() => {});
    } else {
      const { transport } = http;
      // Only requests for the map's file fail. The others go on to the former transport, as the
      // chapter needs its own files afterwards.
      http.transport = async (request) =>
        request.url.includes("map/slg") ? { ok: false, text: "" } : transport(request);
    }
    tap(bar.ui.m_guildBtn);
    await play(5000);
    // After 5 seconds he is still waiting on the guild's page. The loading view has to exist and
    // not be lifting; if it were gone, the value would be undefined and not false.
    expect(bar.getSelectIdx()).toBe(MainBottomBtnEm.Guild);
    if (what === "the state")
      expect(FGUIManager.ins.getPanel(views.VQExploreLoadingView.uiName)?.isLifting).toBe(false);
    // By 19 seconds in all the game must have given up, told him so and led him back.
    await play(14_000);
    expect(told).toContain("团里的地图没能打开，先回去探险吧");
    expect(bar.getSelectIdx()).toBe(MainBottomBtnEm.TanBao);
    await until(() => objects().getFirstHeroObj() && !worldMgr().isPaused);
    expect(stage.input.enabled).toBe(true);
  },
);

test("who leaves the page while the map loads finds it on his return", async () => {
  const { bar } = await startOnMainScreen({ prepare });
  const told = notices();
  tap(bar.ui.m_guildBtn);
  // One step of a minute, without frames between, as when the page was left. It is longer than the
  // 19 seconds after which the test above expects the map to be given up, so it must not count as
  // waiting.
  clock.step(60_000);
  await until(() => scene().running);
  expect([told, bar.getSelectIdx()]).toEqual([[], MainBottomBtnEm.Guild]);
});

test("a find that he could not be led to is forgotten by his next visit", async () => {
  const { bar } = await startOnMainScreen({ prepare });
  vi.spyOn(console, "warn").mockImplementation(() => {});
  const told = notices();
  const { transport } = http;
  http.transport = async (request) =>
    request.url.includes("map/slg") ? { ok: false, text: "" } : transport(request);
  SLGEventMgr.ins.follow("a find");
  await until(() => told.includes("团里的地图没能打开，先回去探险吧"));
  // From here on the map can load again, so only a find that was still remembered could bring the
  // notice about coming too late.
  http.transport = transport;
  await play(1000);
  // Neither is one from which another mode has called him away.
  SLGEventMgr.ins.follow("a find");
  tricks().enterNormal();
  await until(() => world().isWorldLoaded);
  await play(1000);
  tap(bar.ui.m_guildBtn);
  await until(() => scene().running);
  await play(600);
  expect(told).not.toContain("来晚一步，那儿已经空了");

  // Nor is the worm, to which he was on his way from abroad.
  VQGuildSLGDataMgr.ins._curGuildId = "abroad";
  goToWorm();
  tricks().enterNormal();
  // Listened for only now, so that nothing from before counts. The event below tells that the
  // map's objects are there, and no trip to the worm may follow from it.
  const led = heard(EventName.VQ_SLG_SET_MAP_POS_TO_SANDWORM);
  E.ins.event(EventName.VQ_SLG_GET_SLG_MAP_OBJ_INIT_SUCCESS);
  expect(led).toEqual([]);
});

test.each(["comes", "fails"])(
  "who turns back before the map's script %s is in his chapter",
  async (how) => {
    const isCovered = () => FGUIManager.ins.getPanel(views.VQExploreLoadingView.uiName);
    await startOnMainScreen({ prepare });
    tapText("探宝团");
    await until(isCovered);
    // Does nothing at first, so that it can be called in both cases. In the failing one it becomes
    // the reject of the promise that the managers wait for.
    let fail = (_: Error) => {};
    const managers = vi.spyOn(Latecomers.ins, "come");
    if (how === "fails") managers.mockReturnValue(new Promise((_, reject) => (fail = reject)));
    const report = vi.spyOn(faults, "report");
    tricks().onGuildTinyWorldDataChange(); // the map's data have come anew
    // Each await lets the waiting promise callbacks run, without playing a frame. He turns back
    // while the request for the script is still open.
    for (let step = 0; step < 5; step++) await null; // the script has been asked for
    tricks().enterNormal();
    // The failure comes after he has turned back, when nobody wants the map any more. It may
    // neither be reported nor keep the chapter from loading.
    fail(new Error("offline"));
    await until(() => world().isWorldLoaded && !isCovered());
    // Exactly one hero: the chapter has been set up once, not a second time by the loading that
    // was given up.
    expect([scene().running, objects().getHeroObjs().length]).toEqual([false, 1]);
    expect(report).not.toHaveBeenCalled();
  },
);
