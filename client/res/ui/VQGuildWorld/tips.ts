/** What the map tells of a cell that is tapped. */
import {
  component,
  controller,
  holder,
  type Members,
  row,
  spacer,
  stack,
  type UI,
} from "../../../../engine";
import {
  bodyOnDark,
  button,
  chip,
  headingOnDark,
  noteOnDark,
  paragraphOnDark,
  progressBar,
  rewardList,
  roundButton,
  screen,
  tipFrame,
} from "../VQCommon";

const PACKAGE = "VQGuildWorld";
/** Above the bar, so that the cell itself stays in view. */
const BOTTOM = 400;
const PAIR = { size: "middle", grow: 1 } as const;

/** `m_c2`: 1 while it explains itself. */
const cellTip = <D extends Members>(name: string, members: D) =>
  component(
    PACKAGE,
    name,
    screen({
      m_img_mask: holder({ inset: 0, opaque: true }),
      m_box: tipFrame(
        { tall: true, centerX: 0, bottom: BOTTOM },
        {
          m_figure: stack({ width: 156, height: 156 }, { m_spine: holder({ x: 78, y: 150 }) }),
          words: stack(
            { grow: 1, height: 156, align: "center", justify: "start" },
            {
              m_lab_name: headingOnDark("", { fillX: true, maxHeight: 56, top: 26, left: 0 }),
              m_lab_place: noteOnDark("", { left: 0, top: 88 }),
            },
          ),
          m_img_tip: roundButton("info", 84).shownOn("m_c2", 0),
          m_img_back: roundButton("back", 84).shownOn("m_c2", 1),
        },
        {
          m_lab_desc: paragraphOnDark(""),
          ...members,
          m_c2: controller(2),
        },
      ),
    }),
  );

/** `m_c1`: how it can be taken: 0 alone, 1 by a rally, 2 either way. */
export const UI_VQGuildWorldTip2 = cellTip("VQGuildWorldTip2", {
  m_hp: progressBar("cinnabar", { fillX: true, height: 36 }),
  m_lab_power: bodyOnDark("推荐战力 {power}"),
  m_list_reward: rewardList({ side: 112, maxWidth: 760 }),
  alone: row({ fillX: true }, { m_btn_attck: button("出发", PAIR) }).shownOn("m_c1", 0),
  together: row({ fillX: true }, { m_btn_mass: button("集结", PAIR) }).shownOn("m_c1", 1),
  both: row(
    { fillX: true, gap: 24 },
    {
      m_btn_mass2: button("集结", { ...PAIR, kind: "secondary" }),
      m_btn_attck2: button("出发", PAIR),
    },
  ).shownOn("m_c1", 2),
  m_c1: controller(3),
});
export type UI_VQGuildWorldTip2 = UI<typeof UI_VQGuildWorldTip2>;

/** `m_c1`: 1 for what nobody guards. */
export const UI_VQGuildWorldTip4 = cellTip("VQGuildWorldTip4", {
  m_lab_power: bodyOnDark("推荐战力 {power}").shownOn("m_c1", 0),
  m_list_reward: rewardList({ side: 112, maxWidth: 760 }),
  guarded: row({ fillX: true }, { m_btn_search1: button("去会会它", PAIR) }).shownOn("m_c1", 0),
  free: row({ fillX: true }, { m_btn_search2: button("去看看", PAIR) }).shownOn("m_c1", 1),
  m_c1: controller(2),
});
export type UI_VQGuildWorldTip4 = UI<typeof UI_VQGuildWorldTip4>;

/** `m_c1`: 0 free ground, 1 a tent. */
export const UI_VQGuildWorldTip1 = component(
  PACKAGE,
  "VQGuildWorldTip1",
  screen({
    m_img_mask: holder({ inset: 0, opaque: true }),
    m_box: tipFrame(
      { centerX: 0, bottom: BOTTOM, width: 640 },
      {
        m_lab_name: headingOnDark("", { grow: 1, maxHeight: 56 }),
        m_chip: chip("", "jade").shownOn("m_c1", 1),
      },
      {
        m_lab_place: noteOnDark(""),
        m_lab_desc: paragraphOnDark(""),
        gap: spacer(8),
        m_btn_move: button("把帐篷搬来", { size: "middle", fillX: true }).shownOn("m_c1", 0),
        m_btn_look: button("去打个招呼", { size: "middle", fillX: true }).shownOn("m_c1", 1),
        m_c1: controller(2),
      },
    ),
  }),
);
export type UI_VQGuildWorldTip1 = UI<typeof UI_VQGuildWorldTip1>;
