/** The head pictures of activities: a corner of the town or of a land, and who waits there. */
import { creature } from "../../creatures";
import { dog } from "../../people/dog";
import { personLook } from "../../people/look";
import { personFrom } from "../../people/person";
import { posed } from "../../people/pose";
import { at, type Box, ellipse, glow, hash, ink, path, rect, vertical } from "../../svg";
import { item, sign, type SignKey, signFor } from "../../things";
import { cinnabar, fine, gold, line } from "../brush";
import { type Land, landNames } from "../lands";
import { prop, type PropName } from "../props";
import { view } from "./chapters";
import { lantern, motes, scatter, type Spot } from "./scenery";

/**
 * The default box of festival. Scenes are laid out to this size whichever box is passed, so the
 * numbers in the table below refer to it.
 */
export const FESTIVAL: Box = [0, 0, 1080, 820];
/** Where feet stand. */
const FLOOR = 716;
/**
 * One colour for the broad glow behind the scene and for the halos of the lanterns, so that both
 * read as the same light.
 */
const LAMP = "#FFB25A";

/**
 * The y is the thing's own, not FLOOR, so flat or distant things can be set lower or higher than
 * the guests.
 */
type Placed = [name: PropName, x: number, y: number, scale: number];
/**
 * No y here: guests puts people on FLOOR and pets 14 below it, a little nearer to the front. A
 * missing scale counts as 1.
 */
type Guest = [name: string, x: number, scale?: number];

/**
 * Land and props are required, the rest is optional. Without any option the scene is a night
 * picture with lanterns on a cord and nobody in it.
 */
interface Scene {
  land: Land;
  /**
   * Painted in this order and before the guests, so no prop can stand in front of a person.
   */
  props: Placed[];
  /** People, then pets. A negative scale looks to the left. */
  people?: Guest[];
  /**
   * Painted after all people, so a pet overlaps a person who stands at the same x.
   */
  pets?: Guest[];
  /** A thing on show in the middle: an item's name, or a sign. */
  thing?: string;
  /**
   * Used only when there is no thing; festival shows one of the two, never both.
   */
  sign?: SignKey;
  /**
   * A finished picture rather than a name, filled in by guessed. It comes last in the choice,
   * after thing and sign.
   */
  shown?: string;
  /** Brightly lit instead of by night. */
  byDay?: boolean;
  /**
   * Leaves out the cord, the pennants and the lanterns, but not the night or the broad glow. All
   * scenes in the tomb set it.
   */
  bare?: boolean;
}

/**
 * Keyed by the activity's name exactly as festival receives it; a name that does not match lands
 * in guessed without any error. Most props have their foot between 700 and 730, near FLOOR. The
 * lanterns of 奇迹塔前 stand at 960, below the default height of 820, so they need a taller box to be
 * seen down to the foot.
 */
const scenes: Record<string, Scene> = {
  开服庆典: {
    land: "bamboo",
    props: [
      ["gate", 540, 640, 1.7],
      ["drum", 120, 712, 1.1],
      ["stall", 980, 706, 1],
    ],
    people: [
      ["石敢", 300, 1.05],
      ["柳青", 790, -1.05],
    ],
    pets: [["", 545, 1]],
  },
  庆典加演: {
    land: "bamboo",
    props: [
      ["drum", 560, 706, 2],
      ["smallDrum", 210, 712, 1.5],
      ["lanternTree", 930, 706, 1.5],
    ],
    people: [["小虎", 370, 1.2]],
    pets: [["", 760, -1]],
  },
  七日登录: {
    land: "snow",
    props: [
      ["teaTable", 560, 730, 1.6],
      ["lanternPost", 160, 706, 1.6],
      ["stove", 900, 706, 1.4],
    ],
    people: [["老秦", 750, -1.25]],
    pets: [["", 330, 1.15]],
  },
  庆典任务: {
    land: "desert",
    props: [
      ["noticeBoard", 560, 700, 2],
      ["lanternPost", 920, 706, 1.6],
      ["smallDrum", 170, 712, 1.5],
    ],
    people: [
      ["小虎", 330, 1.2],
      ["云娘", 790, -1.2],
    ],
  },
  新服特惠: {
    land: "bamboo",
    props: [
      ["stall", 560, 700, 2],
      ["lanternPost", 150, 706, 1.6],
      ["chest2Open", 880, 716, 1.2],
    ],
    people: [["商贩", 330, 1.2]],
  },
  新服兑换: {
    land: "forest",
    props: [
      ["curioShelf", 560, 700, 1.9],
      ["cart", 880, 712, 1.3],
      ["lanternPost", 150, 706, 1.6],
    ],
    people: [["木生", 330, 1.2]],
  },
  每日特惠: {
    land: "river",
    props: [
      ["stall", 640, 700, 1.9],
      ["wineJar", 900, 716, 1.1],
      ["clayJar", 160, 716, 1],
    ],
    people: [["老板娘", 360, 1.3]],
  },
  // The stall alone: she stands before it herself.
  老板娘的摊: {
    land: "river",
    props: [
      ["stall", 300, 700, 1.9],
      ["wineJar", 900, 716, 1.1],
      ["clayJar", 1010, 716, 1],
    ],
  },
  欢乐特惠: {
    land: "forest",
    props: [
      ["pavilion", 560, 700, 1.8],
      ["snackJar", 860, 716, 1.5],
      ["ball", 220, 720, 1.4],
    ],
    people: [["阿满", 350, 1.2]],
    pets: [["", 770, 1.1]],
  },
  三日连充: {
    land: "forest",
    props: [
      ["chest1Open", 270, 716, 1.2],
      ["chest2Open", 540, 716, 1.5],
      ["chest3Open", 830, 716, 1.7],
    ],
    thing: "福袋",
  },
  三日小摊: {
    land: "bamboo",
    props: [
      ["stall", 250, 700, 1.1],
      ["stall", 560, 700, 1.4],
      ["stall", 880, 700, 1.1],
    ],
    people: [["商贩", 410, 1]],
  },
  何翁的旧箱: {
    land: "tomb",
    props: [
      ["chest3Open", 590, 716, 2.4],
      ["floorLamp", 880, 706, 1.5],
      ["bookcase", 160, 700, 1.4],
    ],
    people: [["何翁", 330, 1.25]],
    bare: true,
  },
  珍宝架: {
    land: "sky",
    props: [
      ["curioShelf", 350, 700, 1.8],
      ["curioShelf", 730, 700, 1.8],
      ["craneStatue", 930, 712, 1.2],
    ],
    thing: "夜明珠",
  },
  欢乐时刻: {
    land: "sky",
    props: [
      ["lanternTree", 540, 706, 2.3],
      ["drum", 170, 712, 1.2],
      ["smallDrum", 900, 712, 1.5],
    ],
    people: [["小鱼", 320, 1.15]],
    pets: [["玉兔", 770, 1]],
  },
  许愿转盘: {
    land: "sky",
    props: [
      ["skyRings", 540, 700, 2.4],
      ["lanternPost", 150, 706, 1.6],
      ["lanternPost", 930, 706, 1.6],
    ],
    people: [["阿九", 330, 1.15]],
  },
  奇迹塔: {
    land: "snow",
    props: [
      ["tower", 540, 700, 2.4],
      ["stoneLantern", 220, 712, 1.4],
      ["stoneLantern", 860, 712, 1.4],
    ],
    people: [["石敢", 350, 1.1]],
  },
  // The snow before it, with nobody in the way of the tower itself.
  奇迹塔前: {
    land: "snow",
    props: [
      ["stoneLantern", 110, 960, 1.7],
      ["stoneLantern", 970, 960, 1.7],
    ],
    pets: [["", 828, -0.95]],
  },
  地窖宝箱: {
    land: "tomb",
    props: [
      ["chest3", 260, 716, 1.5],
      ["chest4", 560, 716, 2],
      ["chest2", 850, 716, 1.5],
      ["torch", 420, 470, 1.6],
    ],
    bare: true,
  },
  五日宝藏: {
    land: "desert",
    props: [
      ["palm", 150, 706, 1.6],
      ["chest4Open", 620, 716, 1.9],
      ["ownFlag", 880, 706, 1.4],
    ],
    people: [["阿满", 380, 1.2]],
    byDay: true,
  },
  遗迹夺宝: {
    land: "desert",
    props: [
      ["portal", 560, 700, 2.2],
      ["stele", 200, 710, 1.5],
      ["brokenPillar", 890, 712, 1.5],
    ],
    people: [["柳青", 360, 1.15]],
  },
  试炼任务: {
    land: "volcano",
    props: [
      ["lionStatue", 220, 712, 1.6],
      ["brazier", 560, 716, 1.7],
      ["lionStatue", 880, 712, 1.6],
    ],
    people: [["铁心", 400, 1.2]],
  },
  进阶试炼: {
    land: "volcano",
    props: [
      ["dragonPillar", 220, 712, 1.6],
      ["altar", 560, 712, 1.8],
      ["dragonPillar", 880, 712, 1.6],
    ],
    people: [["顾三", 390, 1.2]],
  },
  灯会: {
    land: "river",
    props: [
      ["lanternTree", 300, 706, 1.9],
      ["bridge", 690, 726, 2.1],
      ["boat", 900, 740, 1.3],
    ],
    people: [["云娘", 520, 1.15]],
    pets: [["", 690, 0.9]],
  },
  冲榜: {
    land: "sky",
    props: [
      ["drum", 540, 700, 2],
      ["ownFlag", 190, 706, 1.7],
      ["enemyFlag", 890, 706, 1.7],
    ],
    // Nobody: the first five stand here.
    sign: "ranking",
  },
  水晶矿: {
    land: "tomb",
    props: [
      ["starVein", 300, 712, 2],
      ["jadeVein", 820, 712, 2],
      ["cart", 560, 722, 1.7],
    ],
    people: [["木生", 440, 1.05]],
    bare: true,
  },
  奇迹矿车: {
    land: "tomb",
    props: [
      ["cart", 330, 722, 1.8],
      ["cart", 640, 722, 1.8],
      ["goldVein", 890, 712, 1.6],
    ],
    people: [["小虎", 490, 1.05]],
    bare: true,
  },
  篝火夜: {
    land: "forest",
    props: [
      ["campFire", 560, 726, 2.4],
      ["tent", 210, 706, 1.5],
      ["roundTent", 900, 706, 1.4],
    ],
    people: [
      ["阿满", 380, 1.1],
      ["柳青", 740, -1.1],
    ],
  },
  夜行令: {
    land: "bamboo",
    props: [
      ["stoneLantern", 200, 712, 1.7],
      ["lanternPost", 880, 706, 1.9],
      ["bamboo", 1000, 706, 1.6],
    ],
    people: [["老秦", 600, -1.3]],
    pets: [["", 400, 1.1]],
  },
  茶馆谜局: {
    land: "river",
    props: [
      ["foldingScreen", 330, 690, 1.8],
      ["bonsai", 120, 712, 1.5],
      ["teaTable", 810, 736, 1.5],
    ],
    // To the right of the page's button.
    people: [["何翁", 770, -1.2]],
  },
  庆典余灯: {
    land: "bamboo",
    props: [
      ["lanternPost", 250, 706, 1.8],
      ["cushion", 560, 726, 1.6],
      ["lanternPost", 850, 706, 1.8],
    ],
    pets: [["", 560, 1.3]],
  },
  沙海起风: {
    land: "desert",
    props: [
      ["palm", 140, 706, 1.8],
      ["roundTent", 860, 700, 1.6],
      ["cactus", 990, 716, 1.1],
    ],
    people: [["石敢", 470, 1.2]],
    pets: [["", 650, 1]],
    byDay: true,
  },
  雾里看戏: {
    land: "river",
    props: [
      ["pavilion", 560, 700, 2.2],
      ["mist", 250, 716, 2],
      ["mist", 860, 716, 2],
    ],
    people: [
      ["花旦", 500, 1],
      ["武生", 630, -1],
    ],
  },
  夜半点名: {
    land: "tomb",
    props: [
      ["stele", 250, 712, 1.8],
      ["coffin", 820, 716, 1.6],
      ["stoneLantern", 560, 716, 1.5],
    ],
    // The strip with the great prizes hangs to the left of his hat.
    people: [["师爷", 540, 1.15]],
    pets: [["石獒", 790, -0.9]],
    bare: true,
  },
  登录令: {
    land: "bamboo",
    props: [
      ["teaTable", 560, 728, 1.6],
      ["clock", 930, 706, 1.4],
      ["bamboo", 120, 706, 1.3],
    ],
    people: [["老秦", 740, -1.15]],
    pets: [["", 340, 1.1]],
    byDay: true,
  },
  探宝令: {
    land: "tomb",
    props: [
      ["stoneDoorOpen", 560, 706, 1.9],
      ["brazier", 170, 712, 1.3],
      ["coins", 850, 730, 1.3],
    ],
    people: [["石敢", 360, 1.15]],
    pets: [["", 740, -1]],
    bare: true,
  },
  寻宝令: {
    land: "sky",
    props: [
      ["portal", 560, 706, 1.8],
      ["starVein", 150, 712, 1.4],
      ["jadeVein", 940, 712, 1.3],
    ],
    people: [["云娘", 350, 1.15]],
    pets: [["踏雪白狐", 780, -0.95]],
  },
  提灯季: {
    land: "bamboo",
    props: [
      ["gate", 560, 700, 2],
      ["lanternTree", 150, 706, 1.3],
      ["lanternPost", 960, 706, 1.6],
    ],
    people: [["柳青", 330, 1.15]],
    pets: [["", 790, -1]],
  },
  听雨季: {
    land: "river",
    props: [
      ["pavilion", 560, 700, 2],
      ["boat", 900, 716, 1.2],
      ["lotus", 170, 720, 1.5],
    ],
    people: [["老船夫", 400, 1.15]],
    pets: [["", 690, -0.9]],
  },
  晒书季: {
    land: "desert",
    props: [
      ["bookcase", 270, 706, 1.9],
      ["bookcase", 840, 706, 1.9],
      ["rug", 560, 740, 1.8],
    ],
    people: [["师爷", 560, 1.2]],
    byDay: true,
  },
  炉火季: {
    land: "snow",
    props: [
      ["stove", 560, 712, 2],
      ["pine", 130, 706, 1.7],
      ["snowDog", 900, 712, 1.5],
    ],
    people: [["老秦", 360, 1.2]],
    pets: [["", 750, -1]],
  },
  数星季: {
    land: "sky",
    props: [
      ["skyRings", 560, 706, 1.6],
      ["stoneLantern", 140, 710, 1.6],
      ["cushion", 860, 726, 1.7],
    ],
    people: [["云娘", 350, 1.15]],
    pets: [["", 800, -0.95]],
  },
  歇脚节日: {
    land: "forest",
    props: [
      ["sofa", 560, 712, 2],
      ["rug", 560, 746, 2],
      ["floorLamp", 880, 706, 1.6],
      ["tree", 140, 706, 1.7],
    ],
    people: [["老秦", 360, 1.15]],
    pets: [["", 760, 1]],
    byDay: true,
  },
  灵兽运动会: {
    land: "forest",
    props: [
      ["ownFlag", 150, 706, 1.7],
      ["enemyFlag", 940, 706, 1.7],
      ["smallDrum", 820, 716, 1.4],
    ],
    pets: [
      ["踏雪白狐", 330, 1],
      ["玉兔", 540, 1],
      ["赤虎", 750, 1],
    ],
    byDay: true,
  },
};

/**
 * The scale is handed on as it is, unlike that of the guests, which sized enlarges first.
 */
const things = (list: Placed[]): string =>
  list.map(([name, x, y, scale]) => at(x, y, prop(name).drawing, { scale })).join("");

/**
 * Guests are enlarged by a quarter, and only the horizontal part keeps the sign. A scale of -1.2
 * becomes -1.5 by 1.5: turned to the left, yet upright. Without the absolute value the figure
 * would also be flipped head down.
 */
const sized = (scale: number): [number, number] => [scale * 1.25, Math.abs(scale) * 1.25];

/** Without a name it is the dog. */
const guests = (people: Guest[] = [], pets: Guest[] = []): string =>
  people
    .map(([name, x, scale = 1]) =>
      at(x, FLOOR, posed(personFrom("front", personLook(name), "glad")), { scale: sized(scale) }),
    )
    .join("") +
  pets
    .map(([name, x, scale = 1]) =>
      at(x, FLOOR + 14, posed((name ? creature(name) : dog()).front), { scale: sized(scale) }),
    )
    .join("");

/**
 * Sags on the left and runs nearly level on the right, because T mirrors the control point to 830
 * 22. The lamps and pennants below have points chosen to suit this curve and do not follow if it
 * changes.
 */
const cord = "M-20 40Q250 170 540 96T1100 60";
/** None hangs where the page has its title. */
const lamps: Spot[] = [
  [500, 158, 1],
  [706, 112, 1.1],
  [908, 130, 1.2],
];
/** Small flags between the lamps. */
const pennants = [90, 200, 396, 604, 806, 1000]
  .map((x, i) => {
    // Runs parallel to the list of x values, six each. The exclamation mark rests on that: a
    // seventh x without its y would write "undefined" into the path.
    const y = [72, 98, 116, 84, 56, 62][i]!;
    // The point given is the middle of the flag's upper edge. Number 2 runs from 370 to 422 at y
    // 116 and has its tip at 396, 174; even numbers are cinnabar, odd ones gold.
    return path(`M${x - 26} ${y}h52l-26 58Z`, i % 2 ? gold : cinnabar, fine);
  })
  .join("");

/** A name that has no scene gets a land, a stall and the sign that fits it. */
function guessed(name: string): Scene {
  // The same name gives the same land each time, as long as landNames keeps its length and order.
  // The exclamation mark relies on the list not being empty and on hash giving a whole number that
  // is not negative.
  const land = landNames[hash(name) % landNames.length]!;
  // The activity's own name is also handed on as the guest's name, so the look of the person
  // depends on it too. He stands at 360, between the lantern post and the stall, which leaves the
  // middle free for the sign. With neither byDay nor bare set, it is a night with lanterns.
  return {
    land,
    props: [
      ["lanternPost", 170, 706, 1.7],
      ["stall", 860, 700, 1.4],
    ],
    people: [[name, 360, 1.2]],
    shown: signFor(name),
  };
}

/**
 * Lists only the names with a scene of their own, in the order written above. Book pages and
 * unknown names are not in it, though festival draws them as well.
 */
export const festivalNames = Object.keys(scenes);

/** The pages of the seasons' book show the season that they were written in. */
const bookPages: Record<string, string> = {
  竹影: "提灯季",
  雨檐: "听雨季",
  书架: "晒书季",
  炉火: "炉火季",
  星图: "数星季",
};

/** The picture of an activity by its name. In a larger box its land goes on. */
export function festival(name: string, box = FESTIVAL): string {
  // A book page is first turned into its season, so 竹影 finds the scene of 提灯季. Any other name is
  // looked up as it is, and guessed steps in when nothing is found. It gets the name as it was
  // passed in.
  const scene = scenes[bookPages[name] ?? name] ?? guessed(name);
  // Only these three are needed more than once or early; the other fields are read from scene
  // where they are drawn.
  const { land, byDay, bare } = scene;
  // The veil takes the size of the box passed in, so it also covers the land that shows in a
  // larger one. By day it is a faint even tint of 0.08; by night it is darkest at the top, 0.72,
  // and lightest at 0.6 of the way down, where the guests and their lamps are.
  const night = byDay
    ? rect(...box, 0, "#0C1A24", { opacity: 0.08 })
    : rect(...box, 0, vertical([0, "#0B1B2C", 0.72], [0.6, "#12283A", 0.42], [1, "#0B1B2C", 0.5]));
  // The first that is present wins: thing, then sign, then shown. A thing is 240 wide, so nestedAt
  // puts its corner at 420, 180; the others are 200 wide and start at 440, 200. nestedAt swaps the
  // first width and height pair in the markup for a position and a new size, and markup without
  // such a pair would come back unchanged. The empty string at the end also switches off the halo
  // below.
  const show = scene.thing
    ? nestedAt(item(scene.thing), 540, 300, 240)
    : scene.sign
      ? nestedAt(sign(scene.sign), 540, 300, 200)
      : scene.shown
        ? nestedAt(scene.shown, 540, 300, 200)
        : "";
  // The land is moved up by 110 and veiled before anything else is drawn, so lamps, props and
  // guests keep their full colours. The halo precedes the thing on show, and both lie behind the
  // guests. The motes use the name as passed, not the season it may stand for. glowing and
  // nestedAt are constants declared further down, which works because they are reached only when
  // festival is called, after the module has loaded.
  return (
    at(0, -110, view(land)) +
    night +
    glow(540, 560, 620, 340, LAMP, byDay ? 0.35 : 0.8) +
    ellipse(540, 750, 620, 76, ink, { opacity: 0.25 }) +
    (bare
      ? ""
      : line(cord, ink, 9) +
        line(cord, "#8C4F12", 4) +
        pennants +
        glowing(lamps) +
        scatter(lantern, lamps)) +
    things(scene.props) +
    (show && glow(540, 300, 230, 230, "#FFE08A", 0.9)) +
    show +
    guests(scene.people, scene.pets) +
    motes(hash(name) % 97, [80, 200, 920, 420])
  );
}

/**
 * The halo's centre is 6 below the lantern's point. Its size is fixed at 110, so the scale of a
 * spot changes the lantern and not its light; the third value is left unread here.
 */
const glowing = (spots: Spot[]): string =>
  spots.map(([x, y]) => glow(x, y + 6, 110, 110, LAMP, 0.75)).join("");

/** A closed picture, with its middle at a point. */
const nestedAt = (closed: string, x: number, y: number, side: number): string =>
  closed.replace(
    / width="[^"]*" height="[^"]*"/,
    ` x="${x - side / 2}" y="${y - side / 2}" width="${side}" height="${side}"`,
  );
