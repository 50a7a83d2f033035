/** The wardrobe, the looks and their stars, and what a look can do. */
import {
  column,
  type Common,
  component,
  controller,
  group,
  holder,
  list,
  loader,
  type Members,
  row,
  stack,
  type UI,
  UIButton,
} from "../../../engine";
import {
  body,
  bodyOnDark,
  button,
  caption,
  chip,
  dialogFrame,
  emptyList,
  entrance,
  footShadow,
  heading,
  icon,
  inset,
  lines,
  listRow,
  note,
  part,
  plaque,
  priceButton,
  purchaseButton,
  reddot,
  sectionTitle,
  sign,
  stars,
  strip,
  TabMiddle,
  tabs,
  onPaper,
  twoLines,
} from "./VQCommon";
import { steadyPicture } from "./VQCommon/steadyPicture";
import { deck, deckTabs, placeScreen, propList, sheetOverDeck } from "./VQEquip/frames";

/**
 * The look items' m_effect is the exception to this package: it draws from VQFashionEffect, which
 * therefore has to be available before a look is listed.
 */
const PACKAGE = "VQFashion";
/**
 * Backdrop of every full screen here. The fixed points in beforeMirror, such as the hero's feet at
 * 540, 1064, are measured against this picture, so another picture needs them checked.
 */
const ROOM_URL = "dynamic/ui/uibg/dressing-room.jpg";
/** Of a look without attributes. */
const PLAIN = "好看就行，不加属性";

/** Lies over the room, in the middle of the screen: the mirror is behind the hero. */
const beforeMirror = <D extends Members>(members: D) =>
  group(
    { width: 1080, height: 2160, centerX: 0, centerY: 0 },
    {
      m_effect_bg: holder({ x: 0, y: 160, width: 1080, height: 900, touchable: false }),
      shadow: footShadow(540, 1064, 420),
      m_container: holder({ x: 540, y: 1064, width: 0, height: 0, touchable: false }),
      ...members,
    },
  );

/**
 * A skill's icon on its medal, at 0.72 of the side: on a medal of 132 the icon is about 95. The
 * ground sets the size of the stack.
 */
const skillFace = (side: number) =>
  stack({ ground: part("medal", { width: side, height: side }), m_icon: icon("", side * 0.72) });

// The wardrobe

/** `m_style` is 0 for what everybody has. */
const Piece = component(
  PACKAGE,
  "Piece",
  column(
    { width: 212, gap: 6 },
    {
      face: stack(
        { width: 188, height: 188 },
        {
          free: part("emptyCell", { inset: 0 }).shownOn("m_free", 1),
          m_chosen: part("light", { inset: -40 }),
          m_bg: loader("", { inset: 0 }),
          m_icon: icon("", 152),
          m_worn: chip("使用中", "jade", { centerX: 0, bottom: 8 }),
          m_new: chip("新", "red", { right: -12, top: -12 }),
        },
      ),
      m_title: body("", { fontSize: 34, maxWidth: 212 }),
      m_style: controller(2),
      /** 1 a free place of the wardrobe. */
      m_free: controller(2),
    },
  ),
  UIButton,
);
/**
 * m_chosen, m_worn and m_new follow no controller, and the wardrobe's list is virtual. Each
 * filling has to set all three, shown or hidden, or a reused piece keeps the marks of the one
 * before.
 */
export type Piece = UI<typeof Piece>;

/** `m_c1`: 1 while a medal hangs there. The first of them is the one that others see. */
export const MedalSlot = component(
  PACKAGE,
  "MedalSlot",
  stack(
    { width: 190, height: 170 },
    {
      chosen: part("light", { inset: -30 }).shownOn("m_first", 1),
      ground: part("medal", { width: 148, height: 148 }),
      plus: sign("plus", 60).shownOn("m_c1", 0),
      m_icon: icon("", 108).shownOn("m_c1", 1),
      m_btn_del: button("", { kind: "danger", size: "row", width: 72, height: 72, sign: "cross" })
        .with({ right: -6, top: -6 })
        .shownOn("m_c1", 1),
      first: chip("展示", "gold", { centerX: 0, bottom: -8 }).shownOn("m_first", 1),
      m_c1: controller(2),
      m_first: controller(2),
    },
  ),
  UIButton,
);
/**
 * `m_c1` and `m_first` are independent: an empty slot can be the first, and then shows the plus
 * together with the light and 展示.
 */
export type MedalSlot = UI<typeof MedalSlot>;

/**
 * m_c1 is made by deckTabs in the deck, yet the medals in the sheet follow it too: pages count in
 * the order of the tabs from 0, so 4 is 奖章. A tab put in before it means changing that number. The
 * list grows into what the medals leave, and gets their room on the other pages. Four pieces of
 * 212 with three gaps of 24 and the padding of 10 at both sides take 940. m_isEmpty adds the hint
 * but doesn't hide the list.
 */
export const UI_VQFashionView = component(
  PACKAGE,
  "VQFashionView",
  placeScreen("外观", ROOM_URL, {
    stage: beforeMirror({
      m_tent: holder({ x: 540, y: 1064, width: 0, height: 0, touchable: false }),
      m_name: plaque("", { centerX: 0, top: 190, minWidth: 420 }),
      left: column(
        { left: 26, top: 330, gap: 64 },
        {
          m_btn_looks: entrance("时装阁", "fashion"),
          m_btn_skill: entrance("外观技能", "talents"),
        },
      ),
      right: column(
        { right: 26, top: 330, gap: 64 },
        { m_btn_show: entrance("照镜子", "eye"), m_btn_turn: entrance("转身", "swap") },
      ),
      m_exp: strip("", { centerX: 0, top: 1136, minWidth: 420 }),
    }),
    sheet: sheetOverDeck(
      { height: 900 },
      {
        medals: row(
          { fillX: true, justify: "center", gap: 40 },
          { m_medal0: MedalSlot, m_medal1: MedalSlot, m_medal2: MedalSlot },
        ).shownOn("m_c1", 4),
        m_list: list(Piece, {
          fillX: true,
          grow: 1,
          columns: 4,
          gap: 24,
          lineGap: 30,
          padding: [20, 10],
          virtual: true,
        }),
        m_empty: emptyList("这一格还空着").shownOn("m_isEmpty", 1),
        m_isEmpty: controller(2),
      },
    ),
    deck: deck({
      tabs: deckTabs("m_c1", {
        m_tab0: "衣装",
        m_tab1: "武器",
        m_tab2: "翅膀",
        m_tab3: "帐篷",
        m_tab4: "奖章",
      }),
    }),
  }),
);
export type UI_VQFashionView = UI<typeof UI_VQFashionView>;

// The looks

const mainTab = (title: string, page: number) =>
  TabMiddle.with({ title, grow: 1 }).selects("m_tab", page);

/**
 * Frame for the three look pages, which are built with inset 0 and so can fill m_loadPos. The
 * pages of m_tab are 0 weapon, 1 clothes, 2 tent, while the wardrobe's tabs run clothes, weapon,
 * wings, tent, medals; an index from one must not be handed to the other unchanged.
 */
export const UI_VQFashionMainView = component(
  PACKAGE,
  "VQFashionMainView",
  placeScreen("时装阁", ROOM_URL, {
    /** The clothes' page shows them here. */
    stage: beforeMirror({}),
    m_loadPos: holder({ inset: 0 }),
    foot: deck({
      tabs: row(
        { grow: 1, gap: 8 },
        {
          m_btn_weapon: mainTab("武器", 0),
          m_btn_hero: mainTab("衣装", 1),
          m_btn_tent: mainTab("帐篷", 2),
        },
      ),
    }),
    m_tab: controller(3),
  }),
);
export type UI_VQFashionMainView = UI<typeof UI_VQFashionMainView>;

/** `m_c1`: 0 not owned, 1 owned, 2 worn. */
const lookItem = (name: string) =>
  component(
    PACKAGE,
    name,
    column(
      { width: 176, gap: 2 },
      {
        face: stack(
          { width: 160, height: 160 },
          {
            m_img_pinzhi: loader("", { inset: 0 }),
            m_img_fashion: icon("", 138).on("m_c1", { 0: { alpha: 0.45 } }),
            m_effect: loader("ui://VQFashionEffect/select", { inset: 5, touchable: false }),
            lock: sign("lock", 52, { left: -4, top: -4 }).shownOn("m_c1", 0),
            worn: chip("使用中", "jade", { centerX: 0, bottom: 6 }).shownOn("m_c1", 2),
            ready: chip("可激活", "gold", { centerX: 0, bottom: 6 }).shownOn("m_canActive", 1),
            m_red: reddot("dot", 10),
          },
        ),
        m_title: body("", { fontSize: 32, maxWidth: 176 }),
        m_list_star: stars(5, { side: 30 }),
        m_c1: controller(3),
        m_canActive: controller(2),
      },
    ),
    UIButton,
  );

/**
 * Page 0 dims the icon to 0.45 and adds the lock, 2 adds 使用中, 1 shows the bare icon. The chips 使用中
 * and 可激活 have the same place but follow different controllers, so m_canActive must be 0 while a
 * look is worn, or they cover each other.
 */
export const HeroItem = lookItem("HeroItem");
export const TentItem = lookItem("TentItem");
/**
 * Serves for TentItem as well: both come from lookItem with the same members.
 */
export type LookItem = UI<typeof HeroItem>;

/**
 * Builds one page of looks: the hero before the mirror, and below him the looks, their attributes
 * and the buttons. m_c1 is the tab of the page here, but the state of ownership inside an item. No
 * controller chooses between m_list_prop and m_plain or among the three buttons, so the code has
 * to show what fits the chosen look. In the list, 266 less the padding of 18 above and below
 * leaves 230 for an item; a taller item needs a higher list, which takes its room from the
 * attributes.
 */
const lookPage = (name: string, item: typeof HeroItem) =>
  component(
    PACKAGE,
    name,
    group(
      { inset: 0 },
      {
        stage: beforeMirror({
          m_name: plaque("", { centerX: 0, top: 190, minWidth: 420 }),
          m_skillBg: entrance("技能", "talents", undefined, { left: 26, top: 330 }),
          right: column(
            { right: 26, top: 330, gap: 64 },
            {
              m_btn_change: entrance("转身", "swap"),
              m_btn_closet: entrance("细看", "eye"),
            },
          ),
          m_des: strip("", { centerX: 0, top: 1086, maxWidth: 1000 }),
        }),
        sheet: sheetOverDeck(
          { height: 1000, gap: 12 },
          {
            tabs: tabs("m_c1", { m_tab_free: "寻常", m_tab_paid: "珍藏" }),
            m_list_item: list(item, {
              fillX: true,
              height: 266,
              layout: "row",
              gap: 16,
              padding: [18, 20],
              virtual: true,
            }),
            values: inset(
              { grow: 1, fillX: true, padding: [2, 40], gap: 0 },
              {
                m_list_prop: propList({ grow: 1 }),
                m_plain: note(PLAIN, { margin: [0, 0, 42, 0] }),
              },
            ),
            m_from: note("", { maxWidth: 860 }),
            foot: row(
              { fillX: true, justify: "center", gap: 32 },
              {
                m_btn_buy: purchaseButton({ size: "pair" }),
                m_starUp: priceButton(
                  "升星",
                  { kind: "secondary", size: "pair" },
                  { m_red: reddot() },
                ),
                m_putOn: button("穿上", { size: "pair" }),
              },
            ),
          },
        ),
      },
    ),
  );

export const UI_VQFashionWeaponView = lookPage("VQFashionWeaponView", HeroItem);
export const UI_VQFashionHeroView = lookPage("VQFashionHeroView", HeroItem);
/**
 * The cast holds because HeroItem and TentItem are made by the same builder; it would hide a
 * difference if one of them got members of its own.
 */
export const UI_VQFashionTentView = lookPage("VQFashionTentView", TentItem as typeof HeroItem);
/**
 * Stands for all three pages, so the same code can drive weapons, clothes and tents. That works as
 * long as they all come from lookPage.
 */
export type UI_LookPage = UI<typeof UI_VQFashionHeroView>;

/**
 * One line of a suit's text. It doesn't ask for wrapping and has a fixed height of 54, so longer
 * texts need both changed.
 */
const SuitLine = component(
  PACKAGE,
  "SuitLine",
  row({ fillX: true, height: 54 }, { m_title: body("", { grow: 1, maxWidth: 860 }) }),
);
export type SuitLine = UI<typeof SuitLine>;

/** `m_enough`: 0 while enough is held. */
const CostItem = component(
  PACKAGE,
  "CostItem",
  row(
    { gap: 12 },
    {
      m_icon: icon("", 72),
      m_title: heading("").on("m_enough", { 1: { color: onPaper.warning } }),
      m_enough: controller(2),
    },
  ),
);
/**
 * Page 1 of m_enough is the shortage, the reverse of what the name suggests. A cost whose page is
 * never set looks affordable, so set it in both cases.
 */
export type CostItem = UI<typeof CostItem>;

/**
 * One look at a time, with buttons to the one before and after. The name is a picture, m_img_name,
 * not a text as on the look pages. Titles and lists are separate members: for a look without a
 * suit, m_suitTitle has to be hidden along with m_list_suit, and m_costLabel along with
 * m_list_cost when there is nothing to pay. m_plain likewise stands below m_list_prop until one of
 * them is hidden.
 */
export const UI_VQFashionClosetView = component(
  PACKAGE,
  "VQFashionClosetView",
  placeScreen("衣橱", ROOM_URL, {
    stage: beforeMirror({
      m_img_name: loader("", { centerX: 0, top: 190, width: 420, height: 110 }),
      m_btn_share: entrance("分享", "share", undefined, { right: 26, top: 330 }),
      m_skill: entrance("技能", "talents", undefined, { left: 26, top: 330 }),
    }),
    sheet: sheetOverDeck(
      { height: 900 },
      {
        m_des: note("", { maxWidth: 900 }),
        values: inset(
          { padding: [8, 40], gap: 0 },
          { m_list_prop: propList(), m_plain: note(PLAIN, { margin: [16, 0] }) },
        ),
        m_suitTitle: heading("", { fontSize: 36 }),
        m_list_suit: list(SuitLine, { fillX: true, scroll: false }),
        costs: row(
          { gap: 40 },
          {
            m_costLabel: note("激活需要"),
            m_list_cost: list(CostItem, { layout: "row", gap: 40 }),
          },
        ),
      },
    ),
    deck: deck({
      m_btn_last: button("上一件", { kind: "secondary" }),
      m_btn_next: button("下一件"),
    }),
  }),
);
export type UI_VQFashionClosetView = UI<typeof UI_VQFashionClosetView>;

/**
 * This file's own card, not the one of VQCommon. The options are spread last, so a caller can
 * override the padding and gap. The padding of 28 counts at both sides: a card of 470 leaves 414
 * for its contents and one of 430 leaves 374, which is why their texts stop at 410 and 370.
 */
const card = <D extends Members>(options: Common, members: D) =>
  inset({ fillX: false, padding: [20, 28], gap: 10, ...options }, members);

/**
 * The cards are components of their own, so names may repeat: m_btn_change in the stage turns the
 * hero, the one in m_comp_fashion changes the look, and both cards have an m_title and an m_des.
 * Always go through the card to reach the right one. Side by side they take 470 + 24 + 430 = 924.
 * The attributes below grow into the rest of the sheet, so higher cards make that list shorter.
 */
export const UI_VQFashionShowView = component(
  PACKAGE,
  "VQFashionShowView",
  placeScreen("照镜子", ROOM_URL, {
    m_img_bg: steadyPicture(),
    stage: beforeMirror({
      m_btn_change: entrance("转身", "swap", undefined, { right: 26, top: 330 }),
    }),
    sheet: sheetOverDeck(
      { height: 1000 },
      {
        cards: row(
          { fillX: true, gap: 24, justify: "center" },
          {
            m_comp_fashion: component(
              PACKAGE,
              "FashionCard",
              card(
                { width: 470, height: 420 },
                {
                  head: row(
                    { gap: 16 },
                    {
                      face: stack(
                        { width: 120, height: 120 },
                        { m_img_pinzhi: loader("", { inset: 0 }), m_icon: icon("", 100) },
                      ),
                      m_title: heading("", { maxWidth: 270 }),
                    },
                  ),
                  m_des: note("", { ...twoLines, maxWidth: 410 }),
                  foot: row(
                    { gap: 16 },
                    {
                      m_btn_change: button("更换", { kind: "plain", size: "row", width: 190 }),
                      m_btn_off: button("脱下", { kind: "plain", size: "row", width: 190 }),
                    },
                  ),
                },
              ),
            ),
            m_comp_skill: component(
              PACKAGE,
              "SkillCard",
              card(
                { width: 430, height: 420 },
                {
                  m_title: heading("", { maxWidth: 370 }),
                  m_list_star: stars(5, { side: 34 }),
                  m_des: note("", { maxWidth: 370, wrap: true, markup: true, maxHeight: 172 }),
                  m_btn_operate: button("换技能", { kind: "plain", size: "row" }),
                },
              ),
            ),
          },
        ),
        m_group_prop: column(
          { fillX: true, grow: 1, gap: 10 },
          {
            title: sectionTitle("外观加成"),
            m_list_prop: propList({ grow: 1 }),
          },
        ),
      },
    ),
    deck: deck({}),
    m_c1: controller(2),
  }),
);
export type UI_VQFashionShowView = UI<typeof UI_VQFashionShowView>;

/**
 * m_putOn and m_putOff both stand in the row and follow no controller. Filling it has to show one
 * and hide the other each time, since the list is virtual and reuses rows. m_des accepts markup
 * but is cut to two lines.
 */
const SkillUseItem = component(
  PACKAGE,
  "SkillUseItem",
  listRow(
    { height: 190, width: 924 },
    {
      face: skillFace(120),
      words: lines({
        head: row({ gap: 16 }, { m_title: heading(), m_list_star: stars(5, { side: 32 }) }),
        m_des: note("", { ...twoLines, markup: true }),
      }),
      m_putOn: button("使用", { size: "row" }),
      m_putOff: button("收起", { kind: "secondary", size: "row" }),
    },
  ),
);
export type SkillUseItem = UI<typeof SkillUseItem>;

/**
 * The title is part of the registered name, SkillSlot_武器 for instance, so every slot needs a title
 * of its own. The place is added afterwards with `with` and isn't part of the component.
 */
const SkillSlot = (title: string, place: Common) =>
  component(
    PACKAGE,
    `SkillSlot_${title}`,
    column(
      { width: 180, gap: 6 },
      {
        face: skillFace(132),
        m_title: caption(title, { maxWidth: 180 }),
        m_red: reddot("dot", 20),
      },
    ),
    UIButton,
  ).with(place);

/**
 * Each slot is dimmed on the other's page: at m_style 1 the clothes' slot drops to 0.5 and the
 * weapon's stays lit, at 2 it is the reverse, and at 0 neither is dimmed. The controller changes
 * this look alone; the code that sets it also has to refill m_list with the skills of the lit slot
 * and set m_isEmpty to match.
 */
export const UI_VQFashionSkillView = component(
  PACKAGE,
  "VQFashionSkillView",
  placeScreen("外观技能", ROOM_URL, {
    m_img_bg: steadyPicture(),
    stage: beforeMirror({
      m_btn_change: entrance("转身", "swap", undefined, { right: 26, top: 330 }),
      // The list shows the skills of the one that stays lit.
      m_wSkill: SkillSlot("武器", { left: 60, top: 760 }).on("m_style", { 2: { alpha: 0.5 } }),
      m_dfSkill: SkillSlot("衣装", { right: 60, top: 760 }).on("m_style", { 1: { alpha: 0.5 } }),
    }),
    sheet: sheetOverDeck(
      { height: 900 },
      {
        m_hint: note("点武器或衣装旁的技能，选一招带上"),
        m_list: list(SkillUseItem, { grow: 1, gap: 14, padding: 6, virtual: true }),
        m_empty: emptyList("还没有外观教过你本事").shownOn("m_isEmpty", 1),
        m_isEmpty: controller(2),
      },
    ),
    deck: deck({}),
    m_c1: controller(2),
    /** 0 both, 1 the weapon's, 2 the clothes'. */
    m_style: controller(3),
  }),
);
export type UI_VQFashionSkillView = UI<typeof UI_VQFashionSkillView>;

/**
 * The stars of a level and what the skill does there. The text wraps, so 84 is just the least
 * height and a long text makes the row taller.
 */
const SkillStar = component(
  PACKAGE,
  "SkillStar",
  row(
    { fillX: true, gap: 20, minHeight: 84 },
    {
      m_list_star: stars(5, { side: 36 }),
      m_des: note("", { grow: 1, wrap: true, markup: true }),
    },
  ),
);
export type SkillStar = UI<typeof SkillStar>;

/**
 * The list doesn't scroll; it grows with its rows, and the inset around it has no fixed height
 * that would cut them off. Many or long levels therefore make the dialog taller.
 */
export const UI_VQFashionSkillDescView = component(
  PACKAGE,
  "VQFashionSkillDescView",
  dialogFrame(
    { title: "外观技能" },
    {
      head: row({ fillX: true, gap: 24 }, { face: skillFace(132), m_name: heading() }),
      stars: inset(
        { padding: [16, 28], gap: 4 },
        { m_list: list(SkillStar, { fillX: true, gap: 16, scroll: false }) },
      ),
    },
  ),
);
export type UI_VQFashionSkillDescView = UI<typeof UI_VQFashionSkillDescView>;

/**
 * Used for both lists of another player's outfit, pieces and medals. The title has the colour for
 * dark ground because these lists lie on the room itself, without a sheet. Unlike Piece it is not
 * made a UIButton.
 */
const WornItem = component(
  PACKAGE,
  "WornItem",
  column(
    { width: 190, gap: 6 },
    {
      face: stack(
        { width: 160, height: 160 },
        { m_bg: loader("", { inset: 0 }), m_icon: icon("", 128) },
      ),
      m_title: bodyOnDark("", { fontSize: 32, maxWidth: 190 }),
    },
  ),
);
export type WornItem = UI<typeof WornItem>;

/** Another player, as he stands. */
export const UI_VQRolePreviewView = component(
  PACKAGE,
  "VQRolePreviewView",
  placeScreen("造型", ROOM_URL, {
    stage: beforeMirror({
      m_titleIcon: loader("", { centerX: 0, top: 250, width: 460, height: 140 }),
      m_name: plaque("", { centerX: 0, top: 150, minWidth: 460 }),
      m_tent: holder({ x: 850, y: 1150, width: 0, height: 0, touchable: false }),
      m_btn_turn: entrance("转身", "swap", undefined, { right: 26, top: 330 }),
      m_fight: strip("", { centerX: 0, top: 1136, minWidth: 380 }),
    }),
    worn: column(
      { centerX: 0, bottom: 240, gap: 30 },
      {
        m_list: list(WornItem, { layout: "row", gap: 12, align: "start", scroll: false }),
        m_list_medal: list(WornItem, { layout: "row", gap: 12, align: "start", scroll: false }),
      },
    ),
    deck: deck({}),
  }),
);
/**
 * The tent has its point at 850, 1150, to the right of the hero's 540, 1064, whereas the wardrobe
 * puts both on one point. The two lists share a column that is held at its bottom, 240 above the
 * screen's edge, so more content pushes it upwards towards the hero.
 */
export type UI_VQRolePreviewView = UI<typeof UI_VQRolePreviewView>;
