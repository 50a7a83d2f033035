/** What the effects of fights are made of, besides the common shapes. Each lies around 0, 0. */
import {
  type Box,
  circle,
  ellipse,
  glow,
  horizontal,
  ink,
  outline,
  path,
  polygon,
  rect,
  vertical,
} from "../svg";
import type { Hue } from "./shapes";

const white = "#FFFFFF";
/**
 * As x, y, width and height: `square(34)` is [-34, -34, 68, 68].
 */
const square = (half: number): Box => [-half, -half, 2 * half, 2 * half];

/**
 * Alternates between the two radii, so a star of 5 points has 10 corners. The closer `inner` is to
 * `outer`, the blunter the points.
 */
const star = (points: number, outer: number, inner: number): string =>
  polygon(
    Array.from({ length: 2 * points }, (_, i) => {
      // Sine for x and minus cosine for y put the first point at the top and go clockwise. For
      // `star(5, 30, 15)` the first corner is 0, -30 and the second, 36 degrees on, about 8.8,
      // -12.1.
      const [r, angle] = [i % 2 ? inner : outer, (i * Math.PI) / points];
      return [r * Math.sin(angle), -r * Math.cos(angle)];
    }),
  );

/** A line in a hue: dark below, light on top. */
const stroked = (d: string, [light, , dark]: Hue, width: number): string =>
  path(d, "none", outline(dark, width + 7)) + path(d, "none", outline(light, width));

/**
 * A box is in the same coordinates as its drawing and leaves room for the outline: the tips of
 * `impact` are at 98, half its outline adds 3, and the box goes to 104. The place of 0, 0 matters
 * as much, since the tracks in combat.ts move, turn and scale a shape about it.
 */
export const combatShapes = {
  scratch: {
    box: [-18, -110, 36, 220],
    draw: ([light, main, dark]) =>
      path("M0-106Q30 0 0 106Q-14 0 0-106Z", main, outline(dark, 4)) +
      path("M1-80Q15 0 1 80Q-4 0 1-80Z", light),
  },
  /** The upper one; mirrored, the lower. */
  jaw: {
    box: [-92, -52, 184, 100],
    // The gum is painted after the teeth, so that it covers their roots.
    draw: ([light, main, dark]) =>
      path(
        "M-78-8L-62 42L-44-16L-30 18L-15-22L0 14L15-22L30 18L44-16L62 42L78-8Z",
        vertical(white, light),
        outline(ink, 5),
      ) + path("M-86 2Q0-84 86 2Q0-42-86 2Z", vertical(main, dark), outline(ink, 5)),
  },
  impact: {
    box: square(104),
    // Painted from the largest to the smallest, since each layer covers the one before. Both stars
    // have nine points, so their spikes line up.
    draw: ([light, main, dark]) =>
      path(star(9, 98, 50), main, outline(dark, 6)) +
      path(star(9, 66, 34), light) +
      circle(0, 0, 22, white),
  },
  star: {
    box: square(34),
    draw: ([light, main]) => path(star(5, 30, 15), vertical(light, main), outline(ink, 4)),
  },
  /** It points to the right. */
  spear: {
    box: [-190, -24, 240, 48],
    // The trail fades in from nothing at its tail. 0, 0 lies within the head and not in the middle
    // of the box, so a track places the head and a turn swings the trail around it.
    draw: ([light, main, dark]) =>
      path("M-188 0L0-14V14Z", horizontal([0, main, 0], [1, main, 0.9])) +
      path("M46 0L-8-20L-46 0L-8 20Z", vertical(white, light, main), outline(dark, 4)),
  },
  flame: {
    box: [-44, -124, 88, 132],
    // Stands on 0, 0 and reaches up to -120, so that growing its `scaleY` from 0 makes it shoot up
    // from the floor instead of swelling both ways.
    draw: ([light, main, dark]) =>
      path(
        "M0 4C-50 4-44-44-26-70C-24-56-18-52-14-50C-20-80-6-104 8-120C6-88 40-72 40-32C40-8 22 4 0 4Z",
        vertical(main, dark),
      ) +
      path(
        "M0 0C-26 0-26-26-14-42C-8-34-4-34-2-36C-4-50 2-62 8-70C10-52 24-44 24-24C24-8 14 0 0 0Z",
        light,
      ),
  },
  drop: {
    box: [-20, -36, 40, 60],
    draw: ([light, main, dark]) =>
      path(
        "M0-32C8-14 16-6 16 5A16 16 0 0 1-16 5C-16-6-8-14 0-32Z",
        vertical(light, main),
        outline(dark, 3),
      ) + ellipse(-6, 5, 3, 6, white),
  },
  /** It rolls to the right. */
  crest: {
    box: [-170, -190, 320, 200],
    // Body first, then the foam over its upper edge, then faint lines along the slope. Its foot is
    // near y 0, so `flood` can raise and lower it by `scaleY` alone.
    draw: ([light, main, dark]) =>
      path(
        "M-164 4C-90-20-70-180 50-182C110-182 142-140 130-104C110-132 66-126 62-84C58-40 100-10 144 4Z",
        vertical(main, dark),
        outline(dark, 5),
      ) +
      path(
        "M-44-122C-20-166 14-182 50-182C110-182 142-140 130-104C118-122 100-128 86-120C84-142 56-146 44-132C30-152 4-146 0-128C-12-138-34-134-44-122Z",
        white,
        outline(light, 4),
      ) +
      path("M-80-20C-50-44-44-84-14-104M-24-14C-8-34-6-66 18-90", "none", {
        ...outline(light, 6),
        opacity: 0.6,
      }),
  },
  note: {
    box: [-34, -50, 72, 92],
    draw: ([light, main]) =>
      path(
        "M2 16V-44C12-30 32-30 30-6C24-18 16-18 10-20V20A20 16 0 1 1 2 8Z",
        vertical(light, main),
        outline(ink, 4),
      ),
  },
  zed: { box: square(32), draw: (hue) => stroked("M-18-20H18L-18 20H18", hue, 9) },
  /** Of a sound that goes to the right. */
  arc: { box: [-34, -124, 76, 248], draw: (hue) => stroked("M-22-112Q76 0-22 112", hue, 10) },
  cross: {
    box: square(30),
    draw: ([light, main, dark]) =>
      path("M-9-25H9V-9H25V9H9V25H-9V9H-25V-9H-9Z", vertical(light, main), outline(dark, 4)),
  },
  arrow: {
    box: square(34),
    draw: ([light, main, dark]) =>
      path("M0-29L25 2H10V29H-10V2H-25Z", vertical(light, main), outline(dark, 4)),
  },
  /** One turn of a whirlwind. */
  gust: {
    box: [-104, -36, 208, 76],
    // Deliberately lopsided paths matter here: `whirl` mirrors the shape by `scaleX`, and a
    // symmetric one would show no turning.
    draw: ([light, main, dark]) =>
      path(
        "M-70-28C-140 10-40 40 30 32C90 26 118-4 84-22C96-2 60 12 20 14C-40 18-96 0-70-28Z",
        vertical(light, main),
        outline(dark, 3),
      ),
  },
  rock: {
    box: square(28),
    draw: ([light, main]) =>
      path("M-22 6L-12-20L12-23L24 0L10 22L-14 20Z", main, outline(ink, 4)) +
      path("M-12-2L-7-14L8-16L4-4Z", light),
  },
  crack: {
    box: square(130),
    draw: ([light]) => {
      // Four arms run from 0, 0, and two branches start at corners of the first two arms, 40, -14
      // and -36, 22. Moving one of those corners means moving its branch as well.
      const d =
        "M0 0L40-14L66 6L120-16M0 0L-36 22L-70 4L-120 30M0 0L14 44L-10 72L16 118M0 0L-20-40L6-70L-24-116M40-14L70-70M-36 22L-66 80";
      // The same path twice: the wide dark line leaves a rim of 4 on either side of the light one.
      return path(d, "none", outline(ink, 12)) + path(d, "none", outline(light, 4));
    },
  },
  talisman: {
    box: [-30, -58, 60, 116],
    // Takes no hue: the paper and its red signs look the same whatever the effect is coloured in.
    draw: () =>
      rect(-25, -53, 50, 106, 4, vertical("#FFEFA8", "#FFC53D"), outline(ink, 4)) +
      path(
        "M-13-38H13M0-44V-8M-12-24Q0-32 12-24M-11-6H11L-10 14H10L-6 32M8 26V42",
        "none",
        outline("#C2281C", 5),
      ),
  },
  plate: {
    box: [-52, -60, 104, 126],
    // The highlight covers the left half only, which makes the plate look bent along its middle.
    draw: ([light, main, dark]) =>
      path("M0-55L46-40V4Q46 42 0 60Q-46 42-46 4V-40Z", vertical(light, main), outline(dark, 7)) +
      path("M0-40V44Q-32 30-32 2V-30Z", white, { opacity: 0.5 }),
  },
  target: {
    box: square(70),
    // Ring and marks repeat every quarter turn, which the loop `target` relies on. The dot takes
    // the main tone, the second of the hue.
    draw: (hue) =>
      stroked(
        "M-44 0A44 44 0 1 0 44 0A44 44 0 1 0-44 0M0-62V-28M0 62V28M-62 0H-28M62 0H28",
        hue,
        5,
      ) + circle(0, 0, 8, hue[1]),
  },
  /** It stands on 0, 0, large enough for a figure at a scale of 0.7. */
  block: {
    box: [-150, -330, 300, 360],
    // The faces are only 0.5 to 0.62 opaque, so that a figure inside can still be seen; the edges
    // and the shine are painted over them.
    draw: ([light, main, dark]) =>
      path(
        "M-136 8L-144-190L-96-290L10-324L112-276L144-170L132 10L0 26Z",
        vertical([0, light, 0.5], [1, main, 0.62]),
        outline(dark, 7),
      ) +
      path("M-96-290L-70-200L-136 8M-70-200L60-214L112-276M60-214L84-20L132 10", "none", {
        ...outline(white, 5),
        opacity: 0.7,
      }) +
      path("M-122-180L-90-256L-84-204L-118-70Z", white, { opacity: 0.6 }),
  },
  /** A shaft of light that stands on 0, 0. */
  shaft: {
    box: [-80, -380, 160, 410],
    // Fades to nothing at the top, so the straight cut at -378 doesn't show. The lower end is half
    // an ellipse, like a pool of light on the floor.
    draw: ([light, main]) =>
      path(
        "M-76-378H76V0A76 26 0 0 1-76 0Z",
        vertical([0, main, 0], [0.7, main, 0.45], [1, light, 0.8]),
      ) + path("M-34-378H34V0H-34Z", vertical([0, white, 0], [1, white, 0.6])),
  },
  fizz: {
    box: square(24),
    // `fill-opacity` thins the filling alone and leaves the outline solid.
    draw: ([light, main, dark]) =>
      circle(0, 0, 19, main, { ...outline(dark, 4), "fill-opacity": 0.8 }) +
      circle(-6, -7, 5, light),
  },
  /** From 0, 0 to the right. */
  rope: {
    box: [0, -16, 32, 32],
    // The same all along its length, with square ends, so it can be stretched along x or laid end
    // to end without a visible seam. The dark strip shows by 3 above and below.
    draw: ([, main]) => rect(0, -6, 32, 12, 0, ink) + rect(0, -3, 32, 6, 0, main),
  },
  hook: {
    box: [-50, -46, 100, 92],
    draw: ([light]) => {
      // A shaft and two bent prongs in one path, drawn twice below so that the dark rim follows
      // the light line exactly.
      const d = "M-36 0H40M-12 0Q-8-44 34-30M-12 0Q-8 44 34 30";
      return (
        glow(0, 0, 44, 44, light, 0.5) +
        path(d, "none", outline(ink, 16)) +
        path(d, "none", outline(light, 8))
      );
    },
  },
  /** The place of a sign, which the effect's address names. */
  emblem: {
    box: square(56),
    // The tips reach 52 and half the outline adds 2, within the 56 of the box.
    draw: ([light, main]) => path(star(4, 52, 20), light, outline(main, 4)),
  },
} satisfies Record<string, { box: Box; draw(hue: Hue): string }>;
