/**
 * One sheet of all parts in all states, and of screens made of them: `npx tsx sheet.ts` photographs it
 * as sheet.png. Any tool that reduces a picture to 230 colours then brings it below 600 kB.
 */
import { writeFileSync } from "node:fs";
import { photographPage } from "../../tools/look/photographPage";
import { show, type Shown } from "./compose";
import { part, type PartName } from ".";
import { dialog, mail, together } from "./samples";
import { specimens } from "./specimens";

interface Figure {
  html: string;
  height: number;
}

function figure(name: PartName, look: Shown, title: string): Figure {
  const { box, label = box } = part(name, look);
  const [left, top, width, high] = box;
  const right = Math.max(left + width, label[0] + label[2]);
  const height = Math.max(top + high, label[1] + label[3]) - top;
  const style = `width:${right - left}px;height:${height}px`;
  const picture = `<div class="part" style="${style}">${show(name, -left, -top, look)}</div>`;
  return { html: `<figure>${picture}${title}</figure>`, height };
}

const floor = ({ height }: Figure): number => Math.ceil(height / 30);

/** The highest first, so that little room is lost. */
function shelf(title: string, isDark: boolean): string {
  const shown = specimens(isDark)
    .map(({ name, look, title }) => figure(name, look, title))
    .sort((a, b) => floor(b) - floor(a));
  const ground = isDark ? "dark" : "paper";
  return `<article class="${ground}"><h2>${title}</h2>${shown.map(({ html }) => html).join("")}</article>`;
}

const screen = (title: string, content: string): string =>
  `<section><h2>${title}</h2><div class="screen">${content}</div></section>`;

/** The same screen in the drawing of the whole look, which is 5880 units wide. */
const look = new URL("../../docs/look.html", import.meta.url);
const original = (column: number): string =>
  `<iframe src="${look}" style="left:${-90 - column * 1155}px"></iframe>`;

const page = `<meta charset="utf8"><style>
body { margin: 40px; background: #CBD9D5; font: 28px "Noto Sans CJK SC"; color: #5A6B6C }
div { position: absolute } svg { width: 100%; height: 100%; overflow: visible }
section { display: inline-block; margin-right: 30px } h2 { margin: 0; color: #2B4650 }
.screen { position: relative; width: 1080px; height: 2160px; overflow: hidden; border-radius: 54px }
iframe { position: absolute; top: -170px; width: 5880px; height: 7000px; border: 0 }
article { margin: 30px 0; padding: 20px 30px; border-radius: 36px }
.paper { background: #F7EFDC } .dark { background: #1A3F52; color: #A9C8CE } .dark h2 { color: #E6F2F2 }
figure { display: inline-block; margin: 14px; text-align: center; vertical-align: bottom }
.part { position: relative; margin: 0 auto 6px }
</style>${[
  screen("the look", original(2)),
  screen("made of parts", mail()),
  screen("the look", original(4)),
  screen("made of parts", dialog()),
  screen("more parts together", together()),
].join("")}${shelf("Parts on paper", false)}${shelf("Parts on dark grounds", true)}`;

writeFileSync(new URL("sheet.png", import.meta.url), await photographPage(page, 5640, 6084, 0.5));
