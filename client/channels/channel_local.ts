import { local, LOCAL_CHANNEL } from "../cfg/local";
import type { baseSdk, Verdict } from "./baseSdk";
import type { PayVo, RoleInfo } from "./records";
import * as zvgame from "./zvgame";
import { ZVSDKUtils } from "./ZVSDKUtils";

type LocalSheets = typeof import("./localSheets");

/** A few of the words that a platform would refuse, so that a refusal can be met. */
const REFUSED_WORDS = /外挂|代充|加微信|违禁/;

/**
 * The channel without a platform: the account is the name that the player gives, and events go to
 * the console. A till that takes no money and an advertisement of its own stand in for the platform's.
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

  /** The till tells the game server itself, as any platform does. The page only hears how it went. */
  pay(order: PayVo, callback: Verdict): void {
    const open = ({ openTill }: LocalSheets) =>
      openTill(order, (choice) => {
        if (choice !== "pay") return callback(false);
        const { payForm, amount } = order;
        void ZVSDKUtils.PostFrom(`${local.platformUrl}/till`, { payForm, amount }).then(({ ok }) =>
          callback(ok),
        );
      });
    import("./localSheets").then(open, () => callback(false));
  }

  showAdvert(_key: string | number, callback: Verdict): void {
    import("./localSheets").then(
      ({ playAdvert }) => playAdvert(callback),
      () => callback(false),
    );
  }

  protected identify(useracc: string, done: (identity: zvgame.Identity) => void): void {
    done({ useracc });
  }

  protected eventPoint(event: string | number): void {
    note("event", event);
  }
}

function note(...what: (string | number)[]): void {
  console.log("[channel_local]", ...what);
}
