/*
 * The frame around the mirage's pages: on opening it runs the guild check, then has
 * VQGuildMirageCtrl attach to it, and addView puts a page under `m_loadPos`.
 */
import type { UIComponent } from "../../../../engine";
import { UI_VQGuildMirageView2 } from "../../../res/ui/VQGuildMirage";
import { FUIBase } from "../../manager/FGUI";
import { closeWithoutGuild } from "../VQGuild/view/closeWithoutGuild";
import { VQGuildMirageCtrl } from "./VQGuildMirageCtrl";

export class VQGuildMirageView2 extends FUIBase<UI_VQGuildMirageView2> {
  static override ui = UI_VQGuildMirageView2;
  override blockOther = true;

  override onEnable(): void {
    closeWithoutGuild(this);
    VQGuildMirageCtrl.ins.attach(this, 0);
  }

  addView(page: UIComponent): void {
    this.ui.m_loadPos.addChild(page);
  }
}
