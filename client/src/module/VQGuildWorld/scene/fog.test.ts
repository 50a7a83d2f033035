/*
 * Plays the guild map from the main screen and checks two things: fog that opens while somebody
 * talks, and a bell that calls a monster. Both tests enter by the same tap, wait until the scene
 * runs and play a little longer before they read the view. The first works on the fog manager
 * itself and compares it with the id that SLGEventMgr holds; the second rings by the view's button
 * while the network is held, so that the answer comes at a chosen moment.
 */
import { expect, test } from "vitest";
import { tap, tapText, uiRoot } from "../../../../../engine";
import { play, until } from "../../../../../testing/bench";
import { startOnMainScreen } from "../../../../../testing/mainScreen";
import { CustomIndexEm, unionSLGType } from "../../../../message/enums";
import { DC } from "../../../manager/DataCenter";
import { FGUIManager, UINameConst } from "../../../manager/FGUI";
import { FakePlaySLGMgr } from "../../fakeWorld/mgr/tricks/FakePlaySLGMgr";
import { SLGEventMgr } from "../mgr/SLGEventMgr";
import type { FightReport } from "../mgr/VQGuildFightInfoMgr";

const OPENED = [CustomIndexEm.VQGuildOpenClouds, "19"] as const;

test("a part of the country opens with a talking cart; whoever leaves meanwhile is not ahead of the server", async () => {
  await startOnMainScreen({ inGuild: true, settings: { idleResidents: true } });
  tapText("探宝团");
  await until(() => FakePlaySLGMgr.ins.running);
  await play(600);
  const { cloudMgr: fog } = FakePlaySLGMgr.ins;
  const { ins } = SLGEventMgr;
  const view = FGUIManager.ins.getActivePanel(UINameConst.VQGuildWorldView.uiName)!;
  expect([fog._waitCloudIds, view.ui.m_btn_guide.visible]).toEqual([[], false]);
  const reports = [{ type: unionSLGType.monster }, { type: unionSLGType.mowu, eventGuid: "7" }];
  fog.onRadarCloudFightInfoAddCB(reports as FightReport[]);
  expect(fog._cloudFightInfoGuid).toBeNull();

  // Saved twice, kept once: the list under these two keys must not grow by a repeated id.
  fog.saveOpenCloudState("1");
  fog.saveOpenCloudState("1");
  expect(DC.getCustomData(...OPENED)).toEqual(["1"]);

  // What it has brought is told over its place, below a notch too.
  uiRoot.fit(60);
  void fog.showSuccessEff(540, 900, 1);
  // Left plus right edge is twice the middle, so this compares the badge's centre with (540, 900)
  // without halving anything.
  const badge = view.ui.m_box_title.getChildAt(0).localToGlobalRect();
  expect([badge.x + badge.right, badge.y + badge.bottom]).toEqual([2 * 540, 2 * 900]);

  ins.setGuildUnlockCloudId(1);
  // The catch turns a rejection into a word that can be compared at the end. Without it the
  // rejection would go unhandled, as nobody awaits the promise before clear().
  const opening = fog.unlock(2).catch(() => "left");
  await play(100);
  expect(fog.shownWords).toBe("巷口有家豆腐坊。");
  await play(2000);
  expect(fog.shownWords).toBe("我把它画成湖了，雾太白。");
  // The id is already 2 while the words are still shown. After clear() it must be back at 1, the
  // value set before the unlocking began.
  expect(ins.getGuildUnlockCloudId()).toBe(2);
  FakePlaySLGMgr.ins.clear();
  expect([await opening, ins.getGuildUnlockCloudId(), fog.shownWords]).toEqual(["left", 1, ""]);
});

test("the bell calls a monster to the tent, and leads there whoever still stands before the map", async () => {
  const BELL = 2735;
  const { network } = await startOnMainScreen({
    ...{ inGuild: true, settings: { idleResidents: true }, stock: { [BELL]: 2 } },
  });
  tapText("探宝团");
  await until(() => FakePlaySLGMgr.ins.running);
  await play(600);
  const { ui } = FGUIManager.ins.getActivePanel(UINameConst.VQGuildWorldView.uiName)!;
  const called = () => SLGEventMgr.ins.getUnionSLGEventDataListByType2(unionSLGType.zandou);
  const { VQGuildWorldInfoView: reports, VQGuildWorldTip2: tip } = UINameConst;
  for (const readsReports of [true, false]) {
    network.isHeld = true;
    tap(ui.m_btn_bell);
    if (readsReports) FGUIManager.ins.createOrOpenPanel2(reports, { isCloseOther: false });
    await play(600);
    network.isHeld = false;
    await play(1000);
    // Both rounds end with the same counts: the first ring makes one monster and takes one of the
    // two bells, the second adds none and takes none.
    expect([called().length, DC.getItemCostNum(BELL)]).toEqual([1, 1]);
    // A second ring leads to the same one. It stands before him, with what he can do about it.
    expect(FGUIManager.ins.getActivePanel(tip.uiName) === undefined).toBe(readsReports);
    // Both are closed, whichever was open, so that the second round starts before the bare map.
    for (const { uiName } of [reports, tip]) FGUIManager.ins.closePanel(uiName);
    await play(400);
  }
});
