/** The shelves of the collection, and the screens on which a piece is raised. */
import {
  column,
  component,
  controller,
  grid,
  group,
  holder,
  list,
  loader,
  row,
  spacer,
  stack,
  transition,
  type UI,
  UIButton,
} from "../../../../engine";
import {
  amountPicker,
  body,
  button,
  buttonRow,
  caption,
  chip,
  cost,
  dialogFrame,
  emptyList,
  entrance,
  ground,
  growthLine,
  heading,
  headingOnDark,
  icon,
  inset,
  itemCell,
  labelled,
  lines,
  note,
  noteOnDark,
  onDark,
  onPaper,
  paragraph,
  part,
  progressBar,
  reddot,
  roundButton,
  sign,
  strip,
  tabBox,
  TabButton,
  tabReddot,
  tabs,
  tabTitle,
} from "../VQCommon";
import { deck, deckTabs, standScreen, sheetOverDeck } from "../VQEquip/frames";
import {
  ArtifactBlock,
  HALL_URL,
  memberRow,
  nameLine,
  PACKAGE,
  PropRow,
  signTags,
  StarEffect,
  SuitBlock,
} from "./parts";

/**
 * Gives `m_area` its pages, named "0" to "12". Region 1 is page "0" and region 13 is page "12"; a
 * further region has no page until this number grows.
 */
const REGIONS = 13;
/**
 * The width is also that of `TaleCard` and of the list that holds both. The list is 12 wider and
 * has a padding of 6, which leaves 1052 − 2 × 6 = 1040 for the cells; change one and the others
 * must follow.
 */
const SHELF = { width: 1040, height: 520 };
/** Where the pieces of a suit stand. Suits of today have three; the fourth and fifth stand between them. */
const STANDS = [190, 520, 850, 355, 685];

/**
 * Lock and selection are two separate controllers, so a tab can be on any pairing of their pages.
 * The lock changes only the look here: whether a tap on a locked region counts is for the code
 * that handles it. The radio mode goes with `selection: "single"` of `m_list_area`, and a
 * `pressScale` of 1 keeps the tab at its size while it is held. `void` drops what `Object.assign`
 * returns, so `setup` gets nothing back.
 */
const AreaTab = component(
  PACKAGE,
  "AreaTab",
  stack(tabBox(196), {
    m_bg: part("tab", { inset: 0 }).on("m_button", { selected: { state: "selected" } }),
    m_title: tabTitle(
      "",
      { fontSize: 36 },
      { m_lock: { 1: "disabled" }, m_button: { selected: "selected" } },
    ),
    lock: part("padlock", { left: 0, top: -2 }).shownOn("m_lock", 1),
    m_red: tabReddot(),
    m_lock: controller(2),
    m_button: controller("up", "selected"),
  }).setup((tab) => void Object.assign(tab, { mode: "radio", pressScale: 1 })),
  TabButton,
);

/** What there is of it, and what it takes: below its picture, where both have room. */
const CostCell = component(
  PACKAGE,
  "CostCell",
  column(
    { width: 220, gap: 4 },
    { m_item: itemCell(140), m_count: heading("", { markup: true, maxWidth: 250 }) },
  ),
);

/**
 * On "missing" the icon is tinted to a dark shape with a question mark over it; "owned" shows its
 * own colours. The picture has to be loaded in both cases, or there is no shape to see. `m_awake`
 * sits at the left and `m_tag` at the right, so both can be shown together; both start hidden. The
 * two effect loaders come first and therefore lie behind the icon.
 */
const ShelfPiece = component(
  PACKAGE,
  "ShelfPiece",
  stack(
    { width: 290, height: 300, pivot: 0.5 },
    {
      m_effectBg: loader("", { centerX: 0, top: -10, width: 250, height: 250, alpha: 0.7 }),
      m_effect: loader("", { centerX: 0, top: 0, width: 230, height: 230, alpha: 0.4 }),
      m_icon: icon("", 196, { centerX: 0, top: 14 }).on("m_state", {
        missing: { color: "#1D3442" },
      }),
      unknown: sign("question", 84, { centerX: 0, top: 70, color: onDark.note }).shownOn(
        "m_state",
        "missing",
      ),
      m_awake: chip("开光", "gold", { left: 4, top: 10, height: 44, visible: false }),
      m_tag: chip("", "red", { right: 2, top: 10, height: 46, visible: false }),
      m_level: caption("", { centerX: 0, top: 206, fontSize: 30, color: onDark.value }),
      m_name: labelled("nameStrip", "", {
        centerX: 0,
        top: 244,
        width: 286,
        height: 50,
        fontSize: 32,
      }),
      m_red: reddot("dot", 28),
      m_state: controller("missing", "owned"),
    },
  ),
  UIButton,
);
export type ShelfPiece = UI<typeof ShelfPiece>;

/**
 * `x` is the left edge, so half the width of a piece, 290 / 2 = 145, is taken off the middle of
 * its stand. The first lands at 190 − 145 = 45 and the third ends at 850 + 145 = 995, which leaves
 * 45 free on either side of the shelf. `at` counts from 0 and must stay below the length of
 * `STANDS`, or `x` becomes NaN. From 104 a piece reaches down to 404, between the head, which ends
 * at 98, and the foot, which begins at 416.
 */
const standing = (at: number) => ShelfPiece.with({ x: STANDS[at] - 145, y: 104 });
/**
 * A function, so that each of the five fields gets a loader of its own. They all start at the
 * corner of the shelf and not under a piece, so their places have to be set when the shelf is
 * filled. They do not take touches, so a tap beside a piece is not caught by its shadow.
 */
const shadowOf = () =>
  loader("ui://VQMain/img_n7", { x: 0, y: 0, width: 170, height: 44, pivot: 0.5 }).with({
    touchable: false,
  });

/**
 * The fields count from 1 and the stands from 0: `m_img4` takes stand 3, which is 355, between the
 * first and the second piece. Three pieces stand 330 apart with 40 free between them. With the
 * fourth and fifth the step is 165, so neighbours of 290 overlap by 125. The shadows are declared
 * before all pieces and so lie behind every one of them, also where pieces overlap.
 */
export const SuitShelf = component(
  PACKAGE,
  "SuitShelf",
  group(SHELF, {
    wood: loader("dynamic/ui/VQArtifact/shelf.png", { inset: 0, fill: "stretch" }),
    m_shadow1: shadowOf(),
    m_shadow2: shadowOf(),
    m_shadow3: shadowOf(),
    m_shadow4: shadowOf(),
    m_shadow5: shadowOf(),
    m_img1: standing(0),
    m_img2: standing(1),
    m_img3: standing(2),
    m_img4: standing(3),
    m_img5: standing(4),
    head: row(
      { left: 40, right: 40, top: 14, height: 84, gap: 18 },
      {
        m_name: headingOnDark("", { color: onDark.value }),
        m_count: noteOnDark(""),
        between: spacer(),
        m_bonus: noteOnDark("", { maxWidth: 380, color: onDark.gain }),
      },
    ),
    foot: row(
      { left: 40, right: 34, bottom: 8, height: 96, gap: 16 },
      {
        m_lab_effect: noteOnDark("", { grow: 1 }),
        m_btn_reward: button("领集齐礼", { size: "row" }, { m_red: reddot() }),
      },
    ),
  }),
);
export type SuitShelf = UI<typeof SuitShelf>;

/** One piece with its story, as high as the room: those that are told of, and the top treasures. */
export const TaleCard = component(
  PACKAGE,
  "TaleCard",
  group(
    { width: SHELF.width, height: 1550 },
    {
      m_artifact: ArtifactBlock.with({ centerX: 0, centerY: -150, scale: 1.2, pivot: 0.5 }),
      m_tag: chip("", "red", { right: 180, centerY: -480, height: 56, visible: false }),
      paper: ground(
        "storyBox",
        { centerX: 0, bottom: 24, width: 940, gap: 16, padding: [40, 64] },
        {
          m_title: heading("", { fontSize: 50 }),
          m_desc: paragraph("", { align: "center", fontSize: 42 }),
          m_lab_state: note("", { color: onPaper.gain }),
          m_red: reddot("dot", 30),
        },
      ),
    },
  ),
  UIButton,
);
/**
 * `m_list` of the collection holds these and `SuitShelf` in one list, so what fills it has to
 * choose the cell for each entry. They differ much in height, 1550 against 520. The artifact is
 * scaled about its middle to 720 × 1.2 = 864, which still leaves 88 on either side of the card.
 */
export type TaleCard = UI<typeof TaleCard>;

/**
 * Three steps told by one controller: "dark" has a disabled medal and a half faded icon, "ready"
 * has both at full strength, and "lit" adds the light behind. The red dot is not tied to these
 * pages and is set apart from them.
 */
const SuitSkill = component(
  PACKAGE,
  "SuitSkill",
  stack(
    { width: 140, height: 150 },
    {
      glow: part("light", { centerX: 0, top: -20, width: 160, height: 160 }).shownOn(
        "m_state",
        "lit",
      ),
      ground: part("medal", { centerX: 0, top: 0, width: 104, height: 104 }).on("m_state", {
        dark: { state: "disabled" },
      }),
      m_icon: icon("", 76, { centerX: 0, top: 14 }).on("m_state", { dark: { alpha: 0.5 } }),
      m_title: caption("", { centerX: 0, top: 106, fontSize: 30, maxWidth: 138 }),
      m_red: reddot("dot", 24),
      m_state: controller("dark", "ready", "lit"),
    },
  ),
  UIButton,
);

/** `m_kind`: the kind − 1. `m_area`: the region − 1. */
export const UI_VQStoryAntiqueBagView = component(
  PACKAGE,
  "VQStoryAntiqueBagView",
  standScreen("宝阁", HALL_URL, {
    worth: row(
      { left: 36, top: 176, right: 36, gap: 16, height: 84 },
      {
        m_lab_price: strip("", { minWidth: 380 }),
        m_btn_all: roundButton({ sign: "atlas" }, 84),
        between: spacer(),
        m_oneKey: stack({ m_btn_oneKey: button("一键升", { size: "row" }, { m_red: reddot() }) }),
        m_btn_skill: button(
          "宝墙",
          { kind: "blue", size: "row", sign: "lantern" },
          { m_red: reddot() },
        ),
      },
    ),
    m_list_area: list(AreaTab, {
      left: 20,
      right: 20,
      top: 280,
      height: 108,
      layout: "row",
      gap: 4,
      selection: "single",
    }),
    m_list_skill: list(SuitSkill, {
      left: 30,
      right: 30,
      top: 408,
      height: 156,
      layout: "row",
      gap: 20,
      justify: "center",
    }).shownOn("m_kind", 1),
    m_list: list([SuitShelf, TaleCard], {
      centerX: 0,
      top: 580,
      bottom: 200,
      width: SHELF.width + 12,
      padding: 6,
      gap: 18,
      virtual: true,
    }).on("m_kind", { 0: { top: 410 }, 2: { top: 410 } }),
    m_empty: emptyList("这片大陆没有这一类", "换一片大陆，或者换一类看看", {
      centerX: 0,
      centerY: 60,
    }),
    deck: deck({
      tabs: deckTabs("m_kind", { m_tab_story: "故事", m_tab_normal: "古董", m_tab_best: "珍宝" }),
    }),
    m_area: controller(...Array.from({ length: REGIONS }, (_, at) => String(at))),
  }),
);
/**
 * `m_kind` is not declared in the screen: its name is handed to `deckTabs`, and `m_list_skill` and
 * `m_list` follow its pages. On page 1 the skills take 408 to 564 and the list begins at 580; on
 * pages 0 and 2 they are gone and the list moves up to 410, just below the region tabs, which end
 * at 388. The list is virtual, so cells are used again while it scrolls: filling one must set each
 * chip, dot and controller anew, also back to hidden, or it keeps what the last entry left.
 */
export type UI_VQStoryAntiqueBagView = UI<typeof UI_VQStoryAntiqueBagView>;

/**
 * Spread into both star-up screens. With the artifact at 310, its `piece` begins at 310 + 164 =
 * 474 and is 440 square. `m_spine` in `UI_VQZhiBaoStarUpView` has these same numbers so that the
 * moving figure covers the still one; whoever moves the artifact here must move that holder too.
 */
const stage = () => ({
  m_artifact: ArtifactBlock.with({ centerX: 0, top: 310 }),
  // Below the gains of power.
  head: nameLine({ centerX: 0, top: 208 }),
});

/**
 * Height of the sheet of the ordinary star-up screen. Its tabs hang 100 above the upper edge, so
 * what stands in `middle` needs to end higher than the sheet itself does.
 */
const SHEET = { height: 790 } as const;

/** `m_c1`: level, star. `m_kind`: the kind − 1; a piece with a story only tells it. */
export const UI_VQAntiqueStarUpView = component(
  PACKAGE,
  "VQAntiqueStarUpView",
  standScreen("古董", HALL_URL, {
    middle: group(
      { left: 0, right: 0, top: 0, height: 1260 },
      {
        ...stage(),
        side: column(
          { left: 22, top: 430, gap: 66 },
          {
            m_btn_again: entrance("再鉴定", "search"),
            m_btn_change: entrance("换残片", "swap"),
          },
        ).shownOn("m_kind", 1),
        m_list_yuPian: memberRow({ right: 8, top: 330 }).with({ layout: "column", gap: 18 }),
        m_list_sign: signTags({ centerX: 0, top: 1070 }),
      },
    ),
    m_price: stack(
      { left: 22, top: 300 },
      {
        m_effect: loader("", { inset: -40 }),
        m_lab_price: strip("", { minWidth: 210 }),
      },
    ),
    sheet: sheetOverDeck(SHEET, {
      m_tabs: tabs(
        "m_c1",
        { m_tab_level: "升级", m_tab_star: "升星" },
        {
          left: 30,
          right: 30,
          top: -100,
        },
      ).shownOn("m_kind", 1),
      m_lab_desc: paragraph("", { align: "center" }),
      values: inset(
        { padding: [10, 40], gap: 0 },
        { m_list_prop: list(growthLine(), { fillX: true, gap: 0, scroll: false }) },
      ),
      m_lab_need: note("", { fillX: true, align: "center", color: onPaper.second }),
      m_list_cost: list(CostCell, {
        layout: "row",
        gap: 40,
        scroll: false,
      }).shownOn("m_kind", 1),
      rest: spacer(),
    }),
    deck: deck({
      gap: spacer(),
      m_btn_up: button("升级", { size: "pair" }, { m_red: reddot() }).shownOn("m_kind", 1),
    }),
    m_kind: controller(3),
    // Whoever taps on for the next level is not held up: taps count again after both.
    m_bigAni: transition([
      { target: "m_artifact", duration: 0.35, from: { scale: 1.12 }, ease: "backOut" },
      { at: 0.05, label: "nextAni" },
    ]),
    m_nextAni: transition([
      { target: "m_list_sign", duration: 0.15, from: { scale: 1.2 }, ease: "backOut" },
    ]),
  }),
);
/**
 * Page 1 of `m_kind` alone shows what raises a piece: the side entrances, the tabs, the costs and
 * the button. The text, the values and the line of needs stay on every page. In `m_bigAni` the
 * label falls at 0.05 while the artifact springs back until 0.35; `m_nextAni`, if started at that
 * label, is over at 0.2 and so does not lengthen the wait.
 */
export type UI_VQAntiqueStarUpView = UI<typeof UI_VQAntiqueStarUpView>;

/** The small stars are flames: each lights one, and the last of them the big star. */
const Flame = component(
  PACKAGE,
  "Flame",
  stack(
    { width: 60, height: 84 },
    {
      glow: part("light", { inset: -26 }).shownOn("m_lit", 1),
      flame: sign("fire", 66).on("m_lit", { 0: { color: "#1D3442" } }),
      m_lit: controller(2),
    },
  ),
);
/**
 * An unlit flame is tinted with the same dark colour as a missing piece on the shelf. The light of
 * a lit one reaches 26 beyond its cell on each side, more than the gap of 18 in `FireRow`, so it
 * falls on the neighbours too.
 */
export type Flame = UI<typeof Flame>;
/**
 * Ten children named `fire0` to `fire9`, each from its own call of `with` and hidden at first.
 * Whoever fills the row shows as many as the star has steps and sets `m_lit` on those that are
 * reached.
 */
const fires = Object.fromEntries(
  Array.from({ length: 10 }, (_, at) => [`fire${at}`, Flame.with({ visible: false })]),
);
/**
 * Eleven pages for ten flames, since none at all is a count too: page 0 to page 10. No flame here
 * follows `m_count`, so setting it does not show any by itself. All ten together take 10 × 60 + 9
 * × 18 = 762.
 */
export const FireRow = component(
  PACKAGE,
  "FireRow",
  row({ gap: 18, touchable: false }, { ...fires, m_count: controller(11) }),
);
export type FireRow = UI<typeof FireRow>;

/**
 * `m_c1` swaps the whole content of the sheet: page 0 has the story, page 1 the skill, the values,
 * the effects of the stars and the cost. `m_list_star` grows into the height the others leave and
 * may scroll, unlike the same list in `UI_VQTipsArtifactView`. `m_btn_up` stands in the deck and
 * not in the sheet, so it stays on both pages.
 */
export const UI_VQZhiBaoStarUpView = component(
  PACKAGE,
  "VQZhiBaoStarUpView",
  standScreen("珍宝", "dynamic/ui/uibg/zhibaobg2.png", {
    middle: group(
      { left: 0, right: 0, top: 0, height: 1160 },
      {
        ...stage(),
        m_spine: holder({ centerX: 0, top: 474, width: 440, height: 440 }).with({
          touchable: false,
        }),
        m_fires: FireRow.with({ centerX: 0, top: 1000 }),
      },
    ),
    m_fighting: chip("出战中", "jade", { left: 40, top: 300, height: 58 }).shownOn("m_inFight", 1),
    m_btn_change: entrance("换残片", "swap", undefined, { left: 22, top: 430 }),
    sheet: sheetOverDeck(
      { height: 960, gap: 12 },
      {
        tabs: tabs(
          "m_c1",
          { m_tab_story: "来历", m_tab_star: "升星" },
          {
            left: 30,
            right: 30,
            top: -100,
          },
        ),
        told: column(
          { fillX: true, gap: 20 },
          { m_lab_desc: paragraph("", { align: "center", fontSize: 42 }) },
        ).shownOn("m_c1", 0),
        grown: column(
          { fillX: true, grow: 1, gap: 10 },
          {
            m_lab_skill: paragraph(""),
            values: inset(
              { padding: [6, 40] },
              { m_list_prop: list(PropRow, { fillX: true, gap: 0, scroll: false }) },
            ),
            m_list_star: list(StarEffect, { fillX: true, grow: 1, gap: 0 }),
            m_cost: cost(),
          },
        ).shownOn("m_c1", 1),
      },
    ),
    deck: deck({
      gap: spacer(),
      m_btn_fight: button("出战", { kind: "secondary", size: "pair" }).on("m_inFight", {
        1: { title: "撤下" },
      }),
      m_btn_up: button("升星", { size: "pair" }, { m_red: reddot() }),
    }),
    m_inFight: controller(2),
  }),
);
/**
 * `m_inFight` drives both the chip and the title of `m_btn_fight`, so the two cannot disagree. On
 * page 1 the button takes the piece out of the fight, and its handler has to look at the state
 * before it acts.
 */
export type UI_VQZhiBaoStarUpView = UI<typeof UI_VQZhiBaoStarUpView>;

/**
 * On page 0 the medal is disabled, the icon faint and the lock drawn over it; page 1 has the plain
 * medal; page 2 adds the light and the level. `m_chosen` is separate, so a locked skill can be
 * chosen and read about. The two effect loaders share the place of the glow and start hidden: they
 * need both a picture and `visible`. The medal spans 52 to 248 across, and the red dot ends at 300
 * − 64 = 236, hence on its rim.
 */
const SkillButton = component(
  PACKAGE,
  "SkillButton",
  stack(
    { width: 300, height: 290 },
    {
      glow: part("light", { centerX: 0, top: -40, width: 320, height: 320 }).shownOn("m_state", 2),
      chosen: part("light", { centerX: 0, top: -20, width: 280, height: 280, quality: 5 }).shownOn(
        "m_chosen",
        1,
      ),
      ground: part("medal", { centerX: 0, top: 16, width: 196, height: 196 }).on("m_state", {
        0: { state: "disabled" },
      }),
      m_icon: icon("", 144, { centerX: 0, top: 42 }).on("m_state", { 0: { alpha: 0.35 } }),
      lock: sign("lock", 66, { centerX: 0, top: 80 }).shownOn("m_state", 0),
      m_effect: loader("", { centerX: 0, top: -40, width: 320, height: 320, visible: false }),
      m_effectUp: loader("", { centerX: 0, top: -40, width: 320, height: 320, visible: false }),
      m_title: caption("", { centerX: 0, top: 216, fontSize: 36 }),
      m_lab_level: caption("{value}级", {
        centerX: 0,
        top: 254,
        fontSize: 30,
        color: onDark.value,
      }).shownOn("m_state", 2),
      // On the rim of the medal.
      m_red: reddot().with({ right: 64, top: 28 }),
      /** As `ArtifactSkillState`. */
      m_state: controller(3),
      m_chosen: controller(2),
    },
  ),
  UIButton,
);
export type SkillButton = UI<typeof SkillButton>;

/**
 * Nine buttons in three columns take 3 × 300 + 2 × 18 = 936 across and 3 × 290 + 2 × 44 = 958
 * down. From 80 they end at 1038, inside the veil, which ends at 1080; a fourth row would not fit.
 * Each button has a `m_chosen` of its own and nothing here ties them, so choosing one has to clear
 * the one before. The sheet below has room for a single skill, the chosen one.
 */
export const UI_VQArtifactSkillView = component(
  PACKAGE,
  "VQArtifactSkillView",
  standScreen("宝墙", HALL_URL, {
    m_lab_price: strip("满架估价 0", { left: 36, top: 180, minWidth: 400 }),
    wall: group(
      { left: 0, right: 0, top: 260, height: 1100 },
      {
        veil: part("plaque", { left: 30, right: 30, top: 10, bottom: 20, alpha: 0.78 }),
        skills: grid(
          { centerX: 0, top: 80, columns: 3, gap: 18, lineGap: 44 },
          {
            m_skill0: SkillButton,
            m_skill1: SkillButton,
            m_skill2: SkillButton,
            m_skill3: SkillButton,
            m_skill4: SkillButton,
            m_skill5: SkillButton,
            m_skill6: SkillButton,
            m_skill7: SkillButton,
            m_skill8: SkillButton,
          },
        ),
      },
    ),
    sheet: sheetOverDeck(
      { height: 780 },
      {
        head: row(
          { fillX: true, gap: 24 },
          { m_lab_name: heading("", { fontSize: 48 }), between: spacer(), m_lab_lv: heading("") },
        ),
        m_lab_desc: paragraph(""),
        worth: inset(
          { padding: [20, 40], gap: 12 },
          {
            m_lab_next: body("", { fillX: true }),
            m_bar: progressBar("gold", { fillX: true }),
          },
        ),
        m_lab_suits: note("", { wrap: true, fillX: true }),
        rest: spacer(),
      },
    ),
    deck: deck({
      gap: spacer(),
      m_btn_up: button("点亮", { size: "pair" }, { m_red: reddot() }),
    }),
  }),
);
export type UI_VQArtifactSkillView = UI<typeof UI_VQArtifactSkillView>;

/**
 * The number at the end of a field tells the side: 0 is the shard that is given, 1 the one that is
 * received, and the arrow points from the first to the second. The hint promises one for one, so
 * the picked amount counts for both sides. `m_goal` names the whole row, so that words and bar can
 * be hidden together when there is no next step to show.
 */
export const UI_VQAntiqueShardChange = component(
  PACKAGE,
  "VQAntiqueShardChange",
  dialogFrame(
    { title: "换残片", gap: 28 },
    {
      m_lab_hint: paragraph("一片换一片，缺哪块补哪块。", { align: "center" }),
      both: inset(
        { layout: "row", gap: 56, padding: [30, 40], justify: "center" },
        {
          from: column({ gap: 8 }, { m_item0: itemCell(172), m_lab_have0: note("") }),
          arrow: sign("right", 80, { color: onPaper.gain }),
          to: column({ gap: 8 }, { m_item1: itemCell(172), m_lab_have1: note("") }),
        },
      ),
      m_goal: row(
        { fillX: true, gap: 20 },
        { words: note("下一步要用"), m_bar: progressBar("gold", { grow: 1 }) },
      ),
      m_amount: amountPicker(),
      m_btn_ok: button("兑换", { size: "pair" }),
    },
  ),
);
export type UI_VQAntiqueShardChange = UI<typeof UI_VQAntiqueShardChange>;

/** `m_best` is 1 for a top treasure. */
export const UI_VQTipsArtifactView = component(
  PACKAGE,
  "VQTipsArtifactView",
  dialogFrame(
    { title: "古董", gap: 20, titleKey: "m_title" },
    {
      head: row(
        { fillX: true, gap: 28 },
        {
          m_item: itemCell(172).with({ showTips: false }),
          words: lines({
            m_lab_name: heading("", { fontSize: 46 }),
            m_lab_origin: note(""),
            m_lab_level: note("", { color: onPaper.gain }),
            m_lab_price: note(""),
          }),
        },
      ),
      m_desc: paragraph(""),
      m_list_sign: signTags(),
      best: column(
        { fillX: true, gap: 10 },
        {
          m_lab_skill: paragraph(""),
          m_list_star: list(StarEffect, { fillX: true, gap: 0, scroll: false }),
        },
      ).shownOn("m_best", 1),
      values: inset(
        { padding: [10, 40] },
        { m_list_prop: list(PropRow, { fillX: true, gap: 0, scroll: false }) },
      ),
      m_suit: SuitBlock,
      buttons: buttonRow({
        m_btn_back: button("返回", { kind: "secondary", size: "pair" }),
        m_btn_change: button("换残片", { size: "pair" }),
        m_btn_compose: button("合成", { size: "pair" }),
      }),
      m_best: controller(2),
    },
  ),
);
/**
 * `showTips: false` keeps a tap on the item from opening tips on top of these tips. `m_list_star`
 * and `m_list_prop` do not scroll and take the height of their rows. `SuitBlock` has its own
 * `m_has`, so a piece without a suit needs no page of this dialog.
 */
export type UI_VQTipsArtifactView = UI<typeof UI_VQTipsArtifactView>;
