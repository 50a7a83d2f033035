/*
 * Lays out three linked screens: a map of five islands, the window of goals for an island, and a
 * small tip for a function. Each is a tree of parts whose variable texts and pictures start empty
 * and are filled by other code. Controllers such as `m_state` and `m_select` carry the state, and
 * the parts tied to them by name show, hide or change tint when the value changes. Such a tie is a
 * plain string, so a controller and its followers have to be renamed together.
 */
import {
  column,
  component,
  controller,
  group,
  list,
  loader,
  row,
  stack,
  type UI,
  UIButton,
} from "../../../engine";
import { layer, mapPicture } from "./VQBigWorld/marks";
import {
  body,
  button,
  chip,
  colours,
  dim,
  heading,
  labelled,
  linkButton,
  note,
  paragraph,
  part,
  progressBar,
  reddot,
  rewardList,
  roundButton,
  screen,
  sectionTitle,
  sign,
  TabMiddle,
  windowFrame,
  ground,
} from "./VQCommon";
import { claimRow } from "./VQCommon/rewardRows";

const PACKAGE = "VQDigTomb";

/** `m_state`: 0 locked, 1 being written, 2 complete. */
const Island = component(
  PACKAGE,
  "Island",
  group(
    { width: 380, height: 400 },
    {
      light: loader(mapPicture("light"), {
        x: -50,
        y: -60,
        width: 480,
        height: 480,
        touchable: false,
      }).shownOn("m_select", 1),
      m_icon: loader("", { x: 20, y: 0, width: 340, height: 320 }).on("m_state", {
        0: { tint: colours.inTheDark },
      }),
      lock: sign("lock", 90, { centerX: 0, top: 150 }).shownOn("m_state", 0),
      plate: stack(
        { centerX: 0, top: 276 },
        { m_name: labelled("namePlate", ""), m_red: reddot() },
      ),
      m_progress: note("", { centerX: 0, top: 376 }).shownOn("m_state", 1),
      done: chip("记满了", "jade", { centerX: 0, top: 376 }).shownOn("m_state", 2),
      m_state: controller(3),
      m_select: controller(2),
    },
  ),
  UIButton,
);
/**
 * The component stays local and reaches the screen through the view below; only its type is
 * exported. It is derived from the tree, so it follows a change of the children by itself.
 */
export type Island = UI<typeof Island>;

/**
 * Narrows the kinds to the two that the head uses, so another word fails to compile.
 */
const arrow = (kind: "back" | "next") => roundButton(kind);

/**
 * The islands climb in a zigzag inside the 900 by 1440 sheet. An island is 400 high, so the first,
 * at y 1040, ends exactly at 1440. The second spans 800 to 1200 and overlaps it in height, but
 * starts at x 510 while the first ends at 390, so they don't collide.
 */
export const UI_VQDigTombView = component(
  PACKAGE,
  "VQDigTombView",
  windowFrame(
    { title: "探墓笔记" },
    {
      head: row(
        { fillX: true, height: 110, justify: "between" },
        {
          left: stack({ width: 100 }, { m_btn_l: arrow("back"), m_red_l: reddot() }),
          m_name: heading("", { fontSize: 52 }),
          right: stack({ width: 100 }, { m_btn_r: arrow("next"), m_red_r: reddot() }),
        },
      ),
      page: stack(
        { fillX: true, grow: 1 },
        {
          sheet: group(
            { width: 900, height: 1440 },
            {
              m_way: layer(),
              m_island1: Island.with({ x: 10, y: 1040 }),
              m_island2: Island.with({ x: 510, y: 800 }),
              m_island3: Island.with({ x: 10, y: 530 }),
              m_island4: Island.with({ x: 510, y: 270 }),
              m_island5: Island.with({ x: 30, y: 0 }),
            },
          ),
        },
      ),
      foot: row(
        { gap: 80 },
        { m_lab_lingbao: linkButton("灵宝"), m_lab_cangpin: linkButton("藏品") },
      ),
    },
  ),
);
export type UI_VQDigTombView = UI<typeof UI_VQDigTombView>;

/**
 * The whole tab is the button. `m_tab` fills it but takes no touches, so that a press reaches the
 * outer component and not the inner tab.
 */
const AreaTab = component(
  PACKAGE,
  "AreaTab",
  stack(
    { width: 296, height: 100 },
    {
      m_tab: TabMiddle.with({ inset: 0, touchable: false }),
      done: sign("tick", 44, { left: 4, top: 0 }).shownOn("m_isGet", 1),
      m_isGet: controller(2),
    },
  ),
  UIButton,
);

/** `m_type`: 1 a function, 2 a mode of play. */
const FuncItem = component(
  PACKAGE,
  "FuncItem",
  column(
    { width: 176, gap: 4 },
    {
      face: stack(
        { width: 120, height: 120 },
        { ring: part("medal", { inset: 0 }), m_icon: loader("", { width: 90, height: 90 }) },
      ),
      m_name: note("", { maxWidth: 176 }),
      mode: chip("玩法", "red", { right: 0, top: 0 }).shownOn("m_type", 2),
      m_type: controller(4),
    },
  ),
  UIButton,
);

/** A goal with its bar, its reward and its button. */
export const TaskItem = component(
  PACKAGE,
  "TaskItem",
  claimRow(
    {},
    {
      m_desc: body(),
      m_bar: progressBar("jade", { width: 360, height: 40, margin: [8, 0, 0, 0] }),
    },
  ),
);

/**
 * The picture and the functions have fixed heights, 220 and 176, and the list of goals grows into
 * what is left of the 1560. A taller fixed part therefore takes its room from the goals.
 */
export const UI_VQDigTombIslandTip = component(
  PACKAGE,
  "VQDigTombIslandTip",
  windowFrame(
    { title: "笔记", titleKey: "m_title", height: 1560 },
    {
      m_list_tab: list(AreaTab, { layout: "row", fillX: true, gap: 8 }),
      m_pic: loader("", { fillX: true, height: 220, fill: "cover" }),
      m_functions: sectionTitle("这里学会的"),
      m_list_func: list(FuncItem, { layout: "row", fillX: true, height: 176, gap: 4 }),
      tasks: sectionTitle("要记下的"),
      m_list_task: list(TaskItem, { fillX: true, grow: 1, gap: 14 }),
      foot: row(
        { fillX: true, justify: "between" },
        {
          m_list_reward: rewardList(),
          m_btn_gogogo: button("领取", { size: "middle" }, { m_red: reddot() }),
        },
      ),
    },
  ),
);
export type UI_VQDigTombIslandTip = UI<typeof UI_VQDigTombIslandTip>;

/**
 * The box takes no touches, so a press on the paper isn't caught by it. It starts at 0, 0, and the
 * code that opens the tip has to move it to the function it explains.
 */
export const UI_VQDigTombIslandFuncTip = component(
  PACKAGE,
  "VQDigTombIslandFuncTip",
  screen({
    m_mask: dim(0.3),
    m_box: column(
      { x: 0, y: 0, touchable: false },
      {
        paper: ground(
          "storyBox",
          { width: 620, padding: [36, 48] },
          { m_name: heading(), m_desc: paragraph() },
        ),
      },
    ),
  }),
);
export type UI_VQDigTombIslandFuncTip = UI<typeof UI_VQDigTombIslandFuncTip>;
