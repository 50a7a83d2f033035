/*
 * Plays through the bag as a player would, from the grouping of rows to breaking equipment up and
 * putting fragments together. Apart from the first test, each starts a game with a prepared stock,
 * taps its way along and compares the outcome, partly on the client and partly in the server's own
 * data. The last group shares its steps between the main bag and the campsite's bag.
 */
import { describe, expect, test } from "vitest";
import { tap } from "../../../../engine";
import { play, until } from "../../../../testing/bench";
import { startGame } from "../../../../testing/startGame";
import { opened, tapThrough } from "../../../../testing/walking";
import type { UserDataGS2C } from "../../../message/game/UserDataGS2C";
import { DC } from "../../manager/DataCenter";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { type ItemPair, VQActivetaskTbl, VQRechargeTbl } from "../../tbl";
import { grant } from "../../../../server/players";
import { ServerCounter } from "../../../message/enums";
import { JumpView } from "../jump/JumpView";
import { type BagRow, initSub } from "./sections";

test("twelve entries give a title and rows of 5, 5 and 2; an empty section gives nothing", () => {
  const rows: BagRow<number>[] = [];
  initSub({ title: "空", list: [] }, rows);
  initSub({ title: "装备", list: Array.from({ length: 12 }, (_, at) => at) }, rows);
  // A title row shows its title and a group its length, so one array checks order and sizes
  // together: 12 is 5 + 5 + 2.
  expect(rows.map(({ title, list }) => title || list.length)).toEqual(["装备", 5, 5, 2]);
});

test("a quality is broken up once, however often the button is tapped, and better pieces stay", async () => {
  const [weak, better] = [401110, 410110];
  const { player } = await startGame({
    stock: { 421: 3 },
    // The bag is emptied first, so exactly three pieces are at hand, and the expected states below
    // can be worked out from them.
    prepare(player) {
      player.data.bagData.equipArr = [];
      grant(player, [
        [weak, 2],
        [better, 1],
      ]);
    },
  });
  // Taken before anything is broken up, as the check further down is for a gain of exactly 4.
  const iron = DC.getItemCostNum(411);
  await tapThrough("装备", "背包");
  tap((await opened(UINameConst.VQBagMainView)).ui.m_tab_equip);
  await until("装备碎片");
  await tapThrough("分解");
  const { m_bottomView: bottom, m_list } = (await opened(UINameConst.VQEquipDecomposeView)).ui;
  const { m_filter1, m_filter2, m_filter3 } = bottom;
  const states = () =>
    [m_filter1, m_filter2, m_filter3].map(({ m_state }) => m_state.selectedIndex);
  // What was chosen piece by piece is let go of by the quality's button.
  for (const cell of m_list.cells) tap(cell);
  // All three pieces are of quality 1, so tapping each of them makes that quality complete: 2 is
  // All. The next press on the button therefore empties it.
  expect(states()).toEqual([2, 0, 0]);
  tap(m_filter1);
  expect(states()).toEqual([0, 0, 0]);
  tap(m_filter1);
  tap(m_filter2);
  // The first button takes the two weak pieces and leaves the better one out, 2 of 3, which is
  // Some. Nothing of quality 2 is held, yet its button shows All because it was pressed.
  expect(states()).toEqual([1, 2, 0]);
  // Two pieces of the same kind yield one merged entry.
  expect(bottom.m_list_get.numItems).toBe(1);

  tap(bottom.m_btn_decompose);
  tap(bottom.m_btn_decompose);
  await until(() => DC.getItemCostNum(411) === iron + 4);
  // Leaves time for a second answer, which a doubled order might bring, before both bags are
  // compared.
  await play(1000);
  for (const bag of [DC.getBagData(), player.data.bagData])
    expect(bag.equipArr.map(({ cfgId }) => cfgId)).toEqual([better]);

  // What is found meanwhile does not slip under the player's finger.
  player.send(grant(player, [[weak, 1]], "vq_drop"));
  await play();
  // The better piece keeps the first place with its arrow, and the newcomer is put after it.
  expect(m_list.cells.map(({ m_showArrow }) => m_showArrow.selectedIndex)).toEqual([1, 0]);
});

test("the day's task of breaking equipment up leads to where it is done", async () => {
  await startGame();
  // The task is looked up by what it counts, so the test follows the table if the task's id or
  // target module changes.
  JumpView.jump(
    VQActivetaskTbl.getAllCfg().find(({ type }) => type === ServerCounter.EquipBrokenUp)!.moduleID!,
  );
  await tapThrough("分解");
  await opened(UINameConst.VQEquipDecomposeView);
});

describe("in either bag", () => {
  const { VQBagMainView, VQMainCampsiteBagView } = UINameConst;
  // Both ways of opening end in a plain array of item cells, so the tests below need not care
  // which bag they are in.
  const open = {
    async bag() {
      FGUIManager.ins.createOrOpenPanel2(VQBagMainView);
      // Reads the sectioned list, which has rows only if the items fall into more than one
      // section. Title rows are skipped, and so are the hidden cells of a group that is not full.
      const { m_list2 } = (await opened(VQBagMainView)).ui.m_item;
      return m_list2.cells.flatMap((row) =>
        "m_txt_name" in row
          ? []
          : [row.m_item0, row.m_item1, row.m_item2, row.m_item3].filter(({ visible }) => visible),
      );
    },
    async camp() {
      FGUIManager.ins.createOrOpenPanel2(VQMainCampsiteBagView);
      return (await opened(VQMainCampsiteBagView)).ui.m_list.cells;
    },
  };
  /** With these in the bag, and his heads. */
  const look = async (at: keyof typeof open, ...stock: ItemPair[]) => {
    const game = await startGame({
      prepare(player) {
        player.data.bagData.itemArr = [];
        grant(player, stock);
      },
    });
    return { ...game, cells: await open[at]() };
  };

  // In each row the finished thing has an id 500 below that of its fragment, as with 3521 and
  // 3021. All sixty are used up, so the count must end at 0.
  test.each([
    ["bag", 3521, ({ vq_antique }: UserDataGS2C) => 3021 in vq_antique.antiques],
    ["camp", 4563, ({ vq_artifact }: UserDataGS2C) => 4063 in vq_artifact.artifactArr],
    ["bag", 5706, ({ vq_horcruxData }: UserDataGS2C) => 5206 in vq_horcruxData.horcruxDic],
    ["camp", 5706, ({ vq_horcruxData }: UserDataGS2C) => 5206 in vq_horcruxData.horcruxDic],
  ] as const)("a tap in the %s puts sixty fragments %i together", async (at, id, isOwned) => {
    const { player, cells } = await look(at, [id, 60]);
    tap(cells.find(({ cfgId }) => cfgId === id)!);
    await tapThrough("确定");
    await until(() => isOwned(player.data));
    expect(DC.getItemCostNum(id)).toBe(0);
  });

  test("a tap on fragments of equipment leads to the choice", async () => {
    const { cells } = await look("camp", [421, 18]);
    tap(cells.find(({ cfgId }) => cfgId === 421)!);
    await tapThrough("去挑选");
    await opened(UINameConst.VQTipsFragmentComposeSelectView);
  });

  test("a dot marks only what can be used by now", async () => {
    const [SEAL, LUCKY_BAG, RENAMING_CARD, CHEST] = [2620, 2608, 110, 301];
    const { cells, player } = await look(
      "bag",
      ...[SEAL, LUCKY_BAG, RENAMING_CARD, CHEST].map((id): ItemPair => [id, 1]),
    );
    // Asks the cells anew at each call, so the same function shows the state before and after the
    // change.
    const marked = () => cells.flatMap((cell) => (cell.m_red.visible ? [cell.cfgId] : []));
    // Four things lie in the bag, but at first just the chest is marked.
    expect(marked()).toEqual([CHEST]);
    // Gives the player a first purchase, after which the seal counts as usable too.
    player.data.vipData.firstIdArr = [VQRechargeTbl.getAllCfg(VQRechargeTbl.TOP_UP)[0].id];
    player.send(player.data.vipData);
    // The item page follows changes of stock, so one more chest gives it a reason to draw its dots
    // again.
    player.send(grant(player, [[CHEST, 1]], "vq_drop"));
    await play();
    expect(marked()).toEqual([CHEST, SEAL]);
    // A thing without a dot still answers a tap: the renaming card leads to its window.
    tap(cells.find(({ cfgId }) => cfgId === RENAMING_CARD)!);
    await tapThrough("去改名");
    await opened(UINameConst.VQChangeNameView);
  });
});
