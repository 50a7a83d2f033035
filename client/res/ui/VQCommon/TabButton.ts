import { type DisplayNode, UIButton, UIComponent, UIScrollable } from "../../../../engine";

/**
 * A tab or a filter: other rows come, and begin at their top, as does all that scrolls in its window. One
 * that turns the pages of a part leaves the rest of the window where it is. A view that scrolls by itself
 * when it hears of the choice has the last word.
 */
export class TabButton extends UIButton {
  get isLocked(): boolean {
    return this.getController("c1")?.selectedPage === "locked";
  }

  protected override tapped(): void {
    if (!this.selected && !this.isLocked) beginLists(this, this.tab && holdersOf(this).at(0));
    super.tapped();
  }
}

/** Brings what scrolls in the window of a chooser to its top, but for what holds the chooser itself. */
export function beginLists(chooser: UIButton, holder = holdersOf(chooser).at(-1)): void {
  const visit = (node: DisplayNode): void => {
    if (!node.visible) return;
    if (node instanceof UIScrollable && !node.contains(chooser)) {
      const { vertical } = node.scrollPane;
      if (vertical.pos > 0 && !vertical.endless) node.scrollPane.scrollTop();
    }
    node.children.forEach(visit);
  };
  visit(holder ?? chooser);
}

/** The declared components around it, the window last: what holds the windows is none. */
function holdersOf(part: DisplayNode): UIComponent[] {
  const holders: UIComponent[] = [];
  for (let node = part.parent; node; node = node.parent)
    if (node instanceof UIComponent && node.resourceURL) holders.push(node);
  return holders;
}
