/*
 * Plays one box from the main screen to its payout, against a server that is cut off and then
 * restarted on the way. Seven keys are in stock and six keyholes need one each, so exactly one
 * must remain at the end. The steps build on each other: each later count assumes the keys spent
 * before it.
 */
import { expect, test } from "vitest";
import { tap, tapText, textsOnScreen } from "../../../../engine";
import { play, until } from "../../../../testing/bench";
import { ask, expectSameStock } from "../../../../testing/commands";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import { restartServer } from "../../../../testing/server";
import { eCmdType as Cmd } from "../../../message/commands";
import { DC } from "../../manager/DataCenter";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { VQGuildTrapRewardTbl } from "../../tbl";
import { FakePlaySLGMgr } from "../fakeWorld/mgr/tricks/FakePlaySLGMgr";
import { HeldPrizes } from "../VQMain/HeldPrizes";

const KEY = 216;
const views = UINameConst;

test("from the main screen a box is begun, survives a restart, bursts behind its last key, and pays once", async () => {
  const game = await startOnMainScreen({
    inGuild: true,
    settings: { idleResidents: true },
    stock: { [KEY]: 7 },
  });
  tapText("探宝团");
  await until(() => FakePlaySLGMgr.ins.running);
  await play(1500);
  FGUIManager.ins.closePanel(views.VQGuildMiragePreView.uiName);
  await play(600);
  tapText("去处");
  await until("六合匣");
  await play(600);
  tapText("六合匣");
  await until("请一只出来");
  await play(600);
  const hall = FGUIManager.ins.getActivePanel(views.VQGuildLiuHeView.uiName)!;
  expect(hall.ui.m_btn_start.m_red.visible).toBe(true);
  tapText("请一只出来");
  const box = () => until(() => FGUIManager.ins.getActivePanel(views.VQGuildLiuHeOpenView.uiName));
  let view = await box();
  await until(() => view.sk);
  await play(300);
  // Of two taps at once one counts.
  tap(view.ui.m_mask);
  tap(view.ui.m_mask);
  await play(400);
  // The slice is the open flag and six keyholes. Two taps opened only keyhole 1, so the stock fell
  // from 7 to 6.
  expect([DC.selfVo.z7z8Data.gtArr.slice(0, 7), DC.getItemCostNum(KEY)]).toEqual([
    [1, 1, 0, 0, 0, 0, 0],
    6,
  ]);
  // A second start is refused while a box is open, and the next request names keyhole 1, which is
  // open already.
  expect((await ask(Cmd.guildTrap, [1])).refusal).toBe("先把手里这只打开");
  expect((await ask(Cmd.guildTrap, [3, 1])).refusal).not.toBe(0);

  tap(view.ui.m_mask);
  await play(1); // the request has arrived
  game.network.cut();
  await until(() => game.player.connection);
  // The second key was counted although the line was cut right after the request arrived.
  await until(() => view.openCount === 2);

  const { player } = await restartServer(game);
  view = await box();
  // Taken before the last four keys, so the difference below is this box's prize alone.
  const before = DC.getItemCostNum("GOLD");
  // Whoever goes back ahead of the answer to his key stays there.
  tap(view.ui.m_mask);
  tap(view.ui.m_btn_back);
  await play(1000);
  tapText("接着开");
  view = await box();
  await play(600);
  // Three keys went in before, counting the one followed by the back button; these are the fourth
  // to the sixth.
  for (let i = 0; i < 3; i++) {
    tap(view.ui.m_mask);
    await play(400);
  }
  // Index 7 holds the kind, after the flag and six keyholes.
  const { trap_reward } = VQGuildTrapRewardTbl.getCfg(DC.selfVo.z7z8Data.gtArr[7])!;
  expect(DC.getItemCostNum("GOLD") - before).toBe(trap_reward[0][1]);
  expect(HeldPrizes.ins.countOf("GOLD")).toBe(trap_reward[0][1]); // the purse tells of it after the burst
  // A tap neither closes it nor buys another key while the lid is in the air.
  tap(view.ui.m_mask);
  expect(textsOnScreen()).not.toContain("恭喜获得");
  await until("恭喜获得");
  expect([view.destroyed, DC.getItemCostNum(KEY)]).toEqual([true, 1]);
  expectSameStock(player);
});
