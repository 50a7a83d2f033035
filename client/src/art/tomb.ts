/*
 * Draws the places of an ancient tomb by name, and builds the puppet of its great chest. A name is
 * split at "_" into a kind, a state and a stage, of which each kind reads what it needs. The chest
 * has one view and one animation for each pair of quality and state, joined by a shared two-digit
 * number.
 */
import * as tomb from "../../../art/scenes/places/ancientTomb";
import { glow } from "../../../art/svg";
import type { Drawing } from "../../../engine/res/drawing";
import type { Puppet, PuppetMotion } from "../../../engine/res/puppet";
import type { Address } from "./address";
import { placed } from "./drawings";
import { propPicture } from "./props";
import { numbered } from "./puppets";

const QUALITIES = 6;
const STATES = 3; // placed, opened, taken
const CHESTS = 5;

/** The pictures of the package "VQAncientTomb". */
export function tombPicture({ name }: Address): Drawing {
  const [kind, state, stage] = name.split("_");
  const key = `ancient tomb ${name}`;
  // Floor and hall share one drawing and differ in their box: "hall_lit_2" is stage 2, lit, in the
  // hall's box.
  if (kind === "floor" || kind === "hall") {
    const box = kind === "hall" ? tomb.hallBox : tomb.floorBox;
    const draw = () => tomb.tombFloor(Number(stage), state === "lit", box);
    return { ...placed(key, box, draw), finest: 0.75 }; // as every place
  }
  if (kind === "door") return placed(key, tomb.doorBox, () => tomb.tombDoor(state === "open"));
  if (kind === "cloud") return placed(key, tomb.cloudBox, tomb.tombCloud);
  // Any other kind is drawn as a slab, with the state passed on as it stands.
  return placed(key, tomb.slabBox, () => tomb.slab(state));
}

const still: PuppetMotion = { seconds: 1, tracks: {} };
/**
 * The view shows the open chest from the start, so the motion only squashes it to 0.8, stretches
 * it to 1.12 and lets it settle.
 */
const opening: PuppetMotion = {
  seconds: 0.5,
  tracks: {
    body: {
      scaleY: [
        [0, 0.8],
        [0.3, 1.12, "out"],
        [0.5, 1, "backOut"],
      ],
    },
  },
};

/** The great chest: three animations for each quality, placed, opened and taken. */
export function tombChestPuppet(): Puppet {
  // There are pictures for five chests only, so quality 6 borrows the fifth. Opened and taken both
  // show the open one.
  const chestOf = (quality: number, isOpen: boolean) => {
    const name = `chest${Math.min(quality, CHESTS) as 1 | 2 | 3 | 4 | 5}` as const;
    return isOpen ? (`${name}Open` as const) : name;
  };
  const view = (quality: number, state: number) => {
    const picture = propPicture(chestOf(quality, state > 0));
    const piece = { name: "body", picture, x: 0, y: 0, z: 1 };
    // The sixth is the fifth in a light of its own.
    return quality <= CHESTS
      ? [piece]
      : [{ name: "light", picture: halo, x: 0, y: 0, z: 0 }, piece];
  };
  // Counts through the states of one quality before the next: at = 7 gives number "08", quality 3,
  // state 1, the third chest being opened.
  const all = numbered(0, QUALITIES * STATES - 1, (at) => ({
    number: String(at + 1).padStart(2, "0"),
    quality: Math.floor(at / STATES) + 1,
    state: at % STATES,
  }));
  return {
    width: 180,
    height: 150,
    points: {},
    views: Object.fromEntries(all.map((one) => [one.number, view(one.quality, one.state)])),
    animations: all.map(({ number, state }) => ({
      name: `idle${number}_a`,
      view: number,
      motion: state === 1 ? opening : still,
    })),
  };
}

/**
 * Initialised after the function that reads it, so tombChestPuppet must not be called while this
 * module is still loading.
 */
const halo = placed("tomb chest halo", [-170, -230, 340, 300], () =>
  glow(0, -80, 165, 145, "#FF9AD5", 0.8),
);
