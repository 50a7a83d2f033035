/*
 * Edits the guild's notice and declaration together. Opening copies both into the inputs and into
 * shown; saving hands them to checkTexts, whose callback passes the new texts and the shown ones
 * to changeGuild.
 */
import { TextCheckKind } from "../../../../../message/enums";
import { UI_VQGuildNoticeView } from "../../../../../res/ui/VQGuild";
import { FUIBase } from "../../../../manager/FGUI";
import { LONGEST } from "../../rules";
import { changeGuild, type GuildWords } from "../changeGuild";
import { checkTexts } from "../checkTexts";
import { closeWithoutGuild } from "../closeWithoutGuild";
import { limitLength } from "../limitLength";
import { VQGuildMgr } from "../../VQGuildMgr";

export class VQGuildNoticeView extends FUIBase<UI_VQGuildNoticeView> {
  static override ui = UI_VQGuildNoticeView;
  override closesOnMask = false;

  private shown: GuildWords = {};

  override onAwake(): void {
    const { ui } = this;
    limitLength(ui.m_input_notice, this, LONGEST.notice);
    limitLength(ui.m_input_declaration, this, LONGEST.declaration);
    ui.m_btn_cancel.onClick(this, this.onClosePanel);
    ui.m_btn_ok.onClick(this, this.save);
  }

  override onEnable(): void {
    closeWithoutGuild(this);
    const { notice = "", declaration = "" } = VQGuildMgr.ins.selfGuildInfo ?? {};
    // Kept from the moment of opening, so the change is set against what the player saw and not
    // against news that came while he typed.
    this.shown = { notice, declaration };
    this.ui.m_input_notice.text = notice;
    this.ui.m_input_declaration.text = declaration;
  }

  private save(): void {
    // Both texts are taken as typed, without trimming: spaces, line ends and an empty text go on
    // to the check.
    const notice = this.ui.m_input_notice.text;
    const declaration = this.ui.m_input_declaration.text;
    const kind = TextCheckKind.GuildNotice;
    checkTexts(
      this,
      [
        [kind, notice],
        [kind, declaration],
      ],
      () => changeGuild(this, { notice, declaration }, this.shown),
    );
  }
}
