import type { FigureViews } from "../figure";
import { arranged } from "./arranged";
import { crown, halo, mark, neckwear } from "./finery";
import { type Families, kinds, type Kind } from "./kinds";
import { lookOf, read, sizes, type Look, type Stage } from "./look";
import { limb, puppet, type Limb } from "./puppet";

/** Small ones are mostly head; awakened ones have more of everything that shows. */
const proportions: Record<Stage, Record<string, number>> = {
  1: { head: 1.16, ears: 0.82, tail: 0.8 },
  2: {},
  3: { ears: 1.14, tail: 1.14, wings: 1.1 },
};

export interface Options {
  enemy?: boolean;
  stage?: Stage;
}

type Draw = (look: Look) => Limb[];

/**
 * Tones of those whose names say no more than their kind: else all ghosts are violet, and all flames
 * red. Green gourds would be blue and white. By the tone's place in `look.ts`.
 */
const ownTones = new Map(
  Object.entries({
    0: "潮声魂 观星铜俑 碧玉葫芦藤",
    1: "点名陶将 怒气火焰 跳价金蛙",
    2: "陨石岩怪 流星火焰",
    3: "海市幽灵 踏月银枪将",
    4: "风筝纸鬼",
    5: "欠条纸鬼",
    6: "青苔石像 提灯萤火 青葫小藤",
    7: "唱戏幽魂",
    8: "熄灯人影 数灯笼人影 炉渣巨人",
    9: "牧笛幽影 旱天火焰 流沙石巨人 芦苇草藤 讨水骆驼",
    10: "沼泽幽灵 压舱石怪",
    11: "骨甲卫士 冰雕石像 收银宝匣",
    12: "渡口白鹭",
    14: "泥塑土俑",
    15: "余烬红灯",
  }).flatMap(([tone, names]) =>
    names.split(" ").map((name): [string, number] => [name, Number(tone)]),
  ),
);

/** Trees are green, what is carved from them is brown. */
const WOOD = 14;

export const familyOf = (name: string): keyof Families => read(name, kinds).kind.draw[0];

/** A pet or a monster, drawn by the family that `familyOf` tells. */
export function creatureIn(
  family: Families[keyof Families],
  name: string,
  { enemy = false, stage = 2 }: Options = {},
): FigureViews {
  const { kind, colour: said } = read(name, kinds);
  const colour = ownTones.get(name) ?? (name.endsWith("木偶") ? WOOD : said);
  const draw = (family as Record<string, Draw>)[kind.draw[1]]!;
  const view = (back: boolean) => {
    const look = lookOf(name, colour, { enemy, stage, back });
    return puppet(
      arranged(dressed(draw(look), kind, look), back),
      sizes[stage],
      proportions[stage],
    );
  };
  return { front: view(false), back: view(true) };
}

/** Adds what it bears on the brow and wears around the neck, and a halo once it is awake. */
function dressed(limbs: Limb[], { brow: [x, y], unmarked, neck }: Kind, look: Look): Limb[] {
  const face = limbs.some(({ name }) => name === "head") ? "head" : "body";
  const awake = look.stage === 3;
  const onNeck = neck ? neckwear(look, ...neck) : "";
  const onBrow = awake || unmarked ? "" : mark(look, x, y);
  const worn = limbs.map(({ name, joint, drawing }) =>
    limb(name, joint, drawing + (name === "body" ? onNeck : "") + (name === face ? onBrow : "")),
  );
  if (!awake) return worn;
  const middle = Math.min(y + 34, -112); // flat creatures have it above them
  return [
    limb("halo", [x, middle], halo(x, middle)),
    ...worn,
    limb("crown", [x, y], crown(look, x, y)),
  ];
}
