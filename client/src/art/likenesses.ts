/*
 * Turns a skin's address into a picture of its wearer: a head, a bare face, a whole figure or a
 * speaking bust. The address is first sorted into creature, dog or person, which yields a key, a
 * deferred drawing and, for people, a look. With a look, head, face and bust are drawn from it
 * directly; without one, they are made from the figure, which may still be on its way.
 */
import { bareFace, portrait as creaturePortrait } from "../../../art/creatures/portrait";
import { around, standing } from "../../../art/creatures/puppet";
import type { FigureViews } from "../../../art/figure";
import { dog } from "../../../art/people/dog";
import type { Look } from "../../../art/people/look";
import { person } from "../../../art/people/person";
import { bust } from "../../../art/people/portrait";
import { posed } from "../../../art/people/pose";
import { type Box, circle, inside, svg, vertical } from "../../../art/svg";
import type { Drawing } from "../../../engine/res/drawing";
import type { Address } from "./address";
import { creatureOf, isCreature } from "./creatures";
import { framed, nested, placed } from "./drawings";
import { type Soon, whenHere } from "./lazy";
import { dogStateOf, HEAD, lookOfHero, lookOfPerson, personHead } from "./people";

const HEAD_BOX: Box = [-HEAD / 2, -HEAD / 2, HEAD, HEAD];
const MOODS = ["glad", "stern", "startled"] as const;
const BUST = [884, 634] as const;

/** The figure of a skin's `res`; people also have their look. */
function sitterOf(skin: Address): { key: string; look?: Look; draw(): Soon<FigureViews> } {
  const { folders, name } = skin;
  // Creatures are sorted out first and dogs second; whatever is left counts as a person, so there
  // is a sitter for every address.
  if (isCreature(skin)) return creatureOf(skin);
  if (folders.includes("dog")) return { key: `dog ${name}`, draw: () => dog(dogStateOf(name)) };
  const look = folders.includes("hero") ? lookOfHero(folders.at(-1), name) : lookOfPerson(name);
  // The whole look goes into the key, so two names that lead to the same look also share a key.
  return { key: `person ${JSON.stringify(look)}`, look, draw: () => person(look) };
}

/** The face on a round ground, for a ring. */
export function head(skin: Address): Drawing {
  const { key, look, draw } = sitterOf(skin);
  if (look) return personHead(look);
  const disc = circle(0, 0, HEAD / 2, vertical("#7FC3CF", "#2A6078"));
  // The box is fixed, so the drawing is returned at once and only its contents wait for the
  // figure.
  return placed(`head ${key}`, HEAD_BOX, () =>
    whenHere(
      draw(),
      (views) => disc + inside(disc, nested(creaturePortrait(views), [-76, -68, 152, 152])),
    ),
  );
}

/** The face alone, for a cell. */
export function face(skin: Address): Drawing {
  const { key, look, draw } = sitterOf(skin);
  return look ? head(skin) : framed(`face ${key}`, HEAD, HEAD, () => whenHere(draw(), bareFace));
}

/** The whole figure at rest. */
export function fullLength(skin: Address): Soon<Drawing> {
  const { key, draw } = sitterOf(skin);
  // The box is measured from the pieces of the front view, so it cannot be known before the figure
  // is here. That is why the whole drawing, not just its contents, may be a promise.
  return whenHere(draw(), ({ front }) => {
    const box = around(front.pieces.map((piece) => standing(front.pieces, piece)));
    return { key: `full ${key}`, box, svg: () => svg(posed(front), box) };
  });
}

/** As somebody stands in a talk: people from the belt upwards, all others whole. */
export function speaker(skin: Address): Soon<Drawing> {
  const { key, look } = sitterOf(skin);
  // If several moods are among the folders, the order of MOODS decides, not that of the folders.
  const mood = MOODS.find((name) => skin.folders.includes(name)) ?? "calm";
  return look ? framed(`bust ${mood} ${key}`, ...BUST, () => bust(look, mood)) : fullLength(skin);
}
