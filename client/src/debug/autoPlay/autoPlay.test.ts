/*
 * Tests the automation against a started game and its server-side player, moving the game's time
 * on with `play`. The first tests run whole flows and compare the day's counters before and after,
 * the middle ones check single popup executors through `GM_ViewMgr`, and the last two cover the
 * six-fold speed. `playUntil` and `untilDone` do the waiting for the flows, with a limit on the
 * game's time. Tests that need the popups closed set `canUseGM` themselves, except the first,
 * which goes through the overlay.
 */
import { afterEach, expect, test } from "vitest";
import { clock, component, group, stack, tap, tapText } from "../../../../engine";
import { freshStart, play, until } from "../../../../testing/bench";
import { expectBackOnMainScreen } from "../../../../testing/fights";
import { heard, notices } from "../../../../testing/heard";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import { startGame } from "../../../../testing/startGame";
import { opened } from "../../../../testing/walking";
import { clearStorey } from "../../../../server/features/petTower";
import type { Player } from "../../../../server/Player";
import { grant, newEquip } from "../../../../server/players";
import type { DailyLevelRecord } from "../../../message/vq/playModeData";
import { zvCfg } from "../../../cfg/zvCfg";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { FGUIManager, FUIBase, UINameConst } from "../../manager/FGUI";
import { views } from "../../manager/FGUI/UIInfo";
import { DialogCtrl } from "../../module/VQDialog/DialogCtrl";
import { FakeWorldMgr } from "../../module/fakeWorld/mgr/FakeWorldMgr";
import { GM_Ctr } from "../../module/GM/GM_Ctr";
import { FGUITipsManager } from "../../module/Tips/FGUITipsManager";
import { VQDailyLevelMgr } from "../../module/VQDailyLevel/VQDailyLevelMgr";
import { wornAt } from "../../module/VQEquip/slots";
import { VQFastBommCtr } from "../../module/VQMain/boom/VQFastBommCtr";
import { VQPetTowerUtils } from "../../module/VQPetTower/VQPetTowerUtils";
import { VQReddotConst } from "../../module/VQReddot/VQReddotConst";
import { VQReddotManager } from "../../module/VQReddot/VQReddotManager";
import type { ItemPair } from "../../tbl";
import { GM_FastBoomModule } from "./GM_FastBoomModule";
import { GM_ModuleMgr } from "./GM_ModuleMgr";
import { GM_PowerModule } from "./GM_PowerModule";
import { GM_ViewMgr } from "./GM_ViewMgr";
import { GM_VQCopyModule } from "./GM_VQCopyModule";
import { toggleFastWorld } from "./toggleFastWorld";

// The first test sets this global; the others should not inherit it.
afterEach(() => void (zvCfg.debugLayer = undefined));

/** The game's time, which six-fold fights pass quickly. */
const LONGEST_ROUND_MS = 300_000;

async function playUntil(test: () => boolean): Promise<void> {
  // The condition is tested before the limit, so one that holds already costs no time.
  for (let waited = 0; !test(); waited += 200) {
    // On a timeout the message names the flows that are still queued, the one that is stuck first.
    expect(waited, `still at ${[...GM_ModuleMgr.ins.modules.keys()]}`).toBeLessThan(
      LONGEST_ROUND_MS,
    );
    await play(200);
  }
}

/**
 * `removeExecutor` deletes the name and calls `onRemove` in one go, so an empty map also means
 * that the last flow has released its views.
 */
const untilDone = () => playUntil(() => GM_ModuleMgr.ins.modules.size === 0);

type Records = Record<string, DailyLevelRecord>;

const withLevels = (records: Records) => (player: Player) => {
  // Merged into the state on the server: kinds that are not named keep what they had.
  Object.assign(
    player.states.get("dailyLevels", () => ({}) as Records, player),
    records,
  );
};
/**
 * Two is also the count at which kind 1 stops in the tests below, so kinds 2 and 3 start the day
 * with nothing left.
 */
const used = { dayCount: 2, cleared: 0 };

test("the whole daily round, from the overlay, past every popup and back to the main screen", async () => {
  zvCfg.debugLayer = true;
  const { player } = await startOnMainScreen({
    prepare(it) {
      // Kind 1 has one entry left for the challenge flow to use.
      withLevels({ 1: { dayCount: 1, cleared: 1 }, 2: used, 3: used })(it);
      it.data.bagData.deputyBagData.deputyArr.length = 4; // one short of a full lineup
    },
    inGuild: true,
  });
  // Listening starts before the flows, since the guild shop's window is closed again by the time
  // of the checks.
  const windows = heard(EventName.OPEN_CLOSE_PANEL);
  tapText("调试");
  await until("自动游玩");
  tapText("自动游玩");
  const { ui } = await opened(UINameConst.VQGMGView);
  const told = notices();
  // With nothing ticked there is a notice, and no flow is queued.
  tapText("一键执行");
  expect([told, GM_ModuleMgr.ins.modules.size]).toEqual([["请选择要执行的操作"], 0]);

  tapText("六倍速");
  // This ticks both daily level flows. The challenge comes first and uses the last entry, so the
  // sweep finds nothing to do and has to end by itself.
  for (const flow of ui.m_list_oneKey.cells) tap(flow);
  tapText("一键执行");
  // One storey is cleared by a real fight before the climb is cut short.
  await playUntil(() => VQPetTowerUtils.tower.layer > 1);
  player.send(clearStorey(player, [100, 0, 0, 0, 0])); // nearly all have fallen
  await untilDone();
  await playUntil(() => FGUIManager.ins.topPageName === "VQMainView");
  await expectBackOnMainScreen();

  // Two refreshes are the limit that `GM_PowerModule` sets itself.
  expect(DC.selfVo.shopData.drc).toBe(2);
  expect(windows).toContainEqual([EventName.OPEN_CLOSE_PANEL, true, "VQRedeemShopView"]);
  const { dayCount, dailyArr } = DC.selfVo.z7z8Data.boomData;
  expect([dayCount, dailyArr]).toEqual([6, [1, 2, 3, 4, 5]]);
  // `cleared` has risen along with `dayCount`: the last entry was fought and won.
  expect(VQDailyLevelMgr.ins.records[1]).toEqual({ dayCount: 2, cleared: 2 });
  const { start, rewardLayer, layerMax } = VQPetTowerUtils.tower;
  // Rewards claimed up to the highest storey are the condition on which the tower flow ends.
  expect([start, rewardLayer]).toEqual([true, layerMax]);
  // What the client shows must agree with the server after all the spending and claiming.
  expect(DC.selfVo.currency).toEqual(player.data.currency);
});

test("a sweep needs no fight; without a guild and refreshes to pay for, no shop is opened", async () => {
  await startOnMainScreen({
    prepare: withLevels({ 1: { dayCount: 0, cleared: 1 }, 2: used, 3: used }),
    stock: { GOLD: 9 },
  });
  // Without this `addGM` would return early, and popups on the way would stay open.
  GM_Ctr.ins.canUseGM = true;
  const windows = heard(EventName.OPEN_CLOSE_PANEL);
  for (const flow of [new GM_PowerModule(), new GM_VQCopyModule(false)])
    GM_ModuleMgr.ins.addExecutor(flow);
  await untilDone();
  expect(VQDailyLevelMgr.ins.records[1]?.dayCount).toBe(2);
  // Each recorded entry is the event, whether the panel opened, and its name.
  const names = windows.map(([, , name]) => name);
  for (const name of ["VQBlackMarketView", "VQRedeemShopView", "VQCombat"])
    expect(names).not.toContain(name);
});

test("what has grown back is spent at the bowl the same day, though its dot stays dark", async () => {
  await startOnMainScreen();
  const { mainFastCost } = VQReddotConst;
  // Puts the dot out beforehand. The flow goes by `canSpend`, so it must spend all the same.
  VQReddotManager.ins.setReddotCount(mainFastCost, 0, true);
  // `canUseGM` is not set here, so the reward popups are left to the flow's own `SpoilsExecutor`.
  GM_ModuleMgr.ins.addExecutor(new GM_FastBoomModule());
  await untilDone();
  const { spend, canSpend } = VQFastBommCtr.ins;
  expect([spend.dayCount > 0, canSpend]).toEqual([true, false]);
});

test("a story that is shown already is read to its end; a window that comes again has its time anew", async () => {
  await startOnMainScreen();
  const { VQDialogView, VQGetRewardView } = UINameConst;
  // The story opens before the automation is on, so it can be found just by the loop over open
  // panels in `addGM`.
  DialogCtrl.ins.showNow(8102);
  await opened(VQDialogView);
  GM_ViewMgr.ins.addGM();
  await play(1000);
  expect(FGUIManager.ins.getActivePanel(VQDialogView.uiName)).toBeDefined(); // not allowed yet
  GM_Ctr.ins.canUseGM = true;
  // The refused call above left `isOn` false, which is why this second one takes effect.
  GM_ViewMgr.ins.addGM();
  await until(() => !FGUIManager.ins.getPanel(VQDialogView.uiName));

  const isOpen = () => FGUIManager.ins.getActivePanel(VQGetRewardView.uiName) !== undefined;
  FGUIManager.ins.createOrOpenPanel2(VQGetRewardView);
  await until(isOpen);
  await play(500);
  FGUIManager.ins.closePanel(VQGetRewardView.uiName);
  FGUIManager.ins.createOrOpenPanel2(VQGetRewardView);
  await play(500);
  // A second has passed since the first window opened, but half a second since this one did. A
  // timer left over from the first would have closed it by now.
  expect(isOpen()).toBe(true);
  await play(500);
  // Now the second window has had its own full second.
  expect(isOpen()).toBe(false);
});

test("each better piece that is offered is put on, also one that takes a suit apart", async () => {
  const offered = [409150, 409270];
  await startGame({
    player: "seasoned",
    prepare(player) {
      player.data.equipData.equipPosArr.forEach((slot, at) => {
        // Every slot wears something to compare with: slot 0 gets 401170, slot 1 gets 401270, and
        // so on.
        slot.equArr = [newEquip(player, 401170 + at * 100)];
      });
      grant(
        player,
        offered.map((id): ItemPair => [id, 1]),
      );
    },
  });
  GM_Ctr.ins.canUseGM = true;
  GM_ViewMgr.ins.addGM();
  // The granted pieces are looked up in the client's bag by their configuration id, since the
  // offer takes the pieces themselves.
  const newEquips = DC.getBagData().equipArr.filter(({ cfgId }) => offered.includes(cfgId));
  const offer = FGUITipsManager.ins.getData(EventName.VQ_NEW_EQUIP_VIEW);
  Object.assign(offer, { newEquips }).show();
  // Both offered pieces must end up worn, in slots 1 and 2, so the second offer has to be handled
  // after the first.
  await until(() => [1, 2].every((slot) => offered.includes(wornAt(slot)?.cfgId ?? 0)));
  await until(() => !FGUIManager.ins.getActivePanel(UINameConst.VQEquipCompareView.uiName));
});

test("a locked room is tapped once, when it has opened", async () => {
  freshStart();
  GM_Ctr.ins.canUseGM = true;
  GM_ViewMgr.ins.addGM();
  const taps: number[] = [];
  class Room extends FUIBase {
    /**
     * A panel with nothing but the mask, which is the control that the tap is expected on.
     */
    static override ui = component("VQCommon", "Room", group({}, { m_mask: stack({}, {}) }));
    _sk = {};
    /**
     * The test itself decides when the room opens.
     */
    _lock = true;
    override onAwake(): void {
      this.ui.getChild("m_mask")?.onClick(this, () => taps.push(clock.now));
    }
  }
  // The name has to match the plain string under which `viewMap` holds this executor.
  const { VQMiBaoRoomView } = views({ VQMiBaoRoomView: { view: async () => Room } });
  FGUIManager.ins.createOrOpenPanel2(VQMiBaoRoomView);
  const room = await opened(VQMiBaoRoomView);
  await play(3000);
  // Three seconds behind the lock must bring no tap at all.
  expect(taps).toHaveLength(0);
  room._lock = false;
  await play(3000);
  // Exactly one tap in the next three seconds: the executor notices the change and then stops.
  expect(taps).toHaveLength(1);
});

test("at six-fold no other speed is heard, until it is switched back", () => {
  freshStart();
  const world = FakeWorldMgr.ins;
  const speeds = [];
  // The third pass asks for 3 right after switching to six-fold, and the speed must stay at 6.
  for (const ask of [undefined, 0.5, 3]) {
    toggleFastWorld();
    if (ask) world.setTimeScale(ask);
    speeds.push(world.timeScale);
  }
  // Pins exploration's speed and asks for 1, as a way to see which of the two wins.
  const explore = () => {
    world.pinnedSpeed = zvCfg.AUTO_EXPLORE_SPEED;
    world.setTimeScale(1);
    speeds.push(world.timeScale);
  };
  explore();
  toggleFastWorld();
  speeds.push(world.timeScale);
  explore();
  // The first three come from the loop. Then exploration asks at six-fold and is ignored, the
  // toggle leads back to 1, and exploration asks again and gets its own speed.
  expect(speeds).toEqual([6, 1, 6, 6, 1, zvCfg.AUTO_EXPLORE_SPEED]);
});

test("the panel tells what is on, and goes from auto exploration's pace to six-fold at one tap", async () => {
  freshStart();
  const world = FakeWorldMgr.ins;
  world.pinnedSpeed = zvCfg.AUTO_EXPLORE_SPEED;
  world.setTimeScale(1);
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGMGView);
  const { ui } = await opened(UINameConst.VQGMGView);
  // Row 1 of the switches is the six-fold one; its mark is read together with the real speed.
  const seen = () => [ui.m_list_opera.cellAt(1)?.m_on.selectedIndex, world.timeScale];
  const before = seen();
  tapText("六倍速");
  // One tap passes through the usual speed to 6, and the row is redrawn as on.
  expect([before, seen()]).toEqual([
    [0, zvCfg.AUTO_EXPLORE_SPEED],
    [1, 6],
  ]);
});
