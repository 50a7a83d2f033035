/** The draws of the activities: their places, and each page on a day on which it runs. */
import { findNodes, image, shape, tap, tapText, uiRoot } from "../../engine";
import { FGUIManager, UINameConst } from "../src/manager/FGUI";
import { VQActivityManager } from "../src/module/VQActivity/VQActivityManager";
import { film, inGame, onStage, play, settle, until } from "./scene";

/**
 * File names under `dynamic/activityDraw`; their order is their place in the grid below.
 */
const FURNITURE = [
  "board",
  "track",
  "disc",
  "tower",
  "floor2",
  "road",
  "relics",
  "cardClosed",
  "cardOpen",
];
/**
 * Folder names under `dynamic/activity`, so they must match the art letter for letter.
 */
const PLACES = ["欢乐时刻", "许愿转盘", "奇迹塔", "地窖宝箱", "遗迹夺宝", "雾里看戏"];

export const drawPlaces = onStage(async () => {
  uiRoot.addChild(shape("#1B4055", { inset: 0 }).create());
  // Three to a row: index 4 stands at x 360, y 724. The second row ends at 724 + 720 = 1444, just
  // above the furniture, which begins at 1460.
  PLACES.forEach((name, i) =>
    uiRoot.addChild(
      image(`dynamic/activity/${name}/place.png`, {
        x: (i % 3) * 360,
        y: Math.floor(i / 3) * 724,
        width: 356,
        height: 720,
      }).create(),
    ),
  );
  // Five to a row: index 7 stands at x 432, y 1760.
  FURNITURE.forEach((name, i) =>
    uiRoot.addChild(
      image(`dynamic/activityDraw/${name}.png`, {
        x: (i % 5) * 216,
        y: 1460 + Math.floor(i / 5) * 300,
        width: 212,
        height: 280,
      }).create(),
    ),
  );
  await settle();
});

/** On the first day of an activity, with its page open. */
const atDraw = (
  pos: number,
  serverDay: number,
  stock: Record<string, number>,
  then: () => unknown = () => {},
  index = 0,
) =>
  inGame(
    async () => {
      // The page can be opened only once the hall of its position is there.
      await until(() => VQActivityManager.ins.getHall(pos));
      VQActivityManager.ins.openActivity(pos, undefined, null, null, index);
      await settle();
      await play(900);
      // `then` may return a promise or nothing; `await` takes both, and a scene without a script
      // ends here.
      await then();
    },
    { serverDay, stock },
  );

export const VQActivityHuanLeShiKeView = atDraw(110, 22, { 131: 30 });
export const VQActivityZhuanPanView = atDraw(113, 22, { 130: 12 });
export const VQActivityLotteryPage = atDraw(114, 29, { 2625: 12 });
export const VQActivityBaoXiangView = atDraw(115, 29, { 215: 12 });
export const VQActivityBaoZangView = atDraw(116, 36, {});
export const VQYiJiDuoBaoView = atDraw(117, 36, { 2626: 40 });

/**
 * Looks the node up at the moment of the call, so it belongs inside a scene's script, after
 * `atDraw` has found the hall. It takes the first node of the position.
 */
const nodeAt = (pos: number) => VQActivityManager.ins.getNodeArrByPos(pos)[0];
export const VQActivityHuanLeShiKe2View = atDraw(142, 71, { 131: 2 });
export const VQActivityHuanLeShiKe2TipsView = atDraw(142, 71, {}, async () => {
  // The button is found by its name, and the first match is tapped.
  tap(findNodes(({ name }) => name === "btn_info")[0]);
  await play(900);
});
/** After a draw that skips its movement. */
export const VQActivityDrawLogView = atDraw(114, 29, { 2625: 12 }, async () => {
  // Has to come before the draw, which would otherwise play its movement.
  tapText("跳过动画");
  tapText("摇十声");
  const reward = UINameConst.VQGetRewardView.uiName;
  // The prize panel opens after the draw. It is awaited and closed, so that the log is then opened
  // from the page itself.
  await until(() => FGUIManager.ins.getActivePanel(reward));
  FGUIManager.ins.closePanel(reward);
  await play(900);
  tapText("记录");
  await play(900);
});
export const VQActivityBaoZangSelectView = atDraw(116, 36, {}, async () => {
  tapText("+");
  await play(900);
});
/**
 * The same position as the other relic scenes, but on day 38 instead of 36.
 */
export const VQYiJiRankView = atDraw(117, 38, {}, async () => {
  tapText("拓印榜");
  await play(1200);
});
export const VQYiJiDuoBaoEnterView = atDraw(117, 36, {}, async () => {
  // Opened directly and not by a tap, so the arguments are given here: the node, and a callback
  // that does nothing.
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQYiJiDuoBaoEnterView, {
    args: [nodeAt(117), () => {}],
  });
  await play(900);
});

/** What moves: each draw from the tap to its prize. */
export const drawBoard = atDraw(110, 22, { 131: 30 }, async () => {
  // Filming follows the tap with no `play` between them, so that the movement is caught from its
  // start. The scenes below do the same.
  tapText("翻一张");
  await film(8, 160);
});
export const drawWheel = atDraw(113, 22, { 130: 12 }, async () => {
  tapText("转一次");
  await film(12, 380);
});
export const drawTower = atDraw(114, 29, { 2625: 12 }, async () => {
  tapText("摇一声");
  await film(12, 420);
});
export const drawChests = atDraw(115, 29, { 215: 12 }, async () => {
  tapText("抽奖4次");
  await film(10, 260);
});
export const drawRelics = atDraw(117, 36, { 2626: 40 }, async () => {
  tapText("拓一张");
  await film(10, 360);
});
