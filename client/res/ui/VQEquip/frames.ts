/** The frames of screens that are places, and what stands in several of them. */
import {
  type BoxOptions,
  component,
  holder,
  list,
  type Members,
  row,
  shape,
  spacer,
  type UI,
} from "../../../../engine";
import {
  card,
  heading,
  itemCell,
  note,
  pageSheet,
  pageTitle,
  part,
  priceButton,
  roundButton,
  screen,
  tabs,
  valueLine,
} from "../VQCommon";
import { steadyPicture } from "../VQCommon/steadyPicture";
import { currencyList } from "../VQMain/currency";

export const DECK_HEIGHT = 170;

/** A drawn place with its name and the purse. `picture` is an address. */
export const placeScreen = <D extends Members>(title: string, picture: string, members: D) =>
  screen({
    m_bg: steadyPicture(picture),
    ...members,
    m_pageTitle: pageTitle(title, { left: 36, top: 78 }),
    m_top: currencyList(),
  });

/** The same where what belongs to the drawn things is laid out from the top. */
export const standScreen = <D extends Members>(title: string, picture: string, members: D) =>
  placeScreen(title, "", { m_bg: steadyPicture(picture, { fromTop: true }), ...members });

/** Beside the name of such a screen: how things go there. */
export const rulesButton = (title: string) =>
  roundButton("info", 72, { left: 56 + 64 * title.length, top: 80 });

/** The bar at the foot of such a screen: the way back, then `members`. */
export const deck = <D extends Members>(members: D) =>
  row(
    { left: 0, right: 0, bottom: 0, height: DECK_HEIGHT, gap: 24, padding: [10, 30, 0, 30] },
    {
      ground: part("bottomBar", { inset: 0, bleed: "bottom" }),
      m_btn_back: roundButton("back"),
      ...members,
    },
  );

/** The tabs in a deck. */
export const deckTabs = <C extends string, K extends string>(key: C, titles: Record<K, string>) =>
  tabs(key, titles, { grow: 1, fillX: false });

/** An arena's pages, which bring their own places. Only the shop's counter stands before `picture`. */
export const arenaFrame = (title: string, picture: string, contest: string, ranking: string) =>
  screen({
    night: shape("#122A38", { inset: 0 }),
    place: steadyPicture(picture).shownOn("m_tab", 2),
    m_loadPos: holder({ inset: 0 }),
    m_pageTitle: pageTitle(title, { left: 36, top: 150 }),
    m_top: currencyList(),
    deck: deck({
      tabs: deckTabs("m_tab", { m_tab0: contest, m_tab1: ranking, m_tab2: "商店" }),
    }),
  });

/** The paper behind the gifts of a window, whose page (`VQPresent`) has no ground of its own. */
export const giftPaper = (options?: BoxOptions) =>
  part("window", { left: 22, right: 22, top: 296, bottom: 64, ...options });

/** Paper that leaves room for the deck. */
export const sheetOverDeck = <D extends Members>(options: BoxOptions, members: D) =>
  pageSheet({ gap: 16, ...options }, { ...members, overDeck: spacer(DECK_HEIGHT - 40) });

/** A good of a shop that takes points. `module/VQShop/pointGoods.ts` fills it. */
export const PointGoods = component(
  "VQEquip",
  "PointGoods",
  card(
    {},
    {
      m_title: heading("", { fontSize: 36, maxWidth: 268 }),
      m_item: itemCell(150),
      m_limit: note("", { maxWidth: 268 }),
      m_btn_buy: priceButton("兑换", { width: 240, height: 110 }),
    },
  ),
);
export type PointGoods = UI<typeof PointGoods>;
export const goodsGrid = (options?: { virtual: boolean }) =>
  list(PointGoods, { width: 940, grow: 1, columns: 3, gap: 12, padding: 6, ...options });

const PropLine = component("VQEquip", "PropLine", row({ fillX: true }, { m_line: valueLine() }));

/** Attributes on paper, filled by `showProps`. */
export const propList = (options?: BoxOptions) => list(PropLine, { fillX: true, ...options });
