import { thingIn, wholeOf } from "./everydayNames";
import { drawOf, each, type Family, inCell } from "./family";
import { currencies } from "./goods/currencies";
import { toneOf } from "./goods/tones";
import type { ItemLook } from "./items";
import { artifact, artifacts } from "./treasures/artifacts";
import { magicWeapon, magicWeapons } from "./treasures/magicWeapons";
import { artifactNames, magicWeaponNames } from "./treasures/names";

export const finds = {
  artifact: { designs: each(artifacts, artifact), names: artifactNames },
  magicWeapon: { designs: each(magicWeapons, magicWeapon), names: magicWeaponNames },
} satisfies Record<string, Family>;

const isFind = (kind = ""): kind is keyof typeof finds => Object.hasOwn(finds, kind);

const isCurrency = (key: string): key is keyof typeof currencies => Object.hasOwn(currencies, key);

/**
 * The items that the main screen shows: a chapter's finds, and currencies. They stand apart so
 * that it fetches no others, and look as `item` draws them. Nothing for all others.
 */
export function firstItem(name: string, look: ItemLook): string | undefined {
  if (isFind(look.kind)) return drawOf(finds[look.kind], name, 1);
  const whole = wholeOf(name);
  const key = whole === name && Object.keys(look).length === 0 && thingIn(whole)?.key;
  return key && isCurrency(key) ? inCell(currencies[key](toneOf(key, whole))) : undefined;
}
