/** What the two windows that compose fragments draw alike. */
import { onPaper } from "../../../res/ui/VQCommon";
import type { EquipItem, UI_VQTipsFragmentComposeSelectView } from "../../../res/ui/VQTips";
import { DC } from "../../manager/DataCenter";
import { type ItemPair, type Recipe, VQEquipmentTbl } from "../../tbl";
import { ItemMgr } from "../item/ItemMgr";
import { EquipMgr } from "../VQEquip/EquipMgr";

/**
 * Just the members that showFragment touches, so either window can pass its own ui.
 */
type ComposeUI = Pick<
  UI_VQTipsFragmentComposeSelectView,
  "m_fragment" | "m_name" | "m_stock" | "m_amount" | "m_btn_confirm"
>;

/** The fragment and its stock; the amount reaches to all that can be made. */
export function showFragment(ui: ComposeUI, id: number, needNum: number, amount = 1): void {
  const owned = DC.getItemCostNum(id);
  // A need of 0 gives 0 instead of a division by zero; 200 pieces at 60 each give 3. That 0 also
  // turns the stock to the warning colour and greys the button.
  const most = needNum > 0 ? Math.floor(owned / needNum) : 0;
  ui.m_fragment.setData(id);
  ui.m_name.text = ItemMgr.getItemName(id);
  ui.m_name.color = ItemMgr.getQualityColor(ItemMgr.getQuality(id) - 1);
  ui.m_stock.text = `拥有 [color=${most > 0 ? onPaper.gain : onPaper.warning}]${owned}[/color]，每 ${needNum} 片合成一件`;
  ui.m_amount.setRange(most, amount);
  ui.m_btn_confirm.grayed = most === 0;
}

/** Each led by its composite id: the slot's digit, then the equipment's id. */
export function equipEntries(recipe: Recipe | undefined): ItemPair[] {
  // Type 2 and id 404260 join to 2404260. A piece without a row gets the digit 1, and a recipe
  // without a choice gives an empty list.
  if (!recipe?.isChoice) return [];
  return recipe.results.map(([id, count]) => [
    Number(`${VQEquipmentTbl.getCfg(Number(id))?.type ?? 1}${id}`),
    count,
  ]);
}

/**
 * Undoes equipEntries: 2404260 splits into slot 2 and id 404260. This relies on the slot being a
 * single digit. The cell gets its data before the row is checked, so it holds the composite id
 * even if the equipment is unknown.
 */
export function renderEquip([composite]: ItemPair, cell: EquipItem): void {
  const digits = String(composite);
  const [pos, id] = [Number(digits[0]), Number(digits.slice(1))];
  const row = EquipMgr.ins.getConfig(id);
  cell.data = composite;
  if (!row) return console.error(`There is no equipment ${id}`);
  cell.m_item.setData(id);
  cell.m_item.m_icon.icon = EquipMgr.ins.getIcon(id, pos);
  cell.m_item.levelText = `${row.grade}级`;
  cell.m_name.set({ text: row.name, color: ItemMgr.getQualityColor(row.quality - 1) });
}
