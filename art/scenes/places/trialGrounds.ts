/** The guild trial: the court between two gates, the examiner's hall, and the vault under the hill. */
import { at, type Box, circle, ellipse, glow, ink, outline, path, rect, vertical } from "../../svg";
import {
  cinnabar,
  cream,
  darkWood,
  deepStone,
  dots,
  fine,
  flame,
  gold,
  inked,
  jade,
  lacquer,
  line,
  paleStone,
  paper,
  rod,
} from "../brush";
import { lands } from "../lands";
import {
  backdrop,
  clouds,
  column,
  fret,
  grains,
  lantern,
  masonry,
  motes,
  pines,
  ridge,
  roof,
  scatter,
} from "./scenery";

/** Where the vault's great ring hangs; its door is a skeleton that the screen puts there. */
export const vaultRing = { x: 540, y: 760, radius: 330 } as const;
/** The stones of the two who stand in a room, the host on the left. */
export const roomPlaces = [
  [300, 1330],
  [780, 1330],
] as const;

/**
 * Darkens the upper and lower ends of a scene. The upper part is fixed and fades out at 300; the
 * lower one starts clear at `top`, so no edge shows, and ends at 2280. With top 1500 it is 780
 * high and reaches 0.58 a quarter of the way down, at 1695. `top` has to stay below 2280, or the
 * height is no longer positive. Scenes lay it on just before the motes, which thus stay bright.
 */
const veil = (top: number): string =>
  rect(0, -120, 1080, 420, 0, vertical([0, "#050D14", 0.92], [1, "#050D14", 0])) +
  rect(
    0,
    top,
    1080,
    2280 - top,
    0,
    vertical([0, "#06111A", 0], [0.25, "#06111A", 0.58], [1, "#06111A", 0.88]),
  );

const ink5 = outline(ink, 5);

/** A circle and a smile: the only mark that is ever given. */
const mark =
  circle(0, 0, 40, "none", outline("#E24A32", 8)) +
  line("M-18 6Q0 26 18 6M-14-12V-8M14-12V-8", "#E24A32", 7);

/**
 * The upper rod lies near 0 and the paper hangs from -4 to 196. The drawing is set at 92, close to
 * the paper's middle, so it should be drawn around its own 0, 0 and stay within 54 to either side.
 */
const scroll = (drawing: string): string =>
  rod("M-66-10H66", "#8E4E24", 12) +
  path("M-54-4H54V196H-54Z", paper, fine) +
  at(0, 92, drawing) +
  rod("M-62 200H62", "#8E4E24", 12);

const slip = line("M-24-50V40M0-50V50M24-50V20", "#86694A", 7);

/**
 * Stands on y 0, so the court can set it on the ground at 280, 1080. The roof follows the columns,
 * and the sign follows the roof, because it hangs across the lower edge of it. The mark is the
 * same drawing that fills the wall inside, here at 0.66 and there at 3.4.
 */
const hallFront =
  rect(-226, -420, 452, 420, 6, vertical("#7E3A24", "#4E1E16"), inked) +
  glow(0, -170, 190, 220, "#FFC46A", 0.8) +
  path("M-92 0V-250Q0-330 92-250V0Z", vertical("#FFE3A0", "#D98A3C", "#6A3618"), inked) +
  line("M0-290V0M-92-120H92", "#5E341A", 9) +
  column(-196, -420, 0, cinnabar, 48) +
  column(196, -420, 0, cinnabar, 48) +
  at(0, -420, roof(262, 150, vertical("#3C7A86", "#1A4250"))) +
  path("M-110-424H110L102-346H-102Z", cream, inked) +
  at(0, -385, mark, { scale: 0.66 });

/**
 * The round door has its middle at 0, -190. The six studs lie about 162 from it, between the
 * gold's radius of 142 and the stone's of 178; a new size for either disc means new places for
 * them, as they are written out by hand.
 */
const vaultFront =
  path(
    "M-270 0Q-290-300-180-470Q-60-580 70-540Q230-500 262-300Q280-120 268 0Z",
    vertical("#5E8C98", "#2A4E5E"),
    inked,
  ) +
  line("M-200-300Q-160-430-70-470M180-180Q220-280 170-390", "#8FB8C0", 8, { opacity: 0.5 }) +
  circle(0, -190, 178, deepStone, inked) +
  circle(0, -190, 142, vertical("#E9B85C", "#9A5E20"), inked) +
  circle(0, -190, 104, "none", { stroke: "#6A4018", "stroke-width": 9 }) +
  line("M0-332V-48", "#6A4018", 8) +
  dots("-34 -190, 34 -190", 18, gold, fine) +
  dots("0 -352, 140 -271, 140 -109, 0 -28, -140 -109, -140 -271", 14, jade, ink5);

/**
 * Both roads are painted before the two buildings, so that shadows and walls cover their upper
 * ends at 1080. The roads cross near the bottom, where each shows through the other at 0.85. A
 * lantern's glow repeats its position by hand and has to be moved with it.
 */
export const trialCourt = (): string =>
  backdrop("#0A1A2C", "#1A3F58", "#3F6A78", "#2A4E5A", "#10242E") +
  grains(67, 80, [0, -100, 1080, 460], "#EAF6F2", 5, 0.8) +
  circle(800, 250, 96, "#FFF2C4", { opacity: 0.9 }) +
  glow(800, 250, 300, 300, "#FFE3A8", 0.35) +
  clouds(
    [
      [210, 330, 1],
      [900, 420, 1.15],
    ],
    "#A9D0D8",
    0.28,
  ) +
  ridge("60 640L250 470L420 640L640 420L850 610L1010 520", 1100, vertical("#215068", "#16384A")) +
  pines([
    [40, 850, 1.1],
    [500, 820, 0.9],
    [580, 840, 1.1],
    [1040, 850, 1.2],
  ]) +
  path("M-20 900Q540 830 1100 900V2290H-20Z", vertical("#4E8A78", "#2E5F62", "#14303A"), inked) +
  path("M470 2300Q500 1500 250 1080H340Q560 1400 560 2300Z", vertical("#D9C08C", "#8E7656"), {
    opacity: 0.85,
  }) +
  path("M540 2300Q560 1500 800 1080H710Q520 1420 480 2300Z", vertical("#D9C08C", "#8E7656"), {
    opacity: 0.85,
  }) +
  ellipse(280, 1086, 260, 46, ink, { opacity: 0.4 }) +
  at(280, 1080, hallFront) +
  ellipse(806, 1086, 280, 46, ink, { opacity: 0.4 }) +
  at(806, 1080, vaultFront) +
  scatter(lantern, [
    [80, 770, 1.2],
    [486, 790, 1.2],
  ]) +
  glow(80, 770, 170, 170, "#FFB25A", 0.5) +
  glow(486, 790, 170, 170, "#FFB25A", 0.5) +
  veil(1500) +
  motes(61, [80, 420, 920, 840]);

/** The examiner's seat is at 540, 1010. */
export const trialHall = (): string =>
  backdrop("#1A1216", "#3A2024", "#6A3A2E", "#3A2420", "#160E12") +
  masonry([-20, -120, 1120, 1120], [150, 84], lands.tomb.stone, [
    { x: 540, y: 560, reach: 640 },
    { x: 90, y: 700, reach: 330 },
    { x: 990, y: 700, reach: 330 },
  ]) +
  rect(196, 300, 688, 640, 20, vertical("#5E2A1E", "#34140E"), inked) +
  fret(220, 320, 640, 26, "#E9B64A") +
  glow(540, 640, 380, 380, "#FFC46A", 0.6) +
  circle(540, 620, 216, vertical("#F6E3B4", "#C98F4A"), inked) +
  at(540, 620, mark, { scale: 3.4 }) +
  at(126, 330, scroll(slip)) +
  at(954, 330, scroll(at(0, 0, mark, { scale: 0.9 }))) +
  column(40, -120, 1060, lacquer, 84) +
  column(1040, -120, 1060, lacquer, 84) +
  scatter(lantern, [
    [214, 240, 1.5],
    [866, 240, 1.5],
  ]) +
  glow(214, 240, 200, 200, "#FFB25A", 0.6) +
  glow(866, 240, 200, 200, "#FFB25A", 0.6) +
  path("M-20 990H1100V2290H-20Z", vertical("#9A6238", "#5E341A", "#2A160E"), inked) +
  line(
    "M-20 1090H1100M-20 1210H1100M-20 1350H1100M-20 1520H1100M340 990L120 2290M740 990L960 2290M540 990V2290",
    "#3E2010",
    6,
    { opacity: 0.55 },
  ) +
  ellipse(540, 1080, 400, 84, ink, { opacity: 0.45 }) +
  path("M170 1000H910L950 1086H130Z", cinnabar, inked) +
  path("M130 1086H950V1120H130Z", vertical("#AE2A1B", "#6E160D"), inked) +
  line("M190 1020H890M150 1072H930", "#F0BC4E", 7) +
  veil(1480) +
  motes(43, [120, 300, 840, 900]);

/**
 * The foot is at 0, 0 and the flame at -176. Set at y 1260 and scaled by 1.15 it burns at about
 * 1058, near the glow at 1040.
 */
const bowl =
  rod("M0 0V-150", "#8E5A34", 14) +
  path("M-46-176H46L30-136H-30Z", vertical("#D9A04E", "#8A5622"), inked) +
  flame(0, -176, 1.3);

/**
 * Walls and columns that the vault and the room share. The floor is left out on purpose: each
 * scene first paints what stands against the wall, then the floor over its foot.
 */
const cellar = (): string =>
  backdrop("#0A1016", "#182A34", "#2C4A54", "#1A303A", "#0A141A") +
  masonry([-20, -120, 1120, 1260], [190, 98], lands.tomb.stone, [
    { x: 540, y: 760, reach: 720 },
    { x: 90, y: 1000, reach: 380 },
    { x: 990, y: 1000, reach: 380 },
  ]) +
  column(56, -120, 1160, vertical("#3A6C80", "#1B4055"), 100) +
  column(1024, -120, 1160, vertical("#3A6C80", "#1B4055"), 100);

/**
 * Its upper edge runs from 1130 at the sides to 1105 in the middle. The walls go down to 1140, so
 * no gap opens between them.
 */
const floor =
  path("M-20 1130Q540 1080 1100 1130V2290H-20Z", vertical("#4A6670", "#263E48", "#0E1E26"), inked) +
  line("M-20 1230Q540 1180 1100 1230M-20 1370Q540 1320 1100 1370", "#16303A", 7, { opacity: 0.6 });

/**
 * The stone around the ring reaches down to 760 + 330 + 62 = 1152, and the floor cuts it off at
 * 1105, while the opening itself ends at 1090 and stays whole. The jade studs lie 362 from the
 * middle; a sixth one, straight below at 1122, would be under the floor. They are fixed numbers
 * and do not follow `vaultRing`.
 */
export const trialVault = (): string =>
  cellar() +
  circle(vaultRing.x, vaultRing.y, vaultRing.radius + 62, deepStone, inked) +
  circle(vaultRing.x, vaultRing.y, vaultRing.radius + 34, "none", {
    stroke: "#8FC4D0",
    "stroke-width": 8,
    "stroke-dasharray": "44 26",
  }) +
  circle(
    vaultRing.x,
    vaultRing.y,
    vaultRing.radius,
    vertical("#05090E", "#1A1410", "#3A2414"),
    ink5,
  ) +
  dots("540 398, 854 579, 854 941, 226 941, 226 579", 20, jade, ink5) +
  floor +
  path("M250 1120H830L880 1180H200ZM200 1180H880L940 1246H140Z", paleStone, inked) +
  scatter(bowl, [
    [120, 1260, 1.15],
    [960, 1260, 1.15],
  ]) +
  glow(120, 1040, 210, 210, "#FFB25A", 0.5) +
  glow(960, 1040, 210, 210, "#FFB25A", 0.5) +
  veil(1440) +
  motes(71, [120, 420, 840, 900]);

/**
 * Takes one entry of `roomPlaces`, so the stones lie just where the two figures are to stand. The
 * shadow is 16 lower and a little wider than the stone, so that it shows around the front edge.
 */
const stand = ([x, y]: readonly [number, number]): string =>
  ellipse(x, y + 16, 178, 52, ink, { opacity: 0.45 }) +
  ellipse(x, y, 172, 50, jade, inked) +
  ellipse(x, y - 5, 128, 34, "none", { stroke: "#E9FFF4", "stroke-width": 6, opacity: 0.55 });

/**
 * The stone arch is painted after the glow, so the light seems to come from the passage behind it.
 * Its outer line repeats that of the dark opening and its inner one lies 54 further in. The floor
 * then hides the arch's foot, and the carpet goes on the floor.
 */
export const trialRoom = (): string =>
  cellar() +
  path("M236 1120V560Q540 250 844 560V1120Z", vertical("#0A0D12", "#2A1A14", "#6A3A1E"), inked) +
  glow(540, 860, 330, 360, "#FF8A3C", 0.5) +
  path("M236 1120V560Q540 250 844 560V1120H790V590Q540 330 290 590V1120Z", deepStone, inked) +
  fret(150, 190, 780, 30, "#4E8A9A") +
  floor +
  ellipse(540, 1090, 300, 62, "#0C1A24", { opacity: 0.5 }) +
  ellipse(540, 1074, 290, 58, cinnabar, inked) +
  scatter(bowl, [
    [96, 1240, 1.1],
    [984, 1240, 1.1],
  ]) +
  glow(96, 1030, 200, 200, "#FFB25A", 0.5) +
  glow(984, 1030, 200, 200, "#FFB25A", 0.5) +
  roomPlaces.map(stand).join("") +
  veil(1560) +
  motes(83, [120, 420, 840, 900]);

/**
 * The door takes its size from the ring, so that two leaves fill the opening. The red and gold
 * half discs and the studs on the leaf have fixed measures and would not grow with it.
 */
const R = vaultRing.radius;

/**
 * With R = 330 this runs from -342 to 12 across and from -342 to 342 down: the left half, with 12
 * to spare on each side for the outline.
 */
export const doorLeafBox: Box = [-R - 12, -R - 12, R + 24, 2 * R + 24];

/** The left half of the door; its joint is the middle of the ring. */
export const doorLeaf = (): string =>
  path(`M0-${R}A${R} ${R} 0 0 0 0 ${R}Z`, vertical("#F2C46A", "#C98A3C", "#7A4A1E"), inked) +
  path(`M0-${R - 44}A${R - 44} ${R - 44} 0 0 0 0 ${R - 44}`, "none", outline("#7A4A1E", 10)) +
  path("M0-190A190 190 0 0 0 0 190Z", vertical("#E24A32", "#8A1E12"), inked) +
  path("M0-150A150 150 0 0 0 0 150", "none", outline("#F0BC4E", 8)) +
  dots("-250 -120, -278 0, -250 120, -160 -226, -160 226", 19, cream, fine) +
  line("M-110-60Q-60-100-20-60M-110 60Q-60 100-20 60", "#F0BC4E", 9);

/**
 * The knocker's ring is an arc that ends one unit beside its start, as SVG draws nothing for an
 * arc that ends where it began. The head, painted later, covers that gap at y 24. Ink of 30 under
 * gold of 18 leaves a rim of 6 on both sides.
 */
export const doorRingBox: Box = [-74, -50, 148, 190];

/** A beast's head that holds the ring to knock with. */
export const doorRing = (): string =>
  path("M0 24A52 52 0 1 1-1 24", "none", outline(ink, 30)) +
  path("M0 24A52 52 0 1 1-1 24", "none", outline("#F0BC4E", 18)) +
  circle(0, 0, 46, gold, inked) +
  dots("-17 -10, 17 -10", 8, ink) +
  path("M-12 10H12L0 24Z", darkWood, fine);

/**
 * Exactly as large as the outer glow, a square of 660 around the ring's middle.
 */
export const doorLightBox: Box = [-R, -R, 2 * R, 2 * R];
/**
 * The second, paler glow has a radius of 198 and makes the middle brighter than the rim.
 */
export const doorLight = (): string =>
  glow(0, 0, R, R, "#FFD98A") + glow(0, 0, R * 0.6, R * 0.6, "#FFF3C4");
