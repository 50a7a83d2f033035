/*
 * Plays the guild's boxes through the real screens, from the map's entrance to the server's
 * answer. One test covers tapping, the day's limit, the tip and the large box; the other covers
 * the red dot after leaving the guild.
 */
import { expect, test, vi } from "vitest";
import { tap } from "../../../../engine";
import { leaveGuild } from "../../../../server/guilds";
import { LONG_FRAME_MS, play, until } from "../../../../testing/bench";
import { expectSameStock } from "../../../../testing/commands";
import { notices } from "../../../../testing/heard";
import { startOnMainScreen } from "../../../../testing/mainScreen";
import { opened } from "../../../../testing/walking";
import { eCmdType } from "../../../message/commands";
import { DC, GSMIns } from "../../manager/DataCenter";
import { FGUIManager, UINameConst } from "../../manager/FGUI";
import { VQReddotConst } from "../VQReddot/VQReddotConst";
import { VQReddotManager } from "../VQReddot/VQReddotManager";

const [KEY, LOOT_POINTS] = [215, 232];

test("boxes open once a tap, within the day's limit, and their gains float one by one", async () => {
  const stock = { [KEY]: 5, [LOOT_POINTS]: 200 };
  const { player } = await startOnMainScreen({ cLv: 11, inGuild: true, stock });
  FGUIManager.ins.createOrOpenPanel2(UINameConst.VQGuildMapView);
  const { m_btn_box: entrance } = (await opened(UINameConst.VQGuildMapView)).ui;
  tap(entrance);
  const { ui } = await opened(UINameConst.VQOpenTreasureBoxView);
  const sent = vi.spyOn(GSMIns, "sendLists");
  const boxes = () => sent.mock.calls.filter(([command]) => command === eCmdType.guildBox).length;
  const told = notices();
  for (let opening = 1; opening <= 3; opening++) {
    // Two taps in a row must send only one request; the count of three at the end proves it.
    tap(ui.m_box1.m_count);
    tap(ui.m_box1.m_count);
    await until(() => DC.selfVo.crossDayResetCount[2] === opening);
    await play(400);
  }
  tap(ui.m_box1.m_count);
  // Three requests took 3 of the 5 keys. The dot is off although 2 keys are left, because the
  // day's limit is reached.
  expect([boxes(), DC.getItemCostNum(KEY), ui.m_box1.m_red.visible]).toEqual([3, 2, false]);
  expect(told).toContain("今日已达上限");
  expect(entrance.m_red.visible).toBe(true);
  // Each look into a box lasts as long as the first.
  for (const { m_icon } of [ui.m_box0, ui.m_box1]) {
    tap(m_icon);
    await play(2000, LONG_FRAME_MS);
  }
  // By now 4000 ms have passed since the first look, more than the tip's 3500, but only 2000 since
  // the second.
  expect(ui.m_tip.visible).toBe(true);
  tap(ui.m_box3.m_btn_open);
  await until(() => DC.getItemCostNum(LOOT_POINTS) === 0);
  await until(() => !entrance.m_red.visible);
  expectSameStock(player);
});

test("whoever has no guild any more is called to no box", async () => {
  const { player } = await startOnMainScreen({ cLv: 11, inGuild: true, stock: { [KEY]: 5 } });
  const calls = () => VQReddotManager.ins.getReddotCount(VQReddotConst.guildBox);
  // Waiting for the call first makes sure that the 0 below is a change. The keys stay in stock, so
  // only the lost guild can explain it.
  await until(() => calls() === 1);
  leaveGuild(player);
  await until(() => calls() === 0);
});
