import type { Land } from "../../art/scenes/lands";
import type { PropName } from "../../art/scenes/props";

/**
 * What a letter of a plan stands for depends on the land, so that one plan serves them all:
 * l the main light, i a small one, p something tall to hide behind, t a tree or what stands for it,
 * b low and green, r rubble, j a jar, k a statue, c a box, m a small plant, n bits on the ground.
 */
type Palette = Record<"l" | "i" | "p" | "t" | "b" | "r" | "j" | "k" | "c" | "m" | "n", PropName>;

const common: Palette = {
  l: "brazier",
  i: "stoneLantern",
  p: "pillar",
  t: "tree",
  b: "bush",
  r: "rock",
  j: "clayJar",
  k: "lionStatue",
  c: "stoneBox",
  m: "mushrooms",
  n: "bones",
};

export const palettes: Record<Land, Palette> = {
  tomb: { ...common, t: "stele", b: "urn", r: "brokenPillar", k: "soldierStatue", m: "brokenJar" },
  forest: { ...common, l: "campFire", p: "deadTree", r: "mossyRock", n: "fern" },
  desert: { ...common, i: "lanternPost", t: "palm", b: "cactus", k: "craneStatue", m: "brokenJar" },
  snow: { ...common, l: "campFire", i: "lanternPost", t: "pine", k: "snowDog", m: "fern" },
  river: {
    ...common,
    i: "lanternPost",
    t: "blossomTree",
    r: "mossyRock",
    j: "urn",
    k: "craneStatue",
  },
  volcano: {
    ...common,
    p: "dragonPillar",
    t: "deadTree",
    b: "goldVein",
    j: "wineJar",
    m: "brokenJar",
  },
  bamboo: {
    ...common,
    l: "campFire",
    i: "lanternPost",
    p: "bamboo",
    t: "bamboo",
    b: "fern",
    j: "wineJar",
  },
  sky: { ...common, t: "blossomTree", r: "starVein", j: "urn", k: "craneStatue", m: "fern" },
};
