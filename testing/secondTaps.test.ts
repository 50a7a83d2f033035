/** The second tap of a double one comes when the first is answered, and may meet another button. */
import { expect, test } from "vitest";
import type { ViewName } from "../client/look/frame/viewTypes";
import { eCmdType } from "../client/message/commands";
import { PopupType } from "../client/message/enums";
import { DC } from "../client/src/manager/DataCenter";
import { ask } from "../client/src/manager/ask";
import { E } from "../client/src/manager/E";
import { EventName } from "../client/src/manager/EventName";
import { FGUIManager, type FUIBase, type UIInfo, UINameConst } from "../client/src/manager/FGUI";
import { PopupCtrl } from "../client/src/module/popup/PopupCtrl";
import { VQAutoExploreMgr } from "../client/src/module/VQAutoExplore/VQAutoExploreMgr";
import {
  canTap,
  findNodes,
  NodeEvent,
  pathOf,
  placeOf,
  pretendDevice,
  stage,
  uiRoot,
} from "../engine";
import type { Player } from "../server/Player";
import { encode } from "../server/store/codec";
import { LONG_FRAME_MS, play, until } from "./bench";
import { heard, notices } from "./heard";
import { startOnMainScreen } from "./mainScreen";
import { sampleArgs } from "./sampleArgs";
import { VETERAN } from "./tapper";

/** Behind each lies the next draw, the next row, its own contrary, or another window. */
const DEEDS: [ViewName, button: RegExp, at?: number][] = [
  ["VQHangUpBunView", /btn_fast$/],
  ["VQPetLotteryView", /btn_open2$/],
  ["VQGuildBossInvitationListView", /btn_invite$/],
  ["VQGuildForbiddenLandMateView", /btn_add$/],
  ["VQGuildWonderView", /btn_normal$/],
  ["VQMagicWeaponChooseMainView", /VQMagicChooseMainItem$/],
  ["VQHeadTitleNewView", /btn_wear$/],
  ["VQDogOrnamentView", /btn_wear$/],
  ["VQFashionView", /list\/Piece$/, 1], // the first does not come off
  ["VQFriendManagerView", /btn_refuse$/],
  ["VQTeamTicketBuyView", /btn_buy$/],
  ["VQFriendGiftView", /btn_send$/],
  ["VQGuildWorldView", /btn_bell$/],
  ["VQGuildLiuHeView", /btn_start$/],
  ["VQArenaCrossChallengeView", /btn_quick$/],
  ["VQSlotExploreRateView", /claim$/],
  ["VQPetSelectFriendView", /btn$/, 1],
  ["VQGuildHelpView", /btn_help$/],
  ["VQGuildWonderBuildView", /btn_build$/],
  ["PartnerBagView", /slot0$/],
];

/**
 * Encodes each state to text, so that a later change to the live objects cannot alter a copy
 * already taken. The name in front shows in a failed comparison which state has changed.
 */
const stateOf = ({ states }: Player): string[] =>
  Array.from(states.entries, ([name, { value }]) => `${name} ${encode(value)}`);

// All deeds run in one game, so each row finds what the rows before it have left. The place is
// looked up once, before the first tap; the second tap meets whatever lies there by then.
test("it changes and opens nothing, and tells nothing of what the first has brought about", async () => {
  const { player, server } = await startOnMainScreen({ ...VETERAN, inGuild: true, friends: 1 });
  const told = notices();
  // Three requests wait, so that refusing one in `VQFriendManagerView` leaves others in the list
  // for the second tap to hit.
  for (const resident of server.residents.slice(0, 3))
    server.act(resident, eCmdType.applyFriend, [], [player.username]);
  PopupCtrl.ins.setCanPop(false, "test"); // those that wait would come as one is put away
  for (const [name, button, at = 0] of DEEDS) {
    const window: UIInfo<FUIBase> = UINameConst[name];
    FGUIManager.ins.createOrOpenPanel2(window, { args: sampleArgs[name]?.() });
    const { ui } = await until(() => FGUIManager.ins.getActivePanel(window.uiName));
    await play(800, LONG_FRAME_MS);
    const { x, y } = placeOf(
      findNodes((node) => button.test(pathOf(node)) && canTap(node), ui)[at],
    )!;
    const before = stateOf(player);
    stage.input.tap(x, y);
    await play(150);
    const after = stateOf(player);
    // Without this the row would prove nothing: a first tap that misses would leave the second
    // with nothing to repeat.
    expect(after, name).not.toEqual(before);
    // Emptied in place, since the notices go on arriving in this same array. What the first tap
    // has told is thereby left out.
    told.length = 0;
    // Listened to only from here on, so a window that the first tap opened does not count.
    // Closings are filtered out below and may happen.
    const windows = heard(EventName.OPEN_CLOSE_PANEL);
    stage.input.tap(x, y);
    await play(150);
    const opened = windows.filter(([, opens]) => opens);
    expect([stateOf(player), told, opened], name).toEqual([after, [], []]);
    FGUIManager.ins.closeAllPanel();
    await play(300, LONG_FRAME_MS);
  }
});

const { VQBoxShopView, VQFuyuanGetView, VQHangUpBunView, VQGetRewardView } = UINameConst;
const { VQMythicalAnimalsSkinView } = UINameConst;
const { VQMythicalAnimalsSkinUpgradePreview: skinPreview } = UINameConst;
const isOpen = ({ uiName }: UIInfo) => FGUIManager.ins.getActivePanel(uiName) !== undefined;

interface Purchase {
  window: UIInfo;
  button: RegExp;
  brings: UIInfo;
  explores?: boolean;
  /** What it brings goes by itself, just before he taps. */
  goes?: boolean;
  safeTop?: number;
}
const STAMINA = { window: VQHangUpBunView, button: /btn_fast$/, brings: VQGetRewardView };
const SKIN = { window: VQMythicalAnimalsSkinView, button: /btn_up$/, brings: skinPreview };

test.each<[when: string, Purchase]>([
  ["a reward is tapped away over the running exploration", { ...STAMINA, explores: true }],
  ["such a reward has just gone by itself", { ...STAMINA, explores: true, goes: true }],
  ["a reward is tapped away on a phone with a notch", { ...STAMINA, safeTop: 80 }],
  ["a celebration is tapped away", SKIN],
])("nor does it pay again for what lies under the thumb when %s", async (_, row) => {
  const { window, button, brings, explores = false, goes = false, safeTop = 0 } = row;
  await startOnMainScreen({ beastStage: 1, stock: { GOLD: 900 } });
  pretendDevice({ safeTop });
  // The layout takes up the new margin here, before the window opens, so that the button's place
  // is read where it really lies.
  uiRoot.fit();
  VQAutoExploreMgr.ins.switchButton(explores);
  FGUIManager.ins.createOrOpenPanel2(window);
  const { ui } = await until(() => FGUIManager.ins.getActivePanel<FUIBase>(window.uiName));
  await play(800, LONG_FRAME_MS);
  const { x, y } = placeOf(findNodes((node) => button.test(pathOf(node)), ui)[0])!;
  // 30 below the middle, since the last tap comes 30 above it: the two lie 60 apart, and both are
  // meant for the same button.
  stage.input.tap(x, y + 30);
  await until(() => isOpen(brings));
  stage.input.tap(x, y + 30); // puts nothing away that he has not seen
  if (goes) stage.input.lastTouchTime = -Infinity; // he has put the phone aside
  await (goes ? until(() => !isOpen(brings)) : play(1000, LONG_FRAME_MS));
  const held = DC.getItemCostNum("GOLD");
  // The first tap has paid. Only with that known does an unchanged `held` at the end mean that
  // nothing was paid twice.
  expect(held).toBeLessThan(900);
  // If the reward has gone already, there is nothing to put away, and the tap further down is the
  // first to follow.
  if (!goes) stage.input.tap(x, y + 30);
  await play(150);
  stage.input.tap(x, y - 30); // a thumb comes down a little higher the second time
  await play(150);
  expect([isOpen(brings), DC.getItemCostNum("GOLD")]).toEqual([false, held]);
});

test("nor does it reach the window that its first half has opened", async () => {
  await startOnMainScreen();
  const [x, y] = [540, 2050];
  // The second row is the counterproof: after 400 the same tap closes the shop, so the point is
  // not simply a dead one when after 150 it stays open.
  for (const [pause, stays] of [
    [150, true],
    [400, false],
  ] as const) {
    stage.input.tap(x, y);
    FGUIManager.ins.createOrOpenPanel2(VQBoxShopView);
    await until(() => isOpen(VQBoxShopView));
    await play(pause);
    stage.input.tap(x, y);
    expect(isOpen(VQBoxShopView)).toBe(stays);
    FGUIManager.ins.closeAllPanel();
    await play(300);
  }
  // The same with a real button: the tap on `m_btn_yml` opens one window, and the second tap at
  // that place must not open a further one from it.
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQEquipView);
  const { ui } = await until(() => FGUIManager.ins.getActivePanel(UINameConst.VQEquipView.uiName));
  await play(400);
  const book = placeOf(ui.m_btn_yml)!;
  stage.input.tap(book.x, book.y);
  await until(() => isOpen(UINameConst.VQYaoMingLuMainView));
  await play(150);
  stage.input.tap(book.x, book.y);
  await play(150);
  expect(isOpen(UINameConst.VQYaoMingLuFettersView)).toBe(false);
});

test("nor does it reach what lies below the window that it closes, but for the next one's way out", async () => {
  const { main } = await startOnMainScreen();
  const { m_tanbao } = main.ui.m_midBtns;
  const { x, y } = placeOf(m_tanbao)!;
  let explored = 0;
  // Counts each click that gets through to the main screen, below both windows.
  m_tanbao.onClick(null, () => explored++);
  const windows: UIInfo<FUIBase>[] = [
    UINameConst.VQAutoExploreView,
    UINameConst.VQHeadTitleLimitView,
  ];
  for (const window of windows) {
    FGUIManager.ins.createOrOpenPanel2(window);
    await until(() => isOpen(window));
  }
  await play(400);
  // One tap for each of the two windows and one over. Even that last one, 150 after the tap
  // before, must leave `explored` at 0.
  for (let taps = 0; taps < 3; taps++) {
    stage.input.tap(x, y);
    await play(150);
  }
  expect([...windows.map(isOpen), explored]).toEqual([false, false, 0]);
});

test("it puts two celebrations away, and taps no button in the second", async () => {
  await startOnMainScreen();
  // On the button, the second tap must neither press it nor close the window, so `skinPreview`
  // stays; beside it, at 20, 400, the same tap closes it. Hence `onButton` is also the expected
  // result.
  for (const onButton of [true, false]) {
    FGUIManager.ins.show(skinPreview, [1, 1]);
    const { ui } = await until(() => FGUIManager.ins.getActivePanel(skinPreview.uiName));
    await play(800, LONG_FRAME_MS);
    const { x, y } = onButton ? placeOf(ui.m_btn_go)! : { x: 20, y: 400 };
    // Shown second, so it lies on top and takes the first of the two taps.
    FGUIManager.ins.show(VQGetRewardView, []);
    await until(() => isOpen(VQGetRewardView));
    await play(400);
    for (let taps = 0; taps < 2; taps++) {
      stage.input.tap(x, y);
      await play(150);
    }
    expect([VQGetRewardView, skinPreview].map(isOpen)).toEqual([false, onButton]);
  }
});

test("the popup that it puts away is followed by the next", async () => {
  await startOnMainScreen();
  for (const id of [1, 1]) E.ins.event(EventName.START_POPUP, [PopupType.VQGetFuyuan, id]);
  const first = await until(() => FGUIManager.ins.getActivePanel<FUIBase>(VQFuyuanGetView.uiName));
  await play(1000);
  // One deed for each tap: the first asks the server and leaves the popup open, the second closes
  // it. A tap that closes must get through although it follows so soon.
  const deeds = [() => ask(stage, eCmdType.heartbeat, {}), () => first.onClosePanel()];
  const [button] = findNodes((node) => /btn_confirm$/.test(pathOf(node)), first.ui);
  // Takes the button's other handlers away, which would otherwise run beside the deeds.
  button.offAll();
  button.on(NodeEvent.CLICK, null, () => deeds.shift()?.());
  const { x, y } = placeOf(button)!;
  for (const isThere of [true, false]) {
    stage.input.tap(x, y);
    expect(isOpen(VQFuyuanGetView)).toBe(isThere);
    await play(150);
  }
  // Two popups were asked for, so after the first is closed the same window must come again.
  await until(() => isOpen(VQFuyuanGetView));
});

test("what the exploration celebrates below his window takes no tap from it", async () => {
  await startOnMainScreen();
  await FGUIManager.ins.preload(VQFuyuanGetView); // it comes before what he buys
  VQAutoExploreMgr.ins.switchButton(true);
  FGUIManager.ins.createOrOpenPanel2(VQHangUpBunView);
  const { ui } = await until(() => FGUIManager.ins.getActivePanel(VQHangUpBunView.uiName));
  await play(800, LONG_FRAME_MS);
  const { x, y } = placeOf(ui.m_btn_fast)!;
  stage.input.tap(x, y);
  FGUIManager.ins.createOrOpenPanel2(VQFuyuanGetView, { args: 1, isActiveOpen: false });
  await until(() => isOpen(VQFuyuanGetView));
  FGUIManager.ins.closePanel(VQFuyuanGetView.uiName);
  // The celebration was closed without a tap, and nothing that keeps taps away may stay behind on
  // the button.
  expect(canTap(ui.m_btn_fast)).toBe(true);
});
