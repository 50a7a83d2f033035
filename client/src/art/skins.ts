import { motions } from "../../../art/people/motions";
import { wave } from "../../../art/people/tracks";
import { cinnabar, fine, inked, line, paper } from "../../../art/scenes/brush";
import { circle, rect } from "../../../art/svg";
import type { Box, Still } from "../../../engine/res/drawing";
import type { Puppet, PuppetMotion, PuppetPiece } from "../../../engine/res/puppet";
import { type Address, isChinese, matching } from "./address";
import { drawAnimal } from "./creatures";
import { nested, placed } from "./drawings";
import { namedThing } from "./icons";
import { type Soon, whenHere } from "./lazy";
import { openedProp, propNamed, propPicture } from "./props";
import { lampPicture, lyingPlate } from "./souls";
import { figurePuppet, labelled, type Motions, numbered, sidedAnimations } from "./puppets";

const SHOWN_ITEM = 200;
const DOOR_PANEL = 72;
/** The guilds' carts with their goods. */
const GOODS_CART = /^cart[A-Z]/;

/** Animals that the tables name in English. */
const animals: [RegExp, string][] = [
  [/^fox$/, "赤狐"],
  [/^snake$/, "青蛇"],
  [/^weasel$/, "黄鼬"],
  [/^pig$/, "金猪"],
  [/lingshou/, "追尾黄犬"],
];

const still: PuppetMotion = { seconds: 0.6, tracks: {} };
const hover: PuppetMotion = { seconds: 2.4, tracks: { body: { y: wave(2.4, 1, -6, -22) } } };
const roll: PuppetMotion = {
  seconds: 0.6,
  tracks: { body: { y: wave(0.6, 2, 0, -5), rotate: wave(0.6, 1, -1.5, 1.5) } },
};
const jolt: PuppetMotion = labelled({
  seconds: 0.6,
  tracks: {
    body: {
      scaleX: [
        [0, 1],
        [0.1, 1.08, "out"],
        [0.45, 1, "backOut"],
      ],
      scaleY: [
        [0, 1],
        [0.1, 0.9, "out"],
        [0.45, 1, "backOut"],
      ],
    },
  },
});

/** Whatever stands in a scene or on a pedestal, and is neither a person nor a named creature. */
export function skinPuppet(address: Address): Soon<Puppet> {
  const { name, folders } = address;
  if (folders.at(-2) === "plate") return thingPuppet(lyingPlate(address), still);
  const isItem = isChinese(name) && !/^(prop|tent|chest)$/.test(folders.at(-1)!);
  if (name === "cart") return cartPuppet();
  const prop = isItem ? undefined : propNamed(name);
  if (prop) {
    const opened = openedProp(prop);
    const puppet = thingPuppet(propPicture(prop), still, opened && propPicture(opened));
    return GOODS_CART.test(prop) ? withNote(puppet) : puppet;
  }
  if (isChinese(name)) {
    const box = [-SHOWN_ITEM / 2, -SHOWN_ITEM, SHOWN_ITEM, SHOWN_ITEM] as const;
    if (folders.at(-2) === "lamp") return thingPuppet(lampPicture(address), hover, undefined, box);
    const icon = namedThing(name);
    return thingPuppet(
      placed(`shown ${icon.key}`, [...box], () =>
        whenHere(icon.svg(), (picture) => nested(picture, [...box])),
      ),
      hover,
    );
  }
  const animal = matching(name, animals) ?? name;
  return whenHere(drawAnimal(animal), (views) => figurePuppet(`animal ${animal}`, views, motions));
}

/** The three carts of the guild share a skeleton: each rests and rolls in animations of its own. */
function cartPuppet(): Puppet {
  const puppet = thingPuppet(propPicture("cart"), still);
  const views = { ...puppet.views };
  const own = (["cart", "plankCart", "bellCart"] as const).flatMap((view, at) => {
    views[view] = thingPuppet(propPicture(view), still).views.closed;
    const number = 2 * at + 1;
    return [
      { name: `idle${number}_a`, view, motion: still },
      { name: `run${number}_a`, view, motion: roll },
    ];
  });
  const isOwn = ({ name }: { name: string }) => own.some((one) => one.name === name);
  const others = puppet.animations.filter((one) => !isOwn(one));
  return { ...puppet, views, animations: [...others, ...own] };
}

/** Whoever takes something off a cart on its way leaves a note of thanks on the rail. */
function withNote(cart: Puppet): Puppet {
  const picture = placed("note of thanks", [-30, -18, 60, 78], noteOfThanks);
  const note = { name: "note", parent: "body", x: 0, y: -108, z: 3, picture };
  const animations = cart.animations.map((one) =>
    one.name === "run2_a" ? { ...one, view: "robbed" } : one,
  );
  return { ...cart, views: { ...cart.views, robbed: [...cart.views.closed, note] }, animations };
}

const noteOfThanks = (): string =>
  rect(-23, -4, 46, 58, 5, paper, inked) +
  line("M-12 14H12M-12 27H12M-12 40H2", "#8E5A34", 5) +
  circle(0, -3, 8, cinnabar, fine);

/**
 * One piece that answers all that figures do, and the numbered states of doors, boxes and carts:
 * in the first it rests, in the second and third it is knocked at, from the fourth on it is open.
 */
function thingPuppet(
  picture: Still,
  rest: PuppetMotion,
  opened = picture,
  /** Without it each picture has its own size: an open box is larger than a closed one. */
  fit?: Box,
): Puppet {
  const [, top, width] = fit ?? picture.box;
  const view = (shown: Still): PuppetPiece[] => [
    { name: "body", picture: shown, x: 0, y: 0, z: 0, fit },
    ...["men02", "men01"].map((name, i): PuppetPiece => {
      const panel = [-DOOR_PANEL / 2, -DOOR_PANEL / 2, DOOR_PANEL, DOOR_PANEL] as const;
      return { name, parent: "body", x: 0, y: top / 2, z: i + 1, fit: panel };
    }),
  ];
  const own: Motions = { ...motions, idle: rest, idle1: rest, idle2: jolt, idle3: jolt };
  Object.assign(own, { run: roll, run2: roll, push_cart: roll, behit: jolt, hit1: jolt });
  delete own.idle4;
  delete own.idle5;
  const state = (name: string, number: number) => ({
    name,
    view: number < 4 ? "closed" : "open",
    motion: number >= 2 && number <= 4 ? jolt : rest,
  });
  return {
    width,
    height: -top,
    points: { hit_a: [0, top / 2], hit_b: [0, top / 2] },
    views: { closed: view(picture), open: view(opened) },
    animations: [
      ...sidedAnimations(own, "closed", "closed"),
      ...numbered(4, 9, (n) => state(`idle${n}_a`, n)),
      ...numbered(1, 18, (n) => state(`idle${String(n).padStart(2, "0")}_a`, n)),
    ],
  };
}
