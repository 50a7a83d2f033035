/** The parts that the screens of pets share. */
import {
  column,
  type Common,
  component,
  controller,
  group,
  holder,
  list,
  loader,
  row,
  stack,
  transition,
  type UI,
  UIButton,
} from "../../../../engine";
import {
  caption,
  chosenName,
  face,
  heading,
  icon,
  inset,
  labelled,
  nameBelow,
  nameText,
  note,
  part,
  QualitySign,
  reddot,
  rimReddot,
  sign,
  signURL,
  skillStars,
  widget,
} from "../VQCommon";

export { petIcon, UI_VQPetIcon } from "./icon";

const PACKAGE = "VQPet";

/**
 * The pivot of `m_pos` is the middle of its lower edge, here (130, 240). `m_t0` therefore
 * stretches the figure upwards from its feet: it starts 70 higher at 1.12 of its height and
 * settles within 0.3 seconds. `m_sparkle` sits at (130, 150), the centre of the 260 by 300 stand.
 * The plus sign and the lock each belong to one page of `m_state`, so they can't appear together.
 */
export const PetStand = component(
  PACKAGE,
  "PetPos",
  group(
    { width: 260, height: 300, opaque: true },
    {
      m_bg: loader("", { centerX: 0, bottom: 0, width: 260, height: 110 }),
      m_target: part("light", { centerX: 0, bottom: -60, width: 380, height: 260, visible: false }),
      m_sparkle: holder({ x: 130, y: 150, visible: false }),
      plus: part("addButton", { centerX: 0, bottom: 70, width: 84, height: 84 }).shownOn(
        "m_state",
        "empty",
      ),
      lock: sign("lock", 92, { centerX: 0, bottom: 62 }).shownOn("m_state", "locked"),
      /** The figure stands on the middle of its lower edge. */
      m_pos: holder({ x: 0, y: 0, width: 260, height: 240, pivotX: 0.5, pivotY: 1 }),
      m_title: caption("", { ...chosenName, centerX: 0, bottom: -14, maxWidth: 300 }),
      m_red: reddot().with({ right: 76, top: 136 }),
      m_state: controller("filled", "empty", "locked"),
      m_t0: transition([
        { target: "m_pos", duration: 0.3, from: { offsetY: -70, scaleY: 1.12 }, ease: "backOut" },
      ]),
    },
  ),
);
/**
 * Derived from the definition, so a renamed or removed member shows up as a type error wherever
 * this type is used.
 */
export type PetStand = UI<typeof PetStand>;

/** One slot of a formation. */
export const petStand = (options: Common = {}) => PetStand.with(options);

/**
 * The icon is stretched over the whole tag and serves as the ground on which the title lies.
 */
export const PetTag = component(
  PACKAGE,
  "PetTag",
  stack(
    { width: 112, height: 50 },
    { m_icon: loader("", { inset: 0, fill: "stretch" }), m_title: caption("", { fontSize: 30 }) },
  ),
);
export type PetTag = UI<typeof PetTag>;

/**
 * The options are spread last, so a caller can override any default, the layout included. By
 * default the tags neither scroll nor take touches.
 */
export const tagList = (options?: Common) =>
  list(PetTag, { layout: "row", gap: 10, scroll: false, touchable: false, ...options });

/**
 * Gives loose members to spread into a cell, not a component. `m_c1` comes along with the parts
 * that follow it, so whoever spreads them must not declare another `m_c1` beside them. The icon
 * scales with the medal: a side of 108 gives 77.76, one of 124 gives 89.28.
 */
const skillFace = (side: number) => ({
  ground: part("medal", { width: side, height: side }).on("m_c1", { 1: { state: "disabled" } }),
  m_icon: icon("", side * 0.72).on("m_c1", { 1: { alpha: 0.5 } }),
  lock: sign("lock", 48, { right: -6, top: -4 }).shownOn("m_c1", 1),
  /** 1 while the pet has not learned it. */
  m_c1: controller(2),
});

/**
 * Only pages 2 and 3 of `m_skillType` change the title; 0 and 1 keep the text given here. The
 * title hangs 30 below the cell, outside its 108 of height.
 */
export const SkillCell = component(
  PACKAGE,
  "SkillCell",
  stack(
    { width: 108, height: 108 },
    {
      ...skillFace(108),
      m_title: caption("普攻", { centerX: 0, bottom: -30, fontSize: 30 }).on("m_skillType", {
        2: { text: "绝技" },
        3: { text: "秘技" },
      }),
      m_special: sign("star", 52, { left: -10, top: -10, visible: false }),
      m_skillType: controller(4),
    },
  ),
  UIButton,
);
export type SkillCell = UI<typeof SkillCell>;

/**
 * The gap must leave room for the title under each cell: in a column, 48 less the 30 by which it
 * hangs out leaves 18 before the next cell.
 */
export const skillList = (layout: "row" | "column", options?: Common) =>
  list(SkillCell, { layout, gap: 48, scroll: false, ...options });

/**
 * Serves skills and traits alike. `m_kind` at the root decides whether the stars show, while the
 * `m_c1` of the spread face lies one level deeper, within `face`.
 */
export const PassiveCell = component(
  PACKAGE,
  "PassiveCell",
  column(
    { width: 180, gap: 16 },
    {
      face: stack({
        ...skillFace(124),
        stars: skillStars({ centerX: 0, bottom: -18, zoom: 0.8 }).shownOn("m_kind", "trait"),
      }),
      m_title: note("", { fontSize: 30, maxWidth: 212 }),
      m_kind: controller("skill", "trait"),
    },
  ),
  UIButton,
);
export type PassiveCell = UI<typeof PassiveCell>;

/**
 * Used for skills as well as traits, so the list doesn't set `m_kind`; each cell has to be given
 * its own.
 */
export const passiveList = (options?: Common) =>
  list(PassiveCell, { layout: "row", gap: 4, scroll: false, ...options });

/**
 * The value is capped at 150, which with the icon of 52 and two gaps of 10 makes 222 and leaves 68
 * of the 290 for the title.
 */
export const ShortProp = component(
  PACKAGE,
  "ShortProp",
  row(
    { width: 290, height: 64, gap: 10, justify: "center" },
    {
      m_icon: icon("", 52),
      m_title: note(),
      m_value: heading("", { fontSize: 38, maxWidth: 150 }),
    },
  ),
);
export type ShortProp = UI<typeof ShortProp>;

/** A pet's values and passives, on paper. */
export const petDataBox = () =>
  column(
    { fillX: true, gap: 20 },
    {
      values: inset(
        { padding: [16, 12] },
        { m_list_propShort: list(ShortProp, { layout: "row", scroll: false }) },
      ),
      skills: heading("被动技能", { fontSize: 36 }),
      m_listSkills: passiveList(),
      traits: heading("属性特性", { fontSize: 36 }),
      m_listProps: passiveList(),
    },
  );

/** Quality, name and level on a plaque. */
export const namePlaque = (options?: Common) =>
  widget(
    "PetPlaque",
    row(
      { height: 104, minWidth: 460, gap: 14, padding: [0, 48], justify: "center", ...options },
      {
        ground: part("plaque", { inset: 0 }),
        m_quality: QualitySign,
        m_title: nameText("", { fontSize: 46, maxWidth: 340 }),
        m_level: caption("", { fontSize: 38, color: "#FFE08A" }),
      },
    ),
  );
/**
 * The plaque is built anew by each call, so its type is taken from what the function returns.
 */
export type PetPlaque = UI<ReturnType<typeof namePlaque>>;

/** The partner who assists a pet. */
export const FriendCell = component(
  PACKAGE,
  "FriendCell",
  stack(
    { width: 112, height: 112 },
    {
      ground: face("medal"),
      m_icon: icon(signURL("partner"), 88).on("m_button", { disabled: { alpha: 0.55 } }),
      m_stars: labelled("levelTag", "", { right: -10, top: -6, visible: false }),
      m_title: nameBelow("结伴", { centerX: 0, top: 112, height: 48, maxWidth: 164 }),
      m_red: rimReddot(112),
      m_button: controller("up", "down", "selected", "disabled"),
    },
  ),
  UIButton,
);
export type FriendCell = UI<typeof FriendCell>;
