/*
 * Shows an opened mail with its text, time and gifts, and sends the claim for it. `refresh` paints
 * from the mail it is given; `redraw` takes the read and claim flags from the header in
 * `DC.selfVo.mailData` and paints again. The claim button changes nothing here by itself: its
 * effect shows once the header has changed.
 */
import { clamp } from "../../../../engine";
import { enumStatus } from "../../../message/enums";
import type { OneMailData } from "../../../message/game/MailMsg";
import { UI_VQMailContentView } from "../../../res/ui/VQMail";
import { DC } from "../../manager/DataCenter";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { ItemMgr } from "../item/ItemMgr";
import { VQMailMgr } from "./VQMailMgr";
import { sentText } from "./VQMailItem";

/** One mail, whole. */
export class VQMailContentView extends FUIBase<UI_VQMailContentView> {
  static override ui = UI_VQMailContentView;

  declare data: OneMailData;
  protected override readonly follows = [EventName.REFRESH_MAILLIST, EventName.VQ_MAIL_ANSWERED];

  override onAwake(): void {
    const { ui } = this;
    ui.m_btn_back.onClick(this, this.onClosePanel);
    // The id is read at the tap, so one handler serves whichever mail is open then.
    ui.m_btn_get.onClick(this, () => VQMailMgr.reqGetMail([this.data.mailId]));
  }

  override onEnable(mail: OneMailData): void {
    this.refresh(mail);
    this.ui.m_text.scrollPane.scrollTop();
  }

  refresh(mail: OneMailData): void {
    const { ui } = this;
    ui.m_title.text = mail.title;
    ui.m_time.text = sentText(mail.startTime);
    const { m_words } = ui.m_text.m_content;
    m_words.text = mail.content;
    // Read after the text is set, since the height follows from it: 80 becomes 120, 300 stays, 600
    // becomes 420 and scrolls.
    ui.m_text.height = clamp(m_words.height, 120, 420);
    const isClaimed = mail.isGetBonus === enumStatus.yilingqu;
    const isEmpty = mail.isGetBonus === enumStatus.def0;
    ui.m_gifts.visible = !isEmpty;
    ui.m_rewards.show(ItemMgr.getItemArr(mail.bonus, true), { claimed: isClaimed });
    ui.m_btn_get.visible = mail.isGetBonus === enumStatus.kelingqu;
    ui.m_taken.visible = isClaimed;
  }

  /** A mail that has run out leaves the box while it is being read. */
  protected override redraw(): void {
    const held = DC.selfVo.mailData.mailArr.find(({ mailId }) => mailId === this.data.mailId);
    if (!held) return this.close();
    const { isRead, isGetBonus } = held;
    // Only the two flags are taken over; title, text and bonus stay those of the opened mail.
    this.refresh(Object.assign(this.data, { isRead, isGetBonus }));
  }
}
