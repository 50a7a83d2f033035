/*
 * Describes what lies over the guild's map: the head with the logo, the entrances at both sides,
 * the player's armies, the radar's findings and the buttons below. Rows of armies sit in foldable
 * groups, the groups in a list of the main view, and the findings in a second list. Everything
 * here is layout and pages; code that holds the view fills the texts and sets the controllers. The
 * view's m_c1 splits the controls between the own guild and a visit, while two layers that take no
 * touches lie beside them for results and effects.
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
} from "../../../../engine";
import type { GWRaderYItem } from "../../../src/module/VQGuildWorld/view/GWRaderYItem";
import {
  bodyOnDark,
  button,
  caption,
  chip,
  chosenName,
  entrance,
  entranceBox,
  headingOnDark,
  icon,
  mainAction,
  noteOnDark,
  part,
  progressBar,
  reddot,
  roundButton,
  sign,
  screen,
} from "../VQCommon";
import { GuildLogo } from "../VQGuild/parts";

/**
 * The small rows and the whole view share this package, and each differs by the name given second.
 */
const PACKAGE = "VQGuildWorld";
/**
 * Used by the row, by its group and by the list within the group, so that the head and the rows
 * under it line up. Of the 396, the padding takes 24, the icon 52, the button 84 and the two gaps
 * 16, which leaves 220 for the name and the time. A longer name has to fit into that.
 */
const TEAM_WIDTH = 396;

/** One of the player's armies, or a car in the mirage's queue. */
export const GWTeamRow = component(
  PACKAGE,
  "GWTeamRow",
  row(
    { width: TEAM_WIDTH, height: 84, padding: [0, 12], gap: 8, opaque: true },
    {
      ground: part("mapStrip", { inset: 0 }),
      m_icon: icon("", 52),
      words: column(
        { grow: 1, align: "start" },
        {
          m_name: caption("", { fillX: true, align: "left", fontSize: 30, maxHeight: 38 }),
          m_time: noteOnDark("", { fontSize: 30, maxHeight: 38 }),
        },
      ),
      m_btn_back: roundButton("back", 84),
    },
  ),
  UIButton,
);
/**
 * The type of one entry in a group's m_list. The whole row is a button, and m_btn_back is a second
 * one inside it, as high as the row, so the two need separate handlers.
 */
export type GWTeamRow = UI<typeof GWTeamRow>;

/** A group of rows under a head that folds them away. `m_state`: 1 folded. */
export const GWTeamGroup = component(
  PACKAGE,
  "GWTeamGroup",
  column(
    { width: TEAM_WIDTH, gap: 6, align: "stretch" },
    {
      m_img_head: stack(
        { height: 60, opaque: true },
        {
          ground: part("mapStrip", { inset: 0 }),
          m_title: bodyOnDark("", { fontSize: 32 }),
          arrow: sign("arrowRight", 36, { right: 14, centerY: 0, pivot: 0.5, rotation: 90 }).on(
            "m_state",
            { 1: { rotation: 0 } },
          ),
        },
      ),
      m_list: list(GWTeamRow, { width: TEAM_WIDTH, gap: 6 }),
      /** 1: folded. */
      m_state: controller(2),
    },
  ),
);
/**
 * m_state turns only the arrow, from 90 degrees when open to 0 when folded. The rows in m_list are
 * not tied to it, so folding a group means changing the list as well as the page. m_img_head is a
 * stack that takes touches and holds the title and the arrow; it is the place to listen for the
 * tap that folds.
 */
export type GWTeamGroup = UI<typeof GWTeamGroup>;

/**
 * What the radar has found. `m_c1`: 1 for what has just been found. `m_c2`: 1 while the player's army
 * is under way to it. `m_c3`: 1 where it calls others. `m_c4`: 1 when it will soon be gone.
 * `m_CDIconState`: 1 while its time is shown.
 */
export const UI_GWRaderYItem = component(
  PACKAGE,
  "GWRaderYItem",
  stack(
    { width: 112, height: 112, opaque: true },
    {
      m_img_typeBg: part("cell", { inset: 0 }),
      m_img_type: loader("", { width: 78, height: 78 }),
      m_lab_time: chip("", "dark", { centerX: 0, bottom: -22 }).shownOn("m_CDIconState", 1),
      soon: sign("hourglass", 44, { left: -12, bottom: 14 }).shownOn("m_c4", 1),
      going: sign("boots", 44, { left: -12, top: -12 }).shownOn("m_c2", 1),
      calling: sign("help", 44, { right: -10, bottom: 14 }).shownOn("m_c3", 1),
      fresh: chip("新", "red", { right: -8, top: -10 }).shownOn("m_c1", 1),
      m_c1: controller(2),
      m_c2: controller(2),
      m_c3: controller(2),
      m_c4: controller(2),
      m_CDIconState: controller(2),
      m_t0: transition([
        { target: "m_img_typeBg", duration: 0.3, from: { alpha: 0, scale: 0.4 }, ease: "backOut" },
        { target: "m_img_type", duration: 0.3, from: { alpha: 0, scale: 0.4 }, ease: "backOut" },
      ]),
    },
  ),
  UIButton,
);

/** The cart that the player pushes to a wonder; its pages are the wonders. */
const Hangup = component(
  PACKAGE,
  "GWHangup",
  stack(
    { width: 330, height: 170, opaque: true },
    {
      ground: part("tip", { inset: 0 }),
      m_car: holder({ x: 210, y: 116, width: 0, height: 0, scaleX: -1 }),
      m_hero: holder({ x: 100, y: 116, width: 0, height: 0 }),
      m_progress: progressBar("gold", { left: 20, right: 20, bottom: 16, height: 34 }),
      m_lab_time: caption("", { fontSize: 30, centerX: 0, bottom: 12 }),
      m_red: reddot(),
      m_c1: controller(4),
    },
  ),
  UIButton,
);

/** The rallies. `m_c1`: 1 while it tells who has just called one. */
const MassButton = component(
  PACKAGE,
  "GWMassButton",
  entranceBox("集结", "rally", undefined, undefined, {
    tip: row(
      { left: 128, centerY: 0, height: 76, padding: [0, 24] },
      {
        ground: part("mapStrip", { inset: 0 }),
        m_desc: bodyOnDark("", { ...chosenName, markup: true, fontSize: 32, maxWidth: 640 }),
      },
    ).shownOn("m_c1", 1),
    m_c1: controller(2),
  }),
  UIButton,
);

/** `m_c1`: 0 the own guild, 1 a visit. */
export const UI_VQGuildWorldView = component(
  PACKAGE,
  "VQGuildWorldView",
  screen({
    m_controls: group(
      { inset: 0 },
      {
        m_box_head: row(
          { left: 24, top: 176, height: 150, gap: 12, padding: [0, 34, 0, 0] },
          {
            ground: part("mapStrip", { left: 60, right: 0, top: 16, bottom: 16 }),
            m_logo: GuildLogo.with({ width: 150, height: 150 }),
            words: column(
              { align: "start", gap: 0 },
              {
                m_lab_name: headingOnDark("", { maxWidth: 330, maxHeight: 52 }),
                m_lab_level: noteOnDark("{level}级团").shownOn("m_c1", 0),
                m_lab_count: noteOnDark("能拿 {count} 处").shownOn("m_c1", 1),
              },
            ),
          },
        ),
        m_img_notice: stack(
          { left: 24, top: 342, width: 560, height: 56 },
          {
            ground: part("mapStrip", { inset: 0 }),
            // Within the round ends.
            line: group(
              { inset: 0, left: 22, right: 22, clipped: true },
              { m_lab_notice: caption("", { x: 0, y: 6, fontSize: 30 }) },
            ),
          },
        ).shownOn("m_c1", 0),
        left: column(
          { left: 26, top: 446, gap: 64, align: "start" },
          {
            m_btn_yard: entrance("团院", "home"),
            m_btn_gift: entrance("礼物", "gift"),
            m_btn_report: entrance("战报", "replay"),
            m_btn_mass: MassButton,
            works: column(
              { gap: 18, align: "start" },
              {
                m_list_team: list(GWTeamGroup, { gap: 14 }),
                m_hangup: Hangup,
              },
            ),
          },
        ).shownOn("m_c1", 0),
        right: column(
          { right: 26, top: 446, gap: 64 },
          {
            m_btn_module: entrance("玩法", "play"),
            m_btn_places: entrance("去处", "compass"),
            m_btn_gvg: entrance("排位赛", "tournament"),
            m_btn_mirage: entrance("蜃楼", "mirage"),
            m_btn_guide: entrance("引路", "signpost").with({ visible: false }),
          },
        ).shownOn("m_c1", 0),
        m_list_rader: list(UI_GWRaderYItem.as<GWRaderYItem>(), {
          right: 24,
          bottom: 592,
          layout: "flow",
          columns: 2,
          justify: "end",
          gap: 30,
          lineGap: 34,
          // As much as the entrances above leave free.
          maxHeight: 440,
          padding: [12, 12, 24, 12],
        }).shownOn("m_c1", 0),
        m_btn_tan: mainAction(
          "探查",
          "radar",
          { centerX: 0, bottom: 344, zoom: 0.78 },
          {
            m_lab_tan: chip("", "dark", { centerX: 0, bottom: -10 }),
          },
        ).shownOn("m_c1", 0),
        m_btn_bell: roundButton({ sign: "monster" }, 100, { left: 26, bottom: 340 }).shownOn(
          "m_c1",
          0,
        ),
        corner: column(
          { right: 26, bottom: 344, gap: 24 },
          {
            m_btn_camp: roundButton({ sign: "camp" }, 110),
            m_btn_castle: roundButton({ sign: "castle" }, 110),
          },
        ).shownOn("m_c1", 0),
        m_btn_take: button("剩余", { size: "middle", centerX: 0, bottom: 470 }).shownOn("m_c1", 1),
        m_btn_home: button("回自己团", {
          kind: "secondary",
          size: "middle",
          centerX: 0,
          bottom: 344,
        }).shownOn("m_c1", 1),
      },
    ),
    /** Results of fights, and what guides show. */
    m_box_title: group({ inset: 0, touchable: false }, {}),
    m_box_effect: holder({ inset: 0, touchable: false }),
    m_c1: controller(2),
    m_mode: controller(4),
  }),
);
/**
 * On m_c1 page 0 the notice, both columns, the radar and the lower buttons show; page 1 leaves the
 * head and adds m_btn_take and m_btn_home. m_btn_home stands where m_btn_tan does, 344 from the
 * bottom, which works because they never share a page. m_btn_guide starts invisible and needs its
 * own switch besides the page. m_list_rader holds three full lines before it has to scroll: 3 *
 * 112 and 2 * 34 make 404, and the padding of 12 and 24 brings that to 440. The 24 below leaves
 * room for the time chip, which hangs 22 under its item.
 */
export type UI_VQGuildWorldView = UI<typeof UI_VQGuildWorldView>;
