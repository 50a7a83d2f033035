/** Prices that name whole pets beside items: how they show, and how the player chooses the pets. */
import type { DeputyGS2C } from "../../../message/game/DeputyGS2C";
import type { PetCostCell } from "../../../res/ui/VQPetCost";
import { isAsking } from "../../manager/ask";
import { DC } from "../../manager/DataCenter";
import { enumWindowAniType, FGUIManager, type FUIBase, UINameConst } from "../../manager/FGUI";
import { type ItemKey, type ItemPair, VQPetSuperWeaponLevelTbl, VQPetTbl } from "../../tbl";
import { StringUtils } from "../../utils/StringUtils";
import { FloatEffect } from "../floatText/FloatEffect";
import { ItemMgr } from "../item/ItemMgr";
import { PetMgr } from "../VQPet/PetMgr";
import { isPetKey, itemsOf } from "../VQPet/rules/costs";
import { SelectTypeEm } from "./picking";

/** Neither a pet that stands in a lineup nor the one that is paid for. */
const spareOf = (cfgId: number, payeeId: number): DeputyGS2C[] =>
  DC.getDeputyArrByCfgId(cfgId, false).filter((pet) => pet.id !== payeeId && !PetMgr.getUseOf(pet));

const ownedOf = (key: ItemKey, payeeId: number): number =>
  isPetKey(key) ? spareOf(key, payeeId).length : DC.getItemCostNum(key);

const canPay = (cost: readonly ItemPair[], payeeId: number): boolean =>
  cost.every(([key, need]) => ownedOf(key, payeeId) >= need);

/** Its super weapon, if it has one, has a next level that the player can pay. */
export function canForge({ id, cfgId, swLv }: DeputyGS2C): boolean {
  const weapon = VQPetTbl.getCfg(cfgId)?.superWeapon ?? 0;
  const next = VQPetSuperWeaponLevelTbl.getCfg(weapon, swLv + 1);
  return next !== undefined && canPay(next.getCost(), id);
}

export function showCost(cell: PetCostCell, [key, need]: ItemPair, payeeId: number): void {
  const owned = ownedOf(key, payeeId);
  cell.m_item.showNormalPetTips = true;
  cell.m_item.setData(key, 0);
  cell.m_have.text = StringUtils.convertNum(owned);
  cell.m_need.text = `/${StringUtils.convertNum(need)}`;
  cell.m_c1.selectedIndex = owned >= need ? 1 : 0;
}

/**
 * Tells the player what he lacks, or has him choose each kind of pet; `onReady` gets their ids. Not while
 * the view waits for an answer: the list would offer what that takes away.
 */
export function gatherCost(
  view: FUIBase,
  cost: readonly ItemPair[],
  payeeId: number,
  onReady: (petIds: number[]) => void,
): void {
  if (isAsking(view)) return;
  if (!DC.chkItemCostEnough(itemsOf(cost), true)) return;
  const lacking = cost.find((pair) => !canPay([pair], payeeId));
  if (lacking) return FloatEffect.upItems(`未上阵的${ItemMgr.getItemName(lacking[0])}不足`);

  const kinds = cost.filter(([key]) => isPetKey(key));
  const choose = (index: number, petIds: number[]): void => {
    if (view.destroyed) return;
    if (index === kinds.length) return onReady(petIds);
    const need = Number(kinds[index][0]);
    const onChosen = (pets: DeputyGS2C[]) =>
      choose(index + 1, [...petIds, ...pets.map(({ id }) => id)]);
    FGUIManager.ins.createOrOpenPanel2(UINameConst.VQPetExchangeSelectView, {
      args: [
        SelectTypeEm.PetCost,
        { need, index, offered: spareOf(need, payeeId), onChosen },
        kinds[index][1],
      ],
      showAni: enumWindowAniType.Scale,
    });
  };
  choose(0, []);
}
