/** What the map tells of a cell that is tapped. */
import {
  type BoxOptions,
  component,
  controller,
  holder,
  list,
  type Members,
  row,
  spacer,
  stack,
  type UI,
  UIButton,
} from "../../../../engine";
import {
  bodyOnDark,
  button,
  chip,
  chosenName,
  headingOnDark,
  inset,
  noteOnDark,
  paragraph,
  paragraphOnDark,
  part,
  progressBar,
  rewardList,
  roundButton,
  screen,
  sign,
  tabBox,
  tabTitle,
  tipFrame,
} from "../VQCommon";

const PACKAGE = "VQGuildWorld";
/** Above the bar, so that the cell itself stays in view. */
const BOTTOM = 400;
const PAIR = { size: "middle", grow: 1 } as const;

/** `m_c2`: 1 while it explains itself. */
const cellTip = <D extends Members>(name: string, members: D) =>
  component(PACKAGE, name, screen(targetMembers({ centerX: 0, bottom: BOTTOM }, members)));

/** Of what a team can be sent to. */
const targetMembers = <D extends Members>(place: BoxOptions, members: D) =>
  tipMembers(place, { m_lab_journey: noteOnDark("", { fillX: true }), ...members });

export const tipMembers = <D extends Members>(place: BoxOptions, members: D) => ({
  m_img_mask: holder({ inset: 0, opaque: true }),
  m_box: tipFrame(
    { tall: true, ...place },
    {
      m_figure: stack({ width: 156, height: 156 }, { m_spine: holder({ x: 78, y: 150 }) }),
      words: stack(
        { grow: 1, height: 156, align: "center", justify: "start" },
        {
          m_lab_name: headingOnDark("", { ...chosenName, fillX: true, bottom: 76, left: 0 }),
          m_lab_place: noteOnDark("", { ...chosenName, fillX: true, left: 0, top: 84 }),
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
});

/** `m_kind`: fire, ice, wind. */
const BlessingItem = component(
  PACKAGE,
  "BlessingItem",
  stack(
    { ...tabBox(230), opaque: true },
    {
      ground: part("tab", { inset: 0 }).on("m_button", { selected: { state: "selected" } }),
      m_title: tabTitle(),
      m_button: controller("up", "selected"),
    },
  ),
  UIButton,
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

/** Somebody in the mist, whom the radar has heard. `m_c1`: 1 for one who does not fight. */
export const UI_VQGuildWorldTip6 = cellTip("VQGuildWorldTip6", {
  m_list_reward: rewardList({ side: 112, maxWidth: 760 }),
  guarded: row({ fillX: true }, { m_btn_search1: button("进雾里找", PAIR) }).shownOn("m_c1", 0),
  free: row({ fillX: true }, { m_btn_search2: button("去问问路", PAIR) }).shownOn("m_c1", 1),
  m_c1: controller(2),
});
export type UI_VQGuildWorldTip6 = UI<typeof UI_VQGuildWorldTip6>;

/** A rally that is blessed with an element. */
export const UI_VQGuildWorldTip7 = cellTip("VQGuildWorldTip7", {
  m_lab_power: bodyOnDark("推荐战力 {power}"),
  m_list_reward: rewardList({ side: 112, maxWidth: 760 }),
  m_list_type: list(BlessingItem, {
    layout: "row",
    gap: 20,
    fillX: true,
    selection: "single",
    scroll: false,
  }),
  words: inset({ fillX: true, padding: [16, 24] }, { m_lab_bless: paragraph("") }),
  foot: row({ fillX: true }, { m_btn_mass: button("集结", PAIR) }),
});
export type UI_VQGuildWorldTip7 = UI<typeof UI_VQGuildWorldTip7>;

const shareAndGo = (go: string) =>
  row(
    { fillX: true, gap: 24 },
    {
      m_btn_share: button("告诉大家", { ...PAIR, kind: "secondary" }),
      m_btn_search: button(go, PAIR),
    },
  );

/** Somebody in the guild needs a hand. */
export const UI_VQGuildWorldTip8 = cellTip("VQGuildWorldTip8", {
  m_list_reward: rewardList({ side: 112, maxWidth: 760 }),
  foot: shareAndGo("去搭把手"),
});
export type UI_VQGuildWorldTip8 = UI<typeof UI_VQGuildWorldTip8>;

/** Over the whole map. The parts are put where the cell is. */
const fullTip = <D extends Members, E extends Members>(name: string, members: D, around: E) =>
  component(
    PACKAGE,
    name,
    screen({
      ...targetMembers({}, members),
      m_pos: sign("up", 90, { pivot: 0.5, color: "#FFE08A", touchable: false }),
      ...around,
      // Over the pages and the line of the chat.
      deck: row(
        { left: 0, right: 0, bottom: 0, height: 296, padding: [10, 30, 0, 30] },
        {
          ground: part("bottomBar", { inset: 0, bleed: "bottom" }),
          m_btn_back: roundButton("back"),
        },
      ),
    }),
  );

/** Something that everybody in the guild gets a part of. */
export const UI_VQGuildWorldTip9 = fullTip(
  "VQGuildWorldTip9",
  { m_list_reward: rewardList({ side: 112, maxWidth: 760 }), foot: shareAndGo("去搬回来") },
  {},
);
export type UI_VQGuildWorldTip9 = UI<typeof UI_VQGuildWorldTip9>;

/** A monster that whoever comes wears down a little more. `m_c1`: 1 once it is wounded. */
export const UI_VQGuildWorldTip10 = fullTip(
  "VQGuildWorldTip10",
  {
    m_lab_power: bodyOnDark("推荐战力 {power}"),
    m_list_reward: rewardList({ side: 112, maxWidth: 760 }),
    foot: row(
      { fillX: true, gap: 24 },
      {
        m_btn_share: button("告诉大家", { ...PAIR, kind: "secondary" }),
        m_btn_goto: button("出发", PAIR).shownOn("m_c1", 0),
        m_btn_goto2: button("补一下", PAIR).shownOn("m_c1", 1),
      },
    ),
    m_c1: controller(2),
  },
  { m_hp: progressBar("cinnabar", { width: 300, height: 36, pivot: 0.5 }) },
);
export type UI_VQGuildWorldTip10 = UI<typeof UI_VQGuildWorldTip10>;

/** What has no figure: a name, where it is, a few words, and what can be done. */
const groundTip = <H extends Members, D extends Members>(name: string, atName: H, members: D) =>
  component(
    PACKAGE,
    name,
    screen({
      m_img_mask: holder({ inset: 0, opaque: true }),
      m_box: tipFrame(
        { centerX: 0, bottom: BOTTOM, width: 640 },
        { m_lab_name: headingOnDark("", { grow: 1, ...chosenName }), ...atName },
        {
          m_lab_place: noteOnDark("", { fillX: true }),
          m_lab_desc: paragraphOnDark(""),
          gap: spacer(8),
          ...members,
        },
      ),
    }),
  );

/** `m_c1`: 0 free ground, 1 a tent. */
export const UI_VQGuildWorldTip1 = groundTip(
  "VQGuildWorldTip1",
  { m_chip: chip("", "jade").shownOn("m_c1", 1) },
  {
    m_btn_move: button("把帐篷搬来", { size: "middle", fillX: true }).shownOn("m_c1", 0),
    m_btn_look: button("去打个招呼", { size: "middle", fillX: true }).shownOn("m_c1", 1),
    m_c1: controller(2),
  },
);
export type UI_VQGuildWorldTip1 = UI<typeof UI_VQGuildWorldTip1>;

/** What belongs to another guild. */
export const UI_VQGuildWorldTip3 = groundTip(
  "VQGuildWorldTip3",
  { chip: chip("别家的", "azure") },
  { m_btn_home: button("回自家地盘", { size: "middle", fillX: true }) },
);
export type UI_VQGuildWorldTip3 = UI<typeof UI_VQGuildWorldTip3>;

/** The player's own tent. */
export const UI_VQGuildWorldTip5 = groundTip(
  "VQGuildWorldTip5",
  { m_chip: chip("", "jade") },
  { m_btn_go: button("", { size: "middle", fillX: true }) },
);
export type UI_VQGuildWorldTip5 = UI<typeof UI_VQGuildWorldTip5>;
