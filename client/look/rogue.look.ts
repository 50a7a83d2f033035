/*
 * Walks into the labyrinth and shows its views in play. `openDoor` jumps to the entrance and
 * returns that view; `enter` builds on it, goes through the door and returns the battle view once
 * the loading cover is gone. Scenes then tap buttons on the returned view, raise events or change
 * the objects' state, and they share one set of player options.
 */
import { stage, tap, tapText } from "../../engine";
import { DC } from "../src/manager/DataCenter";
import { E } from "../src/manager/E";
import { EventName } from "../src/manager/EventName";
import { FGUIManager, UINameConst } from "../src/manager/FGUI";
import { FakeRogueObjStatMgr } from "../src/module/fakeWorld/mgr/FakeRogueObjStatMgr";
import { objects } from "../src/module/fakeWorld/scope";
import { JumpView } from "../src/module/jump/JumpView";
import { film, type GameOptions, holdTime, inGame, play, until } from "./scene";

const LABYRINTH = 1243;
const wanderer: GameOptions = { cLv: 12 };

const openDoor = async () => {
  JumpView.jump(LABYRINTH);
  const view = await until(() =>
    FGUIManager.ins.getActivePanel(UINameConst.VQRogueLabyrinthView.uiName),
  );
  await play(700);
  return view;
};

/** Through the door, until the floor is uncovered. */
const enter = async () => {
  await openDoor();
  tapText("推门进去");
  const view = await until(() =>
    FGUIManager.ins.getActivePanel(UINameConst.VQRogueBattleView.uiName),
  );
  // The battle view can be active while the loading view still covers it, so both waits are
  // needed.
  await until(() => !FGUIManager.ins.getPanel("VQExploreLoadingView"));
  await play(1500);
  return view;
};

export const VQRogueLabyrinthView = inGame(async () => {
  // Set before the door opens, so that the view finds the score and the claimed reward when it is
  // built.
  Object.assign(DC.selfVo.vq_rogueData, { score: 480, scoreRewards: [1] });
  await openDoor();
}, wanderer);

export const rogueShop = inGame(async () => {
  const { ui } = await openDoor();
  tap(ui.m_btn_shop);
  await until(() => FGUIManager.ins.getActivePanel(UINameConst.VQRedeemShopView.uiName));
  await play(900);
}, wanderer);

export const VQRogueBattleView = inGame(async () => {
  const view = await enter();
  const { x, y } = view.ui.m_joystick.localToGlobal(160, 160);
  // Pressed 70 to the right of and 50 above the joystick's point (160, 160), and released at the
  // same spot, so the hero keeps one direction while the six frames are taken.
  stage.input.press(x + 70, y - 50);
  await film(6, 300);
  stage.input.release(x + 70, y - 50);
  // The boss bar is shown and fed by hand with 610 and 1000, so the picture does not depend on
  // meeting a boss.
  view.setBossHpBarVis(true);
  view.dealBossHpBar(610, 1000);
  await play(200);
}, wanderer);

export const VQRogueBoonSelectView = inGame(async () => {
  await enter();
  E.ins.event(EventName.VQ_ROGUE_BOON_OFFERED, [[3, 16, 28], () => {}]);
  await until("要这个");
  await play(600);
}, wanderer);

export const VQRogueBoonListView = inGame(async () => {
  const { ui } = await enter();
  // Added before the list is opened, so that it has three entries to show.
  for (const boon of [1, 9, 16]) FakeRogueObjStatMgr.ins.addBoon(boon);
  tap(ui.m_btn_boon);
  await until("这一趟的祝福");
  await play(600);
}, wanderer);

/** A trap over its whole cycle: its ground warns while it bites. */
export const rogueTrap = inGame(async () => {
  await enter();
  // Repeats until an object with a trap id exists; an undefined result keeps the wait going.
  const trap = await until(() =>
    [...objects().worldObjects].find(({ data }) => data.rogueTrap?.cfgId),
  );
  // The hero is put beside the trap, not on it: a trap at (400, 600) puts him at (550, 690). Time
  // is held only after this has played out.
  objects()
    .getFirstHeroObj()
    ?.setPos(trap.x + 150, trap.y + 90);
  await play(300);
  holdTime();
  await film(9, 1100, { x: 240, y: 660, width: 600, height: 600 });
}, wanderer);
