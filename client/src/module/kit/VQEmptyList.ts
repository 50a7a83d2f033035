import { clock, type DisplayNode, type Point, UIObject } from "../../../../engine";
import { GameSocketManager } from "../../../loginmodule/manager/GameSocketManager";
import { UI_EmptyList } from "../../../res/ui/VQCommon";
import { FWindowAniShell } from "../../manager/FGUI/FWindowAniShell";
import { SlowSign } from "../../manager/SlowSign";

/** Every `emptyList()` of a package is one. What its list lacks may still be on its way. */
export class VQEmptyList extends UI_EmptyList.Base {
  private isKnown = false;
  private readonly sign = new SlowSign();

  protected override get mayBeSeen(): boolean {
    return super.mayBeSeen && this.isKnown;
  }

  protected override stageChanged(): void {
    super.stageChanged();
    this.isKnown = false;
    this.sign.end();
    if (this.onStage) clock.on("callLater", this, this.look);
    else clock.off("callLater", this, this.look);
  }

  /** A view asks as its window or tab opens, before or after it has drawn: by now it has. */
  private look(): void {
    const isWanted = super.mayBeSeen && isOnPage(this.parent);
    this.isKnown = isWanted && (this.isKnown || GameSocketManager.ins.hasAllAnswers());
    this.showOrHide();
    if (!isWanted || this.isKnown) this.sign.end();
    else this.sign.begin(() => this.middle(), windowOf(this));
  }

  /** What is not seen has no place yet, so it is seen until it has. */
  private middle(): Point {
    this.isKnown = true;
    this.showOrHide();
    UIObject.settleAll();
    const at = this.localToGlobal(this.width / 2, this.height / 2);
    this.isKnown = false;
    this.showOrHide();
    return at;
  }
}

/** What opens over it covers the sign too. */
function windowOf(node: DisplayNode): FWindowAniShell | undefined {
  for (let at = node.parent; at; at = at.parent) if (at instanceof FWindowAniShell) return at;
  return undefined;
}

/** Whether a tab that has been chosen holds it, be its window covered or not. */
function isOnPage(node: DisplayNode | null): boolean {
  for (let at = node; at; at = at.parent)
    if (at instanceof UIObject && !at.internalVisible) return false;
  return true;
}

UI_EmptyList.bind(VQEmptyList);
