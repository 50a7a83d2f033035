/*
 * Draws an open scroll whose height its caller can set through the name, while the width stays at
 * 1000. The height fixes the silk, the sheet and both rollers, so all of them stretch together.
 * The parts are strings of SVG, joined from back to front.
 */
import { colours } from "../../../art/parts";
import { bitten, disc, fill, framed, line } from "../../../art/parts/brush";
import { heightLines } from "../../../art/parts/patterns";
import { at, horizontal, ink, outline, path, rect } from "../../../art/svg";
import type { Drawing } from "../../../engine/res/drawing";
import { placed } from "./drawings";

const [WIDTH, HEIGHT] = [1000, 860];

/** An open scroll: paper on azure silk between two rollers. A higher one has its height in its name. */
export function openScroll(name = ""): Drawing {
  // "scroll_1200" gives 1200; a name without "_" and digits gives 860. The height must stay above
  // 168, which the sheet's margins take away.
  const high = Number(/_(\d+)/.exec(name)?.[1] ?? HEIGHT);
  /** The silk reaches from the middle of one roller to that of the other. */
  const silk = { x: 52, y: 44, width: WIDTH - 104, height: high - 88 };
  return placed(`open scroll ${high}`, [0, 0, WIDTH, high], () => {
    const [x, y, width, height] = [110, 84, WIDTH - 220, high - 168];
    const sheet = bitten(0, 0, width, height, 36);
    const paper =
      path(sheet, fill(colours.paper), outline(ink, 5)) +
      heightLines(width, height, path(sheet, ink)) +
      line(bitten(14, 14, width - 28, height - 28, 34), colours.sandLine, 3);
    // What comes later covers what came before: the shadow lies 16 lower under the silk, and the
    // rollers go last to hide the silk's side edges.
    return [
      rect(silk.x, silk.y + 16, silk.width, silk.height, 0, ink, { opacity: 0.3 }),
      framed(silk.x, silk.y, silk.width, silk.height, 0, fill(colours.frame), ink, 7),
      line(`M${silk.x} ${silk.y + 19}h${silk.width}`, colours.goldLine),
      line(`M${silk.x} ${silk.y + silk.height - 19}h${silk.width}`, colours.goldLine),
      at(x, y, paper),
      at(silk.x, 0, roller(high)),
      at(silk.x + silk.width, 0, roller(high)),
    ].join("");
  });
}

/**
 * Drawn around x = 0, so that one drawing serves both sides. The rod runs from 48 to high - 48 and
 * ends 12 inside each cap; the caps must therefore follow it.
 */
function roller(high: number): string {
  const [light, main, dark] = colours.ribbon;
  const [shine, gold, shade] = colours.gold;
  const cap = (y: number) => framed(-40, y, 80, 30, 12, horizontal(shine, gold, shade), ink, 6);
  return [
    ...[22, high - 22].map((y) => disc(0, y, 18, fill(colours.jade), ink, 6)),
    framed(-32, 48, 64, high - 96, 8, horizontal(main, light, main, dark), ink, 7),
    line(`M-12 84V${high - 84}`, "#FFFFFF", 6, { opacity: 0.4 }),
    cap(30),
    cap(high - 60),
  ].join("");
}
