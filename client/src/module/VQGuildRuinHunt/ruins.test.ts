/*
 * Plays the ruins of a guild's country from both ends, after one plain check of how looters shrink
 * the owner's reward. The later tests start a client on the main screen, act through taps or raw
 * commands, and compare what the panels say with refusals and with the event records that worldOf
 * holds. Some write straight into those records, so the client has to find the change by asking
 * again. The waits are part of the order: panels, camera and answers need time before the next
 * touch counts.
 */
import { expect, test } from "vitest";
import { tap, tapText, textsOnScreen } from "../../../../engine";
import { addEvent, tellEvent } from "../../../../server/features/guildWorld";
import { Spots } from "../../../../server/features/guildWorld/cells";
import { worldOf } from "../../../../server/features/guildWorld/state";
import { foundGuild, guildOf, joinGuild } from "../../../../server/guilds";
import type { Player } from "../../../../server/Player";
import { play, until } from "../../../../testing/bench";
import { dismissPopups } from "../../../../testing/exploring";
import { ask, connectRival, expectSameStock } from "../../../../testing/commands";
import { notices } from "../../../../testing/heard";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import { moveClock, restartServer } from "../../../../testing/server";
import { opened } from "../../../../testing/walking";
import { eCmdType as Cmd } from "../../../message/commands";
import { eChatType, FunctionOpenType, ServerCounter, unionSLGType } from "../../../message/enums";
import type { unionSLGEvent } from "../../../message/vq/unionWorld";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { VQGuildRuinHuntEventTbl } from "../../tbl";
import { SECONDS_PER_DAY, SECONDS_PER_HOUR } from "../../utils/calendar";
import { cardLook } from "../chat/cardLook";
import { ChatContentVo } from "../chat/ChatContentVo";
import { FakePlaySLGMgr } from "../fakeWorld/mgr/tricks/FakePlaySLGMgr";
import { VQFunctionOpenMgr } from "../VQFunctionOpen/VQFunctionOpenMgr";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import { VQGuildFightInfoMgr } from "../VQGuildWorld/mgr/VQGuildFightInfoMgr";
import { VQGuildSLGDataMgr } from "../VQGuildWorld/mgr/VQGuildSLGDataMgr";
import { ownerReward, setting } from "./rules";
import { VQGuildRuinHuntMgr } from "./VQGuildRuinHuntMgr";

/**
 * Twelve days put the server past the tenth day, from which, as the view's hint has it, new ruins
 * turn up.
 */
const DAYS = 12;
/**
 * The mailCfgId by which the letters with unfetched rewards are told from other mail.
 */
const MAILED = 6000;

test("guests take their part, and something stays", () => {
  const row = Object.assign(new VQGuildRuinHuntEventTbl(), {
    reward: [
      [634, 3],
      [614, 1],
      ["MONEY", 290],
    ],
    loot_reward: [[634, 2]],
  });
  // Nobody came, so 2 × 0 is taken off and all three of item 634 stay.
  expect(ownerReward(row, 0)).toEqual(row.reward);
  // Three looters at 2 each would take 6 of the 3 there are; 3 - 6 = -3 is lifted to 1. Item 614
  // and the money are not in loot_reward, so nothing is taken off them.
  expect(ownerReward(row, 3)).toEqual([
    [634, 1],
    [614, 1],
    ["MONEY", 290],
  ]);
});

test("from the main screen a member gathers at his ruin; a stranger takes a little, and he fetches the rest", async () => {
  // Kept in a let because the restart further down puts new parts into it.
  let game = await startOnMainScreen({
    settings: { idleResidents: true },
    ...{ cLv: 18, shipGrade: 40 },
    prepare: (leader, server) => {
      server.moveClock(DAYS * SECONDS_PER_DAY);
      foundGuild(leader, "点灯人");
    },
  });
  const { ins } = VQGuildRuinHuntMgr;
  dismissPopups();
  tapText("探宝团");
  // Both have to hold: the map must run before goTo can lead anywhere on it, and the day's three
  // ruins must have reached the client.
  await until(() => FakePlaySLGMgr.ins.running && ins.ownRuins.length === 3);
  await play(900);
  const [{ guid }] = ins.ownRuins;
  ins.goTo(guid);
  await until("派人去搬");
  await play(900); // the camera holds the touches back
  // Nobody else sees it yet.
  const said = notices();
  tapText("告诉大家");
  // Sent past the button, straight to the server, which has to refuse with the same words:
  // whyNoShare lets nobody tell of a ruin that is neither finished nor being gathered at.
  const { refusal } = await ask(Cmd.unionRuinStealShare, [], [guildOf(game.player)!.id, guid]);
  expect([said.at(-1), refusal]).toEqual(["等队伍搬起来再喊人", "等队伍搬起来再喊人"]);
  tapText("派人去搬");
  await until(() => !FGUIManager.ins.getPanel(UINameConst.VQGuildRuinHuntTip1.uiName));

  const thief = connectRival(game.server, { account: "石敢" });
  foundGuild(thief.player, "隔壁的");
  // Guild and ruin are looked up at each call. After the restart `game` holds another player, and
  // an object kept from before would show the old state.
  const guild = () => guildOf(game.player)!;
  const ruin = (): unionSLGEvent => worldOf(guild()).events[guid];
  // Gives 0 when the taking succeeds, otherwise the words of the refusal.
  const steal = () => thief.ask(Cmd.unionRuinSteal, [], [guild().id, guid]).refusal;
  expect(steal()).toBe("人家还在搬，等他搬完");
  // What he reads is when the work is done, and not when his team arrives.
  ins.goTo(guid);
  const { ui } = await opened(UINameConst.VQGuildRuinHuntTip3);
  // The first match is the whole text and is skipped. A display of 01:30:20 gives 3600 + 1800 + 20
  // = 5420 seconds, and the clock then moves 5410, to ten seconds before the end.
  const [, hours, minutes, seconds] = /(\d+):(\d+):(\d+)/.exec(ui.m_time.text)!.map(Number);
  await moveClock(game.server, hours * SECONDS_PER_HOUR + minutes * 60 + seconds - 10);
  expect(steal()).toBe("人家还在搬，等他搬完");
  // Twenty seconds more lead to ten past the end. Had the panel shown the arrival instead, the
  // work would still be going on here and the next theft would fail.
  await moveClock(game.server, 20);
  ins.goTo(guid);
  await until("墙还立着，一样没少");
  // The two calls run in order: the first enters the thief in yijilueduo, and the second is turned
  // down because his name is there.
  expect([steal(), steal()]).toEqual([0, "你已经拿过一块了"]);
  await until("来过 1 位客人，各拿了一点");
  const { guid: letter } = await until(() => VQGuildFightInfoMgr.ins.fightInfos.at(-1));
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGuildWorldInfoContentView2, { args: letter });
  const { nickname } = thief.player.data;
  await until(
    `${nickname}到过${VQGuildRuinHuntEventTbl.getCfg(ruin().cfgid)?.name}，拿了一点，留了张谢条。`,
  );

  // Finished work and the list of visitors must outlive a restart, or the owner would lose his
  // ruin and the thief could come twice.
  game = { ...game, ...(await restartServer(game)) };
  expect([ruin().isOver, ruin().yijilueduo.length]).toEqual([true, 1]);
  VQGuildRuinHuntMgr.ins.goTo(guid);
  await until("收工");
  await play(2000); // the camera is on its way
  tapText("收工");
  await until("来过，把墙扶正了才走");
  // Fetching removes the event itself, so a second request finds no ruin and gets the words of
  // RUIN_GONE.
  expect([ruin(), (await ask(Cmd.unionRuinReward, [1], [guid])).refusal]).toEqual([
    undefined,
    "这处遗迹已经收工了",
  ]);
  expectSameStock(game.player);
});

test("two ruins that he fetches in quick succession tell one after the other who was there; one that is minded says so", async () => {
  const { server, player } = await startOnMainScreen({
    ...{ inGuild: true, cLv: 18, settings: { idleResidents: true } },
  });
  const guild = guildOf(player)!;
  // The mate will belong to the player's guild and may mind ruins; the guest founds his own and
  // may only take from them.
  const [mate, guest] = ["石敢", "石来"].map((account) =>
    connectRival(server, { account, cLv: 18 }),
  );
  joinGuild(mate.player, guild);
  foundGuild(guest.player, "隔壁的");
  const { id: cfgid } = VQGuildRuinHuntEventTbl.getAllCfg()[0];
  const build = (owner: Player) => {
    // The ruin is put there ready: isOver and isShow are what isLootable asks for, so no team has
    // to be sent and no clock moved.
    const event = addEvent(guild, { type: unionSLGType.yiji, cfgid, spots: Spots.Ruins, owner })!;
    Object.assign(event, { isOver: true, isShow: true });
    tellEvent(guild, event);
    return event.guid;
  };
  // The order counts: the first two are the player's own and the third is the mate's, which the
  // player minds at the end.
  const ruins = [player, player, mate.player].map(build);
  for (const guid of ruins)
    expect(guest.ask(Cmd.unionRuinSteal, [], [guild.id, guid]).refusal).toBe(0);
  // This has to come after the guest's visits. Minding sets byHelpName, and from then on whyNoLoot
  // answers that somebody is watching.
  for (const guid of ruins.slice(0, 2))
    expect(mate.ask(Cmd.unionRuinReward, [0], [guid]).refusal).toBe(0);
  expect(mate.player.data.activeData.numArr[ServerCounter.GuildHelps]).toBe(2);
  // A card in the guild's chat leads to a mate's, or to one of which a guest takes a little.
  const cards = [guild, guildOf(guest.player)!].map(({ id }) => {
    // The two cards differ in nothing but the guild's id, so the words on the button depend on
    // whose guild it is.
    const about = { type: eChatType.GuildRuinHuntShare, card: { guild: id, title: "" } };
    return cardLook(Object.assign(new ChatContentVo(), about)).button;
  });
  expect(cards).toEqual(["帮一把", "去拿点"]);
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGuildRuinHuntView);
  const { ui } = await opened(UINameConst.VQGuildRuinHuntView);
  await until(() => ui.m_list_own.numItems === 2);
  // Both are tapped before either answer is looked at, so two reward panels are due at once and
  // must queue instead of covering each other.
  for (const { m_btn } of ui.m_list_own.cells) tap(m_btn);
  for (let ruin = 0; ruin < 2; ruin++) {
    const told = await opened(UINameConst.VQGuildRuinHuntGetRewardView);
    // Each ruin tells of its own visits: the guest who took something, then the mate who minded it
    // afterwards.
    expect(told.ui.m_list_info.cells.map(({ m_desc }) => m_desc.text)).toEqual([
      "来过，把墙扶正了才走",
      "后来替你看着门",
    ]);
    told.close();
    // Gives the closed panel time to go, so that the next round finds the second one and not the
    // first again.
    await play(600);
  }
  expect(VQGuildRuinHuntMgr.ins.ownRuins).toEqual([]);
  ui.m_c1.selectedIndex = 1;
  // Read anew at each call, since the text changes once help is given.
  const time = () => ui.m_list_mates.cells[0].m_time.text;
  expect(time()).toBe("搬完了，没人看着");
  tap(ui.m_list_mates.cells[0].m_btn_help);
  await until(() => time() === "搬完了");
});

test("what nobody has fetched comes by mail with the new day", async () => {
  const { server, player } = await startOnMainScreen({
    settings: { idleResidents: true },
    ...{ cLv: 18, shipGrade: 40 },
    prepare: (leader, world) => {
      world.moveClock(DAYS * SECONDS_PER_DAY);
      foundGuild(leader, "点灯人");
    },
  });
  await until(() => VQGuildRuinHuntMgr.ins.ownRuins.length === 3);
  // Three ruins but only two teams: with queue_max at 2, teamsOut gives 2 for the third request, 2
  // < 2 fails, and whyNoTeam refuses.
  const [first, second, third] = VQGuildRuinHuntMgr.ins.ownRuins.map(({ guid }) => guid);
  for (const guid of [first, second])
    expect((await ask(Cmd.unionSLGDispatch, [], [guid])).refusal).toBe(0);
  expect((await ask(Cmd.unionSLGDispatch, [], [third])).refusal).toBe("最多同时去2处遗迹");
  // One step covers both the end of the gathering and the change of day, with nobody fetching in
  // between.
  await moveClock(server, SECONDS_PER_DAY);
  const mails = DC.selfVo.mailData.mailArr.filter(({ mailCfgId }) => mailCfgId === MAILED);
  // Two letters for the two teams sent; the third ruin, to which nobody went, brings none.
  expect([mails.length, Object.keys(worldOf(guildOf(player)!).events)]).toEqual([
    2,
    expect.not.arrayContaining([first, second]),
  ]);
});

test("who is too young to find ruins of his own is told from when on he will", async () => {
  // Two things stand in the way, level 7 and server day 9. The test removes them one at a time and
  // expects the hint to name the one that is left.
  await startOnMainScreen({ inGuild: true, cLv: 7, serverDay: 9 });
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGuildRuinHuntView);
  const { ui } = await opened(UINameConst.VQGuildRuinHuntView);
  await until("升到二星寻宝师再来，门给你留着。");
  expect(ui.m_stars.value).toBe(0);
  const { ins } = VQFunctionOpenMgr;
  // Stands in for the rise in level: the id goes into a new array, and the event tells the view to
  // look again.
  ins.openIdArr = [...ins.openIdArr, FunctionOpenType.GuildRuinHunt];
  E.ins.event(EventName.FUNCTION_OPEN, FunctionOpenType.GuildRuinHunt);
  await until("开服第10天起，每天都有新的冒出来");
  // An opening one day earlier turns day 9 into day 10, the first with ruins. The field alone
  // moves nothing on the screen, hence the event after it.
  DC.selfVo.svrOpenTime -= SECONDS_PER_DAY;
  E.ins.event(EventName.VQ_GUILD_WORLD_COUNT_REFRESH);
  await until("早上五点、中午、傍晚，各有新的冒出来");
  expect(ui.m_stars.value).toBe(1);
});

test("a guest sees what has changed in the country since he came: what others have taken, what is done, what is new", async () => {
  const { server } = await startOnMainScreen({
    ...{ inGuild: true, cLv: 18, settings: { idleResidents: true } },
  });
  const { player: host, ...owner } = connectRival(server, { account: "石敢", cLv: 18 });
  foundGuild(host, "隔壁的");
  const theirs = guildOf(host)!;
  const { id: cfgid } = VQGuildRuinHuntEventTbl.getAllCfg()[0];
  const build = (isOver: boolean) => {
    const made = { type: unionSLGType.yiji, cfgid, spots: Spots.Ruins, owner: host };
    // No tellEvent here, unlike in the test with the mate: the record changes on the server and
    // the guest hears of it only when his client asks.
    return Object.assign(addEvent(theirs, made)!, { isOver, isShow: isOver });
  };
  const [first, second, third] = [true, true, false].map(build);
  owner.ask(Cmd.unionSLGDispatch, [], [third.guid]);
  // Looked up each time because endTime changes its meaning: on the way it is the arrival, at the
  // ruin it is the end of the work.
  const army = () => worldOf(theirs).armies[host.username][third.guid];
  // One second past the arrival the team starts to gather; the next move stops twenty seconds
  // before it is done.
  await moveClock(server, army().endTime - server.now + 1);
  await moveClock(server, army().endTime - server.now - 20);

  const { ins } = VQGuildRuinHuntMgr;
  const open = () => ins.ruinsToLoot.map(({ guid }) => guid);
  ins.goTo(first.guid, theirs.id);
  await until("拿一块");
  expect(textsOnScreen().join()).toContain(`${host.data.nickname}的，X`);
  // The third ruin is missing because it is still being cleared.
  expect(open()).toEqual([first.guid, second.guid]);
  expect(textsOnScreen().filter((words) => words.includes("你的帐篷"))).toEqual([]); // it stands at home
  // Fills the ruin up to ruins_loot behind the client's back. hasRoom wants fewer than that, so
  // the tap comes too late and the ruin has to leave the list.
  first.yijilueduo = Array.from({ length: setting("ruins_loot") }, (_, at) => `guest${at}`);
  await play(900); // the camera holds the touches back
  tapText("拿一块");
  await until(() => open()[0] === second.guid);
  // Longer than the twenty seconds the team still needed, so the third ruin is finished and must
  // join the list without any touch.
  await play(25_000);
  expect(open()).toEqual([second.guid, third.guid]);

  // Built while he is already looking at their country, so the map he has loaded does not hold it
  // yet.
  const late = build(true);
  ins.goTo(late.guid, theirs.id);
  const tip = () => FGUIManager.ins.getActivePanel(UINameConst.VQGuildRuinHuntTip4.uiName);
  await until(() => tip()?.evtData === VQGuildSLGDataMgr.ins.getUnionSLGEventData(late.guid));

  // One that nobody has been to yet; then it is ready, and he does not know it.
  const told = notices();
  const quiet = build(false);
  ins.goTo(quiet.guid, theirs.id);
  // Each look empties the list, so what `told` holds later on has been said after this point.
  await until(() => told.splice(0).join() === "还没人到那儿，过会儿再来");
  // Changed on the server only; goTo must ask again instead of trusting the unfinished state it
  // was given a moment ago.
  quiet.isShow = quiet.isOver = true;
  ins.goTo(quiet.guid, theirs.id);
  await until(() => tip()?.evtData?.guid === quiet.guid);
  // The monsters of their country are theirs: no tip offers to go there.
  const stray = VQGuildSLGDataMgr.ins.events.find(({ type }) => type === unionSLGType.monster)!;
  FakePlaySLGMgr.ins.onClickMap(stray.point);
  await until(() => FGUIManager.ins.getActivePanel(UINameConst.VQGuildWorldTip3.uiName));

  // The guild breaks up. Its cards lead nowhere, and are not followed later either.
  expect(owner.ask(Cmd.unionQuit, [1]).refusal).toBe(0);
  ins.goTo("one that is not known", theirs.id);
  await until(() => told.length > 0);
  ins.visit(VQGuildSLGDataMgr.ins.getSelfGuildId());
  // He has to be home with the map running, or the checks below could not tell whether a dead card
  // had led him away.
  await until(() => VQGuildSLGDataMgr.ins.checkCurGuildIsSelfGuild() && FakePlaySLGMgr.ins.running);
  await play(61_000); // what he holds of their country is too old by now
  const { VQTaskMainView } = UINameConst;
  FGUIManager.ins.show(VQTaskMainView);
  await until(() => FGUIManager.ins.topPageName === VQTaskMainView.uiName);
  // Tried twice, since a visit that failed must not be kept and carried out at the next try.
  for (let time = 0; time < 2; time++) {
    ins.goTo(late.guid, theirs.id);
    await play(200);
  }
  expect(FGUIManager.ins.topPageName).toBe(VQTaskMainView.uiName);
  // The set folds repeated notices together: however often he was told, it was the same words.
  expect([VQGuildSLGDataMgr.ins.checkCurGuildIsSelfGuild(), new Set(told).size]).toEqual([true, 1]);
});

test("the guilds to take from tell what is left with them now, each time the ruins are opened; one whose map comes late does not take him from where he is by then", async () => {
  const { server, network } = await startOnMainScreen({
    ...{ inGuild: true, cLv: 18, settings: { idleResidents: true } },
  });
  const { player: host } = connectRival(server, { account: "石敢", cLv: 18 });
  foundGuild(host, "隔壁的");
  const { id: cfgid } = VQGuildRuinHuntEventTbl.getAllCfg()[0];
  // Adds one more ready ruin, opens the view on its third page and waits for the host guild's row
  // to show the count.
  const shown = async (count: number) => {
    const made = { type: unionSLGType.yiji, cfgid, spots: Spots.Ruins, owner: host };
    Object.assign(addEvent(guildOf(host)!, made)!, { isOver: true, isShow: true });
    FGUIManager.ins.show(UINameConst.VQGuildRuinHuntView);
    await until(() => FGUIManager.ins.getActivePanel(UINameConst.VQGuildRuinHuntView.uiName));
    const view = FGUIManager.ins.getPanel(UINameConst.VQGuildRuinHuntView.uiName)!;
    view.ui.m_c1.selectedIndex = 2;
    // Searched again at each look, as the list may be missing at first and is replaced by a newer
    // one.
    const row = () => VQGuildMgr.ins.allGuildRuinList?.find(({ fName }) => fName === "隔壁的");
    await until(() => row()?.canStealCount === count);
    view.close();
    await play(400);
  };
  await shown(1);
  // The list from the first opening still says 1, so 2 can only come from a fresh request.
  await shown(2);

  // Holds the answer to the visit back until he has gone on to another page. Once released it
  // arrives late and must not pull him onto the map.
  network.isHeld = true;
  VQGuildRuinHuntMgr.ins.visit(guildOf(host)!.id);
  FGUIManager.ins.show(UINameConst.VQTaskMainView);
  await opened(UINameConst.VQTaskMainView);
  network.isHeld = false;
  await play(1000);
  expect(FGUIManager.ins.topPageName).toBe(UINameConst.VQTaskMainView.uiName);
});
