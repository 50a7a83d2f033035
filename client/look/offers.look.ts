/** The pages of activities that sell, each on a day on which its activity runs. */
import { tapText } from "../../engine";
import { VQActivityManager } from "../src/module/VQActivity/VQActivityManager";
import { inGame, play, settle, until } from "./scene";

/**
 * Starts a game on `serverDay`, opens the activity at `pos` on the page `index` and lets it come
 * to rest before `then` goes on from there.
 */
const atOffer = (
  pos: number,
  serverDay = 1,
  { index = 0, stock = {} as Record<string, number>, then = async () => {} } = {},
) =>
  inGame(
    async () => {
      // The hall is waited for because it need not be there when the script begins.
      await until(() => VQActivityManager.ins.getHall(pos));
      VQActivityManager.ins.openActivity(pos, undefined, null, null, index);
      await settle();
      await play(900);
      await then();
    },
    { serverDay, stock },
  );

export const VQXinFuTeHuiView = atOffer(104);
export const VQXinFuTeHui2View = atOffer(157, 85);
export const VQXinFuTeHui3View = atOffer(109);
export const VQActivityDuiHuanView = atOffer(105, 1, { stock: { 902: 9, 906: 5, 908: 2 } });
/** Asks how many, where one costs three things. */
export const exchangeSeveral = atOffer(105, 1, {
  stock: { 902: 90, 906: 850, 908: 32 },
  then: async () => {
    tapText("兑换");
    await play(900);
  },
});
export const VQActivityDuiHuan2View = atOffer(119, 43, { stock: { 901: 20 } });
export const VQActivityDailyOptimizationView2 = atOffer(101);
export const VQRareTreasureLevelView = atOffer(112, 15, { stock: { 907: 3 } });
export const VQActivityMiBaoView = atOffer(111, 15);
export const VQActivityMiBaoBuyView = atOffer(111, 15, {
  then: async () => {
    tapText("30元");
    await play(900);
  },
});
export const VQActivityHuanLeTeHuiView = atOffer(110, 8);
/**
 * Position 101 again: index 1 asks for another page than `VQActivityDailyOptimizationView2`, which
 * stays at 0. The next line does the same with position 110.
 */
export const VQActivityDailyRechargeView = atOffer(101, 1, { index: 1 });
export const VQActivitySanRiLianChongView = atOffer(110, 8, { index: 1 });
