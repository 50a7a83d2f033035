import type { UIComponent } from "../../../../../engine";
import type { eChatType } from "../../../../message/enums";
import type { ChatCards } from "../../../../message/vq/chatCards";
import type { ChatCardUI, ChatGuildBoss, ChatGuildRuinHuntShare } from "../../../../res/ui/VQChat";
import { signURL } from "../../../../res/ui/VQCommon";
import { ChatManager } from "../../../manager/ChatManager";
import { cardLook } from "../../chat/cardLook";
import { showSpeaker, showTime } from "./speaker";
import { VQChatBase } from "./VQChatBase";

/** Something that a feature has posted, or a member for his rally. */
export class ChatCardLine extends VQChatBase<ChatCardUI & UIComponent> {
  override onRefresh(): void {
    const { ui, info } = this;
    const look = cardLook(info);
    showTime(ui.m_time, info, this.preInfo);
    showSpeaker(ui, info);
    ui.m_icon.icon = look.sign.includes("/") ? look.sign : signURL(look.sign);
    ui.m_title.text = look.title;
    const text = look.text ?? info.content;
    ui.m_text.text = text;
    ui.m_text.visible = text !== "";
    if (ui.m_figures) ui.m_figures.text = look.figures ?? "";
    ui.m_btn.title = look.button;
    ui.m_btn.visible = look.button !== "";
    ui.m_btn.setClick(() => ChatManager.ins.openCard(info));
    if ("m_stars" in ui) {
      const { stars = 0 } = (info.card ?? {}) as Partial<ChatCards[eChatType.GuildRuinHuntShare]>;
      (ui as unknown as ChatGuildRuinHuntShare).m_stars.value = stars;
    }
    if ("m_list" in ui)
      (ui as unknown as ChatGuildBoss).m_list.setData(info.joinHeadIcons, (icon, head) =>
        head.setOtherHead(icon),
      );
  }
}
