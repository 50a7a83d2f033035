import { stage, tapText, textsOnScreen } from "../../engine";
import { FGUIManager, UINameConst } from "../src/manager/FGUI";
import { film, inGame, play, settle, until } from "./scene";

/** The dog on his pad, on a screen of 1080 x 2160. */
const DOG = { x: 540, y: 1340 };

const inYard = (then = async () => {}) =>
  inGame(
    async () => {
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGachaView, { args: 0 });
      await until("抽10次");
      await settle();
      await then();
    },
    { stock: { GOLD: 50_000, 202: 40 } },
  );

export const VQFlipFootballView = inYard();
/** Drawn by hand, in flight, digging, and the light of what he has found. */
export const slingshotPulled = inYard(async () => {
  const { input } = stage;
  input.press(DOG.x, DOG.y);
  input.move(DOG.x + 30, DOG.y + 100);
  input.move(DOG.x + 60, DOG.y + 200);
  await play(300);
  await film(1, 0);
  input.release(DOG.x + 60, DOG.y + 200);
  await film(6, 120);
  await until(() => textsOnScreen().some((text) => /分$|他说是风/.test(text)));
  await film(5, 400);
});
export const VQFlipFootballRateView = inYard(async () => {
  tapText("概率");
  await play(900);
});
