/*
 * Shows the black market, the redeem shop, the tower's shop, the auction house and the exchange to
 * players with set purses. Small helpers open a panel, let it play and then run the scene's own
 * step, which taps, trades or puts records in place. The ledger and the mail need no real sale:
 * their records are made here and handed to the client's data or straight to the view.
 */
import { findNodes, tap, tapText, TextEvent } from "../../engine";
import { toJson } from "../message/commands";
import { cEmail } from "../message/vq/auctionData";
import { DataCenter, DC } from "../src/manager/DataCenter";
import { E } from "../src/manager/E";
import { EventName } from "../src/manager/EventName";
import { FGUIManager, UINameConst } from "../src/manager/FGUI";
import { JumpView } from "../src/module/jump/JumpView";
import { MarketMode, openMarket } from "../src/module/VQAuctionCompany/openMarket";
import { VQTaskGuideMgr } from "../src/module/VQGuide/VQTaskGuideMgr";
import { VQExchangeCompanyTbl } from "../src/tbl";
import { ServerTime } from "../src/utils/ServerTime";
import { film, type GameOptions, inGame, play, settle, until } from "./scene";

const rich = {
  stock: { GOLD: 50_000, MONEY: 2_000_000, 230: 900, 231: 500, 232: 800, 242: 700, 236: 300 },
};

/**
 * The page number goes to the view as its argument. The call that opens the panel does not wait
 * for it, so the text "黑市" is the sign that it has come; without that wait, `settle` could find
 * the old screen at rest.
 */
const shop = (page: number, then = async () => {}, options: GameOptions = rich) =>
  inGame(async () => {
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQBlackMarketView, { args: page });
    await until("黑市");
    await settle();
    await play(900);
    await then();
  }, options);

export const VQBlackMarketView = shop(1);
/**
 * Comes in by the jump table instead of by a page number. The guide starts when the shop has
 * settled, so that it meets buttons in their final places.
 */
export const shopGuided = inGame(async () => {
  JumpView.jump(1234);
  await until("全买了");
  await settle();
  VQTaskGuideMgr.ins.start(1020);
  await play(2500);
}, rich);
/**
 * `undefined` keeps the empty last step. The options replace `rich` as a whole and are not merged
 * with it, so none of its items are given to this player.
 */
export const shopPoor = shop(1, undefined, { stock: { GOLD: 0, MONEY: 0 } });
export const shopDark = shop(0);
export const shopCycle = shop(2);
export const shopTreasury = shop(3);
export const VQExploreSideEventShopView = inGame(async () => {
  JumpView.openNamed("VQExploreSideEventShopView", 1);
  await until("1级");
  await play(900);
}, rich);

export const VQRedeemShopView = inGame(async () => {
  JumpView.openNamed("VQRedeemShopView");
  await until("周赛");
  await play(900);
}, rich);
export const VQRedeemShopBuyView = inGame(async () => {
  // The view gets a hand-made offer instead of one picked in the shop. `onBuy` does nothing, so
  // this offer cannot spend the stock.
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQRedeemShopBuyView, {
    args: { max: 10, price: [230, 16], reward: [604, 1], onBuy: () => {} },
  });
  await until("买几份");
  await play(900);
}, rich);
export const VQGoldExchangeView = inGame(async () => {
  JumpView.openNamed("VQGoldExchangeView");
  await until("兑换1次");
  await play(900);
}, rich);

/**
 * Same path as `shop`, but the options are fixed: the player's level and purse are the same for
 * every page of the tower.
 */
const tower = (page: number, then = async () => {}) =>
  inGame(
    async () => {
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQHuoShopMainView, { args: page });
      await until("跑腿");
      await settle();
      await play(900);
      await then();
    },
    { cLv: 14, stock: { DRAGON: 500, GOLD: 900 } },
  );
export const VQHuoShopMainView = tower(0);
export const towerUnlock = tower(0, async () => {
  for (const at of [0, 1]) {
    // The buttons are looked up anew on each turn, so index 1 counts in the list as it stands
    // after the first purchase. `isShowing` leaves out buttons of that name which are hidden at
    // the time.
    tap(findNodes(({ name, isShowing }) => name === "btn_buy" && isShowing)[at]);
    await until("恭喜获得");
    await play(1500);
    // The reward view has to go before the next turn, or it would still lie over the button to be
    // tapped and its text would already answer the next wait.
    FGUIManager.ins.closePanel("VQGetRewardView");
  }
  await film(12, 200);
});
export const towerTasks = tower(1);
export const towerGifts = tower(2);

/**
 * 501 is also the row that the exchange scenes below trade in, so the player has some of it to
 * offer.
 */
const trader: GameOptions = {
  cLv: 14,
  stock: { GOLD: 50_000, MONEY: 900_000, 110: 3, 501: 400, 502: 200, 401: 300, 207: 5 },
};
/**
 * The views opened here share no text to wait for, so the helper relies on `settle` and a longer
 * `play`. The name is a plain string: a misspelt one is not caught by the compiler here, as
 * `viewScene` would catch it.
 */
const house = (name: string, then = async () => {}) =>
  inGame(async () => {
    JumpView.openNamed(name);
    await settle();
    await play(1500);
    await then();
  }, trader);
export const VQAuctionCompanyView = house("VQAuctionCompanyView");
export const VQAuctionCompanyContentView = house("VQAuctionCompanyContentView");
export const auctionFilter = house("VQAuctionCompanyContentView", async () => {
  tapText("筛选");
  await play(600);
});
export const auctionOwn = house("VQAuctionCompanyContentView", async () => {
  tapText("我的");
  await play(600);
});
export const VQAuctionCompanyBidView = house("VQAuctionCompanyContentView", async () => {
  tapText("竞价");
  await play(900);
});
export const VQAuctionCompanyLaunchView = house("VQAuctionCompanyContentView", async () => {
  // Offers the first collectible of the player's own bag; with an empty bag this line throws and
  // the scene fails.
  const [{ cfgId, id }] = DC.selfVo.bagData.collectionArr;
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQAuctionCompanyLaunchView, {
    args: [0, cfgId, id],
  });
  await play(900);
});
export const auctionLedger = house("VQAuctionCompanyHistoryView2");
export const auctionFees = house("VQAuctionCompanyScoreView");
export const auctionCard = house("VQAuctionCompanyPrivilegeView");
export const auctionFortune = house("VQAuctionCompanyFuView");
export const fortuneResult = house("VQAuctionCompanyFuView", async () => {
  tapText("抽一签");
  await play(5000);
});
export const VQExchangeCompanyView = house("VQExchangeCompanyView");
export const exchangeOwn = house("VQExchangeCompanyView", async () => {
  tapText("摆摊");
  await play(600);
});
export const VQExchangeCompanyInfo = house("VQExchangeCompanyView", async () => {
  // The row is looked up when the scene runs. Row 501 must stay in the table, since the `!`
  // silences the check for a missing one.
  openMarket(MarketMode.Buy, VQExchangeCompanyTbl.getCfg(501)!);
  await play(1500);
});
export const exchangeSell = house("VQExchangeCompanyView", async () => {
  openMarket(MarketMode.Sell, VQExchangeCompanyTbl.getCfg(501)!);
  await play(1500);
});
export const VQExchangeCompanyPurchase = house("VQExchangeCompanyView", async () => {
  openMarket(MarketMode.Buy, VQExchangeCompanyTbl.getCfg(501)!);
  await play(1500);
  // The button belongs to the market panel opened just before, so that panel must have played
  // open; the tap goes by the node's name and not by its text.
  tap(findNodes(({ name }) => name === "btn_ask")[0]);
  await play(900);
});
export const VQAuctionCompanyDialogView = house("VQAuctionCompanyContentView", async () => {
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQAuctionCompanyDialogView, {
    args: [0, "110", 30, () => {}],
  });
  await play(900);
});

export const auctionSearch = house("VQAuctionCompanyContentView", async () => {
  // Text set from code is not typing, so the scene sends the change event itself, to the `input`
  // that is showing. The cast is there because the type of a found node does not offer `text`.
  const field = findNodes(({ name }) => name === "field")[0] as unknown as { text: string };
  field.text = "石";
  findNodes(({ name, isShowing }) => name === "input" && isShowing)[0].event(TextEvent.CHANGED);
  await play(600);
});
/**
 * Builds the mail of a finished sale. A due record is unread and marked "1|", a settled one is
 * read and marked "0|". For `nth` 1 and due: guid "1", model 3402, words "3402|玉如意|120", 114 GOLD,
 * dated 9000 seconds, two and a half hours, before the server's time. It reads that clock, so call
 * it inside a running scene.
 */
const soldRecord = (nth: number, isDue: boolean) =>
  Object.assign(new cEmail(), {
    emailGuid: `${nth}`,
    modelId: 3401 + nth,
    modelStr: `${3401 + nth}|玉如意|120`,
    rewardStr: toJson({ currencyArr: [{ key: "GOLD", val: 114 }] }),
    str: isDue ? "1|" : "0|",
    isRead: !isDue,
    timestamp: ServerTime.serverTime - nth * 9000,
  });
export const ledgerFull = house("VQAuctionCompanyHistoryView2", async () => {
  // Records 0 and 1 are due, 2 and 3 are settled, so the ledger shows both kinds. The view is
  // already open when they are pushed, hence the event that tells it of them.
  DataCenter.acAllEmailDataArr.push(...[0, 1, 2, 3].map((nth) => soldRecord(nth, nth < 2)));
  E.ins.event(EventName.VQ_AC_UPDATE_HISTORY_ALL);
  await play(600);
});
export const exchangeStalls = house("VQExchangeCompanyView", async () => {
  const row = VQExchangeCompanyTbl.getCfg(501)!;
  // The price is the most that the row allows from its first price. The request needs time to be
  // answered, so the scene plays on before it turns to "摆摊".
  DataCenter.reqEXSellaskone(1, 501, row.getMax(row.first_price), 2);
  await play(1500);
  tapText("摆摊");
  await play(900);
});

export const VQAuctionCompanyMailContentView = house("VQAuctionCompanyView", async () => {
  // With `nth` 0 the mail is dated at the server's present time. It goes straight to the view and
  // is not added to the ledger's list.
  const record = soldRecord(0, true);
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQAuctionCompanyMailContentView, { args: record });
  await play(900);
});
