/*
 * Shows the team fight and what follows it: the road, the cards and the boss's settlement. gather
 * makes a room and moves the clock until it is official. From there setOut lets the real fight
 * begin, while onTheWay writes the progress straight into VQTeamCtrl.data without fighting. The
 * scenes then open their panels over that state, and the card scene stores each turned card and
 * raises its event.
 */
import { tap } from "../../engine";
import { toJson } from "../message/commands";
import { eTeambattleType } from "../message/enums";
import { InventoryAddGS2C } from "../message/game/Inventory";
import { ItemGS2C } from "../message/game/ItemGS2C";
import { SharedUserData } from "../message/game/OtherDataGS2C";
import { moveServerClock } from "../src/debug/serverClock";
import { DC } from "../src/manager/DataCenter";
import { E } from "../src/manager/E";
import { EventName } from "../src/manager/EventName";
import { FGUIManager, UINameConst } from "../src/manager/FGUI";
import { tricks, worldMgr } from "../src/module/fakeWorld/scope";
import { VQTeamCtrl } from "../src/module/VQTeam/VQTeamCtrl";
import { film, inGame, play, settle, stopAfter, until, viewScene } from "./scene";

const views = UINameConst;
const PLAYER = { cLv: 12, shipGrade: 60 };
const { elementLord, lingjing } = eTeambattleType;

/** With two residents, in the hall. */
async function gather(kind: eTeambattleType): Promise<void> {
  VQTeamCtrl.rTeamCreate(kind, 1);
  await until(() => VQTeamCtrl.data.getRoom());
  VQTeamCtrl.rTeamMatchState(VQTeamCtrl.data.myRoomId!, true, 1);
  await settle();
  await moveServerClock(12);
  await moveServerClock(6);
  await until(() => VQTeamCtrl.data.getRoom()?.isOfficial);
}

async function setOut(kind: eTeambattleType): Promise<void> {
  await gather(kind);
  await moveServerClock(70);
  await until(() => VQTeamCtrl.data.fightComp);
}

/** As if so many waves were over, on the right road. */
async function onTheWay(waves: number): Promise<void> {
  await gather(lingjing);
  const { data } = VQTeamCtrl;
  // Each finished wave is stored as a pair with its line first: three waves give [[1, 1], [2, 1],
  // [0, 1]].
  data.run.fightLine = [1, 2, 0, 0].slice(0, waves).map((line) => [line, 1]);
  const left = [9000, 7000, 8200, 4000, 6400, 0, 9900, 5200, 3600];
  data.run.fightLineHps = [[left], [left, left, left, left]];
  // A plain object takes the place of the fight: its start does nothing, so calling it sets no
  // combat off. The current wave is one past those finished, so waves 1 means _currWave 2.
  data.fightComp = { _currWave: waves + 1, _currLine: 2, isWaveWon: true, start() {} };
}

export const VQTeamFightView = inGame(async () => {
  await onTheWay(1);
  FGUIManager.ins.closePanel(views.VQTeamHallView.uiName);
  E.ins.event(EventName.HIDE_OR_SHOW_MAIN_VIEW, false);
  // Not awaited yet: the condition depends on the entry two statements below, and awaiting it here
  // would hold that entry up for good.
  const isReady = until(() => tricks().isInTeam() && !worldMgr().isPaused);
  const mates = ["提灯的鹅", "拾星阿七"].map((nickname, at) =>
    SharedUserData.with({ nickname, username: nickname, sex: at + 1 }),
  );
  tricks().enterTeamByTeamInfos({ roomPool: [13801], soundId: 0 }, mates);
  await isReady;
  FGUIManager.ins.createOrOpenPanel2(views.VQTeamFightView);
  await until("第2波怪后可提升评级");
  await play(2500);
}, PLAYER);

export const VQTeamFightRewardView = inGame(async () => {
  await onTheWay(2);
  FGUIManager.ins.createOrOpenPanel2(views.VQTeamFightRewardView, { args: [2, () => {}] });
  await until("现在翻牌能得");
  await play(500);
}, PLAYER);

export const VQTeamEvtTriggerView = inGame(async () => {
  await onTheWay(3);
  const event = [2500, 4, "陶俑让出板凳，说排了三百年，不差这一会儿。"] as const;
  FGUIManager.ins.createOrOpenPanel2(views.VQTeamEvtTriggerView, {
    args: { wave: 3, event, onDone() {} },
  });
  const page = await until(() => FGUIManager.ins.getActivePanel(views.VQTeamEvtTriggerView.uiName));
  await play(900);
  // Called directly rather than by a tap, so the film catches what the choice sets off from its
  // start.
  page.onOkClick();
  await film(7, 260);
  await stopAfter(10);
}, PLAYER);

/** Three waves are over; the team stands at the second fork. */
export const VQTeamFightMapView = inGame(async () => {
  await onTheWay(3);
  FGUIManager.ins.createOrOpenPanel2(views.VQTeamFightMapView, { args: 1 });
  await until("过了3波，还有1波");
  await play(900);
}, PLAYER);

/** Two mates have turned theirs; then the player turns his. */
export const VQTeamSettlementCardView = inGame(async () => {
  await onTheWay(4);
  const items = [
    [241, 7],
    [641, 1],
    [643, 1],
  ].map(([id, num]) => ItemGS2C.with({ id, num }));
  const inv = toJson(InventoryAddGS2C.with({ itemArr: items }));
  // Stores the turned card first and raises the event after, so that listeners find the data in
  // place. Every turn hands over the same inv.
  const turn = (pos: number, username: string, nickname: string) => {
    VQTeamCtrl.ins.udpateFanpaiData(username, nickname, pos, inv);
    E.ins.event(EventName.VQ_TEAM_CARD_OPENED, pos);
  };
  FGUIManager.ins.createOrOpenPanel2(views.VQTeamSettlementCardView);
  await until("翻一张牌");
  await play(1200);
  // Cards count from 1, seats from 0. With the player in the first seat, his mates turn cards 2
  // and 3. Empty seats and the player's own are passed over.
  for (const [at, user] of VQTeamCtrl.data.getRoom()!.teamMembers.entries())
    if (user && user.username !== DC.selfVo.username) turn(at + 1, user.username, user.nickname);
  await film(1, 100);
  // His card is the first of the three still closed, 1 in that case. The exclamation mark relies
  // on no more than two cards having been turned before.
  const own = [1, 2, 3].find((pos) => !VQTeamCtrl.data.openedCard.has(pos))!;
  turn(own, DC.selfVo.username, DC.selfVo.nickname);
  await film(5, 120);
  await stopAfter(400);
}, PLAYER);

/** The boss has been fought: the sums, what each has done, and the cards. */
export const VQTeamMapBossSettlementView = inGame(async () => {
  await setOut(elementLord);
  const fight = await until(() => FGUIManager.ins.getActivePanel(views.VQCombat.uiName));
  await play(2500);
  // Skips the rest of the fight, after which the settlement opens by itself. sums is kept because
  // its button is needed again once the statistics are closed.
  fight._world.skip();
  const sums = await until(() =>
    FGUIManager.ins.getActivePanel(views.VQTeamMapBossSettlementView.uiName),
  );
  await play(900);
  await film(1, 100);
  FGUIManager.ins.createOrOpenPanel2(views.VQTeamFightStatView);
  const stat = await until(() => FGUIManager.ins.getActivePanel(views.VQTeamFightStatView.uiName));
  await play(600);
  tap(stat.ui.m_tree.cells[0]);
  await film(1, 300);
  stat.close();
  tap(sums.ui.m_btn_next);
  await until("翻一张牌");
  await play(900);
  await film(1, 100);
  await stopAfter(10);
}, PLAYER);

export const VQTeamTurntableView = viewScene("VQTeamTurntableView", [
  3,
  { itemArr: [{ id: 241, num: 24 }] },
]);
