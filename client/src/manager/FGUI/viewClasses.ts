import { packages } from "../../../../engine";
import { packageSources } from "../../../res/ui/packages";
import type { FUIBase } from "./FUIBase";
import type { UIInfo } from "./UIInfo";

const classes = new WeakMap<UIInfo, typeof FUIBase>();

/** Loads the packages that are missing. With none missing, `done` runs at once. */
export function loadPackages(
  names: UIInfo["packageName"] | null | undefined,
  done: (ok: boolean) => void,
): void {
  packages.addSources(packageSources);
  const missing = [names ?? []].flat().filter((name) => name && !packages.isLoaded(name));
  if (missing.length === 0) done(true);
  else void packages.load(missing).then(done);
}

/** Loads a view's packages and its class. With all at hand, `done` runs at once. */
export function loadView(uiInfo: UIInfo, done: (ok: boolean) => void): void {
  if (classes.has(uiInfo)) return loadPackages(uiInfo.packageName, done);
  const inPackages = new Promise<boolean>((resolve) => loadPackages(uiInfo.packageName, resolve));
  void Promise.all([inPackages, fetchClass(uiInfo)]).then((results) =>
    done(results.every(Boolean)),
  );
}

/** A new view, not yet awake, of an entry that `loadView` has loaded. */
export function makeView(uiInfo: UIInfo): FUIBase {
  const kind = classes.get(uiInfo);
  if (!kind) throw new Error(`the view ${uiInfo.uiName} is not loaded`);
  return kind.make<FUIBase>(uiInfo);
}

async function fetchClass(uiInfo: UIInfo): Promise<boolean> {
  try {
    const kind = uiInfo.view ? await uiInfo.view() : (await import("./PlainView")).PlainView;
    classes.set(uiInfo, kind as typeof FUIBase);
    return true;
  } catch (error) {
    console.error(`The view ${uiInfo.uiName} did not load`, error);
    return false;
  }
}
