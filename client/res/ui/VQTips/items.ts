/*
 * Declares the boxes that open over a tapped thing, and a dialog that lists rewards. Most of them
 * pass their members to `thingTip`, which adds the mask and the head with cell, name and chips, so
 * only what differs is written here. Pages of controllers decide which parts are seen, while texts
 * and lists start empty and are filled by the code that opens the box.
 */
import {
  column,
  component,
  controller,
  holder,
  list,
  loader,
  row,
  stack,
  type UI,
  UIButton,
} from "../../../../engine";
import {
  bodyOnDark,
  button,
  buttonRow,
  dialogFrame,
  headingOnDark,
  icon,
  inset,
  itemCell,
  medal,
  noteOnDark,
  onDark,
  paragraphOnDark,
  part,
  question,
  rewardList,
  roundButton,
} from "../VQCommon";
import { amountSlider } from "./AmountSlider";
import {
  description,
  PACKAGE,
  subheading,
  thingTip,
  tipButton,
  tipRow,
  valueList,
  ways,
} from "./box";

/**
 * One option with its own counter. The left margin of -12 takes back half of the row's padding of
 * 24, so the cell starts 12 from the edge, close to the 10 left above and below it by 132 - 112.
 * The count is as wide as each button, which keeps the buttons still when it gains a digit.
 */
export const OptionItem = component(
  PACKAGE,
  "OptionItem",
  tipRow(132, {
    m_item: itemCell(112).with({ margin: [0, 0, 0, -12] }),
    words: column(
      { grow: 1, gap: 4, align: "start" },
      {
        m_title: bodyOnDark("", { fillX: true, fontSize: 34 }),
        m_stock: noteOnDark("", { fontSize: 30 }),
      },
    ),
    steps: row(
      { gap: 8 },
      {
        m_less: roundButton("less", 76),
        m_count: headingOnDark("0", { width: 76, align: "center", minFontSize: 0 }),
        m_more: roundButton("more", 76),
      },
    ),
    m_quick: button("最大", { kind: "plain", width: 132, height: 76 }),
  }),
);
export type OptionItem = UI<typeof OptionItem>;

/** Things in a box, under what becomes of them. */
const Contents = component(
  PACKAGE,
  "Contents",
  column(
    { fillX: true, gap: 8 },
    {
      m_title: subheading(""),
      m_list: list(itemCell(112), {
        columns: 6,
        gap: 18,
        fillX: true,
        padding: 4,
        maxHeight: 260,
      }),
    },
  ),
);
/**
 * `m_contents` and `m_finds` are both of this type, and each has its own `m_title` and `m_list`.
 */
export type Contents = UI<typeof Contents>;

/** Pages of `m_style`: 0 one button that leads on, 1 an amount to use, 2 no button, 4 options to choose. */
export const UI_VQTipsNormalView = component(
  PACKAGE,
  "VQTipsNormalView",
  thingTip({
    m_desc: description(),
    m_desc2: paragraphOnDark("", { color: onDark.note }),
    m_expiry: noteOnDark("", { fillX: true, color: onDark.lacking }),
    m_contents: Contents,
    m_finds: Contents,
    options: column(
      { fillX: true, gap: 8 },
      {
        m_selected: subheading("已选 {count} / {max}"),
        m_optionList: list(OptionItem, { fillX: true, gap: 8, maxHeight: 630, virtual: true }),
      },
    ).shownOn("m_style", 4),
    ways: ways(),
    m_amount: amountSlider({ dark: true, margin: [12, 0, 0, 0] }).shownOn("m_style", 1),
    foot: buttonRow(
      { m_btn_source: tipButton("来源", "blue"), m_btn_use: tipButton("使用") },
      { gap: 20, margin: [8, 0, 0, 0] },
    ).shownOn("m_style", 0, 1, 4),
    m_style: controller(5),
  }),
);
/**
 * `m_style` governs the options, the amount and the buttons. The ways are independent of it and
 * follow `m_hasWay`, so they can accompany every style.
 */
export type UI_VQTipsNormalView = UI<typeof UI_VQTipsNormalView>;

/**
 * Two lists of values, the second under a title that is set at run time. Neither list scrolls, so
 * the box grows with its lines.
 */
export const UI_VQTipsEquipView = component(
  PACKAGE,
  "VQTipsEquipView",
  thingTip({
    m_baseList: valueList(),
    m_affixTitle: subheading(""),
    m_affixList: valueList(),
    m_privileges: paragraphOnDark("", { fontSize: 34, color: onDark.gain }),
  }),
);
export type UI_VQTipsEquipView = UI<typeof UI_VQTipsEquipView>;

/** A figure stands on the lower edge of this. */
const stand = (height: number) => holder({ width: 400, height, margin: [0, 0, 16, 0] });

/**
 * A medal with its name, tappable as a whole. The name may be 216 wide, which is the 180 of the
 * column plus the 18 that the negative margin gives on each side; change the two together.
 */
export const SkillButton = component(
  PACKAGE,
  "SkillButton",
  column(
    { width: 180, gap: 4, opaque: true },
    {
      m_icon: medal(undefined, 124),
      // A long name reaches into the gaps beside its medal.
      m_title: noteOnDark("", { maxWidth: 216, margin: [0, -18], color: onDark.second }),
    },
  ),
  UIButton,
);

/**
 * Four in a line take 4 × 180 + 3 × 20 = 780. It doesn't scroll by itself, so further lines make
 * it higher.
 */
const skillButtons = () =>
  list(SkillButton, { columns: 4, gap: 20, lineGap: 8, fillX: true, scroll: false });

/**
 * The figure stands above the description, in a holder of 300, and the skills come last.
 */
export const UI_VQTipsPetView = component(
  PACKAGE,
  "VQTipsPetView",
  thingTip({
    m_spine: stand(300),
    m_desc: description(),
    m_skills: subheading("技能"),
    m_skillList: skillButtons(),
  }),
);
export type UI_VQTipsPetView = UI<typeof UI_VQTipsPetView>;

/**
 * Figure and skills stand side by side here, so the usual sizes are overridden: each half is 380
 * wide, and for the skills that is two buttons and a gap, 2 × 180 + 20. `fillX` has to be turned
 * off, or the list would ask for the whole row.
 */
export const UI_VQTipsHQFragView = component(
  PACKAGE,
  "VQTipsHQFragView",
  thingTip({
    lamp: row(
      { fillX: true },
      {
        m_spine: stand(280).with({ width: 380 }),
        m_skillList: skillButtons().with({ fillX: false, width: 380 }),
      },
    ),
    m_desc: description(),
    top: subheading("满级属性"),
    m_attrList: valueList(),
    ways: ways(),
  }),
);
export type UI_VQTipsHQFragView = UI<typeof UI_VQTipsHQFragView>;

/**
 * The first of three row kinds that `m_descList` mixes. Its text is `m_desc`, while the skill row
 * calls its own `m_skill`, so code that fills a row must know its kind.
 */
export const SpecialDesc = component(
  PACKAGE,
  "desc",
  column({ fillX: true }, { m_desc: description() }),
);
/**
 * Holds a list within a list. The inner one doesn't scroll, which leaves scrolling to `m_descList`
 * around it.
 */
export const SpecialProp = component(
  PACKAGE,
  "prop",
  column({ fillX: true, gap: 8 }, { owned: subheading("拥有属性"), m_list: valueList() }),
);
/**
 * Here the skill is a text under a heading, not a row of buttons as in the pet's box.
 */
export const SpecialSkill = component(
  PACKAGE,
  "skill",
  column({ fillX: true, gap: 8 }, { skill: subheading("技能"), m_skill: description() }),
);

/**
 * One box for four kinds of thing. `m_type` names the one picture or figure to be seen, so it must
 * agree with the member that is filled. The rows below are chosen freely from the three kinds, up
 * to a height of 800. `m_btn_look` follows no page and stays hidden until it is made visible.
 */
export const UI_VQTipsSpecialView = component(
  PACKAGE,
  "VQTipsSpecialView",
  thingTip({
    show: stack(
      { fillX: true, padding: 24 },
      {
        ground: part("tipLine", { inset: 0, state: "selected" }),
        m_titleIcon: loader("", { width: 520, height: 160 }).shownOn("m_type", "title"),
        m_role: stand(400).shownOn("m_type", "role"),
        m_friendship: stand(400).shownOn("m_type", "friendship"),
        m_medal: icon("", 240).shownOn("m_type", "medal"),
      },
    ),
    m_descList: list([SpecialDesc, SpecialProp, SpecialSkill], {
      fillX: true,
      gap: 8,
      maxHeight: 800,
    }),
    /** For a look that waits in the bag to be activated. */
    m_btn_look: button("去时装阁", { kind: "blue", size: "middle", visible: false }),
    m_type: controller("title", "role", "friendship", "medal"),
  }),
);
export type UI_VQTipsSpecialView = UI<typeof UI_VQTipsSpecialView>;

/**
 * A plain dialog rather than a `thingTip`. The frame is asked for without its close button, so
 * `m_btn_confirm` is the button that ends it. Three lines of rewards take 3 × 144 + 2 × 24 = 480
 * and fit the limit of 560; a fourth doesn't.
 */
export const UI_TipsItemView = component(
  PACKAGE,
  "TipsItemView",
  dialogFrame(
    { title: "提示", close: false },
    {
      m_context: question(),
      rewards: inset(
        {},
        {
          m_list: rewardList({
            side: 144,
            layout: "flow",
            gap: 24,
            justify: "center",
            fillX: true,
            maxHeight: 560,
          }),
        },
      ),
      m_btn_confirm: button("确定", { size: "pair" }),
    },
  ),
);
export type UI_TipsItemView = UI<typeof UI_TipsItemView>;
