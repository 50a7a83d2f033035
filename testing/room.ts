/** What has no room where it stands: words that are cut off, and members that reach out of their column. */
import {
  type DisplayNode,
  findNodes,
  UIComponent,
  UIObject,
  UIScrollable,
  UIText,
} from "../engine";
import { isPinned } from "../engine/ui/placement";

/** Between a row's words and what stands beside them. */
const MARGIN = 8;
/** So much of a line or a button is air. */
const AIR = 12;
/** A list's edge fades over so much that it is seen, if something lies there. */
const FADE = 34;
/** They show the beginning of what stands elsewhere in full. */
const PREVIEWS = ["chatLine", "list_news"];

/** Words that end in "…", or run out of their row over what stands beside it. */
function isTooLong(text: UIText): boolean {
  const { parent, x, width, wrap, overflow, fontSize, minFontSize } = text;
  if (text.text === "") return false;
  const least = overflow === "shrink" ? Math.min(1, minFontSize / fontSize) : 1;
  // Smaller letters also need fewer lines.
  const isCut = wrap
    ? text.textHeight * least ** 2 > text.height + 1
    : text.textWidth * least > width + 1;
  const isInRow = parent instanceof UIComponent && parent.layout !== "free" && !parent.clipped;
  const isOver = isInRow && !wrap && x >= 0 && x + width > parent.width + MARGIN;
  return isOver || (isCut && overflow !== "visible");
}

/** Also further down in a list. */
export function wordsTooLong(node: DisplayNode): string[] {
  if (!node.container.visible || PREVIEWS.includes(node.name)) return [];
  if (node instanceof UIText) return isTooLong(node) ? [node.plainText] : [];
  return node.children.flatMap(wordsTooLong);
}

/** Words and what holds some, above or below the column in which they stand. */
export function outOfColumn(root: DisplayNode): string[] {
  const isOut = (node: DisplayNode) => {
    const { parent } = node;
    if (!(node instanceof UIObject) || !(parent instanceof UIComponent)) return false;
    if (parent.layout !== "column" || "scrollPane" in parent || parent.height <= 0) return false;
    const { placement, y, actualHeight } = node;
    if (isPinned(placement) || placement.x !== undefined || placement.y !== undefined) return false;
    return y < -AIR || y + actualHeight > parent.height + AIR;
  };
  const hasWords = (node: DisplayNode) => node instanceof UIText && node.text !== "";
  return findNodes(isOut, root)
    .filter((node) => findNodes(hasWords, node).length > 0)
    .map(({ name, parent }) => `${parent?.name}/${name}`);
}

/** Lists that go on below an edge with nothing to fade. Where there is no fade, the list draws a sign. */
export function endsUntold(node: DisplayNode): string[] {
  if (!node.container.visible) return [];
  const inside = node.children.flatMap(endsUntold);
  if (!(node instanceof UIScrollable)) return inside;
  const { pos, max, view } = node.scrollPane.vertical;
  const fades = UIScrollable.groundBehind?.(node, node.width / 2, view) !== undefined;
  if (!fades || pos > 0 || max < FADE) return inside;
  const isAtEdge = (part: DisplayNode) => {
    const { y } = part.localToNode(node);
    const isSeen = part instanceof UIText ? part.text !== "" : !(part instanceof UIComponent);
    return isSeen && y < view && y + part.height > view - FADE;
  };
  return findNodes(isAtEdge, node).length > 0 ? inside : [...inside, `${node.name} goes on`];
}
