import { afterEach, expect, test, vi } from "vitest";
import { http, type HttpRequest, page, pretendDevice, resetHost } from "../../engine/host";
import { mergeSettings, publishSettings, zvCfg } from "../cfg/zvCfg";
import { PayVo } from "../channels/records";
import { ZVSDKUtils } from "../channels/ZVSDKUtils";
import { zvgamepreloadjdk as preloader } from "./preload";

// Stubs go first, so that `publishSettings` works on the real global and not on one that a test
// put in its place.
afterEach(() => {
  vi.unstubAllGlobals();
  publishSettings();
  resetHost();
});

test("the scripts' settings replace the shell's, whose other keys stay; no settings, no merge", () => {
  vi.stubGlobal("zvCfg", undefined);
  mergeSettings({ ROUND_MAX: 1 });
  expect(globalThis.zvCfg).toBeUndefined();
  vi.stubGlobal("zvCfg", { ROUND_MAX: 1, debugLayer: false });
  publishSettings();
  expect(zvCfg).toMatchObject({ ROUND_MAX: 30, debugLayer: false });
});

test("a packed manifest is spelled out", () => {
  const packed = { "res/ui": { png: ["a", 1, "b", 2], json: ["a", 3] } };
  // Names and versions alternate, so `["a", 1, "b", 2]` makes two entries. The extension belongs
  // to the key: `a.png` and `a.json` keep separate versions.
  expect(preloader.parseManifest(packed)).toEqual({
    "res/ui/a.png": 1,
    "res/ui/b.png": 2,
    "res/ui/a.json": 3,
  });
});

// Only an address that begins with `http:` gets the plain port; an `http:` inside the query
// doesn't count, and `file:` goes with https. An empty `logHost` leaves a path on the page's own
// host.
test.each([
  ["http://game/", "logs", "http://logs:8040"],
  ["https://game/?from=http://elsewhere", "logs", "https://logs:8041"],
  ["file:///app/index.html", "logs", "https://logs:8041"],
  ["https://game/", "", ""],
])("a report from %s goes as securely as the page came", (address, logHost, service) => {
  const sent: HttpRequest[] = [];
  // The promise never settles: the request is recorded, and `sendLog` waits for an answer without
  // logging one.
  http.transport = (request) => new Promise(() => sent.push(request));
  page.address = address;
  zvCfg.logHost = logHost;
  preloader.sendLog("m");
  expect(sent).toMatchObject([
    { url: `${service}/log/setClientLog_vq?`, body: `{"error":"m","url":"${address}","v":"nuve"}` },
  ]);
});

test("event points carry the channel's name, and the local channel sends none", () => {
  const points: string[] = [];
  vi.spyOn(console, "log").mockImplementation(() => {});
  vi.stubGlobal("zvh5sdk", { customEventApp: (key: string) => points.push(key) });
  preloader.channelData("unsent");
  Object.assign(zvCfg, { channelType: 10024, channelName: "c" });
  preloader.channelData("k");
  expect(points).toEqual(["c_k"]);
});

// A repeated key keeps its last value, and a value ends at a second `=`. `ca` must not pass for
// `a`, and an empty value reads as null, like a missing one. The 14 are `PayVo`'s fields:
// `JsonStr` is a getter on the prototype, which stringify skips.
test.each<[() => unknown, unknown]>([
  [() => ZVSDKUtils.urlParm2Json("?a=1&b&c=2=3&a=4"), { a: "4", b: "", c: "2" }],
  [
    () => ["a", "b", "c"].map((name) => ZVSDKUtils.GetQueryString(name, "?ca=2&a=1&b=")),
    ["1", null, null],
  ],
  [() => ZVSDKUtils.encodeBase64("宝😀"), "5a6d8J+YgA=="],
  [() => ZVSDKUtils.decodeBase64("5a6d8J+YgA=="), "宝😀"],
  [() => Object.keys(JSON.parse(new PayVo().JsonStr)).length, 14],
])("channel utility %#", (result, expected) => expect(result()).toEqual(expected));

// The second row has the two signs disagree: a Linux ARM platform outweighs an iPhone user agent.
test.each([
  ["an android phone", "", "and"],
  ["iPhone", "Linux armv8l", "and"],
  ["iPhone", "iPhone", "ios"],
  ["Windows NT", "Win32", "h5"],
])("%s on %s is %s", (userAgent, platform, kind) => {
  pretendDevice({ userAgent, platform });
  expect(ZVSDKUtils.AndroidOrIos()).toBe(kind);
});
