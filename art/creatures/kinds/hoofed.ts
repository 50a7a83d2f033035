/*
 * Draws seven four-legged animals as lists of named limbs made of SVG strings. The limb names are
 * those of an upright figure, so "arm" means a front leg and "leg" a hind one. Far legs are listed
 * before the body and near legs are a unit or two thicker, which gives depth. Colours come from
 * the Look, apart from a few fixed ones such as horn and tusk, and details on the face side go
 * through front. Heads are listed after the body so that they cover the top of the neck.
 */
import { circle, ellipse, ink, path, vertical } from "../../svg";
import { bumps, coat, front, leg, line, tube } from "../coat";
import { cheeks, eyes, snout, wideEyes } from "../face";
import type { Look } from "../look";
import { limb, type Limb } from "../puppet";

/**
 * A spotted body with a raised neck in one outline, and a separate head set over the neck's end.
 */
export function deer(look: Look): Limb[] {
  const { tone, edge } = look;
  // Each entry is x, y and radius. The as const keeps the entries as three-number tuples, so
  // taking them apart below yields plain numbers.
  const spots = [
    [-34, -78, 7],
    [-14, -84, 6],
    [-22, -64, 6],
    [4, -72, 7],
    [-42, -60, 5],
  ] as const;
  // Four strokes in one path: two beams and a side branch on each. The halves mirror each other
  // around x 42, so a left x and its right partner add up to 84, as in 24 and 60 or -14 and 98.
  // Change one side and the other needs the matching value.
  const antlers =
    "M24-162C18-180 4-186 2-206M15-182C4-184-6-182-14-190M60-162C66-180 80-186 82-206M69-182C80-184 90-182 98-190";
  // Antlers and ears come before the head, because their roots have to vanish behind it: the beams
  // start at -162, a little below the skull's upper edge. The pale throat patch is cut square at x
  // 70, beyond the neck, and relies on coat to trim it.
  return [
    limb(
      "tail",
      [-48, -74],
      path("M-44-86C-58-106-78-104-82-92C-72-82-64-72-48-68Z", tone.belly, edge),
    ),
    limb("legFar", [-22, -42], leg(look, -22, -48, 7, tone.shade)),
    limb("armFar", [38, -42], leg(look, 38, -48, 7, tone.shade)),
    limb(
      "body",
      [-4, -42],
      coat(
        look,
        "M-54-70C-52-92-24-94 2-92C10-100 18-112 22-124L60-118C64-96 58-62 46-50C32-40 18-38 2-38C-30-38-56-48-54-70Z",
        tone.fur,
        spots.map(([x, y, r]) => circle(x, y, r, tone.belly, { opacity: 0.85 })).join("") +
          ellipse(0, -36, 44, 10, tone.belly) +
          front(look, path("M34-120C30-90 34-70 52-56L70-60V-120Z", tone.belly)),
      ),
    ),
    limb("legNear", [-42, -42], leg(look, -42, -50, 8)),
    limb("armNear", [16, -42], leg(look, 16, -48, 8)),
    limb(
      "ears",
      [42, -150],
      tube(look, antlers, 8, tone.detail) +
        path(
          "M8-142C-16-164-38-156-44-146C-32-130-12-126 4-128ZM78-142C102-164 124-156 130-146C118-130 98-126 82-128Z",
          tone.fur,
          edge,
        ),
    ),
    limb(
      "head",
      [40, -104],
      coat(
        look,
        "M42-168C72-168 88-150 88-129C88-105 68-94 46-94C20-94-2-105-2-129C-2-150 12-168 42-168Z",
        tone.fur,
        front(look, ellipse(50, -104, 24, 16, tone.belly)),
      ) +
        cheeks(look, 46, -116, 36) +
        snout(look, 49, -117),
    ),
    eyes(look, 46, -133, 25),
  ];
}

/**
 * A heavy body with a humped shoulder. The head hangs low in front of it, with its centre below
 * the shoulder line.
 */
export function ox(look: Look): Limb[] {
  const { tone, edge } = look;
  // Fixed ivory, so the horns do not follow the coat's tone.
  const horn = vertical("#FFF6DC", "#B8A27A");
  // The nose ring is the same curve drawn twice: ink 11 wide, then gold 5 wide on top, which
  // leaves a dark rim of 3 on either side. Keep both paths identical or the rim turns uneven. The
  // fringe is joined on after the coat because it rises to about -148, well above the head's own
  // top at -132.
  return [
    limb(
      "tail",
      [-66, -84],
      tube(look, "M-66-84C-92-82-98-60-94-40", 9, tone.dark) +
        path("M-100-44C-108-26-98-14-90-10C-84-20-82-34-88-46Z", tone.deep, edge),
    ),
    limb("legFar", [-30, -36], leg(look, -30, -40, 14, tone.shade)),
    limb("armFar", [50, -36], leg(look, 50, -40, 14, tone.shade)),
    limb(
      "body",
      [-6, -32],
      coat(
        look,
        "M-78-68C-80-104-44-114-14-112C4-138 44-134 62-104C76-80 72-40 50-28C10-18-40-20-64-30C-76-40-78-50-78-68Z",
        tone.fur,
        ellipse(-8, -18, 60, 14, tone.belly),
      ),
    ),
    limb("legNear", [-54, -36], leg(look, -54, -40, 16)),
    limb("armNear", [16, -36], leg(look, 16, -40, 16)),
    limb(
      "ears",
      [44, -112],
      path(
        "M12-98C-6-108-26-102-32-92C-22-80-4-78 10-84ZM78-98C96-108 116-102 122-92C112-80 94-78 80-84Z",
        tone.fur,
        edge,
      ) +
        path(
          "M22-120C-2-114-22-126-24-156C-46-126-34-94 12-100ZM68-120C92-114 112-126 114-156C136-126 124-94 78-100Z",
          horn,
          edge,
        ),
    ),
    limb(
      "head",
      [36, -76],
      coat(
        look,
        "M44-132C76-132 92-112 88-86C98-66 86-42 46-42C6-42-8-66 2-86C-2-112 14-132 44-132Z",
        tone.fur,
        front(look, ellipse(48, -56, 46, 24, tone.belly)),
      ) +
        path(
          "M20-126C22-142 34-148 46-146C58-148 70-142 70-126C62-118 58-112 52-104C46-112 42-110 38-102C32-112 26-116 20-126Z",
          tone.deep,
          edge,
        ) +
        front(
          look,
          ellipse(34, -64, 5, 4, look.tone.deep) +
            ellipse(62, -64, 5, 4, look.tone.deep) +
            line("M38-56C34-36 62-36 58-56", ink, 11) +
            line("M38-56C34-36 62-36 58-56", "#FFC53D", 5),
        ),
    ),
    eyes(look, 46, -92, 27),
  ];
}

/**
 * A cloud of wool on thin dark legs. The outlines of tail, fleece and forelock are all made by
 * bumps.
 */
export function ram(look: Look): Limb[] {
  const { tone, edge } = look;
  // Shared by the head and all four legs, so the bare skin matches; the far legs therefore get no
  // separate shade here.
  const face = vertical(tone.dark, tone.deep);
  const horn = vertical("#FFF0C8", "#C08A4A");
  // Both horns in one path, mirrored around x 45: partners add up to 90, as in 18 and 72 or -26
  // and 116.
  const hornLine =
    "M18-110C-10-128-32-106-26-84C-20-64 6-66 6-82M72-110C100-128 122-106 116-84C110-64 84-66 84-82";
  // All four legs precede the body, the near ones too, so that the fleece hangs over their tops.
  // In the head the order is face, forelock, horns: the forelock hides the top of the skull, and
  // the horns then curl over the wool.
  return [
    limb("tail", [-66, -70], path(bumps(-72, -72, 14, 13, 6), tone.light, edge)),
    limb("legFar", [-24, -30], leg(look, -24, -34, 7, face)),
    limb("armFar", [32, -30], leg(look, 32, -34, 7, face)),
    limb("legNear", [-44, -30], leg(look, -44, -36, 8, face)),
    limb("armNear", [10, -30], leg(look, 10, -36, 8, face)),
    limb(
      "body",
      [-6, -30],
      coat(
        look,
        bumps(-10, -68, 60, 42, 11),
        vertical(tone.belly, tone.light),
        line("M-46-80Q-36-92-26-80M-20-58Q-10-70 0-58M-56-54Q-46-66-38-54", tone.dark, 4, 0.6),
      ),
    ),
    limb(
      "head",
      [40, -76],
      coat(
        look,
        "M44-132C70-132 80-110 78-88C76-62 62-46 46-46C28-46 14-62 12-88C10-110 20-132 44-132Z",
        face,
      ) +
        path(bumps(44, -126, 32, 17, 8), vertical(tone.belly, tone.light), edge) +
        tube(look, hornLine, 15, horn, "3 9") +
        front(look, line("M40-66Q46-60 52-66M46-62V-58", tone.belly)),
    ),
    wideEyes(look, 46, -92, 17, 0.85),
  ];
}

/** A ball with a snout. */
export function boar(look: Look): Limb[] {
  const { tone, edge, fine } = look;
  // Body and head are one ball, so there is no "head" limb, and cheeks, tusks and snout move with
  // the body. The bristles are painted before the coat, which covers their base. The tusks are
  // painted before the snout for the same reason: their inner ends, at x 20 and 54, fall inside
  // the snout's span of 12 to 60, and only the outer points stay in view.
  return [
    limb(
      "tail",
      [-62, -60],
      tube(look, "M-60-58C-78-54-84-70-74-74C-64-74-70-56-88-62", 7, tone.dark),
    ),
    limb("legFar", [-14, -14], leg(look, -16, -24, 10, tone.shade)),
    limb("armFar", [44, -14], leg(look, 44, -24, 10, tone.shade)),
    limb("legNear", [-38, -14], leg(look, -38, -26, 12)),
    limb("armNear", [18, -14], leg(look, 18, -22, 12)),
    limb(
      "body",
      [0, -16],
      path("M-52-96L-54-118L-36-110L-30-130L-12-118L0-138L14-122L30-134L36-112Z", tone.deep, edge) +
        coat(
          look,
          "M2-126C46-126 72-100 74-66C76-30 46-14 4-14C-40-14-70-30-68-66C-66-100-40-126 2-126Z",
          tone.fur,
          ellipse(0, -8, 56, 18, tone.belly) +
            path("M-72-84L-40-80L-70-72ZM-72-60L-44-56L-68-48Z", tone.deep, { opacity: 0.6 }),
        ) +
        cheeks(look, 28, -64, 42) +
        front(
          look,
          path(
            "M12-46C4-46 0-56 2-66C8-62 14-58 20-56ZM58-46C68-46 74-56 72-66C64-62 58-58 54-56Z",
            "#FFF8E4",
            fine,
          ) +
            ellipse(36, -58, 24, 17, tone.belly, edge) +
            ellipse(28, -58, 4, 6, tone.deep) +
            ellipse(45, -58, 4, 6, tone.deep),
        ),
    ),
    eyes(look, 30, -84, 27),
    limb(
      "ears",
      [10, -112],
      path("M-26-104C-34-130-24-142-14-146C-4-136 2-126 4-112Z", tone.fur, edge) +
        path("M44-114C50-128 60-140 72-142C78-130 76-114 66-98Z", tone.fur, edge),
    ),
  ];
}

/**
 * A long-faced animal whose hair is split over three limbs: tail, mane and forelock.
 */
export function horse(look: Look): Limb[] {
  const { tone, edge, fine } = look;
  // One gradient for all the hair, so the tail, mane and forelock cannot drift apart in colour.
  const mane = vertical(tone.detail, tone.deep);
  // The mane belongs to "ears", listed after the body and before the head: it falls over the neck
  // yet stays behind the face. The forelock is in the head limb instead, after the coat, to lie on
  // the brow. The pale blaze starts at -190, above the skull's top at -178, and leaves the
  // trimming to coat.
  return [
    limb(
      "tail",
      [-48, -78],
      path(
        "M-44-88C-84-98-108-62-98-16C-88-18-80-24-76-32C-74-24-72-20-70-18C-58-36-54-54-40-64Q-30-80-44-88Z",
        mane,
        edge,
      ),
    ),
    limb("legFar", [-22, -42], leg(look, -22, -50, 8, tone.shade)),
    limb("armFar", [38, -42], leg(look, 38, -50, 8, tone.shade)),
    limb(
      "body",
      [-4, -42],
      coat(
        look,
        "M-54-70C-54-94-24-96 0-94C8-104 10-118 12-130L62-118C68-96 62-64 48-52C34-40 18-38 2-38C-30-38-56-48-54-70Z",
        tone.fur,
        ellipse(0, -34, 44, 10, tone.belly),
      ),
    ),
    limb("legNear", [-42, -42], leg(look, -42, -52, 9)),
    limb("armNear", [16, -42], leg(look, 16, -50, 9)),
    limb(
      "ears",
      [30, -160],
      path("M20-172C-12-172-34-140-30-104C-36-92-36-80-30-68C-10-72 6-88 14-112Z", mane, edge) +
        path("M8-156L4-196Q24-188 32-168ZM56-168Q68-188 86-194L80-154Z", tone.fur, edge),
    ),
    limb(
      "head",
      [34, -100],
      coat(
        look,
        "M46-178C76-178 90-160 88-136C90-116 90-98 78-88C64-78 44-78 30-88C18-98 10-116 6-136C4-160 18-178 46-178Z",
        tone.fur,
        front(
          look,
          path("M40-190L54-190L58-120L50-104L42-120Z", tone.belly) +
            ellipse(54, -88, 36, 20, tone.belly),
        ),
      ) +
        path(
          "M30-176C44-192 72-186 70-164C62-170 56-168 52-158C44-164 36-160 28-150C22-160 22-170 30-176Z",
          mane,
          edge,
        ) +
        cheeks(look, 46, -114, 30) +
        front(
          look,
          line("M42-100V-96M66-100V-96", tone.deep, 6) + path("M44-88Q54-80 64-88", "none", fine),
        ),
    ),
    eyes(look, 48, -132, 25),
  ];
}

/** Carries its own water and asks for yours. */
export function camel(look: Look): Limb[] {
  const { tone, edge, fine } = look;
  // The dark half-transparent patch colours the tops of the humps. It is a plain block from x -62
  // to 34 with a wavy lower edge, cut to shape by coat, and it stops at 34 because the neck begins
  // there. The tail's tuft has its upper edge at -47, one unit above the tail's end at -46, so no
  // gap opens between them.
  return [
    limb(
      "tail",
      [-56, -72],
      tube(look, "M-54-76C-70-74-76-60-74-46", 6, tone.dark) + circle(-74, -40, 7, tone.deep, edge),
    ),
    limb("legFar", [-24, -42], leg(look, -24, -50, 8, tone.shade)),
    limb("armFar", [36, -42], leg(look, 36, -50, 8, tone.shade)),
    limb(
      "body",
      [-4, -42],
      coat(
        look,
        "M-60-68C-62-86-56-94-50-96C-48-134-22-136-16-104Q-11-98-6-104C0-136 24-134 26-100C34-106 36-118 34-130H64C72-96 64-64 46-52C34-42 18-40 2-40C-30-40-58-48-60-68Z",
        tone.fur,
        ellipse(0, -34, 48, 10, tone.belly) +
          path("M-62-104Q-34-96-10-106Q10-96 34-106V-150H-62Z", tone.deep, { opacity: 0.5 }),
      ),
    ),
    limb("legNear", [-44, -42], leg(look, -44, -52, 9)),
    limb("armNear", [14, -42], leg(look, 14, -50, 9)),
    limb(
      "ears",
      [46, -160],
      path(
        "M18-158C4-172-4-172-8-164C-4-154 6-148 18-148ZM74-160C86-174 94-174 98-166C94-156 86-150 76-148Z",
        tone.fur,
        edge,
      ),
    ),
    limb(
      "head",
      [34, -100],
      coat(
        look,
        "M46-176C72-176 84-162 84-140C84-126 98-118 98-102C98-86 78-80 60-80C38-80 20-86 16-104C12-118 10-128 10-140C10-162 22-176 46-176Z",
        tone.fur,
        front(look, ellipse(60, -94, 40, 20, tone.belly)),
      ) +
        path("M28-172C30-192 40-188 44-198C50-188 62-192 66-172Q46-162 28-172Z", tone.deep, edge) +
        cheeks(look, 46, -114, 30) +
        front(
          look,
          line("M52-106L47-101M74-106L79-101", tone.deep, 5) +
            path("M46-90Q62-98 80-90", "none", fine),
        ),
    ),
    eyes(look, 46, -134, 22),
  ];
}

/**
 * Broad ears behind a round head, with the trunk and tusks as part of the head so that they move
 * with it.
 */
export function elephant(look: Look): Limb[] {
  const { tone, edge, fine } = look;
  // The left ear only. The right one is written out below as its mirror around x 47, where
  // partners add up to 94 (16 and 78, -48 and 142), so a change here has to be repeated there.
  const ear = "M16-140C-14-160-48-140-46-104C-44-78-24-64 2-72Z";
  // The ears come before the head, which covers their inner edges. The pink lining is mirrored
  // around the same x 47 and goes through front, unlike the ears themselves. On the face the
  // creases follow the trunk in the string; painted earlier, they would be lost beneath it.
  return [
    limb(
      "tail",
      [-74, -84],
      tube(look, "M-74-86C-92-82-98-66-96-52", 7, tone.dark) + circle(-96, -46, 7, tone.deep, edge),
    ),
    limb("legFar", [-26, -30], leg(look, -26, -40, 15, tone.shade)),
    limb("armFar", [40, -30], leg(look, 38, -40, 15, tone.shade)),
    limb(
      "body",
      [-8, -30],
      coat(
        look,
        "M-82-74C-84-122-44-138-6-134C40-136 64-112 62-72C60-36 40-24-8-24C-56-24-80-36-82-74Z",
        tone.fur,
      ),
    ),
    limb("legNear", [-54, -30], leg(look, -54, -42, 17)),
    limb("armNear", [10, -30], leg(look, 8, -42, 17)),
    limb(
      "ears",
      [46, -110],
      path(ear, tone.fur, edge) +
        path("M78-140C108-160 142-140 140-104C138-78 118-64 92-72Z", tone.fur, edge) +
        front(
          look,
          path(
            "M6-130C-14-140-34-128-32-106C-30-90-18-82-4-86ZM88-130C108-140 128-128 126-106C124-90 112-82 98-86Z",
            "#F59A8C",
            { opacity: 0.6 },
          ),
        ),
    ),
    limb(
      "head",
      [40, -84],
      coat(
        look,
        "M46-164C78-164 98-142 98-114C98-84 78-66 48-66C16-66-4-84-4-114C-4-142 16-164 46-164Z",
        tone.fur,
      ) +
        cheeks(look, 52, -100, 38) +
        front(
          look,
          path(
            "M26-84C18-70 20-58 30-52C32-64 36-72 42-76ZM80-84C88-70 86-58 76-52C74-64 70-72 64-76Z",
            "#FFF8E4",
            fine,
          ) +
            tube(look, "M54-94C52-64 60-36 82-36C98-36 102-50 96-60", 18, tone.dark) +
            line("M44-80H64M46-66H66", tone.deep, 4, 0.5),
        ),
    ),
    eyes(look, 52, -120, 27),
  ];
}
