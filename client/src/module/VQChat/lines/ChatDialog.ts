/*
 * Draws one spoken chat line into a list's reusable component and opens a menu when its bubble is
 * held. Assigning info triggers onRefresh, which fills in time, speaker, bubble, words and quote
 * from that line and the one before. A press starts a frame loop that ends in the menu or stops on
 * release or drag. The menu acts through events, the clipboard or ChatManager.
 */
import { NodeEvent, type Pointer, timer, uiRoot } from "../../../../../engine";
import { z7z8ChatType } from "../../../../message/enums";
import { type ChatDialogUI, ChatMenu } from "../../../../res/ui/VQChat";
import { onPaper } from "../../../../res/ui/VQCommon";
import { ChatManager } from "../../../manager/ChatManager";
import { DC } from "../../../manager/DataCenter";
import { E } from "../../../manager/E";
import { EventName } from "../../../manager/EventName";
import { VQChatBgTbl } from "../../../tbl";
import { FloatEffect } from "../../floatText/FloatEffect";
import { page } from "../../../../../engine/host";
import { pictured } from "../../chat/chatWords";
import { quoteOf } from "../quote";
import { showSpeaker, showTime } from "./speaker";
import { VQChatBase } from "./VQChatBase";

const HOLD_MS = 450;
/** The paper that everybody has. */
const PLAIN_FRAME = 1;

/** A frame's edge is thicker than a plain bubble's, and its ornament lies over an upper corner. */
const FRAME_ROOM = [10, 14, 0, 14] as const;

/** What a player says. A held bubble offers what can be done with it. */
export class ChatDialog extends VQChatBase<ChatDialogUI> {
  private press: Pointer | undefined = undefined;

  override onAwake(): void {
    const { m_bubble } = this.ui;
    m_bubble.on(NodeEvent.DOWN, this, this.onDown);
    // The line is read at the tap, not here: onAwake runs from the base constructor, when no line
    // is set and the info getter would throw.
    m_bubble.m_content.onLink(this, (link) => ChatManager.ins.followLink(link, this.info.username));
  }

  override onRefresh(): void {
    const { ui, info } = this;
    // Setting info draws at once, so preInfo must be assigned first, or the time is judged against
    // a stale neighbour.
    showTime(ui.m_time, info, this.preInfo);
    showSpeaker(ui, info);
    const { m_bg, m_frame, m_content } = ui.m_bubble;
    const frame = VQChatBgTbl.getCfg(info.curChat);
    // No frame found and frame 1 both give the plain bubble, with no margin and the common text
    // colour.
    const isWorn = frame !== undefined && frame.id !== PLAIN_FRAME;
    m_bg.visible = !isWorn;
    m_frame.visible = isWorn;
    m_frame.icon = isWorn ? VQChatBgTbl.getIconUrl(frame.id) : "";
    m_content.set({ margin: isWorn ? FRAME_ROOM : 0 });
    m_content.color = (isWorn && frame.color) || onPaper.main;
    m_content.text = pictured(info.content);
    const quote = quoteOf(info.quoteId);
    ui.m_quote.visible = quote !== "";
    ui.m_quote.m_title.text = quote;
  }

  /** Each frame while the bubble is held. */
  onUpdate(): void {
    if (!this.press || this.press.heldMs < HOLD_MS) return;
    // Stopping the loop before the claim lets one press open the menu at most once.
    timer.clear(this, this.onUpdate);
    // Letting go follows no link under the menu.
    if (this.press.claim()) this.onHold();
  }

  private onDown(pointer: Pointer): void {
    this.press = pointer;
    timer.frameLoop(1, this, this.onUpdate);
    const letGo = () => timer.clear(this, this.onUpdate);
    pointer.follow(
      this,
      (moved: Pointer) => {
        // Scrolling the list starts with a press too; a drag ends the wait so that no menu opens.
        if (moved.isDrag) letGo();
      },
      letGo,
    );
  }

  private onHold(): void {
    const { info, ui } = this;
    const menu = ChatMenu.create();
    const isOwn = info.username === DC.selfVo.username;
    // By the time of the tap the bubble may show another line.
    const words = ui.m_bubble.m_content.plainText;
    // Takes the menu away before acting, whichever button was tapped.
    const does = (action: () => unknown) => () => {
      uiRoot.hidePopup(menu);
      menu.dispose();
      action();
    };
    menu.m_btn_quote.onClick(
      this,
      does(() => E.ins.event(EventName.VQ_CHAT_REFERENCE_PLAYER, info)),
    );
    menu.m_btn_call.visible = !isOwn;
    menu.m_btn_call.onClick(
      this,
      does(() => E.ins.event(EventName.VQ_CHAT_CALL_PLAYER, info)),
    );
    menu.m_btn_copy.onClick(
      this,
      does(() => copy(words)),
    );
    menu.m_btn_del.visible = ChatManager.ins.mayDelete(info);
    // A deletion travels as a chat message with empty text; the type and the line's uuid go in the
    // extra field.
    menu.m_btn_del.onClick(
      this,
      does(() =>
        ChatManager.ins.sendChat(info.channel, "", "", `${z7z8ChatType.Delete}|${info.uuid}`),
      ),
    );
    uiRoot.showPopup(menu, ui.m_bubble, "above");
  }
}

async function copy(words: string): Promise<void> {
  FloatEffect.upItems((await page.copyText(words)) ? "已复制" : "复制失败");
}

declare module "../../../manager/E" {
  interface Payloads {
    [EventName.VQ_CHAT_CALL_PLAYER]: [
      info: { channel: number; username: string; nickname: string },
    ];
    [EventName.VQ_CHAT_REFERENCE_PLAYER]: [info: { channel: number; uuid: string }];
  }
}
