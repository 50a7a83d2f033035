/*
 * Turns the specimens into exhibits for two dark pages, one with the Signs section and one with
 * the other sections. Both go through the same conversion, which sets a small ranked picture in a
 * cell and leaves the others bare.
 */
import { type Specimen, specimens } from "../../art/things/specimens";
import { image, type Make, stack } from "../../engine";
import { part } from "../res/ui/VQCommon";
import { framed } from "../src/art/drawings";
import { type Exhibit, shelves } from "./shelves";

const CELL = 144;

function exhibitsOf(section: string, things: Specimen[]): Exhibit[] {
  return things.map(({ label, draw, rank, size: [width, height] }, at) => {
    const picture = image(framed(`${section} ${at}`, width, height, draw));
    // The limit is 115.2 on both sides: 115 by 115 gets a cell, 116 by 40 does not.
    const fitsCell = rank > 0 && width < CELL * 0.8 && height < CELL * 0.8;
    const cell = part("cell", { width: CELL, height: CELL, quality: rank });
    return {
      label,
      width: Math.max(160, width),
      declare: () => (fitsCell ? stack({ cell, picture }) : picture),
    };
  });
}

export const signsPage = (): Make =>
  shelves({ Signs: exhibitsOf("Signs", specimens().Signs) }, true);

export function itemsPage(): Make {
  const sections = Object.entries(specimens()).filter(([title]) => title !== "Signs");
  return shelves(
    Object.fromEntries(sections.map(([title, things]) => [title, exhibitsOf(title, things)])),
    true,
  );
}
