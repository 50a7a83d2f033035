import {
  callGuarded,
  insist,
  packages,
  stage,
  UIComponent,
  UIObject,
  whenDrawn,
} from "../../../../engine";
import { inTurn } from "../../../../engine/host/turns";
import { packageSources } from "../../../res/ui/packages";
import { Latecomers } from "../../Latecomers";
import { single } from "../../single";
import type { FUIBase } from "./FUIBase";
import type { UIInfo } from "./UIInfo";

/** The classes that have come. A fresh start knows none, as a new page does. */
class ViewClasses extends WeakMap<UIInfo, typeof FUIBase> {}

class MadeAhead extends WeakMap<UIInfo, FUIBase> {}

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
  if (single(ViewClasses).has(uiInfo)) return loadPackages(uiInfo.packageName, done);
  const inPackages = new Promise<boolean>((resolve) => loadPackages(uiInfo.packageName, resolve));
  void Promise.all([inPackages, fetchClass(uiInfo)]).then((results) =>
    done(results.every(Boolean)),
  );
}

/**
 * A screen with the bare component of a loaded view. One that has `stepsAhead` is awake and has taken
 * them, so that it shows the player's own things; it ends with the component.
 */
export function makeForRehearsal(uiInfo: UIInfo): UIComponent {
  const screen = new UIComponent().setSize(stage.uiSize.width, stage.uiSize.height);
  const kind = single(ViewClasses).get(uiInfo);
  if (!kind?.ui) return screen;
  const ui = screen.addChild(kind.ui.create());
  // Without steps there is no view: what it has made in its fields would never end.
  if (!kind.prototype.stepsAhead) return screen;
  // One that fails is dropped with the screen all the same, and not tried again.
  const draw = () => {
    const view = new kind().wrap(ui);
    for (const step of view.stepsAhead?.() ?? []) step();
  };
  callGuarded(uiInfo.uiName, draw, null);
  return screen;
}

/** A new view, not yet awake, of an entry that `loadView` has loaded. */
export function makeView(uiInfo: UIInfo): FUIBase {
  const ready = single(MadeAhead).get(uiInfo);
  single(MadeAhead).delete(uiInfo);
  if (ready) return ready;
  const kind = single(ViewClasses).get(uiInfo);
  if (!kind) throw new Error(`the view ${uiInfo.uiName} is not loaded`);
  return kind.make<FUIBase>(uiInfo);
}

/** Makes and lays out a loaded view in turns of its own, for an opening that is sure to follow. */
export async function makeViewAhead(uiInfo: UIInfo): Promise<void> {
  // Noted in the same turn: another opening's next turn takes this view, and makes no second one.
  await inTurn("first", () => single(MadeAhead).set(uiInfo, makeView(uiInfo)));
  await inTurn("first", UIObject.settleAll);
}

/** Then awakens it and takes its `stepsAhead`. In one go with the opening, that is a long task. */
export async function awakenViewAhead(uiInfo: UIInfo): Promise<void> {
  await makeViewAhead(uiInfo);
  const view = single(MadeAhead).get(uiInfo);
  if (!view) return;
  await inTurn("first", () => view.awake());
  // Another opening that was called off may have dropped it.
  for (const step of view.stepsAhead?.() ?? [])
    await inTurn("first", () => view.destroyed || step());
  await inTurn("first", UIObject.settleAll);
}

/** For an opening that has not followed after all. */
export function dropViewAhead(uiInfo: UIInfo): void {
  single(MadeAhead).get(uiInfo)?.dispose();
  single(MadeAhead).delete(uiInfo);
}

/**
 * Lays out the bare component of a loaded view off the stage, and drops it. The real opening then
 * finds its code compiled and its pictures painted.
 */
export async function rehearseView(uiInfo: UIInfo): Promise<void> {
  const declaration = single(ViewClasses).get(uiInfo)?.ui;
  if (!declaration) return;
  const bare = await inTurn("last", () => declaration.create());
  await inTurn("last", UIObject.settleAll);
  await whenDrawn();
  bare.dispose();
}

async function fetchClass(uiInfo: UIInfo): Promise<boolean> {
  try {
    const fetching = insist<unknown>(
      () => uiInfo.view?.() ?? import("./PlainView").then(({ PlainView }) => PlainView),
    );
    const [kind] = await Promise.all([fetching, Latecomers.ins.isDue && Latecomers.ins.come()]);
    single(ViewClasses).set(uiInfo, kind as typeof FUIBase);
    return true;
  } catch (error) {
    console.error(`The view ${uiInfo.uiName} did not load`, error);
    return false;
  }
}
