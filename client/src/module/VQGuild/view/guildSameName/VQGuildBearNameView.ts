import { RenameKind, TextCheckKind } from "../../../../../message/enums";
import { GuideChgNicknameMSG } from "../../../../../message/game/GLoginMsg";
import { UI_VQGuildBearNameView } from "../../../../../res/ui/VQGuild";
import { askRecord } from "../../../../manager/ask";
import { DC } from "../../../../manager/DataCenter";
import { EventName } from "../../../../manager/EventName";
import { FUIBase, offer } from "../../../../manager/FGUI";
import { LocalUtil } from "../../../../utils/LocalUtil";
import { StringUtils } from "../../../../utils/StringUtils";
import { FloatEffect } from "../../../floatText/FloatEffect";
import { bearsName, ownName, whyNoNewName } from "../../rules";
import { VQGuildMgr } from "../../VQGuildMgr";
import { checkTexts } from "../checkTexts";
import { closeWithoutGuild } from "../closeWithoutGuild";

/** What he has typed here last, behind the name that it made. */
const TYPED = "guildBearName";

/** The player puts his guild's name before his own. */
export class VQGuildBearNameView extends FUIBase<UI_VQGuildBearNameView> {
  static override ui = UI_VQGuildBearNameView;
  override closesOnMask = false;
  protected override readonly follows = [EventName.VQ_GUILD_INFO_CHANGE];

  override onAwake(): void {
    this.ui.m_btn_cancel.onClick(this, this.onClosePanel);
    // The guild may give its name up meanwhile.
    const whyNot = () => whyNoNewName(DC.selfVo.nickname, this.prefix);
    offer(this, this.ui.m_btn_ok, whyNot, this.rename);
  }

  override onEnable(): void {
    closeWithoutGuild(this);
    const { nickname, username } = DC.selfVo;
    // Another guild's log knows nothing of the name that he comes with.
    const [made, typed] = LocalUtil.getLocalList<string>(TYPED, username) ?? [];
    this.ui.m_input.text =
      made === nickname ? typed : ownName(nickname, VQGuildMgr.ins.guildLogList);
    this.redraw();
  }

  protected override redraw(): void {
    this.ui.m_prefix.text = this.prefix;
    // The answer to his renaming may have been lost with the line.
    if (bearsName(DC.selfVo.nickname, this.prefix)) this.close();
  }

  private get prefix(): string {
    return VQGuildMgr.ins.selfGuildInfo?.fNickname ?? "";
  }

  private rename(): void {
    const typed = this.ui.m_input.text.trim();
    const nickname = this.prefix + typed;
    if (StringUtils.checkString(nickname)) return;
    const { headIcon, headUrl, sex, curChat: chat } = DC.selfVo;
    const type = RenameKind.ForcedByGuild;
    const request = { type, nickname, headIcon, headUrl, sex, chat };
    checkTexts(this, [[TextCheckKind.Nickname, nickname]], () =>
      askRecord(this, GuideChgNicknameMSG.with(request), { answer: GuideChgNicknameMSG }, () => {
        LocalUtil.setAnyLocal(TYPED, [nickname, typed], DC.selfVo.username);
        FloatEffect.upItems("改名成功");
        this.close();
      }),
    );
  }
}
