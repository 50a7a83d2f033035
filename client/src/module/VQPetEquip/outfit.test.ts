/*
 * Plays pet equipment in a started game by taps and server messages: wearing, loot offers, a lost
 * answer, breaking up, and a pet that gives up its place for a while. Each test starts its own
 * game, acts on the texts and cells on screen and then checks what the client holds or shows.
 * Holding the network or dropping answers creates the moments between a request and its answer,
 * where double taps matter.
 */
import { expect, test, vi } from "vitest";
import { tap, tapText, textsOnScreen } from "../../../../engine";
import { grant, newEquip } from "../../../../server/players";
import { play, until } from "../../../../testing/bench";
import { notices } from "../../../../testing/heard";
import { expectSamePets, openPage, petOf } from "../../../../testing/petGrowth";
import { startGame } from "../../../../testing/startGame";
import { opened, tapThrough } from "../../../../testing/walking";
import { DeputyEquipPos, type DeputyGS2C } from "../../../message/game/DeputyGS2C";
import { HERO_ID } from "../../../message/lineup";
import { DC } from "../../manager/DataCenter";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { VQPetTbl } from "../../tbl";
import { PetMgr } from "../VQPet/PetMgr";
import { lineupPets } from "../VQProp/power";
import { PetDescTab } from "../VQPetDesc/PetDescTab";
import { SLOTS, wornIn } from "./rules";
import { VQPetEquipCompareCtr } from "./VQPetEquipCompareCtr";

/** A collar's id and the number of a kind of pets are the id of the one for that kind. */
const [FOX, POOR_COLLAR, COLLAR, FINE_COLLAR, SCRAP] = [10304, 501310, 503330, 505350, 510];

/**
 * Config ids in the order of SLOTS, 0 for an empty slot.
 */
const wornByFox = () => SLOTS.map((slot) => wornIn(petOf(FOX), slot)?.cfgId ?? 0);

test("pieces go on and off by taps, and a weaker one asks first", async () => {
  const { network, player } = await startGame({ petEquip: [POOR_COLLAR] });
  const power = player.data.combatPower;
  const { ui } = await openPage(FOX, PetDescTab.Equip, UINameConst.VQPetDescEquipView);
  const told = notices();
  // The second tap falls before the first is answered and must bring neither a notice nor another
  // result.
  tapText("一键穿戴");
  tapText("一键穿戴"); // before the answer
  await play(400);
  expect([wornByFox(), told]).toEqual([[COLLAR, 503430, 502520, 0], []]);
  expect(player.data.combatPower).toBeGreaterThan(power);

  // Both taps fall while the network is held; the later one must win, so the pet ends up dressed.
  network.isHeld = true;
  await tapThrough("一键卸下", "一键穿戴"); // before the first is answered
  network.isHeld = false;
  await play(400);
  expect([wornByFox(), told]).toEqual([[COLLAR, 503430, 502520, 0], []]);

  tap(ui.m_list.cells[0]);
  await tapThrough("替换");
  expect(textsOnScreen()).toContain("要替换的装备弱于身上的装备，确定要替换吗？");
  await tapThrough("确定");
  tap(ui.m_pos2.m_piece);
  await tapThrough("卸下");
  expect(wornByFox()).toEqual([POOR_COLLAR, 0, 502520, 0]);
  await tapThrough("一键卸下");
  // Three pieces from the start and the poor collar are back in the bag, and power is what it was
  // with nothing worn.
  expect([DC.selfVo.bagData.depEquArr.length, player.data.combatPower]).toEqual([4, power]);
  expectSamePets(player);
});

test("loot is offered piece by piece, and the rest of the bag stays", async () => {
  const { player, network } = await startGame();
  const told = notices();
  const offers = VQPetEquipCompareCtr.ins;
  const held = DC.selfVo.bagData.depEquArr.length;
  player.send(
    grant(player, [
      [FINE_COLLAR, 1],
      [POOR_COLLAR, 1],
    ]),
  );
  player.send(grant(player, [[604, 1]]));
  // Each grant opens a reward view of its own. Closing the first must show the second and not the
  // offer, which settmentClose holds back while popups are busy.
  (await opened(UINameConst.VQGetRewardView)).onClosePanel();
  await play();
  // The next popup comes first.
  const next = await opened(UINameConst.VQGetRewardView);
  expect(FGUIManager.ins.topPageName).toBe(UINameConst.VQGetRewardView.uiName);
  next.onClosePanel();
  const view = await opened(UINameConst.VQPetEquipCompareView);
  // The greater gain is offered first, though both collars came in one message.
  expect(offers.curEqu?.cfgId).toBe(FINE_COLLAR);
  // Does nothing on an offer, so the wear button below is still there to tap.
  view.onClosePanel();
  await tapThrough("穿戴");
  expect(offers.curEqu?.cfgId).toBe(POOR_COLLAR);
  // On a slow line the first of two buttons holds.
  await play(400);
  network.isHeld = true;
  tapText("分解");
  await play(400);
  tapText("穿戴");
  network.isHeld = false;
  await until(() => view.destroyed);
  // The fine collar is worn and the poor one broken up, so the bag is back at its first count, and
  // endOffers has emptied the rest.
  expect([offers.curEqu, offers.ingDelEquip, DC.selfVo.bagData.depEquArr.length]).toEqual([
    null,
    [],
    held,
  ]);
  expect(told).toEqual([]);
  expectSamePets(player);
});

test("an offer whose piece is gone before its window has loaded does not come", async () => {
  const { player } = await startGame();
  const offers = VQPetEquipCompareCtr.ins;
  player.send(grant(player, [[FINE_COLLAR, 1]]));
  (await opened(UINameConst.VQGetRewardView)).onClosePanel();
  // showInfo sets curEqu before the window has loaded, and that gap is what this test needs.
  const offered = await until(() => offers.curEqu);
  offers.sendDecompose([offered.id]);
  // Called by hand: the piece is already in ingDelEquip, getEquipData finds no offer, and the
  // panel is closed while still loading.
  offers.remEquipData();
  await play(500);
  expect(FGUIManager.ins.getActivePanel(UINameConst.VQPetEquipCompareView.uiName)).toBeUndefined();
});

test("an offer that replaces breaks up what no other pet needs; one whose answer is lost does not stay", async () => {
  const { player, network } = await startGame();
  const offer = async (cfgId: number) => {
    player.send(grant(player, [[cfgId, 1]]));
    (await opened(UINameConst.VQGetRewardView)).onClosePanel();
    return opened(UINameConst.VQPetEquipCompareView);
  };
  const view = await offer(POOR_COLLAR);
  // The server puts the collar on, but its answer never arrives. After the cut the offer must go
  // all the same; the collar then shows up as worn, which is how the wearer is found below.
  vi.spyOn(player, "send").mockImplementation(() => {});
  await tapThrough("穿戴");
  vi.restoreAllMocks();
  network.cut();
  await until(() => view.destroyed);

  const kindOf = ({ cfgId }: DeputyGS2C) => VQPetTbl.getCfg(cfgId)!.type;
  const wearer = PetMgr.getLineupPets().find((pet) => wornIn(pet, 1))!;
  const other = PetMgr.getLineupPets().find((pet) => kindOf(pet) !== kindOf(wearer))!;
  // With only two pets of different kinds, it is certain who can use which collar.
  PetMgr.inst.sendFormationMsg([1, 2, 3], [HERO_ID, wearer.id, other.id]);
  await until(() => PetMgr.getLineupPets().length === 2);
  const ofItsKind = FINE_COLLAR + kindOf(wearer);
  await offer(ofItsKind);
  // The poor collar is not outdone while the other pet's neck is bare, so it is offered there and
  // no scrap comes of it.
  await tapThrough("替换", "穿戴"); // the old one, by the other pet
  const collars = () => PetMgr.getLineupPets().map((pet) => wornIn(pet, 1)?.cfgId);
  expect([collars(), DC.getItemCostNum(SCRAP)]).toEqual([[ofItsKind, POOR_COLLAR], 0]);
  await offer(FINE_COLLAR);
  await tapThrough("替换并分解");
  expect([collars(), DC.getItemCostNum(SCRAP)]).toEqual([[ofItsKind, FINE_COLLAR], 1]);
  expectSamePets(player);
});

test("breaking up takes what is chosen and in sight, all of it only what no pet needs", async () => {
  const { player } = await startGame({
    petEquip: Array(6).fill(POOR_COLLAR),
    // Six collars and the three pieces of the start make 9, above 0.8 of 10; after two are gone, 7
    // is not.
    prepare: ({ data }) => void (data.bagData.depEquCount = 10),
  });
  const told = notices();
  await openPage(FOX, PetDescTab.Equip, UINameConst.VQPetDescEquipView);
  // A bag that is nearly full calls at the tab too.
  const { m_equip } = FGUIManager.ins.getActivePanel(UINameConst.VQPetDescMainView.uiName)!.ui;
  const call = () => m_equip.m_red.visible && m_equip.m_red.m_style.selectedPage;
  expect(call()).toBe("dot");
  await tapThrough("分解");
  const { ui } = await opened(UINameConst.VQPetEquipDecomposeView);
  tap(ui.m_btn_opera);
  expect(told).toEqual(["未选择装备"]);
  // Five pets have bare necks.
  await tapThrough("全选");
  // The last piece is chosen by hand, and the grade filter then drops it again, leaving only the
  // two spare collars.
  tap(ui.m_list.cells[8]);
  tap(ui.m_list_grade.cells[1]);
  expect(ui.m_rewards.numItems).toBe(1);
  tap(ui.m_btn_opera);
  (await opened(UINameConst.VQGetRewardView)).onClosePanel();
  expect([DC.getItemCostNum(SCRAP), DC.selfVo.bagData.depEquArr.length]).toEqual([2, 7]);
  expect(call()).not.toBe("dot");
  await play(600);
  await tapThrough("全选");
  expect(told.at(-1)).toBe("这些灵兽都还用得上");
  // What he has chosen by hand before the answer stays chosen.
  tap(ui.m_btn_all);
  tap(ui.m_list.cells[0]);
  await play();
  expect(ui.m_btn_all.title).toBe("清空");
  expectSamePets(player);
});

test("a fine piece is broken up only by whoever says so once more", async () => {
  await startGame({ petEquip: [FINE_COLLAR] });
  await openPage(FOX, PetDescTab.Equip, UINameConst.VQPetDescEquipView);
  await tapThrough("分解");
  const { ui } = await opened(UINameConst.VQPetEquipDecomposeView);
  const isHeld = () => DC.selfVo.bagData.depEquArr.some(({ cfgId }) => cfgId === FINE_COLLAR);
  await play(400);
  tap(ui.m_list.cells.at(-1)!); // the best come last
  tap(ui.m_btn_opera);
  // Cancelling keeps the selection, so the next tap on the button asks again without a new choice.
  await tapThrough("取消");
  expect(isHeld()).toBe(true);
  tap(ui.m_btn_opera);
  await tapThrough("确定");
  await until(() => !isHeld());
});

test("a pet that makes room for another, for one fight, has its gear, gems and level again, though the bag was cleared", async () => {
  const [STAND_IN, GEM] = [20302, 6101]; // of another kind, and up to level 40 only
  const { player } = await startGame({
    pets: [STAND_IN],
    petEquip: Array(9).fill(POOR_COLLAR),
    shipGrade: 60,
    prepare: (owner) => {
      const fox = lineupPets(owner.data).find(({ cfgId }) => cfgId === FOX)!;
      const [collar, claws, cloak] = [501341, 501441, 501510].map((id) => newEquip(owner, id));
      Object.assign(fox, { lv: 60, gemIdArr: [GEM, GEM, GEM, GEM] });
      fox.equipArr = [DeputyEquipPos.with({ pos1: [collar], pos2: [claws], pos3: [cloak] })];
    },
  });
  // A copy, since the pet itself changes while it is out of the lineup.
  const before = petOf(FOX).copyOne();
  const coins = DC.getItemCostNum("MONEY");
  // No other pet of its kind stands there, who would need the pieces.
  PetMgr.inst.sendFormationMsg([1, 2], [HERO_ID, before.id]);
  PetMgr.putOn(2, petOf(STAND_IN));
  await until(() => DC.isDeputyUsed(petOf(STAND_IN).id));
  expect([petOf(FOX).lv, petOf(STAND_IN).lv]).toEqual([1, 40]);
  await openPage(FOX, PetDescTab.Level, UINameConst.VQPetDescLevelView);
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQPetEquipDecomposeView);
  // The fox's pieces lie in the bag now but are on the waiting list, so choosing all must leave
  // them out.
  await tapThrough("全选", "分解");
  expect(DC.getItemCostNum(SCRAP)).toBeGreaterThan(0);
  PetMgr.putOn(2, petOf(FOX));
  await until(() => DC.isDeputyUsed(before.id));
  await play();
  const { lv, gemIdArr, equipArr } = before;
  expect(petOf(FOX)).toMatchObject({ lv, gemIdArr, equipArr });
  expect(DC.getItemCostNum("MONEY")).toBe(coins);
  expectSamePets(player);
});
