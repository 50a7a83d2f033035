import type { UIComponent } from "../../../../../engine";
import { eChatType } from "../../../../message/enums";
import type { ChatContentVo } from "../../chat/ChatContentVo";

/** Draws the lines of one kind into a component that a list keeps and reuses. */
export abstract class VQChatBase<UI extends UIComponent = UIComponent> {
  type = eChatType.Content;
  /** The line before it; none above the first. */
  preInfo: ChatContentVo | undefined = undefined;
  private line: ChatContentVo | undefined = undefined;

  constructor(readonly ui: UI) {
    this.onAwake();
  }

  get info(): ChatContentVo {
    if (!this.line) throw new Error("a chat line is drawn before it is known");
    return this.line;
  }
  /** Draws the line anew. */
  set info(line: ChatContentVo) {
    this.line = line;
    this.type = line.type;
    this.onRefresh();
  }

  onAwake(): void {}

  abstract onRefresh(): void;
}
