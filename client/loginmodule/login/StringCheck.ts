import { LoginError } from "../../message/loginService";
import { LoginFiles } from "./vo/LoginFiles";

/** For what the table lacks, and for a dead network, which may have kept the table away too. */
const OWN_TEXTS = new Map<string, string>([
  [LoginError.Network, "网络打了个盹，请重试"],
  [LoginError.AgeLimit, "未成年人的游戏时间到了"],
  [LoginError.NoSuchServer, "找不到这个服务器，请重新进入"],
]);

export class StringCheck {
  /** What the player reads for a login error. A server may also send words in place of a code. */
  static getErrTxt(code: unknown): string {
    const key = typeof code === "string" || typeof code === "number" ? `${code}` : "";
    const row = LoginFiles.ins.errors.find(([known]) => `${known}` === key);
    const text = row?.[2] ?? OWN_TEXTS.get(key);
    if (text) return text;
    if (key === "") return "登录失败，请重试";
    return /^\d+$/.test(key) ? `登录失败（${key}）` : key;
  }
}
