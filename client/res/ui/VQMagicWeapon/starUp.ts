/*
 * Lays out raising a weapon's stars and the overlays that celebrate a result: a star gained, a
 * weapon obtained, a weapon shown in the hall and a suit effect gained. The star page nests three
 * levels, with the details part inside the rolling part inside the screen, and controllers on the
 * inner levels choose between raising, putting together and having reached the top. The overlays
 * are driven by transitions that find their targets by child name, so a child and the strings
 * naming it must be renamed together. Each overlay also registers its `m_mask` in `closers` during
 * setup.
 */
import {
  column,
  component,
  controller,
  group,
  list,
  loader,
  row,
  stack,
  transition,
  type UI,
} from "../../../../engine";
import {
  banner,
  button,
  chip,
  dim,
  entrance,
  ground,
  heading,
  icon,
  inset,
  itemCell,
  nameText,
  note,
  onPaper,
  pageSheet,
  paragraphOnDark,
  part,
  reddot,
  roundButton,
  screen,
  sign,
} from "../VQCommon";
import { steadyPicture } from "../VQCommon/steadyPicture";
import { closers } from "../VQCommon/closers";
import { closingHint, powerGain, turning, unveiling } from "../VQCommon/showcase";
import { currencyList } from "../VQMain/currency";
import {
  attrList,
  hall,
  PACKAGE,
  suitEffects,
  VQMagicSkillStarLvList,
  VQMagicSuitHeading,
  VQMagicSuitNameList,
  VQMagicWeaponBigIcon,
} from "./parts";

/**
 * How far the big icon slides when the page turns to another weapon. The sign passed to `glide`
 * gives the side the new icon comes from.
 */
const ROLL = 900;
const STAGE = "dynamic/ui/uibg/growth.jpg";

/**
 * `m_have` has the warning colour until `m_c1` is set to 1, which turns it to the gain colour. The
 * cell does not compare the two numbers itself, so code must set `m_c1` whenever it writes them.
 * `m_group` takes no touches, so only the item above it can react to a tap.
 */
const CostCell = component(
  PACKAGE,
  "Cost",
  column(
    { minWidth: 136, gap: 6 },
    {
      m_item: itemCell(128),
      m_group: row(
        { touchable: false },
        {
          m_have: heading("", { fontSize: 32, color: onPaper.warning }).on("m_c1", {
            1: { color: onPaper.gain },
          }),
          m_cost: heading("", { fontSize: 32 }),
        },
      ),
      /** 1 when there is enough. */
      m_c1: controller(2),
    },
  ),
);
export type WeaponCost = UI<typeof CostCell>;

/**
 * Two separate switches: `m_c1` shows the special attributes under the base ones, and `m_suit`
 * shows the heading, names and effects of the suit as one block. A weapon without a suit needs
 * only `m_suit` at 0, not three hidden children.
 */
const VQMagicWeaponStarupPart = component(
  PACKAGE,
  "VQMagicWeaponStarupPart",
  column(
    { fillX: true, gap: 10 },
    {
      m_starLvAndDesc: VQMagicSkillStarLvList,
      values: inset(
        { padding: [8, 26], gap: 0 },
        { m_list_baseAttr: attrList(), m_list_spAttr: attrList().shownOn("m_c1", 1) },
      ),
      suit: column(
        { fillX: true, gap: 2 },
        {
          m_suit_iconNameCount: VQMagicSuitHeading,
          m_list_suitNames: VQMagicSuitNameList,
          m_list_suitAttr: suitEffects(),
        },
      ).shownOn("m_suit", 1),
      /** 1 with special attributes. */
      m_c1: controller(2),
      m_suit: controller(2),
    },
  ),
);

/** The weapon leaves, the label "next" brings the other one, and that comes from the opposite side. */
const glide = (from: number) =>
  transition([
    { target: "m_bigIcon", duration: 0.12, to: { offsetX: -from, alpha: 0 }, ease: "cubicIn" },
    { at: 0.12, label: "next" },
    {
      target: "m_bigIcon",
      at: 0.12,
      duration: 0.25,
      from: { offsetX: from, alpha: 0 },
      ease: "cubicOut",
    },
  ]);

/**
 * `m_isMax` swaps the cost list and the button for the line saying the top is reached, and `m_c3`
 * at 1 changes the button's title to 合成. The growing `space` keeps costs and foot at the bottom of
 * the 1150 sheet however long the details are. The empty `back` box holds room for the round
 * button that the screen lays over this part. `m_leftRoll` sends the old icon to +900 and brings
 * the new one from -900; `m_rightRoll` is the mirror image. Change the icon at the label "next",
 * at 0.12 seconds, when it has faded to 0.
 */
const VQMagicWeaponStarupRoll = component(
  PACKAGE,
  "VQMagicWeaponStarupRoll",
  group(
    { inset: 0 },
    {
      stage: group(
        { centerX: 0, centerY: -500, width: 1080, height: 640 },
        { m_bigIcon: VQMagicWeaponBigIcon.with({ x: 40, y: 0 }) },
      ),
      sheet: pageSheet(
        { height: 1150, gap: 12 },
        {
          m_part1: VQMagicWeaponStarupPart,
          space: stack({ grow: 1 }, {}),
          // Each sixth star takes a fourth thing: beside the button there is no room for it.
          m_list_cost: list(CostCell, { layout: "row", gap: 24, scroll: false }).shownOn(
            "m_isMax",
            0,
          ),
          foot: row(
            { fillX: true, height: 120, gap: 24 },
            {
              back: stack({ width: 124 }, {}),
              gap: stack({ grow: 1 }, {}),
              worn: chip("佩戴中", "jade").shownOn("m_used", 1),
              m_btn_starUp: button("升星", { size: "middle" }, { m_red: reddot() })
                .shownOn("m_isMax", 0)
                .on("m_c3", { 1: { title: "合成" } }),
              top: heading("已是最高星").shownOn("m_isMax", 1),
            },
          ),
          m_isMax: controller(2),
          /** 1 for a heap of fragments, which is put together first. */
          m_c3: controller(2),
          /** 1 while it is worn. */
          m_used: controller(2),
        },
      ),
      m_leftRoll: glide(-ROLL),
      m_rightRoll: glide(ROLL),
    },
  ),
);

/**
 * The order of children matters: arrows, currency list and back button come after `m_rollPart` so
 * that they lie above it and stay still while the icon glides. The arrows share `centerY: -500`
 * with the icon's stage inside the roll, so move both together. `m_bottom` stands over the empty
 * place kept in the roll's foot.
 */
export const UI_VQMagicWeaponStarupView = component(
  PACKAGE,
  "VQMagicWeaponStarupView",
  screen({
    m_bg: loader(STAGE, { inset: 0, fill: "cover" }),
    m_rollPart: VQMagicWeaponStarupRoll,
    arrows: group(
      { width: 1080, height: 110, centerX: 0, centerY: -500 },
      {
        m_btn_left: roundButton("back", 100, { left: 24, centerY: 0 }),
        m_btn_right: roundButton("next", 100, { right: 24, centerY: 0 }),
      },
    ),
    m_btn_change: entrance("换残片", "swap", undefined, { right: 22, centerY: -330 }),
    m_top: currencyList(),
    m_bottom: roundButton("back", 110, { left: 48, bottom: 70 }),
  }),
);
export type UI_VQMagicWeaponStarupView = UI<typeof UI_VQMagicWeaponStarupView>;

/** An attribute that has grown: `m_value` > `m_nextVal`. */
const PropItem1 = component(
  PACKAGE,
  "PropItem1",
  row(
    { width: 760, height: 62, gap: 16, padding: [0, 24] },
    {
      bg: part("inset", { inset: 0 }).shownOn("m_isShowBg", 1),
      m_name: note("", { grow: 1, fontSize: 36 }),
      m_value: heading("", { width: 150, align: "right" }),
      arrow: sign("right", 40, { color: onPaper.gain }).shownOn("m_isShowNext", 1),
      m_nextVal: heading("", { width: 170, align: "right", color: onPaper.gain })
        .shownOn("m_isShowNext", 1)
        .on("m_isMax", { 1: { color: onPaper.second } }),
      m_isMax: controller(2),
      m_isShowBg: controller(2),
      m_isShowNext: controller(2),
      m_t0: transition([
        { target: "m_nextVal", duration: 0.3, from: { scale: 1.8 }, ease: "backOut" },
      ]),
    },
  ),
);
/**
 * The switches of this row are independent. `m_isShowNext` at 0 hides both the arrow and the new
 * value, while `m_isMax` only recolours the new value and hides nothing. `m_t0` shrinks the new
 * value from 1.8 to its normal size, so it is of use only while `m_isShowNext` is 1.
 */
export type GrownAttr = UI<typeof PropItem1>;

/**
 * The pivot of 0.5 makes the rays turn round their own centre. Views must add them under the name
 * `rays`, which is what `turning("rays")` looks for.
 */
const rays = () => part("rays", { centerX: 0, centerY: 0, pivot: 0.5 });

/**
 * The labels "playPlay" at 0.35 and "seeSee" at 0.8 move nothing themselves. They are marks in
 * `m_t0` to which the playing code can tie its next steps, so keep their names and their order.
 * The icon and the band do not take touches, which leaves taps there to the mask.
 */
export const UI_VQMagicWeaponStarupSuccessView = component(
  PACKAGE,
  "VQMagicWeaponStarupSuccessView",
  screen({
    m_mask: dim(0.94),
    above: group(
      { width: 1080, height: 640, centerX: 0, centerY: -420, touchable: false },
      { rays: rays(), m_bigIcon: VQMagicWeaponBigIcon.with({ x: 40, y: 0, pivot: 0.5 }) },
    ),
    band: banner("升星成功", "reward", { left: 0, right: 0, centerY: -880 }).with({
      pivot: 0.5,
      touchable: false,
    }),
    m_power: powerGain({ centerY: -28 }),
    paper: ground(
      "dialog",
      { centerX: 0, centerY: 350, width: 960, padding: [60, 70, 70, 70], gap: 14 },
      {
        m_starLvAndDesc: VQMagicSkillStarLvList,
        m_list_baseAttr: attrList(),
        m_list_specialAttr: list(PropItem1, { gap: 8, scroll: false }),
        m_suitUp: heading("", { fontSize: 36, color: onPaper.gain }),
      },
    ),
    m_hint: closingHint(),
    m_type: controller(2),
    turn: turning("rays"),
    m_t0: transition([
      { target: "band", duration: 0.22, from: { scaleY: 0, alpha: 0 }, ease: "backOut" },
      { target: "m_bigIcon", duration: 0.32, from: { scale: 0.4, alpha: 0 }, ease: "backOut" },
      { at: 0.35, label: "playPlay" },
      { at: 0.8, label: "seeSee" },
    ]),
  }).setup((_, { owner }) => closers.set(owner, { mask: owner.getChild("m_mask") })),
);
export type UI_VQMagicWeaponStarupSuccessView = UI<typeof UI_VQMagicWeaponStarupSuccessView>;

/**
 * `m_skillDesc` reads markup, so text put into it must be written with that in mind. `m_type`
 * moves nothing inside this part; it only holds which kind of weapon is shown. `m_t0` targets the
 * paper alone.
 */
const VQMagicWeaponNewGetPart = component(
  PACKAGE,
  "VQMagicWeaponNewGetPart",
  column(
    { width: 1000, padding: [62, 80], gap: 12, touchable: false, pivot: 0.5 },
    {
      paper: part("dialog", { inset: 0 }),
      m_skillDesc: heading("", { fillX: true, wrap: true, markup: true, fontSize: 36 }),
      m_suit_iconNameCount: VQMagicSuitHeading,
      m_list_suitNames: VQMagicSuitNameList,
      m_list_suitAttr: suitEffects(),
      /** 0 main, 1 deputy. */
      m_type: controller(2),
      m_t0: transition([
        { target: "paper", duration: 0.26, from: { alpha: 0, offsetY: 80 }, ease: "cubicOut" },
      ]),
    },
  ),
);

/**
 * Everything in `middle` is placed by fixed numbers in a centred frame of 1080 by 2160, so the
 * parts keep their distances on any screen size. The rays' box runs from 290 to 930, the story
 * starts at 966 and the details at 1110; a story too tall for the 144 between the last two would
 * run into the details. The details are 1000 wide at x 40, which leaves 40 on the right as well.
 */
export const UI_VQMagicWeaponNewGetView = component(
  PACKAGE,
  "VQMagicWeaponNewGetView",
  screen({
    m_mask: dim(0.94),
    middle: group(
      { width: 1080, height: 2160, centerX: 0, centerY: 0, touchable: false },
      {
        above: stack({ x: 0, y: 290, width: 1080, height: 640 }, { rays: rays() }),
        m_bigIcon: VQMagicWeaponBigIcon.with({ x: 40, y: 300, pivot: 0.5 }),
        band: banner("获得法宝", "reward", {
          left: 0,
          right: 0,
          top: 120,
          fillX: false,
        }).with({
          pivot: 0.5,
        }),
        m_story: paragraphOnDark("", { centerX: 0, top: 966, width: 880, align: "center" }),
        m_part1: VQMagicWeaponNewGetPart.with({ x: 40, y: 1110 }),
      },
    ),
    m_hint: closingHint().with({ bottom: 130 }),
    turn: turning("rays"),
    m_t0: unveiling("band", "m_bigIcon"),
  }).setup((_, { owner }) => closers.set(owner, { mask: owner.getChild("m_mask") })),
);
export type UI_VQMagicWeaponNewGetView = UI<typeof UI_VQMagicWeaponNewGetView>;

/** What the weapon has woken: its attributes, its skill, its suit. */
const Woken = component(
  "VQMagicWeaponShow",
  "Woken",
  row(
    { width: 820, minHeight: 108, gap: 22, padding: [14, 34] },
    {
      bg: part("plaque", { inset: 0 }),
      m_icon: icon("", 76),
      m_title: paragraphOnDark("", { fillX: false, grow: 1 }),
      m_t0: transition([
        { target: "bg", duration: 0.25, from: { alpha: 0, offsetX: 140 }, ease: "cubicOut" },
        { target: "m_icon", duration: 0.3, from: { scale: 0, alpha: 0 }, ease: "backOut" },
        { target: "m_title", duration: 0.3, from: { alpha: 0, offsetX: 140 }, ease: "cubicOut" },
      ]),
    },
  ),
);
export type Woken = UI<typeof Woken>;

/**
 * Registered under the package "VQMagicWeaponShow", not under `PACKAGE` like the others. The three
 * `Woken` rows start at alpha 0, and their own `m_t0` animates only the children, so code must
 * raise a row's alpha as well as play its transition. `m_icon` starts at 0, 0 and is left to code
 * to place; its central pivot means that point is the icon's middle.
 */
export const UI_VQMagicWeaponShowView = component(
  "VQMagicWeaponShow",
  "VQMagicWeaponShowView",
  screen({
    m_bg: steadyPicture("dynamic/ui/uibg/bg_lb1.jpg", { fromTop: true }),
    m_mask: dim(0.25),
    hall: hall().with({ touchable: false }),
    m_icon: loader("", { x: 0, y: 0, width: 230, height: 230, pivot: 0.5, touchable: false }),
    woken: group(
      { width: 1080, height: 2160, centerX: 0, centerY: 0, touchable: false },
      {
        m_name: nameText("", { centerX: 0, y: 1290, fontSize: 56 }),
        lines: column(
          { centerX: 0, y: 1390, gap: 18 },
          {
            m_active1: Woken.with({ alpha: 0 }),
            m_active2: Woken.with({ alpha: 0 }),
            m_active3: Woken.with({ alpha: 0 }),
          },
        ),
      },
    ),
    m_hint: closingHint(),
  }).setup((_, { owner }) => closers.set(owner, { mask: owner.getChild("m_mask") })),
);
export type UI_VQMagicWeaponShowView = UI<typeof UI_VQMagicWeaponShowView>;

/** A suit has gained an effect. */
export const UI_VQMagicWeaponNewSuitView = component(
  PACKAGE,
  "VQMagicWeaponNewSuitView",
  screen({
    m_mask: dim(),
    box: column(
      {
        centerX: 0,
        centerY: -60,
        width: 960,
        padding: [80, 84, 70, 84],
        gap: 16,
      },
      {
        paper: part("dialog", { inset: 0, touchable: false }),
        m_icon: icon("", 190, { pivot: 0.5 }),
        m_title: heading("", { fontSize: 52 }),
        m_story: note("", { fillX: true, wrap: true, align: "center" }),
        m_list_suitAttr: suitEffects(),
        m_band: banner("套装生效", "reward", { left: -60, right: -60, top: -110 }).with({
          pivot: 0.5,
        }),
      },
    ),
    m_hint: closingHint(),
    m_t0: unveiling("m_band", "m_icon"),
  }).setup((_, { owner }) => closers.set(owner, { mask: owner.getChild("m_mask") })),
);
/**
 * The band reaches 60 past the 960 wide box on both sides, which makes it 1080 wide.
 */
export type UI_VQMagicWeaponNewSuitView = UI<typeof UI_VQMagicWeaponNewSuitView>;
