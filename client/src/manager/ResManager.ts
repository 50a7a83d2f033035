import {
  type Callback,
  Coroutine,
  itemURL,
  type LoadEntry,
  packages,
  resources,
  runCallback,
  type Still,
  type Templet,
  templets,
  TempletLoaded,
  timer,
  type UIClip,
  type UILoader,
  UIObject,
} from "../../../engine";
import { zvCfg } from "../../cfg/zvCfg";
import { game } from "../game";
import { VQQualityTbl } from "../tbl/globals";
import { isSmallIPhone } from "../utils/isSmallIPhone";

const MIB = 1024 * 1024;
const LOAD_RETRIES = 6;
const CHECK_MS = 10 * 1000;
const SWEEP_MS = 5 * 60 * 1000;
const SWEEP_ABOVE_BYTES = 65 * MIB;
const SMALL_IPHONE_LIMIT_BYTES = 800 * MIB;

/** What `clear` releases. */
export enum ClearType {
  Texture = 1,
  Whole = 2,
}

/** The game's front to the loader and to the memory of its textures. */
export class ResManager {
  static _limitMemerySize = 512 * MIB;
  static _isCheckMemery = true;
  static readonly _co = new Coroutine();

  static init(): void {
    resources.retries = LOAD_RETRIES;
    // With compressed textures the memory figure cannot be trusted.
    if (zvCfg.closeAstc) timer.loop(CHECK_MS, ResManager, ResManager.releaseOverLimit);
    else timer.loop(SWEEP_MS, ResManager, ResManager.GpuSizeDestroy, [SWEEP_ABOVE_BYTES]);
  }

  static checkIsInLimitMemery(): boolean {
    if (isSmallIPhone()) ResManager._limitMemerySize = SMALL_IPHONE_LIMIT_BYTES;
    return ResManager._isCheckMemery && resources.memoryBytes < ResManager._limitMemerySize;
  }

  /** Releases what nothing uses, if the textures take more than so many bytes. */
  static GpuSizeDestroy(bytes = SWEEP_ABOVE_BYTES): void {
    if (resources.memoryBytes > bytes) resources.releaseUnused();
  }

  static load(
    entries: LoadEntry | readonly LoadEntry[],
    completion?: Callback<[boolean]> | null,
  ): void {
    resources.load(entries, (ok) => runCallback(completion, ok));
  }

  /** Pictures, whatever their addresses end in. */
  static loadImages(urls: readonly string[], completion?: Callback<[boolean]> | null): void {
    ResManager.load(
      urls.map((url) => ({ url, type: "picture" })),
      completion,
    );
  }

  static getRes<T = Still>(url: string): T | undefined {
    return resources.get<T>(url);
  }

  /** Cancels the load of an address; a type that is no `ClearType` does nothing more. */
  static clear(url: string, type?: number): void {
    const what = typeof type === "number" ? type : ClearType.Whole;
    resources.cancel(url);
    if (what === ClearType.Texture) resources.releaseTexture(url);
    else if (what === ClearType.Whole) resources.release(url);
  }

  /** Sets an icon from a package, which is loaded if need be. The last request for an object wins. */
  static getFguiRes(
    comp: UIObject | null | undefined,
    packageName: string,
    resName: string,
    callback?: Callback<[string]> | null,
  ): void {
    if (comp?.isDisposed) return;
    const target = comp ?? new UIObject();
    const request = itemURL(packageName, resName);
    target.tooltips = resName;
    target.marks.requestedIcon = request;
    const show = (): void => {
      // Nearly every effect is called "Effect": its name alone does not tell two requests apart.
      if (target.marks.requestedIcon === request) {
        ResManager._loadPath(target, packageName, resName, callback);
      } else if (!target.isDisposed) logOvertaken(resName);
      if (!comp) target.dispose();
    };
    if (packages.isLoaded(packageName)) show();
    else void packages.load(packageName).then(show);
  }

  static _loadPath(
    comp: UIObject | null | undefined,
    packageName: string,
    resName: string,
    callback?: Callback<[string]> | null,
  ): void {
    if (!comp || comp.isDisposed) return;
    if (comp.tooltips !== resName) return logOvertaken(resName);
    comp.icon = itemURL(packageName, resName);
    runCallback(callback, resName);
  }

  /** Nothing when it cannot be loaded. */
  static async loadSpine(url: string): Promise<Templet | undefined> {
    const templet = templets.getOrCreateTemplet(url);
    if (templet.isLoading) await ResManager._co.task(new TempletLoaded(templet));
    return templets.isTempletLoaded(templet) ? templet : undefined;
  }

  static setLabWithQuality(lab: { color: string; text: string }, quality: number, str = ""): void {
    const row = VQQualityTbl.getCfg(VQQualityTbl.getRealQuality(quality));
    if (row) lab.color = row.color;
    if (str) lab.text = str;
  }

  /** Shows a clip, plays it once and hides it. */
  static playGMoive(moive: UIClip | null | undefined, endCall?: Callback | null): void {
    playOnce(moive, 0, endCall);
  }

  static playGLoaderMoive(loader: UILoader | null | undefined, endCall?: Callback | null): void {
    playOnce(loader, -1, endCall);
  }

  static getResAndPlayGloader(
    loader: UILoader | null | undefined,
    packageName: string,
    resName: string,
    endCall?: Callback | null,
  ): void {
    ResManager.getFguiRes(loader, packageName, resName, () =>
      ResManager.playGLoaderMoive(loader, endCall),
    );
  }

  private static releaseOverLimit(): void {
    if (!ResManager.checkIsInLimitMemery()) resources.releaseUnused();
  }
}

declare module "../game" {
  interface Game {
    ResManager: typeof ResManager;
  }
}
game.ResManager = ResManager;

function logOvertaken(resName: string): void {
  console.log(`异步加载图片id不一致已忽略id=${resName}`);
}

function playOnce(clip: UIClip | null | undefined, restFrame: number, end?: Callback | null): void {
  if (!clip || clip.isDisposed) return;
  clip.visible = clip.playing = true;
  clip.setPlaySettings(0, -1, 1, restFrame, () => {
    if (!clip.isDisposed) clip.visible = clip.playing = false;
    runCallback(end);
  });
}
