import { at, circle, ink, inside, outline, path, rect, vertical } from "../svg";
import type { Look, Robe } from "./look";
import { fine, line, stroke, tube, type View } from "./puppet";

interface Cloth {
  light: string;
  dark: string;
  /** Sleeves of another colour: light and dark. */
  sleeves?: [string, string];
  /** Wide sleeves and a long hem. */
  long?: boolean;
  /** What is seen within the outline of the trunk. */
  front: string;
  back: string;
  /** What hangs at the side, and on the back. */
  bag?: string;
  pack?: string;
  /** What lies on the shoulders, over the arms. */
  mantle?: string;
}

const leather = "#7A4A26";
const gold = "#FFC53D";

const belt = (colour: string, buckle = ""): string =>
  rect(-70, -78, 140, 17, 0, colour, fine) + (buckle && rect(-4, -82, 24, 25, 4, buckle, fine));

const hem = (colour: string, width: number, y = -34): string =>
  stroke(`M-74 ${y - 6}Q0 ${y + 18} 74 ${y - 6}`, colour, width);

const seam = (colour: string): string => stroke("M0-134V0", colour, 4);

/** One side laid over the other, as on all old robes. */
const crossedCollar = (colour: string): string =>
  stroke("M-34-146L6-98M46-146L-9-79", ink, 21) +
  stroke("M-34-146L6-98", colour, 13) +
  stroke("M46-146L-9-79", ink, 21) +
  stroke("M46-146L-9-79", colour, 13);

const plates =
  stroke("M-70-114H70M-70-98H70M-70-82H70", "#33454F", 4) +
  stroke(
    "M-34-128V-114M-10-128V-114M14-128V-114M38-128V-114M-46-114V-98M-22-114V-98M2-114V-98M26-114V-98M50-114V-98M-34-98V-82M-10-98V-82M14-98V-82M38-98V-82",
    "#33454F",
    4,
  ) +
  path("M-70-66H70V0H-70Z", vertical("#E8543A", "#A62A1A")) +
  stroke("M-24-60L-32 0M24-60L32 0", "#7E1E12", 5) +
  hem(gold, 5) +
  belt("#3A2A22");

const robes: Record<Robe, Cloth> = {
  explorer: {
    light: "#4FAE9E",
    dark: "#1F6A66",
    front:
      path("M8-140L24-130L0-20H-24Z", "#F6E7C4") +
      hem("#8FE0C6", 5) +
      stroke("M-36-122L54-50", leather, 10) +
      belt(leather, gold),
    back:
      seam("#17524F") + hem("#8FE0C6", 5) + stroke("M36-122L-54-50", leather, 10) + belt(leather),
    bag:
      path("M34-66H68V-38Q52-26 34-38Z", vertical("#C98447", "#8A4E22"), fine) +
      stroke("M38-56H64", "#5E3216", 4),
    pack:
      rect(-45, -104, 90, 30, 15, vertical("#F3DDAE", "#C08F55"), line) +
      stroke("M-20-102V-76M20-102V-76", leather, 7) +
      stroke("M-34-90H-32M32-90H34", "#8A5A2E", 6),
  },
  jacket: {
    light: "#EE7E55",
    dark: "#9A2F1E",
    front:
      stroke("M10-134V0", "#6E1C10", 5) +
      stroke("M-4-112H24M-4-96H24M-4-48H24", "#FFD98A", 6) +
      hem("#FFD98A", 8) +
      belt("#5A2A1A"),
    back: seam("#6E1C10") + hem("#FFD98A", 8) + belt("#5A2A1A"),
  },
  gown: {
    light: "#7DB4E2",
    dark: "#2A5C94",
    long: true,
    front:
      crossedCollar("#F1F8FF") +
      hem("#A9D3F4", 6, -20) +
      belt("#24466E") +
      path("M2-66H18L22-30L12-36L2-30Z", "#F1F8FF", fine),
    back: seam("#1E4470") + hem("#A9D3F4", 6, -20) + belt("#24466E"),
  },
  brocade: {
    light: "#BE97E8",
    dark: "#653A9E",
    long: true,
    front:
      crossedCollar("#FFD98A") +
      hem("#FFD98A", 9, -22) +
      stroke("M-34-42Q-24-54-14-42T6-42T26-42T46-42", "#E3C8FF", 4) +
      belt("#4C2289", gold),
    back:
      seam("#4C2289") +
      circle(0, -102, 14, "#7E4DB8", outline("#FFD98A", 5)) +
      hem("#FFD98A", 9, -22) +
      belt("#4C2289"),
  },
  furVest: {
    light: "#EDBB55",
    dark: "#A8661A",
    sleeves: ["#C4553F", "#8A2E20"],
    front:
      stroke("M10-142V0", ink, 22) +
      stroke("M10-142V0", "#FFF3DC", 14) +
      hem("#FFF3DC", 15) +
      belt("#6E4018", "#7BDAC4"),
    back: hem("#FFF3DC", 14) + belt("#6E4018"),
    mantle: path(
      "M-50-130C-66-120-68-98-56-92C-44-84-38-94-30-98C-12-90 12-90 30-98C38-94 44-84 56-92C68-98 66-120 50-130Z",
      vertical("#FFF8E8", "#DCC499"),
      line,
    ),
  },
  cape: {
    light: "#C9A878",
    dark: "#8A6840",
    front: hem("#6E4A26", 5) + belt(leather, gold),
    back: hem("#6E4A26", 5) + belt(leather),
    mantle:
      path(
        "M-40-134C-58-126-68-104-72-84L-58-76L-44-84L-30-72L-15-80L0-68L15-80L30-72L44-84L58-76L72-84C68-104 58-126 40-134Z",
        vertical("#9CBF62", "#4A6A2A"),
        line,
      ) + stroke("M-58-98Q0-74 58-98", "#F1F3B8", 5),
  },
  armour: {
    light: "#A9BDC5",
    dark: "#4E6470",
    sleeves: ["#E8543A", "#A62A1A"],
    front: plates + circle(8, -70, 13, gold, fine),
    back: plates,
    mantle:
      path(
        "M-38-132C-62-130-70-108-66-90Q-52-84-36-92ZM38-132C62-130 70-108 66-90Q52-84 36-92Z",
        vertical("#C3D2D6", "#5E747F"),
        line,
      ) + stroke("M-64-102Q-52-98-40-104M64-102Q52-98 40-104", gold, 4),
  },
  apron: {
    light: "#F1E2C4",
    dark: "#B59A70",
    front:
      path("M-24-116H40L52 0H-40Z", vertical("#B87442", "#6E3F1E"), fine) +
      rect(-8, -62, 34, 22, 5, "#D99A5C", fine) +
      stroke("M-70-74H70", "#5A3218", 7) +
      stroke("M-22-116L-34-146M38-116L40-146", "#5A3218", 7),
    back:
      hem("#9A7C54", 5) +
      stroke("M-70-74H70M-24-146L0-74L24-146M0-74L-12-52M0-74L12-50", "#6E3F1E", 7),
  },
  hermit: {
    light: "#F1EFE2",
    dark: "#A5A38F",
    long: true,
    front:
      crossedCollar("#5E7886") +
      hem("#5E7886", 7, -20) +
      stroke("M-70-72H70", "#B4552F", 12) +
      stroke("M12-68L8-38M16-68L22-42", "#B4552F", 6),
    back: seam("#8A8874") + hem("#5E7886", 7, -20) + stroke("M-70-72H70", "#B4552F", 12),
  },
};

export const robePaint = ({ robe }: Look) => vertical(robes[robe].light, robes[robe].dark);

const cuts = {
  male: "M-40-128Q0-146 40-128L57-34Q0-16-57-34Z",
  female:
    "M-37-128Q0-144 37-128C38-102 42-84 50-64C56-48 62-40 65-34Q0-12-65-34C-62-40-56-48-50-64C-42-84-38-102-37-128Z",
  long: "M-40-128Q0-146 40-128C44-92 56-50 64-20Q0 0-64-20C-56-50-44-92-40-128Z",
};

/** The trunk with all that is sewn to it. */
export function trunk(look: Look, view: View): string {
  const cloth = robes[look.robe];
  const cut = cuts[cloth.long ? "long" : look.sex];
  const shade = path("M26-140H80V0H22Q34-60 26-140Z", ink, { opacity: 0.16 });
  const { bag = "", pack = "" } = cloth;
  return (
    path(cut, robePaint(look)) +
    inside(path(cut), cloth[view] + shade) +
    path(cut, "none", line) +
    (view === "front" ? bag : at(0, 0, bag, { scale: [-1, 1] }) + pack)
  );
}

export const mantle = ({ robe }: Look): string => robes[robe].mantle ?? "";

const hand = (x: number, y: number): string => circle(x, y, 13, "#FFDDB4", line);

const sleeveColours = ({ light, dark, sleeves = [light, dark] }: Cloth) => sleeves;

/** A hanging arm; the far one, towards where the person looks, lies in front. */
export function hangingArm(look: Look, side: "near" | "far"): string {
  const cloth = robes[look.robe];
  const [light, dark] = sleeveColours(cloth);
  const colour = side === "near" ? dark : light;
  const sleeve = cloth.long
    ? path("M34-124C58-118 76-90 80-60Q64-46 48-52C46-70 40-86 32-98Z", colour, line)
    : tube("M41-110Q64-88 58-70", colour, 23);
  return at(0, 0, hand(58, -54) + sleeve, { scale: side === "near" ? [-1, 1] : 1 });
}

/** An arm held out, with a hand at 84, -130 that closes around what it holds. */
export function raisedArm(look: Look): string {
  const cloth = robes[look.robe];
  const [light] = sleeveColours(cloth);
  const sleeve = cloth.long
    ? path("M34-124Q58-124 76-142L94-114Q88-82 62-84Q44-88 32-98Z", light, line)
    : tube("M40-114Q66-108 74-120", light, 23);
  return sleeve + hand(84, -130);
}
