import type { UIList, UIObject } from "../../../../engine";

/** The arrows beside a strip go dark where it leads no further. For its `ListEvent.SCROLL` and after it is filled. */
export function showEnds({ scrollPane }: UIList, back: UIObject, next: UIObject): void {
  back.enabled = scrollPane.posX > 1;
  next.enabled = !scrollPane.isRightMost;
}
