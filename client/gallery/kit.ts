/** The makers of the kit, to be tried with a finger. */
import {
  column,
  controller,
  group,
  type Make,
  type Members,
  panel,
  pictureMarkup,
  row,
} from "../../engine";
import * as kit from "../res/ui/VQCommon";
import { type Goods, showGoods } from "./samples";
import { groundOf } from "./shelves";

const { button, itemCell, onDark, onPaper, qualities, signURL, texts } = kit;

/**
 * Members need names, so the things are called `n0`, `n1` and so on in their order. Two such lists
 * spread into one container would overwrite each other.
 */
const numbered = (things: Make[]): Members =>
  Object.fromEntries(things.map((thing, at) => [`n${at}`, thing]));

/**
 * One row of samples over the full width, with the free room shared out around them.
 */
const line = (...things: Make[]): Make =>
  row({ fillX: true, gap: 16, justify: "around" }, numbered(things));

/**
 * Stacks the lines in a column that scrolls. The ground lies outside the panel, so it stays in
 * place while the lines move over it.
 */
const page = (isDark: boolean, ...lines: Make[]): Make =>
  group({
    ground: groundOf(isDark),
    scroll: panel(column({ gap: 36, padding: [40, 30] }, numbered(lines)), { inset: 0 }),
  });

/**
 * The count is handed over for either style. The 120 used on the paper page tries a number of
 * three digits.
 */
const badge = (style: "dot" | "count", count: number) => kit.reddot(style).with({ count });

/**
 * Puts the kinds of markup that a paragraph takes into one text: tags in square brackets, a link
 * and a coloured span in angle brackets, and a picture of 48 by 48 within the line. Its colours
 * come from `onPaper`, so it belongs on the paper page.
 */
const STORY =
  `门后有风声。[color=${onPaper.warning}]石牛[/color]每回合回复[b]12.5%[/b]的生命，<a href='1'>（查看技能）</a>。` +
  `打败它可得${pictureMarkup(signURL("jade"), 48, 48)}<span style='color:${onPaper.gain}'>灵玉 x200</span>，` +
  "小黄说：“汪！”";

/**
 * Has to stay a function: it calls `cell`, a constant declared further down, which is ready once
 * the whole module has run. The gallery calls it when the page is opened, well after that.
 */
export const paperKitPage = (): Make =>
  page(
    false,
    line(button("开始探险", { size: "main" }), button("领取"), button("前往", { size: "row" })),
    line(
      button("取消", { kind: "secondary" }),
      button("分解", { kind: "danger" }),
      button("已领取", { grayed: true }),
    ),
    line(
      button("重置", { kind: "plain" }),
      kit.priceButton("购买", { sign: "jade" }).setup((buy) => (buy.m_price.text = "200")),
      button("刷新", { kind: "secondary", sign: "refresh" }, { m_red: badge("count", 120) }),
    ),
    line(
      ...(["close", "info", "back", "add", "less", { sign: "settings" }] as const).map((kind) =>
        kit.roundButton(kind),
      ),
      kit.linkButton("查看"),
    ),
    kit.tabs("m_c1", { m_tab0: "全部", m_tab1: "系统", m_tab2: "奖励" }),
    line(
      kit.progressBar("gold", { width: 500 }).with({ max: 1000, value: 640 }),
      kit.progressBar("jade", { width: 220, height: 24 }).with({ value: 78 }),
      kit.progressBar("cinnabar", { width: 220, height: 24 }).with({ value: 3 }),
    ),
    line(
      kit.progressBar("violet", { height: 30, steps: 5 }).with({ value: 50 }),
      kit.slider().with({ value: 60 }),
    ),
    line(
      kit.tick("今日不再提示").with({ selected: true }),
      kit.tick(),
      kit.toggle().with({ selected: true }),
      kit.toggle(),
      kit.stars().with({ value: 3 }),
    ),
    line(
      kit.inputField({ hint: "请输入名字", width: 490, maxLength: 8 }),
      kit.inputField({ width: 490 }).with({ text: "阿满的探宝团" }),
    ),
    line(kit.amountPicker().with({ value: 12 }), kit.comboBox(["按品质", "按等级", "按时间"])),
    line(
      kit.chip("新服", "red"),
      kit.chip("限时", "gold"),
      kit.chip("珍品", undefined, { quality: 4 }),
      kit.labelled("pennant", "限", { width: 60 }),
      kit.heading("放不下的名字先缩小再省略", { width: 280 }),
      kit.costLine(signURL("jade")).setup((cost) => {
        // The amounts are plain texts, so nothing here compares 80 with 200; the lacking look is
        // chosen separately, two lines below.
        cost.m_have.text = "80";
        cost.m_need.text = "/200";
        cost.m_state.selectedPage = "lacking";
      }),
    ),
    kit.paragraph(STORY),
    kit.sectionTitle("列表"),
    kit.fixedRow(
      { state: "new" },
      {
        medal: kit.medal("tasks"),
        words: kit.lines({
          title: kit.heading("清扫三间墓室"),
          progress: kit.note("进度 2/3"),
          bar: kit
            .progressBar("gold", {
              width: 300,
              height: 26,
              margin: [8, 0, 0, 0],
              alignSelf: "start",
            })
            .with({ value: 66 }),
        }),
        reward: cell(["经验丹", 4, "50"], 112),
        go: button("前往", { size: "row", width: 200 }),
      },
    ),
    kit.fixedRow(
      { state: "selected", height: 150 },
      {
        head: kit.playerHead(104).with({ icon: "dynamic/icon/head/石敢.png" }),
        words: kit.lines({
          name: row({ gap: 16 }, { name: kit.heading("石敢"), rank: kit.chip("团长", "red") }),
          power: kit.note("战力 96.2万"),
        }),
        online: kit.heading("在线", { color: onPaper.gain, fontSize: 36 }),
      },
    ),
    kit.fixedRow(
      { state: "done", height: 110 },
      {
        title: kit.heading("第 8 间墓室", { grow: 1, color: onPaper.done }),
        when: kit.note("通关第 7 间后开启", { color: onPaper.doneSecond }),
      },
    ),
    kit.emptyList("这里还是空的", "去墓里找找看"),
  );

/**
 * `side` is the cell's edge, while the goods give picture, background and count. `showGoods` runs
 * at setup, so each created cell is filled by itself.
 */
const cell = (goods: Goods, side = 130) => itemCell(side).setup((made) => showGoods(made, goods));

/**
 * Adds a second setup to that of `cell`. The two don't disturb each other, because `showGoods`
 * leaves `m_state` alone. The type of the parameter admits just the page names that the cell's
 * controller has, and inside this function `page` means that name, not the maker above.
 */
const inState = (
  page: kit.ItemCellLook["m_state"]["selectedPage"],
  goods: Goods = ["古卷", 4, ""],
) => cell(goods).setup((made) => (made.m_state.selectedPage = page));

/**
 * The picture's address is put together from the name: `a_3` with a plus of 2 shows
 * `qualitysign_a_3` and beside it `qualitysign_a_3_2`.
 */
const qualitySign = (name: string, plus = 0) =>
  kit.QualitySign.setup((sign) => {
    // Page 2 has room for the plus, page 1 is for the sign alone. With a plus of 0 the second
    // picture gets no address, as there is none to build.
    sign.m_c1.selectedIndex = plus ? 2 : 1;
    sign.m_qualityIcon.url = `ui://VQCommon/qualitysign_${name}`;
    if (plus) sign.m_plusNum.url = `ui://VQCommon/qualitysign_${name}_${plus}`;
  });

/**
 * Shows the same level in two ways, as a row of stars and as one big star with a number, and lets
 * `m_starNum` decide between them. Grades count from 1 and style pages from 0, hence the `grade -
 * 1`.
 */
const skillLevel = (level: number, grade: number) =>
  kit.widget("SkillLevel", kit.skillStars()).setup(({ m_star, m_bigStar, m_starNum }) => {
    // The list needs an array for its length alone; its entries are undefined and the renderer
    // ignores them. Level 4 gives four stars, each in the style of the grade.
    m_star.setData(
      Array.from({ length: level }),
      (_, star) => (star.m_style.selectedIndex = grade - 1),
    );
    m_bigStar.title = String(level);
    m_bigStar.m_style.selectedIndex = grade - 1;
    // Levels up to 5 give page 0 and higher ones page 1, so of the two samples below, level 4
    // takes the first and level 8 the second.
    m_starNum.selectedIndex = Number(level > 5);
  });

/**
 * One item for each quality, in ascending order, read by the same index as `qualities`. An added
 * quality needs a name here too, or its picture's address would contain "undefined".
 */
const GRADED = ["火把", "灵草", "锦囊", "符纸", "铜镜", "血玉", "金灯"];

/**
 * The first line walks through the qualities. Index 0 shows quality 1 with a count of 99, and each
 * step takes 16 off, so index 6 shows quality 7 with a count of 3, the one that `showGoods` makes
 * shine. In the last row the five bottom pages select the indexes 0 to 4 of `m_page`, so the
 * number given to `controller` has to match the number of entries.
 */
export const darkKitPage = (): Make =>
  page(
    true,
    line(
      ...Object.values(qualities).map(({ name, onDark: color }, at) =>
        column(
          { gap: 12 },
          {
            cell: cell([GRADED[at], at + 1, `${99 - 16 * at}`]),
            name: kit.headingOnDark(`${at + 1} ${name}`, { color, fontSize: 36 }),
          },
        ),
      ),
    ),
    line(
      cell(["经验丹", 4, ""]).with({ starCount: 3 }),
      cell(["铁甲", 3, ""]).with({ levelText: "58级" }),
      cell(["兽蛋", 6, "1"]).setup((made) => (made.m_select.visible = true)),
      inState("claimed"),
      inState("locked"),
      cell(["通行令", 5, "1234.5万"]).setup((made) => (made.m_red.count = 1)),
      inState("add"),
    ),
    line(
      cell(["强化石", 5, "20"], 112),
      cell(["强化石", 5, "20"], 200),
      cell(["雪狐", 5, ""], 200).with({ starCount: 5, icon: "dynamic/icon/portrait/雪狐.png" }),
      kit.playerHead().with({ icon: "dynamic/icon/head/探宝少年.png", levelText: "58级" }),
      kit
        .playerHead()
        .with({ icon: "dynamic/icon/head/柳青.png" })
        .setup((head) => (head.m_frame.url = "dynamic/icon/frame/铜钱.png")),
      kit.playerHead().setup((head) => (head.m_c2.selectedPage = "empty")),
    ),
    line(
      qualitySign("a_2"),
      qualitySign("a_3", 2),
      qualitySign("a_5"),
      qualitySign("b_7", 1),
      skillLevel(4, 4),
      skillLevel(8, 6),
      kit.stars(5, { dark: true, side: 40 }).with({ value: 2 }),
    ),
    line(
      column(
        { align: "start" },
        numbered([
          kit.bannerText("胜利"),
          kit.titleText("页面标题"),
          kit.headingOnDark("行标题 守墓石兽"),
          kit.bodyOnDark("正文 古墓深处传来铃声"),
          kit.noteOnDark("说明 今天 12:30"),
        ]),
      ),
      column(
        numbered([
          kit.styled(texts.critical)("-12.8万"),
          kit.styled(texts.damage)("-3.4万"),
          kit.styled(texts.healing)("+2.1万"),
          kit.caption("战力 128.6万", { color: onDark.value }),
        ]),
      ),
    ),
    line(
      kit.currency(signURL("jade")).with({ title: "3280" }),
      kit.currency(signURL("coin"), { grayed: true }).with({ title: "86.4万" }),
      kit.strip("场景条"),
    ),
    line(kit.plaque("匾牌"), kit.toast("获得 灵石 x20")),
    line(
      kit.entrance("邮件", "mail").setup((mail) => (mail.m_red.count = 1)),
      kit
        .entrance("灯会", "lantern")
        .setup((fair) => fair.m_time.set({ text: "2天", visible: true })),
      kit.mainAction("探宝", "pickaxe"),
      kit.entrance("挂机", "chest", 156),
      kit.entrance("排行", "ranking").with({ grayed: true }),
    ),
    line(
      kit.deckButton("自动", "auto").with({ mode: "check", selected: true }),
      kit.deckButton("跳过", "skip"),
      button("来源", { kind: "blue" }),
    ),
    kit.banner("恭喜获得"),
    row({
      bar: kit.part("pagesBar", { inset: 0 }),
      ...numbered(
        (
          [
            ["营地", "camp"],
            ["灵兽", "pets"],
            ["探险", "expedition"],
            ["探宝团", "guild"],
            ["玩法", "arena"],
          ] as const
        ).map(([title, sign], at) => kit.bottomPage(title, sign).selects("m_page", at)),
      ),
      m_page: controller(5),
    }),
  );
