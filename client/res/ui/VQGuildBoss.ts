/** The den of the guild's boss, and the windows of its team, its rewards and its rankings. */
import {
  column,
  component,
  controller,
  group,
  holder,
  list,
  row,
  stack,
  type UI,
  UIButton,
} from "../../../engine";
import {
  bodyOnDark,
  button,
  caption,
  chip,
  chosenName,
  countdown,
  entrance,
  heading,
  icon,
  itemCell,
  labelled,
  lines,
  listRow,
  note,
  onDark,
  part,
  playerHead,
  progressBar,
  rankList,
  reddot,
  rimReddot,
  tabs,
  windowFrame,
} from "./VQCommon";
import { claimable, claimRow } from "./VQCommon/rewardRows";
import { emptyPlace, leaderCard, mateActions, mateList, mateName } from "./VQCommon/mates";
import { deck, standScreen } from "./VQEquip/frames";

const PACKAGE = "VQGuildBoss";

/** Of the platforms in the picture of the den. */
export const PLATFORMS = { xs: [200, 540, 880], y: 1560 } as const;
/**
 * The platforms are 340 apart, so a width of 320 leaves 20 between two places; above 340 they
 * would overlap and a tap could hit the wrong one. Of the height, 320 is above the feet for the
 * hero, and the 120 below hold his name and antiques.
 */
const SLOT = { width: 320, height: 440 } as const;

/** One place of the team. Its hero stands on the page, so that he can be carried to another. */
const BossSlot = component(
  PACKAGE,
  "BossSlot",
  group(
    { ...SLOT, opaque: true },
    {
      /** The feet of whoever stands here. */
      m_anchor: holder({ x: SLOT.width / 2, y: 320, touchable: false }),
      empty: emptyPlace(150).shownOn("m_state", 0),
      seated: column(
        { centerX: 0, top: 334, gap: 4, touchable: false },
        {
          name: mateName(),
          m_antiques: list(itemCell(56), { layout: "row", gap: 6, scroll: false }),
        },
      ).shownOn("m_state", 1),
      m_state: controller(2),
      /** Left, middle, right. */
      m_location: controller(3),
    },
  ),
  UIButton,
);
/**
 * A slot draws no hero, it only says where one stands: m_anchor is the point for his feet. On page
 * 0 of m_state it shows the empty place, on 1 the name and the antiques, which begin 14 below the
 * feet. The anchor and this column are untouchable, so that a tap on them goes to the slot, which
 * is the button.
 */
export type BossSlot = UI<typeof BossSlot>;

/**
 * The actions come from the shared maker for teams; only the words for sending a mate away are
 * this page's own.
 */
export const MateActions = mateActions("请他先回");

/**
 * Moves the slot so that its m_anchor lands on the platform. For 0, x is 200 - 160 = 40 and y is
 * 1560 - 320 = 1240; the anchor at 160, 320 inside it then stands at 200, 1560. The 320 is the y
 * of m_anchor and has to change along with it. For 2 the slot ends at 720 + 320 = 1040, within the
 * 1080 of the page.
 */
const slotAt = (at: 0 | 1 | 2) =>
  BossSlot.with({ x: PLATFORMS.xs[at] - SLOT.width / 2, y: PLATFORMS.y - 320 });

/**
 * All is placed in a fixed box of 1080 by 2160, centred, in whose measures PLATFORMS is given too.
 * On pages 0 and 1 of m_state the thanks, the tickets and the team button are shown, on 2 the
 * slots and the fight button. Both buttons sit at y 1834, so a page that showed both would cover
 * one. m_isAwake is apart from this and only governs the words of the sleeping boss. m_weak and
 * m_hitsLeft lie almost on the same spot without a controller, so code decides which is seen.
 */
export const UI_VQGuildBossMainView = component(
  PACKAGE,
  "VQGuildBossMainView",
  standScreen("团首领", "dynamic/ui/uibg/boss-den.jpg", {
    place: group(
      { centerX: 0, top: 0, width: 1080, height: 2160 },
      {
        name: column(
          { centerX: 0, y: 172, gap: 10 },
          {
            m_bossName: labelled("plaque", "", { minWidth: 380, height: 84, fontSize: 44 }),
            life: stack(
              { width: 720, height: 64 },
              {
                frame: part("bossBar", { inset: 0 }),
                m_hp: progressBar("cinnabar", { width: 652, height: 36 }),
              },
            ),
            traits: row(
              { gap: 14 },
              {
                m_trait: chip("", "azure", { height: 48 }),
                m_bonus: chip("", "gold", { height: 48 }),
              },
            ),
          },
        ),
        m_stage: holder({ x: 540, y: 1150 }),
        sleep: column(
          { centerX: 0, y: 620, gap: 14 },
          {
            words: labelled("plaque", "它还没来", { minWidth: 420, height: 84, fontSize: 42 }),
            m_opens: caption("", { fontSize: 36, color: onDark.value }),
            m_comes: countdown("还有 {time}", { on: "scene", fontSize: 36 }),
          },
        ).shownOn("m_isAwake", 0),
        m_weak: row(
          { centerX: 0, y: 396, gap: 12 },
          {
            zzz: chip("腿软了，打它更疼", "red", { height: 54 }),
            m_weakTime: chip("", "dark", { height: 54 }),
          },
        ),
        m_hitsLeft: caption("再打{count}下，它就腿软", { centerX: 0, y: 402, fontSize: 36 }),
        icons: column(
          { x: 34, y: 470, gap: 70 },
          {
            m_btn_rank: entrance("排行", "ranking", 112),
            m_btn_call: entrance("喊人", "chat", 112),
          },
        ),
        bag: column(
          { x: 846, y: 460, width: 206, gap: 8 },
          {
            m_btn_bag: component(
              PACKAGE,
              "LuckyBag",
              stack(
                { width: 150, height: 150, opaque: true },
                {
                  glow: part("light", {
                    inset: -40,
                    color: "#FFB25A",
                    alpha: 0.6,
                    touchable: false,
                  }),
                  bag: icon("dynamic/prop/福袋.png", 140),
                  m_title: caption("Lv.{level}", { centerX: 0, bottom: -6, fontSize: 34 }),
                  m_red: rimReddot(150),
                },
              ),
              UIButton,
            ),
            m_phase: progressBar("gold", { width: 200, height: 36 }),
            words: caption("全团打的下数", { fontSize: 30 }),
          },
        ),
        m_heroes: holder({ inset: 0, touchable: false }),
        slots: group(
          { inset: 0, opaque: false },
          { m_slot0: slotAt(0), m_slot1: slotAt(1), m_slot2: slotAt(2) },
        ).shownOn("m_state", 2),
        kills: row(
          { centerX: 0, y: 1630, gap: 20, height: 124, padding: [0, 26] },
          {
            ground: part("strip", { inset: 0 }),
            words: column(
              { gap: 2, align: "start" },
              {
                m_kills: caption("{when}想通了 {count} 回", { fontSize: 36, color: onDark.value }),
                why: caption("每想通一回，都有谢礼", { fontSize: 30 }),
              },
            ),
            m_killItems: list(itemCell(104), { layout: "row", gap: 12, scroll: false }),
            m_btn_kill: button("领谢礼", { kind: "secondary", size: "row" }, { m_red: reddot() }),
          },
        ).shownOn("m_state", 0, 1),
        tickets: row(
          { centerX: 0, y: 1770, gap: 24, height: 52 },
          {
            m_tickets: bodyOnDark("鼓点 {num}/{count}", { color: onDark.value, fontSize: 40 }),
            m_recovery: caption("下一个鼓点 {time}"),
          },
        ).shownOn("m_state", 0, 1),
        m_btn_team: button("组队去会它", { size: "main", centerX: 0, y: 1834 }).shownOn(
          "m_state",
          0,
          1,
        ),
        m_btn_fight: button("开打 {num}/{count}", { size: "main", centerX: 0, y: 1834 }).shownOn(
          "m_state",
          2,
        ),
        /** The page's `UIState`. */
        m_state: controller(3),
        m_isAwake: controller(2),
      },
    ),
    deck: deck({}),
  }),
);
/**
 * The order inside place matters for drawing and for taps. The heroes come before the slots, so
 * names and antiques are drawn over them, and their holder is untouchable. The group of slots
 * spans the whole box but is not opaque, which lets a tap between the slots through to what lies
 * below, such as the entrances and the bag.
 */
export type UI_VQGuildBossMainView = UI<typeof UI_VQGuildBossMainView>;

/**
 * The two buttons exclude each other through m_isThere, so a row offers one of them at any time:
 * 同去 on 1, 借影子 on 0. Unlike a slot, the row is not made a UIButton; it is these buttons that act.
 */
const MateRow = component(
  PACKAGE,
  "MateRow",
  listRow(
    { height: 190, gap: 18 },
    {
      m_head: playerHead(112).with({ margin: [0, 10, 0, 0] }),
      words: lines({
        m_name: heading("", chosenName),
        m_power: note("战力 {power}"),
        m_shadows: note("影子可借 {count} 次"),
      }),
      m_antiques: list(itemCell(60), { layout: "row", gap: 6, scroll: false }),
      /** Who is there goes along himself, for any other his shadow. */
      m_btn_invite: button("同去", { size: "row" }).shownOn("m_isThere", 1),
      m_btn_mirror: button("借影子", { kind: "secondary", size: "row" }).shownOn("m_isThere", 0),
      m_isThere: controller(2),
    },
  ),
);
export type MateRow = UI<typeof MateRow>;

/**
 * The parts of mateList are spread straight into the window, between the player's own card and the
 * note. Their names thus stand on one level with m_self, m_note and m_btn_share, and a name used
 * twice would replace the earlier part.
 */
export const UI_VQGuildBossInvitationListView = component(
  PACKAGE,
  "VQGuildBossInvitationListView",
  windowFrame(
    { title: "找谁同去", height: 1700 },
    {
      m_self: leaderCard(),
      ...mateList(MateRow, "没有别的团友了", "去大厅看看入团申请"),
      m_note: note("同去的人多得一份，影子的主人也有工钱"),
      m_btn_share: button("在团里喊一声", { kind: "secondary", size: "pair" }),
    },
  ),
);
export type UI_VQGuildBossInvitationListView = UI<typeof UI_VQGuildBossInvitationListView>;

/**
 * m_type is not declared on its own here; it comes with the tabs, and the lists refer to it by
 * name. Guilds and players have a list each, since their headings differ: the first names its
 * column 探宝团 and counts total damage, the second keeps the usual name heading and counts the best
 * single hit. Each can stay filled while the other is shown.
 */
export const UI_VQGuildBossRankView = component(
  PACKAGE,
  "VQGuildBossRankView",
  windowFrame(
    { title: "讨伐榜" },
    {
      tabs: tabs("m_type", { m_tab_guild: "探宝团", m_tab_own: "个人" }),
      m_guilds: rankList({
        scoreTitle: "总伤害",
        nameTitle: "探宝团",
        empty: ["还没有哪个团动手", "第一下最响"],
      }).shownOn("m_type", 0),
      m_players: rankList({
        scoreTitle: "最响一下",
        empty: ["还没有人动手", "第一下最响"],
      }).shownOn("m_type", 1),
      m_note: note("它走的时候按名次寄出奖励"),
    },
  ),
);
export type UI_VQGuildBossRankView = UI<typeof UI_VQGuildBossRankView>;

/**
 * The rewards and the claiming come from claimRow; only the two texts are added here. The progress
 * starts empty, so the same row can serve under each of the four tabs.
 */
const StageRow = component(
  PACKAGE,
  "StageRow",
  claimRow({}, { m_title: heading("", { maxHeight: 52 }), m_progress: note("") }),
);
export type StageRow = UI<typeof StageRow>;

/**
 * Nothing is bound to m_kind except the tabs themselves: the one m_list has to be refilled when
 * the tab changes, and code decides when m_drops is seen. The drops are made in place, with the
 * ground first so that it lies under the spread parts of claimable. Their width matches the rows:
 * the list is 936 wide with a padding of 6 on each side, which leaves 924.
 */
export const UI_VQGuildBossRewardView = component(
  PACKAGE,
  "VQGuildBossRewardView",
  windowFrame(
    { title: "讨伐谢礼" },
    {
      tabs: tabs("m_kind", { m_tab0: "全团", m_tab1: "想通", m_tab2: "伤害", m_tab3: "影子" }),
      m_drops: component(
        PACKAGE,
        "Drops",
        row(
          { width: 924, height: 150, gap: 16, padding: [0, 22, 0, 38] },
          {
            ground: part("inset", { inset: 0 }),
            ...claimable({ m_title: heading("它落下的东西"), m_note: note("打过它的都有份") }),
          },
        ),
      ),
      m_list: list(StageRow, { width: 936, padding: 6, gap: 14, grow: 1 }),
      m_note: note(""),
    },
  ),
);
export type UI_VQGuildBossRewardView = UI<typeof UI_VQGuildBossRewardView>;
