/*
 * Checks the maze from its layouts up to the guild's rewards. Two tests work on plain data: the
 * generated layers and findPath. The other three start a game, act through taps, the controller or
 * raw commands, and reach into the server's side to change stocks, guilds and the clock. As wayTo
 * and layoutOn take the layout from the server's own generator, the tests know where treasures and
 * guards lie before a slab is opened. Within a game each step builds on the state the last one
 * left, so the order of steps matters.
 */
import { expect, test } from "vitest";
import { tap } from "../../../../engine";
import { layoutOfLayer } from "../../../../server/features/restrictArea/layouts";
import { linesIn } from "../../../../server/features/chat/lines";
import { setUpPlayer } from "../../../../server/features/development";
import { findsAlone, findsOfGuild, weekOf } from "../../../../server/features/restrictArea";
import { foundGuild, joinGuild, LEFT_MAIL } from "../../../../server/guilds";
import { grant, pay } from "../../../../server/players";
import { play, until } from "../../../../testing/bench";
import { ask } from "../../../../testing/commands";
import { fightUntil, openBattleScreen, skipFight, startFighter } from "../../../../testing/fights";
import { notices } from "../../../../testing/heard";
import { moveClock, restartServer } from "../../../../testing/server";
import type { RunningGame } from "../../../../testing/startGame";
import { opened, tapThrough } from "../../../../testing/walking";
import { GameSocketManager } from "../../../loginmodule/manager/GameSocketManager";
import { eCmdType } from "../../../message/commands";
import {
  eChatType,
  enumChatType,
  eTeamtype,
  FightEndCode,
  RestrictGridContent,
} from "../../../message/enums";
import { CurrencyGS2C } from "../../../message/game/CurrencyGS2C";
import { readCard } from "../../../message/vq/chatCards";
import { ChatManager } from "../../manager/ChatManager";
import { DC, GSMIns } from "../../manager/DataCenter";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { RestrictAreaTbl } from "../../tbl";
import { SECONDS_PER_HOUR, SECONDS_PER_WEEK } from "../../utils/calendar";
import { ChatContentVo } from "../chat/ChatContentVo";
import { JumpView } from "../jump/JumpView";
import { findPath } from "./findPath";
import { ACTION_POINT, guardFightId, MAZE_SIDE } from "./rules";
import { VQRestrictAreaCtrl } from "./VQRestrictAreaCtrl";

const MAZE = 1229;
const { Fight, Fight2, Treasure } = RestrictGridContent;
const { VQRestrictAreaMainViewKey: MAIN, VQRestrictAreaAchieveViewKey: ACHIEVE } = UINameConst;
/**
 * Slabs are numbered row by row: with a side of 5, slab 7 is x 2, y 1, and 2 + 1 * 5 leads back to
 * 7.
 */
const pointOf = (at: number) => ({ x: at % MAZE_SIDE, y: Math.floor(at / MAZE_SIDE) });

/** From the first slab to one that holds this, past nobody. */
function wayTo(cells: readonly number[], goal: number) {
  // Both kinds of fight close a slab here. A goal that holds one can still be reached, since
  // findPath exempts the goal.
  const isOpen = (x: number, y: number) => ![Fight, Fight2].includes(cells[x + y * MAZE_SIDE]);
  const lines = Array.from({ length: MAZE_SIDE }, (_, at) => at);
  // The outer list runs over x because findPath reads grid[x][y]; Number turns a closed slab into
  // 1 and an open one into 0.
  const grid = lines.map((x) => lines.map((y) => Number(!isOpen(x, y))));
  return findPath(pointOf(0), pointOf(goal), grid).map(({ x, y }) => x + y * MAZE_SIDE);
}

/**
 * Looks up myLayer at each call, so once the dog has gone down the same helper yields the new
 * layer's slabs.
 */
const layoutOn = ({ server }: RunningGame) => {
  const { area, myLayer } = VQRestrictAreaCtrl.ins.data;
  return layoutOfLayer(RestrictAreaTbl.getCfg(area)!, weekOf(server).seed, myLayer);
};

test("every layer holds what its row says, and all of its treasures lie on an open way", () => {
  for (let seed = 1; seed <= 400; seed++)
    for (const area of RestrictAreaTbl.rows) {
      // The remainder keeps the layer between 0 and map_number - 1, and lets the seeds spread over
      // all the layers of an area.
      const cells = layoutOfLayer(area, seed, seed % area.map_number);
      const treasures = cells.flatMap((content, at) => (content === Treasure ? at : []));
      expect(treasures.length).toBe(area.treasure);
      expect(cells.filter((content) => content === Fight).length).toBe(1);
      // No way at all would have length 0, and a treasure on the first slab length 1, so both fail
      // here.
      for (const at of treasures) expect(wayTo(cells, at).length).toBeGreaterThan(1);
    }
});

// The second case closes the column x = 1 except at the bottom: 4 steps down, 4 across and 4 up,
// with the start counted, make 13 cells. In the last case 3 and 9 are the only neighbours of the
// corner slab 4, so the way is empty.
test.each([
  { walls: [], to: 24, steps: 9 },
  { walls: [1, 6, 11, 16], to: 4, steps: 13 },
  { walls: [4, 8, 9], to: 4, steps: 5 }, // a closed goal can be stepped on
  { walls: [3, 9, 4], to: 4, steps: 0 }, // but nothing before it
])("the way past $walls to $to has $steps cells", ({ walls, to, steps }) => {
  const lines = Array.from({ length: MAZE_SIDE }, (_, at) => at);
  const grid = lines.map((x) => lines.map((y) => Number(walls.includes(x + y * MAZE_SIDE))));
  expect(findPath(pointOf(0), pointOf(to), grid).length).toBe(steps);
});

test("from the play hub: the dog finds a layer's treasures and goes down; the week pays, and a new one begins", async () => {
  let running: RunningGame = await startFighter({ cLv: 12, stock: { [ACTION_POINT]: 30 } });
  await tapThrough("玩法", "冒险", "禁地迷宫");
  const view = await opened(MAIN);
  await play(500);
  // The way is counted from slab 0 wherever the dog stands, so a later call first sends him back
  // to the slab next to the start. Each tap waits until he has landed and no automatic step is
  // pending.
  const walkTo = async (goal: number) => {
    for (const cell of wayTo(layoutOn(running), goal).slice(1)) {
      tap(view.cells[cell]);
      await until(() => !view.flying && !view._isAutoNext && view.currPosIndex === cell);
    }
  };
  const treasures = () =>
    layoutOn(running).flatMap((content, at) => (content === Treasure ? at : []));

  // The next slab is tapped while the first is being opened, and the third has to wait for an hour.
  const [, first, next, third] = wayTo(layoutOn(running), treasures().at(-1)!);
  tap(view.cells[first]);
  await play(200);
  tap(view.cells[next]);
  // Only the second slab is awaited: reaching it shows that the tap made during the first step was
  // kept and not dropped.
  await until(() => view.currPosIndex === next && !view.flying);
  const { player } = running;
  const said = notices();
  // Takes all the points he has left on the server and sends the client the outcome, so that the
  // next tap meets an empty stock.
  player.send(pay(player, [[ACTION_POINT, DC.getItemCostNum(ACTION_POINT)]]));
  await play();
  tap(view.cells[third]);
  expect(said).toEqual(["行动力用完了，歇一会儿"]);
  await moveClock(player.server, SECONDS_PER_HOUR);
  expect(DC.getItemCostNum(ACTION_POINT)).toBe(1);
  grant(player, [[ACTION_POINT, 29]]);
  // grant changes the stock on the server alone, so the client is told the new total: the 1 point
  // from the hour plus 29.
  player.send(CurrencyGS2C.with({ key: ACTION_POINT, val: 30 }));

  for (const at of treasures()) await walkTo(at);
  expect([view._targetCount, view.ui.m_down.visible]).toEqual([2, true]);
  // Noted before he goes down, to show below that neither the descent nor the reconnection changes
  // the stock.
  const points = view.getActionPoint();
  tap(view.ui.m_down);
  // Gives the tap a moment to leave before the connection is cut; without it the server might
  // never hear of the descent.
  await play(1);
  running.network.cut(); // He is down, and the word of it is lost.
  await until(() => view.layer === 1 && !GameSocketManager.ins.isReconnecting);
  await play(500);
  expect([view.getActionPoint(), view.ui.m_down.visible]).toEqual([points, false]);
  // Who wants to look round while a step is on its way does so once that is done.
  running.network.isHeld = true;
  tap(view.cells[wayTo(layoutOn(running), treasures()[0])[1]]);
  await play(600);
  tap(view.ui.m_btn_left);
  // With the network held, the tap on the left button must not change the layer yet; the switch to
  // layer 0 comes after the release.
  expect([view.flying, view.layer]).toEqual([false, 1]);
  running.network.isHeld = false;
  await until(() => view.layer === 0 && !view.flying);
  tap(view.ui.m_btn_right);
  await walkTo(treasures()[0]);

  expect(view.ui.m_btn_achieve.m_red.visible).toBe(true);
  await tapThrough("团里的收成");
  await opened(ACHIEVE);
  await tapThrough("领取");
  await until(() => VQRestrictAreaCtrl.ins.data.takenRewardIdx.length === 1);
  const { layerData, restricPoint } = VQRestrictAreaCtrl.ins.data;
  // Copied before the restart, so that the comparison doesn't rest on objects that the running
  // game may still change.
  const before = structuredClone({ layers: [...layerData.keys()], restricPoint });
  running = await restartServer(running);
  // Fetched again after the restart, so the checks below read what the client holds now.
  const { data } = VQRestrictAreaCtrl.ins;
  expect({ layers: [...data.layerData.keys()], restricPoint: data.restricPoint }).toEqual(before);
  expect(data.takenRewardIdx).toEqual([1]);

  expect(view.ui.m_log.numItems).toBeGreaterThan(0);
  // A guild that he joins has found less than he had alone: what it has reached is claimed there.
  const leader = setUpPlayer(running.server, { account: "团长", sample: "created" });
  const guild = foundGuild(leader, "点灯人");
  // Sets both totals directly on the server: 80 for the guild, 150 for what he found alone. They
  // have to be in place before he joins, as joining is what settles the rewards.
  [findsOfGuild(guild).points, findsAlone(running.player).points] = [80, 150];
  joinGuild(running.player, guild);
  await until(() => data.takenRewardIdx.length === 2);
  // Reward 3 counts as taken without a tap and exactly one mail arrives, while 2 stays out of the
  // list and can still be claimed.
  expect(data.takenRewardIdx).toEqual([1, 3]);
  const { mailArr } = DC.selfVo.mailData;
  expect(mailArr.filter(({ mailCfgId }) => mailCfgId === LEFT_MAIL)).toHaveLength(1);
  const told = notices();
  await moveClock(running.server, SECONDS_PER_WEEK);
  // Counting the matches, not just looking for one, also catches a notice that is given twice.
  expect(told.filter((text) => text === "新的一周，石板重新铺过了")).toHaveLength(1);
  expect(view.ui.m_log.numItems).toBe(0);
  expect([data.myLayer, data.restricPoint, data.takenRewardIdx]).toEqual([0, 0, []]);
  expect(DC.getItemCostNum(ACTION_POINT)).toBeGreaterThanOrEqual(20);
});

test("who holds a slab is beaten by the player's own team, and the maze comes back; leaving him costs the step", async () => {
  const running = await startFighter({ cLv: 12, shipGrade: 60, stock: { [ACTION_POINT]: 30 } });
  JumpView.jump(MAZE);
  const view = await opened(MAIN);
  await play(500);
  const guard = layoutOn(running).indexOf(Fight);
  // The grid is open throughout, so this way heeds no guards; leaving out its first and last cells
  // stops the dog right beside the guard.
  const way = findPath(
    pointOf(0),
    pointOf(guard),
    Array.from({ length: MAZE_SIDE }, () => Array<number>(MAZE_SIDE).fill(0)),
  );
  for (const { x, y } of way.slice(1, -1)) {
    const cell = x + y * MAZE_SIDE;
    // One who is scared off by the dog may need a second try.
    while (view.currPosIndex !== cell || view.flying) {
      if (!view.flying) tap(view.cells[cell]);
      await play(200);
    }
  }
  const points = view.getActionPoint();
  const row = guardFightId(0, guard);
  // The void fight has to come first. Both checks start from the same points, and the second fight
  // uses one up, so in reverse order the void one would find a point missing.
  for (const [isVoid, cost] of [
    [1, 0],
    [0, 1],
  ]) {
    // Starts and ends the fight by command, without the battle screen, so that only the charge for
    // leaving is measured.
    await ask(eCmdType.teamFight, [eTeamtype.wangWangMaze, row, 0, 0, 0], ["[]"]);
    GSMIns.send(eCmdType.teamFightEnd, [eTeamtype.wangWangMaze, row, FightEndCode.Cancel, isVoid]);
    await play();
    expect(view.getActionPoint()).toBe(points - cost);
  }

  // Hands back the maze view opened after the battle; callers go on with that one instead of the
  // view they passed in.
  const fight = async (from: typeof view) => {
    tap(from.cells[guard]);
    await until(openBattleScreen);
    await skipFight();
    await fightUntil(() => !openBattleScreen());
    const back = await opened(MAIN);
    await play(500);
    return back;
  };
  const { propFight, deputyData } = running.player.data;
  // Copies are needed because the next lines overwrite the same object and empty the same array;
  // plain references would lose the old strength and team.
  const [strength, team] = [{ ...propFight }, [...deputyData.deputyPosArr]];
  // With 1 attack, 1 health and no team the first fight is sure to be lost, which shows that the
  // player's own strength decides it.
  Object.assign(propFight, { ATK: 1, HP: 1, DEF: 0 });
  deputyData.deputyPosArr.length = 0;
  const told = notices();
  // Whom the dog meets while he reads something else waits for another tap.
  tap(view.cells[guard]);
  tap(view.ui.m_btn_achieve);
  await until(() => told.includes("有人守着这块石板，得亲自上"));
  await play(600);
  expect(openBattleScreen()).toBeUndefined();
  (await opened(ACHIEVE)).close();
  await play(600);
  const beaten = await fight(view);
  expect(told).toContain("没打过，它还守着这块石板");
  Object.assign(propFight, strength);
  deputyData.deputyPosArr.push(...team);
  const again = await fight(beaten);
  // After the win the dog stands on the guard's slab, the slab is recorded as opened with Fight as
  // its content, and the reward view lies on top.
  expect([
    again.currPosIndex,
    VQRestrictAreaCtrl.ins.data.layerData.get(0)?.openedGrid[guard],
    FGUIManager.ins.topPageName,
  ]).toEqual([guard, Fight, UINameConst.VQGetRewardView.uiName]);
});

test("maps are shared and asked for with one wait, to the second", async () => {
  const running = await startFighter({ cLv: 12, inGuild: true });
  const ctrl = VQRestrictAreaCtrl.ins;
  const told = notices();
  // The request starts the wait, and the share right after it is turned down, so the two use one
  // timer.
  expect([ctrl.requestMap(0), ctrl.shareMap(0)]).toEqual([true, false]);
  expect(told).toContain("发送请求或分享地图信息需要间隔5分钟");
  await play(500);
  // The wait is 300 seconds: at 290 a share is still refused, and the 15 added further down bring
  // it to 305.
  await moveClock(running.server, 290);
  expect(ctrl.shareMap(0)).toBe(false);
  // A mate has looked for the map meanwhile, and his card opens it.
  const answer = linesIn(running.player, enumChatType.family).at(-1);
  const card = readCard(answer?.z7z8Str ?? "");
  expect(card?.kind).toBe(eChatType.RestrictAnswer);
  ChatManager.ins.openCard(ChatContentVo.with({ type: card?.kind, card: card?.data }));
  const { ui } = await opened(UINameConst.VQRestrictAreaShareMapViewKey);
  // A button that isn't grayed shows that the card's map belongs to the current maze; the list has
  // all 25 slabs, opened or not.
  expect([ui.m_btn_go.grayed, ui.m_list.numItems]).toEqual([false, 25]);
  tap(ui.m_btn_go);
  await opened(MAIN);
  await moveClock(running.server, 15);
  // What is refused makes nobody wait, and is not told as shared.
  told.length = 0;
  running.network.refuses = () => true;
  // True only says that the share was sent: the server refuses this one, and yet the next call
  // gets true again, so no wait has begun.
  expect(ctrl.shareMap(0)).toBe(true);
  await play();
  running.network.refuses = undefined;
  expect(ctrl.shareMap(0)).toBe(true);
  await play();
  expect(told).toEqual(["条件未达成", "【分享成功】地图分享已发往聊天频道"]);
  // The share that went through has started the wait anew.
  expect(ctrl.shareMap(0)).toBe(false);
});
