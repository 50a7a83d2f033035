/*
 * Plays through the pet and partner choices in a started game by tapping the real panels. The
 * first two tests open the pet picker through its tip record and collect the PET_SELECT_MSG events
 * that it sends, while the third moves a partner between pets and reads the result through the
 * helpers in partners.
 */
import { expect, test } from "vitest";
import { tap } from "../../../../engine";
import { play, until } from "../../../../testing/bench";
import { heard } from "../../../../testing/heard";
import { expectSamePets, openPage, petOf } from "../../../../testing/petGrowth";
import { startGame } from "../../../../testing/startGame";
import { opened, tapThrough } from "../../../../testing/walking";
import { OneFLData } from "../../../message/vq/VQPartnerMsg";
import { EventName } from "../../manager/EventName";
import { UINameConst } from "../../manager/FGUI";
import { DC } from "../../manager/DataCenter";
import { FGUITipsManager } from "../Tips/FGUITipsManager";
import { PetSelectEm } from "../Tips/records/pets";
import { PetDescTab } from "../VQPetDesc/PetDescTab";
import { getUnusedFriendId, getUsedFriendId } from "./partners";

const [FOX, EAGLE] = [10304, 10404];

test("putting a pet in another's place asks first, and a no allows another pick", async () => {
  await startGame();
  const picks = heard(EventName.PET_SELECT_MSG);
  Object.assign(FGUITipsManager.ins.getData(EventName.PET_SELECT_TIP), {
    targetPet: petOf(FOX),
  }).show();
  const view = await opened(UINameConst.VQTipsPetSelectView);
  const [first, second] = view.ui.m_list.cells;
  // Taken before any tap, because the panel is gone by the time the result is compared.
  const { pet } = second.m_pet;
  tap(first.m_btn_use);
  await tapThrough("取消");
  tap(second.m_btn_use);
  await tapThrough("确定");
  // One message in all: the cancelled pick sent none and did not block the second.
  expect([picks, view.destroyed]).toEqual([[[EventName.PET_SELECT_MSG, pet]], true]);
});

test("levels pass only to a pet that they raise; the others stand last and say so", async () => {
  await startGame();
  const picks = heard(EventName.PET_SELECT_MSG);
  const tips = FGUITipsManager.ins.getData(EventName.PET_SELECT_TIP);
  Object.assign(tips, { type: PetSelectEm.Convert, targetPet: petOf(FOX) }).show();
  const { ui } = await opened(UINameConst.VQTipsPetSelectView);
  const taker = ui.m_list.cells[0].m_pet.pet;
  ui.m_list.scrollToView(ui.m_list.numItems - 1);
  await play();
  const last = ui.m_list.cells.at(-1)!;
  expect(last.m_pet.pet?.lv).toBe(DC.getShipGrade());
  // The button is grayed but still answers, with the reason as floating text; the picks compared
  // at the end show that it sent nothing.
  tap(last.m_btn_use);
  await until("这些材料没法让它再升级");
  ui.m_list.scrollToView(0);
  await play();
  tap(ui.m_list.cells[0].m_btn_use);
  expect(picks).toEqual([[EventName.PET_SELECT_MSG, taker]]);
});

test("a partner goes from one pet to another, and can be let go", async () => {
  const { player } = await startGame({
    prepare({ data }) {
      // Partners 1 and 2 are both owned and have a star; 1 is given to the eagle below, which
      // leaves 2 free.
      for (const cfgId of [1, 2]) data.flData.dic[cfgId] = OneFLData.with({ cfgId, star: 1 });
      data.deputyData.deputyPosArr.find(({ deputy }) => deputy.cfgId === EAGLE)!.deputy.fIdArr = [
        1,
      ];
    },
  });
  await openPage(FOX, PetDescTab.Level, UINameConst.VQPetDescLevelView);
  const { m_red: call } = (await opened(UINameConst.VQPetDescMainView)).ui.m_friend;
  expect(call.visible).toBe(true); // the other partner is free
  await tapThrough("结伴");
  const { ui } = await opened(UINameConst.VQPetSelectFriendView);
  const taken = ui.m_list.cells.find(({ m_used }) => m_used.selectedIndex === 1)!;
  expect(taken.m_user.pet?.cfgId).toBe(EAGLE);
  tap(taken.m_btn);
  await play(300);
  // Partner 1 is still in use, yet not once the fox is ignored, so the fox holds it and the eagle
  // has lost it. Partner 2 stays free.
  expect([getUsedFriendId(), getUsedFriendId(petOf(FOX).id), getUnusedFriendId()]).toEqual([
    [1],
    [],
    [2],
  ]);
  // Partner 2 is still free, but the mark calls only for a pet that has no partner.
  expect(call.visible).toBe(false);
  expectSamePets(player);
  await tapThrough("解除");
  expect(getUsedFriendId()).toEqual([]);
});
