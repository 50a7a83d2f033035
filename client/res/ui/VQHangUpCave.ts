/** The idle cave. */
import {
  column,
  component,
  controller,
  list,
  row,
  stack,
  transition,
  type UI,
} from "../../../engine";
import type {
  VQHangUpCaveItem1,
  VQHangUpCaveItem3,
  VQHangUpCaveItem4,
  VQHangUpCaveItem6,
} from "../../src/module/VQHangUpCave/cells";
import type { VQHangUpCavePanel } from "../../src/module/VQHangUpCave/VQHangUpCavePanel";
import {
  bodyOnDark,
  button,
  chip,
  dialogFrame,
  ground,
  growthLine,
  heading,
  inset,
  itemCell,
  lines,
  listRow,
  note,
  onPaper,
  plaque,
  progressBar,
  reddot,
  roundButton,
  stamp,
  valueLine,
  windowFrame,
} from "./VQCommon";
import { currencyList } from "./VQMain/currency";
import { shadow, stage, standing } from "./VQMain/idleWindows";

/**
 * The cell and panel classes come in through import type, which is erased on compiling, so this
 * layout doesn't load them at run time. For the same reason as<VQHangUpCaveItem1>() only tells the
 * compiler what a list hands out: the call receives no class, and can't create or check one. When
 * a member is renamed here, the class of that cell has to follow.
 */
const PACKAGE = "VQHangUpCave";

/** A line. `m_ctr_state`: locked, open, can level up, waits to be started. */
export const UI_VQHangUpCaveItem1 = component(
  PACKAGE,
  "VQHangUpCaveItem1",
  listRow(
    { follows: { m_ctr_state: { 0: "done", 2: "new", 3: "new" } } },
    {
      m_comp_item: itemCell(128).with({ pivot: 0.5 }),
      words: lines(
        {
          head: row(
            { gap: 12 },
            { m_txt_name: heading(), m_txt_lv: chip("", "azure").shownOn("m_ctr_state", 1, 2) },
          ),
          m_txt_desc: note(),
          m_pro: progressBar("jade", { fillX: true, height: 40 }).shownOn("m_ctr_state", 1, 2),
        },
        { gap: 4 },
      ),
      m_btn_up: button("升级", { kind: "secondary", size: "row" }, { m_red: reddot() }).shownOn(
        "m_ctr_state",
        1,
        2,
      ),
      m_btn_start: button("开工", { size: "row" }).shownOn("m_ctr_state", 3),
      m_ctr_state: controller(4),
    },
  ),
);

/** A cost. */
export const UI_VQHangUpCaveItem3 = component(
  PACKAGE,
  "VQHangUpCaveItem3",
  column(
    { width: 260, gap: 8 },
    {
      m_comp_item: itemCell(144),
      // Its colours are made for dark grounds.
      count: ground(
        "strip",
        { padding: [2, 20] },
        { m_txt_count: bodyOnDark("", { markup: true }) },
      ),
    },
  ),
);

/** A value before and after a level-up. */
export const UI_VQHangUpCaveItem4 = component(
  PACKAGE,
  "VQHangUpCaveItem4",
  row({ fillX: true }, { m_line: growthLine() }),
);

/** A line of the explanation. */
export const UI_VQHangUpCaveItem6 = component(
  PACKAGE,
  "VQHangUpCaveItem6",
  row({ fillX: true }, { m_line: valueLine() }),
);

/** The level-up of one line, over the cave's window. */
export const UI_VQHangUpCavePanel = component(
  PACKAGE,
  "VQHangUpCavePanel",
  dialogFrame(
    { title: "", gap: 20 },
    {
      place: stage("", {}, { width: 820, height: 390 }),
      steps: inset(
        { pivot: 0.5 },
        { m_list_growth: list(UI_VQHangUpCaveItem4.as<VQHangUpCaveItem4>(), { fillX: true }) },
      ),
      m_list_detail: list(UI_VQHangUpCaveItem6.as<VQHangUpCaveItem6>(), {
        fillX: true,
        padding: [0, 24],
      }),
      m_list_cost: list(UI_VQHangUpCaveItem3.as<VQHangUpCaveItem3>(), { layout: "row", gap: 20 }),
      m_txt_need: note("炉火到{level}级才能再升", { color: onPaper.warning }),
      m_btn_up: button("升级", { size: "pair" }),
      m_max: stamp("已满级"),
      m_t0: transition([
        { target: "steps", duration: 0.3, from: { scale: 1.08 }, ease: "backOut" },
      ]),
    },
  ),
);

/**
 * The middle takes the height left between the scene and the foot, so the list of lines is what
 * shrinks if either grows. Its inset of -6 and padding of 6 cancel out: the rows keep their width
 * while the list reaches 6 further on each side, leaving room for what is drawn just past a row's
 * edge. The dog and its shadow share -190. The level-up panel is part of this view and starts
 * hidden, so opening it means filling it and making it visible, not creating another window.
 */
export const UI_VQHangUpCaveView = component(
  PACKAGE,
  "VQHangUpCaveView",
  windowFrame(
    { title: "挂机洞", height: 1720 },
    {
      mouth: stage("cave-volcano", {
        shadow: shadow(-190),
        m_dog: standing(-190),
        m_txt_main: plaque("", { centerX: 0, top: 16 }),
        m_btn_panel: roundButton("info", 84, { right: 22, top: 22 }),
      }),
      middle: stack(
        { fillX: true, grow: 1 },
        {
          m_list_reward: list(UI_VQHangUpCaveItem1.as<VQHangUpCaveItem1>(), {
            inset: -6,
            padding: 6,
            gap: 14,
          }),
        },
      ),
      foot: row(
        { fillX: true, gap: 24 },
        {
          m_comp_award: column(
            { grow: 1, align: "stretch", gap: 8 },
            { m_txt_award: note(), m_pro: progressBar("gold", { fillX: true, height: 30 }) },
          ),
          m_btn_award: button("全部收取", { size: "pair" }, { m_red: reddot() }),
        },
      ),
    },
    {
      m_top: currencyList(),
      m_comp_panel: UI_VQHangUpCavePanel.as<VQHangUpCavePanel>().with({ visible: false }),
    },
  ),
);
/**
 * Code that fills the rows sets m_ctr_state and the rest follows. On 0 a row shows no level, bar
 * or button; on 1 and 2 it shows the level, the bar and 升级; on 3 it shows only 开工. States 2 and 3
 * share the "new" look, so a line that can level up and one that waits to be started stand out
 * alike. The red dot on 升级 is bound to no state and must be set on its own.
 */
export type UI_VQHangUpCaveView = UI<typeof UI_VQHangUpCaveView>;
