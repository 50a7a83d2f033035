import { hash } from "../../svg";
import {
  azure,
  cinnabar,
  copper,
  gold,
  iron,
  jade,
  leaf,
  silver,
  violet,
  type Material,
} from "../brush";
import type { Good } from "./goods";

const tones: [Material, characters: string][] = [
  [gold, "金黄"],
  [jade, "玉翠青绿碧"],
  [azure, "水冰蓝海"],
  [cinnabar, "火赤红血朱"],
  [violet, "魂紫幽梦"],
  [silver, "银白雪铁钢石"],
  [copper, "铜木陶土橙"],
  [leaf, "竹草叶"],
];

/** Only a name that says so gives something this tone, never chance. */
const dark: (typeof tones)[number] = [iron, "黑"];

/** Things that look wrong in any other colour, unless their name gives one. */
const natural = new Map<Material, Good[]>([
  [
    gold,
    ["coin", "key", "compass", "mirror", "handbell", "lamp", "oilLamp", "sand", "star", "bolt"],
  ],
  [jade, ["jade", "jadeDisc", "pendant", "bell", "cauldron", "dragonCoin"]],
  [azure, ["vial", "soul", "guessCoin"]],
  [cinnabar, ["flame", "heart", "lotus", "mushroom", "fruit", "drum"]],
  [silver, ["saw", "hammer", "axe", "pickaxe", "bars", "gear", "stele", "starCoin"]],
  [copper, ["brick", "shell", "jar", "barrel"]],
  [leaf, ["leaf"]],
]);

/** The colour that its name asks for. */
export function toneOf(good: Good, name: string): Material {
  // The last character names the thing, those before it describe it.
  for (const char of [...name.replace("白玉", "白")].slice(0, -1).reverse()) {
    const tone = [...tones, dark].find(([, characters]) => characters.includes(char));
    if (tone) return tone[0];
  }
  for (const [tone, things] of natural) if (things.includes(good)) return tone;
  return tones[(hash(name) >>> 4) % tones.length]![0];
}
