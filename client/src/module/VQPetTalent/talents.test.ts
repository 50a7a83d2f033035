/*
 * Plays pet talents and super weapons through the real pages against a server in the same process,
 * and compares what the client shows with what the server's player holds. Most steps tap a control
 * and then wait for a state, since answers arrive later than taps. Talents that would take long to
 * learn are put into the player's data by `prepare`, or handed straight to PetMgr. The last test
 * sends requests past the pages, to see that the server itself refuses them.
 */
import { expect, test } from "vitest";
import { tap, tapText, textsOnScreen } from "../../../../engine";
import { pay } from "../../../../server/players";
import { play, until } from "../../../../testing/bench";
import { expectSameStock } from "../../../../testing/commands";
import { notices } from "../../../../testing/heard";
import { expectSamePets, openPage, petOf } from "../../../../testing/petGrowth";
import { restartServer } from "../../../../testing/server";
import { startGame } from "../../../../testing/startGame";
import { opened, tapThrough } from "../../../../testing/walking";
import { InventoryAddGS2C } from "../../../message/game/Inventory";
import { DeputySuperWeaponMsg } from "../../../message/game/UserDeputyData";
import {
  PetTalenData,
  SelectTalentGroupC2GS,
  UserPetTalenResetC2GS,
  UserPetTalenUpgradeC2GS,
} from "../../../message/game/userPetTalenMsg";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { getActorName } from "../../utils/VQViewUtils";
import { makeLocalPlayerInitParams } from "../combat/combat-player/localParams";
import { IDAllocator } from "../combat/logic";
import { FGUITipsManager } from "../Tips/FGUITipsManager";
import { PetMgr } from "../VQPet/PetMgr";
import { PetDescTab } from "../VQPetDesc/PetDescTab";
import { CompareTab } from "../VQPropCompare/compareRows";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";

/**
 * The first four are table ids of pets, the last two of items. FOX and PUP are used without being
 * granted, so the tests rely on startGame to provide them.
 */
const [WOLF, HOUND, PUP, FOX, DEW, GEAR] = [10153, 10104, 10101, 10304, 504, 505];

/**
 * Picks the first pet offered and confirms. It does not wait for the server, so a caller that
 * needs the result must wait for it.
 */
async function payWithFirstPet(): Promise<void> {
  tap((await opened(UINameConst.VQPetExchangeSelectView)).ui.m_list.cells[0]);
  await tapThrough("确定");
}

test("a starred pet learns, takes a way, changes it, and gets all back at a reset", async () => {
  // One hound for each of the three levels that cost a pet.
  const game = await startGame({ stock: { [DEW]: 500 }, pets: [WOLF, HOUND, HOUND, HOUND] });
  const page = await openPage(WOLF, PetDescTab.Talent, UINameConst.VQPetTalentView);
  // Taken before the first node, for the comparison after the loop.
  const power = DC.getDeputyPower(petOf(WOLF));
  // Eleven is TRANSFER_LEVEL, so the loop ends at the fork.
  for (let lv = 1; lv <= 11; lv++) {
    tap(page.ui.m_talentView1.m_btn_up);
    if ([4, 8, 11].includes(lv)) await payWithFirstPet();
    // The next tap must find the next node, and that is known only after the answer.
    await until(() => PetMgr.getPetTalentData(WOLF)?.frontTalentLv === lv);
    await play(300); // else it were a double tap, which opens no window
  }
  expect(DC.getDeputyPower(petOf(WOLF))).toBeGreaterThan(power);

  // The choice of a way calls him, and then it is the next talent's turn.
  expect(PetMgr.inst.checkTalentCanUp(petOf(WOLF))).toBe(true);
  // The first way is marked when the choice opens. This card is the other one, so the tap has to
  // change what will be sent.
  await tapThrough("点击光圈，选择化形之路", "卧雪");
  tap(page.ui.m_talentView2.m_btn_streng);
  await until(() => page.ui.m_c1.selectedPage === "transition");
  expect(PetMgr.inst.showTransition).toBe(true);
  (await opened(UINameConst.VQPetTalentActiveView)).close();
  // The panel opens as the last step of the show, after the mark is cleared and the page redrawn,
  // so both can be checked as soon as it is there.
  expect([PetMgr.inst.showTransition, page.ui.m_c1.selectedPage]).toEqual([false, "way"]);

  const told = notices();
  // Confirming without picking another way must bring a notice instead of a change.
  await tapThrough("换路", "更换");
  expect(told).toEqual(["选择的还是原来的天赋"]);
  await tapThrough("追雷");
  const change = await opened(UINameConst.TalentChangeView);
  tap(change.ui.m_btn_streng);
  const { userPetTaletData } = game.player.data;
  // This looks at the server's data, so the line is cut once the server has changed the way,
  // whether or not the client has heard of it.
  await until(() => PetMgr.getPetName(WOLF, userPetTaletData) === "追雷赤狼犬");
  game.network.cut();
  // The view must still close, and the show of the new talent still come, over the cut connection.
  await until(() => change.destroyed);
  (await opened(UINameConst.VQPetTalentActiveView)).close();

  // The chosen way has to outlive the restart, and the reset below runs against the restarted
  // server.
  const { player } = await restartServer(game);
  expect(PetMgr.getPetName(WOLF, player.data.userPetTaletData)).toBe("追雷赤狼犬");
  await tapThrough("重置");
  tap((await opened(UINameConst.VQPetTalentRevertView)).ui.m_btn_sure);
  await opened(UINameConst.VQGetRewardView);
  // Everything paid is back: the full 500 and all three hounds.
  expect(DC.getItemCostNum(DEW)).toBe(500);
  expect(DC.getDeputyArrByCfgId(HOUND)).toHaveLength(3);
  expectSamePets(player);
  expectSameStock(player);
});

test("a pet that its talents have changed is called the same wherever it is seen", async () => {
  await startGame({ pets: [WOLF] });
  const [frontTalentGroup, talentGroupA, talentGroupB] = [1010, 1011, 1012];
  const groups = { frontTalentGroup, talentGroupA, talentGroupB, selectTalent: talentGroupA };
  // Only the client is told. The name must follow from the chosen way alone, without any node
  // learned.
  PetMgr.inst.onPetTalentDataMsg(PetTalenData.with(groups));
  PetMgr.putOn(2, petOf(WOLF));
  // The screens below show the pets in use, so the pet must be in the lineup first.
  await until(() => DC.isDeputyUsed(petOf(WOLF).id));
  const card = FGUITipsManager.ins.getData(EventName.VQ_PLAYER_INFO);
  const screens = [
    () => FGUIManager.ins.show(UINameConst.VQGemstoneMainView),
    () => FGUIManager.ins.show(UINameConst.VQGemstoneInlayView),
    () => FGUIManager.ins.show(UINameConst.VQFormationView),
    () => FGUIManager.ins.show(UINameConst.VQEquipMainView),
    () => FGUIManager.ins.show(UINameConst.VQLingBaoMainView),
    () => Object.assign(card, { playerInfo: DC.selfVo, guildName: "" }).show(),
    async () => {
      FGUIManager.ins.show(UINameConst.VQPropCompareView, DC.selfVo);
      (await opened(UINameConst.VQPropCompareView)).ui.m_c1.selectedIndex = CompareTab.Lineup;
    },
  ];
  const name = "追雷赤狼犬";
  for (const open of screens) {
    await open();
    // A text may hold more than the name, so containing it is enough.
    await until(() => textsOnScreen().some((text) => text.includes(name)));
    // Each page is closed before the next opens, or the name on the old one could satisfy the
    // wait.
    FGUIManager.ins.closePanel(FGUIManager.ins.topPageName);
    await play(300);
  }
  expect(makeLocalPlayerInitParams(new IDAllocator()).map(getActorName)).toContain(name);
});

test("a starred pet is taken apart only when its talents have been given back", async () => {
  // One learned node that cost 9 of the item. The entry in `inv` is what a reset has to return.
  const learned = PetTalenData.with({
    ...{ frontTalentGroup: 1010, talentGroupA: 1011, talentGroupB: 1012, frontTalentLv: 1 },
    inv: [new InventoryAddGS2C().addItem(DEW, 9)],
  });
  const game = await startGame({
    pets: [WOLF],
    prepare: ({ data }) => void data.userPetTaletData.petTalenArr.push(learned),
  });
  PetMgr.openPetDescView(petOf(WOLF).id);
  await tapThrough("还原");
  const { ui } = await opened(UINameConst.VQTipsPetRevertView);
  expect([ui.m_hint.text, ui.m_btn_sure.grayed]).toEqual(["请先重置它的天赋，拿回材料", true]);
  // The reset happens while the dialog stays open, so the dialog has to free its button by itself
  // when the data changes.
  game.server.act(game.player, UserPetTalenResetC2GS.with({ petId: petOf(WOLF).id }));
  await until(() => !ui.m_btn_sure.grayed);
});

test("a great talent whose pet has been left is not celebrated as the next one's", async () => {
  // Level 4 of the way's first stage, so the node learned below is level 5.
  const learned = PetTalenData.with({
    ...{ frontTalentGroup: 1010, talentGroupA: 1011, talentGroupB: 1012, frontTalentLv: 11 },
    ...{ selectTalent: 1011, talentStage: 1, talentLv: 4 },
  });
  await startGame({
    ...{ cLv: 12, stock: { [DEW]: 30 }, pets: [WOLF, 10107, 10453] },
    prepare: ({ data }) => void data.userPetTaletData.petTalenArr.push(learned),
  });
  const { ui } = await openPage(WOLF, PetDescTab.Talent, UINameConst.VQPetTalentView);
  const pets = await opened(UINameConst.VQPetDescMainView);
  tap(ui.m_talentView3.m_btn_up);
  tap((await opened(UINameConst.VQPetExchangeSelectView)).ui.m_list.cells[0]);
  await play(400);
  tapText("确定");
  // The page moves to another pet directly after the confirmation, before the test waits for the
  // answer. learn must then notice that its pet is no longer shown.
  pets.onArrowClick(1);
  await until(() => PetMgr.getPetTalentData(WOLF)?.talentLv === 5);
  // Time for a wrong panel to appear; without it the check for its absence would prove little.
  await play(600);
  expect(!!FGUIManager.ins.getPanel(UINameConst.VQPetTalentActiveView.uiName)).toBe(false);

  // Its show tells what it gives itself, and not what eleven nodes before it gave.
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQPetTalentActiveView, { args: petOf(WOLF) });
  const show = await opened(UINameConst.VQPetTalentActiveView);
  expect(show.ui.m_list_prop.cells.map(({ title }) => title)).toEqual(["攻击"]);
});

test("a super weapon rises by items, and at its third level by a pet that the player picks", async () => {
  // Two pets of one kind, of which the rise may take exactly one.
  const { network, player } = await startGame({ stock: { [GEAR]: 30 }, pets: [10301, 10301] });
  const power = player.data.combatPower;
  const calls = () => VQReddotManager.ins.getReddotCount(VQReddotConst.petRise);
  await until(() => calls() > 0);
  await openPage(FOX, PetDescTab.Equip, UINameConst.VQPetDescEquipView);
  await tapThrough("超武", "打造");
  const { ui } = await opened(UINameConst.VQPetSuperWeaponView);
  expect(ui.m_list_skill.cells.map(({ m_c1 }) => m_c1.selectedPage)).toEqual(["active", "locked"]);
  tap(ui.m_btn_up);
  await play(300);
  tap(ui.m_btn_up);
  // Held before the price is confirmed, so the request stays unanswered while the button is tapped
  // again.
  network.isHeld = true;
  await payWithFirstPet();
  await play(600);
  tap(ui.m_btn_up);
  await play(600);
  // With the first payment still open, the picker must not offer pets that may already be spent.
  expect(textsOnScreen(), "pets that may be gone").not.toContain("选中的灵兽会被消耗");
  network.isHeld = false;
  await until(() => petOf(FOX).swLv === 3);
  // Level 3 and one pet left: the extra tap has neither raised the weapon further nor taken the
  // second pet.
  expect([petOf(FOX).swLv, DC.getDeputyArrByCfgId(10301).length]).toEqual([3, 1]);
  expect(player.data.combatPower).toBeGreaterThan(power);
  expectSamePets(player);
  // With the rest of the item paid away no rise is affordable, and the red dot has to go out.
  player.send(pay(player, [[GEAR, DC.getItemCostNum(GEAR)]]));
  await until(() => calls() === 0);
});

test("the server takes no pet that the price does not name, and skips no step", async () => {
  const { server, player } = await startGame({ stock: { [DEW]: 500, [GEAR]: 30 }, pets: [WOLF] });
  const [wolf, fox, pup] = [WOLF, FOX, PUP].map((cfgId) => petOf(cfgId).id);
  // Each request breaks one rule, among them a pet offered for a node that costs none, a way
  // before the fork, a group of another kind of pet and a skipped weapon level.
  for (const request of [
    UserPetTalenUpgradeC2GS.with({ petId: wolf, talentGroup: 1010, costPetIdArr: [pup] }),
    UserPetTalenUpgradeC2GS.with({ petId: wolf, talentGroup: 1011 }),
    UserPetTalenUpgradeC2GS.with({ petId: fox, talentGroup: 1010 }),
    SelectTalentGroupC2GS.with({ petId: wolf, talentGroup: 1011 }),
    DeputySuperWeaponMsg.with({ depId: wolf, swLv: 1, costIdArr: [fox] }),
    DeputySuperWeaponMsg.with({ depId: wolf, swLv: 2 }),
  ])
    expect(server.act(player, request)).toBeTruthy();
  // After all refusals both sides still agree on pets and stock.
  expectSamePets(player);
  expectSameStock(player);
});
