/** Light and words around whatever is celebrated. */
import { motions, onDark } from "../../../../art/parts";
import {
  column,
  type Common,
  group,
  type Members,
  stack,
  transition,
  type UIComponent,
} from "../../../../engine";
import { celebrated } from "./celebrated";
import { closers } from "./closers";
import { dim, screen } from "./frames";
import { banner } from "./labels";
import { part } from "./parts";
import { bodyOnDark, nameText } from "./texts";

const TURN_SECONDS = 40;
const DARK_SECONDS = motions.dimIn.milliseconds / 1000;

/** Turns rays for as long as they are on stage; they need `pivot: 0.5`. */
export const turning = (target: string) =>
  transition([{ target, duration: TURN_SECONDS, to: { rotation: 360 }, ease: "linear" }], {
    autoPlay: true,
    repeat: -1,
  });

/** The band unrolls, and what is shown springs up behind it. */
export const unveiling = (band: string, shown: string) =>
  transition(
    [
      { target: band, duration: 0.22, from: { scaleY: 0, alpha: 0 }, ease: "backOut" },
      { target: shown, duration: 0.32, from: { scale: 0.4, alpha: 0 }, ease: "backOut" },
    ],
    { autoPlay: true },
  );

/** For the `setup` of a view that celebrates without a `closingHint`. */
export const celebrates = (_: unknown, { owner }: { owner: UIComponent }): void =>
  void celebrated.add(owner);

export const closingHint = () =>
  bodyOnDark("点击空白处关闭", { centerX: 0, bottom: 170, touchable: false }).setup(celebrates);

/** What the fighting power has gained by it. The notices fill it. */
export const powerGain = (place: Common) =>
  nameText("", { centerX: 0, fontSize: 52, color: onDark.value, ...place }).with({
    touchable: false,
  });

/** A whole view: `shown` in turning rays, under it the band `m_banner`, and `below` in a column. */
export const celebration = <S extends Members, B extends Members>(
  title: string,
  shown: S,
  below: B,
) => inRays(title, shown, below, { m_power: powerGain({ centerY: -92 }) });

/** Somebody shows himself in the same way before his fight: a gain of power is no news of his. */
export const encounter = <S extends Members, B extends Members>(
  title: string,
  shown: S,
  below: B,
) => inRays(title, shown, below, {});

const inRays = <S extends Members, B extends Members, G extends Members>(
  title: string,
  shown: S,
  below: B,
  gain: G,
) =>
  screen({
    m_mask: dim(0.94),
    above: group(
      { width: 1080, height: 600, centerX: 0, centerY: -350, touchable: false },
      {
        rays: part("rays", { centerX: 0, centerY: 0, pivot: 0.5 }),
        m_light: part("light", { centerX: 0, centerY: 0, width: 900, height: 900, alpha: 0.7 }),
        shown: stack({ inset: 0, pivot: 0.5 }, shown),
      },
    ),
    m_banner: banner(title, "reward", { left: 0, right: 0, centerY: 30 }).with({
      pivot: 0.5,
      touchable: false,
    }),
    ...gain,
    middle: group(
      { width: 1080, height: 0, centerX: 0, centerY: 150 },
      { below: column({ centerX: 0, top: 0, width: 860, gap: 32 }, below) },
    ),
    m_hint: closingHint(),
    turn: turning("rays"),
    unveil: unveiling("m_banner", "shown"),
    // On what is not dark yet they would lie over the words of the window before.
    tell: transition(
      ["m_hint", "middle"].map((target) => ({
        target,
        duration: DARK_SECONDS,
        from: { alpha: 0 },
      })),
      { autoPlay: true },
    ),
  }).setup((_, { owner }) => closers.set(owner, { mask: owner.getChild("m_mask") }));
