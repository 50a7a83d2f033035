/*
 * Plays whole scenes from the main screen to show that what others call him to waits while a fight
 * or a run has him, and reaches him once he has left its result. `beforeEach` puts a new `game` in
 * place, which the helpers read, so they work only inside a test. `teamOf` fills a room on the
 * server's side, and `leaveFight` walks the way that frees him: skip, settlement, close. `play`
 * lets the client run on, while `moveClock` shifts the server's time.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { tap } from "../../../../engine";
import { foundRoom as foundVaultRoom } from "../../../../server/features/guildTrial/rooms";
import { hasApplied } from "../../../../server/features/lobby";
import { closeRoom, foundRoom, joinRoom, roomOf } from "../../../../server/features/team/rooms";
import { guildOf } from "../../../../server/guilds";
import { play, until } from "../../../../testing/bench";
import {
  battleScreen,
  openBattleScreen,
  openSettlement,
  skipFight,
} from "../../../../testing/fights";
import { notices } from "../../../../testing/heard";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import { moveClock } from "../../../../testing/server";
import { opened } from "../../../../testing/walking";
import { eCmdType } from "../../../message/commands";
import { eTeambattleType, eTeamLeaveReason } from "../../../message/enums";
import { FGUIManager, UINameConst as views } from "../../manager/FGUI";
import { VQExploreDifficultyTbl } from "../../tbl";
import { SECONDS_PER_DAY, SECONDS_PER_WEEK, weekStart } from "../../utils/calendar";
import { worldMgr } from "../fakeWorld/scope";
import { firstEventOf } from "../VQLevel/rules";
import { VQQinLingMgr } from "../VQQinLing/VQQinLingMgr";
import { VQTeamCtrl } from "../VQTeam/VQTeamCtrl";
import { onceFree } from "./engaged";
import { FGFightDailyLevel } from "./manager/FGFightDailyLevel";
import { FGFightMainBoss } from "./manager/FGFightMainBoss";
import { VQServerCombatMgr2 } from "./manager/server-combat-2";

const GOAL = { type: eTeambattleType.lingjing, mainland: 1, fightType: 1 };
const isOpen = ({ uiName }: { uiName: string }) =>
  FGUIManager.ins.getActivePanel(uiName) !== undefined;

let game: Awaited<ReturnType<typeof startOnMainScreen>>;

beforeEach(async () => {
  game = await startOnMainScreen({ inGuild: true, cLv: 12, shipGrade: 60, serverDay: 1 });
});

/** A team of strangers, with so many of its seats taken. */
function teamOf(seats: number) {
  // The player takes one of the seats himself, and `free[0]` is held back as `last`. With `seats`
  // 2 the slice gives one stranger, so two are in the room and `last` comes as the third.
  const { server, player } = game;
  const free = server.residents.filter((one) => !roomOf(one) && guildOf(one) !== guildOf(player));
  const room = foundRoom(player, GOAL, true);
  for (const one of free.slice(1, seats)) joinRoom(one, room);
  VQTeamCtrl.rTeamOnlineInfo();
  return { room, last: free[0] };
}

/**
 * The skip alone doesn't free him: he counts as engaged until the settlement is closed, so
 * whatever waits stays waiting up to the last line.
 */
async function leaveFight(): Promise<void> {
  await skipFight();
  const settlement = await until(openSettlement);
  await play(1500);
  settlement.close();
}

test("a team that fills up while he fights, and sets out, has him at its first wave once he has seen his result", async () => {
  const { room, last } = teamOf(2);
  await opened(views.VQTeamCreateView);
  VQServerCombatMgr2.ins.begin(new FGFightDailyLevel(1));
  await battleScreen();
  const said = notices();
  joinRoom(last, room);
  await play(1000);
  expect([said, isOpen(views.VQTeamHallView)]).toEqual([["队伍齐了，忙完这边就过去"], false]);
  await moveClock(game.server, 62);
  await play(1000);
  // `false` says more than that nothing was destroyed: without a battle screen the `?.` would give
  // `undefined`, and the comparison would fail.
  expect([said.at(-1), openBattleScreen()?.destroyed]).toEqual([
    "队伍出发了，忙完这边就跟上",
    false,
  ]);
  await leaveFight();
  await opened(views.VQTeamFightView);
  expect(VQTeamCtrl.data.fightComp?._currWave).toBe(1);
});

test("whoever watches the fight with a chapter's boss sees how it ends before he is called away", async () => {
  const boss = firstEventOf(VQExploreDifficultyTbl.rows[0].chapterId);
  game.player.data.vq_exploreChapterData.maxBossId = boss;
  VQServerCombatMgr2.ins.begin(new FGFightMainBoss(boss));
  await battleScreen();
  const go = vi.fn();
  onceFree(go, {});
  // `onceFree` looks at once and then every 300 ms, so 500 ms hold a second look that must also
  // find him engaged.
  await play(500);
  expect([openBattleScreen()?.destroyed, go.mock.calls]).toEqual([false, []]);
  await leaveFight();
  await until(() => go.mock.calls.length > 0);
});

test("who is asked to a match as his fight comes to the screen is asked again after it", async () => {
  VQTeamCtrl.rTeamAutoMatch(GOAL.type, GOAL.mainland);
  await moveClock(game.server, 12);
  const question = await opened(views.VQTeamMatchView);
  VQServerCombatMgr2.ins.begin(new FGFightDailyLevel(1));
  // The question has to be gone before the fight is left; otherwise the window opened at the end
  // could still be the first one.
  await until(() => question.destroyed);
  await battleScreen();
  await leaveFight();
  await until(() => VQTeamCtrl.data.matching);
  await moveClock(game.server, 12);
  await opened(views.VQTeamMatchView);
});

test("whoever is let into the vault between two waves of a team's run goes there after the run, and its host waits", async () => {
  const { server, player } = game;
  const monday = weekStart(server.now) + 3 * SECONDS_PER_WEEK;
  // `moveClock` takes a span, not a moment, so the server's present time is subtracted from the
  // wanted one.
  await moveClock(server, monday + 4.5 * SECONDS_PER_DAY - server.now);
  const { room } = teamOf(3);
  tap((await opened(views.VQTeamHallView)).ui.m_btn_ready);
  await moveClock(server, 20);
  worldMgr().setTimeScale(20);
  await skipFight();
  await until(() => isOpen(views.VQTeamFightRewardView));

  const host = guildOf(player)!.members.find(({ isResident }) => isResident)!;
  const vault = foundVaultRoom(host, 0);
  const said = notices();
  VQQinLingMgr.ins.reqApplyTeam(vault.guid);
  await until(() => hasApplied(player, vault));
  server.act(host, eCmdType.qinlingTrialAcceptApply, [1], [player.username]);
  await play(1000);
  const refusal = server.act(host, eCmdType.qinlingTrialFight, [1], [vault.guid]);
  // The host's own attempt is turned down too, so the vault's fight can't begin without the player
  // whom it has let in.
  expect([said, refusal, isOpen(views.VQQinLingBaoKuBossView)]).toEqual([
    ["宝库那边等你，忙完就过去"],
    "他还在战斗，等他打完",
    false,
  ]);
  // The line is cut while the call waits, and comes back before the room is closed. The vault's
  // window must still open, so this call has to outlast a lost connection.
  game.network.cut();
  await play(5000);
  closeRoom(server, room, eTeamLeaveReason.specialLeave);
  await opened(views.VQQinLingBaoKuBossView);
  expect(VQTeamCtrl.data.fightComp).toBeUndefined();
});
