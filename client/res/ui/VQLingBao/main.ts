/*
 * Describes the main screen of the lingbao with plain data: a frame with two tabs at the bottom,
 * the tree page that goes with it, and a small dialog for renaming a preset. The tree page stacks
 * the tree with its nine slots, the entrances, the sheet with the bag, and the preset bar, later
 * children lying over earlier ones. Nothing here fills in data. Other code writes texts and turns
 * controllers such as `m_type`, `m_operate` and `m_isEmpty`, and the children named in `shownOn`
 * and `on` follow their pages.
 */
import {
  column,
  component,
  controller,
  group,
  holder,
  list,
  row,
  spacer,
  stack,
  transition,
  type UI,
  UIButton,
} from "../../../../engine";
import {
  button,
  buttonRow,
  caption,
  chosenName,
  dialogFrame,
  emptyList,
  entrance,
  heading,
  inputField,
  linkButton,
  note,
  onPaper,
  pageSheet,
  part,
  reddot,
  roundButton,
  sign,
  tabs,
} from "../VQCommon";
import { deck, deckTabs, giftPaper, standScreen } from "../VQEquip/frames";
import { bagItem, lingbaoSlot, PACKAGE } from "./parts";

/**
 * Space kept for the bottom deck; three places are worked out from it. The gifts and the spacer
 * that ends the sheet take 170 - 40 = 130, and the bubble stands at 170 + 152 = 322. Change it
 * here, so that they move together.
 */
const DECK = 170;
/**
 * Height of the sheet with the bag. The preset bar hangs on it too: its bottom is 950 - 172 = 778
 * and it is 100 high, so it spans 778 to 878. It stays at the left, while the links in the sheet's
 * head row are pushed to the right end.
 */
const SHEET = 950;

/**
 * The paper belongs to page 1 of `m_tab`, which is the second tab, so the order of the two entries
 * in `deckTabs` matters. `m_giftPos` and `m_loadPos` are empty holders here, and the latter covers
 * the whole screen.
 */
export const UI_VQLingBaoMainView = component(
  PACKAGE,
  "VQLingBaoMainView",
  standScreen("灵宝", "dynamic/ui/uibg/spirit-tree.jpg", {
    paper: giftPaper().shownOn("m_tab", 1),
    /** The gifts end above the deck. */
    m_giftPos: holder({ left: 0, right: 0, top: 0, bottom: DECK - 40 }),
    m_loadPos: holder({ inset: 0 }),
    m_deck: deck({
      tabs: deckTabs("m_tab", { m_tab0: "灵宝", m_tab1: "礼包" }),
    }),
  }),
);
/**
 * The type may share its name with the constant because TypeScript keeps types and values apart.
 * It is derived from the description, so a renamed child shows up as a type error wherever typed
 * code still uses the old name.
 */
export type UI_VQLingBaoMainView = UI<typeof UI_VQLingBaoMainView>;

/** Its origin is where the figure stands. */
const Place = component(
  PACKAGE,
  "Place",
  group(
    { width: 0, height: 0, touchable: false },
    {
      shadow: part("light", { x: -120, y: -36, width: 240, height: 72, color: "#0C1A24" }),
      m_pos: holder({ x: 0, y: 0 }),
      m_title: caption("", { ...chosenName, centerX: 0, y: 10, maxWidth: 280, fontSize: 44 }),
    },
  ),
);

/** `m_mode` 1: beside the lingbao, the figures alone. `m_isFull` 1: the hero steps back for the one before him. */
const Formation = component(
  PACKAGE,
  "Formation",
  group(
    { width: 1080, height: 700, touchable: false },
    {
      m_pos2: Place.with({ x: 295, y: 650 }),
      m_pos3: Place.with({ x: 785, y: 650 }),
      m_pos6: Place.with({ x: 540, y: 745 }),
      // Last the row behind: those before it must not hide its names.
      m_pos4: Place.with({ x: 105, y: 490 }),
      m_pos5: Place.with({ x: 975, y: 490 }),
      m_pos1: Place.with({ x: 540, y: 560 }).on("m_isFull", { 1: { y: 490 } }),
      m_mode: controller(2),
      m_isFull: controller(2),
    },
  ),
);

/**
 * A row of the preset menu. The row is a button and holds a second, smaller button for renaming,
 * so the two presses have to be told apart. Its 470 and the menu's side padding of 26 twice make
 * 522; from left 35 that ends at 557, just inside the 560 of the bar.
 */
const PresetRow = component(
  PACKAGE,
  "PresetRow",
  row(
    { width: 470, height: 104, gap: 12, padding: [0, 14, 0, 28], opaque: true },
    {
      bg: part("row", { inset: 0 }).on("m_button", { selected: { state: "selected" } }),
      m_title: heading("", { grow: 1 }),
      m_count: note(""),
      m_btn_name: component(
        PACKAGE,
        "NameButton",
        stack(
          { width: 96, height: 96, opaque: true },
          { sign: sign("edit", 52, { color: onPaper.second }) },
        ),
        UIButton,
      ),
      m_button: controller("up", "selected"),
    },
  ),
  UIButton,
);
export type PresetRow = UI<typeof PresetRow>;

/** The preset in use, its neighbours by the arrows, and all of them in a list. */
const Preset = component(
  PACKAGE,
  "Preset",
  group(
    { width: 560, height: 100 },
    {
      menu: column(
        { left: 35, bottom: 112, padding: [24, 26], gap: 10 },
        {
          ground: part("tip", { inset: 0 }),
          m_list: list(PresetRow, { gap: 10, scroll: false }),
        },
      ).shownOn("m_open", 1),
      line: row(
        { inset: 0, gap: 14 },
        {
          m_btn_left: roundButton("back", 88),
          m_btn_name: button("方案一", { kind: "plain", width: 330, height: 92 }).on("m_look", {
            1: { title: "方案二" },
            2: { title: "方案三" },
          }),
          m_btn_right: roundButton("next", 88),
        },
      ),
      m_open: controller(2),
      m_look: controller(3),
    },
  ),
);

/** The last three boards come down, one after the other. */
const unlocking = () =>
  transition(
    [6, 7, 8].map((slot, at) => ({
      target: `m_btn_pos${slot}`,
      at: at * 0.16,
      duration: 0.4,
      from: { scale: 0.4, alpha: 0 },
      ease: "backOut" as const,
    })),
  );

/**
 * Slots 0 to 2 are 200 wide, 3 to 8 are 140 and stand in two mirrored columns, 112 from either
 * edge of the 1080. The formation is drawn at 0.6, so 1080 becomes 648, and 216 on both sides
 * centres it. `m_unlock` sits inside `PassiveSlots` because it finds its boards by name there;
 * they start at 0, 0.16 and 0.32, and the last ends at 0.72. `drop` covers the bag while
 * `m_operate` is 1, but is not touchable itself.
 */
export const UI_VQLingBaoView = component(
  PACKAGE,
  "VQLingBaoView",
  group(
    { inset: 0 },
    {
      tree: group(
        { width: 1080, height: 2160, centerX: 0, top: 0 },
        {
          m_formation: Formation.with({ x: 216, y: 706, zoom: 0.6 }),
          m_btn_pos0: lingbaoSlot(200, [290, 400]),
          m_btn_pos1: lingbaoSlot(200, [540, 330]),
          m_btn_pos2: lingbaoSlot(200, [790, 400]),
          /** 1 once all six passive slots are open. */
          m_passive: component(
            PACKAGE,
            "PassiveSlots",
            group(
              { x: 0, y: 0, width: 1080, height: 0 },
              {
                m_btn_pos3: lingbaoSlot(140, [112, 650]),
                m_btn_pos4: lingbaoSlot(140, [112, 826]),
                m_btn_pos5: lingbaoSlot(140, [112, 1002]),
                m_btn_pos6: lingbaoSlot(140, [968, 650]),
                m_btn_pos7: lingbaoSlot(140, [968, 826]),
                m_btn_pos8: lingbaoSlot(140, [968, 1002]),
                m_unlock: unlocking(),
              },
            ),
          ),
        },
      ),
      left: column(
        { left: 26, top: 200, gap: 64 },
        { m_btn_tujian: entrance("图鉴", "atlas", 104) },
      ),
      right: column(
        { right: 26, top: 200, gap: 64 },
        { m_btn_sacrifice: entrance("祭祀", "altar", 104) },
      ),
      m_sheet: pageSheet(
        { height: SHEET, gap: 12 },
        {
          head: row(
            { fillX: true, height: 100, justify: "end", gap: 26 },
            { m_btn_rec: linkButton("搭配"), m_btn_attr: linkButton("属性") },
          ),
          tabs: tabs("m_type", { m_tab_active: "主动灵宝", m_tab_passive: "被动灵宝" }),
          bag: stack(
            { fillX: true, grow: 1 },
            {
              /** One line, which scrolls sideways: upwards a lingbao is lifted out of it. */
              m_list: list(bagItem, {
                layout: "row",
                inset: -6,
                padding: 10,
                align: "start",
                gap: 14,
              }),
              m_empty: emptyList("这一类没有闲着的", "祭祀和挖宝能请来新的").shownOn(
                "m_isEmpty",
                1,
              ),
              drop: stack(
                { inset: 0, touchable: false },
                { ground: part("inset", { inset: 0 }), words: heading("放到这里，让它下来歇歇") },
              ).shownOn("m_operate", 1),
            },
          ),
          foot: row(
            { fillX: true, height: 124, gap: 20, justify: "between" },
            {
              m_hint: note("按住灵宝，拖到位置上"),
              m_btn_easyUp: button("一键升级", { size: "middle" }, { m_red: reddot() }),
            },
          ),
          overDeck: spacer(DECK - 40),
        },
      ),
      m_bubble: stack(
        { right: 70, bottom: DECK + 152, padding: [16, 30, 22, 30], touchable: false },
        {
          bg: part("speechBubble", { inset: 0 }),
          words: heading("位置也能升级", { fontSize: 34 }),
        },
      ),
      m_preset: Preset.with({ left: 40, bottom: SHEET - 172 }),
      /** 1 while a placed lingbao is in the player's hand. */
      m_operate: controller(2),
      m_isEmpty: controller(2),
      m_slotOpen: controller(2),
    },
  ),
);
export type UI_VQLingBaoView = UI<typeof UI_VQLingBaoView>;

/**
 * `maxLength` and the hint both say six characters, so a change to one needs the other.
 */
export const UI_VQLingBaoPresetNameView = component(
  PACKAGE,
  "VQLingBaoPresetNameView",
  dialogFrame(
    { title: "方案改名" },
    {
      m_input: inputField({ hint: "最多六个字", maxLength: 6, fillX: true }),
      foot: buttonRow({ m_btn_ok: button("确定", { size: "pair" }) }),
    },
  ),
);
export type UI_VQLingBaoPresetNameView = UI<typeof UI_VQLingBaoPresetNameView>;
