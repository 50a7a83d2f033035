import type { Figure } from "../../../art/figure";
import { dog, type DogState } from "../../../art/people/dog";
import { dogMotions } from "../../../art/people/dogMotions";
import {
  heroLook,
  type Look,
  outfit,
  personLook,
  type Weapon,
  wornLook,
} from "../../../art/people/look";
import { motions } from "../../../art/people/motions";
import { person } from "../../../art/people/person";
import { portrait } from "../../../art/people/portrait";
import { posed } from "../../../art/people/pose";
import { raisedArm } from "../../../art/people/robes";
import { weapons } from "../../../art/people/weapons";
import { at, type Box } from "../../../art/svg";
import type { Drawing } from "../../../engine/res/drawing";
import type { Puppet, PuppetPiece } from "../../../engine/res/puppet";
import type { Address } from "./address";
import { framed, placed } from "./drawings";
import { figurePuppet } from "./puppets";

const DOG_STATES: DogState[] = ["normal", "dirty", "ill", "hungry"];
const DEFAULT_HERO_NAME = "阿满";
/** He never leaves his counter, so nobody sees his back. */
const CAVE_TRADER = "洞穴商贩";

/** The shoulder around which the weapon arm turns, and all that a weapon can cover from there. */
const SHOULDER = [41, -112] as const;
const WEAPON_BOX: Box = [-21, -198, 180, 320];
const ARM_BOX: Box = [-31, -60, 120, 110];
export const DOG_BOX: Box = [-110, -190, 220, 200];

export const lookOfPerson = (name: string): Look =>
  name === DEFAULT_HERO_NAME ? heroLook("male") : personLook(name);

/** From the "1" or "2" in "hero/1/探宝短衫". */
export const lookOfHero = (sex: string | undefined, clothes: string): Look =>
  heroLook(sex === "2" ? "female" : "male", outfit(clothes));

/** The side of a head's picture. */
export const HEAD = 160;

/** The face on a round ground, for a ring. */
export const personHead = (look: Look): Drawing =>
  framed(`head person ${JSON.stringify(look)}`, HEAD, HEAD, () => portrait(look));

/** The heads that everybody has: "探宝少年" and "探宝姑娘". */
export const heroHead = (name: string): Drawing =>
  personHead(lookOfHero(name === "探宝姑娘" ? "2" : "1", "探宝短衫"));

export const dogStateOf = (name: string): DogState =>
  DOG_STATES.find((state) => state === name) ?? "normal";

/** The hero, other people, their wings, and the dog. */
export function personPuppet({ folders, name }: Address): Puppet {
  if (folders.includes("hero")) return heroPuppet(lookOfHero(folders.at(-1), name));
  if (folders.includes("wing")) return wingPuppet(name);
  if (folders.includes("person")) {
    const { front, back } = person(lookOfPerson(name));
    return figurePuppet(
      `person ${name}`,
      name === CAVE_TRADER ? { front } : { front, back },
      motions,
    );
  }
  const state = dogStateOf(name);
  const puppet = figurePuppet(`dog ${state}`, dog(state), dogMotions);
  return folders.includes("VQDogPlace") ? fetching(puppet) : puppet;
}

/** What goes into the hero's slot "weapon". */
export const heldWeapon = (name: string): Drawing =>
  weaponPicture(wornLook(name).weapon ?? "lantern");

export const standingDog = (): Drawing => placed("standing dog", DOG_BOX, () => posed(dog().front));

/** Cut out around his face. */
export const dogHead = (): Drawing =>
  placed("dog head", [-32, -184, 142, 142], () => posed(dog().front));

const fromShoulder = (drawing: string): string => at(-SHOULDER[0], -SHOULDER[1], drawing);

const weaponPicture = (weapon: Weapon): Drawing =>
  placed(`weapon ${weapon}`, WEAPON_BOX, () => fromShoulder(weapons[weapon]));

/** His weapon is a piece apart from the arm, so that it can be changed under any sleeve. */
function heroPuppet(look: Look): Puppet {
  const puppet = figurePuppet(`hero ${look.sex} ${look.robe}`, person(look), motions);
  const arm = placed(`hero arm ${look.robe}`, ARM_BOX, () => fromShoulder(raisedArm(look)));
  const parted = (piece: PuppetPiece): PuppetPiece[] => {
    if (piece.name === "extra") return [{ ...piece, partOf: "weapon" }];
    if (piece.name !== "weapon") return [piece];
    return [
      { ...piece, picture: weaponPicture("lantern") },
      { name: "hand", parent: "weapon", x: 0, y: 0, z: piece.z + 0.5, picture: arm },
    ];
  };
  const { front, back } = puppet.views;
  return { ...puppet, views: { front: front.flatMap(parted), back: back.flatMap(parted) } };
}

/** Wings alone, on an unseen body: they follow whoever stands on the same spot and moves alike. */
function wingPuppet(name: string): Puppet {
  const { wings = "feather" } = wornLook(name);
  const { front, back } = person(heroLook("male", { wings }));
  const bare = (figure: Figure): Figure => ({
    ...figure,
    pieces: figure.pieces.flatMap((piece) => {
      if (piece.name === "body") return [{ ...piece, drawing: "" }];
      return piece.name === "wings" ? [piece] : [];
    }),
  });
  return figurePuppet(`wings ${wings}`, { front: bare(front), back: bare(back) }, motions);
}

/** The dog of the idling button tells when what he has fetched is to show and to go. */
function fetching(puppet: Puppet): Puppet {
  const animations = puppet.animations.map(({ motion, ...animation }) => {
    const labels = { show: motion.seconds * 0.15, hide: motion.seconds * 0.85, ...motion.labels };
    return { ...animation, motion: { ...motion, labels } };
  });
  return { ...puppet, animations };
}
