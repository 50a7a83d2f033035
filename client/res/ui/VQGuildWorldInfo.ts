/** What has come of the marches on the guild's map. */
import { component, controller, list, row, stack, type UI, UIButton } from "../../../engine";
import {
  body,
  button,
  buttonRow,
  chip,
  dialogFrame,
  emptyList,
  heading,
  icon,
  lines,
  listRow,
  note,
  paragraph,
  progressBar,
  rewardList,
  sectionTitle,
  stamp,
  windowFrame,
} from "./VQCommon";

const PACKAGE = "VQGuildWorldInfo";

export const ReportRow = component(
  PACKAGE,
  "ReportRow",
  listRow(
    { height: 190, follows: { m_state: { fresh: "new", read: "done" } } },
    {
      m_icon: icon("", 96),
      words: lines({
        m_title: heading("", { maxHeight: 52 }),
        m_place: note(""),
        m_time: note(""),
      }),
      m_rewards: rewardList({ maxWidth: 400 }),
      m_state: controller("fresh", "read"),
    },
  ),
  UIButton,
);
export type ReportRow = UI<typeof ReportRow>;

export const UI_VQGuildWorldInfoView = component(
  PACKAGE,
  "VQGuildWorldInfoView",
  windowFrame(
    { title: "战报" },
    {
      middle: stack(
        { fillX: true, grow: 1 },
        {
          m_list: list(ReportRow, { inset: -6, padding: 6, gap: 14, virtual: true }),
          m_empty: emptyList("还没有战报", "派支队伍出去，回来就有了").shownOn("m_c1", 0),
        },
      ),
      foot: buttonRow({
        m_btn_del: button("删除已读", { kind: "secondary", size: "pair" }),
        m_btn_get: button("一键领取", { size: "pair" }),
      }),
      m_c1: controller(2),
    },
  ),
);
export type UI_VQGuildWorldInfoView = UI<typeof UI_VQGuildWorldInfoView>;

/** One of those who were there, and his share of the damage. */
export const FighterRow = component(
  PACKAGE,
  "FighterRow",
  row(
    { width: 820, height: 72, gap: 16 },
    {
      m_name: body("", { width: 300, maxHeight: 48 }),
      m_damage: progressBar("gold", { grow: 1, height: 40, titleType: "value" }),
    },
  ),
);
export type FighterRow = UI<typeof FighterRow>;

/** `m_c1`: 1 once its rewards are fetched. */
export const UI_VQGuildWorldInfoContentView4 = component(
  PACKAGE,
  "VQGuildWorldInfoContentView4",
  dialogFrame(
    { title: "战报" },
    {
      head: row(
        { fillX: true, gap: 20 },
        {
          m_icon: icon("", 112),
          words: lines({ m_title: heading(""), m_place: note(""), m_time: note("") }),
          m_result: chip("", "gold"),
        },
      ),
      m_desc: paragraph(""),
      m_fightersTitle: sectionTitle("出了力的"),
      m_list: list(FighterRow, { gap: 6 }),
      m_rewardTitle: sectionTitle("带回来的"),
      m_list_reward: rewardList({ maxWidth: 800 }),
      m_helpTitle: sectionTitle("帮忙的谢礼"),
      m_list_help: rewardList({ maxWidth: 800 }),
      got: stamp("已领取").shownOn("m_c1", 1),
      foot: buttonRow({
        m_btn_del: button("删除", { kind: "secondary", size: "row" }),
        m_btn_replay: button("回放", { kind: "blue", size: "row" }),
        m_btn_get: button("领取", { size: "row" }),
      }),
      m_c1: controller(2),
    },
  ),
);
export type UI_VQGuildWorldInfoContentView4 = UI<typeof UI_VQGuildWorldInfoContentView4>;
