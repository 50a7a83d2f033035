import {
  TextEvent,
  timer,
  type UIComponent,
  type UIInput,
  type UIObject,
  type UIText,
} from "../../../../engine";
import { enumChatType, z7z8ChatType } from "../../../message/enums";
import type { UI_VQChatInputView } from "../../../res/ui/VQChatInput";
import { type ChatContentVo, ChatManager } from "../../manager/ChatManager";
import { DC } from "../../manager/DataCenter";
import { E } from "../../manager/E";
import { EventName } from "../../manager/EventName";
import { FUIBase } from "../../manager/FGUI";
import { MsgLock } from "../../tools/MsgLock";
import { SDKUtils } from "../../utils/SDKUtils";
import { StringUtils } from "../../utils/StringUtils";
import { FloatEffect } from "../floatText/FloatEffect";
import { quoteOf } from "../VQChat/quote";
import { LONGEST_LINE, whyNoLine, whyTooLong } from "./rules";

const OPERA_MS = 500;
/** Of a picture, and of what is shared. */
const SIGNS = /\[(?:#\d+\/|[^[\]]+#\d)\]/g;

/** What hangs on the next line: `data` is sent, the title is seen. */
export type Attached = UIComponent & { m_title: UIText; m_btn_close: UIObject };

export type OperaList = UI_VQChatInputView["m_list_opera"];

export interface CallInfo {
  channel: enumChatType;
  username: string;
  nickname: string;
}

export interface QuoteInfo {
  channel: enumChatType;
  uuid: string;
}

/** What every input bar of the chat can do: a text of 100 letters, a call and a quote. */
export abstract class ChatInputBase<UI extends UIComponent> extends FUIBase<UI> {
  /** The lines that call the player, and those that quote him. */
  chatArr: ChatContentVo[] = [];
  refenceArr: ChatContentVo[] = [];
  /** The channel that it writes to, and in a private talk to whom. */
  _chatType = enumChatType.world;
  _username = "";

  /** The second tap of a double one finds the bar empty, or the same face. */
  private readonly lock = new MsgLock();
  /** Lines that are on their way out, from the tap on. */
  private readonly leaving = new Set<string>();

  protected abstract get input(): UIInput;
  protected abstract get call(): Attached;
  protected abstract get quote(): Attached;
  protected abstract get operas(): OperaList;
  protected readonly quotedTitle: string = "信息被引用";
  /** How large the still pictures of a quote are. */
  protected readonly quoteScale: number = 0.6;

  override onAwake(): void {
    this.input.onChanged(this, this.onChangeInputText).on(TextEvent.SUBMIT, this, this.onClickSend);
    this.call.m_btn_close.onClick(this, this.onDelCall);
    this.quote.m_btn_close.onClick(this, this.onDelReference);
  }

  override onEnable(): void {
    E.ins
      .on(EventName.VQ_CHAT_CALL_PLAYER, this, this.onCallPlayer)
      .on(EventName.VQ_CHAT_REFERENCE_PLAYER, this, this.onReferencePlayer)
      .on(EventName.VQ_REFRESH_PRIVATE_RED, this, this.refreshOpera)
      .on(EventName.VQ_CHAT_CONTENT_UPDATE, this, () => {
        if (!timer.has(this, this.refreshOpera)) timer.once(OPERA_MS, this, this.refreshOpera);
      });
    this.refreshOpera();
  }

  /** Also by the keyboard's own key. */
  protected abstract onClickSend(): void;

  /** What it holds up above itself has changed. */
  protected heldChanged(): void {}

  /** [what goes with the line, its words]. */
  getInputText(): [extra: string, text: string] {
    const { call, quote } = this;
    const quoted = quote.data ? `${z7z8ChatType.Quote}|${quote.data}!&!` : "";
    const called = call.data ? `${z7z8ChatType.At}|${call.data}` : "";
    return [quoted + called, this.input.text];
  }

  clearInput(): void {
    if (this.destroyed) return;
    this.input.text = "";
    this.onDelCall();
    this.onDelReference();
  }

  /**
   * The platform reads along, and may take its time: a second tap meanwhile lets nothing more out, and
   * the line goes out although the bar has been left. `send` calls its argument once that is done.
   */
  protected letOut(typed: string, send: (sent: () => void) => unknown): void {
    const line = `${this._chatType} ${this._username} ${typed}`;
    const leave = () => this.leaving.delete(line);
    this.leaving.add(line);
    SDKUtils.chatReceive(DC.getNickname(), typed, (isFine) => {
      if (!this.leaving.has(line)) return;
      if (isFine) return void send(leave);
      leave();
      FloatEffect.upItems("输入有误");
    });
  }

  /** The line is out. What he has written, called or quoted since belongs to the next one. */
  protected clearSent(extra: string, typed: string): void {
    if (this.destroyed) return;
    this.lock.take("");
    const { call, quote, input } = this;
    const [held, text] = this.getInputText();
    if (held === extra && text === typed) return this.clearInput();
    if (call.data && extra.includes(String(call.data))) this.onDelCall();
    if (quote.data && extra.includes(String(quote.data))) this.onDelReference();
    input.text = writtenSince(text, typed);
    this.onChangeInputText();
  }

  /** Those who have called the player, or quoted him. */
  refreshOpera(): void {
    const chat = ChatManager.ins;
    // Its author has taken it back: no answer will show it.
    if (this.quote.data && !quoteOf(String(this.quote.data))) this.onDelReference();
    this.chatArr = chat.getChatVoCallArr([this._chatType], z7z8ChatType.At);
    this.refenceArr = chat.getChatVoCallArr([this._chatType], z7z8ChatType.Quote);
    const buttons = [
      { icon: "chat2", title: "被@的信息", lines: this.chatArr, see: chat.setChatVoCall },
      {
        icon: "chat1",
        title: this.quotedTitle,
        lines: this.refenceArr,
        see: chat.setChatVoRefence,
      },
    ].filter(({ lines }) => lines.length > 0);
    this.operas.visible = buttons.length > 0;
    this.operas.setData(buttons, ({ icon, title, lines, see }, cell) => {
      cell.m_icon.icon = `ui://VQCommon/${icon}`;
      cell.title = title;
      cell.setClick(() => {
        const [{ uuid }] = lines;
        see.call(chat, uuid);
        E.ins.event(EventName.VQ_CHAT_SHOW_LINE, uuid);
        this.refreshOpera();
      });
    });
    this.heldChanged();
  }

  onCallPlayer({ channel, username, nickname }: CallInfo): void {
    if (channel !== this._chatType) return;
    const { call } = this;
    call.data = `!//call/${username}@ ${nickname}//!`;
    call.m_title.text = StringUtils.convertCall(call.data as string);
    call.visible = call.m_btn_close.visible = true;
    this.heldChanged();
  }

  onReferencePlayer({ channel, uuid }: QuoteInfo): void {
    if (channel !== this._chatType) return;
    const words = quoteOf(uuid, this.quoteScale);
    if (!words) return this.onDelReference();
    this.quote.data = uuid;
    this.quote.m_title.text = words;
    this.quote.visible = true;
    this.heldChanged();
  }

  onDelCall(): void {
    this.call.data = undefined;
    this.call.visible = false;
    this.heldChanged();
  }

  onDelReference(): void {
    this.quote.data = undefined;
    this.quote.visible = false;
    this.heldChanged();
  }

  /** A letter outside the common plane counts two, and is never halved; nor is a sign. */
  onChangeInputText(): void {
    const { input } = this;
    const { text } = input;
    const reason = whyTooLong(text.length);
    if (!reason) return;
    const halved = [...text.matchAll(SIGNS)].find(
      ({ 0: sign, index }) => index < LONGEST_LINE && index + sign.length > LONGEST_LINE,
    );
    input.text = text.slice(0, halved?.index ?? LONGEST_LINE).replace(/[\ud800-\udbff]$/, "");
    FloatEffect.upItems(reason);
  }

  protected scrollInput(): void {
    this.onChangeInputText();
    this.input.scrollToEnd();
  }

  /** He is told so, unless the line has only just left. */
  protected isEmpty(text: string): boolean {
    const reason = whyNoLine(text);
    if (reason && !this.lock.isLock) FloatEffect.upItems(reason);
    return reason !== undefined;
  }

  protected sendEmoji(id: number, extra = ""): void {
    if (!this.lock.take(id)) return;
    ChatManager.ins.sendChat(this._chatType, `;//emoji/${id}//;`, this._username, extra);
  }
}

export const writtenSince = (text: string, sent: string): string =>
  text.startsWith(sent) ? text.slice(sent.length) : text;

declare module "../../manager/E" {
  interface Payloads {
    [EventName.VQ_CHAT_SHOW_LINE]: [uuid: string];
  }
}
