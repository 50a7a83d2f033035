/*
 * Lays out the growth screens: a frame with two tabs, the page for levels, the page for stars, the
 * panel shown after an advance, and the atlas window. The two pages share a plan: `growthStage`
 * supplies the upper part, a sheet below lists the values, and `m_isMax` swaps the cost and button
 * for a closing line. They also share the `entering` transition, which finds its targets by key.
 * Texts and lists start empty, and code sets the controllers once the data is known.
 */
import {
  component,
  controller,
  group,
  holder,
  list,
  loader,
  row,
  spacer,
  stack,
  transition,
  type UI,
} from "../../../../engine";
import {
  banner,
  button,
  buttonRow,
  chip,
  cost,
  dim,
  entrance,
  ground,
  heading,
  note,
  onPaper,
  pageSheet,
  pageTitle,
  paragraph,
  part,
  reddot,
  roundButton,
  screen,
  separator,
  sign,
  windowFrame,
} from "../VQCommon";
import { closers } from "../VQCommon/closers";
import { closingHint, turning } from "../VQCommon/showcase";
import { deck, deckTabs } from "../VQEquip/frames";
import { currencyList } from "../VQMain/currency";
import { BigLingBao, costLines, growthStage, PACKAGE, propLines, starCells } from "./parts";

/**
 * Both pages end their sheet with a spacer of 170 - 50 = 120, which lifts the cost and the button
 * clear of the deck.
 */
const DECK = 170;

/**
 * The order of the children is the order of the layers: the background, then `m_loadPos` for the
 * page, then the title and the deck. Content put into the holder can therefore fill the whole
 * screen and still leave the tabs on top.
 */
export const UI_VQLingBaoDevelopMainView = component(
  PACKAGE,
  "VQLingBaoDevelopMainView",
  screen({
    m_bg: loader("dynamic/ui/uibg/growth.jpg", { inset: 0, fill: "cover" }),
    m_loadPos: holder({ inset: 0 }),
    page: pageTitle("灵宝", { left: 36, top: 78 }),
    m_deck: deck({
      tabs: deckTabs("m_tab", { m_tab0: "位置升级", m_tab1: "灵宝升星" }),
    }),
  }),
);
export type UI_VQLingBaoDevelopMainView = UI<typeof UI_VQLingBaoDevelopMainView>;

/**
 * A function, so that each page gets a transition of its own. A page that uses it needs both a
 * `sheet` and an `m_panel`; the pages write out `sheet` themselves, while `m_panel` comes in with
 * the children spread from `growthStage`.
 */
const entering = () =>
  transition([
    { target: "sheet", duration: 0.26, from: { offsetY: 80, alpha: 0 }, ease: "cubicOut" },
    { target: "m_panel", duration: 0.3, from: { scale: 0.8, alpha: 0 }, ease: "backOut" },
  ]);

/**
 * `m_isMax` 0 shows the cost and the button, 1 the closing line. The foot row has a fixed height,
 * so the swap moves nothing above it. The empty `space` takes up the slack: with few values or a
 * short skill text it grows, and the foot stays at the bottom of the sheet. The stage is spread in
 * before the sheet, so the sheet lies over it where they meet.
 */
export const UI_VQLingBaoLvupView = component(
  PACKAGE,
  "VQLingBaoLvupView",
  group(
    { inset: 0 },
    {
      m_top: currencyList(),
      ...growthStage({}),
      sheet: pageSheet(
        { height: 946, gap: 10 },
        {
          head: row(
            { fillX: true, gap: 16 },
            {
              m_level: heading("", { fontSize: 48, grow: 1 }),
              m_cap: note(""),
            },
          ),
          m_list_prop: propLines(),
          m_slotProp: paragraph("", { fontSize: 34 }),
          m_skill: paragraph("", { fontSize: 34 }),
          note: paragraph("等级长在位置上，换一件灵宝，等级还在。", {
            color: onPaper.second,
          }),
          space: stack({ grow: 1 }, {}),
          line: separator(),
          foot: row(
            { fillX: true, height: 150, justify: "between" },
            {
              m_list_cost: costLines().shownOn("m_isMax", 0),
              m_btn_lvUp: button("升级", { size: "middle" }, { m_red: reddot() }).shownOn(
                "m_isMax",
                0,
              ),
              top: heading("这个位置已经升到顶了").shownOn("m_isMax", 1),
            },
          ),
          overDeck: spacer(DECK - 50),
        },
      ),
      m_isMax: controller(2),
      m_t0: entering(),
    },
  ),
);
export type UI_VQLingBaoLvupView = UI<typeof UI_VQLingBaoLvupView>;

/**
 * Two controllers work side by side. `m_state` 1 shows the chip beside the stars and changes the
 * button's title from 升星 to 进阶. `m_isMax` 1 hides the cost, the button and `m_btn_change`. The
 * chip listens to `m_state` alone, so at the highest star that page has to be 0 for the chip to be
 * gone.
 */
export const UI_VQLingBaoStarupView = component(
  PACKAGE,
  "VQLingBaoStarupView",
  group(
    { inset: 0 },
    {
      m_top: currencyList(),
      ...growthStage({
        m_btn_change: entrance("换残片", "swap", 112, { right: 26, top: 390 }).shownOn(
          "m_isMax",
          0,
        ),
      }),
      sheet: pageSheet(
        { height: 946, gap: 10 },
        {
          stars: row(
            { fillX: true, height: 76, justify: "between" },
            {
              m_list_star: starCells(),
              next: chip("下一步进阶", "gold", { height: 52 }).shownOn("m_state", 1),
            },
          ),
          m_list_prop: propLines(),
          m_skill: paragraph("", { fontSize: 34 }),
          m_nextSkill: paragraph("", { fontSize: 34, color: onPaper.second }),
          space: stack({ grow: 1 }, {}),
          line: separator(),
          foot: row(
            { fillX: true, height: 146, justify: "between" },
            {
              m_list_cost: costLines().shownOn("m_isMax", 0),
              m_btn_starUp: button("升星", { size: "middle", width: 250 }, { m_red: reddot() })
                .shownOn("m_isMax", 0)
                .on("m_state", { 1: { title: "进阶" } }),
              top: heading("已是最高星").shownOn("m_isMax", 1),
            },
          ),
          overDeck: spacer(DECK - 50),
        },
      ),
      /** 1 where the next step raises the quality. */
      m_state: controller(2),
      m_isMax: controller(2),
      m_t0: entering(),
    },
  ),
);
export type UI_VQLingBaoStarupView = UI<typeof UI_VQLingBaoStarupView>;

/**
 * The setup enters the mask in `closers` under this view's owner; it looks the mask up by the
 * string `m_mask`, so the key and the string must stay equal. In the transition the paper arrives
 * from 0.3 to 0.6, and the label `showEff` falls at its end, so what code starts there meets a
 * paper at rest. The hint comes last, from 1.9 to 2.2. The band's pivot of 0.5 lets it open from
 * the middle, and the same pivot keeps the rays turning in place.
 */
export const UI_VQLingBaoAdvanceSuccessView = component(
  PACKAGE,
  "VQLingBaoAdvanceSuccessView",
  screen({
    m_mask: dim(0.94),
    above: group(
      { width: 1080, height: 620, centerX: 0, centerY: -400, touchable: false },
      {
        rays: part("rays", { centerX: 0, centerY: 0, pivot: 0.5 }),
        m_big: BigLingBao.with({ x: 190, y: 30, pivot: 0.5 }),
      },
    ),
    band: banner("进阶成功", "reward", { left: 0, right: 0, centerY: -860 }).with({
      pivot: 0.5,
      touchable: false,
    }),
    paper: ground(
      "dialog",
      { centerX: 0, centerY: 270, width: 1000, padding: [50, 60, 84, 60], gap: 14 },
      {
        m_list_star: starCells(),
        m_list_prop: propLines(),
        m_skill: paragraph("", { fontSize: 34 }),
      },
    ),
    m_hint: closingHint(),
    m_ray: turning("rays"),
    m_t0: transition([
      { target: "band", duration: 0.22, from: { scaleY: 0, alpha: 0 }, ease: "backOut" },
      { target: "m_big", duration: 0.4, from: { scale: 0.3, alpha: 0 }, ease: "backOut" },
      {
        target: "paper",
        at: 0.3,
        duration: 0.3,
        from: { alpha: 0, offsetY: 80 },
        ease: "cubicOut",
      },
      { at: 0.1, label: "go" },
      { at: 0.4, label: "go2" },
      { at: 0.6, label: "showEff" },
      // The rows light up while it runs.
      { target: "m_hint", at: 1.9, duration: 0.3, from: { alpha: 0 } },
    ]),
  }).setup((_, { owner }) => closers.set(owner, { mask: owner.getChild("m_mask") })),
);
export type UI_VQLingBaoAdvanceSuccessView = UI<typeof UI_VQLingBaoAdvanceSuccessView>;

/**
 * The width of one level in the road, from which the connecting line is worked out. It starts at
 * 142 / 2 + 40 = 111 and is 142 - 60 = 82 long, so it ends at 193, past the cell's own edge. The
 * next cell begins at 148 after the gap of 6, and its medal at 171, so the line reaches from one
 * medal to the next. A change of the list's gap or the medal's size has to keep that overlap.
 */
const POINT = 142;

/** A level of the atlas. `m_state`: 0 to come, 1 the current one, 2 passed. */
const LevelPoint = component(
  PACKAGE,
  "LevelPoint",
  group(
    { width: POINT, height: 190 },
    {
      m_tail: part("separator", { x: POINT / 2 + 40, y: 66, width: POINT - 60 }),
      m_bg: part("medal", { centerX: 0, top: 18, width: 96, height: 96 }).on("m_state", {
        0: { state: "disabled" },
      }),
      ring: part("cellRing", { centerX: 0, top: 8, width: 116, height: 116 }).shownOn("m_state", 1),
      m_icon: sign("book", 62, { centerX: 0, top: 35 })
        .on("m_state", { 0: { alpha: 0.45 } })
        .shownOn("m_special", 0),
      special: sign("medal", 66, { centerX: 0, top: 33 })
        .on("m_state", { 0: { alpha: 0.45 } })
        .shownOn("m_special", 1),
      m_title: heading("", { centerX: 0, bottom: 10, fontSize: 34 }).on("m_state", {
        0: { color: onPaper.second },
      }),
      m_state: controller(3),
      m_special: controller(2),
    },
  ),
);
/**
 * The two controllers are set separately. `m_special` picks one of two signs, and `m_state` 0
 * fades either of them to 0.45, disables the medal and dims the title. The ring appears at 1
 * alone. Page 2 has no entry of its own and shows the plain, fully lit look.
 */
export type LevelPoint = UI<typeof LevelPoint>;

/**
 * The effect reaches 60 past the row on each side, so over a row 72 high it is 192 high and covers
 * its neighbours. It takes no touches, which leaves those rows usable beneath it. Its address is
 * empty until code sets one.
 */
const AtlasProp = component(
  PACKAGE,
  "AtlasProp",
  stack(
    { fillX: true, height: 72 },
    {
      m_line: propLines(),
      m_effect: loader("", { inset: -60, touchable: false }),
    },
  ),
);
export type AtlasProp = UI<typeof AtlasProp>;

/**
 * Both lists are virtual, so their items are reused while scrolling: a point needs its state, its
 * special page and its title set each time it is filled, and a value row its effect as well. The
 * road is 200 high for points of 190. `values` grows into what is left of the window's 1180, and
 * its large `m_effect` lies over the list without taking touches, so the list can still be
 * scrolled.
 */
export const UI_VQLingBaoBagLvView = component(
  PACKAGE,
  "VQLingBaoBagLvView",
  windowFrame(
    { title: "灵宝图鉴", height: 1180 },
    {
      head: row(
        { fillX: true, gap: 20 },
        {
          m_lv: heading("图鉴 {lv} 级", { grow: 1, fontSize: 48 }),
          m_count: note("见过 {have}/{all} 件"),
        },
      ),
      road: row(
        { fillX: true, gap: 8 },
        {
          m_btn_left: roundButton("back", 84),
          m_list_point: list(LevelPoint, {
            layout: "row",
            grow: 1,
            height: 200,
            gap: 6,
            virtual: true,
          }),
          m_btn_right: roundButton("next", 84),
        },
      ),
      values: stack(
        { fillX: true, grow: 1 },
        {
          m_list_attr: list(AtlasProp, { inset: 0, padding: [8, 0], gap: 4, virtual: true }),
          m_effect: loader("", {
            centerX: 0,
            centerY: 0,
            width: 700,
            height: 500,
            touchable: false,
          }),
        },
      ),
      line: separator(),
      price: row({ fillX: true, height: 90, gap: 20, justify: "center" }, { m_cost: cost() }),
      foot: buttonRow({
        m_btn_jump: button("去找灵宝", { kind: "secondary", size: "pair" }),
        m_btn_lvUp: button("提升图鉴", { size: "pair" }, { m_red: reddot() }),
      }),
    },
  ),
);
export type UI_VQLingBaoBagLvView = UI<typeof UI_VQLingBaoBagLvView>;
