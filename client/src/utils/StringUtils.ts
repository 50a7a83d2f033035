import { pictureMarkup, escapeMarkup } from "../../../engine/text/markup";
import { game } from "../game";
import { VQFacialExpressionTbl } from "../tbl/interface";
import { shownLength } from "./shownLength";
import { minutesAndSeconds, splitDuration, twoDigits } from "./timeText";

type MaybeText = string | null | undefined;

const FORBIDDEN = /[/{}[\]'~!@#$%^&*()=+<>]/;
const [CALL_START, CALL_END] = ["!//call/", "//!"];
const FULL_WIDTH_SHIFT = 65248; // from a full-width character to its ordinary one
/** Up to five digits a number is read faster as it is. */
const LEAST_SHORTENED = 100_000;
const NUMBER_UNITS = [
  [1e12, "万亿"],
  [1e8, "亿"],
  [1e4, "万"],
] as const;
const EMOJI_URL = "dynamic/emojiAni/";
const [EXPRESSION_WIDTH, EXPRESSION_HEIGHT] = [73, 59];

export class StringUtils {
  /** Words that no typed text may hold. */
  static _setFilterWord: readonly string[] = [];

  /** The numeral of a sub-division. */
  static curDan(num: number): string {
    return "ⅠⅡⅢⅣⅤ"[num - 1] ?? "";
  }

  static getPetTypeStr(type: number): string {
    return "火冰风"[type - 1] ?? "";
  }

  /** The name of a weekday: 7 is Sunday. */
  static getChineseNum(num: number): string {
    return "一二三四五六日"[num - 1] ?? "";
  }

  /** Servers are named by the server list table. */
  static getSvrName(_username: string): string {
    return "";
  }

  /** 864321 is "86.4万". Rounds towards 0, so that nobody seems to own more than they do. */
  static convertNum(num: number, decimals = 1): string {
    const size = Math.abs(num);
    const unit = NUMBER_UNITS.find(([worth]) => size >= Math.max(worth, LEAST_SHORTENED));
    if (!unit) return String(num);
    const [worth, name] = unit;
    const steps = 10 ** decimals;
    return Math.trunc(num / (worth / steps)) / steps + name;
  }

  static format(value: number): string {
    return twoDigits(value);
  }

  static formatMillisecond(time: number): string {
    return minutesAndSeconds(Math.floor(Math.max(0, time) / 1000));
  }

  /** "1天01:01:01", the days also when they are 0; `endMsg` once the time is up. */
  static getDayHMS(lessTime: number, endMsg = "已结算"): string {
    if (lessTime <= 0) return endMsg;
    const { days, hours, minutes, seconds } = splitDuration(lessTime);
    return `${days}天${[hours, minutes, seconds].map(twoDigits).join(":")}`;
  }

  /** Shows each mention "!//call/user@ nickname//!" as its nickname, letter for letter, in magenta. */
  static convertCall(content: MaybeText): string {
    let [done, rest] = ["", content ?? ""];
    for (;;) {
      const start = rest.indexOf(CALL_START);
      const end = rest.indexOf(CALL_END);
      if (start < 0 || end < start + CALL_START.length) return done + rest;
      const nickname = rest.slice(start + CALL_START.length, end).split("@ ")[1] ?? "";
      done += `${rest.slice(0, start)}[color=#ff00ff]@ ${escapeMarkup(nickname)}[/color]`;
      rest = rest.slice(end + CALL_END.length);
    }
  }

  /** Turns each ";//emoji/3//;" into its moving picture; an unknown one stays as typed. */
  static convertEmoji(text: string, size: number, offsets?: readonly number[]): string {
    return text.replace(/;\/\/emoji\/(\d+)\/\/;/g, (code, id: string) => {
      const row = VQFacialExpressionTbl.getCfg(Number(id));
      return row ? pictureMarkup(`${EMOJI_URL}${row.name}.json`, size, size, offsets) : code;
    });
  }

  /** Turns each "[#3/]" into its still picture; an unknown one stays as typed. */
  static convertExpress(text: string, scale = 1): string {
    return text.replace(/\[#(\d+)\/]/g, (code, index: string) => {
      const name = game.ChatManager?.expression[Number(index)];
      if (name === undefined) return code;
      const [width, height] = [EXPRESSION_WIDTH, EXPRESSION_HEIGHT].map((n) =>
        Math.round(n * scale),
      );
      return pictureMarkup(`${EMOJI_URL}expression/${name}`, width, height);
    });
  }

  /** Fills "{0}", "{1}", … of a notice. The values are players' names: they show letter for letter. */
  static replaceModelByNoticeType(
    text: string,
    params: readonly (string | number)[],
    _noticeId?: number,
  ): string {
    return text.replace(/\{(\d+)}/g, (_, at: string) =>
      escapeMarkup(`${params[Number(at)] ?? ""}`),
    );
  }

  /** Cleans a typed text of angle brackets, control characters and, with `isAt`, mentions. */
  static replaceSpecialStr(str: MaybeText, isAt = true): string {
    const trimmed = (str ?? "").replaceAll("<", "《").replaceAll(">", "》").trim();
    const printable = Array.from(trimmed, (char) => (char < " " ? "" : char)).join("");
    return isAt ? printable.replaceAll("@", "*") : printable;
  }

  /** Whether six digits stand in a row, as in a contact number. */
  static number6(value: MaybeText): boolean {
    const plain = (value ?? "")
      .replace(/[\uff01-\uff5e]/g, (wide) =>
        String.fromCharCode(wide.charCodeAt(0) - FULL_WIDTH_SHIFT),
      )
      .replaceAll("\u3000", "");
    return /\d{6}/.test(plain);
  }

  static detectSensitiveWords(value: MaybeText, _num = true): boolean {
    return !!value && StringUtils._setFilterWord.some((word) => value.includes(word));
  }

  /** Whether the text holds a forbidden character; if so, the player is told. */
  static checkString(value: MaybeText): boolean {
    if (!FORBIDDEN.test(value ?? "")) return false;
    game.FloatEffect?.upItems("不能含有特殊字符");
    return true;
  }

  /** The length as it shows: a character above code 255 counts two. */
  static getStrLen(str: MaybeText): number {
    return shownLength(str ?? "");
  }

  /** Shortens `content` in a field whose width follows its text, but never below two characters. */
  static limitTextWidth(
    obj: { text: string; readonly width: number },
    content: MaybeText,
    maxWidth: number,
    showEllipsis = false,
  ): string {
    if (!content) return "";
    obj.text = content;
    const characters = Array.from(content);
    for (let kept = characters.length; kept >= 2 && obj.width > maxWidth; kept--) {
      obj.text = characters.slice(0, kept).join("") + (showEllipsis ? "..." : "");
    }
    return obj.text;
  }

  /** Whether two numbers differ by at most that share of the larger. */
  static floatCompare(numA: number, numB: number, errorRatio = 0.01): boolean {
    if (numA === numB) return true;
    return Math.abs(numA - numB) / Math.max(Math.abs(numA), Math.abs(numB)) <= errorRatio;
  }

  /** Whether two powers are equal but for rounding. */
  static floatPowerCompare(powerA: number, powerB: number): boolean {
    return Math.abs(powerA - powerB) <= 1;
  }
}
