/** Draws everything of this folder on one page: `npx tsx sheet.ts` writes sheet.png beside it. */
import { execFileSync } from "node:child_process";
import { mkdtempSync, readFileSync, rmSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";

import { chatFrames } from "./chatFrames";
import { equipment } from "./equipment";
import { gems } from "./gems";
import { goodsNames } from "./goods/names";
import { guildCrests, guildFlags } from "./guild";
import { headFrames } from "./headFrames";
import { item, type ItemLook } from "./items";
import { withPalette } from "./palette";
import { petEquipment } from "./petEquipment";
import { sign, signs, type SignKey } from "./signs/signs";
import { artifacts } from "./treasures/artifacts";
import { collectibles, type Cells } from "./treasures/collectibles";
import { lingbao } from "./treasures/lingbao";
import { magicWeapons } from "./treasures/magicWeapons";

const width = 1840;
const height = 2220;
const ranks = [1, 2, 3, 4, 5, 6, 7];
const grounds = ["#767F7A", "#337A3B", "#245F9F", "#633697", "#BC650F", "#A5271E", "#98307F"];

const figure = (picture: string, label: string, ground: string, w = 54, h = 54): string =>
  `<figure><div style="width:${w}px;height:${h}px;background:${ground}">${picture}</div>${label}</figure>`;

const section = (title: string, figures: string[]): string =>
  `<section><h2>${title}</h2>${figures.join("")}</section>`;

/** All designs of a kind, counted through by number. */
const counted = (table: object, look: ItemLook, ground = 3, w?: number, h?: number): string[] =>
  Object.keys(table).map((key, i) => figure(item(`${i + 1}`, look), key, grounds[ground]!, w, h));

const ranked = (table: object): string[] =>
  Object.keys(table).flatMap((kind) =>
    ranks.map((rank) =>
      figure(
        item(kind, { kind: kind as ItemLook["kind"], rank }),
        `${kind} ${rank}`,
        grounds[rank - 1]!,
      ),
    ),
  );

const everyday = Object.values(goodsNames).map((words, i) => {
  const name = words.split(" ").find((word) => word > "\u2e80")!;
  return figure(item(name), name, grounds[i % grounds.length]!);
});

const shelves = (Object.keys(collectibles) as Cells[]).flatMap((cells) => {
  const [w, h] = cells.split("x").map((side) => Number(side) * 42);
  return counted(collectibles[cells], { cells }, 2, w, h);
});

const page = `<meta charset="utf8"><style>
body { margin: 14px; background: #F3E6CB; font: 9px "Noto Sans CJK SC"; color: #54402D }
section { margin-bottom: 8px } h2 { font-size: 15px; margin: 0 }
figure { display: inline-block; margin: 2px 1px; min-width: 58px; text-align: center; vertical-align: bottom }
div { margin: auto; border-radius: 9px } svg { width: 100%; height: 100% }
</style>${[
  section(
    "Signs",
    (Object.keys(signs) as SignKey[]).map((key) => figure(sign(key), key, "#1D4A62")),
  ),
  section("Items by name", everyday),
  section("Equipment", ranked(equipment)),
  section("Pet equipment", ranked(petEquipment)),
  section("Gems, magic weapons, artifacts, lingbao", [
    ...counted(gems, { kind: "gem" }, 0),
    ...counted(magicWeapons, { kind: "magicWeapon" }, 3),
    ...counted(artifacts, { kind: "artifact" }, 4),
    ...counted(lingbao, { kind: "lingbao" }, 5),
  ]),
  section("Collectibles", shelves),
  section("Frames, flags, crests", [
    ...counted(headFrames, { kind: "headFrame" }, 2, 70, 70),
    ...counted(chatFrames, { kind: "chatFrame" }, 2, 110, 55),
    ...counted(guildFlags, { kind: "guildFlag" }, 0),
    ...counted(guildCrests, { kind: "guildCrest" }, 2),
  ]),
].join("")}`;

const folder = mkdtempSync(join(tmpdir(), "sheet-"));
const shot = join(folder, "sheet.png");
writeFileSync(join(folder, "sheet.html"), page);
execFileSync("chromium", [
  "--headless",
  "--no-sandbox",
  "--hide-scrollbars",
  `--window-size=${width},${height}`,
  `--screenshot=${shot}`,
  `file://${join(folder, "sheet.html")}`,
]);
writeFileSync(new URL("sheet.png", import.meta.url), withPalette(readFileSync(shot)));
rmSync(folder, { recursive: true });
