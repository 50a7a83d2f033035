/*
 * Lists what each kind of entry of one activity node can give, with one row for each kind.
 * Everything is built in onEnable from its two arguments, and the button to the chances is shown
 * only if the opener passed a callback.
 */
import { UI_VQActivityHuanLeShiKe2TipsView } from "../../../res/ui/VQActivityDraws";
import { FUIBase } from "../../manager/FGUI";
import { mergePairs } from "../item/rules";
import { entriesOfNode } from "../VQActivity/entries";
import { kindOfEntry } from "../VQActivity/rules";
import type { VQActivityNode } from "../VQActivity/VQActivityNode";
import { LAST_PRIZE } from "./rules/boards";

/** The rules of the cards, and what lies on each board. */
export class VQActivityHuanLeShiKe2TipsView extends FUIBase<UI_VQActivityHuanLeShiKe2TipsView> {
  static override ui = UI_VQActivityHuanLeShiKe2TipsView;

  /** `openChances` tells those of the cards that are still closed. */
  override onEnable([node, openChances]: [VQActivityNode, (() => void) | undefined]): void {
    const rows = entriesOfNode(node).map(({ row }) => row);
    // Several rows may share a kind, so the set leaves one of each, and kinds of zero or below get
    // no row.
    const kinds = [...new Set(rows.map(({ id }) => kindOfEntry(id)))].filter((kind) => kind > 0);
    // The last prize stands first.
    kinds.sort((a, b) => Number(b === LAST_PRIZE) - Number(a === LAST_PRIZE) || a - b);
    this.ui.m_text.text = node.config.desc ?? "";
    this.ui.m_btn_chances.visible = openChances !== undefined;
    this.ui.m_btn_chances.setClick(() => openChances?.());
    this.ui.m_list.setData(kinds, (kind, cell) => {
      // Never empty, because every kind was taken from these same rows; `ofKind[0]` below relies
      // on that.
      const ofKind = rows.filter(({ id }) => kindOfEntry(id) === kind);
      cell.m_title.text =
        kind === LAST_PRIZE ? `翻满${ofKind[0].value}张　${ofKind[0].title}` : `第${kind}桌`;
      cell.m_rewards.show(mergePairs(ofKind.flatMap(({ bonus }) => bonus ?? [])));
    });
  }
}
