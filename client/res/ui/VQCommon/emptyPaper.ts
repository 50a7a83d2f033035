import { heightLine } from "../../../../art/parts/patterns";
import { UIScrollable } from "../../../../engine";
import { isOnPaper } from "./groundBehind";

const LINE = "#CDB07A57";
const LINE_WIDTH = 3;
const CORNERS = 64;
const LEAST_WIDTH = 700;
/** For a second hill. */
const LARGE_ROOM = 900;

/** Height lines of an old map fill the paper that few rows leave empty. */
UIScrollable.fillRoom = (list, top) => {
  const { graphics, width, height } = list;
  if (width < LEAST_WIDTH || !isOnPaper(list)) return;
  const step = Math.min((height - top) * 0.06, 36);
  const draw = (x: number, y: number, rings: number, apart: number, phase: number) => {
    for (let ring = 1; ring <= rings; ring++) {
      const curve = heightLine(x, y, ring * apart, phase, CORNERS).flat();
      graphics.drawPoly(curve, null, LINE, LINE_WIDTH);
    }
  };
  draw(width - step * 10, height - step * 8, 6, step, 1.1);
  if (height - top > LARGE_ROOM) draw(step * 5, top + step * 5, 4, step * 0.8, 4.2);
};
