/** Screens put together from parts, to see how they fit. */
import { creature, portrait as face } from "../creatures";
import { cast, heroLook } from "../people/look";
import { bust, portrait } from "../people/portrait";
import { close } from "../scenes/picture";
import { place as scenery } from "../scenes/places";
import { item, sign, type SignKey } from "../things";
import { goods, place, show, write } from "./compose";
import {
  onDark,
  onPaper,
  part,
  type PartName,
  qualities,
  type Quality,
  type TextStyle,
  texts,
  veils,
} from ".";

const { heading, note } = texts;
/**
 * Left, top, width and height. The positions below are in these units, so 540 is the middle of the
 * screen.
 */
const screen: [number, number, number, number] = [0, 0, 1080, 2160];

/**
 * Kept in a constant because `behind` needs two things from the same scene: its box and its
 * picture.
 */
const tomb = scenery("story-tomb");

/** A scene under the veil that lies below windows. */
const behind =
  place(tomb.box, close(tomb)) + place(screen, "", `background:${veils.dim.colour};opacity:0.72`);

type Reward = [name: string, quality: Quality, count: string];

interface Letter {
  sign: SignKey;
  title: string;
  from: string;
  time: string;
  rewards: Reward[];
  /**
   * Left out, it means unread: the row is then new and has a red dot.
   */
  isRead?: boolean;
}

// oxfmt-ignore
const letters: Letter[] = [
  { sign: "mail", title: "石牛讨伐奖励", from: "系统", time: "今天 12:30", rewards: [["强化石", 5, "20"], ["经验丹", 4, "50"], ["铜钱", 3, "8万"]] },
  { sign: "gift", title: "七日签到补发", from: "系统", time: "今天 09:00", rewards: [["兽蛋", 6, "1"], ["灵玉", 5, "200"]] },
  { sign: "guild", title: "探宝团周结算", from: "探宝团", time: "昨天 22:00", rewards: [["团贡令", 5, "300"], ["肉骨头", 3, "10"], ["火把", 2, "5"]] },
  { sign: "friends", title: "石敢送来体力", from: "好友", time: "昨天 18:42", rewards: [["体力酒", 4, "2"]] },
  { sign: "ranking", title: "竞技场每日排名", from: "系统", time: "昨天 21:00", rewards: [["竞技币", 5, "120"], ["宝玉", 4, "1"]], isRead: true },
  { sign: "notice", title: "版本更新说明", from: "系统", time: "3天前", rewards: [], isRead: true },
  { sign: "mail", title: "远征驿站来信", from: "系统", time: "5天前", rewards: [["古卷", 2, "1"]], isRead: true },
];

/**
 * `y` is the upper edge of the row, and all pieces hang on it, while their x is fixed on the
 * screen. Medal, goods and link are centred in the row's height of 190: the medal, for example,
 * has 43 above and below its 104.
 */
function letterRow({ sign: key, title, from, time, rewards, isRead }: Letter, y: number): string {
  // Goes to both `show` and `part` below, so that the title has the text colour which belongs to
  // the drawn row.
  const state = isRead ? "done" : "new";
  const small: TextStyle = { ...note, fill: isRead ? onPaper.doneSecond : note.fill };
  const line = (text: string, top: number, style: TextStyle) =>
    write([text], [240, y + top, 500, 48], { ...style, align: "left" });
  const link: TextStyle = { ...heading, size: 38, fill: qualities[5].onPaper, align: "right" };
  // Counted back from 990 in steps of 122, so the last reward has the same place in each row:
  // three start at 624, 746 and 868, a single one at 868.
  const cells = rewards.map(([name, quality, count], i) =>
    goods(name, quality, count, [990 - (rewards.length - i) * 122, y + 39, 112], isRead),
  );
  // The row comes first, since what follows lies on it. Without rewards the joined cells are an
  // empty string, which counts as false, so the link with its arrow takes their place.
  return (
    show("row", 78, y, { state }) +
    show("medal", 116, y + 43, { width: 104, height: 104, sign: key }) +
    (isRead ? "" : show("redDot", 191, y + 38)) +
    line(title, 30, part("row", { state }).text!) +
    line(`来自 ${from}`, 79, small) +
    line(time, 125, small) +
    (cells.join("") ||
      write(["查看"], [800, y + 71, 146, 48], link) +
        place([946, y + 75, 40, 40], sign("right", qualities[5].onPaper)))
  );
}

/**
 * Rows begin every 204 from 414: the seventh starts at 1638 and ends at 1828, 20 above the
 * separator. An eighth would start at 1842 and run across it. The ribbon starts 60 above the
 * window and is centred on it at 540. Badges and the line on storage are fixed text, so changing
 * `letters` leaves them as they are.
 */
export const mail = (): string =>
  behind +
  show("window", 22, 196) +
  show("ribbon", 305, 136, { width: 470, word: "邮件" }) +
  show("closeButton", 954, 154) +
  ["全部", "系统", "奖励", "好友"]
    .map((word, i) => show("tab", 84 + i * 230, 286, { word, state: i ? "normal" : "selected" }))
    .join("") +
  show("redCount", 272, 274, { word: "5" }) +
  show("redCount", 732, 284, { word: "3" }) +
  show("tabLine", 78, 384) +
  letters.map((letter, i) => letterRow(letter, 414 + i * 204)).join("") +
  show("separator", 78, 1848) +
  write(["邮件保留 15 天，已存 18/100 封"], [78, 1862, 924, 44], note) +
  show("secondaryButton", 110, 1920, { width: 390, height: 128, word: "删除已读" }) +
  show("primaryButton", 580, 1920, { width: 390, height: 128, word: "一键领取" }) +
  show("redCount", 940, 1908, { word: "5" });

const values: [name: string, value: string, colour: string][] = [
  ["攻击", "+3,260", onDark.main],
  ["生命", "+18,400", onDark.main],
  ["探宝速度", "+12%", onDark.gain],
];

/**
 * The name takes its style from the tip with the same quality of 5, because the stroke of that
 * text has the edge colour of the quality. Change both together.
 */
const compass = (): string =>
  show("itemTip", 110, 230, { width: 860, height: 640, quality: 5 }) +
  goods("青铜罗盘", 5, "", [150, 266, 156]) +
  show("stars", 191, 386, { width: 74, height: 28, count: 3 }) +
  write(["青铜罗盘"], [336, 272, 400, 60], part("itemTip", { quality: 5 }).text!) +
  show("darkChip", 336, 342, { word: "奇品" }) +
  show("darkChip", 436, 342, { word: "法宝" }) +
  write(["拥有 12"], [336, 392, 300, 44], { ...note, fill: "#FFE9C4", align: "left" }) +
  values
    .map(([word, value, fill], i) => {
      // Lines of 58 with gaps of 8: they start at 476, 542 and 608, and the last ends at 666,
      // above the sentence at 684.
      const y = 476 + i * 66;
      const style: TextStyle = { size: 38, weight: 700, fill, align: "right" };
      // The first and third line are the darker ones, so that neighbours differ.
      const state = i % 2 ? "normal" : "selected";
      // The value's box ends at 906, which is the right edge of the line, 930, less its inset of
      // 24.
      return show("tipLine", 150, y, { word, state }) + write([value], [500, y, 406, 58], style);
    })
    .join("") +
  write(["指针总朝着最近的宝物，偶尔也朝着最近的饭馆。"], [154, 684, 800, 44], {
    ...texts.noteOnDark,
    size: 34,
    align: "left",
  }) +
  show("blueButton", 150, 744, { width: 380, height: 100, word: "来源" }) +
  show("primaryButton", 550, 744, { width: 380, height: 100, word: "使用" });

/**
 * The sunk field starts at 130 and is 820 wide, just the content of the dialog at 60: its width of
 * 960 less 70 at each side. In `write`, a pair is a piece of text with its own colour.
 */
const wine = (): string =>
  show("inset", 130, 1178) +
  goods("体力酒", 4, "5", [176, 1214, 172]) +
  write(["体力酒"], [384, 1216, 500, 56], {
    ...heading,
    size: 44,
    fill: qualities[4].onPaper,
    align: "left",
  }) +
  write(["饮用后恢复 60 点体力"], [384, 1278, 500, 44], { ...note, align: "left" }) +
  write(["今日还可购买 ", ["3", onPaper.gain], " 次"], [384, 1328, 500, 44], {
    ...note,
    align: "left",
  });

/**
 * The height lines follow the dialog, whose paper would otherwise hide them, and come before the
 * content. Their size of 872 by 748 leaves 44 at each side of the dialog's 960 by 836, so a larger
 * dialog needs larger lines. The two buttons keep to the content too, from 130 to 950.
 */
export const dialog = (): string =>
  behind +
  compass() +
  show("dialog", 60, 1010) +
  show("heightLines", 104, 1054) +
  show("ribbon", 330, 952, { word: "提示" }) +
  show("closeButton", 916, 966) +
  write(["是否花费 ", ["200 灵玉", onPaper.warning], " 购买以下物品？"], [60, 1100, 960, 56], {
    ...heading,
    size: 42,
  }) +
  wine() +
  place([366, 1448, 64, 64], sign("jade")) +
  write(["200", [" / 3280", onPaper.second]], [440, 1454, 400, 52], {
    ...heading,
    size: 44,
    align: "left",
  }) +
  show("tick", 376, 1540, { state: "selected", word: "今日不再提示" }) +
  show("secondaryButton", 130, 1638, { width: 380, height: 136, word: "取消" }) +
  show("primaryButton", 570, 1638, { width: 380, height: 136, word: "确定" });

/** A bar and what it is full of, one fill over the other. */
function filled(
  name: PartName,
  [x, y, width, height]: [number, number, number, number],
  ...fills: [PartName, share: number][]
): string {
  // The content is measured from the part's own corner, hence `x + left` below. It must be asked
  // for with the same width and height as the bar that is shown, or the fills miss its opening.
  const [left, top, length, high] = part(name, { width, height }).content;
  // Each fill starts at the left and covers the one before it, so the larger share goes first. In
  // a content 200 long, 0.86 and 0.77 give 172 and 154, and 18 of the first stay visible. Shares
  // go from 0 to 1: a larger one would stick out of the bar.
  const full = fills.map(([fill, share]) =>
    show(fill, x + left, y + top, { width: Math.round(length * share), height: high }),
  );
  return show(name, x, y, { width, height }) + full.join("");
}

/**
 * Cuts a square place to a circle and gives the creature in it a ground. The ring is shown after
 * it and lies over it.
 */
const round = "overflow:hidden;border-radius:50%;background:linear-gradient(#8A5A5A,#3A2028)";

/** The head of a battle: both sides, the round and the time. */
const sides = (): string =>
  show("ownPlate", 96, 108, { word: "阿满" }) +
  filled("bar", [164, 152, 238, 28], ["lossFill", 0.86], ["jadeFill", 0.77]) +
  place([38, 88, 116, 116], portrait(heroLook("male"))) +
  show("portraitRing", 30, 80) +
  show("levelTag", 62, 188, { word: "58" }) +
  show("enemyPlate", 650, 108, { word: "石牛" }) +
  filled("bar", [678, 152, 238, 28], ["cinnabarFill", 0.48]) +
  place([926, 88, 116, 116], face(creature("石牛", { enemy: true })), round) +
  show("enemyRing", 918, 80) +
  show("levelTag", 950, 188, { word: "60" }) +
  show("namePlate", 438, 92, { width: 204, height: 110, word: "3/30" }) +
  show("strip", 474, 212, { width: 132, height: 44, word: "00:42" });

/** A boss, own units with energy, with a shield and with full rage, an enemy, and one just hit. */
const health = (): string =>
  filled("bossBar", [180, 280, 720, 64], ["violetFill", 1], ["cinnabarFill", 0.62]) +
  filled("bar", [60, 372, 220, 24], ["jadeFill", 0.8]) +
  filled("bar", [60, 398, 220, 16], ["azureFill", 0.6]) +
  filled("bar", [307, 372, 220, 24], ["shieldFill", 0.9], ["jadeFill", 0.6]) +
  filled("bar", [307, 398, 220, 16], ["goldFill", 1]) +
  filled("bar", [553, 372, 220, 24], ["cinnabarFill", 0.4]) +
  filled("bar", [800, 372, 220, 24], ["lossFill", 0.8], ["cinnabarFill", 0.55]);

/**
 * The busts reach down to 905 and the story box starts at 840, so it must come later to cover
 * their lower edge. The name plate follows because it lies across the upper edge of the box.
 */
const talk = (): string =>
  place([-20, 460, 620, 445], bust(heroLook("male"), "glad")) +
  place([480, 460, 620, 445], bust(cast.guard, "calm")) +
  show("storyBox", 24, 840, { height: 210, word: "这扇门后面有风声，还有……" }) +
  show("namePlate", 70, 794, { word: "阿满" }) +
  place([960, 980, 56, 56], sign("down", onPaper.warning));

/**
 * The ring surrounds the second button, 16 beyond it at the left, top and right and 18 below, and
 * the hand lies over both. Whoever moves or resizes that button has to move these two as well.
 */
const guide = (): string =>
  show("secondaryButton", 90, 1096, { width: 400, height: 124, word: "跟上去" }) +
  show("primaryButton", 590, 1096, { width: 400, height: 124, word: "先点灯" }) +
  show("guideRing", 574, 1080, { width: 432, height: 158 }) +
  show("guideHand", 850, 1150);

interface Skill {
  name: string;
  word: string;
  quality: Quality;
  /**
   * From 1 to 0, as `value` of a `Wish`. Left out or 0, no cool-down is shown.
   */
  cost: string;
  /** The part of its rest that is left. */
  rest?: number;
  /**
   * Shows the button as disabled and under a full cool-down, without a number.
   */
  isShut?: boolean;
}

const skills: Skill[] = [
  { name: "雷符", word: "惊雷", quality: 5, cost: "3" },
  { name: "铜镜", word: "照影", quality: 6, cost: "4" },
  { name: "铃", word: "镇魂", quality: 4, cost: "2", rest: 0.6 },
  { name: "宝珠", word: "回春", quality: 3, cost: "5", isShut: true },
];

/**
 * The item lies on the button and the cool-down on the item, and the cost comes last so that
 * nothing darkens it. A rest of 0.6 is passed on as the value, but the number on it is always 2. A
 * skill with both `isShut` and `rest` would get two cool-downs, one over the other.
 */
const skill = ({ name, word, quality, cost, rest, isShut }: Skill, x: number, y: number): string =>
  show("skillButton", x, y, { word, quality, state: isShut ? "disabled" : "normal" }) +
  place([x + 24, y + 24, 144, 144], item(name)) +
  (isShut ? show("coolDown", x + 12, y + 12, { value: 1 }) : "") +
  (rest ? show("coolDown", x + 12, y + 12, { value: rest, word: "2" }) : "") +
  show("costGem", x + 136, y - 4, { word: cost });

const orders: [SignKey, word: string][] = [
  ["auto", "自动"],
  ["fast", "2倍"],
  ["skip", "跳过"],
  ["exit", "退出"],
];

/**
 * The deck reaches from 1290 to 1930, past the chat line at 1866, so `together` adds `bottom`
 * later. Skills start every 260 from 54, the last at 834, and the orders every 254 from 40, the
 * last at 802. Only the first order is selected.
 */
const fight = (): string =>
  show("deck", 0, 1290, { height: 640 }) +
  write(["灵力"], [62, 1352, 100, 48], { ...texts.headingOnDark, size: 34 }) +
  show("beads", 174, 1350, { count: 6, value: 4, width: 384 }) +
  skills.map((one, i) => skill(one, 54 + i * 260, 1430)).join("") +
  orders
    .map(([key, word], i) =>
      show("deckButton", 40 + i * 254, 1724, { sign: key, word, state: i ? "normal" : "selected" }),
    )
    .join("");

/**
 * Five pages of 216 fill the 1080 of the screen. One more would start beyond its right edge unless
 * the step in `bottom` shrinks. The third is the selected one, by its position and not its key, so
 * reordering them selects another.
 */
const pages: [SignKey, word: string][] = [
  ["camp", "营地"],
  ["pets", "灵兽"],
  ["expedition", "探险"],
  ["guild", "探宝团"],
  ["arena", "玩法"],
];

/**
 * The chip follows the chat line and the pages follow their bar, as each lies on the one before.
 * The red dot at 145 belongs to the first page, which spans 0 to 216, and comes last to stay on
 * top.
 */
const bottom = (): string =>
  show("chatLine", 0, 1866, { word: "柳青：青铜古道三缺一，来个会修灯的" }) +
  show("azureChip", 24, 1875, { word: "世界" }) +
  show("pagesBar", 0, 1944) +
  pages
    .map(([key, word], i) =>
      show("bottomPage", i * 216, 1944, {
        sign: key,
        word,
        state: i === 2 ? "selected" : "normal",
      }),
    )
    .join("") +
  show("redDot", 145, 1967);

/** What belongs to battles, stories and the main screen. */
export const together = (): string =>
  place(screen, "", "background:linear-gradient(#0A1A26,#1A4053,#1C4356,#0B1D29)") +
  sides() +
  health() +
  talk() +
  fight() +
  guide() +
  bottom();
