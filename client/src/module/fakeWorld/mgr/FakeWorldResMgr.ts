import { Coroutine, resources, templets, type Templet } from "../../../../../engine";
import { single } from "../../../single";
import { abandonable, type Wait } from "./abandonable";

/** How long a skin that was loaded ahead waits for its first use. */
const PRELOAD_HOLD_SECONDS = 60;

class Preloads {
  readonly waiting = new Set<string>();
  /** With the seconds that are left to each. */
  readonly held = new Map<Templet, number>();
}

/** Loads the files of the exploration world. The loader itself tries each several times. */
export class FakeWorldResMgr {
  static get co(): Coroutine {
    return single(Coroutine);
  }

  static init(): void {
    single(Preloads);
  }

  /** Begins one queued skin a frame. */
  static update(dt: number): void {
    const { waiting, held } = single(Preloads);
    for (const [templet, seconds] of held) {
      if (seconds > dt) held.set(templet, seconds - dt);
      else if (held.delete(templet)) templet.removeReference();
    }
    if (waiting.size === 0) return;
    const [path] = waiting;
    waiting.delete(path);
    const templet = templets.getOrCreateTemplet(path);
    if (!held.has(templet)) templet.addReference();
    held.set(templet, PRELOAD_HOLD_SECONDS);
  }

  /** The promise gives false when a file stays away. */
  static loadLotFiles(paths: readonly string[]): Wait<boolean> {
    return abandonable((done) => void resources.fetch(paths).then(done));
  }

  static addPreloadResPath(path: string): void {
    if (path) single(Preloads).waiting.add(path);
  }
}
