/*
 * Turns a Look into the sketch of a winged creature, a list of limbs that puppet cuts into movable
 * pieces. Coordinates are those of the whole figure, with the ground at y 0 and what stands above
 * it negative, and joints are given in the same space. The order of the list is the order of
 * drawing, so what must lie behind the body comes before it. The names matter too: puppet picks a
 * limb's carrier by name, and in a figure without a head the body carries eyes and ears.
 */
import { at, circle, ellipse, ink, path, vertical } from "../../svg";
import { bumps, coat, front, line, tube } from "../coat";
import { cheeks, eyes, wideEyes } from "../face";
import type { Look } from "../look";
import { limb, type Limb } from "../puppet";

/**
 * Shared by the beaks, the owl's feet and the crane's bill, so a change here shows on all of them.
 */
const horn = vertical("#FFD95E", "#F0901C");

/** A thin leg with three toes. */
function claw(look: Look, x: number, top: number): string {
  // The leg drops from top to 4 above the ground; the foot is a second stroke from x - 12 to x +
  // 15 that peaks at -6 to meet it. For claw(look, 28, -28) that gives a leg from -28 to -4 and a
  // foot from 16 to 43.
  return tube(look, `M${x} ${top}V-4M${x - 12} -2L${x} -6L${x + 15} -2`, 6, "#F59A2C");
}

/**
 * Drawn around its own 0 0 and then moved, so x and y name a spot on the face and size scales
 * around that spot. The owl's beak, at 14 with size 0.9, has its tip at 14 + 24 * 0.9 = 35.6.
 */
const beak = (look: Look, x: number, y: number, size = 1): string =>
  front(
    look,
    at(
      x,
      y,
      path("M-15-6Q2-18 24 0Q4 6-2 16Q-12 10-15-6Z", horn, look.fine) +
        line("M-10 3Q6 4 22 0", ink, 3),
      { scale: size },
    ),
  );

/**
 * Cheeks and beak are part of the body's drawing because there is no head limb; they move with the
 * body and can't turn alone.
 */
export function sparrow(look: Look): Limb[] {
  const { tone, edge } = look;
  // The legs start at -28 but the body, drawn over them, ends at -18, so their upper ends stay
  // hidden around the joints at -22. The wing follows the body to lie on top of it. As it is
  // called armNear, bareFace may leave it out where it would make the face too small.
  return [
    limb(
      "tail",
      [-50, -66],
      coat(look, "M-40-88L-104-116L-98-94L-118-88L-100-74L-108-58L-46-50Q-24-68-40-88Z", tone.fur),
    ),
    limb("legFar", [26, -22], claw(look, 28, -28)),
    limb("legNear", [-6, -22], claw(look, -6, -28)),
    limb(
      "body",
      [0, -24],
      coat(
        look,
        "M6-138C46-138 70-112 70-78C70-40 44-18 4-18C-36-18-62-40-60-76C-58-112-34-138 6-138Z",
        tone.fur,
        front(
          look,
          path("M70-100C40-118 30-96 24-82C14-96-10-96-20-78C-30-40-10-10 20-10H80Z", tone.belly),
        ),
      ) +
        cheeks(look, 24, -74, 36) +
        beak(look, 30, -80),
    ),
    eyes(look, 25, -94, 23),
    limb(
      "ears",
      [4, -132],
      path(
        "M-4-132C-18-150-40-152-46-168C-26-174-8-164 2-150C6-168 20-178 36-176C26-162 24-148 18-132Z",
        tone.detail,
        edge,
      ),
    ),
    limb(
      "armNear",
      [-30, -84],
      coat(
        look,
        "M-22-92C-46-96-74-82-86-52C-76-54-72-50-70-44C-60-46-56-40-52-34C-32-36-12-58-12-78Z",
        tone.fur,
      ),
    ),
  ];
}

/**
 * The tufts on the head are corners of the body's own outline, up at -182, so there is no ears
 * limb to move them.
 */
export function owl(look: Look): Limb[] {
  const { tone, edge, fine } = look;
  // Middles of five arcs, the lower row shifted by 13 to fall between those above. Each is 24 wide
  // and sags by half of the 16 its control point lies below: [12, -52] gives M0 -52Q12 -36 24 -52,
  // lowest at -44.
  const scales = [
    [-14, -52],
    [12, -52],
    [38, -52],
    [-1, -36],
    [25, -36],
  ].map(([x = 0, y = 0]) => `M${x - 12} ${y}Q${x} ${y + 16} ${x + 12} ${y}`);
  // The body lies between the two wings, after armFar and before armNear. Where fine is spread,
  // stroke has to come after it, since the later key wins: the line keeps its width for the stage
  // and only its colour changes.
  return [
    limb("tail", [-30, -20], path("M-40-34L-70-4L-50 0L-44 8L-26 2L-10-20Z", tone.dark, edge)),
    limb("legFar", [32, -8], ellipse(34, -3, 17, 8, horn, edge)),
    limb("legNear", [-10, -8], ellipse(-8, -3, 17, 8, horn, edge)),
    limb(
      "armFar",
      [62, -88],
      coat(look, "M54-104C82-92 92-58 78-20C66-26 54-40 50-56Z", tone.shade),
    ),
    limb(
      "body",
      [0, -14],
      coat(
        look,
        "M-56-182C-40-168-22-164 6-164C34-164 54-168 70-182C76-158 72-140 70-124C82-70 66-8 8-8C-50-8-68-70-56-124C-60-144-62-160-56-182Z",
        tone.fur,
        front(
          look,
          ellipse(14, -38, 46, 40, tone.belly) +
            path(scales.join(""), "none", { ...fine, stroke: tone.dark }) +
            path(
              "M14-96C4-146-52-146-50-108C-48-80-14-74 14-88C42-74 78-80 80-108C82-146 24-146 14-96Z",
              tone.belly,
              { ...fine, stroke: tone.dark },
            ),
        ),
      ) + beak(look, 14, -90, 0.9),
    ),
    wideEyes(look, 14, -110, 31, 1.3),
    limb(
      "armNear",
      [-48, -96],
      coat(look, "M-40-108C-74-96-88-56-72-16C-60-14-40-40-30-66C-28-82-32-98-40-108Z", tone.fur),
    ),
  ];
}

/**
 * Unlike the sparrow it has a head limb, which carries eyes and crest, so bareFace can show the
 * head without the long neck and legs.
 */
export function crane(look: Look): Limb[] {
  const { tone, edge } = look;
  // The neck belongs to the body and ends near -140, between x 24 and 56; the head turns at 40,
  // -136 in the middle of that end and is drawn later to cover it. The crest may come before the
  // head that carries it, because puppet finds carriers by name and not by position.
  return [
    limb("legFar", [16, -52], claw(look, 18, -60)),
    limb("legNear", [-10, -52], claw(look, -10, -60)),
    limb(
      "tail",
      [-40, -80],
      path(
        "M-26-104C-70-112-102-96-116-62C-98-66-92-60-88-50C-74-56-68-48-62-40C-44-44-24-52-14-66Q-8-88-26-104Z",
        tone.deep,
        edge,
      ),
    ),
    limb(
      "body",
      [0, -56],
      coat(
        look,
        "M-46-84C-40-108-6-114 12-108C30-112 30-126 24-140L56-138C66-110 62-50 14-48C-20-46-50-60-46-84Z",
        tone.fur,
        front(look, path("M40-90C40-70 50-50 70-60V-110Z", tone.belly)) +
          path("M0-150H80V-106C60-92 34-92 8-102Z", tone.deep),
      ),
    ),
    limb(
      "armNear",
      [-4, -90],
      coat(
        look,
        "M8-100C-16-112-56-104-84-74C-72-74-66-70-62-62C-52-66-46-60-42-54C-20-54 8-66 14-84Z",
        tone.fur,
      ),
    ),
    limb(
      "ears",
      [40, -182],
      path("M22-178C14-194 2-198-4-194C-2-184 4-174 14-168Z", tone.deep, edge),
    ),
    limb(
      "head",
      [40, -136],
      front(
        look,
        path("M64-162L122-148L66-140Z", horn, edge) + path("M70-151L112-149", "none", look.fine),
      ) +
        coat(
          look,
          "M40-188C64-188 78-174 78-156C78-136 62-124 42-124C20-124 4-136 4-156C4-174 18-188 40-188Z",
          tone.fur,
          path("M8-196H72C64-174 20-174 8-196Z", "#E24A32"),
        ) +
        cheeks(look, 42, -141, 28),
    ),
    eyes(look, 42, -156, 20, 0.9),
  ];
}

/** Flames for a crest, and three feathers with eyes on them for a tail. */
export function phoenix(look: Look): Limb[] {
  const { tone, edge, fine } = look;
  // One tail feather, drawn leftwards from its root at 0 0. The root is moved to -34, -40, which
  // is also the joint of the tail, so the feathers fan out from the point that the whole tail
  // turns around.
  const plume = (turn: number) =>
    at(
      -34,
      -40,
      path(
        "M0 0C-30-16-70-14-92 8C-106 26-92 42-76 36C-50 30-20 20 4 12Z",
        vertical(tone.detail, tone.dark),
        edge,
      ) +
        ellipse(-78, 20, 14, 10, tone.belly, fine) +
        circle(-78, 20, 5, tone.deep),
      { rotate: turn },
    );
  // The three feathers stand 30 apart, and the one turned by 2 is drawn last and lies on top. Both
  // wings form a single limb behind the body, so they move as one. The flames of the crest end at
  // -146, below the top of the head at -158, which hides their roots.
  return [
    limb("tail", [-34, -40], plume(62) + plume(32) + plume(2)),
    limb("legFar", [26, -22], claw(look, 28, -28)),
    limb("legNear", [-2, -22], claw(look, -2, -28)),
    limb(
      "wings",
      [4, -76],
      coat(
        look,
        "M-16-62C-50-70-78-100-84-146C-70-138-62-138-56-142C-50-130-42-128-34-130C-30-118-20-112-8-110ZM34-62C66-70 92-100 98-146C84-138 76-138 70-142C64-130 56-128 48-130C44-118 36-112 22-110Z",
        vertical(tone.detail, tone.dark),
      ),
    ),
    limb(
      "body",
      [0, -24],
      coat(
        look,
        "M-12-100C-42-78-48-50-40-34C-30-20-14-18 6-18C34-18 52-26 54-46C54-70 44-86 32-100Z",
        tone.fur,
        front(look, path("M-10-90C-10-50 10-34 26-30C40-40 46-60 36-96Z", tone.belly)),
      ),
    ),
    limb(
      "ears",
      [10, -152],
      path(
        "M-4-146C-18-160-44-158-48-178C-28-184-12-176-4-166C-8-184 4-202 18-206C20-194 22-182 20-168C28-180 44-188 58-182C54-164 40-156 28-146Z",
        vertical(tone.detail, tone.dark),
        edge,
      ),
    ),
    limb(
      "head",
      [10, -94],
      coat(
        look,
        "M10-158C44-158 60-140 60-118C60-94 40-82 12-82C-18-82-40-94-40-118C-40-140-22-158 10-158Z",
        tone.fur,
      ) +
        cheeks(look, 18, -100, 36) +
        beak(look, 22, -104),
    ),
    eyes(look, 18, -118, 24),
  ];
}

export function bat(look: Look): Limb[] {
  const { tone, edge } = look;
  // Two closed shapes that mirror each other around x 8, the joint of the wings: each pair of x
  // values adds up to 16, such as -118 and 134. A point moved on one side needs its partner moved
  // as well.
  const wings =
    "M-10-110C-34-146-78-158-118-138C-108-126-104-112-106-94C-92-104-80-100-72-86C-60-98-46-94-38-78C-30-84-20-84-10-78ZM26-110C50-146 94-158 134-138C124-126 120-112 122-94C108-104 96-100 88-86C76-98 62-94 54-78C46-84 36-84 26-78Z";
  // Nothing reaches the ground: the feet end at -44 + 11 = -33, so the bat hovers. Its face is
  // centred on 16, a little to the right of the middle of the body at 8. The fangs set their
  // stroke-width after spreading fine, or its wider line would win.
  return [
    limb(
      "wings",
      [8, -96],
      coat(
        look,
        wings,
        tone.shade,
        line("M-10-104L-72-90M-10-108L-104-98M26-104L88-90M26-108L120-98", ink, 4, 0.5),
      ),
    ),
    limb("legNear", [-8, -56], ellipse(-8, -44, 9, 11, tone.dark, edge)),
    limb("legFar", [26, -56], ellipse(26, -44, 9, 11, tone.dark, edge)),
    limb(
      "ears",
      [8, -128],
      path("M-34-106C-50-142-46-168-36-178C-18-168-4-150 0-132Z", tone.fur, edge) +
        path("M18-132C22-150 36-168 54-178C64-168 66-142 52-106Z", tone.fur, edge) +
        front(
          look,
          path(
            "M-28-122C-38-144-36-156-32-162C-22-154-14-144-10-132ZM28-132C32-144 40-156 50-162C54-154 54-140 46-122Z",
            "#F59A8C",
          ),
        ),
    ),
    limb(
      "body",
      [8, -60],
      coat(
        look,
        "M8-142C42-142 58-118 58-92C58-62 38-46 10-46C-20-46-42-62-42-92C-42-118-26-142 8-142Z",
        tone.fur,
        front(look, path(bumps(14, -54, 34, 22, 9), tone.belly)),
      ) +
        cheeks(look, 16, -84, 36) +
        front(
          look,
          path("M11-92H21L16-86Z", tone.deep) +
            path("M2-80Q16-72 30-80", "none", look.fine) +
            path("M5-79L9-68L13-76ZM19-76L23-68L27-79Z", "#fff", {
              ...look.fine,
              "stroke-width": 2.5,
            }),
        ),
    ),
    eyes(look, 16, -102, 24),
  ];
}

export function moth(look: Look): Limb[] {
  const { tone, edge, fine } = look;
  // Drawn once for the right side; a side of -1 mirrors it around x 8. The large spot at 70, -42
  // thus lands at 78, -132 on the right and at -62, -132 on the left.
  const wing = (side: number) =>
    at(
      8,
      -90,
      coat(
        look,
        "M6-6C20-60 62-84 100-74C112-50 100-18 66-4C88 8 88 38 64 56C38 58 12 36 6 14Z",
        vertical(tone.light, tone.detail),
        circle(70, -42, 20, tone.belly) +
          circle(70, -42, 11, tone.deep) +
          circle(54, 30, 11, tone.belly),
      ),
      { scale: [side, 1] },
    );
  // The feelers go by the name of ears so that they are carried and framed like ears. The body
  // limb holds the abdomen, then the head over it, then the collar over the seam between them. Its
  // lowest point is -18 and there are no legs, so the moth hovers too.
  return [
    limb("wings", [8, -90], wing(-1) + wing(1)),
    limb(
      "ears",
      [8, -130],
      tube(look, "M-4-124C-10-150-24-160-38-156M22-124C28-150 42-160 56-156", 6, tone.detail) +
        circle(-38, -156, 7, tone.detail, fine) +
        circle(56, -156, 7, tone.detail, fine),
    ),
    limb(
      "body",
      [8, -60],
      coat(
        look,
        "M8-92C30-92 38-74 34-54C30-36 20-24 8-18C-4-24-14-36-18-54C-22-74-14-92 8-92Z",
        tone.fur,
        line("M-30-60H50M-30-44H50", tone.belly, 7),
      ) +
        coat(
          look,
          "M8-136C36-136 48-118 48-100C48-80 32-70 10-70C-14-70-32-80-32-100C-32-118-20-136 8-136Z",
          tone.fur,
        ) +
        path(bumps(8, -68, 24, 9, 8), tone.belly, edge) +
        cheeks(look, 14, -88, 30) +
        front(look, path("M8-90Q14-84 20-90", "none", fine)),
    ),
    eyes(look, 14, -104, 20),
  ];
}
