/*
 * Runs the reward view inside a started game and checks what it lists, when it closes, how it
 * holds up auto exploration and how it takes turns with the flaring special finds. Rewards enter
 * by the settlement popup, by an inventory delta or by opening the panel directly. Time is
 * advanced by play, so several waits below are chosen to fall just before or after the view's own
 * delays.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { drag, tap, textsOnScreen } from "../../../../engine";
import { play, until } from "../../../../testing/bench";
import { startGame } from "../../../../testing/startGame";
import { opened } from "../../../../testing/walking";
import { PopupType, SoundEnum } from "../../../message/enums";
import { InventoryAddGS2C } from "../../../message/game/Inventory";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { SoundUtils } from "../../manager/SoundUtils";
import { VQItemTbl } from "../../tbl";
import { ItemMgr } from "../item/ItemMgr";
import { JumpView } from "../jump/JumpView";
import { PopupCtrl } from "../popup/PopupCtrl";
import { VQAutoExploreMgr } from "../VQAutoExplore/VQAutoExploreMgr";
import { GetRewardMgr } from "./GetRewardMgr";

const MAILS = 1333;
const openView = () => FGUIManager.ins.getActivePanel(UINameConst.VQGetRewardView.uiName);
const start = (data: unknown) => E.ins.event(EventName.START_POPUP, [PopupType.Settlement, data]);

/**
 * Takes the first rows of the item table, 2 of each, so a smaller delta holds a part of the items
 * of a larger one.
 */
function gains(count: number, z7z8Str = ""): InventoryAddGS2C {
  const inv = InventoryAddGS2C.with({ z7z8Str });
  for (const { id } of VQItemTbl.getAllCfg().slice(0, count)) inv.addItem(id, 2);
  return inv;
}

beforeEach(async () => void (await startGame()));

test("a gain shows without its costs, and a tap beside it tells its source's waiters", async () => {
  const closed = vi.fn();
  E.ins.on(EventName.SETTLEMENT_VIEW_CLOSED2, null, closed);
  const delta = Object.assign(new InventoryAddGS2C().addItem(201, 7), { z7z8Str: "box" });
  // A negative amount is a cost and must be missing from the list below.
  delta.addCurrency("GOLD", -5);
  DC.onInventoryData(delta);
  const { ui } = await until(openView);
  await play(500);
  expect(ui.m_list_reward.cells.map((cell) => cell.m_name.text)).toEqual([
    ItemMgr.getItemName(201),
  ]);

  // The icon keeps its tap to itself, so the view stays; the name beside it passes the tap on and
  // closes the view.
  tap(ui.m_list_reward.cells[0].m_item);
  expect(openView()).toBeDefined();
  tap(ui.m_list_reward.cells[0].m_name);
  expect(openView()).toBeUndefined();
  // The source's tag comes with the event exactly once.
  expect(closed.mock.calls).toEqual([["box"]]);
});

test("several deltas are one summary, and one without gains ends at once", async () => {
  start(new InventoryAddGS2C());
  expect(PopupCtrl.ins.isRunningPopOpen(PopupType.Settlement)).toBe(false);
  start([gains(1), gains(2)]);
  const { cells } = (await until(openView)).ui.m_list_reward;
  // The first item is in both deltas, 2 and 2, and the second in one.
  expect(cells.map((cell) => cell.m_item.m_count.text)).toEqual(["4", "2"]);
});

test("whoever goes on to a page from its list is told there what comes next", async () => {
  start(gains(1));
  await until(openView);
  JumpView.jump(MAILS);
  await opened(UINameConst.VQMailView);
  await play(600);
  start(gains(2));
  expect((await until(openView)).ui.m_list_reward.numItems).toBe(2);
  expect(FGUIManager.ins.topPageName).toBe(UINameConst.VQGetRewardView.uiName);
});

test.each([
  { count: 10, tag: "", animates: true, sound: SoundEnum.VQ_GET_REWARD_SOUND },
  { count: 11, tag: "DeputyExchangeMSG-2", animates: false, sound: 10135 },
])("$count entries: animates $animates, sound $sound", async ({ count, tag, animates, sound }) => {
  const played = vi.spyOn(SoundUtils.ins, "playSoundById");
  start(gains(count, tag));
  const list = (await until(openView)).ui.m_list_reward;
  // Ten entries come in one after another, so the last is still unseen and the list locked; eleven
  // are there at once.
  expect([list.touchable, list.cells.at(-1)!.alpha]).toEqual(animates ? [false, 0] : [true, 1]);
  expect(played).toHaveBeenCalledWith(sound);
  // Long enough for the entrance of all ten to end and unlock the list.
  await play(1000);
  expect([list.touchable, list.cells.at(-1)!.alpha]).toEqual([true, 1]);
});

test("auto-exploration waits for it two seconds, and then goes on", async () => {
  const exploration = VQAutoExploreMgr.ins;
  exploration.autoBtnState = true;
  start(gains(1));
  await until(openView);
  await play(1900);
  expect(exploration._isAutoExplorePaused).toBe(true);
  // 1900 and 200 ms together pass the 2000 ms after which the view closes.
  await play(200);
  expect([openView(), exploration._isAutoExplorePaused]).toEqual([undefined, false]);
});

test("whoever scrolls through a long list meanwhile has time to read it", async () => {
  VQAutoExploreMgr.ins.autoBtnState = true;
  start(gains(30));
  const { ui } = await until(openView);
  await play(1500);
  drag(ui.m_list_reward, 0, -200);
  // 4500 ms in all, more than twice the usual delay, yet the drag has kept the view open.
  await play(3000);
  expect(openView()).toBeDefined();
  await until(() => !openView());
});

test("only artifacts of that id are marked as extras", () => {
  // The item has the same id as the first artifact, and must stay unmarked.
  const inv = new InventoryAddGS2C().addItem(3001, 1);
  for (const id of [3001, 3002]) inv.addArtifact(id, 1);
  const entries = GetRewardMgr.parseVQData(inv);
  GetRewardMgr.ins.changeData(3001, true);
  expect(entries.map((entry) => entry.isextra)).toEqual([false, true, false]);
});

test("special finds flare up one after another, never over a celebration, and leave nothing behind", async () => {
  const shown = () => ["玉宝箱", "金锁木匣"].filter((name) => textsOnScreen().includes(name));
  for (const id of [305, 314]) E.ins.event(EventName.VQ_SHOW_ITEM, { id });
  await play(500);
  expect(shown()).toEqual(["玉宝箱"]);
  const args = GetRewardMgr.parseVQData(gains(1));
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGetRewardView, { args });
  await until(openView);
  await play(500);
  expect(shown()).toEqual([]);
  openView()?.close();
  // The chest was cut short by the list, so it is shown once more before the casket has its turn.
  for (const names of [["玉宝箱"], ["金锁木匣"], []]) {
    await play(500);
    expect(shown()).toEqual(names);
    await play(1400);
  }
});

test("a list's own finds flare up ahead of it, and the others once it has been read", async () => {
  const shown = () => ["玉宝箱", "银灯奖章"].filter((name) => textsOnScreen().includes(name));
  const [chest, medal] = [305, 7402];
  start(new InventoryAddGS2C().addItem(chest, 1));
  // Not part of the list, so it has to wait until the list is closed.
  E.ins.event(EventName.VQ_SHOW_ITEM, { id: medal });
  await play(500);
  expect([shown(), openView()]).toEqual([["玉宝箱"], undefined]);
  await until(openView);
  await play(500);
  expect(shown()).toEqual(["玉宝箱"]); // a row of the list
  openView()?.close();
  await play(1000);
  expect(shown()).toEqual(["银灯奖章"]);
});
