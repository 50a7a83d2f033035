/*
 * Pairs a callback that constructs a text object or an input field with the options for it, and
 * hands both to `maker`.
 */
import { type Common, type Make, maker } from "../ui/declare";
import { UIInput } from "./UIInput";
import { UIText } from "./UIText";

export type TextOptions = Common &
  Partial<
    Pick<
      UIText,
      | "style"
      | "color"
      | "fill"
      | "strokeColor"
      | "stroke"
      | "font"
      | "fontSize"
      | "minFontSize"
      | "maxFontSize"
      | "bold"
      | "align"
      | "valign"
      | "leading"
      | "letterSpacing"
      | "wrap"
      | "overflow"
      | "markup"
    >
  >;

export type InputOptions = TextOptions &
  Partial<Pick<UIInput, "hint" | "hintColor" | "maxLength" | "password" | "keyboard">>;

/** `value` may hold variables, `{name}` or `{name=default}`. Single options win over `style`. */
export function text(value = "", { style, ...options }: TextOptions = {}): Make<UIText> {
  // `pattern` stands after the spread, so `value` wins over a key of that name among the options.
  return maker(() => new UIText(), { style, ...options, pattern: value });
}

export function input({ style, ...options }: InputOptions = {}): Make<UIInput> {
  // Puts `style` ahead of the single options whatever order the caller wrote: `{ color, style }`
  // becomes `{ style, color }`.
  return maker(() => new UIInput(), { style, ...options });
}
