/*
 * Draws the tutorial pages, each from its name alone. The name without its closing number gives
 * the sign and the land, which therefore stay the same through a mode's pages. The number picks
 * the act: where hero and dog stand, what they do, and which extras appear.
 */
import { part } from "../../../art/parts";
import { dog } from "../../../art/people/dog";
import { dogMotions } from "../../../art/people/dogMotions";
import { heroLook } from "../../../art/people/look";
import { motions } from "../../../art/people/motions";
import { person } from "../../../art/people/person";
import { posed } from "../../../art/people/pose";
import { type Land, landNames } from "../../../art/scenes/lands";
import { view } from "../../../art/scenes/places/chapters";
import { at, type Box, ellipse, glow, hash, ink, inside, rect } from "../../../art/svg";
import { sign, signFor } from "../../../art/things/signs/signs";
import type { Drawing } from "../../../engine/res/drawing";
import { type Address, matching, numberIn } from "./address";
import { nested, placed } from "./drawings";

const BOX: Box = [0, 0, 800, 600];
/**
 * The height at which the feet stand, 90 above the lower edge of the box.
 */
const GROUND = 510;

const lands: [RegExp, Land][] = [
  [/墓|迷|洞/, "tomb"],
  [/矿|裂|石/, "volcano"],
  [/沙|蜃|远征/, "desert"],
];

/** The hero comes to the place, sets to work, and has his reward. */
const acts = [
  { hero: "run", dog: "run", x: 170 },
  { hero: "attack_1", dog: "idle2", x: 310 },
  { hero: "idle2", dog: "idle4", x: 250 },
] as const;

/** "古墓2" is the second page of that mode: its sign in a land of its own, with hero and dog. */
export function tutorialPicture({ name }: Address): Drawing {
  const mode = name.replace(/\d+$/, "");
  // Pages count from 1 and repeat after the last act: page 2 gives 1, page 4 gives 0 again.
  const step = (numberIn(name) - 1) % acts.length;
  const act = acts[step];
  // A mode that fits no pattern takes a land by its hash, so the choice does not change from page
  // to page.
  const land = matching(mode, lands) ?? landNames[hash(mode) % landNames.length];
  return placed(`tutorial ${name}`, BOX, () => {
    // The shadow comes first, so that the figure stands on it; both grow with `scale`.
    const standing = (x: number, figure: string, scale: number) =>
      ellipse(x, GROUND, 56 * scale, 14 * scale, ink, { opacity: 0.35 }) +
      at(x, GROUND, figure, { scale });
    const gifts = ["chest", "gift"] as const;
    // Later parts cover earlier ones. The dark veil must follow the land and precede the rest, so
    // that it dims only the background.
    return inside(
      rect(...BOX, 18, ink),
      at(0, -60, view(land), { scale: BOX[2] / 1080 }) +
        rect(...BOX, 0, ink, { opacity: 0.25 }) +
        glow(600, 320, 280, 280, "#FFB25A") +
        at(470, 190, part("medal", { width: 260, height: 260 }).drawing) +
        nested(signFor(mode), [505, 225, 190, 190]) +
        standing(act.x - 110, posed(dog().front, dogMotions[act.dog], 0.2), 0.8) +
        standing(act.x + 40, posed(person(heroLook("male")).front, motions[act.hero], 0.2), 1.2) +
        (step === 1 ? at(640, 340, part("guideHand", { width: 130, height: 156 }).drawing) : "") +
        (step === 2
          ? gifts.map((key, n) => nested(sign(key), [420 + 210 * n, 390, 150, 150])).join("")
          : ""),
    );
  });
}
