/** What the dark boxes about one thing share. */
import {
  column,
  component,
  controller,
  list,
  type Members,
  row,
  type UI,
} from "../../../../engine";
import {
  bodyOnDark,
  button,
  type ButtonOptions,
  chip,
  dim,
  headingOnDark,
  itemCell,
  lines,
  nameText,
  noteOnDark,
  onDark,
  paragraphOnDark,
  part,
  screen,
  tipFrame,
  tipLine,
} from "../VQCommon";

export const PACKAGE = "VQTips";

/** Lighter than behind a window: the tapped cell stays in sight. */
const TIP_DIM = 0.45;

/** A whole view: the mask, and a box whose head shows a thing's cell, name, grade, kind and stock. */
export const thingTip = <D extends Members>(members: D) =>
  screen({
    m_mask: dim(TIP_DIM),
    m_tip: tipFrame(
      { tall: true, centerX: 0, centerY: 0 },
      {
        m_item: itemCell(156),
        words: lines(
          {
            m_name: nameText("", { align: "left" }),
            chips: row({ gap: 12 }, { m_grade: chip(), m_kind: chip() }),
            m_tipText: noteOnDark("", { color: onDark.main }),
          },
          { gap: 4 },
        ),
      },
      members,
    ),
  });

export const UI_ThingTip = component(PACKAGE, "ThingTip", thingTip({}));
export type UI_ThingTip = UI<typeof UI_ThingTip>;

export const description = () => paragraphOnDark("", { fontSize: 34, margin: [4, 0] });

/** Over a group of lines. */
export const subheading = (title: string) =>
  headingOnDark(title, { fontSize: 34, color: onDark.value, fillX: true, margin: [12, 0, 8, 0] });

export const tipButton = (title: string, kind: ButtonOptions["kind"] = "primary") =>
  button(title, { kind, width: 380, height: 100 });

export const valueList = () => list(tipLine(), { fillX: true, gap: 8, scroll: false });
export type ValueList = UI<ReturnType<typeof valueList>>;

/** A line of a list in a tip, with room for a cell or a button. */
export const tipRow = <D extends Members>(height: number, members: D) =>
  row(
    { fillX: true, height, gap: 16, padding: [0, 16, 0, 24] },
    { ground: part("tipLine", { inset: 0, state: "selected" }), ...members },
  );

export const WayItem = component(
  PACKAGE,
  "WayItem",
  tipRow(104, {
    m_title: bodyOnDark("", { grow: 1 }),
    m_btn_operate: button("前往", { kind: "blue", width: 190, height: 80 }).on("m_state", {
      locked: { title: "未开启", grayed: true },
    }),
    m_state: controller("open", "locked"),
  }),
);

/** Where to get a thing. Seen on page 1 of `m_hasWay`. */
export const ways = () =>
  column(
    { fillX: true, gap: 8 },
    {
      wayTitle: subheading("获取途径"),
      m_wayList: list(WayItem, { fillX: true, gap: 8, maxHeight: 380, virtual: true }),
      m_hasWay: controller(2),
    },
  ).shownOn("m_hasWay", 1);

export const UI_Ways = component(PACKAGE, "Ways", { ways: ways() });
export type UI_Ways = Pick<UI<typeof UI_Ways>, "m_wayList" | "m_hasWay">;
