/*
 * Plays the guild boss through client and server together: forming a team, fighting, lost
 * connections, rewards, mails, calls and the hours of his visits. Most tests start a game, move
 * the clock into a visit and then act through the screens, the manager or a second player's raw
 * commands. Server state from lairOf is changed directly where a case needs it, and tell then
 * brings it to the clients. As answers arrive later, until waits for the client's state before it
 * is compared. The last test needs no game and checks the arithmetic of rules.ts.
 */
import { expect, test } from "vitest";
import { drag, sound, tap, tapText, textsOnScreen } from "../../../../engine";
import { landOf } from "../../../../server/features/forbiddenLand";
import { computeFight } from "../../../../server/features/fights";
import { lineupOf } from "../../../../server/features/guildBoss/lineup";
import { hunterOf, lairOf, land, rowOf, tell } from "../../../../server/features/guildBoss/lair";
import type { GameServer } from "../../../../server/GameServer";
import { guildOf, quitGuild } from "../../../../server/guilds";
import { play, until } from "../../../../testing/bench";
import { connectRival, expectSameStock } from "../../../../testing/commands";
import { notices } from "../../../../testing/heard";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import { moveClock, restartServer } from "../../../../testing/server";
import { startGame } from "../../../../testing/startGame";
import { enterGuildMap } from "../../../../testing/walking";
import { eCmdType as Cmd, toJson } from "../../../message/commands";
import {
  Camps,
  eChatType,
  enumChatType,
  eTeamtype,
  eUnionBossStatue,
  GuildBossReward,
  Positions,
  ServerCounter,
} from "../../../message/enums";
import { ChatManager } from "../../manager/ChatManager";
import { DC } from "../../manager/DataCenter";
import { FGUIManager, type UIInfo, UINameConst } from "../../manager/FGUI";
import { VQGuildBossSettingTbl } from "../../tbl";
import { SECONDS_PER_DAY } from "../../utils/calendar";
import { StringUtils } from "../../utils/StringUtils";
import { checkCanFight } from "../combat/fightFlow";
import { calcViewPos, getBoardPosition } from "../combat/playback/board";
import { JumpView } from "../jump/JumpView";
import type { VQBattleTeamView } from "../VQBattle/VQBattleTeamView";
import { VQGuildMgr } from "../VQGuild/VQGuildMgr";
import { callToBoss, whyQuiet } from "./callToBoss";
import { hitPhase, killBonus, lairHours, ticketsAt } from "./rules";
import { VQGuildBossMgr } from "./VQGuildBossMgr";

/**
 * Row 1 holds the settings, the same one that the rules and the red dot read.
 */
const settings = () => VQGuildBossSettingTbl.getCfg(1)!;

/**
 * Lands a minute after the opening: if the visit begins in 500 seconds, the clock moves by 560.
 */
async function waitForBoss(server: GameServer): Promise<void> {
  await moveClock(server, lairHours(server.now, settings())!.begin - server.now + 60);
}

/**
 * Waits until the panel is active; the cast gives it the view type that belongs to its UIInfo.
 */
const opened = async <View>({ uiName }: UIInfo<View>) =>
  (await until(() => FGUIManager.ins.getActivePanel(uiName))) as View;

/** Dog and lamp stand on the rim, to the left of the team's cards, or above them on a wide field. */
function watchersBesideCards({ ui, _world: { player } }: VQBattleTeamView): boolean[] {
  // Feet mark the middle of a figure, so it is beside the card only when they are further out than
  // this: -60 passes, -40 doesn't.
  const HALF_WIDTH = 50;
  return [Positions.NormalPosPartner, Positions.NormalPosGhost].map((pos) => {
    // Board places have to go through the screen's coordinates into those of the first card, or
    // the two couldn't be compared.
    const { x, y } = calcViewPos(getBoardPosition(player, Camps.Blue, pos));
    const feet = player.root.localToGlobal(x, y);
    const fromCards = ui.m_player0.globalToLocal(feet.x, feet.y);
    return fromCards.x < -HALF_WIDTH || fromCards.y < 0;
  });
}

// The steps build on each other: the team formed here fights, its harm is remembered, and the
// restart must bring the same figure back.
test("from the main screen a team is formed, hits the boss, and is paid; all of it is there after a restart", async () => {
  const game = await startOnMainScreen({ inGuild: true, settings: { idleResidents: true } });
  await waitForBoss(game.server);
  const said = notices();
  tap((await enterGuildMap()).ui.m_btn_yard);
  const yard = await opened(UINameConst.VQGuildMapView);
  await play(600);
  tap(yard.ui.m_btn_guild);
  await until("团首领");
  await play(600);
  tapText("团首领");
  const { ui } = await opened(UINameConst.VQGuildBossMainView);
  await play(600);
  tap(ui.m_btn_team);
  tap(ui.m_btn_fight);
  // Alone he is refused, since whyTooFew wants the full team.
  expect(said.at(-1)).toBe("需组齐队员, 才可开始挑战");
  tap(ui.m_slot1);
  const list = await opened(UINameConst.VQGuildBossInvitationListView);
  const guild = guildOf(game.player)!;
  // That he is weak now is seen beside the team, too.
  const { boss } = lairOf(guild);
  const { statue, changeTime } = boss;
  // Weak first, then the state he had before. changeTime is set to now, because isWeak also asks
  // whether weaktime has run out since.
  for (const now of [eUnionBossStatue.weak, statue]) {
    Object.assign(boss, { statue: now, changeTime: game.server.now });
    tell(guild);
    await play();
    expect(ui.m_weak.visible).toBe(now === eUnionBossStatue.weak);
  }
  Object.assign(boss, { changeTime });
  // Who is refused stands in the list again.
  const setShadows = (used: number) =>
    guild.members.forEach((member) => (hunterOf(member, guild).shadows = used));
  await until("借影子");
  await play(600);
  const rows = list.ui.m_list.numItems;
  // With the day's shadows used up on the server, the list still offers them, so the refusal comes
  // from there.
  setShadows(settings().imagetime);
  tapText("借影子");
  // Checked without waiting: the row goes on the tap, before the server has answered, and the
  // refusal puts it back.
  expect(list.ui.m_list.numItems).toBe(rows - 1);
  await until(() => list.ui.m_list.numItems === rows);
  setShadows(0);
  // The shadows have changed on the server alone; the client has to fetch its list again before it
  // asks anybody.
  VQGuildBossMgr.ins.sendGetRecommendTeamates();
  // Of three whom he asks ahead of the first answer two have room.
  await play(600);
  // Held back, no answer can tell the client that the team is filling up while it sends the three
  // requests.
  game.network.isHeld = true;
  for (let asked = 0; asked < 3; asked++) {
    await play(600);
    tapText("借影子");
  }
  game.network.isHeld = false;
  await until(() => list.destroyed);
  await play(300);
  // The request too many must pass in silence; the player did nothing wrong by tapping quickly.
  expect(said).not.toContain("队伍已满");
  await play(600);
  // The hero is carried to the place on the right; who stood there takes his.
  const standing = () => [ui.m_slot0, ui.m_slot1, ui.m_slot2].map(({ m_name }) => m_name.text);
  const [leader, second, third] = standing();
  drag(ui.m_slot0, ui.m_slot2.x - ui.m_slot0.x, 0);
  expect(standing()).toEqual([third, second, leader]);
  tap(ui.m_slot1);
  await play(300);
  tap(ui.m_slot2); // beside it: the leader himself
  expect(textsOnScreen()).not.toContain("请他先回");
  await play(300);
  tap(ui.m_slot1);
  await play(300);
  tapText("请他先回");
  await until(() => VQGuildBossMgr.ins.teamates.length === 1);
  // Sending one home leaves a gap in the middle: the others keep their places and don't move up.
  expect(standing()).toEqual([third, "", leader]);
  tap(ui.m_slot1);
  await until("借影子");
  await play(600);
  tapText("借影子");
  await until(() => VQGuildBossMgr.ins.teamates.length === 2);
  await play(600);
  const team = standing();
  tap(ui.m_btn_fight);
  await until(() => !checkCanFight());
  // The places have to stay as arranged when the fight begins, though the team is emptied soon
  // after.
  expect(standing()).toEqual(team);
  const fight = await opened(UINameConst.VQBattleTeamView);
  expect(watchersBesideCards(fight)).toEqual([true, true]);
  await until(() => VQGuildBossMgr.ins.teamates.length === 0);
  await until(() => fight.ui.m_btn_skip.visible);
  // Opened on purpose before the skip, to see that it closes by itself when the fight is over.
  tap(fight.ui.m_btn_info);
  const info = await opened(UINameConst.VQBattleInfoView);
  fight._world.skip();
  await until(() => fight.ui.m_settlement.visible);
  // The boss outlives the team, so the fight is lost; the visit counts all the same, as harm and
  // beatCount show below.
  expect(sound.history.at(-1)).toContain("end_lost");
  await until(() => info.destroyed);
  // A way out of a reward's tip leads past the result.
  JumpView.jump(1258);
  await until(() => checkCanFight());
  await until(() => VQGuildBossMgr.ins.own.harm > 0);
  const { own, bossData } = VQGuildBossMgr.ins;
  // One hit for the guild, and one ticket gone from the full number. No resident's hit may be in
  // this count.
  expect([bossData.beatCount, own.unionBoss[0]]).toEqual([1, settings().ticketceiling - 1]);
  expectSameStock(game.player);

  const { harm } = own;
  const [{ username }] = guildOf(game.player)!.members.filter((one) => one !== game.player);
  // Chosen before the restart, he can come back afterwards only from the server, as the client's
  // own list is emptied.
  VQGuildBossMgr.ins.sendChangeTeamate(username, true, true);
  await until(() => VQGuildBossMgr.ins.teamates.length === 1);
  // A client that has just started knows of nobody.
  VQGuildBossMgr.ins.teamates = [];
  const { player, server } = await restartServer(game);
  await until(() => VQGuildBossMgr.ins.own.harm === harm);
  await until(() => VQGuildBossMgr.ins.teamates.length === 1);
  // Leaving the guild also takes him out of the team that had chosen him.
  quitGuild(server.findPlayer(username)!);
  await until(() => VQGuildBossMgr.ins.teamates.length === 0);
  VQGuildBossMgr.ins.claim(GuildBossReward.Harm);
  // taskId is the last claimed stage of harm, so anything above 0 means that the claim went
  // through.
  await until(() => VQGuildBossMgr.ins.own.taskId > 0);
  expectSameStock(player);
});

// Two ways to lose the line: after the fight has opened, and before its answer has arrived. In
// both the hit counts, and the player learns what it brought.
test("a hit whose line is cut counts as soon as its player is back, with what the boss has healed", async () => {
  const game = await startOnMainScreen({ inGuild: true, settings: { idleResidents: true } });
  await waitForBoss(game.server);
  const { boss } = lairOf(guildOf(game.player)!);
  // Below 30% he drinks, and what is left is more than a fight takes from him.
  boss.maxHp = 5_000_000;
  // That is 1,550,000, only 50,000 above the 30% mark of 1,500,000, so a modest hit takes him
  // below it.
  boss.curHp = 0.31 * boss.maxHp;
  const { ins } = VQGuildBossMgr;
  const { username } = game.player;
  const mates = guildOf(game.player)!.members.flatMap((one) =>
    one.username === username ? [] : one.username,
  );
  // Two mates and the player himself make up the full team.
  for (const mate of mates.slice(0, 2)) ins.sendChangeTeamate(mate, true, true);
  await until(() => ins.teamates.length === 2);
  ins.fight([username, ...mates.slice(0, 2)]);
  const { ui } = await opened(UINameConst.VQBattleTeamView);
  // The fight is open on the client already; what is missing is its end, which must count without
  // him.
  game.network.cut();
  await until(() => ins.own.harm > 0);
  expect(ins.bossData.beatCount).toBe(1);
  // What he still sees of it is what has counted.
  await until(() => ui.m_btn_skip.visible);
  tap(ui.m_btn_skip);
  const { curHp, maxHp } = ins.bossData;
  // Life on the screen must be the life in the data, healing included, and not a figure that the
  // playback worked out differently.
  await until([curHp, maxHp].map((life) => StringUtils.convertNum(life)).join("/"));
  expect(ui.m_harm.text).toBe(StringUtils.convertNum(ins.own.harm));

  // Cut as he sets out, it leaves nothing to see: what the visit has brought floats up.
  JumpView.jump(1258);
  await until(() => checkCanFight());
  for (const mate of mates.slice(0, 2)) ins.sendChangeTeamate(mate, true, true);
  await until(() => ins.teamates.length === 2);
  // The server carries the fight out, but its answer is dropped, so the client has no playback to
  // open.
  game.network.losesAnswer = ({ mType }) => mType === Cmd.unionBossFight;
  ins.fight([username, ...mates.slice(0, 2)]);
  await until(() => textsOnScreen().some((text) => text.startsWith("讨伐币  +")));
});

// Residents aren't idle here, so their hits mix with the players'. A rival sends bare commands,
// which shows that the server itself refuses and doesn't rely on the screens.
test("members and residents wear the same boss down; what nobody fetches comes by mail", async () => {
  const game = await startOnMainScreen({ inGuild: true });
  const { server, player } = game;
  const rival = connectRival(server, { account: "对手", inGuild: true });
  const fight = (...names: string[]) => rival.ask(Cmd.unionBossFight, [], [toJson(names)]);
  // A refusal of 0 means accepted. inPerson 0 asks for the shadow, 1 for the member himself.
  const take = (name: string, inPerson = 0) =>
    rival.ask(Cmd.teamSelect, [eTeamtype.unionBoss, 0, inPerson], [name]).refusal;
  expect(fight().refusal).toContain("还没来");
  await waitForBoss(server);

  const { username } = rival.player;
  const mates = guildOf(player)!.members.filter((one) => one !== rival.player);
  const [resident, another] = mates.filter(({ isResident }) => isResident);
  // He can't take himself along.
  expect(take(username)).toBe(3012);
  expect([take(player.username, 1), take(resident.username)]).toEqual([0, 0]);
  // The two before have filled the team: with the asker it has three, and whyTooMany wants fewer
  // than the places.
  expect(take(another.username)).toBe("队伍已满");
  // The same name twice doesn't make up a full team, although three names are sent.
  expect(fight(username, username, player.username).refusal).toBe(3024);
  // He has gone since he was chosen.
  const { connection } = player;
  // Without a connection he counts as offline. He was chosen in person, so his shadow doesn't step
  // in for him.
  player.connection = undefined;
  expect(fight(resident.username, username, player.username).refusal).toBe(
    "他不在线，可以借他的影子",
  );
  player.connection = connection;
  expect(take(player.username, 1)).toBe(0);
  // The weekly array may have no entry yet for this counter.
  const helps = () => player.data.activeData.weekNumArr[ServerCounter.FightsHelped] ?? 0;
  const before = helps();
  expect(fight(resident.username, username, player.username).refusal).toBe(0);
  await until(() => VQGuildBossMgr.ins.own.helpCount === 1);
  // Coming along in person pays the helper twice over: in the boss's own count and in the weekly
  // counter.
  expect(helps()).toBe(before + 1);

  // He never says how it ended: the hit lands by itself. The residents have been there too.
  await moveClock(server, 3600);
  const { bossData } = VQGuildBossMgr.ins;
  // One hit is the rival's; more than one proves that residents came too.
  expect(bossData.beatCount).toBeGreaterThan(1);
  expect(bossData.curHp).toBeLessThan(bossData.maxHp);
  // He has only helped: he sees what the guild has done, and what he lacks for his share of it.
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGuildBossMainView);
  const den = await opened(UINameConst.VQGuildBossMainView);
  await play(600);
  expect(den.ui.m_btn_bag.m_red.visible).toBe(true);
  tap(den.ui.m_btn_bag);
  const { ui } = await opened(UINameConst.VQGuildBossRewardView);
  // Opened from the bag button, the view starts on the kind that has something for him, not on its
  // default, Hits.
  expect(ui.m_kind.selectedIndex).toBe(GuildBossReward.Help);
  // The change redraws the list at once, so its cells can be read on the next line.
  ui.m_kind.selectedIndex = GuildBossReward.Hits;
  const [{ m_progress }] = ui.m_list.cells;
  // Progress is above 0 by the guild's hits, while the note tells him that without own harm he
  // gets no share.
  expect([Number.parseInt(m_progress.text) > 0, ui.m_note.text]).toEqual([
    true,
    "自己去会过它一回，全团的谢礼才有你的份",
  ]);

  const mailsOf = () => DC.selfVo.mailData.mailArr.map(({ mailCfgId }) => mailCfgId);
  expect(mailsOf()).toContain(6502);
  await moveClock(server, SECONDS_PER_DAY);
  expect(mailsOf()).toContain(6500);
  // What the mail has brought is no longer due, or it could be claimed a second time.
  expect(VQGuildBossMgr.ins.due(GuildBossReward.Help)).toEqual([]);
});

// Nobody is connected for the whole visit, so the hits can come from the clock's work on the
// server alone.
test("the residents go to both of a guild's bosses also while no player looks in", async () => {
  const { server, player } = await startGame({ inGuild: true });
  await waitForBoss(server);
  const guild = guildOf(player)!;
  // Both values are copied before the time passes, since boss and land are compared with
  // themselves afterwards.
  const [{ beatCount }, { weekHarm }] = [lairOf(guild).boss, landOf(guild)];
  player.connection = undefined;
  await moveClock(server, lairHours(server.now, settings())!.end - server.now);
  const residents = guild.members.filter(({ isResident }) => isResident);
  // More hits than there are residents means that at least one of them went more than once.
  expect(lairOf(guild).boss.beatCount - beatCount).toBeGreaterThan(residents.length);
  expect(landOf(guild).weekHarm).toBeGreaterThan(weekHarm);
});

// Follows one card through its life: called, joined, replaced by the next call, and gone with the
// boss.
test("a call stands in the guild's chat with those who followed it, until he leaves", async () => {
  const { server, player } = await startGame({ inGuild: true, settings: { idleResidents: true } });
  const rival = connectRival(server, { account: "对手", inGuild: true });
  const call = () => rival.ask(Cmd.unionBossCall).refusal;
  expect(call()).toContain("还没来");
  // The client gives the same reason as the server, before it has asked.
  expect(whyQuiet()).toBe("它还没来，门口只有风");
  await waitForBoss(server);
  // Both calls fall into the same second, so the whole pause of 60 is left for the second one.
  expect([call(), call()]).toEqual([0, "嗓子还哑着，60秒后再喊"]);
  const cards = () =>
    ChatManager.ins
      .getChatVoArr([enumChatType.family])
      .filter(({ type }) => type === eChatType.EventGuildBoss);
  await until(() => cards().length === 1);
  expect(cards()).toMatchObject([{ username: rival.player.username, joinNicknames: [] }]);

  const mates = guildOf(player)!
    .members.filter(({ isResident }) => isResident)
    .slice(0, 2);
  for (const { username } of mates) {
    rival.ask(Cmd.teamSelect, [eTeamtype.unionBoss, 0, 0], [username]);
  }
  const names = [...mates, rival.player].map(({ username }) => username);
  expect(rival.ask(Cmd.unionBossFight, [], [toJson(names)]).refusal).toBe(0);
  // Three fight, yet a single name joins the card.
  await until(() => cards()[0].joinNicknames.length === 1);

  // One second past the pause: 60 - 61 is below 0, and whyNoCall lets him call again.
  await moveClock(server, 61);
  expect(call()).toBe(0);
  await until(() => cards()[0]?.joinNicknames.length === 0);
  // The new call takes the old card's place and starts with nobody on it; there are never two from
  // him here.
  expect(cards()).toHaveLength(1);
  // To the end of the visit exactly, when the boss leaves and his card goes with him.
  await moveClock(server, lairHours(server.now, settings())!.end - server.now);
  await until(() => cards().length === 0);
});

// Here the player calls through the client, and the residents join without being asked by name.
test("the residents who go to him have followed his caller", async () => {
  const { server } = await startGame({ inGuild: true });
  await waitForBoss(server);
  callToBoss();
  await until(() => VQGuildMgr.ins.selfGuildInfo?.event.length === 1);
  await moveClock(server, 3600);
  // Waits for the first name, however many follow; an empty list counts as not yet.
  await until(() => VQGuildMgr.ins.selfGuildInfo?.event[0].joinUserNames.length);
});

test("as he leaves nobody is asked along any more", async () => {
  const { server } = await startOnMainScreen({ inGuild: true, settings: { idleResidents: true } });
  await waitForBoss(server);
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGuildBossMainView);
  const { ui } = await opened(UINameConst.VQGuildBossMainView);
  await play(600);
  tap(ui.m_btn_team);
  tap(ui.m_slot1);
  const list = await opened(UINameConst.VQGuildBossInvitationListView);
  // At the very second of end the visit is over, because lairHours wants end above now.
  await moveClock(server, lairHours(server.now, settings())!.end - server.now);
  await until(() => list.destroyed);
  // The invitation list closes, but the boss's own screen stays open and shows him as away.
  expect([ui.m_isAwake.selectedIndex, ui.destroyed]).toEqual([0, false]);
});

// First the client's view of the weak state, then the harm of the same lineup against him under
// three conditions.
test("weak or fallen before, he is hurt more by the same blows; his strength back, his hits count from the first", async () => {
  const { server, player } = await startGame({ inGuild: true, settings: { idleResidents: true } });
  await waitForBoss(server);
  const guild = guildOf(player)!;
  const { weakatk, weaktime } = rowOf(guild);
  // weakatk hits make him weak; each takes a single point, so that he doesn't fall meanwhile.
  for (let hit = 0; hit < weakatk; hit++) land(player, guild, 1);
  tell(guild);
  await play();
  expect([VQGuildBossMgr.ins.isWeak, VQGuildBossMgr.ins.hitNum]).toEqual([true, weakatk]);
  // After exactly weaktime he is strong again, since isWeak wants now below changeTime + weaktime.
  await moveClock(server, weaktime);
  expect([VQGuildBossMgr.ins.isWeak, VQGuildBossMgr.ins.hitNum]).toEqual([false, 0]);

  const { boss } = lairOf(guild);
  Object.assign(boss, { curHp: 1e9, maxHp: 1e9 }); // he stands all the rounds
  // Lineup and second argument stay the same, so a difference in the sum comes from the boss's
  // state alone.
  const harm = () => {
    const { statistics } = computeFight(lineupOf(guild, [player]), 7);
    return statistics[0].blue.reduce((sum, { damage }) => sum + damage, 0);
  };
  const strong = harm();
  Object.assign(boss, { killCount: 15 });
  expect(harm() / strong).toBeCloseTo(1.3, 1);
  // Hits without harm still count towards weakness and leave his life as it is.
  for (let hit = 0; hit < weakatk; hit++) land(player, guild, 0);
  // The two bonuses add up: 1 + 0.3 + 0.3 is 1.6. Multiplied they would give 1.69, outside the
  // 0.05 that is tolerated.
  expect(harm() / strong).toBeCloseTo(1.6, 1);
});

test("tickets, phases and the bonus for his falls go by their thresholds", () => {
  const clock = { ticketceiling: 5, ticketrecovery: 3600 };
  // 7000 seconds since 3000 hold one whole recovery of 3600, so 2 + 1 tickets. The next is due at
  // 3000 + 2 * 3600 = 10200, 200 seconds away.
  expect(ticketsAt(10_000, [2, 3000], clock)).toEqual({ times: 3, resetTimeLeft: 200 });
  // 24 recoveries would make 26 tickets; the ceiling cuts them to 5, and at the ceiling nothing is
  // left to wait for.
  expect(ticketsAt(90_000, [2, 3000], clock)).toEqual({ times: 5, resetTimeLeft: 0 });
  expect(ticketsAt(2999, [2, 3000], clock).times).toBe(2); // a phone whose clock is behind
  const phases = { rewardtime: [5, 15] };
  // A threshold that is met belongs to the next phase: 5 hits are in phase 1 already. At 15 no
  // threshold is above, so the last phase stays, shown as full.
  expect([4, 5, 15].map((hits) => hitPhase(phases, hits))).toEqual([
    { index: 0, maxCount: 5, showCount: 4 },
    { index: 1, maxCount: 15, showCount: 5 },
    { index: 1, maxCount: 15, showCount: 15 },
  ]);
  const falls = { bosskilltime: [1, 3], bosskillshow: [5, 10] };
  // Before the first fall there is no bonus; 2 keeps the 5 of the first threshold, and 9 the 10 of
  // the last.
  expect([0, 1, 2, 3, 9].map((count) => killBonus(falls, count))).toEqual([0, 5, 5, 10, 10]);
});
