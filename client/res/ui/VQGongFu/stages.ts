/** The tournament's ground and its four pages, one for each stage of the week. */
import { measures } from "../../../../art/parts";
import {
  column,
  component,
  controller,
  group,
  holder,
  list,
  panel,
  row,
  stack,
  transition,
  type UI,
} from "../../../../engine";
import {
  button,
  caption,
  chip,
  chosenName,
  claimButton,
  entrance,
  headingOnDark,
  labelled,
  nameText,
  onDark,
  pageTitle,
  paragraphOnDark,
  part,
  playerHead,
  roundButton,
  screen,
  sign,
  tabs,
} from "../VQCommon";
import { rewardStrip } from "../VQCommon/rewardRows";
import { steadyPicture } from "../VQCommon/steadyPicture";
import { deck, deckTabs } from "../VQEquip/frames";
import { currencyList } from "../VQMain/currency";
import {
  Champion,
  chatPanel,
  EntrantCell,
  EntrantLine,
  marks,
  PACKAGE,
  StageBar,
  towns,
} from "./parts";

/**
 * The frame in which the stage pages and the rules lay out their parts with fixed coordinates. It
 * is 1080 wide and centred, so a board at x 30 with width 1020 ends at 1050 and leaves the same 30
 * on either side. Since it hangs from the top, every y below counts down from the top of the
 * screen, whatever height the screen has.
 */
const PLACE = { centerX: 0, top: 0, width: 1080, height: 2160 } as const;
/** Above the deck. */
const PAGE_FOOT = 1940;

/**
 * The frame around the pages: it keeps the background, the stage bar, the title, the currencies
 * and the deck, and m_loadPos is the empty place over the whole screen. Later children are drawn
 * in front, so whatever is put into m_loadPos lies over the picture but under the bar and the
 * deck. Moving m_loadPos further down would let its content cover the tabs.
 */
export const UI_VQGongFuMainView = component(
  PACKAGE,
  "VQGongFuMainView",
  screen({
    m_bg: steadyPicture("dynamic/ui/uibg/lantern-river.jpg", { fromTop: true }),
    m_loadPos: holder({ inset: 0 }),
    m_bar: StageBar.with({ centerX: 0, top: 168 }),
    m_pageTitle: pageTitle("周赛", { left: 36, top: 78 }),
    m_top: currencyList(),
    deck: deck({
      tabs: deckTabs("m_tab", { m_tab0: "赛场", m_tab1: "商店", m_tab2: "章程" }),
    }),
  }),
);
/**
 * The type bears the name of the value, so one import brings both. It is derived from the tree
 * above, so a member that is renamed there shows up as a type error wherever the old name is used.
 */
export type UI_VQGongFuMainView = UI<typeof UI_VQGongFuMainView>;

/**
 * Builds a new strip on each call, since stage 1 and stage 2 both need one. Both pages thus have
 * the same m_c1 with the lowest division at 0, and the same three tab names.
 */
const divisionTabs = () =>
  tabs("m_c1", { m_tab0: "街灯区", m_tab1: "楼灯区", m_tab2: "云灯区" }, { fillX: true });

/**
 * Five cells to a line with four gaps of 8 take 32 of the 960, which leaves at most 185 for a
 * cell. The list does not scroll by itself, because six of them stand one under another inside the
 * panel of stage 1 and should move as one.
 */
const groupList = () =>
  list(EntrantCell, { columns: 5, gap: 8, lineGap: 10, width: 960, scroll: false });

/**
 * Six pairs of a title and a list, and the order of the members is the order on the screen:
 * m_group2 must stay directly above m_list2, or the entrants would stand under another group's
 * name. The titles are empty until they are filled from code.
 */
const GroupLists = component(
  PACKAGE,
  "GroupLists",
  column(
    { width: 960, gap: 14 },
    {
      m_group0: labelled("plaque", "", { minWidth: 300, height: 64 }),
      m_list0: groupList(),
      m_group1: labelled("plaque", "", { minWidth: 300, height: 64 }),
      m_list1: groupList(),
      m_group2: labelled("plaque", "", { minWidth: 300, height: 64 }),
      m_list2: groupList(),
      m_group3: labelled("plaque", "", { minWidth: 300, height: 64 }),
      m_list3: groupList(),
      m_group4: labelled("plaque", "", { minWidth: 300, height: 64 }),
      m_list4: groupList(),
      m_group5: labelled("plaque", "", { minWidth: 300, height: 64 }),
      m_list5: groupList(),
    },
  ),
);
export type GroupLists = UI<typeof GroupLists>;

/**
 * The podium lists m_role1, m_role0, m_role2, so that number 0 stands in the middle. The row
 * aligns its children at the bottom, and the margin of 60 under m_role0 lifts it above its
 * neighbours. The board reaches from 1130 down to PAGE_FOOT, which makes it 810 high; m_panel
 * takes what the tabs leave of that. Its ground has inset 0, so it fills the board and takes no
 * place in the column.
 */
export const UI_VQGongFuFightStage1Page = component(
  PACKAGE,
  "VQGongFuFightStage1Page",
  screen({
    place: group(PLACE, {
      until: row(
        { centerX: 0, y: 322, gap: 12 },
        {
          words: caption("名单还开着，离截止还有"),
          m_txt_time: caption("", { color: onDark.value }),
        },
      ),
      podium: row(
        { centerX: 0, y: 640, gap: 20, align: "end" },
        { m_role1: Champion, m_role0: Champion.with({ margin: [0, 0, 60, 0] }), m_role2: Champion },
      ),
      board: column(
        { x: 30, y: 1130, width: 1020, height: PAGE_FOOT - 1130, gap: 10, padding: [16, 20] },
        {
          ground: part("plaque", { inset: 0 }),
          tabs: divisionTabs(),
          m_panel: panel(GroupLists, { width: 980, grow: 1 }),
        },
      ),
    }),
  }),
);
export type UI_VQGongFuFightStage1Page = UI<typeof UI_VQGongFuFightStage1Page>;

/**
 * Both names have the fixed width of 380, so the sign stays in the middle however long either name
 * is: 380 + 30 + 110 + 30 + 380 makes 930 of the 1080.
 */
const townNames = {
  names: row(
    { centerX: 0, y: 380, gap: 30 },
    {
      m_blueName: nameText("", { color: towns.blue, width: 380, fontSize: 48 }),
      against: sign("arena", 110),
      m_redName: nameText("", { color: towns.red, width: 380, fontSize: 48 }),
    },
  ),
};

/**
 * The two lists share the board's inner width exactly: 1020 less twice 20 of padding is 980, and
 * 482 + 16 + 482 is 980 too. Changing the padding, the gap or one width means changing the others.
 * The lists are virtual and therefore need a height from outside; it comes from the row's grow and
 * stretch together with fillY. The entrances end at 842, above the board that begins at 900.
 */
export const UI_VQGongFuFightStage2Page = component(
  PACKAGE,
  "VQGongFuFightStage2Page",
  screen({
    place: group(PLACE, {
      ...townNames,
      until: row(
        { centerX: 0, y: 520, gap: 12 },
        { words: caption("点灯还有"), m_txt_time: caption("", { color: onDark.value }) },
      ),
      m_btn_users: entrance("名录", "book", 112, { x: 930, y: 560 }),
      m_btn_guess: entrance("竞猜", "luck", 112, { x: 930, y: 730 }),
      board: column(
        { x: 30, y: 900, width: 1020, height: PAGE_FOOT - 900, gap: 14, padding: [16, 20] },
        {
          ground: part("plaque", { inset: 0 }),
          tabs: divisionTabs(),
          lists: row(
            { grow: 1, gap: 16, align: "stretch" },
            {
              m_blue: list(EntrantLine, { width: 482, gap: 10, virtual: true, fillY: true }),
              m_red: list(EntrantLine, { width: 482, gap: 10, virtual: true, fillY: true }),
            },
          ),
        },
      ),
    }),
  }),
);
export type UI_VQGongFuFightStage2Page = UI<typeof UI_VQGongFuFightStage2Page>;

/**
 * Shared by both slots, which spread it at different places in their rows. The box is 12 larger
 * than the head, and the marks lie in the same stack over the picture.
 */
const head = {
  head: stack({ width: 116, height: 116 }, { m_head: playerHead(104), ...marks }),
};
/**
 * Only the alignment differs between the sides. The names m_name and m_power must stay the same
 * for both, because one type describes the two slots.
 */
const words = (side: "start" | "end") => ({
  words: column(
    { grow: 1, align: side, gap: 0 },
    {
      m_name: caption("", { ...chosenName, maxWidth: 230, fontSize: 34 }),
      m_power: caption("", { fontSize: 30, color: onDark.value }),
    },
  ),
});
/**
 * The light appears while m_isFighting is 1, so a slot that spreads this must also declare that
 * controller. It reaches 30 beyond the slot on every side; with 40 free between two lines it ends
 * before the next slot. It is not touchable, so that this overhang takes no taps meant for
 * something near it.
 */
const slot = {
  ground: part("strip", { inset: 0 }),
  light: part("light", { inset: -30, touchable: false }).shownOn("m_isFighting", 1),
};
/**
 * The cast on the padding is needed: in a plain object the literal would widen to number[], which
 * does not fit where a pair is expected.
 */
const SLOT = {
  width: 400,
  height: 132,
  gap: 14,
  padding: [0, 14] as [number, number],
  opaque: true,
};

/**
 * The head stands at the outer edge and the words fill the rest: 400 less 28 of padding, 14 of gap
 * and 116 for the head leaves 242, enough for a name of at most 230.
 */
const BlueSlot = component(
  PACKAGE,
  "BlueSlot",
  row(SLOT, { ...slot, ...head, ...words("start"), m_isFighting: controller(2) }),
);
/**
 * The mirror of the blue slot, made by spreading the words before the head and aligning them to
 * the end, so that they stand against the head on the right.
 */
const RedSlot = component(
  PACKAGE,
  "RedSlot",
  row(SLOT, { ...slot, ...words("end"), ...head, m_isFighting: controller(2) }),
);
/**
 * Taken from the blue slot but meant for both, since the red one has the same members in another
 * order. A member added to one side alone would make this type wrong for the other.
 */
export type FightSlot = UI<typeof BlueSlot>;

/** Blades that cross behind the replay's button. */
const Clash = component(
  PACKAGE,
  "Clash",
  stack(
    { width: 130, height: 130, touchable: false },
    {
      blades: sign("arena", 170, { pivot: 0.5 }),
      beat: transition(
        [
          { target: "blades", duration: 0.3, from: { scale: 0.8 }, to: { scale: 1.15 } },
          { target: "blades", at: 0.3, duration: 0.3, to: { scale: 0.8 } },
        ],
        { autoPlay: true, repeat: -1 },
      ),
    },
  ),
);

/**
 * The first line's top and the step from line to line. Five lines begin at 640, 812, 984, 1156 and
 * 1328; the last slot ends at 1460, just above the talk, which begins at 1490. A larger step or a
 * sixth line would run into it.
 */
const [TOP, ROW] = [640, 172];
/**
 * Lines count from 0. The blue slot covers x 20 to 420, and the red one 660 to 1060, which leaves
 * 240 between them for the blades and the button.
 */
const leftAt = (line: number) => BlueSlot.with({ x: 20, y: TOP + line * ROW });
const rightAt = (line: number) => RedSlot.with({ x: 660, y: TOP + line * ROW });
/**
 * The blades are 130 wide from x 475, so their middle is at 540, the middle of the page. The
 * replay's button has the same middle.
 */
const effectAt = (line: number) => Clash.with({ x: 475, y: TOP + line * ROW });
const replayAt = (line: number) =>
  roundButton({ sign: "replay" }, 88, { x: 496, y: TOP + 22 + line * ROW });

/** Over the board: which groups meet, and in which match. */
export const BoutTitle = component(
  PACKAGE,
  "BoutTitle",
  row(
    { width: 760, height: 150, gap: 12, justify: "center" },
    {
      blue: column(
        { width: 280, gap: 6 },
        {
          m_groupTxt0: labelled("plaque", "", { minWidth: 220, height: 64 }),
          m_power0: caption("", { color: towns.blue, fontSize: 34 }),
        },
      ),
      middle: row(
        { width: 170, gap: 8, justify: "center" },
        {
          before: caption("第", { fontSize: 36 }),
          m_txt_num: nameText("", { fontSize: 72 }),
          after: caption("场", { fontSize: 36 }),
        },
      ),
      red: column(
        { width: 280, gap: 6 },
        {
          m_groupTxt1: labelled("plaque", "", { minWidth: 220, height: 64 }),
          m_power1: caption("", { color: towns.red, fontSize: 34 }),
        },
      ),
    },
  ),
);
export type BoutTitle = UI<typeof BoutTitle>;

/**
 * The five lines are separate members with fixed places, not a list, so code reaches them by
 * number: m_left3, m_right3, m_eff3 and m_playback3 belong together. The effects are declared
 * before the buttons so that the blades are drawn behind them. m_empty lies across the middle of
 * the slots and is tied to no controller, so its visibility must be set from code. The title spans
 * x 160 to 920, between the two entrances, which end at 134 and begin at 946.
 */
export const UI_VQGongFuFightStage3Page = component(
  PACKAGE,
  "VQGongFuFightStage3Page",
  screen({
    place: group(PLACE, {
      m_division: labelled("plaque", "", { centerX: 0, y: 316, minWidth: 300, height: 70 }),
      m_blueName: caption("", { x: 80, y: 350, width: 300, align: "right", color: towns.blue }),
      m_redName: caption("", { x: 700, y: 350, width: 300, align: "left", color: towns.red }),
      m_title: BoutTitle.with({ x: 160, y: 400 }),
      wait: row(
        { centerX: 0, y: 566, gap: 12 },
        { m_time2: caption("下一场"), m_time: caption("", { color: onDark.value }) },
      ),
      m_left0: leftAt(0),
      m_left1: leftAt(1),
      m_left2: leftAt(2),
      m_left3: leftAt(3),
      m_left4: leftAt(4),
      m_right0: rightAt(0),
      m_right1: rightAt(1),
      m_right2: rightAt(2),
      m_right3: rightAt(3),
      m_right4: rightAt(4),
      m_eff0: effectAt(0),
      m_eff1: effectAt(1),
      m_eff2: effectAt(2),
      m_eff3: effectAt(3),
      m_eff4: effectAt(4),
      m_playback0: replayAt(0),
      m_playback1: replayAt(1),
      m_playback2: replayAt(2),
      m_playback3: replayAt(3),
      m_playback4: replayAt(4),
      m_empty: headingOnDark("两岸正在点名，到时候这里就热闹了", { centerX: 0, y: 960 }),
      m_btn_playback: entrance("战报", "replay", 108, { x: 26, y: 396 }),
      m_btn_guess: entrance("竞猜", "luck", 108, { x: 946, y: 396 }),
      talk: column(
        { x: 30, y: 1490, width: 1020, height: PAGE_FOOT - 1490, gap: 12, padding: 20 },
        { ground: part("plaque", { inset: 0 }), ...chatPanel },
      ),
    }),
  }),
);
export type UI_VQGongFuFightStage3Page = UI<typeof UI_VQGongFuFightStage3Page>;

/**
 * The button shows while m_c1 is 0 and the chip once it is 1. Both share one stack of a fixed
 * height, so the cell keeps its size when one replaces the other. Five cells of 190 with four gaps
 * of 6 take 974 of the 980 inside the board.
 */
const NuveCell = component(
  PACKAGE,
  "NuveCell",
  column(
    { width: 190, gap: 4 },
    {
      m_head: playerHead(104),
      // Each has the room of two lines: the buttons of a row stand side by side.
      m_name: caption("", {
        ...{ ...chosenName, maxWidth: 186, height: 72, fontSize: 30 },
        margin: [8, 0, 0, 0],
      }),
      m_count: caption("", { fontSize: 30, color: onDark.value }),
      foot: stack(
        { height: measures.buttons.row[1] },
        {
          m_btn_nuve: button("鼓掌", { kind: "blue", size: "row", width: 176 }).shownOn("m_c1", 0),
          given: chip("鼓过了", "jade").shownOn("m_c1", 1),
        },
      ),
      m_c1: controller(2),
    },
  ),
);
export type NuveCell = UI<typeof NuveCell>;

/**
 * 1 means won and 0 lost, and each side has a mark of its own, so both must be set after a match.
 */
const ResultMark = component(
  PACKAGE,
  "ResultMark",
  stack(
    { width: 200, height: 70 },
    {
      won: chip("灯亮了", "gold", { height: 60, fontSize: 38 }).shownOn("m_c1", 1),
      lost: chip("管夜宵", "dark", { height: 60, fontSize: 38 }).shownOn("m_c1", 0),
      m_c1: controller(2),
    },
  ),
);

/**
 * Take care with the two directions: when blue wins, m_c2 is 0, yet the controller inside
 * m_blueMark is 1 and the one inside m_redMark is 0. Both columns are 360 wide, which keeps the
 * replay's entrance in the middle whatever the names and scores are.
 */
const ServerTitle = component(
  PACKAGE,
  "ServerTitle",
  row(
    { width: 1020, height: 300, gap: 20, justify: "center" },
    {
      blue: column(
        { width: 360, gap: 8 },
        {
          m_blueName: nameText("", { color: towns.blue, maxWidth: 350, fontSize: 44 }),
          m_blueScore: nameText("", { fontSize: 76 }),
          m_blueMark: ResultMark,
        },
      ),
      m_btn_playback: entrance("战报", "replay", 112),
      red: column(
        { width: 360, gap: 8 },
        {
          m_redName: nameText("", { color: towns.red, maxWidth: 350, fontSize: 44 }),
          m_redScore: nameText("", { fontSize: 76 }),
          m_redMark: ResultMark,
        },
      ),
      /** 0 when the blue side has won. */
      m_c2: controller(2),
    },
  ),
);

/**
 * The claim button is handed to the strip as one more member, so code finds it as m_claim on the
 * line. Stage 4 uses two of these lines, each with its own button.
 */
const RewardLine = component(PACKAGE, "RewardLine", rewardStrip({ m_claim: claimButton() }));
export type RewardLine = UI<typeof RewardLine>;

/**
 * The page's m_c1 chooses between the heroes and the talk, which both grow to fill the board under
 * the tabs. Each NuveCell has an m_c1 too, but that one belongs to the cell and tells whether its
 * applause was given; setting one does not move the other. The title ends at 630, just above the
 * countdown at 640.
 */
export const UI_VQGongFuFightStage4Page = component(
  PACKAGE,
  "VQGongFuFightStage4Page",
  screen({
    place: group(PLACE, {
      m_title: ServerTitle.with({ x: 30, y: 330 }),
      until: row(
        { centerX: 0, y: 640, gap: 12 },
        { words: caption("下一届还有"), m_txt_time: caption("", { color: onDark.value }) },
      ),
      m_btn_guess: entrance("竞猜", "luck", 112, { x: 930, y: 640 }),
      rewards: column({ centerX: 0, y: 880, gap: 12 }, { m_own: RewardLine, m_towns: RewardLine }),
      board: column(
        { x: 30, y: 1162, width: 1020, height: PAGE_FOOT - 1162, gap: 12, padding: [16, 20] },
        {
          ground: part("plaque", { inset: 0 }),
          tabs: tabs("m_c1", { m_tab0: "今晚的灯", m_tab1: "两岸说话" }),
          heroes: stack(
            { fillX: true, grow: 1 },
            {
              m_list_nuve: list(NuveCell, {
                columns: 5,
                gap: 6,
                lineGap: 16,
                // The frames of the heads reach beyond them.
                padding: [16, 0],
                fillX: true,
                fillY: true,
              }),
            },
          ).shownOn("m_c1", 0),
          talk: column({ width: 980, grow: 1, gap: 12 }, chatPanel).shownOn("m_c1", 1),
        },
      ),
    }),
  }),
);
export type UI_VQGongFuFightStage4Page = UI<typeof UI_VQGongFuFightStage4Page>;

/**
 * The same strip as RewardLine but without a claim button, for a table that is only read.
 */
const GroupPrize = component(PACKAGE, "GroupPrize", rewardStrip());
export type GroupPrize = UI<typeof GroupPrize>;

/**
 * The list takes whatever height the two paragraphs and the heading leave of the board's 1600, so
 * longer rules make the list shorter and do not push it into the deck.
 */
export const UI_VQGongFuRulePage = component(
  PACKAGE,
  "VQGongFuRulePage",
  screen({
    place: group(PLACE, {
      board: column(
        { x: 30, y: 340, width: 1020, height: PAGE_FOOT - 340, gap: 18, padding: [30, 30] },
        {
          ground: part("plaque", { inset: 0 }),
          m_words: paragraphOnDark(""),
          m_times: paragraphOnDark(""),
          title: headingOnDark("上场就有，按组分"),
          m_list: list(GroupPrize, { grow: 1, gap: 12, fillX: true }),
        },
      ),
    }),
  }),
);
export type UI_VQGongFuRulePage = UI<typeof UI_VQGongFuRulePage>;
