import { clock } from "../core";
import { NodeEvent } from "../display/NodeEvent";
import type { Pointer } from "../display/Pointer";
import { stage } from "../display/stage";
import { inputElement } from "./inputElement";
import type { Run } from "./markup";
import { TextEvent } from "./TextEvent";
import { UIText } from "./UIText";

/** A text that the player types. What is typed is never read as markup or variables. */
export class UIInput extends UIText {
  /** In UTF-16 units; 0 sets no limit. */
  maxLength = 0;
  /** Which soft keyboard opens; "numeric" also lets only digits in. */
  keyboard: "text" | "numeric" = "text";
  hintColor = "#999999";

  private _hint = "";
  private _password = false;

  constructor() {
    super();
    this.overflow = "ellipsis";
    this.on(NodeEvent.CLICK, this, this.focus);
  }

  override get text(): string {
    return super.text;
  }
  override set text(value: string) {
    super.text = value;
    if (this.focused) inputElement.showText(value);
  }

  /** Shown while it is empty. */
  get hint(): string {
    return this._hint;
  }
  set hint(value: string) {
    this._hint = value;
    this.rewrite();
  }

  get password(): boolean {
    return this._password;
  }
  set password(on: boolean) {
    this._password = on;
    this.rewrite();
  }

  get focused(): boolean {
    return inputElement.owner === this;
  }

  focus(): void {
    if (this.focused || !this.enabled || !this.onStage) return;
    inputElement.attach(this);
    clock.on("end", this, this.follow);
    stage.on(NodeEvent.UP, this, this.leave);
    this.rewrite();
    this.event(TextEvent.FOCUS);
  }

  blur(): void {
    if (!this.focused) return;
    inputElement.detach();
    clock.off("end", this, this.follow);
    stage.off(NodeEvent.UP, this, this.leave);
    this.rewrite();
    this.event(TextEvent.BLUR);
  }

  /** The player has made this of the text. */
  type(typed: string): void {
    const before = this.text;
    const allowed = this.keyboard === "numeric" ? typed.replace(/\D/g, "") : typed;
    const text = this.maxLength > 0 ? shortened(allowed, before, this.maxLength) : allowed;
    this.text = text;
    if (text !== before) this.event(TextEvent.CHANGED, this);
  }

  submit(): void {
    this.blur();
    this.event(TextEvent.SUBMIT, this);
  }

  /** What is typed next takes the place of all of it. */
  selectAll(): void {
    if (this.focused) inputElement.selectAll();
  }

  scrollToEnd(): void {
    if (this.focused) inputElement.scrollToEnd();
  }

  onChanged(caller: object | null, listener: (input: UIInput) => unknown): this {
    return this.on(TextEvent.CHANGED, caller, listener);
  }

  override dispose(): void {
    this.blur();
    super.dispose();
  }

  protected override runsOf(text: string): Run[] {
    if (this.focused && inputElement.isShown) return [];
    if (text === "") return [{ content: this._hint, marks: { color: this.hintColor } }];
    return [{ content: this._password ? "•".repeat(text.length) : text, marks: {} }];
  }

  /** A release comes before its tap: a button beside the input finds the typing finished. */
  private leave({ target }: Pointer): void {
    if (target !== this) this.blur();
  }

  private follow(): void {
    if (this.isShowing) inputElement.place();
    else this.blur();
  }
}

/** What has just been put in gives way, not what stood behind it. No letter is halved. */
function shortened(text: string, before: string, longest: number): string {
  const tooMany = text.length - longest;
  if (tooMany <= 0) return text;
  let behind = 0;
  while (
    behind < before.length &&
    behind < longest &&
    before.at(-1 - behind) === text.at(-1 - behind)
  )
    behind++;
  const end = text.length - behind;
  return (text.slice(0, end - tooMany) + text.slice(end)).replace(/\p{Surrogate}/gu, "");
}
