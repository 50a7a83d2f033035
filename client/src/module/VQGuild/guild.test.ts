/*
 * Plays the guild through on a running game: founding, applying, ranks, succession, shared names,
 * notices and dissolution. Most tests start a game, act by taps, by `ask` for the player or by a
 * rival's own `ask`, and then compare what the server holds (`guildOf`, `positionOf`) with what
 * the client shows (`VQGuildMgr.ins` and the open windows). Some call server functions such as
 * `joinGuild` directly, to stand for things that happen without the player. News has to reach the
 * client first, so `play`, `until` or `moveClock` comes between such an act and a check of the
 * screen. A few tests near the end, and the one on the log's names, call plain functions without a
 * game.
 */
import { expect, test } from "vitest";
import { canTap, tap, tapText, textsOnScreen } from "../../../../engine";
import { ask, connectRival, expectSameStock } from "../../../../testing/commands";
import { notices } from "../../../../testing/heard";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import { moveClock, restartServer } from "../../../../testing/server";
import { play, until } from "../../../../testing/bench";
import { startGame } from "../../../../testing/startGame";
import { enterGuildMap, opened, tapThrough } from "../../../../testing/walking";
import { isOnline } from "../../../../server/features/friends/presence";
import { waitingAt } from "../../../../server/features/guild/applications";
import { tellGuild } from "../../../../server/features/guild/news";
import { gainGuildExp, noteDonation } from "../../../../server/features/guild/treasury";
import { sampleGuild } from "../../../../server/residents";
import { resetTime } from "../../../../server/resetTime";
import {
  allGuilds,
  appoint,
  foundGuild,
  guildOf,
  joinGuild,
  leaveGuild,
  positionOf,
} from "../../../../server/guilds";
import type { Player } from "../../../../server/Player";
import { Refused } from "../../../../server/refuse";
import { eCmdType as Cmd, fromJson, toJson } from "../../../message/commands";
import { eUnionJob, eUnionLog, GrowthLine, GuildMemberRank } from "../../../message/enums";
import { unionLog } from "../../../message/vq/unionData";
import { DC } from "../../manager/DataCenter";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { VQGuildNameTbl } from "../../tbl";
import { SECONDS_PER_DAY, SECONDS_PER_HOUR, weekStart } from "../../utils/calendar";
import { ServerTime } from "../../utils/ServerTime";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { bearsName, CLEARED, membersAt, ownName } from "./rules";
import { scrolledTo, standable } from "./view/guildMain/ground";
import { lastOnline } from "./view/guildNew/lastOnline";
import { VQGuildMgr } from "./VQGuildMgr";

const { president, member } = eUnionJob;
/**
 * Keeps the residents from acting on their own, so that they neither join nor apply while a test
 * counts members, applications or notices. Tests about the residents' own doings leave it out.
 */
const idle = { idleResidents: true };
/**
 * Gives undefined when the window is not open, which is how the tests below check that a window
 * has closed.
 */
const view = (name: keyof typeof UINameConst & `VQ${string}`) =>
  FGUIManager.ins.getActivePanel(name);

/** To the window of the guild's members, by taps from the main screen. */
async function enterMembers(): Promise<void> {
  await enterGuildMap();
  await tapThrough("团院", "团里");
}

test("from the main screen a guild is founded by a name that may be used, signs in, and outlasts a restart", async () => {
  const game = await startOnMainScreen({ stock: { GOLD: 300 }, settings: idle });
  const told = notices();
  // Read before founding, so that the difference further down is the price: 300 of GOLD, just what
  // the stock was given.
  const purse = DC.getItemCostNum("GOLD");
  tapText("探宝团");
  await until("创建探宝团");
  await play(600);
  const openForm = async () => {
    tapText("创建探宝团");
    const form = await opened(UINameConst.VQCreateGuildView);
    await play(500);
    return form.ui;
  };
  // A tap beside the form closes it, unless it would take his words along.
  (await openForm()).m_mask.fireClick();
  // The empty form has to be gone before the next one is opened, or `ui` would belong to the
  // window that is closing.
  await until(() => !view("VQCreateGuildView"));
  const ui = await openForm();
  ui.m_input_name.text = "代充团";
  // The same tap as before, but now there is text in the field. The form must stay, since the next
  // line taps a button in it.
  ui.m_mask.fireClick();
  tap(ui.m_btn_create);
  await play(300);
  // A forbidden word is refused with a notice and founds nothing. The form stays open, so the next
  // name goes into the same field.
  expect([told.at(-1), VQGuildMgr.ins.inGuild]).toEqual(["里面有不能用的字", false]);
  ui.m_input_name.text = "点灯人";
  tap(ui.m_btn_create);
  // What is typed while the server looks at the text does not go out.
  ui.m_input_name.text = "外挂团";
  const world = await until(() =>
    FGUIManager.ins.getActivePanel(UINameConst.VQGuildWorldView.uiName),
  );
  // It is his own from the first moment, also before its map is there.
  expect([world.ui.m_lab_name.text, world.ui.m_c1.selectedIndex]).toEqual(["点灯人", 0]);
  expect(guildOf(game.player)?.data).toMatchObject({ name: "点灯人", level: 1 });
  expect([VQGuildMgr.isPresident(), purse - DC.getItemCostNum("GOLD")]).toEqual([true, 300]);
  // The founding is announced once, not once by the answer and again by the guild's news, and
  // nothing is announced after it.
  expect(told.filter((text) => text.includes("点灯人"))).toEqual(["点灯人成立了"]);
  expect(told.at(-1)).toBe("点灯人成立了");

  // What the yard holds calls on the map too.
  const map = FGUIManager.ins.getActivePanel(UINameConst.VQGuildWorldView.uiName)!;
  expect(map.ui.m_btn_yard.m_red.visible).toBe(true);
  await tapThrough("团院", "签到");
  const signIn = await until(() =>
    FGUIManager.ins.getActivePanel(UINameConst.VQGuildSignInView.uiName),
  );
  await play(500);
  tap(signIn.ui.m_btn_free);
  await play(300);
  // One free sign-in gives the guild 10 experience. The server has booked it as well as the
  // client, which the comparison of stocks then confirms for his goods.
  expect([VQGuildMgr.ins.signInCount, VQGuildMgr.ins.selfGuildInfo?.GDEXP]).toEqual([1, 10]);
  expectSameStock(game.player);
  // A guild gains only so much a day.
  for (const exp of [790, 185]) gainGuildExp(guildOf(game.player)!, exp);
  await until("探宝团经验 +15");

  // The restart hands back a new player object, so the checks after it must use this one and not
  // `game.player`. Rank and sign-in count have to come from what was saved.
  const { player } = await restartServer(game);
  expect([positionOf(player), VQGuildMgr.ins.signInCount]).toEqual([president, 1]);
  // The sign-in of before the restart still counts, so a second one on the same day is refused.
  expect((await ask(Cmd.unionSign, [0])).refusal).toBe(Refused.Outdated);
});

// Each row holds a command, its numbers and its texts, where "@" stands for the leader's username,
// known only once the game runs. The seven texts of `unionSet` are fields by position: the first
// is the name, the third the declaration, the fourth the notice, the fifth the shared name, and
// the last says whether applicants are reviewed. An empty text leaves its field alone.
test.each([
  [Cmd.unionSet, [], ["", "", "", "我说了算", "", "", ""]],
  [Cmd.unionApplyList, [], []],
  [Cmd.unionAgree, [1], [toJson(["1"])]],
  [Cmd.unionKick, [], ["@"]],
  [Cmd.unionPosition, [president], ["@"]],
  [Cmd.unionShutUp, [0], ["@"]],
  [Cmd.unionQuit, [1], []],
] as const)("a member may not command %i", async (command, value, strvalue) => {
  const { player } = await startGame({ inGuild: true, settings: idle });
  // Taken as text, because the guild's data is a live object: a kept reference would change along
  // with it and the comparison at the end would prove nothing.
  const before = toJson(guildOf(player)?.data);
  const leader = guildOf(player)?.data.leader ?? "";
  const texts = strvalue.map((text) => (text === "@" ? leader : text));
  // The refusal must be for lack of rank and not for a malformed request, so every row carries
  // arguments of the right shape.
  expect((await ask(command, [...value], texts)).refusal).toBe(Refused.NoRight);
  expect(toJson(guildOf(player)?.data)).toBe(before);
});

test("a second player applies, is let in by a tap, is removed, and comes back by an open door to lead; then all is dissolved", async () => {
  const { server, player } = await startGame({
    settings: idle,
    // With review on, a request to join waits for an officer instead of making the rival a member
    // at once.
    prepare: (leader) => foundGuild(leader, "点灯人", { needReview: true }),
  });
  const rival = connectRival(server, { account: "石敢" });
  const { username } = rival.player;
  const { id } = guildOf(player)!;
  const join = () => rival.ask(Cmd.unionJoin, [], [toJson([id])]).refusal;
  // A refusal of 0 means that the command was accepted. The two calls run in order: the first
  // leaves an application, the second finds it there.
  expect([join(), join()]).toEqual([0, Refused.AlreadyApplied]);
  await play();
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGuildApplyListView);
  await until("同意");
  await play(400);
  tapText("同意");
  await play();
  // The empty object matches the leader, whoever he is, so the line checks two things: there are
  // exactly two members, and the second is the rival as a plain member.
  expect(VQGuildMgr.ins.guildAllMemberInfo).toMatchObject([{}, { username, position: member }]);
  expect(VQGuildMgr.ins.applyList).toEqual([]);
  const told = notices();
  tapText("全部同意");
  // Read straight after the tap, with no time played in between. The list of notices is kept for
  // the end of the test as well, where it must hold the farewell.
  expect(told).toEqual(["还没有人来敲门"]);

  await ask(Cmd.unionKick, [], [username]);
  expect([guildOf(rival.player), VQGuildMgr.ins.guildAllMemberInfo?.length]).toEqual([
    undefined,
    1,
  ]);
  // Review is still on, so this is an application again. The next line switches review off, and
  // that alone lets him in: no officer taps and no further request is sent, yet he can be given
  // the leader's place soon after.
  expect(join()).toBe(0);
  await ask(Cmd.unionSet, [], ["", "", "", "", "", "", "0"]);
  // With 0 the command means leaving, which a leader may not do while he holds the place. With 1,
  // as the rival sends it further down, it dissolves the guild.
  expect((await ask(Cmd.unionQuit, [0])).refusal).toBe(Refused.LeaderStays);
  await ask(Cmd.unionPosition, [president], [username]);
  expect([VQGuildMgr.isPresident(), VQGuildMgr.ins.selfGuildInfo?.bName]).toEqual([
    false,
    username,
  ]);

  // These windows are opened just to be closed by the dissolution. The list of applications has
  // been open since the start of the test, so three have to go.
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGuildNewMainView);
  await until("成员");
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGuildPermissionListView);
  await until("职位权限");
  rival.ask(Cmd.unionQuit, [1]);
  await play(600);
  expect(told).toContain("你离开了点灯人");
  // Besides the passing notice a mail tells him of it, which he can still find later.
  expect(DC.selfVo.mailData.mailArr.map(({ mailCfgId }) => mailCfgId)).toContain(3204);
  expect([
    VQGuildMgr.ins.inGuild,
    view("VQGuildNewMainView"),
    view("VQGuildApplyListView"),
    view("VQGuildPermissionListView"),
  ]).toEqual([false, undefined, undefined, undefined]);
});

test("by taps a leader promotes one member, removes another and hands on his place; then he quits", async () => {
  const { server, player } = await startOnMainScreen({
    settings: idle,
    prepare: (leader) => void foundGuild(leader, "点灯人"),
  });
  // The rivals join on the server before the guild's windows are opened. The nickname is set by
  // hand because the taps below find people by the name on the screen.
  const [heir, guest, leaver] = ["石敢", "阿福", "小满"].map((nickname) => {
    const mate = connectRival(server, { account: nickname }).player;
    mate.data.nickname = nickname;
    joinGuild(mate, guildOf(player)!);
    return mate;
  });
  await enterMembers();
  // Changed after the guild's windows are open but before the list of members is, so the list must
  // fetch the present value and not show what the client learned earlier.
  heir.data.combatPower = 4321;
  await tapThrough("成员");
  await until("战力 4321");
  await tapThrough("石敢", "变更职位");
  // Four are in the guild, the leader and three who joined, so the count of plain members reads 3
  // out of the places at level 1.
  expect(textsOnScreen()).toContain(`3/${membersAt(1)}`); // and no more plain members than the guild holds
  await tapThrough("副团长");
  expect(positionOf(heir)).toBe(eUnionJob.VPresident);
  await tapThrough("阿福", "请离", "确定");
  expect(guildOf(guest)).toBeUndefined();
  await tapThrough("小满");
  await until("变更职位");
  // He leaves while his own menu is open. The menu must go with him, or the leader could still tap
  // commands about somebody who is no longer a member.
  leaveGuild(leaver);
  await until(() => !textsOnScreen().includes("变更职位"));
  await tapThrough("石敢", "转让团长", "确定");
  // Handing on the place changes two ranks at once: the deputy becomes president and the old
  // leader a plain member, not a deputy. That is why the settings then offer him to quit rather
  // than to dissolve.
  expect([positionOf(heir), positionOf(player)]).toEqual([president, member]);
  await tapThrough("设置", "退出探宝团", "确定");
  expect([
    VQGuildMgr.ins.inGuild,
    view("VQGuildNewMainView"),
    view("VQGuildMapView"),
    view("VQGuildWorldView"),
  ]).toEqual([false, undefined, undefined, undefined]);
});

test("by taps a leader dissolves the guild, and nobody is left in it", async () => {
  const { server, player } = await startOnMainScreen({
    settings: idle,
    prepare: (leader) => void foundGuild(leader, "点灯人"),
  });
  const mate = connectRival(server, { account: "石敢" }).player;
  joinGuild(mate, guildOf(player)!);
  await enterMembers();
  await tapThrough("设置", "解散探宝团", "确定");
  expect([guildOf(player), guildOf(mate), VQGuildMgr.ins.inGuild]).toEqual([
    undefined,
    undefined,
    false,
  ]);
  expect([view("VQGuildNewMainView"), view("VQGuildWorldView")]).toEqual([undefined, undefined]);
  // The guild must be gone from the server's list too, not merely have lost its members.
  expect(allGuilds(server).some(({ data }) => data.name === "点灯人")).toBe(false);
});

test("the place of a leader who stays away goes to whoever asked for it, with its rights", async () => {
  const { server, player } = await startOnMainScreen({ settings: idle });
  const leader = server.playerOf("走远的人", player.serverId);
  joinGuild(player, foundGuild(leader, "点灯人"));
  await play();
  // Makes his role as young as the present moment, so that he counts as away from here on. The
  // request is refused now and accepted after `LEADER_AWAY_SECONDS`, which is three days.
  leader.data.createtime = server.now;
  expect((await ask(Cmd.unionImpeach)).refusal).toContain("三天");
  await moveClock(server, 3 * SECONDS_PER_DAY);
  FGUIManager.ins.closePanel(UINameConst.VQGuildMiragePreView.uiName);
  await enterMembers();
  await tapThrough("设置", "申请代理团长");
  // News of the guild arrives while the window is open. The window must survive it with its button
  // still working, as the next tap needs it.
  tellGuild(guildOf(player)!); // of something else
  await tapThrough("申请");
  expect([VQGuildMgr.ins.selfGuildInfo?.impeacher, view("VQGuildMasterImpeachView")]).toEqual([
    player.username,
    undefined,
  ]);
  // Asking does not yet give him the place. It passes on when the contest set by
  // `impeachmentSeconds` is over, which the next move of the clock, three days and a second,
  // outlasts.
  expect(VQGuildMgr.isPresident()).toBe(false);
  await moveClock(server, 3 * SECONDS_PER_DAY + 1);
  expect([VQGuildMgr.isPresident(), positionOf(leader)]).toEqual([true, member]);
  expect(VQGuildMgr.ins.selfGuildInfo).toMatchObject({ bName: player.username, impeacher: "" });
});

test("who becomes a deputy may at once do in the open windows what deputies may, until the guild is dissolved", async () => {
  const { server, player } = await startOnMainScreen({ settings: idle });
  const leader = connectRival(server, { account: "石敢" });
  joinGuild(player, foundGuild(leader.player, "点灯人"));
  await play();
  const { ins } = FGUIManager;
  ins.createOrOpenPanel2(UINameConst.VQGuildTechnologyDesc, { args: 10011 });
  const science = await opened(UINameConst.VQGuildTechnologyDesc);
  // Without `isCloseOther: false` this window would close the one opened before it, and both must
  // be open when the rank changes.
  ins.createOrOpenPanel2(UINameConst.VQGuildWorldTeamView, { isCloseOther: false });
  const rallies = await opened(UINameConst.VQGuildWorldTeamView);
  // Reads the screen anew at each call, so the same two windows can be compared before and after
  // the promotion without being opened again.
  const rights = () => [science.ui.m_btn_recommend.visible, rallies.ui.m_rule.text];
  expect(rights()).toEqual([false, "时辰由团长和副团长定"]);
  const said = notices();
  leader.ask(Cmd.unionPosition, [eUnionJob.VPresident], [player.username]);
  await play();
  expect(said).toEqual(["你成为副团长"]);
  expect(rights()).toEqual([true, "点一下，换个时辰"]);
  // Whatever still asks for news of the guild, he reads once that he has lost it.
  leader.ask(Cmd.unionQuit, [1]);
  await play(600);
  expect(said.slice(1)).toEqual(["你离开了点灯人"]);
});

test("who succeeds a leader whose role is deleted leads at once, ahead of the residents", async () => {
  const { server, player } = await startGame({ settings: idle });
  const leader = connectRival(server, { account: "石敢" });
  const guild = foundGuild(leader.player, "点灯人");
  joinGuild(server.residents[0], guild);
  // The resident ranks above the player here, so rank alone would make him the successor. The test
  // expects a real player to go first, even a plain member.
  appoint(guild, server.residents[0], eUnionJob.VPresident);
  joinGuild(player, guild);
  const { username } = server.residents[0];
  // A leader cannot hand his place to a resident on purpose either.
  expect(leader.ask(Cmd.unionPosition, [president], [username]).refusal).toContain("老伙计");
  leader.ask(Cmd.deleteAccount);
  // The deletion is not expected to act at once. A week is long enough for it to be carried out
  // and the place to pass on.
  await moveClock(server, 7 * SECONDS_PER_DAY);
  await until(() => VQGuildMgr.isPresident());
  expect(DC.selfVo.mailData.mailArr.some(({ mailCfgId }) => mailCfgId === 3201)).toBe(true);
});

test("whoever asked for the leader's place and left leaves it to the next who asks", async () => {
  const { server, player } = await startGame({ settings: idle });
  const leader = server.playerOf("走远的人", player.serverId);
  const guild = foundGuild(leader, "点灯人");
  const rival = connectRival(server, { account: "石敢" });
  for (const one of [player, rival.player]) joinGuild(one, guild);
  leader.data.createtime = server.now;
  await moveClock(server, 3 * SECONDS_PER_DAY);
  expect(rival.ask(Cmd.unionImpeach).refusal).toBe(0);
  expect((await ask(Cmd.unionImpeach)).refusal).toContain("已经有人");
  // Quitting must withdraw his request as well. If his name stayed there, the guild would be
  // blocked by somebody who is no longer in it, and the last request would be refused like the one
  // above.
  rival.ask(Cmd.unionQuit, [0]);
  await play();
  expect(VQGuildMgr.ins.selfGuildInfo?.impeacher).toBe("");
  expect((await ask(Cmd.unionImpeach)).refusal).toBe(0);
});

test("who knocks at several doors waits at those that still stand, and at none once he is in", async () => {
  const { server, player } = await startGame({
    settings: idle,
    prepare: (leader) => foundGuild(leader, "点灯人", { needReview: true }),
  });
  const other = server.playerOf("另一个人", player.serverId);
  const strict = foundGuild(other, "守门人", { needReview: true });
  const rival = connectRival(server, { account: "石敢" });
  // The middle id belongs to no guild. One dead door in the list must not spoil the request, so
  // the answer is still 0 and both living guilds get the application.
  const ids = [guildOf(player)!.id, "已经散了", strict.id];
  expect(rival.ask(Cmd.unionJoin, [], [toJson(ids)]).refusal).toBe(0);
  await play();
  expect(VQGuildMgr.ins.applyList).toHaveLength(1);
  // Joining one guild takes back the application that waits at the other, so the player's list
  // empties although he did nothing.
  joinGuild(rival.player, strict);
  await play();
  expect([guildOf(rival.player), VQGuildMgr.ins.applyList]).toEqual([strict, []]);

  // One who has waited for a day calls nobody to an empty list.
  connectRival(server, { account: "阿福" }).ask(Cmd.unionJoin, [], [toJson(ids)]);
  const calls = () => VQReddotManager.ins.getReddotCount(VQReddotConst.guildApply);
  await until(() => calls() === 1);
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGuildNewMainView, { args: 1 });
  const { m_tab_info, m_tab_settings } = (await opened(UINameConst.VQGuildNewMainView)).ui;
  expect([m_tab_info.m_red.visible, m_tab_settings.m_red.visible]).toEqual([true, true]);
  // An application lasts `APPLICATION_SECONDS`, one day. The red dot has to go together with the
  // entry, or it would lead the leader to an empty list.
  await moveClock(server, SECONDS_PER_DAY);
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGuildApplyListView);
  await opened(UINameConst.VQGuildApplyListView);
  expect(calls()).toBe(0);
});

test("of all who wait at the door as many come in as there are places, and the leader hears of the others", async () => {
  const { server, player } = await startGame({
    settings: idle,
    prepare: (leader) => foundGuild(leader, "点灯人", { needReview: true }),
  });
  const guild = guildOf(player)!;
  // Counting starts at 2 because the leader is the first member, and stops one short of the limit.
  // With 20 places it would add 18, which makes 19 and leaves one free. Of the three who apply
  // below, one comes in and two keep waiting.
  for (let at = 2; at < membersAt(guild.data.level); at++)
    joinGuild(server.playerOf(`团员${at}`, player.serverId), guild);
  for (const account of ["石敢", "阿福", "柳青"])
    connectRival(server, { account }).ask(Cmd.unionJoin, [], [toJson([guild.id])]);
  await play();
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGuildApplyListView);
  await until("全部同意");
  await play(400);
  const told = notices();
  tapText("全部同意");
  await play();
  expect(told).toContain("探宝团满员了，还有2人等在门外");
  expect(VQGuildMgr.ins.applyList).toHaveLength(2);
});

test("what a member gave last week counts for nobody's place on Monday, also while he is away", async () => {
  const { server, player } = await startGame({
    settings: idle,
    prepare: (leader) => foundGuild(leader, "点灯人"),
  });
  const away = server.playerOf("走远的人", player.serverId);
  joinGuild(away, guildOf(player)!);
  noteDonation(away, 200);
  const { DonatedToday, DonatedThisWeek } = GuildMemberRank;
  const rows = async (kind: GuildMemberRank) =>
    fromJson((await ask(Cmd.unionDonateRank, [kind])).value1[1]).length;
  expect([await rows(DonatedToday), await rows(DonatedThisWeek)]).toEqual([1, 1]);
  // The seconds left until the next week begins. Two days into the week, for example, the start
  // plus seven days lies five days ahead. The donor has no connection, so the reset cannot wait
  // for him to come back.
  await moveClock(server, weekStart(server.now, resetTime()) + 7 * SECONDS_PER_DAY - server.now);
  expect([await rows(DonatedToday), await rows(DonatedThisWeek)]).toEqual([0, 0]);
});

test("a window in which a guild is founded goes as soon as another has let him in", async () => {
  const { server, player } = await startGame({ settings: idle });
  const { VQCreateGuildView } = UINameConst;
  FGUIManager.ins.createOrOpenPanel2(VQCreateGuildView);
  await until(() => view("VQCreateGuildView"));
  // The client has no part in this: it learns from the server's news that he is in a guild, and
  // then has to close a form that could no longer succeed.
  joinGuild(player, foundGuild(server.playerOf("另一个人", player.serverId), "点灯人"));
  await until(() => !view("VQCreateGuildView"));
});

test("the shared name costs no card the first time, and pays and strengthens its bearers once there are enough", async () => {
  const { player, server } = await startGame({
    settings: idle,
    prepare(leader, server) {
      // The blank inside the name is intended. The guild's log parts its words by blanks, so such
      // a name shows whether the old and the new one are still told apart.
      leader.data.nickname = "阿 满";
      const guild = foundGuild(leader, "点灯人", { namePrefix: "灯灯" });
      // Two bearers are there from the start, and the leader becomes the third when he takes the
      // name. This is the count of 3 checked below, enough for the first reward but not for the
      // second.
      for (const account of ["甲", "乙"]) {
        const mate = server.playerOf(account, leader.serverId);
        mate.data.nickname = `灯灯${account}`;
        joinGuild(mate, guild);
      }
    },
  });
  expect((await ask(Cmd.unionSameNameReward, [1])).refusal).toContain("冠上团名");
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGuildMapView);
  const yard = await opened(UINameConst.VQGuildMapView);
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGuildBearNameView);
  const { ui } = await until(() =>
    FGUIManager.ins.getActivePanel(UINameConst.VQGuildBearNameView.uiName),
  );
  await play(400);
  tap(ui.m_btn_ok);
  await until(() => DC.selfVo.nickname === "灯灯阿 满");
  // The yard was opened before the name changed, so this shows that a window already open follows
  // the change.
  await until(() => textsOnScreen(yard.ui.m_heroes).includes("灯灯阿 满"));
  expect(player.data.propArr[GrowthLine.Guild]).toContain("HP_MULTI");
  const calls = () => VQReddotManager.ins.getReddotCount(VQReddotConst.guildSameName);
  await until(() => calls() === 1);
  VQGuildMgr.ins.getGuildSameNameReward();
  await play();
  expect(calls()).toBe(0);
  expect([DC.selfVo.nicknameReward, VQGuildMgr.ins.selfGuildInfo?.nicknameCount]).toEqual([1, 3]);
  expect((await ask(Cmd.unionSameNameReward, [2])).refusal).toContain("人冠名就能领");
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGuildSameNameView);
  const bearers = await opened(UINameConst.VQGuildSameNameView);
  const [{ m_name, m_text, m_head }] = bearers.ui.m_list.cells;
  // On the screen the blanks within names are ones that break no line. They are turned into plain
  // blanks here so that the texts can be compared.
  expect([m_name, m_text].map(({ text }) => text.replaceAll("\u00A0", " "))).toEqual([
    "灯灯阿 满",
    "阿 满冠了团名，现在叫灯灯阿 满",
  ]);
  // Both edges are taken in screen coordinates, because the title and the name have different
  // parents. The title must end before the name begins.
  const titleEnds = m_head.m_headTitle.localToGlobal(m_head.m_headTitle.width, 0).x;
  expect(titleEnds).toBeLessThanOrEqual(m_name.localToGlobal(0, 0).x);
  bearers.close();

  // The guild shares another name: the field offers his own without the old one.
  await ask(Cmd.unionSet, [], ["", "", "", "", "火火", "", ""]);
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGuildBearNameView);
  const again = await opened(UINameConst.VQGuildBearNameView);
  expect([again.ui.m_prefix.text, again.ui.m_input.text]).toEqual(["火火", "阿 满"]);
  // The window stays open through both changes: it takes up the new shared name at once, and when
  // `CLEARED` removes the name there is nothing left to bear, so the button turns grey.
  await ask(Cmd.unionSet, [], ["", "", "", "", "明明", "", ""]);
  expect([again.ui.m_prefix.text, again.ui.m_btn_ok.grayed]).toEqual(["明明", false]);
  await ask(Cmd.unionSet, [], ["", "", "", "", CLEARED, "", ""]);
  await play();
  expect(again.ui.m_btn_ok.grayed).toBe(true);

  // So does another guild's, whose log tells nothing of him.
  leaveGuild(player);
  await until(() => !view("VQGuildBearNameView"));
  joinGuild(player, foundGuild(server.playerOf("丙", 1), "提灯人", { namePrefix: "提提" }));
  await until(() => VQGuildMgr.ins.selfGuildInfo?.fNickname === "提提");
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGuildBearNameView);
  const elsewhere = await opened(UINameConst.VQGuildBearNameView);
  expect([elsewhere.ui.m_prefix.text, elsewhere.ui.m_input.text]).toEqual(["提提", "阿 满"]);
  expectSameStock(player);
});

test("on another device the guild's log tells what somebody is called without its names", () => {
  const taken = ["灯灯阿\u00A0满 阿\u00A0满", "灯灯石敢 石敢", "火火阿\u00A0满 灯灯阿\u00A0满"];
  const log = taken.map((str) => ({ type: eUnionLog.sameName, str }));
  // For the first name the newest entry is read first and leads from "火火阿 满" to "灯灯阿 满". That is
  // not how the nickname ends, so the search goes on, passes over 石敢 and finds "阿 满", which is.
  // The second name is in no entry and comes back unchanged.
  expect(["火火阿 满", "柳青"].map((name) => ownName(name, log))).toEqual(["阿 满", "柳青"]);
});

test("a resident bears the name that his guild shares, and goes by his own again once it shares none", async () => {
  let resident!: Player;
  const { server, player } = await startGame({
    prepare(leader, { residents }) {
      // Chosen before the game starts: a resident without a guild who is online, since he has to
      // act by himself for his name to change.
      resident = residents.find((one) => !guildOf(one) && isOnline(one))!;
      joinGuild(resident, foundGuild(leader, "点灯人", { namePrefix: "灯灯" }));
    },
  });
  const own = resident.data.nickname;
  for (const [namePrefix, name] of [
    ["灯灯", `灯灯${own}`],
    ["", own],
  ]) {
    // Written straight into the guild's data, without a command. The residents notice it when they
    // next act, for which the ten minutes after it give time.
    guildOf(player)!.data.namePrefix = namePrefix;
    await moveClock(server, 600);
    expect(resident.data.nickname).toBe(name);
  }
});

test("in a guild that a resident leads there is a name to share, too", async () => {
  const { server, player } = await startGame({
    prepare: (newcomer, server) => joinGuild(newcomer, sampleGuild(server)),
  });
  await moveClock(server, 600);
  const { data, members } = guildOf(player)!;
  expect(data.namePrefix).toBe("提灯");
  expect(members.some(({ data: { nickname } }) => bearsName(nickname, "提灯"))).toBe(true);
});

test("one letter too many leaves the name as it stood in the field, and says so", async () => {
  const name = "点灯人点灯人";
  await startGame({ settings: idle, prepare: (leader) => void foundGuild(leader, name) });
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGuildIdentityView);
  const { ui } = await until(() =>
    FGUIManager.ins.getActivePanel(UINameConst.VQGuildIdentityView.uiName),
  );
  await play(400);
  tap(ui.m_input_name.m_input);
  // Six Chinese characters count as 12, the limit in `LONGEST.name`. The seventh does not get cut
  // off: the whole entry is refused and the field keeps what it had.
  ui.m_input_name.m_input.type(`${name}们`);
  expect(ui.m_input_name.m_input.text).toBe(name);
  await until("写不下了，最多6个字");
});

test("who saves his words leaves those of another officer as they are", async () => {
  const { player } = await startGame({
    settings: idle,
    prepare: (leader) => void foundGuild(leader, "点灯人"),
  });
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGuildNoticeView);
  const { ui } = await opened(UINameConst.VQGuildNoticeView);
  // Stands for another officer who changes the declaration while this window is open with the
  // older text. Saving must send just the field that was edited, or the old declaration would
  // overwrite the new one.
  await ask(Cmd.unionSet, [], ["", "", "来的都是客", "", "", "", ""]);
  ui.m_input_notice.text = "今晚喝汤";
  tap(ui.m_btn_ok);
  await until(() => !view("VQGuildNoticeView"));
  expect(guildOf(player)?.data).toMatchObject({ notice: "今晚喝汤", declaration: "来的都是客" });
});

test("a shared name is one that its members can bear, and a notice keeps its lines without what shows nothing", async () => {
  const { player } = await startGame({
    settings: idle,
    prepare: (leader) => void foundGuild(leader, "点灯人"),
  });
  const answers = [];
  // The first two are refused as names nobody could bear, while the dot in the third is allowed.
  // The last attempt is the guild's name itself, one character with three combining marks piled on
  // it.
  for (const prefix of ["龙~", "(龙)", "龙·"])
    answers.push((await ask(Cmd.unionSet, [], ["", "", "", "", prefix, "", ""])).refusal);
  answers.push(
    (await ask(Cmd.unionSet, [], [`灯${"\u0301".repeat(3)}`, ...Array(6).fill("")])).refusal,
  );
  expect(answers).toEqual([Refused.NameForbidden, Refused.NameForbidden, 0, Refused.NameForbidden]);
  await ask(Cmd.unionSet, [], ["", "", "", "一\u200b\t二\r\n\n \n\n　三🤷‍♀️\n", "", "", ""]);
  // The zero-width space is gone, the tab has become a blank, several empty lines have shrunk to
  // one and the last line break is dropped. The wide blank that indents the last line stays, and
  // so does the invisible joiner inside the emoji, without which it would fall apart into two.
  expect(guildOf(player)?.data.notice).toBe("一 二\n\n　三🤷‍♀️");
});

test("who looks at a guild can join, however many lines it says of itself, and sees what it has come to ask for, or that it is gone", async () => {
  const { server, player } = await startOnMainScreen({ settings: idle });
  const leader = server.playerOf("另一个人", player.serverId);
  const { id, data } = foundGuild(leader, "点灯人", { declaration: "一\n".repeat(40) });
  const { VQGuildPreviewView } = UINameConst;
  FGUIManager.ins.createOrOpenPanel2(VQGuildPreviewView, { args: id });
  const { ui } = await opened(VQGuildPreviewView);
  // Forty lines of declaration must not push the button off the screen or cover it.
  await until(() => canTap(ui.m_btn_join));
  // Raised on the server after the window was filled, so the client still believes that he may
  // join. The tap has to end with the window naming the requirement, not with a button that does
  // nothing.
  data.combatLimit = 10_000_000;
  tap(ui.m_btn_join);
  await until(() => ui.m_needs.text.startsWith("战力"));
  data.combatLimit = 0;
  await ask(Cmd.unionInfo, [], [id]);
  tap(ui.m_btn_join);
  await until(() => !view("VQGuildPreviewView"));
  // A member looks around, and nothing offers him another guild before he has lost his.
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGuildListView);
  const list = await opened(UINameConst.VQGuildListView);
  expect(textsOnScreen(list.ui).filter((text) => /^(加入|申请|创建)/.test(text))).toEqual([]);
  // The leader leaves too, so the guild has nobody left and its id leads nowhere. The preview
  // opened with it must say so and close by itself.
  [player, leader].forEach(leaveGuild);
  await until("创建探宝团");
  FGUIManager.ins.createOrOpenPanel2(VQGuildPreviewView, { args: id });
  await until("探宝团不存在");
  await until(() => !view("VQGuildPreviewView"));
});

test("a search lists every guild whose name has the word, the one of that name first", async () => {
  const { server, player } = await startOnMainScreen({ settings: idle });
  for (const name of ["点灯人", "点灯"]) foundGuild(server.playerOf(name, player.serverId), name);
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGuildListView);
  const { ui } = await opened(UINameConst.VQGuildListView);
  const names = () => ui.m_list.cells.map(({ m_name }) => m_name.text);
  // Waits for the full list first. Otherwise a list that happened to hold two rows while loading
  // could pass for the result of the search.
  await until(() => names().length > 2);
  ui.m_input.text = "点灯";
  tap(ui.m_btn_search);
  await until(() => names().length === 2);
  // The guild with exactly this name was founded second, so its first place comes from the match
  // and not from the order of founding.
  expect(names()).toEqual(["点灯", "点灯人"]);
});

test("residents let an applicant in after a while, and come to a real player's guild, again where nobody has answered them", async () => {
  const { server, player } = await startGame();
  const free = server.residents.filter((one) => !guildOf(one) && one.data.shipGrade >= 12);
  // Even the highest tier of the shared name must be within reach: there have to be at least as
  // many free residents as it needs bearers.
  expect(VQGuildNameTbl.getAllCfg().at(-1)!.need).toBeLessThanOrEqual(free.length);
  // The first entry of the answer is skipped, and the others are lists of rows as JSON. What is
  // wanted is a guild that reviews applicants but asks for no combat power, so that nothing but
  // the wait stands in the way.
  const [strict] = (await ask(Cmd.unionList)).value1
    .slice(1)
    .map((text) =>
      JSON.parse(text).find(
        (row: { needReview: boolean; combatLimit: number }) =>
          row.needReview && row.combatLimit === 0,
      ),
    );
  await ask(Cmd.unionJoin, [], [toJson([strict.fId])]);
  expect(guildOf(player)).toBeUndefined();
  await moveClock(server, 61);
  expect(VQGuildMgr.ins.selfGuildInfo?.fId).toBe(strict.fId);

  await ask(Cmd.unionQuit, [0]);
  // `WAIT_AFTER_QUITTING` is an hour and no time has been moved since he quit, so even the guild
  // that had just accepted him is closed to him.
  expect((await ask(Cmd.unionJoin, [], [toJson([strict.fId])])).refusal).toBe(
    Refused.JustQuitGuild,
  );
  const founder = server.playerOf("另一个人", player.serverId);
  const guild = foundGuild(founder, "点灯人");
  await moveClock(server, 600);
  expect(guild.members.length).toBeGreaterThan(3);

  guild.data.needReview = true;
  const [last, ...others] = free.filter((one) => !guildOf(one));
  // Puts all free residents but one elsewhere, so that a single applicant is left and the check
  // below can name him.
  for (const one of others) joinGuild(one, allGuilds(server)[0]);
  // Within the first two hours he applies, the next 24 let that application lapse unanswered, and
  // in the last two he must have asked again. Without the second request nobody would be waiting
  // at the end.
  for (const hours of [2, 24, 2]) server.moveClock(hours * SECONDS_PER_HOUR);
  expect(waitingAt(guild)).toContain(last);
});

test("a long log takes the screen's height", async () => {
  const prepare = (player: Player) => void foundGuild(player, "点灯人");
  await startOnMainScreen({ prepare, settings: idle });
  const now = ServerTime.serverTime;
  // Thirty entries a day apart are put straight into the client, which spares the test a month of
  // play.
  VQGuildMgr.ins.guildLogList = Array.from({ length: 30 }, (_, at) =>
    Object.assign(new unionLog(), {
      time: now - at * SECONDS_PER_DAY,
      type: eUnionLog.sign,
      str: "点灯人 1",
    }),
  );
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGuildLogView);
  const { ui } = await opened(UINameConst.VQGuildLogView);
  await play(300);
  expect(ui.m_list.height).toBeGreaterThan(1200);
});

// The borders are what matters: exactly 3600 seconds still count as minutes, one more makes an
// hour, while exactly one day already counts as a day. Eleven days read as ten, so long absences
// are not told apart.
test.each([
  [3600, "60分钟前"],
  [3601, "1小时前"],
  [60, "刚刚"],
  [SECONDS_PER_DAY, "1天前"],
  [11 * SECONDS_PER_DAY, "10天前"],
])("who was online %i s ago: %s", (ago, text) => {
  expect(lastOnline(1_000_000, 1_000_000 + ago)).toBe(text);
});

test.each([
  [
    [40, 5],
    [0, -20],
  ],
  [
    [-600, -900],
    [-500, -440],
  ],
  [
    [-123.7, -50.9],
    [-123, -50],
  ],
])("the yard at %j is scrolled to %j", ([x, y], spot) => {
  // The map is 500 wider and 440 higher than the screen, so it can move left to -500 and up to
  // -440 at most. The other way it stops at 0 across and at -20 down, the 20 being the last
  // argument. Fractions are dropped towards zero: -123.7 becomes -123.
  const screen = { width: 1080, height: 2160 };
  const { x: left, y: top } = scrolledTo(x, y, { width: 1580, height: 2600 }, screen, 20);
  expect([left, top]).toEqual(spot);
});

test("steered to the yard's edge, one ends left of the buttons, and not in the cave", () => {
  // The point asked for breaks both limits: 1720 lies right of 1450, and 1420 is above 1430. So
  // the answer must be moved in both directions, not just in one.
  const { x, y } = standable(1720, 1420);
  expect([x <= 1450, y > 1430]).toEqual([true, true]);
});
