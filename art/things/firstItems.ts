import { drawOf, each, type Family, inCell } from "./family";
import { currencies } from "./goods/currencies";
import { currencyNames } from "./goods/currencyNames";
import { toneOf } from "./goods/tones";
import type { ItemLook } from "./items";
import { tell } from "./tell";
import { artifact, artifacts } from "./treasures/artifacts";
import { magicWeapon, magicWeapons } from "./treasures/magicWeapons";
import { artifactNames, magicWeaponNames } from "./treasures/names";

export const finds = {
  artifact: {
    designs: each(artifacts, (key, _, name) => artifact(key, name)),
    names: artifactNames,
  },
  magicWeapon: { designs: each(magicWeapons, magicWeapon), names: magicWeaponNames },
} satisfies Record<string, Family>;

const isFind = (kind = ""): kind is keyof typeof finds => Object.hasOwn(finds, kind);

/** The currency that is called so, and not only after one. */
export function currencyNamed(name: string): keyof typeof currencies | undefined {
  const told = tell(currencyNames, name);
  return told?.word === name ? told.key : undefined;
}

/**
 * The items that the main screen shows: a chapter's finds, and currencies. They stand apart so
 * that it fetches no others, and look as `item` draws them. Nothing for all others.
 */
export function firstItem(name: string, look: ItemLook): string | undefined {
  if (isFind(look.kind)) return drawOf(finds[look.kind], name, 1);
  const key = Object.keys(look).length === 0 && currencyNamed(name);
  return key ? inCell(currencies[key](toneOf(key, name))) : undefined;
}
