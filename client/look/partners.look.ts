/*
 * Stages the pages about partners, their errands and the road with its boxes. Most scenes first
 * write made-up records straight into the client's data, then send the event that announces them,
 * and only then open a view, since a view opened earlier could show the old state. `scene` starts
 * the game, by default with `GROWN`, and runs the script; `open` and `partner` are the two common
 * ways to a page. The waits at the end of a script let the view finish its entrance.
 */
import { tap, tapText } from "../../engine";
import { LedgerAction } from "../message/enums";
import { OneETData, OneFLData } from "../message/vq/VQPartnerMsg";
import { TimeBox } from "../message/game/BagMsg";
import { DC } from "../src/manager/DataCenter";
import { E } from "../src/manager/E";
import { EventName } from "../src/manager/EventName";
import { FGUIManager, UINameConst } from "../src/manager/FGUI";
import { JumpView } from "../src/module/jump/JumpView";
import { PartnerMainCtrl } from "../src/module/VQPartner/PartnerMainCtrl";
import type { VQHookView } from "../src/module/VQPartner/VQHookView";
import { VQPartnerDispatchData } from "../src/module/VQPartnerDispatch/VQPartnerDispatchData";
import { VQDogPlaceTbl } from "../src/tbl";
import { ServerTime } from "../src/utils/ServerTime";
import { film, type GameOptions, inGame, play, until } from "./scene";

/**
 * The player whom `scene` uses unless it is given other options. `stock` maps the id of an item to
 * the number held.
 */
const GROWN: GameOptions = {
  cLv: 22,
  chapter: 22,
  stock: {
    751: 12,
    752: 4,
    754: 9,
    758: 1,
    2535: 8,
    234: 90,
    301: 130,
    302: 24,
    303: 3,
    312: 2,
    313: 1,
    314: 1,
  },
};

/** Some partners are known for long. */
function befriend(): void {
  // The dictionary itself is changed, so partners that it already holds under other ids stay as
  // they are.
  const { dic } = DC.selfVo.flData;
  // For example, `[2, 7, 2]` becomes partner 2 at level 7 with 2 stars; `exp` is 60 for all six.
  const known: [cfgId: number, lv: number, star: number][] = [
    [1, 4, 1],
    [2, 7, 2],
    [3, 3, 0],
    [5, 8, 4],
    [6, 10, 5],
    [4, 7, 0],
  ];
  for (const [cfgId, lv, star] of known)
    dic[cfgId] = OneFLData.with({ cfgId, lv, star, exp: 60, storyLvArr: [1] });
  E.ins.event(EventName.VQ_FRIENDSHIP_DATA);
}

/**
 * Replaces the whole list of errands with five in different states: two without partners or an end
 * time, one that still runs, one whose time is over and one whose reward is taken.
 */
function sendOut(): void {
  const now = ServerTime.serverTime;
  // The keys begin at 1, so the errand with id 24 is found under 1 and the one with id 28 under 5.
  DC.selfVo.vq_ETData.oneDic = Object.fromEntries(
    [
      OneETData.with({ id: 24 }),
      OneETData.with({ id: 7, fArr: [3, 5], eT: now + 4000 }),
      OneETData.with({ id: 14, fArr: [6], eT: now - 10 }),
      OneETData.with({ id: 2, isReward: true }),
      OneETData.with({ id: 28 }),
    ].map((one, at) => [at + 1, one]),
  );
  E.ins.event(EventName.VQ_PARTNER_DISPATCH_LIST_REFRESH);
}

/**
 * Options that are passed take the place of `GROWN` as a whole; nothing is merged.
 */
const scene = (script: () => unknown, options = GROWN) =>
  inGame(async () => {
    await play(300);
    await script();
  }, options);

/**
 * The main view is opened by an event and not by a call that could be awaited, hence the wait for
 * its panel.
 */
const open = async (page: number) => {
  E.ins.event(EventName.PARTNER_MAIN_OPEN_CLOSE, [true, page]);
  await until(() => FGUIManager.ins.getActivePanel(UINameConst.PartnerMainView.uiName));
  await play(1200);
};
/**
 * Returns a script and does not run it, so it can be handed to `scene` as it is, or be called
 * inside a longer script as `partner(2, 0)()`.
 */
const partner = (id: number, page: number) => async () => {
  befriend();
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQFriendshipInfoView, { args: [id, page] });
  await play(1200);
};

export const VQFriendshipView = scene(async () => {
  befriend();
  sendOut();
  JumpView.jump(1218);
  await play(1200);
});
/**
 * A low player without `befriend`, so the page shows only what the game itself gives him.
 */
export const partnersFirst = scene(() => JumpView.jump(1218), { cLv: 5, chapter: 6 });
export const VQFriendshipInfoView = scene(partner(2, 0));
export const partnerTag = scene(async () => {
  await partner(2, 0)();
  const view = FGUIManager.ins.getActivePanel(UINameConst.VQFriendshipInfoView.uiName)!;
  tap(view.ui.m_container.m_list_tag.cells[0]);
});
export const partnerGifts = scene(async () => {
  await partner(2, 1)();
  const view = FGUIManager.ins.getActivePanel(UINameConst.VQFriendshipInfoView.uiName)!;
  // Two calls with one each, as two taps would make them, out of the nine that `GROWN` holds.
  view.ui.m_container.changeCostItem(754, 1);
  view.ui.m_container.changeCostItem(754, 1);
  await play(300);
});
export const partnerStories = scene(partner(5, 2));
export const partnerStars = scene(partner(1, 3));
export const partnerPresents = scene(partner(1, 4));
export const VQFriendshipDescView = scene(async () => {
  befriend();
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQFriendshipDescView, { args: 1 });
});
export const VQFriendshipUpView = scene(async () => {
  befriend();
  // `befriend` has put partner 2 at level 7, so with `lvBefore` 4 the view has a rise from 4 to 7
  // to show.
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQFriendshipUpView, {
    args: { partner: 2, action: LedgerAction.Give, lvBefore: 4 },
  });
  await play(800);
});
export const VQPartnerDispatchView = scene(async () => {
  befriend();
  sendOut();
  JumpView.jump(1318);
  await play(2000);
});
export const errandsClaimed = scene(async () => {
  // Takes the errands that the game started with, as `sendOut` is not called, and marks each as
  // rewarded in place. The page is opened after that.
  const { oneDic } = DC.selfVo.vq_ETData;
  for (const errand of Object.values(oneDic)) errand.isReward = true;
  E.ins.event(EventName.VQ_PARTNER_DISPATCH_LIST_REFRESH);
  JumpView.jump(1318);
  await play(2000);
});
export const VQPartnerDispatchTipView = scene(async () => {
  befriend();
  sendOut();
  // `dataArr` is read only here, after `sendOut` has replaced the errands and sent its event.
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQPartnerDispatchTipView, {
    args: VQPartnerDispatchData.dataArr[0],
  });
  await until(() => FGUIManager.ins.getActivePanel(UINameConst.VQPartnerDispatchTipView.uiName));
  await play(500);
});
export const errandRunning = scene(async () => {
  befriend();
  sendOut();
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQPartnerDispatchTipView, {
    args: VQPartnerDispatchData.dataArr[1],
  });
});
export const PartnerMainView = scene(() => open(0));
export const partnerRoad = scene(async () => {
  await open(0);
  // The rectangle takes the full width of 1080 and the height from 800 to 2000.
  await film(12, 700, { x: 0, y: 800, width: 1080, height: 1200 });
});
export const partnerRoadPanel = scene(async () => {
  await open(0);
  // `pageAt` may give nothing; then the panel stays shut and the scene still ends normally.
  const road = PartnerMainCtrl.ins.pageAt(0) as VQHookView | undefined;
  if (road) road.hookPop = true;
  await play(700);
});
export const VQOpenBoxView = scene(() => open(1));
/**
 * The spread is shallow, so this `stock` replaces the one in `GROWN` entirely: the player has 120
 * of item 233 and none of the items listed there.
 */
export const VQBoxShopView = scene(
  async () => {
    await open(1);
    tapText("兑换");
    await until("积分兑换");
    await play(900);
  },
  { ...GROWN, stock: { 233: 120 } },
);
export const PartnerBagView = scene(async () => {
  const now = ServerTime.serverTime;
  // One box is still closed for a while and the other has been due for 5. No event is sent, so the
  // data must be in place before the page opens.
  DC.getBagData().boxData.timeBoxArr = [
    TimeBox.with({ index: 0, boxId: 313, eT: now + 9000 }),
    TimeBox.with({ index: 1, boxId: 311, eT: now - 5 }),
  ];
  await open(2);
});
export const VQTimeBoxTipView = scene(async () => {
  DC.getBagData().boxData.timeBoxArr = [
    TimeBox.with({ index: 0, boxId: 313, eT: ServerTime.serverTime + 9000 }),
  ];
  // The argument 0 is the `index` of the box set just above.
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQTimeBoxTipView, { args: 0 });
});
/**
 * `rows` counts from 0, so these are the third and the fourth row of the table, shown as before
 * and after.
 */
export const VQHookRewardUpView = scene(() =>
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQHookRewardUpView, {
    args: { before: VQDogPlaceTbl.rows[2], now: VQDogPlaceTbl.rows[3] },
  }),
);
