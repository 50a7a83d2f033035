/** The crystal mine and the mine carts. */
import { image, shape, tap, tapText, uiRoot } from "../../engine";
import {
  ActivityMineCarLayerData,
  ActivityMineCarRandomLayerGS2C,
} from "../message/game/ActivityMineCarMsg";
import { DiggingUserData } from "../message/game/DiggingMsg";
import { GSMIns } from "../src/manager/DataCenter";
import { FGUIManager, UINameConst } from "../src/manager/FGUI";
import { DiggingData } from "../src/module/digging/DiggingData";
import { KEG, LOOT, packCell } from "../src/module/digging/rules/cells";
import { VQActivityManager } from "../src/module/VQActivity/VQActivityManager";
import { film, inGame, onStage, play, settle, until } from "./scene";

/**
 * The order here is the order from left to right. At steps of 118 the ninth piece starts at 944
 * and ends at 1058.
 */
const PIECES = ["keg", "vein1", "vein2", "vein3", "vein4", "tub", "wheel", "lampOn", "lampOff"];
const STONES = ["block3", "tizi", "Effect_Boom2", "shard1", "shard2", "shard3"];

export const minePlaces = onStage(async () => {
  uiRoot.addChild(shape("#1B4055", { inset: 0 }).create());
  const show = (url: string, x: number, y: number, width: number, height: number) =>
    uiRoot.addChild(image(url, { x, y, width, height }).create());
  show("dynamic/activity/水晶矿/place.png", 0, 0, 530, 1060);
  show("dynamic/activity/奇迹矿车/place.png", 540, 0, 530, 1060);
  PIECES.forEach((name, i) => show(`dynamic/mine/${name}.png`, i * 118, 1070, 114, 114));
  STONES.forEach((name, i) => {
    // The same six names are shown from two packages, one row above the other, so that each pair
    // can be compared. The last column ends at 774, just before the finds at 800.
    show(`ui://DiggingRes/${name}`, i * 130, 1190, 124, 124);
    show(`ui://DiggingResYuanXiao/${name}`, i * 130, 1320, 124, 124);
  });
  show("dynamic/mine/find2.png", 800, 1190, 120, 120);
  show("dynamic/mine/find3.png", 800, 1320, 240, 120);
  show("dynamic/mine/find4.png", 930, 1190, 60, 120);
  show("dynamic/mine/find5.png", 0, 1460, 300, 300);
  show("dynamic/mine/find6.png", 310, 1460, 390, 260);
  show("dynamic/mine/find7.png", 710, 1460, 360, 360);
  show("dynamic/mine/face.png", 0, 1780, 300, 360);
  show("dynamic/mine/rail.png", 320, 1900, 700, 42);
  await settle();
});

/**
 * Builds a scene on one activity: it waits, opens, lets the view come to rest and then runs the
 * given step. The stock decides what the player can pay for, and serverDay is 1 unless a scene
 * needs a later day.
 */
const atMine = (
  pos: number,
  stock: Record<string, number>,
  then: () => unknown = () => {},
  serverDay = 1,
) =>
  inGame(
    async () => {
      // The activity's hall is not there at once, and opening is put off until it can be found.
      await until(() => VQActivityManager.ins.getHall(pos));
      VQActivityManager.ins.openActivity(pos);
      await settle();
      await play(900);
      await then();
    },
    { serverDay, stock },
  );

/**
 * Looked up again on each call, so it gives the panel that is open now. It throws if there is
 * none.
 */
const face = () => FGUIManager.ins.getActivePanel(UINameConst.DiggingView.uiName)!.ui;
/**
 * Taps the cells one after another with a pause between them. The order counts, as each stroke
 * meets the board left by the one before.
 */
const dig = async (...places: number[]) => {
  for (const at of places) {
    tap(face().m_box.cells[at]);
    await play(500);
  }
};

export const DiggingView = atMine(205, { 211: 40 }, () =>
  dig(0, 1, 6, 7, 8, 11, 12, 13, 17, 18, 22),
);
export const diggingFresh = atMine(205, { 211: 0 });
export const diggingStroke = atMine(205, { 211: 40 }, async () => {
  await dig(6, 7);
  // Gives the first two strokes time to play out, so that only the stroke on cell 12 is seen in
  // the film.
  await play(4000);
  tap(face().m_box.cells[12]);
  await film(12, 60);
});
/** A keg between two finds. */
export const diggingBlast = atMine(205, { 211: 40 }, async () => {
  // Sends the board as a message from the server would arrive, without a tap. The whole grid is
  // replaced each time.
  const tell = (grid_arr: number[]) =>
    GSMIns.event(DiggingUserData.KEY, [DiggingUserData.with({ level: 12, layer: 12, grid_arr })]);
  const open = (content: number, part = 0) => packCell({ statu: 1, content, part });
  const cells = Array<number>(30).fill(0);
  // A board of thirty zeros goes first. The second message then differs from it in nine cells, and
  // it is this change that is filmed.
  tell(cells);
  await play(900);
  // The eight neighbours of cell 12 on a board five cells wide: 12 - 6 = 6 is up and to the left,
  // 12 + 6 = 18 down and to the right.
  const around = [6, 7, 8, 11, 13, 16, 17, 18];
  const things = [
    ...[LOOT, LOOT + 1, open(105), LOOT + 4],
    ...[open(105, 3), open(104), LOOT + 3, LOOT + 2],
  ];
  // Values below 99 are bare contents and are packed here. Those from open() are packed already
  // and must be 99 or more to pass unchanged.
  for (const [i, at] of around.entries()) cells[at] = things[i] < 99 ? open(things[i]) : things[i];
  cells[12] = packCell({ statu: 2, content: KEG, part: 0 });
  tell(cells);
  await film(12, 70);
});
export const diggingAll = atMine(205, { 211: 40 }, async () => {
  await dig(6);
  tapText("全部敲开");
  await film(12, 160);
});
export const DiggingBoxView = atMine(205, { 211: 40 }, async () => {
  tapText("全部敲开");
  await play(2200);
  // The reward panel opened by the strokes would cover the board, so it is closed before a cell is
  // tapped.
  FGUIManager.ins.closePanel(UINameConst.VQGetRewardView.uiName);
  await play(500);
  // Takes the first waiting find that covers more than one cell. One has to exist, since the next
  // line reads its first place.
  const find = DiggingData.ins.itemArr.find((slate) => slate.isWaiting && slate.places.length > 1)!;
  tap(face().m_box.cells[find.places[0]]);
  await until(() => FGUIManager.ins.getActivePanel(UINameConst.DiggingBoxView.uiName));
  await play(1600);
});
export const VQActivityScoreView = atMine(205, { DRAGON: 30 }, async () => {
  tap(face().m_btn_gift2);
  await play(900);
});

const CARTS_DAY = 57;
export const VQMiracleMineView = atMine(
  206,
  { 2710: 40 },
  async () => {
    // Each round waits for its carts to come to rest and closes the reward, because the next tap
    // needs a free button. Three rounds leave the layer partly filled.
    for (let row = 0; row < 3; row++) {
      tapText("放车");
      await play(4000);
      FGUIManager.ins.closePanel(UINameConst.VQGetRewardView.uiName);
      await play(400);
    }
  },
  CARTS_DAY,
);
export const cartsRoll = atMine(
  206,
  { 2710: 40 },
  async () => {
    tapText("放车");
    await film(12, 220);
  },
  CARTS_DAY,
);
/** A full layer gives way to the next. */
export const cartsDeeper = atMine(
  206,
  { 2710: 40 },
  async () => {
    // Six rounds fill the layer, twice as many as in the view above. The button for the next layer
    // is tapped only after that.
    for (let row = 0; row < 6; row++) {
      tapText("放车");
      await play(4000);
      FGUIManager.ins.closePanel(UINameConst.VQGetRewardView.uiName);
      await play(400);
    }
    tapText("往深处开一层");
    await film(12, 100);
  },
  CARTS_DAY,
);
/** Four alike, of which one is doubled and one upgraded. */
export const cartsInARow = atMine(
  206,
  { 2710: 40 },
  async () => {
    // The lists are read side by side by index: x 0 has event 1, x 1 has event 2, and x 2 and 3
    // have none. The fifth spot differs from the four alike and is not in xArr.
    const layerData = ActivityMineCarLayerData.with({
      ...{ carId: 2, spotIdArr: [3, 3, 3, 3, 1] },
      ...{ xArr: [0, 1, 2, 3], eventIdArr: [1, 2, 0, 0] },
    });
    const row = ActivityMineCarRandomLayerGS2C.with({ carId: 2, layerData });
    // Sent over the bus in place of a real roll, so the row is the same each time.
    GSMIns.event(ActivityMineCarRandomLayerGS2C.KEY, [row]);
    await play(1400);
    await film(18, 120);
  },
  CARTS_DAY,
);
export const VQMiracleMineShopView = atMine(
  206,
  {},
  async () => {
    tapText("车夫的筐");
    await play(900);
  },
  CARTS_DAY,
);
