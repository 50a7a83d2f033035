/*
 * Lays out rooms, props, places and the camp on four shelves, one below the other, and writes a
 * photograph of them beside the module. `fit` brings one picture into a cell and `grid` sets many
 * of them in rows. The work is done by the statements at the top level, so merely importing the
 * module writes the image.
 */
import { writeFileSync } from "node:fs";
import { photographPage } from "../../tools/look/photographPage";
import { at, element, inside, rect, svg } from "../svg";
import { landNames } from "./lands";
import type { Picture } from "./picture";
import { campPlots, place, placeNames } from "./places";
import { campBuilding, isCampPlot } from "./places/campBuildings";
import { prop, propNames } from "./props";
import { room } from "./room";

/**
 * One sheet of all that is drawn here: `npx tsx sheet.ts` photographs it as sheet.png. Any tool
 * that reduces a picture to 256 colours then brings it below 600 kB.
 */

const width = 3200;
const gap = 20;

const specimen = `
+#GTD#
W..o..
T.l.~~
#./.x~
`;

/** A picture shrunk into a cell, standing on its lower edge. */
function fit({ drawing, box }: Picture, x: number, y: number, wide: number, high: number): string {
  const [left, top, boxWidth, boxHeight] = box;
  // The tighter side decides, and 1.1 keeps small pictures from being blown up.
  const scale = Math.min(wide / boxWidth, high / boxHeight, 1.1);
  // The lower edge of the box, not its 0, 0, is put on the foot of the cell, so a row stands
  // level.
  const foot = y + high - (top + boxHeight) * scale;
  return at(x + wide / 2 - (left + boxWidth / 2) * scale, foot, drawing, { scale });
}

function grid(pictures: Picture[], columns: number, high: number, from = gap): string {
  // With 20 columns a cell is (3200 - 20) / 20 - 20 = 139 wide. A larger `from` leaves space at
  // the left for one big picture.
  const wide = (width - from) / columns - gap;
  return pictures
    .map((picture, i) => {
      const [column, row] = [i % columns, Math.floor(i / columns)];
      return fit(picture, from + column * (wide + gap), row * (high + gap), wide, high);
    })
    .join("");
}

const framed = ({ drawing, box }: Picture): Picture => ({
  drawing: inside(rect(...box, 60, "#000"), drawing),
  box,
});

/** The camp with something on each of its plots. */
function camp(): Picture {
  const { drawing, box } = place("camp");
  const plots = Object.keys(campPlots).filter(isCampPlot);
  const built = plots.map((plot) => at(campPlots[plot][0], campPlots[plot][1], campBuilding(plot)));
  return framed({ drawing: drawing + built.join(""), box });
}

const screens = placeNames.filter((name) => name !== "camp" && !name.startsWith("view"));

/**
 * The heights are set by hand, because `grid` does not report its own. Six rows of 188 hold 120
 * props; more would run into the next shelf.
 */
const shelves: [drawing: string, height: number][] = [
  [
    fit(room("tomb"), gap, 0, 1290, 1000) +
      grid(
        [...landNames].map((land) => room(land, specimen)),
        4,
        490,
        1350,
      ),
    1010,
  ],
  [
    grid(
      propNames.map((name) => prop(name)),
      20,
      168,
    ),
    6 * 188,
  ],
  [
    grid(
      screens.map((name) => framed(place(name))),
      14,
      480,
    ),
    1000,
  ],
  [
    fit(camp(), gap, 0, 860, 573) +
      grid(
        landNames.map((land) => framed(place(`view-${land}`))),
        8,
        573,
        900,
      ),
    590,
  ],
];

let height = gap;
const sheet = shelves.map(([drawing, high]) => {
  // The height grows first and is then taken back, so a shelf starts where the one before it
  // ended.
  height += high;
  return at(0, height - high, drawing);
});

/**
 * It needs the final height, so the shelves must be stacked before this.
 */
const ground = rect(0, 0, width, height, 0, "#1E4A5E");
const drawing = svg(ground + sheet.join(""), [0, 0, width, height]);
const page = element("body", { style: "margin:0" }, drawing);
writeFileSync(
  new URL("sheet.png", import.meta.url),
  await photographPage(page, width, height, 0.5),
);
