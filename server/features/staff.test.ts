/*
 * Tries the operator commands from both ends: a bare command that only a marked account may send,
 * and a mail written on the panel and delivered to the player who wrote it.
 */
import { expect, test } from "vitest";
import { stockOf } from "../../client/message/applyInventory";
import { eCmdType } from "../../client/message/commands";
import { FGUIManager, UINameConst } from "../../client/src/manager/FGUI";
import { tap } from "../../engine";
import { until } from "../../testing/bench";
import { startGame } from "../../testing/startGame";
import { opened } from "../../testing/walking";
import { deliverMails } from "./mails";

const [FREE_MAIL, SWORD] = [3390, 401110];

test.each([
  { staffAccounts: [], refusal: "3039", gold: 0 },
  { staffAccounts: ["阿满"], refusal: undefined, gold: 7 },
])("the marked accounts $staffAccounts may give", async ({ staffAccounts, refusal, gold }) => {
  // development must be off, as it would let every account through and the first case could not be
  // refused.
  const settings = { development: false, staffAccounts };
  const { player, server } = await startGame({ settings, stock: { GOLD: 0 } });
  expect(server.act(player, eCmdType.gm, [], ['give [["GOLD",7]]'])).toBe(refusal);
  expect(stockOf(player.data, "GOLD")).toBe(gold);
});

test("a mail that an operator writes brings its goods and its piece of equipment", async () => {
  const { player } = await startGame({ stock: { GOLD: 0 } });
  FGUIManager.ins.createOrOpenPanel(UINameConst.VQGMMailPage);
  const { ui } = await opened(UINameConst.VQGMMailPage);
  const written = { m_mailTitle: "补偿", m_equip: SWORD, m_currency: "GOLD", m_num: 3 };
  for (const [field, text] of Object.entries(written))
    ui[field as keyof typeof written].text = String(text);
  tap(ui.m_btn_send);
  // This is the text that the server's mail command returns; only after it is there a mail to
  // deliver.
  await until("邮件已寄出");
  deliverMails(player, FREE_MAIL);
  // Equipment lies in the bag piece by piece, so one entry is one sword.
  const swords = player.data.bagData.equipArr.filter(({ cfgId }) => cfgId === SWORD);
  expect([swords.length, stockOf(player.data, "GOLD")]).toEqual([1, 3]);
});
