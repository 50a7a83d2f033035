import { qualities } from "../../../art/parts";
import { flame, inked, paper } from "../../../art/scenes/brush";
import { type Land, landNames } from "../../../art/scenes/lands";
import { close, type Picture } from "../../../art/scenes/picture";
import { isRoomProp, roomProp } from "../../../art/scenes/roomProps";
import { deep, mist, mote, night } from "../../../art/scenes/surroundings";
import {
  at,
  type Box,
  circle,
  ellipse,
  glow,
  path,
  radial,
  rect,
  vertical,
} from "../../../art/svg";
import type { Drawing } from "../../../engine/res/drawing";
import type { Puppet, PuppetKey, PuppetTrack } from "../../../engine/res/puppet";
import { type Drawn, frameOf, lightColours, tileArt } from "../../../maps/tileArt";
import { type Address, numberIn } from "./address";
import { once, placed } from "./drawings";
import { lazy, type Soon } from "./lazy";

const TILES = "map/tiles/";
const LIGHT: Box = [-330, -230, 660, 460];
const FLAME: Box = [-28, -68, 56, 78];
/** One round of a flame's dance, and of a plant's swaying. */
const FLICKER_SECONDS = 1.3;
const SWAY_SECONDS = 3.6;

type TileArt = ReturnType<typeof tileArt>;

const nearArt = tileArt(roomProp);
const wholeArt = lazy<TileArt>(() => import("../../../maps/drawing"));

/** Only a tile with a prop that few rooms have waits for all props. */
const withArt = <T>(tile: string, use: (art: TileArt) => T): Soon<T> =>
  Array.from(tile.matchAll(/prop\/(\w+)/g)).every(([, prop]) => isRoomProp(prop))
    ? use(nearArt)
    : wholeArt(use);

const around: Record<string, [draw: (land: Land) => Picture, soft: boolean] | undefined> = {
  night: [night, true],
  deep: [deep, false],
  mist: [mist, true],
  mote: [mote, false],
};

/** "<kind>/<land>" surrounds the rooms; anything else is the bubble of a thought. */
export function roomPicture({ folders, name }: Address): Drawing {
  const kind = folders.at(-1) ?? "";
  const [draw, soft] = around[kind] ?? [];
  if (!draw) return bubble();
  const land = landNames.find((known) => known === name) ?? "tomb";
  const picture = draw(land);
  return { key: `room ${kind} ${land}`, box: picture.box, svg: () => close(picture), soft };
}

/** Laid out by its frame in the tile set; only what is drawn takes pixels. */
export function tilePicture({ path: address }: Address): Soon<Drawing> {
  const name = address.slice(TILES.length, -".png".length);
  return withArt(name, (art) => tileDrawing(name, art.drawn(name), () => art.drawn(name).drawing));
}

function tileDrawing(name: string, tile: Drawn, again: () => string): Drawing {
  const [left, top, width, height] = frameOf(tile);
  const [x, y, wide, high] = tile.box;
  const box: Box = [x - left, y - top, wide, high];
  const text = once(tile.drawing, again);
  return {
    ...placed(`tile ${name}`, box, () => at(-left, -top, text())),
    size: [width, height],
  };
}

/** A tile that burns or sways. Its origin is its frame's upper left corner, as a picture's is. */
export function tilePuppet({ path: address }: Address): Soon<Puppet> {
  const name = address.slice(TILES.length);
  return withArt(name, (art) => movingTile(name, art.unlit(name)));
}

function movingTile(name: string, tile: ReturnType<TileArt["unlit"]>): Puppet {
  const [left, top, width, height] = frameOf(tile);
  const thing = placed(`unlit ${name}`, tile.box, () => tile.drawing);
  // Flames lie over their thing, so a brazier's are lifted clear of its rim.
  const lift = name === "prop/brazier" ? 8 : 0;
  const tracks: Record<string, PuppetTrack> = {};
  const flames = tile.flames.map(([x, y, scale], i) => {
    tracks[`flame${i}`] = flickering(scale, i);
    const picture = placed("flame", FLAME, () => flame(0, 0));
    return { name: `flame${i}`, parent: "thing", x, y: y - lift, z: 1, picture };
  });
  const seconds = flames.length > 0 ? FLICKER_SECONDS : SWAY_SECONDS;
  if (flames.length === 0) tracks.thing = { rotate: round(seconds, [-1.1, 1.3, -0.5, 0.9]) };
  return {
    width,
    height,
    points: {},
    views: { front: [{ name: "thing", x: -left, y: -top, z: 0, picture: thing }, ...flames] },
    animations: [{ name: "idle_a", view: "front", motion: { seconds, tracks } }],
  };
}

/** A lamp's colour, the clearing that it makes in the dark, and the other things that shine in a scene. */
export function lightPicture({ folders, name }: Address): Drawing {
  const key = `light ${folders.at(-1)} ${name}`;
  const soft = (box: Box, draw: () => string) => ({ ...placed(key, box, draw), soft: true });
  if (folders.includes("loot")) return placed(key, [-95, -95, 190, 190], () => lootRays(name));
  if (name === "white") return soft(LIGHT, clearing);
  if (name === "beam") return placed(key, [0, -24, 256, 48], beam);
  if (name === "burst")
    return placed(key, [-90, -90, 180, 180], () => glow(0, 0, 90, 90, "#8FE6FF") + star(70));
  if (name === "ring")
    return soft([-130, -64, 260, 128], () => glow(0, 0, 130, 64, "#FFE08A", 0.5));
  return soft(LIGHT, () => glow(0, 0, 330, 230, lightColours[name] ?? lightColours.amber));
}

/** Values at even steps, and back to the first. */
const round = (seconds: number, values: number[]): PuppetKey[] =>
  [...values, values[0]].map((value, i) => [(seconds * i) / values.length, value, "inOut"]);

/** Each flame of a fire begins elsewhere in the dance. */
function flickering(scale: number, index: number): PuppetTrack {
  const dance = (values: number[], by = 1) =>
    round(
      FLICKER_SECONDS,
      values.map((_, i) => values[(i + index * 3) % values.length] * by),
    );
  return {
    scaleY: dance([1, 1.2, 0.93, 1.12, 0.98, 1.26, 0.9, 1.08], scale),
    scaleX: dance([1, 0.92, 1.06, 0.96, 1.03, 0.88, 1.07, 0.97], scale),
    rotate: dance([0, 5, -4, 2, -6, 3, -1]),
  };
}

/** Even in the middle, so that a room is bright and not only its lamp. */
const clearing = (): string =>
  ellipse(
    0,
    0,
    330,
    230,
    radial(
      [0, "#FFF4E0", 1],
      [0.35, "#FFECD0", 0.84],
      [0.6, "#FFDFB8", 0.42],
      [0.82, "#FFD8A8", 0.1],
      [1, "#FFD8A8", 0],
    ),
  );

const beam = (): string =>
  rect(0, -24, 256, 48, 0, vertical([0, "#6FD0FF", 0], [0.5, "#8FE6FF", 0.9], [1, "#6FD0FF", 0])) +
  rect(0, -3, 256, 6, 0, "#FFFFFF");

const star = (reach: number, fill = "#FFFFFF"): string =>
  path(`M0 ${-reach}Q5-5 ${reach} 0Q5 5 0 ${reach}Q-5 5 ${-reach} 0Q-5-5 0 ${-reach}Z`, fill);

/** The better the thing, the more it shines. */
function lootRays(name: string): string {
  const grade = numberIn(name);
  const { light } = Object.values(qualities)[grade - 1] ?? qualities[1];
  const ray = radial([0, "#FFFFFF", 1], [0.5, light, 0.85], [1, light, 0.1]);
  const rays = grade >= 3 ? star(94, ray) + at(0, 0, star(74, ray), { rotate: 45 }) : "";
  return glow(0, 0, 95, 95, light, grade > 1 ? 0.9 : 0.5) + rays;
}

const bubble = (): Drawing =>
  placed(
    "room bubble",
    [-62, -132, 124, 132],
    () =>
      path("M-12-26L-16-5L12-25A52 50 0 1 0-12-26Z", paper, inked) +
      circle(-30, -100, 4, "#fff", { opacity: 0.8 }),
  );
