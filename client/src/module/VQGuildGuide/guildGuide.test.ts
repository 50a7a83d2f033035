/*
 * Plays the guild's guides through on a running client with its server and checks when they start,
 * stop and end. The first two tests show that an open window holds the guide back until it is
 * closed, the third walks the guides to the player's own fight. Each begins by clearing the
 * recorded steps, so that the guides start from their first row. The third is one long chain: its
 * later parts rely on the record and the closed windows that the earlier ones leave.
 */
import { expect, test } from "vitest";
import { tap, tapText } from "../../../../engine";
import { play, until } from "../../../../testing/bench";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import { opened, tapThrough } from "../../../../testing/walking";
import { allGuilds } from "../../../../server/guilds";
import {
  CustomIndexEm,
  CustomKey,
  PopupType,
  unionSLGState,
  unionSLGType,
  VQModelGuideGuildType,
  VQModelGuideType,
} from "../../../message/enums";
import { InventoryAddGS2C } from "../../../message/game/Inventory";
import { isBusy } from "../../manager/busy";
import { DC } from "../../manager/DataCenter";
import { enumBlackboard } from "../../manager/DataCenter/enumBlackboard";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { FakePlaySLGMgr } from "../fakeWorld/mgr/tricks/FakePlaySLGMgr";
import { JumpView } from "../jump/JumpView";
import { PopupCtrl } from "../popup/PopupCtrl";
import { VQFloatPromptCtrl } from "../VQFloatPromptItem/VQFloatPromptCtrl";
import { SLGVisitMgr } from "../VQGuildWorld/mgr/SLGVisitMgr";
import { VQGuildSLGDataMgr } from "../VQGuildWorld/mgr/VQGuildSLGDataMgr";
import { VqMouldGuildMgr } from "../VQNoviceGuide/VqMouldGuildMgr";

/**
 * The path in the custom data to a record that maps each guide type to the index of its next row.
 */
const STEPS = [CustomIndexEm.Tessel, CustomKey.guildGuideSteps] as const;
const { Radar } = VQModelGuideGuildType;
const { NONE } = VQModelGuideType;
const views = UINameConst;

/** Does what the guide asks for, until it asks for nothing more. */
async function obey(): Promise<void> {
  const { ins } = VqMouldGuildMgr;
  // At most 200 rounds of 400 ms, so a guide that hangs fails the test's later checks instead of
  // looping for ever.
  for (let i = 0; i < 200 && ins.isGuide; i++) {
    const dialog = FGUIManager.ins.getActivePanel(views.VQDialogView.uiName);
    const target = FGUIManager.ins.getActivePanel(views.VQGuideView.uiName)?.option.target;
    if (dialog) tapText("跳过");
    else if (FGUIManager.ins.getActivePanel(views.VQGuildWorldCreatView.uiName)) {
      expect(FakePlaySLGMgr.ins.isCampHidden).toBe(true); // it falls into place at his word
      tapText("就扎这儿");
    } else if (target) tap(target);
    await play(400);
  }
}

test("whoever first comes to the map by a jump is led over it once he has closed what he came for", async () => {
  const { server } = await startOnMainScreen({ inGuild: true, settings: { idleResidents: true } });
  DC.setCustomData(...STEPS, {});
  FGUIManager.ins.closePanel(views.VQGuildMiragePreView.uiName);
  // The map is there before the window over it.
  await FGUIManager.ins.preload(views.VQGuildWorldView);
  JumpView.jump(1265);
  await until(() => FakePlaySLGMgr.ins.running);
  await play(1500);
  const open = (name: string) => FGUIManager.ins.getActivePanel(name) !== undefined;
  const { VQGuildBossMainView, VQDialogView } = views;
  expect([open(VQGuildBossMainView.uiName), open(VQDialogView.uiName)]).toEqual([true, false]);
  // Another guild's map has nothing of what he is to be shown.
  const { ins: map } = VQGuildSLGDataMgr;
  // The search must find a second guild; the ! relies on the server having one.
  const { id } = allGuilds(server).find((guild) => guild.id !== map.getSelfGuildId())!;
  SLGVisitMgr.ins.sendGetOtherGuildData(id);
  await until(() => map.curGuildId === id);
  FGUIManager.ins.closePanel(VQGuildBossMainView.uiName);
  await play(2000);
  // The window is closed, but the guide begins only on his own guild's map.
  expect(VqMouldGuildMgr.ins.isGuide).toBe(false);
  map.changeGuildById(map.getSelfGuildId());
  await until(() => VqMouldGuildMgr.ins.isGuide && open(VQDialogView.uiName));
});

test("whoever comes to the map for its activities sees to them and to what they lead to before a guide begins", async () => {
  await startOnMainScreen({ cLv: 14, inGuild: true, settings: { idleResidents: true } });
  DC.setCustomData(...STEPS, {});
  FGUIManager.ins.closePanel(views.VQGuildMiragePreView.uiName);
  const isTold = () => FGUIManager.ins.getActivePanel(views.VQDialogView.uiName) !== undefined;
  await tapThrough("菜单", "团活动", "寻遗迹");
  await opened(views.VQGuildRuinHuntView);
  // What he gains there is told there.
  const gain = new InventoryAddGS2C();
  gain.addCurrency("GOLD", 5);
  // The gain opens a reward window, whose closing is one more change of the top window that must
  // not start the guide.
  DC.onInventoryData(gain);
  (await opened(views.VQGetRewardView)).onClosePanel();
  await play(12_000);
  expect(isTold()).toBe(false);
  // The guide is expected only after both windows are gone.
  for (const view of [views.VQGuildRuinHuntView, views.VQGuildWorldModuleView])
    FGUIManager.ins.closePanel(view.uiName);
  await until(isTold);
});

test("a new member is led over the map, a shop stops the guide, and only a fight that he wins ends it", async () => {
  await startOnMainScreen({ inGuild: true, settings: { idleResidents: true } });
  DC.setCustomData(...STEPS, {});
  // News of the day would make the guide wait.
  FGUIManager.ins.closePanel(views.VQGuildMiragePreView.uiName);
  const { ins } = VqMouldGuildMgr;
  tapText("探宝团");
  await until(() => FakePlaySLGMgr.ins.running && ins.isGuide);
  const story = await until(() => FGUIManager.ins.getActivePanel(views.VQDialogView.uiName));
  // Clicks on to the second line, so that the check of showIndex below can tell a resumed story
  // from one begun again.
  while (story.showIndex === 0) story.onClick();

  FGUIManager.ins.createOrOpenPanel2(views.VQMailView, { isCloseOther: false });
  await until(() => ins.isStop);
  expect(isBusy("guide")).toBe(false);
  FGUIManager.ins.closePanel(views.VQMailView.uiName);
  await until(() => !ins.isStop);
  expect(story.showIndex).toBe(1);
  // A popup that comes meanwhile waits for the guide, and the guide not for it.
  E.ins.event(EventName.START_POPUP, [PopupType.Settlement, new InventoryAddGS2C()]);
  await obey();
  // Each number is the index of the next row: 1 for type 3 means that the radar guide has finished
  // its first row and now waits for the player.
  expect(DC.getCustomData(...STEPS)).toEqual({ 1: 2, 2: 5, 3: 1 });
  // Empties the queue of the popup sent above, which would disturb the isToCome checks below.
  PopupCtrl.ins.getQueue(PopupType.Settlement)!.executorArr.length = 0;
  expect(DC.getBoardVal(enumBlackboard.GuideState)).toBeFalsy();

  // What he takes before he has closed anything is told at once, and no list repeats it afterwards.
  FGUIManager.ins.createOrOpenPanel2(views.VQGuildGiftMainView, { isCloseOther: false });
  const gain = new InventoryAddGS2C();
  gain.addCurrency("GOLD", 5);
  DC.onInventoryData(gain);
  await play(500);
  expect(VQFloatPromptCtrl.ins.item2Arr).toHaveLength(1);
  expect(PopupCtrl.ins.isToCome(PopupType.Settlement)).toBe(false);
  FGUIManager.ins.closePanel(views.VQGuildGiftMainView.uiName);
  await play(500);
  // The same gain again, now after a window was closed: this time the reward popup is queued.
  DC.onInventoryData(gain);
  expect(PopupCtrl.ins.isToCome(PopupType.Settlement)).toBe(true);
  await until(() => FGUIManager.ins.getActivePanel(views.VQGetRewardView.uiName));
  FGUIManager.ins.closePanel(views.VQGetRewardView.uiName);

  // Its last step is the player's own fight.
  DC.setCustomData(...STEPS, { 1: 2, 2: 5, 3: 3 });
  // The old guide must go first, so that a new one reads the record just written and starts at
  // index 3, the fight.
  ins.clearData(Radar);
  const radar = ins.initData(Radar)!;
  FGUIManager.ins.createOrOpenPanel2(views.VQGuildWorldTeamCreate, {
    ...{ args: [undefined, undefined, VQGuildSLGDataMgr.ins.events[0]], isCloseOther: false },
  });
  await until(() => FGUIManager.ins.getActivePanel(views.VQGuideView.uiName)?.option.target);
  expect(ins.isGuide).toBe(true);
  // Closing the team window makes the guide listen for the fight and lets the player go.
  FGUIManager.ins.closePanel(views.VQGuildWorldTeamCreate.uiName);
  await play(1000);
  // The type and state given here pass hasFought, so its answer depends on the name alone.
  const army = (isWin: boolean, username = DC.selfVo.username) =>
    E.ins.event(EventName.VQ_SLG_ARMY_LINE_STATE_CHANGE, [
      0,
      { type: unionSLGType.jijie, state: unionSLGState.gohome, username, isWin } as never,
    ]);
  // Another's victory is passed over; his own defeat ends the listening but leaves the step at 3.
  army(true, "somebody");
  army(false);
  await play(100);
  expect([radar.curStep, ins.curGuideType]).toEqual([3, NONE]);
  expect(FGUIManager.ins.getActivePanel(views.MaskView.uiName)).toBeFalsy();

  // He need not wait on the map for a rally that takes minutes.
  FGUIManager.ins.closePanel(views.VQGuildWorldView.uiName);
  // With the guide gone, noteVictory alone hears the win and records 3 + 1 = 4.
  await until(() => ins.dataArr.size === 0);
  army(true);
  expect(DC.getCustomData(...STEPS)).toEqual({ 1: 2, 2: 5, 3: 4 });
});
