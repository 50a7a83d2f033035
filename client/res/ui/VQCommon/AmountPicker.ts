import { onPaper } from "../../../../art/parts";
import {
  clamp,
  type Common,
  component,
  holdToRepeat,
  input,
  NodeEvent,
  type Owner,
  row,
  stack,
  TextEvent,
} from "../../../../engine";
import { button, roundButton } from "./buttons";
import { PACKAGE, part, traitsOf } from "./parts";

const MOST_DIGITS = 7;

const declaration = component(
  PACKAGE,
  "AmountPicker",
  row(
    { gap: 16 },
    {
      m_less: roundButton("less"),
      number: stack(
        { width: 192, height: 96 },
        {
          ground: part("inset", { inset: 0 }),
          m_input: input({
            style: traitsOf("stepper").style,
            hintColor: onPaper.hint,
            keyboard: "numeric",
            maxLength: MOST_DIGITS,
            overflow: "shrink",
            left: 8,
            right: 8,
            top: 0,
            bottom: 0,
          }),
        },
      ),
      m_more: roundButton("more"),
      m_max: button("最大", { kind: "plain", size: "row", width: 170, margin: [0, 0, 0, 8] }),
    },
  ),
);

/** Less, the number, more, and the most. `value` always lies between `min` and `max`. */
export class AmountPicker extends declaration.Base {
  private range = { min: 1, max: 99, value: 1 };

  /** Setting it raises no event. */
  get value(): number {
    return this.range.value;
  }
  set value(value: number) {
    this.limit({ value });
  }

  get min(): number {
    return this.range.min;
  }
  set min(min: number) {
    this.limit({ min });
  }

  /** One below `min` counts as `min`: who can afford nothing still sees the price of one. */
  get max(): number {
    return this.range.max;
  }
  set max(max: number) {
    this.limit({ max });
  }

  /** Raised when the player changes the value. */
  onChanged(caller: Owner, listener: (picker: this) => unknown): this {
    return this.on(NodeEvent.CHANGED, caller, listener);
  }

  override onConstruct(): void {
    holdToRepeat(this.m_less, null, () => this.choose(this.value - 1));
    holdToRepeat(this.m_more, null, () => this.choose(this.value + 1));
    this.m_max.onClick(null, () => this.choose(this.max));
    // A cost is seen while the amount is typed; the text itself is put right when that is over.
    const read = () => this.choose(Number(this.m_input.text));
    this.m_input.on(TextEvent.CHANGED, null, read).on(TextEvent.BLUR, null, read);
    this.limit({});
  }

  private choose(value: number): void {
    const before = this.value;
    this.value = value;
    if (this.value !== before) this.event(NodeEvent.CHANGED, this);
  }

  private limit(change: Partial<AmountPicker["range"]>): void {
    const { min, max, value } = Object.assign(this.range, change);
    this.range.value = clamp(Math.floor(value), min, Math.max(min, max));
    // A stock that changes meanwhile leaves alone what is being typed.
    if (!this.m_input.focused) this.m_input.text = String(this.value);
    this.m_less.grayed = this.value <= min;
    this.m_more.grayed = this.value >= max;
  }
}

export const amountPicker = (options?: Common) => declaration.as(AmountPicker).with(options);
