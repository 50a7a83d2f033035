/*
 * Draws village sights and wayside things as SVG strings, mostly in fixed colours, so these
 * functions take no tone. As parts are painted in the order they are joined, water, foam and cases
 * come late where they hide what stands behind them. Apart from the record, a second export takes
 * any finished drawing and lays a cloth over it, with the colour picked by name.
 */
import { at, hash, ink } from "../../svg";
import {
  around,
  azure,
  both,
  box,
  cinnabar,
  cream,
  disc,
  gold,
  iron,
  jade,
  leaf,
  leather,
  line,
  oval,
  paper,
  rod,
  shade,
  shape,
  shine,
  silver,
  slate,
  tan,
  tassel,
  violet,
  wood,
} from "../brush";

/**
 * One path holds the pad and four toes, around 0,0 so that it can be turned and scaled in place.
 * Each toe is a single arc ending 0.1 short of its start: with equal ends SVG would draw no arc at
 * all.
 */
const PAW =
  "M0-3C10-3 16 8 12 14C8 19 4 15 0 15S-8 19-12 14C-16 8-10-3 0-3ZM-16-8A5 6 0 1 1-16.1-8ZM-6-17A5 6.5 0 1 1-6.1-17ZM6-17A5 6.5 0 1 1 5.9-17ZM16-8A5 6 0 1 1 15.9-8Z";

/**
 * The turn is about the arrow's foot at x,0, so the tips fan out. With x 9 and turn 12, the tip 48
 * above the foot lands near 19,-47.
 */
const arrow = (x: number, turn: number): string =>
  at(
    x,
    0,
    rod("M0-8V-30", wood.light, 4, 4) +
      shape("M0-48L9-40V-26L0-30L-9-26V-40Z", cinnabar.fill, 4) +
      line("M0-44V-32", cream, 3),
    { rotate: turn },
  );

/** What is met, used or minded in a village and on the way there. */
export const village = {
  pot: () =>
    line("M-14-26Q-22-34-14-42M4-26Q-4-35 4-45M22-26Q14-34 22-42", cream, 5) +
    both(line("M36 0C50-2 50 18 35 16", ink, 13) + line("M36 0C50-2 50 18 35 16", iron.light, 4)) +
    shape("M-37-8H37C41 26 26 42 0 42S-41 26-37-8Z", iron.fill) +
    oval(0, -10, 39, 10, iron.light) +
    oval(0, -9, 30, 6, "#F2A24A", 3.5) +
    shine("M-29 8C-28 22-22 30-12 33C-18 24-20 16-20 7Z"),
  // Eight buckets stand 45 degrees apart, and the 22.5 given to the spokes is half of that, which
  // sets them between the buckets. The rim's arc stops 0.1 short of its start, for the same reason
  // as the toes of the paw. The water is last, so the wheel dips into it.
  waterWheel: () =>
    around(8, box(-8, -47, 16, 17, 3, wood.fill, 4.5)) +
    around(4, line("M0-30V30", ink, 14) + line("M0-30V30", wood.light, 5), 22.5) +
    line("M0-29A29 29 0 1 1-.1-29Z", ink, 18) +
    line("M0-29A29 29 0 1 1-.1-29Z", wood.main, 8) +
    disc(0, 0, 10, gold.fill) +
    shape("M-47 28Q-36 18-24 27T0 27T24 27T47 28V44H-47Z", azure.fill) +
    line("M-36 36H-18M6 36H28", cream, 4),
  // The pole is painted first and runs the whole width, so the cabin hides its middle and leaves
  // the two ends to carry by.
  sedan: () =>
    rod("M-44 14H44", wood.main, 7, 4.5) +
    box(-25, -18, 50, 56, 4, cinnabar.fill) +
    shape("M-14 37V2Q0-14 14 2V37Z", "#5E130C", 4.5) +
    shape("M-14 37V2Q-8-7 0-8Q-2 20-14 37Z", gold.fill, 4) +
    shape("M-38-14Q-18-20-12-36H12Q18-20 38-14Z", gold.fill) +
    disc(0, -40, 6, cinnabar.fill, 4.5) +
    both(tassel(30, -12)),
  waterfall: () =>
    both(shape("M14-38L34-44L46-22V40H14Z", slate.fill) + shade("M32-30L44-20V38H34Z", 0.16)) +
    shape("M-24-34Q0-46 24-34V36H-24Z", azure.fill) +
    line("M-13-30V20M0-34V8M13-30V22", cream, 5) +
    shape(
      "M-46 44C-50 28-36 20-28 27C-24 16-8 16-4 25C2 15 18 16 22 26C32 18 50 28 46 44Z",
      cream,
      4.5,
    ),
  wave: () =>
    shape(
      "M-46 34C-44-18-12-44 18-39C38-36 47-19 41-3C34-17 19-18 14-6C9 8 24 18 46 13V34Q46 40 40 40H-40Q-46 40-46 34Z",
      azure.fill,
    ) +
    line("M-36 22C-32-12-8-32 18-30Q28-28 33-21", cream, 7) +
    line("M-20 30C-18 8-8-8 4-14M0 32Q18 36 36 28", azure.light, 5) +
    disc(36, -36, 4, cream, 3.5),
  gavel: () =>
    box(-44, 26, 88, 14, 4, cinnabar.fill) +
    at(
      0,
      4,
      box(-33, -14, 66, 28, 5, wood.fill) +
        shine("M-28-10H28V-4H-28Z") +
        line("M-20 6H18", wood.dark, 4),
      { rotate: -13 },
    ) +
    line("M-30-22L-38-34M-6-30L-8-44M20-34L26-46", gold.main, 6),
  footprints: () =>
    at(-17, 20, shape(PAW, leather.fill, 4), { rotate: 18, scale: 1.15 }) +
    at(19, -16, shape(PAW, leather.fill, 4), { rotate: 18, scale: 1.15 }),
  // The upright arrow is added last of the three, so it lies in front of the slanting pair. Their
  // shafts end at -8, below the gold band's top at -16, so no foot shows above the case.
  quiver: () =>
    at(
      0,
      4,
      arrow(-9, -12) +
        arrow(9, 12) +
        arrow(0, 0) +
        shape("M-19-12H19L14 40Q0 47-14 40Z", leather.fill) +
        box(-22, -16, 44, 12, 5, gold.fill) +
        line("M-14 18L14 12", leather.dark, 5) +
        shine("M-13-2H-6L-8 34L-11 33Z"),
      { rotate: 28 },
    ),
  ladle: () =>
    rod("M2 4L34-38Q40-44 44-37", wood.main, 7, 4.5) +
    shape("M-45 2H13C14 28-2 40-16 40S-46 28-45 2Z", silver.fill) +
    oval(-16, 2, 29, 8, silver.light) +
    oval(-16, 3, 21, 4.5, azure.main, 3) +
    shine("M-36 14C-34 24-30 30-23 33C-27 26-28 20-28 14Z", 0.8),
  stopper: () =>
    shape("M-17 8H17V26Q34 32 34 46H-34Q-34 32-17 26Z", jade.fill) +
    box(-23, 0, 46, 14, 6, jade.fill) +
    at(4, -24, shape("M-18-14H18L13 15H-13Z", tan) + oval(0, -14, 18, 6, leather.light, 4.5), {
      rotate: 14,
    }) +
    line("M-28-10L-38-16M-26-28L-36-38M34-6L44-10", gold.main, 6),
  // The loose thread comes first, and its start at 18,14 disappears under the spool, which reaches
  // to x 21.
  reel: () =>
    line("M18 14C42 8 24 38 45 36", ink, 12) +
    line("M18 14C42 8 24 38 45 36", cinnabar.main, 4) +
    box(-21, -27, 42, 54, 7, cinnabar.fill) +
    line("M-18-14L18-20M-18-2L18-8M-18 10L18 4M-18 22L18 16", cinnabar.dark, 4) +
    box(-29, -41, 58, 15, 6, wood.fill) +
    box(-29, 26, 58, 15, 6, wood.fill) +
    shine("M-24-37H24V-32H-24Z"),
  ruyi: () =>
    line("M-14-14C14-14-4 24 34 28", ink, 22) +
    line("M-14-14C14-14-4 24 34 28", jade.main, 12) +
    disc(34, 28, 11, jade.fill) +
    shape(
      "M-42-14C-48-30-34-40-24-34C-20-48 2-46 2-32C14-28 12-10 0-8C-2 6-20 6-24-4C-32 2-42-4-42-14Z",
      jade.fill,
    ) +
    disc(-20, -20, 8, cinnabar.fill, 4.5) +
    shine("M-34-22C-34-28-28-30-24-28C-28-26-30-22-30-18Z", 0.8) +
    tassel(36, 34, paper.dark),
};

/**
 * The order and the number of cloths matter: changing either gives many names a different colour.
 */
const cloths = [cinnabar, azure, violet, leaf];

/** Under a cloth, as nobody is to see it yet: only its foot shows. */
export function veiled(drawing: string, name: string): string {
  // The choice depends on the name alone, not on the drawing. The index stays within 0 to 3 as
  // long as the hash is a whole number that isn't negative.
  const cloth = cloths[hash(name) % cloths.length]!;
  // Shrinking to 0.9 and moving down by 6 tucks the top under the cloth and pushes the foot out
  // below: a base at 44 ends at 45.6, while the wavy hem stays between about 16 and 32. The cloth
  // must follow the drawing, or it would hide nothing.
  return (
    at(0, 6, drawing, { scale: 0.9 }) +
    shape("M-47 22C-40 4-40-46 0-47S40 4 47 22Q36 34 24 24T0 26T-24 24T-47 22Z", cloth.fill) +
    line("M-20-30C-26-10-26 4-30 14M2-32C0-12 4 2 0 14M22-28C24-10 28 2 30 14", cloth.dark) +
    shine("M-30-10C-28-28-18-38-6-40C-16-30-22-20-24-6Z")
  );
}
