import { colours } from "../../../art/parts";
import { bitten, disc, fill, framed, line } from "../../../art/parts/brush";
import { heightLines } from "../../../art/parts/patterns";
import { at, horizontal, ink, outline, path, rect } from "../../../art/svg";
import type { Drawing } from "../../../engine/res/drawing";
import { placed } from "./drawings";

const [WIDTH, HEIGHT] = [1000, 860];
/** The silk reaches from the middle of one roller to that of the other. */
const SILK = { x: 52, y: 44, width: WIDTH - 104, height: HEIGHT - 88 };
const PAPER = { x: 110, y: 84, width: WIDTH - 220, height: HEIGHT - 168 };

/** An open scroll: paper on azure silk between two rollers. */
export function openScroll(): Drawing {
  return placed("open scroll", [0, 0, WIDTH, HEIGHT], () => {
    const { x, y, width, height } = PAPER;
    const sheet = bitten(0, 0, width, height, 36);
    const paper =
      path(sheet, fill(colours.paper), outline(ink, 5)) +
      heightLines(width, height, path(sheet, ink)) +
      line(bitten(14, 14, width - 28, height - 28, 34), colours.sandLine, 3);
    return [
      rect(SILK.x, SILK.y + 16, SILK.width, SILK.height, 0, ink, { opacity: 0.3 }),
      framed(SILK.x, SILK.y, SILK.width, SILK.height, 0, fill(colours.frame), ink, 7),
      line(`M${SILK.x} ${SILK.y + 19}h${SILK.width}`, colours.goldLine),
      line(`M${SILK.x} ${SILK.y + SILK.height - 19}h${SILK.width}`, colours.goldLine),
      at(x, y, paper),
      at(SILK.x, 0, roller()),
      at(SILK.x + SILK.width, 0, roller()),
    ].join("");
  });
}

function roller(): string {
  const [light, main, dark] = colours.ribbon;
  const [shine, gold, shade] = colours.gold;
  const cap = (y: number) => framed(-40, y, 80, 30, 12, horizontal(shine, gold, shade), ink, 6);
  return [
    ...[22, HEIGHT - 22].map((y) => disc(0, y, 18, fill(colours.jade), ink, 6)),
    framed(-32, 48, 64, HEIGHT - 96, 8, horizontal(main, light, main, dark), ink, 7),
    line(`M-12 84V${HEIGHT - 84}`, "#FFFFFF", 6, { opacity: 0.4 }),
    cap(30),
    cap(HEIGHT - 60),
  ].join("");
}
