/*
 * Turns a look into a figure of jointed pieces, seen from the front or the back. Each part is
 * first drawn as a string in the coordinates of the whole figure, where up is negative, and an
 * empty string means that the person lacks it. The parts are then put in the drawing order of the
 * view, joined with their turning points and room, and handed to puppet, which drops the empty
 * ones and makes places relative to the carrier.
 */
import type { Figure, FigureViews } from "../figure";
import { path, rect, vertical } from "../svg";
import { ear, eyes, face, type Mood } from "./face";
import { locks } from "./hair";
import { headdress } from "./headgear";
import { scarves, type Look } from "./look";
import { line, puppet, type Joint, type View } from "./puppet";
import { hangingArm, isWide, mantle, trunk } from "./robes";
import { armed, lantern } from "./weapons";
import { wings } from "./wings";

/**
 * Both at and box (left, top, width, height) are measured in the whole figure, not from the
 * carrier; puppet does the subtraction. The head at -138 on a body at -44 thus ends up 94 above
 * the body's joint. A part named by on must itself stand in this table, since puppet takes the
 * offset from the carrier it finds among the limbs. What is drawn for a part has to fit its box.
 */
const joints = {
  legNear: { at: [-21, -44], box: [-47, -51, 55, 60] },
  legFar: { at: [21, -44], box: [-5, -51, 55, 60] },
  body: { at: [0, -44], box: [-75, -145, 150, 142] },
  armNear: { on: "body", at: [-41, -110], box: [-86, -130, 64, 96] },
  armFar: { on: "body", at: [41, -110], box: [22, -130, 64, 96] },
  weapon: { on: "body", at: [41, -112], box: [20, -310, 180, 320] },
  extra: { on: "weapon", at: [122, -256], box: [34, -292, 176, 176] },
  wings: { on: "body", at: [0, -108], box: [-178, -220, 356, 172] },
  tail: { on: "body", at: [-34, -120], box: [-124, -136, 102, 86] },
  collar: { on: "body", at: [0, -124], box: [-78, -150, 156, 88] },
  head: { on: "body", at: [0, -138], box: [-114, -300, 228, 230] },
  eyes: { on: "head", at: [9, -168], box: [-56, -212, 110, 66] },
  ears: { on: "head", at: [0, -176], box: [-120, -236, 240, 170] },
} satisfies Record<string, Joint>;

/**
 * A new joint widens this type, and the compiler then asks for an entry in drawings. It does not
 * ask for a place in order, and a part that is missing there is not drawn, as with the eyes in the
 * back view.
 */
type Part = keyof typeof joints;

/** The room of clothes with an outline of their own. */
const wide: Partial<Record<Part, Pick<Joint, "box">>> = {
  body: { box: [-106, -150, 212, 162] },
  collar: { box: [-116, -182, 232, 176] },
};

/** Drawn from the lowest to the uppermost. */
const order: Record<View, Part[]> = {
  // oxfmt-ignore
  front: ["wings", "tail", "legNear", "legFar", "armNear", "body", "weapon", "extra", "armFar", "collar", "ears", "head", "eyes"],
  // oxfmt-ignore
  back: ["legNear", "legFar", "weapon", "extra", "armFar", "armNear", "body", "collar", "tail", "wings", "ears", "head"],
};

/** A person of any look. */
export const person = (look: Look): FigureViews => ({
  front: personFrom("front", look),
  back: personFrom("back", look),
});

/** A person seen from one side, in the mood of the moment. */
export function personFrom(view: View, look: Look, mood: Mood = "calm"): Figure {
  const { weapon } = look;
  const front = view === "front";
  // With a weapon the hanging far arm stays empty, and the weapon piece, which turns at nearly the
  // same shoulder point, stands in for it. The scarf is split: its loose end becomes the tail,
  // which can swing, and the part round the neck lies on top of the mantle in the collar.
  const drawings: Record<Part, string> = {
    legNear: leg(-21),
    legFar: leg(21),
    body: trunk(look, view),
    armNear: hangingArm(look, "near"),
    armFar: weapon ? "" : hangingArm(look, "far"),
    weapon: weapon ? armed(look, weapon) : "",
    extra: weapon === "lantern" ? lantern : "",
    wings: look.wings ? wings(look.wings) : "",
    tail: scarf(look, scarfEnd),
    collar: mantle(look) + scarf(look, scarfRound[view]),
    head: (front ? face(look, mood) : ear(look, 54)) + headdress(look, view),
    eyes: front ? eyes(look, mood) : "",
    ears: locks(look, view),
  };
  // Children have a small body under a head of full size.
  const size = look.age === "child" ? 0.8 : 1;
  const limbs = order[view].map((name) => {
    // The wide entry comes last, so it replaces the box alone and leaves at and on as they were.
    // Parts without such an entry spread undefined, which adds nothing.
    const joint: Joint = { ...joints[name], ...(isWide(look) ? wide[name] : {}) };
    // The head, eyes and ears keep full size on a child. Since puppet scales an offset by the
    // carrier's scale, a child's head sits 94 * 0.8 = 75.2 above the body's joint, while the eyes
    // keep their full 30 above that of the head.
    const scale = name === "head" || joint.on === "head" ? 1 : size;
    return { name, ...joint, drawing: drawings[name], scale };
  });
  // For a grown person size is 1, giving a height of 280 and a hit point at -110. For a child the
  // height is 280 - 138 * 0.2 = 252.4 and the hit point lies at -88.
  return {
    height: 280 - 138 * (1 - size),
    points: { hit: [0, -110 * size], launch: [110, -130], lantern: [122, -206] },
    pieces: puppet(limbs),
  };
}

/**
 * The boot is drawn after the leg and covers its lowest part, from -16 to -6. It reaches 23 to the
 * right of x but 20 to the left, so the toes point where the person looks.
 */
const leg = (x: number): string =>
  rect(x - 14, -46, 28, 40, 9, "#3A2A22", line) +
  path(
    `M${x - 18}-16H${x + 10}Q${x + 23}-15 ${x + 23}-4Q${x + 22} 3 ${x + 15} 3H${x - 15}Q${x - 20} 3 ${x - 20}-3V-13Z`,
    "#7A4A26",
    line,
  );

/**
 * Starts at the neck, close to the joint of the tail at -34, -120, so that it stays attached to
 * the scarf when that piece turns. It streams to the left, behind a person who looks to the right.
 */
const scarfEnd =
  "M-34-128C-70-132-92-108-118-118C-110-92-86-84-66-92C-84-76-88-70-96-56C-66-58-46-84-30-106Z";

const scarfRound: Record<View, string> = {
  front: "M-46-144Q0-116 46-144L48-122Q0-86-48-122Z",
  back: "M-44-140Q0-130 44-140L48-118Q0-98-48-118Z",
};

/**
 * Both parts of the scarf are painted here, so the loose end and the round of the neck share the
 * pair of colours that the look chooses.
 */
const scarf = (look: Look, shape: string): string =>
  path(shape, vertical(...scarves[look.scarf]), line);
