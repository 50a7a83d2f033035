/** Bloodlines and talents. */
import {
  column,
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
  button,
  buttonRow,
  caption,
  claimButton,
  cost,
  dialogFrame,
  heading,
  icon,
  inset,
  labelled,
  lines,
  listRow,
  note,
  numberText,
  onDark,
  onPaper,
  paragraph,
  part,
  plaque,
  progressBar,
  question,
  reddot,
  rewardList,
  roundButton,
  sign,
  strip,
  valueLine,
} from "../VQCommon";
import { deck, deckTabs, placeScreen, sheetOverDeck } from "../VQEquip/frames";
import { figureHolder, onPicture, PACKAGE, skillFace, skillRows, SKY_URL } from "./parts";

/**
 * Lays out the bloodline and talent pages of the beasts, the nodes placed on them, and the dialogs
 * for looking into a talent and resetting them all. One screen holds both pages and switches them
 * with m_c1, and each page has its own row of stage tabs. Blood nodes and talent nodes are
 * exported on their own because the pages offer only empty holders for them, to be filled and
 * positioned by other code. Each node shows its progress through its own m_state, apart from the
 * page it stands on.
 */
const StageTab = component(
  PACKAGE,
  "StageTab",
  stack(
    { width: 132, height: 132 },
    {
      m_icon: icon("", 132),
      m_title: caption("", { centerX: 0, top: 128 }),
      m_red: reddot("dot", 20),
    },
  ),
  UIButton,
);
export type StageTab = UI<typeof StageTab>;

/**
 * Makes a new list for each caller, as both pages need one. They share the same place, so the tabs
 * do not move when the page changes, but a choice made in one list is not passed to the other. The
 * gap of 56 leaves room for titles, which hang below the icons and may be wider than them.
 */
const stageTabs = () =>
  list(StageTab, {
    layout: "row",
    centerX: 0,
    top: 190,
    gap: 56,
    scroll: false,
    selection: "single",
  });

/**
 * Two lights lie behind the face. The inner one stays on while m_state is "full"; m_flash rests at
 * alpha 0 and is seen only while m_t0 fades it from 1 in 0.6 seconds. The flash is not tied to the
 * state, so it has to be played at each gain. The node takes no touches: feeding the blood goes
 * through the buttons on the sheet.
 */
export const BloodNode = component(
  PACKAGE,
  "BloodNode",
  column(
    { width: 200, height: 220, gap: 2, touchable: false },
    {
      face: stack({
        full: part("light", { inset: -70 }).shownOn("m_state", "full"),
        m_flash: part("light", { inset: -110, alpha: 0 }),
        face: skillFace(124),
        m_level: labelled("levelTag", "", { right: -30, top: -6 }),
      }),
      m_bar: progressBar("cinnabar", { width: 150, height: 26 }),
      m_title: caption("", { fontSize: 30 }),
      m_state: controller("growing", "full"),
      m_t0: transition([{ target: "m_flash", duration: 0.6, from: { alpha: 1 } }]),
    },
  ),
);
export type BloodNode = UI<typeof BloodNode>;

/**
 * The nodes' holder stands at the middle of the disc: 500 + 900 / 2 = 950 down, and 540 across on
 * a width of 1080. Nodes can therefore be placed by their offset from the centre, and moving the
 * disc means moving the holder. The arrows reach to within 272 of the middle, so a name may grow
 * from 460 to 544 wide before it touches them. Going by its label, m_btn_onceUp is the button that
 * feeds ten times.
 */
export const UI_VQMythicalAnimalsBloodView = component(
  PACKAGE,
  "VQMythicalAnimalsBloodView",
  group(
    { inset: 0 },
    {
      stage: onPicture({
        disc: loader("dynamic/ui/uibg/img_mythicalAnimalsBloodBg.png", {
          centerX: 0,
          top: 500,
          width: 900,
          height: 900,
        }),
        m_spine: figureHolder(1.3, { centerX: 0, top: 790 }),
        m_box_nodes: holder({ x: 540, y: 950 }),
        m_name: plaque("", { centerX: 0, top: 400, minWidth: 460 }),
        m_btn_left: roundButton("back", 96, { centerX: -320, top: 404 }),
        m_btn_right: roundButton("next", 96, { centerX: 320, top: 404 }),
      }),
      m_list_tab: stageTabs(),
      sheet: sheetOverDeck(
        { height: 730 },
        {
          sums: inset(
            { grow: 1, gap: 4, justify: "center", padding: [8, 24] },
            {
              m_sum: heading("", { fontSize: 36, maxWidth: 880 }),
              m_hint: note("", { maxWidth: 880 }),
            },
          ),
          m_cost: cost(),
          foot: buttonRow({
            m_btn_up: button("注入一次", { kind: "blue", size: "pair" }, { m_red: reddot() }),
            m_btn_onceUp: button("注入十次", { size: "pair" }),
          }),
        },
      ),
    },
  ),
);
export type UI_VQMythicalAnimalsBloodView = UI<typeof UI_VQMythicalAnimalsBloodView>;

/**
 * The three pages run from dim to bright: "locked" has the icon at 0.4 with a lock and a disabled
 * ground, "open" has it at 0.7, and "active" leaves it full with a light behind. No page turns
 * touch off, so a locked node is still a button and its handler has to expect that. The title lies
 * at 164, below the 156 of the node, and needs free space in the tree.
 */
export const TalentNode = component(
  PACKAGE,
  "TalentNode",
  stack(
    { width: 156, height: 156 },
    {
      light: part("light", { inset: -80 }).shownOn("m_state", "active"),
      ground: part("medal", { inset: 0 }).on("m_state", { locked: { state: "disabled" } }),
      m_icon: icon("", 112).on("m_state", { locked: { alpha: 0.4 }, open: { alpha: 0.7 } }),
      lock: sign("lock", 60, { left: -8, top: -8 }).shownOn("m_state", "locked"),
      m_level: numberText("", { centerX: 0, bottom: -8, color: onDark.value }),
      m_title: caption("", { centerX: 0, top: 164 }),
      m_red: reddot("dot", 22),
      m_state: controller("locked", "open", "active"),
    },
  ),
  UIButton,
);

/**
 * The tree grows from m_box_tree, whose origin is 540 across and 630 down, so nodes are placed
 * relative to that point. m_lock lies over the picture and is bound to no controller; it has to be
 * shown or hidden along with its text. The sheet is lower than that of the blood page, 480 against
 * 730, which leaves the tree more room.
 */
export const UI_VQMythicalAnimalsTalentView = component(
  PACKAGE,
  "VQMythicalAnimalsTalentView",
  group(
    { inset: 0 },
    {
      stage: onPicture({
        m_title: plaque("", { centerX: 0, top: 400, minWidth: 460 }),
        m_lock: strip("", { centerX: 0, top: 1010 }),
        m_box_tree: holder({ x: 540, y: 630 }),
      }),
      m_list_tab: stageTabs(),
      sheet: sheetOverDeck(
        { height: 480 },
        {
          line: row(
            { fillX: true, grow: 1, gap: 40 },
            {
              values: inset(
                { grow: 1, fillX: false, gap: 0, padding: [12, 32] },
                { m_level: valueLine("天赋总等级"), m_points: valueLine("悟性叶") },
              ),
              m_btn_reset: button("重置", { kind: "secondary" }),
            },
          ),
        },
      ),
    },
  ),
);
export type UI_VQMythicalAnimalsTalentView = UI<typeof UI_VQMythicalAnimalsTalentView>;

/**
 * The order in deckTabs sets the page: m_btn_blood is 0 and m_btn_talent 1, matching the shownOn
 * of the two views. Both are built into this screen, so code has to reach their parts through
 * m_blood and m_talent.
 */
export const UI_VQMythicalAnimalsBloodTalent = component(
  PACKAGE,
  "VQMythicalAnimalsBloodTalent",
  placeScreen("神兽", SKY_URL, {
    m_blood: UI_VQMythicalAnimalsBloodView.shownOn("m_c1", 0),
    m_talent: UI_VQMythicalAnimalsTalentView.shownOn("m_c1", 1),
    deck: deck({
      tabs: deckTabs("m_c1", { m_btn_blood: "血脉", m_btn_talent: "天赋" }),
    }),
  }),
);
export type UI_VQMythicalAnimalsBloodTalent = UI<typeof UI_VQMythicalAnimalsBloodTalent>;

/**
 * Wraps a value line so that it can serve as the item of a list; its label and value are set
 * through m_line.
 */
const PropRow = component(PACKAGE, "PropRow", row({ fillX: true }, { m_line: valueLine() }));
export type PropRow = UI<typeof PropRow>;

/**
 * m_c1 only recolours the level number. The claim button does not follow it, so a reached
 * milestone needs both the page and the button's own state set.
 */
const Milestone = component(
  PACKAGE,
  "Milestone",
  listRow(
    { width: 808, height: 130 },
    {
      level: row(
        { gap: 4, width: 84 },
        { m_level: heading("").on("m_c1", { 1: { color: onPaper.gain } }), unit: note("级") },
      ),
      words: lines({ m_desc: heading("", { fontSize: 36 }) }),
      m_claim: claimButton(),
      /** 1 once it is reached. */
      m_c1: controller(2),
    },
  ),
);
export type Milestone = UI<typeof Milestone>;

/**
 * One dialog serves every kind of talent node, so the property, skill and milestone lists stand
 * together and those with nothing to show are left empty. None of the lists scrolls by itself.
 * m_why, m_cost and m_btn_up are independent of each other, and the caller decides which of them
 * appear. The text of m_when is a default for level 1 and has to be replaced for another level.
 */
export const UI_VQMythicalAnimalsTalentNodeInfo = component(
  PACKAGE,
  "VQMythicalAnimalsTalentNodeInfo",
  dialogFrame(
    { title: "天赋", gap: 20 },
    {
      head: row(
        { fillX: true, gap: 24 },
        {
          face: skillFace(132),
          words: lines({ m_name: heading(), m_desc: note("", { wrap: true }) }),
        },
      ),
      values: inset(
        { padding: [12, 40] },
        {
          m_when: note("升到1级就有"),
          m_list_prop: list(PropRow, { fillX: true, scroll: false }),
        },
      ),
      m_list_skill: skillRows({ scroll: false }),
      m_list_node: list(Milestone, { gap: 12, scroll: false }),
      m_why: note(),
      m_cost: cost(),
      m_btn_up: button("升级", { size: "pair" }),
    },
  ),
);
export type UI_VQMythicalAnimalsTalentNodeInfo = UI<typeof UI_VQMythicalAnimalsTalentNodeInfo>;

/**
 * The words in braces are filled in by name, so the caller must use the same names. With count 1
 * and most 3 the line reads 1/3, and {free} follows the last word directly, so its text has to
 * bring its own space or punctuation and may be empty. m_rewards shows what is given back and
 * m_cost what the reset takes; they are filled separately.
 */
export const UI_VQMythicalAnimalsTalentReset = component(
  PACKAGE,
  "VQMythicalAnimalsTalentReset",
  dialogFrame(
    { title: "重置天赋", gap: 24 },
    {
      question: question("重置全部天赋，并返还所用的悟性叶？"),
      returned: inset(
        {},
        {
          m_level: heading("当前天赋等级 {level}", { fontSize: 36 }),
          m_rewards: rewardList({ side: 144 }),
        },
      ),
      m_cost: cost(),
      m_count: paragraph("本周已重置 {count}/{most} 次{free}", { align: "center" }),
      foot: buttonRow({
        m_btn_cancel: button("取消", { kind: "secondary", size: "pair" }),
        m_btn_reset: button("重置", { kind: "danger", size: "pair" }),
      }),
    },
  ),
);
export type UI_VQMythicalAnimalsTalentReset = UI<typeof UI_VQMythicalAnimalsTalentReset>;
