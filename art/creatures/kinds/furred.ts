/*
 * Each exported function turns a Look into the limbs of one furred creature, drawn as SVG and
 * listed from back to front. Far legs come before the body and near ones after it, and ears come
 * before the head so that it covers their roots. Coats take their colours from the tone, while
 * noses, coins and other props partly use fixed ones. Parts that belong together, such as a paw
 * and what it holds, share one limb and so one joint. The functions keep no state, but positions
 * are repeated across calls, so moving a face or prop means changing several numbers.
 */
import { at, circle, ellipse, ink, path, rect, vertical } from "../../svg";
import { coat, front, leg, line, tube } from "../coat";
import { cheeks, eyes, snout } from "../face";
import { cinnabar, gold } from "../finery";
import type { Look } from "../look";
import { limb, type Limb } from "../puppet";

/** Awakened, it has three tails. */
export function fox(look: Look): Limb[] {
  const { tone, edge } = look;
  // The x is the middle of the paw: 34 gives a bar from 24 to 44. The corner radius of 10 is half
  // the width, which rounds the ends fully, and the bar runs from y -44 to 2, just past the ground
  // line.
  const paw = (x: number) => front(look, rect(x - 10, -44, 20, 46, 10, tone.fur, edge));
  // The pale tip is a rough zigzag block reaching x -130 and y -150, beyond the tail's own
  // outline. It is handed to coat as a marking and relies on coat to keep it within the fur, so it
  // should not be added as a separate shape.
  const tail = coat(
    look,
    "M-28-12C-64 0-114-18-118-64C-121-102-98-128-68-138C-76-116-62-102-58-84C-54-64-42-52-24-46Q-8-30-28-12Z",
    tone.fur,
    path("M-130-70L-104-82L-96-70L-82-88L-70-78L-50-100V-150H-130Z", tone.belly),
  );
  // The inner shift brings the tail's root from (-30, -24) to the origin, the turn happens there,
  // and the outer shift puts it back, so the root stays on the joint. With 30 degrees, the point
  // (-118, -64) becomes (-88, -40), turns, and lands near (-86, -103), which fans the tail
  // upwards.
  const turned = (turn: number) => at(-30, -24, at(30, 24, tail), { rotate: turn });
  // The extra tails are painted first, the most turned one at the very back, and the plain tail
  // covers both. All three sit in one limb and so share its joint. Stages other than 3 get the
  // plain tail alone.
  return [
    limb("tail", [-30, -24], (look.stage === 3 ? turned(30) + turned(15) : "") + tail),
    limb("legFar", [50, -8], ellipse(52, -4, 16, 8, tone.dark, edge)),
    limb("legNear", [-36, -8], ellipse(-40, -4, 20, 9, tone.light, edge)),
    limb(
      "body",
      [0, -14],
      coat(
        look,
        "M-14-84C-42-66-54-36-52-14Q-50 0-32 0H34Q52 0 52-16C52-42 44-66 30-84Z",
        tone.fur,
        front(look, path("M-10-90C-14-56 0-40 12-32C24-42 34-60 30-90Z", tone.belly)),
      ),
    ),
    limb("armFar", [34, -36], paw(34)),
    limb("armNear", [-8, -36], paw(-8)),
    limb(
      "ears",
      [8, -146],
      path("M-46-130L-52-196Q-22-184-6-152Z", tone.fur, edge) +
        path("M22-152Q40-184 62-194L62-128Z", tone.fur, edge) +
        front(
          look,
          path("M-38-146L-41-178Q-26-168-18-154ZM34-154Q42-168 52-178L54-142Z", tone.deep),
        ),
    ),
    limb(
      "head",
      [8, -78],
      coat(
        look,
        "M6-160C42-160 64-140 66-112C76-108 84-100 90-90C78-86 68-86 60-88C46-74 28-68 10-68C-10-68-30-74-42-88C-52-86-64-86-74-90C-68-102-60-108-52-112C-50-140-30-160 6-160Z",
        tone.fur,
        front(look, path("M-80-80C-40-112-8-106 12-86C30-106 56-108 96-80L60-60H-50Z", tone.belly)),
      ) +
        cheeks(look, 12, -94, 44) +
        snout(look, 14, -92),
    ),
    eyes(look, 12, -112, 28),
  ];
}

/** Beckons with one paw. */
export function cat(look: Look): Limb[] {
  const { tone, edge } = look;
  // Four separate strokes in one path. They reach x 82 while the head outline ends at 76, so they
  // are added after the coat instead of being passed to it as a marking.
  const whiskers = "M-32-94L-56-100M-32-86L-54-82M58-94L82-100M58-86L80-82";
  // The raised paw is the limb named weapon; it comes before the head, while the other paw comes
  // last and lies over the body. That last ellipse is drawn at (0, 0) and then placed, so its tilt
  // of -24 turns it about its own middle without moving it.
  return [
    limb(
      "tail",
      [-44, -16],
      tube(look, "M-44-16C-84-8-100-36-86-58C-78-70-66-84-78-100", 16, tone.dark, "12 13"),
    ),
    limb(
      "body",
      [0, -14],
      coat(
        look,
        "M-20-84C-48-66-60-36-58-14Q-56 0-38 0H42Q60 0 60-16C60-42 48-68 34-84Z",
        tone.fur,
        front(look, ellipse(8, -34, 34, 32, tone.belly)),
      ),
    ),
    limb(
      "weapon",
      [40, -58],
      tube(look, "M40-58C64-56 84-70 90-94", 20, tone.dark) + circle(91, -104, 17, tone.fur, edge),
    ),
    limb(
      "ears",
      [8, -150],
      path("M-56-126L-54-186Q-26-180-6-156Z", tone.fur, edge) +
        path("M22-158Q44-180 66-186L70-124Z", tone.fur, edge) +
        front(
          look,
          path("M-46-144L-44-170Q-30-166-18-156ZM34-156Q46-166 57-170L60-140Z", "#F59A8C"),
        ),
    ),
    limb(
      "head",
      [8, -78],
      coat(
        look,
        "M6-164C50-164 76-142 76-114C76-84 46-70 8-70C-32-70-62-84-62-114C-62-142-38-164 6-164Z",
        tone.fur,
        path("M-4-170H4L2-138H-2ZM-26-168H-16L-14-144H-18ZM16-170H26L20-144H16Z", tone.deep) +
          front(look, ellipse(14, -88, 26, 18, tone.belly)),
      ) +
        front(look, line(whiskers, ink, 3)) +
        cheeks(look, 14, -96, 48) +
        snout(look, 14, -96),
    ),
    eyes(look, 14, -114, 30),
    limb(
      "armNear",
      [-36, -58],
      at(-34, -42, ellipse(0, 0, 15, 22, tone.fur, edge), { rotate: -24 }),
    ),
  ];
}

export function tiger(look: Look): Limb[] {
  const { tone, edge } = look;
  // The calls with -10 and 78 centre the ears on 34, the x of their joint. The inner disc sits 2
  // lower than the outer one, which leaves a thicker rim of fur on top.
  const ear = (x: number) =>
    circle(x, -148, 19, tone.fur, edge) + front(look, circle(x, -146, 10, tone.deep));
  // Depth comes from order, size and colour: far legs are listed before the body with 13 and the
  // shade tone, near legs after it with 15 and no colour given. The belly ellipse goes to coat
  // without front, unlike the bellies of the upright creatures here, because this body is seen
  // from the side.
  return [
    limb(
      "tail",
      [-60, -62],
      tube(look, "M-56-56C-92-50-112-76-100-104C-94-118-78-120-72-108", 17, tone.dark, "12 11"),
    ),
    limb("legFar", [-26, -36], leg(look, -24, -40, 13, tone.shade)),
    limb("armFar", [46, -36], leg(look, 46, -44, 13, tone.shade)),
    limb(
      "body",
      [-8, -30],
      coat(
        look,
        "M-70-58C-72-92-34-100 8-98C44-96 60-78 58-54C56-28 32-20-6-20C-48-20-68-28-70-58Z",
        tone.fur,
        path("M-52-104L-46-64L-36-104ZM-28-110L-22-66L-12-110ZM-74-66L-50-54L-74-50Z", tone.deep) +
          ellipse(0, -16, 48, 14, tone.belly),
      ),
    ),
    limb("legNear", [-50, -36], leg(look, -50, -42, 15)),
    limb("armNear", [18, -36], leg(look, 18, -42, 15)),
    limb("ears", [34, -146], ear(-10) + ear(78)),
    limb(
      "head",
      [30, -72],
      coat(
        look,
        "M34-164C78-164 96-140 96-116C106-112 108-102 104-94C98-94 94-92 90-88C76-68 56-62 34-62C10-62-12-70-24-88C-28-92-34-94-40-94C-42-104-38-112-30-116C-30-140-10-164 34-164Z",
        tone.fur,
        path(
          "M30-170H42L38-136H34ZM6-168L20-168L24-144ZM52-168L66-168L48-144ZM-44-112L-14-108L-44-102ZM112-112L82-108L112-102Z",
          tone.deep,
        ) + front(look, ellipse(40, -80, 32, 22, tone.belly)),
      ) +
        cheeks(look, 40, -94, 46) +
        snout(look, 42, -92),
    ),
    eyes(look, 40, -112, 29),
  ];
}

export function wolf(look: Look): Limb[] {
  const { tone, edge } = look;
  // The head outline mixes straight segments with curves, and its corners are the tufts of fur, so
  // smoothing the points would lose them. The order of legs and body follows the tiger's, and the
  // belly is again passed without front. This is the one creature here that has a snout but no
  // cheeks.
  return [
    limb(
      "tail",
      [-54, -66],
      coat(
        look,
        "M-46-76C-70-92-98-88-126-64C-116-62-112-58-108-52C-96-54-92-48-88-42C-76-44-62-42-48-52Q-34-64-46-76Z",
        tone.fur,
        path("M-130-40L-104-76L-98-60L-88-72V-30H-130Z", tone.belly),
      ),
    ),
    limb("legFar", [-26, -40], leg(look, -26, -48, 10, tone.shade)),
    limb("armFar", [42, -40], leg(look, 42, -48, 10, tone.shade)),
    limb(
      "body",
      [-8, -36],
      coat(
        look,
        "M-64-66C-62-92-30-94 6-100C40-104 58-84 56-62C54-38 38-28 14-30C-6-32-20-40-38-36C-56-34-66-46-64-66Z",
        tone.fur,
        ellipse(4, -28, 50, 14, tone.belly),
      ),
    ),
    limb("legNear", [-48, -42], leg(look, -48, -52, 12)),
    limb("armNear", [18, -42], leg(look, 18, -48, 11)),
    limb(
      "ears",
      [32, -144],
      path("M-18-132L-26-198Q4-188 18-154Z", tone.fur, edge) +
        path("M44-154Q62-186 86-196L82-130Z", tone.fur, edge) +
        front(look, path("M-9-150L-14-180Q2-172 9-156ZM56-156Q64-172 76-180L74-146Z", tone.deep)),
    ),
    limb(
      "head",
      [28, -80],
      coat(
        look,
        "M32-162C62-162 82-148 88-124L108-118L94-102L104-86L84-80L82-62L62-62L50-44L34-54L14-46L6-62L-16-62L-18-80L-40-84L-28-102L-42-116L-22-124C-16-148 4-162 32-162Z",
        tone.fur,
        front(
          look,
          path("M-50-80C-20-112 16-118 36-98C54-118 84-112 116-80V-30H-50Z", tone.belly) +
            path("M32-166L40-124L48-166Z", tone.deep),
        ),
      ) + snout(look, 40, -90),
    ),
    eyes(look, 38, -112, 27),
  ];
}

/** Sits like the stone lions at a gate, one paw on a ball. */
export function lion(look: Look): Limb[] {
  const { tone, edge } = look;
  // One fill serves the curls, the tail tuft and, when the look shows the back, the whole head, so
  // that the face colour does not appear among the curls from behind.
  const mane = vertical(tone.light, tone.deep);
  // Drawn around the origin, so that placing it is a plain shift and the swirl stays upright at
  // every spot on the ring.
  const curl =
    circle(0, 0, 23, mane, edge) + line("M-9 6C-12-10 10-12 10 2C9 10-2 8-2 1", ink, 4, 0.55);
  // The index runs from 0 to 10, so the ring closes without putting a second curl on the first.
  // Neighbours are at most about 34 apart and each is 46 wide, so they overlap all the way round;
  // far fewer curls would leave gaps.
  const curls = Array.from({ length: 11 }, (_, i) => {
    // The angle is in radians: a step of about 32.7 degrees, with 0.2 added so that no curl sits
    // exactly level at the right.
    const turn = (i * Math.PI * 2) / 11 + 0.2;
    // The ring is an ellipse around (8, -108), close to the middle of the head, with radii of 60
    // and 54. The first curl lands near (66.8, -97.3). If the head moves, these numbers must
    // follow it.
    return at(8 + 60 * Math.cos(turn), -108 + 54 * Math.sin(turn), curl);
  }).join("");
  // With its centre at -22 and a radius of 23 the ball rests on the ground, and its top at -45
  // meets the end of the arm at (62, -46).
  const ball =
    circle(64, -22, 23, cinnabar, edge) +
    line("M42-26Q64-12 86-26M56-44Q46-20 58 0M74-44Q84-20 70 0", "#FFE08A");
  // The ball is painted before the arm in the same limb, so the paw lies on top and both move
  // together. Within the head limb the curls come first and the head covers their inner halves,
  // which leaves only the outer part showing as a mane.
  return [
    limb(
      "tail",
      [-44, -20],
      tube(look, "M-44-18C-76-14-94-34-86-58", 13, tone.dark) +
        path("M-84-50C-112-56-114-84-100-108C-96-96-88-94-82-106C-62-92-62-62-84-50Z", mane, edge),
    ),
    limb(
      "body",
      [0, -14],
      coat(
        look,
        "M-20-84C-50-66-62-36-60-14Q-58 0-40 0H42Q60 0 60-16C60-42 48-68 34-84Z",
        tone.fur,
        front(look, ellipse(12, -44, 26, 36, tone.belly)),
      ),
    ),
    limb("armFar", [36, -54], ball + tube(look, "M34-56C46-58 56-54 62-46", 17, tone.dark)),
    limb("armNear", [-4, -48], leg(look, -4, -50, 12)),
    limb(
      "head",
      [8, -70],
      curls +
        coat(
          look,
          "M8-154C40-154 58-134 58-108C58-80 38-64 8-64C-24-64-42-80-42-108C-42-134-24-154 8-154Z",
          look.back ? mane : tone.fur,
          front(look, ellipse(16, -82, 26, 18, tone.belly)),
        ) +
        cheeks(look, 14, -94, 38) +
        snout(look, 16, -94),
    ),
    eyes(look, 14, -112, 25),
  ];
}

/** Stands upright, with a pale moon on its chest. */
export function bear(look: Look): Limb[] {
  const { tone, edge } = look;
  // The inner disc takes the belly tone and goes through front, while the fur disc does not,
  // because an ear shows its fur from either side.
  const ear = (x: number) =>
    circle(x, -160, 17, tone.fur, edge) + front(look, circle(x, -158, 9, tone.belly));
  // The near arm is listed last and passes over the body and head, while the far arm is hidden
  // behind them at the shoulder. The moon lies between two curves that share their end points: at
  // x 12 the upper one dips to -60 and the lower to -44, so it is 16 thick there.
  return [
    limb("legFar", [40, -24], leg(look, 38, -26, 20, tone.shade)),
    limb("armFar", [58, -84], tube(look, "M56-82C82-78 92-60 92-42", 27, tone.dark)),
    limb("tail", [-70, -30], circle(-76, -30, 14, tone.fur, edge)),
    limb("legNear", [-36, -24], leg(look, -38, -26, 22)),
    limb(
      "body",
      [0, -20],
      coat(
        look,
        "M-22-112C-66-92-84-58-78-30C-74-12-52-8 0-8S78-12 80-32C84-62 72-92 40-112Z",
        tone.fur,
        front(look, path("M-34-80Q10-40 62-80Q60-46 12-44Q-34-48-34-80Z", tone.belly)),
      ),
    ),
    limb("ears", [8, -156], ear(-38) + ear(56)),
    limb(
      "head",
      [8, -98],
      coat(
        look,
        "M8-174C46-174 68-156 70-130C72-102 46-90 10-90C-28-90-54-102-52-130C-50-156-30-174 8-174Z",
        tone.fur,
        front(look, ellipse(16, -106, 28, 20, tone.belly)),
      ) +
        cheeks(look, 14, -116, 46) +
        snout(look, 16, -118),
    ),
    eyes(look, 14, -132, 28, 0.9),
    limb("armNear", [-52, -84], tube(look, "M-52-82C-78-76-84-58-80-38", 28, tone.dark)),
  ];
}

/** Long and slim, with a dark mask and a coin that he is about to lose. */
export function weasel(look: Look): Limb[] {
  const { tone, edge, fine } = look;
  // The pink disc is set 1 to the right and 3 down, so the rim of fur is thickest at the upper
  // left.
  const ear = (x: number) =>
    circle(x, -152, 17, tone.fur, edge) + front(look, circle(x + 1, -149, 9, "#F7A99A"));
  // The square hole is centred on the coin: it starts at (9, -49) and is 14 wide, which puts its
  // middle at (16, -42). Change both shapes together.
  const coin = circle(16, -42, 21, gold, edge) + rect(9, -49, 14, 14, 2, "#8A4A0A", fine);
  // The two dark ellipses of the mask lie at x -12 and 42, centred on 15, the x given to the eyes.
  // They are part of the coat, so the eyes are painted over them. The coin comes after the body
  // but before its paw, whose left side at x 31 overlaps the coin's rim at 37 and seems to hold
  // it.
  return [
    limb(
      "tail",
      [-30, -16],
      coat(
        look,
        "M-26-4C-66 10-112-6-118-48C-121-74-112-96-96-106C-84-92-88-70-78-56C-66-42-44-44-28-38Z",
        tone.fur,
        path("M-130-66L-112-74L-102-64L-92-78L-70-70V-120H-130Z", tone.deep),
      ),
    ),
    limb("legNear", [-16, -6], ellipse(-18, -3, 20, 9, tone.light, edge)),
    limb("legFar", [36, -6], ellipse(38, -3, 18, 9, tone.dark, edge)),
    limb(
      "body",
      [0, -12],
      coat(
        look,
        "M-18-100C-32-72-40-42-38-18Q-36-4-18-4H30Q48-4 50-18C52-44 46-74 36-100Z",
        tone.fur,
        front(look, path("M-8-104C-16-64-12-26 10-14C32-26 38-64 30-104Z", tone.belly)),
      ),
    ),
    limb("ears", [8, -142], ear(-32) + ear(50)),
    limb(
      "head",
      [8, -90],
      coat(
        look,
        "M10-164C42-164 62-146 64-122C74-116 80-108 82-100C66-86 42-80 14-80C-16-80-40-86-56-100C-54-108-50-116-44-122C-42-146-22-164 10-164Z",
        tone.fur,
        front(
          look,
          path("M-60-98C-36-112-10-112 14-106C38-112 62-112 90-98L60-70H-40Z", tone.belly) +
            ellipse(-12, -122, 22, 15, tone.deep) +
            ellipse(42, -122, 20, 15, tone.deep),
        ),
      ) +
        cheeks(look, 15, -102, 42) +
        snout(look, 16, -102),
    ),
    eyes(look, 15, -120, 26),
    limb("armFar", [38, -58], front(look, coin + ellipse(42, -46, 11, 9, tone.fur, edge))),
    limb("armNear", [-14, -58], at(-12, -46, ellipse(0, 0, 14, 9, tone.fur, edge), { rotate: 20 })),
  ];
}

/** Mostly ears; keeps a coin that it found. */
export function mouse(look: Look): Limb[] {
  const { tone, edge, fine } = look;
  // The inner disc scales with the ear, 34 giving about 22.4 and 32 about 21.1, so both ears keep
  // the same proportions. Its shift of (2, 3) is small enough to leave fur all the way round.
  const ear = (x: number, y: number, r: number) =>
    circle(x, y, r, tone.fur, edge) + front(look, circle(x + 2, y + 3, r * 0.66, "#F7A99A"));
  // As with the weasel's coin, the hole shares the coin's centre, here (14, -32), and both must
  // move as one.
  const coin = circle(14, -32, 22, gold, edge) + rect(7, -39, 14, 14, 2, "#8A4A0A", fine);
  // The two teeth meet at x 18, the x of the snout, and are painted after it so that they show
  // below the nose. An enemy gets an empty string in their place, which adds nothing to the
  // drawing. In the tooth outline the width of 3 must follow the spread, or the width in fine
  // would replace it.
  return [
    limb(
      "tail",
      [-36, -12],
      tube(look, "M-36-10C-78 2-108-14-98-40C-92-56-74-52-78-40", 8, "#F7A99A"),
    ),
    limb("legNear", [-20, -6], ellipse(-20, -3, 19, 9, "#F7A99A", edge)),
    limb("legFar", [36, -6], ellipse(38, -3, 19, 9, "#F7A99A", edge)),
    limb(
      "body",
      [0, -12],
      coat(
        look,
        "M-14-74C-44-58-52-34-48-16Q-44-4-24-4H32Q52-4 56-18C58-38 50-60 34-74Z",
        tone.fur,
        front(look, ellipse(12, -30, 30, 26, tone.belly)),
      ),
    ),
    limb("ears", [8, -116], ear(-46, -134, 34) + ear(66, -134, 32)),
    limb(
      "head",
      [8, -66],
      coat(
        look,
        "M10-138C46-138 66-118 66-94C66-70 44-56 14-56C-22-56-46-70-46-94C-46-118-26-138 10-138Z",
        tone.fur,
        front(look, ellipse(18, -70, 24, 16, tone.belly)),
      ) +
        cheeks(look, 16, -80, 40) +
        snout(look, 18, -80) +
        front(
          look,
          look.enemy
            ? ""
            : rect(12, -67, 6, 8, 1, "#fff", { ...fine, "stroke-width": 3 }) +
                rect(18, -67, 6, 8, 1, "#fff", { ...fine, "stroke-width": 3 }),
        ),
    ),
    eyes(look, 16, -96, 25),
    limb("armFar", [40, -46], front(look, coin + ellipse(40, -36, 11, 9, tone.fur, edge))),
    limb("armNear", [-14, -46], at(-14, -36, ellipse(0, 0, 14, 9, tone.fur, edge), { rotate: 20 })),
  ];
}

export function rabbit(look: Look): Limb[] {
  const { tone, edge } = look;
  // The ears differ on purpose in shape: the first stands upright, while the second climbs to y
  // -204 and folds over to the right. Only the upright one has a pink lining, so a new outline for
  // it needs a matching lining. The front paws are ellipses drawn at the origin and tilted 34
  // degrees in opposite directions, each about its own middle.
  return [
    limb("tail", [-56, -28], circle(-60, -28, 19, tone.belly, edge)),
    limb("legNear", [-24, -8], ellipse(-22, -5, 28, 12, tone.fur, edge)),
    limb("legFar", [40, -8], ellipse(44, -5, 26, 12, tone.fur, edge)),
    limb(
      "body",
      [0, -12],
      coat(
        look,
        "M-16-80C-50-64-64-40-60-20Q-56-4-30-4H42Q62-4 64-22C66-42 54-66 36-80Z",
        tone.fur,
        front(look, ellipse(12, -32, 38, 28, tone.belly)),
      ),
    ),
    limb(
      "ears",
      [8, -140],
      path("M-28-136C-52-172-52-218-32-222C-10-222 0-178-2-142Z", tone.fur, edge) +
        path(
          "M18-144C20-178 34-206 56-204C84-200 96-176 92-150C80-160 66-166 58-168C54-158 50-150 46-138Z",
          tone.fur,
          edge,
        ) +
        front(look, path("M-24-150C-38-178-38-206-30-208C-18-206-12-174-12-150Z", "#F7A99A")),
    ),
    limb(
      "head",
      [8, -74],
      coat(
        look,
        "M8-150C46-150 68-130 68-106C68-80 44-66 10-66C-26-66-52-80-52-106C-52-130-28-150 8-150Z",
        tone.fur,
        front(look, ellipse(16, -80, 24, 16, tone.belly)),
      ) +
        cheeks(look, 14, -88, 42) +
        snout(look, 16, -90),
    ),
    eyes(look, 14, -106, 28),
    limb("armFar", [46, -56], at(46, -46, ellipse(0, 0, 11, 17, tone.fur, edge), { rotate: 34 })),
    limb(
      "armNear",
      [-24, -56],
      at(-22, -46, ellipse(0, 0, 12, 18, tone.fur, edge), { rotate: -34 }),
    ),
  ];
}

export function monkey(look: Look): Limb[] {
  const { tone, edge, fine } = look;
  // A fixed colour for the face, hands and feet, so these stay the same whatever tone the look
  // brings.
  const skin = "#FFDDB4";
  // With -56 and 72 the ears centre on 8, the x of their joint, and most of each disc sticks out
  // beyond the head.
  const ear = (x: number) =>
    circle(x, -112, 20, tone.fur, edge) + front(look, circle(x, -112, 11, "#F7B08E"));
  // The crease is an open curve, and its fill is none because SVG would otherwise fill the area
  // between its ends. The leaf comes last and covers the top of the crease.
  const peach =
    path(
      "M98-78C80-82 76-104 92-112C98-114 102-110 104-106C108-112 114-114 120-110C132-100 124-80 106-78Z",
      "#FF9E8C",
      edge,
    ) +
    path("M104-106Q106-94 100-88", "none", fine) +
    path("M104-108C112-122 124-122 130-116C124-106 112-102 104-108Z", "#7CC54A", fine);
  // In the raised arm the hand is painted after the peach, and the peach after the arm, so the
  // fingers seem to close around the fruit. That limb comes before the body, which hides the
  // shoulder. The near arm comes last, with its hand placed over the end of the tube at (-50,
  // -28).
  return [
    limb(
      "tail",
      [-36, -16],
      tube(look, "M-36-14C-84-8-108-34-98-62C-90-84-62-78-66-60C-70-48-84-52-82-62", 11, tone.dark),
    ),
    limb("legNear", [-26, -10], ellipse(-24, -4, 25, 11, skin, edge)),
    limb("legFar", [36, -10], ellipse(42, -4, 25, 11, skin, edge)),
    limb(
      "weapon",
      [40, -64],
      tube(look, "M40-62C62-46 84-52 96-66", 18, tone.dark) +
        peach +
        circle(98, -70, 12, skin, edge),
    ),
    limb(
      "body",
      [0, -12],
      coat(
        look,
        "M-12-84C-40-66-50-38-46-18Q-42-4-22-4H34Q52-4 54-20C56-42 46-68 30-84Z",
        tone.fur,
        front(look, ellipse(10, -34, 27, 28, tone.belly)),
      ),
    ),
    limb("ears", [8, -112], ear(-56) + ear(72)),
    limb(
      "head",
      [8, -74],
      coat(
        look,
        "M-8-152C-6-164 4-172 16-174C12-166 14-160 18-154C50-152 70-134 70-110C70-84 46-68 10-68C-28-68-54-84-54-110C-54-134-36-150-8-152Z",
        tone.fur,
        front(
          look,
          path(
            "M14-124C26-146 60-140 58-112C66-92 48-74 14-74C-20-74-40-92-32-112C-34-140 2-146 14-124Z",
            skin,
          ),
        ),
      ) +
        cheeks(look, 14, -94, 36) +
        snout(look, 15, -94),
    ),
    eyes(look, 14, -112, 23),
    limb(
      "armNear",
      [-34, -66],
      tube(look, "M-32-64C-56-58-62-42-50-28", 19, tone.dark) + circle(-46, -22, 13, skin, edge),
    ),
  ];
}
