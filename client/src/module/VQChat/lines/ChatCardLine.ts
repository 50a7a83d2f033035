import type { UIComponent } from "../../../../../engine";
import { eChatType } from "../../../../message/enums";
import type { ChatCards } from "../../../../message/vq/chatCards";
import type { ChatCardUI, ChatGuildBoss, ChatGuildRuinHuntShare } from "../../../../res/ui/VQChat";
import { signURL } from "../../../../res/ui/VQCommon";
import { ChatManager } from "../../../manager/ChatManager";
import { DC } from "../../../manager/DataCenter";
import { DateUtil } from "../../../utils/DateUitl";
import { ServerTime } from "../../../utils/ServerTime";
import { cardLook } from "../../chat/cardLook";
import type { ChatContentVo } from "../../chat/ChatContentVo";
import { JumpView } from "../../jump/JumpView";
import { waitingGifts } from "../../VQFriend/waitingGifts";
import { VQGuildSLGDataMgr } from "../../VQGuildWorld/mgr/VQGuildSLGDataMgr";
import { showPlayerHead } from "../../VQOtherPlayer/playerHead";
import { showSpeaker, showTime } from "./speaker";
import { VQChatBase } from "./VQChatBase";

type Find = ChatCards[eChatType.GuildExtraEvent];

/** These lead into another scene, be it with the team that takes him in. */
const INTO_SCENES = [
  eChatType.TeamRecruit,
  eChatType.GuildExtraEvent,
  eChatType.GuildRuinHuntShare,
];
/** The letter of a gift is written just before its card. */
const LETTER_SECONDS = 1;
/** Of those who have followed a call, the last ones have room beside its button. */
const MOST_HEADS = 5;

/** Something that a feature has posted, or a member for his rally. */
export class ChatCardLine extends VQChatBase<ChatCardUI & UIComponent> {
  override onRefresh(): void {
    const { ui, info } = this;
    const look = cardLook(info);
    showTime(ui.m_time, info, this.preInfo);
    showSpeaker(ui, info);
    this.takeSide();
    ui.m_icon.icon = look.sign.includes("/") ? look.sign : signURL(look.sign);
    ui.m_title.text = look.title;
    const isTaken = look.button !== "" && isTakenGift(info);
    const text = isTaken ? "已经收下了" : (look.text ?? info.content);
    ui.m_text.text = text;
    ui.m_text.visible = text !== "";
    const isFind = info.type === eChatType.GuildExtraEvent;
    if (ui.m_figures)
      ui.m_figures.text = isFind ? findFigures(info.card as Find) : (look.figures ?? "");
    ui.m_btn.title = look.button;
    ui.m_btn.visible = look.button !== "" && !isTaken;
    ui.m_btn.setClick(() => {
      if (INTO_SCENES.includes(info.type) && !(JumpView.mayLeave() && JumpView.mayEnterScene()))
        return;
      ChatManager.ins.openCard(info);
    });
    if ("m_stars" in ui) {
      const { stars = 0 } = (info.card ?? {}) as Partial<ChatCards[eChatType.GuildRuinHuntShare]>;
      (ui as unknown as ChatGuildRuinHuntShare).m_stars.value = stars;
    }
    if ("m_list" in ui) {
      const { joinUserNames, joinHeadIcons } = info;
      const followers = joinUserNames.map((username, at) => ({
        username,
        headIcon: joinHeadIcons[at],
      }));
      (ui as unknown as ChatGuildBoss).m_list.setData(followers.slice(-MOST_HEADS), (one, head) =>
        showPlayerHead(head, one),
      );
    }
  }

  /** The player's own stand at the right, as his words do. */
  private takeSide(): void {
    const { m_line, m_told, m_head } = this.ui;
    const side = this.info.username === DC.selfVo.username ? "end" : "start";
    if (m_told.align === side) return;
    m_told.align = side;
    m_line.addChildAt(m_head, side === "end" ? 1 : 0);
  }
}

/** What it tells of has been taken, from here or among the others. */
function isTakenGift({ type, card, createTime }: ChatContentVo): boolean {
  if (type !== eChatType.FriendGift) return false;
  const { mail } = (card ?? {}) as Partial<ChatCards[eChatType.FriendGift]>;
  return !waitingGifts().some(
    ({ mailCfgId, startTime }) =>
      mailCfgId === mail && Math.abs(createTime - startTime) <= LETTER_SECONDS,
  );
}

/** How many mates are out for it now, and until when it is there, if it doesn't stay. */
function findFigures({ guid, endTime }: Find): string {
  const { ins } = VQGuildSLGDataMgr;
  const armies = Object.values(ins._unionSLGUserMap[ins.getSelfGuildId()] ?? {});
  const count = armies.filter((targets) => targets?.[guid]).length;
  const company = count > 0 ? `${count} 人同去` : "";
  const until = `到 ${DateUtil.getHM(endTime * 1000)} 为止`;
  const end = endTime > ServerTime.serverTime ? until : endTime > 0 ? "已经散了" : "";
  return [company, end].filter(Boolean).join("　");
}
