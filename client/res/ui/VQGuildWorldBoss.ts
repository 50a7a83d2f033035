/** The sandworm in its hollow: its page, what lies over the map, the drums and the leaders' pickers. */
import {
  column,
  component,
  controller,
  group,
  holder,
  list,
  type Members,
  row,
  stack,
  transition,
  type UI,
  UIButton,
} from "../../../engine";
import {
  bannerText,
  body,
  bodyOnDark,
  button,
  buttonRow,
  caption,
  chip,
  chosenName,
  cost,
  countdown,
  dim,
  emptyList,
  entrance,
  headingOnDark,
  heading,
  icon,
  labelled,
  lines,
  listRow,
  note,
  noteOnDark,
  onDark,
  paragraph,
  paragraphOnDark,
  part,
  playerHead,
  priceButton,
  progressBar,
  rankList,
  rankPlace,
  reddot,
  rewardList,
  screen,
  sectionTitle,
  separator,
  tabs,
  tipFrame,
  windowFrame,
} from "./VQCommon";
import { placeRow } from "./VQCommon/rewardRows";
import { turning } from "./VQCommon/showcase";
import { deck, sheetOverDeck, standScreen } from "./VQEquip/frames";
import { GuildLogo } from "./VQGuild";

const PACKAGE = "VQGuildWorldBoss";
/** Five tiers beside each other. */
const TIER = { width: 184, height: 216 } as const;
/**
 * Places the knot in its item. Its centre is at 68 + 24 = 92 across, half of the tier's width, and
 * at 119 + 24 = 143 down, which is the middle of the bar in `Tiers` (130 + 26 / 2). Move one and
 * the other has to follow.
 */
const KNOT = { x: 68, y: 119, width: 48, height: 48 } as const;
/**
 * The list reaches 6 past its box on each side and its padding brings the rows back by the same 6.
 * The rows thus stay in line with the box, while what sticks out of them a little is not cut off
 * at the list's edge. The two numbers must stay opposite.
 */
const ROWS = { inset: -6, padding: 6, gap: 14 } as const;

/**
 * `done` and `ahead` are the same knot at the same place, one filled and one not, and `m_state`
 * shows exactly one of them on its two pages. The reward is centred above it: 36 + 112 / 2 is 92
 * as well, and it ends at 112, just before the knot begins at 119.
 */
const TierItem = component(
  PACKAGE,
  "TierItem",
  group(
    { ...TIER },
    {
      m_reward: rewardList({ side: 112 }).with({ x: 36, y: 0 }),
      // On the bar: its way begins at the first, which alone would not be seen on it.
      done: part("steps", { ...KNOT, count: 1, value: 1 }).shownOn("m_state", 0),
      ahead: part("steps", { ...KNOT, count: 1, value: 0 }).shownOn("m_state", 1),
      m_need: note("", { centerX: 0, y: 166 }),
      /** 1 for all but the first. */
      m_style: controller(2),
      /** 0 reached, 1 not yet. */
      m_state: controller(2),
      /** 1 for one's own. */
      m_kind: controller(2),
    },
  ),
);
export type TierItem = UI<typeof TierItem>;

/** Tiers 200 apart on one bar. */
const Tiers = component(
  PACKAGE,
  "Tiers",
  group(
    { width: 924, height: 218 },
    {
      m_bar: progressBar("gold", { x: 92, y: 130, width: 740, height: 26 }),
      m_list: list(TierItem, { x: 2, y: 0, layout: "row", gap: 0, scroll: false }),
    },
  ),
);
/**
 * Five items of 184 take 920 of the 924, starting at x 2. Their knots are centred from 94 to 830,
 * so the bar from 92 to 832 begins and ends beneath the outer knots. With 184 from one centre to
 * the next, each stretch between two knots is close to a quarter of the bar: a bar meant to end at
 * the third knot has to stand at about half, whatever amount of damage that tier asks for.
 */
export type Tiers = UI<typeof Tiers>;

/**
 * The empty stack takes all the width that is left and so pushes the value to the right end,
 * however long the title is. `{value}` is a slot to be filled with the damage.
 */
const damageLine = (title: string) =>
  row(
    { fillX: true, gap: 16 },
    { title: heading(title), grows: stack({ grow: 1 }, {}), m_value: body("伤害 {value}") },
  );

/**
 * Made once and used by both views of the hollow: one takes it as its whole sheet, the other puts
 * it in a column under a tab. The order of the members is the order on the sheet, each line of
 * damage above its own bar of tiers. The lines are buttons, so the whole line can be tapped.
 */
const bothTiers = {
  m_own: component(PACKAGE, "OwnDamage", damageLine("我的谢礼"), UIButton),
  m_personal: Tiers,
  m_all: component(PACKAGE, "GuildDamage", damageLine("全团谢礼"), UIButton),
  m_guild: Tiers,
};

/**
 * The chip and the controller that shows it are kept in one object, so that whichever view takes
 * the ranking gets both. On page 0 of `m_hasMvp` the chip is hidden, and it should get its text
 * before page 1 is set.
 */
const ranking = {
  m_ranks: rankList({ scoreTitle: "伤害", empty: ["还没有人哄过它", "第一个去的人声音最响"] }),
  m_mvp: chip("", "gold", { height: 56 }).shownOn("m_hasMvp", 1),
  m_hasMvp: controller(2),
};

/** Its hollow, with all that the leaders decide. */
const hollow = <D extends Members>(sheet: D, height: number) =>
  standScreen("沙虫翻身", "dynamic/ui/uibg/worm-hollow.jpg", {
    place: group(
      { centerX: 0, top: 0, width: 1080, height: 2160 },
      {
        name: column(
          { centerX: 0, y: 176, gap: 12 },
          {
            m_name: labelled("plaque", "", { minWidth: 380, height: 84, fontSize: 44 }),
            m_time: countdown("还有{time}醒来", { on: "scene", fontSize: 38 }),
          },
        ),
        m_stage: holder({ x: 540, y: 1070 }),
        icons: column(
          { x: 34, y: 330, gap: 66 },
          {
            m_btn_rank: entrance("各团", "ranking", 112),
            m_btn_rewards: entrance("团内榜", "medal", 112),
            m_btn_info: entrance("规矩", "book", 112),
          },
        ),
        drum: column(
          { x: 850, y: 340, width: 200, gap: 6 },
          {
            m_btn_drum: component(
              PACKAGE,
              "DrumButton",
              stack(
                { width: 190, height: 190, opaque: true },
                { m_box: holder({ x: 95, y: 176 }) },
              ),
              UIButton,
            ),
            m_drums: caption("还能敲 {value} 通"),
            m_price: caption("", { fontSize: 30 }),
            m_btn_log: button("鼓声", { kind: "blue", size: "row", height: 96 }),
          },
        ),
        hours: row(
          { centerX: 0, y: 2160 - height - 134, height: 120, gap: 18, padding: [0, 22] },
          {
            // As wide as any screen: it would cut the drums of the picture in half.
            ground: part("strip", { top: 0, bottom: 0, left: -600, right: -600 }),
            words: column(
              { gap: 2, align: "start" },
              {
                m_start: caption("今天 {time}", { fontSize: 34, color: onDark.value }),
                m_next: caption("明天 {time}"),
              },
            ),
            m_btn_time: button("改时间", { kind: "secondary", size: "row" }),
            m_level: caption("脾气 {level}", { fontSize: 34, color: onDark.value }),
            m_btn_level: button("换脾气", { kind: "secondary", size: "row" }),
          },
        ),
      },
    ),
    sheet: sheetOverDeck({ height }, sheet),
    deck: deck({
      space: stack({ grow: 1 }, {}),
      m_btn_claim: button("领谢礼", { kind: "secondary", size: "middle" }, { m_red: reddot() }),
      m_btn_go: button("去哄它", { size: "pair" }),
    }),
  });

/**
 * The plain form, with only the tiers on a sheet of 880. In `hollow` the strip with the hours then
 * sits at 2160 - 880 - 134 = 1146.
 */
export const UI_VQGuildWorldBossInfoView2 = component(
  PACKAGE,
  "VQGuildWorldBossInfoView2",
  hollow(bothTiers, 880),
);
export type UI_VQGuildWorldBossInfoView2 = UI<typeof UI_VQGuildWorldBossInfoView2>;

/**
 * The form with tabs. Its sheet is 180 higher, which lifts the strip with the hours by the same
 * amount, to 966. `"m_c1"` is written in `tabs` and in both `shownOn` calls, and the three must
 * agree. Since the tiers and the ranking sit in columns of their own, each is shown or hidden as a
 * whole.
 */
export const UI_VQGuildWorldBossInfoView = component(
  PACKAGE,
  "VQGuildWorldBossInfoView",
  hollow(
    {
      tabs: tabs("m_c1", { m_tab0: "谢礼", m_tab1: "团内榜" }),
      tiers: column({ fillX: true, gap: 10 }, bothTiers).shownOn("m_c1", 0),
      ranking: column({ fillX: true, gap: 10, grow: 1 }, ranking).shownOn("m_c1", 1),
    },
    1060,
  ),
);
export type UI_VQGuildWorldBossInfoView = UI<typeof UI_VQGuildWorldBossInfoView>;

/**
 * Shows the guild's tiers and the ranking one above the other, without tabs. The members keep the
 * names that they have in `bothTiers` and `ranking`, so code that fills `m_all`, `m_guild` or
 * `m_ranks` finds them under the same names in either view. The line of damage is registered as
 * `AllDamage` here, apart from `GuildDamage`.
 */
export const UI_VQGuildWorldBossRewardsView = component(
  PACKAGE,
  "VQGuildWorldBossRewardsView",
  windowFrame(
    { title: "团内榜" },
    {
      m_all: component(PACKAGE, "AllDamage", damageLine("全团谢礼"), UIButton),
      m_guild: Tiers,
      line: separator(),
      ...ranking,
      m_btn_mvp: button("怎么算倍数", { kind: "plain", size: "row" }),
    },
  ),
);
export type UI_VQGuildWorldBossRewardsView = UI<typeof UI_VQGuildWorldBossRewardsView>;

/**
 * Serves both as an item of the long list and as the guild's own row at the foot of the ranking
 * view. A change to its height of 130 has to fit the 154 that are kept for that own row.
 */
const GuildRow = component(
  PACKAGE,
  "GuildRow",
  listRow(
    { height: 130, gap: 20 },
    {
      place: rankPlace(),
      m_logo: GuildLogo.with({ width: 88, height: 88 }),
      words: lines({ m_name: heading("", chosenName) }),
      m_score: heading(""),
      /** Medals, then any later place, then nobody. */
      m_state: controller(5),
    },
  ),
);
export type GuildRow = UI<typeof GuildRow>;

/**
 * The ready-made row for a place gets a controller of five pages, as many as `m_state` has in
 * `GuildRow`. It too is used twice: for the bands of rewards and for the guild's own reward.
 */
const BandRow = component(PACKAGE, "BandRow", placeRow({ m_state: controller(5) }));
export type BandRow = UI<typeof BandRow>;

/**
 * `m_c1` switches two things at once: the list in the middle and the guild's own row at the foot.
 * `m_own` starts hidden but keeps its room of 154, so the lists above do not change their height
 * when it appears. `m_none` depends on `m_isRanked` and `m_empty` on `m_isEmpty`, neither of them
 * on the tab: whoever changes the tab has to set these pages for what is then shown.
 */
export const UI_VQGuildWorldBossRankView = component(
  PACKAGE,
  "VQGuildWorldBossRankView",
  windowFrame(
    { title: "各团哄睡榜" },
    {
      tabs: tabs("m_c1", { m_tab0: "榜单", m_tab1: "奖励" }),
      middle: stack(
        { fillX: true, grow: 1 },
        {
          m_list: list(GuildRow, { ...ROWS, virtual: true }).shownOn("m_c1", 0),
          m_bands: list(BandRow, ROWS).shownOn("m_c1", 1),
          m_empty: emptyList("还没有哪个团哄过它", "它醒了就去").shownOn("m_isEmpty", 1),
        },
      ),
      mine: sectionTitle("我们团"),
      m_own: stack(
        { width: 924, height: 154, visible: false, keepRoom: true },
        {
          m_myInfo: GuildRow.shownOn("m_c1", 0),
          m_myReward: BandRow.shownOn("m_c1", 1),
          m_none: note("未上榜", { centerX: 0, centerY: 0 }).shownOn("m_isRanked", 0),
        },
      ),
      foot: row(
        { gap: 20 },
        {
          m_note: note("每天五点前按名次寄信，去过的人都有"),
          m_img_tip: button("规则", { kind: "plain", size: "row" }),
        },
      ),
      m_isEmpty: controller(2),
      m_isRanked: controller(2),
    },
  ),
);
export type UI_VQGuildWorldBossRankView = UI<typeof UI_VQGuildWorldBossRankView>;

/**
 * The common shell of both panels for the worm: a dimmed screen, a frame 400 above the lower edge,
 * the figure with name and power at its head, and `members` as its body. The name starts at 26 and
 * may be 56 high, so it ends at 82, and the power begins at 88; a higher name would run into it.
 */
const panel = <D extends Members>(members: D) =>
  screen({
    m_mask: dim(0.35),
    m_box: tipFrame(
      { tall: true, centerX: 0, bottom: 400 },
      {
        m_figure: stack(
          { width: 156, height: 156 },
          { m_spine: holder({ width: 156, height: 156 }) },
        ),
        words: stack(
          { grow: 1, height: 156, align: "center", justify: "start" },
          {
            m_name: headingOnDark("", { fillX: true, maxHeight: 56, top: 26, left: 0 }),
            m_power: noteOnDark("推荐战力 {power}", { left: 0, top: 88 }),
          },
        ),
      },
      members,
    ),
  });

/** The worm on the map. */
export const UI_VQGuildWorldBossTeamInfo = component(
  PACKAGE,
  "VQGuildWorldBossTeamInfo",
  panel({
    m_time: bodyOnDark("", { color: onDark.value }),
    m_harm: bodyOnDark("今天我哄了 {own}，全团 {all}"),
    m_list_reward: rewardList({ side: 112, maxWidth: 760 }),
    first: row(
      { fillX: true, gap: 24 },
      {
        m_btn_info: button("它的窝", { kind: "blue", size: "middle", grow: 1 }),
        m_btn_drum: priceButton("敲鼓", { kind: "secondary", size: "middle", grow: 1 }),
      },
    ),
    second: row({ fillX: true }, { m_btn_goto: button("去哄它", { size: "middle", grow: 1 }) }),
  }),
);
export type UI_VQGuildWorldBossTeamInfo = UI<typeof UI_VQGuildWorldBossTeamInfo>;

/**
 * Two ways to go, chosen by the tab. Setting out alone stays possible on the second tab, but there
 * it is the secondary button beside the rally. `m_btn_goto` and `m_btn_goto2` are therefore two
 * buttons with the same words, and both need a handler. Sharing is offered on the first tab only.
 */
export const UI_VQGuildWorldBossTeamInfo2 = component(
  PACKAGE,
  "VQGuildWorldBossTeamInfo2",
  panel({
    tabs: tabs("m_c1", { m_tab0: "独自去", m_tab1: "跟着集结" }),
    m_which: noteOnDark(""),
    m_list_reward: rewardList({ side: 112, maxWidth: 760 }),
    alone: row(
      { fillX: true, gap: 24 },
      {
        m_btn_share: button("告诉大家", { kind: "secondary", size: "middle", grow: 1 }),
        m_btn_goto: button("独自出发", { size: "middle", grow: 1 }),
      },
    ).shownOn("m_c1", 0),
    together: row(
      { fillX: true, gap: 24 },
      {
        m_btn_goto2: button("独自出发", { kind: "secondary", size: "middle", grow: 1 }),
        m_btn_mass: button("喊人集结", { size: "middle", grow: 1 }),
      },
    ).shownOn("m_c1", 1),
  }),
);
export type UI_VQGuildWorldBossTeamInfo2 = UI<typeof UI_VQGuildWorldBossTeamInfo2>;

/**
 * The name stands over the text in the middle, and the time comes last. `m_text` may be no higher
 * than 42, so that a long one leaves room for the name within the row's 130.
 */
const DrumLine = component(
  PACKAGE,
  "DrumLine",
  listRow(
    { height: 130, gap: 20 },
    {
      m_head: playerHead(96).with({ margin: [0, 6, 0, 0] }),
      words: lines({ m_name: heading("", chosenName), m_text: note("", { maxHeight: 42 }) }),
      m_time: note(""),
    },
  ),
);
export type DrumLine = UI<typeof DrumLine>;

/** `m_c1`: 1 with a drum that has just been beaten. */
export const UI_VQGuildWorldBossDrumView = component(
  PACKAGE,
  "VQGuildWorldBossDrumView",
  windowFrame(
    { title: "鼓声", height: 1500 },
    {
      beaten: group(
        { width: 924, height: 520 },
        {
          ground: part("inset", { inset: 0 }),
          rays: part("rays", { centerX: 0, centerY: -70, pivot: 0.5, zoom: 0.5, touchable: false }),
          m_drum: icon("", 250, { centerX: 0, y: 40 }),
          m_name: bannerText("", { centerX: 0, y: 286, fontSize: 72 }),
          m_desc: paragraph("", { left: 60, right: 60, y: 396, align: "center" }),
        },
      ).shownOn("m_c1", 1),
      inForce: row(
        { fillX: true, gap: 16 },
        { title: heading("鼓劲"), m_effects: note("", { grow: 1, wrap: true }) },
      ),
      middle: stack(
        { fillX: true, grow: 1 },
        {
          m_list: list(DrumLine, { ...ROWS, virtual: true }),
          m_empty: emptyList("还没有人敲鼓", "敲一通，大家的脚步都齐了").shownOn("m_isEmpty", 1),
        },
      ),
      foot: buttonRow(
        {
          m_left: body("还能敲 {value} 通"),
          m_cost: cost(),
          m_btn_drum: button("敲一通", { size: "pair" }),
        },
        { gap: 28 },
      ),
      turn: turning("rays"),
      m_t0: transition([
        { target: "m_drum", duration: 0.3, from: { scale: 0.3, alpha: 0 }, ease: "backOut" },
        {
          target: "m_name",
          at: 0.15,
          duration: 0.25,
          from: { scale: 1.8, alpha: 0 },
          ease: "backOut",
        },
      ]),
      m_isEmpty: controller(2),
      m_c1: controller(2),
    },
  ),
);
/**
 * `m_t0` has no `autoPlay`, so it has to be started each time a drum has been beaten, once `m_c1`
 * is on 1 and the group can be seen. The drum springs up until 0.3; the name sets in at 0.15,
 * while the drum still grows, and is done at 0.4. `turning` and the steps of `m_t0` find their
 * targets by name, so `rays`, `m_drum` and `m_name` must be renamed in both places.
 */
export type UI_VQGuildWorldBossDrumView = UI<typeof UI_VQGuildWorldBossDrumView>;

/**
 * Three beside each other with gaps of 20 take 3 * 290 + 2 * 20 = 910, so a wider item or gap soon
 * breaks the three columns. The ground follows `m_button` and shows which hour is chosen.
 */
const TimeItem = component(
  PACKAGE,
  "TimeItem",
  stack(
    { width: 290, height: 130, opaque: true },
    {
      ground: part("row", { inset: 0 }).on("m_button", { selected: { state: "selected" } }),
      m_title: heading("", { centerX: 0, centerY: 0, fontSize: 46 }),
      m_button: controller("up", "selected"),
    },
  ),
  UIButton,
);

/**
 * A tap on an hour only selects it in the list, and `m_btn_sure` is the separate step that settles
 * it. The handler of the button therefore has to read the selection from `m_list`, and to allow
 * for none being selected yet.
 */
export const UI_VQGuildWorldBossSelectTimeView = component(
  PACKAGE,
  "VQGuildWorldBossSelectTimeView",
  windowFrame(
    { title: "明天几点", height: 800 },
    {
      why: note("它一天翻一次身，一次一个钟头。挑个大家都在的时候。", { wrap: true, fillX: true }),
      m_list: list(TimeItem, {
        layout: "flow",
        columns: 3,
        gap: 20,
        selection: "single",
        grow: 1,
        fillX: true,
      }),
      foot: buttonRow({ m_btn_sure: button("就这个时候", { size: "pair" }) }),
    },
  ),
);
export type UI_VQGuildWorldBossSelectTimeView = UI<typeof UI_VQGuildWorldBossSelectTimeView>;

/**
 * The ground of this row comes from `listRow` and is no member here, so it cannot be given `.on`
 * as in `TimeItem`. `follows` does that work instead: it maps the pages of `m_button` to the
 * states of the row, `up` to `normal` and `selected` to `selected`.
 */
const MoodRow = component(
  PACKAGE,
  "MoodRow",
  listRow(
    { height: 150, gap: 20, follows: { m_button: { up: "normal", selected: "selected" } } },
    {
      m_level: chip("", "red", { height: 60 }),
      words: lines({ m_title: heading(""), m_power: note("人均战力 {power}") }),
      m_rewards: rewardList({ side: 92, maxWidth: 330 }),
      m_button: controller("up", "selected"),
    },
  ),
  UIButton,
);
export type MoodRow = UI<typeof MoodRow>;

/**
 * The list stands in a column between the note and the foot, so it must not be pinned to all sides
 * of its parent. `inset: undefined` takes that out of `ROWS`, and has to come after the spread, or
 * the -6 would win. The width makes up for it: 924 and twice the padding of 6 are 936, which keeps
 * the rows themselves 924 wide.
 */
export const UI_VQGuildWorldBossSelectView = component(
  PACKAGE,
  "VQGuildWorldBossSelectView",
  windowFrame(
    { title: "挑个脾气" },
    {
      why: note(
        "脾气越大，谢礼越厚，要哄的也越多。照人均战力挑，最合算。\n今天哄过它，就明天再换。",
        {
          wrap: true,
          fillX: true,
        },
      ),
      m_list: list(MoodRow, {
        ...ROWS,
        inset: undefined,
        width: 936,
        selection: "single",
        grow: 1,
      }),
      foot: buttonRow({ m_btn_sure: button("就它了", { size: "pair" }) }),
    },
  ),
);
export type UI_VQGuildWorldBossSelectView = UI<typeof UI_VQGuildWorldBossSelectView>;

/**
 * `m_own` is the ground that marks a line, and it comes first so that the words lie over it. No
 * controller governs it, so its visibility has to be set for each line. The empty stack between
 * the two texts pushes the rate to the right end.
 */
const RateLine = component(
  PACKAGE,
  "RateLine",
  row(
    { width: 560, height: 62, padding: [0, 24] },
    {
      m_own: part("tipLine", { inset: 0, state: "selected" }),
      m_need: bodyOnDark("伤害 {value}"),
      grows: stack({ grow: 1 }, {}),
      m_rate: headingOnDark("", { color: onDark.value }),
    },
  ),
);

/**
 * The mask is a bare holder: it covers the whole screen but does not darken it, unlike the `dim`
 * in `panel`. The lines are 560 wide in a box of 640, which leaves 40 on either side. The list
 * does not scroll, so the box grows with the number of rates and stays centred.
 */
export const UI_VQGuildWorldBossMVPRewardRateTipView = component(
  PACKAGE,
  "VQGuildWorldBossMVPRewardRateTipView",
  screen({
    m_mask: holder({ inset: 0, opaque: true }),
    box: tipFrame(
      { centerX: 0, centerY: 0, width: 640 },
      { title: headingOnDark("全团谢礼的倍数") },
      {
        why: paragraphOnDark("团里打得最疼的那一位，伤害到哪一档，全团的谢礼就乘几倍。"),
        m_list: list(RateLine, { gap: 4, scroll: false }),
      },
    ),
  }),
);
export type UI_VQGuildWorldBossMVPRewardRateTipView = UI<
  typeof UI_VQGuildWorldBossMVPRewardRateTipView
>;
