/** The beast's figure, name and skills, as all its screens draw them. */
import { type DisplayNode, Skeleton } from "../../../../engine";
import {
  FIGURE_SIDE,
  type SkillRow,
  type UI_VQMythicalAnimalsScene,
} from "../../../res/ui/VQMythicalAnimals";
import { DataCenter } from "../../manager/DataCenter";
import {
  VQMythicalAnimalsSettingTbl as Settings,
  VQMythicalAnimalsTbl,
  VQPropTbl,
  VQSkillClientTbl,
  VQSkinTbl,
} from "../../tbl";
import { StringUtils } from "../../utils/StringUtils";
import { showMonsterBySkin } from "../../utils/VQViewUtils";
import { frolic } from "../VQPet/petFigure";
import { openSkillTip } from "../VQPet/petLists";
import { PetMgr } from "../VQPet/PetMgr";
import { sumProps } from "../VQProp/attributes";
import { VQMythicalAnimalsUtils } from "./VQMythicalAnimalsUtils";

type Pedestal = Pick<UI_VQMythicalAnimalsScene, "m_spine" | "m_name" | "m_power" | "m_t0">;

/** A figure is named by its skin-table id, and stays while that is the one to show. */
export async function showBeast(holder: DisplayNode, monId: number): Promise<void> {
  const name = String(monId);
  if (!monId || holder.children.at(-1)?.name === name) return;
  const figure = await showMonsterBySkin(monId, holder, holder.width / FIGURE_SIDE, true);
  if (!figure) return;
  figure.name = name;
  // Those before it are earlier looks, or the same one from a quicker call.
  for (const earlier of holder.children.slice(0, holder.children.indexOf(figure)))
    earlier.destroy();
}

export function stageName(stage = DataCenter.dogzStage): string {
  return `${VQMythicalAnimalsTbl.getCfg(stage)?.name ?? ""}·${stage}阶`;
}

/** What the step to it brings at once. */
export function stageGains(stage: number): string {
  const before = VQMythicalAnimalsTbl.getCfg(stage - 1);
  const gains = sumProps([
    VQMythicalAnimalsTbl.getCfg(stage)?.unlock_attribute,
    before ? before.evolve_attribute : Settings.unlock_attribute,
  ]);
  return VQPropTbl.getDesc(gains, "  ");
}

export function showPedestal(ui: Pedestal, monId = VQMythicalAnimalsUtils.getCurrMonId()): void {
  ui.m_name.title = stageName();
  ui.m_power.title = `战力 ${StringUtils.convertNum(VQMythicalAnimalsUtils.getPower())}`;
  void showBeast(ui.m_spine, monId);
}

/** It has grown, or was patted. */
export function cheer({ m_spine, m_t0 }: Pedestal): void {
  m_t0.play();
  void frolic(m_spine.children.find((child) => child instanceof Skeleton));
}

export function headIcon(monId: number): string | undefined {
  const row = VQSkinTbl.getCfg(monId);
  return row && `dynamic/icon/${row.icon}`;
}

export const onLink = (skillId: number): void => openSkillTip(skillId, 1);

/** A skill without a row leaves the cell as it is. */
export function showSkillRow(cell: SkillRow, skillId: number, isGrayed = false): void {
  const row = VQSkillClientTbl.getCfg(skillId);
  if (!row) return;
  cell.m_title.text = row.name;
  cell.m_desc.text = PetMgr.parseSkillDesc(skillId, 0, true);
  cell.m_icon.set({ icon: row.getSkillIcon(), grayed: isGrayed });
  cell.setClick(() => onLink(skillId));
}

export const skillsOfStage = (row: VQMythicalAnimalsTbl | undefined): number[] => [
  ...(row?.unlock_skill1 ?? []),
  ...(row?.unlock_skill2 ?? []),
];
