import { TextEvent } from "../../../../engine";
import { eTournamentChatType } from "../../../message/enums";
import type { UI_VQGongFuFightStage3Page } from "../../../res/ui/VQGongFu";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { MsgLock } from "../../tools/MsgLock";
import { FloatEffect } from "../floatText/FloatEffect";
import { whyNoLine } from "../VQChatInput/rules";
import type { CrossSvrChatVo } from "./GFData";
import { VQGongFuCtrl } from "./VQGongFuCtrl";

type Panel = Pick<UI_VQGongFuFightStage3Page, "m_chat_list" | "m_chat_empty" | "m_chatInput">;

/** The talk of both towns on a page. Lines show as they were typed. */
export class VQGFChatMgr {
  /** The second tap of a double one finds the field empty. */
  private readonly lock = new MsgLock();

  constructor(private readonly ui: Panel) {
    const { m_btn_send, m_field } = ui.m_chatInput;
    m_btn_send.onClick(this, this.send);
    m_field.m_input.on(TextEvent.SUBMIT, this, this.send);
  }

  /** `page` owns the listeners, and ends them when it closes. */
  enable(page: object): void {
    E.ins
      .on(EventName.VQ_GONGFU_CHAT_ADD, page, ({ content }: CrossSvrChatVo) => {
        const isOwn = content.username === DC.selfVo.username;
        this.refresh(isOwn || this.ui.m_chat_list.scrollPane.isBottomMost);
      })
      .on(EventName.VQ_GONGFU_CHAT_INIT, page, () => this.refresh());
    this.refresh();
  }

  /** Whoever reads further up keeps his place. */
  private refresh(toEnd = true): void {
    const { m_chat_list: list, m_chat_empty } = this.ui;
    const lines = VQGongFuCtrl.inst.chatData.getChatVoArr(eTournamentChatType.arena);
    list.setData(lines, ({ content: { nickname, content } }, cell) => {
      cell.m_name.text = `${nickname}：`;
      cell.m_text.text = content;
    });
    m_chat_empty.visible = lines.length === 0;
    if (toEnd) list.scrollPane.scrollBottom();
  }

  private send(): void {
    const { m_field } = this.ui.m_chatInput;
    const { text } = m_field;
    const reason = whyNoLine(text);
    if (reason && !this.lock.isLock) FloatEffect.upItems(reason);
    if (reason) return;
    // What he has written since is the beginning of the next line.
    VQGongFuCtrl.inst.sendChat(text.trim(), () => {
      this.lock.addLock();
      if (m_field.text.startsWith(text)) m_field.text = m_field.text.slice(text.length);
    });
  }
}
