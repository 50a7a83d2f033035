/** Screens of the look, declared with the kit as the game's own are. */
import {
  column,
  component,
  controller,
  holder,
  list,
  type Make,
  loader,
  row,
  spacer,
  type UIComponent,
  uiRoot,
} from "../../engine";
import {
  bodyOnDark,
  button,
  buttonRow,
  card,
  chip,
  costLine,
  currency,
  dialogFrame,
  enter,
  entrance,
  growthLine,
  heading,
  inset,
  itemCell,
  labelled,
  lines,
  linkButton,
  listRow,
  medal,
  motions,
  nameText,
  note,
  noteOnDark,
  onDark,
  onPaper,
  pageSheet,
  pageTitle,
  plaque,
  priceButton,
  qualities,
  question,
  reddot,
  roundButton,
  screen,
  separator,
  signURL,
  stars,
  strip,
  tabs,
  tick,
  tipFrame,
  tipLine,
  windowFrame,
} from "../res/ui/VQCommon";
import { type Goods, itemURL, showFigure, showGoods } from "./samples";
import { groundOf } from "./shelves";

const PACKAGE = "Gallery";

/**
 * `m_state` alone drives the look of a letter: the row's own state follows it, from `fresh` to
 * `new` and from `read` to `done`, and the title takes the faded colour when read. Code that fills
 * a row therefore sets the one controller and leaves row and title colour alone.
 */
const MailItem = component(
  PACKAGE,
  "MailItem",
  listRow(
    { follows: { m_state: { fresh: "new", read: "done" } } },
    {
      m_medal: medal(),
      words: lines({
        m_title: heading().on("m_state", { read: { color: onPaper.done } }),
        m_from: note("来自 {name}"),
        m_time: note(),
      }),
      m_rewards: list(itemCell(112), { layout: "row", gap: 10, scroll: false }),
      m_look: linkButton("查看"),
      m_state: controller("fresh", "read"),
    },
  ),
);

/**
 * The tabs share the controller `m_c1`, and each is also a member of its own, so that its badge
 * can be set. `{count}` in the note is a place to be filled by `setVars`.
 */
const MailView = component(
  PACKAGE,
  "MailView",
  windowFrame(
    { title: "邮件", gap: 10 },
    {
      tabs: tabs("m_c1", {
        m_tab_all: "全部",
        m_tab_system: "系统",
        m_tab_gifts: "奖励",
        m_tab_friends: "好友",
      }),
      m_list: list(MailItem, { width: 936, grow: 1, gap: 14, padding: 6 }),
      line: separator(),
      m_stored: note("邮件保留 15 天，已存 {count}/100 封"),
      foot: buttonRow({
        m_btn_del: button("删除已读", { kind: "secondary", size: "pair" }),
        m_btn_get: button("一键领取", { size: "pair" }, { m_red: reddot("count") }),
      }),
    },
  ),
);

// oxfmt-ignore
const letters: [sign: string, title: string, from: string, time: string, rewards: Goods[]][] = [
  ["mail", "石牛讨伐奖励", "系统", "今天 12:30", [["强化石", 5, "20"], ["经验丹", 4, "50"], ["铜钱", 3, "8万"]]],
  ["gift", "七日签到补发", "系统", "今天 09:00", [["兽蛋", 6, "1"], ["灵玉", 5, "200"]]],
  ["guild", "探宝团周结算", "探宝团", "昨天 22:00", [["团贡令", 5, "300"], ["肉骨头", 3, "10"], ["火把", 2, "5"]]],
  ["friends", "石敢送来体力", "好友", "昨天 18:42", [["体力酒", 4, "2"]]],
  ["ranking", "竞技场每日排名", "系统", "昨天 21:00", [["竞技币", 5, "120"], ["宝玉", 4, "1"]]],
  ["notice", "版本更新说明", "系统", "3天前", []],
  ["mail", "远征驿站来信", "系统", "5天前", [["古卷", 2, "1"]]],
];
/**
 * The letters from this index on count as read, so the first four are fresh and the last three are
 * read. The list has to keep its unread letters in front.
 */
const UNREAD = 4;

/**
 * Fills the view from `letters`, one cell for each, and then sets the totals. The totals are fixed
 * samples and aren't counted from the letters, so a change to the list leaves them as they are.
 */
function mailScreen(): UIComponent {
  const ui = MailView.create();
  ui.m_list.setData(letters, ([sign, title, name, time, rewards], cell, at) => {
    const isRead = at >= UNREAD;
    cell.m_state.selectedPage = isRead ? "read" : "fresh";
    cell.m_medal.icon = signURL(sign);
    cell.m_medal.m_red.visible = !isRead;
    cell.m_title.text = title;
    cell.m_from.setVars({ name });
    cell.m_time.text = time;
    // The link to read on stands in for rewards: of the seven letters, just the notice has an
    // empty list and shows it.
    cell.m_look.visible = rewards.length === 0;
    // A list within the cell of a list. The rewards of a read letter are shown as claimed, in step
    // with the state of its row.
    cell.m_rewards.setData(rewards, (goods, item) => {
      showGoods(item, goods);
      item.m_state.selectedPage = isRead ? "claimed" : "normal";
    });
  });
  // Comes after `setData`, which makes the cells that are to be moved in.
  enter(ui.m_list.cells, motions.row);
  ui.m_stored.setVars({ count: 18 });
  // One value for both badges, the button's and that of the first tab.
  ui.m_btn_get.m_red.count = ui.m_tab_all.m_red.count = 5;
  // The button's badge was declared in the style with a number; that of the tab is switched to it
  // here, so that the 5 can be read.
  ui.m_tab_all.m_red.m_style.selectedPage = "count";
  ui.m_tab_gifts.m_red.count = 3;
  return ui;
}

/**
 * Shows a purchase dialog and an item's tip at once. The tip is passed apart from the dialog's
 * content, as a member beside the window, so it has a place of its own, 230 from the top. The
 * colours of the two names are fixed in the declaration by quality, 4 and 5, and have to agree
 * with the goods that `dialogScreen` puts in.
 */
const BuyView = component(
  PACKAGE,
  "BuyView",
  dialogFrame(
    { title: "提示", gap: 24 },
    {
      m_question: question(`是否花费 [color=${onPaper.warning}]200 灵玉[/color] 购买以下物品？`),
      goods: inset(
        { layout: "row", gap: 36, padding: [36, 46] },
        {
          m_item: itemCell(172),
          words: lines(
            {
              m_name: heading("体力酒", { fontSize: 44, color: qualities[4].onPaper }),
              m_use: note("饮用后恢复 60 点体力"),
              m_left: note(`今日还可购买 [color=${onPaper.gain}]3[/color] 次`, { markup: true }),
            },
            { gap: 6 },
          ),
        },
      ),
      m_cost: costLine(signURL("jade")),
      m_tick: tick("今日不再提示").with({ selected: true }),
      foot: buttonRow({
        m_btn_no: button("取消", { kind: "secondary", size: "pair" }),
        m_btn_ok: button("确定", { size: "pair" }),
      }),
    },
    {
      m_tip: tipFrame(
        { tall: true, centerX: 0, top: 230 },
        {
          m_tipItem: itemCell(156),
          words: lines(
            {
              m_tipName: nameText("青铜罗盘", { align: "left", strokeColor: qualities[5].edge }),
              chips: row({ gap: 12 }, { grade: chip("奇品", "dark"), kind: chip("法宝", "dark") }),
              m_owned: noteOnDark("拥有 12", { color: onDark.main }),
            },
            { gap: 4 },
          ),
        },
        {
          attack: tipLine("攻击", "+3,260", { dark: true }),
          life: tipLine("生命", "+18,400"),
          speed: tipLine("探宝速度", `[color=${onDark.gain}]+12%[/color]`, { dark: true }),
          m_desc: bodyOnDark("指针总朝着最近的宝物，偶尔也朝着最近的饭馆。", {
            fontSize: 34,
            fillX: true,
            margin: [4, 0],
          }),
          foot: buttonRow(
            {
              m_btn_source: button("来源", { kind: "blue", width: 380, height: 100 }),
              m_btn_use: button("使用", { width: 380, height: 100 }),
            },
            { gap: 20 },
          ),
        },
      ),
    },
  ),
);

function dialogScreen(): UIComponent {
  const ui = BuyView.create();
  // Takes the window out of its vertical centring and puts it lower, so that the tip above it
  // stays in view. Without clearing `centerY`, two rules would set the same position.
  ui.m_window.set({ centerY: undefined, top: 1010 });
  showGoods(ui.m_item, ["体力酒", 4, "5"]);
  ui.m_cost.m_have.text = "3280";
  ui.m_cost.m_need.text = "/200";
  showGoods(ui.m_tipItem, ["青铜罗盘", 5, ""]);
  // `showGoods` sets picture, background and count but no stars, so these are added after it.
  ui.m_tipItem.starCount = 3;
  // The tip's background has its own quality, which has to repeat the 5 given to the cell above.
  ui.m_tipBg.quality = 5;
  return ui;
}

/**
 * A function, so that the shop and the growth screen each get a purse of their own to place among
 * their members.
 */
const purse = () =>
  row(
    { right: 30, top: 60, gap: 36 },
    {
      coins: currency(signURL("coin")).with({ title: "86.4万" }),
      jade: currency(signURL("jade")).with({ title: "3280" }),
    },
  );

/**
 * Title and button are declared with empty texts and the limit with none; `shopScreen` fills them
 * for each of the wares. The title's `maxWidth` keeps a long name within the card.
 */
const GoodsCard = component(
  PACKAGE,
  "GoodsCard",
  card(
    { height: 470 },
    {
      m_title: heading("", { fontSize: 36, maxWidth: 268 }),
      m_item: itemCell(168),
      m_limit: note(),
      m_btn_buy: button("", { size: "row", width: 256, sign: "jade" }),
    },
  ),
);

/**
 * Three cards stand side by side, so the nine wares fill three lines. `gap` parts the cards of a
 * line and `lineGap` the lines. The spacer in the head takes the free width and pushes the refresh
 * button to the right.
 */
const ShopView = component(
  PACKAGE,
  "ShopView",
  windowFrame(
    { title: "商店" },
    {
      tabs: tabs("m_c1", { m_tab0: "每日", m_tab1: "古董", m_tab2: "灵兽", m_tab3: "限时" }),
      head: row(
        { fillX: true },
        {
          m_time: note(`刷新还剩 [b][color=${onPaper.warning}]03:12:45[/color][/b]`, {
            markup: true,
            fontSize: 36,
          }),
          gap: spacer(),
          m_btn_refresh: button("刷新", { kind: "plain", size: "row", sign: "refresh" }),
        },
      ),
      m_list: list(GoodsCard, {
        columns: 3,
        width: 936,
        grow: 1,
        gap: 12,
        lineGap: 20,
        padding: 6,
      }),
      m_note: note("古董每天 5 点换新"),
    },
    { purse: purse() },
  ),
);

// oxfmt-ignore
const wares: [goods: Goods, price: string, left: number][] = [
  [["青铜罗盘", 5, "1"], "680", 1], [["强化石", 4, "10"], "60", 5], [["雪狐碎片", 5, "10"], "120", 10],
  [["经验丹", 4, "10"], "20", 20], [["古卷", 3, "10"], "150", 3], [["血玉", 6, "1"], "1280", 1],
  [["肉骨头", 2, "10"], "30", 99], [["通行令", 3, "1"], "90", 0], [["金灯", 7, "1"], "3280", 1],
];

/**
 * Fills the cards from `wares`, where the amount left decides the whole look. At 0 the limit says
 * sold out, the row is done, the item is claimed, and the button turns grey and loses price and
 * sign. The pass with 0 left is the sample for this case.
 */
function shopScreen(): UIComponent {
  const ui = ShopView.create();
  ui.m_c1.selectedIndex = 1;
  // This is the tab's own controller, not the view's `m_c1` set in the line above, which chooses
  // among the tabs.
  ui.m_tab3.m_c1.selectedPage = "locked";
  ui.m_list.setData(wares, ([goods, price, left], cell) => {
    const [title, quality] = goods;
    showGoods(cell.m_item, goods);
    // Qualities count from 1 and the array of values from 0, so quality 5 is read at index 4.
    cell.m_title.set({ title, color: Object.values(qualities)[quality - 1].onPaper });
    cell.m_limit.text = left > 0 ? `限购 ${left}` : "售完";
    cell.m_rowBg.state = left > 0 ? "normal" : "done";
    cell.m_item.m_state.selectedPage = left > 0 ? "normal" : "claimed";
    cell.m_btn_buy.set({ title: left > 0 ? price : "已售完", grayed: left === 0 });
    // The jade sign belongs to a price, so it goes when the words for sold out take the price's
    // place.
    cell.m_btn_buy.m_icon.visible = left > 0;
  });
  return ui;
}

/**
 * A line that leads from a value to the next one. Both are finished texts, with their separators
 * for thousands already in.
 */
const rising = (title: string, from: string, to: string) =>
  growthLine(title).setup((line) => {
    line.m_value.text = from;
    line.m_next.text = to;
  });

/**
 * Lays the screen out from its edges: name at the top, entrances at both sides, and the sheet with
 * the tabs below. `m_figure` is an empty holder that marks where the figure stands, its feet on
 * the lower edge. The tabs have a negative `top`, so they rise 100 above the sheet's edge.
 */
const GrowthView = component(
  PACKAGE,
  "GrowthView",
  screen({
    scene: loader("dynamic/ui/uibg/growth.jpg", { inset: 0, fill: "cover" }),
    m_page: pageTitle("灵兽", { left: 40, top: 60 }),
    purse: purse(),
    name: column(
      { centerX: 0, top: 200, gap: 12 },
      {
        m_name: plaque("雪狐  58级"),
        m_stars: stars(5, { dark: true, side: 40 }).with({ value: 3 }),
      },
    ),
    left: column(
      { left: 26, top: 390, gap: 64 },
      { m_btn_star: entrance("升星", "starUp"), m_btn_equip: entrance("装备", "equipment") },
    ),
    right: column(
      { right: 26, top: 390, gap: 64 },
      { m_btn_atlas: entrance("图鉴", "atlas"), m_btn_fate: entrance("羁绊", "fate") },
    ),
    m_figure: holder({ centerX: 0, bottom: 1130, width: 400, height: 500 }),
    m_btn_left: roundButton("back", 100, { left: 40, bottom: 1240 }),
    m_btn_right: roundButton("next", 100, { right: 40, bottom: 1240 }),
    m_power: strip("战力 32.4万", { centerX: 0, bottom: 1050, minWidth: 330 }),
    sheet: pageSheet(
      {},
      {
        tabs: tabs(
          "m_c1",
          { m_tab0: "升级", m_tab1: "进阶", m_tab2: "技能", m_tab3: "天赋" },
          { left: 30, right: 30, top: -100 },
        ),
        values: inset(
          { gap: 8, padding: [24, 48] },
          {
            attack: rising("攻击", "3,260", "3,410"),
            life: rising("生命", "18,400", "19,050"),
            defence: rising("防御", "1,120", "1,164"),
          },
        ),
        costs: column(
          { fillX: true, grow: 1, align: "start", gap: 16 },
          {
            title: heading("消耗"),
            row: row(
              { fillX: true, justify: "between" },
              {
                m_costs: list(itemCell(), { layout: "row", gap: 24, scroll: false }),
                next: labelled("hintBox", "升到 60 级学会新技能", { width: 410 }),
              },
            ),
            m_auto: tick("自动使用灵石补足"),
          },
        ),
        foot: buttonRow(
          {
            m_btn_back: roundButton("back"),
            m_btn_all: button("一键升级", { kind: "secondary", size: "pair" }),
            m_btn_up: priceButton("升级", { size: "pair", icon: itemURL("金币") }),
          },
          { justify: "between", gap: 0 },
        ),
      },
    ),
  }),
);

/**
 * Puts in what the declaration leaves open: costs, price, badges, the time at one entrance, and
 * the figure. The third cost shows that a count can carry markup: of `3/8` just the 3 takes the
 * colour for lacking.
 */
function growthScreen(): UIComponent {
  const ui = GrowthView.create();
  const costs: Goods[] = [
    ["经验丹", 4, "50"],
    ["灵草", 3, "12"],
    ["强化石", 5, `[color=${onDark.lacking}]3[/color]/8`],
  ];
  ui.m_costs.setData(costs, (goods, cell) => showGoods(cell, goods));
  ui.m_btn_up.m_price.text = "2.4万";
  ui.m_btn_atlas.m_red.count = ui.m_tab2.m_red.count = 1;
  ui.m_btn_fate.m_time.set({ text: "2天", visible: true });
  // The motion is the default one, named here because the scale comes after it. The holder is 400
  // by 500, so the figure is placed at 200, 500 and grows by 2.6 from there.
  showFigure(ui.m_figure, "pet/2/雪狐", "idle_a", 2.6);
  return ui;
}

/**
 * The keys serve twice, as the words on the buttons and as the names of the members in
 * `screensPage`, so each has to be unique.
 */
const screens = { 邮件: mailScreen, 提示: dialogScreen, 商店: shopScreen, 灵兽: growthScreen };

/**
 * Lays the made screen over the gallery, directly under `uiRoot`, so it isn't part of the page it
 * was opened from.
 */
function open(make: () => UIComponent): void {
  const view = uiRoot.addChild(make());
  // The close button comes first and the back button is the second choice; without either, no
  // click is set. The names are asked for without the `m_` of their declaration. `view` is also
  // passed as the caller, because `dispose` has to run on it.
  (view.getChild("btn_close") ?? view.getChild("btn_back"))?.onClick(view, view.dispose);
}

/**
 * Makes a button for each screen. The screen itself is made at the click, so each opening starts
 * from a new view with its first values.
 */
export function screensPage(): Make {
  const buttons = Object.entries(screens).map(([title, make]) => [
    title,
    button(title, { kind: "blue", size: "main" }).setup((made) =>
      made.onClick(null, () => open(make)),
    ),
  ]);
  return column(
    { gap: 48, justify: "center" },
    { ground: groundOf(true), ...Object.fromEntries(buttons) },
  );
}
