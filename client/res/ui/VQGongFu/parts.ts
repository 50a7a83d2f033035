/** What the tournament's pages share: the stage bar, entrants, and the talk of both towns. */
import {
  column,
  component,
  controller,
  group,
  holder,
  list,
  loader,
  row,
  shape,
  stack,
  type UI,
} from "../../../../engine";
import {
  bodyOnDark,
  button,
  caption,
  chip,
  chosenName,
  colours,
  inputField,
  nameText,
  noteOnDark,
  onDark,
  part,
  playerHead,
  sign,
  styled,
  traitsOf,
} from "../VQCommon";

export const PACKAGE = "VQGongFu";

/** The colours of the two towns' lamps. */
export const towns = { blue: "#8FD2FF", red: "#FFB08A" } as const;

/** Of dark rows, on paper as over the scene. */
export const ROW_GROUND = "#1B4258";

const StagePoint = component(
  PACKAGE,
  "StagePoint",
  column(
    { width: 150, gap: 0 },
    {
      lamp: stack(
        { width: 84, height: 84 },
        {
          glow: part("light", { inset: -30, touchable: false }).shownOn("m_c1", 1),
          m_icon: sign("lantern", 76).on("m_c1", { 0: { tint: colours.inTheDark } }),
        },
      ),
      m_title: caption(""),
      m_c1: controller(2),
    },
  ),
);

/** From the gathering to the farewell supper. */
export const StageBar = component(
  PACKAGE,
  "StageBar",
  group(
    { width: 900, height: 130 },
    {
      line: shape("#06111A", { x: 75, y: 36, width: 750, height: 14, radius: 7 }),
      m_pro: shape("#FFC53D", { x: 75, y: 38, width: 750, height: 10, radius: 5 }).with({
        pivotX: 0,
      }),
      m_point0: StagePoint.with({ x: 0, y: 0, title: "集结" }),
      m_point1: StagePoint.with({ x: 250, y: 0, title: "对阵" }),
      m_point2: StagePoint.with({ x: 500, y: 0, title: "点灯" }),
      m_point3: StagePoint.with({ x: 750, y: 0, title: "谢客" }),
    },
  ),
);
export type StageBar = UI<typeof StageBar>;

/** One of the three on the raft. */
export const Champion = component(
  PACKAGE,
  "Champion",
  column(
    { width: 300, gap: 4 },
    {
      m_titleIcon: loader("", { width: 190, height: 64 }),
      m_role: holder({ width: 200, height: 240 }),
      m_name: nameText("", { ...chosenName, maxWidth: 290, fontSize: 38 }),
      m_power: caption(""),
    },
  ),
);
export type Champion = UI<typeof Champion>;

/** Names are yellow for the player and white for all others, so everything lies on dark grounds. */
export const EntrantCell = component(
  PACKAGE,
  "EntrantCell",
  column(
    { width: 184, gap: 2 },
    {
      m_head: playerHead(112),
      m_name: caption("", { ...chosenName, maxWidth: 182, fontSize: 30, margin: [10, 0, 0, 0] }),
      m_level: caption("", { maxWidth: 180, fontSize: 30, color: onDark.second }),
      m_power: caption("", { fontSize: 30, color: onDark.value }),
    },
  ),
);
export type EntrantCell = UI<typeof EntrantCell>;

/** Short enough for two beside each other. */
export const EntrantLine = component(
  PACKAGE,
  "EntrantLine",
  row(
    { width: 456, height: 104, gap: 20, padding: [0, 16], opaque: true },
    {
      ground: shape(ROW_GROUND, { inset: 0, radius: 52 }),
      m_head: playerHead(84),
      words: column(
        { grow: 1, align: "start", gap: 0 },
        {
          m_name: caption("", { ...chosenName, maxWidth: 318, align: "left" }),
          m_power: caption("", { fontSize: 30, color: onDark.value }),
        },
      ),
    },
  ),
);
export type EntrantLine = UI<typeof EntrantLine>;

const onGold = styled(traitsOf("goldChip").style);

/** What a head tells of its player's fights. */
export const marks = {
  streak: row(
    { left: -14, top: -14, height: 44, padding: [0, 10], gap: 2, touchable: false },
    {
      ground: part("goldChip", { inset: 0 }),
      first: onGold("首胜").shownOn("m_c1", 1),
      word: onGold("连胜").shownOn("m_c1", 2),
      m_win_num: onGold("").shownOn("m_c1", 2),
    },
  ).shownOn("m_c1", 1, 2),
  survivor: sign("crown1", 46, { right: -14, top: -20 }).shownOn("m_c2", 1),
  dead: shape("#06111AB0", { inset: 6, radius: 56 }).shownOn("m_isWin", 0),
  out: chip("下场", "dark", { centerX: 0, bottom: -6, height: 42 }).shownOn("m_isWin", 0),
  /** None, one win, several in a row. */
  m_c1: controller(3),
  /** 1 for a survivor. */
  m_c2: controller(2),
  /** 1 for one who has fought or still stands. */
  m_c3: controller(2),
  /** 0 once he has lost. */
  m_isWin: controller(2),
};

export const DuelHead = component(
  PACKAGE,
  "DuelHead",
  stack({ width: 116, height: 116 }, { m_head: playerHead(108), ...marks }),
);
export type DuelHead = UI<typeof DuelHead>;

export const ChatLine = component(
  PACKAGE,
  "ChatLine",
  row(
    { fillX: true, gap: 12, align: "start", padding: [4, 12] },
    {
      m_name: caption("", {
        ...chosenName,
        maxWidth: 240,
        align: "left",
        color: onDark.value,
      }),
      m_text: bodyOnDark("", { grow: 1, wrap: true, fontSize: 32 }),
    },
  ),
);
export type ChatLine = UI<typeof ChatLine>;

const ChatInput = component(
  PACKAGE,
  "ChatInput",
  row(
    { width: 980, gap: 16 },
    {
      m_field: inputField({ hint: "跟两岸的人说句话", maxLength: 60, grow: 1 }),
      m_btn_send: button("说", { size: "row", width: 150 }),
    },
  ),
);

/** The lines of both towns over a field to type in. */
export const chatPanel = {
  said: stack(
    { width: 980, grow: 1 },
    {
      m_chat_list: list(ChatLine, { inset: 0, gap: 4, virtual: true }),
      m_chat_empty: noteOnDark("两岸都还没开口，你来起个头", { centerX: 0, centerY: 0 }),
    },
  ),
  m_chatInput: ChatInput,
};
