/** The hero's talents: three awakenings, an element, and the tree that grows from it. */
import {
  column,
  type Common,
  component,
  controller,
  group,
  holder,
  list,
  row,
  stack,
  transition,
  type UI,
  UIButton,
} from "../../../engine";
import {
  body,
  button,
  buttonRow,
  caption,
  cost,
  dialogFrame,
  entrance,
  heading,
  icon,
  inset,
  lines,
  note,
  onPaper,
  paragraph,
  part,
  plaque,
  reddot,
  sectionTitle,
  sign,
  strip,
  TabMiddle,
  windowFrame,
} from "./VQCommon";
import { steadyPicture } from "./VQCommon/steadyPicture";
import { deck, standScreen, propList, sheetOverDeck } from "./VQEquip/frames";

const PACKAGE = "VQRoleTalent";
/**
 * Three pictures rest on this one path: the background of both stand screens and the tree that
 * UI_VQRoleTalentView shows while its m_c1 is 0. A change here changes all three, so the hero with
 * no element looks the same wherever they are met.
 */
const BARE_TREE = "dynamic/ui/uibg/roleTalentBg0.jpg";

/**
 * The icon takes 0.72 of the medal's side, so that the rim stays free around it: a side of 116
 * gives 83.52, one of 140 gives 100.8. The picture is empty until the code that fills the layout
 * sets m_icon.
 */
const skillFace = (side: number) =>
  stack({ ground: part("medal", { width: side, height: side }), m_icon: icon("", side * 0.72) });

// The awakening

/** `m_ctr_active`: 1 once it is awake. */
const AwakePoint = component(
  PACKAGE,
  "AwakePoint",
  stack(
    { width: 196, height: 196 },
    {
      light: part("light", { inset: -80 }).shownOn("m_ctr_active", 1),
      m_flash: part("light", { inset: -140, alpha: 0, touchable: false }),
      ground: part("medal", { inset: 0 }).on("m_ctr_active", { 0: { state: "disabled" } }),
      m_icon: icon("", 132).on("m_ctr_active", { 0: { alpha: 0.6 } }),
      m_chosen: part("medalRing", { inset: 0, visible: false }),
      m_img_red: reddot("dot", 20),
      m_ctr_active: controller(2),
      m_ani_active: transition([{ target: "m_flash", duration: 0.8, from: { alpha: 1 } }]),
    },
  ),
  UIButton,
);
/**
 * The type is exported and the constant is not: other modules can name a point they were handed,
 * but the only points laid out are those in awakePoints.
 */
export type AwakePoint = UI<typeof AwakePoint>;

/** The lamp under a point. */
const AwakeDot = component(
  PACKAGE,
  "AwakeDot",
  stack(
    { width: 56, height: 56 },
    {
      off: sign("starEmpty", 56).shownOn("m_ctr_active", 0),
      on: sign("star", 56).shownOn("m_ctr_active", 1),
      m_ctr_active: controller(2),
    },
  ),
);

/**
 * Each lamp is set by hand under its point, so the two must be moved together. A point is 196 wide
 * and a lamp 56, so the first lamp stands at 92 + 98 - 28 = 162, and its top is 22 below the
 * point, at 330 + 196 + 22 = 548. The middle point lies on the axis, 442 + 98 = 540. `place` is
 * spread last and so wins over the width and height given here; ElementPanel uses this for a small
 * copy that takes no touch.
 */
const awakePoints = (place: Common) =>
  group(
    { width: 1080, height: 760, ...place },
    {
      m_btn_1: AwakePoint.with({ x: 92, y: 330 }),
      m_btn_2: AwakePoint.with({ x: 442, y: 90 }),
      m_btn_3: AwakePoint.with({ x: 792, y: 330 }),
      m_btn_1_dian: AwakeDot.with({ x: 162, y: 548 }),
      m_btn_2_dian: AwakeDot.with({ x: 512, y: 308 }),
      m_btn_3_dian: AwakeDot.with({ x: 862, y: 548 }),
    },
  );

/** `m_ctr_state`: 1 once all points are awake. */
const talentButton = (title: string) =>
  button(title, { size: "main" }, { m_red: reddot(), m_ctr_state: controller(2) });

/**
 * The points end at 260 + 760 = 1020 and the hint starts at 1040, so a taller group of points
 * would run into it. The hint is bound to m_ctr_transfer, but neither button of the foot is bound
 * to a controller: whether one or both are seen has to be set by the code that opens the screen.
 * The same holds for m_cost and m_note, which stay in the sheet until they are hidden.
 */
export const UI_VQRoleTalentFirstView = component(
  PACKAGE,
  "VQRoleTalentFirstView",
  standScreen("醒灯", BARE_TREE, {
    points: awakePoints({ centerX: 0, top: 260 }),
    m_hint: strip("", { centerX: 0, top: 1040 }).shownOn("m_ctr_transfer", 1),
    sheet: sheetOverDeck(
      { height: 880 },
      {
        head: row(
          { fillX: true, gap: 28 },
          {
            face: skillFace(140),
            words: lines({ m_name: heading(), m_des: note("", { wrap: true, markup: true }) }),
          },
        ),
        m_note: note("", { color: onPaper.gain }),
        m_cost: cost({ cells: 144 }),
        foot: row(
          { fillX: true, justify: "center", gap: 36 },
          {
            m_btn_active: button("点醒", { kind: "secondary", size: "main" }),
            m_btn_talent: talentButton("选元素"),
          },
        ),
      },
    ),
    deck: deck({ m_btn_review: button("看看元素", { kind: "secondary" }) }),
    m_ctr_select: controller(3),
    m_ctr_transfer: controller(2),
  }),
);
export type UI_VQRoleTalentFirstView = UI<typeof UI_VQRoleTalentFirstView>;

/**
 * The title may be as wide as the column, 190, though the face is only 116, so a name gets more
 * room than its medal. The same cell serves the skill list of ElementPanel and both sides of
 * VQSkillTips2View; a new width has to suit both.
 */
const SkillCell = component(
  PACKAGE,
  "SkillCell",
  column(
    { width: 190, gap: 4 },
    { face: skillFace(116), m_title: body("", { fontSize: 32, maxWidth: 190 }) },
  ),
  UIButton,
);
export type SkillCell = UI<typeof SkillCell>;

/**
 * `page` is a page of the panel's m_ctr_state, whose page 0 is "无", no element. The tabs therefore
 * count from 1, and with page 0 none of them is selected. The title is not taken from the
 * controller, so the two orders must be kept equal by hand: "冰" is page 2 in both.
 */
const element = (title: string, page: number) =>
  TabMiddle.with({ title, grow: 1 }).selects("m_ctr_state", page);

/** The page of `m_ctr_state` is the element. */
const ElementPanel = component(
  PACKAGE,
  "ElementPanel",
  group(
    { inset: 0 },
    {
      m_points: awakePoints({ centerX: 0, top: 170, zoom: 0.45, touchable: false }),
      m_comp_role: holder({ centerX: 0, top: 640, width: 600, height: 440, touchable: false }),
      m_btn_change: entrance("换装看", "swap", undefined, { right: 26, top: 420 }),
      sheet: sheetOverDeck(
        { height: 880, gap: 14 },
        {
          elements: row(
            { fillX: true, gap: 8 },
            { m_tab1: element("火", 1), m_tab2: element("冰", 2), m_tab3: element("风", 3) },
          ),
          m_des: paragraph(""),
          m_list_skill: list(SkillCell, { layout: "row", gap: 20, scroll: false }),
          m_cost: cost(),
          foot: buttonRow({
            m_btn_reset: button("重置", { kind: "secondary", size: "pair" }),
            m_btn_opera: button("选这个", { size: "pair" }),
          }),
        },
      ),
      m_btn_talent: talentButton("").with({ visible: false }),
      m_ctr_state: controller("无", "火", "冰", "风"),
      m_t0: transition([
        { target: "m_comp_role", duration: 0.6, from: { alpha: 0, offsetY: 80 }, ease: "backOut" },
      ]),
    },
  ),
);

/**
 * All that changes lies in m_panel, which has its own controller and transition, so the frame
 * around it has no state of its own. The deck is passed empty, since resetting and choosing are
 * done by the buttons in the panel's sheet.
 */
export const UI_VQRoleTalentChangeNewView = component(
  PACKAGE,
  "VQRoleTalentChangeNewView",
  standScreen("元素", BARE_TREE, { m_panel: ElementPanel, deck: deck({}) }),
);
export type UI_VQRoleTalentChangeNewView = UI<typeof UI_VQRoleTalentChangeNewView>;

// The tree

export const TalentNode = component(
  PACKAGE,
  "TalentNode",
  stack(
    { width: 144, height: 144 },
    {
      light: part("light", { inset: -64 }).shownOn("m_state", "active"),
      ground: part("medal", { inset: 0 }).on("m_state", { locked: { state: "disabled" } }),
      m_icon: icon("", 100).on("m_state", { locked: { alpha: 0.4 }, open: { alpha: 0.75 } }),
      lock: sign("lock", 52, { left: -8, top: -8 }).shownOn("m_state", "locked"),
      m_title: caption("", { centerX: 0, top: 146, fontSize: 30 }),
      m_red: reddot("dot", 18),
      m_state: controller("locked", "open", "active"),
    },
  ),
  UIButton,
);
/**
 * Here the constant is exported along with the type, unlike AwakePoint: no layout in this module
 * places a node, so one can be made only by whoever fills the tree.
 */
export type TalentNode = UI<typeof TalentNode>;

/**
 * The width of 1000 is what the list in UI_VQRoleTalentView leaves on a screen of 1080, with 40
 * free on either side. m_box covers the whole stage, the title's corner included, so what is put
 * into it must itself keep clear of the plaque at the top left.
 */
export const TalentStage = component(
  PACKAGE,
  "TalentStage",
  group(
    { width: 1000, height: 480 },
    {
      bg: part("hintBox", { inset: 0, alpha: 0.72 }),
      m_title: plaque("", { left: 20, top: 12, minWidth: 200, height: 76 }),
      m_box: holder({ inset: 0 }),
    },
  ),
);
export type TalentStage = UI<typeof TalentStage>;

/**
 * m_c1 swaps the bare tree and the call to awaken (0) for the row of buttons (1). m_element and
 * m_list are bound to neither page, so the code that turns the controller must also empty or fill
 * them. The four buttons take 4 * 232 + 3 * 24 = 1000, the same as the list above; a fifth of that
 * width would need 1256 and leave a screen of 1080.
 */
export const UI_VQRoleTalentView = component(
  PACKAGE,
  "VQRoleTalentView",
  group(
    { inset: 0 },
    {
      tree: steadyPicture(BARE_TREE, { fromTop: true }).shownOn("m_c1", 0),
      m_element: plaque("", { centerX: 0, top: 190, minWidth: 420 }),
      m_list: list(TalentStage, {
        left: 40,
        right: 40,
        top: 320,
        bottom: 330,
        gap: 24,
        virtual: true,
      }),
      foot: row(
        { centerX: 0, bottom: 196, gap: 24 },
        {
          /** While one of the three sleeps. */
          m_btn_wake: button("醒灯", { kind: "blue", width: 232 }, { m_red: reddot() }),
          m_btn_add: button("加成", { kind: "blue", width: 232 }),
          m_btn_change: button("换元素", { kind: "secondary", width: 232 }),
          m_btn_reset: button("重置", { kind: "secondary", width: 232 }),
        },
      ).shownOn("m_c1", 1),
      asleep: column(
        { centerX: 0, centerY: 120, gap: 40 },
        {
          m_words: strip(""),
          m_btn_first: button("去点醒", { size: "main" }, { m_red: reddot() }),
        },
      ).shownOn("m_c1", 0),
      /** 1 once an element is chosen. */
      m_c1: controller(2),
    },
  ),
);
export type UI_VQRoleTalentView = UI<typeof UI_VQRoleTalentView>;

/**
 * Two pages and two signs, each bound to one page, so a need shows either the tick or the cross
 * and the title keeps its place. The signs differ in shape as well as in colour.
 */
const NeedLine = component(
  PACKAGE,
  "NeedLine",
  row(
    { gap: 12, height: 52 },
    {
      met: sign("tick", 40, { color: onPaper.gain }).shownOn("m_c1", 1),
      unmet: sign("cross", 40, { color: onPaper.warning }).shownOn("m_c1", 0),
      m_title: body(""),
      m_c1: controller(2),
    },
  ),
);
export type NeedLine = UI<typeof NeedLine>;

/**
 * The list of needs does not scroll and no height is given to the frame, so each further need
 * takes more of the dialog. m_des wraps but is not given the markup option that the first view
 * passes for its own m_des; keep this in mind before sharing one text between them.
 */
export const UI_RoleTalentTips = component(
  PACKAGE,
  "RoleTalentTips",
  dialogFrame(
    { title: "天赋" },
    {
      head: row(
        { fillX: true, gap: 28 },
        {
          face: skillFace(140),
          words: lines({ m_name: heading(), m_des: note("", { wrap: true }) }),
        },
      ),
      values: inset({ padding: [10, 40] }, { m_list_prop: propList() }),
      m_skill: paragraph(""),
      m_list: list(NeedLine, { scroll: false }),
      m_cost: cost(),
      m_btn_active: button("激活", { size: "main" }),
    },
  ),
);
export type UI_RoleTalentTips = UI<typeof UI_RoleTalentTips>;

/**
 * The inner list is 40 narrower than the group, 860 against 900. Title and properties belong to
 * one entry, so a group without properties should be left out of the data and not filled with an
 * empty list.
 */
const PropGroup = component(
  PACKAGE,
  "PropGroup",
  column(
    { width: 900, gap: 6 },
    { m_title: heading("", { fontSize: 36 }), m_list: propList({ width: 860 }) },
  ),
);
export type PropGroup = UI<typeof PropGroup>;

/** `m_c1`: 1 while it is active. */
const TalentSkill = component(
  PACKAGE,
  "TalentSkill",
  row(
    { width: 900, minHeight: 132, gap: 24 },
    {
      face: stack(
        { width: 112, height: 112 },
        {
          ground: part("medal", { inset: 0 }).on("m_c1", { 0: { state: "disabled" } }),
          m_icon: icon("", 80).on("m_c1", { 0: { alpha: 0.5 } }),
        },
      ),
      words: lines({
        m_title: heading("", { fontSize: 36 }),
        m_des: note("", { wrap: true, markup: true }),
      }),
      m_c1: controller(2),
    },
  ),
);
export type TalentSkill = UI<typeof TalentSkill>;

/**
 * The height is fixed at 1500 and shared out: m_list_prop does not scroll and takes what its
 * groups need, and m_list_skill grows into what is left. More groups therefore mean fewer skills
 * in sight. m_none hangs on no controller and has to be hidden by the code that fills the groups.
 */
export const UI_RoleTalentPropView = component(
  PACKAGE,
  "RoleTalentPropView",
  windowFrame(
    { title: "天赋加成", height: 1500 },
    {
      m_list_prop: list(PropGroup, { gap: 20, scroll: false }),
      m_none: note("还没有点过天赋"),
      skills: sectionTitle("天赋技能"),
      m_list_skill: list(TalentSkill, { grow: 1, gap: 10, virtual: true }),
    },
  ),
);
export type UI_RoleTalentPropView = UI<typeof UI_RoleTalentPropView>;

/** What has just been learnt, and what it takes the place of. */
export const UI_VQSkillTips2View = component(
  PACKAGE,
  "VQSkillTips2View",
  dialogFrame(
    { title: "学会了" },
    {
      faces: row(
        { gap: 40 },
        {
          old: column({ gap: 4 }, { m_old: SkillCell }),
          m_arrow: sign("right", 72, { color: onPaper.gain }),
          fresh: column({ gap: 4 }, { m_new: SkillCell }),
        },
      ),
      m_des: paragraph("", { align: "center" }),
      m_btn_sure: button("知道了", { size: "main" }),
    },
  ),
);
/**
 * m_old and m_new are both a SkillCell with the same members, so one routine can fill either side.
 */
export type UI_VQSkillTips2View = UI<typeof UI_VQSkillTips2View>;
