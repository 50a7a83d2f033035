/*
 * Lays out the pet bag and the dialogs around it: the cycle of kinds, the bonds, the halo's values
 * and the eggs. On the main screen the formation stands over the scene, the sheet below holds the
 * list of pets, and a separate holder carries a dragged figure across both. Where the six stands
 * go is decided by controllers of the formation group, which the stands follow by name. The code
 * here declares structure only: texts, list contents and controller pages are set on the typed
 * members.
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
  stack,
  type UI,
} from "../../../engine";
import {
  button,
  buttonRow,
  caption,
  chip,
  dialogFrame,
  emptyList,
  entrance,
  heading,
  inset,
  lines,
  listRow,
  medal,
  note,
  onPaper,
  pageSheet,
  pageTitle,
  paragraph,
  part,
  reddot,
  rewardList,
  roundButton,
  screen,
  sign,
  strip,
  tabs,
  TYPE_SIGNS,
  valueLine,
  widget,
  windowFrame,
} from "./VQCommon";
import { currencyList } from "./VQMain/currency";
import { petIcon, petStand } from "./VQPet";

const PACKAGE = "VQPetBag";
const SHEET_HEIGHT = 850;

/** Slot `lane` (0 to 2) of the front or the back row, by the offset scheme. */
function slot(lane: number, isFront: boolean) {
  // Lanes run from left to right around the middle one, whose x of 410 puts the centre of a 260
  // wide stand at 540, half of the 1080 wide group. A step of 265 gives 145, 410 and 675, so
  // neighbours stay 5 apart; a step under 260 would make them overlap.
  const onScreen = (y: number, step: number) => ({ x: 410 + (lane - 1) * step, y });
  // Lanes run downwards at y 400, 662 and 924, each 30 further left than the one above: an x of
  // 420 gives 450, 420 and 390. The zoom brings the 300 high stand to 246, which fits the lane
  // step of 262.
  const inBattle = (x: number) => ({ x: x + (1 - lane) * 30, y: 400 + lane * 262, zoom: 0.82 });
  const stand = petStand().on("m_c3", {
    1: onScreen(770, 265),
    2: inBattle(420),
    3: isFront ? onScreen(850, 330) : onScreen(490, 270),
    4: inBattle(isFront ? 600 : 250),
  });
  // Schemes 1 and 2 give the front and the back stand of a lane the same place, so they suit one
  // open row only, with `m_c2` at 0 to hide the back. Schemes 3 and 4 set the rows apart. Page 0
  // has no entry and moves nothing.
  return isFront ? stand : stand.shownOn("m_c2", 1);
}

/**
 * Positions 1 to 3 are the front row and 4 to 6 the back, so n and n + 3 share a lane. The slots
 * find `m_c2` and `m_c3` by name; renaming either means changing `slot` too. The fixed size,
 * centred, keeps their coordinates valid on screens of other proportions.
 */
const FormationGroup = component(
  PACKAGE,
  "FormationGroup",
  group(
    { width: 1080, height: 2160, centerX: 0, centerY: 0 },
    {
      slots: group({
        m_pos4: slot(0, false),
        m_pos5: slot(1, false),
        m_pos6: slot(2, false),
        m_pos1: slot(0, true),
        m_pos2: slot(1, true),
        m_pos3: slot(2, true),
      }),
      enemy: column(
        { right: 40, top: 880, touchable: false },
        { arrow: sign("arrowRight", 72, { color: "#FF9C88" }), word: caption("敌方") },
      ).shownOn("m_c1", 1),
      /** The arrangement: 0 that of this screen, 1 that of a battle. */
      m_c1: controller(2),
      /** The open rows, less one. */
      m_c2: controller(2),
      m_c3: controller(5),
    },
  ),
);

/**
 * The list reaches 10 beyond its place and pads by 12, so the cells begin 2 inside it and marks
 * that stick out of a cell, such as `m_used`, still lie within the list. Five cells of 160 with
 * four gaps of 24 take 896. `m_hand` takes no touches, so the dragged figure doesn't cover what
 * lies beneath the finger.
 */
export const UI_VQPetBagView = component(
  PACKAGE,
  "VQPetBagView",
  screen({
    scene: loader("dynamic/ui/uibg/pet-garden.jpg", { inset: 0, fill: "cover" }),
    m_group: FormationGroup,
    page: pageTitle("灵兽", { left: 30, top: 76 }),
    m_top: currencyList({ right: 16 }),
    head: column(
      { centerX: 0, top: 184, gap: 8 },
      {
        m_power: strip("", { minWidth: 330 }),
        m_wonder: chip("招财灵猫护佑中", "gold"),
      },
    ),
    left: column(
      { left: 26, top: 190, gap: 56 },
      {
        m_btn_restrain: entrance("克制", "matchUp"),
        m_btn_switch: entrance("站位", "formation"),
        m_btn_beast: entrance("神兽", "idol"),
        m_btn_tower: entrance("灵兽塔", "tower"),
      },
    ),
    right: column(
      { right: 26, top: 190, gap: 56 },
      {
        m_btn_resonance: entrance("共鸣", "fate"),
        m_btn_clip: entrance("灵蛋", "egg"),
        m_btn_exchange: entrance("置换", "swap"),
        m_btn_halo: entrance("光环", "halo"),
      },
    ),
    m_sheet: pageSheet(
      { height: SHEET_HEIGHT, gap: 8 },
      {
        tabs: tabs(
          "m_type",
          { m_tab0: "全部", m_tab1: "百兽系", m_tab2: "神机系", m_tab3: "古灵系" },
          { left: 30, right: 30, top: -100 },
        ),
        middle: stack(
          { fillX: true, grow: 1 },
          {
            m_list_pet: list(petIcon(), {
              inset: -10,
              padding: 12,
              columns: 5,
              gap: 24,
              lineGap: 24,
              justify: "between",
              virtual: true,
            }),
            m_empty: emptyList("还没有这样的灵兽", "去招灵，或会会通缉首领"),
          },
        ),
        m_count: note("窝里 {count}/{room}    按住灵兽拖到台上即可上阵"),
        foot: buttonRow(
          {
            m_btn_close: roundButton("back"),
            m_btn_conflate: button(
              "合成",
              { kind: "secondary", size: "pair" },
              { m_red: reddot() },
            ),
            m_btn_putOn: button("一键上阵", { size: "pair" }, { m_red: reddot() }),
          },
          { justify: "between", gap: 0 },
        ),
      },
    ),
    /** Holds the figure that is dragged out of the bag. */
    m_hand: holder({ x: 0, y: 0, touchable: false }),
  }),
);
export type UI_VQPetBagView = UI<typeof UI_VQPetBagView>;

/**
 * `type` counts from 1 while both tables count from 0, hence the subtraction: type 2 takes quality
 * 3 and the second sign. `x` is the centre of the 260 wide stack, `y` its upper edge.
 */
const kind = (type: number, title: string, x: number, y: number) =>
  widget(
    "PetKind",
    stack(
      { x: x - 130, y, width: 260, height: 250 },
      {
        light: part("light", { inset: -50, quality: [5, 3, 7][type - 1] }),
        words: column(
          { gap: 8 },
          { face: medal(TYPE_SIGNS[type - 1], 170), m_title: heading(title) },
        ),
      },
    ),
  );

/**
 * Takes the centre of the arrow: half of its 96 is subtracted, so (570, 270) places it at (522,
 * 222). The central pivot keeps that centre fixed under rotation.
 */
const beats = (x: number, y: number, rotation: number) =>
  sign("arrowRight", 96, { x: x - 48, y: y - 48, pivot: 0.5, rotation, color: onPaper.warning });

/**
 * The arrows run clockwise from animal to machine to sprite and back, the same cycle that the
 * paragraph spells out. The two are written separately, so a change of the rule has to be made in
 * both.
 */
export const UI_VQPetRestrainView = component(
  PACKAGE,
  "VQPetRestrainView",
  dialogFrame(
    { title: "种族克制" },
    {
      circle: group(
        { width: 820, height: 600 },
        {
          animal: kind(1, "百兽系", 410, 0),
          machine: kind(2, "神机系", 660, 350),
          sprite: kind(3, "古灵系", 160, 350),
          first: beats(570, 270, 55),
          second: beats(410, 450, 180),
          third: beats(250, 270, -55),
        },
      ),
      rule: inset(
        {},
        {
          words: paragraph(
            `百兽克神机，神机克古灵，古灵克百兽。\n攻击被自己克制的对手时，伤害提高[color=${onPaper.gain}]25%[/color]。\n百兽的本事属火，神机属冰，古灵属风。`,
            { align: "center" },
          ),
        },
      ),
    },
  ),
);
export type UI_VQPetRestrainView = UI<typeof UI_VQPetRestrainView>;

/**
 * The height is left open because the pets wrap after six, and six cells of 128 with five gaps of
 * 12 take 828. `formed` has no entry under `m_mark` and so keeps its text and colour; the other
 * three pages replace one or both. `follows` passes `fresh` and `unmet` on to the row's own
 * states.
 */
const BondRow = component(
  PACKAGE,
  "BondRow",
  listRow(
    {
      height: undefined,
      padding: [22, 28, 26, 38],
      follows: { m_state: { fresh: "new", unmet: "done" } },
    },
    {
      words: lines(
        {
          head: row(
            { gap: 16 },
            {
              m_prop: heading("", { grow: 1 }),
              m_mark: heading("已激活", { fontSize: 34, color: onPaper.gain }).on("m_state", {
                fresh: { text: "可激活", color: onPaper.warning },
                atWork: { text: "全部生效" },
                unmet: { text: "未集齐", color: onPaper.second },
              }),
            },
          ),
          m_pets: list(petIcon(128), { columns: 6, gap: 12, lineGap: 12, scroll: false }),
          m_desc: paragraph("", { color: onPaper.second }),
        },
        { gap: 12 },
      ),
      m_state: controller("fresh", "atWork", "formed", "unmet"),
    },
  ),
);
export type BondRow = UI<typeof BondRow>;

/** One of the sums, which no line breaks. */
const BondGain = widget(
  "BondGain",
  row({}, { m_title: note("", { fontSize: 32, color: onPaper.gain }) }),
);

/**
 * `m_total` doesn't scroll and wraps between whole sums, so more sums make it taller, at the
 * expense of the growing `m_list` above.
 */
export const UI_VQPetBondView = component(
  PACKAGE,
  "VQPetBondView",
  windowFrame(
    { title: "灵兽共鸣" },
    {
      m_list: list(BondRow, { width: 936, grow: 1, padding: 6, gap: 14, virtual: true }),
      m_total: list(BondGain, {
        fillX: true,
        layout: "flow",
        justify: "center",
        gap: 20,
        lineGap: 4,
        scroll: false,
      }),
      foot: buttonRow({ m_btn_active: button("一键激活", { size: "pair" }, { m_red: reddot() }) }),
    },
  ),
);
export type UI_VQPetBondView = UI<typeof UI_VQPetBondView>;

/**
 * No controller ties `m_empty` to `m_list`; their visibility has to be set together when the
 * values are filled in.
 */
export const UI_VQPetHaloView = component(
  PACKAGE,
  "VQPetHaloView",
  dialogFrame(
    { title: "灵兽光环" },
    {
      face: stack({ light: part("light", { inset: -80 }), medal: medal("halo", 170) }),
      rule: note("上阵的灵兽都能得到这些加成"),
      values: inset(
        { padding: [20, 40] },
        { m_list: list(valueLine(), { fillX: true, maxHeight: 640 }), m_empty: note("还没有加成") },
      ),
    },
  ),
);
export type UI_VQPetHaloView = UI<typeof UI_VQPetHaloView>;

/**
 * The minimum height keeps the dialog from shrinking around a single line of eggs or the hint for
 * none.
 */
export const UI_VQPetClipView = component(
  PACKAGE,
  "VQPetClipView",
  dialogFrame(
    { title: "灵蛋" },
    {
      rule: note("能变出灵兽的东西都收在这里，点一下就能用"),
      items: stack(
        { fillX: true, minHeight: 380 },
        {
          m_list: rewardList({ side: 160, columns: 4, justify: "start" }),
          m_empty: emptyList("窝里还没有蛋", "置换能换，多招几次灵也送"),
        },
      ),
    },
  ),
);
export type UI_VQPetClipView = UI<typeof UI_VQPetClipView>;
