/*
 * Plays the guild's yard through the real screens, with the server's code at hand in the same run.
 * A player with a guild of his own walks from the map to a site, taps there, and the tests compare
 * what the window shows, what the client's managers hold and what the server has recorded. Rivals
 * act straight on the server, without screens of their own. Some state is altered by hand to reach
 * a rare case, and a restart shows what was really saved and not just remembered by the client.
 */
import { expect, test } from "vitest";
import {
  findNodes,
  pathOf,
  Skeleton,
  tap,
  tapText,
  textsOnScreen,
  UILoader,
} from "../../../../engine";
import { foundGuild, guildOf, joinGuild, leaveGuild } from "../../../../server/guilds";
import { tellNewFace } from "../../../../server/features/faces";
import { report } from "../../../../server/features/guildWorld";
import { addScore } from "../../../../server/features/rankings";
import { count, sync } from "../../../../server/players";
import { Refused } from "../../../../server/refuse";
import { play, until } from "../../../../testing/bench";
import { ask, connectRival, expectSameStock } from "../../../../testing/commands";
import { heard, notices } from "../../../../testing/heard";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import { moveClock, restartServer } from "../../../../testing/server";
import { startGame } from "../../../../testing/startGame";
import { enterGuildMap } from "../../../../testing/walking";
import { eCmdType as Cmd, fromJson, toJson } from "../../../message/commands";
import {
  CustomIndexEm,
  CustomKey,
  eRankType,
  MainBottomBtnEm,
  ServerCounter,
} from "../../../message/enums";
import { HornMessageGS2C } from "../../../message/game/ChatMsg";
import type { Player } from "../../../../server/Player";
import { DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, type UIInfo, UINameConst as views } from "../../manager/FGUI";
import {
  VQGuildActiveRewardTbl,
  VQGuildGiftLvTbl,
  VQGuildHelpShopTbl,
  VQGuildLevelTbl,
  VQGuildMasterTbl,
} from "../../tbl";
import { SECONDS_PER_DAY } from "../../utils/calendar";
import { VQGuildGiftMgr } from "../VQGuildGift/VQGuildGiftMgr";
import { goodsOfDay, nextCut } from "../VQGuildHelp/rules";
import { VQGuildHelpMgr } from "../VQGuildHelp/VQGuildHelpMgr";
import { JumpView } from "../jump/JumpView";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import { VQGuildScienceMgr } from "../VQGuildTechnology/VQGuildScienceMgr";
import { ActivenessKind } from "../VQGuildTask/rules";
import { VQGuildActiveMgr } from "../VQGuildTask/VQGuildActiveMgr";

const settings = { idleResidents: true };
/** Rows of `VQGamePanel`. */
const [EXPLORATION, GUILD_MAP] = [1211, 1258];
/**
 * The `void` drops what founding returns, so this fits as a `prepare` step, which sets up the
 * player before the game is on screen.
 */
const ownGuild = (player: Player) => void foundGuild(player, "点灯人");

/** From the main screen into the yard, and to what stands there. */
async function enterYard(site: "gifts" | "help" | "tasks" | "mastery") {
  // Ends with the tap and does not wait for the window of the site. The caller does that with
  // `shown`, since each site opens a different one.
  tap((await enterGuildMap()).ui.m_btn_yard);
  const yard = await until(() => FGUIManager.ins.getActivePanel(views.VQGuildMapView.uiName));
  await play(600);
  tap(yard.ui[`m_btn_${site}`]);
}

/**
 * Opens nothing itself: it waits until the view is active and then lets 600 more pass, so that a
 * tap does not meet a window still on its way in.
 */
async function shown<View>(view: UIInfo<View>) {
  const panel = await until(() => FGUIManager.ins.getActivePanel(view.uiName));
  await play(600);
  return panel as View;
}

test("a member who changes clothes and title stands in the yard as he looks now", async () => {
  const { server, player } = await startOnMainScreen({ settings, prepare: ownGuild });
  const rival = connectRival(server, { account: "石敢" });
  joinGuild(rival.player, guildOf(player)!);
  FGUIManager.ins.createOrOpenPanel2(views.VQGuildMapView);
  const { ui } = await shown(views.VQGuildMapView);
  // Read afresh at each call: the addresses of the skeletons and the icons of the loaders among
  // the heroes, joined into one string.
  const looks = () =>
    findNodes((node) => node instanceof Skeleton || node instanceof UILoader, ui.m_heroes)
      .map((node) => (node instanceof Skeleton ? node.templet?.url : (node as UILoader).icon))
      .join();
  // Changes the server's record directly, past any command, so the news of it has to be sent by
  // hand on the next line.
  Object.assign(rival.player.data, { skinCloth: 7003, curTitle: 302 });
  tellNewFace(rival.player);
  await play(600);
  // Either order will do, because the test does not care which node stands first in the tree.
  expect(looks()).toMatch(/青布褂.*夜行人|夜行人.*青布褂/);
});

test("a lucky bag hangs on the tree for everybody, once each, and stays opened after a restart", async () => {
  const game = await startOnMainScreen({ stock: { 331: 1 }, prepare: ownGuild });
  const rival = connectRival(game.server, { account: "石敢" });
  joinGuild(rival.player, guildOf(game.player)!);
  const told = notices();
  const announced: string[] = [];
  GSMIns.onRecord(HornMessageGS2C, announced, ({ noticePara }) => announced.push(...noticePara));
  // Sent before the bag is hung, so that the bag is already given without a name when the rival
  // asks for the list.
  await ask(Cmd.unionAnonymous, [1]);
  await enterYard("gifts");
  const { ui } = await shown(views.VQGuildGiftMainView);
  tap(ui.m_btn_bag);
  const bags = await shown(views.VQMyLuckyBagView);
  tap(bags.ui.m_list_mine.cells[0]);
  // Nothing may be said at the tap itself. The notice belongs to the server's answer, which comes
  // during the 300 that follow.
  expect(told).toEqual([]);
  await play(300);
  expect(told).toEqual(["已发至探宝团福袋列表"]);
  expect(DC.getItemCostNum(331)).toBe(0);
  bags.close();

  // The list arrives as JSON in the second string of the answer. It is the rival's view of the
  // bag: no username, and a general nickname in place of the giver's.
  const [seen] = fromJson(rival.ask(Cmd.unionGiftBagList).value1[1]);
  expect([seen.username, seen.nickname, announced]).toEqual(["", "一位团友", ["一位团友"]]);
  // Acts on the server for whichever player is given, so the same bag can be tried twice without a
  // screen. No refusal comes back as `undefined`, a refusal as its code in a string.
  const open = (player: Player) =>
    game.server.act(player, Cmd.unionSnatchGiftBag, [], [toJson([seen.guid]), ""]);
  expect([open(rival.player), open(rival.player)]).toEqual([
    undefined,
    `${Refused.AlreadyClaimed}`,
  ]);
  // With the day's share used up, only a bag that hangs until then waits for tomorrow.
  const { ins: gifts } = VQGuildGiftMgr;
  const refresh = () => E.ins.event(EventName.VQ_GUILD_GIFT_REFRESH);
  // Only the client's count is raised; the server still knows of no bag opened by this player
  // today. That is why the count can be put back to 0 below and the bag really claimed.
  gifts.giftSouvenirReceiveCount = 20;
  refresh();
  await until("明天领");
  // Makes the bag 86,340 seconds older. As it hangs for a day, about a minute is left to it, too
  // little to wait for a new share.
  gifts.giftList[0].time -= SECONDS_PER_DAY - 60;
  refresh();
  await until("领满了");
  // Gives back exactly what was taken, so the bag has its full time again before it is claimed.
  gifts.giftList[0].time += SECONDS_PER_DAY - 60;
  gifts.giftSouvenirReceiveCount = 0;
  refresh();
  await until("领取");
  tapText("一键领取");
  VQGuildGiftMgr.ins.guildSnatchGift([seen.guid], ""); // his thumb is on it
  await play(900);
  // Two requests went out for one bag, by the button for all and by the row. The second must
  // neither bring a refusal to the screen nor count as another bag.
  expect(told).not.toContain("已经领过了");
  expect(VQGuildGiftMgr.ins.giftSouvenirReceiveCount).toBe(1);
  // The tree has grown as the bag was hung on it, and not with each who opens it.
  expect(VQGuildMgr.ins.selfGuildInfo?.giftchip).toBe(5);
  expectSameStock(game.player);
  // A full day older, the bag has to leave the tree by its time alone, as the server was told
  // nothing of the change.
  VQGuildGiftMgr.ins.giftList[0].time -= SECONDS_PER_DAY;
  await until("树上还空着");

  // The list now comes from the server again, with the true time of the bag. It is still marked as
  // received, and its giver finds his own username on it although the rival saw none.
  await restartServer(game);
  const [bag] = VQGuildGiftMgr.ins.giftList;
  expect([VQGuildGiftMgr.ins.isReceived(bag), bag.username]).toEqual([true, DC.selfVo.username]);
});

test("a new level of the tree calls until its player has stood before it", async () => {
  const { network } = await startOnMainScreen({ prepare: ownGuild });
  const calls = () => VQReddotManager.ins.getReddotCount(VQReddotConst.guildGiftUp);
  expect(calls()).toBe(0);
  // Sets the level last seen back to 0, below the one the tree has, so the present level counts as
  // new.
  DC.setCustomData(CustomIndexEm.Tessel, CustomKey.guildGiftLvSeen, 0);
  await enterYard("gifts");
  const tree = await shown(views.VQGuildGiftMainView);
  expect([calls(), tree.ui.m_red.visible]).toEqual([1, true]);
  // He changes his mind ahead of the first answer.
  const [tick] = findNodes((node) => pathOf(node).endsWith("btn_anonymous"), tree.ui);
  // Holds the traffic while the box is tapped twice, on and off again. Once it flows, the late
  // answer to the first tap must not tick the box again: both the box and the manager end at off.
  network.isHeld = true;
  for (let taps = 0; taps < 2; taps++) {
    tap(tick);
    await play(400);
  }
  network.isHeld = false;
  await play(300);
  expect([tick, VQGuildMgr.ins]).toMatchObject([{ selected: false }, { giftAnonymous: 0 }]);
  // Chips still come to a tree that has its last level.
  Object.assign(VQGuildGiftMgr.ins, { giftLv: VQGuildGiftLvTbl.getAlCfg().length });
  E.ins.event(EventName.VQ_GUILD_GIFT_REFRESH);
  await until(() => tree.ui.m_chips.text === "0/6500");
  // The call was still 1 while the window stood open; it is gone after the visit has ended.
  tree.close();
  await play(300);
  expect(calls()).toBe(0);
});

test("from the map the tree opens on the spoils while only they call", async () => {
  await startOnMainScreen({ prepare: ownGuild });
  // Set by hand, as the one call there is: a guild just founded has no new level of the tree to
  // show.
  VQReddotManager.ins.setReddotCount(VQReddotConst.guildGiftSpoil, 1);
  tap((await enterGuildMap()).ui.m_btn_gift);
  const { ui } = await shown(views.VQGuildGiftMainView);
  expect(ui.m_tab.selectedPage).toBe("战利品");
});

test("whoever goes out from the tree or the notice board sees where he goes", async () => {
  // With the title at which guilds open, the map is open too.
  const { bar } = await startOnMainScreen({ settings, cLv: 4, prepare: ownGuild });
  const covering = ["VQGuildMapView", "VQGuildGiftMainView", "VQGuildTaskMainView"] as const;
  // Names those of the three windows that are still active. An empty list therefore means that
  // nothing covers the place he went to.
  const open = () => covering.filter((name) => FGUIManager.ins.getActivePanel(name));
  await enterYard("gifts");
  await shown(views.VQGuildGiftMainView);
  tapText("战利品");
  await play(600);
  tapText("出门看看");
  await play(600);
  expect([bar.getSelectIdx(), open()]).toEqual([MainBottomBtnEm.Guild, []]);

  // The map is still loading when the next request comes.
  JumpView.jump(EXPLORATION);
  JumpView.jump(GUILD_MAP);
  JumpView.jump(EXPLORATION);
  await until(() => bar.getSelectIdx() === MainBottomBtnEm.Guild);
  await until(() => bar.getSelectIdx() === MainBottomBtnEm.TanBao);
});

test("of 150 bags the first 100 are asked for, and the caller's list is cut", async () => {
  await startGame({ settings });
  const guids = Array.from({ length: 150 }, (_, i) => `${i}`);
  VQGuildGiftMgr.ins.guildSnatchGift(guids, "");
  // The array that was passed in is itself shortened from 150 to 100. A caller who needs the whole
  // list afterwards has to hand over a copy.
  expect(guids.length).toBe(100);
});

test("a member cuts a price, which is then paid; the next bargain is for another day", async () => {
  const { server, player } = await startOnMainScreen({
    stock: { GOLD: 500 },
    settings,
    prepare: ownGuild,
  });
  const rival = connectRival(server, { account: "石敢" });
  joinGuild(rival.player, guildOf(player)!);
  const told = notices();
  await enterYard("help");
  await shown(views.VQGuildHelpMainView);
  tapText("砍一刀");
  const { ui } = await shown(views.VQGuildHelpShopMainView);
  // To ask for it costs nothing, and the button names no price.
  expect(textsOnScreen(ui.m_list.cells[0].m_btn_cut)).toEqual(["砍一刀"]);
  expect(textsOnScreen(ui.m_top)).toContain("500"); // the jade that the goods cost
  tap(ui.m_list.cells[0].m_btn_cut);
  await play(400);
  expect(DC.getItemCostNum("GOLD")).toBe(500);
  const { guid, id, curPrice: before } = VQGuildHelpMgr.ins.bargain!;
  // Each call is a new request for the same bargain: the first is accepted with 0, the second
  // refused, since a member helps once with each.
  const help = () => rival.ask(Cmd.unionHelp, [], [toJson([guid])]).refusal;
  expect([help(), help()]).toEqual([0, Refused.AlreadyHelped]);
  await play(300);
  const { curPrice, cutList } = VQGuildHelpMgr.ins.bargain!;
  // The cut noted for the helper has to be the very difference between the two prices, so the log
  // and the price cannot drift apart.
  expect(cutList).toMatchObject([{ username: rival.player.username, cutPrice: before - curPrice }]);
  expect(ui.m_price.text).toBe(`${curPrice}`);
  // The bargain goes on for a day; its first helper is told of at once.
  FGUIManager.ins.createOrOpenPanel2(views.VQGuildHelpLogView);
  const log = await shown(views.VQGuildHelpLogView);
  expect(log.ui.m_list.numItems).toBe(1);
  log.close();

  // Taken just before buying, so that the difference is what this purchase cost: the price after
  // the cut, not the one before it.
  const purse = DC.getItemCostNum("GOLD");
  tap(ui.m_btn_buy);
  await play(600);
  expect(purse - DC.getItemCostNum("GOLD")).toBe(curPrice);
  expect([VQGuildHelpMgr.ins.bargain, VQGuildHelpMgr.ins.selfPDDBuyCount]).toEqual([undefined, 1]);
  expect(player.data.activeData.numArr[ServerCounter.ShopPurchases]).toBe(1);
  expectSameStock(player);
  // Asks the server directly, past the button, to show that the limit holds there too.
  expect((await ask(Cmd.unionHelpShopHelp, [id])).refusal).toBe(Refused.PurchaseLimit);
  // The window with the reward lies over the shop and has to go before the next tap.
  FGUIManager.ins.closePanel(views.VQGetRewardView.uiName);
  await play(600);
  tap(ui.m_list.cells[0].m_btn_cut);
  // Read right after the tap with no time played, so the client must refuse by itself from its own
  // count.
  expect(told.at(-1)).toBe("您今天砍价次数达到上限");
  await moveClock(server, SECONDS_PER_DAY);
  expect(VQGuildHelpMgr.ins.selfPDDBuyCount).toBe(0);
});

test("one tap helps everybody, earns the day's thanks, and counts for the guild's task", async () => {
  const game = await startOnMainScreen({ settings, prepare: ownGuild });
  const rivals = ["石敢", "柳青"].map((account) => connectRival(game.server, { account }));
  for (const { player } of rivals) joinGuild(player, guildOf(game.player)!);
  await enterYard("help");
  const told = notices();
  await shown(views.VQGuildHelpMainView);
  tapText("全部帮忙");
  // With no request from anybody, the button only tells so. The window is closed again before the
  // rivals ask.
  expect(told.at(-1)).toBe("当前没有可以帮助的信息");
  FGUIManager.ins.closePanel(views.VQGuildHelpMainView.uiName);
  for (const rival of rivals)
    VQGuildHelpShopTbl.getShopArr().find(
      ({ id }) => rival.ask(Cmd.unionHelpShopHelp, [id]).refusal === 0,
    );
  await play();
  expect(VQGuildHelpMgr.ins.getHelpCount()).toBe(2);
  const thanks = DC.getItemCostNum(232);
  const gains = heard(EventName.SHOW_FLOAT_PROMPT2);
  VQGuildHelpMgr.ins.guildHelp();
  // The row is still in the list here because no answer has come yet. This second request overlaps
  // the first and must not be counted or thanked again.
  VQGuildHelpMgr.ins.help([VQGuildHelpMgr.ins.guildHelpList[0].guid]); // his thumb is on that row
  await play(300);
  expect(told.at(-1)).toBe("全部帮助成功");
  expect([VQGuildHelpMgr.ins.getHelpCount(), VQGuildHelpMgr.ins.guildHelpCount]).toEqual([0, 2]);
  expect(DC.getItemCostNum(232)).toBe(thanks + 2);
  // One float with 2 thanks, not two floats with 1 each: the gain of one tap is shown together.
  expect(gains.map(([, key, count]) => [key, count])).toEqual([[232, 2]]);
  expect(DC.selfVo.activeData.weekNumArr[ServerCounter.GuildHelps]).toBe(2);
  await restartServer(game);
  expect(VQGuildHelpMgr.ins.guildHelpCount).toBe(2);
});

test("a task leads to the pot, which takes a donation; tasks and activeness are claimed once, with all that are due", async () => {
  const game = await startOnMainScreen({
    settings,
    prepare(player) {
      ownGuild(player);
      // Thirty helps are noted beforehand, so a task is already finished when the board opens and
      // can be claimed next to the one that leads to the pot.
      count(player, ServerCounter.GuildHelps, 30);
    },
  });
  await enterYard("tasks");
  await shown(views.VQGuildTaskMainView);
  tapText("前往");
  const pot = await shown(views.VQGuildDonateView);
  tap(pot.ui.m_normal.m_btn);
  await play(600);
  expect([VQGuildScienceMgr.ins.normalDonateCount, VQGuildMgr.ins.selfGuildInfo?.GDEXP]).toEqual([
    1, 20,
  ]);
  FGUIManager.ins.closePanel(views.VQGetRewardView.uiName);
  pot.close();
  await play(600);
  // Taken after the donation, which may itself finish something. The claim below has to lower
  // exactly this number by one.
  const before = VQGuildActiveMgr.ins.claimable;
  const thanks = DC.getItemCostNum(232);
  tapText("领取");
  await play(600);
  expect(VQGuildActiveMgr.ins.receivedRewardIds).toEqual([303]);
  expect([VQGuildActiveMgr.ins.claimable, DC.getItemCostNum(232)]).toEqual([
    before - 1,
    thanks + 5,
  ]);
  // Claims a single step of the activeness, yet 402 and 403 are due as well and come with it. The
  // list is compared after the restart, so it is the saved one.
  VQGuildActiveMgr.ins.claim(401);
  await play(300);
  await restartServer(game);
  expect(VQGuildActiveMgr.ins.receivedRewardIds).toEqual([303, 401, 402, 403]);
  const told = notices();
  // A second claim of the same step gets a notice, and the ids stay as they are.
  VQGuildActiveMgr.ins.claim(401);
  await play(300);
  expect(told).toEqual(["已经领过了"]);
});

test("rewards for exploration call on the way to their page, from the march that earns them until they are claimed", async () => {
  // One march is worth 160. The first reaches one reward; the second makes 320, which passes the
  // 300 of the next, so the calls go from 1 to 2.
  const explore = (player: Player) => addScore(player, eRankType.explorerScoreRank, 160);
  const game = await startOnMainScreen({
    settings,
    prepare(player) {
      ownGuild(player);
      explore(player);
    },
  });
  const calls = () => VQReddotManager.ins.getReddotCount(VQReddotConst.guildTaskPoints);
  expect(calls()).toBe(1);
  explore(game.player);
  report(game.player, {});
  await play(300);
  expect(calls()).toBe(2);
  await enterYard("tasks");
  const { ui } = await shown(views.VQGuildTaskMainView);
  // The call is passed on to the tab where the reward lies, and the tab of the tasks stays dark.
  expect([ui.m_tab_tasks.m_red.visible, ui.m_tab_points.m_red.visible]).toEqual([false, true]);
  tap(ui.m_tab_points);
  await play(600);
  const due = VQGuildActiveRewardTbl.getCfgByType(ActivenessKind.Exploration).slice(0, 2);
  // Counts the items of the two rewards that are due, in the order of their rows, so the counts
  // before and after can be compared by position.
  const held = () => due.map(({ reward: [[key]] }) => DC.getItemCostNum(key));
  const before = held();
  tapText("300");
  await play(600);
  expect(calls()).toBe(0);
  // One tap on the 300 pays the lower reward too. Each item is checked by itself, which works as
  // long as the two rewards give different items.
  expect(held()).toEqual(due.map(({ reward: [[, count]] }, at) => before[at] + count));
  FGUIManager.ins.closePanel(views.VQGetRewardView.uiName);
  await restartServer(game);
  expect(calls()).toBe(0);
});

test("the tip of a skill goes with the guild that teaches it", async () => {
  const { player } = await startGame({ settings, prepare: ownGuild });
  const [cfg] = VQGuildMasterTbl.getAllCfg();
  const args = { id: cfg.id, step: cfg.step, cfg, lv: 0 };
  FGUIManager.ins.createOrOpenPanel2(views.VQTipsMasterSkillView, { args });
  const tip = await shown(views.VQTipsMasterSkillView);
  // Done on the server while the tip is open. Nobody closes the tip, so it has to go by itself at
  // the news.
  leaveGuild(player);
  await until(() => tip.destroyed);
});

test("a skill is learned by tap, makes stronger, and the next waits for its turn", async () => {
  const game = await startOnMainScreen({
    stock: { 232: 100, MONEY: 9000 },
    settings,
    prepare: ownGuild,
  });
  await enterYard("mastery");
  const { ui } = await shown(views.VQGuildMasterView);
  const power = game.player.data.combatPower;
  tap(ui.m_btn_lvup);
  tap(ui.m_btn_tab2); // a lesson is finished first
  await play(600);
  // The tap on the second tab came while the lesson was being learned, so the first page must
  // still be chosen.
  expect(ui.m_type.selectedIndex).toBe(0);
  expect(DC.selfVo.userGuildMasterData.guildMasterLevelList).toMatchObject([
    { guildMasterId: 1, level: 1 },
  ]);
  expect(game.player.data.combatPower).toBeGreaterThan(power);
  expectSameStock(game.player);
  expect(ui.m_btn_tab1.title).toBe("力道 1级");
  tap(ui.m_btn_tab2);
  tap(ui.m_btn_lvup);
  await play(600);
  // Sets the grade on the server, sends it to the client and reads whether the button is lit. The
  // two calls below run one after the other, so 11 is judged before 12 is set.
  const isOpenAt = async (level: number) => {
    game.player.data.shipGrade = level;
    sync(game.player, "shipGrade");
    await play(100);
    return !ui.m_btn_lvup.grayed;
  };
  expect([await isOpenAt(11), await isOpenAt(12)]).toEqual([false, true]);
  // The restart gives a new player object, read from what was saved; the old one would prove
  // nothing.
  const { player } = await restartServer(game);
  expect(player.data.userGuildMasterData.guildMasterLevelList).toMatchObject([
    { guildMasterId: 1, level: 1 },
    { guildMasterId: 9, level: 1 },
  ]);
});

test("a price falls by less and less, down to two fifths", async () => {
  await startGame({ settings });
  const row = VQGuildHelpShopTbl.getCfg(1)!;
  // Measured against a full price of 60: 54 is a tenth off and already in the second band, 25 is
  // still above two fifths and gets the last cut, and 24 is exactly two fifths, where no cut is
  // left.
  expect([60, 54, 53, 25, 24].map((price) => nextCut(row, price))).toEqual([
    row.bargain_range_10,
    row.bargain_range_20,
    row.bargain_range_20,
    row.bargain_range_60,
    undefined,
  ]);
});

test("a guild that rises in the middle of the day loses no bargain of it, and two days show them all", () => {
  // A fixed moment keeps the outcome the same on whatever day the test runs.
  const now = 1_700_000_000;
  const levels = VQGuildLevelTbl.getAllCfg().map(({ id }) => id);
  // Starts at the second level, since each is compared with the one below it. What that one offers
  // today must all be in the higher one's goods.
  for (const level of levels.slice(1))
    expect(goodsOfDay(level, now)).toEqual(expect.arrayContaining(goodsOfDay(level - 1, now)));
  // Taken at the lowest level, which offers the least. The set removes goods that come on both
  // days, so its size can be compared with the whole shop.
  const seen = [now, now + SECONDS_PER_DAY].flatMap((day) => goodsOfDay(1, day));
  expect(new Set(seen).size).toBe(VQGuildHelpShopTbl.getAllCfg().length);
});
