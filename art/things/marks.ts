/*
 * Draws small marks as SVG strings and sets them on other drawings. The entries of the table are
 * functions, called when marked() or emblazoned() needs one; marked() appends the mark beside the
 * middle of a drawing, emblazoned() first covers the middle of a badge with a disc. Marks are
 * drawn about 0, 0 so that both can place them by a simple shift. Within a mark, later parts cover
 * earlier ones. Open strokes get their dark edge from two(), and the star-shaped marks share
 * star5().
 */
import { at, ink } from "../svg";
import {
  around,
  azure,
  both,
  box,
  cinnabar,
  copper,
  disc,
  flame,
  gold,
  ice,
  jade,
  leaf,
  line,
  oval,
  paper,
  rose,
  shape,
  silver,
  slate,
  star,
  type Material,
  violet,
  wood,
} from "./brush";

/**
 * Gives an open stroke an edge by drawing it twice, the ink 7 wider and first. At the usual width
 * of 4 the ink is 11 wide and shows 3.5 on either side.
 */
const two = (d: string, colour: string, width = 4): string =>
  line(d, ink, width + 7) + line(d, colour, width);

/** Small signs that tell things of one kind apart. Each is about the middle, 30 across. */
export const marks = {
  // The die is drawn straight and turned as a whole, so that the dots keep their places on its
  // face.
  dice: () =>
    at(
      0,
      0,
      box(-11, -11, 22, 22, 5, paper.fill, 4) +
        disc(-5, -5, 2.4, ink, 0) +
        disc(5, 5, 2.4, ink, 0) +
        disc(0, 0, 2.4, cinnabar.main, 0),
      { rotate: 16 },
    ),
  // The teeth reach from y -16 to -8 and the disc has radius 10, so it covers their inner ends. It
  // must come after them.
  gear: () =>
    around(6, box(-3.5, -16, 7, 8, 1, silver.main, 3)) +
    disc(0, 0, 10, silver.fill, 4) +
    disc(0, 0, 3.5, ink, 0),
  leaf: () =>
    shape("M-13 12Q-14-12 13-14Q15 12-9 10Z", leaf.fill, 4) + line("M-12 13L6-7", leaf.dark, 3),
  // Drawn upright and then turned by 40 degrees. The guard follows the blade and covers its lower
  // edge at y 4.
  sword: () =>
    at(
      0,
      0,
      shape("M-4 4V-12L0-17L4-12V4Z", silver.fill, 3.5) +
        box(-9, 3, 18, 5, 2, gold.fill, 3) +
        box(-2.5, 8, 5, 8, 1, wood.fill, 3),
      { rotate: 40 },
    ),
  bone: () =>
    at(
      0,
      0,
      two("M-9 0H9", paper.main, 6) +
        both(disc(12, -4, 5, paper.main, 3.5) + disc(12, 4, 5, paper.main, 3.5)),
      { rotate: -30 },
    ),
  clasp: () => box(-12, -9, 24, 18, 4, copper.fill, 4) + disc(0, 0, 3.5, ink, 0),
  // The shackle is an open stroke whose ends at y -2 vanish behind the body, which starts at -4.
  // The lock below uses the same outlines, so the metals alone tell the two apart: silver on
  // copper here, gold on silver there.
  silverLock: () =>
    two("M-6-2V-8Q-6-14 0-14T6-8V-2", copper.main) + box(-11, -4, 22, 17, 4, silver.fill, 4),
  // The arc ends at x 0.1 and not at 0, because SVG leaves out an arc that returns to its starting
  // point. The gap is too small to notice.
  jadeHoop: () => two("M0-11A11 11 0 1 0 0.1-11", jade.main, 6),
  gown: () => shape("M-5-12H5L15-4L10 3L8 0V13H-8V0L-10 3L-15-4Z", violet.fill, 4),
  clock: () => disc(0, 0, 14, paper.fill, 4) + line("M0-7V0L5 4", ink, 3.5),
  lock: () =>
    two("M-6-2V-8Q-6-14 0-14T6-8V-2", silver.main) + box(-11, -4, 22, 17, 4, gold.fill, 4),
  sigh: () => shape("M-14 4Q-16-6-6-7Q0-16 8-8Q16-6 13 4Q0 10-14 4Z", ice.fill, 4),
  hush: () => disc(0, 0, 14, paper.fill, 4) + line("M-6-6L6 6M6-6L-6 6", cinnabar.main, 5),
  // The arc runs from top to bottom by way of the right side, so the light half lies on the right
  // and the dark disc shows on the left.
  half: () => disc(0, 0, 14, slate.dark, 4) + shape("M0-14A14 14 0 0 1 0 14Z", gold.light, 3.5),
  cup: () => shape("M-12-9H12L8 10H-8Z", cinnabar.fill, 4) + line("M-6-3H6", paper.main, 3.5),
  // The long arc passes below and leaves 18 units open at the top, between x -9 and 9.
  ring: () => two("M-9-6A11 11 0 1 0 9-6", gold.main, 5),
  smoke: () => two("M-6 13Q-14 4-5-2T-6-14M6 13Q-2 4 6-2T6-14", paper.main, 4),
  flag: () => two("M-9 14V-14", wood.main, 4) + shape("M-8-14L14-7L-8 1Z", cinnabar.fill, 4),
  // The cap follows the stem and hides its top; the spots have no outline and have to come after
  // the cap.
  mushroom: () =>
    shape("M-5 0H5L6 13H-6Z", paper.fill, 4) +
    shape("M-15 1Q-12-15 0-15T15 1Z", cinnabar.fill, 4) +
    disc(-4, -6, 2.6, paper.main, 0) +
    disc(6, -5, 2.2, paper.main, 0),
  snore: () => two("M-13-2H-3L-13 12H-3M3-14H12L3-3H12", azure.light, 4),
  umbrella: () =>
    two("M0-6V12Q0 16 6 13", wood.main, 4) +
    shape("M-16 0Q-12-15 0-15T16 0Q8-5 0 0Q-8-5-16 0Z", violet.fill, 4),
  tail: () =>
    shape("M-12 12Q-16-6 0-14Q14-16 13-2Q8-6 5 0Q2 12-12 12Z", flame.fill, 4) +
    shape("M4-14Q14-16 13-2Q9-5 6-2Z", paper.main, 0),
  blank: () => box(-11, -14, 22, 28, 2, paper.fill, 4) + line("M-5 8H5", "#CDBB97", 3),
  stele: () => shape("M-9 14V-6Q-9-14 0-14T9-6V14Z", slate.fill, 4) + line("M0-6V8", paper.main, 3),
  crack: () => two("M-4-14L4-5L-5 2L5 14", paper.main, 3.5),
  brush: () =>
    at(
      0,
      0,
      box(-3, -16, 6, 18, 2, wood.fill, 4) + shape("M-5 2H5Q5 10 0 15Q-5 10-5 2Z", "#2A3A44", 3.5),
      { rotate: 38 },
    ),
  // Arcs of radius 4, 9 and 13 follow each other, one starting where the last ended, so the line
  // widens from the middle outwards.
  swirl: () => two("M2 0A4 4 0 1 0-3 4A9 9 0 1 0-8-6A13 13 0 0 1 13 2", azure.light, 4),
  ticket: () =>
    at(0, 0, box(-15, -9, 30, 18, 3, rose.fill, 4) + line("M5-5V5", paper.main, 3), {
      rotate: -14,
    }),
  salt: () =>
    shape("M-10-8L2-13L12-4L8 11L-8 11Z", ice.fill, 4) +
    line("M2-12L0 0L10 2M0 0L-7 9", "#6FB3D2", 3),
  strings: () => two("M-12-12H12", wood.main, 5) + line("M-8-9V14M0-9V10M8-9V14", paper.main, 3),
  masks: () =>
    shape("M-13-10H13Q13 10 0 14Q-13 10-13-10Z", paper.fill, 4) +
    line("M-6-2H-3M3-2H6M-5 5Q0 9 5 5", ink, 3),
  paint: () =>
    disc(-6, 5, 7, cinnabar.fill, 4) + disc(7, 4, 6, azure.fill, 4) + disc(1, -7, 7, gold.fill, 4),
  // The right disc is drawn second and overlaps the left one by 9 units.
  twin: () => disc(-5, 0, 10, slate.fill, 4) + disc(6, 0, 10, ice.fill, 4),
  price: () =>
    at(
      0,
      0,
      shape("M-14-8H6L14 0L6 8H-14Z", paper.fill, 4) +
        disc(6, 0, 2.5, ink, 0) +
        line("M-9 0H0", cinnabar.main, 3.5),
      { rotate: -20 },
    ),
  seal: () =>
    box(-12, -12, 24, 24, 4, cinnabar.fill, 4) + line("M-5-5H5V5H-5ZM0-5V5", paper.main, 3),
  // The pale disc without an outline serves as the glow, and so it has to stay behind body and
  // wings.
  firefly: () =>
    disc(0, 0, 13, "#FFF6C4", 0) +
    oval(0, 2, 6, 8, gold.fill, 3.5) +
    both(shape("M3-3Q12-12 14-4Q10 1 4 1Z", ice.fill, 3)),
  // The square is painted dark, not cut out, so the thing beneath does not show through the coin.
  coin: () => disc(0, 0, 14, gold.fill, 4) + box(-4, -4, 8, 8, 0, slate.dark, 3),
  boat: () =>
    shape("M-16 2H16Q12 13 0 13T-16 2Z", wood.fill, 4) +
    shape("M-1-15V0H-11Z", paper.fill, 3.5) +
    shape("M2-12V0H10Z", cinnabar.fill, 3.5),
  mud: () => shape("M-15 6Q-14-4-5-3Q-3-12 5-7Q15-8 14 4Q15 12 0 12T-15 6Z", copper.dark, 4),
  // The stroke ends at 8, -8, inside the triangle that follows. Moving one without the other would
  // part the arrow from its shaft.
  turn: () =>
    two("M-11 3A11 11 0 0 1 8-8", leaf.light, 5) + shape("M3-16L16-8L4 0Z", leaf.light, 3.5),
  bubbles: () =>
    disc(-5, 4, 8, ice.fill, 4) + disc(7, -3, 6, ice.fill, 4) + disc(0, -12, 3.5, ice.light, 3),
  wave: () => shape("M-16 10Q-12-12 4-12Q14-12 12-3Q4-8 2 0Q6 8 16 10Z", azure.fill, 4),
  fish: () => shape("M-8 0Q0-11 14 0Q0 11-8 0L-16 8V-8Z", flame.fill, 4) + disc(7, -2, 2, ink, 0),
  drum: () => oval(0, 0, 14, 11, cinnabar.fill, 4) + disc(0, 0, 5, paper.main, 3),
  joy: () => star5(cinnabar) + disc(0, 0, 3.5, gold.main, 0),
  // The same paper disc as in clock and hush; what is drawn inside tells the three apart.
  tick: () => disc(0, 0, 14, paper.fill, 4) + line("M-6 0L-1 6L7-6", jade.dark, 5),
  // The discs overlap in the order given, so the dark head at x 12 lies in front of the wool.
  sheep: () =>
    disc(-6, 2, 7, paper.main, 4) +
    disc(4, -4, 8, paper.main, 4) +
    disc(5, 5, 7, paper.main, 4) +
    disc(12, 0, 4.5, "#54402D", 3),
  moon: () => shape("M4-15A15 15 0 1 0 14 8A12 12 0 0 1 4-15Z", gold.light, 4),
  eyes: () => both(disc(8, 0, 8, paper.main, 4) + disc(7, 1, 3, ink, 0)),
  steps: () => oval(-6, 6, 5, 7, paper.main, 4) + oval(6, -6, 5, 7, paper.main, 4),
  wind: () => two("M-15-6H6Q14-8 9-14M-15 2H12M-15 10H4Q12 11 8 16", ice.light, 4),
  talk: () => shape("M-14-11H14V6H1L-7 14V6H-14Z", paper.fill, 4) + line("M-7-3H7", ink, 3),
  bandage: () =>
    at(0, 0, box(-16, -6, 32, 12, 6, rose.light, 4) + line("M-4 0H-3.9M4 0H4.1", copper.main, 4), {
      rotate: -36,
    }),
  // The beam ends at x 12, which is the middle of the pan that spans 6 to 18; keep them in line.
  scales: () =>
    two("M0-13V11M-12-8H12M-6 13H6", gold.main, 4) +
    both(shape("M6-3H18Q17 5 12 5T6-3Z", gold.fill, 3.5)),
  mirage: () =>
    shape("M-14 4H14V13H-14Z", rose.fill, 4) + shape("M-17 5L0-13L17 5Z", violet.fill, 4),
  drop: () => shape("M0-15Q13 0 10 7Q7 14 0 14T-10 7Q-13 0 0-15Z", azure.fill, 4),
  house: () =>
    box(-10, -2, 20, 14, 1, paper.fill, 4) + shape("M-16 0L0-14L16 0Z", cinnabar.fill, 4),
  chest: () => box(-14, -9, 28, 20, 4, wood.fill, 4) + line("M-12-1H12", gold.main, 4),
  bowl: () =>
    shape("M-15-2H15Q13 12 0 12T-15-2Z", paper.fill, 4) +
    two("M-5-6Q-9-10-4-14M5-6Q1-10 6-14", paper.main, 3),
  shell: () =>
    shape("M0 13L-15-3Q-10-14 0-14T15-3Z", rose.fill, 4) +
    line("M0 9V-9M0 9L-8-7M0 9L8-7", paper.main, 3),
  ear: () => shape("M-8-6Q-6-15 4-14Q13-12 10-2Q8 3 4 5Q4 14-4 12Q-9 8-4 0Z", "#FFDDB4", 4),
  hole: () => disc(-6, -4, 5, ink, 0) + disc(7, 2, 4, ink, 0) + disc(-2, 9, 3, ink, 0),
  note: () => two("M3 6V-13L13-9", paper.main, 4) + oval(-2, 8, 7, 5.5, paper.main, 4),
  // The heads come after the stems and cover their lower ends, at -6, 8 and 10, 5.
  notes: () =>
    two("M-6 8V-11L10-14V5", gold.light, 4) +
    oval(-10, 9, 5, 4, gold.main, 3.5) +
    oval(6, 6, 5, 4, gold.main, 3.5),
  flame: () => shape("M0-16C12-4 13 4 8 11Q0 16-8 11C-14 2-4-3 0-16Z", flame.fill, 4),
  pot: () => shape("M-14-4H14Q14 12 0 12T-14-4Z", slate.fill, 4) + line("M-15-5H15", ink, 5),
  soot: () => star5(slate) + disc(0, 0, 4, ink, 0),
  quilt: () =>
    box(-14, -10, 28, 20, 5, rose.fill, 4) + line("M-4-9V9M5-9V9M-13 0H13", paper.main, 3),
  // Three strokes run right through the middle, so they show as six arms. They bring their own
  // ink, and a later one crosses over those before it.
  flake: () => around(3, two("M0-15V15", ice.light, 3.5)),
  breath: () => shape("M-15 5Q-15-5-6-5Q-3-13 5-9Q15-8 14 4Q6 9 2 4Q-4 11-15 5Z", paper.fill, 4),
  star: () => star5(gold),
  ripple: () => oval(0, 4, 16, 8, azure.fill, 4) + oval(0, 4, 8, 3.5, ice.light, 3),
  arrow: () => shape("M-14-5H2V-13L16 0L2 13V5H-14Z", jade.fill, 4),
  // The sheet has the same measures as the one in blank, written out again here, so a change to
  // one has to be made in the other if they are to stay alike.
  debt: () =>
    box(-11, -14, 22, 28, 2, paper.fill, 4) +
    line("M-5-7H5M-5 0H5", "#86694A", 3) +
    disc(4, 8, 4, cinnabar.main, 0),
  up: () => shape("M0-15L13 0H5V13H-5V0H-13Z", cinnabar.fill, 4),
  deny: () => disc(0, 0, 14, cinnabar.fill, 4) + line("M-7 0H7", paper.main, 5),
  inward: () => shape("M0 14L12 1H5V-13H-5V1H-12Z", slate.fill, 4),
  nines: () => both(disc(8, -4, 6, gold.fill, 4)) + disc(0, 8, 6, gold.fill, 4),
};

/**
 * Stands below the table that uses it. That works because joy, soot and star call it from inside
 * their functions, after the module has loaded; an entry that called it while the table is being
 * built would throw.
 */
const star5 = ({ fill }: Material): string => shape(star(0, 0, 16), fill, 4);

/**
 * Read off the table, so a new mark can be named by callers as soon as it has an entry.
 */
export type Mark = keyof typeof marks;

/** At the lower right, over the thing that it belongs to. */
export const marked = (drawing: string, mark: Mark): string => drawing + at(32, 26, marks[mark]());

/** In the middle of a badge, in place of its star. */
export const emblazoned = (badge: string, mark: Mark): string =>
  badge + disc(0, -10, 21, paper.fill, 4) + at(0, -10, marks[mark](), { scale: 1.08 });
