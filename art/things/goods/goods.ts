/*
 * Gathers the drawings of the bag's goods into one table and draws from it by key. `drawGood` asks
 * `toneOf` for a Material and passes it to the entry.
 */
import type { Material } from "../brush";
import { mainSigns } from "../signs/mainScreen";
import { trade } from "../signs/trade";
import { chests } from "./chests";
import { currencies } from "./currencies";
import { household } from "./household";
import { materials } from "./materials";
import { papers } from "./papers";
import { provisions } from "./provisions";
import { toneOf } from "./tones";
import { tools } from "./tools";
import { vessels } from "./vessels";
import { village } from "./village";

/** Everything that lies in a bag, drawn in the tone that its name asks for. */
export const goods = {
  ...currencies,
  ...provisions,
  ...materials,
  ...papers,
  ...tools,
  ...household,
  ...vessels,
  ...village,
  ...chests,
  luckyCat: trade.luckyCat,
  moneyTree: mainSigns.moneyTree,
  piggy: trade.piggy,
} satisfies Record<string, (tone: Material) => string>;

export type Good = keyof typeof goods;

/**
 * The tone goes to every entry; those with fixed colours simply declare no parameter and ignore
 * it.
 */
export const drawGood = (good: Good, name: string): string => goods[good](toneOf(good, name));
