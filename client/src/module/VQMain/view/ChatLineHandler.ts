import { releaseOwner, timer } from "../../../../../engine";
import type { UI_ChatLine } from "../../../../res/ui/VQMain";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { ChatManager } from "../../../manager/ChatManager";
import { GJJMgr } from "../../../manager/GJJMgr";
import { VQPlayingHouseTbl } from "../../../tbl";
import { DateUtil } from "../../../utils/DateUitl";
import { ServerTime } from "../../../utils/ServerTime";
import { JumpView } from "../../jump/JumpView";
import { VQReddotConst } from "../../VQReddot/VQReddotConst";
import { VQReddotManager } from "../../VQReddot/VQReddotManager";

/** The chat line inside a view. A tap opens the chat; a bubble counts down an open quiz question. */
export class ChatLineHandler {
  constructor(private readonly ui: UI_ChatLine) {
    ui.onClick(this, () =>
      JumpView.openByEvent(EventName.VQ_OPEN_OR_CLOSE_CHAT_VIEW, [true], "VQChatView"),
    );
    ui.m_content.onClick(this, () => this.onLinkT({ target: ui.m_content }));
    VQReddotManager.ins.bindReddot(ui.m_friendRed, VQReddotConst.chatFriendTab);
    VQReddotManager.ins.bindReddot(ui.m_personalRed, VQReddotConst.chatPersonal);
    VQReddotManager.ins.bindReddot(ui.m_callRed, VQReddotConst.chatCall);
    // A call for the player is a new line as well.
    ui.m_callRed.numChangeCallback = () => this.refreshChatInfo();
    E.ins.on(EventName.VQ_CHAT_QUESTION_CHANGE, this, this.refreshPopInfo);
    this.refreshChatInfo();
    this.refreshPopInfo();
  }

  /** @standIn Until the chat is built, nobody has spoken. */
  refreshChatInfo(): void {
    this.ui.m_content.text = "墓道里静悄悄的，还没有人说话";
  }

  refreshPopInfo(): void {
    if (!GJJMgr.ins.GJJQuestionIsOpen()) return;
    timer.clear(this, this.updateTime);
    timer.loop(1000, this, this.updateTime);
    this.updateTime();
  }

  updateTime(): void {
    const { questionTime } = GJJMgr.ins;
    const answerTime = VQPlayingHouseTbl.getQuestionCfg()?.active_time ?? 0;
    const left = questionTime > 0 ? questionTime + answerTime - ServerTime.serverTime : 0;
    this.ui.m_c1.selectedIndex = Number(left > 0);
    if (left > 0) this.ui.m_time.text = DateUtil.getMS_countdown(left);
    else timer.clear(this, this.updateTime);
  }

  /** A tap on a line that may hold a link. */
  onLinkT({ target: { text } }: { target: { text: string } }): void {
    if (!text.includes("</a>")) return;
    const link = /href=(["'])(.*?)\1/.exec(text)?.[2];
    if (link === undefined) console.log("未找到匹配内容");
    else this.onLink(link);
  }

  /** Other players write these: a link is only ever looked up among the chat's own kinds. */
  onLink(link: string): void {
    const [kind, ...values] = link.split(",");
    ChatManager.ins.linkKinds.get(kind)?.(values);
  }

  onDestroy(): void {
    releaseOwner(this);
    this.ui.m_callRed.numChangeCallback = null;
  }
}

declare module "../../../manager/E" {
  interface Payloads {
    [EventName.VQ_OPEN_OR_CLOSE_CHAT_VIEW]: [opens: boolean, channel?: number, tab?: number];
  }
}
