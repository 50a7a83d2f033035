import { EventDispatcher, timer } from "../core";
import { stage } from "../display/stage";
import { device } from "../host/device";
import { cssFont } from "./fonts";
import { lineHeightOf } from "./layout";
import { TextEvent } from "./TextEvent";
import type { UIInput } from "./UIInput";

/** A click beside the field may come while they are held, so the stage hears of them. */
const MODIFIERS = ["Control", "Shift"];

/** Of a key by which a word is chosen. Safari tells of it when the word is over. */
const CHOOSING_KEY = 229;

/** Between an input and the soft keyboard below it. */
const KEYBOARD_GAP = 40;
/** A soft keyboard leaves the window some time after the focus has gone: at the latest by then on a slow phone. */
const KEYBOARD_LEAVES_MS = 500;
const KEYBOARD_GONE_MS = 3000;
const LOOK_MS = 100;

type Field = HTMLInputElement | HTMLTextAreaElement;

/** Safari zooms the page into a field whose letters are smaller than 16 px: it is laid out in design units and scaled. */
const FIELD_STYLE =
  "position:fixed;left:0;top:0;z-index:10;margin:0;padding:0;border:0;outline:0;resize:none;" +
  "background:none;transform-origin:0 0;box-sizing:border-box";

/**
 * The page's one element for typing, which lies over the input that has the focus. It raises `FOCUS`
 * and `BLUR` as the soft keyboard comes and goes.
 */
class InputElement extends EventDispatcher {
  /** The input that has the focus. */
  owner: UIInput | undefined = undefined;

  private readonly fields: Partial<Record<"input" | "textarea", Field>> = {};
  private field: Field | undefined = undefined;
  /** What stood in the input when the player began to spell a word that he has not chosen yet. */
  private spelledAfter: string | undefined = undefined;

  /** Whether there is an element over the input, which then shows the text in its place. */
  get isShown(): boolean {
    return this.field !== undefined;
  }

  /** Call it inside a tap: phones open their keyboard at no other time. */
  attach(owner: UIInput): void {
    this.owner?.blur();
    this.owner = owner;
    timer.clear(this, this.freeStage);
    stage.followsWindow = false;
    if (typeof HTMLInputElement !== "undefined") {
      const tag = owner.wrap ? "textarea" : "input";
      const field = (this.field = this.fields[tag] ??= this.make(tag));
      if (field instanceof HTMLInputElement) field.type = owner.password ? "password" : "text";
      field.inputMode = owner.keyboard;
      field.value = owner.text;
      field.placeholder = owner.hint;
      document.body.append(field);
      this.place();
      field.focus({ preventScroll: true });
      if (owner.keyboard === "numeric") this.selectAll();
      else this.scrollToEnd();
      // The mouse press that a browser makes of this tap would take the focus away again.
      stage.canvas?.addEventListener("touchend", keepFocus);
    }
    this.event(TextEvent.FOCUS);
  }

  detach(): void {
    const { field } = this;
    // Whoever taps a button in the middle of a word means what stands there.
    if (this.spelledAfter !== undefined) this.endWord();
    this.owner = this.field = undefined;
    if (field) {
      stage.canvas?.removeEventListener("touchend", keepFocus);
      field.blur();
      field.value = "";
      field.remove();
      timer.once(KEYBOARD_LEAVES_MS, this, this.freeStage, [KEYBOARD_LEAVES_MS]);
    } else this.freeStage(KEYBOARD_GONE_MS);
    stage.y = 0;
    this.event(TextEvent.BLUR);
  }

  /** Takes over a text that code has set, and keeps the caret where it was. A word that is being spelt stays whole. */
  showText(text: string): void {
    const { field } = this;
    if (!field || field.value === text || this.spelledAfter !== undefined) return;
    const caret = Math.max(0, (field.selectionEnd ?? 0) + text.length - field.value.length);
    field.value = text;
    field.setSelectionRange(caret, caret);
  }

  selectAll(): void {
    this.field?.select();
  }

  scrollToEnd(): void {
    const { field } = this;
    if (!field) return;
    field.setSelectionRange(field.value.length, field.value.length);
    field.scrollLeft = field.scrollWidth;
    field.scrollTop = field.scrollHeight;
  }

  /** Follows the input, which may move with its window, and lifts the stage until a soft keyboard leaves it free. */
  place(): void {
    const { field, owner } = this;
    if (!owner) return;
    stage.y = heightToLift(owner);
    if (!field) return;
    const area = owner.localToGlobalRect();
    const { canvas, screenScale } = stage;
    const x = (canvas?.offsetLeft ?? 0) + area.x * screenScale;
    const y = (canvas?.offsetTop ?? 0) + (area.y + stage.y) * screenScale;
    const scale = (area.width / owner.width) * screenScale;
    Object.assign(field.style, {
      transform: `translate(${x}px,${y}px) scale(${scale})`,
      width: `${owner.width}px`,
      height: `${owner.height}px`,
      font: cssFont(owner.font, owner.fontSize, owner.bold),
      lineHeight: `${lineHeightOf(owner.fontSize) + owner.leading}px`,
      color: owner.color,
      textAlign: owner.align,
    });
  }

  /** The line before the word may be out by now: then the word goes on from what is left of it. */
  private endWord(): void {
    const { owner, field, spelledAfter: before = "" } = this;
    this.spelledAfter = undefined;
    if (!owner || !field) return;
    const { value } = field;
    const isOut = value.startsWith(before) && before.endsWith(owner.text);
    owner.type(isOut ? value.slice(before.length - owner.text.length) : value);
  }

  /** Not before the window has its height back. It may also have become another one meanwhile. */
  private freeStage(waitedMs: number): void {
    const { width, height } = stage.followed;
    const { clientWidth, clientHeight } = device;
    if (clientHeight < height && waitedMs < KEYBOARD_GONE_MS)
      return timer.once(LOOK_MS, this, this.freeStage, [waitedMs + LOOK_MS]);
    stage.followsWindow = true;
    if (clientWidth !== width || clientHeight !== height)
      globalThis.window?.dispatchEvent(new Event("resize"));
  }

  private make(tag: "input" | "textarea"): Field {
    const field = document.createElement(tag);
    field.style.cssText = FIELD_STYLE;
    // A name is what was typed: phones would begin it with a capital, and put a known word in its place.
    field.autocomplete = field.autocapitalize = "off";
    field.setAttribute("autocorrect", "off");
    field.spellcheck = false;
    // The spelling of a Chinese word is no text yet: it is neither cut nor reported. Older iPhones don't say which it is.
    field.oninput = (event) => {
      const { isComposing = this.spelledAfter !== undefined } = event as Partial<InputEvent>;
      // Without a start when a word that stands there is taken up again.
      if (isComposing) return void (this.spelledAfter ??= this.owner?.text);
      this.spelledAfter = undefined;
      this.owner?.type(field.value);
    };
    field.addEventListener("compositionstart", () => (this.spelledAfter = this.owner?.text));
    field.addEventListener("compositionend", () => this.endWord());
    field.onblur = () => this.owner?.blur();
    field.onkeydown = (event) => {
      if (!MODIFIERS.includes(event.key)) event.stopPropagation();
      // A phone's send key also counts in the middle of a word: its keyboard holds each until the next begins.
      const isSent = event.key === "Enter" && event.keyCode !== CHOOSING_KEY;
      if (isSent && tag === "input") this.owner?.submit();
    };
    return field;
  }
}

/**
 * Where the stage stands above a soft keyboard: as much of what is around the input as finds room is seen, for
 * the button that ends the typing stands there. Where the window keeps its height, the system itself lifts the page.
 */
function heightToLift(owner: UIInput): number {
  const { clientHeight } = device;
  if (clientHeight >= stage.followed.height) return 0;
  const height = clientHeight / stage.screenScale;
  const seenHeight = height - KEYBOARD_GAP;
  let { bottom } = owner.localToGlobalRect();
  for (let node = owner.parent; node; node = node.parent) {
    const around = node.localToGlobalRect();
    if (around.height > seenHeight) break;
    bottom = Math.max(bottom, around.bottom);
  }
  return Math.min(0, Math.max(seenHeight - bottom, height - stage.height)); // nothing lies below the stage
}

function keepFocus(event: Event): void {
  if (event.cancelable) event.preventDefault();
}

export const inputElement = new InputElement();
