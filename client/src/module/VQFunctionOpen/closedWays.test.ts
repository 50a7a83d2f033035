/*
 * Walks through a table of buttons that lead to other functions and checks each in its own window.
 * With the function closed, the button must be grey and a tap must tell the reason; once it opens,
 * the grey must go while the window stays up. The cases share the manager's open list, so each
 * puts the full list back before the next begins.
 */
import { expect, test } from "vitest";
import { findNodes, tap, type UIObject } from "../../../../engine";
import { play } from "../../../../testing/bench";
import { notices } from "../../../../testing/heard";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import { opened } from "../../../../testing/walking";
import { FunctionOpenType, ShopTypeEm } from "../../../message/enums";
import { type FUIBase, FGUIManager, type UIInfo, UINameConst } from "../../manager/FGUI";
import { VQFunctionOpenTbl } from "../../tbl";
import { BagTab } from "../VQBag/VQBagCtrl";
import { VQFunctionOpenMgr } from "./VQFunctionOpenMgr";

const F = FunctionOpenType;
const views = UINameConst;
const GUILD_CHAT = 3;

/** Each in a window that opens sooner than what it leads to. */
const WAYS: [view: UIInfo<FUIBase>, button: string, opens: FunctionOpenType, args?: unknown][] = [
  [views.VQBagMainView, "btn_house", F.Gem, BagTab.Gem],
  [views.VQBlackMarketView, "btn_redeem", F.Arena],
  [views.VQChatView, "btn_find", F.Guild, GUILD_CHAT],
  [views.VQChatView, "btn_found", F.Guild, GUILD_CHAT],
  [views.VQHangUpBunView, "btn_month0", F.FirstRecharge],
  [views.VQRedeemShopView, "tab1", F.Arena, [ShopTypeEm.GuildShop, true]],
  [views.VQSacrificeMainView, "tab1", F.SacrificeExchange],
];

test("a way to what is closed looks so wherever it stands, and leads there once that opens", async () => {
  await startOnMainScreen({ cLv: 12, shipGrade: 40 });
  const { ins } = VQFunctionOpenMgr;
  const all = ins.openIdArr;
  const told = notices();
  for (const [view, name, opens, args] of WAYS) {
    // filter makes a new array, so `all` stays complete and can be put back below.
    ins.openIdArr = all.filter((id) => id !== opens);
    FGUIManager.ins.createOrOpenPanel2(view, { args });
    const { ui } = await opened(view);
    const button = findNodes((node) => node.name === name, ui)[0] as UIObject;
    const where = `${view.uiName} ${name}`;
    // Drops what the previous case or the opening of this window has told, so that only the tap's
    // own notice is compared.
    told.length = 0;
    tap(button);
    const hint = VQFunctionOpenMgr.notOpenHint(VQFunctionOpenTbl.getCfg(opens));
    expect([button.grayed, told], where).toEqual([true, [hint]]);
    ins.openIdArr = all;
    // The window is not opened again: it has to notice the restored list by itself within this
    // time.
    await play(1100);
    expect(button.grayed, where).toBe(false);
    FGUIManager.ins.closePanel(view.uiName);
    await play(400);
  }
});
