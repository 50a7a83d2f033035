import { single } from "../../single";
import type { PageMainCtrl } from "./PageMainCtrl";
import type { UIInfo } from "./UIInfo";

type Tabs = Pick<PageMainCtrl, "pageFor">;

class TabsOf extends Map<UIInfo, Tabs> {}

/** For the controller of a window with tabs. */
export const setTabs = (window: UIInfo, tabs: Tabs): void => void single(TabsOf).set(window, tabs);

/** The entry of the page on which a window with tabs opens, unless it is sent to another: to `tab`. */
export const firstPageOf = (window: UIInfo, tab?: unknown): UIInfo | undefined =>
  single(TabsOf).get(window)?.pageFor(tab);
