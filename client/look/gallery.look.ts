/*
 * Each look opens one page of the gallery, either scrolled by a set distance or with a titled
 * screen tapped open, and hands that step to onStage. The helpers page and screen return
 * functions, so calling them opens nothing yet.
 */
import { findNodes, tapText } from "../../engine";
import { UIScrollable } from "../../engine/ui/list/UIScrollable";
import { openGallery, type PageName } from "../gallery/gallery";
import { onStage } from "./scene";

/** A page of the gallery, scrolled down by so much. */
const page =
  (name: PageName, down = 0) =>
  () => {
    // Takes the first scrollable found under the page's content.
    const [scroller] = findNodes(
      (node) => node instanceof UIScrollable,
      openGallery(name).m_content,
    );
    // An empty search leaves scroller undefined; the check covers that too, and the page then
    // stays as it opened.
    if (scroller instanceof UIScrollable) scroller.scrollPane.posY = down;
  };

const screen = (title: string) => () => tapText(title, openGallery("screens").m_content);

export const galleryMail = onStage(screen("邮件"));
export const galleryDialog = onStage(screen("提示"));
export const galleryShop = onStage(screen("商店"));
export const galleryGrowth = onStage(screen("灵兽"));
export const galleryKit = onStage(page("kit"));
export const galleryRows = onStage(page("kit", 2000));
export const galleryDark = onStage(page("dark"));
export const galleryParts = onStage(page("parts"));
export const galleryDarkParts = onStage(page("darkParts"));
export const galleryPeople = onStage(page("people"));
export const galleryCreatures = onStage(page("creatures"));
export const galleryBosses = onStage(page("bosses"));
export const gallerySigns = onStage(page("signs"));
export const galleryItems = onStage(page("items"));
export const galleryTiles = onStage(page("tiles"));
export const galleryProps = onStage(page("props"));
export const galleryPlaces = onStage(page("places"));
