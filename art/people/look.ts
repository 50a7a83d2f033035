import { hash } from "../svg";

/** How a person looks. Every name stands in the table of the file that draws it. */
export interface Look {
  sex: "female" | "male";
  age?: "child" | "old";
  headgear: Headgear;
  robe: Robe;
  scarf: Scarf;
  hair: Hair;
  weapon?: Weapon;
  wings?: Wings;
}

export type Headgear =
  | "strawHat"
  | "topknot"
  | "hood"
  | "lampHelmet"
  | "pigtails"
  | "headband"
  | "gauzeCap"
  | "ironHelmet"
  | "furHat"
  | "roundCap"
  | "flowerPins"
  | "kerchief"
  | "courtHat"
  | "hornedHelmet"
  | "foxHood"
  | "lampBun";

export type Robe =
  | "explorer"
  | "jacket"
  | "gown"
  | "brocade"
  | "furVest"
  | "cape"
  | "armour"
  | "apron"
  | "hermit"
  | "patchedCoat"
  | "strawCape"
  | "courtRobe"
  | "bronze"
  | "snowFur"
  | "lampGown";

export type Weapon = "lantern" | "sword" | "spade" | "crossbow" | "claw" | "fan" | "spear" | "cane";
export type Wings = "feather" | "paper" | "moth";
export type Scarf = keyof typeof scarves;
export type Hair = keyof typeof hairs;

/** Light and dark side. */
export const scarves = {
  red: ["#FF7A5C", "#C4361F"],
  gold: ["#FFD35A", "#D98A1E"],
  jade: ["#8FE0C6", "#2F9580"],
  cream: ["#FFF3DC", "#D9BE8C"],
} as const;

export const hairs = {
  black: ["#4A3430", "#2C1E1C"],
  brown: ["#7E5234", "#5A3620"],
  slate: ["#5A6178", "#3A3F52"],
  chestnut: ["#B57C46", "#8A5A2E"],
  white: ["#FFFFFF", "#CFD8DA"],
} as const;

/**
 * The player's own hero. He starts with the woven hat and the lantern; the red scarf stays, whatever
 * he wears.
 */
export const heroLook = (sex: Look["sex"], worn: Partial<Look> = {}): Look => ({
  sex,
  robe: "explorer",
  headgear: "strawHat",
  hair: sex === "male" ? "black" : "brown",
  weapon: "lantern",
  ...worn,
  scarf: "red",
});

/** The hero's clothes by name. Each is known by its outline, and comes with its own headgear. */
const outfits: Record<string, Pick<Look, "robe" | "headgear">> = {
  探宝短衫: { robe: "explorer", headgear: "strawHat" },
  青布褂: { robe: "patchedCoat", headgear: "kerchief" },
  蓑衣: { robe: "strawCape", headgear: "strawHat" },
  锦绣袍: { robe: "courtRobe", headgear: "courtHat" },
  铜甲: { robe: "bronze", headgear: "hornedHelmet" },
  雪裘: { robe: "snowFur", headgear: "foxHood" },
  灯会绣袍: { robe: "lampGown", headgear: "lampBun" },
};

/** What those have on who wear nothing special, told apart by the number behind the first outfit's name. */
const plainOutfits: Pick<Look, "robe" | "headgear">[] = [
  { robe: "jacket", headgear: "topknot" },
  { robe: "gown", headgear: "headband" },
  { robe: "apron", headgear: "kerchief" },
  { robe: "furVest", headgear: "furHat" },
  { robe: "cape", headgear: "hood" },
];

export const outfit = (name: string): Pick<Look, "robe" | "headgear"> =>
  outfits[name] ??
  plainOutfits[Number(/\d$/.exec(name)?.[0] ?? 0) - 1] ?? {
    robe: wornLook(name).robe ?? "explorer",
    headgear: "strawHat",
  };

/** People whom one meets again and again. */
export const cast = {
  merchant: { sex: "male", headgear: "roundCap", robe: "furVest", scarf: "gold", hair: "black" },
  guard: {
    sex: "male",
    headgear: "ironHelmet",
    robe: "armour",
    scarf: "red",
    hair: "black",
    weapon: "spear",
  },
  scholar: {
    sex: "female",
    headgear: "gauzeCap",
    robe: "gown",
    scarf: "cream",
    hair: "slate",
    weapon: "fan",
  },
  master: {
    sex: "male",
    age: "old",
    headgear: "topknot",
    robe: "hermit",
    scarf: "cream",
    hair: "white",
    weapon: "cane",
  },
  child: {
    sex: "female",
    age: "child",
    headgear: "pigtails",
    robe: "jacket",
    scarf: "gold",
    hair: "brown",
  },
} satisfies Record<string, Look>;

/** What a name says by the last of its characters that stands in the table. */
function told<T>(name: string, table: [characters: string, meaning: T][]): T | undefined {
  for (const character of [...name].reverse()) {
    const row = table.find(([characters]) => characters.includes(character));
    if (row) return row[1];
  }
  return undefined;
}

const trades: [string, Look][] = [
  ["商贩柜", cast.merchant],
  ["卫兵守将", cast.guard],
  ["书", cast.scholar],
  ["师翁叟", cast.master],
  ["童娃", cast.child],
  ["计", { sex: "male", headgear: "kerchief", robe: "apron", scarf: "cream", hair: "brown" }],
];

const womensNames = /[娘女姑婆嫂妹花月莲凤云]/;
const robes = ["explorer", "jacket", "gown", "brocade", "furVest", "cape"] as const;
const scarfColours = ["red", "gold", "jade", "cream"] as const;
const hairColours = ["black", "brown", "slate", "chestnut"] as const;
const headgears = {
  female: ["strawHat", "topknot", "hood", "lampHelmet", "pigtails", "headband"],
  male: ["strawHat", "topknot", "hood", "lampHelmet", "furHat", "headband"],
} as const;

const choose = <T>(list: readonly T[], number: number): T => list[number % list.length]!;

function guessSex(name: string): Look["sex"] {
  const h = hash(name);
  const pigtails = (h >>> 5) % 6 === 4;
  return pigtails || womensNames.test(name) || (h >>> 4) % 2 ? "female" : "male";
}

/** What the story says of its people; the rest of their look comes from the name. */
const storyPeople = new Map<string, Partial<Look>>([
  ["柳青", { sex: "female", headgear: "headband", robe: "explorer", weapon: "crossbow" }],
  ["石敢", { sex: "male", headgear: "headband", robe: "furVest", weapon: "spade" }],
  ["老秦", { sex: "male", headgear: "roundCap", robe: "apron" }],
  // Beside 老秦 in his round cap another merchant would pass for his brother.
  ["洞穴商贩", { sex: "male", headgear: "lampHelmet", robe: "furVest" }],
  ["小鱼", cast.child],
  ["铁心", { sex: "male", headgear: "topknot", robe: "apron" }],
  ["云娘", { sex: "female", headgear: "lampHelmet", robe: "brocade" }],
  ["木生", { sex: "female", headgear: "hood", robe: "jacket", weapon: "claw" }],
  ["阿九", { sex: "female", headgear: "flowerPins", robe: "furVest" }],
  ["顾三", { sex: "male", headgear: "gauzeCap", robe: "gown", weapon: "fan" }],
  ["阿福", { sex: "female", headgear: "pigtails", robe: "apron" }],
  ["卖黑的", { sex: "male", headgear: "hood", robe: "cape" }],
  ["渡口船家", { sex: "male", headgear: "strawHat", robe: "strawCape" }],
  ["陶俑队长", cast.guard],
  ["过路人", { sex: "male" }],
  // He has the finest manners, and is no brother of the merchants on the way.
  ["墨掌柜", { sex: "male", headgear: "roundCap", robe: "courtRobe", hair: "black" }],
  ["熄灯伙计", { sex: "male", headgear: "hood", robe: "explorer" }],
  ["老板娘", { sex: "female", headgear: "flowerPins", robe: "apron" }],
  ["花旦", { sex: "female", headgear: "flowerPins", robe: "courtRobe" }],
  ["小虎", { sex: "male", age: "child", headgear: "topknot", robe: "jacket" }],
]);

/** The same name always looks the same. */
export function personLook(name: string): Look {
  const h = hash(name);
  const role = storyPeople.get(name) ?? told(name, trades);
  const sex = role?.sex ?? guessSex(name);
  return {
    headgear: choose(headgears[sex], h >>> 5),
    robe: choose(robes, h >>> 9),
    hair: choose(hairColours, h >>> 16),
    ...role,
    sex,
    scarf: choose(scarfColours, h >>> 13),
  };
}

const things: [string, Partial<Look>][] = [
  ["灯", { weapon: "lantern" }],
  ["剑刀刃", { weapon: "sword" }],
  ["铲锹锄镐", { weapon: "spade" }],
  ["弩弓箭", { weapon: "crossbow" }],
  ["爪钩", { weapon: "claw" }],
  ["扇", { weapon: "fan" }],
  ["枪矛戟", { weapon: "spear" }],
  ["杖棍", { weapon: "cane" }],
  ["羽翅", { wings: "feather" }],
  ["鸢纸", { wings: "paper" }],
  ["蝶蛾", { wings: "moth" }],
  ["衫褂", { robe: "jacket" }],
  ["袍", { robe: "gown" }],
  ["锦绣", { robe: "brocade" }],
  ["裘", { robe: "furVest" }],
  ["蓑", { robe: "cape" }],
  ["甲铠", { robe: "armour" }],
];

/** What a weapon, wings or clothes of this name change in the look of their wearer. */
export function wornLook(name: string): Partial<Look> {
  if (name.startsWith("探宝")) return { robe: "explorer" };
  return told(name.replace(/锦绣袍$/, "锦绣"), things) ?? {};
}
