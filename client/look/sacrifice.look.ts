/*
 * Pictures the altar and what opens from it. Each scene goes through `atAltar`, which jumps there,
 * waits for the single-sacrifice button and settles before the scene's own step runs. Long draws
 * are filmed as strips, the others end in one picture.
 */
import { tapText } from "../../engine";
import { FGUIManager, UINameConst } from "../src/manager/FGUI";
import { JumpView } from "../src/module/jump/JumpView";
import { film, type GameOptions, inGame, play, settle, until } from "./scene";

const ALTAR = 1320;
const CANDLE = 204;
const rich = { stock: { GOLD: 50_000, [CANDLE]: 140, 620: 9 } };

/**
 * Both arguments have defaults: no further step, and a rich stock. Scenes about shortage pass
 * their own stock, such as 3 candles and no gold.
 */
const atAltar = (then = async () => {}, options: GameOptions = rich) =>
  inGame(async () => {
    JumpView.jump(ALTAR);
    await until("祭祀1次");
    await settle();
    await then();
  }, options);

export const VQSacrificeMainView = atAltar();
export const VQChaosSacrificeView = atAltar(async () => {}, { stock: { [CANDLE]: 3, GOLD: 0 } });
export const sacrificeMiracle = atAltar(async () => {
  tapText("奇迹祭祀");
  await play(900);
});
export const VQSacrificeLotteryView = atAltar(async () => {
  tapText("祭祀10次");
  await film(15, 200);
});
export const sacrificeHundred = atAltar(async () => {
  tapText("祭祀100次");
  await film(12, 1000);
});
export const sacrificeOne = atAltar(async () => {
  tapText("祭祀1次");
  await play(3500);
});
export const VQSacrificeInfoView = atAltar(async () => {
  tapText("等级与概率");
  await play(900);
});
export const VQSacrificeRewardView = atAltar(async () => {
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQSacrificeRewardView, { showAni: 1 });
  await play(900);
});
export const VQSacrificeExchangeView = atAltar(async () => {
  tapText("兑换");
  await play(900);
});
export const sacrificeGifts = atAltar(async () => {
  tapText("礼包");
  await play(900);
});
/**
 * Asking for ten with no candles but 5000 gold brings up the shortage instead of the draw.
 */
export const sacrificeCandles = atAltar(
  async () => {
    tapText("祭祀10次");
    await play(900);
  },
  { stock: { [CANDLE]: 0, GOLD: 5000 } },
);
