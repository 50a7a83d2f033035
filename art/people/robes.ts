/*
 * Draws the clothed parts of a person, which are the trunk, the layer on the shoulders and the
 * arms, as strings of SVG in the coordinates of the whole figure. A table holds the colours,
 * outline and trimmings of each robe, put together once from small helpers such as belt, hem and
 * lampion. The exported functions look up the same entry through the robe of the look, so trunk
 * and sleeves match. Trimmings of the trunk are clipped to its outline, whereas bags, packs and
 * mantles lie free above it.
 */
import { at, circle, ellipse, ink, inside, outline, path, rect, vertical } from "../svg";
import type { Look, Robe } from "./look";
import { both, fine, line, stroke, tube, type View } from "./puppet";

/**
 * Most strings here are finished drawings, but cut is bare path data, because trunk uses it three
 * times: for the fill, for the clip and for the outline.
 */
interface Cloth {
  /**
   * Together with dark it paints the trunk as a gradient. Without sleeves of their own, the far
   * arm takes light and the near one dark.
   */
  light: string;
  dark: string;
  /** Sleeves of another colour: light and dark. */
  sleeves?: [string, string];
  /** Wide sleeves and a long hem. */
  long?: boolean;
  /** An outline of its own, which may be wider than a body. */
  cut?: string;
  /** What is seen within the outline of the trunk. */
  front: string;
  /**
   * The names front and back have to equal those of View, as trunk reads the trimmings with
   * cloth[view].
   */
  back: string;
  /** What hangs at the side, and on the back. */
  bag?: string;
  pack?: string;
  /** What lies on the shoulders, over the arms. */
  mantle?: string;
}

const leather = "#7A4A26";
const gold = "#FFC53D";

/**
 * At 140 wide it runs past an ordinary waist and relies on the clip of the trunk to cut it off.
 * The buckle is centred on x 8, a little to the right, where the person looks. Without a buckle
 * the empty string falls through and adds nothing.
 */
const belt = (colour: string, buckle = ""): string =>
  rect(-70, -78, 140, 17, 0, colour, fine) + (buckle && rect(-4, -82, 24, 25, 4, buckle, fine));

/**
 * The ends lie 6 above y and the middle of the curve 6 below it: with the default of -34 it runs
 * from -40 down to -28 and back. Like the belt it overshoots the sides and is trimmed by the clip,
 * so a wider cut than 74 to a side needs its own stroke.
 */
const hem = (colour: string, width: number, y = -34): string =>
  stroke(`M-74 ${y - 6}Q0 ${y + 18} 74 ${y - 6}`, colour, width);

const seam = (colour: string): string => stroke("M0-134V0", colour, 4);

/** One side laid over the other, as on all old robes. */
const crossedCollar = (colour: string): string =>
  stroke("M-34-146L6-98M46-146L-9-79", ink, 21) +
  stroke("M-34-146L6-98", colour, 13) +
  stroke("M46-146L-9-79", ink, 21) +
  stroke("M46-146L-9-79", colour, 13);

/**
 * The upright strokes shift by 12 from one row to the next, so the plates overlap like bricks. The
 * skirt starts at -66, beneath the belt, which is drawn last to hide that edge. Front and back
 * share this drawing, and the front adds a golden disc.
 */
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

/** A small lantern, lit, that hangs from 0, 0. */
const lampion = (x: number, y: number): string =>
  at(
    x,
    y,
    stroke("M0-4V8", ink, 4) +
      ellipse(0, 20, 14, 13, vertical("#FFE48A", "#FF8A3C"), fine) +
      rect(-7, 5, 14, 6, 2, gold, fine) +
      stroke("M0 34V44", "#E24A32", 4),
  );

/** Straw in rows, each as wide as it hangs low. */
const thatch = (top: number, low: number, width: number): string => {
  const tufts = Array.from({ length: 9 }, (_, i) => {
    // Runs from the right edge to the left in steps of a quarter of the width: for 96 it gives 96,
    // 72, 48 and so on, 0 at the fifth tuft and -96 at the ninth.
    const x = width - (i * width) / 4;
    // A parabola that is 8 in the middle and 0 at both edges, so the lower rim bulges downwards.
    // With low at -26 the middle tip lies at -18 and the outer tips at -26.
    const sag = 8 - (8 * x * x) / (width * width);
    // Two points for a tuft: its tip, then a notch 12 higher and an eighth of the width further
    // left. For a width of 96 the middle tuft gives L0 -18L-12 -30.
    return `L${Math.round(x)} ${Math.round(low + sag)}L${Math.round(x - width / 8)} ${Math.round(low - 12 + sag)}`;
  }).slice(0, 9);
  // Cuts off the last notch, which would stick out past the left edge, at -108 for a width of 96.
  // The rim then ends on the tip at -96, from where the path closes up to the shoulder.
  const edge = tufts.join("").replace(/L[^L]*$/, "");
  return (
    path(`M-34 ${top}Q0 ${top - 14} 34 ${top}${edge}Z`, vertical("#EBCB7C", "#A87A34"), line) +
    stroke(
      [-0.7, -0.35, 0, 0.35, 0.7]
        .map((part) => `M${part * 40} ${top + 8}L${part * width} ${low - 12}`)
        .join(""),
      "#8A6024",
      4,
    )
  );
};

const puffs = (y: number, width: number, r: number, colour: string): string =>
  Array.from({ length: 7 }, (_, i) => {
    // Seven centres from -width to width. The square lifts the outer ones: with y -122 and width
    // 62 the middle puff sits at -116 and the outermost at about -120.3, following the slope of a
    // collar.
    const x = ((i - 3) * width) / 3;
    // The bar has no outline and comes after the circles, so it covers the lines where their upper
    // parts overlap and leaves the scallops below.
    return circle(x, y + 6 - (x * x) / 900, r, colour, line);
  }).join("") + rect(-width, y - r * 0.7, width * 2, r * 0.9, r * 0.4, colour);

/**
 * The drawings are built while this table is set up, so the helpers it calls, being constants,
 * must stand above it. What goes into front and back may overshoot the trunk, since it is clipped;
 * bag, pack and mantle are not and need their own edges. Giving a cut also earns the body and
 * collar more room in person: strawCape is only 62 wide to a side there, but its straw reaches 96,
 * beyond the ordinary collar box of 78.
 */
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
  patchedCoat: {
    light: "#7FA6D8",
    dark: "#34588F",
    sleeves: ["#8FB4E2", "#3F659C"],
    cut: "M-40-128Q0-146 40-128L70-58Q0-40-70-58Z",
    front:
      stroke("M8-134V-40", "#24406E", 5) +
      stroke("M-4-118H20M-4-100H20M-4-82H20", "#F1F8FF", 6) +
      path("M30-92L52-96L56-72L32-70Z", "#E8B95C", fine) +
      path("M-52-84L-30-88L-28-64L-50-62Z", "#D9604A", fine) +
      stroke("M-78-62Q0-42 78-62", "#F1F8FF", 7),
    back:
      seam("#24406E") +
      path("M-22-104L14-108L18-74L-20-72Z", "#E8B95C", fine) +
      stroke("M-78-62Q0-42 78-62", "#F1F8FF", 7),
  },
  strawCape: {
    light: "#B98E4A",
    dark: "#6E4A1E",
    cut: "M-40-128Q0-146 40-128L62-30Q0-14-62-30Z",
    front: "",
    back: "",
    mantle: thatch(-118, -26, 96) + thatch(-130, -62, 82) + thatch(-140, -94, 60),
  },
  courtRobe: {
    light: "#C79BF2",
    dark: "#5B2F98",
    long: true,
    cut: "M-42-128Q0-146 42-128C50-88 78-44 92-8Q0 16-92-8C-78-44-50-88-42-128Z",
    front:
      crossedCollar("#FFD98A") +
      path("M-12-78H16L30 12H-26Z", vertical("#FFE08A", "#D98A1E"), fine) +
      stroke("M-100-14Q0 10 100-14", "#FFD98A", 14) +
      stroke("M-78-44Q-66-58-54-44T-30-40M34-40Q46-54 58-40T82-44", "#F3E0FF", 5) +
      belt("#4C2289", "#7BDAC4"),
    back:
      seam("#4C2289") +
      circle(0, -58, 24, "#7E4DB8", outline("#FFD98A", 6)) +
      circle(0, -58, 9, gold, fine) +
      stroke("M-100-14Q0 10 100-14", "#FFD98A", 14) +
      belt("#4C2289"),
    mantle:
      path(
        "M-40-136C-70-140-88-116-82-100C-66-106-58-96-46-88C-34-96-22-92-14-78Q0-66 14-78C22-92 34-96 46-88C58-96 66-106 82-100C88-116 70-140 40-136Z",
        vertical("#FFE8A6", "#E0962A"),
        line,
      ) + stroke("M-66-112Q-40-112-26-96M66-112Q40-112 26-96", "#7A3FB8", 5),
  },
  bronze: {
    light: "#F0B464",
    dark: "#9A5420",
    sleeves: ["#C4553F", "#8A2E20"],
    cut: "M-42-128Q0-146 42-128L50-76L78-34Q60-24 52-16Q40-28 26-12Q12-26 0-10Q-12-26-26-12Q-40-28-52-16Q-60-24-78-34L-50-76Z",
    front:
      path("M-34-126H40L34-80H-28Z", vertical("#FFD890", "#C9782C"), fine) +
      circle(4, -102, 15, "#FFF0B8", fine) +
      stroke("M4-112V-92M-6-102H14", "#9A5420", 5) +
      stroke("M-26-70L-40-20M0-70V-14M26-70L40-20", "#7A3C14", 6) +
      belt("#6E2A1C", gold),
    back:
      path("M-36-126H36L30-80H-30Z", vertical("#FFD890", "#C9782C"), fine) +
      stroke("M-26-70L-40-20M0-70V-14M26-70L40-20", "#7A3C14", 6) +
      belt("#6E2A1C"),
    mantle: both(
      circle(62, -112, 27, vertical("#FFDFA0", "#B0642A"), line) +
        circle(62, -112, 14, "none", outline("#8A4A1C", 5)) +
        path("M54-138L64-160L74-137Z", vertical("#FFF6DC", "#D9B070"), fine),
    ),
  },
  snowFur: {
    light: "#FFFFFF",
    dark: "#A9C7DC",
    sleeves: ["#F4FAFF", "#BCD6E8"],
    cut: "M-40-128Q0-146 40-128C74-108 92-62 88-28C76-10 64-28 52-14C38-2 28-22 14-8C4-2-4-2-14-8C-28-22-38-2-52-14C-64-28-76-10-88-28C-92-62-74-108-40-128Z",
    front:
      stroke("M8-136V-14", "#8FB0C8", 6) +
      circle(8, -104, 7, "#7BDAC4", fine) +
      circle(8, -78, 7, "#7BDAC4", fine) +
      circle(8, -52, 7, "#7BDAC4", fine) +
      stroke("M-64-62L-58-52M-48-40L-42-30M44-58L50-48M62-36L66-26", "#8FB0C8", 5),
    back: stroke("M-54-70L-48-60M-24-44L-18-34M28-66L34-56M50-36L56-26M-4-88L2-78", "#8FB0C8", 5),
    mantle: puffs(-122, 62, 21, "#FFFFFF"),
  },
  lampGown: {
    light: "#E8604A",
    dark: "#7A1C3A",
    long: true,
    cut: "M-40-128Q0-146 40-128C46-96 66-60 96-22Q50 4 0 4T-96-22C-66-60-46-96-40-128Z",
    front:
      crossedCollar("#FFE08A") +
      stroke("M-104-26Q-50 0 0 0T104-26", gold, 10) +
      lampion(-48, -48) +
      lampion(0, -52) +
      lampion(48, -48) +
      belt("#4A1028", gold),
    back:
      seam("#5A1430") +
      stroke("M-104-26Q-50 0 0 0T104-26", gold, 10) +
      lampion(-40, -48) +
      lampion(40, -48) +
      belt("#4A1028"),
    mantle: both(
      stroke("M36-126Q70-170 92-150", ink, 13) +
        stroke("M36-126Q70-170 92-150", "#C98447", 5) +
        lampion(92, -146),
    ),
  },
};

/** Clothes that reach beyond a body need more room in their pieces. */
export const isWide = ({ robe }: Look): boolean => robes[robe].cut !== undefined;

export const robePaint = ({ robe }: Look) => vertical(robes[robe].light, robes[robe].dark);

/**
 * Outlines for robes without a cut of their own. They are closed paths, so they can serve as fill
 * and clip as well as line.
 */
const cuts = {
  male: "M-40-128Q0-146 40-128L57-34Q0-16-57-34Z",
  female:
    "M-37-128Q0-144 37-128C38-102 42-84 50-64C56-48 62-40 65-34Q0-12-65-34C-62-40-56-48-50-64C-42-84-38-102-37-128Z",
  long: "M-40-128Q0-146 40-128C44-92 56-50 64-20Q0 0-64-20C-56-50-44-92-40-128Z",
};

/** The trunk with all that is sewn to it. */
export function trunk(look: Look, view: View): string {
  const cloth = robes[look.robe];
  // A cut of its own comes first, then the long outline, and the sex counts only when neither
  // applies: a gown looks the same on anybody, while an explorer's coat follows the body.
  const cut = cloth.cut ?? cuts[cloth.long ? "long" : look.sex];
  // A faint dark strip down the right side. It is laid over the trimmings inside the clip, so it
  // shades them along with the cloth. The outline follows after the clipped part, because half of
  // its width lies inside the edge and would otherwise be covered.
  const shade = path("M26-140H110V10H22Q34-60 26-140Z", ink, { opacity: 0.16 });
  // Both are drawn after the outline and may stick out of the trunk. From behind the bag is
  // mirrored, since the side on which it hangs changes over: x 34 to 68 becomes -68 to -34. The
  // pack shows in the back view alone.
  const { bag = "", pack = "" } = cloth;
  return (
    path(cut, robePaint(look)) +
    inside(path(cut), cloth[view] + shade) +
    path(cut, "none", line) +
    (view === "front" ? bag : at(0, 0, bag, { scale: [-1, 1] }) + pack)
  );
}

/**
 * Kept out of trunk so that it can go into the collar piece, which is drawn later than the body
 * and the arms. A robe without a mantle gives an empty string.
 */
export const mantle = ({ robe }: Look): string => robes[robe].mantle ?? "";

const hand = (x: number, y: number): string => circle(x, y, 13, "#FFDDB4", line);

/**
 * The default may use light and dark because they are unpacked before it. An explorer gets the two
 * colours of the coat, while furVest gets its red pair.
 */
const sleeveColours = ({ light, dark, sleeves = [light, dark] }: Cloth) => sleeves;

/** A hanging arm; the far one, towards where the person looks, lies in front. */
export function hangingArm(look: Look, side: "near" | "far"): string {
  const cloth = robes[look.robe];
  const [light, dark] = sleeveColours(cloth);
  // The near arm hangs on the side turned away from where the person looks, and takes the darker
  // colour.
  const colour = side === "near" ? dark : light;
  // A long robe has a wide sleeve as a filled shape; others get a thick stroke of 23 over an ink
  // one of 35, which leaves a border of 6 to match the other outlines.
  const sleeve = cloth.long
    ? path("M34-124C58-118 76-90 80-60Q64-46 48-52C46-70 40-86 32-98Z", colour, line)
    : tube("M41-110Q64-88 58-70", colour, 23);
  // The hand comes first, so the end of the sleeve covers part of it. Both arms are drawn on the
  // right, and the near one is flipped about the middle: its hand moves from 58 to -58 and its
  // shoulder from 41 to -41, where the joint of armNear lies.
  return at(0, 0, hand(58, -54) + sleeve, { scale: side === "near" ? [-1, 1] : 1 });
}

/** An arm held out, with a hand at 84, -130 that closes around what it holds. */
export function raisedArm(look: Look): string {
  const cloth = robes[look.robe];
  // The light colour is enough, since this arm is on the far side and has to match a hanging far
  // arm.
  const [light] = sleeveColours(cloth);
  const sleeve = cloth.long
    ? path("M34-124Q58-124 76-142L94-114Q88-82 62-84Q44-88 32-98Z", light, line)
    : tube("M40-114Q66-108 74-120", light, 23);
  // Here the hand comes after the sleeve, the reverse of a hanging arm, so that it lies whole on
  // top of the cuff.
  return sleeve + hand(84, -130);
}
