export interface DeviceFacts {
  userAgent: string;
  platform: string;
  online: boolean;
  /** The window's inner size, in CSS pixels. */
  clientWidth: number;
  clientHeight: number;
  /** The screen's size, in the device's own units. */
  screenWidth: number;
  screenHeight: number;
  /** How far notch and home bar reach into the window, in CSS pixels. */
  safeTop: number;
  safeBottom: number;
  onIOS: boolean;
  onAndroid: boolean;
  onMobile: boolean;
  onPC: boolean;
  /** Inside an app shell that runs the game without a browser. */
  onNative: boolean;
  onMiniGame: boolean;
}

/** Without a page: a desktop whose window has the design's shape. */
const HEADLESS = { width: 540, height: 1080 };

let pretended: Partial<DeviceFacts> = {};

/** What the game runs on, read at the moment of asking. */
export const device: Readonly<DeviceFacts> = {
  get userAgent() {
    return pretended.userAgent ?? globalThis.window?.navigator.userAgent ?? "";
  },
  get platform() {
    return pretended.platform ?? globalThis.window?.navigator.platform ?? "";
  },
  get online() {
    return pretended.online ?? globalThis.window?.navigator.onLine ?? true;
  },
  get clientWidth() {
    return pretended.clientWidth ?? globalThis.window?.innerWidth ?? HEADLESS.width;
  },
  get clientHeight() {
    return pretended.clientHeight ?? globalThis.window?.innerHeight ?? HEADLESS.height;
  },
  get screenWidth() {
    return pretended.screenWidth ?? globalThis.window?.screen.width ?? HEADLESS.width;
  },
  get screenHeight() {
    return pretended.screenHeight ?? globalThis.window?.screen.height ?? HEADLESS.height;
  },
  get safeTop() {
    return pretended.safeTop ?? safeInset("top");
  },
  get safeBottom() {
    return pretended.safeBottom ?? safeInset("bottom");
  },
  get onIOS() {
    // An iPad calls itself a Mac; its touch screen gives it away.
    const touches = (globalThis.window?.navigator.maxTouchPoints ?? 0) > 1;
    const names = touches ? /iPhone|iPad|iPod|Macintosh/ : /iPhone|iPad|iPod/;
    return pretended.onIOS ?? names.test(device.userAgent);
  },
  get onAndroid() {
    return pretended.onAndroid ?? /Android/i.test(device.userAgent);
  },
  get onMobile() {
    return (
      pretended.onMobile ?? (device.onIOS || device.onAndroid || /Mobile/.test(device.userAgent))
    );
  },
  get onPC() {
    return pretended.onPC ?? !device.onMobile;
  },
  get onNative() {
    return pretended.onNative ?? false;
  },
  get onMiniGame() {
    return pretended.onMiniGame ?? /MiniGame/i.test(device.userAgent);
  },
};

/** Only a style sheet can ask for it. */
function safeInset(side: "top" | "bottom"): number {
  const body = globalThis.document?.body;
  if (!body) return 0;
  const probe = body.appendChild(document.createElement("div"));
  probe.style.cssText = `position:fixed;visibility:hidden;height:env(safe-area-inset-${side},0px)`;
  const inset = probe.offsetHeight;
  probe.remove();
  return inset;
}

/** States facts in place of the real ones, for an app shell or a test; `{}` takes them back. */
export function pretendDevice(facts: Partial<DeviceFacts>): void {
  pretended = facts;
}
