/*
 * Plays the sandworm's day through the real screens against a game server running alongside:
 * marches, rallies, drums, claims and the leaders' choices. `boss()` is what the client knows,
 * while `wormOf`, `hunterOf` and `explorerOf` are the server's own records, which some tests write
 * to directly to get quickly to a state. Time passes only as the tests move it, so the hour
 * reached by `goTo` decides whether the worm is absent, asleep, awake or done. The steps within a
 * test build on each other and can't be reordered.
 */
import { expect, test } from "vitest";
import { clock, type Skeleton, stage, tap, tapText, textsOnScreen } from "../../../../engine";
import { tellMember } from "../../../../server/features/guild/news";
import { explorerOf } from "../../../../server/features/guildWorld/state";
import { hunterOf, wormOf } from "../../../../server/features/sandworm/state";
import type { GameServer } from "../../../../server/GameServer";
import { allGuilds, appoint, guildOf } from "../../../../server/guilds";
import { freshStart, play, reloadPage, until } from "../../../../testing/bench";
import { ask, connectRival, expectSameStock } from "../../../../testing/commands";
import { notices } from "../../../../testing/heard";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import { moveClock, restartServer } from "../../../../testing/server";
import { logIn } from "../../../../testing/startGame";
import { eCmdType as Cmd, toJson } from "../../../message/commands";
import {
  eUnionJob,
  FakeSLGFixedGridCFGIdEm,
  FakeSLGGridTypeEm,
  GuildMemberChange,
} from "../../../message/enums";
import { UIAniEm } from "../../Enum";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, type UIInfo, UINameConst as views } from "../../manager/FGUI";
import { VQGuildWorldBossDrumTbl } from "../../tbl";
import { dayStart, SECONDS_PER_DAY, timeOfDay, wallClock } from "../../utils/calendar";
import { MsgLock } from "../../tools/MsgLock";
import { FakePlaySLGMgr } from "../fakeWorld/mgr/tricks/FakePlaySLGMgr";
import { SLGEventMgr } from "../VQGuildWorld/mgr/SLGEventMgr";
import { SLGMassMgr } from "../VQGuildWorld/mgr/SLGMassMgr";
import { SLGVisitMgr } from "../VQGuildWorld/mgr/SLGVisitMgr";
import { VqGuildActivityManager } from "../VQGuildWorld/mgr/VqGuildActivityManager";
import { VQGuildSLGDataMgr } from "../VQGuildWorld/mgr/VQGuildSLGDataMgr";
import { GuildActivity } from "../VQGuildWorld/rules/activities";
import { gridDataOf } from "../VQGuildWorld/rules/grid";
import { MapFigure } from "../VQGuildWorld/scene/MapFigure";
import type { TipArgs } from "../VQGuildWorld/tips/openCellTip";
import { targetOf } from "../VQGuildWorldTeam/rallyLook";
import { blessed, Blessing, dueTiers, multiplied, TierKind, tiersOf } from "./rules";
import { VQGuildWorldBossMgr } from "./VQGuildWorldBossMgr";
import { beatDrum, goToWorm, whyNoDrumNow } from "./WormView";

const boss = () => VQGuildWorldBossMgr.ins;
/**
 * Waits for the panel to become active, then plays on a little, so that taps don't meet a view
 * that is still opening.
 */
const opened = async <View>({ uiName }: UIInfo<View>) => {
  const view = (await until(() => FGUIManager.ins.getActivePanel(uiName))) as View;
  await play(600);
  return view;
};
const mails = () => DC.selfVo.mailData.mailArr.map(({ mailCfgId }) => mailCfgId);

/** To that hour of the day, `days` from now: it first comes when the server is a week old. */
async function goTo(server: GameServer, hour: number, days = 0): Promise<void> {
  // The hour counts from the start of the calendar day, not from now: at 20:00, `goTo(server, 6,
  // 1)` moves ten hours ahead. Without `days`, the hour must still lie ahead today, or the
  // difference turns negative.
  const time = dayStart(server.now + days * SECONDS_PER_DAY) + timeOfDay(hour);
  await moveClock(server, time - server.now);
}

test("the worm has its own hour also for whoever has read the list of activities before its manager came", () => {
  freshStart();
  expect(VqGuildActivityManager.ins.getById(GuildActivity.Sandworm)).toBeDefined();
  // Set only after the list has been read: an entry that had copied the hour at that time would
  // still show the old one below.
  boss().guildWorldBossStartTime = "12:00";
  const { startTime } = VQGuildWorldBossMgr.activityData!.getTime();
  expect(wallClock(startTime).hour).toBe(12);
});

test("from the map a member marches to the sandworm; its thanks come by mail, also after a restart", async () => {
  const game = await startOnMainScreen({ inGuild: true, settings: { idleResidents: true } });
  // One hour before its usual 21:00, so it is announced for today but still asleep. The first
  // refusal and the sleeping pose below depend on this.
  await goTo(game.server, 20, 8);
  const said = notices();
  tapText("探宝团");
  await until(() => FakePlaySLGMgr.ins.running);
  // Other modes tell of themselves first.
  await play(2500);
  for (const view of [views.VQGuildMiragePreView, views.VQGuildGVGPreView])
    FGUIManager.ins.closePanel(view.uiName);
  await play(600);
  tap((await opened(views.VQGuildWorldView)).ui.m_btn_places);
  // The banners pass one after another; he turns back to the first.
  (await opened(views.VQGuildWorldModuleView)).ui.m_list_banner.scrollToView(0, true, true);
  await until("沙虫翻身");
  await until("今天有 · 每天 21:00 起");
  await play(600);
  tapText("沙虫翻身");
  tap((await opened(views.VQGuildWorldBossInfoView2)).ui.m_btn_go);
  // The raw press below goes through the stage's input, which is not enabled the whole time while
  // the map leads him to the worm.
  await until(() => stage.input.enabled);
  await play(2500);
  stage.input.press(540, 1040);
  stage.input.release(540, 1040);
  const panel = await opened(views.VQGuildWorldBossTeamInfo);
  // He has marches left, so the refusal can only come from the hour.
  tap(panel.ui.m_btn_goto);
  expect(said.at(-1)).toBe("它还没翻身，先别吵它");

  const home = VQGuildSLGDataMgr.ins.getFixedResPoint(FakeSLGFixedGridCFGIdEm.SandWorm);
  // Figures elsewhere on the map yield an empty list and drop out, so comparing with a list of one
  // pose also proves that exactly one figure stands on the worm's point.
  const poseOnMap = () =>
    FakePlaySLGMgr.ins.figures.children.flatMap((one) =>
      one instanceof MapFigure && one.point === home ? one.skeleton.currentAnimation : [],
    );
  expect(poseOnMap()).toEqual([UIAniEm.Idle5]);
  // From 20:00 this leads to shortly after 21:01, into its hour. The panel stays open, and the
  // same button now has to lead on to the ways of marching.
  await moveClock(game.server, 3700);
  await until(() => boss().event);
  await until(() => poseOnMap()[0] === UIAniEm.Idle);
  await play(600);
  tap(panel.ui.m_btn_goto);
  const ways = await opened(views.VQGuildWorldBossTeamInfo2);
  tap(ways.ui.m_btn_goto2);
  await play();
  // The march is still under way here. The damage awaited below can only come if the restarted
  // server takes it up again.
  const { server, player } = await restartServer(game);
  await moveClock(server, 300);
  await until(() => boss().personDamage > 0);
  // One of three marches is spent, and as nobody else has soothed it, the guild's damage is
  // exactly his own.
  expect([boss().hitsLeft, boss().guildDamage]).toEqual([2, boss().personDamage]);

  // Enough for some tiers of both kinds. His own he fetches by hand.
  const guild = guildOf(player)!;
  const { id } = boss().getBossConfig();
  // Index 1 is the second tier, as `tiersOf` sorts by damage. A tier counts as reached at exactly
  // its `pointInterval`, so this is just enough for two of them.
  wormOf(guild).damage = tiersOf(id, TierKind.Guild)[1].pointInterval;
  hunterOf(player).own.harm = tiersOf(id, TierKind.Personal)[1].pointInterval;
  const again = await restartServer({ ...game, server, player });
  FGUIManager.ins.createOrOpenPanel2(views.VQGuildWorldBossInfoView2);
  const { ui } = await opened(views.VQGuildWorldBossInfoView2);
  const worm = () => (ui.m_stage.children.at(-1) as Skeleton | undefined)?.currentAnimation;
  await until(() => worm() === UIAniEm.Idle);
  tap(ui.m_btn_claim);
  await until(() => boss().dueStage === 0);
  // One tap claims both tiers: the server keeps the last claimed stage, not a count of taps.
  expect(hunterOf(again.player).own.reward).toBe(2);
  await play(400);
  // Nothing is due any more, so the second tap must only give a notice and leave the stock as it
  // is.
  tap(ui.m_btn_claim);
  await until("还没哄到下一档");
  expectSameStock(again.player);
  // Now it is past 22:00 and the visit is over. The button has to give another reason than before,
  // and the worm on the stage lies down again.
  await moveClock(again.server, 3600);
  expect(mails()).toContain(6200);
  expect(boss().event).toBeUndefined();
  tap(ui.m_btn_claim);
  await until("它睡了，没领的谢礼都在信里");
  await until(() => worm() === UIAniEm.Idle5);
  await goTo(again.server, 6, 1);
  expect(mails()).toContain(6202);
  // The new day gives back all three marches and starts both damages from zero.
  expect([boss().personDamage, boss().hitsLeft, boss().guildDamage]).toEqual([0, 3, 0]);
  expectSameStock(again.player);
});

test("on a device whose clock is days behind, today's damage and this week's claims are there after a login", async () => {
  const { server, player } = await startOnMainScreen({ inGuild: true });
  await goTo(server, 12, 8);
  // Written to the server's records only, so the client can learn of both values just from the
  // login below.
  hunterOf(player).own.harm = 500;
  explorerOf(player).scoreReward = 2;
  reloadPage(server, clock.now); // the device did not go along
  await logIn();
  await play(2000);
  expect([boss().personDamage, SLGEventMgr.ins._expedScoreRewardId]).toEqual([500, 2]);
  // A new day has begun, but the claims belong to the week and must outlast it.
  await goTo(server, 8, 1);
  expect(SLGEventMgr.ins._expedScoreRewardId).toBe(2);
});

test("drums cost more each time and strengthen; the leaders alone choose tomorrow's hour and the mood", async () => {
  const game = await startOnMainScreen({
    ...{ inGuild: true, stock: { GOLD: 60 }, settings: { idleResidents: true } },
  });
  const { server, player } = game;
  // It does not come to so young a server.
  expect((await ask(Cmd.unionSandwormDrum)).refusal).toBe("它今天不来，鼓先歇着");
  // Noon suits both choices below: tomorrow's hour may be set at this time of day, and the worm is
  // not awake yet, which would forbid changing its mood.
  await goTo(server, 12, 8);
  const said = notices();
  const rival = connectRival(server, { account: "对手", inGuild: true });
  FGUIManager.ins.createOrOpenPanel2(views.VQGuildWorldBossInfoView);
  const { ui } = await opened(views.VQGuildWorldBossInfoView);
  const gold = DC.selfVo.currency.GOLD;
  tap(ui.m_btn_drum);
  tap(ui.m_btn_drum); // one tap too many
  const drum = await opened(views.VQGuildWorldBossDrumView);
  // The second tap must neither beat another drum nor cost anything: one drum, ten gold.
  expect([boss().drumCount, DC.selfVo.currency.GOLD]).toEqual([1, gold - 10]);
  expect([boss().drumPropArr.length, boss().drumLogArr.length]).toEqual([1, 1]);
  // A mark that no drum bears: if the view failed to redraw after the second drum, it would still
  // stand there.
  drum.ui.m_name.text = "the last one";
  tap(drum.ui.m_btn_drum);
  await play(600);
  // The log has the oldest drum first, so index 1 is the one just beaten.
  const drawn = VQGuildWorldBossDrumTbl.getCfg(boss().drumLogArr[1].cfgid);
  expect(drum.ui.m_name.text).toBe(drawn?.name);
  expect(textsOnScreen(drum.ui.m_cost)[0]).toBe(`${DC.selfVo.currency.GOLD}`);
  // Who has no march left is asked first.
  boss()._bossInfo!.hitNum = 0;
  tap(drum.ui.m_btn_drum);
  const question = await opened(views.TipsSelectView);
  // The drum waits for the answer: the count is still that of the two before. Closing the question
  // beats none.
  expect(boss().drumCount).toBe(2);
  question.onClosePanel();
  await play(600);
  // With a march left there is no question, so the drum is sent at once and the view is closed
  // before its result is shown.
  boss()._bossInfo!.hitNum = 1;
  tap(drum.ui.m_btn_drum);
  tap(drum.ui.m_btn_close);
  await play(600);
  // Who has left the drums by then only hears what he has drawn.
  expect(FGUIManager.ins.topPageName).toBe(views.VQGuildWorldBossInfoView.uiName);
  expect(said.at(-1)).toMatch(/：.*提高/);

  // `appoint` changes the position on the server; only `tellMember` lets the client know, and
  // `play` gives the message time to arrive.
  const promote = async (position: eUnionJob) => {
    appoint(guildOf(player)!, player, position);
    tellMember(guildOf(player)!, player, GuildMemberChange.Changed);
    await play();
  };
  const lit = () => [ui.m_btn_level, ui.m_btn_time].filter(({ grayed }) => !grayed).length;
  await promote(eUnionJob.member);
  expect(lit()).toBe(0);
  // Greyed buttons still take taps, to say why they do nothing.
  tap(ui.m_btn_level);
  tap(ui.m_btn_time);
  expect(said.slice(-2)).toEqual(["您没有权限选择难度", "您没有权限修改时间"]);
  // Sent without any screen, so it is the server itself that has to refuse.
  expect(rival.ask(Cmd.unionSandwormSetTime, [], ["12:00"]).refusal).toBe(3039);
  await promote(eUnionJob.VPresident);
  expect(lit()).toBe(2);
  await play(300); // sooner it would be the second half of a double tap
  tap(ui.m_btn_time);
  const times = await opened(views.VQGuildWorldBossSelectTimeView);
  tap(times.ui.m_list.cells[0]);
  // What he has marked stays marked when the line blinks.
  E.ins.event(EventName.INIT_SELFSETOVER);
  await play(1000);
  tap(times.ui.m_btn_sure);
  await until(() => times.destroyed);
  expect(VQGuildWorldBossMgr.preOpenTime).toEqual(["12", "00"]);
  tap(ui.m_btn_level);
  const moods = await opened(views.VQGuildWorldBossSelectView);
  tap(moods.ui.m_list.cells[1]);
  tap(moods.ui.m_btn_sure);
  // The cells follow the moods from the mildest, so the second one is level 2.
  await until(() => boss().getBossConfig().level === 2);

  // The night still belongs to the day whose hour is over.
  await goTo(server, 1, 1);
  await play();
  tap(ui.m_btn_time);
  expect(said.at(-1)).toBe("本时段不可设置");
  expect(VQGuildWorldBossMgr.activityData!.getTime().endTime).toBeLessThan(server.now);
  // The same calendar day, at noon: the hour chosen yesterday now holds instead of the usual
  // 21:00. The extra minute makes sure that it has begun.
  await goTo(server, 12);
  await moveClock(server, 60);
  await until(() => boss().event);
  // Yesterday's drums and what they strengthened are gone with the new day.
  expect([boss().drumCount, boss().drumPropArr]).toEqual([0, []]);
  // The main menu leads there at the guild's own hour.
  expect(VqGuildActivityManager.ins.getRunning()?.tbl.id).toBe(GuildActivity.Sandworm);
});

test("who marches in a rally has his own share of the damage; after three marches he stays at home", async () => {
  const game = await startOnMainScreen({
    ...{ inGuild: true, stock: { GOLD: 60 }, settings: { idleResidents: true } },
  });
  const { server, player } = game;
  const rival = connectRival(server, { account: "对手", inGuild: true });
  await goTo(server, 12, 8);
  // As if the tables had moved its hour since the morning.
  wormOf(guildOf(player)!).chosen = "22:00";
  await goTo(server, 22);
  await moveClock(server, 60);
  const { guid } = await until(() => boss().event);
  await ask(Cmd.unionSLGMass, [0, Blessing.Fire, 1], [guid]);
  const rally = await until(() => SLGMassMgr.ins.getSelfMassInfo());
  // Whoever comes along has to know which pets help.
  expect(targetOf(rally).name).toContain("火系祝福");
  // Lets the rival join without being approved first; the 0 below means that he was accepted.
  await ask(Cmd.unionSetNoApplyJoin, [1], [rally.guid]);
  expect(rival.ask(Cmd.unionSLGMassJoin, [1], [rally.guid]).refusal).toBe(0);
  FGUIManager.ins.createOrOpenPanel2(views.VQGuildWorldBossInfoView);
  const hollow = await opened(views.VQGuildWorldBossInfoView);
  tap(hollow.ui.m_tab1);
  await moveClock(server, 600);
  // The view was opened before the rally struck, so his name has to reach it while it is open.
  await until(rival.player.data.nickname); // while he watches
  hollow.close();
  const hunters = [player, rival.player].map((one) => hunterOf(one).own);
  expect(hunters.map(({ hitNum }) => hitNum)).toEqual([2, 2]);
  // The shares add up to the worm's whole damage: nothing is lost in dividing it and nothing
  // counted twice.
  expect(hunters[0].harm + hunters[1].harm).toBe(wormOf(guildOf(player)!).damage);
  expect(Math.min(...hunters.map(({ harm }) => harm))).toBeGreaterThan(0);
  hunterOf(player).own.hitNum = 0;
  await moveClock(server, 300);
  // Asked of the server directly while the worm is still awake, so only the spent marches can be
  // the reason.
  expect((await ask(Cmd.unionSLGDispatch, [], [guid])).refusal).toContain("哄够了");

  // Whoever has no march left is asked before he drums, as long as that is so and it is awake.
  const isAsked = () => textsOnScreen().some((text) => text.includes("还敲吗"));
  const { own } = hunterOf(player);
  // A change to the record stays on the server until it is pushed like this.
  const tell = () => player.push(Cmd.unionSandwormUserInfo, { texts: [toJson(own)] });
  tell();
  await play();
  beatDrum(new MsgLock());
  await until(isAsked);
  own.hitNum = 1;
  tell();
  // The question closes by itself, without an answer, once its reason has gone.
  await until(() => !isAsked());
  const { point, guid: key } = boss().event!;
  const args: TipArgs = [
    gridDataOf(point)!,
    { point, type: FakeSLGGridTypeEm.SandWorm, key },
    boss().event,
  ];
  FGUIManager.ins.createOrOpenPanel2(views.VQGuildWorldBossTeamInfo2, { args });
  const ways = await opened(views.VQGuildWorldBossTeamInfo2);
  // Its visit began at 22:00 and is over by now, so the panel for marching there has to close
  // without a tap.
  await goTo(server, 23);
  await moveClock(server, 60);
  await until(() => ways.destroyed);
  expect(boss().event).toBeUndefined();
  expect(whyNoDrumNow()).toBe("它睡着了，明天再敲");
});

test("a damage reaches its tiers, the claimed ones are paid once, and the best member's factor rounds up", () => {
  const tiers = tiersOf(82, TierKind.Personal).map(({ pointInterval }) => pointInterval);
  const stages = (damage: number, claimed = 0) =>
    dueTiers(82, TierKind.Personal, damage, claimed).map(({ rewardStage }) => rewardStage);
  // One short of the third tier gives the first two; exactly on it, with stage 1 claimed, gives 2
  // and 3; short of the first gives none.
  expect([stages(tiers[2] - 1), stages(tiers[2], 1), stages(tiers[0] - 1)]).toEqual([
    [1, 2],
    [2, 3],
    [],
  ]);
  // Two fire pets add 5% each, making 1100. No blessing helps nobody, and ice finds no pet of its
  // type, so both stay at 1000.
  expect([0, 1, 2].map((element) => blessed(1000, element, [1, 1, 3]))).toEqual([1000, 1100, 1000]);
  // 10 × 1.1 is 11 and stays so; 3 × 1.1 is 3.3 and becomes 4.
  expect(
    multiplied(
      [
        [232, 10],
        ["GOLD", 3],
      ],
      1.1,
    ),
  ).toEqual([
    [232, 11],
    ["GOLD", 4],
  ]);
});

test("on a young server the worm's hollow tells from which day on it comes; whoever is abroad is led home to it", async () => {
  const { player, server } = await startOnMainScreen({
    ...{ inGuild: true, serverDay: 1, settings: { idleResidents: true } },
  });
  tapText("探宝团");
  await until(() => FakePlaySLGMgr.ins.running);
  const hollow = VQGuildSLGDataMgr.ins.getFixedResPoint(FakeSLGFixedGridCFGIdEm.SandWorm);
  FakePlaySLGMgr.ins.onClickMap(hollow);
  const { ui } = await opened(views.VQGuildWorldBossTeamInfo);
  expect(ui.m_time.text).toBe("开服第7天它才醒");

  const isHome = () => VQGuildSLGDataMgr.ins.checkCurGuildIsSelfGuild();
  const other = allGuilds(server).find((one) => one !== guildOf(player))!;
  SLGVisitMgr.ins.sendGetOtherGuildData(other.id);
  // Both are needed: a map may be running while it is still his own, and abroad is only reached
  // once the other one runs.
  await until(() => FakePlaySLGMgr.ins.running && !isHome());
  goToWorm();
  await until(() => FakePlaySLGMgr.ins.running && isHome());
});
