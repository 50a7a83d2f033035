/** The boss who sits on the map for a week: his clearing, and the teams that hit him hardest. */
import {
  column,
  component,
  controller,
  group,
  holder,
  list,
  loader,
  row,
  shape,
  stack,
  type UI,
} from "../../../engine";
import {
  button,
  buttonRow,
  caption,
  chip,
  emptyList,
  entrance,
  heading,
  inset,
  itemCell,
  labelled,
  listRow,
  note,
  onDark,
  pageTitle,
  paragraph,
  part,
  playerHead,
  qualities,
  rankPlace,
  screen,
} from "./VQCommon";
import { steadyPicture } from "./VQCommon/steadyPicture";
import { deck, deckTabs, sheetOverDeck } from "./VQEquip/frames";
import { currencyList } from "./VQMain/currency";

/**
 * Lays out the map boss: a main screen with two tabs, a page for fighting him and a page ranking
 * the teams. The main screen has an empty full-size holder, `m_loadPos`, while the two pages are
 * plain groups that fill whatever parent they are given. Controllers on the pages switch between
 * searching and idle, paid and unpaid, empty and filled; the texts, pictures and lists come from
 * the code that opens them.
 */
const PACKAGE = "VQTeamMapBoss";
/**
 * Room left free below the foot of the trial page. That foot is 520 high, so it covers 170 to 690
 * from the bottom.
 */
const DECK = 170;

/**
 * `m_matching` swaps two rows of the same height, 92, so the buttons below do not jump when a
 * search starts or ends, and the match button turns into its own cancel button. The shadow's
 * middle is the boss's origin: 240 + 600 / 2 = 540 and 1080 + 140 / 2 = 1150. Move both together.
 * `m_help` comes last in its group, so once shown it lies over the boss.
 */
export const UI_VQTeamMapBossTrialView = component(
  PACKAGE,
  "VQTeamMapBossTrialView",
  group(
    { inset: 0 },
    {
      m_bg: steadyPicture("", { bleed: true, fromTop: true }),
      place: group(
        { centerX: 0, top: 0, width: 1080, height: 1500 },
        {
          head: column(
            { centerX: 0, y: 190, gap: 12, touchable: false },
            {
              m_name: labelled("plaque", "", { minWidth: 420, height: 92, fontSize: 46 }),
              m_beaten: chip("已劝回家", "jade", { height: 50 }),
            },
          ),
          shadow: part("light", { x: 240, y: 1080, width: 600, height: 140, color: "#0C1A24" }),
          m_boss: holder({ x: 540, y: 1150 }),
          m_btn_help: entrance("说明", "question", 112, { x: 34, y: 330 }),
          m_help: inset(
            { x: 170, y: 330, width: 780, padding: 36, visible: false, opaque: true },
            { m_words: paragraph("") },
          ),
        },
      ),
      foot: column(
        { left: 0, right: 0, bottom: DECK, height: 520, gap: 22, padding: [30, 40] },
        {
          ground: part("deck", { inset: 0 }),
          prize: row(
            { gap: 16 },
            {
              words: caption("打赢可得", { fontSize: 34 }).on("m_isPaid", {
                1: { text: "今天领过了" },
              }),
              m_rewards: list(itemCell(112), { layout: "row", gap: 14, scroll: false }),
            },
          ),
          waiting: column(
            { gap: 4, height: 92, justify: "center" },
            {
              m_total: caption("", { fontSize: 34 }),
              m_time: caption("", { fontSize: 44, color: onDark.value }),
            },
          ).shownOn("m_matching", 1),
          next: row(
            { height: 92, gap: 10 },
            {
              m_group_time: row(
                { gap: 10 },
                {
                  words: caption("下一位还有"),
                  m_nextOpen: caption("", { fontSize: 34, color: onDark.value }),
                },
              ),
            },
          ).shownOn("m_matching", 0),
          buttons: buttonRow({
            m_btn_create: button("创建队伍", { kind: "secondary", size: "pair" }),
            m_btn_match: button("匹配队伍", { size: "pair" }).on("m_matching", {
              1: { title: "取消匹配" },
            }),
          }),
        },
      ),
      m_isPaid: controller(2),
      /** 1: a team is being looked for. */
      m_matching: controller(2),
    },
  ),
);
/**
 * `m_beaten` has no controller and is not hidden at first, so the code must set its visibility.
 * `m_group_time` can be hidden with its words while the row around it keeps its height.
 */
export type UI_VQTeamMapBossTrialView = UI<typeof UI_VQTeamMapBossTrialView>;

/**
 * The height is fixed, so the title is held to 44: heads, gap and title make 88 + 14 + 44 = 146 of
 * 190. A second line of title would not fit.
 */
const TeamRow = component(
  PACKAGE,
  "TeamRow",
  listRow(
    { height: 190, gap: 18 },
    {
      place: rankPlace(),
      team: column(
        { grow: 1, gap: 14, align: "start" },
        {
          heads: row(
            { gap: 34, padding: [0, 14] },
            { m_head0: playerHead(88), m_head1: playerHead(88), m_head2: playerHead(88) },
          ),
          m_title: heading("", { fontSize: 34, maxWidth: 480, maxHeight: 44 }),
        },
      ),
      harm: column(
        { gap: 2, align: "end" },
        { words: note("伤害"), m_score: heading("", { color: qualities[5].onPaper }) },
      ),
    },
  ),
);
export type TeamRow = UI<typeof TeamRow>;

/**
 * The list reaches 6 beyond its stack on all sides and its padding takes the same 6 back, so the
 * rows stay in line with the sheet. `m_empty` lies in the same stack and appears at `m_isEmpty` 1,
 * which does not hide the list. The middle part grows, which keeps `m_own` below it.
 */
export const UI_VQTeamMapBossRankView = component(
  PACKAGE,
  "VQTeamMapBossRankView",
  group(
    { inset: 0 },
    {
      m_bg: loader("", { inset: 0, bleed: true, fill: "cover" }),
      sheet: sheetOverDeck(
        { top: 420, height: undefined },
        {
          middle: stack(
            { fillX: true, grow: 1 },
            {
              m_list: list(TeamRow, { inset: -6, padding: 6, gap: 14, virtual: true }),
              m_empty: emptyList("还没有哪一队来过", "第一队最响").shownOn("m_isEmpty", 1),
            },
          ),
          m_own: note(""),
        },
      ),
      m_isEmpty: controller(2),
    },
  ),
);
export type UI_VQTeamMapBossRankView = UI<typeof UI_VQTeamMapBossRankView>;

/**
 * The order of members is the order of drawing: what is put into `m_loadPos` covers the night
 * colour but stays under title, currencies and tabs. Moving the holder further down would let a
 * page cover the tabs.
 */
export const UI_VQTeamMapBossMainView = component(
  PACKAGE,
  "VQTeamMapBossMainView",
  screen({
    night: shape("#122A38", { inset: 0 }),
    m_loadPos: holder({ inset: 0 }),
    m_pageTitle: pageTitle("地图首领", { left: 36, top: 78 }),
    m_top: currencyList(),
    deck: deck({
      tabs: deckTabs("m_tab", { m_tab0: "讨伐", m_tab1: "排行" }),
    }),
  }),
);
/**
 * Nothing here connects `m_tab` with `m_loadPos`; the code that owns the view has to exchange the
 * page when the tab changes.
 */
export type UI_VQTeamMapBossMainView = UI<typeof UI_VQTeamMapBossMainView>;
