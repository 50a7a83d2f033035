/*
 * Shows one content object through a scrolling window. Measuring and placing share one reckoning
 * of the content's slot, which adds the padding and, in a vertical panel, derives the content's
 * width from the panel's. Once the panel is arranged, the same measure, padding included, goes to
 * the scroll pane as the extent to scroll over.
 */
import { Rectangle } from "../../core";
import type { DisplayNode } from "../../display/DisplayNode";
import { type Box, type Common, Make } from "../declare";
import type { Slot } from "../layout";
import { sides, type Size, type Spacing } from "../placement";
import type { UIComponent } from "../UIComponent";
import type { UIObject } from "../UIObject";
import { UIScrollable } from "./UIScrollable";

export type ScrollDirection = "vertical" | "horizontal" | "both";

export interface PanelOptions extends Common {
  /** "vertical" when left out; the content then takes the panel's width. */
  direction?: ScrollDirection;
  padding?: Spacing;
  elasticDistance?: number;
}

/** A window onto one object of any size. Without a size of its own it is as large as that object. */
export class UIPanel<Content extends UIObject = UIObject> extends UIScrollable {
  constructor(
    readonly m_content: Content,
    private readonly direction: ScrollDirection = "vertical",
  ) {
    super();
    this.scrollPane.horizontal.enabled = direction !== "vertical";
    this.scrollPane.vertical.enabled = direction !== "horizontal";
    m_content.declared = true;
    m_content.name = "content";
    this.addChild(m_content);
  }

  /** Brings a node that lies anywhere in the content into view. */
  scrollToView(node: DisplayNode, animated = false, first = false): void {
    // The node's place in the panel already has the scroll offset taken off, so it is added back:
    // seen at y 50 with posY at 300, the node lies at 350 in the content.
    const { x, y } = node.localToNode(this);
    const { posX, posY } = this.scrollPane;
    const area = new Rectangle(x + posX, y + posY, node.width, node.height);
    this.scrollPane.scrollToView(area, animated, first);
  }

  protected override measure(width: number | undefined): Size {
    const [, right, bottom] = sides(this.padding);
    const slot = this.contentSlot(width);
    return { width: slot.x + slot.width + right, height: slot.y + slot.height + bottom };
  }

  protected override laysOut(child: UIObject): boolean {
    return child === this.m_content;
  }

  protected override childSlots(): [UIObject, Slot][] {
    const [top, , bottom] = sides(this.padding);
    const slot = this.contentSlot(this._width);
    // Such content is stretched to the view but not squeezed into it: a height of 450 with padding
    // of 20 gives it at least 410, and taller content keeps its height and scrolls.
    if (this.m_content.placement.fillY) {
      slot.height = Math.max(slot.height, this._height - top - bottom);
    }
    return [[this.m_content, slot]];
  }

  protected override arranged(): void {
    const { width, height } = this.measure(this._width);
    this.setContentSize(width, height);
  }

  private contentSlot(width: number | undefined): Slot {
    const [y, right, , x] = sides(this.padding);
    const follows = this.direction === "vertical" && this.m_content.placement.width === undefined;
    // Padding wider than the panel leaves 0, not a negative width. Undefined lets the content
    // choose its own width.
    const room = follows && width !== undefined ? Math.max(0, width - x - right) : undefined;
    return { x, y, ...this.m_content.wanted(room) };
  }
}

/** A scrolling panel. The members of a box stay fields of the component around the panel. */
export function panel<F>(
  content: Box<F>,
  options?: PanelOptions,
): Make<UIPanel<UIComponent>> & { readonly fields: F };
export function panel<T extends UIObject>(
  content: Make<T>,
  options?: PanelOptions,
): Make<UIPanel<T>>;
export function panel(content: Make, options: PanelOptions = {}): Make<UIPanel> {
  const { direction, elasticDistance, ...common } = options;
  return new Make((scope) => {
    const made = new UIPanel(content.make(scope), direction);
    // Compared with undefined because 0 is a real choice: no give at the ends.
    if (elasticDistance !== undefined) made.scrollPane.elasticDistance = elasticDistance;
    return made;
  }).with(common);
}
