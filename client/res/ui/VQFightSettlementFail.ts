/*
 * Builds the view after a lost fight, which shows the player ways to grow stronger. Under the
 * banner stands the player's title level with its progress, and below it a tree of two kinds of
 * row: a heading that folds and the entries under it. Loss is the sole outcome here, so banner,
 * light and closing hint hang on no controller. The hero and his dog come from the view for the
 * ordinary settlement, and the unveiling finds them and the band by their member names, which must
 * therefore stay as they are.
 */
import { component, controller, group, row, stack, tree, type UI } from "../../../engine";
import {
  banner,
  button,
  chip,
  cost,
  dim,
  entrance,
  ground,
  heading,
  headingOnDark,
  icon,
  lines,
  listRow,
  note,
  onPaper,
  part,
  progressBar,
  screen,
  sign,
  fixedRow,
} from "./VQCommon";
import { closingHint, unveiling } from "./VQCommon/showcase";
import { figures } from "./VQFightSettlement";

const PACKAGE = "VQFightSettlementFail";

/** The emblem of the player's title level, in a medal. */
export const titleEmblem = (side: number) =>
  stack({ ring: part("medal", { width: side, height: side }), m_lvIcon: icon("", side * 0.72) });

/**
 * The heading of a branch, the first of the two kinds handed to the tree. Both signs lie on the
 * same spot at the right, and "expanded" shows one at a time: down at 0 for shut, up at 1 for
 * open. The signs are placed by their edge and not by the row, so they keep their place however
 * long the title is.
 */
const VQFightSettlementFailItem1 = component(
  PACKAGE,
  "VQFightSettlementFailItem1",
  row(
    { width: 924, height: 108, gap: 20, padding: [0, 44], opaque: true },
    {
      bg: part("plaque", { inset: 0 }),
      m_icon: icon("", 72),
      m_title: headingOnDark(),
      m_hot: chip("可提升", "gold"),
      shut: sign("down", 52, { right: 44, centerY: 0 }).shownOn("expanded", 0),
      open: sign("up", 52, { right: 44, centerY: 0 }).shownOn("expanded", 1),
      expanded: controller(2),
    },
  ),
);

/**
 * An entry under a heading. One switch does two things: at "now" the row takes its "new" look and
 * the red chip appears, so the two can't disagree. At "listed" it has neither. The height is fixed
 * while the width fills what the tree offers.
 */
export const VQFightSettlementFailItem2 = component(
  PACKAGE,
  "VQFightSettlementFailItem2",
  listRow(
    { height: 150, fillX: true, follows: { m_state: { now: "new" } } },
    {
      m_icon: icon("", 96),
      words: lines(
        {
          m_title: heading(),
          about: row(
            { gap: 16 },
            {
              hot: chip("推荐", "red").shownOn("m_state", "now"),
              m_desc: note(),
              m_cost: cost().with({ zoom: 0.78 }),
            },
          ),
        },
        { gap: 8 },
      ),
      m_btn_go: button("前往", { size: "row", width: 190, kind: "secondary" }),
      m_state: controller("listed", "now"),
    },
  ),
);
/**
 * Exported along with the component, so that an entry can be used and typed outside the tree as
 * well.
 */
export type VQFightSettlementFailItem2 = UI<typeof VQFightSettlementFailItem2>;

/**
 * The band's middle is at 1080 - 520 = 560 and the figures' feet at 480, the same 80 apart as in
 * the ordinary settlement. The tree is 936 wide with 6 of padding on each side, which leaves 924,
 * the fixed width of its headings. It may grow to 1020 before it scrolls, so it ends at 1920 at
 * the latest and leaves the last 240 of the middle free.
 */
export const UI_VQFightSettlementFailView = component(
  PACKAGE,
  "VQFightSettlementFailView",
  screen({
    m_mask: dim(0.92),
    middle: group(
      { width: 1080, height: 2160, centerX: 0, centerY: 0 },
      {
        light: part("light", { centerX: 0, y: -60, width: 900, height: 900, alpha: 0.6 }).with({
          touchable: false,
          color: "#2A5F78",
        }),
        figures: figures(480),
        m_btnFirstRecharge: entrance("首充", "firstRecharge", undefined, { right: 60, top: 220 }),
        title: fixedRow(
          { centerX: 0, y: 690 },
          {
            emblem: titleEmblem(140),
            words: lines(
              {
                m_lvName: heading(),
                m_bar: progressBar("gold", { width: 440, height: 28, titleType: "none" }),
                m_tip: note("", { color: onPaper.gain }),
              },
              { gap: 8 },
            ),
            m_btn_goto: button("提升", { size: "row", width: 190 }),
          },
        ),
        m_com_qipao: ground(
          "speechBubble",
          { right: 60, top: 640, padding: [16, 24, 30, 24] },
          { ready: note("可以晋升啦", { color: onPaper.main }) },
        ),
        m_tree: tree([VQFightSettlementFailItem1, VQFightSettlementFailItem2], {
          centerX: 0,
          y: 900,
          width: 936,
          maxHeight: 1020,
          gap: 14,
          padding: 6,
        }),
      },
    ),
    band: banner("惜败", "lose", { left: 0, right: 0, centerY: -520 }).with({
      pivot: 0.5,
      touchable: false,
    }),
    hint: closingHint(),
    unveil: unveiling("band", "figures"),
  }),
);
/**
 * The switch for the speech bubble is not in the view: m_com_qipao has no controller and has to be
 * shown or hidden by hand.
 */
export type UI_VQFightSettlementFailView = UI<typeof UI_VQFightSettlementFailView>;
