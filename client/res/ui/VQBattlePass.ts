/*
 * Lays out the purchase window of a pass whose reward rows come from the general fund. A head
 * picture with level and progress stands over the column titles, a virtual list of FundRow and the
 * buying button. The controller m_state picks what ends the window: 0 the button, 1 the note that
 * the token is owned.
 */
import { component, controller, group, list, loader, row, stack, type UI } from "../../../engine";
import { chip, heading, note, progressBar, purchaseButton, windowFrame } from "./VQCommon";
import { FundRow } from "./VQGeneralFund";
import { purchaseURL } from "./VQRecharge";

const PACKAGE = "VQBattlePass";

/**
 * The list's side padding of 6 turns its 924 into 912, the width of the titles above, so change
 * both together.
 */
export const UI_VQBattlePassView = component(
  PACKAGE,
  "VQBattlePassView",
  windowFrame(
    { title: "探索令" },
    {
      head: group(
        { width: 924, height: 440 },
        {
          stage: loader(purchaseURL("pass"), { inset: 0 }),
          m_level: chip("", "gold", { left: 30, top: 30, height: 76, fontSize: 46 }),
          says: chip("走一步算一点，走着走着就满了", "dark", { right: 30, top: 34 }),
          m_pro: progressBar("gold", { left: 40, right: 40, bottom: 30, height: 40 }),
        },
      ),
      tracks: row(
        { width: 912, height: 52 },
        {
          at: note("等级", { width: 170, align: "center" }),
          free: heading("免费", { grow: 1, align: "center" }),
          paid: heading("高级令牌", { grow: 1, align: "center" }),
        },
      ),
      rows: stack(
        { fillX: true, grow: 1 },
        { m_list: list(FundRow, { width: 924, inset: 0, padding: [4, 6], virtual: true }) },
      ),
      m_btn_buy: purchaseButton({ size: "main" }).shownOn("m_state", 0),
      m_bought: note("高级令牌在你手上，两边都能领").shownOn("m_state", 1),
      m_state: controller(2),
    },
  ),
);
export type UI_VQBattlePassView = UI<typeof UI_VQBattlePassView>;
