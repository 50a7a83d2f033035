import { clamp } from "../../../../engine";
import { enumStatus, type MailAction } from "../../../message/enums";
import type { OneMailData } from "../../../message/game/MailMsg";
import { UI_VQMailContentView } from "../../../res/ui/VQMail";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { ItemMgr } from "../item/ItemMgr";
import { settle, VQMailMgr } from "./VQMailMgr";
import { sentText } from "./VQMailItem";

/** One mail, whole. Whoever opens it hands the mail to `refresh`. */
export class VQMailContentView extends FUIBase<UI_VQMailContentView> {
  static override ui = UI_VQMailContentView;

  private mail: OneMailData | undefined;

  override onAwake(): void {
    const { ui } = this;
    ui.m_btn_back.onClick(this, this.onClosePanel);
    ui.m_btn_get.onClick(this, () => this.mail && VQMailMgr.reqGetMail([this.mail.mailId]));
  }

  override onEnable(): void {
    E.ins
      .on(EventName.VQ_MAIL_ANSWERED, this, this.onAnswered)
      .on(EventName.REFRESH_MAILLIST, this, this.onListChanged);
  }

  refresh(mail: OneMailData): void {
    this.mail = mail;
    const { ui } = this;
    ui.m_title.text = mail.title;
    ui.m_time.text = sentText(mail.startTime);
    const { m_words } = ui.m_text.m_content;
    m_words.text = mail.content;
    ui.m_text.height = clamp(m_words.height, 120, 420);
    ui.m_text.scrollPane.scrollTop();
    const isClaimed = mail.isGetBonus === enumStatus.yilingqu;
    const isEmpty = mail.isGetBonus === enumStatus.def0;
    ui.m_gifts.visible = !isEmpty;
    ui.m_rewards.show(ItemMgr.getItemArr(mail.bonus, true), { claimed: isClaimed });
    ui.m_btn_get.visible = mail.isGetBonus === enumStatus.kelingqu;
    ui.m_taken.visible = isClaimed;
  }

  /** A mail that has run out leaves the box while it is being read. */
  private onListChanged(): void {
    const { mailArr } = DC.selfVo.mailData;
    if (this.mail && !mailArr.some(({ mailId }) => mailId === this.mail?.mailId)) this.close();
  }

  private onAnswered(_type: MailAction, ids: string[]): void {
    if (!this.mail || !ids.includes(this.mail.mailId)) return;
    settle(this.mail);
    this.refresh(this.mail);
  }
}
