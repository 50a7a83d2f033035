import { type DisplayNode, UIButton, UIComponent, UIScrollable } from "../../../../engine";

/**
 * A tab or a filter: other rows come, and begin at their top, as does all that scrolls in its window. A
 * view that scrolls by itself when it hears of the choice has the last word.
 */
export class TabButton extends UIButton {
  protected override tapped(): void {
    const isLocked = this.getController("c1")?.selectedPage === "locked";
    if (!this.selected && !isLocked) beginLists(this);
    super.tapped();
  }
}

/** Brings what scrolls in the window of a chooser to its top, but for what holds the chooser itself. */
export function beginLists(chooser: UIButton): void {
  const visit = (node: DisplayNode): void => {
    if (!node.visible) return;
    if (node instanceof UIScrollable && !node.contains(chooser)) {
      const { vertical } = node.scrollPane;
      if (vertical.pos > 0 && !vertical.endless) node.scrollPane.scrollTop();
    }
    node.children.forEach(visit);
  };
  visit(windowOf(chooser));
}

/** What holds the windows is no declared component. */
function windowOf(part: DisplayNode): DisplayNode {
  let window = part;
  for (let node = part.parent; node; node = node.parent)
    if (node instanceof UIComponent && node.resourceURL) window = node;
  return window;
}
