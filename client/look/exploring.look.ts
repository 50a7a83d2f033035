import { canTap, tap } from "../../engine";
import { FGUIManager, UINameConst } from "../src/manager/FGUI";
import { FakeTricksTypeEm } from "../src/module/fakeWorld/FakeWorldDefines";
import { objects, tricks, world } from "../src/module/fakeWorld/scope";
import { FakeWorldObjectInitDataMgr } from "../src/module/fakeWorld/mgr/FakeWorldObjectInitDataMgr";
import { VQExploreRoomTbl } from "../src/tbl";
import { runSteps } from "../src/module/fakeWorld/script/runSteps";
import { film, holdTime, inGame, play, stopAfter, until, viewScene } from "./scene";

const MIDDLE = { x: 140, y: 640, width: 800, height: 800 };

const mainView = () => until(() => FGUIManager.ins.getActivePanel(UINameConst.VQMainView.uiName));

async function takeStep(): Promise<void> {
  const main = await mainView();
  await until(() => !FGUIManager.ins.getPanel("VQExploreLoadingView") && objects()._isStepFinish);
  await until(() => {
    FGUIManager.ins.closePanel(UINameConst.VQGetRewardView.uiName);
    return canTap(main.ui.m_midBtns.m_tanbao);
  });
  holdTime();
  tap(main.ui.m_midBtns.m_tanbao);
}

/** What a find or a talk may lay over the way. */
function putAway(): void {
  const { ins } = FGUIManager;
  for (const view of ["VQGetRewardView", "VQCollectionGetNewView"] as const)
    ins.closePanel(UINameConst[view].uiName);
  ins.getActivePanel(UINameConst.VQDialogView.uiName)?.onClickSkip();
  ins.getActivePanel(UINameConst.VQGetNewArtifactView.uiName)?.closePanel();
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
      putAway();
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

/** A point's whole way, after so many points of a chapter: it begins with the first tap. */
const wayOf = (chapter: number, pointsCleared: number, pictures: number, gapMs: number) =>
  inGame(
    async () => {
      await takeStep();
      await film(pictures, gapMs, MIDDLE);
    },
    { chapter, pointsCleared },
  );

/** Over a broken causeway by claw, and over a narrow gap in a leap. */
export const wayByClaw = wayOf(2, 7, 20, 120);
export const wayByLeap = wayOf(4, 12, 20, 220);

/** Whoever waits there is taken by surprise. */
export const clawRaid = wayOf(4, 6, 16, 160);

/** Taps on, and puts away what comes up, until something is so. */
async function exploreUntil(isSo: () => unknown): Promise<void> {
  const button = (await mainView()).ui.m_midBtns.m_tanbao;
  await until(() => {
    if (isSo()) return true;
    putAway();
    if (objects().tapInstead) objects().tapInstead?.();
    else if (canTap(button) && objects()._isStepFinish) tap(button);
    return false;
  });
}

/** Beyond the hidden door: the lanterns show the chest, and small ones open along with it. */
export const treasureRoom = inGame(
  async () => {
    const isThere = () =>
      world().vqMapMgr.placedRooms.some(({ roomId }) => roomId === 220) && world().isWorldLoaded;
    await exploreUntil(isThere);
    await until(() => {
      FGUIManager.ins.closePanel(UINameConst.VQOpenTheDoorView.uiName);
      return objects().tapInstead;
    });
    holdTime();
    await film(3, 250, MIDDLE);
    objects().tapInstead?.();
    await film(13, 200, MIDDLE);
  },
  { chapter: 4, pointsCleared: 19 },
);

/** A strong monster bears its title, and so does the square's boss. */
export const eliteTitle = wayOf(4, 29, 6, 250);
export const squareBossTitle = inGame(
  async () => {
    const button = (await mainView()).ui.m_midBtns.m_tanbao;
    await exploreUntil(() => button.title === "首领" && objects()._isStepFinish);
    await play(500);
  },
  { chapter: 6, pointsCleared: 40 },
);

/** Behind a land's last boss: what plays once he is beaten. */
export const lampBurns = inGame(async () => {
  const room = VQExploreRoomTbl.getCfg(340);
  await until(() => world().isWorldLoaded);
  if (!room) return;
  tricks().trickType = FakeTricksTypeEm.None;
  world().clearAllRooms();
  await world().vqMapMgr.loadAllMapResource([room.roomId], world().lightSprite);
  FakeWorldObjectInitDataMgr.addOneRoomInitData(0, room, 0);
  world().addOneRoom(room.roomId);
  world().createBg(room.roomId);
  const { x, y } = objects().getHeroInitPos();
  await world().addSelfHeroAndDogPlayer(x, y, []);
  world().setWorldLoaded();
  await play(1000);
  holdTime();
  const own = [...objects().worldObjects].filter(
    ({ data }) => data.flashScreenCmd ?? data.mainViewHideCmd ?? data.apertureControlCmd,
  );
  void own.reduce((before, one) => before.then(() => runSteps(one)), Promise.resolve());
  await film(9, 330);
});

/** A lantern dozes by the way, and wakes when somebody comes past. */
export const waysideWatcher = wayOf(4, 15, 6, 220);

/** In the tea room the hero's shadow is bought: it rises, and walks over. */
export const shadowSold = inGame(
  async () => {
    await takeStep();
    for (let picture = 0; picture < 14; picture++) {
      await film(1, 350, MIDDLE);
      FGUIManager.ins.getActivePanel(UINameConst.VQDialogView.uiName)?.onClickSkip();
      await play(350);
    }
  },
  { chapter: 6, pointsCleared: 32 },
);

/** The last find of a chapter: the world stands still for it. */
export const keepsake = inGame(
  async () => {
    await exploreUntil(() => FGUIManager.ins.getActivePanel(UINameConst.VQGetNewFuncView.uiName));
    await film(3, 300);
  },
  { chapter: 8, pointsCleared: 59 },
);
