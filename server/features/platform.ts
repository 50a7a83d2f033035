import { createHash, randomUUID } from "node:crypto";
import {
  ZVSDKDefine,
  type ZVSDKOperation,
  type ZVSDKResult,
} from "../../client/message/ZVSDKDefine";
import type { GameServer } from "../GameServer";

const { Code, Operation } = ZVSDKDefine;
const DEVICE_ID = /^[0-9a-f]{32}$/;
const ACCOUNT_LENGTH = 24;
/** Tokens that nobody has used expire beyond so many, the oldest first. */
const MOST_TOKENS = 1000;

type Service = (fields: URLSearchParams) => ZVSDKResult;

/** Whom each token was given to. One is used within moments, so none outlives the process. */
const tokensOf = new WeakMap<GameServer, Map<string, { account: string; channelId: number }>>();

/** Stands in for a publisher's web service. It knows guests by their devices, and takes no money. */
export function platform(server: GameServer): void {
  const tokens = new Map<string, { account: string; channelId: number }>();
  tokensOf.set(server, tokens);
  const done: Service = () => ({ code: Code.Success });
  const cannot = (msg: string) => () => ({ code: Code.Unsupported, msg });

  const services: Partial<Record<ZVSDKOperation, Service>> = {
    [Operation.init]: done,
    [Operation.login](fields) {
      const device = fields.get("deviceID") ?? "";
      if (!DEVICE_ID.test(device)) return { code: Code.Failed, msg: "认不出这台设备" };
      // Longer than any name of the local channel, whose logins prove nothing.
      const account = createHash("sha256").update(device).digest("hex").slice(0, ACCOUNT_LENGTH);
      const token = randomUUID();
      tokens.set(token, { account, channelId: Number(fields.get("channelId")) });
      if (tokens.size > MOST_TOKENS) tokens.delete([...tokens.keys()][0]);
      return { code: Code.Success, data: { useracc: account, token } };
    },
    [Operation.logout]: done,
    [Operation.report]: done,
    [Operation.pay]: cannot("请在App里充值"),
    [Operation.advert]: cannot("请在App里观看广告"),
    [Operation.switchAccount]: cannot("游客只有这一个账号"),
    [Operation.getProductId]: (fields) => ({
      code: Code.Success,
      data: { productId: `tanbao.${Number(fields.get("itemID"))}` },
    }),
  };
  for (const [operation, serve] of Object.entries(services)) {
    server.onHttp(`/api/platform/${operation}`, ({ query, body }) =>
      serve(body ? new URLSearchParams(body) : query),
    );
  }
}

/** The account for which the platform has given the token on this channel. A token serves once. */
export function redeemToken(
  server: GameServer,
  channelId: unknown,
  token: unknown,
): string | undefined {
  const tokens = tokensOf.get(server);
  const holder = tokens?.get(String(token));
  tokens?.delete(String(token));
  return holder && holder.channelId === channelId ? holder.account : undefined;
}
