import type { UIComponent } from "../../../../engine";
import { part } from "./parts";

const PLACE = { name: "lock", left: -8, top: -14, touchable: false };

const locks = new WeakMap<UIComponent, { visible: boolean }>();

/** On a button that leads to what is not open yet. A tab has one of its own. */
export function showLock(button: UIComponent, isClosed: boolean): void {
  const own = button.getController("c1");
  if (own?.hasPage("locked")) return void (own.selectedPage = isClosed ? "locked" : "open");
  let lock = locks.get(button);
  if (!lock && !isClosed) return;
  if (!lock) locks.set(button, (lock = button.addChild(part("padlock", PLACE).create())));
  lock.visible = isClosed;
}
