import { expect, test } from "vitest";
import { tap, textsOnScreen } from "../../../../engine";
import { grant } from "../../../../server/player";
import { until } from "../../../../testing/bench";
import { notices } from "../../../../testing/heard";
import { expectSamePets, openPage, petOf } from "../../../../testing/petGrowth";
import { startGame } from "../../../../testing/startGame";
import { opened, tapThrough } from "../../../../testing/walking";
import { DC } from "../../manager/DataCenter";
import { UINameConst } from "../../manager/FGUI";
import { PetDescTab } from "../VQPetDesc/PetDescTab";
import { SLOTS, wornIn } from "./rules";
import { VQPetEquipCompareCtr } from "./VQPetEquipCompareCtr";

const [FOX, POOR_COLLAR, COLLAR, FINE_COLLAR, SCRAP] = [10304, 501310, 503330, 505350, 510];

const wornByFox = () => SLOTS.map((slot) => wornIn(petOf(FOX), slot)?.cfgId ?? 0);

test("pieces go on and off by taps, and a weaker one asks first", async () => {
  const { player } = await startGame({ petEquip: [POOR_COLLAR] });
  const power = player.data.combatPower;
  const { ui } = await openPage(FOX, PetDescTab.Equip, UINameConst.VQPetDescEquipView);
  await tapThrough("一键穿戴");
  expect(wornByFox()).toEqual([COLLAR, 503430, 502520, 0]);
  expect(player.data.combatPower).toBeGreaterThan(power);

  tap(ui.m_list.cells[0]);
  await tapThrough("替换");
  expect(textsOnScreen()).toContain("要替换的装备弱于身上的装备，确定要替换吗？");
  await tapThrough("确定");
  tap(ui.m_pos2.m_piece);
  await tapThrough("卸下");
  expect(wornByFox()).toEqual([POOR_COLLAR, 0, 502520, 0]);
  await tapThrough("一键卸下");
  expect([DC.selfVo.bagData.depEquArr.length, player.data.combatPower]).toEqual([4, power]);
  expectSamePets(player);
});

test("loot is offered piece by piece, and the rest of the bag stays", async () => {
  const { player } = await startGame();
  const offers = VQPetEquipCompareCtr.ins;
  const held = DC.selfVo.bagData.depEquArr.length;
  player.send(
    grant(player, [
      [FINE_COLLAR, 1],
      [POOR_COLLAR, 1],
    ]),
  );
  (await opened(UINameConst.VQGetRewardView)).onClosePanel();
  const view = await opened(UINameConst.VQPetEquipCompareView);
  expect(offers.curEqu?.cfgId).toBe(FINE_COLLAR);
  view.onClosePanel();
  await tapThrough("穿戴");
  expect(offers.curEqu?.cfgId).toBe(POOR_COLLAR);
  await tapThrough("分解");
  await until(() => view.destroyed);
  expect([offers.curEqu, offers.ingDelEquip, DC.selfVo.bagData.depEquArr.length]).toEqual([
    null,
    [],
    held,
  ]);
  expectSamePets(player);
});

test("breaking up takes what is chosen and in sight, and returns what it has shown", async () => {
  const { player } = await startGame({ petEquip: [POOR_COLLAR, POOR_COLLAR] });
  const told = notices();
  await openPage(FOX, PetDescTab.Equip, UINameConst.VQPetDescEquipView);
  await tapThrough("分解");
  const { ui } = await opened(UINameConst.VQPetEquipDecomposeView);
  tap(ui.m_btn_opera);
  expect(told).toEqual(["未选择装备"]);
  await tapThrough("全选");
  tap(ui.m_list_grade.cells[1]);
  expect(ui.m_rewards.numItems).toBe(1);
  tap(ui.m_btn_opera);
  await opened(UINameConst.VQGetRewardView);
  expect([DC.getItemCostNum(SCRAP), DC.selfVo.bagData.depEquArr.length]).toEqual([2, 3]);
  expectSamePets(player);
});
