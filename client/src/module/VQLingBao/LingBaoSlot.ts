/*
 * Draws one slot of the tree from what the manager says about its position, and tells whether a
 * stage point falls on it. A call to show sets pos and cfgId along with the look, so all of them
 * describe the same moment until the next call.
 */
import { UI_LingBaoSlot } from "../../../res/ui/VQLingBao/parts";
import { VQLingBaoPosTbl, VQLingBaoStarLvTbl } from "../../tbl";
import { qualityPage } from "./lingbaoLook";
import { VQLingBaoMgr } from "./VQLingBaoMgr";

/** One slot of the tree: shut, empty, or with its lingbao. */
export class LingBaoSlot extends UI_LingBaoSlot.Base {
  pos = 0;
  /** What lies in it; 0 for nothing. */
  cfgId = 0;

  get isUsable(): boolean {
    return this.m_state.selectedPage !== "locked";
  }

  show(pos: number): void {
    const mgr = VQLingBaoMgr.ins;
    const [isLocked, cfgId] = mgr.getSlotInfo(pos);
    const isOpen = mgr.isLingBaoPosOpen(pos);
    const type = VQLingBaoPosTbl.getCfg(pos)?.type ?? 0;
    const starLvId = mgr.getLingBaoStarLv(cfgId);
    Object.assign(this, { pos, cfgId });
    // A slot can be shut in two ways: the grade is too low, or the position is not open yet. Both
    // look locked, but just the first names a level in the text below.
    this.m_state.selectedPage = isLocked || !isOpen ? "locked" : cfgId ? "filled" : "empty";
    this.m_need.text = isLocked ? `${VQLingBaoPosTbl.getCfg(pos)?.unlockLv ?? 0}级` : "";
    this.m_icon.url = cfgId ? mgr.getIcon(cfgId) : "";
    const { quality = 0, star = 0 } = VQLingBaoStarLvTbl.getCfg(starLvId) ?? {};
    this.m_quality.selectedIndex = qualityPage(quality);
    // Stars are stored from 0 and shown from 1, so a star of 0 reads as 1星.
    const stars = this.m_size.selectedPage === "big" ? ` ${star + 1}星` : "";
    this.m_lv.set({ title: `${mgr.getSlotLv(pos)}级${stars}`, visible: cfgId > 0 });

    this.m_red.callFor(cfgId > 0 && mgr.canStar(cfgId, starLvId), cfgId > 0 && mgr.canLevel(pos));
    this.m_call.visible = mgr.getLingBaoBagByType(type).length > 0;
  }

  /** Whether a point of the stage lies on it. */
  isUnder({ stageX, stageY }: { stageX: number; stageY: number }): boolean {
    const { x, y } = this.globalToLocal(stageX, stageY);
    return x >= 0 && y >= 0 && x <= this.width && y <= this.height;
  }
}

UI_LingBaoSlot.bind(LingBaoSlot);
