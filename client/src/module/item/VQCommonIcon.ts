import { ItemKindEm } from "../../../message/enums";
import { EquipGS2C } from "../../../message/game/EquipGS2C";
import { setItemIconEff } from "../../utils/VQViewUtils/items";
import { ItemMgr } from "./ItemMgr";
import { COVERED_PIECE, isCovered, pairOf, type RewardEntry } from "./RewardEntry";
import { shownGrade } from "./rewardLook";
import type { VQItem } from "./VQItem";

/** Draws a reward entry in the cell `ui`. */
export class VQCommonIcon {
  ui!: VQItem;
  showNormalPetTips = false;

  constructor(ui?: VQItem) {
    if (ui) this.ui = ui;
  }

  /** `glows`: from grade 4 on the thing stands in a moving light. */
  setData(entry: RewardEntry, glows = false, showQualityIcon = false): void {
    const { ui, showNormalPetTips } = this;
    const [key, count] = pairOf(entry);
    const isAdventure = entry.type === ItemKindEm.Adventure;
    Object.assign(ui, { showNormalPetTips, showQualityIcon });
    if (isAdventure) ui.setAdventureData(Number(key), count);
    else
      ui.setData(key, count, entry.data instanceof EquipGS2C ? { equip: entry.data } : undefined);
    if (isCovered(entry.data)) {
      ui.m_icon.url = COVERED_PIECE.icon;
      ui.cfgId = 0; // nor does a tap tell what it is
    }
    ui.m_extra.icon = entry.isextra2 ?? "";
    const grade = glows && !isAdventure ? shownGrade(ItemMgr.getQuality(key)) : 0;
    setItemIconEff(ui.m_effectBg, ui.m_effect, grade);
  }
}
