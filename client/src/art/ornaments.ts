/*
 * Draws the small ornaments of the interface from the names in their addresses: cell grounds,
 * grade signs, named parts, titles, day and hour tags, and the shadow under figures. Digits in a
 * name mostly choose a quality, whose colours then dress the drawing. Titles, names of lands and
 * looks shown as words all end in the same band, which fits its letters to the width and can carry
 * a moving glint.
 */
import {
  natureOf,
  part,
  type PartName,
  partNames,
  type Quality,
  qualities,
  sizeOf,
} from "../../../art/parts";
import { at, ellipse, glow, hash, ink, outline, path, rect, vertical } from "../../../art/svg";
import { glint } from "../../../art/things/brush";
import { letter } from "../../../art/things/letter";
import { clamp } from "../../../engine/core";
import type { Drawing } from "../../../engine/res/drawing";
import { type Address, isChinese, numberIn } from "./address";
import { placed } from "./drawings";

const CELL = 160;
export const TITLE_FRAMES = 8;

const LAND_NAMES: Record<string, string> = {
  tomb: "古陵",
  forest: "深林",
  desert: "大漠",
  snow: "雪岭",
  river: "河湾",
  volcano: "火山",
  bamboo: "竹乡",
  sky: "云上",
};

/**
 * Numbers outside the range take the nearest quality: 0 becomes 1 and 12 becomes 7.
 */
const qualityOf = (number: number): Quality => clamp(number, 1, 7) as Quality;

/** The ground of an item's cell, or with "_light" the shine that lies over a gem's. */
export function qualityFrame({ name }: Address): Drawing {
  const quality = qualityOf(numberIn(name));
  if (name.endsWith("_light")) {
    return placed(`gem light ${quality}`, [-CELL / 2, -CELL / 2, CELL, CELL], () =>
      [
        glow(0, 0, 78, 78, qualities[quality].light, 0.9),
        glint(-44, -42, 14),
        glint(48, 36, 10),
      ].join(""),
    );
  }
  // Quality never falls below 1, so the empty cell cannot be told by its quality and is known by
  // its full name.
  const design = name === "petquaRect0" ? "emptyCell" : "cell";
  const { box, drawing } = part(design, { width: CELL, height: CELL, quality });
  // The size is set to the plain cell, whatever box the part needs for its drawing.
  return {
    ...placed(`quality frame ${design} ${quality}`, box, () => drawing),
    size: [CELL, CELL],
  };
}

/** "qualitysign_a_3" is a grade's character, "…_3_2" its plus level; the "b" kind has a gold rim. */
export function qualitySign({ name }: Address): Drawing {
  // "qualitysign_a_3_2" gives kind "a", grade "3" and plus "2"; without the last piece, plus is
  // undefined and the character is drawn.
  const [, kind, grade, plus] = name.split("_");
  const { name: word, light, dark, edge, onDark } = qualities[qualityOf(Number(grade))];
  if (plus) return placed(name, [-28, -22, 56, 44], () => letter(`+${plus}`, 0, 34, onDark, ink));
  return placed(
    name,
    [-26, -26, 52, 52],
    () =>
      rect(-24, -24, 48, 48, kind === "b" ? 18 : 10, vertical(dark, edge), outline(ink, 4)) +
      rect(
        -20.5,
        -20.5,
        41,
        41,
        kind === "b" ? 15 : 7,
        "none",
        outline(kind === "b" ? "#FFD65E" : light, 3),
      ) +
      letter(word, 0, 30, "#FFF8E6", edge),
  );
}

/** A part of the interface at its usual size, by its name. */
export function namedPart({ name }: Address): Drawing | undefined {
  if (!partNames.includes(name as PartName)) return undefined;
  const { box, drawing, slices } = part(name as PartName);
  // The order of the spreads matters: a part's nature may override what was placed, and size and
  // slices override both.
  return {
    ...placed(`part ${name}`, box, () => drawing),
    ...natureOf(name as PartName),
    size: sizeOf(name as PartName),
    slices,
  };
}

/** A title on its band. An animated one is a folder of numbered frames, over which a glint runs. */
export function title({ folders, name }: Address): Drawing {
  // A name of digits alone is a frame, and the words are then those of the last folder; otherwise
  // the name itself holds the words.
  const isFrame = /^\d+$/.test(name);
  const words = isFrame ? folders.at(-1)! : name;
  if (!isChinese(words)) return band("", qualityOf(numberIn(words)));
  // The colour comes from the words, so the frames of one title agree. A remainder of 0 to 3 gives
  // qualities 3 to 6.
  return band(words, qualityOf(3 + (hash(words) % 4)), isFrame ? Number(name) : undefined);
}

/** "day1_0", and "day1_1" once it is chosen. */
export function dayBand({ name }: Address): Drawing {
  // "day2_1" gives day "2" and chosen "1", thus "第二天" in the bright colours. A day beyond seven
  // leaves the numeral out.
  const [, day, chosen] = /day(\d)_(\d)/.exec(name) ?? [];
  const words = `第${"一二三四五六七"[Number(day) - 1] ?? ""}天`;
  const [fill, edge] = chosen === "1" ? ["#FFFDF0", "#8F4B08"] : ["#CFE3E4", ink];
  return placed(`${words} ${chosen}`, [-80, -32, 160, 64], () => letter(words, 0, 46, fill, edge));
}

/**
 * The last folder, "map_snow", becomes "snow" and so "雪岭". Lands that are not in the table are
 * called "远方".
 */
export const landName = ({ folders }: Address): Drawing =>
  band(LAND_NAMES[folders.at(-1)!.replace("map_", "")] ?? "远方", 5);

/** The tag of an hour of the day: "20" is 20:00, "2030" half an hour later. */
export function openingTime({ name }: Address): Drawing {
  // "2030" is read as 20 and 30, "930" as 9 and 30. One sign that is no digit may stand between
  // them, and missing minutes become "00".
  const [, hour = "", minute = "00"] = /(\d{1,2}?)\D?(\d\d)?$/.exec(name) ?? [];
  return placed(
    `opening time ${name}`,
    [-56, -20, 112, 40],
    () =>
      rect(-54, -18, 108, 36, 18, "#7A1E12", outline(ink, 4)) +
      letter(`${hour}:${minute}`, 0, 30, "#FFE08A", ink),
  );
}

export function band(words: string, quality: Quality, frame?: number): Drawing {
  // The frame is part of the key, since the glint stands elsewhere in each.
  return placed(`band ${words} ${quality} ${frame}`, [-150, -36, 300, 72], () => {
    const { light, dark, edge } = qualities[quality];
    const tail = path("M104-14H146L132 8L146 30H104Z", edge, outline(ink, 4));
    // Up to six letters keep the full size of 34; seven get 31, as 220 / 7 is rounded down. The
    // inner maximum keeps empty words from dividing by zero.
    const size = Math.min(34, Math.floor(220 / Math.max(1, words.length)));
    // Runs from 0 in frame 0 to 1 in frame 7, which moves the glint from -110 to 110; frame 8
    // starts over.
    const shine = frame === undefined ? undefined : (frame % TITLE_FRAMES) / (TITLE_FRAMES - 1);
    // Both tails are painted first, so that the band covers their inner ends.
    return (
      tail +
      at(0, 0, tail, { scale: [-1, 1] }) +
      path("M-122-26Q0-36 122-26V22Q0 28-122 22Z", vertical(light, dark), outline(ink, 4)) +
      path("M-114-19Q0-28 114-19", "none", { ...outline("#FFFFFF", 3), opacity: 0.6 }) +
      (words ? letter(words, -1, size, "#FFFDF2", edge) : "") +
      (shine === undefined ? "" : glint(shine * 220 - 110, -22, 12))
    );
  });
}

/** What figures stand on. */
export const groundShadow = (): Drawing =>
  placed("ground shadow", [-80, -26, 160, 52], () =>
    [
      ellipse(0, 0, 78, 24, ink, { opacity: 0.2 }),
      ellipse(0, 0, 54, 16, ink, { opacity: 0.25 }),
    ].join(""),
  );
