/** Runs by itself: lays the named pictures of a folder side by side, each under its name. */
import { readFile, writeFile } from "node:fs/promises";
import { createCanvas, loadImage } from "@napi-rs/canvas";

/** Half of what `npm run look` photographs: exactly that is quick to draw, and sharp. */
const CELL = { width: 270, height: 540 };
const CAPTION = 30;
const QUALITY = 88;
const GAP = 12;

/** An empty name leaves its place free. */
const [folder, file, ...names] = process.argv.slice(2);
const columns = Math.min(names.length, Math.max(4, Math.ceil(Math.sqrt(names.length * 2))));
const step = { x: CELL.width + GAP, y: CAPTION + CELL.height + GAP };
const sheet = createCanvas(GAP + columns * step.x, Math.ceil(names.length / columns) * step.y);
const pen = sheet.getContext("2d");
pen.fillStyle = "#C9D8D2";
pen.fillRect(0, 0, sheet.width, sheet.height);
pen.fillStyle = "#122A38";
pen.font = "bold 16px 'Noto Sans CJK SC', sans-serif";
for (const [at, name] of names.entries()) {
  if (!name) continue;
  const picture = await loadImage(await readFile(`${folder}/${name}.png`));
  const scale = Math.min(CELL.width / picture.width, CELL.height / picture.height);
  pen.imageSmoothingQuality = scale < 0.5 ? "high" : "low";
  const x = GAP + (at % columns) * step.x;
  const y = Math.floor(at / columns) * step.y;
  pen.fillText(name, x, y + CAPTION - 8, CELL.width);
  pen.drawImage(picture, x, y + CAPTION, picture.width * scale, picture.height * scale);
}
await writeFile(file, await sheet.encode("jpeg", QUALITY));
