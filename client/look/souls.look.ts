/*
 * Shows the soul lamps, plates, summons and shop, and the small views that belong to them. `among`
 * opens the main view on a page and plays a script there; `seeing` opens a single view by itself.
 * Two sets of options tell a player with a lamp from one without, and most scenes take the one
 * with a lamp.
 */
import { stage, tapText } from "../../engine";
import { DC } from "../src/manager/DataCenter";
import { E } from "../src/manager/E";
import { EventName } from "../src/manager/EventName";
import { FGUIManager, UINameConst } from "../src/manager/FGUI";
import { JumpView } from "../src/module/jump/JumpView";
import { HQPage } from "../src/module/VQHQ/VQHQCtrl";
import { film, type GameOptions, inGame, play, until, viewScene } from "./scene";

const EMPTY: GameOptions = {
  shipGrade: 60,
  cLv: 17,
  stock: {
    MONEY: 9_000_000,
    GOLD: 5000,
    641: 900,
    642: 30,
    203: 120,
    5701: 90,
    5705: 80,
    236: 300,
  },
};
/**
 * The same purse with lamp 5201 added. Views opened for 5201 therefore show a lamp the player has,
 * while 5203 stays unlit.
 */
const RICH: GameOptions = { ...EMPTY, soulLamps: [[5201, 8]] };

const among = (page: HQPage, script = async () => {}, options = RICH) =>
  inGame(async () => {
    // The main view is opened by an event that carries the page, not through `FGUIManager`.
    // Nothing comes back from it, so the scene waits until the panel is active.
    E.ins.event(EventName.VQ_HQ_MAIN_OPEN_CLOSE, [true, page]);
    await until(() => FGUIManager.ins.getActivePanel(UINameConst.VQHQMainView.uiName));
    await play(1200);
    await script();
    await play(600);
  }, options);

export const VQHQMainView = among(HQPage.Lamp);
export const VQHQHunLingView = among(HQPage.Lamp, async () => {
  // Each tap gets its own `play`, so the ten are lit one after the other and not in one burst.
  for (let lit = 0; lit < 10; lit++) {
    tapText("点一盏");
    await play(400);
  }
});
export const VQHQHunHuanView = among(HQPage.Plates, async () => {});
/** With the bubbles that ten summons have left. */
export const VQHQZhaoHunView = among(HQPage.Summon, async () => {
  // The summons are real ones from the player's stock. Their result view is waited for and then
  // closed, because it would hide the page that is to be shown.
  tapText("招十位");
  await until(() => FGUIManager.ins.getActivePanel(UINameConst.VQHQLotteryView.uiName));
  FGUIManager.ins.closePanel(UINameConst.VQHQLotteryView.uiName);
});
export const soulShop = among(HQPage.Shop);
export const soulGifts = among(HQPage.Gifts);
export const VQHQHLSelectView = viewScene("VQHQHLSelectView", undefined, EMPTY);

/**
 * `open` is a function so that it runs after login: `DC.selfVo`, for one, is read when the view is
 * opened and not when the module loads. Its result is not awaited; the `play` after it covers the
 * opening.
 */
const seeing = (open: () => unknown, options = RICH) =>
  inGame(async () => {
    open();
    await play(1200);
  }, options);

export const VQHQHLFormView = seeing(() =>
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQHQHLFormView, { args: 5201 }),
);
export const soulLampUnlit = seeing(() =>
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQHQHLFormView, { args: 5203 }),
);
export const VQHQAllSvrRewardView = seeing(() =>
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQHQAllSvrRewardView, { args: [5201, 1] }),
);
export const VQHQHunZhuView = seeing(() =>
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQHQHunZhuView, { args: 5201 }),
);
export const VQHQPropDetailView = seeing(() =>
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQHQPropDetailView, { args: DC.selfVo }),
);
export const VQHQPanFormView = seeing(() =>
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQHQPanFormView, { args: [1, false] }),
);
export const VQHQStoneTip = seeing(() =>
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQHQStoneTip, { args: 104 }),
);
export const VQHQSkillTip = seeing(() =>
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQHQSkillTip, {
    args: [62310, 2, "灯到9级，这门本事升到3级"],
  }),
);
export const VQHQHLGetView = seeing(() =>
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQHQHLGetView, { args: [5203, false] }),
);
export const VQHQZhaoHunTip = seeing(() =>
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQHQZhaoHunTip),
);
/** Three stones on their way to the plate: one lies, one is carried, its shade waits. */
export const soulDrag = among(HQPage.Plates, async () => {
  // The finger stays down from `press` to `release`, and the strips are taken in between, so they
  // show the stone being carried. The moves go in steps, as a real drag does; the last one ends at
  // the point of release.
  const { input } = stage;
  input.press(772, 1600);
  for (const y of [1500, 1200, 1000]) input.move(700, y);
  await film(4, 100);
  input.move(540, 620);
  await film(4, 60);
  input.release(540, 620);
  await film(6, 60);
});
/** From the jump table, without a lamp. */
export const soulFirst = inGame(async () => {
  JumpView.jump(1222);
  await until("跳过");
}, EMPTY);
/**
 * The same ten summons as in `VQHQZhaoHunView`, but the result view stays open and plays on.
 */
export const VQHQLotteryView = among(HQPage.Summon, async () => {
  tapText("招十位");
  await play(3500);
});
