/** The script of bridge.html: a button for each operation, and the platform's answers. */
import { page } from "../../../engine/host/page";
import { publishSettings, zvCfg } from "../../cfg/zvCfg";
import { PayVo, RoleInfo } from "../records";
import { HVZvSDK, ZVSDKDefine, type ZVSDKResult } from ".";

const SAMPLE_ORDER = { itemID: 1, itemName: "测试商品", amount: 1 };

// The settings are published first because the next line reads `zvCfg`. `??` falls back on its
// `channelType` only for null or undefined, so an empty string would become channel 0.
publishSettings();
const bridge = new HVZvSDK(Number(page.parameter("channel") ?? zvCfg.channelType));

/**
 * Each entry is a function, so nothing is asked of the platform before a click, and each click on
 * 上报 or 充值 builds a fresh record.
 */
const operations: Record<string, () => Promise<ZVSDKResult>> = {
  初始化: () => bridge.init(),
  登录: () => bridge.login(),
  退出账号: () => bridge.logout(),
  上报: () => bridge.report(new RoleInfo()),
  充值: () => bridge.pay(Object.assign(new PayVo(), SAMPLE_ORDER)),
  广告: () => bridge.advert("test"),
  切换账号: () => bridge.switchAccount(),
  退出APP: () => bridge.exitApp(),
  获取商品ID: () => bridge.getProductId(SAMPLE_ORDER.itemID),
};

for (const [caption, run] of Object.entries(operations)) {
  const button = Object.assign(document.createElement("button"), { textContent: caption });
  button.onclick = async () => tell(caption, await run());
  document.querySelector("nav")?.append(button);
}

function tell(caption: string, { code, msg = "", data }: ZVSDKResult): void {
  // The replacer visits nested keys too, so a token is masked at whatever depth it lies. Without
  // `data`, stringify gives undefined, which the line below shows as nothing.
  const shown = JSON.stringify(data, (name, value: unknown) => (name === "token" ? "***" : value));
  const line = document.createElement("li");
  line.className = code === ZVSDKDefine.Code.Success ? "" : "refused";
  line.textContent = `${caption}: ${ZVSDKDefine.Code[code]} ${msg} ${shown ?? ""}`;
  document.querySelector("ul")?.prepend(line);
}
