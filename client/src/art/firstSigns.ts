/*
 * Frames the signs of the first set at one fixed size, and answers undefined for other names so
 * that the caller can turn elsewhere.
 */
import { closeSign, firstSigns } from "../../../art/things/signs/first";
import type { Drawing } from "../../../engine/res/drawing";
import { framed } from "./drawings";
import type { Soon } from "./lazy";

const SIDE = 96;

/**
 * Own keys only, so an inherited name such as "toString" does not pass for a sign.
 */
const isFirst = (name: string): name is keyof typeof firstSigns => Object.hasOwn(firstSigns, name);

export const framedSign = (name: string, draw: () => Soon<string>): Drawing =>
  framed(`sign ${name}`, SIDE, SIDE, draw);

/** Nothing for a sign that has to be fetched. */
export function firstSign(name: string): Drawing | undefined {
  return isFirst(name) ? framedSign(name, () => closeSign(firstSigns[name]())) : undefined;
}
