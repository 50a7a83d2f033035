/*
 * Plays the side towers through the client's own screens while holding the server's player and
 * maze runs in the same process, so a case can set up progress on the server and then tap what is
 * drawn. Cases that need a player begin with climber; the countdown texts are checked without one.
 * A change made straight in the server's data is not seen by the client until a command's answer
 * or a push carries it over. Held or cut lines and a moved clock stand for late answers, lost
 * requests and the end of a tower.
 */
import { expect, test, vi } from "vitest";
import { tap, tapText, textsOnScreen } from "../../../../engine";
import { mazeRunsOf } from "../../../../server/features/sideModes/sideMazes";
import { noteFloor } from "../../../../server/features/sideModes/sideTowers";
import { Refused } from "../../../../server/refuse";
import { play, until } from "../../../../testing/bench";
import { ask, expectSameStock } from "../../../../testing/commands";
import { fightUntil, openSettlement, startFighter } from "../../../../testing/fights";
import { heard, notices } from "../../../../testing/heard";
import { moveClock, restartServer } from "../../../../testing/server";
import { opened, tapThrough } from "../../../../testing/walking";
import { isBack } from "../../../../testing/windows";
import { eCmdType, toJson } from "../../../message/commands";
import { OneExploresideTownData } from "../../../message/vq/VQExploreProgressMsg";
import { DC, GSMIns } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { VQExploreSideFBTbl, VQExploreSideTownSettingTbl, VQExploreSideTownTbl } from "../../tbl";
import { SECONDS_PER_DAY } from "../../utils/calendar";
import { JumpView } from "../jump/JumpView";
import { VQMailMgr } from "../VQMail/VQMailMgr";
import { DONE, isReachable, MazeNodeType } from "./rules";
import { settlementText } from "./view/VQYTRankView";
import { VQExploreSideYTMgr } from "./VQExploreSideYTMgr";

const TOWER = 1256;
/**
 * The 100 POWER has to cover the price of a floor, which the first case measures as 20.
 */
const climber = () => startFighter({ cLv: 12, stock: { POWER: 100 } });

test("a floor is paid once, walked to its end, and its timed reward claimed", async () => {
  const running = await climber();
  // Read before the first entry, so that the difference taken after the second entry shows one
  // payment and not two.
  const stamina = DC.getItemCostNum("POWER");
  JumpView.jump(TOWER);
  await until("进入");
  await play(300);
  tapText("进入");
  tapText("雾杉林"); // The maze that he has paid for opens all the same.
  tap((await opened(UINameConst.VQExploreSideFBView)).ui.m_btn_back);
  await opened(UINameConst.VQExploreSideYTView);
  await ask(eCmdType.sideFB_init, [1]); // As when the maze's load is answered late: he stays out.
  // This run is the server's own object: statuses written to it count as progress there, and the
  // loop below reads from it what each tap has led to.
  const [maze, run] = [VQExploreSideFBTbl.getCfg(1)!, mazeRunsOf(running.player).get(1)!];
  // One fight of the four is enough to watch.
  for (const xy of ["1_2", "3_2", "3_1"]) run.event[xy].status = DONE;
  await tapThrough("继续");
  const view = await opened(UINameConst.VQExploreSideFBView);
  await play(300);
  expect(stamina - DC.getItemCostNum("POWER")).toBe(20);

  // Each turn opens the first cell that the server's run lets him reach. A fight has to be won and
  // its settlement closed before the turn ends, because the maze screen holds the step back until
  // the battle is over.
  while (!run.isOver) {
    const xy = Object.keys(run.event).find((one) => isReachable(maze, run, one))!;
    tap(view.board!.cells.get(xy)!.thing);
    if (run.event[xy].type === MazeNodeType.Fight) {
      await fightUntil(openSettlement);
      await play(600);
      openSettlement()?.onClosePanel();
    }
    await play(800);
    expect(run.event[xy].status).toBe(DONE);
  }
  await until("探索完毕!");
  await tapThrough("确定", "领取");
  await play(600);

  // What is expected from here on has outlived a restart: land 1 has floor 1 climbed, and s: 1
  // marks its timed reward as taken. Floor 3 is still locked, since floor 2 has not been climbed.
  const { player } = await restartServer(running);
  expect(DC.selfVo.sideTData).toMatchObject({ curMapDic: { 1: 1 }, stDic: { 1: { s: 1 } } });
  expect((await ask(eCmdType.sideFB_init, [3])).refusal).toBe(Refused.LayerLocked);
  expectSameStock(player);
});

test("each land's tower shows the floor to climb next, wherever the one before was scrolled to", async () => {
  await climber();
  // Six floors climbed in land 2 make the seventh the next one, while the first land has none and
  // starts at floor 1. The list must therefore move both ways between the two.
  DC.selfVo.sideTData.curMapDic[2] = 6;
  JumpView.jump(TOWER);
  for (const [land, floor] of [
    ["竹溪", "第1层"],
    ["雾杉林", "第7层"],
  ]) {
    await tapThrough(land);
    await play(300);
    const { ui } = await opened(UINameConst.VQExploreSideYTView);
    const next = ui.m_floors.cells.find(({ m_floorNum }) => m_floorNum.title.startsWith(floor))!;
    // The row's place within the visible window: it is wholly in sight if its top is not above 0
    // and its bottom not below the list's height.
    const top = next.y - ui.m_floors.scrollPane.posY;
    expect([top >= 0, top + next.height <= ui.m_floors.height], land).toEqual([true, true]);
  }
});

test("the main screen's way to the towers leads to the one that owes a reward", async () => {
  const { server, player } = await climber();
  // The first floor of land 2 is noted as climbed just now with its reward untaken, so the tower
  // screen must choose land 2 without being told.
  const [floor] = VQExploreSideTownTbl.rows.filter(({ mapid }) => mapid === 2);
  noteFloor(player, floor, server.now);
  await play(300);
  await tapThrough("支线塔");
  expect((await opened(UINameConst.VQExploreSideYTView)).selectLand).toBe(2);
});

test("the final box wants all its keys, and opens once", async () => {
  const running = await climber();
  const { network, player } = running;
  // With two floors climbed, floor 3 may be entered.
  player.data.sideTData.curMapDic[1] = 2;
  network.isHeld = true;
  VQExploreSideYTMgr.enterSideYTFight(3);
  await until(() => FGUIManager.ins.getActivePanel(UINameConst.VQExploreSideFBView.uiName));
  network.isHeld = false;
  network.cut(); // The maze has been asked for, and comes with the next line.
  await until(() => isBack(running));
  const { ui } = await opened(UINameConst.VQExploreSideFBView);
  const said = notices();
  // The last step through another maze is answered late.
  const other = { event: {}, isOver: true, isReward: false };
  // The view shows maze 3 and must pass over this answer for maze 1. Were it taken, isOver would
  // make the box say 迷宫已结束 instead of the expected 钥匙不足.
  player.push(eCmdType.sideFB_event, { numbers: [1, 1, 2], texts: [toJson(other), ""] });
  const tapBox = async () => {
    await play(300);
    tap(ui.m_rewardComp2);
    await play(300);
    return said.at(-1);
  };
  expect(await tapBox()).toBe("钥匙不足");
  // The screen stops the tap by itself, so the command is also sent directly to see that the
  // server counts the keys too.
  expect((await ask(eCmdType.sideFB_reward, [3])).refusal).toBe(Refused.ConditionUnmet);
  for (const node of Object.values(mazeRunsOf(player).get(3)!.event))
    if (node.type === MazeNodeType.Key) node.status = DONE;
  // The keys were marked on the server alone; asking for the run again brings them to the screen.
  await ask(eCmdType.sideFB_init, [3]);
  // This tap takes the reward, and the next one must find it taken.
  await tapBox();
  expect(await tapBox()).toBe("已领取奖励");
  expectSameStock(player);
});

test("a ranking is asked for until it comes, kept for a minute, and paid once when the tower ends", async () => {
  const { server, player, network } = await climber();
  await ask(eCmdType.sideFB_init, [1]);
  mazeRunsOf(player).get(1)!.event["1_4"].status = DONE;
  await ask(eCmdType.sideFB_event, [1, 1, 3]);
  const sent = vi.spyOn(GSMIns, "sendServer");
  const told = heard(EventName.VQ_EXPLORE_SIDE_YT_RANK_CHANGED);
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQYTRankView, { args: 1 });
  await until(() => sent.mock.calls.length);
  // The request has gone out but its answer is lost with the line, so the ranking can arrive only
  // if it is asked for again.
  network.cut();
  await until(() => told.length);
  sent.mockClear();
  told.length = 0;
  VQExploreSideYTMgr.ins.reqYTRank(1);
  // Within the minute nothing is sent, yet the kept ranking is still announced once, so a screen
  // that has just opened gets its rows.
  expect([sent.mock.calls.length, told.length]).toEqual([0, 1]);

  const floor = OneExploresideTownData.with({ tId: 1, t: server.now });
  player.data.sideTData.stDic[1] = floor;
  // The time left is read anew in each round: the first goes a day beyond the end of the tower,
  // the second a day further. One mail after both shows that the ranking is not paid twice.
  for (let day = 0; day < 2; day++)
    await moveClock(server, VQExploreSideYTMgr.getLessTime(1) + SECONDS_PER_DAY);
  const { mailId } = VQExploreSideTownSettingTbl.getCfg(1)!;
  expect(VQMailMgr.getMailDataById(mailId)).toHaveLength(1);
  // The timed reward of a floor that nobody has taken comes along.
  const mails = [3600, mailId].flatMap((kind) => VQMailMgr.getMailDataById(kind));
  // These are the ids of single mails, whereas the mailId of the settings above names a kind of
  // mail.
  const ids = mails.map((mail) => mail.mailId);
  const { value1 } = await ask(eCmdType.mailDatas, [], [toJson(ids)]);
  expect(floor.s).toBe(1);
  expect(value1.join()).toMatch(/支线塔.*竹溪支线塔的榜/s);
  expect(VQExploreSideYTMgr.getLessTime(1)).toBe(0);

  // From a tower that still runs to the ended one: its screen is drawn once, and stays as he scrolls it.
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQExploreSideYTView, { args: 4 });
  const towers = await opened(UINameConst.VQExploreSideYTView);
  expect([towers.selectLand, towers.refreshTime()]).toEqual([4, true]);
  const asked = vi.spyOn(VQExploreSideYTMgr.ins, "reqYTRank");
  tap(towers.ui.m_list_maps.cells[0]);
  // Longer than the one-second tick, so a second choice of the same land by the timer would show
  // up as a second request.
  await play(1500);
  expect(asked.mock.calls).toEqual([[1]]);

  // The ranking fetched by the tap is still less than a minute old, so its age cannot be the cause
  // of the request expected below.
  noteFloor(player, VQExploreSideTownTbl.getCfg(2)!, server.now);
  await play(300);
  sent.mockClear();
  VQExploreSideYTMgr.ins.reqYTRank(1); // A floor has changed his own line of it.
  expect(sent).toHaveBeenCalledOnce();
});

// 90061 seconds are one day, one hour, one minute and one second: from a day upwards the minutes
// are dropped. 3599 is 59 minutes and 59 seconds, and the seconds are cut off, not rounded up.
test.each([
  [90_061, "1天01时后结算"],
  [3599, "00时59分后结算"],
  [0, "已结算"],
])("%i seconds read %s", (seconds, text) => expect(settlementText(seconds)).toBe(text));

test("the editor loads a maze, keeps its start, and makes a node of a cell that is given children", async () => {
  await climber();
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQExploreSideFBEditView, { args: 1 });
  const view = await opened(UINameConst.VQExploreSideFBEditView);
  const said = notices();
  // The editor takes a text over on blur; setting it alone changes nothing.
  const typeChildren = (text: string) => {
    view.ui.m_childInput.text = text;
    view.ui.m_childInput.m_input.event("blur");
  };
  typeChildren("");
  tap(view.ui.m_list.cellAt(13)!);
  expect(said).toEqual(["请选择节点", "起点不能改变类型"]);
  // The maze is four cells wide, so index 11 is column 11 % 4 + 1 = 4 and row floor(11 / 4) + 1 =
  // 3, the empty cell 4_3. Index 13 above is 2_4 by the same count, the start.
  tap(view.ui.m_list.cellAt(11)!);
  typeChildren("4_2,4_4");
  expect(view._jsonData["4_3"].nextXY).toEqual(["4_2", "4_4"]);
  expect(textsOnScreen()).toContain("4_3");
  // The edit went into the editor's copy, and the table has no such node.
  expect(VQExploreSideFBTbl.getCfg(1)?.node["4_3"]).toBeUndefined();
});
