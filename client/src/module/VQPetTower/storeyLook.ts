/** One storey of the list: its hall, its ways and its chest. */
import { type StoreyItem, towerArt, type WayCell } from "../../../res/ui/PetTower";
import { PetTowerTbl, VQMonsterGroupTbl } from "../../tbl";
import { showMonster } from "../../utils/VQViewUtils";
import { PetMgr } from "../VQPet/PetMgr";
import { WHOLE } from "../VQProp/attributes";
import { lastWay, type Way, wayOf, WAYS } from "./rules";
import { FULL_BAR } from "./towerCells";
import { VQPetTowerUtils } from "./VQPetTowerUtils";

const BAY_X = [165, 425, 685];
const MIDDLE = 1;

export const cellsOf = (item: StoreyItem): WayCell[] => [
  item.m_box_cell0,
  item.m_box_cell1,
  item.m_box_cell2,
];

/** A lone way, and the gate, lie in the middle. `at` counts from 0. */
export const bayX = (row: PetTowerTbl, at: number): number => BAY_X[lastWay(row) > 1 ? at : MIDDLE];

/** The cell by which a storey was passed: the first, unless the group fought last is another. */
export function passedCell(row: PetTowerTbl): number {
  const { oldGuankaID } = VQPetTowerUtils.tower;
  return Math.max(
    0,
    WAYS.findIndex((way) => wayOf(row, way)?.group === oldGuankaID),
  );
}

export function storeyArt(row: PetTowerTbl): string {
  if (row === PetTowerTbl.TEMP) return towerArt("gate");
  if (row.monsterNum === 1) return towerArt("storey_boss");
  return towerArt(row.storey > VQPetTowerUtils.tower.layer ? "storey_dark" : "storey_lit");
}

/** The monsters of a group, each with the per cent of its HP that is left. */
export function foesOf(group: number): { id: number; percent: number }[] {
  const { guankaID, MonHp } = VQPetTowerUtils.tower;
  return (VQMonsterGroupTbl.getCfg(group)?.monster ?? [])
    .map((id, pos) => ({
      id,
      percent: group === guankaID ? (MonHp[pos] * FULL_BAR) / WHOLE : FULL_BAR,
    }))
    .filter(({ id }) => id > 0);
}

/** `heroCell` keeps its figure. */
export function showStorey(item: StoreyItem, row: PetTowerTbl, heroCell?: WayCell): void {
  const { layer, layerMax, rewardLayer, guankaID } = VQPetTowerUtils.tower;
  const isGate = row === PetTowerTbl.TEMP;
  const isAhead = !isGate && row.storey >= layer;
  const isCurrent = row.storey === layer;
  const foes = isCurrent ? foesOf(guankaID) : [];
  item.m_img_layer.url = storeyArt(row);
  item.m_lab_layer.title = isGate ? "塔门" : `第${row.storey}层 ${row.storeyname}`;
  item.m_treasure.visible = isAhead && row.buff === 1;
  item.m_bar.visible = foes.length > 0;
  item.m_bar.value = foes.reduce((sum, { percent }) => sum + percent / foes.length, 0);
  item.m_box_reward.visible = !isGate;
  item.img_box.icon = `dynamic/prop/chest${row.monsterNum === 1 ? 4 : 2}${row.storey <= rewardLayer ? "Open" : ""}.png`;
  item.img_box.m_red.visible = row.storey > rewardLayer && row.storey <= layerMax;

  cellsOf(item).forEach((cell, at) => {
    const way = isAhead ? wayOf(row, at + 1) : undefined;
    cell.set({ x: bayX(row, at), visible: way !== undefined || cell === heroCell });
    cell.m_btn_fight.visible = isCurrent;
    cell.m_kind.visible = isCurrent && lastWay(row) > 1;
    cell.m_kind.title = PetMgr.getPetTypeCN2(way?.kind ?? 0);
    if (way) showGuard(cell, way);
    else if (cell !== heroCell) cell.m_pos.removeChildren(true);
    else if (cell.m_pos.children[0]?.name.startsWith("monster_")) cell.m_pos.removeChildren(true);
  });
}

function showGuard({ m_pos }: WayCell, { monster, scale }: Way): void {
  const name = `monster_${monster}`;
  if (m_pos.children[0]?.name === name) return;
  void showMonster(monster, m_pos, scale);
  // The figure takes its place before it has loaded.
  if (m_pos.children[0]) m_pos.children[0].name = name;
}
