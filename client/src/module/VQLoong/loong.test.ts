/*
 * Plays the dragon vein from the big world map up to the first dark land. It compares the button
 * on a whole land with the one where the vein goes on, opens two points while sending each request
 * a second time, and then checks the price paid, the attack gained and the answer to a tap that
 * can go no further.
 */
import { expect, test } from "vitest";
import { tap } from "../../../../engine";
import { play, until } from "../../../../testing/bench";
import { expectSameStock } from "../../../../testing/commands";
import { notices } from "../../../../testing/heard";
import { startGame } from "../../../../testing/startGame";
import { opened } from "../../../../testing/walking";
import { VQ_OpenLoong_Msg } from "../../../message/vq/VQAntiqueMsg";
import { sendOnce } from "../../manager/ask";
import { DC } from "../../manager/DataCenter";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { VQLoongTbl } from "../../tbl";
import { VQBigWorldMapMgr } from "../VQBigWorld/VQBigWorldMapMgr";
import { lampBurns } from "../VQBigWorld/rules";
import { VQPropMgr } from "../VQProp/VQPropMgr";

test("a land's dragon is found point by point, each paid once, as far as the lamps burn", async () => {
  const { player } = await startGame({
    stock: { DRAGON: 50 },
    // Two points are left before the first land whose lamp is out.
    prepare({ data }) {
      const dark = VQLoongTbl.getAllCfg().find(({ page }) => !lampBurns(data, page))!;
      // If the dark land began at id 15, `loong` would start at 12: points 13 and 14 can be
      // opened, 15 cannot.
      data.vq_antiqueData.loong = dark.id - 3;
    },
  });
  VQBigWorldMapMgr.ins.openBigWorldMapView(1, "");
  tap((await opened(UINameConst.VQBigWorldMapMainView)).ui.m_btn_loong);
  const { ui } = await opened(UINameConst.VQLoongMainView);
  const start = DC.selfVo.vq_antiqueData.loong;
  // Attack and currency are read out as numbers before anything is opened, so the differences
  // below cover both openings.
  const { ATK } = DC.selfVo.propFight;
  const { DRAGON } = DC.selfVo.currency;
  const price = (id: number) => Number(VQLoongTbl.getCfg(id)!.cost[0][1]);

  // From a land whose dragon is whole, the one where it goes on calls, and the button there.
  const { m_lands: lands, m_btn_open: button } = ui;
  tap(lands.cells[0]);
  await play(400);
  expect([button.grayed, button.m_red.visible]).toEqual([true, false]);
  // A whole vein lists totals only, so no line may show a next value.
  expect(ui.m_list.cells.map(({ m_next }) => m_next.visible)).not.toContain(true);
  tap(lands.cells.find((cell) => cell.m_red.visible)!);
  await play(400);
  expect([button.grayed, button.m_red.visible]).toEqual([false, true]);

  for (const id of [start + 1, start + 2]) {
    tap(ui.m_btn_open);
    await until(() => FGUIManager.ins.getActivePanel(UINameConst.VQLoongLvUpView.uiName));
    // The level-up panel reads its point from this number, so it must be raised by the time the
    // panel is active.
    expect(DC.selfVo.vq_antiqueData.loong).toBe(id);
    // The same point once more, as from a second tap.
    sendOnce(VQ_OpenLoong_Msg.with({ openId: id }));
    await play(800);
    FGUIManager.ins.closePanel(UINameConst.VQLoongLvUpView.uiName);
    await play(600);
  }
  // One price for each point: a charge for the repeated request would break the equality.
  expect(DRAGON - DC.selfVo.currency.DRAGON).toBe(price(start + 1) + price(start + 2));
  const gained = new Map(VQPropMgr.getAllLoongProp()).get("ATK")!;
  expect(DC.selfVo.propFight.ATK - ATK).toBe(gained);
  // Taken before the tap, so that its notice is caught. The land shown now has all seven points,
  // so the answer is that it is joined, although it is the next land's lamp that stops the search.
  const told = notices();
  tap(ui.m_btn_open);
  expect(told).toContain("这一段接上了");
  expectSameStock(player);
});
