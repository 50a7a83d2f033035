/*
 * Plays the settings and looks screens from the tap to the saved player, checking both what the
 * client shows and what the server holds. Each test starts a main screen of its own, so none leans
 * on what another has left behind. Time passes only as far as a test moves the clock or lets the
 * game play on, and holding the network keeps a request unanswered while the screen goes on. The
 * waits on a text matter: they let an answer arrive before the next step builds on it.
 */
import { expect, test } from "vitest";
import { type Skeleton, tap, tapText, textsOnScreen } from "../../../../engine";
import { grant } from "../../../../server/players";
import { deletionTimeOf } from "../../../../server/features/account";
import { play, reloadPage, until } from "../../../../testing/bench";
import { enterByHead } from "../../../../testing/role";
import { moveClock, restartServer } from "../../../../testing/server";
import { mainScreen, startOnMainScreen } from "../../../../testing/mainScreen";
import { logIn } from "../../../../testing/startGame";
import { opened, tapThrough } from "../../../../testing/walking";
import { OneFLData } from "../../../message/vq/VQPartnerMsg";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { UINameConst } from "../../manager/FGUI";
import { SoundUtils } from "../../manager/SoundUtils";
import { VQHeadTbl } from "../../tbl";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { ownsLook } from "./rules";

const DAY = 86_400;
const SILVER_DOG = 10104;

test("sound and music are switched apart, and stay so after a restart", async () => {
  const game = await startOnMainScreen();
  await enterByHead("设置");
  tap((await opened(UINameConst.VQSettingMainView)).ui.m_sound);
  await play(3000);
  // The tap has left this flag false. It is turned on again in memory, so that the `false`
  // expected below must come from what was stored; without this line the check would pass even if
  // nothing had been saved.
  SoundUtils.ins.isPlaySound = true;
  await restartServer(game);
  expect([SoundUtils.ins.isPlaySound, SoundUtils.ins.isPlayMusic]).toEqual([false, true]);
});

test("a gift code is checked, and pays once", async () => {
  await startOnMainScreen();
  await enterByHead("设置");
  const view = await opened(UINameConst.VQSettingMainView);
  const gold = DC.getItemCostNum("GOLD");
  // The order counts. The fourth code is taken in spite of its blanks and small letters, and the
  // fifth is the same code in capitals, which must then be known as used.
  for (const [code, answer] of [
    ["", "请输入兑换码"],
    ["a-b", "不能含有特殊字符"],
    ["nothing", "兑换码无效"],
    [" tanbao888 ", "恭喜获得"],
    ["TANBAO888", "兑换码已用过"],
    ["qing", "口令对了，礼物在信箱里"],
  ]) {
    view.ui.m_input_exchange.text = code;
    view.onClickExchange();
    await until(answer);
    await play(400);
  }
  // One payment of 188 and no more: had the second spelling paid as well, the gain would be 376.
  // The last code adds no gold here, its gift lies in the mail.
  expect(DC.getItemCostNum("GOLD")).toBe(gold + 188);
  expect(DC.selfVo.mailData.mailArr.map(({ mailCfgId }) => mailCfgId)).toContain(3503);
});

test("a new name is taken, and one of ten characters is shortened", async () => {
  const { player } = await startOnMainScreen();
  await enterByHead("设置", "改名");
  const { ui } = await opened(UINameConst.VQChangeNameView);
  // A lone blank has to count as an empty name.
  ui.m_input_name.text = " ";
  await tapThrough("确定");
  await until("名字不能空着");
  // Ten characters and a trailing blank. The screen shows eight of them and dots, while the
  // player's data keeps all ten without the blank, so the shortening is for show only.
  ui.m_input_name.text = "一二三四五六七八九十 ";
  await tapThrough("确定");
  await until("一二三四五六七八...");
  expect(player.data.nickname).toBe("一二三四五六七八九十");
});

test("a pet and a partner bring their heads", async () => {
  const { player } = await startOnMainScreen({
    player: "created",
    prepare: (one) => {
      grant(one, [[SILVER_DOG, 1]]);
      one.data.flData.dic[1] = OneFLData.with({ cfgId: 1, lv: 1 });
    },
  });
  // Heads with `unlock` 0 belong to everybody and are filtered out, so the two left are owed to
  // the pet and the partner granted above.
  const heads = VQHeadTbl.getAllCfg().filter((row) => row.unlock && ownsLook(player.data, row));
  expect(heads.map(({ des }) => des)).toEqual(["和柳青成为伙伴", "带逐月银犬回家"]);
});

test("a head that is won while it is looked at stays chosen", async () => {
  const { player } = await startOnMainScreen({ player: "created" });
  await enterByHead("形象");
  const view = await opened(UINameConst.VQInterfaceMainView);
  const { m_list_head, m_getWay, m_btn_use } = view.ui.m_headView;
  // The last head in the list is chosen, and the text on how to get it leads back to its table
  // row, whose `unlock` is the item to grant.
  tap(m_list_head.cells.at(-1)!);
  const way = m_getWay.text;
  const { unlock } = VQHeadTbl.getAllCfg().find(({ des }) => des === way)!;
  player.send(grant(player, [[unlock, 1]]));
  await play();
  // Raised by hand to have the looks drawn again while the head is chosen. The text must still be
  // that of the same head afterwards, and its button must now offer to use it.
  E.ins.event(EventName.VQ_HEAD_REFRESH);
  await until(() => m_btn_use.title === "使用");
  expect(m_getWay.text).toBe(way);
});

test("a frame that moves down for one that is won takes its light along", async () => {
  const { player } = await startOnMainScreen({ player: "created" });
  await enterByHead("形象");
  const { ui } = await opened(UINameConst.VQInterfaceMainView);
  await tapThrough("头像框");
  // Grants a frame, has the list drawn again and gives back the lights that can be seen, in the
  // order of the cells. A cell with a hidden light adds nothing to the result.
  const lightsWith = async (frame: number) => {
    player.send(grant(player, [[frame, 1]]));
    await play();
    E.ins.event(EventName.VQ_HEAD_REFRESH);
    await play(300);
    return ui.m_list1.cells.flatMap(({ m_headIcon: { m_effect } }) =>
      m_effect.visible ? [(m_effect.getChildAt(0) as Skeleton).templet?.url] : [],
    );
  };
  const [light] = await lightsWith(7512);
  // The second frame won is listed above the first. The upper cell must show a light of its own
  // and the lower one the light that 7512 had before, so a light left behind in its old cell would
  // fail here.
  expect(await lightsWith(7511)).toEqual([expect.not.stringContaining(light!), light]);
});

test("head and frames are worn together; a limited frame goes with its attributes", async () => {
  const { player, server, network } = await startOnMainScreen({
    player: "created",
    prepare: (one) =>
      void grant(
        one,
        [7613, 7502, 7522].map((id) => [id, 1]),
      ),
  });
  const dots = () => VQReddotManager.ins.getReddotCount(VQReddotConst.setting);
  const life = DC.selfVo.propFight1.HP;
  // One dot for each of the three items granted in `prepare`, none of which has been looked at
  // yet.
  expect(dots()).toBe(3);
  await enterByHead("形象");
  const { ui } = await opened(UINameConst.VQInterfaceMainView);
  tap(ui.m_headView.m_list_head.cells[3]);
  tap(ui.m_headView.m_btn_use);
  await until(() => textsOnScreen().filter((text) => text === "和柳青成为伙伴").length === 2);
  tap(ui.m_headView.m_list_head.cells[2]);
  tap(ui.m_headView.m_btn_use);
  await until("更换成功");
  expect(ui.m_headView.m_desc.text).toBe("鼻子凑得太近了。");
  for (const [tab, list] of [
    ["头像框", ui.m_list1],
    ["聊天框", ui.m_list2],
  ] as const) {
    await tapThrough(tab);
    tap(list.cells[1].m_btn_get);
    await play(400);
  }
  // Back at the one in use before another is answered, he keeps it.
  network.isHeld = true;
  for (const at of [0, 1]) {
    tap(ui.m_list2.cells[at].m_btn_get);
    await play(400);
  }
  network.isHeld = false;
  await play(100);
  // 20013 is frame 2 and head 13 packed together, 2 × 10,000 + 13. Client and server must agree on
  // it, and no dot is left once all three tabs have been visited.
  expect([DC.selfVo.headIcon, player.data.headIcon, DC.selfVo.curChat, dots()]).toEqual([
    20013, 20013, 2, 0,
  ]);
  // The words of the earlier changes must be gone first, or the check further down that none
  // appear when the frame is taken back would trip over them.
  await until(() => !textsOnScreen().includes("更换成功"));

  // Its time is up, and the server has yet to take it back.
  DC.selfVo.titleData.hfArr.find(({ cfgId }) => cfgId === 7502)!.eT = server.now - 1;
  ui.m_list1.refreshVirtualList();
  await tapThrough("头像框");
  await until("已到期");
  await moveClock(server, 8 * DAY);
  await moveClock(server, 61);
  // 13 is head 13 with frame 0: the frame has been taken off and the head beside it has stayed.
  await until(() => DC.selfVo.headIcon === 13);
  // `life` was read while the limited frame was already owned, so losing it shows as 40 less.
  expect(DC.selfVo.propFight1.HP).toBe(life - 40);
  expect(textsOnScreen()).not.toContain("更换成功");
  expect(textsOnScreen(ui)).not.toContain("新");
});

test("whoever has asked for his deletion is reminded at each login, until he calls it off", async () => {
  const { player, server } = await startOnMainScreen();
  await enterByHead("设置", "注销账户", "确定");
  // A day later on a freshly loaded page. The new page has a network of its own, which is returned
  // so that the caller can hold or cut the right one.
  const comeBack = async () => {
    await moveClock(server, DAY);
    const network = reloadPage(server);
    await logIn();
    await mainScreen();
    return network;
  };
  await comeBack();
  // Seven days less the one that has passed would be six, and the moments spent on logging in
  // bring it just under that, hence 5 days and 23 hours.
  await until("账户将在 5天23小时 后注销");
  await tapThrough("知道了");
  // The answer "知道了" only closes the reminder; the deletion still stands.
  expect(deletionTimeOf(player)).toBeGreaterThan(0);

  const network = await comeBack();
  await until("撤销注销");
  await play(1000);
  // The request to withdraw is held and then lost with the line, though the reminder has closed at
  // the tap. Since `withdrawDeletion` forgets that he was reminded, the next login in the same
  // page asks again, and that second tap gets through.
  network.isHeld = true;
  tapText("撤销注销");
  await play(1000);
  expect(textsOnScreen()).not.toContain("撤销注销");
  network.cut();
  network.isHeld = false;
  await tapThrough("撤销注销");
  await until("已撤销注销");
  expect(deletionTimeOf(player)).toBe(0);
  await comeBack();
  // Time enough for a reminder to come up, so that its absence means something.
  await play(3000);
  expect(textsOnScreen()).not.toContain("撤销注销");
});

test("a deletion can be called off; after seven days the account begins anew", async () => {
  const { player, server } = await startOnMainScreen();
  const { account, serverId } = player;
  await enterByHead("设置", "注销账户", "确定", "撤销注销");
  // Three days and then five make eight since the first request, past its seven days. That the
  // account is still there shows the first was really withdrawn and the second counts from its own
  // start.
  await moveClock(server, 3 * DAY);
  tapText("注销账户");
  await tapThrough("确定");
  await moveClock(server, 5 * DAY);
  expect(server.playerOf(account, serverId)).toBe(player);
  // Eight days after the second request now, so its term has run out.
  server.moveClock(3 * DAY);
  // The old player is not wiped in place: his `account` changes, after which the former account no
  // longer leads to him.
  await until(() => player.account !== account);
  expect(server.playerOf(account, serverId)).not.toBe(player);
  // The page knows only the old role: it begins anew, where a new one is created.
  await until("账户已注销，请重新进入");
});
