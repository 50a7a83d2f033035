/*
 * Leads a player through a day of the stone auction: bidding in the yard, winning two stones,
 * cutting them, and reading the records in the evening. The helpers build on each other, `cutting`
 * on `withStones` and that on `inYard`, so a change to an inner one moves all scenes after it.
 * Time passes by moving the server's clock, and after each move the scene waits for the client's
 * data to follow.
 */
import { tap, tapText } from "../../engine";
import { eCmdType, toJson } from "../message/commands";
import { InventoryAddGS2C } from "../message/game/Inventory";
import { cEmail } from "../message/vq/auctionData";
import { moveServerClock } from "../src/debug/serverClock";
import { FGUIManager, UINameConst } from "../src/manager/FGUI";
import { VQGambleStoneAuctionData } from "../src/module/VQGambleStoneAuction/VQGambleStoneAuctionData";
import { VQGambleStoneAuctionNet } from "../src/module/VQGambleStoneAuction/VQGambleStoneAuctionNet";
import { nextAuction } from "../src/module/VQGambleStoneAuction/rules/bids";
import { VQGambleStoneAuctionTbl } from "../src/tbl";
import { ServerTime } from "../src/utils/ServerTime";
import { film, inGame, play, settle, until, viewScene } from "./scene";

const HALF_DAY = 43_200;
const gambler = {
  ...{ cLv: 13, shipGrade: 40, stock: { GOLD: 8000 } },
  /** Half an hour before a new world's first auction. */
  loginAt: (now: number) => nextAuction(now, now) - 1800,
};
/**
 * Fetched anew at each use, so the waits below look at the present data.
 */
const auction = () => VQGambleStoneAuctionData.ins;
/**
 * Bound because it is called as a bare function and would otherwise lose its `this`.
 */
const send = VQGambleStoneAuctionNet.ins.send.bind(VQGambleStoneAuctionNet.ins);

/**
 * Waits for the bidding view and then gives a node of its `ui`, for a button that is tapped by
 * name and not by text.
 */
const buttonOf = async (name: "m_btn_bid") =>
  (
    await until(() =>
      FGUIManager.ins.getActivePanel(UINameConst.VQGambleStoneAuctionBidView.uiName),
    )
  ).ui[name];

/** In the yard, an hour after the stones of the next auction have been put up. */
const inYard = (then: () => Promise<unknown>) =>
  inGame(async () => {
    // The time of the opening must have arrived first, as the clock is moved by a difference. With
    // the opening 1800 seconds ahead, the move is 1800 + 3600 = 5400 seconds.
    await until(() => auction().nextOpening);
    await moveServerClock(auction().nextOpening + 3600 - ServerTime.serverTime);
    await until(() => auction().auctionList.length > 0);
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGambleStoneAuctionMainView);
    // The tutorial comes up by itself with the main view and would cover the yard. The wait counts
    // on a player who has not seen it yet.
    await until(() => FGUIManager.ins.getActivePanel(UINameConst.VQGamePlayTutorialView.uiName));
    FGUIManager.ins.closePanel(UINameConst.VQGamePlayTutorialView.uiName);
    await settle();
    await then();
  }, gambler);

/** The first two stones are the player's; the evening has come. */
const withStones = (then: () => Promise<unknown>) =>
  inYard(async () => {
    // At least two stones must be up, or reading the second one throws.
    const [first, second] = auction().auctionList;
    for (const { stoneId, gsaId } of [first, second]) {
      // Bids each stone's highest price from the table, so that the player holds it when the
      // auction ends.
      const { max_price } = VQGambleStoneAuctionTbl.getCfg(gsaId)!;
      send(auction(), eCmdType.ga_auction, { value: [max_price], strvalue: [stoneId] });
      await play(500);
    }
    // Twelve hours on, the auction is over; `isEnd` tells that the client knows it too.
    await moveServerClock(HALF_DAY);
    await until(() => auction().isEnd);
    await play(800);
    await then();
  });

const cutting = (then: () => Promise<unknown>) =>
  withStones(async () => {
    tapText("我的");
    await until("敲一下");
    await play(1200);
    await then();
  });

/** The yard, the player's bid, and then his next one. */
export const VQGambleStoneAuctionBidView = inYard(async () => {
  tapText("出价");
  await play(900);
  await film(1, 1);
  // The bid is sent by the view's own button. The longer `play` after it lets the answer come
  // before "出价" is tapped for the next bid.
  tap(await buttonOf("m_btn_bid"));
  await play(2500);
  await film(1, 1);
  tapText("出价");
  await play(900);
});
/** The last two blows, frame by frame. */
export const VQGambleStoneAuctionOperateView = cutting(async () => {
  // Eight blows pass without a film; the two after them, ten in all, are filmed.
  for (let n = 0; n < 8; n++) {
    tapText("敲一下");
    await play(700);
  }
  tapText("敲一下");
  await film(6, 100);
  await play(600);
  tapText("敲一下");
  await film(18, 100);
});
/** In the evening: the records, and a stone that somebody else has cut. */
export const stoneAuctionEvening = withStones(async () => {
  tapText("记录");
  await play(900);
  await film(1, 1);
  // The records must be closed first, as they lie over the button "看解石".
  FGUIManager.ins.closePanel(UINameConst.VQGambleStoneRecordView.uiName);
  await play(500);
  tapText("看解石");
  await play(4500);
  await film(1, 1);
  await play(27_000);
});

export const VQGambleStoneJieGuoConfirmView = viewScene("VQGambleStoneJieGuoConfirmView", {
  icon: "dynamic/icon/VQgambleStone/阳绿玉.png",
  name: "阳绿玉",
  worth: 760,
  price: 240,
  words: "钱放在记录里了，记得去拿。",
});

/**
 * Must stand above the scene below, whose mail turns it into JSON while the module loads. The 760
 * GOLD match the worth named in the mail's words.
 */
const money = new InventoryAddGS2C();
money.addCurrency("GOLD", 760);
/**
 * This mail is built before any login, so it is dated by the machine's clock, ten minutes back,
 * and not by the server's.
 */
export const VQGambleStoneMailView = viewScene(
  "VQGambleStoneMailView",
  Object.assign(new cEmail(), {
    modelId: 3700,
    modelStr: "3700|门墩|阳绿玉|760",
    rewardStr: toJson(money),
    str: "1|",
    timestamp: Math.floor(Date.now() / 1000) - 600,
  }),
);
