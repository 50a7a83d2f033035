/*
 * Plays head titles through client and server together: how one is earned, worn, announced while
 * its time is limited, and taken back when it ends. The tests put a title into the player's record
 * or grant its item, move the server's clock, and wait until the result shows. DC.selfVo is the
 * client's copy of the record and player.data the server's; the last test checks that both agree.
 * The end-time rule is tested first, without a game.
 */
import { expect, test } from "vitest";
import { tap } from "../../../../engine";
import { count, grant } from "../../../../server/players";
import { freshStart, play, until } from "../../../../testing/bench";
import { connectRival } from "../../../../testing/commands";
import { enterByHead } from "../../../../testing/role";
import { moveClock, restartServer } from "../../../../testing/server";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import { opened, tapThrough } from "../../../../testing/walking";
import { CustomIndexEm, LookKind, ServerCounter } from "../../../message/enums";
import type { OneMailData } from "../../../message/game/MailMsg";
import { OneTitleData } from "../../../message/game/TitleMsg";
import { DC } from "../../manager/DataCenter";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { VQHeadTitleAchievenmentTbl, VQHeadTitleTbl } from "../../tbl";
import { PopupCtrl } from "../popup/PopupCtrl";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { headOf, packHead } from "../VQSettings/rules";
import { VQSettingMgr } from "../VQSettings/VQSettingMgr";
import { hasExpired } from "./rules";
import { progressOf } from "./rules/achievements";
import { VQHeadTitleCtr } from "./VQHeadTitleCtr";

/**
 * Handed out without an end time, so it is what must be worn again once a limited title runs out.
 */
const LASTING = 304;

/**
 * The default is evaluated at each call, so it gives the client's titles of that moment; pass
 * player.data.titleData for the server's.
 */
const ownedIds = (record = DC.selfVo.titleData) => record.oneArr.map(({ cfgId }) => cfgId);
const dots = () => VQReddotManager.ins.getReddotCount(VQReddotConst.headTitle);

// An eT of 0 means no end. At 100 s a title with eT 100 still counts, as the comparison is strict,
// and one with eT 99 is over.
test.each([
  { eT: 0, expired: false },
  { eT: 100, expired: false },
  { eT: 99, expired: true },
])("at 100 s a title that ends at $eT has expired: $expired", ({ eT, expired }) => {
  expect(hasExpired(OneTitleData.with({ eT }), 100)).toBe(expired);
});

test("an achievement counts, brings its title and its attributes; it is worn, and kept", async () => {
  const game = await startOnMainScreen();
  const goal = VQHeadTitleAchievenmentTbl.getCfg(2304)!;
  const [[, gain]] = VQHeadTitleTbl.getCfg(304)!.have_prop!;
  const [attack, unseen] = [DC.selfVo.propFight1.ATK, dots()];
  // One short of the goal: 299 must show as progress, and the single count after it must bring
  // title 304.
  count(game.player, goal.type as ServerCounter, 299);
  await moveClock(game.server, 61);
  await until(() => progressOf(DC.selfVo.titleData, goal) === 299);
  count(game.player, goal.type as ServerCounter);
  await moveClock(game.server, 61);
  await until(() => ownedIds().includes(304));
  // Title 304 is not worn yet, so the gain in attack comes from owning it.
  expect([DC.selfVo.propFight1.ATK, dots()]).toEqual([attack + gain, unseen + 1]);

  await enterByHead("称号", "限时称号");
  await until("未获得限时称号");
  const { ui } = await opened(UINameConst.VQHeadTitleNewView);
  const figure = () => ui.m_comp_role.children.at(-1);
  // Kept to compare by identity: after the quick changes the same figure object must still stand
  // there, not a rebuilt one.
  const hero = await until(figure);
  // He tries another before the answer, and comes back to it.
  for (const at of [2, 1, 2]) tap(ui.m_list_item.cells[at].m_btn_wear);
  await play(3000);
  expect(figure()).toBe(hero);
  await restartServer(game);
  // After the restart the worn title is still 304, and no title counts as unseen any more.
  expect([DC.selfVo.curTitle, dots()]).toEqual([304, 0]);
});

test("a login tells of a limited title over the main screen, and other popups follow", async () => {
  await startOnMainScreen({
    prepare: ({ data }, { now }) =>
      void data.titleData.oneArr.push(OneTitleData.with({ cfgId: 201, eT: now + 86_400 })),
  });
  await tapThrough("知道了");
  await until(() => !PopupCtrl.ins.isBusy);
});

test("a title that ran out while he was away is told once, however long other popups stand before it", async () => {
  const { player } = await startOnMainScreen({
    prepare({ data }, { now }) {
      data.titleData.oneArr.push(OneTitleData.with({ cfgId: 201, eT: now - 86_400 }));
      // Popups are held back before the main screen is up, so the notice has to wait through the
      // play(1500) below and still come.
      PopupCtrl.ins.setCanPop(false, "test");
    },
  });
  await play(1500);
  PopupCtrl.ins.setCanPop(true, "test");
  await until("到期收回");
  await tapThrough("知道了");
  await until(() => !ownedIds(player.data.titleData).includes(201));
  // Once the server has dropped the title, no second notice may be open.
  expect(FGUIManager.ins.getActivePanel(UINameConst.VQHeadTitleLimitView.uiName)).toBeFalsy();
});

test("title and frame that run out while he is away give way to those he had before, and a letter tells of the frame", () => {
  const { server } = freshStart();
  const { player } = connectRival(server, { account: "阿满", stock: { 7801: 1, 7502: 1 } });
  const { data } = player;
  data.titleData.oneArr.push(OneTitleData.with({ cfgId: LASTING }));
  Object.assign(data, { curTitle: LASTING, headIcon: packHead(1, headOf(data.headIcon)) });
  server.moveClock(61);
  // Taken while title 201 and the limited frame still run, so combat power must be lower once they
  // have ended.
  const [head, power] = [data.headIcon, data.combatPower];
  Object.assign(data, { curTitle: 201, headIcon: packHead(2, headOf(head)) });
  player.connection = undefined;
  for (const seconds of [8 * 86_400, 61]) server.moveClock(seconds);
  expect([data.curTitle, data.headIcon, data.combatPower < power]).toEqual([LASTING, head, true]);
  const { mails } = player.states.get("mails", () => ({ mails: [] as OneMailData[] }), player);
  expect(mails.find(({ title }) => title === "外观到期了")?.content).toContain("“铜钱");
  // He is told of the title when he comes back.
  expect(ownedIds(data.titleData)).toContain(201);
});

test("two titles that expire together bring one popup, go when it closes, give way to the one before, and are new when they are won again", async () => {
  const { player, server } = await startOnMainScreen({
    prepare({ data }) {
      data.titleData.oneArr.push(OneTitleData.with({ cfgId: LASTING }));
      data.curTitle = LASTING;
    },
  });
  const before = ownedIds();
  const [title, frame] = [201, 7502];
  const areNew = () => [
    VQHeadTitleCtr.ins.isNew(title),
    VQSettingMgr.ins.newLooks(LookKind.HeadFrame).some(({ unlock }) => unlock === frame),
  ];
  const win = async () => {
    const won = [7801, 7802, frame].map((item): [number, number] => [item, 1]);
    player.send(grant(player, won, "noPopSettlement"));
    await moveClock(server, 61);
    await until(() => ownedIds().includes(202));
  };
  await win();
  DC.setCustomData(CustomIndexEm.VQHeadTitle, title, 1);
  VQSettingMgr.ins.markSeen(VQSettingMgr.ins.newLooks(LookKind.HeadFrame));
  expect(areNew()).toEqual([false, false]);
  // Both copies are set by hand, because no request to wear the title is sent here.
  player.data.curTitle = DC.selfVo.curTitle = 201;
  expect(DC.getItemCostNum(7801)).toBe(0);

  // 7 * 86,400 + 5 = 604,805 s, enough for both titles to end within the same move of the clock.
  await moveClock(server, 7 * 86_400 + 5);
  await until("到期收回");
  // The ended titles stay in the record until the notice is closed, and are gone from both copies
  // afterwards.
  expect(ownedIds()).toEqual([...before, 201, 202]);
  await tapThrough("知道了");
  await play(12_000);
  expect(FGUIManager.ins.getActivePanel(UINameConst.VQHeadTitleLimitView.uiName)).toBeFalsy();
  for (const { titleData, curTitle } of [DC.selfVo, player.data])
    expect([ownedIds(titleData), curTitle]).toEqual([before, LASTING]);
  await win();
  // The old seen marks must not outlive the lost title and frame, or winning them again would go
  // unnoticed.
  expect(areNew()).toEqual([true, true]);
});
