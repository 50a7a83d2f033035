/** Stages, looks, awakening and skins. */
import {
  column,
  component,
  controller,
  group,
  list,
  row,
  stack,
  type UI,
  UIButton,
} from "../../../../engine";
import {
  button,
  buttonRow,
  caption,
  cost,
  dim,
  entrance,
  ground,
  growthLine,
  heading,
  inset,
  lines,
  nameText,
  note,
  onDark,
  onPaper,
  pageSheet,
  paragraph,
  part,
  progressBar,
  reddot,
  roundButton,
} from "../VQCommon";
import { deck, deckTabs, placeScreen, propList, sheetOverDeck } from "../VQEquip/frames";
import {
  background,
  figureHolder,
  onPicture,
  PACKAGE,
  pedestal,
  SHRINE_URL,
  skillFace,
  SkillIcon,
  skillRows,
  skinHeads,
} from "./parts";

/**
 * Builds the screens on which a beast grows: raising its stage, changing its look, reading its
 * properties, awakening it and upgrading its skins. The first three are pages of one screen,
 * switched by its m_c1, while awakening and skins are screens of their own with a back button in
 * the foot. They share this sheet height of 1020 so that the beast on its pedestal has the same
 * space above it throughout. Several pieces have an m_c1 of their own, and its meaning differs
 * from piece to piece.
 */
const SHEET = { height: 1020 };

/**
 * Returns a new background for each page that spreads it in. It has to come first among the
 * children, or it would cover the stage and the sheet. The properties page does without it and
 * shows the picture of the screen around it.
 */
const shrinePage = () => ({ m_bg: background(SHRINE_URL) });

/**
 * The preview is the last child, so on page 1 of m_c1 its dark layer covers both the stage and the
 * sheet. This m_c1 belongs to the page and is separate from the one with which the outer screen
 * picks its tabs. No child here switches it: m_btn_next has to set it to 1, and something must set
 * it back to 0. The preview's figure, name, gains and skills are parts of their own and need
 * filling before it is shown.
 */
export const UI_VQMythicalAnimalsUpgradeContent1 = component(
  PACKAGE,
  "VQMythicalAnimalsUpgradeContent1",
  group(
    { inset: 0 },
    {
      ...shrinePage(),
      stage: onPicture({
        ...pedestal(),
        m_btn_next: entrance("下阶预览", "eye", undefined, { left: 36, top: 640 }),
        m_list_skill: list(SkillIcon, { right: 6, top: 640, gap: 16, scroll: false }),
      }),
      sheet: sheetOverDeck(SHEET, {
        level: row(
          { fillX: true, gap: 24 },
          {
            m_level: heading(),
            m_bar: progressBar("gold", { grow: 1, steps: 10, titleType: "none" }),
          },
        ),
        values: inset(
          { padding: [12, 48], grow: 1 },
          { m_list_prop: list(growthLine(), { fillX: true, grow: 1, gap: 12 }) },
        ),
        m_goal: note("", { color: onPaper.gain, maxWidth: 940 }),
        foot: row(
          { fillX: true, height: 160, justify: "around" },
          {
            m_cost: cost({ cells: 144 }),
            m_btn_up: button("升级", { size: "pair" }, { m_red: reddot() }),
          },
        ),
      }),
      preview: group(
        { inset: 0 },
        {
          m_img_preview: dim(0.9),
          next: column(
            { centerX: 0, centerY: -120, width: 860, gap: 24 },
            {
              m_nextSpine: figureHolder(2.2),
              m_nextName: nameText(),
              paper: ground(
                "storyBox",
                { fillX: true, padding: [32, 48] },
                {
                  m_nextGains: paragraph("", { align: "center" }),
                  m_list_next: skillRows({ scroll: false }),
                },
              ),
            },
          ),
        },
      ).shownOn("m_c1", 1),
      /** 1 while the next stage is shown. */
      m_c1: controller(2),
    },
  ),
);
export type UI_VQMythicalAnimalsUpgradeContent1 = UI<typeof UI_VQMythicalAnimalsUpgradeContent1>;

/**
 * Two panels share the sheet: page 0 of m_c1 shows the skills of the look in use, page 1 the
 * choice of another. Each has its own skill list, so looking at another skin in m_list_preview
 * leaves m_list_skill as it was. m_c2 changes only the title of m_btn_change; the button still
 * takes taps on page 1, and its handler has to deal with a look that is already worn.
 */
export const UI_VQMythicalAnimalsUpgradeContent2 = component(
  PACKAGE,
  "VQMythicalAnimalsUpgradeContent2",
  group(
    { inset: 0 },
    {
      ...shrinePage(),
      stage: onPicture({
        ...pedestal(),
        m_btn_tip: roundButton("info", 84, { right: 150, top: 206 }),
      }),
      sheet: sheetOverDeck(SHEET, {
        own: column(
          { fillX: true, grow: 1, gap: 16 },
          {
            skills: inset({ grow: 1, padding: [12, 28] }, { m_list_skill: skillRows({ grow: 1 }) }),
            foot: buttonRow({
              m_btn_up: button("幻化升级", { kind: "secondary", size: "pair" }),
              m_btn_panel: button("更换外观", { size: "pair" }),
            }),
          },
        ).shownOn("m_c1", 0),
        change: column(
          { fillX: true, grow: 1, gap: 16 },
          {
            m_list_skin: skinHeads(),
            skills: inset(
              { grow: 1, padding: [12, 28] },
              { m_list_preview: skillRows({ grow: 1 }) },
            ),
            foot: buttonRow({
              m_btn_back: button("返回", { kind: "secondary", size: "pair" }),
              m_btn_change: button("更换", { size: "pair" }).on("m_c2", {
                1: { title: "已在使用" },
              }),
            }),
          },
        ).shownOn("m_c1", 1),
      }),
      /** 1 is the change panel; 1 while the chosen look is the one in use. */
      m_c1: controller(2),
      m_c2: controller(2),
    },
  ),
);
export type UI_VQMythicalAnimalsUpgradeContent2 = UI<typeof UI_VQMythicalAnimalsUpgradeContent2>;

/**
 * The plainest of the three pages: it has no buttons and no controller, and the one list that
 * needs filling is m_list, which takes all the height left under the hint.
 */
export const UI_VQMythicalAnimalsUpgradeContent3 = component(
  PACKAGE,
  "VQMythicalAnimalsUpgradeContent3",
  group(
    { inset: 0 },
    {
      stage: onPicture(pedestal()),
      sheet: sheetOverDeck(SHEET, {
        hint: note("神兽的属性全部加给你，技能随小黄一同出战"),
        values: inset({ grow: 1, padding: [16, 48] }, { m_list: propList({ grow: 1 }) }),
      }),
    },
  ),
);
export type UI_VQMythicalAnimalsUpgradeContent3 = UI<typeof UI_VQMythicalAnimalsUpgradeContent3>;

/**
 * Tabs and pages are paired by order: m_tab0, m_tab1 and m_tab2 stand for pages 0, 1 and 2 of
 * m_c1. Moving a tab without changing the shownOn numbers would open the wrong page. The three
 * contents are built in as children, each with its own pedestal, so a beast's figure has to be set
 * on each of them.
 */
export const UI_VQMythicalAnimalsUpgrade = component(
  PACKAGE,
  "VQMythicalAnimalsUpgrade",
  placeScreen("神兽", SHRINE_URL, {
    m_content1: UI_VQMythicalAnimalsUpgradeContent1.shownOn("m_c1", 0),
    m_content2: UI_VQMythicalAnimalsUpgradeContent2.shownOn("m_c1", 1),
    m_content3: UI_VQMythicalAnimalsUpgradeContent3.shownOn("m_c1", 2),
    deck: deck({
      tabs: deckTabs("m_c1", { m_tab0: "升阶", m_tab1: "外观", m_tab2: "属性" }),
    }),
  }),
);
export type UI_VQMythicalAnimalsUpgrade = UI<typeof UI_VQMythicalAnimalsUpgrade>;

/**
 * The sizes fit closely: the face of 108 and the gap of 16 leave 326 of the 450 for the words, and
 * the bar takes 320 of that. In the list, two cells and the gap of 40 make 940, exactly its width,
 * so a wider cell would no longer fit two to a line.
 */
const AwakeCell = component(
  PACKAGE,
  "AwakeCell",
  row(
    { width: 450, height: 124, gap: 16 },
    {
      face: skillFace(108),
      words: lines(
        {
          line: row({
            m_title: heading("", { grow: 1, fontSize: 34 }),
            m_level: note("", { color: onPaper.gain }),
          }),
          m_bar: progressBar("violet", { width: 320, height: 36 }),
        },
        { gap: 8 },
      ),
    },
  ),
  UIButton,
);

/**
 * With no deck below, the foot carries the way back, and "between" spreads its three buttons to
 * the edges of the row. The cells do not scroll, and the summary under them grows into whatever
 * height they leave. Only the single awakening has a red dot.
 */
export const UI_VQMythicalAnimalsAwakeView = component(
  PACKAGE,
  "VQMythicalAnimalsAwakeView",
  placeScreen("觉醒", SHRINE_URL, {
    stage: onPicture(pedestal()),
    sheet: pageSheet(
      { ...SHEET, gap: 20 },
      {
        m_list: list(AwakeCell, { width: 940, columns: 2, gap: 40, lineGap: 8, scroll: false }),
        sum: inset(
          { grow: 1, gap: 4, justify: "center", padding: [8, 24] },
          {
            m_sum: heading("", { fontSize: 36 }),
            m_saying: note(),
            m_next: note("", { color: onPaper.gain, maxWidth: 880 }),
          },
        ),
        m_cost: cost(),
        foot: buttonRow(
          {
            m_btn_back: roundButton("back"),
            m_btn_one: button("觉醒一次", { kind: "blue", size: "pair" }, { m_red: reddot() }),
            m_btn_ten: button("觉醒十次", { size: "pair" }),
          },
          { justify: "between", gap: 0 },
        ),
      },
    ),
  }),
);
export type UI_VQMythicalAnimalsAwakeView = UI<typeof UI_VQMythicalAnimalsAwakeView>;

/**
 * Two controllers, because the two facts are independent: m_c1 brightens the title of a stage that
 * has been reached, and m_c2 adds the ring to the selected one. A stage not yet reached can thus
 * be selected and looked at.
 */
const StageHead = component(
  PACKAGE,
  "StageHead",
  stack(
    { width: 116, height: 116 },
    {
      ground: part("medal", { inset: 0 }),
      chosen: part("medalRing", { inset: 0 }).shownOn("m_c2", 1),
      m_title: caption("", { fontSize: 38, color: onDark.note }).on("m_c1", {
        1: { fill: onDark.value },
      }),
      /** Reached; selected. */
      m_c1: controller(2),
      m_c2: controller(2),
    },
  ),
);

/**
 * A stage and the bar that leads to the next. For three stages m_c1 is 1, 1 and 0, which gives
 * three heads with two bars between them and none hanging off the end. From one head to the next
 * is 116 + 8 + 160 + 8 = 292. The m_c1 of m_head is a different controller and tells whether the
 * stage is reached, so the two must be set separately.
 */
const SkinStage = component(
  PACKAGE,
  "SkinStage",
  row(
    { gap: 8, opaque: true },
    {
      m_head: StageHead,
      m_bar: progressBar("gold", { width: 160, height: 24 }).shownOn("m_c1", 1),
      /** 1 where another stage follows. */
      m_c1: controller(2),
    },
  ),
);
export type SkinStage = UI<typeof SkinStage>;

/**
 * The choices narrow from top to bottom: a skin in m_list_head, one of its stages in m_list_lv,
 * then the skills of that stage with m_need above them. These lists are not linked here, so a new
 * choice of skin means refilling everything below it. m_btn_use and m_btn_up are bound to no
 * controller and have to be shown or hidden by hand.
 */
export const UI_VQMythicalAnimalsSkinView = component(
  PACKAGE,
  "VQMythicalAnimalsSkinView",
  placeScreen("幻化", SHRINE_URL, {
    stage: onPicture({
      ...pedestal(),
      m_btn_status: entrance("战斗形态", "swap", undefined, { right: 36, top: 800 }),
    }),
    sheet: pageSheet(
      { ...SHEET, gap: 16 },
      {
        m_list_head: skinHeads(),
        m_list_lv: list(SkinStage, { layout: "row", gap: 8, scroll: false }),
        skills: inset(
          { grow: 1, padding: [12, 28], gap: 4 },
          { m_need: note(), m_list_skill: skillRows({ grow: 1 }) },
        ),
        m_cost: cost(),
        foot: buttonRow(
          {
            m_btn_back: roundButton("back"),
            m_btn_use: button("使用", { kind: "secondary", size: "pair" }),
            m_btn_up: button("升级", { size: "pair" }),
          },
          { justify: "between", gap: 0 },
        ),
      },
    ),
  }),
);
export type UI_VQMythicalAnimalsSkinView = UI<typeof UI_VQMythicalAnimalsSkinView>;
