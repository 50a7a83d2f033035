/** The guild's wonders. Each is a figure in a hall, and both grow: a scaffold, a terrace, a pavilion, a temple. */
import { at, circle, ellipse, glow, ink, path, rect, vertical } from "../../svg";
import {
  cinnabar,
  darkWood,
  deepStone,
  dots,
  fine,
  gold,
  inked,
  jade,
  line,
  paleStone,
  rod,
  roofTiles,
  shadow,
  stone,
  wood,
} from "../brush";
import type { Prop, PropTable } from "./prop";

/**
 * The numbers are keys of `halls` and `ROOM`, and the figures compare them with `>`, so a later
 * stage adds to what the earlier ones show. A fifth stage would not compile until both tables have
 * an entry for it.
 */
type Stage = 1 | 2 | 3 | 4;

const bronze = vertical("#F0C878", "#B4762E", "#6E3E14");
const brick = vertical("#E8A070", "#A8502C");
/**
 * The pig wears this gold at every stage, the cat only at the last.
 */
const rich = vertical("#FFF6C8", "#FFD04A", "#C8741A");

/**
 * The square hole is 0.6 r wide and starts 0.3 r before the centre, so it stays in the middle at
 * any size: with r = 20 it runs from -6 to 6.
 */
const coin = (x: number, y: number, r: number): string =>
  circle(x, y, r, gold, fine) + rect(x - r * 0.3, y - r * 0.3, r * 0.6, r * 0.6, 1, "#8A4A10");

/**
 * The places are "x y" pairs parted by a comma and one space: "-34 -104, 0 -116" gives coins at
 * -34, -104 and 0, -116. The `!` checks nothing at run time: a pair without its second number puts
 * NaN into the drawing. Later coins lie over earlier ones.
 */
const coins = (places: string, r: number): string =>
  places
    .split(", ")
    .map((place) => place.split(" ").map(Number))
    .map(([x, y]) => coin(x!, y!, r))
    .join("");

/** Coins that come back double: the fuller, the higher it is built. */
const basin = (stage: Stage): string =>
  glow(0, -100, 110, 90, "#FFE08A", 0.25 + stage * 0.15) +
  path("M-66-18L-54 0H-30L-26-22ZM66-18L54 0H30L26-22Z", bronze, inked) +
  (stage > 1 ? coins("-34 -104, 0 -116, 34 -104", 19) : "") +
  (stage > 2 ? coins("-16 -134, 18 -136", 19) : "") +
  (stage > 3 ? coins("0 -158", 22) : "") +
  coins("-52 -90, -18 -94, 18 -94, 52 -90", 18) +
  path("M-92-84Q-110-84-108-62Q-106-46-84-48M92-84Q110-84 108-62Q106-46 84-48", "none", {
    stroke: ink,
    "stroke-width": 18,
  }) +
  path("M-92-84Q-110-84-108-62Q-106-46-84-48M92-84Q110-84 108-62Q106-46 84-48", "none", {
    stroke: "#D99A48",
    "stroke-width": 8,
  }) +
  path("M-92-82H92Q92-8 0-8T-92-82Z", bronze, inked) +
  rect(-100, -92, 200, 18, 8, bronze, inked) +
  dots("-26 -50, 26 -50", 6, ink) +
  line("M-14-36Q0-24 14-36", ink, 5) +
  dots("-46 -40, 46 -40", 8, "#E8845A", { opacity: 0.7 });

/** Coins for leaves. */
const coinTree = (stage: Stage): string =>
  path(
    "M-26 0C-8-34-18-70-10-96L-50-124L-42-136L-4-118L30-146L40-134L12-100C8-66 12-30 28 0Z",
    wood,
    inked,
  ) +
  line("M0-20Q-8-50 0-80M12-12Q6-30 8-46", "#5E341A", 4) +
  path(
    "M-88-120C-112-150-76-190-48-178C-40-216 26-222 38-190C72-206 108-170 88-142C100-112 52-96 34-116Q4-98-22-118Q-62-94-88-120Z",
    vertical("#A8DC84", "#3E8A52"),
    inked,
  ) +
  line("M-64-162q12-10 26-4M-8-196q14-10 28-2M48-176q12-8 24 2", "#E4F8C8", 5, { opacity: 0.6 }) +
  coins("-56 -126, 0 -124, 56 -126", 17) +
  (stage > 1 ? coins("-28 -152, 30 -154", 17) : "") +
  (stage > 2 ? coins("-68 -156, 2 -184, 72 -152", 16) : "") +
  (stage > 3 ? glow(0, -150, 130, 90, "#FFF0A8", 0.45) + coins("-40 -4, 46 -2, 64 -10", 15) : "");

/**
 * It is the same at every stage, so it is built once. `luckyCat` lays it over body and head, and
 * the small gold disc goes on top of it.
 */
const bib = path("M-40-66Q0-44 40-66L34-40Q0-22-34-40Z", cinnabar, fine);

/** It waves, and waits for a hand to clap. */
const luckyCat = (stage: Stage): string => {
  // Tail, body, arm, head and paws share this fill, so the whole cat turns golden at stage 4. The
  // coin that it holds comes with stage 2 and is scaled by 1 + stage * 0.1: a radius of 24 at
  // stage 2, of 28 at stage 4.
  const coat = stage > 3 ? rich : vertical("#FFFDF4", "#F2DDBA");
  return (
    (stage > 3 ? glow(0, -90, 130, 120, "#FFE08A", 0.6) : "") +
    path("M44-18Q92-20 84-62Q80-78 70-66Q74-40 40-40Z", coat, inked) +
    path("M-58 0Q-74-70-30-82H30Q74-70 58 0Q0 12-58 0Z", coat, inked) +
    path("M44-66Q60-96 54-128Q54-150 74-150T92-128Q92-84 60-46Z", coat, inked) +
    dots("66 -136, 82 -136", 4, "#E8845A") +
    path("M-54-106L-56-160L-24-142H24L56-160L54-106Q50-70 0-70T-54-106Z", coat, inked) +
    path("M-48-146L-48-124L-32-136ZM48-146L48-124L32-136Z", "#F58A7A") +
    line("M-30-108q8-10 16 0M14-108q8-10 16 0", ink, 5) +
    path("M-6-98H6L0-91Z", "#E8543A") +
    line(
      "M0-91Q-4-82-12-86M0-91Q4-82 12-86M-58-98H-40M58-98H40M-56-88L-40-90M56-88L40-90",
      ink,
      3,
    ) +
    bib +
    circle(0, -46, 12, gold, fine) +
    path("M-46-6Q-48-34-26-34T-8-6ZM46-6Q48-34 26-34T8-6Z", coat, fine) +
    (stage > 1 ? at(0, -14, coin(0, 0, 20), { scale: 1 + stage * 0.1 }) : "")
  );
};

/** It ate the gold, so that nobody could steal it. */
const goldPig = (stage: Stage): string =>
  (stage > 2 ? glow(0, -70, 130, 100, "#FFE08A", 0.3 + stage * 0.08) : "") +
  path("M-62-14V4H-34V-14ZM34-14V4H62V-14Z", bronze, inked) +
  line("M88-64q18-4 14-20q-8-12-14 2", ink, 11) +
  line("M88-64q18-4 14-20q-8-12-14 2", "#FFC53D", 4) +
  ellipse(0, -62, 94, 66, rich, inked) +
  path("M-62-112L-72-146L-30-126ZM62-112L72-146L30-126Z", rich, inked) +
  rect(-22, -128, 44, 9, 4, "#7A3E10") +
  (stage > 1 ? coin(0, -146, 20) : "") +
  ellipse(0, -54, 32, 23, vertical("#FFC0A0", "#E8845A"), fine) +
  dots("-11 -54, 11 -54", 6, "#7A2E1A") +
  dots("-42 -78, 42 -78", 8, ink) +
  dots("-39 -81, 45 -81", 3, "#fff") +
  dots("-62 -54, 62 -54", 11, "#F58A5A", { opacity: 0.6 }) +
  line("M-14-24Q0-14 14-24", ink, 5) +
  (stage > 3 ? coins("-84 0, 84 0, -104 -4, 104 -4", 16) : "");

/**
 * The top of n steps lies at -14 - 18 * (n - 1): -14, -32, -50 and -68 for one to four. The `lift`
 * values and the feet of the pillars in `halls` are matched to these heights, so change them
 * together.
 */
const steps = (width: number, count: number): string =>
  Array.from({ length: count }, (_, i) => {
    // Each step is 20 shorter at either end than the one below: `steps(350, 4)` gives 350, 310,
    // 270 and 230. The count must stay small enough that the width does not fall to zero.
    const w = width - i * 40;
    // A step is 20 high but rises by only 18, so it covers the upper 2 of the step before it and
    // leaves no gap.
    return rect(-w / 2, -14 - i * 18, w, 20, 4, i % 2 ? paleStone : deepStone, inked);
  }).join("");

/**
 * Its 0, 0 is the foot of the post, and the tip of its roof is 64 above. The glow comes first so
 * that it lies behind the lamp.
 */
const lantern = (x: number, y: number): string =>
  at(
    x,
    y,
    glow(0, -30, 46, 46, "#FFC45A", 0.8) +
      rect(-7, -18, 14, 20, 2, stone, fine) +
      rect(-17, -44, 34, 28, 5, "#FFE08A", fine) +
      path("M-26-42L0-64L26-42Z", roofTiles, fine),
  );

/**
 * Two bricks with a third across their seam, 60 wide and 32 high, standing on x, y. Piles can be
 * stacked: `plankCart` sets its third one midway between two others and 30 higher.
 */
const bricks = (x: number, y: number): string =>
  at(
    x,
    y,
    rect(-30, -16, 30, 16, 3, brick, fine) +
      rect(0, -16, 30, 16, 3, brick, fine) +
      rect(-15, -32, 30, 16, 3, brick, fine),
  );

/**
 * `y` is the line of the eaves, `half` their reach to either side, and `rise` the height of the
 * ridge above them. `roof(160, -250, 76, …)` has eaves from -160 to 160 and a ridge at -326 that
 * reaches 0.36 of that, 57.6 to each side. The tile lines start within 0.3 of `half`, so they stay
 * under the ridge.
 */
const roof = (half: number, y: number, rise: number, tiles: typeof gold): string =>
  path(
    `M${-half} ${y}Q${-half * 0.6} ${y - rise * 0.3} ${-half * 0.36} ${y - rise}H${half * 0.36}Q${half * 0.6} ${y - rise * 0.3} ${half} ${y}L${half - 8} ${y + 16}Q0 ${y + 2} ${-half + 8} ${y + 16}Z`,
    tiles,
    inked,
  ) +
  line(
    [-0.5, -0.25, 0, 0.25, 0.5]
      .map((x) => `M${half * x * 0.6} ${y - rise + 8}L${half * x * 1.1} ${y + 2}`)
      .join(""),
    ink,
    3,
    { opacity: 0.3 },
  );

/**
 * Up is negative, so `top` must be the smaller number or the height comes out negative: -50 and
 * -256 make pillars 206 high. `half` is measured to the middle of a pillar.
 */
const pillars = (half: number, foot: number, top: number): string =>
  [-half, half].map((x) => rect(x - 10, top, 20, foot - top, 3, cinnabar, inked)).join("");

/**
 * The cloth flies to the right of its pole by 40. That is why stage 4 places the poles at -206 and
 * 166: the two banners then cover -206 to -166 and 166 to 206, evenly about the middle.
 */
const banner = (x: number, y: number): string =>
  rod(`M${x} ${y}V${y - 150}`, "#8E4E24", 6) +
  path(`M${x} ${y - 146}h40l-10 18 10 18h-40Z`, cinnabar, fine);

/** What stands behind the figure, and on what. The figure's foot is `lift` above the ground. */
const halls: Record<Stage, { lift: number; scale: number; back: string; front: string }> = {
  1: {
    lift: 16,
    scale: 0.78,
    back: shadow(100) + rod("M-92 0V-150M92 0V-150M-104-118H104", "#C9B25E", 7) + steps(180, 1),
    front: bricks(-84, 10) + bricks(88, 12),
  },
  2: {
    lift: 36,
    scale: 0.95,
    back: shadow(124) + steps(236, 2),
    front: lantern(-112, 6) + lantern(112, 6),
  },
  3: {
    lift: 54,
    scale: 1,
    back:
      shadow(146) +
      steps(290, 3) +
      rect(-104, -250, 208, 200, 4, vertical("#2A5F78", "#163E53")) +
      pillars(112, -50, -256) +
      roof(160, -250, 76, roofTiles) +
      circle(0, -334, 13, gold, inked),
    front: lantern(-138, 8) + lantern(138, 8),
  },
  4: {
    lift: 72,
    scale: 1.12,
    back:
      shadow(172) +
      glow(0, -220, 230, 220, "#FFD978", 0.55) +
      banner(-206, 4) +
      banner(166, 4) +
      steps(350, 4) +
      rect(-124, -300, 248, 234, 4, vertical("#7A2A20", "#3E1410")) +
      pillars(132, -68, -302) +
      roof(190, -292, 62, gold) +
      rect(-70, -392, 140, 46, 4, darkWood, inked) +
      roof(126, -386, 62, gold) +
      circle(0, -460, 16, jade, inked),
    front: lantern(-160, 10) + lantern(160, 10),
  },
};

/**
 * Width, height above the ground and depth below it. They must hold the hall as well as the
 * figure: at stage 4 the jade ball ends at -476, within 490, and the banners at 206, within half
 * of 430.
 */
const ROOM: Record<Stage, Prop["room"]> = {
  1: [260, 190, 34],
  2: [300, 260, 36],
  3: [350, 360, 42],
  4: [430, 490, 50],
};

/**
 * The room depends on the stage alone, so a figure has to fit the hall of each stage and must
 * stand on 0, 0.
 */
const wonder = (stage: Stage, figure: (stage: Stage) => string): Prop => ({
  room: ROOM[stage],
  // The drawing is made at the call, not when the table is built.
  draw: () => {
    const { lift, scale, back, front } = halls[stage];
    // What comes later is painted on top: the hall, the figure, then lanterns or bricks before it.
    // The figure is scaled about its foot and then lifted: the top coin of the fourth basin,
    // ending at -180, comes to -180 * 1.12 - 72 = -273.6, below the eaves at -292.
    return back + at(0, -lift, figure(stage), { scale }) + front;
  },
});

/** Where one is to stand: staked out, with the first bricks. */
const wonderSite = (): string =>
  shadow(104) +
  ellipse(0, -4, 96, 30, vertical("#C9A46A", "#8A6A3E"), inked) +
  rod("M-84-2V-52M84-2V-52M-30-20V-62M40-20V-62", "#C9B25E", 6) +
  line("M-84-44Q-56-34-30-54Q6-44 40-54Q60-34 84-44", "#E24A32", 5) +
  bricks(-34, 8) +
  bricks(36, 4) +
  path("M-12-84H58V-46H-12Z", wood, inked) +
  line("M2-70H44M2-58H30", "#FFF0C8", 5);

/**
 * The centre is at -r + 6, so a wheel of any size touches the ground at 6. The spokes reach 0.6 r
 * from the centre and so end just inside the pale disc of 0.62 r.
 */
const wheel = (x: number, r: number, tyre: typeof gold): string =>
  circle(x, -r + 6, r, tyre, inked) +
  circle(x, -r + 6, r * 0.62, "#FFF0C8", fine) +
  line(
    `M${x} ${-r * 1.6 + 6}V${-r * 0.4 + 6}M${x - r * 0.6} ${-r + 6}H${x + r * 0.6}`,
    "#6E3A1A",
    5,
  ) +
  circle(x, -r + 6, 6, gold, fine);

/** Planks on two wheels, high with bricks. */
const plankCart = (): string =>
  shadow(98) +
  rod("M72-40L116-16", "#A9672F", 8) +
  bricks(-36, -54) +
  bricks(28, -54) +
  bricks(-4, -84) +
  rect(-88, -58, 168, 22, 4, wood, inked) +
  line("M-44-56V-40M0-56V-40M44-56V-40", "#6E3A1A", 4) +
  wheel(-46, 24, darkWood) +
  wheel(36, 24, darkWood);

/** Copper and bells: one hears it from afar. */
const bellCart = (): string =>
  shadow(104) +
  rod("M74-46L118-18", "#D99A48", 9) +
  bricks(-24, -74) +
  bricks(34, -74) +
  path("M-92-84H84L70-34H-78Z", bronze, inked) +
  line("M-84-66H78", "#6E3E14", 5) +
  path("M-20-62H12L6-42H-14Z", jade, fine) +
  rod("M-84-84V-142", "#D99A48", 7) +
  path("M-84-140H-40L-52-128L-40-116H-84Z", cinnabar, fine) +
  [-66, -34, 30, 58]
    .map((x) => circle(x, -34, 9, gold, fine) + dots(`${x} -31`, 2.5, ink))
    .join("") +
  wheel(-44, 27, bronze) +
  wheel(38, 27, bronze);

/**
 * `satisfies` checks the entries but keeps their exact names in the type. The digit in a name is
 * the stage and must agree with the argument beside it.
 */
export const wonders = {
  plankCart: { room: [250, 134, 28], draw: plankCart },
  bellCart: { room: [256, 156, 30], draw: bellCart },
  wonderSite: { room: [220, 100, 40], draw: wonderSite },
  basin1: wonder(1, basin),
  basin2: wonder(2, basin),
  basin3: wonder(3, basin),
  basin4: wonder(4, basin),
  coinTree1: wonder(1, coinTree),
  coinTree2: wonder(2, coinTree),
  coinTree3: wonder(3, coinTree),
  coinTree4: wonder(4, coinTree),
  luckyCat1: wonder(1, luckyCat),
  luckyCat2: wonder(2, luckyCat),
  luckyCat3: wonder(3, luckyCat),
  luckyCat4: wonder(4, luckyCat),
  goldPig1: wonder(1, goldPig),
  goldPig2: wonder(2, goldPig),
  goldPig3: wonder(3, goldPig),
  goldPig4: wonder(4, goldPig),
} satisfies PropTable;
