import { UI_LingBaoBagItem } from "../../../res/ui/VQLingBao/parts";
import { VQLingBaoTbl } from "../../tbl";
import { showInCell } from "./lingbaoLook";
import type { BagLingBao } from "./VQLingBaoMgr";

/** A lingbao that waits below the tree, or one that can be made of its fragments. */
export class LingBaoBagItem extends UI_LingBaoBagItem.Base {
  entry: BagLingBao | undefined = undefined;

  show(entry: BagLingBao): void {
    this.entry = entry;
    showInCell(this.m_slot, entry.id, entry.starLvId);
    this.m_title.text = VQLingBaoTbl.getCfg(entry.id)?.name ?? "";
    this.m_state.selectedPage = entry.isChip ? "fragments" : "owned";
    this.m_red.callFor(entry.canStar === 1, entry.isChip);
  }
}

UI_LingBaoBagItem.bind(LingBaoBagItem);
