/*
 * Collects a name, a prefix, a declaration and a flag, and founds a guild with them. The flag is
 * picked in another window, which hands its number back through an event. A tap on the create
 * button goes through the local checks first, then the server's look at the texts, and then the
 * request itself. The window closes on the success event, or once the player turns out to be in a
 * guild with no such request under way.
 */
import { chance } from "../../../../../../engine/core";
import { eCmdType } from "../../../../../message/commands";
import { TextCheckKind } from "../../../../../message/enums";
import { UI_VQCreateGuildView } from "../../../../../res/ui/VQGuild";
import { isAsking } from "../../../../manager/ask";
import { E } from "../../../../manager/E";
import { EventName } from "../../../../manager/EventName";
import { enumWindowAniType, FGUIManager, FUIBase, UINameConst } from "../../../../manager/FGUI";
import { VQGuildSettingTbl } from "../../../../tbl";
import { StringUtils } from "../../../../utils/StringUtils";
import { FloatEffect } from "../../../floatText/FloatEffect";
import { FLAG_STEP, LOGO_PARTS, LONGEST } from "../../rules";
import { VQGuildMgr } from "../../VQGuildMgr";
import { checkTexts } from "../checkTexts";
import { limitLength } from "../limitLength";
import { showLogo } from "../showLogo";

/** Founds a guild that takes in anybody. */
export class VQCreateGuildView extends FUIBase<UI_VQCreateGuildView> {
  static override ui = UI_VQCreateGuildView;

  protected override readonly follows = [EventName.VQ_GUILD_MEMBER_REFRESH];
  private logo = 0;

  override onAwake(): void {
    const { ui } = this;
    limitLength(ui.m_input_name, this, LONGEST.name);
    limitLength(ui.m_input_prefix, this, LONGEST.namePrefix);
    limitLength(ui.m_input_declaration, this, LONGEST.declaration);
    ui.m_flag.setClick(() =>
      FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGuildLogoView, {
        args: this.logo,
        showAni: enumWindowAniType.Scale,
      }),
    );
    ui.m_btn_create.onClick(this, this.create);
    // A tap beside the window takes no words with it.
    const fields = [ui.m_input_name, ui.m_input_prefix, ui.m_input_declaration];
    // The texts are compared untrimmed, so even a single blank keeps the window open.
    ui.m_mask.onClick(this, () => {
      if (fields.every(({ text }) => text === "")) this.onClosePanel();
    });
  }

  override onEnable(): void {
    E.ins
      .on(EventName.VQ_GUILD_LOGO_REFRESH, this, this.setLogo)
      .on(EventName.VQ_GUILD_CREATE_SUCCESS, this, () => this.close());
    this.ui.m_btn_create.show(VQGuildSettingTbl.createcost?.[0]);
    // Both parts count from 1, so flag 3 and sign 5 give 30005. A player who never opens the flag
    // window still sends a complete flag.
    const [flag, sign] = [chance.int(1, LOGO_PARTS), chance.int(1, LOGO_PARTS)];
    this.setLogo(flag * FLAG_STEP + sign);
  }

  /** He has a guild by now: the answer was lost with the line, or another guild has let him in. */
  protected override redraw(): void {
    const { ins } = VQGuildMgr;
    // While the request is still out, the success event is left to close the window.
    if (ins.inGuild && !isAsking(ins, eCmdType.unionCreate)) this.close();
  }

  private setLogo(logo: number): void {
    this.logo = logo;
    showLogo(this.ui.m_logo, logo);
  }

  private create(): void {
    const { ui, logo } = this;
    // Name and prefix lose their outer blanks before the checks, so a name of blanks counts as
    // empty. The declaration goes as typed.
    const name = ui.m_input_name.text.trim();
    const prefix = ui.m_input_prefix.text.trim();
    const declaration = ui.m_input_declaration.text;
    if (name === "") return FloatEffect.upItems("先给团起个名字");
    if (StringUtils.checkString(prefix)) return;
    if (!ui.m_btn_create.check()) return;
    const texts: [TextCheckKind, string][] = [
      [TextCheckKind.GuildName, name],
      [TextCheckKind.SameNamePrefix, prefix],
      [TextCheckKind.GuildNotice, declaration],
    ];
    // The callback uses the values read at the tap, the flag included, so later edits cannot slip
    // in unchecked.
    checkTexts(this, texts, () =>
      VQGuildMgr.ins.createGuild(name, String(logo), declaration, prefix),
    );
  }
}
