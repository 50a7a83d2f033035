import { http } from "../../engine/host/http";
import { insist } from "../../engine/host/line";
import { page } from "../../engine/host/page";
import { LOCAL_CHANNEL } from "../cfg/local";
import { zvCfg } from "../cfg/zvCfg";
import { loadingPage } from "./loadingPage";

const LOG_PATH = "/log/setClientLog_vq?";
const LOG_PORTS = { https: 8041, http: 8040 };

/** By folder and extension, a list that alternates file name and version. */
export type PackedManifest = Record<string, Record<string, (string | number)[]>>;

/** What the page offers before any engine code has come; also the page's global of this name. */
export const zvgamepreloadjdk = {
  /** Goes behind the addresses of data files, so that a new version fetches them anew. */
  gameversion: "0.1.0",

  get channelname(): string {
    return zvCfg.channelName;
  },

  /** The map from each file's path to its version. */
  parseManifest(obj: PackedManifest): Record<string, string | number> {
    const versions: Record<string, string | number> = {};
    for (const [folder, byExtension] of Object.entries(obj)) {
      for (const [extension, list] of Object.entries(byExtension)) {
        for (let i = 0; i + 1 < list.length; i += 2) {
          versions[`${folder}/${list[i]}.${extension}`] = list[i + 1];
        }
      }
    }
    return versions;
  },

  sendLog(message: string): void {
    const scheme = page.address.startsWith("http:") ? "http" : "https";
    const service = zvCfg.logHost ? `${scheme}://${zvCfg.logHost}:${LOG_PORTS[scheme]}` : "";
    const report = JSON.stringify({ error: message, url: page.address, v: "nuve" });
    // The service reads JSON under this header, which spares the browser a preflight.
    void http
      .post(service + LOG_PATH, report, { "Content-Type": "application/x-www-form-urlencoded" })
      .then(({ ok }) => console.log(ok ? "提交成功" : "提交失败"));
  },

  /** Sends an event point to the channel. */
  channelData(key: string): void {
    const sdk = globalThis.zvh5sdk;
    if (zvCfg.channelType === LOCAL_CHANNEL || !sdk?.customEventApp) return;
    const point = `${zvgamepreloadjdk.channelname}_${key}`;
    console.log(point);
    sdk.customEventApp(point);
  },

  /** Hands over to the login script. */
  async completeHandler(): Promise<void> {
    loadingPage.start("无尽深空,谁与争锋...");
    try {
      const { Main } = await insist(() => import("../loginmodule/login/Main"));
      await Main.ins.start();
    } catch (error) {
      loadingPage.fail("灯没点着，点一下再试");
      throw error;
    }
  },
};
