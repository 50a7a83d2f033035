import type { CollectionItem } from "../../../message/game/CollectionMsg";
import { GRID, UI_Piece } from "../../../res/ui/VQCollection/parts";
import { VQCollectibleInfoTbl, VQQualityTbl } from "../../tbl";
import { shapeOf } from "./rules";
import { type CollectionLook, VQCollectionMgr } from "./VQCollectionMgr";

/** The figure of a collectible on its tray. */
export class CollectionPiece extends UI_Piece.Base implements CollectionLook {
  /** How wide and high one of its cells is drawn. */
  cellSide = GRID;
  itemId = "";

  showPiece({ id, cfgId, isIdentify, isLock }: CollectionItem): void {
    this.itemId = id;
    this.m_tray.quality = VQQualityTbl.getRealQuality(
      VQCollectibleInfoTbl.getCfg(cfgId)?.quality ?? 0,
    );
    this.m_state.selectedPage = isIdentify ? "known" : "unknown";
    this.showLock(isLock);
  }

  /** Something else that lies among the pieces. */
  showThing(url: string, quality: number, side: number): void {
    this.itemId = "";
    this.setSize(side, side);
    this.m_icon.url = url;
    this.m_tray.quality = quality;
    this.m_state.selectedPage = "known";
    this.showLock(false);
  }

  private showLock(isLock: boolean): void {
    const lock = isLock ? this.m_lock : this.ifMade("m_lock");
    if (lock) lock.visible = isLock;
  }

  /** As large as fits into a square of that side. */
  showWithin(item: CollectionItem, side: number, largestCell = GRID): void {
    this.cellSide = Math.min(largestCell, Math.floor(side / Math.max(...shapeOf(item.cfgId))));
    VQCollectionMgr.ins.showCollectionItem(item, this);
  }
}

UI_Piece.bind(CollectionPiece);
