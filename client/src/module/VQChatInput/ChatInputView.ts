/*
 * Supplies the smaller input bar's components to the shared base and adds its emoji panel and
 * sending. The base keeps the call, the quote and the channel, which both ways of sending read.
 * Typed text is cleared only through the callback given to sendChat, while a face goes out at once
 * and leaves the text alone.
 */
import type { UIInput } from "../../../../engine";
import { UI_ChatInputView } from "../../../res/ui/VQChatInput";
import { ChatManager } from "../../manager/ChatManager";
import { VQFacialExpressionTbl } from "../../tbl";
import { type Attached, ChatInputBase, type OperaList } from "./ChatInputBase";

/** The smaller bar: it has no shares, and lifts no screen. Its owner sets the channel. */
export class ChatInputView extends ChatInputBase<UI_ChatInputView> {
  static override ui = UI_ChatInputView;
  protected override readonly quoteScale = 0.62;
  protected override readonly quotedTitle = "引用的信息";

  get enumChatType() {
    return this._chatType;
  }
  get _userName(): string {
    return this._username;
  }

  protected get input(): UIInput {
    return this.ui.m_input.m_input;
  }
  protected get call(): Attached {
    return this.ui.m_txt_input as unknown as Attached;
  }
  protected get quote(): Attached {
    return this.ui.m_txt_dialog as unknown as Attached;
  }
  protected get operas(): OperaList {
    return this.ui.m_list_opera;
  }

  override onAwake(): void {
    super.onAwake();
    const { ui } = this;
    ui.m_btn_emoji.onClick(this, this.onClickEmoji);
    ui.m_btn_send.onClick(this, this.onClickSend);
  }

  private onClickEmoji(): void {
    const { m_ctr_emoij: open, m_list_emoji: list } = this.ui;
    // Flips between 0 and 1, so a second tap closes the panel.
    open.selectedIndex = 1 - open.selectedIndex;
    list.setData(VQFacialExpressionTbl.getCfgs(), ({ id, name }, cell) => {
      cell.m_title.text = `<chatimg srcc='dynamic/emojiAni/${name}.json' style='width:200px;height:200px;'/>`;
      cell.setClick(() => {
        this.sendEmoji(id);
        open.selectedIndex = 0;
      });
    });
  }

  protected onClickSend(): void {
    // Both values are kept for the callback, which compares them with the bar as it then stands:
    // if "hi" was sent and the bar now reads "hi all", " all" stays.
    const [extra, text] = this.getInputText();
    if (this.isEmpty(text)) return;
    ChatManager.ins.sendChat(this._chatType, text, this._username, extra, () =>
      this.clearSent(extra, text),
    );
  }
}
