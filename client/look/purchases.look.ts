/*
 * Shows the shop, card, fund and gift views, before and after something is bought. Plain views go
 * straight to `viewScene`; `opened` first makes real purchases through `buy`, then opens the view
 * and waits for a text on it. Purchases run through the local till, so the order of steps is
 * fixed: place the order, pay, wait for the reward panel, close it. Scenes with push gifts ask for
 * the gift directly and skip the till.
 */
import { tapText } from "../../engine";
import { FGUIManager, UINameConst } from "../src/manager/FGUI";
import { RechargeMgr } from "../src/manager/RechargeMgr";
import { SDKUtils } from "../src/utils/SDKUtils";
import { ItemGS2C } from "../message/game/ItemGS2C";
import { JumpView } from "../src/module/jump/JumpView";
import { inGame, play, until, viewScene } from "./scene";

/** Buys a product at the local till. */
async function buy(rechargeId: number): Promise<void> {
  RechargeMgr.ApplyGameOrderIdMSG(rechargeId);
  await until("付款");
  await play(400);
  tapText("付款");
  // The reward panel is the sign that the payment went through. It is closed again so that it
  // covers neither the next purchase nor the view opened afterwards.
  const reward = await until(() =>
    FGUIManager.ins.getActivePanel(UINameConst.VQGetRewardView.uiName),
  );
  reward.close();
  await play(500);
}

const opened = (view: string, text: string, ...bought: number[]) =>
  inGame(async () => {
    // One after another, since each purchase waits for the till and closes its own reward. With no
    // ids the view simply opens.
    for (const id of bought) await buy(id);
    JumpView.openNamed(view);
    await until(text);
    await play(900);
  });

export const VQRechargeView = viewScene("VQRechargeView");
export const VQVoucherView = viewScene("VQVoucherView", {
  question: "“一小把玉币”可以用券换，怎么付？",
  item: ItemGS2C.of(2621, 3),
  otherTitle: "付6元",
  onUse() {},
  onOther() {},
});
/**
 * Stops at the till without paying, whereas `buy` goes on to tap the button.
 */
export const till = inGame(async () => {
  RechargeMgr.ApplyGameOrderIdMSG(3504);
  await until("付款");
  await play(500);
});
export const advert = inGame(async () => {
  SDKUtils.showAdvert(1, () => {});
  await until("老秦汤铺");
  await play(500);
});
export const campOffers = inGame(
  async () => {
    RechargeMgr.GetGiftC2GS(3501);
    await play(600);
    // Unlike `buy`, this does not wait for the reward panel: it closes the panel if one is up
    // after 600 ms and otherwise goes on.
    FGUIManager.ins.getActivePanel(UINameConst.VQGetRewardView.uiName)?.close();
    await play(400);
    tapText("营地");
    await until("限时礼");
    await play(1500);
  },
  { stock: { POWER: 3 } },
);
export const VQAdvertView = viewScene("VQAdvertView");
export const VQFirstRechargeView = viewScene("VQFirstRechargeView");
export const firstRechargeWelfare = inGame(async () => {
  JumpView.openNamed("VQFirstRechargeView");
  await until("福利");
  await play(600);
  tapText("福利");
  await play(500);
});
export const VQMonthCardView = viewScene("VQMonthCardView");
export const monthCardOwned = opened("VQMonthCardView", "买卡", 3512);
export const VQWeekCardView = viewScene("VQWeekCardView");
export const VQMonthCardPopView = viewScene("VQMonthCardPopView");
export const VQGrowthFundView = viewScene("VQGrowthFundView");
export const growthFundOwned = opened("VQGrowthFundView", "基金", 3541);
export const VQPetFundView = viewScene("VQPetFundView");
export const petFundSecondWaits = opened("VQPetFundView", "下卷", 3543);
export const VQPetFundViewOld = viewScene("VQPetFundViewOld");
export const VQGrowthFund = viewScene("VQGrowthFund");
export const VQBattlePassView = viewScene("VQBattlePassView");
export const VQEndlessGiftView = viewScene("VQEndlessGiftView");
/**
 * The gift is asked for first and its reward closed, so that the view has a pack to show;
 * `pushGiftNone` opens the same view without that step.
 */
export const VQPushGiftPackView = inGame(
  async () => {
    RechargeMgr.GetGiftC2GS(3501);
    await play(500);
    FGUIManager.ins.getActivePanel(UINameConst.VQGetRewardView.uiName)?.close();
    JumpView.openNamed("VQPushGiftPackView");
    // The text shows a pack that may be bought once and has not been bought yet.
    await until("限购 0/1");
    await play(600);
  },
  { stock: { POWER: 3 } },
);
export const pushGiftNone = viewScene("VQPushGiftPackView");
export const VQTipsBuyPowerView = inGame(async () => {
  JumpView.jump(1347);
  await until("补充体力");
  await play(600);
});
export const VQPresentTabView = inGame(async () => {
  JumpView.openNamed("VQEquipMainView", 1);
  await until("上路礼");
  await play(900);
});
