import { veils } from "../../../../art/parts";
import type { SignKey } from "../../../../art/things";
import {
  column,
  component,
  controller,
  group,
  list,
  row,
  shape,
  stack,
  type UI,
  UIButton,
} from "../../../../engine";
import {
  bottomPage,
  caption,
  chip,
  entrance,
  icon,
  noteOnDark,
  onDark,
  part,
  progressBar,
  reddot,
  roundButton,
  screen,
  sign,
  widget,
} from "../VQCommon";
import { besideColumn, lock } from "../VQMainFunction";
import { PACKAGE } from "./drawings";

const BAR = 216;
const CHAT = 78;
const ABOVE_TASK = 830;
/** A page's chip lies on the foot of its picture: over the bar's edge a thumb would meet the chat's line. */
const CHIP = { centerX: 0, top: 80 };

const tab = (title: string, name: SignKey) => bottomPage(title, name, lock({ right: 40, top: 84 }));
export type PageTab = UI<ReturnType<typeof tab>>;

const bubble = (title: string) =>
  widget("PageBubble", stack(CHIP, { word: chip(title, "gold") }), UIButton);

const CampsiteBox = component(
  PACKAGE,
  "CampsiteBox",
  stack({
    m_btn: tab("营地", "camp"),
    m_qipao: bubble("可领取").shownOn("m_ctr_qipao", 1),
    m_ctr_qipao: controller(2),
  }),
);

/** `m_c2`: 1 while a boss waits in the world. */
const WorldButton = bottomPage("探险", "compass", {
  gate: group({ inset: 0 }, lock({ right: 40, top: 84 })),
  boss: chip("首领", "red", CHIP).shownOn("m_c2", 1),
  m_c2: controller(2),
});

/** `m_ctr_qipao`: 1 while the player could join a guild. */
const GuildButton = bottomPage("探宝团", "guild", {
  ...lock({ right: 40, top: 84 }),
  m_qipao: chip("找个团", "gold", CHIP).shownOn("m_ctr_qipao", 1),
  m_ctr_qipao: controller(2),
});

export const HintBubble = component(
  PACKAGE,
  "HintBubble",
  stack({ width: 68, height: 68 }, { bg: part("medal", { inset: 0 }), m_icon: icon("", 50) }),
);

const BackGroup = component(
  PACKAGE,
  "BackGroup",
  row(
    { gap: 12 },
    {
      // Two by two: the background fights lie at the left.
      m_list_bubble: list(HintBubble, {
        columns: 2,
        gap: 8,
        lineGap: 8,
        justify: "end",
        scroll: false,
      }),
      seat: stack({
        m_btnBack: roundButton({ sign: "camp" }),
        m_red_back: reddot("dot", 14),
      }).shownOn("m_way", 1),
      m_way: controller(2),
    },
  ),
);

/** `m_state`: 0 it runs, 1 won, 2 lost. */
export const BgFightItem = component(
  PACKAGE,
  "BgFightItem",
  column(
    { width: 330, gap: 2, padding: [14, 26, 18, 26], align: "stretch" },
    {
      bg: part("taskLine", { inset: 0 }).on("m_state", { 1: { state: "done" } }),
      m_title: caption("", { align: "left", fillX: true }),
      m_subtitle: noteOnDark("", { fontSize: 30, fillX: true }),
      m_progress: progressBar("jade", { width: 278, height: 24 }),
      won: chip("胜", "gold", { right: -8, top: -12 }).shownOn("m_state", 1),
      lost: chip("败", "dark", { right: -8, top: -12 }).shownOn("m_state", 2),
      m_state: controller(3),
    },
  ),
  UIButton,
);
export type BgFightItem = UI<typeof BgFightItem>;

export const UI_ChatLine = component(
  PACKAGE,
  "ChatLine",
  row(
    { height: CHAT, gap: 18, padding: [0, 24, 8, 24] },
    {
      bg: shape(veils.strip.colour, { inset: 0, alpha: veils.strip.alpha }),
      m_channel: chip("世界", "azure"),
      m_popGroup: row(
        { gap: 10 },
        { title: chip("答题", "gold"), m_time: caption("", { color: onDark.value }) },
      ).shownOn("m_c1", 1),
      m_content: noteOnDark("", { grow: 1, color: onDark.second, markup: true }),
      friends: stack(
        { width: 44, height: 44 },
        { picture: sign("friends", 44), m_friendRed: reddot("dot", 2) },
      ),
      letters: stack(
        { width: 44, height: 44 },
        { picture: sign("chat", 44), m_personalRed: reddot("dot", 2) },
      ),
      guild: stack(
        { width: 44, height: 44 },
        { picture: sign("guild", 44), m_guildRed: reddot("dot", 2) },
      ),
      calls: stack(
        { width: 44, height: 44 },
        { picture: sign("notice", 44), m_callRed: reddot("dot", 2) },
      ),
      arrow: sign("right", 36, { color: onDark.note }),
      m_c1: controller(2),
    },
  ),
  UIButton,
).with({ pressScale: 1 });
export type UI_ChatLine = UI<typeof UI_ChatLine>;

/** `m_c1`: 0 the pages, 2 the same in the guild's world, 4 in a boss chapter, with the way back to the camp. */
export const UI_VQMainBottomView = component(
  PACKAGE,
  "VQMainBottomView",
  screen({
    overScene: group(
      { inset: 0 },
      {
        m_bgFightList: list(BgFightItem, {
          left: 300,
          bottom: ABOVE_TASK,
          gap: 12,
          scroll: false,
          // There it has the middle: armies and finds are listed at both sides.
        }).on("m_c1", { 2: { left: 440, bottom: 620 } }),
        m_btn_yt: entrance("支线塔", "signpost", undefined, {
          ...besideColumn(1),
          visible: false,
        }).shownOn("m_c1", 0),
        /** Members gather for a march. */
        m_btn_mass: entrance("集结", "rally", undefined, {
          ...besideColumn(2),
          visible: false,
        }).shownOn("m_c1", 0),
        /** The hints of quick exploration, and in a boss chapter the way back to the camp. */
        m_btnBack: BackGroup.with({ right: 170, bottom: ABOVE_TASK }).shownOn("m_c1", 0, 4),
      },
    ).shownOn("m_menu", 0),
    /** The map's names pass beneath the line unseen. */
    overMap: shape(veils.strip.colour, { left: 0, right: 0, bottom: BAR, height: CHAT }).shownOn(
      "m_c1",
      2,
    ),
    m_chatLine: UI_ChatLine.with({ left: 0, right: 0, bottom: BAR }),
    pages: row(
      { left: 0, right: 0, bottom: 0, height: BAR, justify: "around" },
      {
        bar: part("pagesBar", { inset: 0, bleed: "bottom" }),
        m_box_campsite: CampsiteBox,
        m_petBtn: tab("灵兽", "pets"),
        m_worldBtn: WorldButton,
        m_guildBtn: GuildButton,
        m_playBtn: tab("玩法", "arena"),
      },
    ),
    m_selectFunction: controller(5),
    m_c1: controller(5),
    /** 1 while the main view's menu or a notice lies over its scene: the bar is above both. */
    m_menu: controller(2),
  }),
);
export type UI_VQMainBottomView = UI<typeof UI_VQMainBottomView>;
