/*
 * Stages the passes that are bought for money, their purchase windows and the ways that lead to
 * them. `opened` reaches a view by its name, while `atPosition` goes through the activity manager
 * and needs a day on which the festival is held. Both then tap a list of words in order, letting
 * the page settle after each, so a word may stand on a page that the tap before it has opened.
 */
import { tapText } from "../../engine";
import { FGUIManager, UINameConst } from "../src/manager/FGUI";
import { RechargeMgr } from "../src/manager/RechargeMgr";
import { JumpView } from "../src/module/jump/JumpView";
import { VQActivityManager } from "../src/module/VQActivity/VQActivityManager";
import { inGame, play, settle, until } from "./scene";

/**
 * With no words the scene ends on the view itself; with words it ends on whatever the last tap has
 * opened.
 */
const opened = (view: string, words: string[] = []) =>
  inGame(async () => {
    JumpView.openNamed(view);
    await until(() => FGUIManager.ins.getActivePanel(view));
    await play(1200);
    for (const word of words) {
      tapText(word);
      await settle();
      await play(900);
    }
  });

export const VQBattlePassLoginDayView = opened("VQBattlePassLoginDayView");
export const VQBattlePassTanBaoView = opened("VQBattlePassTanBaoView");
export const VQBattlePassXunBaoView = opened("VQBattlePassXunBaoView");
export const VQBattlePassBuyView = opened("VQBattlePassLoginDayView", ["30元"]);
export const VQMainPassView = opened("VQMainPassView");
export const landPassBought = inGame(async () => {
  // Plays the whole purchase: the order brings up the payment, the payment brings the reward, and
  // the reward is closed before the pass is opened, or it would lie over it.
  RechargeMgr.ApplyGameOrderIdMSG(5001);
  await until("付款");
  await play(400);
  tapText("付款");
  const reward = await until(() =>
    FGUIManager.ins.getActivePanel(UINameConst.VQGetRewardView.uiName),
  );
  reward.close();
  await play(400);
  JumpView.openNamed("VQMainPassView", 1);
  await play(1500);
});

/**
 * This position has a hall view of its own; `atPosition` compares with it to choose between the
 * two halls.
 */
const NIGHT_PASS = 120;

/** A page of a festival, on a day of the server on which it is held. */
const atPosition = (pos: number, serverDay: number, page = "", words: string[] = []) =>
  inGame(
    async () => {
      // Both the hall and its list of pages are read from the manager, so nothing is looked up
      // before the hall is there.
      await until(() => VQActivityManager.ins.getHall(pos));
      const pages = VQActivityManager.ins.getNodeArrByPos(pos, true);
      const index = pages.findIndex(({ config }) => config.clientkey === page);
      const hall = pos === NIGHT_PASS ? "VQExplorationBattlePassHallView" : "VQActivityHallView2";
      // `findIndex` gives -1 when no page has the wanted key, and `Math.max` turns that into 0,
      // the first page.
      VQActivityManager.ins._openHallView(pos, UINameConst[hall], Math.max(0, index));
      await settle();
      await play(1200);
      for (const word of words) {
        tapText(word);
        await settle();
        await play(900);
      }
    },
    { serverDay, stock: { GOLD: 9000 } },
  );

export const VQExplorationBattlePassHallView = atPosition(NIGHT_PASS, 51);
export const explorationTasks = atPosition(NIGHT_PASS, 51, "VQExplorationTaskView");
export const VQExplorationBattlePassPurchaseView = atPosition(NIGHT_PASS, 51, "", ["30元解锁"]);
export const VQExplorationBattlePassLevelPurchaseView = inGame(
  async () => {
    // The view takes the node itself as its argument, so the script waits until the manager has
    // it.
    const args = await until(() => VQActivityManager.ins.getNodeByCfgId(3656));
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQExplorationBattlePassLevelPurchaseView, {
      args,
    });
    await play(900);
  },
  { serverDay: 51, stock: { GOLD: 9000 } },
);
const BOOK = "VQActivityTanSuoBaoDianView";
export const lanternPass = atPosition(202, 44, "VQActivityXinChunZhanLingView");
export const storyBook = atPosition(162, 72, BOOK);
export const VQActivityTanSuoBaoDianBuyView = atPosition(162, 72, BOOK, ["30元解锁"]);
/**
 * Goes by taps as a player would, first to the camp and from there to the market, and ends with
 * both entrances passed.
 */
export const passEntrances = inGame(async () => {
  tapText("营地");
  await until("集市");
  // The caption can be there before the page has come to rest, so the tap waits a little longer.
  await play(1500);
  tapText("集市");
  await play(300);
});
export const landPassEntrance = inGame(async () => {
  JumpView.openNamed("VQMainBossSelectView");
  await until("大陆路引");
  await play(1200);
});
/**
 * Opens the pass without buying it first, unlike `landPassBought`, and taps the first claim that
 * is offered.
 */
export const landPassClaimed = inGame(async () => {
  JumpView.openNamed("VQMainPassView", 1);
  await until("大陆路引");
  await play(1200);
  tapText("领取");
  // Long enough for the answer to the claim and for what it brings up.
  await play(2500);
});
