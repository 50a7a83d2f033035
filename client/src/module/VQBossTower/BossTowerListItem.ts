/*
 * Draws one storey of the tower list and answers its taps. show() keeps the row's config and
 * leaves the common parts to showBossRow, which also ties the fight and sweep buttons to
 * onClickChallenge; the background and the boss's place and scale are set here. The handlers that
 * need the config do nothing before the first show().
 */
import type { Pointer } from "../../../../engine";
import { UI_BossTowerListItem } from "../../../res/ui/VQBossWanted";
import { towerArt } from "../../../res/ui/VQExploreSideFB";
import { FGUIManager, type FUIBase, UINameConst } from "../../manager/FGUI";
import type { VQBossTowerTbl } from "../../tbl";
import { actOnBoss, openFormation, showBossRow, tipPlace } from "../VQBossWanted/bossRow";
import { VQBossTowerMgr } from "./VQBossTowerMgr";

/** A storey of the tower, with its boss in the doorway. */
export class BossTowerListItem extends UI_BossTowerListItem.Base {
  /** Where the boss stands before his row moves him. */
  _initX = 0;
  _initY = 0;
  private cfg: VQBossTowerTbl | undefined;

  override onConstruct(): void {
    this.m_btn_info.onClick(this, this.onClickTips);
    this.m_btn_formation.onClick(this, openFormation);
    // BossTip spares touches on a button of this name. Otherwise the touch would close the tip and
    // the tap that follows would open it again.
    this.m_btn_info.name = "BossTowerPetInfo";
    this._initX = this.m_boss.x;
    this._initY = this.m_boss.y;
  }

  show(view: FUIBase, row: VQBossTowerTbl): void {
    this.cfg = row;
    const isOpen = showBossRow(view, this, VQBossTowerMgr.ins, row);
    this.m_bg.url = towerArt(isOpen ? "storey_lit" : "storey_dark");
    // The offset is added to the place saved at construction, so a cell that is shown again does
    // not drift: 100 with an offset of 20 gives 120 each time.
    const [x = 0, y = 0] = row.position;
    this.m_boss.set({ x: this._initX + x, y: this._initY + y, scale: row.scale });
  }

  onClickChallenge(): void {
    if (this.cfg) actOnBoss(VQBossTowerMgr.ins, this.cfg);
  }

  onClickTips(pointer: Pointer): void {
    const view = FGUIManager.ins.getActivePanel(UINameConst.VQBossTowerView.uiName);
    if (this.cfg) view?.openOrCloseTips(tipPlace(this, pointer), this.cfg);
  }
}

UI_BossTowerListItem.bind(BossTowerListItem);
