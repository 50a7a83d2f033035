/*
 * Stages the pages where things are drawn by chance: the calling, the treasures, the pool, and the
 * fair with its wheel. calling, treasures and fair each open their page, wait for a text that it
 * shows, let it settle and then run the scene's own steps. Buttons are mostly found by the text on
 * them, so a scene depends on the wording and on counts within it. Draws are either filmed while
 * they run or skipped to reach the result.
 */
import { findNodes, tap, tapText } from "../../engine";
import { DC } from "../src/manager/DataCenter";
import { E } from "../src/manager/E";
import { EventName } from "../src/manager/EventName";
import { FGUIManager, UINameConst } from "../src/manager/FGUI";
import { JumpView } from "../src/module/jump/JumpView";
import { ServerTime } from "../src/utils/ServerTime";
import { film, type GameOptions, inGame, play, settle, until } from "./scene";

const CALLING = 1251;
const rich = { stock: { GOLD: 50_000, 201: 40, 202: 40, 130: 12, 235: 900 } };

const calling = (then = async () => {}, options: GameOptions = rich) =>
  inGame(async () => {
    JumpView.jump(CALLING);
    await until("招10次");
    await settle();
    await then();
  }, options);

export const VQTreasureLotteryMainView = calling();
/**
 * undefined brings in the default empty script. The options replace rich entirely, so nothing of
 * its stock is left here.
 */
export const callingPoor = calling(undefined, { stock: { GOLD: 0, 201: 0 } });
export const callingTen = calling(async () => {
  tapText("招10次");
  await film(16, 300);
});
export const VQPetLotteryRewardView = calling(async () => {
  // The animation is switched off before the draw starts, so that the result comes up without it.
  // callingTen leaves it on because there it is what is filmed.
  tapText("跳过动画");
  tapText("招10次");
  await until("有客到");
  await play(6000);
});
export const callingOne = calling(async () => {
  tapText("跳过动画");
  tapText("免费开启");
  await until("有客到");
  await play(2500);
});
export const callingGifts = calling(async () => {
  tapText("礼包");
  await play(900);
});
export const callingExchange = calling(async () => {
  tapText("兑换");
  await play(900);
});
export const VQPetLotteryScoreView = calling(async () => {
  const view = { args: 1, showAni: 1 };
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQPetLotteryScoreView, view);
  await play(900);
});
export const VQGachaAntiqueProbabilityView = calling(async () => {
  tapText("概率");
  await play(900);
});

const treasures = (then = async () => {}, options: GameOptions = rich) =>
  inGame(async () => {
    JumpView.openNamed("VQGachaAntiqueView");
    await until("抽1次");
    await settle();
    await then();
  }, options);

export const VQGachaAntiqueView = treasures();
/** For whoever has a month card. */
export const treasuresReduced = treasures(async () => {
  // Placed 60 ahead of the server's time, so it still lies in the future while the scene plays.
  // The event comes after the write, because whoever listens reads the data at that moment.
  DC.selfVo.vipData.mcET = ServerTime.serverTime + 60;
  E.ins.event(EventName.VQ_REFRESH_RECHARGE_INFO);
  await play(300);
});
export const treasureLights = treasures(async () => {
  tapText("抽5次");
  await film(12, 200);
});
export const VQGachaRewardView = treasures(async () => {
  tapText("跳过动画");
  tapText("抽5次");
  await until("抽到了");
  await play(1500);
});
export const treasureChances = treasures(async () => {
  tapText("概率");
  await play(900);
});
export const VQGachaView = inGame(async () => {
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGachaView, { args: 1 });
  await until("抽10次");
  await settle();
}, rich);
export const poolLights = inGame(async () => {
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGachaView, { args: 1 });
  await until("抽10次");
  await settle();
  tapText("抽10次");
  await film(12, 200);
}, rich);

const fair = (page: number, then = async () => {}) =>
  inGame(async () => {
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQBonusVoucherMainView, { args: page });
    await until("说明");
    await settle();
    await play(900);
    await then();
  }, rich);
export const VQBonusVoucherMainView = fair(0);
export const wheelTicket = fair(1, async () => {
  // The text is matched together with its count, so this tap depends on how many the stock in rich
  // provides.
  tapText("转盘签 12");
  await play(600);
});
export const voucherWheel = fair(1);
export const luckyTurning = fair(0, async () => {
  tapText("转一回");
  await film(10, 300);
});
export const voucherTurning = fair(1, async () => {
  // This button is found by its node name instead of a text, and the first match is taken.
  tap(findNodes(({ name }) => name === "btn_opera")[0]);
  await film(10, 400);
});
export const VQTurntable2View = inGame(async () => {
  JumpView.openNamed("VQTurntable2View", [1, 115]);
  await until("每格只中一次，转满就没有了");
  await play(900);
}, rich);
