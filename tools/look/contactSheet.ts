import { writeFile } from "node:fs/promises";
import { createCanvas, loadImage } from "@napi-rs/canvas";

const CELL = { width: 360, height: 720 };
const CAPTION = 30;
const GAP = 12;

/** Each picture drawn copies the whole sheet, so large ones take minutes. */
const MOST_A_SHEET = 60;

/** Lays the pictures side by side, each under its name. Gives the files. */
export async function writeContactSheets(
  path: string,
  shots: Map<string, Buffer | undefined>,
): Promise<string[]> {
  const all = [...shots];
  const files: string[] = [];
  for (let from = 0; from < all.length; from += MOST_A_SHEET) {
    const number = all.length > MOST_A_SHEET ? `-${files.length + 1}` : "";
    files.push(`${path}${number}.png`);
    await writeSheet(files.at(-1)!, new Map(all.slice(from, from + MOST_A_SHEET)));
  }
  return files;
}

async function writeSheet(file: string, shots: Map<string, Buffer | undefined>): Promise<void> {
  const columns = Math.min(shots.size, Math.max(4, Math.ceil(Math.sqrt(shots.size * 2))));
  const step = { x: CELL.width + GAP, y: CAPTION + CELL.height + GAP };
  const sheet = createCanvas(GAP + columns * step.x, Math.ceil(shots.size / columns) * step.y);
  const pen = sheet.getContext("2d");
  pen.fillStyle = "#C9D8D2";
  pen.fillRect(0, 0, sheet.width, sheet.height);
  pen.fillStyle = "#122A38";
  pen.font = "bold 18px 'Noto Sans CJK SC', sans-serif";
  pen.imageSmoothingQuality = "high";
  for (const [at, [name, shot]] of [...shots].entries()) {
    if (!shot) continue;
    const picture = await loadImage(shot);
    const scale = Math.min(CELL.width / picture.width, CELL.height / picture.height);
    const x = GAP + (at % columns) * step.x;
    const y = Math.floor(at / columns) * step.y;
    pen.fillText(name, x, y + CAPTION - 8, CELL.width);
    pen.drawImage(picture, x, y + CAPTION, picture.width * scale, picture.height * scale);
  }
  await writeFile(file, await sheet.encode("png"));
}
