import { colours } from "../../../../art/parts";
import { ink } from "../../../../art/svg";
import { UIScrollable } from "../../../../engine";

/** Where no row is cut or seen to fade, an arrow lies over the edge. */
UIScrollable.drawMore = (pen) =>
  pen.drawPoly([0, -4, 36, -23, 36, -36, 0, -17, -36, -36, -36, -23], colours.gold[1], ink, 6);
