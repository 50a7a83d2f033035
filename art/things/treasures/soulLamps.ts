/*
 * Draws lamps, each with a small flame that has a face, as SVG markup. A design places soul among
 * its own parts: after the glass or the opening behind it, and before whatever should cover it.
 * The flame reaches from 24 above its y to 13.5 below it, which tells how much room a lamp must
 * leave. soulLamp takes a design by its key and adds ornaments behind and in front, according to
 * the step.
 */
import { glow, ink, outline, path, vertical } from "../../svg";
import {
  around,
  both,
  cinnabar,
  cream,
  disc,
  glint,
  gold,
  jade,
  leaf,
  line,
  type Material,
  material,
  rod,
  shape,
  silver,
  wood,
} from "../brush";

/**
 * The shades run from light to dark. soul uses all three: light and main for the body, main again
 * for the glow, dark for eyes and mouth. Blue burns in rain and moon, red in stove and gate, green
 * in path and boat.
 */
const blue = material("#C4ECFF", "#58AEEB", "#245FB0");
const red = material("#FFD6B8", "#F47A4C", "#B5301F");
const green = material("#DCF7B4", "#6DC06A", "#257A48");

/** Who lives in the lamp: a flame with a face. */
const soul = ({ light, main, dark }: Material, x = 0, y = 0): string =>
  glow(x, y, 32, 32, main, 0.9) +
  shape(
    `M${x} ${y - 24}C${x + 15} ${y - 8} ${x + 18} ${y} ${x + 12} ${y + 9}Q${x} ${y + 18} ${x - 12} ${y + 9}C${x - 20} ${y - 6} ${x - 6} ${y - 10} ${x} ${y - 24}Z`,
    vertical("#FFFDF0", light, main),
    3.5,
  ) +
  line(`M${x - 8} ${y + 2}q3 4 6 0M${x + 2} ${y + 2}q3 4 6 0`, dark, 3.2) +
  line(`M${x - 2.5} ${y + 8}q2.5 2.5 5 0`, dark, 2.6);

/**
 * An open stroke without fill. The opacity stands after the spread so that it wins over one from
 * outline. Call it last in a design, or the glass would cover it.
 */
const gleam = (d: string): string => path(d, "none", { ...outline("#FFFFFF", 4), opacity: 0.7 });

/**
 * In rain, for example, the flame at y 14 has its tip at -10, while the umbrella's edge in the
 * middle is at -3. The umbrella is drawn later, so the tip disappears behind it.
 */
const designs = {
  /** An umbrella over a drop of glass. */
  rain: () =>
    line("M-42-8V2M42-10V0M-46 14V22M46 12V20", blue.main, 4.5) +
    shape("M-26-2Q-30 34 0 36Q30 34 26-2Z", vertical("#245FB0", "#9FDCFF")) +
    soul(blue, 0, 14) +
    shape(
      "M-46-4Q-42-42 0-44Q42-42 46-4Q34-12 23-3Q12-12 0-3Q-12-12-23-3Q-34-12-46-4Z",
      blue.fill,
    ) +
    line("M0-42Q-14-28-22-6M0-42Q14-28 22-6", blue.dark, 4) +
    disc(0, -45, 5, gold.fill, 4) +
    shape("M-22 34H22L16 46H-16Z", gold.fill, 5) +
    gleam("M-34-14Q-30-30-14-36"),
  /** A crescent that holds a globe. */
  moon: () =>
    shape(
      "M14-46C-22-44-46-18-40 12C-34 38-4 48 22 36C-4 34-20 16-18-8C-16-28 0-40 14-46Z",
      vertical("#FFFDF0", "#FFE9A0", "#E0A83A"),
    ) +
    line("M12-42V-20", ink, 4) +
    disc(14, 2, 26, vertical("#1B3A7A", "#7CCBF6")) +
    soul(blue, 14, 6) +
    disc(38, -30, 3.5, "#FFF6C4", 3) +
    disc(-30, -38, 3, "#FFF6C4", 3) +
    gleam("M-32 2Q-32-18-18-30"),
  /** A little stove with a pot on it. */
  stove: () =>
    line("M-14-33Q-19-39-14-45M8-35Q13-41 8-47", cream, 4.5) +
    shape("M-24-22Q-24-38 0-38Q24-38 24-22Z", silver.fill, 5) +
    disc(0, -40, 5, red.fill, 4) +
    shape("M-38-24H38L34 40H-34Z", vertical("#D98A5A", "#A3502E", "#6E2C1A")) +
    shape("M-24 34V10Q-24-10 0-10Q24-10 24 10V34Z", vertical("#3A1410", "#7E2A18"), 5) +
    soul(red, 0, 16) +
    line("M-34-14H-26M26-14H34M-34 0H-28M28 0H34", "#6E2C1A", 4) +
    shape("M-42 38H42V46H-42Z", wood.fill, 5),
  /** A gate that stands open. */
  gate: () =>
    shape("M-30-18H-18V42H-30ZM18-18H30V42H18Z", cinnabar.fill, 5) +
    shape("M-18-18H18V42H-18Z", vertical("#6E1F1A", "#FFB070"), 4) +
    soul(red, 0, 14) +
    shape(
      "M-50-14Q-34-22-26-40H26Q34-22 50-14Q38-8 30-14H-30Q-38-8-50-14Z",
      vertical("#5FB0A0", "#1F6A66"),
    ) +
    line("M-12-36L-18-18M12-36L18-18M0-36V-18", "#123A4C", 3.5) +
    both(disc(38, 6, 7, gold.fill, 4) + line("M38-10V-2", ink, 3)) +
    shape("M-40 40H40V47H-40Z", silver.fill, 5),
  /** A lantern on a bent twig, held out ahead. */
  path: () =>
    rod("M-34 46Q-38-8-26-30Q-14-48 14-40", wood.main, 6, 4) +
    shape("M-30-20Q-48-26-48-38Q-30-38-28-24Z", leaf.fill, 4) +
    shape("M-34 6Q-18 2-14 14Q-28 20-35 10Z", leaf.fill, 4) +
    line("M14-40V-26", ink, 4) +
    shape("M-4-26H32V-18H-4Z", gold.fill, 4) +
    shape("M-8-18H36L40 24H-12Z", vertical("#257A48", "#C8F0A0")) +
    soul(green, 14, 6) +
    shape("M-14 22H42V31H-14Z", gold.fill, 4) +
    line("M14 32V44", cinnabar.main, 5),
  /** A boat under its lamp. */
  boat: () =>
    line("M-6 24V-44", ink, 8) +
    shape("M-2-44Q40-30 36 10H-2Z", vertical("#FFFDF0", "#DCEBC0"), 5) +
    line("M0-28H24M0-12H32", green.main, 3.5) +
    shape("M-44-24H-12V8H-44Z", vertical("#257A48", "#C8F0A0"), 5) +
    soul(green, -28, -4) +
    shape("M-48-28H-8V-21H-48Z", gold.fill, 4) +
    shape("M-50 14Q0 24 50 12Q44 42 18 42H-22Q-44 42-50 14Z", jade.fill) +
    line("M-44 26Q0 34 42 26", jade.dark, 4) +
    line("M-50 48H-24M-8 48H34", blue.light, 4),
};

/**
 * Taken from the designs, so a new lamp widens this type and then soulLampNames must name it too.
 */
export type SoulLamp = keyof typeof designs;

export const soulLampNames: Record<SoulLamp, string> = {
  rain: "听雨魂灯",
  moon: "望月魂灯",
  stove: "守灶魂灯",
  gate: "迎门魂灯",
  path: "引路魂灯",
  boat: "归舟魂灯",
};

/** The lamp as it has grown: in the second step sparks go with it, in the third a ring of light. */
export function soulLamp(key: SoulLamp, step: number): string {
  // Goes in front of the markup and therefore lies behind the lamp. One glint, 49 above the
  // centre, is repeated eight times around it.
  const ring =
    step > 2 ? glow(0, 0, 54, 54, "#FFE08A", 0.9) + around(8, glint(0, -49, 8, "#FFE08A")) : "";
  // The steps add up: 1 or less gives the bare lamp, 2 adds these sparks, and 3 or more has the
  // ring as well. The sparks come last and lie on top.
  const sparks = step > 1 ? glint(-45, -34, 9) + glint(45, -42, 7) + glint(47, 28, 8) : "";
  return ring + designs[key]() + sparks;
}

/**
 * The same object as designs, not a copy. Its functions give the lamp without sparks or ring.
 */
export const soulLamps = designs;
