/*
 * Builds the form controls: tick, toggle, text field and combo box. Tick, toggle and the options
 * of a dropdown share a two-page `m_button`, whose page picks the look of their parts. The text
 * field has no such controller: its setup ties the paper to the input, whose focus events set the
 * paper's state. A combo box gets a dropdown of its own, and what is picked there goes through
 * `ComboBox.choose`.
 */
import { measures, onPaper, texts } from "../../../../art/parts";
import {
  type Common,
  controller,
  input,
  type InputOptions,
  list,
  row,
  stack,
  TextEvent,
  UIButton,
  UIComboBox,
} from "../../../../engine";
import { ground } from "./panels";
import { part, traitsOf, widget } from "./parts";
import { reddot } from "./Reddot";
import { beginLists } from "./TabButton";
import { styled } from "./texts";

export type FieldOptions = Common &
  Pick<InputOptions, "hint" | "maxLength" | "password" | "keyboard" | "wrap">;

/**
 * Unlike the combo box's own controller, this one has no "disabled" page, so what is built on it
 * has no separate look for that state.
 */
const checkPages = () => controller("up", "selected");

/** A box to tick with its words; a tap on either flips `selected` and raises `CHANGED`. */
export const tick = (title = "", { dark = false, ...place }: Common & { dark?: boolean } = {}) =>
  widget(
    "Tick",
    row(
      { gap: 18, height: 64, ...place },
      {
        m_bg: part("tick").on("m_button", { selected: { state: "selected" } }),
        m_title: styled(dark ? { ...texts.caption, size: 36 } : traitsOf("tick").style)(title, {
          visible: title !== "",
        }),
        m_button: checkPages(),
      },
    ),
    UIButton,
  ).with({ mode: "check", pressScale: 1 });

/** On while it is `selected`. */
export const toggle = (options?: Common) =>
  widget(
    "Toggle",
    stack(
      { width: 132, height: 68, ...options },
      {
        m_bg: part("toggle").on("m_button", { selected: { state: "selected" } }),
        word: styled(traitsOf("toggle").style)("关", { centerX: 28, centerY: 0 }).on("m_button", {
          selected: { text: "开", centerX: -28 },
        }),
        m_button: checkPages(),
      },
    ),
    UIButton,
  ).with({ mode: "check", pressScale: 1 });

/** A field to type in: `m_input` on its paper. Its `text` is that of the input. */
export function inputField({
  hint,
  maxLength,
  password,
  keyboard,
  wrap,
  ...place
}: FieldOptions = {}) {
  const { style } = traitsOf("input");
  // Wrapped text starts at the top and needs a wider margin: 22 above and 20 below, against 6 and
  // 4 for a single line.
  const edge = wrap ? 20 : 4;
  return widget(
    "InputField",
    stack(
      { width: 520, height: measures.tap, ...place },
      {
        m_bg: part("input", { inset: 0 }),
        m_input: input({
          style,
          hint,
          hintColor: onPaper.hint,
          maxLength,
          password,
          keyboard,
          wrap,
          valign: wrap ? "top" : "middle",
          left: 28,
          right: 28,
          top: edge + 2,
          bottom: edge,
        }),
      },
    ),
  ).setup((field) => {
    const { m_bg: paper, m_input: typed } = field;
    // Registers the input as the field's title, which is how the field's `text` comes to be that
    // of the input.
    field.addMember("title", typed);
    typed.name = "input";
    // The input ends 28 short of the paper at either side; a tap on that margin has to start
    // typing too.
    paper.onClick(typed, typed.focus);
    typed.on(TextEvent.FOCUS, paper, () => (paper.state = "focus"));
    typed.on(TextEvent.BLUR, paper, () => (paper.state = "normal"));
  });
}

/** More items than fit into this height scroll. */
const DROPDOWN_HEIGHT = 520;

/**
 * Called once for each combo box, so no two share a list. The selected option changes its whole
 * text style, not just a colour, which is why that style is fetched beforehand.
 */
function dropdown() {
  const chosen = traitsOf("treeLeaf", { state: "selected" }).style;
  const option = widget(
    "Option",
    row(
      { fillX: true, minWidth: 300, height: measures.tap, padding: [0, 20, 0, 64] },
      {
        m_bg: part("treeLeaf", { inset: 0, left: -20 }).on("m_button", {
          selected: { state: "selected" },
        }),
        m_title: styled(traitsOf("treeLeaf").style)("", { grow: 1 }).on("m_button", {
          selected: { style: chosen },
        }),
        m_red: reddot("dot", 24),
        m_button: checkPages(),
      },
    ),
    UIButton,
  );
  return widget(
    "Dropdown",
    ground("dropList", {}, { m_list: list(option, { fillX: true, maxHeight: DROPDOWN_HEIGHT }) }),
  );
}

class ComboBox extends UIComboBox {
  protected override choose(index: number): void {
    // The index must be compared before the base class takes the new one over, while
    // `selectedIndex` still holds the old choice. Picking the same option again skips `beginLists`
    // but still reaches the base class.
    if (index !== this.selectedIndex) beginLists(this);
    super.choose(index);
  }
}

/** Shows one of its `items`; a choice raises `CHANGED`. */
export function comboBox(items: readonly string[] = [], options?: Common) {
  // The padding comes from the art of the part, yet `options` is spread after it, so a caller can
  // replace it along with the size.
  const { padding, style } = traitsOf("comboBox");
  return widget(
    "ComboBox",
    row(
      { width: 380, height: measures.tap, padding, ...options },
      {
        m_bg: part("comboBox", { inset: 0 }).on("m_button", {
          selected: { state: "focus" },
          disabled: { state: "disabled" },
        }),
        m_title: styled(style)("", { grow: 1 }),
        m_button: controller("up", "selected", "disabled"),
      },
    ),
    ComboBox,
  ).with({ dropdown: dropdown(), items, pressScale: 1 });
}
