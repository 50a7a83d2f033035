import { UI_VQGuildMasterImpeachView } from "../../../../../res/ui/VQGuild";
import { E } from "../../../../manager/E";
import { EventName } from "../../../../manager/EventName";
import { enumWindowAniType, FUIBase } from "../../../../manager/FGUI";
import { SECONDS_PER_HOUR } from "../../../../utils/calendar";
import { impeachmentSeconds } from "../../rules";
import { VQGuildMgr } from "../../VQGuildMgr";
import { leaderName } from "../heads";

/** Asks for the place of a leader who has not been seen for long. The server judges whether it is so. */
export class VQGuildMasterImpeachView extends FUIBase<UI_VQGuildMasterImpeachView> {
  static override ui = UI_VQGuildMasterImpeachView;

  override onAwake(): void {
    this.ui.m_btn_cancel.onClick(this, this.onClosePanel);
    this.ui.m_btn_apply.onClick(this, () => VQGuildMgr.ins.guildImpeach());
  }

  override onEnable(): void {
    E.ins.on(EventName.VQ_GUILD_INFO_CHANGE, this, this.onClosePanel);
    this.ui.m_text.setVars({ name: leaderName() });
    this.ui.m_rule.setVars({ hours: impeachmentSeconds() / SECONDS_PER_HOUR });
  }

  override onClosePanel(): void {
    this.close(true, enumWindowAniType.Scale);
  }
}
