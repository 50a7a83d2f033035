import { clock, type DisplayNode, UIObject } from "../../../../engine";
import { GameSocketManager } from "../../../loginmodule/manager/GameSocketManager";
import { UI_EmptyList } from "../../../res/ui/VQCommon";

/** Every `emptyList()` of a package is one. What its list lacks may still be on its way. */
export class VQEmptyList extends UI_EmptyList.Base {
  private isKnown = false;

  protected override get mayBeSeen(): boolean {
    return super.mayBeSeen && this.isKnown;
  }

  protected override stageChanged(): void {
    super.stageChanged();
    this.isKnown = false;
    if (this.onStage) clock.on("callLater", this, this.look);
    else clock.off("callLater", this, this.look);
  }

  /** A view asks as its window or tab opens, before or after it has drawn: by now it has. */
  private look(): void {
    const isWanted = super.mayBeSeen && isOnPage(this.parent);
    this.isKnown = isWanted && (this.isKnown || GameSocketManager.ins.hasAllAnswers());
    this.showOrHide();
  }
}

/** Whether a tab that has been chosen holds it, be its window covered or not. */
function isOnPage(node: DisplayNode | null): boolean {
  for (let at = node; at; at = at.parent)
    if (at instanceof UIObject && !at.internalVisible) return false;
  return true;
}

UI_EmptyList.bind(VQEmptyList);
