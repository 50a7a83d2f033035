/** The festivals' pages, each on a day on which its activity runs. */
import { tapText } from "../../engine";
import { VQActivityManager } from "../src/module/VQActivity/VQActivityManager";
import { inGame, play, settle, until } from "./scene";

const atFestival = (pos: number, serverDay = 1, then = async () => {}) =>
  inGame(
    async () => {
      await until(() => VQActivityManager.ins.getHall(pos));
      VQActivityManager.ins.openActivity(pos);
      await settle();
      await play(900);
      await then();
    },
    { serverDay },
  );

export const VQQingDianTaskView = atFestival(103, 2);
export const VQActivityTrialTaskView = atFestival(118, 45);
export const VQActivityTrialTaskTipsView = atFestival(118, 43, async () => {
  tapText("进阶试炼");
  await until("这就去练");
  await play(600);
});
export const VQActivityKaiFuQingDianViewOld = atFestival(108, 9);
export const leftoverGifts = atFestival(108, 9, async () => {
  tapText("礼包");
  await play(600);
});
export const VQActivityXinChunTaskView = atFestival(202, 43);
export const VQActivityXinChun2026LoginView = atFestival(204, 1);
export const VQActivityKaiFuQingDian2026View2 = atFestival(301, 1);
export const VQActivityKaiFuQingDian2026View = atFestival(307, 15);
export const VQActivityDaMoFengQiView = atFestival(302, 64);
export const VQActivityNanLingXuYingView = atFestival(303, 71);
export const VQActivityZhenHunShiLianView = atFestival(304, 78);
export const VQActivityWuYi2026View = atFestival(305, 85);
export const VQActivityLinShouShiLianView = atFestival(306, 92);
export const VQActivityXinChun2025View = atFestival(203, 43);
