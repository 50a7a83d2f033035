import { LOCAL_CHANNEL } from "../cfg/local";
import type { baseSdk, Verdict } from "./baseSdk";
import type { PayVo, RoleInfo } from "./records";
import * as zvgame from "./zvgame";

/** A few of the words that a platform would refuse, so that a refusal can be met. */
const REFUSED_WORDS = /外挂|代充|加微信|违禁/;
const FEN_PER_YUAN = 100;

/**
 * The channel without a platform: the account is the name that the player gives, and events go to
 * the console. A dialog takes the place of a payment or an advertisement, and can be declined.
 */
export class channel_local extends zvgame.ChannelBase implements baseSdk {
  constructor() {
    super(LOCAL_CHANNEL);
  }

  logout(): void {
    note("logout");
  }

  reportRole(role: RoleInfo): void {
    note("reportRole", role.dataType, role.zoneName);
  }

  iplocation(_text: string, callback: (region: string) => void): void {
    callback("本地");
  }

  msgCheck({ content }: { content: string }, callback: Verdict): void {
    callback(!REFUSED_WORDS.test(content));
  }

  chatReceive({ ui }: { ui: string }, callback: Verdict): void {
    callback(!REFUSED_WORDS.test(ui));
  }

  pay({ itemName, amount }: PayVo, callback: Verdict): void {
    askPlayer(`支付${amount / FEN_PER_YUAN}元购买${itemName}？\n这是模拟支付，不会扣款`, callback);
  }

  showAdvert(_key: string | number, callback: Verdict): void {
    askPlayer("这里本该播放一段广告\n要算作看完了吗？", callback);
  }

  protected identify(useracc: string, done: (identity: zvgame.Identity) => void): void {
    done({ useracc });
  }

  protected eventPoint(event: string | number): void {
    note("event", event);
  }
}

/** The dialog is the login's, which comes after this script. */
function askPlayer(title: string, callback: Verdict): void {
  void import("../loginmodule/login/ctrl/LoginErrManager").then(({ LoginErrManager }) =>
    LoginErrManager.Ins.showDlg({
      title,
      confirmHandler: () => callback(true),
      cancelHandler: () => callback(false),
    }),
  );
}

function note(...what: (string | number)[]): void {
  console.log("[channel_local]", ...what);
}
