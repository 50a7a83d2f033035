/** The cells that several of the tower's screens draw alike. */
import type { DeputyGS2C } from "../../../message/game/DeputyGS2C";
import { type BuffCell, type LineupCell, towerArt } from "../../../res/ui/PetTower";
import { colours } from "../../../res/ui/VQCommon";
import { DC } from "../../manager/DataCenter";
import { PetTowerTreasureTbl } from "../../tbl";
import { PetMgr } from "../VQPet/PetMgr";
import { VQPetTowerUtils } from "./VQPetTowerUtils";
import { StringUtils } from "../../utils/StringUtils";

const PET_SCALE = 0.8;
export const FULL_BAR = 100;

/** Of a lineup slot; 0 for one without attributes. */
export function healthPercent(slot: number): number {
  // With 500 HP of 2000 this gives 25. A slot without a greatest HP gives 0, the same as a fallen
  // pet.
  const most = DC.getPetTowerProp(slot, "MAXHP");
  return most > 0 ? (DC.getPetTowerProp(slot, "HP") / most) * FULL_BAR : 0;
}

export function showLineupCell(
  cell: LineupCell,
  pet: DeputyGS2C | undefined,
  percent: number,
): void {
  cell.m_c1.selectedIndex = pet ? 1 : 0;
  // An empty slot changes nothing but the controller, so page 0 has to do without the bar, figure
  // and power of an earlier pet.
  if (!pet) return;
  cell.m_bar.value = percent;
  // Zero marks the pet as fallen and darkens its figure; anything above leaves it in its own
  // colours.
  cell.m_fallen.visible = percent <= 0;
  cell.m_pos.tint = percent > 0 ? "#FFFFFF" : colours.inTheDark;
  cell.m_lab_power.text = `战力:${StringUtils.convertNum(DC.getDeputyPower(pet, true))}`;
  void PetMgr.createPetSpine(
    pet.cfgId,
    cell.m_pos,
    PET_SCALE,
    false,
    null,
    DC.selfVo.userPetTaletData,
  );
}

export function heldTreasure(slot: number): PetTowerTreasureTbl | undefined {
  // Each entry of `cards` is a pair of treasure id and count. A slot without one asks for id 0,
  // and callers take a missing row as empty.
  return PetTowerTreasureTbl.getCfg(VQPetTowerUtils.tower.cards[slot]?.[0] ?? 0);
}

export function showTreasure(
  box: Pick<BuffCell, "m_bg" | "m_icon">,
  row: PetTowerTreasureTbl,
): void {
  box.m_bg.url = towerArt(`treasureBgY${row.rarity}`);
  box.m_icon.icon = `dynamic/icon/${row.titlepic}.png`;
}

/**
 * `filledState` is the controller page for a filled slot, so a screen can choose another look; 0
 * stays that of an empty one.
 */
export function showBuffCell(cell: BuffCell, slot: number, filledState = 1): void {
  const row = heldTreasure(slot);
  cell.m_c1.selectedIndex = row ? filledState : 0;
  if (!row) return;
  showTreasure(cell, row);
  cell.m_name.url = towerArt(`zi_buff_${row.titlename}_${row.rarity}`);
  cell.m_lab_count.text = String(VQPetTowerUtils.tower.cards[slot][1]);
}
