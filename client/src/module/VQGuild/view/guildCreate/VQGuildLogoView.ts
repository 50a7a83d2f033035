/*
 * Lets the player put a flag together from two lists and sends the result as one number. `flag`
 * and `sign` hold the choice, a tap on a cell changes one of them, and `refresh` then redraws the
 * preview and both lists. Only the OK button sends the event; cancelling leaves the opener's flag
 * as it was.
 */
import { type LogoPart, UI_VQGuildLogoView } from "../../../../../res/ui/VQGuild";
import { E } from "../../../../manager/E";
import { EventName } from "../../../../manager/EventName";
import { FUIBase } from "../../../../manager/FGUI";
import { FLAG_STEP, LOGO_PARTS } from "../../rules";
import { VQGuildMgr } from "../../VQGuildMgr";
import { showLogo, showLogoPart } from "../showLogo";

/** A cloth and a sign make the guild's flag. */
export class VQGuildLogoView extends FUIBase<UI_VQGuildLogoView> {
  static override ui = UI_VQGuildLogoView;

  private flag = 1;
  private sign = 1;

  override onAwake(): void {
    const { ui } = this;
    ui.m_list_flag.itemRenderer = (at, cell) => this.render(cell, at + 1, "flag");
    ui.m_list_sign.itemRenderer = (at, cell) => this.render(cell, at + 1, "sign");
    ui.m_btn_cancel.onClick(this, this.onClosePanel);
    ui.m_btn_ok.onClick(this, () => {
      E.ins.event(EventName.VQ_GUILD_LOGO_REFRESH, this.logo);
      this.close();
    });
  }

  /**
   * Splits the number: 30005 gives flag 3 and sign 5. Without an argument it starts at 10001, the
   * first of each.
   */
  override onEnable(logo = FLAG_STEP + 1): void {
    [this.flag, this.sign] = [Math.floor(logo / FLAG_STEP), logo % FLAG_STEP];
    this.refresh();
  }

  private get logo(): number {
    return this.flag * FLAG_STEP + this.sign;
  }

  private refresh(): void {
    showLogo(this.ui.m_logo, this.logo);
    // Setting `numItems` runs the renderers again, which moves the mark from the old cell to the
    // new one.
    for (const list of [this.ui.m_list_flag, this.ui.m_list_sign]) list.numItems = LOGO_PARTS;
  }

  private render(cell: LogoPart, part: number, kind: "flag" | "sign"): void {
    // One number carries both halves, so part 4 is looked up as 40004 and the half that this list
    // shows is taken.
    const [flag, sign] = VQGuildMgr.ins.getLogo(part * FLAG_STEP + part);
    showLogoPart(cell.m_icon, kind === "flag" ? flag : sign, kind);
    cell.m_chosen.selectedIndex = Number(this[kind] === part);
    cell.setClick(() => {
      this[kind] = part;
      this.refresh();
    });
  }
}

/**
 * Gives the event a typed payload, for sender and listener alike.
 */
declare module "../../../../manager/E" {
  interface Payloads {
    [EventName.VQ_GUILD_LOGO_REFRESH]: [logo: number];
  }
}
