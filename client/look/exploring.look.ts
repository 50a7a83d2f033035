import { canTap, tap } from "../../engine";
import { FGUIManager, UINameConst } from "../src/manager/FGUI";
import { FakeTricksTypeEm } from "../src/module/fakeWorld/FakeWorldDefines";
import { objects, tricks, world } from "../src/module/fakeWorld/scope";
import { film, holdTime, inGame, play, stopAfter, until, viewScene } from "./scene";

const MIDDLE = { x: 140, y: 640, width: 800, height: 800 };

const mainView = () => until(() => FGUIManager.ins.getActivePanel(UINameConst.VQMainView.uiName));

async function takeStep(): Promise<void> {
  const main = await mainView();
  await until(() => !FGUIManager.ins.getPanel("VQExploreLoadingView") && objects()._isStepFinish);
  holdTime();
  tap(main.ui.m_midBtns.m_tanbao);
}

export const VQAutoExploreView = viewScene("VQAutoExploreView");

export const VQBossAppearView = viewScene("VQBossAppearView", {
  mainLevelId: 100031,
  onFight: () => {},
});

export const VQNewChapterView = inGame(async () => {
  await mainView();
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQNewChapterView);
  await stopAfter(1000);
});

export const pointFight = inGame(async () => {
  await takeStep();
  await play(200);
  await film(20, 170, MIDDLE);
});

/** The next point is a find. */
export const pointChest = inGame(
  async () => {
    await takeStep();
    await until(() => objects().tapInstead);
    await film(3, 250, MIDDLE);
    await stopAfter(100);
  },
  { chapter: 4, pointsCleared: 9 },
);

/** A beginner's first point, from its story to its loot. */
export const firstPoint = inGame(
  async () => {
    await takeStep();
    for (let picture = 0; picture < 12; picture++) {
      await film(1, 700);
      FGUIManager.ins.getActivePanel(UINameConst.VQDialogView.uiName)?.onClickSkip();
      await play(picture < 2 ? 200 : 700);
    }
  },
  { player: "created" },
);

export const bossRoom = inGame(
  async () => {
    await takeStep();
    const button = (await mainView()).ui.m_midBtns.m_tanbao;
    await until(() => {
      objects().tapInstead?.();
      FGUIManager.ins.getActivePanel(UINameConst.VQDialogView.uiName)?.onClickSkip();
      FGUIManager.ins.getActivePanel(UINameConst.VQGetNewArtifactView.uiName)?.closePanel();
      return (
        button.title === "挑战" && tricks().checkType(FakeTricksTypeEm.Square) && canTap(button)
      );
    });
    await film(1, 500);
    tap(button);
    await until(() => tricks().checkType(FakeTricksTypeEm.HangChook) && world().isWorldLoaded);
    await film(7, 450);
  },
  { chapter: 2, pointsCleared: 19 },
);

export const exploreButtonTired = inGame(
  async () => void tap((await mainView()).ui.m_midBtns.m_btn_auto),
  { stock: { POWER: 2 } },
);
