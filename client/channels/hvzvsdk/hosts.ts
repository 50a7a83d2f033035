/** Who carries the bridge's calls to the platform: the app around the page, or else the web. */
import { page } from "../../../engine/host/page";
import { storage } from "../../../engine/host/storage";
import { zvCfg } from "../../cfg/zvCfg";
import { ZVSDKUtils } from "../ZVSDKUtils";
import {
  type Fields,
  ZVSDKDefine,
  type ZVSDKOperation,
  type ZVSDKResult,
} from "../../message/ZVSDKDefine";

const { Code, Operation, RECEIVER, SHELL } = ZVSDKDefine;
const DEVICE_KEY = "zv_deviceID";
const DEVICE_ID_BYTES = 16;

export interface Host {
  /** Never rejects: what goes wrong on the way is a result too. */
  call(operation: ZVSDKOperation, params: Fields): Promise<ZVSDKResult>;
}

/** What the app puts on the page before its scripts run. */
export interface Shell {
  postMessage(json: string): void;
}

export function findHost(): Host {
  const shell = page.getGlobal<Shell>(SHELL);
  return shell ? new AppHost(shell) : new WebHost();
}

/** Posts `{ id, operation, params }`; the app answers each, in any order, with `{ id, code, msg, data }`. */
class AppHost implements Host {
  private readonly waiting = new Map<number, (result: ZVSDKResult) => void>();
  private lastId = 0;

  constructor(private readonly shell: Shell) {
    page.setGlobal(RECEIVER, (json: string) => this.receive(json));
  }

  // Without a deadline: a login or a payment takes as long as the player likes.
  call(operation: ZVSDKOperation, params: Fields): Promise<ZVSDKResult> {
    const id = ++this.lastId;
    return new Promise((resolve) => {
      this.waiting.set(id, resolve);
      try {
        this.shell.postMessage(JSON.stringify({ id, operation, params }));
      } catch (error) {
        console.warn(`The app does not take ${operation}:`, error);
        this.settle(id, { code: Code.Failed });
      }
    });
  }

  private receive(json: string): void {
    const answer = objectOf(json);
    this.settle(Number(answer.id), resultOf(answer));
  }

  private settle(id: number, result: ZVSDKResult): void {
    this.waiting.get(id)?.(result);
    this.waiting.delete(id);
  }
}

/** The platform's web service. It knows the player as a guest, by a secret that his device keeps. */
class WebHost implements Host {
  async call(operation: ZVSDKOperation, params: Fields): Promise<ZVSDKResult> {
    if (operation === Operation.exitApp) return { code: Code.Unsupported, msg: "请直接关闭页面" };
    const url = `${zvCfg.platformUrl}/${operation}`;
    const onlyAsks = operation === Operation.init || operation === Operation.getProductId;
    const { ok, text } = await (onlyAsks
      ? ZVSDKUtils.sendAjax(url, params)
      : ZVSDKUtils.PostFrom(url, { ...params, deviceID: deviceId() }));
    return ok ? resultOf(objectOf(text)) : { code: Code.Failed, msg: "连不上平台" };
  }
}

function deviceId(): string {
  const known = storage.getItem(DEVICE_KEY);
  if (known) return known;
  const bytes = crypto.getRandomValues(new Uint8Array(DEVICE_ID_BYTES));
  const id = Array.from(bytes, (byte) => byte.toString(16).padStart(2, "0")).join("");
  storage.setItem(DEVICE_KEY, id);
  return id;
}

function objectOf(json: string): Record<string, unknown> {
  try {
    return { ...JSON.parse(json) };
  } catch {
    return {};
  }
}

/** An answer without a code of ours is a failure. */
function resultOf({ code, msg, data }: Record<string, unknown>): ZVSDKResult {
  return {
    code: typeof code === "number" && code in Code ? code : Code.Failed,
    msg: typeof msg === "string" ? msg : undefined,
    data: typeof data === "object" ? { ...data } : undefined,
  };
}
