/*
 * Lets the player pick one lamp and then leads on to the souls. The list is filled once on awake,
 * while each opening refreshes the marks and picks the remembered row again. Confirming sends the
 * choice to VQHQCtrl; after that either the end of the greeting panel or the answer's callback
 * leads to enterSouls, which closes this view and fires the event that opens the main one.
 */
import { UI_VQHQHLSelectView } from "../../../res/ui/VQHQ/lamp";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase, UINameConst } from "../../manager/FGUI";
import { VQHQ2ChoseTbl, VQHQ2LevelTbl, VQHQ2Tbl, VQSkinTbl } from "../../tbl";
import { showSK } from "../../utils/VQViewUtils";
import { VQResUrlEm } from "../../VQDefines";
import { PopupCtrl } from "../popup/PopupCtrl";
import { VQCurrencyBar } from "../VQMain/VQCurrencyBar";
import { isLit } from "./rules/lamps";
import { placeURL } from "./soulLook";
import { VQHQCtrl } from "./VQHQCtrl";

const LAMP_SCALE = 1.5;
const COLOUR_NAMES = ["", "蓝魂灯", "红魂灯", "绿魂灯"];

/** The first lamp is chosen among three, and is a present. */
export class VQHQHLSelectView extends FUIBase<UI_VQHQHLSelectView> {
  static override ui = UI_VQHQHLSelectView;
  override blockOther = true;

  private readonly rows = VQHQ2ChoseTbl.getAllCfg();
  /**
   * A position in rows, not a lamp id: 1 is the second row, so the table needs at least two rows.
   */
  private chosen = 1;

  override onAwake(): void {
    const { ui } = this;
    ui.m_btn_ok.onClick(this, this.onConfirm);
    ui.m_btn_back.onClick(this, this.onClosePanel);
    VQCurrencyBar.fill(ui.m_top, this.module);
    ui.m_list.setData(this.rows, ({ horcrux_id: id }, cell, at) => {
      const lamp = VQHQ2Tbl.getCfg(id);
      const skin = VQSkinTbl.getCfg(VQHQ2LevelTbl.getCfg(id, 1)?.square ?? 0);
      cell.m_name.text = lamp?.name ?? "";
      if (skin)
        void showSK(VQResUrlEm.skillBaseUrl + skin.res, cell.m_spine, { scale: LAMP_SCALE });
      cell.setClick(() => this.choose(at));
    });
  }

  /** Begins anew after a cut line, which may have taken the answer to the choice with it. */
  override onEnable(): void {
    const { vq_horcruxData } = DC.selfVo;
    // A lamp that fights means the choice has been made already, so the view passes straight on
    // without setting up its listener.
    if (vq_horcruxData.curId) return this.enterSouls();
    this.ui.m_list.cells.forEach((cell, at) => {
      const { horcrux_id: id } = this.rows[at];
      const colour = COLOUR_NAMES[VQHQ2Tbl.getCfg(id)?.type ?? 0];
      cell.m_type.text = isLit(vq_horcruxData, id) ? "已点亮" : colour;
    });
    // The new lamp is greeted first; the souls open behind it.
    E.ins.on(EventName.UI_DESTROYED, this, (uiName: string) => {
      if (uiName === UINameConst.VQHQHLGetView.uiName) this.enterSouls();
    });
    this.choose(this.chosen);
  }

  private choose(at: number): void {
    this.chosen = at;
    const { horcrux_id: id, desc } = this.rows[at];
    this.ui.m_bg.url = placeURL(VQHQ2Tbl.getCfg(id)?.type ?? 1);
    this.ui.m_desc.text = desc;
    this.ui.m_list.cells.forEach((cell, index) => (cell.selected = index === at));
  }

  private onConfirm(): void {
    const { horcrux_id: id } = this.rows[this.chosen];
    // Read before the request goes out: the answer may light the lamp, and a new one would then
    // look as if it had been owned. For a new lamp the callback does nothing, and the way on is
    // the end of the greeting panel.
    const isOwned = isLit(DC.selfVo.vq_horcruxData, id);
    VQHQCtrl.inst.chooseLamp(id, () => isOwned && this.enterAfterPresent());
  }

  /** The souls would cover the fragments of a lamp that burns already, and hold up all later rewards. */
  private enterAfterPresent(): void {
    if (!PopupCtrl.ins.isBusy) return this.enterSouls();
    E.ins.once(EventName.POPUP_ALL_COMPLETE, this, this.enterSouls);
  }

  private enterSouls(): void {
    // Several paths lead here, some of them from events. As long as no lamp fights, the view stays
    // open and the choice can still be made.
    if (!DC.selfVo.vq_horcruxData.curId) return;
    this.close();
    E.ins.event(EventName.VQ_HQ_MAIN_OPEN_CLOSE, [true]);
  }
}
