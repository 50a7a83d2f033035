/*
 * Goes by way of the map and its 去处 menu to the guild's box and cave. atPlaces gets as far as the
 * menu, inCave adds the step into the cave, and each look supplies only what comes after. Digging
 * goes straight through VQGuildCaveMgr and not by taps on the cells.
 */
import { tap, tapText } from "../../engine";
import { FGUIManager, type UIInfo, UINameConst } from "../src/manager/FGUI";
import { FakePlaySLGMgr } from "../src/module/fakeWorld/mgr/tricks/FakePlaySLGMgr";
import type { UI_VQGuildWorldCaveView } from "../res/ui/VQGuildWorldCave";
import { gemsOf, mapOfLevel } from "../src/module/VQGuildWorldCave/rules";
import { VQGuildCaveMgr } from "../src/module/VQGuildWorldCave/VQGuildCaveMgr";
import { film, inGame, play, until } from "./scene";

const MEMBER = { cLv: 14, shipGrade: 40, guildLevel: 5, stock: { 216: 12, CAVEGOLD: 300 } };

/** The page's button, once nothing lies over it. */
const toMap = async () => {
  await until(() => !FGUIManager.ins.getPanel(UINameConst.VQExploreLoadingView.uiName));
  tapText("探宝团");
};
const views = UINameConst;

const panel = <V extends UIInfo>(view: V) =>
  until(() => FGUIManager.ins.getActivePanel(view.uiName));

const atPlaces = (then: () => Promise<unknown>) =>
  inGame(async () => {
    await toMap();
    // The order of these two waits matters: before the world runs, the loading view may not have
    // appeared yet, and a check for its absence would pass too early.
    await until(() => FakePlaySLGMgr.ins.running);
    await until(() => !FGUIManager.ins.getPanel(views.VQExploreLoadingView.uiName));
    await play(300);
    tapText("去处");
    await play(900);
    await then();
  }, MEMBER);

export const VQGuildLiuHeView = atPlaces(async () => {
  tapText("六合匣");
  await panel(views.VQGuildLiuHeView);
  await play(1500);
});

/** The third keyhole; then the others, and the box bursts. */
export const VQGuildLiuHeOpenView = atPlaces(async () => {
  tapText("六合匣");
  await panel(views.VQGuildLiuHeView);
  await play(900);
  tapText("请一只出来");
  await play(1200);
  const { ui } = await until(() =>
    FGUIManager.ins.getActivePanel(views.VQGuildLiuHeOpenView.uiName),
  );
  // Three taps stop the box halfway; liuHeBurst makes six.
  for (let i = 0; i < 3; i++) {
    tap(ui.m_mask);
    await play(500);
  }
});
export const liuHeBurst = atPlaces(async () => {
  tapText("六合匣");
  await panel(views.VQGuildLiuHeView);
  await play(900);
  tapText("请一只出来");
  await play(1200);
  const { ui } = await until(() =>
    FGUIManager.ins.getActivePanel(views.VQGuildLiuHeOpenView.uiName),
  );
  for (let i = 0; i < 6; i++) {
    tap(ui.m_mask);
    await play(500);
  }
  // Follows the last tap's pause at once, so as not to miss the burst.
  await film(8, 260);
});

const inCave = (then: (ui: UI_VQGuildWorldCaveView) => Promise<unknown>) =>
  atPlaces(async () => {
    tapText("进洞");
    const { ui } = await until(() =>
      FGUIManager.ins.getActivePanel(views.VQGuildWorldCaveView.uiName),
    );
    await play(900);
    await then(ui);
  });
/** Digs out so many cells, the gems first. */
const digOut = async (cells: number) => {
  // The level is read once, so each stroke names the layer on which the digging began. The cells
  // come from the map of level 1, so this suits the first layer only.
  const [level, gems] = [VQGuildCaveMgr.ins.caveData!.level, gemsOf(mapOfLevel(1)!)];
  // The gems' cells are strung together and cut to the number asked for: with gems of 3 and 4
  // cells, 4 clears the first and opens one cell of the second. A number beyond the total digs all
  // of them.
  for (const [x, y] of gems.flatMap((gem) => gem.cells).slice(0, cells)) {
    VQGuildCaveMgr.ins.dig(level, x, y);
    await play(200);
  }
};

export const VQGuildWorldCaveView = inCave(async () => {
  await play(600);
});
/** A gem lies open, and the next strokes fall. */
export const caveDigging = inCave(async () => {
  await digOut(4);
  await play(900);
  await film(8, 180);
});
/** Down to the next layer. */
export const caveDescent = inCave(async () => {
  await digOut(7);
  await play(1100);
  await film(8, 220);
});
export const caveRewards = inCave(async () => {
  tapText("层奖");
  await play(900);
});
export const caveShop = inCave(async () => {
  // Drawn through the manager before the stall is opened, so that the discount is there when it
  // shows.
  VQGuildCaveMgr.ins.drawDiscount();
  await play(300);
  tapText("摊子");
  await play(900);
});
export const VQGuildWorldCaveSaleView = inCave(async () => {
  // isCloseOther is false so that the cave stays open beneath the sale.
  FGUIManager.ins.createOrOpenPanel2(views.VQGuildWorldCaveSaleView, { isCloseOther: false });
  const { ui } = await until(() =>
    FGUIManager.ins.getActivePanel(views.VQGuildWorldCaveSaleView.uiName),
  );
  await play(600);
  tap(ui.m_card1);
  await play(1500);
});
