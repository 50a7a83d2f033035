/*
 * Ties characters in a name to a drawing and to the places where finery goes on it. `read`
 * searches the table for `familyOf` and `creatureIn`; the first half of `draw` then picks the
 * module and the second half the function in it. The modules are imported as types only, so this
 * table loads no drawings itself and `index.ts` hands them in. By the rule stated at the table,
 * 熄灯人影 holds characters of the lantern, the golem and the ghost, and is a ghost because 影 comes
 * last.
 */
import type * as belongings from "./kinds/belongings";
import type * as crawling from "./kinds/crawling";
import type * as furred from "./kinds/furred";
import type * as grown from "./kinds/grown";
import type * as haunted from "./kinds/haunted";
import type * as hoofed from "./kinds/hoofed";
import type * as scaled from "./kinds/scaled";
import type * as winged from "./kinds/winged";
import type { Lexicon } from "./look";

/** The drawings, by the file in which they are. */
export interface Families {
  /**
   * A new family needs an entry here and one in `index.ts`, whose object has this type and won't
   * compile without it.
   */
  belongings: typeof belongings;
  crawling: typeof crawling;
  furred: typeof furred;
  grown: typeof grown;
  haunted: typeof haunted;
  hoofed: typeof hoofed;
  scaled: typeof scaled;
  winged: typeof winged;
}

/**
 * Pairs each family with the names exported by its own module, then joins the pairs into one
 * union. So `["furred", "fox"]` fits, while `["furred", "lantern"]` fails to compile.
 */
type Member = {
  [F in keyof Families]: readonly [family: F, name: keyof Families[F]];
}[keyof Families];

/**
 * Places are in the drawing's own coordinates, where y is negative above the ground, so they must
 * be moved along when a drawing changes. The brow also sets the halo's height, 34 below it but no
 * lower than -112: a crab's brow at -86 would give -52, so -112 is used. `unmarked` holds back the
 * mark only, not the crown, and without `neck` nothing is worn there.
 */
export interface Kind {
  /**
   * The type admits any export of the module, whatever its shape, but `creatureIn` casts it and
   * calls it with a `Look`. The name must therefore be that of a function that returns limbs.
   */
  draw: Member;
  /** The middle of its brow, for crowns and marks. */
  brow: [x: number, y: number];
  /** Its brow has a pattern of its own and takes no mark. */
  unmarked?: true;
  /** The middle of its neck and half its width, if it can wear something there. */
  neck?: [x: number, y: number, half: number];
}

/** The characters that tell the kind of a creature; the last one in its name counts. */
export const kinds: Lexicon<Kind> = [
  ["狐", { draw: ["furred", "fox"], brow: [10, -146], neck: [8, -73, 28] }],
  ["猫狸", { draw: ["furred", "cat"], brow: [10, -152], neck: [8, -76, 34], unmarked: true }],
  ["虎豹彪", { draw: ["furred", "tiger"], brow: [36, -152], neck: [38, -64, 30], unmarked: true }],
  ["狼犬狗獒豺", { draw: ["furred", "wolf"], brow: [34, -150], unmarked: true }],
  ["狮貔貅狻猊", { draw: ["furred", "lion"], brow: [10, -144] }],
  ["熊罴", { draw: ["furred", "bear"], brow: [10, -160], neck: [8, -98, 40] }],
  ["鼠猬", { draw: ["furred", "mouse"], brow: [12, -126] }],
  ["貂鼬獭", { draw: ["furred", "weasel"], brow: [10, -150], neck: [8, -84, 28] }],
  ["兔", { draw: ["furred", "rabbit"], brow: [10, -138], neck: [8, -72, 32] }],
  ["猴猿魈", { draw: ["furred", "monkey"], brow: [12, -146], neck: [8, -76, 28] }],
  ["鹿麒麟獐", { draw: ["hoofed", "deer"], brow: [44, -154], neck: [44, -90, 22] }],
  ["牛犀", { draw: ["hoofed", "ox"], brow: [46, -134], unmarked: true }],
  ["羊", { draw: ["hoofed", "ram"], brow: [44, -132], unmarked: true }],
  ["猪豚彘", { draw: ["hoofed", "boar"], brow: [22, -112] }],
  ["马驹驴", { draw: ["hoofed", "horse"], brow: [50, -162], neck: [40, -82, 22], unmarked: true }],
  ["驼", { draw: ["hoofed", "camel"], brow: [50, -162], unmarked: true }],
  ["象", { draw: ["hoofed", "elephant"], brow: [48, -148] }],
  ["雀鸟鸦燕莺鸡鸭", { draw: ["winged", "sparrow"], brow: [16, -122], unmarked: true }],
  ["枭鸮鹰雕隼", { draw: ["winged", "owl"], brow: [10, -152] }],
  [
    "鹤鹭雁鹅",
    { draw: ["winged", "crane"], brow: [40, -178], neck: [42, -118, 18], unmarked: true },
  ],
  ["凤凰鸾鹏", { draw: ["winged", "phoenix"], brow: [12, -146], neck: [10, -86, 26] }],
  ["蝠", { draw: ["winged", "bat"], brow: [10, -130] }],
  ["蝶蛾蜂", { draw: ["winged", "moth"], brow: [10, -124] }],
  ["龟鳖鼋", { draw: ["scaled", "turtle"], brow: [66, -116] }],
  ["蟾蛙", { draw: ["scaled", "toad"], brow: [14, -94] }],
  ["蛇蟒虺", { draw: ["scaled", "snake"], brow: [20, -154] }],
  ["龙蛟螭虬", { draw: ["scaled", "dragon"], brow: [14, -156], neck: [10, -78, 30] }],
  ["鳄", { draw: ["scaled", "crocodile"], brow: [34, -112], unmarked: true }],
  ["鱼鲤鲛鲵", { draw: ["scaled", "fish"], brow: [50, -126] }],
  ["蟹虾", { draw: ["scaled", "crab"], brow: [6, -86], unmarked: true }],
  ["蛛", { draw: ["crawling", "spider"], brow: [26, -92], unmarked: true }],
  ["萤", { draw: ["crawling", "firefly"], brow: [49, -72], unmarked: true }],
  ["虫甲蝉蛊蚁螂", { draw: ["crawling", "beetle"], brow: [58, -86], unmarked: true }],
  ["蝎蜈蚣", { draw: ["crawling", "scorpion"], brow: [14, -84] }],
  ["蜗螺蚌贝", { draw: ["crawling", "snail"], brow: [56, -118], neck: [56, -58, 26] }],
  ["鬼魂魄魅幽灵影", { draw: ["haunted", "ghost"], brow: [12, -154] }],
  ["俑将兵卫士", { draw: ["haunted", "soldier"], brow: [10, -146], unmarked: true }],
  ["僵尸", { draw: ["haunted", "mummy"], brow: [10, -160], unmarked: true }],
  ["像碑兽", { draw: ["haunted", "guardian"], brow: [10, -138], unmarked: true }],
  ["岩石山巨魔怪人", { draw: ["haunted", "golem"], brow: [16, -172], unmarked: true }],
  ["焰", { draw: ["belongings", "flame"], brow: [12, -126], unmarked: true }],
  ["灯笼烛火", { draw: ["belongings", "lantern"], brow: [10, -126], unmarked: true }],
  ["罐瓮壶瓶坛鼎陶", { draw: ["belongings", "jar"], brow: [8, -162], unmarked: true }],
  ["箱匣盒宝", { draw: ["belongings", "chest"], brow: [6, -150], unmarked: true }],
  ["骨骷髅", { draw: ["haunted", "skeleton"], brow: [12, -156] }],
  ["偶傀儡", { draw: ["belongings", "doll"], brow: [8, -168], unmarked: true }],
  ["符纸书卷", { draw: ["belongings", "charm"], brow: [8, -172], unmarked: true }],
  ["葫芦", { draw: ["grown", "gourd"], brow: [8, -140], unmarked: true }],
  ["参草木花树竹叶果", { draw: ["grown", "ginseng"], brow: [10, -118], unmarked: true }],
  ["菇菌芝", { draw: ["grown", "mushroom"], brow: [10, -160], unmarked: true }],
];
