/*
 * Plays the mail box through client and server together: a test sends mails, taps or scrolls, and
 * compares rows, badge, stock and notices. `inbox` gives most tests a grown player with the box
 * already open. Answers arrive later than the tap that asks for them, so a `play`, `until` or
 * `opened` stands between a step and its check. Holding the network keeps answers back, which lets
 * several taps overlap.
 */
import { expect, test, vi } from "vitest";
import { tap, tapText, textsOnScreen } from "../../../../engine";
import { play, until } from "../../../../testing/bench";
import { expectSameStock } from "../../../../testing/commands";
import { notices } from "../../../../testing/heard";
import { moveClock, restartServer } from "../../../../testing/server";
import { startGame } from "../../../../testing/startGame";
import { opened } from "../../../../testing/walking";
import { enumStatus } from "../../../message/enums";
import { OneMailBase } from "../../../message/game/MailMsg";
import { setUpPlayer } from "../../../../server/features/development";
import { sendMail } from "../../../../server/features/mails";
import { VQMailTbl } from "../../tbl";
import { DC } from "../../manager/DataCenter";
import { enumBlackboard } from "../../manager/DataCenter/enumBlackboard";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { dayStart, SECONDS_PER_DAY, timeOfDay } from "../../utils/calendar";
import { ServerTime } from "../../utils/ServerTime";
import { JumpView } from "../jump/JumpView";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { MOST_MAILS } from "./rules";
import { sentText } from "./VQMailItem";
import { VQMailMgr } from "./VQMailMgr";

const MAILS = 1333;
const GROWN = { cLv: 13, chapter: 22 };
/** "洞里漏掉的那份" has a bonus, "塔上吹来的风" only words. */
const [WITH_BONUS, WORDS, GIFT_OF_A_FRIEND] = [6300, 4200, 3304];
const badge = () => VQReddotManager.ins.getReddotCount(VQReddotConst.mail);

async function inbox(templates: number[]) {
  const game = await startGame(GROWN);
  // In his absence those with the same words would lie in one.
  for (const id of templates) sendMail(game.player, id, { values: ["[b]甲", 2] });
  // The headers must have arrived before the view opens, or its first page would be cut from a
  // shorter list.
  await play(300);
  JumpView.jump(MAILS);
  const view = await opened(UINameConst.VQMailView);
  await play(300);
  return { ...game, view };
}

test("mails are read, claimed once and deleted; one unread or with something to claim stays; all survives a restart", async () => {
  const game = await inbox([WORDS, WITH_BONUS, GIFT_OF_A_FRIEND]);
  const { player, view } = game;
  // Three mails are held, but `excludeMailId` keeps the friend's gift out of both the rows and the
  // badge.
  expect([view.listDatas.length, badge()]).toEqual([2, 2]);
  // Nothing may go yet: one mail is unread, the other unclaimed.
  tap(view.ui.m_btn_del);
  await play(300);
  expect([view.listDatas.length, view.ui.m_btn_del.grayed]).toEqual([2, true]);

  tapText("塔上吹来的风");
  const letter = await opened(UINameConst.VQMailContentView);
  await until(() => letter.ui.m_title.text !== "");
  // The brackets in the name must come through as plain characters, not be taken for markup.
  expect(letter.ui.m_text.m_content.m_words.text).toContain("爬到了第[b]甲层");
  expect(badge()).toBe(1);
  letter.close();
  await play(500);

  const held = () => DC.getItemCostNum("CAVEGOLD");
  const before = held();
  tap(view.ui.m_btn_del);
  await play(300);
  // The letter has been read and has no attachment, so it goes; the unclaimed one stays.
  expect(view.listDatas.map(({ mailCfgId }) => mailCfgId)).toEqual([WITH_BONUS]);
  tap(view.ui.m_btn_get);
  (await opened(UINameConst.VQGetRewardView)).close();
  await play(500);
  // A second claim, sent past the button, must add nothing: the gain below is 20, not 40.
  VQMailMgr.reqGetMail([view.listDatas[0].mailId]);
  await play(300);
  expect([held() - before, badge(), view.listDatas[0].isGetBonus]).toEqual([
    20,
    0,
    enumStatus.yilingqu,
  ]);
  expectSameStock(player);
  // The testers' page sends the player's record anew.
  setUpPlayer(game.server, { account: player.account });
  await play(300);
  // The claimed mail and the friend's gift remain of the three, as the letter was deleted.
  expect(DC.selfVo.mailData.mailArr).toHaveLength(2);

  await restartServer(game);
  expect(DC.selfVo.mailData.mailArr.map(({ isGetBonus }) => isGetBonus)).toEqual([
    enumStatus.kelingqu, // the friend's gift, which has no row here
    enumStatus.yilingqu,
  ]);
});

test("on a slow line a tab has at once what has come, and an unread mail opens while others are thrown away", async () => {
  const { network, view } = await inbox([WORDS, WITH_BONUS, WORDS]);
  // The first and last rows are the two letters; the mail with the bonus lies between them.
  const [{ mailId: read }, , { mailId: unread }] = view.listDatas;
  VQMailMgr.reqLookMail(read);
  (await opened(UINameConst.VQMailContentView)).close();
  await play(500);
  const said = notices();
  network.isHeld = true;
  tap(view.ui.m_tab_gifts);
  // The gifts tab is filled from `loaded`, so this claim finds its mail at once, though no answer
  // can arrive.
  tap(view.ui.m_btn_get);
  view.ui.m_c1.selectedIndex = 0;
  // Both ids are asked for, but only a mail that is done enters `leaving`. So the look at `read`
  // is dropped below, while the one at `unread` goes out.
  VQMailMgr.reqDelMail([read, unread]);
  VQMailMgr.reqLookMail(read);
  VQMailMgr.reqLookMail(unread);
  network.isHeld = false;
  await opened(UINameConst.VQMailContentView);
  // No notice said that there was nothing to claim, and the badge is 0: one mail claimed, two
  // read.
  expect([said, badge()]).toEqual([[], 0]);
  expect(view.listDatas.map(({ mailId }) => mailId)).not.toContain(read);
});

test("contents come by pages as the list is scrolled; a new mail shows at once, once, and pushes no row away; at midnight they are yesterday's; old ones go", async () => {
  const { server, player, view } = await inbox(Array.from({ length: 25 }, () => WORDS));
  expect(view.listDatas.length).toBe(10);
  // Pages hold 10: the first scroll brings 10 more, the second the last 5, and the third finds the
  // list whole and asks for nothing.
  for (const most of [20, 25, 25]) {
    view.ui.m_list.scrollPane.scrollBottom();
    await play(300);
    expect(view.listDatas.length).toBe(most);
  }
  // Rows are sorted by `startTime`, so the next mail needs a later second to stand first.
  await moveClock(server, 60);
  const read = () => view.listDatas[view.ui.m_list.firstItemInView].mailId;
  const before = read();
  sendMail(player, WITH_BONUS);
  await play(300);
  // The same header comes twice. `onAddOneMail` drops the held one with that id before adding it,
  // so there are 26 rows, not 27.
  player.send(new OneMailBase().copydata(view.allMailBaseData[0]));
  await play(300);
  expect([view.listDatas.length, view.listDatas[0].mailCfgId]).toEqual([26, WITH_BONUS]);
  // A row was added above, yet the row at the top of the visible part is the same.
  expect(read()).toBe(before);
  expect(VQMailMgr.getMailDataById(WITH_BONUS)).toHaveLength(1);
  await moveClock(server, timeOfDay(12));
  await until("昨天 12:00");

  const [{ mailId, title }] = view.listDatas.slice(-1);
  await moveClock(server, 15 * SECONDS_PER_DAY);
  await play(300);
  expect(textsOnScreen()).not.toContain(title);
  // `reqLookMail` checks only `leaving`, not whether the box still holds the mail, so the request
  // goes out and the refusal shows as a notice.
  VQMailMgr.reqLookMail(mailId); // as by a tap in the last moment
  await play(300);
  expect(textsOnScreen()).toContain("邮件已过期");
});

test("a mail that runs out unclaimed while he plays is gone when he opens the box", async () => {
  const { server } = await startGame({
    ...GROWN,
    prepare: (player) => sendMail(player, WITH_BONUS),
  });
  const [{ startTime }] = VQMailMgr.getMailDataById(WITH_BONUS);
  const days = VQMailTbl.getCfg(WITH_BONUS)?.day ?? 15;
  // Stops 5 seconds before the mail runs out; the 10 seconds added later carry the clock past that
  // point.
  await moveClock(server, startTime + days * SECONDS_PER_DAY - server.now - 5);
  await play(1000);
  await moveClock(server, 10);
  // The passing of time alone does not take the header from the client; it goes after the box is
  // opened.
  expect(VQMailMgr.getMailDataById(WITH_BONUS)).toHaveLength(1);
  JumpView.jump(MAILS);
  await opened(UINameConst.VQMailView);
  await until(() => VQMailMgr.getMailDataById(WITH_BONUS).length === 0);
});

test("whoever comes back to more mails than a page holds claims them all with one tap, and throws them away with another, even before they are here", async () => {
  const { network, view } = await inbox(Array.from({ length: 12 }, () => WITH_BONUS));
  // `openTab` builds its rows from `loaded`, so once this is empty the tab starts without
  // contents, as after a fresh start.
  view["loaded"].clear();
  network.isHeld = true;
  tap(view.ui.m_tab_gifts);
  const before = DC.getItemCostNum("CAVEGOLD");
  // None of the 12 mails is here yet, so `fetches` keeps the tap in `awaited` and asks for them in
  // lots of 10 and 2. `onMailDatas` repeats the tap once none is missing.
  tap(view.ui.m_btn_get);
  network.isHeld = false;
  (await opened(UINameConst.VQGetRewardView)).close();
  await play(500);
  expect([badge(), view.ui.m_btn_get.grayed]).toEqual([0, true]);
  expect(DC.getItemCostNum("CAVEGOLD") - before).toBe(12 * 20);

  view["loaded"].clear();
  // Changing the tab runs `openTab`, which empties the rows again, so the delete tap has to wait
  // for contents too.
  view.ui.m_c1.selectedIndex = 0;
  tap(view.ui.m_btn_del);
  await play(800);
  expect(DC.selfVo.mailData.mailArr).toEqual([]);
});

test("a full box hands over what its oldest mail holds, rather than lose it, and tells so after a fight", async () => {
  const { server, player, view } = await inbox(
    Array.from({ length: MOST_MAILS }, () => WITH_BONUS),
  );
  await moveClock(server, 60);
  const [before, said] = [DC.getItemCostNum("CAVEGOLD"), notices()];
  DC.setBoardVal(enumBlackboard.FightState, true);
  // One mail more than the box holds: the oldest makes room, and its bonus goes to the player.
  sendMail(player, WORDS);
  await play(1000);
  // During the fight `tellHandedOver` only puts itself off by 500 ms at a time, so neither the
  // notice nor the "+20" may show.
  expect([said.length, textsOnScreen().filter((text) => text.endsWith("+20"))]).toEqual([0, []]);
  DC.setBoardVal(enumBlackboard.FightState, false);
  await play(1000);
  expect(said).toEqual(["旧信里的东西，替你收进包里了"]);
  expect(textsOnScreen().filter((text) => text.endsWith("+20"))).toHaveLength(1);
  // The news floats by without a reward window, so the mail list is still on top.
  expect(FGUIManager.ins.topPageName).toBe(UINameConst.VQMailView.uiName);
  expect(DC.getItemCostNum("CAVEGOLD") - before).toBe(20);
  expect([view.allMailBaseData.length, view.allMailBaseData[0].mailCfgId]).toEqual([100, WORDS]);
  expectSameStock(player);
});

test("the evening's letter is yesterday's from midnight on", () => {
  const sent = dayStart(1_800_000_000) + timeOfDay(21, 30);
  const readAfter = (hours: number) => {
    // The clock is replaced by a fixed value, so the result depends only on the hours since
    // sending.
    vi.spyOn(ServerTime, "serverTime", "get").mockReturnValue(sent + hours * 3600);
    return sentText(sent);
  };
  // Sent at 21:30, these are read at 23:30, 00:30, 23:30 the next day and 00:30 after it.
  // Midnights passed count, not full days: 3 hours already make it yesterday's, and 26 still do.
  expect([2, 3, 26, 27].map(readAfter)).toEqual([
    "今天 21:30",
    "昨天 21:30",
    "昨天 21:30",
    "2天前",
  ]);
});
