/*
 * Draws map files as SVG, sets them out in a grid of squares and writes a photograph of the page.
 * Drawing a map yields its markup and its bounds, and on the way adds each tile's picture to a
 * store shared by all maps. So every map must be drawn before the shared definitions are put
 * together. Everything runs as soon as the module is loaded.
 */
import { readFileSync, writeFileSync } from "node:fs";
import { dirname, join } from "node:path";
import { fileURLToPath } from "node:url";
import { creature } from "../art/creatures";
import { boss } from "../art/creatures/boss";
import { dog } from "../art/people/dog";
import { heroLook } from "../art/people/look";
import { person } from "../art/people/person";
import { posed } from "../art/people/pose";
import { spot } from "../art/scenes/iso";
import { prop, type PropName } from "../art/scenes/props";
import { photographPage } from "../tools/look/photographPage";
import { at, type Box, element, ellipse, glow, ink, rect, svg } from "../art/svg";
import { cell, drawn, frameOf, lightColours } from "./drawing";
import { rowsOf } from "./make/tables";

/**
 * Photographs maps as the game shows them, with Chromium: `npx tsx sheet.ts` makes sheet.png, any
 * tool that reduces a picture to 256 colours then brings it below 600 kB. With names of maps it shows
 * those, one beside the other: `npx tsx sheet.ts rooms/tomb/line1.json out.png`.
 */

const chosen = [
  "rooms/bamboo/line2.json",
  "rooms/tomb/line1.json",
  "rooms/forest/line1.json",
  "rooms/river/line1.json",
  "rooms/desert/line4.json",
  "rooms/volcano/line2.json",
  "rooms/sky/line4.json",
  "rooms/snow/line3.json",
  "rooms/tomb/boss.json",
  "rooms/volcano/boss.json",
  "rooms/river/treasure.json",
  "rooms/snow/wanted.json",
  "rooms/tomb/rogue3.json",
  "rooms/forest/dice28.json",
  "rooms/volcano/square.json",
  "rooms/bamboo/team.json",
  "rooms/desert/side.json",
  "rooms/forest/camp.json",
  "home/dogHouse.json",
  "slg/slgMap.json",
  "slg/slgMap2.json",
];

const columns = 7;

/**
 * The highest of 32 bits marks a tile as mirrored: 2147483653 is tile 5, turned. Remainder and
 * comparison are used because JavaScript's bitwise operators would make such a number negative.
 */
const mirror = 0x80000000;

interface MapObject {
  name: string;
  type: string;
  x: number;
  y: number;
  properties?: { name: string; value: unknown }[];
}

/**
 * A layer holds either `data`, one tile number for each cell, or `objects`; drawMap takes it for
 * an object layer when `data` is absent.
 */
interface Layer {
  name: string;
  visible: boolean;
  data?: number[];
  objects?: MapObject[];
}

const here = dirname(fileURLToPath(import.meta.url));
const read = (file: string) => JSON.parse(readFileSync(join(here, file), "utf8"));

const monsterNames = new Map(rowsOf("VQMonster").map(({ id, name }) => [id, name as string]));
const rooms = rowsOf("VQRoom");
const visits = rowsOf("VQExploreRoom");

/** Who waits in a room, by the first chapter that uses its map. */
const inhabitants = (file: string): string[] => {
  // A map without a row in the tables gets an empty list, and its monster points then stay empty.
  const room = rooms.find((row) => `rooms/${row.file}` === file);
  const visit = visits.find(({ roomId }) => roomId === room?.id);
  return (visit?.monsterSet ?? []).map((id: number) => monsterNames.get(id)!);
};

/** What a new player would buy for each place of the dog's house. */
const furniture: PropName[] = [
  "basketBed",
  "teaTable",
  "cushion",
  "stove",
  "bathTub",
  "clock",
  "fishBowl",
  "bookcase",
  "swing",
];

/** Every picture is drawn once and then used by its name. */
const pictures = new Map<string, string>();

/**
 * The shadow comes first so that the figure covers it, and both shrink together.
 */
const standing = (drawing: string): string =>
  at(0, 0, ellipse(0, 0, 72, 19, ink, { opacity: 0.38 }) + drawing, { scale: 0.62 });
const puppy = standing(posed(dog().front));
const seekers = at(-64, 26, puppy) + standing(posed(person(heroLook("male")).front));

function drawMap(file: string): { drawing: string; box: Box } {
  const map = read(file);
  const images = new Map<number, string>();
  // A tile set's path is relative to the map that names it. Its tiles count from its firstgid: id
  // 4 in a set that begins at 101 is number 105 in the map.
  for (const { firstgid, source } of map.tilesets) {
    for (const { id, image } of read(join(dirname(file), source)).tiles) {
      images.set(firstgid + id, image);
    }
  }
  // Cells are painted from the back to the front, so that nearer tiles cover farther ones: (0,0),
  // then (0,1), then (1,0), as column and row. Each keeps its `i`, because sorting moves it away
  // from its place in the layer's data.
  const cells = Array.from({ length: map.width * map.height }, (_, i) => ({
    i,
    column: i % map.width,
    row: Math.floor(i / map.width),
  })).sort((a, b) => a.column + a.row - b.column - b.row || a.column - b.column);
  // Only tiles widen these bounds; figures and lights do not.
  let [left, top, right, bottom] = [Infinity, Infinity, -Infinity, -Infinity];

  const tile = (number: number, column: number, row: number): string => {
    const image = images.get(number % mirror)!;
    const piece = drawn(image);
    const id = image.replaceAll(/[^\w]/g, "-");
    pictures.set(id, piece.drawing);
    // The seat is how far from its own cell a tile is stored, so taking it off leads back there:
    // with seat [0, 1], a tile stored in row 6 is drawn for row 5.
    const [x, y] = spot(column - piece.seat[0], row - piece.seat[1]);
    const [from, above, width, height] = frameOf(piece);
    [left, top] = [Math.min(left, x + from), Math.min(top, y + above)];
    [right, bottom] = [Math.max(right, x + from + width), Math.max(bottom, y + above + height)];
    // The flip applies before the shift, so a tile turns about its own origin and stays on its
    // cell.
    const turn = number >= mirror ? "scale(-1 1)" : "";
    return element("use", { href: `#${id}`, transform: `translate(${x} ${y})${turn}` });
  };
  const here = inhabitants(file);
  let met = 0;
  const thing = ({ type, name, properties, ...object }: MapObject): string => {
    // Both axes are measured in cell heights, and a cell's middle lies half a unit in: x = 141
    // gives 141 / 94 - 0.5 = column 1.
    const [x, y] = spot(object.x / cell.height - 0.5, object.y / cell.height - 0.5);
    const value = (wanted: string) => properties?.find((one) => one.name === wanted)?.value;
    if (type === "WorldObject_start") return at(x, y, seekers);
    if (name === "m_dog") return at(x, y, puppy);
    // The last digit of the name picks the piece: a name ending in 3 gets the stove.
    if (type === "furniture") return at(x, y, prop(furniture[Number(name.slice(-1))]!).drawing);
    // A chest that carries `points` falls through to the end and is not drawn.
    if (type === "WorldObject_altar" && !value("points")) return at(x, y, prop("chest4").drawing);
    if (type === "WorldObject_effect") {
      // A known monster id wins; failing that, a monsterSetIndex other than 0 shows the room's
      // first inhabitant as a boss.
      const monster = monsterNames.get(Number(value("monsterId")));
      if (monster) return at(x, y, standing(posed(creature(monster, { enemy: true }).front)));
      return value("monsterSetIndex") ? at(x, y, standing(posed(boss(here[0]!).front))) : "";
    }
    if (type === "WorldObject_monster") {
      // One in each chamber is enough for a picture.
      const who = here[met++ % here.length];
      // The counter has already moved on, so the second, fifth and eighth monsters are shown. With
      // nobody in the list the index is NaN and `who` is undefined.
      const isShown = who && met % 3 === 2;
      return isShown ? at(x, y, standing(posed(creature(who, { enemy: true }).front))) : "";
    }
    if (type !== "light") return "";
    // Cuts the colour's name out of the path: light/amber.png gives amber.
    const colour = lightColours[String(value("url")).slice(6, -4)]!;
    const [size, alpha] = [Number(value("scaleX")), Number(value("alpha"))];
    // Half of the 660 x 460 spot, scaled by scaleX in both directions.
    return glow(x, y, 330 * size, 230 * size, colour, alpha);
  };
  const drawing = (map.layers as Layer[])
    .filter(({ visible }) => visible)
    .map(({ data, objects }) =>
      data
        ? cells.map(({ i, column, row }) => (data[i] ? tile(data[i], column, row) : "")).join("")
        : objects!.map(thing).join(""),
    );
  // The bounds are complete only now, since drawing the tiles is what widens them.
  return { drawing: drawing.join(""), box: [left, top, right - left, bottom - top] };
}

/**
 * Arguments are told apart by their endings, so their order matters only among the maps.
 */
const names = process.argv.slice(2).filter((name) => name.endsWith(".json"));
const target = process.argv.find((name) => name.endsWith(".png")) ?? join(here, "sheet.png");
const maps = (names.length ? names : chosen).map(drawMap);
const across = Math.min(columns, maps.length);
/** The side of the square that each map fills. */
const room = names.length ? 2600 : 560;
const margin = room / 40;
/**
 * The 21 maps chosen above fill three rows of seven, 3920 by 1680.
 */
const [width, height] = [across * room, Math.ceil(maps.length / across) * room];
const placed = maps.map(({ drawing, box: [left, top, w, h] }, i) => {
  // The longer side decides, so the map keeps its proportions: in a square of 560 the margin is
  // 14, and a map 5460 wide is scaled by 0.1.
  const scale = (room - margin) / Math.max(w, h);
  const [x, y] = [((i % across) + 0.5) * room, (Math.floor(i / across) + 0.5) * room];
  // Scaling moves the middle of the map's box too, so the scaled middle is taken off to bring it
  // to the middle of the square.
  return at(x - (left + w / 2) * scale, y - (top + h / 2) * scale, drawing, { scale });
});
/**
 * Must follow the drawing of all maps, which fills `pictures`; the `use` elements find their tiles
 * by these ids.
 */
const defined = [...pictures].map(([id, drawing]) => element("g", { id }, drawing)).join("");
const ground = rect(0, 0, width, height, 0, "#12303F");

/**
 * Later elements cover earlier ones, so the ground goes in before the maps.
 */
const drawing = svg(element("defs", {}, defined) + ground + placed.join(""), [0, 0, width, height]);
const page = element("body", { style: "margin:0" }, drawing);
writeFileSync(target, await photographPage(page, width, height, 0.5));
