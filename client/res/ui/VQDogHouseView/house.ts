import type { SignKey } from "../../../../art/things";
import {
  type Common,
  component,
  controller,
  group,
  holder,
  loader,
  row,
  stack,
  transition,
  type UI,
  UIButton,
} from "../../../../engine";
import type { VQDog } from "../../../src/module/VQDogHouse/VQDog";
import type { VQDogHouse } from "../../../src/module/VQDogHouse/VQDogHouse";
import { VQBubble } from "../VQBubble";
import { caption, icon, part, progressBar, reddot, roundButton, sign, widget } from "../VQCommon";

export const PACKAGE = "VQDogHouseView";

/** The home's own size; the map of the house is made for it. */
export const HOUSE = { width: 1900, height: 2796 };
/** Whatever stands in the house has its origin at its foot. */
const POINT = { width: 0, height: 0 };
/** Props overhang their foot by so much. */
const BELOW = 22;

/** What he asks for: a picture in a bubble that bobs over his head. */
const NeedBubble = component(
  PACKAGE,
  "NeedBubble",
  stack(
    { width: 128, height: 128, pivotX: 0.5, pivotY: 1 },
    {
      bg: part("markBubble", { inset: 0 }),
      m_img_icon: icon("", 74, { centerX: 0, top: 21 }),
      bob: transition(
        [
          { target: "bg", duration: 0.9, to: { offsetY: -6 }, ease: "sineInOut" },
          { target: "bg", at: 0.9, duration: 0.9, to: { offsetY: 0 }, ease: "sineInOut" },
          { target: "m_img_icon", duration: 0.9, to: { offsetY: -6 }, ease: "sineInOut" },
          { target: "m_img_icon", at: 0.9, duration: 0.9, to: { offsetY: 0 }, ease: "sineInOut" },
        ],
        { autoPlay: true, repeat: -1 },
      ),
    },
  ),
);
export type NeedBubble = UI<typeof NeedBubble>;

/** `m_c1` shows what can be done with him, `m_c3` what he asks for. */
export const UI_VQDog = component(
  PACKAGE,
  "VQDog",
  group(POINT, {
    m_shadow: loader("dynamic/figure/shadow.png", {
      x: -90,
      y: -26,
      width: 180,
      height: 52,
      touchable: false,
    }),
    m_box: holder({ ...POINT, touchable: false }),
    m_body: group({ x: -75, y: -150, width: 150, height: 160, opaque: true }, {}),
    m_bubble: NeedBubble.with({ x: -30, y: -318 }).shownOn("m_c3", 1),
    m_interactComp: row(
      { x: -145, y: -330, width: 290, justify: "between" },
      {
        m_feed: roundButton({ sign: "feed" }, 128),
        m_pet: roundButton({ sign: "pets" }, 128),
      },
    ).shownOn("m_c1", 1),
    m_moodBar: progressBar("gold", { x: -80, y: -196, width: 160, height: 24 }).shownOn("m_c1", 1),
    m_talk: VQBubble.with({
      x: -40,
      y: -230,
      pivotX: 0,
      pivotY: 1,
      pivotAsAnchor: true,
      visible: false,
    }).setup(({ m_title: words }) => words.set({ maxWidth: 280 })),
    m_c1: controller(2),
    m_c3: controller(2),
  }),
);

const placeMembers = () => ({
  m_icon: loader("", { x: 0, y: BELOW, pivotX: 0.5, pivotY: 1, pivotAsAnchor: true }),
  m_spine: holder({ ...POINT, touchable: false }),
});

export const UI_Furniture = component(PACKAGE, "Furniture", group(POINT, placeMembers()));
export type UI_Furniture = UI<typeof UI_Furniture>;

/** A thing of the home that can be tapped, with its name on a plate. */
const thing = (title: string, name: SignKey, place: Common) =>
  widget(
    "HomeThing",
    group(
      { width: 150, height: 150, ...place },
      {
        shadow: loader("dynamic/figure/shadow.png", { x: 20, y: 72, width: 110, height: 34 }),
        m_icon: sign(name, 96, { centerX: 0, top: 0 }),
        plate: row(
          { centerX: 0, bottom: 0, height: 44, padding: [0, 18] },
          { bg: part("strip", { inset: 0 }), m_title: caption(title, { fontSize: 30 }) },
        ),
        m_red: reddot("dot", 28),
      },
    ),
    UIButton,
  );

/** The diary lies on the table, or where the table will stand. */
const UI_TablePlace = component(
  PACKAGE,
  "TablePlace",
  group(POINT, {
    ...placeMembers(),
    m_diaryBtn: thing("日记", "diary", { x: -170, y: -150 }),
  }),
);

/** Shown over a place while he is carried: here he can be put down. */
const DropMark = component(
  PACKAGE,
  "DropMark",
  group(
    { ...POINT, visible: false, touchable: false },
    {
      body: stack(
        { x: -56, y: -56, width: 112, height: 112 },
        { bg: part("medal", { inset: 0 }), paw: icon("dynamic/sign/pets.png", 76) },
      ),
      bob: transition(
        [
          { target: "body", duration: 0.5, to: { offsetY: -14 }, ease: "sineInOut" },
          { target: "body", at: 0.5, duration: 0.5, to: { offsetY: 0 }, ease: "sineInOut" },
        ],
        { autoPlay: true, repeat: -1 },
      ),
    },
  ),
);

/** On its stand in the yard. */
const standing = { pivotX: 0.5, pivotY: 1, pivotAsAnchor: true };

const DeliveryBox = component(
  PACKAGE,
  "DeliveryBox",
  group(POINT, {
    m_body: group({ x: -80, y: -130, width: 160, height: 200, opaque: true }, {}),
    m_spine: holder({ ...POINT, touchable: false }),
    words: caption("有包裹", { x: -80, y: 16, width: 160, touchable: false }),
    m_red: reddot().with({ right: -66, top: -100 }),
  }),
);

/** `m_c1`: 1 while furniture is chosen. `m_c3`: 1 while a delivery box waits. */
export const UI_VQDogHouse = component(
  PACKAGE,
  "VQDogHouse",
  group(
    { ...HOUSE, opaque: true },
    {
      m_ground: holder({ ...POINT, touchable: false }),
      m_furniture0: UI_Furniture,
      m_furniture1: UI_TablePlace,
      m_furniture2: UI_Furniture,
      m_furniture3: UI_Furniture,
      m_furniture4: UI_Furniture,
      m_furniture5: UI_Furniture,
      m_furniture6: UI_Furniture,
      m_furniture7: UI_Furniture,
      m_furniture8: UI_Furniture,
      m_turntable: thing("转盘", "turntable", standing).shownOn("m_c1", 0),
      m_compendiumBtn: thing("图鉴", "atlas", standing).shownOn("m_c1", 0),
      m_box_reward: DeliveryBox.shownOn("m_c3", 1),
      m_dog: UI_VQDog.as<VQDog>(),
      m_bubble0: DropMark,
      m_bubble1: DropMark,
      m_bubble2: DropMark,
      m_bubble3: DropMark,
      m_bubble4: DropMark,
      m_bubble8: DropMark,
      m_drops: holder({ ...POINT, touchable: false }),
      m_c1: controller(2),
      m_c3: controller(2),
    },
  ),
);
export const HouseScene = UI_VQDogHouse.as<VQDogHouse>();
