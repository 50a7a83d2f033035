/*
 * Checks what the player sees of the cave. The first tests feed log entries and grids straight
 * into `CaveLog` and `CaveField`, without a server; the later ones start the whole game and go
 * through a jump or through taps. Animations run on played time, so each `play` decides whether a
 * check sees the state before, during or after one. The long test is a single path from the main
 * screen through digging, rewards and the shop, and each part leaves the panels and coins that the
 * next one starts from.
 */
import { expect, test } from "vitest";
import { loadTables } from "../../../../tables";
import { tap, tapText, textsOnScreen, uiRoot } from "../../../../engine";
import { startHeadless } from "../../../../engine/headless";
import { foundGuild } from "../../../../server/guilds";
import { play, until } from "../../../../testing/bench";
import { expectSameStock } from "../../../../testing/commands";
import { notices } from "../../../../testing/heard";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import { eUnionLog } from "../../../message/enums";
import { type CaveCell, UI_VQGuildWorldCaveView } from "../../../res/ui/VQGuildWorldCave";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { FakePlaySLGMgr } from "../fakeWorld/mgr/tricks/FakePlaySLGMgr";
import { JumpView } from "../jump/JumpView";
import { VQFloatPromptCtrl } from "../VQFloatPromptItem/VQFloatPromptCtrl";
import { CaveField } from "./CaveField";
import { CaveLog } from "./caveLog";
import { gemsOf, mapOfLevel } from "./rules";
import { VQGuildCaveMgr } from "./VQGuildCaveMgr";

// The tests without a game need the tables too, so they are loaded before any test runs.
loadTables();

const CAVE = 1263;
/**
 * An entry is the name followed by four numbers. The last is the luck, 1 for the cat and 2 for the
 * pig.
 */
const dug = (str: string) => ({ type: eUnionLog.cave, str }) as never;

test("the log names who has dug what, two lines at a time", () => {
  const log = new CaveLog();
  expect(log.texts).toEqual([]);
  // The name has spaces of its own, so it must be read as everything before the last four parts.
  log.collect([dug("灯 下 客 1 3 2 0")]);
  expect(log.texts).toEqual(["灯 下 客挖到了埋藏的宝石"]);
  log.collect([]);
  const fresh = new CaveLog();
  fresh.collect([dug("石敢 1 1 5 0"), dug("阿满 1 1 1 1"), dug("阿满 1 1 1 2")]);
  const second = "天降好运，阿满挖到了招财灵猫";
  // The later entry stands on top, and the third one waits for its turn.
  expect(fresh.texts).toEqual([second, "石敢挖了挖,一无所获"]);
  fresh.step();
  expect(fresh.texts).toEqual(["天降好运，阿满挖到了小金猪", second]);
  // After the last pair the log starts over with the first two, instead of pairing the last entry
  // with the first.
  fresh.step();
  expect(fresh.texts).toEqual([second, "石敢挖了挖,一无所获"]);
});

test("who has come upon a gem is seen once the earth over it has gone", async () => {
  startHeadless();
  const block = uiRoot.addChild(UI_VQGuildWorldCaveView.create()).m_block;
  const field = new CaveField(block, () => {});
  const map = mapOfLevel(1)!;
  const [[x, y]] = gemsOf(map)[0].cells;
  // An untouched layer is shown first, so that the next call is a change to animate and not the
  // opening state.
  field.show({ cfgId: map.id, grids: {} });
  // A grid holds who dug the cell, whether he has taken his share, and whether his was the first
  // cell of its gem.
  field.show({ cfgId: map.id, grids: { [`${x}-${y}`]: ["阿满", false, true] } });
  expect(block.m_heads.numChildren).toBe(0);
  await play(1500);
  expect(block.m_heads.numChildren).toBe(1);
});

test("a layer that caves in before the diggers' eyes has all of its earth again", async () => {
  startHeadless();
  const block = uiRoot.addChild(UI_VQGuildWorldCaveView.create()).m_block;
  const field = new CaveField(block, () => {});
  const cfgId = mapOfLevel(1)!.id;
  field.show({ cfgId, grids: {} });
  field.show({ cfgId, grids: { "1-1": ["阿满", false, false] } });
  const earthSeen = () => {
    const { m_earth } = block.m_cells.children[0] as CaveCell;
    // Both are checked, as earth can be gone by being hidden or by having faded out.
    return m_earth.internalVisible && m_earth.alpha === 1;
  };
  await play(1500);
  expect(earthSeen()).toBe(false);
  // The map is the same as before, so only the emptied grids tell that the layer has been reset.
  // The earth must be back at once, without any time played.
  field.show({ cfgId, grids: {} });
  expect(earthSeen()).toBe(true);
});

test("a jump does not lead into the cave of a guild that is too young for it", async () => {
  const { bar } = await startOnMainScreen({
    prepare: (leader) => foundGuild(leader, "点灯人", { level: 4 }),
  });
  const page = bar.getSelectIdx();
  // Listening starts before the jump, or the notice could be missed.
  const said = notices();
  JumpView.jump(CAVE);
  await until(() => said.includes("探宝团5级开启"));
  // Gives a panel that was opened by mistake the time to appear.
  await play(600);
  const cave = FGUIManager.ins.getPanel(UINameConst.VQGuildWorldCaveView.uiName);
  expect([cave, bar.getSelectIdx()]).toEqual([undefined, page]);
});

test("by taps a layer is dug out, its finder is paid, and the next one comes down", async () => {
  const { network, player } = await startOnMainScreen({
    settings: { idleResidents: true },
    prepare: (leader) => foundGuild(leader, "点灯人", { level: 5 }),
  });
  tapText("探宝团");
  await until(() => FakePlaySLGMgr.ins.running);
  await play(1500);
  FGUIManager.ins.closePanel(UINameConst.VQGuildMiragePreView.uiName);
  await play(600);
  tapText("去处");
  await until("进洞");
  await play(600);
  tapText("进洞");
  const { uiName } = UINameConst.VQGuildWorldCaveView;
  const view = await until(() => FGUIManager.ins.getActivePanel(uiName));
  await play(600);
  // Nothing is dug yet, so the tap explains the buried gem instead of fetching a share.
  tap(view.ui.m_gemBg.cells[0]);
  await until("还埋着，照它的形状挖齐才出来");
  const columns = mapOfLevel(1)!.size[0];
  const cells = view.ui.m_block.m_cells.children;
  const gems = gemsOf(mapOfLevel(1)!).flatMap((gem) => gem.cells);
  // The cells of all gems in one row; digging these is enough to finish the layer, and the rest of
  // the earth may stay.
  for (const [stroke, [x, y]] of gems.entries()) {
    network.isHeld = stroke === 0; // the second one is made ahead of its answer
    // What a golden pig has blown open needs no stroke.
    if (VQGuildCaveMgr.ins.caveData?.level === 1) tap(cells[x - 1 + (y - 1) * columns]);
    await play(100);
  }
  // The data is ahead of the picture here: the view still shows layer 1, and the log has no line
  // yet.
  expect([view.showLevel, ...textsOnScreen(view.ui.m_list_log)]).toEqual([1]);
  // What he has dug up is told beside the earth, not over it.
  const { item2Arr: gains } = VQFloatPromptCtrl.ins;
  await until(() => gains.length > 0);
  const { y: top } = view.ui.m_block.localToGlobal(0, 0);
  // Compares lower edges with the top of the earth. With the top at 400, a line at 350 that is 40
  // high ends at 390 and passes.
  expect(gains.filter(({ item: { y, height } }) => y + height > top)).toEqual([]);
  await play(4000);
  expect(textsOnScreen(view.ui.m_list_log)).toHaveLength(2);
  expect([view.showLevel, view.gotoNextLayerEffPlaying]).toEqual([2, false]);
  expect(textsOnScreen()).toContain("第2层");
  // The finders of layer 1 stay in front although layer 2 is shown, because his share still waits
  // there. Once he has taken it, layer 2 takes their place.
  expect(view.finderRewardDataArr[0]).toMatchObject({ level: 1, isFound: true });
  tap(view.ui.m_gemBg.cells[0]); // takes his share of every gem
  await play(400);
  expect(view.finderRewardDataArr[0].level).toBe(2);
  FGUIManager.ins.closePanel(UINameConst.VQGetRewardView.uiName);
  await play(600);

  tapText("层奖");
  await play(400);
  expect(view.ui.m_effects.container.visible).toBe(false); // dug coins lie in the cave, not on its rewards
  const coins = DC.getItemCostNum("CAVEGOLD");
  tap(view.ui.m_list_reward.cells[0].m_claim);
  await play(400);
  // A single tap on the first row fetches every layer that is due, 11 for one and 12 for the
  // other.
  expect(DC.getItemCostNum("CAVEGOLD")).toBe(coins + 11 + 12); // both layers that are reached
  FGUIManager.ins.closePanel(UINameConst.VQGetRewardView.uiName);
  await play(600);

  // The keeper talks once, and offers his cards: also to whoever would pay in full.
  const sale = () => FGUIManager.ins.getActivePanel(UINameConst.VQGuildWorldCaveSaleView.uiName);
  tapText("摊子");
  await until("跳过");
  await play(600);
  tapText("跳过");
  // Closed without drawing a card, so that the purchase below is still at full price and brings
  // the offer back.
  (await until(sale)).close();
  await play(600);
  tap(view.ui.m_list_shop.cells[0].m_btn_buy);
  const cards = await until(sale);
  await play(600);
  tap(cards.ui.m_card1);
  await play(200);
  tap(cards.ui.m_card1); // he taps twice, and still sees what he has drawn
  await play(400);
  expect(sale()).toBe(cards);
  expect(VQGuildCaveMgr.ins.caveShopSale).toBeLessThan(10_000);
  expectSameStock(player);

  // The week ends while a layer comes down.
  view.upgrade(3);
  await play(200);
  expect(view.gotoNextLayerEffPlaying).toBe(true);
  VQGuildCaveMgr.ins.caveData = { level: 1, cave: {} };
  E.ins.event(EventName.VQ_SLG_CAVE_CHANGE);
  expect([view.showLevel, view.gotoNextLayerEffPlaying]).toEqual([1, false]);
});
