/*
 * Lays out the pet pages that share one stage and one bottom sheet: the main view with its tabs,
 * the level page, the info page and a standalone preview. The main view carries the picture, the
 * pet and the tab row, and its m_c1 holds the current tab. The level and info views add a sheet
 * and side buttons in the same 1080 by 2160 coordinates, so they line up with the pet beneath.
 * Stage, data box and story footer come from factories, so the preview can repeat them with nodes
 * of its own.
 */
import {
  column,
  component,
  controller,
  group,
  holder,
  list,
  loader,
  row,
  spacer,
  stack,
  type UI,
} from "../../../engine";
import type { VQPetData } from "../../src/module/VQPetDesc/VQPetData";
import type { VQPetDesc } from "../../src/module/VQPetDesc/VQPetDesc";
import {
  body,
  button,
  buttonRow,
  cost,
  entrance,
  ground,
  growthLine,
  heading,
  inset,
  measures,
  note,
  onPaper,
  pageSheet,
  pageTitle,
  paragraph,
  part,
  reddot,
  roundButton,
  screen,
  strip,
  TabMiddle,
  tick,
} from "./VQCommon";
import { currencyList } from "./VQMain/currency";
import { FriendCell, namePlaque, petDataBox, skillList, tagList } from "./VQPet";

const PACKAGE = "VQPetDesc";
/**
 * Exported because the pet selection and super weapon pages use the same picture as their scene;
 * changing it here changes those too.
 */
export const STAGE_URL = "dynamic/ui/uibg/growth.jpg";
/**
 * The room from the top edge of the page sheet down to the bottom of the screen. The tab row
 * anchors its bottom edge 6 units below that top edge, so the tabs meet the sheet without a gap.
 */
export const SHEET_HEIGHT = measures.screen.height - measures.pageSheet;

/** A pet on the stage of the growth picture: it lies over that picture, in the middle of the screen. */
export const petStage = () =>
  group(
    { width: 1080, height: 2160, centerX: 0, centerY: 0 },
    {
      m_light: part("light", {
        centerX: 0,
        top: 380,
        width: 800,
        height: 800,
        alpha: 0.45,
        touchable: false,
      }),
      shadow: part("light", {
        centerX: 0,
        top: 930,
        width: 620,
        height: 140,
        color: "#0C1A24",
        touchable: false,
      }),
      m_aura: holder({ x: 540, y: 1000, touchable: false }),
      m_spine: holder({ centerX: 0, top: 480, width: 480, height: 526 }),
      m_effect: holder({ x: 540, y: 780, touchable: false }),
      name: column(
        { centerX: 0, top: 196, gap: 14 },
        { m_name: namePlaque(), m_list_tag: tagList() },
      ),
      skills: stack(
        { right: 14, top: 226, width: 140, height: 520, padding: [22, 0, 0, 0], align: "start" },
        { m_bg: loader("", { inset: 0, fill: "stretch" }), m_list_skill: skillList("column") },
      ),
      m_power: strip("", { centerX: 0, top: 1036, minWidth: 330 }),
    },
  );

/**
 * The positions on the stage depend on one another. The light spans 380 to 1180, so its centre is
 * at 780, where m_effect sits; the shadow spans 930 to 1070, centred on the 1000 of m_aura; the
 * spine box ends at 1006, just at that ground line. Moving the pet means moving these together.
 */
export const UI_PetDesc = component(PACKAGE, "PetDesc", petStage());
/**
 * Derived from the layout value, so renaming or removing a named child above shows up as a type
 * error wherever the view's code uses it.
 */
export type UI_PetDesc = UI<typeof UI_PetDesc>;

export const UI_PetData = component(PACKAGE, "PetData", petDataBox());
export type UI_PetData = UI<typeof UI_PetData>;

/**
 * The page number is the value of m_c1 this tab selects, and it doesn't follow the order on
 * screen: from left to right the tabs select 0, 3, 1, 2 and 4. Reordering the row is harmless, but
 * changing a number changes which page opens.
 */
const tab = (title: string, page: number) =>
  TabMiddle.with({ title, grow: 1 }).selects("m_c1", page);

/**
 * The picture lies on the view itself, while the pet, arrows and side entries use 1080 by 2160
 * groups centred on the screen, so they keep their places relative to each other on any screen
 * shape. m_descView is typed as VQPetDesc through a type-only import, which keeps this layout from
 * loading that class at run time. The five pages of m_c1 match the five tabs below.
 */
export const UI_VQPetDescMainView = component(
  PACKAGE,
  "VQPetDescMainView",
  screen({
    scene: loader(STAGE_URL, { inset: 0, fill: "cover" }),
    m_loadPos: holder({ inset: 0 }),
    m_descView: UI_PetDesc.as<VQPetDesc>(),
    m_sides: group(
      { width: 1080, height: 2160, centerX: 0, centerY: 0 },
      {
        m_btn_left: roundButton("back", 100, { left: 32, top: 790 }),
        m_btn_right: roundButton("next", 100, { right: 32, top: 790 }),
        m_friend: FriendCell.with({ left: 26, top: 936 }),
        m_gem: entrance("宝石", "gem", undefined, { right: 26, top: 936 }),
      },
    ),
    page: pageTitle("灵兽", { left: 30, top: 76, touchable: false }),
    m_top: currencyList({ right: 16 }),
    m_tabs: row(
      {
        left: 30,
        right: 30,
        bottom: SHEET_HEIGHT - 6,
        gap: measures.gaps.tabs,
        padding: [0, 6, 10, 6],
      },
      {
        m_level: tab("升级", 0),
        m_conflate: tab("合成", 3),
        m_equip: tab("装备", 1),
        m_talent: tab("天赋", 2),
        m_desc: tab("介绍", 4),
        line: part("tabLine", { left: 0, right: 0, bottom: 0 }),
      },
    ),
    m_c1: controller(5),
  }),
);
export type UI_VQPetDescMainView = UI<typeof UI_VQPetDescMainView>;

/**
 * m_isTop sits inside the sheet, next to the parts that listen to it. On page 1 the title changes
 * from the cost heading to the notice that no further level exists, and the cost and the one-key
 * tick disappear. The hint box, m_formation and m_up aren't bound to it and stay as the view's
 * code leaves them. The {value} in m_wonder is a placeholder to be filled in.
 */
export const UI_VQPetDescLevelView = component(
  PACKAGE,
  "VQPetDescLevelView",
  screen({
    m_mask: loader("", { inset: 0, fill: "cover" }),
    stage: group(
      { width: 1080, height: 2160, centerX: 0, centerY: 0 },
      {
        side: column(
          { left: 26, top: 240, gap: 64 },
          {
            m_revert: entrance("还原", "undo"),
            m_change: entrance("转化", "swap"),
            m_rebirth: entrance("重生", "reborn"),
          },
        ),
      },
    ),
    sheet: pageSheet(
      {},
      {
        values: inset(
          { padding: [24, 48] },
          { m_prop: list(growthLine(), { fillX: true, gap: 8, scroll: false }) },
        ),
        costs: column(
          { fillX: true, grow: 1, align: "start", gap: 16 },
          {
            title: heading("消耗").on("m_isTop", { 1: { text: "无法继续升级" } }),
            line: row(
              { fillX: true, gap: 32 },
              {
                m_cost: cost({ cells: 160 }).shownOn("m_isTop", 0),
                hint: ground(
                  "hintBox",
                  { grow: 1, height: 160, gap: 4, justify: "center" },
                  { m_goal: heading("", { fontSize: 36 }), m_hint: note() },
                ),
              },
            ),
            switches: row(
              { fillX: true },
              {
                m_oneKeyUp: tick("一键升级").shownOn("m_isTop", 0),
                gap: spacer(),
                m_wonder: note("招财灵猫：属性+{value}%", { color: onPaper.gain }),
              },
            ),
          },
        ),
        foot: buttonRow(
          {
            m_back: roundButton("back"),
            m_formation: button("上阵", { kind: "secondary", size: "pair" }),
            m_up: button("升级", { size: "pair" }, { m_red: reddot() }),
          },
          { justify: "between", gap: 0 },
        ),
        m_isTop: controller(2),
      },
    ),
  }),
);
export type UI_VQPetDescLevelView = UI<typeof UI_VQPetDescLevelView>;

/**
 * A function rather than a constant, so the info page and the preview each get their own back
 * button and story text. Aligning to the end keeps the button at the bottom while a long story
 * grows upwards.
 */
const storyFoot = () =>
  row(
    { fillX: true, grow: 1, align: "end", gap: 32 },
    {
      m_back: roundButton("back"),
      words: column(
        { grow: 1, align: "start", gap: 4 },
        { m_kind: body("", { color: onPaper.gain }), m_story: paragraph("") },
      ),
    },
  );

/**
 * It has no scene of its own, just the preview entrance at the same left 26 and top 240 as the
 * side column of the level page, so the button doesn't shift between tabs.
 */
export const UI_VQPetDescInfoView = component(
  PACKAGE,
  "VQPetDescInfoView",
  screen({
    stage: group(
      { width: 1080, height: 2160, centerX: 0, centerY: 0 },
      { m_preview: entrance("预览", "eye", undefined, { left: 26, top: 240 }) },
    ),
    sheet: pageSheet({}, { m_data: UI_PetData.as<VQPetData>(), foot: storyFoot() }),
  }),
);
export type UI_VQPetDescInfoView = UI<typeof UI_VQPetDescInfoView>;

/**
 * Brings its own picture and its own pet stage, so it can open without the main view behind it.
 * The title reads as a top-level preview by default and becomes the plain detail title on page
 * "other" of m_c2; nothing else in the layout depends on that controller.
 */
export const UI_VQTipsPetPreviewView = component(
  PACKAGE,
  "VQTipsPetPreviewView",
  screen({
    m_mask: loader(STAGE_URL, { inset: 0, fill: "cover" }),
    stage: petStage(),
    page: pageTitle("满级预览", { left: 30, top: 76, touchable: false }).on("m_c2", {
      other: { text: "灵兽详情" },
    }),
    sheet: pageSheet({}, { data: petDataBox(), foot: storyFoot() }),
    m_c2: controller("preview", "other"),
  }),
);
export type UI_VQTipsPetPreviewView = UI<typeof UI_VQTipsPetPreviewView>;
