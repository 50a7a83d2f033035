import type { Container, RenderGroup } from "pixi.js";

/** PixiJS's mark of what is hidden neither itself nor by a parent, as it was last drawn. */
const SEEN = 7;

/**
 * Whether a picture of this tree could differ from the last one. PixiJS keeps lists of what has changed
 * since; what comes in sight or leaves it changes the structure.
 */
export function hasChanged({ renderGroup }: Container): boolean {
  return !renderGroup || hasNews(renderGroup); // a root gets its group with its first picture
}

/** The same of a part that is painted by itself: it may also have moved, or faded. */
export const partHasChanged = (part: Container): boolean => part.didChange || hasChanged(part);

function hasNews(group: RenderGroup): boolean {
  if (group.structureDidChange || hasSeen(group.childrenRenderablesToUpdate)) return true;
  for (const depth in group.childrenToUpdate)
    if (hasSeen(group.childrenToUpdate[depth])) return true;
  return group.renderGroupChildren.some((child) => isSeen(child.root) && hasNews(child));
}

function hasSeen({ list, index }: { list: Container[]; index: number }): boolean {
  for (let at = 0; at < index; at++) if (isSeen(list[at])) return true;
  return false;
}

const isSeen = ({ globalDisplayStatus }: Container): boolean => globalDisplayStatus === SEEN;
