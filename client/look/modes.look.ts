/*
 * Plays the special modes of the explore world and films their turning points. Scenes first wait
 * for a world at rest, then start a mode by a tap, a changed record or a direct call. Time is held
 * around the filmed part, and stopAfter closes most of the scripts. Modes with their own screen go
 * through inMode, which hides the main controls and waits for the change of worlds.
 */
import { tap } from "../../engine";
import { enterBoard } from "../../testing/playModes";
import { CurrencyGS2C } from "../message/game/CurrencyGS2C";
import { InventoryAddGS2C } from "../message/game/Inventory";
import { SharedUserData } from "../message/game/OtherDataGS2C";
import { toJson } from "../message/json";
import { DC } from "../src/manager/DataCenter";
import { E } from "../src/manager/E";
import { EventName } from "../src/manager/EventName";
import { FGUIManager, UINameConst } from "../src/manager/FGUI";
import { FakePlayImmortalModeMgr } from "../src/module/fakeWorld/mgr/tricks/FakePlayImmortalModeMgr";
import { FakePlayRichMgr } from "../src/module/fakeWorld/mgr/tricks/FakePlayRichMgr";
import { objects, tricks, world } from "../src/module/fakeWorld/scope";
import { film, holdTime, inGame, play, stopAfter, until } from "./scene";

const MIDDLE = { x: 90, y: 560, width: 900, height: 900 };

/**
 * Both are needed: a world can be loaded while the loading view still covers it.
 */
const isUncovered = () =>
  world().isWorldLoaded && !FGUIManager.ins.getPanel("VQExploreLoadingView");

/**
 * Waits for the main view, then for an uncovered world whose current step is finished, and returns
 * the middle buttons for the scene to tap.
 */
async function atRest() {
  const main = await until(() => FGUIManager.ins.getActivePanel(UINameConst.VQMainView.uiName));
  await until(() => isUncovered() && objects()._isStepFinish);
  return main.ui.m_midBtns;
}

/** Without the main screen's controls, as under the mode's own screen. */
async function inMode(enter: () => void): Promise<void> {
  await atRest();
  // Comes after atRest(), which needs the main view to be active.
  E.ins.event(EventName.HIDE_OR_SHOW_MAIN_VIEW, false);
  enter();
  // First the old world has to go, then the new one has to appear. Without this line the next wait
  // could pass at once on the world that is still there.
  await until(() => !isUncovered());
  await until(isUncovered);
  holdTime();
}

export const square = inGame(
  async () => {
    const { m_tanbao, m_view_squarePriv } = await atRest();
    holdTime();
    tap(m_tanbao);
    await film(12, 220, MIDDLE);
    // The first tap sets off a whole passage, so the second button is tapped only when the world
    // has come to rest again.
    await atRest();
    tap(m_view_squarePriv.m_privSingle.m_priv);
    await stopAfter(2500);
  },
  { chapter: 10, pointsCleared: 60 },
);

export const squareBoss = inGame(
  async () => {
    const { m_tanbao } = await atRest();
    holdTime();
    tap(m_tanbao);
    await film(12, 400, MIDDLE);
    // The dialog holds up what follows, so it is skipped as soon as it is active.
    await (
      await until(() => FGUIManager.ins.getActivePanel(UINameConst.VQDialogView.uiName))
    ).onClickSkip();
    const fight = { type: 1, title: "主线塔", subTitle: "第 12 层", progress: 0.6, state: 0 };
    E.ins.event(EventName.VQ_BG_FIGHT_BEGIN, fight);
    await stopAfter(2500);
  },
  { chapter: 8, pointsCleared: 60 },
);

const fortune = (fuyuanId: number) =>
  inGame(async () => {
    const { m_tanbao } = await atRest();
    // The id and count are written before the check below, which then finds the mode waiting as
    // the next command.
    Object.assign(DC.selfVo.vq_exploreChapterData, { fuyuanId, fuyuanCount: 8 });
    FakePlayImmortalModeMgr.ins.checkNextCMDEnterImmortalMode();
    await play(1200);
    // One shot shows the state before the tap; the film after it shows the change.
    await film(1, 100, MIDDLE);
    tap(m_tanbao);
    await film(7, 130, MIDDLE);
    await stopAfter(10);
  });

export const fortuneFox = fortune(1);
export const fortuneSnake = fortune(2);
export const fortuneWeasel = fortune(3);
export const fortunePig = fortune(4);

export const diceBoard = inGame(async () => {
  await inMode(() => enterBoard(1, 2));
  const coins = InventoryAddGS2C.with({
    currencyArr: [CurrencyGS2C.with({ key: "MONEY", val: 900 })],
  });
  // The step is set to 7 to match the cell in the change sent below, so the reward belongs to the
  // place where the player stands.
  DC.expeditionData.step = 7;
  FakePlayRichMgr.ins.serverDataChange([{ cell: 7, reward: toJson(coins) }]);
  await film(8, 200, MIDDLE);
  await stopAfter(100);
});

export const teamDungeon = inGame(async () => {
  // The two companions get sex 1 and 2, so both figures are seen.
  const companions = ["石敢", "柳青"].map((nickname, at) =>
    SharedUserData.with({ nickname, sex: at + 1 }),
  );
  await inMode(() => tricks().enterTeamByTeamInfos({ roomPool: [13801], soundId: 0 }, companions));
  await play(1500);
  // The end of the fight is announced by hand after a short stretch of play, and the film starts
  // right after it.
  E.ins.event(EventName.VQ_TEAM_FIGHT_END);
  await film(8, 250, MIDDLE);
  await stopAfter(10);
});
