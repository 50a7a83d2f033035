/** Draws everything of this folder on one page: `npx tsx sheet.ts` writes sheet.png beside it. */
import { writeFileSync } from "node:fs";
import { photographPage } from "../../tools/look/photographPage";
import { withPalette } from "./palette";
import { type Specimen, specimens } from "./specimens";

const width = 1840;
const height = 2290;
/**
 * Indexed by a specimen's rank, so ranks run from 0 to 7 here; a higher one needs another colour.
 */
const grounds = [
  "#1D4A62",
  "#767F7A",
  "#337A3B",
  "#245F9F",
  "#633697",
  "#BC650F",
  "#A5271E",
  "#98307F",
];

/**
 * Shown at half its size: a drawing of 132 by 160 gets a place of 66 by 80 pixels, which its svg
 * fills through the page's style.
 */
const figure = ({ draw, label, rank, size: [wide, high] }: Specimen): string =>
  `<figure><div style="width:${wide / 2}px;height:${high / 2}px;background:${grounds[rank]}">${draw()}</div>${label}</figure>`;

const sections = Object.entries(specimens()).map(
  ([title, things]) => `<section><h2>${title}</h2>${things.map(figure).join("")}</section>`,
);

const page = `<meta charset="utf8"><style>
body { margin: 14px; background: #F3E6CB; font: 9px "Noto Sans CJK SC"; color: #54402D }
section { margin-bottom: 8px } h2 { font-size: 15px; margin: 0 }
figure { display: inline-block; margin: 2px 1px; min-width: 58px; text-align: center; vertical-align: bottom }
div { margin: auto; border-radius: 9px } svg { width: 100%; height: 100% }
</style>${sections.join("")}`;

const shot = await photographPage(page, width, height);
// Resolved against this module and not the working directory, so the command may be run from
// anywhere.
writeFileSync(new URL("sheet.png", import.meta.url), withPalette(shot));
