/** What the dog's home draws beside its rooms. */
import type { Quality } from "../../../art/parts";
import { dog } from "../../../art/people/dog";
import { dogMotions } from "../../../art/people/dogMotions";
import { posed } from "../../../art/people/pose";
import { prop, type PropName } from "../../../art/scenes/props";
import { at, type Box, ellipse, hash, ink, outline, rect, vertical } from "../../../art/svg";
import { everydayThing } from "../../../art/things/everyday";
import { growth } from "../../../art/things/signs/growth";
import * as wheel from "../../../art/scenes/places/dogWheel";
import type { Drawing } from "../../../engine/res/drawing";
import { type Address, matching, numberIn } from "./address";
import { placed } from "./drawings";

/** The wheel turns before a home that has filled the memory already. */
const FINEST = 0.6;

/** What a page of the diary is about, by the words of its name; any other gets something of the house. */
const subjects: [RegExp, PropName][] = [
  [/骨头|埋|种/, "boneToy"],
  [/饭|汤|糕|吃|肉|碗|孩子/, "dogBowl"],
  [/洗|澡|水/, "bathTub"],
  [/呼|睡|梦|窝/, "basketBed"],
  [/拉车/, "cartTofu"],
  [/桥/, "halfBridge"],
  [/井/, "well"],
  [/赶集/, "stall"],
  [/雪/, "snowDog"],
  [/藏宝/, "mound"],
  [/陪/, "tent"],
  [/带路/, "noticeBoard"],
  [/挡风/, "stoneLantern"],
  [/垫/, "cushion"],
  [/画/, "painting"],
  [/棋/, "squareTable"],
  [/乖/, "bambooChair"],
  [/门|守|家/, "kennel"],
  [/球|追|影/, "ball"],
  [/灯|夜/, "floorLamp"],
  [/钟|等/, "clock"],
  [/鱼/, "fishBowl"],
  [/信/, "mailPost"],
  [/书|字|故事/, "bookcase"],
  [/秋千|飞/, "swing"],
];
/** Smaller things, from the bag and from the signs. */
const trifles: [RegExp, () => string][] = [
  [/鞋/, () => everydayThing("旧鞋", 1)],
  [/齿轮/, () => everydayThing("齿轮", 1)],
  [/星星/, () => at(0, -88, everydayThing("星", 1), { scale: 0.7 })],
  [/吵架/, () => everydayThing("镜子", 1)],
  [/说谎|握手/, () => everydayThing("肉干", 1)],
  [/不是我写/, () => everydayThing("脚印", 1)],
  [/蝴蝶/, growth.evolve],
];
/**
 * The hash picks by position, so adding or reordering entries changes the picture of pages that no
 * subject matches.
 */
const others: PropName[] = [
  "toyBox",
  "teaTable",
  "cushion",
  "bonsai",
  "snackJar",
  "painting",
  "sofa",
];
const poses = ["idle", "idle2", "idle3", "idle4", "idle5", "run"] as const;
const PAGE: Box = [0, 0, 320, 260];

/** Beside him, and no wider than the card has room. */
function standing(name: PropName): string {
  // A prop 300 wide is scaled by 0.5 to fit 150, and one narrower than 187.5 stops at 0.8.
  const { box, drawing } = prop(name);
  return at(230, 196, drawing, { scale: Math.min(0.8, 150 / box[2]) });
}

/** He and what he has been up to, on a coloured card. */
export function diaryPicture({ name }: Address): Drawing {
  return placed(`dog diary ${name}`, PAGE, () => {
    // Pose, moment, ground and spare prop all come from the name's hash instead of chance, so a
    // page looks the same each time it is painted.
    const seed = hash(name);
    // A trifle takes the place of the prop on the card. The prop is worked out all the same,
    // because the pose below depends on it.
    const trifle = matching(name, trifles);
    const thing = matching(name, subjects) ?? others[seed % others.length];
    // With the basket bed he takes "idle5", whatever the seed says.
    const pose = thing === "basketBed" ? "idle5" : poses[seed % poses.length];
    // The remainder over 5 gives one of seven values from 0 to 1.2: a seed of 10 leaves 3 and
    // gives 0.6. Pages with the same pose can therefore still differ.
    const figure = posed(dog().front, dogMotions[pose], (seed % 7) / 5);
    const grounds = [
      ["#9ED7DF", "#4E93AC"],
      ["#FFE3A3", "#E9A24C"],
      ["#C6E6B2", "#5FA56B"],
      ["#F6C6B0", "#C9705A"],
    ];
    // Later parts cover earlier ones: the card, the shadow on its ground, the thing, and the dog
    // in front.
    return (
      rect(6, 6, 308, 248, 26, vertical(...grounds[seed % grounds.length]), outline(ink, 6)) +
      ellipse(160, 212, 130, 24, ink, { opacity: 0.18 }) +
      (trifle ? at(246, 160, trifle()) : standing(thing)) +
      at(112, 216, figure, { scale: 1.02 })
    );
  });
}

export function dogHousePicture({ name }: Address): Drawing | undefined {
  if (name.startsWith("sector")) {
    // Numbers outside the range are drawn as the nearest quality, "sector0" as 1 and "sector9" as
    // 7. The key is made from the result, so such names share the picture.
    const quality = Math.min(Math.max(numberIn(name), 1), 7) as Quality;
    const sector = placed(`dog wheel ${quality}`, wheel.sectorBox, () =>
      wheel.wheelSector(quality),
    );
    return { ...sector, finest: FINEST };
  }
  if (name.startsWith("collar"))
    return placed(`dog ${name}`, wheel.collarBox, () => wheel.dogCollar(numberIn(name)));
  if (name === "foam") return placed("dog foam", wheel.foamBox, wheel.foam);
  if (name === "rim") return placed("dog wheel rim", wheel.rimBox, wheel.wheelRim);
  // Any name that no test above has caught gets the hub.
  return placed("dog wheel hub", wheel.hubBox, wheel.wheelHub);
}
