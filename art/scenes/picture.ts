import { type Box, element, svg } from "../svg";

/** A drawing with the box it needs; its 0, 0 is the point by which it is placed. */
export interface Picture {
  drawing: string;
  box: Box;
}

const shared = {
  fill: "none",
  "stroke-linejoin": "round",
  "stroke-linecap": "round",
  "stroke-width": 6,
};
const spoken = / fill="none"| stroke-linejoin="round" stroke-linecap="round"| stroke-width="6"/g;

/** Says once for the whole picture what its outlines share: a third less text. */
export const picture = (drawing: string, box: Box): Picture => ({
  drawing: element("g", shared, drawing.replaceAll(spoken, "")),
  box,
});

/** The finished SVG text of a picture. */
export const close = ({ drawing, box }: Picture): string => svg(drawing, box);
