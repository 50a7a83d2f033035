/** What the screens of equipment, gems and the name book share. */
import {
  type BoxOptions,
  component,
  list,
  loader,
  type Members,
  row,
  spacer,
} from "../../../../engine";
import { pageSheet, pageTitle, part, roundButton, screen, valueLine } from "../VQCommon";
import { currencyList } from "../VQMain/currency";

const DECK_HEIGHT = 170;

/**
 * The picture of a place where things stand on what is drawn: as wide as the design on any screen.
 * On a wide one it goes on mirrored, as `side` -1 and 1.
 */
export const steadyGround = (url: string, side: -1 | 0 | 1 = 0) =>
  loader(url, {
    centerX: side * 1080,
    width: 1080,
    top: 0,
    bottom: 0,
    fill: "cover",
    bleed: true,
    ...(side !== 0 && { pivot: 0.5, scaleX: -1 }),
  });

/** A drawn place with its name and the purse. `picture` is an address. */
export const placeScreen = <D extends Members>(title: string, picture: string, members: D) =>
  screen({
    m_bg: loader(picture, { inset: 0, fill: "cover" }),
    ...members,
    m_pageTitle: pageTitle(title, { left: 36, top: 78 }),
    m_top: currencyList(),
  });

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

/** Paper that leaves room for the deck. */
export const sheetOverDeck = <D extends Members>(options: BoxOptions, members: D) =>
  pageSheet({ gap: 16, ...options }, { ...members, overDeck: spacer(DECK_HEIGHT - 40) });

const PropLine = component("VQEquip", "PropLine", row({ fillX: true }, { m_line: valueLine() }));

/** Attributes on paper, filled by `showProps`. */
export const propList = (options?: BoxOptions) => list(PropLine, { fillX: true, ...options });
