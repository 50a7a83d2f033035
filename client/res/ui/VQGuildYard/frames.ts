/** A corner of the guild's yard: one thing under the night sky, and a sheet of paper at its feet. */
import { column, holder, type Members, row, spacer } from "../../../../engine";
import { part, screen, tabs } from "../VQCommon";
import { deck, standScreen, sheetOverDeck } from "../VQEquip/frames";

export const PACKAGE = "VQGuildYard";
/** From the paper's edge to the foot of the screen. */
export const SHEET_HEIGHT = 1270;
const PAGE = { height: 856, bottom: 184 };

/** What lies on the ground over the paper. */
export const OVER_SHEET = SHEET_HEIGHT + 22;

export const corner = <D extends Members, S extends Members, F extends Members>(
  title: string,
  picture: string,
  around: D,
  onPaper: S,
  atFoot: F,
) =>
  standScreen(title, `dynamic/ui/uibg/${picture}`, {
    ...around,
    sheet: sheetOverDeck({ height: SHEET_HEIGHT }, onPaper),
    deck: deck({ space: spacer(), ...atFoot }),
  });

/** With pages, which are `cornerPage`s. */
export const tabbedCorner = <K extends string, D extends Members>(
  title: string,
  picture: string,
  titles: Record<K, string>,
  around: D,
) =>
  standScreen(title, `dynamic/ui/uibg/${picture}`, {
    ...around,
    sheet: sheetOverDeck({ height: SHEET_HEIGHT }, { tabs: tabs("m_tab", titles) }),
    deck: deck({}),
    m_loadPos: holder({ inset: 0 }),
  });

/** A page lies on the paper below the tabs; `atFoot` stands beside the way back. */
export const cornerPage = <D extends Members, F extends Members>(onPaper: D, atFoot: F) =>
  screen({
    body: column(
      { centerX: 0, width: 936, ...PAGE, gap: 16 },
      // Unseen, it tells a list which colour to fade into.
      { paper: part("sheet", { inset: 0, visible: false }), ...onPaper },
    ),
    foot: row({ right: 30, bottom: 14, height: 144, gap: 24 }, atFoot),
  });
