/*
 * Plays the guild trial through its real screens by taps, against a server in the same process
 * whose records and clock the tests can reach directly. A test starts a game at noon on a chosen
 * day of a trial week, walks to the court, and then compares what the client's manager shows with
 * what the server's record holds. Fights are skipped, so a player is made strong beforehand and
 * the settlement has to be closed before the next step. Much of the rest is about timing: held
 * answers, cut lines, a day or week that ends in the middle of a fight. The last test needs no
 * game and works the week rules out by hand.
 */
import { expect, onTestFinished, test, vi } from "vitest";
import { Skeleton, tap } from "../../../../engine";
import { setUpPlayer } from "../../../../server/features/development";
import { lastRecordOf, recordOf } from "../../../../server/features/guildTrial/record";
import { foundRoom, roomIdOf } from "../../../../server/features/guildTrial/rooms";
import { hasApplied } from "../../../../server/features/lobby";
import { deliverMails } from "../../../../server/features/mails";
import { guildOf, joinGuild } from "../../../../server/guilds";
import type { Player } from "../../../../server/Player";
import { play, until } from "../../../../testing/bench";
import { connectRival, expectSameStock } from "../../../../testing/commands";
import {
  battleScreen,
  openBattleScreen,
  openSettlement,
  skipFight,
} from "../../../../testing/fights";
import { heard, notices } from "../../../../testing/heard";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import { moveClock, restartServer, stateAtLogin } from "../../../../testing/server";
import { opened, tapThrough } from "../../../../testing/walking";
import { GameSocketManager } from "../../../loginmodule/manager/GameSocketManager";
import { stockOf } from "../../../message/applyInventory";
import { eCmdType as Cmd, fromJson } from "../../../message/commands";
import { eTeamtype, FightEndCode } from "../../../message/enums";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst as views } from "../../manager/FGUI";
import { SoundUtils } from "../../manager/SoundUtils";
import { VQQinLingSettingTbl } from "../../tbl";
import {
  SECONDS_PER_DAY,
  SECONDS_PER_HOUR,
  SECONDS_PER_WEEK,
  weekStart,
} from "../../utils/calendar";
import { StringUtils } from "../../utils/StringUtils";
import { checkCanFight } from "../combat/fightFlow";
import { FGFightDailyLevel } from "../combat/manager/FGFightDailyLevel";
import { VQServerCombatMgr2 } from "../combat/manager/server-combat-2";
import { isEscortWeek } from "../VQGuildEscort/rules";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";
import { LetterTab } from "../VQTeamBtn/LetterDrawer";
import { Charge, phaseOf, secondsUntilVault, trialWeek, vaultDays, weeksUntilTrial } from "./rules";
import { VQQinLingMgr } from "./VQQinLingMgr";
import { QinLingAnim, QLSessionType } from "./VQQinLingTypes";

/**
 * Looked up anew at each call, so a test holds on to no manager of its own.
 */
const trial = () => VQQinLingMgr.ins;
/**
 * Days count from 0 for Monday here, while the rules count weekdays from 1. The vault opens on
 * weekday 5, which is day 4, so a start on this day finds it open for the first time in the week.
 */
const FRIDAY = 4;
const HALL_MUSIC = 3010;

/**
 * Tests in which a resident has to answer and to begin a fight by himself pass false for
 * idleResidents.
 */
const start = async (day: number, idleResidents = true) => {
  const game = await startOnMainScreen({
    ...{ inGuild: true, cLv: 12, shipGrade: 40, serverDay: 1 },
    ...{ stock: { 219: 9, GOLD: 900 }, settings: { idleResidents } },
  });
  // Three weeks on from the start is a week with a trial, and the one after it a week of rest. The
  // tests that move on by a week rely on both.
  const monday = weekStart(game.server.now) + 3 * SECONDS_PER_WEEK;
  // Noon lies well inside the day, which ends at five in the morning and not at midnight.
  const noon = monday + day * SECONDS_PER_DAY + 12 * SECONDS_PER_HOUR;
  await moveClock(game.server, noon - game.server.now);
  return game;
};

/**
 * Written into the server's own record, past any growth or gear. It has to be done before the
 * fight begins; in a room the tests do it for host and helper alike.
 */
const strengthen = ({ data }: Player) => Object.assign(data.propFight, { ATK: 9e6, HP: 9e8 });

/**
 * Brings a running fight to its end and leaves the game ready for another one. A text given as
 * `told` must turn up while the settlement is still open. The wait for checkCanFight matters
 * because a next fight tapped too early would be turned down.
 */
async function fightOut(told?: string): Promise<void> {
  await skipFight();
  const settlement = await until(openSettlement);
  if (told) await until(told);
  await play(1500);
  settlement.close();
  await until(() => checkCanFight());
  await play(600);
}

/**
 * Ends with the last tap and does not wait for the court's screen; the caller does that with
 * opened().
 */
async function enterCourt(): Promise<void> {
  await tapThrough("玩法");
  tap((await opened(views.VQPlayMain)).ui.m_btn0);
  await tapThrough("团试炼");
}

/**
 * The kinds of mail that the client has, so a test can ask whether one has come without reading
 * its text.
 */
const mails = () => DC.selfVo.mailData.mailArr.map(({ mailCfgId }) => mailCfgId);

// Starts on a Monday: the examiner receives from the first day of the week, long before the vault
// opens.
test("from the play hub to the examiner: his talks count, pay by stages, and are two a day", async () => {
  const game = await start(0);
  const said = notices();
  await enterCourt();
  tap((await opened(views.VQQinLingMainView)).ui.m_exam);
  const hall = await opened(views.VQQinLingPreBossView);
  strengthen(game.player);
  // The best score is set by hand before each talk. Against 0 the notice carries no praise,
  // against 1 the same kind of score counts as a new best.
  for (const [count, best, praise] of [
    [1, 0, ""],
    [2, 1, "，新的最高"],
  ] as const) {
    const info = Object.assign(trial().info!, { bestDamage: best });
    tap(hall.ui.m_btn_fight);
    await skipFight();
    await until(() => trial().info?.fightCount === count);
    // `info` is still the object from before the fight. The difference is this fight's score only
    // because the answer puts a new object into trial().info; changed in place, it would come out
    // as 0.
    const harm = trial().info!.accumDamage - info.accumDamage;
    await until(`本场伤害 ${StringUtils.convertNum(harm)}${praise}`);
    await fightOut();
  }
  expect(trial().info!.accumDamage).toBeGreaterThan(50_000);
  // The fights have had their own turn with the sound, so the hall's music must be back by now.
  expect(SoundUtils.ins.curBgSoundId).toBe(HALL_MUSIC);
  // With two talks done, whyNoExam finds 2 < 2 untrue and returns its refusal, so no fight opens.
  tap(hall.ui.m_btn_fight);
  expect(said.at(-1)).toBe("每日挑战次数达到上限");
  tap(hall.ui.m_btn_claim);
  // -1 says that no stage is left that is reached and unpaid.
  await until(() => trial().findFirstUnGetRewardIndex() === -1);
  expect(hall.ui.m_stages.cells[2].m_rewards.numItems).toBe(2); // of which both are paid
  expectSameStock(game.player);
  // From Monday's noon to Tuesday's: the count of talks starts afresh while the week goes on.
  await moveClock(game.server, SECONDS_PER_DAY);
  await until(() => trial().canSoloFight());
});

/** He talks to the examiner while the day ends, and with the seventh the week. */
async function talkOverReset(day: number) {
  const game = await start(day);
  strengthen(game.player);
  // 17 hours after noon is five in the morning, when the day ends; this stops one minute short of
  // it. The last minute passes only once the battle screen is open, so the fight begins on one day
  // and ends on the next.
  await moveClock(game.server, 17 * SECONDS_PER_HOUR - 60);
  await enterCourt();
  tap((await opened(views.VQQinLingMainView)).ui.m_exam);
  const hall = await opened(views.VQQinLingPreBossView);
  tap(hall.ui.m_btn_fight);
  await until(openBattleScreen);
  await moveClock(game.server, 60);
  return hall;
}

test("a talk that began before the day's end is none of the next day's two", async () => {
  await talkOverReset(0);
  await fightOut();
  // The score has to arrive first. Without this wait the count of 0 would also hold before the
  // result is in, and prove nothing.
  await until(() => trial().info!.accumDamage > 0);
  expect(trial().info!.fightCount).toBe(0);
});

test("the week ends while he talks to the examiner: the hall closes, and his prizes come by mail", async () => {
  // Day 6 is Sunday, so the same minute ends the week too.
  const hall = await talkOverReset(6);
  // The trial is over by the clock, but the mail waits for the talk that is still going on, whose
  // score may reach another stage.
  expect([trial().isActivityStart, mails().includes(6802)]).toEqual([false, false]);
  await fightOut();
  await until(() => mails().includes(6802));
  // What was due has gone out by mail, so nothing may be left to claim in the hall as well.
  expect([hall.destroyed, trial().findFirstUnGetRewardIndex()]).toEqual([true, -1]);
});

test("the vault: a flag brings a helper, their boss lets them pass, a door opens; it outlives a restart, and the round pays", async () => {
  const game = await start(FRIDAY);
  await enterCourt();
  tap((await opened(views.VQQinLingMainView)).ui.m_vault);
  const vault = await opened(views.VQQinLingBaoKuMainView);
  // The page's numbers are not those of BaoKuViewState: page 2 serves both kinds of boss room, and
  // page 3 is the door.
  await until(() => vault.ui.m_page.selectedIndex === 2);
  // Out of the room and into it again, ahead of the first answer.
  game.network.isHeld = true;
  // While the network is held no answer comes in, so a room is asked for, left and asked for again
  // before the client knows of the first.
  tap(vault.ui.m_btn_team);
  (await opened(views.VQQinLingBaoKuBossView)).close();
  await play(600);
  tap(vault.ui.m_btn_team);
  const left = await opened(views.VQQinLingBaoKuBossView);
  game.network.isHeld = false;
  await until(() => trial().session.created);
  await play(300);
  // The late answer to the first request must not win: the session has to name the room that the
  // server has now.
  expect(trial().session.team?.teamGuid).toBe(roomIdOf(game.player));
  // The flag has served nobody where they part without a fight.
  for (const parting of [left.ui.m_p2.m_btn_remove, left.ui.m_btn_back]) {
    // The flag costs one of item 219 when the helper comes, 9 to 8, and gives it back at either
    // parting. Sending the guest away comes first, since the host keeps his room by it and can
    // raise the flag again; the back button closes the room.
    tap(left.ui.m_btn_flag);
    await until(() => trial().peekP2(false));
    await play(600);
    expect(DC.getItemCostNum(219)).toBe(8);
    tap(parting);
    await play(600);
    expect(DC.getItemCostNum(219)).toBe(9);
  }
  expect([left.destroyed, vault.isOpening]).toEqual([true, true]);

  strengthen(game.player);
  // The spy still plays the animations. It is set only after the first way in from the court, so
  // that one is not among the recorded calls.
  const played = vi.spyOn(Skeleton.prototype, "play");
  // `level` is the one reached by the win: the first pass fights at level 0, the second at level
  // 1, and level 2 is the door.
  for (const level of [1, 2]) {
    await until(() => vault.ui.m_page.selectedIndex === 2);
    tap(vault.ui.m_btn_team);
    const room = await opened(views.VQQinLingBaoKuBossView);
    await until(() => trial().session.created);
    tap(room.ui.m_btn_flag);
    await until(() => trial().peekP2(false));
    await play(600);
    tap(room.ui.m_btn_fight);
    await until(openBattleScreen);
    const { m_red } = (await opened(views.VQCombatStart)).ui.m_start;
    await until(() => m_red.m_name.text === room.ui.m_name.text);
    // The fight covers the room, and does not end it.
    expect(trial().session.type).toBe(QLSessionType.Hoster);
    await fightOut();
    await until(() => trial().info?.level === level);
    // It is the win that ends the room, so the next pass has to found a new one.
    expect([room.destroyed, trial().session.type]).toEqual([true, QLSessionType.None]);
  }
  await until(() => vault.ui.m_page.selectedIndex === 3);
  // He comes from the level before, and not from the court again.
  const waysIn = played.mock.calls
    .map(([name]) => String(name))
    .filter((name) => /^(enter|next)/.test(name));
  expect(waysIn).toEqual([QinLingAnim.NextBoss, QinLingAnim.NextDoor]);
  expect(trial().info).toMatchObject({ normalChargeCount: 3, powerChargeCount: 2, baokuHP: 600 });
  // The door calls as long as he can knock.
  expect(VQReddotManager.ins.getReddotCount(VQReddotConst.guildTrialVault)).toBe(1);
  const knocks = heard(EventName.VQ_QIN_LING_KNOCK_DOOR);
  // Three taps in all, with two power charges in hand, may land one knock: the life goes from 600
  // to 100 and the charges from 2 to 1. A second knock of 500 would break the door here.
  for (let taps = 0; taps < 2; taps++) tap(vault.ui.m_doorPage.m_btn_power);
  await until(() => trial().info!.baokuHP === 100);
  // The answer may be quicker than the thumb.
  tap(vault.ui.m_doorPage.m_btn_power);
  await play(1200);
  expect([knocks.length, trial().info!.powerChargeCount]).toEqual([1, 1]);

  // The restart hands back a server and a player of its own. The later steps must use these, as
  // `game` still holds the earlier ones.
  const { server, player } = await restartServer(game);
  await until(() => trial().info?.baokuHP === 100);
  // He knocks with what he has just bought, and once more: the door gives in to the first of them.
  const said = notices();
  // Emptied on the client alone. If the purchase did not count at once, the tap that follows would
  // find no charge and lead to the buying screen.
  trial().info!.normalChargeCount = 0;
  trial().buyCharge(Charge.Normal);
  for (const charge of ["normal", "power"] as const) tap(vault.ui.m_doorPage[`m_btn_${charge}`]);
  const picker = await opened(views.VQQinLingBaoKuRewardsView);
  // Neither a notice nor the buying screen: the second knock, which comes to a door already
  // broken, passes in silence.
  expect([said, FGUIManager.ins.getActivePanel(views.VQQinLingBuyView.uiName)]).toEqual([
    [],
    undefined,
  ]);
  await play(1500);
  for (const icon of [picker.ui.m_icon0, picker.ui.m_icon4, picker.ui.m_icon9]) tap(icon);
  await play(400);
  tap(picker.ui.m_btn_ok);
  tap((await opened(views.VQQinLingConfirmView)).ui.m_btn_ok);
  await until(() => picker.destroyed && vault.ui.m_page.selectedIndex === 2);
  // Level 3 has one door behind it, the one at level 2, so doorLife takes the second entry of the
  // doors' lives, 900, where the first door had 600.
  expect(trial().info).toMatchObject({ level: 3, rewards: [], baokuHP: 900 });
  expectSameStock(player);

  // What he has not fetched comes with the rankings' mails.
  const [FOOD, FRAGMENT] = [501, 615];
  // The fragment is there just once, so its arrival can be told by a stock that grows by exactly
  // one.
  const rewards = [...Array(5).fill([FOOD, 9]), [FRAGMENT, 1]];
  // Changed on the server only; the client knows nothing of it until reqInfo brings the record
  // over.
  Object.assign(lastRecordOf(player), { accumDamage: 60_000, rewards });
  trial().reqInfo();
  await until(() => trial().hasRewards);
  FGUIManager.ins.createOrOpenPanel2(views.VQQinLingBaoKuRewardsView);
  const late = await opened(views.VQQinLingBaoKuRewardsView);
  await moveClock(server, SECONDS_PER_WEEK);
  // Both screens are open as the week ends, and both must close by themselves.
  await until(() => vault.destroyed && late.destroyed);
  expect(mails()).toEqual(expect.arrayContaining([6800, 6801, 6802, 6803]));
  const held = stockOf(player.data, FRAGMENT);
  // This mail carries the rewards that were never picked, which the fragment proves.
  deliverMails(player, 6803);
  expect(stockOf(player.data, FRAGMENT)).toBe(held + 1);
  expect(trial().isActivityStart).toBe(false);
  await moveClock(server, SECONDS_PER_WEEK);
  await until(() => trial().info?.level === 0);
  // The test began in week 2 of the trial, and week 3 was the rest. Week 4 gives floor(4 / 2) + 1
  // = 3.
  expect(trial().info).toMatchObject({ serverPhase: 3, accumDamage: 0 });
});

test("the vault moves on also when the answer to his choice is lost with the line", async () => {
  const { network, player } = await start(FRIDAY);
  // Rewards that wait in the record bring up the picker on entering the vault, without a tap.
  Object.assign(recordOf(player), { level: 3, rewards: Array(4).fill(["GOLD", 5]) });
  await enterCourt();
  tap((await opened(views.VQQinLingMainView)).ui.m_vault);
  const vault = await opened(views.VQQinLingBaoKuMainView);
  const picker = await opened(views.VQQinLingBaoKuRewardsView);
  network.cut();
  // Leaves the server as it would be after a choice it has carried out. The client can learn this
  // only when it is connected again.
  recordOf(player).rewards = [];
  await until(() => picker.destroyed && vault.ui.m_page.selectedIndex === 2);
});

test("a host who wins while the line is cut stands in the vault, one level on", async () => {
  const { network, player } = await start(FRIDAY);
  strengthen(player);
  await enterCourt();
  tap((await opened(views.VQQinLingMainView)).ui.m_vault);
  const vault = await opened(views.VQQinLingBaoKuMainView);
  await until(() => vault.ui.m_page.selectedIndex === 2);
  tap(vault.ui.m_btn_team);
  const room = await opened(views.VQQinLingBaoKuBossView);
  await until(() => trial().session.created);
  tap(room.ui.m_btn_flag);
  await until(() => trial().peekP2(false));
  await play(600);
  tap(room.ui.m_btn_fight);
  const { m_btn_bigSkillAuto: auto } = (await battleScreen()).ui;
  // Both see the same fight, which goes by itself.
  tap(auto);
  // The fight is on automatic before the network is held.
  expect(auto.m_state.selectedIndex).toBe(1);
  network.isHeld = true;
  await skipFight();
  network.isHeld = false;
  // The line is cut only after the server has counted the win. Cut earlier, the test would be
  // about a lost result and not about lost news of it.
  await until(() => lastRecordOf(player).level === 1);
  network.cut();
  (await until(openSettlement)).close();
  await until(() => room.destroyed && vault.ui.m_page.selectedIndex === 2);
  // Level 1 is shown as the second floor, counted from 1. That a new room can be asked for shows
  // that the old session is gone.
  expect([vault.ui.m_name.title, trial().tryCreateTeam()]).toEqual(["第2层", true]);
});

test("where a round follows another without a rest, each is paid", async () => {
  // With a cycle of 1 no week is a rest: week % 1 is 0 for each from the first on. The mock must
  // be undone, as the other tests count on a rest between rounds.
  const cycle = vi.spyOn(VQQinLingSettingTbl, "activity_cycle", "get").mockReturnValue(1);
  onTestFinished(() => cycle.mockRestore());
  const { server, player } = await start(FRIDAY);
  Object.assign(recordOf(player), { level: 3, accumDamage: 60_000 });
  FGUIManager.ins.createOrOpenPanel2(views.VQQinLingRankView);
  tap((await opened(views.VQQinLingRankView)).ui.m_btn_reward);
  // The rows of the ranking have room for two.
  const { ui } = await opened(views.VQRankRewardView);
  expect(ui.m_bands.cells[0].m_rewards.cells.length).toBeGreaterThan(2);
  await moveClock(server, SECONDS_PER_WEEK);
  expect(mails()).toEqual(expect.arrayContaining([6800, 6801, 6802]));
  // The new week has a trial as well, so the old record must be paid and replaced in one go, with
  // no free week to do it in.
  expect(recordOf(player)).toMatchObject({ level: 0, accumDamage: 0 });
});

test("two players: he helps by letter, and is helped by application; each has his share", async () => {
  const game = await start(FRIDAY, false);
  const { server, player } = game;
  const other = connectRival(server, { account: "柳青", cLv: 12, shipGrade: 40 });
  joinGuild(other.player, guildOf(player)!);
  for (const one of [player, other.player]) strengthen(one);
  // No client plays for the other player, so the end of his fight is reported to the server by
  // hand. Each of the two has to report before both shares are settled.
  const endHis = () => {
    const kind = eTeamtype.qinlingTrial;
    server.act(other.player, Cmd.teamFightEnd, [kind, 68201, FightEndCode.Skip], []);
  };

  // A letter goes with its room.
  other.ask(Cmd.qinlingTrialCreateTeam, [0]);
  other.ask(Cmd.qinlingTrialInvite, [], [player.username]);
  await until(() => trial().inviteLetters.length === 1);
  server.act(other.player, Cmd.qinlingTrialLeaveTeam, [], [""]);
  await until(() => trial().inviteLetters.length === 0);
  const { teamGuid } = fromJson(other.ask(Cmd.qinlingTrialCreateTeam, [0]).value1[1]);
  other.ask(Cmd.qinlingTrialInvite, [], [player.username]);
  // One letter to the same player is enough while it is unanswered.
  expect(other.ask(Cmd.qinlingTrialInvite, [], [player.username]).refusal).toBeTruthy();
  await until(() => trial().inviteLetters.length === 1);
  FGUIManager.ins.createOrOpenPanel2(views.VQTeamInviteListView, { args: [LetterTab.Invitations] });
  const letters = await opened(views.VQTeamInviteListView);
  // While he has a room of his own the letter waits.
  trial().tryCreateTeam();
  await until(() => trial().session.created);
  // Saying yes has no effect as long as he hosts a room, and it must not use up the letter either.
  trial().acceptInvite(teamGuid, true);
  await play(300);
  expect(trial().inviteLetters).toHaveLength(1);
  trial().leaveTeam(player.username);
  await play(300);
  // Residents may have written for a team of another kind.
  tap(letters.ui.m_list.cells.at(-1)!.m_btn_agree);
  const guestRoom = await opened(views.VQQinLingBaoKuBossView);
  await play(600);
  expect(letters.destroyed).toBe(true);
  server.act(other.player, Cmd.qinlingTrialFight, [1], [teamGuid]);
  // His own team may never have to go in, but he is there.
  const { m_teamHeads, m_line0, m_line1 } = (await battleScreen()).ui;
  await until(() => m_teamHeads.visible);
  // The host stands in the first line, whoever looks on.
  expect([m_line0, m_line1].map(({ m_name }) => m_name.text)).toEqual(
    [other.player, player].map(({ data }) => data.nickname),
  );
  // helpScore(0) is 0 + 1, so help at the first level counts one point.
  await fightOut("助战 +1分");
  await until(() => guestRoom.destroyed);
  endHis();
  expect(trial().info).toMatchObject({ powerChargeCount: 1, helpCount: 1, assistCount: 1 });
  expect(trial().logs).toMatchObject([{ isHelp: true, level: 0 }]);
  expect(lastRecordOf(other.player)).toMatchObject({ level: 1, powerChargeCount: 1, helpCount: 0 });

  // Now the parts are swapped. Helping has not moved his own level, so he hosts at level 0.
  expect(trial().tryCreateTeam()).toBe(true);
  await until(() => trial().session.created);
  FGUIManager.ins.createOrOpenPanel2(views.VQQinLingBaoKuBossView, { args: 0 });
  const ownRoom = await opened(views.VQQinLingBaoKuBossView);
  other.ask(Cmd.qinlingTrialApplyTeam, [], [trial().session.team!.teamGuid]);
  await until(() => trial().joinTeamRequests.length === 1);
  // The application brings up the list by itself.
  const applications = await opened(views.VQTeamInviteListView);
  tap(applications.ui.m_list.cells.at(-1)!.m_btn_agree);
  await until(() => trial().peekP2(false));
  await play(600);
  expect(applications.destroyed).toBe(true);
  tap(ownRoom.ui.m_btn_fight);
  await fightOut();
  endHis();
  await until(() => trial().info?.level === 1);
  expect(lastRecordOf(other.player)).toMatchObject({ helpCount: 1, assistCount: 1 });
  expectSameStock(player);
});

test("a host whose line was cut learns who has come, who has gone, and who has asked meanwhile", async () => {
  const { server, network, player } = await start(FRIDAY, false);
  const [mate, other] = ["柳青", "阿梨"].map((account) =>
    setUpPlayer(server, { account, sample: "seasoned", cLv: 12, shipGrade: 40 }),
  );
  stateAtLogin(mate); // Only who is there can be let in.
  expect(trial().tryCreateTeam()).toBe(true);
  await until(() => trial().session.created);
  const { teamGuid } = trial().session.team!;
  // Makes a change on the server that the client cannot hear of. It is back only when both ends
  // agree: the server has a connection and the client has stopped reconnecting.
  const meanwhile = async (change: () => void) => {
    network.cut();
    change();
    await play();
    await until(() => player.connection && !GameSocketManager.ins.isReconnecting);
    await play();
  };
  const names = () => trial().joinTeamRequests.map(({ user }) => user.username);
  await meanwhile(() => server.act(mate, Cmd.qinlingTrialApplyTeam, [], [teamGuid]));
  expect(names()).toEqual([mate.username]);
  trial().channelAcceptJoinTeam(true, mate.username);
  await until(() => trial().peekP2(false));
  await meanwhile(() => {
    server.act(mate, Cmd.qinlingTrialLeaveTeam, [], [""]);
    server.act(other, Cmd.qinlingTrialApplyTeam, [], [teamGuid]);
  });
  // The guest who left must vanish, and the application that was already granted must not show up
  // again beside the new one.
  expect([trial().peekP2(false), names()]).toEqual([undefined, [other.username]]);
});

test("a helper whose line is cut as he is let in is in the room; cut in the fight, he hears how it ends", async () => {
  const { server, network, player } = await start(FRIDAY, false);
  const isBack = () => player.connection && !GameSocketManager.ins.isReconnecting;
  const host = setUpPlayer(server, { account: "柳青", sample: "seasoned", cLv: 12, shipGrade: 40 });
  joinGuild(host, guildOf(player)!);
  stateAtLogin(host);
  const room = foundRoom(host, 0);
  const sayYes = async () => {
    expect(server.act(host, Cmd.qinlingTrialInvite, [], [player.username])).toBeUndefined();
    await until(() => trial().inviteLetters.length === 1);
    trial().acceptInvite(room.guid, true);
    // Just long enough for the server to let him in, so that the cut which follows comes before he
    // has settled in the room.
    await play(1);
  };
  await sayYes();
  expect(room.members).toEqual([host.username, player.username]);
  network.cut();
  await play();
  await until(isBack);
  const screen = await opened(views.VQQinLingBaoKuBossView);
  expect(trial().session).toMatchObject({ type: QLSessionType.Assist });
  screen.close();
  // The line goes right after he has closed the room. The server must still learn that he has
  // left, and he must not find himself in it again.
  network.cut();
  await play();
  await until(isBack);
  await until(() => room.members.length === 1);
  expect(trial().session.type).toBe(QLSessionType.None);

  await sayYes();
  await opened(views.VQQinLingBaoKuBossView);
  for (const one of [player, host]) strengthen(one);
  server.act(host, Cmd.qinlingTrialFight, [1], [room.guid]);
  await until(openBattleScreen);
  network.cut();
  await play();
  await until(isBack);
  await play();
  // A cut during the fight does not take him out of the room; its session ends with the host's
  // fight.
  expect(trial().session.type).toBe(QLSessionType.Assist);
  server.act(host, Cmd.teamFightEnd, [eTeamtype.qinlingTrial, 68201, FightEndCode.Skip], []);
  await until(() => trial().session.type === QLSessionType.None);
});

// The fights are given as functions because they can only begin once the test has started its
// game.
test.each([
  ["another mode", () => VQServerCombatMgr2.ins.begin(new FGFightDailyLevel(1))],
  ["the examiner", () => trial().soloFight()],
])(
  "who is let in while he fights with %s sees that end first, then the fight of the room",
  async (_, begin) => {
    const { server, player } = await start(FRIDAY, false);
    const host = guildOf(player)!.members.find((one) => one.isResident)!;
    for (const one of [player, host]) strengthen(one);
    const room = foundRoom(host, 0);
    trial().reqApplyTeam(room.guid);
    await until(() => hasApplied(player, room));
    begin();
    await until(openBattleScreen);
    await until(() => trial().session.type === QLSessionType.Assist);
    await moveClock(server, 20);
    await play(600);
    const isShown = () => FGUIManager.ins.getActivePanel(views.VQQinLingBaoKuBossView.uiName);
    // He belongs to the room already, but its screen must not come up over a fight that still
    // runs.
    expect(isShown()).toBeUndefined();

    await skipFight();
    const settlement = await until(openSettlement);
    await play(1500);
    settlement.close();
    const isOfRoom = ({ cfgID }: { cfgID: number }) => cfgID === 68201;
    // Closing the first settlement is what makes way: the room's fight, known by its level 68201,
    // then opens without a tap.
    await until(() => VQServerCombatMgr2.ins.running.some(isOfRoom) && openBattleScreen());
    await fightOut();
    expect([recordOf(player).helpCount, trial().session.type]).toEqual([1, QLSessionType.None]);
  },
);

test.each(["before", "in"])(
  "a resident's helper whose line is cut %s their fight fights it when he is back",
  async (moment) => {
    const { server, network, player } = await start(FRIDAY, false);
    const host = guildOf(player)!.members.find((one) => one.isResident)!;
    for (const one of [player, host]) strengthen(one);
    const room = foundRoom(host, 0);
    trial().reqApplyTeam(room.guid);
    await until(() => hasApplied(player, room));
    await moveClock(server, 10);
    await until(() => room.members.length === 2);
    // In the other case the cut comes as soon as there are two in the room, without waiting for a
    // battle screen.
    if (moment === "in") await until(openBattleScreen);
    network.cut();
    await moveClock(server, 15);
    await until(() => player.connection && !GameSocketManager.ins.isReconnecting);
    await moveClock(server, 15);
    await until(openBattleScreen);
    await fightOut();
    expect(recordOf(player).helpCount).toBe(1);
  },
);

test("whoever has asked to help hears the host's no, and a host that of his guest", async () => {
  const { server, player } = await start(FRIDAY, false);
  const [host, other] = ["柳青", "阿梨"].map((account) =>
    setUpPlayer(server, { account, sample: "seasoned", cLv: 12, shipGrade: 40 }),
  );
  [host, other].forEach(stateAtLogin);
  const room = foundRoom(host, 0);
  const told = notices();
  // Two ways to the same reply: a plain no, where 0 declines, and a room that fills up with
  // somebody else.
  for (const answer of [
    () => server.act(host, Cmd.qinlingTrialAcceptApply, [0], [player.username]),
    () => {
      server.act(other, Cmd.qinlingTrialApplyTeam, [], [room.guid]);
      // The order counts: the first yes takes the last place, so the second one is refused, and
      // that refusal is the one kept.
      const [, refusal] = [other, player].map(({ username }) =>
        server.act(host, Cmd.qinlingTrialAcceptApply, [1], [username]),
      );
      expect(refusal).toBe("队伍已满，不能加入");
      // He is in already, whichever way he has come.
      const again = server.act(host, Cmd.qinlingTrialAcceptApply, [1], [other.username]);
      expect(again).toBeUndefined();
    },
  ]) {
    // Emptied in place, since notices are still added to this very array.
    told.length = 0;
    trial().reqApplyTeam(room.guid);
    await until(() => hasApplied(player, room));
    answer();
    await play();
    expect(told).toEqual(["队长回复[不好意思，不方便下次约。]"]);
  }
  expect(trial().tryCreateTeam()).toBe(true);
  await until(() => trial().session.created);
  // He gives up his own room first, so that he is free to be invited.
  server.act(host, Cmd.qinlingTrialLeaveTeam, [], [""]);
  server.act(player, Cmd.qinlingTrialInvite, [], [host.username]);
  server.act(host, Cmd.qinlingTrialAcceptInvite, [0], [trial().session.team!.teamGuid]);
  await play();
  expect(told.at(-1)).toBe(`玩家${host.data.nickname}回复[不好意思，不方便下次约。]`);
});

test("whoever has asked to join is let in only while he is there, and has forgotten it after a minute away", async () => {
  const { server, network, player } = await start(FRIDAY, false);
  const host = setUpPlayer(server, { account: "柳青", sample: "seasoned", cLv: 12, shipGrade: 40 });
  const room = foundRoom(host, 0);
  trial().reqApplyTeam(room.guid);
  await until(() => hasApplied(player, room));
  // Both passes share one application: it must outlast a second's absence, or the second pass
  // would have nothing to forget.
  for (const [seconds, waits] of [
    [1, true],
    [60, false],
  ] as const) {
    // The network goes down before the cut, or the client could be back before the host answers.
    network.isUp = false;
    network.cut();
    server.tick();
    const refusal = server.act(host, Cmd.qinlingTrialAcceptApply, [1], [player.username]);
    expect(refusal).toContain("不在线");
    await moveClock(server, seconds);
    network.isUp = true;
    await until(() => player.connection && !GameSocketManager.ins.isReconnecting);
    expect(hasApplied(player, room)).toBe(waits);
  }
});

test("the weeks: every second has a trial, and the vault is counted to the next one that has", () => {
  const monday = 1_767_560_400; // 2026-01-05, five in the morning
  const at = (week: number, day = 0) => monday + week * SECONDS_PER_WEEK + day * SECONDS_PER_DAY;
  // Set back by the offset, so that trialWeek gives just the number handed to at().
  const openedAt = at(-VQQinLingSettingTbl.week_offset!);
  const weekAt = (week: number) => trialWeek(openedAt, at(week));
  expect([-3, -1, 0, 1, 2].map(weekAt).map(weeksUntilTrial)).toEqual([3, 1, 0, 1, 0]);
  // Weeks 0 and 1 form one round. Week 14 begins round 7, and with seven phases 7 % 7 + 1 leads
  // back to the first.
  expect([0, 1, 2, 14].map(weekAt).map(phaseOf)).toEqual([1, 1, 2, 1]);
  // From Sunday of the resting week 1 it is one day to Monday and four more to Friday, hence 5.
  // Three weeks ahead of the first trial it is 21 + 4 = 25.
  expect(
    [at(0), at(0, 4), at(1, 6), at(-3)].map((now) => secondsUntilVault(openedAt, now)),
  ).toEqual([4, 0, 5, 25].map((days) => days * SECONDS_PER_DAY));
  // Thursday gives 4 - 5 + 1 = 0, Friday 1 and Sunday 7 - 5 + 1 = 3. The Saturday of a resting
  // week gives 0 whatever its weekday.
  expect([at(0, 3), at(0, 4), at(0, 6), at(1, 5)].map((now) => vaultDays(openedAt, now))).toEqual([
    0, 1, 3, 0,
  ]);
  // The guild's other great mode fills the weeks between.
  const isEscort = (week: number) => isEscortWeek(openedAt, at(week));
  expect([2, 3, 4, 5].map(isEscort)).toEqual([false, true, false, true]);
});
