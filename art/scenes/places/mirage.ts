/** The palace that comes in with the clouds: from its pier, from the road to it, and from inside. */
import {
  at,
  type Box,
  circle,
  ellipse,
  glow,
  ink,
  inside,
  outline,
  path,
  rect,
  vertical,
} from "../../svg";
import {
  cream,
  darkWood,
  dots,
  fine,
  gold,
  inked,
  jade,
  lacquer,
  line,
  paleStone,
  rod,
  wood,
} from "../brush";
import {
  backdrop,
  clouds,
  column,
  fret,
  grains,
  lantern,
  motes,
  ridge,
  roof,
  scatter,
} from "./scenery";

/**
 * Paint for the roofs of the palace and of the hall. The palace is a constant put together while
 * the module loads, so this has to be defined above it; further down, the load would fail with a
 * reference error. The pier, the road and the framed view all reuse that one finished drawing and
 * only place and scale it.
 */
const tiles = vertical("#8FE0CF", "#3FA294", "#1F6A66");
/**
 * Paint for the storeys, needed before the palace for the same reason. In the palace each piece is
 * lifted by the heights of all those beneath it: a storey of 130 puts the first roof at -130, that
 * roof of 96 puts the next storey at -226, and its 104 puts the next roof at -330. Changing one
 * height means shifting everything above it. The half widths shrink from 220 to 156 to 92, which
 * gives the tower its taper.
 */
const walls = vertical("#FFE3A8", "#E8A05A");

/** One storey, its foot at 0. */
const storey = (half: number, height: number): string =>
  rect(-half, -height, half * 2, height, 0, walls, inked) +
  line(
    [-0.66, -0.33, 0, 0.33, 0.66]
      .map((part) => `M${Math.round(half * part)} ${-height}V0`)
      .join(""),
    "#A9481F",
    12,
  ) +
  dots(
    [-0.5, -0.165, 0.165, 0.5]
      .map((part) => `${Math.round(half * part)} ${-height / 2}`)
      .join(", "),
    height * 0.24,
    "#FFF6C4",
    fine,
  );

/** It stands on nothing but cloud. */
const palace =
  glow(0, -260, 520, 460, "#FFD98A", 0.6) +
  at(-300, 0, storey(92, 96) + at(0, -96, roof(100, 74, tiles))) +
  at(300, 0, storey(92, 96) + at(0, -96, roof(100, 74, tiles))) +
  storey(220, 130) +
  at(0, -130, roof(236, 96, tiles)) +
  at(0, -226, storey(156, 104)) +
  at(0, -330, roof(176, 86, tiles)) +
  at(0, -416, storey(92, 86)) +
  at(0, -502, roof(116, 96, tiles)) +
  circle(0, -622, 20, gold, inked);

/**
 * The evening sky of all three outdoor views. It has to be the first layer of each, since its
 * backdrop would hide whatever was painted earlier. The stars are kept to the band from y -110 to
 * 410, so the warm colours further down stay clear of them, and the ridge, palace and clouds then
 * cover part of that band.
 */
const sky = (): string =>
  backdrop("#0E1F44", "#2A3F78", "#7A6AA0", "#E8A08C", "#FFD9A0", "#8FB8C4") +
  grains(17, 70, [0, -110, 1080, 520], "#FFF6DC", 5, 0.8);

/** A small boat that sails on cloud, its lantern lit. */
const boat =
  rod("M0-6V-150", "#A96A38", 12) +
  path("M8-150Q104-112 92-22Q50-36 8-22Z", cream, inked) +
  line("M10-112Q60-100 88-84M10-70Q56-64 92-54", "#D9945A", 6) +
  path("M-120-22Q0 8 132-26Q104 56 0 58T-120-22Z", wood, inked) +
  line("M-100 6Q0 28 112 4", "#FFD873", 7) +
  at(-76, -42, lantern, { scale: 0.7 });

/**
 * Two fades that darken the top and bottom of a scene. The upper one always runs from y -120 to
 * 300. The lower one starts at the given height and ends at 2280: with 1180 it is 1100 tall, and
 * it reaches half strength at 0.28 of that, near y 1488. Its last stop keeps its own near black,
 * whatever colour is passed. Scenes add it after their shapes and before the motes, so the motes
 * keep their brightness.
 */
const shade = (from: number, colour = "#0A1830"): string =>
  rect(0, -120, 1080, 420, 0, vertical([0, colour, 0.85], [1, colour, 0])) +
  rect(
    0,
    from,
    1080,
    2280 - from,
    0,
    vertical([0, colour, 0], [0.28, colour, 0.5], [1, "#06111A", 0.86]),
  );

/** The pier at which it lands. */
export const miragePier = (): string =>
  sky() +
  circle(830, 250, 92, "#FFF6DC") +
  glow(830, 250, 250, 250, "#FFE3B4", 0.5) +
  clouds(
    [
      [180, 330, 1.1],
      [930, 470, 1.2],
    ],
    "#FFDCC0",
    0.5,
  ) +
  at(540, 900, palace) +
  clouds(
    [
      [150, 930, 2.1],
      [420, 960, 2],
      [700, 950, 2.1],
      [960, 930, 2.2],
    ],
    "#FFF0E0",
    0.92,
  ) +
  at(196, 1010, boat, { scale: 0.8 }) +
  clouds(
    [
      [80, 1080, 2.2],
      [380, 1090, 1.8],
      [900, 1070, 2.4],
    ],
    "#FFFBF4",
    0.95,
  ) +
  path("M400 1080H680L800 1480H280Z", wood, inked) +
  line("M390 1124H690M372 1180H708M350 1244H730M326 1316H754M302 1394H778", "#6E3E20", 7) +
  rod("M392 1080V980M688 1080V980M300 1420V1270M780 1420V1270", "#A96A38", 18) +
  scatter(lantern, [
    [392, 956, 0.9],
    [688, 956, 0.9],
    [300, 1244, 1.2],
    [780, 1244, 1.2],
  ]) +
  clouds(
    [
      [110, 1430, 2.6],
      [980, 1440, 2.6],
      [540, 1560, 2.8],
    ],
    "#F4FAFA",
    0.9,
  ) +
  shade(1180) +
  motes(17, [60, 500, 960, 860]);

/** The cloud road on which the guild's cars go out and come home. */
export const mirageRoad = (): string =>
  sky() +
  ridge("-20 620L160 470L330 600L560 440L760 600L960 480L1100 580", 900, "#6A6E9C") +
  at(770, 640, palace, { scale: 0.56 }) +
  clouds(
    [
      [560, 668, 1.5],
      [780, 680, 1.6],
      [1000, 664, 1.5],
      [180, 640, 1.6],
    ],
    "#FFE8D2",
    0.92,
  ) +
  path(
    "M690 650C420 700 330 790 520 880S900 1010 640 1140S40 1300 100 2290H1060C1060 1430 1010 1240 960 1090S640 900 640 840S800 720 800 650Z",
    vertical("#FFF6E4", "#F0CFA4", "#C99A7A"),
    inked,
  ) +
  line("M724 670C480 730 470 800 600 870S930 1010 800 1150S420 1280 520 1540", "#D9945A", 10, {
    "stroke-dasharray": "34 30",
    opacity: 0.8,
  }) +
  clouds(
    [
      [110, 900, 2.1],
      [1010, 880, 1.7],
      [90, 1180, 2.2],
      [1040, 1230, 1.9],
    ],
    "#FFFBF4",
    0.94,
  ) +
  at(150, 800, boat, { scale: 0.7 }) +
  rod("M60 1130V960M1010 1120V950", "#A96A38", 16) +
  scatter(lantern, [
    [60, 940, 1.1],
    [1010, 930, 1.1],
  ]) +
  shade(1020) +
  motes(29, [60, 500, 960, 700]);

/** The hall of the boxes. Its floor is a ring of ten places. */
export const mirageHall = (): string =>
  backdrop("#16264E", "#2E4A7E", "#3F6A92", "#24486A", "#0E2440") +
  circle(540, 470, 300, "#FFF3D0", outline(ink, 10)) +
  circle(540, 470, 300, "none", { stroke: "#C9852E", "stroke-width": 40 }) +
  circle(540, 470, 322, "none", outline(ink, 6)) +
  circle(540, 470, 278, "none", outline(ink, 6)) +
  glow(540, 470, 460, 460, "#FFE9B4", 0.5) +
  clouds(
    [
      [440, 600, 0.9],
      [640, 620, 0.9],
      [560, 500, 0.5],
    ],
    "#F0BE9A",
    0.8,
  ) +
  column(96, -120, 1000, lacquer, 92) +
  column(984, -120, 1000, lacquer, 92) +
  at(540, 116, roof(430, 96, tiles)) +
  fret(160, 158, 760, 24, "#FFD873") +
  scatter(lantern, [
    [220, 260, 1.2],
    [860, 260, 1.2],
  ]) +
  path("M-20 960Q540 880 1100 960V2300H-20Z", vertical("#5A86A8", "#315C82", "#16304E"), inked) +
  ellipse(540, 1290, 520, 330, ink, { opacity: 0.35 }) +
  ellipse(540, 1270, 510, 322, paleStone, inked) +
  ellipse(540, 1262, 470, 292, vertical("#4D86A8", "#2A5A80"), fine) +
  ellipse(540, 1262, 250, 140, jade, inked) +
  ellipse(540, 1256, 206, 110, darkWood, fine) +
  glow(540, 1240, 330, 220, "#FFD98A", 0.4) +
  clouds(
    [
      [60, 1560, 2.2],
      [1010, 1580, 2.2],
      [520, 1660, 2],
    ],
    "#DCEBF4",
    0.35,
  ) +
  shade(1540) +
  motes(11, [120, 300, 840, 900]);

/**
 * The size of the framed view, spread straight into the rectangle that shapes it, so the box and
 * the rounded frame cannot drift apart. Inside, everything is placed around 410, 250, half of the
 * width. The sky is drawn for a width of 1080 and is moved back by 540, so it runs from -130 to
 * 950 and overlaps the frame on both sides. The palace then has its foot at y 480, and the clouds
 * painted after it hide that foot.
 */
export const sightBox: Box = [0, 0, 820, 620];

/** The palace from afar, as a picture in a frame. */
export const mirageSight = (): string =>
  inside(
    rect(...sightBox, 26, "#000"),
    at(
      410,
      250,
      at(-540, -640, sky()) +
        circle(250, -130, 66, "#FFF6DC") +
        at(0, 230, palace, { scale: 0.78 }) +
        clouds(
          [
            [-320, 260, 1.7],
            [-60, 280, 1.6],
            [220, 264, 1.7],
            [420, 270, 1.4],
          ],
          "#FFF0E0",
          0.95,
        ) +
        at(-250, 310, boat, { scale: 0.8 }) +
        clouds(
          [
            [-380, 376, 1.8],
            [60, 380, 2],
            [390, 372, 1.8],
          ],
          "#FFFBF4",
          0.96,
        ),
    ),
  );
