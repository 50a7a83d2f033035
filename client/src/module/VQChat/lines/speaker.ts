/*
 * Fills the parts that spoken lines and notices share: the speaker's head, name and title, and the
 * time label. Both functions write straight into the components passed in and keep no state.
 */
import type { UIText } from "../../../../../engine";
import type { ChatDialogUI } from "../../../../res/ui/VQChat";
import { ChatManager } from "../../../manager/ChatManager";
import { VQHeadTitleTbl } from "../../../tbl";
import type { ChatContentVo } from "../../chat/ChatContentVo";
import { opensCard } from "../../VQOtherPlayer/playerHead";

/** After a pause this long a line tells its time. */
const PAUSE_SECONDS = 300;

type Speaker = Pick<ChatDialogUI, "m_head" | "m_name">;

/** Who speaks: a tap on his head opens his card. */
export function showSpeaker({ m_head, m_name }: Speaker, line: ChatContentVo): void {
  const { username, nickname, headIcon, cLv, sex, curTitle } = line;
  m_head.m_head.setOtherHead(headIcon, cLv, 0, 0, sex);
  opensCard(m_head, username);
  m_name.m_name.text = nickname;
  VQHeadTitleTbl.setTitle(m_name.m_titleIcon, curTitle);
  m_name.m_titleIcon.visible = curTitle > 0;
}

export function showTime(label: UIText, line: ChatContentVo, before?: ChatContentVo): void {
  // Creation times are in seconds: after a line at 1000, one at 1300 shows no time and one at 1301
  // does. The first line, with none before it, shows it.
  label.visible = !before || line.createTime - before.createTime > PAUSE_SECONDS;
  if (label.visible) label.text = ChatManager.ins.getChatTimeStr(line.createTime * 1000);
}
