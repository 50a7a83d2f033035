/*
 * Plays the pet screens from end to end, with a client and a server in one process. The tests act
 * as a player would, by taps, drags and visible texts, and let game time run with play before they
 * look at the outcome. They compare the lineup, levels, items and notices that result. Where both
 * sides must agree in the end, expectInStep compares the client's data with the server's. Some
 * tests hold the network or make sending fail, to see what the client shows before or without an
 * answer.
 */
import { expect, test, vi } from "vitest";
import {
  type DisplayNode,
  drag,
  placeOfText,
  sound,
  stage,
  tap,
  tapText,
  textsOnScreen,
} from "../../../../engine";
import { setUpPlayer } from "../../../../server/features/development";
import type { Player } from "../../../../server/Player";
import { giveMainTask } from "../../../../server/players";
import { play, until } from "../../../../testing/bench";
import { dismissPopups, untilRest } from "../../../../testing/exploring";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import { restartServer } from "../../../../testing/server";
import type { StartOptions } from "../../../../testing/startGame";
import { opened, tapThrough } from "../../../../testing/walking";
import { eCmdType } from "../../../message/commands";
import { ActorType, enumStatus } from "../../../message/enums";
import { HERO_ID } from "../../../message/lineup";
import type { UI_VQPetDescLevelView } from "../../../res/ui/VQPetDesc";
import { DataCenter, DC, GSMIns } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { StringUtils } from "../../utils/StringUtils";
import { makeLocalPlayerInitParams } from "../combat/combat-player/localParams";
import { makePlayerInitParams } from "../combat/combat-player/playerParams";
import { PetMgr } from "../VQPet/PetMgr";
import { PetDescTab } from "../VQPetDesc/PetDescTab";
import { giftTexts } from "./giftTexts";

const { VQPetBagView, VQPetDescMainView, VQGetNewPetView, VQMainView } = UINameConst;

const FRAME_MS = 16; // the reply to a request needs two

/**
 * The lineup by slot in a form that is easy to compare: the hero as a word, a pet by its cfgId, an
 * empty slot as 0.
 */
const lineup = () =>
  DC.getDeputyLineUp().map((pet) => (pet?.id === HERO_ID ? "hero" : (pet?.cfgId ?? 0)));
/**
 * Of several pets with this cfgId it gives the first. It searches anew on each call, so levels
 * read through it are current.
 */
const petOf = (cfgId: number) => Object.values(DC.deputyDic).find((pet) => pet.cfgId === cfgId)!;

async function openBag() {
  tapText("灵兽");
  const bag = await until(() => FGUIManager.ins.getActivePanel(VQPetBagView.uiName));
  await play(400);
  return bag;
}

/**
 * The test's options are spread last and so can replace the seasoned player too.
 */
async function startInBag(options?: StartOptions) {
  const game = await startOnMainScreen({ player: "seasoned", ...options });
  return { ...game, bag: await openBag() };
}

/**
 * Waits for a text of the level page as well as for the window, because the page is then taken as
 * the first child of the loader. The cast holds for the level tab only.
 */
async function detail() {
  const view = await until(() => FGUIManager.ins.getActivePanel(VQPetDescMainView.uiName));
  await until("一键升级");
  return { view, page: view.ui.m_loadPos.children[0] as UI_VQPetDescLevelView };
}

/**
 * Goes from centre to centre. `drag` wants a distance, so both centres are first brought into the
 * same global coordinates.
 */
async function dragOnto(from: DisplayNode, to: DisplayNode): Promise<void> {
  const [a, b] = [from, to].map((node) => node.localToGlobal(node.width / 2, node.height / 2));
  drag(from, b.x - a.x, b.y - a.y);
  await play(400);
}

/** Both sides hold the same pets, and would send the same fighters. */
function expectInStep({ data }: Player): void {
  // The way through JSON leaves plain data, so the classes and methods of the two sides play no
  // part in the comparison.
  const held = ({ deputyData, formationData, bagData, currency }: typeof data) =>
    JSON.parse(JSON.stringify([deputyData, formationData, bagData, currency]));
  // Hands out the id 1 each time, so that ids cannot make equal fighters differ.
  const ids = () => ({ alloc: () => 1 }) as Parameters<typeof makePlayerInitParams>[0];
  expect(held(DC.selfVo)).toEqual(held(data));
  expect(makeLocalPlayerInitParams(ids()).filter(({ type }) => type === ActorType.Pet)).toEqual(
    makePlayerInitParams(ids(), data).filter(({ type }) => type === ActorType.Pet),
  );
}

test("the fox joins, is presented, dragged into the lineup and levelled, and stays so", async () => {
  const game = await startOnMainScreen({
    player: "created",
    shipGrade: 4,
    chapter: 2,
    pointsCleared: 5,
  });
  await untilRest();
  tap(FGUIManager.ins.getPanel(VQMainView.uiName)!.ui.m_midBtns.m_tanbao);
  // `void` turns the result of dismissPopups into undefined, so `until` goes on trying and closes
  // what pops up until the new pet is presented.
  await until(() => FGUIManager.ins.getActivePanel(VQGetNewPetView.uiName) ?? void dismissPopups());
  await play(500);
  expect(textsOnScreen()).toEqual(expect.arrayContaining(["获得灵兽", "小尾雪狐"]));
  await untilRest();
  setUpPlayer(game.server, { account: game.player.account, stock: { MONEY: 70, 501: 5 } });
  await untilRest();

  const bag = await openBag();
  await dragOnto(bag.ui.m_list_pet.cells[0], bag.pos[2]);
  expect(lineup()).toEqual(["hero", 0, 0, 0, 0, 0]); // still locked
  await dragOnto(bag.ui.m_list_pet.cells[0], bag.pos[1]);
  expect(lineup()).toEqual(["hero", 10301, 0, 0, 0, 0]);
  // The task counts a pet that stood there before it was given.
  giveMainTask(game.player, 1005);

  // The spy starts just before the window opens, so that earlier reports do not count.
  const reported = vi.spyOn(DataCenter, "ShuShuClient");
  tap(bag.ui.m_list_pet.cells[0]);
  const { page } = await detail();
  expect(page.m_up.title).toBe("升2级");
  // The second tap does not wait for the answer to the first, and both must count: the pet goes
  // from level 1 to 3.
  tap(page.m_up);
  tap(page.m_up);
  await until("3级");
  expect(sound.history.at(-1)).toContain("gain_level");
  // Of the stock of 70 MONEY the two levels leave 6.
  expect([DC.getItemCostNum("MONEY"), DC.selfVo.newTask.status]).toEqual([6, enumStatus.kelingqu]);
  tap(page.m_back);
  // One report, for the opening of the page; neither the level-ups nor the way back adds another.
  expect(reported.mock.calls).toEqual([["养成行为", "灵兽", "升级页签打开", "", 2]]);

  // After the restart the pet and its level must still be there.
  const { player } = await restartServer(game);
  expect(PetMgr.getLineupPets()).toMatchObject([{ cfgId: 10301, lv: 3 }]);
  expectInStep(player);
});

test("dragging trades stands, moves the hero, and takes a pet off but never him", async () => {
  const { bag, player } = await startInBag();
  await dragOnto(bag.pos[0], bag.pos[4]);
  // The lineup began as hero, 20104, 10404, 10304, 30104, 20203: slots 0 and 4 have changed places
  // and the rest stayed.
  expect(lineup()).toEqual([30104, 20104, 10404, 10304, "hero", 20203]);
  await dragOnto(bag.pos[1], bag.ui.m_list_pet);
  // Spied on only after 20104 has been taken off, so the empty list of calls speaks for the next
  // two drops: the hero on the list, and a pet on the power display.
  const sent = vi.spyOn(PetMgr.inst, "sendFormationMsg");
  await dragOnto(bag.pos[4], bag.ui.m_list_pet);
  await dragOnto(bag.pos[2], bag.ui.m_power);
  expect([lineup(), sent.mock.calls]).toEqual([[30104, 0, 10404, 10304, "hero", 20203], []]);
  // One figure on each filled stand, and none left behind on the emptied one.
  expect(bag.pos.map((stand) => stand.m_pos.children.length)).toEqual([1, 0, 1, 1, 1, 1]);

  // Of two fingers on the bag the first has a pet in hand.
  const middle = (node: DisplayNode) => node.localToGlobal(node.width / 2, node.height / 2);
  const icons = bag.ui.m_list_pet.cells.map(middle);
  const stands = [bag.pos[1], bag.pos[2]].map(middle);
  // Both fingers press an icon, but only finger 0, the first, takes hold of a pet.
  for (const id of [0, 1]) stage.input.press(icons[id].x, icons[id].y, id);
  await play(400);
  for (const id of [0, 1]) stage.input.move(stands[id].x, stands[id].y, id);
  // The second finger lets go over a stand while the first still holds its pet; this must send
  // nothing.
  stage.input.release(stands[1].x, stands[1].y, 1);
  expect(sent).not.toHaveBeenCalled();
  stage.input.release(stands[0].x, stands[0].y);
  await play(400);
  // The pet in hand was 10404, which already stood in slot 2. It moves to slot 1 and leaves its
  // old place empty.
  expect(lineup()).toEqual([30104, 10404, 0, 10304, "hero", 20203]);
  tapText("一键上阵");
  await play(400);
  // One key fills the gap with 20104, which was taken off above.
  expect(lineup()).toEqual([30104, 10404, 20104, 10304, "hero", 20203]);
  expectInStep(player);
});

test("a tap on a stand asks for a pet, which inherits; a second of its breed is turned away", async () => {
  const { bag, player } = await startInBag({ pets: [10301] });
  // Opens the choice for a slot, then fires the event of a chosen pet by hand instead of tapping a
  // row.
  const choose = async (slot: number, cfgId: number) => {
    tap(bag.pos[slot]);
    await until(() => FGUIManager.ins.getActivePanel(UINameConst.VQTipsPetSelectView.uiName));
    E.ins.event(EventName.PET_SELECT_MSG, [petOf(cfgId)]);
    FGUIManager.ins.closePanel(UINameConst.VQTipsPetSelectView.uiName);
    await play(600);
  };
  await choose(1, 10301);
  // 10301 is of a breed that already stands elsewhere, so slot 1 keeps the pet that it had.
  expect(lineup()[1]).toBe(20104);
  await choose(1, 10202);
  // The newcomer takes over level 30 from the pet that leaves, which falls back to 1.
  expect([lineup()[1], petOf(10202).lv, petOf(20104).lv]).toEqual([10202, 30, 1]);
  // Other windows use the same event, so a listener left behind would also take choices that were
  // not meant for the bag.
  expect(E.ins.hasListener(EventName.PET_SELECT_MSG)).toBe(false);
  expectInStep(player);
});

test("a pet that may not join is turned away before it is asked whom it replaces", async () => {
  const { bag } = await startInBag({ pets: [10307] });
  tapText("百兽系"); // a list that is too short to scroll
  await play(200);
  const { cells } = bag.ui.m_list_pet;
  await dragOnto(
    cells.find(({ pet }) => pet?.cfgId === 10307)!,
    bag.pos[1],
  );
  expect(textsOnScreen()).toContain("同种灵兽只能上阵一只");
});

test("one key fields a better newcomer, who inherits, and nobody twice", async () => {
  const { bag, network, player } = await startInBag({ pets: [20206, 30206] });
  const before = PetMgr.getLineupPets().map(({ lv }) => lv);
  // With the network held no answer can arrive, so the stands show what the client expects: the
  // newcomers already have the inherited levels.
  network.isHeld = true;
  tapText("一键上阵");
  await play(100);
  // Reads the level out of each title, such as 30 from "… 30级". Stand 0 is the hero's, and
  // getLineupPets leaves him out as well.
  expect(bag.pos.slice(1).map(({ title }) => Number(/ (\d+)级/.exec(title)?.[1]))).toEqual(before);
  network.isHeld = false;
  await play(600);
  expect(lineup()).toEqual(expect.arrayContaining([20206, 30206, "hero"]));
  expect(PetMgr.getLineupPets().map(({ lv }) => lv)).toEqual(before);
  expectInStep(player);
  tapText("一键上阵");
  // Checked without letting time pass: the notice does not wait for an answer.
  expect(textsOnScreen()).toContain("已经是最强阵容了");

  // Not while one of them is on his way out.
  const strongest = lineup();
  network.isHeld = true;
  await dragOnto(bag.pos[1], bag.ui.m_sheet);
  tapText("一键上阵");
  network.isHeld = false;
  await play(600);
  // Judged by the lineup from before the removal, the key would have found nothing to improve, and
  // slot 1 would have stayed empty.
  expect(lineup()).toEqual(strongest);
});

test("one key breaks no bond that is worth more than the stronger pet, and whoever does is told what it costs", async () => {
  const standing = [10107, 10207, 10307, 10407, 20107];
  const { bag, player } = await startInBag({
    shipGrade: 70,
    cLv: 28,
    pets: [...standing, 30407],
    prepare({ data }) {
      // The five that stand and the rival 30407 all get level 70, so that level gives none of them
      // an edge.
      for (const pet of data.bagData.deputyBagData.deputyArr) if (pet.cfgId % 10 === 7) pet.lv = 70;
    },
  });
  GSMIns.send(eCmdType.petBond);
  // Slots count from 1 in this call, and the hero takes the first.
  PetMgr.inst.sendFormationMsg(
    [1, 2, 3, 4, 5, 6],
    [HERO_ID, ...standing.map((id) => petOf(id).id)],
  );
  await play(400);
  const power = player.data.combatPower;
  tapText("一键上阵");
  await play(400);
  // Equal is allowed, since one key may leave the lineup alone. A swap that loses more by a broken
  // bond than the pet brings would lower the power.
  expect(player.data.combatPower).toBeGreaterThanOrEqual(power);

  const whole = player.data.combatPower;
  tap(bag.pos[1]);
  const { ui } = await opened(UINameConst.VQTipsPetSelectView);
  const row = ui.m_list.cells.find(({ m_pet }) => m_pet.pet?.cfgId === 30407)!;
  // Read before the tap, as the swap changes the power from which the text was made.
  const told = row.m_power.text;
  tap(row.m_btn_use);
  await tapThrough("确定");
  expect(player.data.combatPower).toBeLessThan(whole);
  // The loss that the row foretold must be the one that the server arrives at, written as
  // convertNum writes it between two tags.
  expect(told).toContain(`]-${StringUtils.convertNum(whole - player.data.combatPower)}[`);
});

test("each change of the lineup builds on the one before, whose answer is still under way", async () => {
  const { player } = await startInBag();
  expect(lineup()).toEqual(["hero", 20104, 10404, 10304, 30104, 20203]);
  // One frame lies between the requests and an answer takes two, so each goes out before the last
  // is answered. Built on the confirmed lineup, a later one would bring back a pet just taken off.
  for (const slot of [2, 3, 4, 5]) {
    PetMgr.putOff(slot);
    await play(FRAME_MS);
  }
  await play(400);
  expect(lineup()).toEqual(["hero", 0, 0, 0, 0, 20203]);
  // No time passes between the two. The second must already see slot 1 as taken, and so gets slot
  // 2.
  for (const cfgId of [10304, 30104]) PetMgr.putOn(PetMgr.getOneFormationPos(), petOf(cfgId));
  await play(400);
  expect(lineup()).toEqual(["hero", 10304, 30104, 0, 0, 20203]);
  expectInStep(player);
});

test("a lineup that does not reach the server is shown as it was", async () => {
  const { bag } = await startInBag();
  const before = bag.editPets.map(({ pet }) => pet?.id);
  // Sending now reports failure, so the trade of slots 1 and 2 that follows must be undone on the
  // screen.
  vi.spyOn(
    GSMIns.constructor as unknown as { sendServer(): boolean },
    "sendServer",
  ).mockReturnValue(false);
  await dragOnto(bag.pos[1], bag.pos[2]);
  expect(bag.editPets.map(({ pet }) => pet?.id)).toEqual(before);
});

test("the glow of a pet that has risen does not pass to the one that he turns to", async () => {
  await startOnMainScreen({
    ...{ player: "seasoned", shipGrade: 45, pets: [10152] },
    stock: { MONEY: 900_000, 501: 900 },
  });
  const pets = [petOf(10304), petOf(10152)];
  PetMgr.openPetDescView(pets[0].id, PetDescTab.Level, pets);
  const { page, view } = await detail();
  const { m_effect } = view.ui.m_descView;
  tap(page.m_up);
  // The glow has to be there before the step to the next pet, or the empty list below would prove
  // nothing.
  await until(() => m_effect.children.length > 0);
  tap(view.ui.m_btn_right);
  expect(m_effect.children).toEqual([]);
});

test("the arrows wrap, and a tab that a pet may not use gives way", async () => {
  await startOnMainScreen({ player: "seasoned", pets: [10152] });
  const pets = [petOf(10304), petOf(19901), petOf(10152)];
  // 10152 is not in the lineup, so the equipment tab answers with a notice.
  PetMgr.openPetDescView(pets[2].id, PetDescTab.Equip, pets);
  await until("未上阵不可查看装备");
  PetMgr.openPetDescView(pets[0].id, PetDescTab.Level, pets);
  const { view } = await detail();
  const { m_c1, m_equip, m_talent, m_btn_left, m_btn_right } = view.ui;
  expect(m_talent.visible).toBe(false);
  tap(m_equip);
  await play(400);
  // One step left of the first pet wraps round to the last, 10152. He may not use the equipment
  // tab that is open, so the level tab takes its place.
  view.onArrowClick(-1);
  await until("雷纹墨狼犬");
  expect(m_c1.selectedIndex).toBe(PetDescTab.Level);
  tap(m_talent);
  await until("进化至神品开启圣兽天赋");
  await play();
  expect(m_c1.selectedIndex).toBe(PetDescTab.Level);
  // And one step right of the last leads back to the first.
  tap(m_btn_right);
  expect(view._petId).toBe(pets[0].id);
  tap(m_btn_left);
  expect(view._petId).toBe(pets[2].id);

  // The window goes with the pet, and a double tap opens nothing below it.
  tap(m_btn_right);
  // The place is remembered, because the text is gone once the window closes and the second tap
  // must still land on the same spot.
  const { x, y } = placeOfText("下阵")!;
  for (let taps = 0; taps < 2; taps++) {
    stage.input.tap(x, y);
    await play(150);
  }
  await play(400);
  expect(FGUIManager.ins.topPageName).toBe(VQMainView.uiName);
});

test("what only the pets of one element have of the halo is named like all else", async () => {
  await startOnMainScreen();
  expect(giftTexts("ATK_TEAM", 7)).toEqual(["全体攻击", "+7"]);
  // The key is split at `_TEAM_` into HP and PUPPET; the name of the element then goes before that
  // of the attribute.
  expect(giftTexts("HP_TEAM_PUPPET", 7)).toEqual(["神机系生命", "+7"]);
  // This attribute is shown as a percentage: 70 stands for 0.7%.
  expect(giftTexts("RESTRAINT_DMG_TEAM_GHOST", 70)).toEqual(["古灵系克制增伤", "+0.7%"]);
});

test("levels are converted, a pet is reborn and another taken apart, and bonds raise the power", async () => {
  const { bag, player } = await startInBag({
    cLv: 28,
    pets: [10309, 20107],
    stock: { 509: 10, MONEY: 2e6 },
  });
  // Closes a window that is still open, opens that of the given pet, and enters one of the three
  // ways from its level page. It waits for a text of the window that follows.
  const visit = async (
    cfgId: number,
    entrance: "m_change" | "m_rebirth" | "m_revert",
    title: string,
  ) => {
    FGUIManager.ins.closePanel(VQPetDescMainView.uiName);
    PetMgr.openPetDescView(petOf(cfgId).id);
    tap((await detail()).page[entrance]);
    await until(title);
    await play(400);
  };
  // The three windows share m_btn_sure, and the cast lets one call serve them all. Popups are
  // closed afterwards, so that they do not lie over the next step.
  const confirm = async (
    name: "VQTipsPetChangeView" | "VQPetRebirthView" | "VQTipsPetRevertView",
  ) => {
    tap(
      FGUIManager.ins.getActivePanel(
        UINameConst[name].uiName as typeof UINameConst.VQPetRebirthView.uiName,
      )!.ui.m_btn_sure,
    );
    await play(900);
    dismissPopups();
    await play(600);
  };
  await visit(10304, "m_change", "等级转化");
  E.ins.event(EventName.PET_SELECT_MSG, [petOf(10309)]);
  await confirm("VQTipsPetChangeView");
  // The level has moved over: 10309 has 29, and 10304 starts again at 1.
  expect([petOf(10304).lv, petOf(10309).lv]).toEqual([1, 29]);
  await visit(10309, "m_rebirth", "灵兽重生");
  await confirm("VQPetRebirthView");
  // The reborn pet is found as 10300 and keeps level 29; the stock of 10 of item 509 is used up.
  expect([petOf(10300).lv, DC.getItemCostNum(509)]).toEqual([29, 0]);
  await visit(20107, "m_revert", "灵兽还原");
  await confirm("VQTipsPetRevertView");
  // No 20107 is left. One of the two 20104 is the pet that stood in the lineup from the start.
  expect([20107, 20104, 20102].map((id) => DC.getDeputyArrByCfgId(id).length)).toEqual([0, 2, 3]);
  expect(FGUIManager.ins.getActivePanel(VQPetDescMainView.uiName)).toBeFalsy();

  const SEAL = 235;
  // Counted beforehand, so that only the gain is compared and not what the player already had.
  const seals = DC.getItemCostNum(SEAL);
  await visit(20102, "m_revert", "它留下这些");
  tap((await opened(UINameConst.VQTipsPetRevertView)).ui.m_amount.m_more);
  await confirm("VQTipsPetRevertView");
  // m_more raised the amount from one to two: of three 20102 one remains, and two at 60 seals each
  // make 120.
  expect([DC.getDeputyArrByCfgId(20102).length, DC.getItemCostNum(SEAL) - seals]).toEqual([1, 120]);

  const power = DC.selfVo.combatPower;
  // The red dot promises a bond to activate, and must be out once all are.
  expect(bag.ui.m_btn_resonance.m_red.visible).toBe(true);
  tap(bag.ui.m_btn_resonance);
  await until("一键激活");
  await play(400);
  tapText("一键激活");
  await until("全部生效");
  await play(600);
  expect([DC.selfVo.combatPower > power, bag.ui.m_btn_resonance.m_red.visible]).toEqual([
    true,
    false,
  ]);
  expectInStep(player);
});
