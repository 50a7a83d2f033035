/** The pavilion in which the master says what the players' things are. */
import { column, component, controller, list, row, stack, type UI } from "../../../engine";
import {
  body,
  button,
  chip,
  countdown,
  emptyList,
  entrance,
  ground,
  heading,
  headingOnDark,
  lines,
  listRow,
  note,
  noteOnDark,
  part,
  plaque,
  rewardList,
  roundButton,
  strip,
  widget,
  windowFrame,
  countedRows,
} from "./VQCommon";
import { placeScreen } from "./VQEquip/frames";

/**
 * Not exported, so it does not clash with the constant of the same name in other files. The four
 * stages are made by `widget`, which is given only a name.
 */
const PACKAGE = "VQAppraisal";
const PAVILION_URL = "dynamic/ui/uibg/appraisal-pavilion.png";

/**
 * Shared by the four stages, which lie on top of each other: with the same inset and centring the
 * words stay in place when the stage changes. `as const` keeps "center" a literal type, where a
 * plain object would widen it to `string`.
 */
const words = { inset: 0, gap: 14, justify: "center", align: "center" } as const;

/** Closed. */
export const UI_Stage0 = widget(
  "Stage0",
  column(words, {
    m_title: headingOnDark("云娘歇着呢"),
    m_desc: noteOnDark(""),
  }),
);

/** Between two rounds. */
export const UI_Stage1 = widget(
  "Stage1",
  column(words, {
    m_title: headingOnDark("这一轮看完了"),
    m_desc: noteOnDark("", { wrap: true, maxWidth: 900 }),
  }),
);

/** About to begin. */
export const UI_Stage2 = widget(
  "Stage2",
  column(words, {
    title: headingOnDark("云娘在洗手，马上开始"),
    m_time: countdown("{time}后掌眼", { on: "dark" }),
  }),
);

/** Under way. `m_c1`: the own thing lies on the table. `m_c2`: what its owner thinks of it. */
export const UI_Stage3 = widget(
  "Stage3",
  column(words, {
    ask: headingOnDark("你这件东西，你自己觉得是？").shownOn("m_c1", 0),
    choices: row(
      { gap: 20 },
      {
        m_btn_1: button("真的", { size: "middle", width: 290 }),
        m_btn_2: button("修过", { size: "middle", width: 290, kind: "blue" }),
        m_btn_3: button("假的", { size: "middle", width: 290, kind: "danger" }),
      },
    ).shownOn("m_c1", 0),
    hint: noteOnDark("说中了，彩头升一档").shownOn("m_c1", 0),
    laid: headingOnDark("云娘收下了，正凑近看").shownOn("m_c1", 1),
    guess: row(
      { gap: 12 },
      {
        word: noteOnDark("你觉得"),
        real: chip("是真的", "gold").shownOn("m_c2", 1),
        mended: chip("修过", "azure").shownOn("m_c2", 2),
        fake: chip("是假的", "red").shownOn("m_c2", 3),
      },
    ).shownOn("m_c1", 1),
    m_c1: controller(2),
    m_c2: controller(4),
  }),
);

/**
 * The four stages are stacked in one panel of 1020 × 330, and page n of `m_c1` shows stage n, so a
 * change of phase is one assignment. `UI_Stage3` has a controller that is also called `m_c1`, with
 * another meaning: set that one on `m_stage3`, not on the screen. The words of the bubble may be
 * 680 wide, which is its 760 less the padding of 40 on both sides; a wider limit would run over
 * the edge.
 */
export const UI_VQAppraisalView = component(
  PACKAGE,
  "VQAppraisalView",
  placeScreen("鉴宝阁", PAVILION_URL, {
    m_title: plaque("", { centerX: 0, top: 186 }),
    m_time: countdown("", { on: "scene", centerX: 0, top: 306 }),
    m_present: strip("", { centerX: 0, top: 376 }),
    m_says: ground(
      "speechBubble",
      { centerX: 0, centerY: -520, width: 760, padding: [24, 40, 50, 40], touchable: false },
      { m_words: body("", { wrap: true, maxWidth: 680 }) },
    ),
    foot: column(
      { left: 0, right: 0, bottom: 60, gap: 30 },
      {
        panel: stack(
          { width: 1020, height: 330 },
          {
            bg: part("deck", { inset: 0 }),
            m_stage0: UI_Stage0.with({ inset: 0 }).shownOn("m_c1", 0),
            m_stage1: UI_Stage1.with({ inset: 0 }).shownOn("m_c1", 1),
            m_stage2: UI_Stage2.with({ inset: 0 }).shownOn("m_c1", 2),
            m_stage3: UI_Stage3.with({ inset: 0 }).shownOn("m_c1", 3),
          },
        ),
        buttons: row(
          { gap: 60, height: 160 },
          {
            m_btn_back: roundButton("back"),
            m_btn_result: entrance("掌眼结果", "book", 112).with({ margin: [0, 0, 40, 0] }),
            m_btn_chat: entrance("聊天", "worldChat", 112).with({ margin: [0, 0, 40, 0] }),
          },
        ),
      },
    ),
    m_c1: controller(4),
  }),
);
/**
 * The buttons of `UI_Stage3` and the pages of its `m_c2` count alike: 1 real, 2 mended, 3 fake.
 * After a tap on `m_btn_2` the stage goes to page 1 of its own `m_c1` and page 2 of `m_c2`, and
 * the mended chip appears. On page 0 of `m_c2` no chip shows, only the words before it.
 */
export type UI_VQAppraisalView = UI<typeof UI_VQAppraisalView>;

/**
 * Page 1 of `m_own` gives the row the "new" look and so marks the player's own thing. `m_hit` is
 * tied to no controller and starts visible, so it has to be hidden on each row whose guess was
 * wrong or missing.
 */
const ResultItem = component(
  PACKAGE,
  "ResultItem",
  listRow(
    { height: 190, gap: 18, follows: { m_own: { 1: "new" } } },
    {
      words: lines({
        m_name: heading(""),
        m_verdict: note("", { wrap: true, maxWidth: 640 }),
      }),
      m_hit: chip("说中了", "jade"),
      m_own: controller(2),
    },
  ),
);

/**
 * List and empty text share one stack. The text follows `m_isEmpty` and not the length of the
 * list, so both must be set together: with page 1 left on, the text would lie over the rows.
 */
export const UI_VQAppraisalResultView = component(
  PACKAGE,
  "VQAppraisalResultView",
  windowFrame(
    { title: "掌眼结果", minHeight: 900 },
    {
      prizes: row(
        { fillX: true, gap: 20, height: 130 },
        { word: heading("彩头里有"), m_item: rewardList({ maxWidth: 700 }) },
      ),
      middle: stack(
        { fillX: true, grow: 1 },
        {
          m_list: list(ResultItem, countedRows),
          m_empty: emptyList("还没看过东西").shownOn("m_isEmpty", 1),
        },
      ),
      hint: note("彩头和原话都寄到信里"),
      m_isEmpty: controller(2),
    },
  ),
);
export type UI_VQAppraisalResultView = UI<typeof UI_VQAppraisalResultView>;
