/*
 * Frames a screen of four tabs whose content goes into the holder m_loadPos. The tabs select pages
 * of m_c1, and that controller in turn shows the paper and the titles belonging to pages 2 and 3.
 */
import { component, controller, holder, loader, row, type UI } from "../../../engine";
import { pageTitle, screen, TabMiddle } from "./VQCommon";
import { deck, giftPaper } from "./VQEquip/frames";
import { currencyList } from "./VQMain/currency";

/**
 * The page is a number of its own, not the button's place in the row: the first button selects
 * page 1 and the second page 0.
 */
const tab = (title: string, page: number) =>
  TabMiddle.with({ title, grow: 1 }).selects("m_c1", page);

export const UI_VQRoleView = component(
  "VQRole",
  "VQRoleView",
  screen({
    m_bg: loader("dynamic/ui/uibg/growth.jpg", { inset: 0, fill: "cover" }),
    paper: giftPaper().shownOn("m_c1", 3),
    m_loadPos: holder({ inset: 0 }),
    foot: deck({
      tabs: row(
        { grow: 1, gap: 8 },
        {
          m_btn_role: tab("角色", 1),
          m_btn_cLv: tab("头衔", 0),
          m_btn_talent: tab("天赋", 2),
          m_btn_gift: tab("礼包", 3),
        },
      ),
    }),
    talents: pageTitle("天赋", { left: 36, top: 78 }).shownOn("m_c1", 2),
    gifts: pageTitle("礼包", { left: 36, top: 78 }).shownOn("m_c1", 3),
    m_top: currencyList(),
    m_c1: controller(4),
  }),
);
export type UI_VQRoleView = UI<typeof UI_VQRoleView>;
