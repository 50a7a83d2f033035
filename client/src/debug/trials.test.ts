/*
 * Works the testers' page as a tester does, by tapping its texts in a started game, and checks
 * what comes on screen or reaches the client and the server. Each test starts a game of its own.
 * Those that need the page switch it on through `allowOverlay` and go in through `tryOut`; the
 * last one leaves the setting alone and expects no switch. The setting is shared by the whole
 * module, so it is taken back after each test.
 */
import { afterEach, expect, test } from "vitest";
import { clock, findNodes, page, stage, tapText, textsOnScreen } from "../../../engine";
import { play, reloadPage, until } from "../../../testing/bench";
import { startOnMainScreen } from "../../../testing/mainScreen";
import { logIn, startGame } from "../../../testing/startGame";
import { zvCfg } from "../../cfg/zvCfg";
import { DC } from "../manager/DataCenter";
import { FGUIManager } from "../manager/FGUI";
import { VQFunctionOpenMgr } from "../module/VQFunctionOpen/VQFunctionOpenMgr";
import { ServerTime } from "../utils/ServerTime";
import { trials } from "./trials";

afterEach(() => void (zvCfg.debugLayer = undefined));

const allowOverlay = () => void (zvCfg.debugLayer = true);

async function tryOut(tab: string, label: string): Promise<void> {
  // The wait for the title of a tab makes sure that the page is open before its tabs are tapped.
  tapText("调试");
  await until("开启");
  tapText(tab);
  tapText(label);
}

test.each(["提示", "弹窗", "飘字"])("each button of %s brings something on screen", async (tab) => {
  await startOnMainScreen({ prepare: allowOverlay });
  const windows = FGUIManager.ins;
  const standing = [...windows.uiDic.keys()];
  // The mark of a tap is left out, or tapping alone could raise the count.
  const shown = () => findNodes((node) => node.isShowing && node.name !== "tapRing").length;
  for (const label of Object.keys(trials[tab])) {
    const before = shown();
    await tryOut(tab, label);
    await play(200); // the panel goes
    await until(() => shown() > before);
    // One test goes through a whole tab, so the label tells which button failed.
    expect(textsOnScreen(), label).not.toContain("敬请期待");
    // Until the queue is empty, and what floats has gone.
    for (let round = 0; round < 10; round++) {
      windows.closeAllPanel([...standing]);
      await play(50);
      clock.tick(1000);
    }
  }
});

test("the dots light badges of the main screen, and a new title opens functions", async () => {
  const { main } = await startOnMainScreen({ prepare: allowOverlay });
  const lit = () => findNodes((node) => "reddotCountChanged" in node && node.isShowing).length;
  const before = lit();
  await tryOut("开启", "点亮红点");
  expect(lit()).toBeGreaterThan(before);
  await tryOut("开启", "熄灭红点");
  // The count must be exactly the earlier one: badges that were lit before the trial stay lit, and
  // no others do.
  expect([lit(), main.isOpening]).toEqual([before, true]);
  await tryOut("玩家", "头衔+1");
  await until("新功能开启");
});

test("the next week comes at a tap, for the server and for the client", async () => {
  const { server } = await startOnMainScreen({ prepare: allowOverlay });
  await tryOut("时间", "到下一周");
  await play();
  const monday = Date.parse("2027-01-11T05:00:00+08:00") / 1000;
  // Both clocks may have run on by a second since the jump, so 0 and 1 are both right.
  for (const now of [server.now, ServerTime.serverTime]) expect(now - monday).toBeOneOf([0, 1]);
  expect([DC.selfVo.activeData.idArr, DC.selfVo.currency.WEEKEXP]).toEqual([[], 0]);
});

test("a newcomer becomes the sample player, and is shown none of his functions", async () => {
  const { server } = await startGame({ player: "new", prepare: allowOverlay });
  await tryOut("玩家", "示例玩家");
  await play(300);
  expect([page.requests.at(-1), VQFunctionOpenMgr.ins.startExecute]).toEqual(["reload", false]);
  // The page has only asked for a reload so far. It is carried out here with the same server, so
  // that the changed player is the one who logs in.
  reloadPage(server);
  await logIn();
  expect([DC.selfVo.nickname, DC.isNovice()]).toEqual(["灯下客", false]);
});

test("a server that is not for development changes nothing, and the game hears on", async () => {
  const { player } = await startGame({ settings: { development: false }, prepare: allowOverlay });
  await tryOut("玩家", "示例玩家");
  await until(() => textsOnScreen().join().includes("服务器没有答应"));
  // The game stops listening before it asks for the sample player. A change sent after the refusal
  // arrives only if it has begun to listen again.
  player.data.shipGrade = 31;
  player.send(player.data);
  await until(() => DC.selfVo.shipGrade === 31);
});

test("without the setting there is no switch", async () => {
  await startGame();
  expect(stage.children.map(({ name }) => name)).not.toContain("调试");
});
