/*
 * Lays out the play page, a valley picture with six ground buttons, and a window that lists plays
 * as rows. Each button is built from one index, which picks its name, its point from playGrounds
 * and its m_btn slot, so these three must stay in the same order. Buttons and rows carry their own
 * controllers for closed and open, which calling code sets. In a row the m_go button is
 * untouchable, so a press on it counts for the row.
 */
import { playGrounds } from "../../../art/scenes/places/playSquare";
import {
  type Common,
  component,
  controller,
  group,
  list,
  shape,
  stack,
  type UI,
  UIButton,
} from "../../../engine";
import {
  button,
  cost,
  countedRows,
  heading,
  labelled,
  lines,
  listRow,
  medal,
  note,
  pageTitle,
  part,
  reddot,
  roundButton,
  screen,
  windowFrame,
} from "./VQCommon";
import { steadyPicture } from "./VQCommon/steadyPicture";
import { currencyList } from "./VQMain/currency";

const PACKAGE = "VQPlayMain";
/**
 * Matched by index with playGrounds and with m_btn0 to m_btn5. Reordering one alone puts a name on
 * the wrong ground.
 */
const NAMES = ["探宝团", "冒险", "切磋", "组队", "赛季", "闲趣"];
/**
 * Used both for the size of PlayGroup and for the offset in placed, so a resized button stays on
 * its point.
 */
const [WIDTH, HEIGHT] = [400, 300];

/** A ground of the valley. `m_c1` is 0 while all its plays are closed. */
const PlayGroup = component(
  PACKAGE,
  "PlayGroup",
  group(
    { width: WIDTH, height: HEIGHT, opaque: true },
    {
      shade: shape("#06111A66", { left: 20, right: 20, top: 30, bottom: 30, radius: 120 }).shownOn(
        "m_c1",
        0,
      ),
      m_title: labelled("plaque", "", { centerX: 0, bottom: 0, minWidth: 230, height: 76 }),
      lock: part("padlock", { centerX: -104, bottom: 14 }).shownOn("m_c1", 0),
      m_red: reddot().with({ right: 78, top: 214 }),
      m_c1: controller(2),
    },
  ),
  UIButton,
);
export type PlayGroup = UI<typeof PlayGroup>;

/**
 * Turns a ground's point into the button's top left corner, so that the point lies on the button's
 * vertical middle line and 110 above its bottom edge. A point at 540, 1000 gives x 340 and y 810.
 * The buttons are built while the module loads, so an index without an entry in playGrounds throws
 * right then.
 */
const placed = (index: number): Common => {
  const { x, y } = playGrounds[index];
  return { x: x - WIDTH / 2, y: y - HEIGHT + 110 };
};
const groupButton = (index: number) => PlayGroup.with({ title: NAMES[index], ...placed(index) });

/**
 * The picture is laid from the top and m_box starts at top 0, so that the buttons stay over their
 * grounds on screens of other heights.
 */
export const UI_VQPlayMain = component(
  PACKAGE,
  "VQPlayMain",
  screen({
    m_bg: steadyPicture("dynamic/ui/uibg/play-square.jpg", { fromTop: true }),
    m_name: pageTitle("玩法", { left: 36, top: 156 }),
    m_top: currencyList(),
    m_box: group(
      { centerX: 0, top: 0, width: 1080, height: 2160 },
      {
        m_btn0: groupButton(0),
        m_btn1: groupButton(1),
        m_btn2: groupButton(2),
        m_btn3: groupButton(3),
        m_btn4: groupButton(4),
        m_btn5: groupButton(5),
      },
    ),
  }),
);
export type UI_VQPlayMain = UI<typeof UI_VQPlayMain>;

/** `m_state`: closed, open. */
export const PlayItem = component(
  PACKAGE,
  "PlayItem",
  listRow(
    { height: 190, gap: 24, follows: { m_state: { closed: "done" } } },
    {
      m_medal: medal("play", 120),
      words: lines(
        { m_title: heading(), m_desc: note(), m_cost: cost({ justify: "start" }) },
        { gap: 0 },
      ),
      m_btn_info: roundButton("info", 76),
      side: stack(
        { width: 190, height: 120 },
        {
          m_note: note("", { maxWidth: 190 }),
          m_go: button("前往", { kind: "secondary", size: "row", width: 190 })
            .with({ touchable: false })
            .shownOn("m_state", "open"),
          lock: part("padlock").shownOn("m_state", "closed"),
        },
      ),
      m_red: reddot().with({ right: 8, top: 0 }),
      m_state: controller("closed", "open"),
    },
  ),
);
export type PlayItem = UI<typeof PlayItem>;

/**
 * The list is virtual, so row objects are reused while scrolling: whoever fills a PlayItem has to
 * set m_state, m_cost and m_red for each entry, or the values of an earlier one remain. The
 * growing stack gives the list its height.
 */
export const UI_VQPlayMainList = component(
  PACKAGE,
  "VQPlayMainList",
  windowFrame(
    { title: "玩法", minHeight: 520 },
    {
      middle: stack(
        { fillX: true, grow: 1 },
        { m_list: list(PlayItem, { ...countedRows, virtual: true }) },
      ),
    },
  ),
);
export type UI_VQPlayMainList = UI<typeof UI_VQPlayMainList>;
