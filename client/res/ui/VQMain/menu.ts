/*
 * Builds the menu that opens over the main screen: a dimmed ground and a window with a banner and
 * a grid of entrances. The banner is a row of pages with a row of dots below it, and both lists
 * start empty, to be filled by the code that drives the menu. `UI_VQMenuComp` wraps the window and
 * holds its opening transition; `menu` is the form that the main view places.
 */
import {
  column,
  component,
  controller,
  grid,
  group,
  list,
  row,
  shape,
  transition,
  type UI,
} from "../../../../engine";
import type { VQMenuComp } from "../../../src/module/VQMain/view/menu/VQMenuComp";
import {
  countdown,
  dim,
  heading,
  icon,
  lines,
  measures,
  note,
  onPaper,
  part,
  ribbon,
  roundButton,
} from "../VQCommon";
import { gatedEntrance } from "../VQMainFunction";
import { PACKAGE } from "./drawings";

/**
 * Used for the page and for the list around it. With a gap of 0 the second page starts at exactly
 * 628, so one page fills the view; changing only one of the two would leave a strip of the
 * neighbour showing.
 */
const BANNER = { width: 628, height: 200 };

const BannerPage = component(
  PACKAGE,
  "BannerPage",
  row(
    { ...BANNER, gap: 20, padding: [0, 28] },
    {
      bg: part("row", { inset: 6 }),
      m_icon: icon("", 140),
      words: lines({
        m_title: heading(),
        m_desc: note(),
        left: row({ m_time: countdown("还剩 {time}") }),
      }),
    },
  ),
);

/**
 * A radius of 9 on a side of 18 makes the square a full circle. Page 1 of `m_c1` marks the dot
 * with the stronger colour.
 */
const BannerTab = component(
  PACKAGE,
  "BannerTab",
  group(
    { width: 18, height: 18 },
    {
      dot: shape("#CDBB97", { inset: 0, radius: 9 }).on("m_c1", { 1: { color: onPaper.main } }),
      m_c1: controller(2),
    },
  ),
);

/**
 * The banner starts hidden, so it has to be shown once there are pages for it. The fifteen
 * entrances fill four rows of four columns, the last row with three. Ribbon and close button have
 * negative offsets and jut out over the window's edge; the padding of the column does not move
 * them.
 */
export const VQMenuContent = component(
  PACKAGE,
  "VQMenuContent",
  column(
    { padding: [84, 70, 108, 70], gap: 36, opaque: true },
    {
      bg: part("window", { inset: 0 }),
      m_banner: column(
        { gap: 12, visible: false },
        {
          // Each page is as wide as the list: there is nothing to fade into.
          m_list: list(BannerPage, { ...BANNER, layout: "row", gap: 0 }).setup(
            (pages) => (pages.marks.ground = ""),
          ),
          m_tabList: list(BannerTab, { layout: "row", gap: 14, scroll: false }),
          m_page: controller(1),
        },
      ),
      entrances: grid(
        { columns: 4, gap: 60, lineGap: 76 },
        {
          m_daily: gatedEntrance("每日", "checklist"),
          m_btnActivity: gatedEntrance("活动", "lantern"),
          m_rankBtn: gatedEntrance("排行", "ranking"),
          m_btnPot: gatedEntrance("聚宝盆", "treasureBowl"),
          m_btnBoss: gatedEntrance("首领", "boss"),
          m_btnLevel: gatedEntrance("主线关", "stairs"),
          m_btnTower: gatedEntrance("主线塔", "tower"),
          m_btnContest: gatedEntrance("夺宝战", "matchUp"),
          m_btnMonthCard: gatedEntrance("特权卡", "monthlyCard"),
          m_tianTianFanLi: gatedEntrance("每日一充", "redPacket"),
          m_tianTianFanLi2: gatedEntrance("三日连充", "moneyTree"),
          m_btnMine: gatedEntrance("团矿", "mine"),
          m_btnMirage: gatedEntrance("蜃楼", "mirage"),
          m_btnGuildActivity: gatedEntrance("团活动", "drum"),
          m_btnQuestion: gatedEntrance("问卷", "question"),
        },
      ),
      ribbon: ribbon("菜单", { centerX: 0, top: -measures.ribbonRise }),
      m_closeBtn: roundButton("close", 100, { right: -18, top: -42 }),
    },
  ),
);

/**
 * The pivot at 0.9 and 0 lies near the upper right corner, so the window grows from 0.7 to full
 * size out of the side where the menu button stands.
 */
export const UI_VQMenuComp = component(
  PACKAGE,
  "VQMenuComp",
  group(
    { inset: 0 },
    {
      m_mask: dim(0.4),
      m_content: VQMenuContent.with({ right: 36, top: 420, pivotX: 0.9, pivotY: 0 }),
      m_t0: transition([
        { target: "m_content", duration: 0.22, from: { scale: 0.7, alpha: 0 }, ease: "backOut" },
      ]),
    },
  ),
);
export type UI_VQMenuComp = UI<typeof UI_VQMenuComp>;

/**
 * The same component, typed as the class that drives it, so the main view gets that class's
 * members.
 */
export const menu = UI_VQMenuComp.as<VQMenuComp>();
