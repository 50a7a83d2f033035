import { single } from "../../single";
import type { UIInfo } from "./UIInfo";

/** By the window with tabs: the page on which it opens, whose view may be exchanged. */
class FirstPages extends Map<UIInfo, { readonly uiInfo: UIInfo }> {}

/** For the window's controller. */
export const setFirstPage = (window: UIInfo, page: { readonly uiInfo: UIInfo }): void =>
  void single(FirstPages).set(window, page);

/** The entry of the page on which a window with tabs opens, unless it is sent to another. */
export const firstPageOf = (window: UIInfo): UIInfo | undefined =>
  single(FirstPages).get(window)?.uiInfo;
