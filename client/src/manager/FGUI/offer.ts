import {
  callGuarded,
  isSecondTap,
  type Pointer,
  stage,
  timer,
  UIButton,
  UIComponent,
  type UIObject,
} from "../../../../engine";
import type { Reason } from "../../../message/reason";
import { showLock } from "../../../res/ui/VQCommon/showLock";
import { game } from "../../game";
import { single } from "../../single";
import { ErrorCodeTbl } from "../../tbl/config";
import { ServerTime } from "../../utils/ServerTime";
import { afterAnswers } from "../ask";
import type { FUIBase } from "./FUIBase";

/** How a button looks for a reason; without one it can be done. */
type Look = (reason: Reason) => unknown;

/**
 * A button that does something. While `whyNot` gives a reason it is grey and tells it when tapped; what is
 * closed bears a lock. The view asks again after each redraw, and with each second. A further call for the
 * button, as in a cell that shows another row, replaces the last. `look` stands in for the grey face, for a
 * button that hides or turns to another page.
 */
export function offer(
  view: FUIBase,
  button: UIObject,
  whyNot: () => Reason,
  deed?: ((pointer: Pointer) => unknown) | null,
  look: Look = (reason) => showReason(button, reason),
): void {
  const ask = () => whyNot.call(view);
  const offers = Offers.of(view);
  offers.put(button, () => look(ask()));
  button.setClick((pointer) => {
    single(LastTap).answer(ask(), () => deed?.call(view, pointer));
    offers.showWhenAnswered();
  });
}

/** Its face for a reason. */
function showReason(button: UIObject, reason: Reason): void {
  button.grayed = Boolean(reason);
  if (button instanceof UIComponent) showLock(button, typeof reason === "object");
  // A tab that cannot be opened is not chosen.
  if (button instanceof UIButton && button.mode !== "plain") button.changeStateOnClick = !reason;
}

export function tellReason(reason: Reason): void {
  const code = typeof reason === "number" ? ErrorCodeTbl.getCfg(reason)?.des : reason;
  game.FloatEffect?.upItems(typeof code === "object" ? code.closed : code);
}

/** The buttons of one view, and how each looks now. */
export class Offers {
  private static readonly all = new WeakMap<FUIBase, Offers>();

  static of(view: FUIBase): Offers {
    const known = Offers.all.get(view) ?? new Offers(view);
    Offers.all.set(view, known);
    return known;
  }

  /** Does nothing for a view that offers nothing. */
  static show(view: FUIBase): void {
    Offers.all.get(view)?.show();
  }

  static end(view: FUIBase): void {
    const offers = Offers.all.get(view);
    if (offers) timer.clearAll(offers);
  }

  private readonly looks = new Map<UIObject, () => unknown>();

  private constructor(private readonly view: FUIBase) {}

  put(button: UIObject, show: () => unknown): void {
    this.looks.set(button, show);
    this.showLater();
  }

  /** What has been done may have been the last of it. */
  showWhenAnswered(): void {
    afterAnswers(this, this.showLater);
  }

  private showLater(): void {
    if (this.view.isOpening) timer.callLater(this, this.show);
  }

  private show(): void {
    timer.clearAll(this);
    for (const [button, show] of this.looks) {
      if (button.destroyed) this.looks.delete(button);
      // A list keeps the cells that it has no row for.
      else if (this.view.ui.contains(button))
        callGuarded(`what "${button.name}" offers`, show, null);
    }
    // With the countdowns: a cooldown, a day or a week may end.
    timer.once(1000 - (ServerTime.serverMS % 1000), this, this.show);
  }
}

/** What the second half of a double tap meets has come of the first. */
class LastTap {
  x = 0;
  y = 0;
  private at = -Infinity;
  private wasRefused = false;

  answer(reason: Reason, deed: () => unknown): void {
    const isSecond = this.isSecond();
    if (isSecond && (reason || this.wasRefused)) return;
    const { x, y, time } = stage.input;
    Object.assign(this, { x, y, at: time, wasRefused: Boolean(reason) });
    if (reason) tellReason(reason);
    else deed();
  }

  private isSecond(): boolean {
    const waited = stage.input.time - this.at;
    return waited > 0 && stage.input.tapped !== undefined && isSecondTap(this, stage.input, waited);
  }
}
