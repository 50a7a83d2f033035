/*
 * Lets the player choose a whole number by two buttons or a slider. The slider holds the only copy
 * of the number, and the title and the graying of the buttons are derived from it. Each input goes
 * through `choose`, which updates the display and then raises the event; `setRange` updates it
 * silently. Call `setRange` before reading the value.
 */
import {
  clamp,
  type Common,
  column,
  component,
  holdToRepeat,
  NodeEvent,
  type Owner,
  row,
} from "../../../../engine";
import { heading, headingOnDark, roundButton, slider } from "../VQCommon";

const declare = (name: string, words: typeof heading) =>
  component(
    "VQTips",
    name,
    column(
      { fillX: true },
      {
        m_title: words("数量 {value} / {max}", { fontSize: 38 }),
        bar: row(
          { fillX: true, gap: 16 },
          {
            m_less: roundButton("less"),
            m_slider: slider({ width: undefined, grow: 1 }),
            m_more: roundButton("more"),
          },
        ),
      },
    ),
  );

const onPaper = declare("AmountSlider", heading);
const onDark = declare("AmountSliderOnDark", headingOnDark);

/** Less, a slider and more: a whole number from 1 to the most, or 0 while there is none. */
export class AmountSlider extends onPaper.Base {
  get value(): number {
    return this.m_slider.value;
  }

  /** Raises no event. */
  setRange(max: number, value = 1): void {
    // A `max` of 0 gives the range 0 to 0, a `max` of 1 a fixed 1; both disable the slider. The
    // range comes first because `show` clamps against it.
    this.m_slider.set({ min: Math.min(1, max), max, enabled: max > 1 });
    this.show(value);
  }

  onChanged(caller: Owner, listener: () => unknown): this {
    return this.on(NodeEvent.CHANGED, caller, listener);
  }

  override onConstruct(): void {
    holdToRepeat(this.m_less, null, () => this.choose(this.value - 1));
    holdToRepeat(this.m_more, null, () => this.choose(this.value + 1));
    this.m_slider.onChanged(null, () => this.choose(this.value));
  }

  private choose(value: number): void {
    // Shown before the event, so listeners read the clamped value.
    this.show(value);
    this.event(NodeEvent.CHANGED);
  }

  private show(wanted: number): void {
    const { min, max } = this.m_slider;
    const value = (this.m_slider.value = clamp(wanted, min, max));
    this.m_title.setVars({ value, max });
    this.m_less.grayed = value <= min;
    this.m_more.grayed = value >= max;
  }
}

/**
 * Both looks come from `declare` with the same members, so one class can drive either.
 */
export const amountSlider = ({ dark = false, ...place }: Common & { dark?: boolean } = {}) =>
  (dark ? onDark : onPaper).as(AmountSlider).with(place);
