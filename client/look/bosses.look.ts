import { tap } from "../../engine";
import type { UI_Ladder } from "../res/ui/VQLevelLayerView";
import { E } from "../src/manager/E";
import { EventName } from "../src/manager/EventName";
import { FGUIManager, type FUIBase, type UIInfo, UINameConst } from "../src/manager/FGUI";
import { VQSquareDataMgr } from "../src/module/fakeWorld/mgr/VQSquareDataMgr";
import { objects, world } from "../src/module/fakeWorld/scope";
import { VQLevelLayerCtr } from "../src/module/VQLadder/VQLevelLayerCtr";
import { lastShown } from "../src/module/VQOldBook/lastShown";
import { VqExplorTriggeredBossTbl } from "../src/tbl";
import { film, holdTime, inGame, play, stopAfter, until, viewScene } from "./scene";

const TOP = { x: 140, y: 200, width: 800, height: 800 };

const shown = <V extends FUIBase>({ uiName }: UIInfo<V>) =>
  until(() => FGUIManager.ins.getActivePanel(uiName));

async function atRest() {
  const main = await shown(UINameConst.VQMainView);
  await until(() => world().isWorldLoaded && !FGUIManager.ins.getPanel("VQExploreLoadingView"));
  await until(() => objects()._isStepFinish);
  return main;
}

function climb(...layers: number[]): void {
  const towers = VQLevelLayerCtr.ins;
  layers.forEach((layer, at) => towers.upDataInfo(towers.creatInfo(layer, at + 1)));
}

export const VQLevelLayerView = inGame(async () => {
  climb(30, 12);
  E.ins.event(EventName.VQ_LEVEL_LAYER_VIEW);
  await shown(UINameConst.VQLevelLayerView);
  await play(800);
});

export const VQLevelNewView = inGame(async () => {
  climb(30, 8);
  VQLevelLayerCtr.ins.openLevel(2);
  await until("雾杉林塔");
});

export const mainLevels = inGame(async () => {
  E.ins.event(EventName.OPEN_OR_CLOSE_LEVEL_VIEW, [true, 1]);
  await until("开启自动挑战");
  await play(400);
  const { ui } = await shown(UINameConst.VQLevelMainView);
  tap((ui.m_loadPos.children[0] as UI_Ladder).m_list.cells[5].m_reward.m_btn_box);
});

export const LevelRewardPreview = viewScene("LevelRewardPreview", 45);
export const VQMainBossSelectView = viewScene("VQMainBossSelectView");
export const VQExploreBoss2View = viewScene("VQExploreBoss2View", 3);
export const VQExploreTriggeredBossLeaderView = viewScene("VQExploreTriggeredBossLeaderView", [5]);

export const bossLands = inGame(async () => {
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQMainBossSelectView);
  const view = await shown(UINameConst.VQMainBossSelectView);
  await play(400);
  view.selectLand(4);
  tap(view.ui.m_switchBtn);
});

export const VQExploreTriggeredBossView = inGame(async () => {
  const args = { boss: VqExplorTriggeredBossTbl.rows[2], onFight: () => {} };
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQExploreTriggeredBossView, { args });
  const { ui } = await shown(UINameConst.VQExploreTriggeredBossView);
  await play(400);
  tap(ui.m_btn_autoStart);
  await stopAfter(1200);
});

export const progressOnLine = inGame(async () => void (await atRest()), {
  chapter: 6,
  pointsCleared: 20,
});
export const progressInSquare = inGame(async () => void (await atRest()), {
  chapter: 20,
  pointsCleared: 60,
});

export const progressFirstFind = inGame(
  async () => {
    const main = await atRest();
    holdTime();
    Object.assign(lastShown(), { itemId: 4011, x: 540, y: 900 });
    main.progressBar.onGetNewArtifactOrAntiqueRefreshView(4011);
    await film(8, 150, TOP);
    await stopAfter(100);
  },
  { chapter: 2 },
);

export const squareTinyMap = inGame(
  async () => {
    const main = await atRest();
    tap(main.ui.m_btn_squareMode);
    holdTime();
    await film(2, 150);
    tap(main.ui.m_midBtns.m_tanbao);
    await film(5, 400);
    await until(() => VQSquareDataMgr.ins.getCanFightBoss());
    await stopAfter(600);
  },
  { chapter: 8, pointsCleared: 60 },
);
