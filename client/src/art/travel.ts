/*
 * Chooses the art for the travel windows and the dog's map by the name in an address. The route
 * comes from the last folder or from the name itself, and goes into the key, so that routes do not
 * share a drawing. The art functions are passed on as callbacks. Medals may have to wait for their
 * emblem, which is why they pass through `whenHere`.
 */
import { close, picture } from "../../../art/scenes/picture";
import { screen } from "../../../art/scenes/places/scenery";
import * as travel from "../../../art/scenes/places/travelRoad";
import { at, type Box } from "../../../art/svg";
import type { Drawing } from "../../../engine/res/drawing";
import { type Address, numberIn } from "./address";
import { nested, placed } from "./drawings";
import { namedThing } from "./icons";
import { type Soon, whenHere } from "./lazy";

const DESIGN_HEIGHT = 2160;
const FINEST = 0.75;
/** Within a medal. */
const EMBLEM: Box = [-44, -44, 88, 88];

/** Who stands in the way, by `VQTurnBaseMonster`; what a story is about, by its `mark_id`. */
const foes =
  "偷笋鼠 竹叶蛇 拦路墨狼 横行赤蟹 鼓肚金蟾 渡口白鹭 守夜黑猫 顶风金羊 讨水骆驼 捡骨白狗 雪团兔 捞月铜猴";
/**
 * The order is the meaning: a word's place, counted from 1, is its id. The space that ends the
 * first string keeps its last word apart from the next.
 */
const stories =
  "桂花糕 肉骨头 大鸡腿 斗笠 鸡蛋 铜盆 铃铛 书信 羊 古井 油纸伞 竹笋 卦签 战鼓 堆雪怪人 澡桶 扫帚 热汤 木牌 稻谷 糖葫芦 风筝 " +
  "黑铁靴子 麦穗 告示 月 蘑菇 火把 贝壳 碗 精钢靴子 花瓶 横行赤蟹 绳索 萤火 网 路牌 灯笼 请柬 绣花鞋 竹笛 鼎";

/**
 * For art that fills the screen. It adds "travel " to the key itself, so callers pass the bare
 * name.
 */
const whole = (key: string, draw: () => string): Drawing => ({
  key: `travel ${key}`,
  box: screen,
  size: [screen[2], DESIGN_HEIGHT],
  finest: FINEST,
  svg: () => close(picture(draw(), screen)),
});

/** What lies under "dynamic/ui/VQtravel/": the crossroads, the door at home, and each route by its id. */
export function travelPicture({ folders, name }: Address): Drawing | undefined {
  if (name === "road") return whole(name, travel.travelRoad);
  if (name === "home") return whole(name, travel.travelHome);
  // A missing folder gives NaN and "0" gives 0; both fall back to route 1.
  const route = Number(folders.at(-1)) || 1;
  const key = `travel ${name} ${route}`;
  if (name === "place") return whole(`place ${route}`, () => travel.travelPlace(route));
  // The window need not wait for the cards at its edges.
  if (name === "bg")
    return {
      ...placed(key, travel.cardBox, () => travel.travelCard(route)),
      finest: FINEST,
      ornament: route > 1,
    };
  if (name === "stage")
    return { ...placed(key, travel.stageBox, () => travel.travelStage(route)), finest: FINEST };
  if (name === "title") return placed(key, travel.titleBox, () => travel.travelTitle(route));
  return placed(key, travel.descBox, () => travel.travelDesc(route));
}

/** The items of the package: the dog's map and what stands on it. */
export function boardPicture(address: Address): Drawing {
  const { name } = address;
  if (name === "tile") return placed("travel tile", travel.tileBox, travel.travelTile);
  if (name === "ring") return placed("travel ring", travel.tileBox, travel.travelRing);
  if (name.startsWith("ground")) {
    // The key holds the number, not the name, so names with the same number share one ground.
    const route = numberIn(name);
    return {
      ...placed(`travel ground ${route}`, travel.mapBox, () => travel.travelGround(route)),
      finest: FINEST,
    };
  }
  // The first digit is the kind, the rest the variant: "xjmh_icon213" gives 2 and 13. A name that
  // does not match counts as kind 3, the paws.
  const [, kind, variant] = /^xjmh_icon(\d)(\d*)/.exec(name) ?? ["", "3", ""];
  return placed(`travel ${name}`, travel.medalBox, () =>
    whenHere(emblem(Number(kind), Number(variant)), (drawing) =>
      travel.travelMedal(Number(kind), drawing),
    ),
  );
}

function emblem(kind: number, variant: number): Soon<string> {
  if (kind > 2) return travel.travelPaws();
  const names = (kind === 1 ? foes : stories).split(" ");
  // Variants count from 1, and 0 or none means the first. Past the end they start over: with
  // twelve foes, 13 gives (13 - 1) % 12 = 0, the first again.
  const thing = namedThing(names[(Math.max(variant, 1) - 1) % names.length]);
  return whenHere(thing.svg(), (picture) => at(0, 0, nested(picture, EMBLEM)));
}

export const detourPicture = (): Drawing =>
  placed("travel detour", travel.medalBox, travel.travelDetour);
