/** All parts and all art, live on the engine, to be compared with the drawing of the look. */
import {
  column,
  component,
  controller,
  holder,
  list,
  type Make,
  resources,
  shape,
  type UI,
  uiRoot,
} from "../../engine";
import { colours, tabLine, TabMiddle } from "../res/ui/VQCommon";
import { bossesPage, creaturesPage, peoplePage } from "./figures";
import { darkKitPage, paperKitPage } from "./kit";
import { partsPage } from "./parts";
import { placesPage, propsPage, tilesPage } from "./scenery";
import { screensPage } from "./screens";
import { itemsPage, signsPage } from "./things";

/**
 * The key is the page's name in the controller and in the address, the title is for its tab, and
 * the function declares the page when it is opened. The order here is the order of the tabs.
 * `satisfies` checks the entries and still keeps the keys as exact names for `PageName`.
 */
const pages = {
  kit: ["控件", paperKitPage],
  dark: ["暗底", darkKitPage],
  screens: ["界面", screensPage],
  parts: ["部件", () => partsPage(false)],
  darkParts: ["暗部件", () => partsPage(true)],
  people: ["人物", peoplePage],
  creatures: ["灵兽", creaturesPage],
  bosses: ["首领", bossesPage],
  signs: ["标志", signsPage],
  items: ["物品", itemsPage],
  tiles: ["地块", tilesPage],
  props: ["摆设", propsPage],
  places: ["场景", placesPage],
} satisfies Record<string, [title: string, declare: () => Make]>;

export type PageName = keyof typeof pages;

/**
 * Tabs and controller are both made from this list, so an index means the same page in each.
 */
export const pageNames = Object.keys(pages) as PageName[];

const GalleryView = component(
  "Gallery",
  "GalleryView",
  column(
    { inset: 0, padding: [24, 0, 0, 0] },
    {
      night: shape(colours.night, { inset: 0 }),
      m_tabs: list(TabMiddle.with({ width: 184 }), {
        layout: "row",
        fillX: true,
        gap: 8,
        padding: [4, 16, 2, 16],
        selection: "single",
      }),
      line: tabLine(),
      m_content: holder({ fillX: true, grow: 1 }),
      m_page: controller(...pageNames),
    },
  ),
);

/** Opens on the page of that name, or else on the first. */
export function openGallery(name = ""): UI<typeof GalleryView> {
  const ui = uiRoot.addChild(GalleryView.create());
  // Brings tabs and content in line with `m_page`. The old page is removed before the new one is
  // added, and unused resources are released last, when the swap is complete.
  const show = (): void => {
    const { selectedIndex, selectedPage } = ui.m_page;
    ui.m_tabs.selectedIndex = selectedIndex;
    ui.m_tabs.scrollToView(selectedIndex, true);
    ui.m_content.removeChildren(true);
    ui.m_content.addChild(pages[selectedPage][1]().with({ inset: 0 }).create());
    resources.releaseUnused();
  };
  ui.m_tabs.setData(pageNames, (page, tab) => (tab.title = pages[page][0]));
  // A click changes just the controller; its listener then calls `show`, the same path as for a
  // page chosen from elsewhere.
  ui.m_tabs.onClickItem(null, (_tab, index) => (ui.m_page.selectedIndex = index));
  // Set before the listener is added, so that the first page is built once, by the direct call
  // below. That call is needed, as choosing the page that is already selected changes nothing.
  ui.m_page.selectedPage = name as PageName;
  ui.m_page.onChanged(null, show);
  show();
  return ui;
}
