/*
 * Starts the main screen against a test server, changes the player's data and then reads what
 * calls him. Some tests ask `lit` for the titles of the entrances that show a dot, others read the
 * counts of nodes in the reddot tree itself. Changes reach the client either as messages handed to
 * it directly, or by altering the player on the server and then calling `sync` or `send`. Frames
 * have to play between a change and the look at its effect, since answers and recounts take time.
 */
import { expect, onTestFinished, test } from "vitest";
import type { DisplayNode } from "../../../../engine";
import { count, giveTitleTasks, grant, sync } from "../../../../server/players";
import { setUpPlayer } from "../../../../server/features/development";
import { LONG_FRAME_MS, play, until } from "../../../../testing/bench";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import { recordWith } from "../../../../testing/records";
import { moveClock } from "../../../../testing/server";
import { eCmdType } from "../../../message/commands";
import { ActiveClaimKind, enumStatus, ServerCounter } from "../../../message/enums";
import { GetAchievementMSG } from "../../../message/game/AchievementMsg";
import { ActiveMsg } from "../../../message/game/DailyTaskMsg";
import { InventoryAddGS2C } from "../../../message/game/Inventory";
import { ItemGS2C } from "../../../message/game/ItemGS2C";
import { OneMailBase, UserMailList } from "../../../message/game/MailMsg";
import { EquipPutonC2GS } from "../../../message/game/UserEquipMsg";
import { DataCenter, DC, GSMIns } from "../../manager/DataCenter";
import { TaskState, VQGamePlayTbl, VQPlayerLevelTbl } from "../../tbl";
import { DateUtil } from "../../utils/DateUitl";
import { ServerTime } from "../../utils/ServerTime";
import { EquipMgr } from "../VQEquip/EquipMgr";
import { pendingUnlockTime } from "../VQPlayerLevel/levelUpTasks";
import { VQPresentMgr } from "../VQPresent/VQPresentMgr";
import { VQReddotConst as red } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import type { VQReddotNode } from "../VQReddot/VQReddotNode";
import { branchTasks, claimableAchievements } from "../VQTask/goals";
import { TaskMainCtrl } from "../VQTask/TaskMainCtrl";

type Started = Awaited<ReturnType<typeof startOnMainScreen>>;

/** The entrances that show a dot, once the server's answers are in. */
async function lit({ main, bar }: Started): Promise<string[]> {
  // Answers and recounts need frames; a dot read at once could still be the old one.
  await play(300);
  const { m_function: left, m_midBtns, m_btn_menu, m_btn_mail } = main.ui;
  const entrances = [left.m_daily, left.m_playerLv, m_btn_menu, m_btn_mail];
  // The order here is the order of the titles in the result, and the tests compare whole lists:
  // tasks, title, menu, mail, equipment, pets.
  return [...entrances, m_midBtns.m_btn_equip_detail, bar.ui.m_petBtn]
    .filter(({ m_red }) => m_red.visible)
    .map(({ title }) => title);
}

/**
 * Only sends. The dot changes once the answer is in, so a caller goes through `lit` before it
 * judges.
 */
const claim = (cfgId: number, type = ActiveClaimKind.Daily) =>
  GSMIns.sendServer(recordWith(ActiveMsg, { type, cfgId }));

test.each([
  { player: "created", dots: [] },
  { player: "seasoned", dots: ["任务", "头衔", "菜单", "装备", "灵兽"] },
] as const)("a $player player arrives to the dots $dots", async ({ player, dots }) => {
  expect(await lit(await startOnMainScreen({ player }))).toEqual(dots);
});

/** Festivals: the entrance of the activities counts them all. */
const ACTIVITIES =
  /^(activityPos|dailyOptimization|rareTreasure|digging|lanternFair|daoHangDianDiao|trialTask|kaiFu|DaMoFengQi|ZhenHunShiLian|lingshoushilian|NanLingXuYing|WuYi2026)/;
/** They call only where they lie: offers, shops that merely have something he can pay for, a second mark. */
const AT_HOME: readonly string[] = [
  ...[red.pushGift, red.question, red.hangUpSjBoss, red.playJiJingZhiGuLogin],
  ...[red.horcruxShop, red.playLadderShop, red.playRogueShop],
];
/** `VQPresent`: 战力到20万. */
const POWER_GIFT = 13;
/** Their entrances on the main screen come later. */
const NOT_YET = /^(relicsExploreEnough2|gambleStone)/;

test("whatever calls anywhere calls from the main screen on, as a gift for his power", async () => {
  await startOnMainScreen();
  const tree = VQReddotManager.ins;
  // A row names its node by a key of the reddot constants. Rows without `red` leave a falsy entry.
  const plays = VQGamePlayTbl.getAllCfg().map((row) => row.red && red[row.red]);
  // Climbs from a badge's parent to the root, and one hidden ancestor is enough for a no. The
  // badge's own visibility is not asked, as it may just have nothing to tell. What lies in
  // `menuComp` does not count: it has to lead out by another way.
  const isSeen = (node: DisplayNode | null): boolean =>
    !node || (node.visible && node.name !== "menuComp" && isSeen(node.parent));
  // A node reaches the player if it, or some node above it, belongs to a play or has a badge in
  // sight. At a node without parents `some` gives false, which ends the climb.
  const leadsOut = (node: VQReddotNode): boolean =>
    plays.includes(node.name) ||
    node.reddotArr.some((badge) => isSeen(badge.parent)) ||
    node.parents.some(leadsOut);
  // Looking at the leaves is enough, since the climb from each takes in the nodes above it. The
  // exceptions go by name, so a new node without a way out turns up in the list by its name.
  const lost = [...tree.nodeDic.values()].filter(
    (node) =>
      node.childs.size === 0 &&
      !leadsOut(node) &&
      !AT_HOME.includes(node.name) &&
      !ACTIVITIES.test(node.name) &&
      !NOT_YET.test(node.name),
  );
  expect(lost.map(({ name }) => name)).toEqual([]);

  // Read before the claim, because the answer lowers it later. With 3 gifts the wait below ends at
  // exactly 2.
  const gifts = tree.getReddotCount(red.roleGift);
  expect(gifts).toBeGreaterThan(0);
  VQPresentMgr.ins.claim(POWER_GIFT);
  await until(() => tree.getReddotCount(red.roleGift) === gifts - 1);
});

test("no dot lags behind the stock or the power, whichever way they change", async () => {
  await startOnMainScreen({ cLv: 14, chapter: 44 });
  const { dataDic, nodeDic } = VQReddotManager.ins;
  // Tells only which nodes are above zero, not by how much: a count of 2 that should be 3 passes.
  const calling = () => [...nodeDic.values()].flatMap(({ name, count }) => (count > 0 ? name : []));
  // Copied before the first change. Once all is spent, the bag could not tell what to give back.
  const stock = DC.getBagData().itemArr.map(({ id, num }) => ({ id, num }));
  // A stack of 5 goes out as -5 with sign -1 and comes back as 5 with sign 1, so the two calls
  // have to run in this order.
  const spend = (sign: number) => {
    const itemArr = stock.map(({ id, num }) => ItemGS2C.of(id, num * sign));
    DC.addInventoryToC(InventoryAddGS2C.with({ itemArr }));
  };
  // The old power is read at the call. So 1 is a fall for whoever has more, and 1e9 a rise.
  const rise = (newPower: number) => DC.onCombatChag({ oldPower: DC.getHeroPower(), newPower });
  for (const change of [() => rise(1), () => rise(1e9), () => spend(-1), () => spend(1)]) {
    change();
    await play(1000, LONG_FRAME_MS);
    // What the nodes count by themselves is noted before each counter is made to count afresh. A
    // counter that missed the change gives another list after that.
    const shown = calling();
    for (const counter of dataDic.values()) counter.refreshReddot();
    await play();
    expect(shown).toEqual(calling());
  }
});

test("the tasks call until all are claimed, also the box that a claim fills, and then for the next", async () => {
  const started = await startOnMainScreen();
  DataCenter.autoShowSettlementView = false;
  const due = branchTasks().filter((row) => row.getBranchTaskState() === TaskState.Claimable);
  TaskMainCtrl.GetNewTaskZhiXianC2GS(due.map(({ id }) => id));
  GSMIns.sendServer(
    GetAchievementMSG.with({ cfgIds: claimableAchievements().map(({ id }) => id) }),
  );
  claim(251, ActiveClaimKind.Weekly);
  claim(102);
  // The claims in the loop below are still outstanding, so the entrance has to go on calling here.
  expect(await lit(started)).toContain("任务");
  for (const id of [151, 161, 162, 163, 164]) claim(id);
  // The menu still calls, for the star boxes and the ladders.
  expect(await lit(started)).toEqual(["头衔", "菜单", "装备", "灵兽"]);
  // The server counts six beaten monsters, which brings the next claim: the dot was silent, not
  // switched off.
  count(started.player, ServerCounter.MonstersBeaten, 6);
  expect(await lit(started)).toContain("任务");
});

test("the title calls for a done task and for its rise, not while tasks are only open", async () => {
  const started = await startOnMainScreen({ player: "created", chapter: 4 });
  const { player } = started;
  player.data.cLv = 20;
  giveTitleTasks(player);
  sync(player, "playerData");
  await play(300);
  const rise = VQReddotManager.ins.findNode(red.playerLvRise);
  const done = VQReddotManager.ins.findNode(red.playerLvDone);
  // The tasks are given but not done. A missing node would give undefined here and fail the
  // comparison, too.
  expect([rise?.count, done?.count]).toEqual([0, 0]);
  for (const task of player.data.playerData.taskArr) task.status = enumStatus.yilingqu;
  sync(player, "playerData");
  await play(300);
  expect(rise?.count).toBe(1);

  // One that waits for its hour calls when that strikes.
  const next = VQPlayerLevelTbl.getCfg(DC.selfVo.cLv + 1)!;
  // The row belongs to the table that all tests of the file share. The old value is put back when
  // the test ends, also when an expectation fails.
  const { unlock_time } = next;
  next.unlock_time = DateUtil.getKFDay() + 1;
  onTestFinished(() => void (next.unlock_time = unlock_time));
  // Stops 3 seconds short of the hour. If it is 1000 seconds off, the clock moves by 997: after
  // 300 ms the count must still be 0, after 4000 more it is 1. Nothing is sent between those two
  // looks, so the client has to notice the hour by itself.
  await moveClock(started.server, pendingUnlockTime()! - ServerTime.serverTime - 3);
  sync(player, "playerData");
  await play(300);
  expect(rise?.count).toBe(0);
  await play(4000);
  expect(rise?.count).toBe(1);
});

test("equipment and pets call while something is better or can be paid for", async () => {
  const started = await startOnMainScreen({ stock: { MONEY: 0 } });
  const { player, server } = started;
  // Spare pets would call for composing, and bonds for being formed.
  player.data.bagData.deputyBagData.deputyArr = [];
  sync(player, "bagData");
  GSMIns.send(eCmdType.petBond);
  expect(await lit(started)).toContain("装备");
  const better = () => DC.getBagData().equipArr.find((one) => EquipMgr.ins.judgeEquipIsBetter(one));
  // Puts on one better piece after another until the bag holds none. The wait ends when the first
  // better piece is a different one or there is none left; without it the same piece would be sent
  // again before the answer is in.
  for (let piece = better(); piece; piece = better()) {
    const { id: equipId, pos: idx } = piece;
    GSMIns.sendServer(recordWith(EquipPutonC2GS, { idx, equipId }));
    await until(() => better()?.id !== equipId);
  }
  // What he has refined resonates: that is only new, and calls nobody from here.
  expect(VQReddotManager.ins.getReddotCount(red.refineResonace)).toBeGreaterThan(0);
  expect(await lit(started)).toEqual(["任务", "头衔", "菜单"]);
  // Money alone brings both dots back, and setting it to 0 again below takes them away.
  player.send(grant(player, [["MONEY", 100_000]]));
  expect(await lit(started)).toEqual(expect.arrayContaining(["装备", "灵兽"]));
  setUpPlayer(server, { account: player.account, stock: { MONEY: 0 } });
  expect(await lit(started)).toEqual(["任务", "头衔", "菜单"]);
});

// An unread mail calls, and so does a read one whose attachment is at `kelingqu`. At `yilingqu`
// even an unread mail is silent.
test.each([
  { isRead: false, isGetBonus: enumStatus.def0, calls: true },
  { isRead: true, isGetBonus: enumStatus.def0, calls: false },
  { isRead: true, isGetBonus: enumStatus.kelingqu, calls: true },
  { isRead: false, isGetBonus: enumStatus.yilingqu, calls: false },
])("a mail that is read: $isRead, attachment $isGetBonus, calls: $calls", async (one) => {
  // `calls` is the expectation and must not get into the record; the rest are the mail's fields.
  const { calls, ...mail } = one;
  const started = await startOnMainScreen();
  started.player.send(UserMailList.with({ mailArr: [recordWith(OneMailBase, mail)] }));
  expect((await lit(started)).includes("邮件")).toBe(calls);
});
