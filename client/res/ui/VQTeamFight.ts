/** A team's run: the map over the world, what is met on the way, the cards at its end. */
import {
  column,
  component,
  controller,
  group,
  holder,
  list,
  loader,
  panel,
  row,
  shape,
  stack,
  transition,
  tree,
  type UI,
  UIButton,
} from "../../../engine";
import { colours } from "../../../art/parts";
import {
  banner,
  button,
  caption,
  chip,
  chosenName,
  dim,
  doneMark,
  emptyList,
  entrance,
  heading,
  itemCell,
  labelled,
  lines,
  medal,
  note,
  numberText,
  onDark,
  onPaper,
  paragraphOnDark,
  part,
  playerHead,
  progressBar,
  rewardList,
  roundButton,
  screen,
  sign,
  styled,
  texts,
  windowFrame,
} from "./VQCommon";
import { steadyPicture } from "./VQCommon/steadyPicture";
import { shadow } from "./VQMain/idleWindows";

/**
 * First argument of every component in this group, so they are all registered under one package.
 */
const PACKAGE = "VQTeamFight";

/** A wave, a fork or the end, on the map. */
export const RoadMark = component(
  PACKAGE,
  "RoadMark",
  group(
    { width: 84, height: 84, pivot: 0.5 },
    {
      m_here: part("light", { inset: -40 }).shownOn("m_state", "here"),
      m_medal: medal("monster", 84).on("m_state", { aside: { tint: colours.inTheDark } }),
      m_tick: doneMark(44, { right: -10, bottom: -10 }).shownOn("m_state", "done"),
      m_name: labelled("nameStrip", "", { centerX: 0, top: 86, fontSize: 30 }),
      /** "aside": on the road that the team has not taken. */
      m_state: controller("ahead", "here", "done", "aside"),
    },
  ),
);
/**
 * `m_state` goes by page names instead of numbers. "here" lights the glow, "done" the tick,
 * "aside" darkens the medal, and "ahead" is the plain mark without any of them.
 */
export type RoadMark = UI<typeof RoadMark>;

const Roads = component(
  PACKAGE,
  "Roads",
  group(
    { width: 1000, height: 300 },
    {
      m_picture: loader("", { x: 0, y: 0 }),
      m_marks: holder({ x: 0, y: 0, width: 10, height: 10 }),
      m_team: group(
        { width: 84, height: 84, pivot: 0.5, touchable: false },
        { m_head: playerHead(84) },
      ),
    },
  ),
);
/**
 * The same component is used twice: cut to a strip over the running fight and whole inside the map
 * window. `m_marks` and `m_picture` both start at 0, 0, so marks can be placed by the coordinates
 * of the picture; the holder's size of 10 by 10 is no limit for them to lie in. `m_team` comes
 * last and therefore lies over the marks.
 */
export type Roads = UI<typeof Roads>;

/** A member with what is left of his fighters. */
const TeamHead = component(
  PACKAGE,
  "TeamHead",
  column(
    { width: 320, gap: 8 },
    {
      m_head: playerHead(120),
      m_name: caption("", { ...chosenName, maxWidth: 300 }),
      m_hp: progressBar("jade", { width: 260, height: 30, titleType: "none" }),
      m_percent: caption("", { fontSize: 30, color: onDark.gain }),
      m_gain: styled(texts.healing)("", { centerX: 0, top: 20, alpha: 0, touchable: false }),
      m_ani_gain: transition([
        { target: "m_gain", duration: 0.16, from: { alpha: 0, scale: 0.6 }, to: { alpha: 1 } },
        { target: "m_gain", at: 0.16, duration: 0.6, to: { offsetY: -90, alpha: 1 } },
        { target: "m_gain", at: 0.76, duration: 0.2, to: { offsetY: -100, alpha: 0 } },
      ]),
    },
  ),
  UIButton,
);
/**
 * `m_gain` rests at alpha 0, so its text can be written before `m_ani_gain` plays. The three steps
 * follow without a gap: it pops up until 0.16, rises by 90 until 0.76, and fades over the last 10
 * until 0.96. It ends at alpha 0 again, ready for the next gain. The bar carries no title of its
 * own; the number stands in `m_percent`.
 */
export type TeamHead = UI<typeof TeamHead>;

/** As in the hall and in the fight, the first seat is the one in the middle. */
const heads = (top: number) =>
  row({ gap: 20, centerX: 0, top }, { m_head1: TeamHead, m_head0: TeamHead, m_head2: TeamHead });

/**
 * The strip of map and the heads keep to the top and the foot, which leaves the middle free for
 * the world. `m_window` clips: 1020 wide with 10 off at both sides makes 1000, the width of
 * `Roads`, and its height is the same 300. A larger picture is shown piece by piece by moving
 * `m_map` inside it. `m_ani_box` grows the box to 1.1 and returns it to 1 within one second, so it
 * can be repeated without a jump. `m_box` and `m_waiting` hang on no controller and are switched
 * by the class.
 */
export const UI_VQTeamFightView = component(
  PACKAGE,
  "VQTeamFightView",
  screen({
    top: group(
      { left: 0, right: 0, top: 72, height: 520 },
      {
        m_rating: row(
          { centerX: 0, top: 0, height: 100, gap: 20 },
          {
            m_grade: labelled("plaque", "", { minWidth: 200, height: 92, fontSize: 44 }),
            m_hint: caption("", { color: onDark.value }),
          },
        ),
        window: group(
          { centerX: 0, top: 124, width: 1020, height: 320 },
          {
            frame: shape(colours.goldLine, {
              inset: 0,
              radius: 20,
              lineColor: colours.ink,
              lineWidth: 6,
            }),
            m_window: group(
              { left: 10, right: 10, top: 10, height: 300, clipped: true },
              { m_map: Roads.with({ x: 0, y: 0 }) },
            ),
          },
        ),
        m_box: entrance("见闻", "openChest", 104, { right: 30, top: 470 }),
        m_waiting: labelled("toast", "等队友看完这一场", { centerX: 0, top: 480 }),
      },
    ),
    foot: group(
      { left: 0, right: 0, bottom: 0, height: 330 },
      {
        ground: part("deck", { inset: 0, bleed: "bottom" }),
        heads: heads(30),
      },
    ),
    m_ani_grade: transition([
      { target: "m_grade", duration: 0.3, from: { scale: 1.8, alpha: 0 }, ease: "backOut" },
    ]),
    m_ani_box: transition([
      { target: "m_box", duration: 0.5, to: { scale: 1.1 }, ease: "sineInOut" },
      { target: "m_box", at: 0.5, duration: 0.5, to: { scale: 1 }, ease: "sineInOut" },
    ]),
  }),
);
export type UI_VQTeamFightView = UI<typeof UI_VQTeamFightView>;

/**
 * Here `Roads` sits in a panel instead of a clipped group, so a map larger than the window can be
 * scrolled by the player. The panel takes the height that title and news leave over. The title of
 * the window itself stays empty because `m_title` stands in the content.
 */
export const UI_VQTeamFightMapView = component(
  PACKAGE,
  "VQTeamFightMapView",
  windowFrame(
    { title: "", gap: 12 },
    {
      m_title: heading(""),
      m_panel: panel(Roads, { fillX: true, grow: 1 }),
      m_news: note("", { wrap: true, width: 860, align: "center" }),
    },
  ),
);
export type UI_VQTeamFightMapView = UI<typeof UI_VQTeamFightMapView>;

/** What a won wave has raised. */
export const UI_VQTeamFightRewardView = component(
  PACKAGE,
  "VQTeamFightRewardView",
  screen({
    m_mask: dim(0.5),
    middle: column(
      { centerX: 0, centerY: -60, gap: 30 },
      {
        m_title: banner("", "win", { width: 1080 }),
        m_grade: caption("", { fontSize: 44, color: onDark.value }),
        m_words: caption("现在翻牌能得", { fontSize: 34 }),
        m_rewards: rewardList({ side: 144 }),
      },
    ),
    m_ani_in: transition([
      { target: "m_title", duration: 0.26, from: { scale: 0.6, alpha: 0 }, ease: "backOut" },
    ]),
  }),
);
/**
 * `m_ani_in` moves the title alone; grade, words and rewards are in place from the first moment.
 */
export type UI_VQTeamFightRewardView = UI<typeof UI_VQTeamFightRewardView>;

/** A member before the bench. */
const standing = (centerX: number) =>
  holder({ centerX, bottom: 660, width: 240, height: 300, touchable: false });
/**
 * With the padding of 40 at both sides of `m_tips`, a line of 920 makes a strip 1000 wide, which
 * leaves 40 free at either edge of a page of 1080.
 */
const tipLine = () => paragraphOnDark("", { width: 920, align: "center", fontSize: 40 });

/**
 * One number means one member throughout: hero, shadow and head of 1 are at the left, 0 in the
 * middle, 2 at the right. The offsets -300, 0 and 300 must stay the same for shadows and heroes.
 * Shadows come first so that they lie under the figures, and 25 lower (635 against 660) so that
 * they show at the feet. The foot is 620 high, so the figures stand 40 above it.
 */
export const UI_VQTeamEvtTriggerView = component(
  PACKAGE,
  "VQTeamEvtTriggerView",
  screen({
    m_bg: steadyPicture(),
    head: column(
      { centerX: 0, top: 110, gap: 20 },
      {
        m_place: labelled("plaque", "", { minWidth: 420, height: 92, fontSize: 44 }),
        m_tips: column(
          { gap: 12, padding: [26, 40] },
          {
            ground: part("strip", { inset: 0 }),
            m_tip0: tipLine(),
          },
        ),
      },
    ),
    shadow1: shadow(-300, { bottom: 635 }),
    shadow0: shadow(0, { bottom: 635 }),
    shadow2: shadow(300, { bottom: 635 }),
    m_hero1: standing(-300),
    m_hero0: standing(0),
    m_hero2: standing(300),
    m_tip1: styled(texts.banner)("", {
      centerX: 0,
      centerY: 40,
      fontSize: 72,
      alpha: 0,
      touchable: false,
    }),
    foot: group(
      { left: 0, right: 0, bottom: 0, height: 620 },
      {
        ground: part("deck", { inset: 0, bleed: "bottom" }),
        heads: heads(36),
        m_time: caption("", { centerX: 0, top: 340, fontSize: 34, color: onDark.value }),
        m_btn_ok: button("一人一碗", { size: "main", centerX: 0, top: 410 }),
      },
    ),
    m_ani_tip: transition([
      { target: "m_tip1", duration: 0.2, from: { alpha: 0, scale: 0.6 }, to: { alpha: 1 } },
      { target: "m_tip1", at: 0.2, duration: 0.9, to: { alpha: 1, offsetY: -60 } },
      { target: "m_tip1", at: 1.1, duration: 0.2, to: { alpha: 0, offsetY: -80 } },
    ]),
  }),
);
/**
 * `m_tip1` is invisible at rest, so its text has to be set before `m_ani_tip` is played. The line
 * appears within 0.2 seconds, drifts up by 60 until 1.1 and is gone at 1.3. `m_tip0` is a separate
 * line that stays in the strip at the top.
 */
export type UI_VQTeamEvtTriggerView = UI<typeof UI_VQTeamEvtTriggerView>;

/**
 * Without a title, because the number stands beside the bar in its own note, where it stays
 * readable however short the bar is.
 */
const statBar = (colour: "gold" | "cinnabar" | "jade") =>
  progressBar(colour, { width: 370, height: 30, titleType: "none" });
/**
 * Shared by the three lines so that they keep the same height and gap. The sum has to fit into the
 * height given to `figures`: a name of up to 52 and three lines of 46 make 190 of 198.
 */
const statLine = { height: 46, gap: 12 } as const;
/**
 * Marks the highest value of a kind. It keeps its room while hidden, so bars and numbers stay in
 * line between units with and without the chip. Being a function, it gives a new chip to each of
 * the three lines.
 */
const leads = () => chip("最高", "red", { keepRoom: true });

/** What one unit has done. */
const figures = (height: number) => ({
  lines: column(
    { grow: 1, align: "start", height },
    {
      m_name: heading("", { maxWidth: 620, maxHeight: 52 }),
      dealt: row(statLine, {
        words: note("伤害"),
        m_bar0: statBar("gold"),
        m_value0: note("", { width: 130 }),
        m_flag0: leads(),
      }),
      taken: row(statLine, {
        words: note("承受"),
        m_bar1: statBar("cinnabar"),
        m_value1: note("", { width: 130 }),
        m_flag1: leads(),
      }),
      healed: row(statLine, {
        words: note("治疗"),
        m_bar2: statBar("jade"),
        m_value2: note("", { width: 130 }),
        m_flag2: leads(),
      }),
    },
  ),
});

/**
 * Pinned to the lower right corner, so it takes no part in the layout of the row. The two signs
 * lie on the same spot, and `expanded` shows one of them: down while folded, up while open.
 */
const foldSign = (way: "up" | "down") =>
  sign(way, 44, { right: 14, bottom: 14, color: onPaper.second });

/** A member's hero; a tap shows his pets. */
export const StatHeroRow = component(
  PACKAGE,
  "StatHeroRow",
  row(
    { width: 924, height: 226, gap: 30, padding: [14, 24] },
    {
      ground: part("row", { inset: 0 }),
      m_head: playerHead(124),
      ...figures(198),
      folded: foldSign("down").shownOn("expanded", 0),
      unfolded: foldSign("up").shownOn("expanded", 1),
      expanded: controller(2),
    },
  ),
  UIButton,
);
/**
 * A row under a hero's. It is as wide as his, but its ground starts 40 further in, and the left
 * padding of 70 puts the icon 30 inside that ground. The height of 216 has to hold the 198 of
 * `figures` and the padding of 8 above and below. Both rows take their members from `figures`, so
 * the names, bars, values and flags can be filled by the same code.
 */
export const StatUnitRow = component(
  PACKAGE,
  "StatUnitRow",
  row(
    { width: 924, height: 216, gap: 20, padding: [8, 24, 8, 70] },
    {
      ground: part("inset", { inset: 0, left: 40 }),
      m_icon: medal("", 100),
      ...figures(198),
    },
  ),
  UIButton,
);

/**
 * The tree mixes two kinds of row, so code that fills a node has to know which of them it was
 * handed: the hero's has `m_head` and `expanded`, the unit's has `m_icon`. Page 1 of `m_isEmpty`
 * lays the notice over the tree and does not hide the tree itself.
 */
export const UI_VQTeamFightStatView = component(
  PACKAGE,
  "VQTeamFightStatView",
  windowFrame(
    { title: "战况" },
    {
      m_count: note(""),
      middle: stack(
        { fillX: true, grow: 1 },
        {
          m_tree: tree([StatHeroRow, StatUnitRow], { inset: -6, gap: 12, padding: 6 }),
          m_empty: emptyList("还没有打过", "打完一场再来看").shownOn("m_isEmpty", 1),
        },
      ),
      m_isEmpty: controller(2),
    },
  ),
);
export type UI_VQTeamFightStatView = UI<typeof UI_VQTeamFightStatView>;

/** One of the three cards; the back turns to the side first, then the face comes round. */
const Card = component(
  PACKAGE,
  "Card",
  group(
    { width: 310, height: 470, pivot: 0.5 },
    {
      m_glow: part("light", { inset: -90 }).shownOn("m_face", "own"),
      m_back: loader("dynamic/ui/team/card-back.png", { inset: 0, pivot: 0.5 }).shownOn(
        "m_face",
        "down",
      ),
      face: column(
        { inset: 0, padding: [24, 14], gap: 12 },
        {
          paper: part("dropList", { inset: 0 }),
          m_head: playerHead(92),
          m_name: heading("", { ...chosenName, maxWidth: 270, fontSize: 34, align: "center" }),
          m_rewards: list(itemCell(112), {
            layout: "flow",
            columns: 2,
            gap: 16,
            lineGap: 14,
            padding: 6,
            height: 262,
            width: 264,
            justify: "center",
          }),
        },
      ).shownOn("m_face", "up", "own"),
      m_none: note("今天已经领过了", { centerX: 0, centerY: 70, visible: false }),
      m_face: controller("down", "up", "own"),
      m_ani_away: transition([{ duration: 0.16, to: { scaleX: 0 }, ease: "quadIn" }]),
      m_ani_open: transition([
        { duration: 0.24, from: { scaleX: 0 }, to: { scaleX: 1 }, ease: "backOut" },
      ]),
    },
  ),
  UIButton,
);
/**
 * To turn a card, play `m_ani_away`, change `m_face` once it has ended, then play `m_ani_open`.
 * After 0.16 seconds the card has no width, so the change of page is not seen; made earlier, the
 * face would jump in while the back is still turning. The pivot in the middle makes it turn about
 * its own axis. "up" and "own" both show the face, and "own" adds the glow. The rewards fit two by
 * two: 2 × 112 + 16 + 2 × 6 = 252 in a width of 264.
 */
export type RewardCard = UI<typeof Card>;

/**
 * Above the middle of the screen. The centre card is put 30 lower than its neighbours, at -10, so
 * the three lie in a slight curve.
 */
const TABLE_Y = -40;
/**
 * What both card pages share. The page's own members are spread last, so they lie over the table,
 * and one with a name used here would replace the shared one; the type parameter keeps them known
 * to the page's type. Cards 310 wide at a distance of 344 leave 34 between them. In `m_ani_in`
 * they rise 0.08 seconds apart and come to rest at 0.3, 0.38 and 0.46. `m_own` starts hidden, and
 * `m_grade` keeps its room, so the title does not move while there is no grade.
 */
const table = <D extends object>(members: D) =>
  ({
    m_bg: loader("dynamic/ui/uibg/card-table.jpg", { inset: 0, fill: "cover" }),
    head: column(
      { centerX: 0, top: 120, gap: 18, touchable: false },
      {
        title: banner("翻一张牌", "reward", { width: 1080 }),
        m_grade: caption("", { fontSize: 44, color: onDark.value, keepRoom: true }),
      },
    ),
    m_card0: Card.with({ centerX: -344, centerY: TABLE_Y }),
    m_card1: Card.with({ centerX: 0, centerY: TABLE_Y + 30 }),
    m_card2: Card.with({ centerX: 344, centerY: TABLE_Y }),
    own: column(
      { centerX: 0, centerY: 500, gap: 14 },
      {
        m_own: caption("翻到的都归你", { fontSize: 34, visible: false }),
        m_list_reward: rewardList({ side: 144 }),
      },
    ),
    m_ani_in: transition([
      { target: "m_card0", duration: 0.3, from: { offsetY: 500, alpha: 0 }, ease: "backOut" },
      {
        target: "m_card1",
        at: 0.08,
        duration: 0.3,
        from: { offsetY: 500, alpha: 0 },
        ease: "backOut",
      },
      {
        target: "m_card2",
        at: 0.16,
        duration: 0.3,
        from: { offsetY: 500, alpha: 0 },
        ease: "backOut",
      },
    ]),
    ...members,
  }) as const;

/**
 * Adds statistics and tickets to the table. Page 0 of `m_hasTimes` just gives `m_cost` another
 * colour; neither `m_btn_buy` nor `m_btn_get` is bound to it, so what they do without tickets is
 * up to the class. `{have}` and `{max}` are filled there too.
 */
export const UI_VQTeamSettlementCardView = component(
  PACKAGE,
  "VQTeamSettlementCardView",
  screen(
    table({
      m_btn_stat: entrance("战况", "checklist", 104, { right: 40, centerY: 480 }),
      m_tickets: row(
        { centerX: 0, bottom: 260, gap: 12 },
        {
          m_cost: caption("今日还能领奖 {have}/{max}", { fontSize: 34, color: onDark.value }).on(
            "m_hasTimes",
            { 0: { color: onDark.lacking } },
          ),
          m_btn_buy: roundButton("add", 60),
        },
      ),
      foot: row(
        { centerX: 0, bottom: 90, gap: 40 },
        {
          m_btn_close: button("离开", { kind: "secondary", size: "pair" }),
          m_btn_get: button("领取奖励", { size: "pair" }),
        },
      ),
      /** 0: neither tickets nor purchases are left. */
      m_hasTimes: controller(2),
    }),
  ),
);
export type UI_VQTeamSettlementCardView = UI<typeof UI_VQTeamSettlementCardView>;

/**
 * The same table without statistics, tickets and `m_hasTimes`. Code that serves both pages may
 * rely on the cards, `m_btn_close` and `m_btn_get`, but has to do without the rest here.
 */
export const UI_VQTeamSettlementNPCCardView = component(
  PACKAGE,
  "VQTeamSettlementNPCCardView",
  screen(
    table({
      foot: row(
        { centerX: 0, bottom: 90, gap: 40 },
        {
          m_btn_close: button("离开", { kind: "secondary", size: "pair" }),
          m_btn_get: button("领取奖励", { size: "pair" }),
        },
      ),
    }),
  ),
);
export type UI_VQTeamSettlementNPCCardView = UI<typeof UI_VQTeamSettlementNPCCardView>;

/**
 * The bar sits under the name and has no title, as the number stands in `m_harm` at the right. The
 * list that holds these rows does not scroll, so their height counts in full: three rows with gaps
 * of 12 take 474.
 */
const HarmRow = component(
  PACKAGE,
  "HarmRow",
  row(
    { width: 940, height: 150, gap: 20, padding: [0, 24] },
    {
      ground: part("row", { inset: 0 }),
      m_head: playerHead(112).with({ margin: [0, 10, 0, 0] }),
      words: lines({
        m_name: heading(""),
        m_bar: progressBar("gold", { width: 520, height: 30, titleType: "none" }),
      }),
      m_harm: heading(""),
    },
  ),
);
export type HarmRow = UI<typeof HarmRow>;

/** What the team has done to the map's boss. */
export const UI_VQTeamMapBossSettlementView = component(
  PACKAGE,
  "VQTeamMapBossSettlementView",
  screen({
    m_bg: loader("", { inset: 0, fill: "cover" }),
    m_mask: dim(0.45),
    m_boss: loader("", { centerX: 0, centerY: -380, width: 620, height: 620 }),
    head: column(
      { centerX: 0, top: 110, gap: 14 },
      {
        m_won: banner("劝回家了", "win", { width: 1080 }).shownOn("m_isWon", 1),
        m_lost: banner("下回再劝", "lose", { width: 1080 }).shownOn("m_isWon", 0),
      },
    ),
    sums: column(
      { centerX: 0, centerY: 350, gap: 16 },
      {
        total: row(
          { gap: 16 },
          {
            words: caption("全队出力", { fontSize: 40 }),
            m_total: numberText("", { fontSize: 72 }),
          },
        ),
        m_place: caption("", { fontSize: 36, color: onDark.value, keepRoom: true }),
        m_list: list(HarmRow, { gap: 12, scroll: false }),
      },
    ),
    m_btn_next: button("去翻牌", { size: "main", centerX: 0, bottom: 90 }).on("m_isWon", {
      0: { title: "回去歇歇" },
    }),
    m_isWon: controller(2),
    m_ani_in: transition([
      { target: "m_boss", duration: 0.3, from: { scale: 0.8, alpha: 0 }, ease: "backOut" },
    ]),
  }),
);
/**
 * `m_isWon` changes the banner and also the title of `m_btn_next`: page 1 leads on to the cards,
 * page 0 sends the player off to rest. It is one button, so the code behind it has to look at the
 * result before it decides where to go. `m_place` keeps its room when hidden, which stops the list
 * below from moving up.
 */
export type UI_VQTeamMapBossSettlementView = UI<typeof UI_VQTeamMapBossSettlementView>;
