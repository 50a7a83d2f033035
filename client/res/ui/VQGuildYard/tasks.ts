/** The notice board with the week's tasks, and the common pot that takes donations. */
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
} from "../../../../engine";
import {
  body,
  button,
  chip,
  chosenName,
  cost,
  dialogFrame,
  emptyList,
  entrance,
  heading,
  inset,
  itemCell,
  lines,
  note,
  onPaper,
  part,
  progressBar,
  rankList,
  reddot,
  rewardList,
  sign,
} from "../VQCommon";
import { logo } from "../VQGuild/parts";
import { GoalRow } from "../VQTask";
import { corner, cornerPage, PACKAGE, tabbedCorner } from "./frames";

/**
 * Declares the notice board with its two pages, tasks and points, and the donation screen with its
 * list of donors. The board is a tabbedCorner whose m_loadPos is the place for a cornerPage; the
 * donation screen is a corner of its own. Both pages show their rewards as a strip of StepCells
 * built by steps, in which neighbouring cells together draw one long bar. Texts, amounts and
 * progress are empty here and set at run time, while controllers mark what can be claimed, what is
 * the end, and what cannot be paid.
 */
export const UI_VQGuildTaskMainView = component(
  PACKAGE,
  "VQGuildTaskMainView",
  tabbedCorner(
    "告示牌",
    "guild-tasks.jpg",
    { m_tab_tasks: "团任务", m_tab_points: "探路积分" },
    {},
  ),
);
export type UI_VQGuildTaskMainView = UI<typeof UI_VQGuildTaskMainView>;

/** A step on the way of points, with the half of the bar to both its sides. */
const StepCell = component(
  PACKAGE,
  "StepCell",
  group(
    { width: 142, height: 204 },
    {
      m_pro1: progressBar("gold", { x: 0, y: 150, width: 71, height: 26, titleType: "none" }),
      m_pro2: progressBar("gold", {
        x: 71,
        y: 150,
        width: 71,
        height: 26,
        titleType: "none",
      }).shownOn("m_end", 0),
      m_effect: loader("", { x: -39, y: -40, width: 220, height: 220, touchable: false }).shownOn(
        "m_state",
        1,
      ),
      m_item: itemCell(104).with({ centerX: 0, top: 12 }),
      m_title: chip("", "azure", { centerX: 0, top: 140, height: 46, minWidth: 76 }),
      /** Waits, can be claimed, claimed. */
      m_state: controller(3),
      m_end: controller(2),
    },
  ),
  UIButton,
);
/**
 * Each half bar is 71 wide, and the two fill the cell's 142. The way from one step to the next is
 * m_pro2 of the first and m_pro1 of the second: at a quarter of the way m_pro2 is half full and
 * m_pro1 empty, at three quarters m_pro2 is full and m_pro1 half. Set m_end to 1 on the last step,
 * or a bar leads on to nothing. The glow shows only at m_state 1.
 */
export type StepCell = UI<typeof StepCell>;

/**
 * The gap must stay 0, since any space between cells would break the bar. A width of 716 holds
 * five cells of 142, which take 710. The list is virtual, so set both bars, m_state and m_end on
 * every fill.
 */
const steps = (width: number) =>
  list(StepCell, { layout: "row", width, height: 208, gap: 0, virtual: true });

/**
 * The strip adds up to 924: 170 for the score, 10 of gap, 716 of steps and twice 14 of padding.
 * Widen one part and another has to give. m_btn_period has no title here and needs one before it
 * is seen.
 */
export const UI_VQGuildTaskView = component(
  PACKAGE,
  "VQGuildTaskView",
  cornerPage(
    {
      strip: inset(
        { layout: "row", fillX: true, gap: 10, padding: [10, 14] },
        {
          score: column(
            { width: 170, gap: 8 },
            {
              m_points: heading("", { fontSize: 44 }),
              m_word: note(""),
              m_btn_period: button(
                "",
                { kind: "plain", size: "row", width: 156, height: 80 },
                { m_red: reddot() },
              ),
            },
          ),
          m_list_reward: steps(716),
        },
      ),
      m_list_task: list(GoalRow, { width: 936, grow: 1, padding: 6, gap: 14, virtual: true }),
    },
    { m_btn_donate: button("去捐献", { size: "middle", kind: "secondary" }, { m_red: reddot() }) },
  ),
);
export type UI_VQGuildTaskView = UI<typeof UI_VQGuildTaskView>;

/**
 * The score column is 230 wide here, 60 more than on the task page, and the steps are 60 narrower,
 * so the strip comes to the same 924.
 */
export const UI_VQGuildIntegralView = component(
  PACKAGE,
  "VQGuildIntegralView",
  cornerPage(
    {
      strip: inset(
        { layout: "row", fillX: true, gap: 10, padding: [10, 14] },
        {
          score: column(
            { width: 230, gap: 4 },
            {
              sign: sign("compass", 72),
              m_points: heading("", { fontSize: 48 }),
              word: note("我的积分"),
            },
          ),
          m_list_reward: steps(656), // a part of the fifth tells that more follow
        },
      ),
      m_ranks: rankList({
        scoreTitle: "积分",
        empty: ["还没有人出去探路", "团地图那么大，总得有人先走"],
      }),
    },
    { m_btn_go: button("去团地图", { size: "middle" }) },
  ),
);
export type UI_VQGuildIntegralView = UI<typeof UI_VQGuildIntegralView>;

/** `m_btn.m_c1` is 1 while the cost cannot be paid. */
const DonationPanel = component(
  PACKAGE,
  "DonationPanel",
  column(
    { width: 450, gap: 12, padding: [22, 14, 26, 14] },
    {
      ground: part("inset", { inset: 0 }),
      m_title: heading(""),
      m_list: rewardList({ side: 112, maxWidth: 400 }),
      m_gives: note(""),
      m_cost: cost({ cells: 108 }),
      m_count: note(""),
      m_btn: button("捐献", { size: "middle" }, { m_c1: controller(2), m_red: reddot() }),
    },
  ),
);
/**
 * The controller sits inside m_btn and not on the panel, so it has to be set through the button.
 * The panel is used twice on the donation screen, and each has its own.
 */
export type DonationPanel = UI<typeof DonationPanel>;

/**
 * The ground comes first and fills the row, behind the texts. m_place has a fixed width of 60, so
 * names start at the same point for one digit or two.
 */
const DonorRow = component(
  PACKAGE,
  "DonorRow",
  row(
    { width: 808, height: 92, gap: 16, padding: [0, 30] },
    {
      bg: part("row", { inset: 0 }),
      m_place: heading("", { width: 60 }),
      m_name: body("", { grow: 1, maxHeight: 46 }),
      m_score: body("", { color: onPaper.gain }),
    },
  ),
);
export type DonorRow = UI<typeof DonorRow>;

/**
 * Two panels of 450 and the gap of 24 make 924, which sets the width a panel can have. m_normal
 * and m_diamond are the same component and differ only in what is filled in.
 */
export const UI_VQGuildDonateView = component(
  PACKAGE,
  "VQGuildDonateView",
  corner(
    "团里的锅",
    "guild-donation.jpg",
    {
      right: column(
        { right: 22, top: 300, gap: 64 },
        { m_btn_reward: entrance("谁添的", "ranking") },
      ),
    },
    {
      state: inset(
        { layout: "row", fillX: true, gap: 26, padding: [18, 30] },
        {
          m_logo: logo(140),
          words: lines(
            {
              m_name: heading("", chosenName),
              level: row(
                { fillX: true, gap: 16 },
                {
                  m_level: chip("", "azure", { height: 44 }),
                  m_exp: progressBar("gold", { grow: 1 }),
                },
              ),
              m_desc: note(""),
            },
            { gap: 10 },
          ),
        },
      ),
      kinds: row({ gap: 24 }, { m_normal: DonationPanel, m_diamond: DonationPanel }),
      m_hint: note(""),
    },
    {},
  ),
);
export type UI_VQGuildDonateView = UI<typeof UI_VQGuildDonateView>;

/**
 * minHeight keeps room for the message when the list is empty, and m_empty must be switched by
 * code. Seven rows take 7 × 92 + 6 × 10 + 12 = 716 and fit into 760; the eighth makes the list
 * scroll.
 */
export const UI_VQGuildDonorsView = component(
  PACKAGE,
  "VQGuildDonorsView",
  dialogFrame(
    { title: "谁添的柴" },
    {
      m_mine: body("我今天 {today}，这周 {week}"),
      middle: stack(
        { fillX: true, minHeight: 330 },
        {
          m_list: list(DonorRow, { centerX: 0, top: 0, maxHeight: 760, padding: 6, gap: 10 }),
          m_empty: emptyList("今天的火还没点", "第一根柴最暖和"),
        },
      ),
    },
  ),
);
export type UI_VQGuildDonorsView = UI<typeof UI_VQGuildDonorsView>;
