import { sign, signFor, type SignKey, signs } from "../../../art/things/signs/signs";
import type { Drawing } from "../../../engine/res/drawing";
import { framedSign } from "./firstSigns";

export const isSignKey = (name: string): name is SignKey => Object.hasOwn(signs, name);

/** A sign by its key or by the Chinese name of a function. */
export const signPicture = (name: string): Drawing =>
  framedSign(name, () => (isSignKey(name) ? sign(name) : signFor(name)));
