/*
 * Lays out the fight for a treasure in two steps: a dialog that shows both sides before the fight,
 * and a full screen that tells how it ended. Both are trees of parts filled by name, and numbered
 * controllers choose which parts are seen. The result screen nests a verdict with a controller of
 * its own beside the one that opens the list of shortcuts, so a loss is told in two places. Sizes
 * shared by the shortcut row and its list come from WAY, which keeps the two in step.
 */
import {
  column,
  component,
  controller,
  group,
  holder,
  list,
  loader,
  row,
  transition,
  type UI,
} from "../../../engine";
import {
  banner,
  button,
  buttonRow,
  caption,
  chosenName,
  dialogFrame,
  dim,
  ground,
  heading,
  headingOnDark,
  icon,
  lines,
  listRow,
  note,
  noteOnDark,
  numberText,
  paragraph,
  playerHead,
  rewardList,
  screen,
} from "./VQCommon";
import { closingHint } from "./VQCommon/showcase";

const PACKAGE = "VQTreasureBattle";
/**
 * WAYS_HEIGHT is worked out from these: 4.5 * 150 + 4 * 14 = 731. Four rows with their gaps take
 * 656, and the 75 left over show about half of the fifth.
 */
const WAY = { height: 150, gap: 14 };
/** Half a row more than fits tells that the list goes on. */
const WAYS_HEIGHT = 4.5 * WAY.height + 4 * WAY.gap;
/** What the dim layer leaves of the screen behind it. */
const NIGHT = "#07131C";

/**
 * The power texts stand under their fighters: m_own has its middle at 60 + 110 = 170, which is 240
 * left of the scene's middle at 410, and m_other has its middle at 650, 240 to the right. The
 * rival is mirrored by scaleX -1, and the pivot of 0.5 keeps him in his place while he is turned.
 */
export const UI_VQTreasureBattleView = component(
  PACKAGE,
  "VQTreasureBattleView",
  dialogFrame(
    { title: "夺宝战" },
    {
      scene: group(
        { width: 820, height: 480 },
        {
          ground: loader("dynamic/difeng/bg/open.png", { inset: 0 }),
          chest: icon("dynamic/prop/chest4.png", 220, { centerX: 0, top: 190 }),
          m_own: holder({ x: 60, y: 130, width: 220, height: 290 }),
          m_other: holder({ x: 540, y: 130, width: 220, height: 290, pivot: 0.5, scaleX: -1 }),
          m_ownPower: numberText("", { centerX: -240, top: 426 }),
          m_otherPower: numberText("", { centerX: 240, top: 426 }),
          m_otherName: caption("", { ...chosenName, centerX: 240, top: 36, maxWidth: 300 }),
        },
      ),
      m_words: paragraph("", { align: "center" }),
      m_rewards: rewardList({ side: 132 }),
      foot: buttonRow({
        m_btn_later: button("等会儿", { kind: "secondary", size: "pair" }),
        m_btn_fight: button("争夺", { size: "pair" }),
      }).shownOn("m_c1", 1),
      /** 1 while a rival waits. */
      m_c1: controller(2),
    },
  ),
);
export type UI_VQTreasureBattleView = UI<typeof UI_VQTreasureBattleView>;

/**
 * Page 0 is a win and page 1 a loss, which also fades m_img_win to 0.15. That picture is 700 high
 * in a group of 240, so it spreads behind its neighbours without pushing them apart.
 */
const Verdict = component(
  PACKAGE,
  "Verdict",
  group(
    { width: 1080, height: 240, touchable: false },
    {
      m_img_win: loader("", { centerX: 0, centerY: 0, width: 700, height: 700 }).on("m_c1", {
        1: { alpha: 0.15 },
      }),
      won: banner("夺宝成功", "win", { left: 0, right: 0, centerY: 0 }).shownOn("m_c1", 0),
      lost: banner("夺宝失败", "lose", { left: 0, right: 0, centerY: 0 }).shownOn("m_c1", 1),
      m_c1: controller(2),
    },
  ),
);

const Shortcut = component(
  PACKAGE,
  "Shortcut",
  listRow(
    { height: WAY.height },
    {
      m_icon: icon("", 96),
      words: lines({ m_title: heading(), m_desc: note() }),
      m_btn_goto: button("前往", { size: "row", kind: "secondary" }),
    },
  ),
);

/**
 * The m_c1 here is not the one inside m_desc: this one opens m_list_beStrong on page 1, the other
 * picks the banner. m_t0 scales m_body from 0.7 around its middle, thanks to the pivot, and leaves
 * the mask and m_bg1 still.
 */
export const UI_VQTreasueBattleSettlementView = component(
  PACKAGE,
  "VQTreasueBattleSettlementView",
  screen({
    m_mask: dim(0.94),
    m_bg1: loader("", { inset: 0, fill: "cover", touchable: false }),
    m_body: column(
      { centerX: 0, centerY: -60, gap: 30, pivot: 0.5 },
      {
        m_desc: Verdict,
        rival: ground(
          "strip",
          { layout: "row", width: 760, padding: [20, 48], gap: 28 },
          {
            m_playerHeadIcon: playerHead(),
            words: column(
              { grow: 1, align: "start" },
              {
                m_lab_playerName: headingOnDark("", { maxWidth: 480, maxHeight: 56 }),
                m_lab_ganggang: noteOnDark("", { maxWidth: 480, maxHeight: 48 }),
                m_lab_power: noteOnDark(),
              },
            ),
          },
        ),
        m_words: caption("", { maxWidth: 760 }),
        m_box: column(
          { gap: 4, touchable: false },
          { m_container_rwdBox: icon("", 240), m_lab_rwdBoxName: caption() },
        ),
        rewards: row({ height: 150 }, { m_list_reward: rewardList({ side: 144 }) }),
        m_list_beStrong: list(Shortcut, {
          width: 936,
          height: WAYS_HEIGHT,
          padding: 6,
          gap: WAY.gap,
        })
          .setup((ways) => {
            // The list lies straight on the dimmed screen and not on a panel, so its marks take
            // the dark colour as their ground.
            ways.marks.ground = NIGHT;
          })
          .shownOn("m_c1", 1),
      },
    ),
    hint: closingHint(),
    m_c1: controller(2),
    m_t0: transition([
      { target: "m_body", duration: 0.3, from: { scale: 0.7, alpha: 0 }, ease: "backOut" },
    ]),
  }),
);
export type UI_VQTreasueBattleSettlementView = UI<typeof UI_VQTreasueBattleSettlementView>;
