/*
 * Drives the lineup view through a whole started game: openFormation taps the power button on the
 * main screen and hands back the running game with the open view. From there the tests change the
 * lineup, the coat, the lamp or the stock, or tap a feature, and then look at what stands on the
 * stage or which page is on top. Changes arrive through messages and events, so the tests wait
 * with until for a visible result before they judge it.
 */
import { expect, test } from "vitest";
import { Skeleton, tap, tapText, textsOnScreen } from "../../../../engine";
import { grant } from "../../../../server/players";
import { play, until } from "../../../../testing/bench";
import { notices } from "../../../../testing/heard";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import type { StartOptions } from "../../../../testing/startGame";
import { FormationOne, SetFormationC2GS } from "../../../message/game/FormationMsg";
import { HERO_ID, LINEUP_SLOTS } from "../../../message/lineup";
import { DC, GSMIns } from "../../manager/DataCenter";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { ItemMgr } from "../item/ItemMgr";
import { VQFashionMgr } from "../VQFashion/VQFashionMgr";
import { VQHQCtrl } from "../VQHQ/VQHQCtrl";
import { lineupPets } from "../VQProp/power";

const EXPERIENCE = 101;
const COAT = 7003;
const [RAIN, HEARTH] = [5201, 5203];

/**
 * The extra play after the panel is found gives the view time to settle before a test taps or
 * reads it.
 */
async function openFormation(options?: StartOptions) {
  const running = await startOnMainScreen(options);
  tap(running.main.ui.m_function.m_btn_power);
  const view = await until(() =>
    FGUIManager.ins.getActivePanel(UINameConst.VQFormationView.uiName),
  );
  await play(400);
  return { ...running, view };
}

// The hero stands on the first place whatever his slot, and the pets fill the other places in slot
// order. With the hero in slot 3, places 2 to 6 stand for slots 1, 2, 4, 5 and 6, so pets in slots
// 1 and 6 appear at places 2 and 6.
test.each([
  { hero: 1, pets: [2, 4], shown: [1, 2, 4] },
  { hero: 3, pets: [1, 6], shown: [1, 2, 6] },
])("with the hero in slot $hero, pets in $pets stand at $shown", async ({ hero, pets, shown }) => {
  const { player, view } = await openFormation();
  const [first, second] = player.data.deputyData.deputyPosArr.map(({ deputy }) => deputy.id);
  // The two lists are read in pairs: the slot at one position of idx belongs to the id at the same
  // position of deputyId.
  const formation = { formation_type: 1, idx: [hero, ...pets], deputyId: [HERO_ID, first, second] };
  GSMIns.sendServer(SetFormationC2GS.with({ formation: FormationOne.with(formation) }));
  await until(() => DC.selfVo.deputyData.deputyPosArr.length === pets.length);
  await play();
  const { m_pos1, m_pos2, m_pos3, m_pos4, m_pos5, m_pos6 } = view.ui.m_formationPos;
  const places = [m_pos1, m_pos2, m_pos3, m_pos4, m_pos5, m_pos6];
  expect(places.flatMap(({ visible }, at) => (visible ? at + 1 : []))).toEqual(shown);
});

test("a full lineup stands whole on the pages of equipment and lingbao too", async () => {
  await openFormation();
  const names = lineupPets(DC.selfVo).map(({ cfgId }) => ItemMgr.getItemName(cfgId));
  // Without this count an empty list of names would let arrayContaining pass on both pages.
  expect(names).toHaveLength(LINEUP_SLOTS - 1);
  for (const [jump, page] of [
    ["装备", "VQEquipMainView"],
    ["灵宝", "VQLingBaoMainView"],
  ]) {
    tapText(jump);
    await until(() => FGUIManager.ins.topPageName === page);
    await play(400);
    expect(textsOnScreen()).toEqual(expect.arrayContaining(names));
    FGUIManager.ins.closePanel(page);
    await play(400);
  }
});

test("experience that comes meanwhile is counted; a closed feature says why, an open one opens", async () => {
  // A created player still has pets closed, which the single notice below relies on.
  const { view, player } = await openFormation({ player: "created" });
  player.send(grant(player, [[EXPERIENCE, 1]]));
  await until(() => view.ui.m_proVal.text.startsWith("1/"));
  const told = notices();
  tapText("灵兽");
  await play(400);
  expect([told.length, FGUIManager.ins.topPageName]).toEqual([1, "VQFormationView"]);
  expect(view.ui.m_formationPos.m_hl.visible).toBe(false);
  // This entry names no feature to be checked, so it opens even for the new player.
  tapText("法宝");
  await until(() => FGUIManager.ins.topPageName === "VQMagicWeaponMainView");
});

test("a tap on the lineup leads to where its places are changed", async () => {
  const { view } = await openFormation();
  tap(view.ui.m_formationPos);
  await until(() => FGUIManager.ins.topPageName === "VQPetBagView");
});

test("a coat that is put on over the lineup is seen in it", async () => {
  const { view } = await openFormation({
    prepare: ({ data }) => void data.fashionData.fashion_clothes.push(COAT),
  });
  VQFashionMgr.wearFashion(COAT);
  const { m_pos } = view.ui.m_formationPos.m_pos1;
  await until(() =>
    m_pos.children.some((one) => one instanceof Skeleton && one.templet?.url.endsWith("青布褂")),
  );
});

test("another lamp that is sent to fight is seen over the lineup", async () => {
  const { view } = await openFormation({
    soulLamps: [
      [RAIN, 1],
      [HEARTH, 1],
    ],
  });
  const { m_hl } = view.ui.m_formationPos;
  // Looked up afresh at each call, since a change of lamp may put another skeleton into the
  // holder.
  const lamp = () => m_hl.children.find((one) => one instanceof Skeleton)?.templet?.url;
  const before = await until(lamp);
  VQHQCtrl.inst.chooseLamp(HEARTH);
  // An empty holder does not count as a change; the wait ends when another skeleton is there.
  await until(() => lamp() && lamp() !== before);
});
