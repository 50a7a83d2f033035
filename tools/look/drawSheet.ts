/** Runs by itself: lays the named pictures of a folder side by side, each under its name. */
import { readFile, writeFile } from "node:fs/promises";
import { createCanvas, loadImage } from "@napi-rs/canvas";
import type { Sheet } from "./contactSheet";

/** Half of what `npm run look` photographs: exactly that is quick to draw, and sharp. */
const CELL = { width: 270, height: 540 };
const CAPTION = 30;
const QUALITY = 88;
const GAP = 12;
const STEP = { x: CELL.width + GAP, y: CAPTION + CELL.height + GAP };

const [folder, sheets] = process.argv.slice(2);
for (const { file, names, ...given } of JSON.parse(sheets) as Sheet[]) {
  const columns = Math.min(
    names.length,
    given.columns ?? Math.max(4, Math.ceil(Math.sqrt(names.length * 2))),
  );
  const rows = Math.ceil(names.length / columns);
  const sheet = createCanvas(GAP + columns * STEP.x, rows * STEP.y);
  const pen = sheet.getContext("2d");
  // Each picture drawn copies the whole canvas: that of a row is small.
  for (let row = 0; row < rows; row++)
    pen.drawImage(
      await drawRow(names.slice(row * columns, (row + 1) * columns), sheet.width),
      0,
      row * STEP.y,
    );
  await writeFile(file, await sheet.encode("jpeg", QUALITY));
}

async function drawRow(names: readonly string[], width: number) {
  const row = createCanvas(width, STEP.y);
  const pen = row.getContext("2d");
  pen.fillStyle = "#C9D8D2";
  pen.fillRect(0, 0, row.width, row.height);
  pen.fillStyle = "#122A38";
  pen.font = "bold 16px 'Noto Sans CJK SC', sans-serif";
  for (const [at, name] of names.entries()) {
    if (!name) continue;
    const picture = await loadImage(await readFile(`${folder}/${name}.png`));
    const scale = Math.min(CELL.width / picture.width, CELL.height / picture.height);
    pen.imageSmoothingQuality = scale < 0.5 ? "high" : "low";
    const x = GAP + at * STEP.x;
    pen.fillText(name, x, CAPTION - 8, CELL.width);
    pen.drawImage(picture, x, CAPTION, picture.width * scale, picture.height * scale);
  }
  return row;
}
