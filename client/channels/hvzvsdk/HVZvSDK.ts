import type { PayVo, RoleInfo } from "../records";
import { findHost, type Host } from "./hosts";
import {
  type Fields,
  ZVSDKDefine,
  type ZVSDKOperation,
  type ZVSDKResult,
} from "../../message/ZVSDKDefine";

const { Code, Operation } = ZVSDKDefine;

/** The bridge to the platform. Every operation waits for `init`, and answers exactly once. */
export class HVZvSDK {
  private ready: Promise<ZVSDKResult> | undefined;

  constructor(
    readonly channelId: number,
    private readonly host: Host = findHost(),
  ) {}

  /** Asks the platform once; after a failure the next operation asks again. */
  init(): Promise<ZVSDKResult> {
    const { channelId } = this;
    return (this.ready ??= this.host.call(Operation.init, { channelId }).then((result) => {
      if (result.code !== Code.Success) this.ready = undefined;
      return result;
    }));
  }

  /** Gives `useracc` and `token`, and where the platform has them `nickName` and `headUrl`. */
  login(): Promise<ZVSDKResult> {
    return this.call(Operation.login);
  }

  logout(): Promise<ZVSDKResult> {
    return this.call(Operation.logout);
  }

  /** A role's report, or an event point. */
  report(what: RoleInfo | { event: string | number }): Promise<ZVSDKResult> {
    return this.call(Operation.report, { ...what });
  }

  /** Success means that the player has paid. The goods come from the game server, and only from it. */
  pay(order: PayVo): Promise<ZVSDKResult> {
    return this.call(Operation.pay, { order: order.JsonStr });
  }

  /** Success means that it was watched to its end. */
  advert(key: string | number): Promise<ZVSDKResult> {
    return this.call(Operation.advert, { key });
  }

  /** Lets the player choose another account, which the next `login` gives. */
  switchAccount(): Promise<ZVSDKResult> {
    return this.call(Operation.switchAccount);
  }

  exitApp(): Promise<ZVSDKResult> {
    return this.call(Operation.exitApp);
  }

  /** Gives `productId`: the name under which the platform's store sells a product of the game. */
  getProductId(itemID: number): Promise<ZVSDKResult> {
    return this.call(Operation.getProductId, { itemID });
  }

  private async call(operation: ZVSDKOperation, params: Fields = {}): Promise<ZVSDKResult> {
    const ready = await this.init();
    if (ready.code !== Code.Success) return ready;
    return this.host.call(operation, { ...params, channelId: this.channelId });
  }
}
