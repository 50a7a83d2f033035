/*
 * Draws a tower as one string of SVG, from the ground up: a shadow, two plinths, the storeys, then
 * a golden tip. For each storey pagoda passes a foot and a half width, from which storey derives
 * walls, door, lamps and roof. Later shapes cover earlier ones, so the order of both lists is the
 * order of painting.
 */
import { circle, ellipse, glow, ink, outline, path, rect, vertical, type Box } from "../svg";

export const pagodaBox: Box = [-190, -540, 380, 540];

/**
 * The tip and the box are set for four: the last roof ends at -362 - 110 = -472, where the golden
 * ball sits.
 */
const STOREYS = 4;
/**
 * A roof ends 66 + 44 = 110 above its foot, so at 104 the next storey covers its top 6 and no gap
 * shows.
 */
const STOREY_HEIGHT = 104;
const LAMP = "#FFB25A";

/** One of the silent towers. It stands on 0, 0, with a lamp behind every window. */
export function pagoda(): string {
  const line = outline(ink, 6);
  const stone = vertical([0, "#9FB4BF"], [1, "#56707F"]);
  const storeys = Array.from({ length: STOREYS }, (_, at) =>
    storey(-50 - at * STOREY_HEIGHT, 104 - at * 16),
  );
  return [
    ellipse(0, -18, 180, 16, ink, { opacity: 0.38 }),
    rect(-150, -36, 300, 24, 6, stone, line),
    rect(-126, -56, 252, 22, 6, stone, line),
    ...storeys,
    path("M0-532l11 34-11 24-11-24z", "#FFC53D", outline(ink, 5)),
    circle(0, -472, 12, "#F0BC4E", outline(ink, 5)),
  ].join("");
}

function storey(foot: number, half: number): string {
  const eaves = foot - 66;
  const reach = half + 62;
  const pillar = (x: number) => rect(x - 8, eaves, 16, 66, 0, "#CF3D27", outline(ink, 4));
  const lantern = (x: number) =>
    glow(x, eaves + 8, 30, 30, LAMP) + ellipse(x, eaves + 8, 9, 12, "#E24A32", outline(ink, 3));
  // With half 104 the eaves reach out to 166 and the ridge runs from -74 to 74. half must stay
  // above 30, or the ends of the ridge change places.
  const roof = `M${-reach} ${eaves - 18}Q${-half} ${eaves - 12} ${30 - half} ${eaves - 44}H${half - 30}Q${half} ${eaves - 12} ${reach} ${eaves - 18}Q${reach - 16} ${eaves + 4} ${half} ${eaves + 4}H${-half}Q${16 - reach} ${eaves + 4} ${-reach} ${eaves - 18}z`;
  return [
    rect(-half, eaves, 2 * half, 66, 0, vertical([0, "#C9B48A"], [1, "#FAF0D9"]), outline(ink, 6)),
    pillar(10 - half),
    pillar(half - 10),
    path(
      `M-20 ${foot}v-30a20 20 0 0 1 40 0v30z`,
      vertical([0, "#FFEFA8"], [1, "#E08A12"]),
      outline(ink, 5),
    ),
    glow(0, foot - 26, 52, 52, LAMP),
    lantern(10 - reach),
    lantern(reach - 10),
    path(roof, vertical([0, "#5199B4"], [1, "#1C4A62"]), outline(ink, 6)),
    path(`M${-half} ${eaves - 5}H${half}`, "none", outline("#F0BC4E", 4)),
  ].join("");
}
