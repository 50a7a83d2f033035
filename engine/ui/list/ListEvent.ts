/** What lists and panels raise on themselves. */
export const ListEvent = {
  /** Carries the cell and its item's index. */
  CLICK_ITEM: "clickItem",
  SCROLL: "scroll",
  /** A drag, a glide or an animated scroll has come to rest. */
  SCROLL_END: "scrollEnd",
  /** Let go after being pulled well past the end: the call for more. */
  PULL_UP_RELEASE: "pullUpRelease",
  PULL_DOWN_RELEASE: "pullDownRelease",
} as const;
