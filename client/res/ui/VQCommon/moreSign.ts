import { colours } from "../../../../art/parts";
import { ink } from "../../../../art/svg";
import { UIScrollable } from "../../../../engine";

/** Where no row is cut or seen to fade, an arrow lies over the edge. */
UIScrollable.drawMore = (pen) =>
  pen.drawPoly([0, -10, 36, -34, 36, -50, 0, -28, -36, -50, -36, -34], colours.gold[1], ink, 6);
