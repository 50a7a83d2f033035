import { type DisplayNode, timer, UIButton, UIComponent, UIScrollable } from "../../../../engine";

/** The lists that stand on a page out of sight where the player has left them, by what turns the pages. */
const left = new WeakMap<UIScrollable, unknown>();

/**
 * A tab or a filter: other rows come, and begin at their top, as does all that scrolls in its window. One
 * that turns the pages of a part leaves the rest of the window where it is. A view that scrolls by itself
 * when it hears of the choice has the last word. What goes out of sight with its page is found in its place
 * on the way back, unless something else has been chosen meanwhile.
 */
export class TabButton extends UIButton {
  get isLocked(): boolean {
    return this.getController("c1")?.selectedPage === "locked";
  }

  /** What makes it one of several. */
  get choice(): unknown {
    return this.tab?.controller ?? this.parent;
  }

  protected override tapped(): void {
    if (!this.selected && !this.isLocked) {
      const places = beginLists(this, this.tab && holdersOf(this).at(0));
      timer.callLater(this, () => this.keep(places));
    }
    super.tapped();
  }

  private keep(places: Places): void {
    for (const [list, y] of places) {
      if (list.destroyed || list.isShowing) continue;
      list.scrollPane.setPosY(y);
      left.set(list, this.choice);
    }
  }
}

type Places = Map<UIScrollable, number>;

/**
 * Brings what scrolls in the window of a chooser to its top, but for what holds the chooser itself, and tells
 * where it was.
 */
export function beginLists(chooser: UIButton, holder = holdersOf(chooser).at(-1)): Places {
  const places: Places = new Map();
  const choice = chooser instanceof TabButton ? chooser.choice : chooser;
  const visit = (node: DisplayNode, isSeen: boolean): void => {
    const isShown = isSeen && node.container.visible;
    if (node instanceof UIScrollable && !node.contains(chooser)) {
      const { vertical } = node.scrollPane;
      const begins = isShown || left.get(node) !== choice;
      if (begins && vertical.pos > 0 && !vertical.endless) {
        if (isShown) places.set(node, vertical.pos);
        node.scrollPane.scrollTop();
      }
    }
    for (const child of node.children) visit(child, isShown);
  };
  visit(holder ?? chooser, true);
  return places;
}

/** The declared components around it, the window last: what holds the windows is none. */
function holdersOf(part: DisplayNode): UIComponent[] {
  const holders: UIComponent[] = [];
  for (let node = part.parent; node; node = node.parent)
    if (node instanceof UIComponent && node.resourceURL) holders.push(node);
  return holders;
}
