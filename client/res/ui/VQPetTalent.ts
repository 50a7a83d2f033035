/** The talents of a starred pet: its page, the change of way, the total, and the reset. */
import {
  column,
  component,
  controller,
  group,
  holder,
  list,
  loader,
  row,
  stack,
  transition,
  type UI,
  UIButton,
} from "../../../engine";
import {
  banner,
  body,
  button,
  buttonRow,
  chip,
  dialogFrame,
  entrance,
  ground,
  heading,
  icon,
  inset,
  lines,
  medal,
  note,
  onPaper,
  pageSheet,
  paragraph,
  part,
  plaque,
  question,
  reddot,
  rewardList,
  roundButton,
  screen,
  sectionTitle,
  sign,
  strip,
  tick,
  valueLine,
  widget,
} from "./VQCommon";
import { petIcon } from "./VQPet";
import { petCostList } from "./VQPetCost";

const PACKAGE = "VQPetTalent";
/**
 * Placement shared by the two stage groups here. It has the same size and centring as the stages
 * of the other pet pages, so coordinates such as top 240 for the side buttons mean the same place
 * on each.
 */
const STAGE = { width: 1080, height: 2160, centerX: 0, centerY: 0 };
/**
 * Half a breath of the ring: 0.9 seconds to grow and fade, 0.9 to return, 1.8 in total.
 */
const PULSE_SECONDS = 0.9;
/**
 * Used by the choice sheet and by the sheet of the transition page, so the sheet keeps its height
 * when one gives way to the other. The cards above the choice sheet are placed from it too.
 */
export const CHOICE_SHEET_HEIGHT = 640;

/**
 * "next" lights the bead and shows its icon at 0.55, "ahead" disables the medal and dims the icon
 * to 0.3, and "learned" is the plain look. Great nodes are scaled on the inner face, not on the
 * bead, so the 78 by 84 place in the row stays the same: the medal of 70 becomes about 85 and may
 * overhang slightly. UIButton as the base lets a bead be tapped.
 */
const TalentBead = component(
  PACKAGE,
  "TalentBead",
  stack(
    { width: 78, height: 84 },
    {
      m_light: part("light", { inset: -30, quality: 5 }).shownOn("m_state", "next"),
      face: stack(
        { pivot: 0.5 },
        {
          ground: part("medal", { width: 70, height: 70 }).on("m_state", {
            ahead: { state: "disabled" },
          }),
          m_icon: icon("", 46).on("m_state", { next: { alpha: 0.55 }, ahead: { alpha: 0.3 } }),
        },
      ).on("m_isGreat", { 1: { scale: 1.22 } }),
      m_state: controller("learned", "next", "ahead"),
      m_isGreat: controller(2),
    },
  ),
  UIButton,
);

/**
 * m_type picks one of three signs: 0 attack, 1 defence, 2 life; another kind of value would need a
 * further page and sign. The effect is 240 high on a row of 54, so it reaches 93 above and below,
 * and it is untouchable so that it doesn't block the neighbouring rows.
 */
const TalentGain = component(
  PACKAGE,
  "TalentGain",
  row(
    { fillX: true, height: 54, gap: 12 },
    {
      attack: sign("attack", 44).shownOn("m_type", 0),
      defence: sign("defence", 44).shownOn("m_type", 1),
      life: sign("life", 44).shownOn("m_type", 2),
      m_title: body("", { grow: 1, color: onPaper.second }),
      m_value: heading("", { grow: 1, align: "right" }),
      arrow: sign("right", 40, { color: onPaper.gain, margin: [0, 0, 0, 48] }),
      m_next: heading("", { grow: 1, align: "right", color: onPaper.gain }),
      m_effect: loader("", { right: -60, centerY: 0, width: 240, height: 240, touchable: false }),
      m_type: controller(3),
    },
  ),
);
export type TalentGain = UI<typeof TalentGain>;

/** The nodes of one stage, what the next gives, and its price. */
const NodePanel = component(
  PACKAGE,
  "NodePanel",
  screen({
    stage: group(STAGE, {
      m_bg: loader("", {
        centerX: 0,
        top: 330,
        width: 860,
        height: 860,
        pivot: 0.5,
        touchable: false,
      }),
      side: column(
        { left: 26, top: 240, gap: 64 },
        {
          m_btn_prop: entrance("总览", "list"),
          m_btn_revert: entrance("重置", "undo"),
          m_btn_change: entrance("换路", "swap"),
        },
      ),
    }),
    sheet: pageSheet(
      { gap: 12 },
      {
        m_list_node: list(TalentBead, { layout: "row", gap: 8, scroll: false }),
        head: row(
          { fillX: true, height: 130, gap: 20 },
          {
            m_medal: medal("", 116),
            words: lines(
              { m_name: heading(), m_desc: paragraph("", { color: onPaper.second }) },
              { gap: 0 },
            ),
          },
        ),
        values: inset(
          { grow: 1, padding: [0, 40], justify: "center" },
          { m_list_prop: list(TalentGain, { fillX: true, scroll: false }), m_hint: note() },
        ).shownOn("m_state", "learning", "top"),
        costs: row(
          { height: 176, gap: 32 },
          { title: heading("消耗"), m_list_cost: petCostList() },
        ).shownOn("m_state", "learning"),
        m_guangQuan: widget(
          "Halo",
          stack(
            { fillX: true, grow: 1, opaque: true },
            {
              m_glow: part("light", {
                width: 560,
                height: 560,
                quality: 5,
                pivot: 0.5,
                touchable: false,
              }),
              words: column(
                { gap: 16 },
                { face: medal("awaken", 200), m_title: heading("点击光圈，选择化形之路") },
              ),
            },
          ),
          UIButton,
        ).shownOn("m_state", "fork"),
        foot: buttonRow(
          {
            m_back: roundButton("back"),
            m_btn_up: button("", { size: "pair" }, { m_red: reddot() }).shownOn(
              "m_state",
              "learning",
            ),
          },
          { justify: "between", gap: 0 },
        ),
      },
    ),
    m_state: controller("learning", "fork", "top"),
    /** The ring behind the pet breathes. */
    m_t0: transition([
      { target: "m_bg", duration: PULSE_SECONDS, to: { scale: 1.04, alpha: 0.7 } },
      {
        target: "m_bg",
        at: PULSE_SECONDS,
        duration: PULSE_SECONDS,
        from: { scale: 1.04, alpha: 0.7 },
        to: { scale: 1, alpha: 1 },
      },
    ]),
  }),
);
/**
 * m_state sets what the sheet holds. "learning" shows values, price and the upgrade button; "top"
 * keeps the values and drops price and button; "fork" replaces values and price with the halo, a
 * button that fills the free height and leads to the choice of a way. The pulse m_t0 declares
 * neither autoplay nor repetition, unlike the float of the super weapon page, and it ends at scale
 * 1 and alpha 1, so it can be repeated without a jump.
 */
export type NodePanel = UI<typeof NodePanel>;

/**
 * The width goes to the card, the stand and the spine box, and m_frame takes half of it, so the
 * ring stays under the middle of the pet: at 235 on a card of 470, at 200 on one of 400. Its y of
 * 440 is the lower edge of the spine box. Page 1 of m_c1 brightens the light from 0.25 to 0.9 and
 * shows the frame; the tick m_vocation isn't bound to it and has to be set alongside. The stand
 * isn't touchable, so a tap on the pet is left to the card.
 */
const wayCard = (width: number) =>
  widget(
    "TalentWay",
    column(
      { width, gap: 12, opaque: true },
      {
        stand: group(
          { width, height: 470, touchable: false },
          {
            m_light: part("light", {
              centerX: 0,
              top: -30,
              width: 560,
              height: 560,
              alpha: 0.25,
            }).on("m_c1", { 1: { alpha: 0.9 } }),
            m_frame: holder({ x: width / 2, y: 440 }).shownOn("m_c1", 1),
            m_spine: holder({ x: 0, y: 0, width, height: 440 }),
          },
        ),
        m_name: plaque("", { minWidth: 340 }),
        m_now: chip("当前", "jade", { right: 20, top: 20, visible: false }),
        paper: ground(
          "storyBox",
          { fillX: true, height: 250, gap: 4, padding: [28, 24, 16, 24], justify: "between" },
          {
            m_desc: paragraph("", { fontSize: 32, align: "center" }),
            m_vocation: tick("选择").with({ margin: [0, 0, 12, 0] }),
          },
        ),
        /** 1 while it is chosen. */
        m_c1: controller(2),
      },
    ),
  );
/**
 * Taken from the return type because wayCard is a function. The width doesn't enter the type, so
 * code written for this type can fill the wide and the narrow cards.
 */
export type WayCard = UI<ReturnType<typeof wayCard>>;

/**
 * The cards end at 640 + 170 = 810 above the bottom, 170 clear of the sheet. Each has its own m_c1
 * and nothing links them, so choosing one means setting the other back to 0, and m_skills must
 * follow the choice. m_t0 lets the cards rise 120 units into place while fading in; it names no
 * end values, so they settle where the row is laid out.
 */
const ChoicePanel = component(
  PACKAGE,
  "ChoicePanel",
  screen({
    ways: row(
      { centerX: 0, bottom: CHOICE_SHEET_HEIGHT + 170, gap: 40, align: "start" },
      { m_item1: wayCard(470), m_item2: wayCard(470) },
    ),
    title: strip("两条路，选一条；以后也能换", { centerX: 0, top: 260 }),
    sheet: pageSheet(
      { height: CHOICE_SHEET_HEIGHT, gap: 12 },
      {
        title: sectionTitle("可领悟技能"),
        m_skills: paragraph("", { fontSize: 34, grow: 1 }),
        foot: buttonRow(
          { m_back: roundButton("back"), m_btn_streng: button("化形", { size: "pair" }) },
          { justify: "between", gap: 0 },
        ),
      },
    ),
    m_t0: transition([
      { target: "ways", duration: 0.36, from: { offsetY: 120, alpha: 0 }, ease: "backOut" },
    ]),
  }),
);

/**
 * m_c1 pairs each page with a background: "front" and "way" use m_bg1, "choice" and "transition"
 * use m_bg2, so the picture behind holds still from the choice into the transformation. "front"
 * and "way" are two instances of the same panel, and filling one leaves the other untouched.
 * Switch to "transition" before playing m_t2, since its targets are hidden on the other pages.
 * There the flash shrinks from 2.4 to its own size, and the pet grows from its feet at 640 + 560 =
 * 1200 because its pivot is at the bottom.
 */
export const UI_VQPetTalentView = component(
  PACKAGE,
  "VQPetTalentView",
  screen({
    m_bg1: loader("", { inset: 0, fill: "cover" }).shownOn("m_c1", "front", "way"),
    m_bg2: loader("", { inset: 0, fill: "cover" }).shownOn("m_c1", "choice", "transition"),
    m_talentView1: NodePanel.with({ inset: 0 }).shownOn("m_c1", "front"),
    m_talentView2: ChoicePanel.with({ inset: 0 }).shownOn("m_c1", "choice"),
    m_talentView3: NodePanel.with({ inset: 0 }).shownOn("m_c1", "way"),
    change: group(
      { inset: 0 },
      {
        stage: group(STAGE, {
          flash: part("light", {
            centerX: 0,
            top: 400,
            width: 1000,
            height: 1000,
            alpha: 0.5,
            pivot: 0.5,
          }),
          m_spine2: holder({
            centerX: 0,
            top: 640,
            width: 480,
            height: 560,
            pivotX: 0.5,
            pivotY: 1,
          }),
          m_effSpine: holder({ centerX: 0, top: 640, width: 480, height: 560 }),
          band: banner("化形", "reward", { left: 0, right: 0, top: 280 }),
        }),
        sheet: pageSheet(
          { height: CHOICE_SHEET_HEIGHT, justify: "center" },
          {
            m_newName: heading("", { fontSize: 52 }),
            m_newDesc: paragraph("", { align: "center" }),
          },
        ),
      },
    ).shownOn("m_c1", "transition"),
    m_c1: controller("front", "choice", "way", "transition"),
    m_t2: transition([
      { target: "flash", duration: 0.7, from: { scale: 2.4, alpha: 1 }, ease: "cubicOut" },
      { target: "m_spine2", duration: 0.6, from: { scale: 0.2, alpha: 0 }, ease: "backOut" },
    ]),
  }),
);
export type UI_VQPetTalentView = UI<typeof UI_VQPetTalentView>;

/**
 * The cards are 400 wide here, so the pair takes 820 with its gap instead of the 980 on the choice
 * panel. The names m_item1, m_item2 and m_btn_streng match that panel, so code relying on them
 * fits both layouts. There is no skill text here.
 */
export const UI_TalentChangeView = component(
  PACKAGE,
  "TalentChangeView",
  dialogFrame(
    { title: "更换天赋", gap: 20 },
    {
      ways: row({ gap: 20, align: "start" }, { m_item1: wayCard(400), m_item2: wayCard(400) }),
      rule: note("更换不花材料，已领悟的层数会保留"),
      foot: buttonRow({ m_btn_streng: button("更换", { size: "pair" }) }),
    },
  ),
);
export type UI_TalentChangeView = UI<typeof UI_TalentChangeView>;

/**
 * A titled group of values whose inner list doesn't scroll: it grows to its full height, and the
 * scrolling is left to the list that contains the blocks.
 */
const PropBlock = component(
  PACKAGE,
  "PropBlock",
  column(
    { fillX: true, gap: 16 },
    {
      m_title: sectionTitle(""),
      values: inset(
        { padding: [20, 40] },
        { m_list: list(valueLine(), { fillX: true, scroll: false }) },
      ),
    },
  ),
);
export type PropBlock = UI<typeof PropBlock>;

/**
 * The outer list grows with its blocks up to 1100 and scrolls beyond that, so a short total keeps
 * the dialog small. m_empty has no controller, so the code that fills the list has to hide it when
 * there are talents to show.
 */
export const UI_PetTalentPropView = component(
  PACKAGE,
  "PetTalentPropView",
  dialogFrame(
    { title: "天赋总览" },
    {
      m_list: list(PropBlock, { fillX: true, gap: 24, maxHeight: 1100 }),
      m_empty: note("还没有领悟任何天赋"),
    },
  ),
);
export type UI_PetTalentPropView = UI<typeof UI_PetTalentPropView>;

/**
 * The question needs the pet's name put in for {name}. The box of returned items has a minimum
 * height, so it keeps its shape even with few rewards of 128 in it, and a long row is limited to
 * 760. The rule below tells the player that the reset reaches other pets of the same kind, a
 * consequence the question itself doesn't mention.
 */
export const UI_VQPetTalentRevertView = component(
  PACKAGE,
  "VQPetTalentRevertView",
  dialogFrame(
    { title: "天赋重置", gap: 24 },
    {
      m_pet: petIcon(180),
      m_question: question("让{name}忘掉全部天赋，\n变回原来的样子吗？"),
      returns: inset(
        { minHeight: 220 },
        { title: note("全部返还"), m_rewards: rewardList({ side: 128, maxWidth: 760 }) },
      ),
      rule: note("同种圣兽共用天赋，会一起重置"),
      foot: buttonRow({
        m_btn_cancel: button("取消", { kind: "secondary", size: "pair" }),
        m_btn_sure: button("重置", { kind: "danger", size: "pair" }),
      }),
    },
  ),
);
export type UI_VQPetTalentRevertView = UI<typeof UI_VQPetTalentRevertView>;
