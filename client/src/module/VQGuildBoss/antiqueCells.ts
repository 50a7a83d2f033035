/*
 * Fills a list with one item cell for each antique that getValidAntiqueInfos returns for the user,
 * passing 0 beside its id.
 */
import type { UIList } from "../../../../engine/ui/list";
import { getValidAntiqueInfos } from "../../utils/VQViewUtils";
import type { VQItem } from "../item/VQItem";

/** The magic weapons that somebody fights with. */
export function showAntiques(
  list: UIList<VQItem>,
  user: { antiqueIds: readonly number[]; antiqueLvs: readonly number[] },
): void {
  list.setData(getValidAntiqueInfos(user), ({ antiqueID }, cell) => cell.setData(antiqueID, 0));
}
