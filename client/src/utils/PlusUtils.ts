import { safeArea, stage, type UIObject, uiRoot } from "../../../engine";
import { device, http, page } from "../../../engine/host";
import { single } from "../single";

const [DESIGN_WIDTH, DESIGN_HEIGHT] = [1080, 2160];

/** The size that covers the stage. It is taken once: a soft keyboard must not shrink backgrounds. */
class Cover {
  private readonly scale = Math.max(stage.width / DESIGN_WIDTH, stage.height / DESIGN_HEIGHT);
  readonly w = DESIGN_WIDTH * this.scale;
  readonly h = DESIGN_HEIGHT * this.scale;
}

/** Small services of the page and the screen that views share. */
export class PlusUtils {
  static reload(): void {
    page.reload();
  }

  /** Asks a web service; `channel` tells it whose answer is wanted. */
  static reqHTTP(url: string, channel: string, done: (ok: boolean, text: string) => void): void {
    const address = `${url}${url.includes("?") ? "&" : "?"}channel=${encodeURIComponent(channel)}`;
    void http.get(address).then(({ ok, text }) => done(ok, text));
  }

  /** How far the UI root normally lies below the top of the stage. */
  static offy(): number {
    return safeArea().top;
  }

  /** Whether the device has a notch, and so a bar at its lower edge. */
  static isIphoneX(): boolean {
    return device.safeBottom > 0;
  }

  /** Makes a background of the design's shape cover the stage, from its top and about its middle. */
  static setBgPos(bg: UIObject | null | undefined): void {
    if (!bg) return;
    const { w, h } = single(Cover);
    bg.setSize(w, h).setXY((uiRoot.width - w) / 2, 0 - uiRoot.y);
  }

  /** In "3/5", shows what is owned red when it is too little, or with `zero` only when it is 0. */
  static setCostColor(content: string | null | undefined, zero = false, color?: string): string {
    const parts = (content ?? "").split("/").map(Number);
    // Shortened amounts such as "1.2万" cannot be compared, and stay as they are.
    if (parts.length !== 2 || parts.some(Number.isNaN)) return content ?? "";
    const [owned, needed] = parts;
    const shown = (zero ? owned === 0 : owned < needed) ? "#FF0000" : color;
    return `${shown ? `[color=${shown}]${owned}[/color]` : owned}/${needed}`;
  }
}
