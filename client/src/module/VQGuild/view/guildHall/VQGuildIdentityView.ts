/*
 * Lets a player edit the guild's name, flag and shared name and sends the result as one change.
 * Opening fills the inputs from the guild's data and keeps the same values in shown, which later
 * goes to changeGuild beside the new ones. The flag is picked in another panel and comes back
 * through an event into setLogo. Saving trims the texts, stops on an empty name, and leaves the
 * change itself to the callback of checkTexts.
 */
import { TextCheckKind } from "../../../../../message/enums";
import { UI_VQGuildIdentityView } from "../../../../../res/ui/VQGuild";
import { E } from "../../../../manager/E";
import { EventName } from "../../../../manager/EventName";
import { enumWindowAniType, FGUIManager, FUIBase, UINameConst } from "../../../../manager/FGUI";
import { StringUtils } from "../../../../utils/StringUtils";
import { FloatEffect } from "../../../floatText/FloatEffect";
import { LONGEST } from "../../rules";
import { VQGuildMgr } from "../../VQGuildMgr";
import { changeGuild, type GuildWords } from "../changeGuild";
import { checkTexts } from "../checkTexts";
import { closeWithoutGuild } from "../closeWithoutGuild";
import { limitLength } from "../limitLength";
import { showLogo } from "../showLogo";

/** The leader changes name, flag and shared name. */
export class VQGuildIdentityView extends FUIBase<UI_VQGuildIdentityView> {
  static override ui = UI_VQGuildIdentityView;
  override closesOnMask = false;

  private logo = 0;
  private shown: GuildWords = {};

  override onAwake(): void {
    const { ui } = this;
    limitLength(ui.m_input_name, this, LONGEST.name);
    limitLength(ui.m_input_prefix, this, LONGEST.namePrefix);
    ui.m_flag.setClick(() =>
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGuildLogoView, {
        args: this.logo,
        showAni: enumWindowAniType.Scale,
      }),
    );
    ui.m_btn_cancel.onClick(this, this.onClosePanel);
    ui.m_btn_ok.onClick(this, this.save);
  }

  override onEnable(): void {
    E.ins.on(EventName.VQ_GUILD_LOGO_REFRESH, this, this.setLogo);
    closeWithoutGuild(this);
    // The defaults stand in for undefined alone; without a guild the inputs start empty and the
    // flag is 10001.
    const { fName = "", fFlagStr = "10001", fNickname = "" } = VQGuildMgr.ins.selfGuildInfo ?? {};
    this.shown = { name: fName, logo: Number(fFlagStr), namePrefix: fNickname };
    this.ui.m_input_name.text = fName;
    this.ui.m_input_prefix.text = fNickname;
    this.setLogo(Number(fFlagStr));
  }

  private setLogo(logo: number): void {
    this.logo = logo;
    showLogo(this.ui.m_logo, logo);
  }

  private save(): void {
    const name = this.ui.m_input_name.text.trim();
    const prefix = this.ui.m_input_prefix.text.trim();
    // An unchanged name enters the check as an empty string, so a save that touches the flag alone
    // does not put the old name through it again.
    const isRenamed = name !== this.shown.name;
    if (name === "") return FloatEffect.upItems("先给团起个名字");
    if (StringUtils.checkString(prefix)) return;
    // Copied now, so the callback sends the flag as it was at the tap, whatever setLogo stores
    // later.
    const { logo } = this;
    checkTexts(
      this,
      [
        [TextCheckKind.GuildName, isRenamed ? name : ""],
        [TextCheckKind.SameNamePrefix, prefix],
      ],
      () => changeGuild(this, { name, logo, namePrefix: prefix }, this.shown),
    );
  }
}
