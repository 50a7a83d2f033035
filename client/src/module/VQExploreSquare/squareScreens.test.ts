/*
 * Plays the boss window and the tiny map of the square through the real main screen. Each test
 * sets out from inSquare, acts by taps, lets time pass with play or until, and then reads the
 * managers' state. The first two cover auto fight, the third the life of the map from its loading
 * to its destruction.
 */
import { expect, test } from "vitest";
import { stage, tap } from "../../../../engine";
import { play, until } from "../../../../testing/bench";
import { dismissPopups, untilRest } from "../../../../testing/exploring";
import { openBattleScreen } from "../../../../testing/fights";
import { heard } from "../../../../testing/heard";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import { opened } from "../../../../testing/walking";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { WorldObjectDirEm } from "../fakeWorld/FakeWorldDefines";
import { FakePlaySquareMgr } from "../fakeWorld/mgr/tricks/FakePlaySquareMgr";
import { VQSquareDataMgr } from "../fakeWorld/mgr/VQSquareDataMgr";
import { objects, tricks, world } from "../fakeWorld/scope";
import { isAutoFightOn, setAutoFight } from "./autoFight";

const POPUP = UINameConst.VQExploreTriggeredBossView;

/** Its first boss comes out at the first step. */
async function inSquare() {
  const { main } = await startOnMainScreen({ chapter: 6, pointsCleared: 40 });
  await untilRest();
  return { ui: main.ui, button: main.ui.m_midBtns.m_tanbao };
}

test("auto fight starts once after five seconds in sight, and not when it is switched off before", async () => {
  const { button } = await inSquare();
  const fights = heard(EventName.VQ_FG_FIGHT_BEGIN);
  tap(button);
  await untilRest();
  tap(button);
  const { ui } = await opened(POPUP);
  tap(ui.m_btn_autoStart);
  // One second short of the countdown. The six seconds after switching off would be enough for a
  // timer that had not been stopped.
  await play(4000);
  tap(ui.m_btn_autoStart);
  await play(6000);
  expect([isAutoFightOn(), ui.m_lab_count.visible, fights.length]).toEqual([false, false, 0]);
  tap(ui.m_btn_autoStart);
  // With 100 ms still to go, no fight has begun. Had the single second left before been carried
  // over, it would have begun by now.
  await play(4900);
  expect([isAutoFightOn(), fights.length]).toEqual([true, 0]);
  // Opens another window over the boss. Ten seconds there are far more than the 100 ms left, so
  // they show that the countdown stands still while covered.
  tap(ui.m_list_reward.cells[0]);
  await play(10_000);
  expect(FGUIManager.ins.topPageName).not.toBe(POPUP.uiName);
  expect(fights.length).toBe(0);
  FGUIManager.ins.closePanel(FGUIManager.ins.topPageName);
  await until(openBattleScreen);
  // The fight has begun just once, and the window has closed itself.
  expect([fights.length, FGUIManager.ins.getPanel(POPUP.uiName)]).toEqual([1, undefined]);
});

test("with auto fight on, a boss who comes out is fought without a tap", async () => {
  const { button } = await inSquare();
  setAutoFight(true);
  tap(button);
  // The popups are dismissed at every look, since one of them could keep the boss window from
  // becoming active.
  await until(() => (dismissPopups(), FGUIManager.ins.getActivePanel(POPUP.uiName)));
  await until(openBattleScreen);
});

test("the tiny map takes the scene's place, follows hero and events through a step, and gives the scene back", async () => {
  const { ui, button } = await inSquare();
  // Whoever turns away before the map has come keeps the scene.
  tap(ui.m_btn_squareMode);
  tap(ui.m_btn_squareMode);
  // Waits for the module itself, so that the check below does not pass merely because the map is
  // still loading.
  await import("./VQExploreSquareTinyMap");
  await play();
  expect([world().root.visible, FakePlaySquareMgr.ins._tinyMap]).toEqual([true, undefined]);
  tap(ui.m_btn_squareMode);
  const map = await until(() => FakePlaySquareMgr.ins._tinyMap);
  const { guid } = VQSquareDataMgr.ins.getBossEvt()!;
  await play(100);
  // All six events have icons, but only the boss who is not yet found shakes.
  expect([world().root.visible, map._objMap.size, map._shakeObjGuid]).toEqual([false, 6, [guid]]);
  expect(map._objMap.get(guid)?.rotation).not.toBe(0);

  tap(button);
  await untilRest();
  const { x, y } = map._heroImg.localToGlobal();
  expect([Math.round(x), Math.round(y)]).toEqual([stage.width / 2, stage.height / 2]);
  // The same guid has stopped shaking and has an effect, which showEvent gives only to an
  // activated boss.
  expect([map._heroPos.x, map._shakeObjGuid, map._evtEffs.has(guid)]).toEqual([
    objects().heroPos.x,
    [],
    true,
  ]);

  const { LeftUp, LeftDown, RightDown } = WorldObjectDirEm;
  // Two left directions in a row have to give -1 twice; an image flipped at every call would give
  // 1 the second time.
  const mirrors = [LeftUp, LeftDown, RightDown].map((dir) => {
    objects().getFirstHeroObj()?.setDir(dir);
    map.onDirChange();
    return map._heroImg.scaleX;
  });
  expect(mirrors).toEqual([-1, -1, 1]);

  const late = map.createOneEffect(guid, 0, 0, 100, 100, "VQEffectExploreFwds", "Effect");
  // The event goes right after the effect was asked for, so the late image has to be disposed and
  // not shown.
  map.removeOneObj({ guid });
  await play();
  expect(late.isDisposed).toBe(true);

  tricks().enterNormal();
  await untilRest();
  expect(map.container.destroyed).toBe(true);
  // After the square has been left, the button no longer hides the scene.
  tap(ui.m_btn_squareMode);
  expect(world().root.visible).toBe(true);
});
