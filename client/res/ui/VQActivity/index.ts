/*
 * Lays out the frame round the activities: the hall with its tabs, the street of signboards, the
 * announcement dialogs and the instruction dialog. The measures and package name come from
 * `./frame`, which is passed on to importers, so pages can take both from here. Lists are declared
 * with their row component and start without entries; the code that opens a view supplies them.
 * Hall and street both reserve `DECK` at the foot, which keeps their back buttons in the same
 * place.
 */
import {
  column,
  component,
  controller,
  group,
  holder,
  list,
  type ListOptions,
  loader,
  row,
  shape,
  stack,
  type UI,
  UIButton,
} from "../../../../engine";
import { colours } from "../../../../art/parts";
import {
  button,
  caption,
  dialogFrame,
  emptyList,
  heading,
  icon,
  note,
  pageTitle,
  paragraph,
  part,
  reddot,
  roundButton,
  screen,
  tabReddot,
} from "../VQCommon";
import { steadyPicture } from "../VQCommon/steadyPicture";
import { currencyList } from "../VQMain/currency";
import { DECK, PACKAGE } from "./frame";

export * from "./frame";

/**
 * `setup` turns the button into a radio button and sets its press scale to 1, so it keeps its size
 * under the finger. The controller's page names `up` and `selected` are repeated as strings in
 * `shownOn` and `on`: unselected words are dimmed to 0.75, and the ground appears for the selected
 * tab. Renaming a page means changing all three places.
 */
const HallTab = component(
  PACKAGE,
  "HallTab",
  stack(
    { width: 196, height: 150 },
    {
      m_bg: part("bottomPage", { inset: 0, state: "selected" }).shownOn("m_button", "selected"),
      words: column(
        { gap: 2 },
        { m_icon: icon("", 76), m_title: caption("", { maxWidth: 188 }) },
      ).on("m_button", { up: { alpha: 0.75 } }),
      m_red: tabReddot({ right: 26, top: 10 }),
      m_button: controller("up", "selected"),
    },
  ).setup((tab) => void Object.assign(tab, { mode: "radio", pressScale: 1 })),
  UIButton,
);
export type HallTab = UI<typeof HallTab>;

/** Pages lie in `m_container`, under the purse and the tabs. */
export const UI_VQActivityHallView = component(
  PACKAGE,
  "VQActivityHallView",
  screen({
    ground: shape(colours.night, { inset: 0 }),
    m_container: holder({ inset: 0 }),
    m_top: currencyList(),
    deck: row(
      { left: 0, right: 0, bottom: 0, height: DECK, gap: 18, padding: [16, 0, 0, 30] },
      {
        deckGround: part("bottomBar", { inset: 0, bleed: "bottom" }),
        m_btn_back: roundButton("back"),
        m_tabList: list(HallTab, { layout: "row", grow: 1, height: 150, gap: 4 }),
      },
    ),
    m_page: controller(1),
  }),
);
export type UI_VQActivityHallView = UI<typeof UI_VQActivityHallView>;

/**
 * The picture is 363 high but its window is 248, and it is moved up by 76, so the strip from 76 to
 * 324 is what can be seen. The window ends at 8 + 248 = 256, exactly where the plate begins, 340 -
 * 8 - 76. Changing one of these heights opens a gap or hides part of the picture. Two boards with
 * their gap and paddings need 2 * 494 + 14 + 12 = 1014, which fits the street's list of 1020.
 */
const Signboard = component(
  PACKAGE,
  "Signboard",
  group(
    { width: 494, height: 340 },
    {
      frame: shape(colours.goldLine, { inset: 0, radius: 20 }),
      // Of the whole picture, those who stand in its middle, and what shines above them.
      picture: group(
        { left: 8, right: 8, top: 8, height: 248, clipped: true },
        { m_icon: loader("", { x: 0, y: -76, width: 478, height: 363 }) },
      ),
      plate: shape(colours.paper[1], { left: 8, right: 8, bottom: 8, height: 76, radius: 12 }),
      words: row(
        { left: 26, right: 22, bottom: 8, height: 76, gap: 10 },
        { m_title: heading("", { grow: 1 }), m_time: note("") },
      ),
      m_red: reddot().with({ right: 6, top: 6 }),
      /** Open, or still to come. */
      m_c1: controller(2),
    },
  ),
  UIButton,
);
export type Signboard = UI<typeof Signboard>;

/** The boards of entrance positions, which `showBoards` fills. */
export const boards = (options?: ListOptions) =>
  list(Signboard, { columns: 2, gap: 14, lineGap: 20, padding: [10, 6, 40, 6], ...options });

/** The street of the town on which all that goes on has its board. */
export const UI_VQActivityEntranceView = component(
  PACKAGE,
  "VQActivityEntranceView",
  screen({
    m_bg: steadyPicture("dynamic/activity/灯会/place.png"),
    dusk: shape("#0B1B2C8C", { inset: 0 }),
    m_name: pageTitle("活动", { left: 36, top: 156 }),
    m_note: caption("镇上的热闹都挂在这条街上", { left: 36, top: 244 }),
    m_top: currencyList(),
    m_list: boards({ centerX: 0, top: 330, bottom: DECK, width: 1020 }),
    m_empty: emptyList("街上今天很安静", "明天再来逛逛", { centerX: 0, centerY: -60 }),
    deck: row(
      { left: 0, right: 0, bottom: 0, height: DECK, padding: [16, 30, 0, 30] },
      {
        deckGround: part("bottomBar", { inset: 0, bleed: "bottom" }),
        m_btn_back: roundButton("back"),
      },
    ),
  }),
);
export type UI_VQActivityEntranceView = UI<typeof UI_VQActivityEntranceView>;

/**
 * Built like the signboard at a larger scale: the 610 high picture is moved up by 148 behind a
 * window of 276, which shows the strip from 148 to 424. The row itself is no `UIButton`; the press
 * belongs to `m_btn`.
 */
const PushRow = component(
  PACKAGE,
  "PushRow",
  group(
    { width: 820, height: 400 },
    {
      frame: shape(colours.goldLine, { inset: 0, radius: 20 }),
      // Of the whole picture, the faces of those who stand in it, and what shines above them.
      picture: group(
        { left: 8, right: 8, top: 8, height: 276, clipped: true },
        { m_icon: loader("", { x: 0, y: -148, width: 804, height: 610 }) },
      ),
      plate: shape(colours.paper[1], { left: 8, right: 8, bottom: 8, height: 108, radius: 12 }),
      words: row(
        { left: 30, right: 16, bottom: 8, height: 108, gap: 16 },
        {
          m_title: heading("", { grow: 1, fontSize: 44 }),
          m_btn: button("去看看", { size: "row" }),
        },
      ),
    },
  ),
);

/**
 * Makes a new frame per call, so the dialogs below share their structure but no members. Two rows
 * and their gaps take 848 of the 1000, so part of a third row shows and hints that the list goes
 * on.
 */
const push = (title: string) =>
  dialogFrame(
    { title },
    { m_list: list(PushRow, { width: 820, height: 1000, gap: 24, virtual: false }) },
  );

export const UI_VQActivityPushView = component(PACKAGE, "VQActivityPushView", push("镇上的新鲜事"));
export type UI_VQActivityPushView = UI<typeof UI_VQActivityPushView>;

/**
 * Differs from the dialog above in name and title alone, so code that fills `m_list` there works
 * here too.
 */
export const UI_VQActivityXinChunPushView = component(
  PACKAGE,
  "VQActivityXinChunPushView",
  push("灯会请帖"),
);

/**
 * The text starts empty and is given by the opener; it fills the width of the dialog.
 */
export const UI_VQPlayInstructionView = component(
  PACKAGE,
  "VQPlayInstructionView",
  dialogFrame({ title: "说明" }, { m_text: paragraph("", { fillX: true }) }),
);
export type UI_VQPlayInstructionView = UI<typeof UI_VQPlayInstructionView>;
