/*
 * Plays the forbidden land through the real screens against a test server: the fight with guild
 * mates, the room of players, the loss of a guild, and the opening of the gate. Most tests move
 * the server's clock into or out of the opening hours, tap their way to the gate and then compare
 * the manager's state with the server's. The last one checks the rules for hours and succession
 * directly, without starting a game.
 */
import { expect, test } from "vitest";
import { tap, tapText } from "../../../../engine";
import { landOf } from "../../../../server/features/forbiddenLand";
import { roomOf } from "../../../../server/features/team/rooms";
import { guildOf, leaveGuild } from "../../../../server/guilds";
import { play, until } from "../../../../testing/bench";
import { ask, connectRival, expectSameStock } from "../../../../testing/commands";
import { battleScreen, openSettlement, skipFight } from "../../../../testing/fights";
import { notices } from "../../../../testing/heard";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import { moveClock, restartServer } from "../../../../testing/server";
import { enterGuildMap, tapThrough } from "../../../../testing/walking";
import { eCmdType as Cmd } from "../../../message/commands";
import { eTeamtype, FightEndCode } from "../../../message/enums";
import { DC, GSMIns } from "../../manager/DataCenter";
import { FGUIManager, type UIInfo, UINameConst as views } from "../../manager/FGUI";
import { VQGuildForbiddenLandBossSetTbl, VQGuildForbiddenLandBossTbl } from "../../tbl";
import { dayStart, SECONDS_PER_DAY, SECONDS_PER_WEEK, timeOfDay } from "../../utils/calendar";
import { StringUtils } from "../../utils/StringUtils";
import { checkCanFight } from "../combat/fightFlow";
import { VQTeamCtrl } from "../VQTeam/VQTeamCtrl";
import { bossAfter, isLandOpen } from "./rules";
import { VQGuildForbiddenLandMgr } from "./VQGuildForbiddenLandMgr";

const land = () => VQGuildForbiddenLandMgr.ins;
/**
 * Waits until the panel is active and then lets some more time play, so that the view is not
 * tapped in the moment it appears.
 */
const opened = async <View>({ uiName }: UIInfo<View>) => {
  const view = (await until(() => FGUIManager.ins.getActivePanel(uiName))) as View;
  await play(600);
  return view;
};

const mails = () => DC.selfVo.mailData.mailArr.map(({ mailCfgId }) => mailCfgId);
const sum = (values: readonly number[]) => values.reduce((all, value) => all + value, 0);

test("from the map's plays a team of three talks to the boss; he gives in, and the week pays by mail", async () => {
  const game = await startOnMainScreen({
    ...{ inGuild: true, cLv: 12, settings: { idleResidents: true } },
  });
  // Noon of the next day lies well inside the opening hours, whatever time the server starts with.
  const noon = dayStart(game.server.now + SECONDS_PER_DAY) + timeOfDay(12);
  await moveClock(game.server, noon - game.server.now);
  const said = notices();
  tap((await enterGuildMap()).ui.m_btn_module);
  await until("禁地首领");
  await play(600);
  tapText("禁地首领");
  const gate = await opened(views.VQGuildForbiddenLandView);
  await until(() => land().flCfgId > 0);
  tap(gate.ui.m_btn_fight);
  // The size of the team is checked last in `whyNoFight`, so this notice also shows that the
  // hours, the attempts and the room raised no objection.
  expect(said.at(-1)).toBe("需组齐队员, 才可开始挑战");
  tap(gate.ui.m_slot0);
  const list = await opened(views.VQGuildForbiddenLandMateView);
  // Of three whom he asks ahead of the first answer two have room.
  for (const row of [1, 2, 3]) tap(list.ui.m_list.cells[row].m_btn_add);
  // The view closes by itself once the answers have completed the team.
  await until(() => list.destroyed);
  await play(300);
  // The third request was sent while the team still had room and is refused when it is full.
  // `choose` keeps quiet in just that case.
  expect(said).not.toContain("队伍已满");
  tap(gate.ui.m_btn_fight);
  const { m_teamHeads, m_line2 } = (await battleScreen()).ui;
  await until(() => m_teamHeads.visible && m_line2.m_name.text);
  await skipFight();
  const settlement = await until(openSettlement);
  // This is the first fight of the week, so the damage of the fight equals the week's total.
  await until(`本场伤害 ${StringUtils.convertNum(land().weekHarm)}`);
  await play(1500);
  settlement.close();
  await until(() => checkCanFight());
  await until(() => land().attempts === 1);
  expect(land().weekHarm).toBeGreaterThan(0);
  // The last bar of the array is hit first, so it must be below a whole one.
  expect(land().flHpArr.at(-1)).toBeLessThan(10_000);

  // A page that is opened anew knows nothing yet.
  const { weekHarm, flHpArr } = land();
  // Emptied by hand, so that `isTeamReady` can become true again only through the server's answer.
  land().mates = [];
  const { server, player } = await restartServer(game);
  await until(() => land().weekHarm === weekHarm && land().isTeamReady);
  leaveGuild(server.findPlayer(land().mates[0].username)!);
  // A mate who leaves the guild must drop out of the team as well.
  await until(() => land().mates.length === 1);
  // The 0 after the team type adds the mate, as in `choose`; 1 would remove him.
  await ask(Cmd.teamSelect, [eTeamtype.forbiddenLand, 0, 0], [land().candidates![5].username]);
  land().sendFLInfo();
  await play();
  // Attempts and bars must have outlived the restart, and the changes to the team must not have
  // touched them.
  expect([land().attempts, land().flHpArr]).toEqual([1, flHpArr]);
  expectSameStock(player);

  // One more word, and he turns his board over: everybody is thanked, and the next one comes.
  const guild = guildOf(player)!;
  const boss = landOf(guild);
  const { flCfgId } = land();
  const { blood_count } = VQGuildForbiddenLandBossTbl.getCfg(flCfgId)!;
  // Scales the harm so far up to his whole life, less one point. With 3 bars and 27,000 of 30,000
  // parts left, 3,000 are gone, so ten times the harm is the whole, and any hit now finishes him.
  boss.harm = (boss.harm * blood_count * 10_000) / (blood_count * 10_000 - sum(flHpArr)) - 1;
  // The fight is started and ended by bare commands, since only the server's reckoning matters
  // here.
  await ask(Cmd.teamFight, [eTeamtype.forbiddenLand, flCfgId]);
  GSMIns.send(Cmd.teamFightEnd, [eTeamtype.forbiddenLand, flCfgId, FightEndCode.Skip]);
  await until(() => land().flCfgId !== flCfgId);
  // The successor starts without harm, and none of his bars is empty.
  expect([boss.harm, land().life.bars]).toEqual([0, land().flHpArr.length]);
  expect(mails()).toContain(6602);

  await moveClock(server, SECONDS_PER_WEEK);
  expect(mails()).toEqual(expect.arrayContaining([6600, 6601]));
  // The visits and the damage start again from zero after the week has passed.
  expect([land().attempts, land().weekHarm]).toEqual([0, 0]);
});

/** The player's room for the boss behind the gate, with a mate of his guild in it. */
async function gatherAtGate() {
  const { server, player } = await startOnMainScreen({ inGuild: true, cLv: 12 });
  const noon = dayStart(server.now + SECONDS_PER_DAY) + timeOfDay(12);
  await moveClock(server, noon - server.now);
  const mate = connectRival(server, { account: "石敢", inGuild: true, cLv: 12 });
  tap((await enterGuildMap()).ui.m_btn_module);
  await until("禁地首领");
  await play(600);
  tapText("禁地首领");
  const gate = await opened(views.VQGuildForbiddenLandView);
  await until(() => land().flCfgId > 0);
  tap(gate.ui.m_btn_team);
  const room = await opened(views.VQTeamCreateView);
  // Read only after the room's view has opened, when the room exists.
  const GUID = VQTeamCtrl.data.myRoomId!;
  VQTeamCtrl.rSendTeamInvite(mate.player.username);
  // The acceptance is sent again until the server grants it, as the invitation may not be there at
  // the first try.
  await until(() => mate.ask(Cmd.teamAcceptInvite, [], [GUID]).refusal === 0);
  return { server, player, mate, gate, room, GUID };
}

test("from the gate a room of players sets out; the visit counts for each, and the boss keeps his wounds", async () => {
  const { server, player, mate, gate, room, GUID } = await gatherAtGate();
  // Noted before the fight, to show afterwards that the wounds stay with the guild's boss.
  const { harm } = landOf(guildOf(player)!);
  tap(room.ui.m_btn_match);
  await moveClock(server, 20);
  await moveClock(server, 6);
  const hall = await opened(views.VQTeamHallView);
  // The mate answers over his own connection, while the player uses the button.
  mate.ask(Cmd.teamReady, [1], [GUID]);
  tap(hall.ui.m_btn_ready);
  await skipFight();
  const cards = await opened(views.VQTeamSettlementNPCCardView);
  server.act(mate.player, Cmd.teamWaveSeen, [1]);
  await tapThrough("领取奖励");
  await until("翻到的都归你");
  await tapThrough("离开");
  await until(() => cards.destroyed);
  // The visit is counted and the room is gone, but the gate must still stand when the cards are
  // closed.
  expect([land().attempts, VQTeamCtrl.data.getRoom(), gate.destroyed]).toEqual([
    1,
    undefined,
    false,
  ]);
  expect(landOf(guildOf(player)!).harm).toBeGreaterThan(harm);
  expectSameStock(player);
});

test("a leader who loses his guild loses his room at the gate, and his mate leads it", async () => {
  const { player, mate, room } = await gatherAtGate();
  leaveGuild(player);
  await until(() => room.destroyed);
  // The room outlives its leader: he is in none, and the mate who stays has become its leader.
  expect([roomOf(player), roomOf(mate.player)?.leader]).toEqual([undefined, mate.player.username]);
});

test("whoever has slept before the gate finds somebody behind it", async () => {
  const { server } = await startOnMainScreen({ inGuild: true, cLv: 12 });
  const night = dayStart(server.now + SECONDS_PER_DAY) + timeOfDay(4);
  await moveClock(server, night - server.now);
  // Forgets the boss while the gate is closed; `sendFLInfo` asks nothing at this hour, so the view
  // opens without knowing him.
  land().clear();
  FGUIManager.ins.createOrOpenPanel2(views.VQGuildForbiddenLandView);
  await opened(views.VQGuildForbiddenLandView);
  // Seven hours on it is 11:00, an hour after the opening. The view was open all the time, so its
  // countdown has to bring about the request.
  await moveClock(server, timeOfDay(7));
  await until(() => land().flCfgId > 0);
});

test("the gate is open strictly between the two hours; the next group comes once its day has", () => {
  // A fixed moment, so that the result does not depend on the day of the run.
  const day = dayStart(1_800_000_000);
  const at = (hour: number, second = 0) => isLandOpen(day + timeOfDay(hour) + second);
  // The beginning of the rest comes first and its end second; `openHours` swaps them.
  expect(VQGuildForbiddenLandBossSetTbl.rest_time).toEqual([
    [22, 0],
    [10, 0],
  ]);
  // 3,599 seconds after 21:00 is 21:59:59, the last open second. Both full hours themselves count
  // as rest.
  expect([at(10), at(10, 1), at(21, 3599), at(22), at(3)]).toEqual([
    false,
    true,
    true,
    false,
    false,
  ]);
  const after = (id: number, serverDay: number) =>
    bossAfter(VQGuildForbiddenLandBossTbl.getCfg(id)!, serverDay)?.id;
  // Boss 1 is followed by the next of his group. Boss 2 is the last of it: on day 1 the group
  // starts over with 1, while on day 15 the next group has been unlocked and begins with 3.
  expect([after(1, 1), after(2, 1), after(2, 15)]).toEqual([2, 1, 3]);
});
