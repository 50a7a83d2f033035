/*
 * Declares the dialogs and panels that open over a fight: the question before leaving, a guide of
 * three pages, the effects on one unit, and a window with the state of both sides. They hold
 * layout and fixed wording only; names, bars, icons and lists begin empty and are filled from
 * outside. The rows carry their own controllers, so filling a row means setting its texts and then
 * the page that picks its chips or its look. In the window lists are nested: each unit's row has a
 * list of buff badges of its own.
 */
import type { SignKey } from "../../../../art/things";
import { column, component, controller, list, row, stack, type UI } from "../../../../engine";
import {
  bodyOnDark,
  button,
  buttonRow,
  chip,
  dialogFrame,
  heading,
  headingOnDark,
  icon,
  inset,
  lines,
  listRow,
  medal,
  note,
  noteOnDark,
  numberText,
  onDark,
  onPaper,
  paragraph,
  paragraphOnDark,
  playerHead,
  progressBar,
  question,
  screen,
  sign,
  tabs,
  tipFrame,
  TYPE_SIGNS,
  windowFrame,
} from "../VQCommon";
import { PACKAGE } from "./header";

/**
 * Leaving loses the fight, as the question says, so the button that confirms is styled as the
 * dangerous one and the one that stays is secondary. The dialog only offers the two buttons; what
 * they do is attached by whoever opens it.
 */
export const UI_VQBattleExitItemView = component(
  PACKAGE,
  "VQBattleExitItemView",
  dialogFrame(
    { title: "退出战斗" },
    {
      ask: question("现在退出，这一场就算输了。\n确定要退出吗？", { margin: [40, 0] }),
      foot: buttonRow({
        m_btn_cancel: button("取消", { kind: "secondary", size: "pair" }),
        m_btn_ok: button("确定", { kind: "danger", size: "pair" }),
      }),
    },
  ),
);
export type UI_VQBattleExitItemView = UI<typeof UI_VQBattleExitItemView>;

/**
 * A picture with its name below, for the guide's first two pages. The picture and the title are
 * passed separately, so nothing checks that they belong together.
 */
const taught = (name: SignKey, title: string) =>
  column({ gap: 6 }, { face: medal(name, 150), title: heading(title) });
/**
 * A function and not a constant, because the guide's first row needs two arrows and each call
 * gives a new one.
 */
const arrow = () => sign("arrowRight", 72, { color: onPaper.warning });
/**
 * The framed explanation, one to each page of the guide. The text goes on unchanged, so line
 * breaks and colour tags written in it reach the paragraph.
 */
const lesson = (text: string) => inset({}, { text: paragraph(text, { align: "center" }) });
/**
 * Taken by position: the names of the kinds are written by hand in the guide, so another order in
 * `TYPE_SIGNS` would put a wrong picture over a name. The order also carries the lesson, since
 * each arrow points from the winner to the loser: first beats second, second beats third. That the
 * third beats the first is told only by the text below.
 */
const [beast, machine, spirit] = TYPE_SIGNS;

/** Its page is the second value of a main level's `battleGuide`. */
export const UI_VQBattleGuideView = component(
  PACKAGE,
  "VQBattleGuideView",
  dialogFrame(
    { title: "打架小抄" },
    {
      kinds: row(
        { gap: 20, margin: [16, 0, 0, 0] },
        {
          first: taught(beast, "百兽"),
          beats: arrow(),
          second: taught(machine, "神机"),
          beatsToo: arrow(),
          third: taught(spirit, "古灵"),
        },
      ).shownOn("m_page", 0),
      whoBeats: lesson(
        `百兽克神机，神机克古灵，古灵又克百兽。\n打自己克的对手，伤害提高[color=${onPaper.gain}]25%[/color]。\n百兽的本事属火，神机属冰，古灵属风。`,
      ).shownOn("m_page", 0),
      tooSlow: note("嫌打得慢？点下面的倍数就能加速。").shownOn("m_page", 0),
      places: row(
        { gap: 120, margin: [16, 0, 0, 0] },
        { back: taught("arena", "后排输出"), front: taught("team", "前排挨打") },
      ).shownOn("m_page", 1),
      whoStands: lesson(
        "对手先打得着的是前排，皮厚的往前站。\n站位可以在阵容里换，换了马上就算数。",
      ).shownOn("m_page", 1),
      rage: progressBar("gold", { width: 560, height: 44, margin: [30, 0, 10, 0] })
        .with({ value: 100 })
        .shownOn("m_page", 2),
      whenFull: lesson(
        "出手和挨打都会攒怒气，就是头顶那条黄的。\n攒满了，灵兽自己会放绝技。",
      ).shownOn("m_page", 2),
      m_btn_ok: button("记住了"),
      m_page: controller(3),
    },
  ),
);
export type UI_VQBattleGuideView = UI<typeof UI_VQBattleGuideView>;

/** `m_type` has the pages of `UIBuffType`. */
const BuffLine = component(
  PACKAGE,
  "BuffLine",
  row(
    { fillX: true, gap: 20, align: "start" },
    {
      m_icon: icon("", 80),
      words: column(
        { grow: 1, align: "start", gap: 2 },
        {
          top: row(
            { fillX: true, gap: 12 },
            {
              m_title: bodyOnDark("", { color: onDark.value }),
              special: chip("特殊", "gold").shownOn("m_type", 0),
              status: chip("状态", "azure").shownOn("m_type", 1),
              negative: chip("减益", "red").shownOn("m_type", 2),
              positive: chip("增益", "jade").shownOn("m_type", 3),
              m_rounds: noteOnDark("", { grow: 1, align: "right" }),
            },
          ),
          m_desc: paragraphOnDark("", { fontSize: 30 }),
        },
      ),
      m_type: controller(4),
    },
  ),
);

/** Over the deck, so that the field stays free for the next tap. */
export const UI_VQActorInfoView = component(
  PACKAGE,
  "VQActorInfoView",
  screen({
    m_tip: tipFrame(
      { tall: true, width: 960, centerX: 0, bottom: 60 },
      {
        m_head: playerHead(150),
        words: column(
          { grow: 1, align: "start", gap: 14 },
          {
            m_name: headingOnDark("", { fillX: true }),
            m_hp: progressBar("jade", { width: 640, height: 40 }),
          },
        ),
      },
      {
        m_none: noteOnDark("身上没有任何效果"),
        m_list: list(BuffLine, { fillX: true, maxHeight: 480, gap: 18 }),
      },
    ).with({ opaque: true }),
  }),
);
export type UI_VQActorInfoView = UI<typeof UI_VQActorInfoView>;

/**
 * The number hangs 4 past the right edge and 6 past the lower one. The padding of 6 in the unit's
 * list leaves room for that.
 */
const BuffBadge = component(
  PACKAGE,
  "BuffBadge",
  stack(
    { width: 64, height: 64 },
    { m_icon: icon("", 64), m_title: numberText("", { right: -4, bottom: -6 }) },
  ),
);

/**
 * `m_state` drives the whole row: on "dead" the frame turns to its "done" look through `follows`,
 * the portrait goes grey, and a chip takes the place of the life bar. The page names in `follows`
 * must match those of the controller. The badges and the note for no effects do not depend on it
 * and are set separately.
 */
const UnitRow = component(
  PACKAGE,
  "UnitRow",
  listRow(
    { follows: { m_state: { alive: "normal", dead: "done" } } },
    {
      m_head: playerHead(124).on("m_state", { dead: { grayed: true } }),
      words: lines({
        top: row(
          { fillX: true, gap: 16 },
          {
            m_title: heading("", { grow: 1 }),
            m_hp: progressBar("jade", { width: 330, height: 40 }).shownOn("m_state", "alive"),
            dead: chip("已倒下", "dark").shownOn("m_state", "dead"),
          },
        ),
        m_buffs: list(BuffBadge, { layout: "row", gap: 12, fillX: true, padding: 6 }),
        m_none: note("没有效果"),
      }),
      m_state: controller("alive", "dead"),
    },
  ),
);

/**
 * There is one list for both tabs, and it does not react to `m_camp` by itself, so a change of
 * side means filling it anew. With `grow: 1` it takes the height that the tabs and the hint leave
 * in the window.
 */
export const UI_VQBattleInfoView = component(
  PACKAGE,
  "VQBattleInfoView",
  windowFrame(
    { title: "战况", height: 1580 },
    {
      tabs: tabs("m_camp", { m_tab_blue: "我方", m_tab_red: "敌方" }),
      m_list: list(UnitRow, { width: 936, grow: 1, gap: 14, padding: 6 }),
      hint: note("点击一行，查看身上的效果"),
    },
  ),
);
export type UI_VQBattleInfoView = UI<typeof UI_VQBattleInfoView>;
