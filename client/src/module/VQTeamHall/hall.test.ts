/*
 * Plays the way from matching to the fight with a client and a test server, by taps, drags and
 * direct calls to VQTeamCtrl. The first test arranges a team in the boss hall, talks, gets ready
 * and compares the columns in the hall with those in the fight. The second settles an open
 * question from outside, the third follows a spent compass through the prizes and a restart up to
 * the fork. Matches and the departure hang on the server's clock, so moveClock brings them about,
 * and until waits for what the client then shows.
 */
import { expect, test } from "vitest";
import { drag, stage, tap, textsOnScreen } from "../../../../engine";
import { requireRoom, tellRoom } from "../../../../server/features/team/rooms";
import { play, until } from "../../../../testing/bench";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import { moveClock, restartServer } from "../../../../testing/server";
import { opened, tapThrough } from "../../../../testing/walking";
import { eCmdType } from "../../../message/commands";
import { ActorType, enumChatType, eTeambattleType } from "../../../message/enums";
import type { ActorInitParams } from "../../../message/fight/actorParams";
import { TEAM_SLOT_HERO } from "../../../message/vq/teamData";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { VQMapBossTbl } from "../../tbl";
import { ChatContentVo } from "../chat/ChatContentVo";
import { Camps, getTilePos } from "../combat/logic";
import { OtherPlayerMgr } from "../VQOtherPlayer/OtherPlayerMgr";
import { PetMgr } from "../VQPet/PetMgr";
import { VQTeamCtrl } from "../VQTeam/VQTeamCtrl";

/**
 * Looked up afresh on each call, so that until sees the rows as they are now.
 */
const own = () =>
  VQTeamCtrl.data.getRoom()!.teamMembers.find((user) => user?.username === DC.selfVo.username)!;

test("from the play hub a team is found, arranges itself, and sets out once all are ready", async () => {
  const game = await startOnMainScreen({ cLv: 12, shipGrade: 40 });
  await tapThrough("玩法", "组队", "地图首领");
  const trial = await opened(UINameConst.VQTeamMapBossMainView);
  expect(textsOnScreen().join()).toMatch(/下一位还有,\d天\d\d小时/);
  await tapThrough("匹配队伍");
  await moveClock(game.server, 10);
  const match = await opened(UINameConst.VQTeamMatchView);
  tap(match.ui.m_btn_agree);
  const hall = await opened(UINameConst.VQTeamMapBossHallView);
  expect(trial.destroyed).toBe(false);

  // The hero changes places with the pet behind him.
  const { form } = hall.group;
  const before = [...own().pos];
  const heroAt = hall.group.getHeroTblIdx(DC.selfVo.username)!;
  // Cells are numbered row by row, so form.col further on is the same column, one place behind.
  const behind = heroAt + form.col;
  // The distance is measured between the two cells, so the drag follows the layout.
  const way = form.getTbl(behind).localToGlobal(0, 0).y - form.getTbl(heroAt).localToGlobal(0, 0).y;
  drag(form.getTbl(heroAt).m_spine, 0, way + 90);
  // pos lists what stands in each row from the front: index 1 is the second row.
  await until(() => own().pos.indexOf(TEAM_SLOT_HERO) === 1);
  expect(own().pos).not.toEqual(before);
  expect(hall.group.getHeroTblIdx(DC.selfVo.username)).toBe(behind);

  // Of two empty rows the one is filled that he has tapped.
  for (const pet of [2, 1]) {
    // Taking out pets 2 and 1 leaves the hero alone in row 1, with rows 0 and 2 free.
    VQTeamCtrl.rTeamPet(VQTeamCtrl.data.getRoom()!.GUID, pet, "0");
    await play();
  }
  hall.group.onSelectPet(2, PetMgr.getAllPets()[0]);
  await play();
  // Row 2 was tapped, so row 0 stays empty although it comes first.
  expect(own().pos).toEqual([0, TEAM_SLOT_HERO, 1]);

  // The next boss of the map has come.
  const room = requireRoom(game.player);
  const next = VQMapBossTbl.getAllCfg().find(({ id }) => id !== room.mainland)!;
  // Makes sure the wait below cannot be met by a name that was there already.
  expect(textsOnScreen(hall.ui)).not.toContain(next.name);
  room.mainland = next.id;
  // Changing the server's room tells the client nothing by itself.
  tellRoom(game.server, room);
  await until(() => textsOnScreen(hall.ui).includes(next.name));

  await tapThrough("说一句");
  stage.input.tap(540, 200);
  expect(hall.ui.m_speech.visible).toBe(false);
  await tapThrough("说一句", "我换只灵兽");
  const said = () => textsOnScreen().filter((text) => text.includes("我换只灵兽"));
  await until(() => said().length === 3); // over his head, across the hall, in the chat's line
  const shared = { channel: enumChatType.team, content: "?//xyz/2_3001//?" };
  // Handed straight to the hall, without the server, to see that the raw code of shared content
  // does not appear as text.
  hall.onChatUpdate(Object.assign(new ChatContentVo(), shared, { username: DC.selfVo.username }));
  await play(400);
  expect(textsOnScreen().filter((text) => text.includes("xyz"))).toEqual([]);

  tap(hall.ui.m_btn_ready);
  // Pressed twice in a row, the button must still lead to ready.
  tap(hall.ui.m_btn_ready);
  await until(() => hall.ui.m_ready.selectedIndex === 1);
  expect(hall.group.dragable).toBe(false);
  // Noted now because the hall is gone once the fight begins. With three columns, cell 4 gives 4 %
  // 3 = 1.
  const columns = VQTeamCtrl.data
    .getRoom()!
    .teamMembers.map((user) => hall.group.getHeroTblIdx(user!.username)! % form.col);
  // Leaves a panel open above the hall, one that beginTeamFight has to close with it.
  OtherPlayerMgr.ins.getOtherInfo(DC.selfVo.username);
  const card = await opened(UINameConst.VQTipsPlayerInfoView);
  await moveClock(game.server, 60);
  await until(() => hall.destroyed);
  // It would else come up again after the fight.
  expect(card.destroyed).toBe(true);
  expect(VQTeamCtrl.data.fightLine.length).toBeGreaterThan(0);
  // They fight in the columns in which they have stood here.
  const fighters = VQTeamCtrl.data.waveFights.get(1)!.blueUnits.flat() as ActorInitParams[];
  const heroes = fighters.filter(({ type }) => type === ActorType.Hero);
  // Tiles count their columns one lower than the hall, hence the + 1; the order of the heroes must
  // agree too.
  expect(heroes.map(({ pos }) => getTilePos(Camps.Blue, pos).x + 1)).toEqual(columns);
});

test("once a mate has laid his compass, the question about the own one goes", async () => {
  const game = await startOnMainScreen({ cLv: 12, shipGrade: 40, stock: { 220: 1 } });
  VQTeamCtrl.rTeamAutoMatch(eTeambattleType.lingjing, 1);
  await moveClock(game.server, 10);
  tap((await opened(UINameConst.VQTeamMatchView)).ui.m_btn_agree);
  const { ui } = await opened(UINameConst.VQTeamHallView);
  const { GUID } = VQTeamCtrl.data.getRoom()!;
  // The index doubles as the stock: with 0 compasses the confirm view asks, with 1 the select
  // view.
  for (const [ownTokens, view] of ["VQTeamConfirmView", "TipsSelectView"].entries()) {
    // The pass before has ended with a mate as the user; cleared, the question can be put again.
    VQTeamCtrl.data.getRoom()!.doubleUser = "";
    VQTeamCtrl.data.doubleNum = ownTokens;
    tap(ui.m_btn_double);
    await until(() => FGUIManager.ins.getActivePanel(view));
    // Plays the server's word that a mate was quicker.
    game.player.push(eCmdType.teamDouble, { texts: [GUID, "mate"] });
    await until(() => !FGUIManager.ins.getActivePanel(view));
  }
});

test("a compass from the bag adds its share to the prizes, also after a restart; the leader takes a road", async () => {
  const game = await startOnMainScreen({ cLv: 12, shipGrade: 40, stock: { 220: 1 } });
  VQTeamCtrl.rTeamAutoMatch(eTeambattleType.lingjing, 1);
  await moveClock(game.server, 10);
  tap((await opened(UINameConst.VQTeamMatchView)).ui.m_btn_agree);
  const { ui } = await opened(UINameConst.VQTeamHallView);
  const prizes = ui.m_list_kill.numItems;
  expect(ui.m_btn_double.title).toBe("罗盘×1");
  tap(ui.m_btn_double);
  await tapThrough("使用");
  await until(() => ui.m_list_kill.numItems > prizes);
  expect(ui.m_list_kill.cells[0].m_extra.icon).toContain("zi_extra");
  expect(DC.getItemCostNum(220)).toBe(0);

  // What a lucky star adds to the odds is told here, and with the team's shares after each wave.
  const room = VQTeamCtrl.data.getRoom()!;
  const odds = () => textsOnScreen().filter((text) => text.endsWith("%"));
  // Only the client's copy is changed, and the event makes the hall draw it. The old values go
  // back in below, before the restart.
  Object.assign(room, { mainland: 2, fightType: 2, luckyStar: true });
  E.ins.event(EventName.VQ_TEAM_ROOM_INFO_UPDATE, room.GUID);
  await until(() => odds().includes("15.4%"));
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQTeamFightRewardView, { args: [1, () => {}] });
  const won = await opened(UINameConst.VQTeamFightRewardView);
  expect(textsOnScreen(won.ui)).toEqual(expect.arrayContaining(["12", "9.2%"]));
  won.close();
  Object.assign(room, { mainland: 1, fightType: 1, luckyStar: false });

  await restartServer(game);
  await until(() => VQTeamCtrl.data.getRoom()?.doubleUser === DC.selfVo.username);
  tap(ui.m_btn_ready);
  await until(() => ui.m_ready.selectedIndex === 1);

  // On the way the leader chooses a road.
  await until(() => VQTeamCtrl.data.fightLine.length > 0);
  // Tells the server that wave 1 has been watched; the time to choose begins after that.
  VQTeamCtrl.rTeamWaveSeen(1);
  await until(() => VQTeamCtrl.data.selectStartTime > 0);
  const args: [number, string, string] = [2, "view-bamboo", "story-inn"];
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQTeamSelectLineView, { args });
  const fork = await opened(UINameConst.VQTeamSelectLineView);
  expect(fork.ui.m_time.text).toMatch(/^\d+s 后将会随机进入一个区域$/);
  expect(textsOnScreen(fork.ui)).toEqual(expect.arrayContaining(["多是百兽系", "多是神机系"]));
  tap(fork.ui.m_right);
  tap(fork.ui.m_btn_enter);
  await until(() => fork.destroyed);
  // Index 1 is wave 2. The right road is 1 in the view but 2 in the line.
  expect(VQTeamCtrl.data.fightLine[1][0]).toBe(2);
});
