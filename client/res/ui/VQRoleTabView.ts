/*
 * Lays out the character page: the figure on its stage, name and title above it, entrances down
 * both sides, and a sheet with properties and skill slots. Changing a skill happens on the page
 * itself, in a panel that starts hidden and is laid over the stage above the slots. Code fills
 * that panel with choices, moves it into place and sets the page that points its arrow at the
 * right slot.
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
  stack,
  transition,
  type UI,
  UIButton,
} from "../../../engine";
import {
  body,
  button,
  chip,
  entrance,
  heading,
  icon,
  inset,
  nameText,
  note,
  onPaper,
  pageTitle,
  part,
  screen,
  sectionTitle,
  sign,
  strip,
} from "./VQCommon";
import { sheetOverDeck } from "./VQEquip/frames";
import { titleEmblem } from "./VQFightSettlementFail";

const PACKAGE = "VQRoleTabView";
/**
 * The size is shared by the panel's box and the places of its arrow. The arrow is 44 wide and
 * starts at 70, 640 / 2 - 22 = 298 or 640 - 114 = 526; the last ends at 570, again 70 from the
 * edge. Its top is at 327, so it hangs 31 below the box.
 */
const PANEL = { width: 640, height: 340 };

/**
 * The title takes up the spare width, which pushes the values to the right edge and lines them up
 * down a column.
 */
const RoleProp = component(
  PACKAGE,
  "RoleProp",
  row(
    { width: 390, height: 100, gap: 16 },
    { m_icon: icon("", 60), m_title: body("", { grow: 1 }), m_value: heading() },
  ),
);
export type RoleProp = UI<typeof RoleProp>;

const SkillIcon = component(
  PACKAGE,
  "SkillIcon",
  stack({ width: 128, height: 128 }, { ring: part("medal", { inset: 0 }), m_icon: icon("", 88) }),
  UIButton,
);

/**
 * The width of 160 fits both users, the slot of 172 and the choice of 180.
 */
const smallButton = (title: string) => button(title, { kind: "plain", size: "row", width: 160 });

/**
 * Page 1 of m_empty fades the icon and shows the note, but m_btn_change stays as it is; whether it
 * can be used without a skill is up to the code that handles it.
 */
const SkillSlot = component(
  PACKAGE,
  "SkillSlot",
  column(
    { width: 172, gap: 6 },
    {
      m_skill: SkillIcon.on("m_empty", { 1: { alpha: 0.5 } }),
      m_title: body(),
      m_btn_change: smallButton("更换"),
      lacking: note("未习得").shownOn("m_empty", 1),
      m_empty: controller(2),
    },
  ),
);
export type SkillSlot = UI<typeof SkillSlot>;

/** `m_c1` is 0 for the skill in use. */
const SkillChoice = component(
  PACKAGE,
  "SkillChoice",
  column(
    { width: 180, gap: 4 },
    {
      m_skill: SkillIcon,
      m_title: body("", { maxWidth: 176, fontSize: 32 }),
      m_btn_change: smallButton("使用").on("m_c1", { 0: { title: "使用中", grayed: true } }),
      m_c1: controller(2),
    },
  ),
);
/**
 * On page 0 the button is renamed and greyed, so exactly one choice in the panel should be on that
 * page and the rest on page 1.
 */
export type SkillChoice = UI<typeof SkillChoice>;

/** `m_c1`: the arrow is at the left, in the middle, at the right. */
const SkillPanel = component(
  PACKAGE,
  "SkillPanel",
  group(
    { ...PANEL, opaque: true },
    {
      bg: part("row", { inset: 0, state: "selected" }),
      m_list: list(SkillChoice, { inset: 24, layout: "row", gap: 16, justify: "center" }),
      m_arrow: sign("down", 44, { x: 70, y: PANEL.height - 13, color: onPaper.second }).on("m_c1", {
        1: { x: PANEL.width / 2 - 22 },
        2: { x: PANEL.width - 114 },
      }),
      m_c1: controller(3),
      m_t0: transition([{ target: "m_list", duration: 0.14, from: { alpha: 0, offsetY: 24 } }]),
    },
  ),
);

/**
 * The shadow and m_container belong together: the shadow's centre is 190 + 160 = 350 across and
 * 720 + 40 = 760 down, the very point where the figure stands. Move both or neither. m_skillPanel
 * starts at x 0 and is hidden, so its x, its choices and its m_c1 have to be set before it is
 * shown.
 */
export const UI_VQRoleTabView = component(
  PACKAGE,
  "VQRoleTabView",
  screen({
    m_roleBg: loader("", { inset: 0, fill: "cover" }),
    stage: group(
      { centerX: 0, centerY: -400, width: 700, height: 760, touchable: false },
      {
        m_effect: holder({ inset: 0 }),
        shadow: part("light", { x: 190, y: 720, width: 320, height: 80, color: "#0C1A24" }),
        m_container: holder({ x: 350, y: 760 }),
      },
    ),
    page: pageTitle("角色", { left: 36, top: 78 }),
    who: row(
      { centerX: 0, top: 200, gap: 20 },
      {
        emblem: titleEmblem(120),
        words: column(
          { align: "start" },
          {
            m_name: nameText("", { maxWidth: 480 }),
            m_lvName: strip(),
          },
        ),
      },
    ),
    left: column(
      { left: 26, top: 380, gap: 64 },
      {
        titles: stack({
          m_btn_headTitle: entrance("称号", "title"),
          m_redNew: chip("新", "red", { left: -16, top: -12, touchable: false }),
        }),
        m_btn_looks: entrance("形象", "headFrame"),
        m_btn_fashion: entrance("外观", "fashion"),
      },
    ),
    right: column(
      { right: 26, top: 380, gap: 64 },
      {
        m_btn_setting: entrance("设置", "settings"),
        m_btn_equip: entrance("装备", "equipment"),
        m_btn_cultivation: entrance("修炼", "cultivation"),
        m_btn_fate: entrance("命格", "fate"),
      },
    ),
    m_fight: strip("", { centerX: 0, bottom: 966, minWidth: 360 }),
    sheet: sheetOverDeck(
      {},
      {
        values: inset(
          { padding: [28, 40] },
          {
            m_list_prop: list(RoleProp, {
              fillX: true,
              columns: 2,
              justify: "between",
              scroll: false,
            }),
          },
        ),
        skills: sectionTitle("技能"),
        m_list_skill: list(SkillSlot, { layout: "row", gap: 16, align: "start", scroll: false }),
      },
    ),
    m_skillPanel: SkillPanel.with({ x: 0, bottom: 552, visible: false }),
  }),
);
export type UI_VQRoleTabView = UI<typeof UI_VQRoleTabView>;
