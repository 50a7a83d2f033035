/** Equipment in an item's cell. The cell opens no tips: its taps are the list's. */
import type { EquipGS2C } from "../../../message/game/EquipGS2C";
import type { EquipPos } from "../../../message/game/UserEquipMsg";
import type { EquipSlot } from "../../../res/ui/VQEquip";
import type { VQItem } from "../item/VQItem";
import { EquipMgr } from "./EquipMgr";
import { slotName } from "./slots";

/** Without a piece the cell is an empty place. */
export function showPiece(cell: VQItem, piece: EquipGS2C | undefined, refineLevel = 0): void {
  cell.showTips = false;
  cell.m_state.selectedPage = piece ? "normal" : "empty";
  if (!piece) return;
  cell.setData(piece.cfgId);
  cell.levelText = EquipMgr.ins.getConfig(piece.cfgId)?.gradeDes ?? "";
  cell.m_count.text = refineLevel > 0 ? `+${refineLevel}` : "";
}

export function showSlot({ m_equip, m_title }: EquipSlot, { idx, equArr, level }: EquipPos): void {
  showPiece(m_equip, equArr.at(0), level);
  if (equArr.length === 0) m_equip.m_state.selectedPage = "add";
  m_title.text = slotName(idx);
}
